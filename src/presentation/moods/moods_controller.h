#pragma once

#include "presentation/moods/doc_moods.h"

namespace rillex::presentation {

class AppModel;
class Slide;
class SlideWalk;

// Puts a mood on the open document and takes it off again. The host makes it and keeps it in the engine's model.
// It sends DocMoods::MoodsChanged when either is done or refused. A removal gives up an application that is still under way.
class MoodsController : public EventDispatcher {
public:
    static MoodsController* current(); // that of the engine's model; may be null

    MoodsController();
    ~MoodsController() override;

    enum class Retheme { No, Yes }; // slides that were saved under the mood have its theme already
    void applyMoods(const Xml& mood, Retheme retheme = Retheme::Yes); // changes nothing while another is held
    void removeMoods();
    const QString& themeWithoutMood() const { return _oldThemeValue; } // that of the document's root, as the latest mood found it
    void applyMoodsToSlide(Slide* slide); // brings one slide in line, a new one for example

    DocMoods* getDocMoodsModel() const { return _docMoodsModel; } // null without a mood
    const QString& getCurrentMoodName() const { return _currentMoodName; } // of the last one, also when it is gone
    const QString& oldDocThemeName() const { return _oldDocThemeName; }
    const QString& moodsSwfAbosultePath() const { return _swfPath; }

private:
    void beginRun();
    Callback<> inThisRun(void (MoodsController::*step)());
    void switchToMoodTheme(AppModel& model, Xml document);
    void restoreTheme(AppModel& model, Xml document);
    void loadBackground();
    void loadComponentThemes();
    void loadFonts();
    void applyTheme();
    void walkSlides();
    void giveMood(Slide* slide);

    Ref<DocMoods> _docMoodsModel;
    QString _currentMoodName;
    QString _oldDocThemeName;
    QString _oldThemeValue;
    QString _swfPath;
    Xml _theme; // that the slides are getting
    Retheme _retheme = Retheme::Yes;
    Ref<SlideWalk> _walk;
    Ref<Object> _run; // what the steps under way belong to; they do nothing once it is gone
};

} // namespace rillex::presentation

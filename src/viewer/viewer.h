#pragma once

#include "runtime/display/stage.h"
#include "runtime/event/data_event.h"
#include "runtime/time/timer.h"
#include "viewer/package_store.h"
#include "viewer/presenter.h"

namespace rillex::viewer {

class ControlBar;
class Notice;

// A document on a stage: its show, and the keys, gestures and controls that work it.
//
//     Viewer::open(stage, make<PackageStore>(u"samples/tour"_s), {});
class Viewer : public Sprite {
public:
    // What it asks of its window
    inline static const QString TitleChange = u"titleChange"_s;
    inline static const QString FullScreenToggle = u"fullScreenToggle"_s;
    inline static const QString FullScreenEnd = u"fullScreenEnd"_s;
    inline static const QString Close = u"close"_s;

    enum class Use { Present, Edit };
    enum class Audience { People, Script }; // for a script there is no bar, and nothing plays by itself
    struct Setup {
        Use use = Use::Present;
        Audience audience = Audience::People;
    };

    // It fills the stage and shows the first slide. What may not be edited is presented. Throws the store's Error.
    static Viewer* open(Stage& stage, const Ref<DocumentStore>& store, const Setup& wanted);
    Viewer(const Ref<OpenDocument>& document, const Setup& setup);
    ~Viewer() override;

    SlideShow& show() const { return *_show; }
    Presenter& presenter() const { return *_presenter; }
    Editor* editor() const; // null unless it edits
    QString title() const;
    // With unsaved changes it asks first, and saves that are on their way to a server get some seconds to arrive. It sends Close when
    // it may. After a talk it first tells the news that waited. They need no answer: asked again, it may.
    bool mayClose();
    bool isUnfinished() const; // something is unsaved, being typed or dragged, or on its way to a server: mayClose() may say no
    void saveUnasked(); // what else would be lost, because the program ends and nobody can answer any more

private:
    void fit();
    void giveKeyToNotice(KeyEvent& event);
    void keyPressed(KeyEvent& event);
    bool takeEditingKey(const KeyEvent& event);
    void pressed(PointerEvent& event);
    void released(PointerEvent& event);
    void toggleAutoPlay();
    void addBar();
    void updateBar();
    enum class Then { Stay, Close };
    void save(Then then);
    void replaceDocument(Then then);
    void deliverAndClose();
    void closeWhenDelivered();
    void waitForServer();
    void deliveryChanged();
    void tellOfWaitingSaves();
    void tellOfCutPaste(DataEvent& event);
    void tellOfCutText(DataEvent& event);
    void tellOfCut(const QString& text);
    bool tellNextWord(); // whether one shows
    void begin(SlideShow::Entry entry);
    Notice& tell(const Word& word);
    void noticeAnswered();
    Notice& showNotice(const QString& text);
    Notice& showNotice(const Ref<Notice>& notice);
    Notice& showNews(const Ref<Notice>& notice); // that nobody has asked for

    SlideShow* _show;
    Ref<Presenter> _presenter;
    Ref<Editor> _editor;
    ControlBar* _bar = nullptr;
    Weak<Notice> _notice;
    Weak<Notice> _word; // the notice, if it is the store's
    Timer _patience; // runs while it closes, and waits for a server
    Timer _doubleClick; // on the answer that begins the talk: its second click is not for the slide
    bool _isTalkOver = false; // until then, no news covers the slides that are presented
    bool _dropsChanges = false; // as people have answered: it only waits for earlier saves
    std::optional<QPointF> _press; // where the pointer went down on the show
};

} // namespace rillex::viewer

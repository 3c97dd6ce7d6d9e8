#pragma once

#include "runtime/event/event_dispatcher.h"

namespace rillex::presentation {

class Slide;

// The views of the open document, and which one is current. The n-th view of a list shows the n-th node of its kind.
// Changes are announced by a UIEvent of the type Event::Change, whose data has the name of the "property".
class AppModel : public EventDispatcher {
public:
    inline static const QString CurrentSlide = u"currentSlide"_s;
    inline static const QString Slides = u"slides"_s;
    inline static const QString HighlightSlides = u"highlightslides"_s; // one was added
    inline static const QString HighlightSlidesLength = u"highlightslideslength"_s; // one was deleted
    inline static const QString MasterSlides = u"masterslides"_s;

    enum class Announce { No, Yes };

    AppModel();
    ~AppModel() override;

    QString docID;
    QString docName;
    QString userID;
    QString userName;
    int totalSlides = 0;
    int preRenderedSlides = 5; // so many views are made at once, where they are missing
    QString themeName;
    QString oldThemeName;
    bool isTemplate = false;

    int currentSlide() const { return _currentSlide; }
    void setCurrentSlide(int position); // 0 is announced again and again

    // A position of -1, or one beyond the end, appends.
    const QList<Ref<Slide>>& slides() const { return _slides; }
    void addSlide(const Ref<Slide>& view, int position = -1);
    void updateSlide(const Ref<Slide>& view, int position);
    void deleteSlideAt(int position);
    void deleteSlide(const Slide* view); // only announces
    void duplicateSlide(const Ref<Slide>& view); // appends; update() announces it
    void moveSlide(int from, int to); // silently

    const QList<Ref<Slide>>& highlightSlides() const { return _highlightSlides; }
    void addHilightSlide(const Ref<Slide>& view, int position = -1, Announce announce = Announce::Yes);
    void deleteHighlightSlideAt(int position);

    const QList<Ref<Slide>>& masterSlides() const { return _masterSlides; }
    void addMasterSlide(const Ref<Slide>& view, int position = -1, Announce announce = Announce::Yes);

    void update(); // announces the last change

private:
    void changed(const QString& property, Announce announce = Announce::Yes);

    int _currentSlide = 0;
    QList<Ref<Slide>> _slides;
    QList<Ref<Slide>> _highlightSlides;
    QList<Ref<Slide>> _masterSlides;
    QString _changedProperty;
};

} // namespace rillex::presentation

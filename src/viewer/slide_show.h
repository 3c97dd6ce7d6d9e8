#pragma once

#include "presentation/moods/mood_background.h"
#include "runtime/time/timer.h"
#include "viewer/open_document.h"

namespace rillex::viewer {

enum class Direction { On, Back };

// Shows one slide of a document at a time, as large as it fits, and plays it. A slide is drawn out of sight: the former one
// stays until it is ready. Event::Change tells of another position, and of auto-play.
class SlideShow : public Sprite, public presentation::PresentationView {
public:
    inline static const QString Arrival = u"slideArrival"_s; // the slide that was asked for is drawn and shown
    inline static const QString Departure = u"slideDeparture"_s; // it is about to be left
    inline static const QString RunEnd = u"slideRunEnd"_s;

    enum class Entry { Still, Play, FromBehind };
    enum class Step { Taken, NoneLeft, NotYet };

    explicit SlideShow(const Ref<OpenDocument>& document);
    ~SlideShow() override;

    OpenDocument& document() const { return *_document; }
    void fitInto(QSizeF room, double foot = 0); // in its middle, but above the foot
    QSizeF slideSize() const { return _slideSize; }
    Sprite* frame() const { return _frame; } // the slides' parent, which scales them

    int count() const { return int(_document->slides().size()); }
    int position() const { return _position; } // -1 before the first
    presentation::Slide* slide() const { return _document->slides().value(_position); }
    bool hasArrived() const { return slide() && _shown == slide(); }
    void show(int position, Entry entry); // nothing happens outside the document
    void drawAhead(); // the next slide, so that it is ready

    void play(Entry entry = Entry::Play); // from its start
    bool isRunning() const; // an entrance or a step
    Step step(Direction direction); // inside the slide
    bool playHighlightAt(QPointF stagePoint);
    void setAutoPlaying(bool autoPlaying);

    void activateSlideInView(presentation::ISlide& slide) override;
    bool isAutoPlaying() const override { return _isAutoPlaying; }
    bool isCurrentSlide(const QString& slideId) const override;

private:
    void leave();
    void putFormerToRest();
    void bringIn();
    void drawOutOfSight(presentation::Slide& slide);
    void slideDrawn(Event& event);
    void reveal();
    void arrive();
    void showMoodBackground();
    void releaseFarSlides();
    void endLinkedFilm();
    presentation::SteppedView* steps() const;

    Ref<OpenDocument> _document;
    QSizeF _slideSize;
    Sprite* _frame;
    presentation::MoodBackground* _moodBackground;
    int _position = -1;
    Entry _entry = Entry::Still;
    Weak<presentation::Slide> _shown;
    Weak<presentation::Slide> _cutShort; // played and left, but still in sight
    Timer _patience;
    bool _isAutoPlaying = false;
};

} // namespace rillex::viewer

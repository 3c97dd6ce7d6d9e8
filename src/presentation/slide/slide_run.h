#pragma once

#include "presentation/slide/slide_utils.h"
#include "runtime/time/timer.h"

namespace rillex::presentation {

// One run of a slide: it brings the elements in one after another, then the annotations. All that it waits for belongs to it,
// so a run that its slide lets go of is over.
class SlideRun : public Object {
public:
    enum class Mode { Play, Hide };
    enum class Announce { No, Yes };

    SlideRun(Slide& slide, Mode mode);
    ~SlideRun() override;
    static SlideRun& of(Slide& slide); // the latest one, or one that has nothing to play

    void start(Announce announce);
    bool hasGraphicStarted() const { return _hasGraphicStarted; }

    // In auto-play the graphic's steps follow each other by themselves.
    void bringNextStep(bool autoPlay);
    static bool isAutoPlaying(const Slide& slide, bool elsewhere); // as its screen says by now; "elsewhere" where it has none, and in a recording
    static void setCapture(bool capture); // each step leaves a picture

private:
    class GraphicTurn;

    Slide* slide() const; // null once the run has been abandoned
    void advance(int position, Announce announce);
    void animateElement(SlideElement& host, int position, Announce announce);
    void fadeIn(SlideElement& host, int position, Announce announce);
    void playText(SlideElement& host, int position, Announce announce);
    void playGraphic(SlideElement& host, int position, Announce announce);
    void end();
    void playAnnotations();
    void annotationsPlayed(Event& event);
    void stepEnded(Event& event);

    Weak<Slide> _slide;
    Mode _mode;
    QList<AnimationEntry> _sequence;
    int _advances = 0;
    bool _owesEnd = false; // a graphic has ended while the elements after it were still coming in
    bool _hasGraphicStarted = false;
    double _textsShownAt = 0; // by the clock
    QHash<int, Ref<GraphicTurn>> _graphicTurns; // by position
};

} // namespace rillex::presentation

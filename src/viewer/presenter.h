#pragma once

#include "viewer/slide_show.h"

namespace rillex::viewer {

// Takes a show where people want it: step by step, and from slide to slide when no step is left. A wish that comes during a
// step waits for its end, and the clock hurries there.
class Presenter : public Object {
public:
    Presenter(SlideShow& show, SlideShow::Entry entry); // with Entry::Still, nothing plays

    bool drawsAhead = false;

    void go(Direction direction);
    void jumpTo(int position);
    bool isWaiting() const { return !_wishes.isEmpty(); }
    void setAutoPlaying(bool autoPlaying); // it ends with the last slide

private:
    void proceed();
    bool fulfil(Direction direction);
    void hurry();
    void stepEnded();
    void runEnded();
    void playNextSlide();

    SlideShow& _show;
    SlideShow::Entry _entry;
    QList<Direction> _wishes;
    Timer _hurry;
    Timer _rest;
    Timer _idle;
};

} // namespace rillex::viewer

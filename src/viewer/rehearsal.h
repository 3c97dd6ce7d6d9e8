#pragma once

#include "runtime/host/headless_stage.h"
#include "viewer/viewer.h"

namespace rillex::viewer {

// Works a viewer on a stage without a window, for scripts, tools and tests. Where something takes time it moves the standing
// clock until that is over; after 30 seconds of it, an Error is thrown.
class Rehearsal : public Object {
public:
    Rehearsal(HeadlessStage& headless, Viewer& viewer);

    SlideShow& show() const { return _viewer->show(); }
    int slideCount() const { return show().count(); }
    QString xml() const { return show().document().xml().toString(); }
    void fitStage(int width = 0); // to the slide's shape; without a width, to its size

    void showSlide(int position); // as it stands
    void play(SlideShow::Entry entry = SlideShow::Entry::Play);
    bool step(Direction direction); // false when there was none left
    void finishStep(); // or the entrance
    int takeSteps(Direction direction = Direction::On); // all that are left; answers how many these were
    void playSlide(int position, Direction direction = Direction::On); // from its entrance to the end of its run
    void runUntil(const std::function<bool()>& isOver, const QString& what);
    void runFor(double milliseconds); // loads end on the way

    // The types of what the slide and its elements have sent since the last call
    QStringList takeEvents();

private:
    void awaitSlide();
    void observe(EventDispatcher& place, Event& event);

    HeadlessStage& _headless;
    Ref<Viewer> _viewer;
    QList<Ref<Event>> _events;
    bool _hasRunEnded = false;
};

} // namespace rillex::viewer

// How the frames of a filled design are played. The filler moves them itself, so that a step also ends off the stage.
#include "stacks/filler/stack_loader.h"

#include "runtime/time/beats.h"

namespace rillex::stacks {

namespace {

QList<Clip*> clipsIn(const Clip& clip)
{
    QList<Clip*> clips;
    for (const Ref<DisplayObject>& child : clip.children()) {
        if (auto* inner = as<Clip>(child.get()))
            clips.append(inner);
    }
    return clips;
}

// The clips in a part that are neither masks nor animations live their own lives while a stack plays.
void stopParts(const Clip& clip, int frame, bool alsoPlainClips)
{
    for (Clip* part : clipsIn(clip)) {
        part->goToAndStop(frame);
        for (Clip* inner : clipsIn(*part)) {
            // "X_mask" has "mask" as its second section and is a mask; "a_b_mask" has "b" there
            // and is not. Clips inside a mask are left alone.
            if (inner->name().section(u'_', 1, 1) == u"mask") {
                inner->goToAndStop(frame);
            } else if (inner->name().contains(u"animationShape")) {
                inner->goToAndStop(frame);
                stopParts(*inner, frame, alsoPlainClips);
            } else if (alsoPlainClips) {
                // A plain clip may be shorter than the design: frame 30 of a clip with 12 frames
                // becomes frame 1.
                inner->goToAndStop(frame > inner->totalFrames() ? 1 : frame);
                stopParts(*inner, frame, alsoPlainClips);
            }
        }
    }
}

} // namespace

void StackLoader::stopAllClips(int frame)
{
    // Noted here because the next beat counts on from this frame.
    _frame = frame;
    stopParts(*mcObject(), frame, !_isStartAnimation);
}

void StackLoader::bringObjectToFront(int slot)
{
    if (!_sequence.bringsToFront())
        return;
    // Works on a copy: the running step still needs its own node for timing. The z-order comes
    // from the current step, so that has to be set before this is called.
    Step step = _step;
    step.node = slot;
    moveToFront(step);
}

// --- Orders

void StackLoader::startFrame(int item)
{
    _item = item;
    // Before the fill has ended the item is only noted, and endFill() picks it up.
    if (!_isStartAnimation || item < 0)
        return;
    if (_direction == Direction::Backward || _watch) // each step back has lifted a part out; one that is cut short has laid none on
        pileUpBefore(item);
    run(_sequence.stepTo(item), Direction::Forward, _sequence.beginsPass(item));
}

void StackLoader::playPrevFrame(int item)
{
    // Before the start, going back from item 3 notes item 2, where the fill is then to end.
    _item = _isStartAnimation ? item : item - 1;
    if (_isStartAnimation)
        run(_sequence.stepBackFrom(item), Direction::Backward, false);
}

void StackLoader::jumpTo(int item)
{
    if (!_clip)
        return;
    _isStartAnimation = true;
    // Stays off afterwards, so later steps jump as well until the owner turns it on again.
    boolAnimation = false;
    _hasRefilled = false;
    pileUpBefore(item);
    refill(_sequence.stepTo(item).pass);
    standAt(item);
}

// The parts lie over each other as the earlier steps would have left them.
void StackLoader::pileUpBefore(int item)
{
    // For item 3 the steps 0, 1 and 2 are gone through. This overwrites the current step, so
    // callers set the one they need right afterwards.
    for (int earlier = 0; earlier < item; ++earlier) {
        _step = _sequence.stepTo(earlier);
        if (_sequence.beginsPass(earlier))
            bringObjectToFront(_step.frontAfterRefill);
        bringObjectToFront(_step.node);
    }
}

void StackLoader::standAt(int item)
{
    // Dropping the watch ends a running step without a report.
    _watch = nullptr;
    _step = _sequence.standAt(item);
    if (_step.pass != _pass)
        refill(_step.pass);
    stepBegins(item + 1);
    bringObjectToFront(_step.node);
    _clip->goToAndStop(_step.endFrame);
    stopAllClips(_step.endFrame);
}

// --- A step

void StackLoader::run(const Step& step, Direction direction, bool refills)
{
    _watch = nullptr;
    _step = step;
    _direction = direction;
    // A change of pass forces a refill even if the caller asked for none, or the slots would still
    // hold the items of another pass.
    refills |= step.pass != _pass;
    if (refills || direction == Direction::Backward)
        _clip->goToAndStop(step.startFrame);
    if (refills) {
        refill(step.pass);
        bringObjectToFront(step.frontAfterRefill);
    }
    // Counts the items shown before the step: 2 when item 2 comes in, 3 when it is taken away
    // again.
    stepBegins(direction == Direction::Forward ? _item : _item + 1);

    const Clip* timing = part(timingPart(), step.node);
    if (boolAnimation && timing) {
        // If the step is to end at 90 but the timing part has 60 frames, it ends at 60.
        _step.endFrame = std::clamp(step.endFrame, 1, timing->totalFrames());
        return watchFrames();
    }
    // No frames are played here, so the raise that belongs to the intermediate frame is done at
    // once.
    if (step.intermediateFrame > 0)
        bringObjectToFront(step.node);
    arrive();
    reportStepEnded();
}

void StackLoader::watchFrames()
{
    _isRolling = _direction == Direction::Forward;
    // A step from frame 40 begins at 40 going forward and at 39 going back.
    stopAllClips(std::clamp(_step.startFrame - (_isRolling ? 0 : 1), 1, part(timingPart(), _step.node)->totalFrames()));
    clipsPlay();
    // A new object for each start: beats of an earlier one no longer match it and drop out. The
    // weak references keep the beat from holding the loader alive.
    _watch = make<Object>();
    Beats::add(_watch, [self = Weak<StackLoader>(this), watch = Weak<Object>(_watch)] {
        const Ref<StackLoader> loader = self.lock();
        return loader && loader->_watch.get() == watch.get() && loader->showNextFrame();
    });
}

void StackLoader::restartRunningStep()
{
    if (_watch)
        watchFrames();
}

// False when the step has ended.
bool StackLoader::showNextFrame()
{
    const bool isForward = _direction == Direction::Forward;
    const bool skips = animationSpeed > 1;
    const double jump = isForward ? (skips ? animationSpeed : 0) : -(skips ? animationSpeed : backwardStride());
    // Forward from frame 10, the usual speed gives 11 and speed 2 gives 13, as the clip's own
    // frame is added. Backward at speed 3, frame 39 goes to 36 and then to 34, because rolling
    // sets in after the first beat.
    const int frame = toInteger(std::clamp(_frame + (_isRolling ? 1 : 0) + jump, 1.0, 1e6));
    _isRolling = jump != -1;

    const auto hasPassed = [=](int mark) { return isForward ? frame >= mark : frame <= mark; };
    if (hasPassed(_step.intermediateFrame))
        bringObjectToFront(_step.node);
    if (!hasPassed(_step.endFrame)) {
        stopAllClips(frame);
        return true;
    }
    // Cleared before the end is told, so that a step ordered in answer doesn't take this one for
    // still running.
    _watch = nullptr;
    arrive();
    framesEnded();
    return false;
}

void StackLoader::arrive()
{
    // Going back past such an item means standing at the end of the one before, with its pass
    // filled in again. Otherwise the end frame is set exactly, even if a fast step has overshot
    // it.
    if (_direction == Direction::Backward && _sequence.beginsFromNothing(_item))
        standAt(_item - 1);
    else
        stopAllClips(_step.endFrame);
}

void StackLoader::reportStepEnded()
{
    dispatch(StackEventConstant::EVENT_ALL_ANIMATION_COMPLETE);
}

} // namespace rillex::stacks

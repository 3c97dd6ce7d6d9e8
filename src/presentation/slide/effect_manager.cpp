/*
 * Animates scale, position and opacity of display objects by tweens and reports the end with
 * EFFECT_END. Zooms and fades start at once; moves do so too, unless playParallel is off. Then
 * they collect in a queue, and playSequence() plays them one by one, each end starting the next.
 */
#include "presentation/slide/effect_manager.h"

#include "runtime/object/error.h"
#include "runtime/time/tween.h"

namespace rillex::presentation {

class EffectManager::SingletonLock {};

EffectManager& EffectManager::instance()
{
    static const SingletonLock lock;
    static auto* const manager = new EffectManager(&lock);
    return *manager;
}

EffectManager::EffectManager(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access.  Use Editor.instance"_s);
}

void EffectManager::zoom(DisplayObject* target, double milliseconds, double from, double to, Anchor anchor)
{
    zoomAll(target, milliseconds, { from, from }, { to, to }, anchor);
}

void EffectManager::zoomAll(DisplayObject* target, double milliseconds, QPointF from, QPointF to, Anchor anchor)
{
    // The fixed point is in the target's own coordinates and is pulled back after each change of
    // scale. With a target at 0, 0 and the centre at 50, 20, doubling maps it to 100, 40, so the
    // target moves by -50, -20.
    const QPointF fixed = anchor == Anchor::Centre ? target->bounds().center() : QPointF();
    const QPointF place = target->matrix().map(fixed);
    const Callback<double> step(target, [=](double part) {
        const QPointF scale = from + (to - from) * part;
        target->setScaleX(scale.x());
        target->setScaleY(scale.y());
        const QPointF drift = target->matrix().map(fixed) - place;
        target->move(target->x() - drift.x(), target->y() - drift.y());
    });
    step(0);
    tweenSteps(target, u"zoom"_s, milliseconds / 1000, step, { .ease = ease::sine(0.5), .onComplete = { this, [this] { dispatch(EFFECT_END); } } });
}

void EffectManager::fade(DisplayObject* target, double from, double to, const EffectTiming& timing)
{
    playMoveEffect({ target, u"alpha"_s, from, to }, timing);
}

void EffectManager::moveElement(DisplayObject* target, const QString& property, double from, double to, const EffectTiming& timing)
{
    if (playParallel)
        playMoveEffect({ target, property, from, to }, timing);
    else
        _queue.append({ target, property, from, to });
}

void EffectManager::playSequence()
{
    // The move is copied because onMoveEnd() may clear the queue while playMoveEffect() still uses
    // it.
    if (!playParallel && _currentEffect < _queue.size())
        playMoveEffect(Move(_queue[_currentEffect]), {});
}

void EffectManager::playMoveEffect(const Move& move, const EffectTiming& timing)
{
    DisplayObject* target = move.target.get();
    if (!target) // it has gone while it waited in the queue
        return onMoveEnd();
    // A new effect takes over from whatever tween still runs on the target.
    stopTweens(target);
    if (move.property != u"x" && move.property != u"y" && move.property != u"alpha")
        return;
    target->setProperty(move.property, move.from);
    tween(target, timing.milliseconds / 1000, { { move.property, move.to } },
        { .delay = timing.delay / 1000,
            .ease = timing.ease ? timing.ease : ease::named(u"Circ.easeOut"_s),
            .onComplete = timing.done ? timing.done : Callback<>(this, &EffectManager::onMoveEnd) });
}

void EffectManager::onMoveEnd()
{
    if (!playParallel) {
        // With two moves queued, the first end raises the index to 1 and plays on; the second
        // resets everything and sends one event.
        if (++_currentEffect < _queue.size())
            return playSequence();
        _currentEffect = 0;
        _queue.clear();
    }
    dispatch(EFFECT_END);
}

} // namespace rillex::presentation

#pragma once

#include "runtime/display/display_object.h"
#include "runtime/time/ease.h"

namespace rillex::presentation {

// How a fade or a move goes.
struct EffectTiming {
    double milliseconds = 100;
    double delay = 0; // milliseconds
    Callback<> done {}; // in the place of the manager's event
    Ease ease {}; // circular ease-out when there is none
};

// Plays simple effects on any display object: each at once, or, with playParallel off, moves one after another.
class EffectManager : public EventDispatcher {
public:
    inline static const QString EFFECT_END = u"effectEnd"_s;
    enum class Anchor { Centre, Origin };

    static EffectManager& instance();

    bool playParallel = true;

    void zoom(DisplayObject* target, double milliseconds = 100, double from = 1, double to = 2, Anchor anchor = Anchor::Centre);
    void zoomAll(DisplayObject* target, double milliseconds, QPointF from, QPointF to, Anchor anchor = Anchor::Centre);
    void fade(DisplayObject* target, double from, double to, const EffectTiming& timing = {}); // never queued
    // "x", "y" or "alpha". In a sequence it waits for playSequence(), and loses its timing.
    void moveElement(DisplayObject* target, const QString& property, double from, double to, const EffectTiming& timing = {});
    void playSequence();

    // Only the manager itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit EffectManager(const SingletonLock* lock);

private:
    struct Move {
        Weak<DisplayObject> target;
        QString property;
        double from;
        double to;
    };

    void playMoveEffect(const Move& move, const EffectTiming& timing);
    void onMoveEnd();

    QList<Move> _queue;
    qsizetype _currentEffect = 0;
};

} // namespace rillex::presentation

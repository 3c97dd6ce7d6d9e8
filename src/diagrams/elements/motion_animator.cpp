/*
 * Gives the player a copy of the motion, cut down to its last key or shortened by the model's
 * speed, so that the caller's XML stays as it was.
 */
#include "diagrams/elements/motion_animator.h"

#include "diagrams/model/diagram_data_model.h"
#include "diagrams/model/words.h"

namespace rillex::diagrams {

MotionAnimator::MotionAnimator(const Xml& motion, DisplayObject* target, Animated animated)
    : _animator(make<MotionPlayer>(adjusted(motion, animated), target))
{
}

void MotionAnimator::play()
{
    _animator->play([self = Ref(this)] { self->dispatch(EVENT_END_MOTION_ANIMATION); });
}

Xml MotionAnimator::adjusted(const Xml& motion, Animated animated)
{
    constexpr double stillFrames = 20;
    const QString duration = u"duration"_s;
    const QString index = u"index"_s;

    Xml copy = motion.copy();
    XmlList keys = copy.elements(u"Keyframe"_s);
    if (animated == Animated::No) {
        while (keys.size() > 1)
            keys.takeFirst().remove();
        keys.value(0).setAttribute(index, 0.0);
        copy.setAttribute(duration, stillFrames);
    } else if (const double speed = DiagramDataModel::instance().speed(); speed > 1) {
        // Each key keeps a frame of its own, however short the motion becomes.
        const double divisor = speed + 4;
        // With speed 2 the divisor is 6: a motion of 60 frames with keys at 0, 30 and 54 gets 60 /
        // 6 + 3 = 13 frames, and its keys move to 0, 6 and 11.
        copy.setAttribute(duration, copy.integer(duration) / divisor + double(keys.size()));
        for (int i = 0; i < keys.size(); ++i)
            keys[i].setAttribute(index, keys[i].integer(index) / divisor + i);
    }
    return copy;
}

} // namespace rillex::diagrams

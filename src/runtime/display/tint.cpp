/*
 * Runs a tween that blends from the object's colours, read at the first step, to the given ones.
 */
#include "runtime/display/tint.h"

#include "runtime/display/display_object.h"

namespace rillex {

void tweenColors(DisplayObject* target, double seconds, const ColorTransform& colors, const TweenOptions& options)
{
    // Held by pointer, since a lambda that is not mutable cannot change its own copy.
    const auto from = std::make_shared<std::optional<ColorTransform>>();
    const auto step = [=](double part) {
        if (!*from)
            *from = target->colorTransform();
        target->setColorTransform(part == 1 ? colors : ColorTransform::between(**from, colors, part));
    };
    tweenSteps(target, u"colorTransform"_s, seconds, step, options);
}

} // namespace rillex

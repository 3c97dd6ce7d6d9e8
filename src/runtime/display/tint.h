#pragma once

#include "runtime/paint/color_transform.h"
#include "runtime/time/tween.h"

namespace rillex {

class DisplayObject;

// Fades an object's colours from what they are when the delay is over to the given ones: ColorTransform::solid() tints
// it, an empty transform takes the tint away. A new fade replaces a running one; tweens of alpha go on beside it.
void tweenColors(DisplayObject* target, double seconds, const ColorTransform& colors, const TweenOptions& options = {});

} // namespace rillex

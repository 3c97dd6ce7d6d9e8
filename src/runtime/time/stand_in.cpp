// Stands in until the real sources land, which replace this file.
#include "runtime/time/frames.h"
#include "runtime/time/tween.h"

namespace rillex {
void Frames::request() {}
void Frames::add(FrameStep, const Callback<double>&) {}
void stopTweens(const Object*) {}
}

#pragma once

namespace rillex {

// The milliseconds from one frame of a standing clock to the next. Longer ones make long runs cheap; Clock::reset() takes them back.
double standingFrame();
void setStandingFrame(double milliseconds);

} // namespace rillex

#pragma once

#include <QString>

#include <functional>

namespace rillex {

// Maps the part of the time that has passed to the part of the way, both from 0 to 1.
using Ease = std::function<double(double)>;

namespace ease {

// The families Linear, Quad, Cubic, Quart, Quint, Sine, Expo, Circ, Back, Elastic, Bounce and Strong, each as
// ".easeIn", ".easeOut" and ".easeInOut": "Quad.easeOut", and "SlowMo.ease". Any other name is linear.
Ease named(const QString& name);
Ease find(const QString& name); // empty for any other name

double linear(double part);
double quadOut(double part);

// Power ease-out of any exponent: 1 - (1 - part)^exponent.
Ease powerOut(double exponent);
// A sine curve that speeds up over the first "easeIn" of the time and slows down over the rest.
Ease sine(double easeIn);
// Quick at both ends and slow in between: "evenShare" of the time passes evenly, slowed by the "power" (0 to 1).
Ease slowMotion(double evenShare = 0.7, double power = 0.7);

} // namespace ease

} // namespace rillex

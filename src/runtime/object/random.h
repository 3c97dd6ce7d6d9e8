#pragma once

namespace rillex {

double randomNumber(); // from 0 up to, not including, 1
void seedRandom(quint64 seed); // the same seed gives the same numbers

} // namespace rillex

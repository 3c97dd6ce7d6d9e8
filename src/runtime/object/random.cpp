/*
 * Draws numbers from one 64-bit Mersenne Twister, which random_device seeds on first use.
 */
#include "runtime/object/random.h"

#include <random>

namespace rillex {

static std::mt19937_64& generator()
{
    static std::mt19937_64 engine { std::random_device {}() };
    return engine;
}

double randomNumber()
{
    // The upper 53 of the 64 bits, as many as a double holds exactly, so that rounding never gives
    // 1.
    return double(generator()() >> 11) * 0x1.0p-53;
}

void seedRandom(quint64 seed)
{
    generator().seed(seed);
}

} // namespace rillex

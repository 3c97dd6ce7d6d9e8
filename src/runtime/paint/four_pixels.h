#pragma once

#include <QRgb>

#include <cstring>

// The arithmetic of pixels.h for four pixels that the processor works on at once, with the same results as one by one.
namespace rillex {

using Four [[gnu::vector_size(16)]] = QRgb;
using TwoPairs [[gnu::vector_size(16)]] = quint64;
using EightChannels [[gnu::vector_size(16)]] = quint16; // two of each pixel, with room to multiply them

inline Four fourAt(const QRgb* pixels)
{
    Four four;
    std::memcpy(&four, pixels, sizeof four);
    return four;
}

inline Four twoPairsAt(const QRgb* one, const QRgb* other)
{
    quint64 first, second;
    std::memcpy(&first, one, sizeof first);
    std::memcpy(&second, other, sizeof second);
    return Four(TwoPairs { first, second });
}

inline void put(QRgb* pixels, Four four)
{
    std::memcpy(pixels, &four, sizeof four);
}

inline bool isZero(Four four)
{
    return (TwoPairs(four)[0] | TwoPairs(four)[1]) == 0;
}

inline bool isOpaque(Four pixels)
{
    return isZero(~pixels >> 24);
}

inline EightChannels evenChannels(Four pixels)
{
    return EightChannels(pixels) & 0xff;
}

inline EightChannels oddChannels(Four pixels)
{
    return EightChannels(pixels) >> 8;
}

inline Four joined(EightChannels even, EightChannels odd)
{
    return Four(even | odd << 8);
}

inline EightChannels forBothChannels(Four parts)
{
    return EightChannels(parts | parts << 16);
}

inline Four scaled(Four pixels, Four parts)
{
    const auto scale = [factors = forBothChannels(parts)](EightChannels channels) {
        channels *= factors;
        return (channels + (channels >> 8) + 0x80) >> 8;
    };
    return joined(scale(evenChannels(pixels)), scale(oddChannels(pixels)));
}

inline Four over(Four upper, Four lower)
{
    return upper + scaled(lower, ~upper >> 24);
}

// What overflows on the way comes back in the end.
inline EightChannels mixed(EightChannels one, EightChannels other, EightChannels parts)
{
    return ((one << 8) + (other - one) * parts) >> 8;
}

} // namespace rillex

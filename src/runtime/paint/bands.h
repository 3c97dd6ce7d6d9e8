#pragma once

#include "runtime/object/parallel.h"

#include <QSize>

namespace rillex {

// Calls work(begin, end) for bands of an image's rows, side by side where the image is large enough to be worth it.
// Every band but the last is a multiple of "grain" high.
inline void inBands(QSize size, int grain, const std::function<void(int, int)>& work)
{
    constexpr int pixelsOfABand = 160 * 1024; // less is done sooner than another thread wakes up
    if (size.isEmpty())
        return;
    const int height = (pixelsOfABand / size.width() / grain + 1) * grain;
    inParallel((size.height() + height - 1) / height, [&](int band) { work(band * height, std::min((band + 1) * height, size.height())); });
}

// The same for each row.
template <typename Work>
void forEachRow(QSize size, const Work& work)
{
    inBands(size, 1, [&](int begin, int end) {
        for (int y = begin; y < end; ++y)
            work(y);
    });
}

} // namespace rillex

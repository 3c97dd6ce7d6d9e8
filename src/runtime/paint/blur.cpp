#include "runtime/paint/blur.h"

#include "runtime/paint/image_memory.h"

namespace rillex {

namespace {

// Whole pixels on both sides of the middle one, and one more on each side that counts in part.
struct Box {
    explicit Box(double width)
    {
        width = std::clamp(width, 1.0, 255.0);
        radius = int((width - 1) / 2);
        whole = uint(65536 / width);
        edge = uint(65536 * ((width - 1) / 2 - radius) / width);
    }

    bool isPoint() const { return radius == 0 && edge == 0; }
    int reach() const { return radius + (edge > 0); }
    uchar average(uint sum, uint edges) const { return uchar((sum * whole + edges * edge + 0x8000) >> 16); }

    int radius;
    uint whole; // weights, of 65536
    uint edge;
};

} // namespace

template <int channels>
static void blurAcross(const QImage& from, QImage& to, const Box& box)
{
    const int margin = (box.radius + 1) * channels;
    const int length = from.width() * channels;
    std::vector<uchar> padded(length + 2 * margin);
    for (int y = 0; y < from.height(); ++y) {
        std::copy_n(from.constScanLine(y), length, padded.begin() + margin);
        uchar* out = to.scanLine(y);
        const uchar* before = padded.data(); // the pixel that has just left the box
        const uchar* behind = before + (2 * box.radius + 2) * channels; // the next one to come
        std::array<uint, channels> sums {};
        for (const uchar* in = before + channels; in < behind; in += channels) {
            for (int channel = 0; channel < channels; ++channel)
                sums[channel] += in[channel];
        }
        for (int i = 0; i < length; i += channels) {
            for (int channel = 0; channel < channels; ++channel) {
                const uint left = before[i + channel];
                const uint right = behind[i + channel];
                out[i + channel] = box.average(sums[channel], left + right);
                sums[channel] += right - before[i + channels + channel];
            }
        }
    }
}

static void blurDown(const QImage& from, QImage& to, const Box& box)
{
    const int length = from.width() * from.depth() / 8;
    const std::vector<uchar> nothing(length);
    const auto row = [&](int y) { return y >= 0 && y < from.height() ? from.constScanLine(y) : nothing.data(); };
    std::vector<uint> sums(length);
    for (int y = 0; y < box.radius; ++y)
        std::transform(sums.cbegin(), sums.cend(), row(y), sums.begin(), std::plus<uint>());
    for (int y = 0; y < from.height(); ++y) {
        const uchar* entering = row(y + box.radius);
        const uchar* above = row(y - box.radius - 1);
        const uchar* below = row(y + box.radius + 1);
        uchar* out = to.scanLine(y);
        uint* sum = sums.data();
        for (int i = 0; i < length; ++i) {
            sum[i] += uint(entering[i]) - above[i];
            out[i] = box.average(sum[i], uint(above[i]) + below[i]);
        }
    }
}

QSize BoxBlur::reach() const
{
    return QSize(Box(width).reach(), Box(height).reach()) * passes;
}

void BoxBlur::apply(QImage& image) const
{
    const Box across(width);
    const Box down(height);
    QImage other = newImage(image.size(), image.format());
    for (int pass = 0; pass < passes; ++pass) {
        if (!across.isPoint()) {
            image.depth() == 8 ? blurAcross<1>(image, other, across) : blurAcross<4>(image, other, across);
            image.swap(other);
        }
        if (!down.isPoint()) {
            blurDown(image, other, down);
            image.swap(other);
        }
    }
}

} // namespace rillex

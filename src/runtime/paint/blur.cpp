/*
 * Blurs an image in place with a running box average, first along the rows and then down the
 * columns. Bands of the image run side by side, each with a Bundle of its own that gathers 16
 * bytes per step, blurs them for all passes and hands them back. Across, a step is one pixel from
 * each of several rows; down, it is 16 neighbouring bytes of one row. The margins of a Bundle stay
 * zero, which makes everything beyond the image count as empty.
 */
#include "runtime/paint/blur.h"

#include "runtime/paint/bands.h"

#include <cstring>

namespace rillex {

namespace {

// Whole pixels on both sides of the middle one, and one more on each side that counts in part.
struct Box {
    explicit Box(double width)
    {
        // At most 255 pixels of at most 255 sum up to 65025, which still fits the 16 bits of a
        // sum.
        width = std::clamp(width, 1.0, 255.0);
        radius = int((width - 1) / 2);
        // Width 1 would give 65536, one more than fits.
        whole = quint16(std::min(65536 / width, 65535.0));
        // The part of the width that whole pixels leave over, halved between the sides. Width 4
        // has radius 1, whole 16384 and edge 8192: 3 * 16384 + 2 * 8192 = 65536.
        edge = quint16(65536 * ((width - 1) / 2 - radius) / width);
    }

    bool isPoint() const { return radius == 0 && edge == 0; }
    int reach() const { return radius + (edge > 0); }
    // 0x8000 is one half, for rounding.
    uchar average(quint16 sum, quint16 edges) const { return uchar((uint(sum) * whole + uint(edges) * edge + 0x8000) >> 16); }

    int radius;
    quint16 whole; // weights, of 65536
    quint16 edge;
};

// Several rows or columns of channels side by side, which the processor blurs at once.
class Bundle {
public:
    static constexpr int lanes = 16;
    using Step = std::array<uchar, lanes>;

    Bundle(int length, const Box& box) : _length(length), _box(box), _steps(length + 2 * margin()), _other(_steps.size()) {}

    uchar* at(int place) { return _steps[margin() + place].data(); }

    void blur(int passes)
    {
        // An average of zeros is zero, whatever the box.
        if (isEmpty())
            return;
        for (int pass = 0; pass < passes; ++pass)
            blurOnce();
    }

private:
    // Room for the whole pixels and the partial one, so the box can stand on the first and last
    // place without a bounds check.
    int margin() const { return _box.radius + 1; }

    // Each step is like the one before, and the first lies in the margin.
    bool isEmpty() const { return std::memcmp(_steps.data(), _steps.data() + 1, (_steps.size() - 1) * sizeof(Step)) == 0; }

    void blurOnce()
    {
        const Box box = _box;
        const Step* before = _steps.data();           // what has just left the box
        const Step* behind = before + 2 * margin();   // the next to come
        Step* out = _other.data() + margin();
        std::array<quint16, lanes> sums {};
        // The 2 * radius + 1 whole pixels around place 0. From there on the sum is only corrected,
        // so the cost does not grow with the box.
        for (const Step* inside = before + 1; inside < behind; ++inside) {
            for (int lane = 0; lane < lanes; ++lane)
                sums[lane] += (*inside)[lane];
        }
        for (int place = 0, length = _length; place < length; ++place) {
            // With radius 1 at place p: left is p - 2, leaving is p - 1 and right is p + 2. The
            // outer two count in part now; then right joins the sum for p + 1 and leaving drops
            // out.
            const Step left = before[place], leaving = before[place + 1], right = behind[place];
            Step averages;
            for (int lane = 0; lane < lanes; ++lane) {
                averages[lane] = box.average(sums[lane], left[lane] + right[lane]);
                sums[lane] += right[lane] - leaving[lane];
            }
            out[place] = averages;
        }
        // The result feeds the next pass. Only places between the margins were written, so both
        // buffers keep their zeros outside.
        _steps.swap(_other);
    }

    int _length;
    // Must stay declared before _steps, whose size depends on it through margin().
    Box _box;
    std::vector<Step> _steps; // between two empty margins
    std::vector<Step> _other;
};

} // namespace

template <int channels>
static void blurAcross(QImage& image, const Box& box, int passes)
{
    // Rows per bundle: 16 of one channel or 4 of four.
    constexpr int together = Bundle::lanes / channels;
    // Called once, before the threads start, because bits() detaches an image that shares its
    // data.
    uchar* bits = image.bits();
    const qsizetype bytesPerLine = image.bytesPerLine();
    inBands(image.size(), together, [=, width = image.width()](int begin, int end) {
        Bundle bundle(width, box);
        for (int top = begin; top < end; top += together) {
            const auto forEachPixel = [&](const auto& copy) {
                // The last bundle may have fewer rows. Its spare lanes keep old bytes, which are
                // blurred too but never copied back.
                for (int row = 0; row < std::min(together, end - top); ++row) {
                    uchar* pixel = bits + (top + row) * bytesPerLine;
                    uchar* lane = bundle.at(0) + row * channels;
                    for (int x = width; x > 0; --x, pixel += channels, lane += Bundle::lanes)
                        copy(pixel, lane);
                }
            };
            forEachPixel([](const uchar* pixel, uchar* lane) { std::memcpy(lane, pixel, channels); });
            bundle.blur(passes);
            forEachPixel([](uchar* pixel, const uchar* lane) { std::memcpy(pixel, lane, channels); });
        }
    });
}

static void blurDown(QImage& image, const Box& box, int passes)
{
    constexpr int cacheLine = 64; // no two threads should write into one
    uchar* bits = image.bits();
    const qsizetype bytesPerLine = image.bytesPerLine();
    const int height = image.height();
    // Width and height change places: the "rows" handed out are columns of bytes. Channels need no
    // telling apart, as each byte is averaged with those above and below it.
    inBands({ height, image.width() * image.depth() / 8 }, cacheLine, [=](int begin, int end) {
        Bundle bundle(height, box);
        for (int left = begin; left < end; left += Bundle::lanes) {
            // An image 40 bytes wide takes bundles of 16, 16 and 8. The constant size in the usual
            // case lets the compiler copy without a call.
            const auto copy = [count = end - left](uchar* to, const uchar* from) {
                count >= Bundle::lanes ? std::memcpy(to, from, Bundle::lanes) : std::memcpy(to, from, count);
            };
            for (int y = 0; y < height; ++y)
                copy(bundle.at(y), bits + y * bytesPerLine + left);
            bundle.blur(passes);
            for (int y = 0; y < height; ++y)
                copy(bits + y * bytesPerLine + left, bundle.at(y));
        }
    });
}

QSize BoxBlur::reach() const
{
    // Each pass spreads a pixel further by one reach: width 4 and three passes give 2 * 3 = 6.
    return QSize(Box(width).reach(), Box(height).reach()) * passes;
}

void BoxBlur::apply(QImage& image) const
{
    // A width of 1 or less leaves the rows as they are. Any depth but 8 is taken as four channels
    // of a byte each.
    if (const Box across(width); !across.isPoint())
        image.depth() == 8 ? blurAcross<1>(image, across, passes) : blurAcross<4>(image, across, passes);
    if (const Box down(height); !down.isPoint())
        blurDown(image, down, passes);
}

} // namespace rillex

/*
 * Turns gradients into shaders that give the colours of a row of pixels. Shader::make() joins the
 * gradient's matrix with the one to the device and picks a linear or radial shader. The shader
 * mixes the stops once into a GradientTable, with the colour transform already applied, then maps
 * pixel centres back into the gradient's square and looks up where they fall. The table alone
 * deals with the spread, so shaders may hand it places beyond either end.
 */
#include "runtime/paint/shader.h"

namespace rillex {

namespace {

// The colours along a gradient, at even steps.
class GradientTable {
public:
    // Needs at least one stop, which make() ensures. A length of 100 pixels doubles 64 to 256, the
    // first size not below 200.
    GradientTable(const GradientPaint& gradient, const ColorTransform& colors, double length) : _spread(gradient.spread)
    {
        // Enough steps for the length in pixels, so that neighbours hardly differ.
        while (_size < 1024 && _size < 2 * length)
            _size *= 2;

        QList<GradientStop> stops = gradient.stops;
        for (GradientStop& stop : stops) {
            const QColor color = colors.apply(stop.color, stop.alpha);
            stop.color = color.rgb();
            stop.alpha = color.alphaF();
        }
        int i = 0;
        // The first step whose middle, (i + 0.5) / _size, is not before the ratio: with 64 steps,
        // 0.5 gives step 32. The lower bound i leaves an empty range to ratios that repeat or
        // fall.
        const auto until = [&](double ratio) { return std::clamp(int(std::ceil(ratio * _size - 0.5)), i, _size); };
        const auto fillUp = [&](int end, const GradientStop& stop) {
            std::fill_n(_colors.begin() + i, end - i, ColorTransform().toPixel(stop.color, stop.alpha));
            i = end;
        };
        fillUp(until(stops.first().ratio), stops.first());
        for (qsizetype next = 1; next < stops.size(); ++next) {
            const int end = until(stops.at(next).ratio);
            if (gradient.linearRgb)
                mixLight(stops.at(next - 1), stops.at(next), i, end);
            else
                mix(stops.at(next - 1), stops.at(next), i, end);
            i = end;
        }
        fillUp(_size, stops.last());
    }

    int size() const { return _size; }

    // The place is counted in steps.
    QRgb at(double place) const
    {
        // With 0 as its first argument, std::max() turns a place that isn't a number into 0, which
        // the cast could not handle.
        if (_spread == GradientPaint::Spread::Pad)
            return _colors[size_t(std::min(std::max(0.0, place), _size - 1.0))];
        constexpr double farthest = 1 << 29; // twice that is still an int
        // Adding 2^29 makes the number positive, so that the cast rounds down: -0.5 ends up in the
        // last step, not in step 0. As a multiple of twice the table's size, it also keeps the bit
        // tested for Reflect.
        const int whole = int(std::min(std::max(-farthest, place), farthest) + farthest); // rounds down; a multiple of any size
        // The _size bit is set in every second repeat, which runs backwards: with 64 steps, place
        // 70 is 6 steps into it and reads step 57.
        if (_spread == GradientPaint::Spread::Reflect && whole & _size)
            return _colors[_size - 1 - (whole & (_size - 1))];
        return _colors[whole & (_size - 1)];
    }

private:
    // Colours are mixed plain and multiplied with their alpha afterwards.
    void mix(const GradientStop& from, const GradientStop& to, int begin, int end)
    {
        const auto red = channel(qRed(from.color), qRed(to.color), from, to);
        const auto green = channel(qGreen(from.color), qGreen(to.color), from, to);
        const auto blue = channel(qBlue(from.color), qBlue(to.color), from, to);
        const auto alpha = channel(from.alpha * 255, to.alpha * 255, from, to);
        const bool opaque = from.alpha >= 1 && to.alpha >= 1;
        for (int i = begin; i < end; ++i) {
            const QRgb plain = qRgba(red(i), green(i), blue(i), alpha(i));
            _colors[i] = opaque ? plain : qPremultiply(plain);
        }
    }

    struct Channel {
        int operator()(int step) const { return int(start + step * slope); }
        double start;
        double slope;
    };

    Channel channel(double value, double other, const GradientStop& from, const GradientStop& to) const
    {
        // Stops at one ratio divide by zero here, but their range of steps is empty, so the result
        // goes unused.
        const double slope = (other - value) / ((to.ratio - from.ratio) * _size);
        // Measured at the middle of a step, with 0.5 added so that the cast to int rounds. From 0
        // to 255 over 64 steps, step 0 is 0.5 + 1.99, so 2.
        return { value + 0.5 + (0.5 - from.ratio * _size) * slope, slope };
    }

    void mixLight(const GradientStop& from, const GradientStop& to, int begin, int end)
    {
        constexpr double gamma = 2.2;
        for (int i = begin; i < end; ++i) {
            const double part = ((i + 0.5) / _size - from.ratio) / (to.ratio - from.ratio);
            // Halfway from 0 to 255 gives 186 here, where mix() gives about 128.
            const auto light
                = [&](int value, int other) { return qRound(std::pow(std::lerp(std::pow(value, gamma), std::pow(other, gamma), part), 1 / gamma)); };
            const int alpha = qRound(255 * std::lerp(from.alpha, to.alpha, part));
            _colors[i] = qPremultiply(qRgba(light(qRed(from.color), qRed(to.color)), light(qGreen(from.color), qGreen(to.color)),
                light(qBlue(from.color), qBlue(to.color)), alpha));
        }
    }

    GradientPaint::Spread _spread;
    int _size = 64; // a power of two
    // Filled only up to _size.
    std::array<QRgb, 1024> _colors;
};

// From device pixels into the gradient's square, whose middle is 0 and whose edges are at -1 and 1.
QTransform intoSquare(const QTransform& squareToDevice)
{
    // Needs a matrix that can be inverted, as make() checks. The edge at 819.2 becomes 1.
    return squareToDevice.inverted() * QTransform::fromScale(2 / GradientPaint::square, 2 / GradientPaint::square);
}

double lengthOf(const QTransform& squareToDevice)
{
    return GradientPaint::square * std::hypot(squareToDevice.m11(), squareToDevice.m12());
}

class LinearShader : public Shader {
public:
    LinearShader(const GradientPaint& gradient, const ColorTransform& colors, const QTransform& squareToDevice)
        : _table(gradient, colors, lengthOf(squareToDevice)), _intoSquare(intoSquare(squareToDevice))
    {
    }

    const QRgb* colors(int x, int y, int length, QRgb* buffer) const override
    {
        const double half = _table.size() / 2.0;
        // Only the way across counts: -1 to 1 becomes 0 to the table's size.
        const double start = (_intoSquare.map(QPointF(x + 0.5, y + 0.5)).x() + 1) * half;
        const double step = _intoSquare.m11() * half;
        for (int i = 0; i < length; ++i)
            buffer[i] = _table.at(start + i * step);
        return buffer;
    }

private:
    GradientTable _table;
    QTransform _intoSquare;
};

class RadialShader : public Shader {
public:
    RadialShader(const GradientPaint& gradient, const ColorTransform& colors, const QTransform& squareToDevice)
        : _table(gradient, colors, lengthOf(squareToDevice)),
          _intoSquare(intoSquare(squareToDevice)),
          _focus(std::clamp(gradient.focalPoint, -0.99, 0.99))
    {
    }

    // The colour at "t" lies on the circle with radius t whose centre is that part of the way from the focus to the middle.
    const QRgb* colors(int x, int y, int length, QRgb* buffer) const override
    {
        const QPointF start = _intoSquare.map(QPointF(x + 0.5, y + 0.5)) - QPointF(_focus, 0);
        const QPointF step(_intoSquare.m11(), _intoSquare.m12());
        // Stays above 0 because the constructor holds the focus within 0.99; the next line divides
        // by it.
        const double rest = 1 - _focus * _focus;
        const double scale = _table.size() / rest;
        for (int i = 0; i < length; ++i) {
            const double across = start.x() + i * step.x();
            const double down = start.y() + i * step.y();
            // The larger root of that circle's equation, still to be divided by rest, which scale
            // does. With a focus of 0.5, the right edge has across 0.5: 0.25 + 0.5 = 0.75, and
            // divided by 0.75 that is 1, the gradient's end. A focus of 0 leaves the plain
            // distance from the middle.
            const double t = _focus * across + std::sqrt(across * across + rest * down * down);
            buffer[i] = _table.at(t * scale);
        }
        return buffer;
    }

private:
    GradientTable _table;
    QTransform _intoSquare;
    double _focus;
};

} // namespace

std::unique_ptr<Shader> Shader::make(const GradientPaint& gradient, const QTransform& toDevice, const ColorTransform& colors)
{
    // The table reads a first stop, so callers must expect null for a gradient without any.
    if (gradient.stops.isEmpty())
        return nullptr;
    const QTransform squareToDevice = QTransform(gradient.matrix) * toDevice; // a copy: other threads look at the matrix, too
    if (!squareToDevice.isInvertible()) {
        // Without extent, only what lies beyond the gradient's end is left.
        GradientPaint end = gradient;
        // One stop fills the whole table, so the matrix and the spread no longer matter.
        end.stops = { gradient.stops.last() };
        return std::make_unique<LinearShader>(end, colors, QTransform());
    }
    if (gradient.kind == GradientPaint::Kind::Linear)
        return std::make_unique<LinearShader>(gradient, colors, squareToDevice);
    return std::make_unique<RadialShader>(gradient, colors, squareToDevice);
}

} // namespace rillex

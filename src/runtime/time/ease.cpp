/*
 * Builds the curves that map passed time to the way covered. A table holds the speeding-up curve
 * of each family; find() splits a name such as "Quad.easeOut" at the point, looks up the family
 * and mirrors its curve as the direction asks. named() falls back to linear, while powerOut, sine
 * and slowMotion make curves from numbers.
 */
#include "runtime/time/ease.h"

#include <numbers>

namespace rillex::ease {

namespace {

using std::numbers::pi;
using Curve = double (*)(double);

template <int exponent>
double power(double part)
{
    double result = part;
    for (int i = 1; i < exponent; ++i)
        result *= part;
    return result;
}

double sineIn(double part)
{
    return 1 - std::cos(part * pi / 2);
}

// Begins at 2^-10, about 0.001, rather than at 0, which is why exactAtEnds has to wrap it.
double expo(double part)
{
    return std::exp2(10 * (part - 1));
}

// Needs a part of at most 1, or the root is of a negative number; exactAtEnds sees to that.
double circ(double part)
{
    return 1 - std::sqrt(1 - part * part);
}

// Runs below 0 until part reaches overshoot / (overshoot + 1), about 0.63 for 1.70158, and ends at
// 1.
double pullBack(double part, double overshoot)
{
    return part * part * ((overshoot + 1) * part - overshoot);
}

double back(double part)
{
    return pullBack(part, 1.70158);
}

// Halves of "easeInOut" cover half the way each. This overshoot dips to about -0.2 instead of
// -0.1, so that the halved curve still pulls back by a tenth of the whole way.
double backOfBoth(double part)
{
    return pullBack(part, 1.70158 * 1.525);
}

// A sine wave that grows towards the end. The shift by a quarter of the period puts a crest at
// part 1, where the result is exactly 1.
double swing(double part, double period)
{
    return -std::exp2(10 * (part - 1)) * std::sin((part - 1 - period / 4) * 2 * pi / period);
}

double elastic(double part)
{
    return swing(part, 0.3);
}

double elasticOfBoth(double part)
{
    // Half the time is left for each side.
    return swing(part, 0.45);
}

// Four parabolas of equal steepness, each lowest at its middle, where it has its height. They meet
// at 1: the second ends 0.5 / 2.75 after its middle, which gives 0.25 + 0.75.
double bounceOut(double part)
{
    static constexpr double steepness = 7.5625;
    struct Arc {
        double end, middle, height;
    };
    static constexpr Arc arcs[] { { 1 / 2.75, 0, 0 }, { 2 / 2.75, 1.5 / 2.75, 0.75 }, { 2.5 / 2.75, 2.25 / 2.75, 0.9375 },
        { 1, 2.625 / 2.75, 0.984375 } };
    // The search leaves out the last arc and so falls back to it, as for a part of 1, which lies
    // below no end.
    const Arc& arc = *std::find_if(std::begin(arcs), std::end(arcs) - 1, [part](const Arc& other) { return part < other.end; });
    return steepness * (part - arc.middle) * (part - arc.middle) + arc.height;
}

double bounce(double part)
{
    return 1 - bounceOut(1 - part);
}

// Each family is given by the curve that speeds up; the others mirror it.
struct Family {
    QStringView name;
    Curve in;
    Curve inOfBoth; // for each half of "easeInOut"
};

constexpr Family families[] {
    { u"Quad", power<2>, power<2> },
    { u"Cubic", power<3>, power<3> },
    { u"Quart", power<4>, power<4> },
    { u"Quint", power<5>, power<5> },
    { u"Strong", power<5>, power<5> },
    { u"Sine", sineIn, sineIn },
    { u"Expo", expo, expo },
    { u"Circ", circ, circ },
    { u"Back", back, backOfBoth },
    { u"Elastic", elastic, elasticOfBoth },
    { u"Bounce", bounce, bounce },
};

// Some curves come only close to their ends.
template <typename Inner>
Ease exactAtEnds(Inner inner)
{
    return [inner](double part) { return part <= 0 ? 0 : part >= 1 ? 1 : inner(part); };
}

} // namespace

Ease find(const QString& name)
{
    if (name == u"SlowMo.ease"_s)
        return slowMotion();
    const qsizetype point = name.indexOf(u'.');
    const QStringView direction = point < 0 ? QStringView() : QStringView(name).sliced(point + 1);
    for (const Family& family : families) {
        if (QStringView(name).first(std::max(qsizetype(0), point)) != family.name)
            continue;
        if (direction == u"easeIn")
            return exactAtEnds(family.in);
        if (direction == u"easeOut")
            return exactAtEnds([in = family.in](double part) { return 1 - in(1 - part); });
        if (direction == u"easeInOut") {
            // For Quad, a part of 0.25 gives 0.5² / 2 = 0.125, and 0.75 gives 1 - 0.125 = 0.875.
            return exactAtEnds([in = family.inOfBoth](double part) { return part < 0.5 ? in(2 * part) / 2 : 1 - in(2 - 2 * part) / 2; });
        }
    }
    return {};
}

Ease named(const QString& name)
{
    const Ease found = find(name);
    // Linear has no entry in the table, so its names arrive here as well.
    return found ? found : linear;
}

double linear(double part)
{
    return part;
}

double quadOut(double part)
{
    return part * (2 - part);
}

Ease powerOut(double exponent)
{
    return [exponent](double part) { return 1 - std::pow(1 - part, exponent); };
}

Ease sine(double easeIn)
{
    // Both pieces meet at the point (easeIn, easeIn) with the same speed, so the change does not
    // show. With an easeIn of 0 the first piece is never entered and nothing is divided by zero.
    return exactAtEnds([easeIn](double part) {
        if (part < easeIn)
            return easeIn * sineIn(part / easeIn);
        return easeIn + (1 - easeIn) * std::sin((part - easeIn) / (1 - easeIn) * pi / 2);
    });
}

Ease slowMotion(double evenShare, double slowness)
{
    // With the defaults each rim is 0.15 of the time, and the line between them runs from 0.395 to
    // 0.605: 70% of the time covers 21% of the way.
    return exactAtEnds([rim = (1 - evenShare) / 2, slowness](double part) {
        const double even = part + (0.5 - part) * slowness;
        if (part < rim)
            return even * (1 - power<4>(1 - part / rim));
        // The last rim blends from the slow line to part itself, and so arrives at 1.
        return part > 1 - rim ? even + (part - even) * power<4>((part - 1 + rim) / rim) : even;
    });
}

} // namespace rillex::ease

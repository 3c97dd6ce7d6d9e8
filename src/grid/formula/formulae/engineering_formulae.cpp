/*
 * Converts numbers between units and compares numbers for equality. convert tries the temperatures
 * first, which need an offset and so have formulas of their own, and then one family of units
 * after the other, where a table holds a factor for each pair. A pair that neither knows ends in
 * ERR_NOT_AVAILABLE. The unit names are lowered before the search, and the tables and formulas
 * rely on that.
 */
#include "grid/formula/formula_map.h"
#include "grid/formula/formulae/shared_formulae.h"

namespace rillex::grid {

using namespace FormulaConstants;

namespace {

// Units that convert into each other, with a factor for each pair: from the unit of the row to that of the column. A negative
// one divides, and 0 stands where there is none.
struct UnitFamily {
    // The order here is that of both the rows and the columns of the factors. Names are in lower
    // case, since indexOf heeds the case and convert passes them lowered.
    QStringList units;
    // Row after row, as many as the square of the number of units: 4 units need 16 factors. A new
    // unit therefore needs a new row and one more factor in every other row.
    QList<double> factors;

    std::optional<double> convert(double number, const QString& from, const QString& to) const
    {
        const qsizetype row = units.indexOf(from);
        const qsizetype column = units.indexOf(to);
        // From "lbm" to "kg" is row 0 and column 1, so entry 0 * 4 + 1 = 1, which is 0.4536. A
        // unit that isn't in this family gives 0 like a missing pair, and at is never called with
        // the -1 of indexOf.
        const double factor = row < 0 || column < 0 ? 0 : factors.at(row * units.size() + column);
        if (factor == 0)
            return std::nullopt;
        // The sign marks a division and never reaches the result. From "kg" to "lbm" is entry 1 *
        // 4 + 0 = 4, which is -0.4536, so 1 kg gives 1 / 0.4536, about 2.2046.
        return factor < 0 ? number / -factor : number * factor;
    }
};

} // namespace

static const QList<UnitFamily>& unitFamilies()
{
    // The two directions of a pair are entries of their own, so whoever changes one should look at
    // the opposite one too. The families share no unit name, which leaves at most one family for a
    // pair.
    static const QList<UnitFamily> families {
        { { u"lbm"_s, u"kg"_s, u"g"_s, u"u"_s },
            {
                0,
                0.4536,
                453.6,
                2.732e26,
                -0.4536,
                0,
                1000,
                6.022e26,
                -453.6,
                0.001,
                0,
                6.022e23,
                -2.732e26,
                1.661e-27,
                1.661e-24,
                0,
            } },
        { { u"m"_s, u"mi"_s, u"in"_s, u"ft"_s, u"yd"_s, u"ang"_s, u"cm"_s },
            {
                0,
                0.0006214,
                -0.0254,
                -0.3048,
                1.094,
                1e10,
                100,
                1609.344,
                0,
                63360,
                5280,
                1760,
                1.60934e13,
                160934.4,
                0.0254,
                -63360,
                0,
                0.08333,
                0.027777,
                2.54e8,
                2.54,
                0.3048,
                0.0001893,
                12,
                0,
                0.3333,
                3.048e9,
                30.48,
                0.9144,
                0.000568182,
                36.00000001,
                3.00000001,
                0,
                9144000003,
                91.44,
                1e-10,
                6.21371e-14,
                3.93701e-9,
                3.28084e-10,
                1.09361e-10,
                0,
                1e-8,
                0.01,
                0.00000621371,
                0.393700787,
                0.032808399,
                0.010936133,
                1e8,
                0,
            } },
        { { u"yr"_s, u"day"_s, u"hr"_s, u"mn"_s, u"sec"_s },
            {
                0,
                365,
                8760,
                8760 * 60,
                31540000,
                -365,
                0,
                24,
                1440,
                86400,
                -8760,
                -24,
                0,
                60,
                3600,
                -8760 * 60,
                -1440,
                0.01667,
                0,
                60,
                -31540000,
                0.00001157,
                0.0002777,
                0.01666,
                0,
            } },
        { { u"n"_s, u"dyn"_s, u"lbf"_s },
            {
                0,
                100000,
                0.2248,
                0,
                0,
                0,
                4.448,
                0,
                0,
            } },
        { { u"tsp"_s, u"tbs"_s, u"oz"_s, u"cup"_s, u"pt"_s, u"uk_pt"_s, u"qt"_s, u"gal"_s, u"l"_s },
            {
                0,
                0.333333333,
                0.166666667,
                0.0208333333,
                0.0104166667,
                0.008673689,
                0.005208333,
                0.001302083,
                0.004928922,
                3,
                0,
                0.5,
                0.0625,
                0.03125,
                0.026021068,
                0.015625,
                0.00390625,
                0.014786765,
                6,
                2,
                0,
                0.125,
                0.0625,
                0.052042137,
                0.03125,
                0.0078125,
                0.02957353,
                48,
                16,
                8,
                0,
                0.5,
                0.416337092,
                0.25,
                0.0625,
                0.236588236,
                96,
                32,
                16,
                2,
                0,
                0.832674185,
                0.5,
                0.125,
                0.473176473,
                115.2911928,
                38.43039762,
                19.21519881,
                2.401899851,
                1.200949926,
                0,
                0.600474963,
                0.150118741,
                0.56826125,
                192,
                64,
                32,
                4,
                2,
                1.665348369,
                0,
                0.25,
                0.946352946,
                768,
                256,
                128,
                16,
                8,
                6.661393477,
                4,
                0,
                3.785411784,
                202.8841362,
                67.6280454,
                33.8140227,
                4.226752838,
                2.113376419,
                1.759753986,
                1.056688209,
                0.264172052,
                0,
            } },
    };
    return families;
}

// Expects both names in lower case. The scales begin at different points, so a factor alone can't
// convert them. For a pair that isn't listed it gives nullopt, and convert goes on to the
// families.
static std::optional<double> convertTemperature(double x, const QString& from, const QString& to)
{
    const QString way = from + u'>' + to;
    // The 9.0 keeps this from being an integer division, where 9 / 5 would be 1. 100 gives 1.8 *
    // 100 + 32 = 212.
    if (way == u"c>f")
        return 9.0 / 5 * x + 32;
    if (way == u"c>k")
        return Total { x, 273.15 }.value();
    // Here 5 / 9 in integers would be 0. 212 gives 5 / 9 * 180 = 100.
    if (way == u"f>c")
        return 5.0 / 9 * (x - 32);
    // 212 gives 180 / 1.8 + 273.15 = 373.15.
    if (way == u"f>k")
        return (x - 32) / 1.8 + 273.15;
    if (way == u"k>c")
        return Total { x, -273.15 }.value();
    // The product is formed first and is a double already, so the 5 may stay an integer: 373.15
    // gives 100 * 9 / 5 + 32 = 212.
    if (way == u"k>f")
        return (x - 273.15) * 9 / 5 + 32;
    return std::nullopt;
}

// The number and the two units are found from the last argument backwards.
static Value convert(FormulaCall& call)
{
    const double number = call.number(call.last() - 2);
    const QString from = call.text(call.last() - 1).toLower();
    const QString to = call.text(call.last()).toLower();
    // Tests whether there is a result, not whether it differs from 0: 32 from "f" to "c" gives 0,
    // and that is returned.
    if (const auto temperature = convertTemperature(number, from, to))
        return *temperature;
    // Both units must be in the same family. "kg" and "m" are each known, but no family has the
    // two, so the loop ends without a result.
    for (const UnitFamily& family : unitFamilies()) {
        if (const auto converted = family.convert(number, from, to))
            return *converted;
    }
    return call.fail(ERR_NOT_AVAILABLE);
}

static Value delta(FormulaCall& call)
{
    const bool areEqual = call.count() > 2 || withoutNoise(call.numberInLine(0)) == withoutNoise(call.numberInLine(1));
    // The answer is the number 1 or 0, not true or false, in line with the whole format in the
    // list below.
    return areEqual ? 1 : 0;
}

const FormulaList& engineeringFormulae()
{
    // Static, because FormulaMap keeps the addresses of these entries.
    static const FormulaList formulae {
        { u"delta"_s, 1, ResultFormats::whole, delta },
        { u"convert"_s, 3, ResultFormats::number, convert },
    };
    return formulae;
}

} // namespace rillex::grid

/*
 * Compares parsed path data with a plain text form of the resulting QPainterPath, so a failure
 * shows both element lists side by side. One test covers the commands in absolute and relative
 * form, the other the point where parsing stops. Coordinates are rounded, which keeps curve
 * control points readable.
 */
#include "runtime/paint/path_data.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

// "M0,0 L5,0 C..." in whole numbers.
QString elementsOf(const QPainterPath& path)
{
    QStringList parts;
    for (int i = 0; i < path.elementCount(); ++i) {
        const QPainterPath::Element element = path.elementAt(i);
        // A curve is stored as three elements, and the last two get no letter, so it reads "C0,9
        // 9,9 9,0".
        const char* letter = element.isMoveTo() ? "M" : element.isLineTo() ? "L" : element.isCurveTo() ? "C" : "";
        parts.append(u"%1%2,%3"_s.arg(QLatin1StringView(letter)).arg(qRound(element.x)).arg(qRound(element.y)));
    }
    return parts.join(u' ');
}

TEST(PathData, ReadsEveryCommand)
{
    // Worked case: Q15 30 30 0 becomes a cubic whose first control point is two thirds of the way
    // to 15,30, so 10,20.
    const std::pair<QString, QString> cases[] = {
        { u"M 0,0\r\n10 0 10,20Z"_s, u"M0,0 L10,0 L10,20 L0,0"_s },
        { u"m5 5 10 0l0 10-5-5zl1 1"_s, u"M5,5 L15,5 L15,15 L10,10 L5,5 M5,5 L6,6"_s },
        { u"M1 2H9V8h-4v-2"_s, u"M1,2 L9,2 L9,8 L5,8 L5,6"_s },
        { u"M0 0C0 9 9 9 9 0S18-9 18 0"_s, u"M0,0 C0,9 9,9 9,0 C9,-9 18,-9 18,0"_s },
        { u"M0 0Q15 30 30 0T60 0"_s, u"M0,0 C10,20 20,20 30,0 C40,-20 50,-20 60,0"_s },
        { u"M0 0a10 10 0 0110 10"_s, u"M0,0 C6,0 10,4 10,10"_s },
        { u"M0 0A1e308 1e308 0 0 1 9 9"_s, u"M0,0 L9,9"_s },
    };
    for (const auto& [data, elements] : cases)
        EXPECT_EQ(elementsOf(parsePathData(data)), elements) << qPrintable(data);
}

TEST(PathData, EndsAtWhatItCannotRead)
{
    for (const QString& rest : { u"5"_s, u"L5"_s, u"L5 x"_s, u"?"_s, u"A1 1 0 2 0 5 5"_s })
        EXPECT_EQ(elementsOf(parsePathData(u"M0 0H9V9Z"_s + rest)), u"M0,0 L9,0 L9,9 L0,0"_s) << qPrintable(rest);
    EXPECT_TRUE(parsePathData(u"7 7"_s).isEmpty());
}

} // namespace

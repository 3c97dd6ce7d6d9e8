/*
 * Checks how labels are moved apart so that they don't cover each other, taken areas or lines.
 * Rectangles choose among listed candidate spots; labels on a circle are shifted by angle. Results
 * come back in the order of the input.
 */
#include "charts/placement/spots.h"
#include "charts/types/shapes/round_outlines.h"

#include <gtest/gtest.h>

using namespace rillex::charts;

namespace {

Spots downFrom(double x, double y)
{
    return spotsAround({ x, y, 40, 20 }, { 0, 10 }, { 0, 6 });
}

} // namespace

TEST(Spots, OfACrowdTheInnermostStaysAndTheOthersGiveWayToTheOutside)
{
    QList<double> tops;
    for (const QRectF& spot : spotsApart({ { downFrom(0, 0) }, { downFrom(0, 6) }, { downFrom(0, 12) }, { downFrom(100, 0) } }))
        tops.append(spot.top());
    // The boxes at 0, 6 and 12 overlap. The middle one stays, and its neighbours move a height of
    // 20 plus a gap of 6 away from it, to -20 and 32. The one at x 100 touches nobody.
    EXPECT_EQ(tops, (QList<double> { -20, 6, 32, 0 }));
}

TEST(Spots, LeaveLinesAndWhatIsTakenAlone)
{
    const QRectF fixed(0, 0, 40, 20);
    EXPECT_FALSE(spotsApart({ { downFrom(0, 0) } }, { fixed })[0].intersects(fixed));
    EXPECT_FALSE(spotsApart({ { downFrom(0, 0) } }, {}, { QLineF(-10, 15, 60, 5) })[0].intersects({ 0, 5, 40, 10 }));
    EXPECT_EQ(spotsApart({ { { fixed, fixed.translated(5, 0) } } }, {}, { QLineF(20, -90, 20, 90) })[0], fixed) << "it can't leave the line";
}

TEST(Spots, ALastResortIsTakenOnlyWhereAllElseIsCovered)
{
    const QRectF best(0, 0, 40, 20), onLine(0, 30, 40, 20), far(0, 90, 40, 20);
    const QLineF line(-10, 40, 60, 40);
    // The number 2 below makes the candidates from index 2 on, here far, a last resort: crossing a
    // line is then preferred to it, but covering a taken area is not.
    const Spots all { best, onLine, far };
    EXPECT_EQ(spotsApart({ { all } }, { best }, { line })[0], far);
    EXPECT_EQ(spotsApart({ { all, 2 } }, { best }, { line })[0], onLine);
    EXPECT_EQ(spotsApart({ { all, 2 } }, { best, onLine }, { line })[0], far);
}

TEST(Spots, OfARowKeepTheirOrder)
{
    const QRectF upper(0, 0, 40, 20), free(0, 50, 40, 20), lower(0, 5, 40, 20);
    // Without a row the first label drops to y 50, below the second at y 5. With a common row they
    // trade spots, so the first stays above.
    const auto spotsOf = [&](std::optional<int> row) { return spotsApart({ { { upper, free }, 9, row }, { { lower }, 9, row } }); };
    EXPECT_EQ(spotsOf({}), (QList { free, lower }));
    EXPECT_EQ(spotsOf(1), (QList { lower, free }));
}

TEST(Spots, AroundACircleLabelsStandSideBySideInTheirOrder)
{
    const auto spotAt = [](qsizetype, double angle) { return QRectF(angle, 0, 30, 10); };
    EXPECT_EQ(anglesApart({ 100, 200, 90, 110 }, spotAt), (QList<double> { 100, 200, 70, 130 }));
}

TEST(Spots, AroundAFullCircleTheLastLeavesTheFirstAloneAndAllStayNearTheirOwnAngles)
{
    const auto spotAt = [](qsizetype, double angle) { return QRectF(pointOnCircle({}, 100, angle), QSizeF(46, 36)); };
    const QList<double> own { 0, 4, 8, 60, 100, 140, 180, 220, 260, 300, 352, 356 };
    const QList<double> apart = anglesApart(own, spotAt);
    for (qsizetype i = 0; i < own.size(); ++i) {
        EXPECT_FALSE(spotAt(i, apart[i]).intersects(spotAt(0, apart[(i + 1) % own.size()]))) << i;
        // The remainder gives the shorter way round: 356 and 4 differ by 8, not by 352.
        EXPECT_LT(std::abs(std::remainder(apart[i] - own[i], 360)), 60) << i;
    }
}

#include "charts/placement/spots.h"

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
    const QList<Spots> labels { downFrom(0, 0), downFrom(0, 6), downFrom(0, 12), downFrom(100, 0) };
    const QList<qsizetype> chosen = spotsApart(labels);
    QList<double> tops;
    for (qsizetype i = 0; i < labels.size(); ++i)
        tops.append(labels[i][chosen[i]].top());
    EXPECT_EQ(tops, (QList<double> { -20, 6, 32, 0 }));
}

TEST(Spots, LeaveLinesAndWhatCannotMoveAlone)
{
    const QRectF fixed(0, 0, 40, 20);
    EXPECT_EQ(spotsApart({ downFrom(0, 0), { fixed } })[1], 0);
    const Spots free = downFrom(0, 0);
    const QRectF spot = free[spotsApart({ free }, { QLineF(-10, 15, 60, 5) })[0]];
    EXPECT_FALSE(spot.intersects({ 0, 5, 40, 10 }));
    EXPECT_EQ(spotsApart({ { fixed, fixed.translated(5, 0) } }, { QLineF(20, -90, 20, 90) })[0], 0) << "it can't leave the line";
}

TEST(Spots, ALastResortIsTakenOnlyWhereAllElseIsCovered)
{
    const QRectF best(0, 0, 40, 20), onLine(0, 30, 40, 20), far(0, 90, 40, 20);
    const QLineF line(-10, 40, 60, 40);
    EXPECT_EQ(spotsApart({ { best, onLine, far }, { best } }, { line })[0], 2);
    EXPECT_EQ(spotsApart({ { best, onLine, far }, { best } }, { line }, { 2 })[0], 1);
    EXPECT_EQ(spotsApart({ { best, onLine, far }, { best }, { onLine } }, { line }, { 2 })[0], 2);
}

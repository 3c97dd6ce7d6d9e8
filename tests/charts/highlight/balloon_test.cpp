/*
 * Tests the search for a place where a bubble covers none of the given rectangles while its tip
 * still reaches a target. clearestPlace gets the wished bubble, the targets, the room and the
 * sights to keep clear; its answer is checked for position, tip and cost.
 */
#include "charts/highlight/balloon.h"

#include <gtest/gtest.h>

using namespace rillex::charts;

namespace {

const QRectF room(0, 0, 600, 400);
const QRectF bubble(200, 100, 150, 50);

// A line of no length stands for a point, since targets are given as lines.
QLineF pointAt(double x, double y)
{
    return { x, y, x, y };
}

} // namespace

TEST(Balloon, StaysWhereAllIsInSightAndElseGoesToTheNearestClearPlace)
{
    const QLineF target = pointAt(275, 160);
    const ClearPlace own = clearestPlace(bubble, { target }, room, { QRectF(0, 0, 100, 30) });
    EXPECT_EQ(own.cost, 0);
    EXPECT_EQ(own.balloon.bubble, bubble);
    EXPECT_EQ(own.balloon.tip, target.p1());

    // Begins at 340, inside the bubble's right edge at 350, so the bubble has to move aside.
    const QRectF value(340, 110, 60, 30);
    const ClearPlace aside = clearestPlace(bubble, { target }, room, { value });
    EXPECT_FALSE(aside.balloon.bubble.adjusted(-5, -5, 5, 5).intersects(value));
    EXPECT_EQ(aside.balloon.bubble.top(), bubble.top());
    EXPECT_EQ(aside.balloon.tip, target.p1());
}

TEST(Balloon, PointsAtAValueThatHasLeftItsItemWhereOthersLieAroundThat)
{
    const QRectF value(450, 190, 60, 30);
    const QList<QRectF> sights { { 180, 150, 190, 30 }, { 180, 185, 60, 40 }, { 310, 185, 60, 40 }, value };
    const ClearPlace found = clearestPlace(bubble, { pointAt(275, 200), pointAt(480, 205) }, { 0, 0, 600, 225 }, sights);
    EXPECT_EQ(found.balloon.tip->y(), value.top());
    EXPECT_EQ(costOfSights(found.balloon, sights), 0);
}

TEST(Balloon, ReachesALineBetweenTheValuesOnIt)
{
    const QLineF line(0, 200, 600, 200);
    // Between them the line is bare only from 280 to 310.
    const QList<QRectF> values { { 100, 150, 180, 60 }, { 310, 150, 180, 60 } };
    const Balloon found = clearestPlace({ 200, 140, 100, 40 }, { line }, { 0, 0, 600, 240 }, values).balloon;
    EXPECT_EQ(found.tip->y(), 200);
    EXPECT_EQ(costOfSights(found, values), 0);
}

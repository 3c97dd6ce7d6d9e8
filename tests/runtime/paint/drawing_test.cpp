/*
 * Checks the geometry a drawing derives from its fills and strokes: which points it takes, its
 * outline as a mask, the bounds of thick lines with different joints, and whether a fill is an
 * upright rectangle.
 */
#include "runtime/paint/drawing.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

QPainterPath square(double x, double y, double size)
{
    QPainterPath path;
    path.addRect(x, y, size, size);
    return path;
}

TEST(Drawing, TakesThePointerWhereItIsFilledOrStroked)
{
    QPainterPath ring = square(0, 0, 30);
    // The inner square cuts a hole, so (15, 15) lies outside.
    ring.addPath(square(10, 10, 10));
    QPainterPath line(QPointF(50, 0));
    line.lineTo(50, 30);
    const Drawing drawing = Drawing::of({
        Figure::fill(ring, SolidPaint { 0, 0 }), // transparent paint counts
        Figure::stroke(line, { .width = 8, .caps = LineStyle::Caps::None }),
    });
    EXPECT_TRUE(drawing.contains({ 5, 5 }));
    EXPECT_FALSE(drawing.contains({ 15, 15 }));
    // Half the width of 8 lies on either side of x = 50, so the line covers 46 to 54. The bounds
    // below add 4 at the ends as well, though no caps are drawn there.
    EXPECT_TRUE(drawing.contains({ 47, 15 }));
    EXPECT_FALSE(drawing.contains({ 45, 15 }));
    EXPECT_FALSE(drawing.contains({ 50, -2 }));
    EXPECT_EQ(drawing.bounds, QRectF(0, -4, 54, 38));

    // Only fills mask, all together.
    const Drawing overlapping = Drawing::of({ Figure::fill(square(0, 0, 20), SolidPaint {}), Figure::fill(square(10, 0, 20), SolidPaint {}),
        Figure::fill(square(40, 0, 5), SolidPaint {}), Figure::stroke(line, {}) });
    const QPainterPath outline = overlapping.outline();
    // 15 lies in both squares and must stay inside; an even-odd rule across the two fills would
    // make it a hole.
    for (const double x : { 5, 15, 25, 42 })
        EXPECT_TRUE(outline.contains(QPointF(x, 2))) << x;
    EXPECT_FALSE(outline.contains(QPointF(35, 2)));
    EXPECT_FALSE(outline.contains(QPointF(50, 2)));
}

TEST(Drawing, MeasuresLines)
{
    QPainterPath peak(QPointF(0, 40));
    peak.lineTo(10, 0);
    peak.lineTo(20, 40);
    const auto top = [&](LineStyle::Joints joints, double limit) {
        return Figure::stroke(peak, { .width = 4, .joints = joints, .miterLimit = limit }).bounds.top();
    };
    EXPECT_NEAR(top(LineStyle::Joints::Miter, 10), -8.25, 0.01); // 2 / sin(atan(1 / 4))
    // The tip would lie 8.25 above the bend, about 4.1 half widths, so a limit of 3 cuts it off.
    EXPECT_NEAR(top(LineStyle::Joints::Miter, 3), -0.49, 0.01); // bevelled
    EXPECT_NEAR(top(LineStyle::Joints::Round, 3), -2, 0.01);
    EXPECT_EQ(Figure::stroke(square(0, 0, 10), { .width = 2, .joints = LineStyle::Joints::Miter }).bounds, QRectF(-1, -1, 12, 12));
}

TEST(Drawing, KnowsUprightRectangles)
{
    const auto isRectangle = [](const QPainterPath& path) { return Figure::fill(path, SolidPaint {}).isAxisAlignedRectangle; };
    QPainterPath open(QPointF(0, 0));
    open.lineTo(5, 0);
    open.lineTo(5, 8);
    open.lineTo(0, 8);
    QPainterPath bow(QPointF(0, 0));
    bow.lineTo(5, 8);
    bow.lineTo(5, 0);
    bow.lineTo(0, 8);
    EXPECT_TRUE(isRectangle(square(1, 2, 3)));
    EXPECT_TRUE(isRectangle(open));
    // The same four corners in crossing order.
    EXPECT_FALSE(isRectangle(bow));
    EXPECT_FALSE(isRectangle(QTransform().rotate(10).map(square(1, 2, 3))));
}

} // namespace

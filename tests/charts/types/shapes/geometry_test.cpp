/*
 * Checks the pure geometry behind round and layered charts with figures that can be worked out by
 * hand, without a stage. The outlines are read back as path elements, the layers as boxes with
 * their bend and inset, and the half pie's boxes by their position. Layers come back in the order
 * of the values, the first one lowest in funnel and pyramid.
 */
#include "charts/types/pie/half_pie_chart.h"
#include "charts/types/shapes/layer_geometry.h"
#include "charts/types/shapes/round_outlines.h"
#include "printers.h"

#include <gtest/gtest.h>

using namespace rillex;
using namespace rillex::charts;

TEST(RoundOutlines, EndOnTheLastWholeDegree)
{
    const auto lastOnRim = [](double start, double end) {
        const QPainterPath sector = sectorOutline({}, 100, start, end);
        // The last element leads back to the start of the path, so the one before it is the last
        // point on the rim.
        return QPointF(sector.elementAt(sector.elementCount() - 2));
    };
    EXPECT_EQ(lastOnRim(270, 389.88), pointOnCircle({}, 100, 389));
    // An end that misses 360 only by a rounding error counts as 360, while 389.88 above is cut to
    // 389.
    EXPECT_EQ(lastOnRim(257.1, 359.99999999999994), pointOnCircle({}, 100, 360));
    EXPECT_TRUE(sectorOutline({}, 100, 40, 40).isEmpty());
    EXPECT_TRUE(ringOutline({}, 50, 100, 40, notANumber).isEmpty());
}

TEST(LayerGeometry, AFunnelBendsIntoItsNeck)
{
    // The values share the height: 90, 90 and 180 of 360. Each layer is wider than the one below
    // by twice its bend, 150 + 2 * 55 = 260 and 260 + 2 * 110 = 480. The neck is 0.18 of the
    // width, 86.4 here and 72 below.
    const QList<LayerPlace> layers = funnelLayers({ 1, 1, 2 }, { 480, 360 });
    EXPECT_EQ(layers[0].box, QRectF(165, 270, 150, 90));
    EXPECT_EQ(layers[0].bend, 50);
    EXPECT_NEAR(layers[0].inset, (150 - 86.4) / 2, 1e-9);
    EXPECT_EQ(layers[1], (LayerPlace { { 110, 180, 260, 90 }, 55 }));
    EXPECT_EQ(layers[2], (LayerPlace { { 0, 0, 480, 180 }, 110 }));

    const QList<LayerPlace> withBlock = funnelLayers({ 10, 20, 30, 40 }, { 400, 400 });
    EXPECT_EQ(withBlock[0], (LayerPlace { { 164, 360, 72, 40 }, 0 }));
    EXPECT_NEAR(withBlock[1].inset, 35.67, 0.01);
    EXPECT_NEAR(withBlock[1].bend, 75.56, 0.01);
}

TEST(LayerGeometry, APyramidsLayersMeetEdgeToEdge)
{
    const QList<LayerPlace> layers = pyramidLayers({ 1, 0, 3 }, { 402, 200 });
    // The sides lean in by one pixel for each pixel of height, so the next layer is 402 - 2 * 50 =
    // 302 wide. A value of zero keeps its entry, with no height.
    EXPECT_EQ(layers[0], (LayerPlace { { 0, 150, 402, 50 }, 50 }));
    EXPECT_EQ(layers[1].box.height(), 0);
    EXPECT_EQ(layers[2], (LayerPlace { { 50, 0, 302, 150 }, 150 }));
}

TEST(LayerGeometry, CirclesStandOnOnePoint)
{
    const QList<LayerPlace> circles = vennCircles({ 100, 50, 25 }, 100, { 400, 300 });
    EXPECT_EQ(circles[0].box, QRectF(50, 0, 300, 300));
    EXPECT_EQ(circles[1].box, QRectF(125, 150, 150, 150));
    // A quarter of 300 would be 75, a radius of 37.5, which is cut to 37. The bottom stays at 300
    // for all three.
    EXPECT_EQ(circles[2].box, QRectF(163, 226, 74, 74));
}

TEST(HalfPieBoxes, FollowFewSlicesAndStackMany)
{
    const QList<IdentityData> two = halfPieBoxesOf({ 1, 1 }, 180, 150, { 400, 300 }, { 600, 400 });
    EXPECT_EQ(two[0].position, u"left");
    EXPECT_EQ(two[0].rectArea.x(), -100);
    EXPECT_EQ(two[1].rectArea.x(), 410);
    EXPECT_NEAR(two[1].rectArea.y(), -6.07, 0.01);

    const QList<IdentityData> close = halfPieBoxesOf({ 50, 0, 30, 20 }, 180, 150, { 400, 300 }, { 600, 400 });
    EXPECT_GE(close[2].rectArea.y() - close[1].rectArea.y(), 30) << "the names of a slice of nothing and the next one";

    const QList<double> eight(8, 1.0);
    QList<double> tops;
    for (const IdentityData& box : halfPieBoxesOf(eight, 180, 150, { 400, 300 }, { 600, 400 }))
        tops.append(box.rectArea.y());
    // Four boxes climb one side in steps of 50 and the other four come down the opposite side at
    // the same heights.
    EXPECT_EQ(tops, (QList<double> { 25, -25, -75, -125, -125, -75, -25, 25 }));
    EXPECT_EQ(halfPieBoxesOf(eight, 180, 50, { 400, 100 }, { 600, 200 })[0].rectArea.height(), 23);
}

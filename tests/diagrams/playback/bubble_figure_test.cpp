/*
 * Draws bubble outlines in a square of 1000 units and samples them at fixed points, so a changed
 * contour shows as a different row of x and -.
 */
#include "diagrams/playback/bubble_figure.h"

#include "diagrams/diagram_test.h"
#include "runtime/display/shape.h"

namespace rillex::diagrams {

TEST(BubbleFigure, HasTheOutlineOfItsNodesShape)
{
    // The points lie where the outlines differ: (5, 5) is lost to a rounded corner, while the
    // sharp rhombus still holds (500, 10) just under its tip and the rounded one does not.
    const QList<QPointF> probes { { 5, 5 }, { 30, 30 }, { 170, 170 }, { 500, 10 }, { 220, 10 }, { 10, 220 } };
    const QList<std::pair<QString, QString>> cases {
        { u"Square"_s, u"xxxxxx"_s },
        { u"RoundedEdgeRectangle"_s, u"-xxxxx"_s },
        { u"Drop"_s, u"--xx--"_s },
        { u"Rhombus"_s, u"---x--"_s },
        { u"RoundedEdgeRhombus"_s, u"------"_s },
        { u"HorizontalHexagon"_s, u"--xxx-"_s },
        { u"RoundedEdgeVerticalHexagon"_s, u"--xx-x"_s },
    };
    for (const auto& [name, expected] : cases) {
        const auto figure = make<Shape>();
        figure->graphics().beginFill(0);
        drawBubbleFigure(figure->graphics(), name, 1000);
        figure->graphics().endFill();
        QString covered;
        for (const QPointF& probe : probes)
            covered += figure->covers(probe) ? u'x' : u'-';
        EXPECT_EQ(covered, expected) << qPrintable(name);
        EXPECT_TRUE(figure->covers({ 500, 500 }));
    }
}

} // namespace rillex::diagrams

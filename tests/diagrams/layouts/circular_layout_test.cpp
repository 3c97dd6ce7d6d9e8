/*
 * Lays out small circular diagrams written as strings and compares the boxes with places worked
 * out by hand, mostly for a slide of 1000 by 600. `circle` puts a sketch together from item
 * snippets, LaidOut turns it into placed items, and the tests look these up by snippet id plus
 * node number, so "a2" is the item a of node 2. Some tests skip the items and build a Circle
 * straight from LayoutSettings, to check text room, proportions and margins where the place is
 * narrow or borders on a title or a footer.
 */
#include "diagrams/data/items.h"
#include "diagrams/layouts/circular/text_anchors.h"
#include "diagrams/layouts/layout_geometry.h"
#include "laid_out.h"
#include "printers.h"

#include <QLineF>

namespace rillex::diagrams {
namespace {

// `more` is added to the attributes of the diagram as it stands, so it has to be a list of
// name='value' pairs. Nothing is escaped: an apostrophe in an argument would end its attribute
// early.
Sketch circle(const std::string& subType, const std::string& alignment, int nodes, const std::string& items, const std::string& more = {})
{
    return { .diagram = "diagramType='Circular' animateElement='true' diagramSubType='" + subType + "' diagramAlignment='" + alignment + "' " + more,
        .nodes = nodes,
        .items = items };
}

// The ids of these snippets are the stems of the names in the expected places, so a changed id has
// to be changed there too. Items with isCommon and nodes='1' are looked up as number 1, whatever
// the node count.
const std::string node = "<fxg id='a'/>";
const std::string common = "<fxg id='m' isCommon='true' nodes='1'/>";
const std::string title = "<text id='t' letters='80,20'/>";
const std::string caption = "<text id='c' type='highlight'/>";
const std::string spoke = "<swf id='s' animateElement='Join'/>";
const std::string picture = "<fxg id='p' type='ImagePlaceholder' name='customImage' isCommon='true' nodes='1'/>";

TEST(CircularLayout, SpreadsTheNodesAroundTheCircle)
{
    struct Case {
        const char* subType;
        const char* alignment;
        std::vector<double> angles; // from the top
    };
    // The number of angles is also the number of nodes. With an unknown alignment the nodes still
    // start at the top. Six nodes of a Hub with CircularAlign3 are not spread evenly: they keep 45
    // degrees between neighbours, but 90 across the top and the bottom.
    const Case cases[] = {
        { "Ring", "CircularAlign1", { 0, 90, 180, 270 } },
        { "Ring", "unknown", { 0, 180 } },
        { "Flow", "CircularAlign2", { 270, 90 } },
        { "Flow", "CircularAlign2", { 30, 90, 150, 210, 270, 330 } },
        { "Hub", "CircularAlign3", { 36, 108, 180, 252, 324 } },
        { "Hub", "CircularAlign3", { 45, 90, 135, 225, 270, 315 } },
        { "Flare", "Vertical", { 30, 90, 150 } },
        { "Flare", "Vertical", { 0, 60, 120, 180 } },
        { "Flare", "Horizontal", { 315, 45 } },
    };
    for (const Case& each : cases) {
        const LaidOut diagram(circle(each.subType, each.alignment, int(each.angles.size()), node));
        const bool isFan = each.subType == std::string("Flare");
        // A fan has its centre off the middle, 120 to the left if vertical and 120 down if
        // horizontal, and a radius of 180 instead of 150.
        const QPointF centre = !isFan ? QPointF(500, 300) : each.alignment == std::string("Vertical") ? QPointF(380, 300) : QPointF(500, 420);
        for (size_t i = 0; i < each.angles.size(); ++i) {
            // fromPolar counts anticlockwise from three o'clock, while the table counts clockwise
            // from the top, hence 90 minus the angle. For 90 that gives 0 and the offset (150, 0),
            // so the node is expected at (650, 300).
            const QPointF wanted = centre + QLineF::fromPolar(isFan ? 180 : 150, 90 - each.angles[i]).p2();
            EXPECT_LT(QLineF(diagram.box(named("a", int(i) + 1)).center(), wanted).length(), 0.01) << each.subType << each.alignment << i;
        }
    }
}

// Places are written as name, x, y and, where given, width and height. The x and y are those of
// the item's own origin, which for a turned item is not the top left of what one sees.
TEST(CircularLayout, SizesAndPlacesItsItems)
{
    // The pieces a1 to a4 have their origins at the four corners of the circle's square, 350 to
    // 650 by 150 to 450, which fits a quarter turn more for each piece. The icon placeholder b3
    // keeps the top left corner.
    Sketch segments = circle("Segment", "CircularAlign1", 4, node + "<fxg id='b' type='IconPlaceholders'/>");
    segments.design = "selectedNodesShape='Segment_Node' selectedNodesIconPlaceHolder='Segment_NodeElement'";
    // Connectors are 20 thick about their line: s2 of the hub starts at y 290 to run along y 300,
    // and s1, turned upwards, starts at x 490 to run along x 500. In a cycle a connector spans
    // neighbouring nodes, 150 times the root of 2, or 212.132. A picture on the right leaves a
    // width of 520, so the circle shrinks by 520/600: the radius becomes 130 and the connector
    // height 96 becomes 83.2.
    expectPlaces({
        { "a fan", circle("Flare", "Vertical", 4, common + node + spoke),
            { { "m1", 200, 204, 192 }, { "a2", 480.68, 154.8, 110.4 }, { "s2", 286, 290, 256.21 } } },
        { "a hub", circle("Hub", "CircularAlign1", 4, common + node + spoke),
            { { "m1", 452, 252, 96 }, { "s1", 490, 300, 150, 96 }, { "s2", 500, 290, 150, 96 } } },
        { "a cycle", circle("Flow", "CircularAlign1", 4, node + spoke), { { "s1", 510, 140, 212.132, 259.808 } } },
        { "a ring", circle("Ring", "CircularAlign1", 5, common + node + "<swf id='s' nodes='1'/>"),
            { { "m1", 440, 240, 120 }, { "a1", 452, 102, 96 }, { "s1", 350, 150, 300, 300 } } },
        { "bitmaps",
            circle(
                "Hub", "CircularAlign1", 4, "<fxg id='m' isCommon='true' bitmap='true' nodes='1'/><fxg id='a' bitmap='true' placeHolderSize='50'/>"),
            { { "m1", 440, 240, 120 }, { "a2", 615.5, 265.5, 69 } } },
        { "segments", segments, { { "a1", 350, 150, 300 }, { "a2", 650, 150 }, { "a3", 650, 450 }, { "a4", 350, 450 }, { "b3", 350, 150 } } },
        { "texts and captions", circle("Ring", "CircularAlign1", 4, title + caption),
            { { "t1", 203, 3, 594, 75 }, { "t2", 722, 153, 275, 294 }, { "c1", 215, 234, 570, 120 }, { "c2", 15, 225, 551, 120 } } },
        { "captions at the hub", circle("Hub", "CircularAlign1", 4, common + caption),
            { { "c1", 215, 363 }, { "c2", 15, 225, 422 }, { "c3", 215, 117 } } },
        { "captions that come before the hub", circle("Hub", "CircularAlign1", 4, caption + "<fxg id='m' isCommon='true' nodes='4'/>"),
            { { "c2", 15, 225, 422 } } },
        { "captions in segments", circle("Segment", "CircularAlign3", 6, caption),
            { { "c1", 15, 165, 470 }, { "c2", 15, 240 }, { "c4", 515, 315, 470 } } },
        { "a picture is no hub", circle("Hub", "CircularAlign1", 4, common + node + spoke + picture, "imagePlaceHolder='true_Right'"),
            { { "p1", 520, 0, 480, 600 }, { "s2", 260, 290, 130, 83.2 } } },
    });
    // The hub of the fan is centred at (296, 300) and node 2 at (535.88, 210). The line between
    // them rises 90 over 239.88, or 20.57 degrees, and clockwise angles make that 339.43.
    EXPECT_NEAR(LaidOut(circle("Flare", "Vertical", 4, common + node + spoke))[u"s2"_s].rotation(), 339.43, 0.01);
}

// Checks where the connectors end instead of their boxes, so it holds for any node count without a
// table of places.
TEST(CircularLayout, LeadsEachConnectorToItsNode)
{
    const std::pair<std::string, std::string> figures[]
        = { { "Hub", "CircularAlign1" }, { "Hub", "CircularAlign2" }, { "Spokes", "CircularAlign3" }, { "Flow", "CircularAlign1" },
              { "Flow", "CircularAlign2" }, { "Flow", "CircularAlign3" }, { "Flare", "Vertical" }, { "Flare", "Horizontal" } };
    for (const auto& [subType, alignment] : figures) {
        for (const int count : { 2, 3, 4, 5, 6, 7, 8 }) {
            const LaidOut diagram(circle(subType, alignment, count, common + node + spoke));
            for (int i = 1; i <= count; ++i) {
                const Control& clip = diagram[named("s", i)];
                // In a Flow the connector leads on to the next node, and the modulo closes the
                // circle: with 4 nodes, connector 4 gives 4 % 4 + 1 = 1. In the other figures it
                // leads to the node of its own number.
                const QPointF target = diagram.box(named("a", subType == "Flow" ? i % count + 1 : i)).center();
                // The point (width, 10) is the middle of the connector's far end before it is
                // turned, and the matrix carries it into the diagram. The tolerance of 13 allows
                // for ends that miss the exact centre a little.
                EXPECT_LT(QLineF(clip.matrix().map(QPointF(clip.width(), 10)), target).length(), 13) << subType << alignment << count << " " << i;
            }
        }
    }
}

// Also beside a picture, which moves the circle away from the corner.
TEST(CircularLayout, KeepsTextsOnTheSlideAndOffTheirNodes)
{
    const std::pair<std::string, std::string> figures[] = { { "Ring", "CircularAlign1" }, { "Ring", "CircularAlign2" }, { "Ring", "CircularAlign3" },
        { "Segment", "CircularAlign1" }, { "Flare", "Vertical" }, { "Flare", "Horizontal" } };
    // A picture takes 48 percent of the slide on its side, 480 of the width or 288 of the height,
    // and texts have to stay in the rest.
    const std::pair<std::string, QRectF> regions[]
        = { { "", { 0, 0, 1000, 600 } }, { "true_Left", { 480, 0, 520, 600 } }, { "true_Top", { 0, 288, 1000, 312 } } };
    for (const auto& [subType, alignment] : figures) {
        for (const auto& [side, region] : regions) {
            for (const int count : { 2, 3, 4, 5, 6, 7, 8, 11 }) {
                const LaidOut diagram(circle(subType, alignment, count, node + title + caption, "imagePlaceHolder='" + side + "'"));
                for (int i = 1; i <= count; ++i) {
                    SCOPED_TRACE(subType + alignment + side + std::to_string(count) + " " + std::to_string(i));
                    const QRectF text = diagram.box(named("t", i));
                    EXPECT_TRUE(region.adjusted(-3, -3, 3, 3).contains(text));
                    // A caption need only have its centre in the region, whereas a text must lie
                    // inside it entirely, give or take 3.
                    EXPECT_TRUE(region.contains(diagram.box(named("c", i)).center()));
                    // Segments are exempt, as the box of a piece is as large as the whole circle
                    // and says little about the part that is drawn.
                    EXPECT_TRUE(subType == "Segment" || !text.intersects(diagram.box(named("a", i))));
                }
            }
        }
    }
}

// The two texts share the place that a single one would have, with a gap of 6. Beside node 2 that
// place runs from 153 to 447: t2 takes 144 down to 297 and u2 starts at 303, so the gap lies
// around the node's centre at 300.
TEST(CircularLayout, StacksTwoTextsOfANode)
{
    const LaidOut diagram(circle("Ring", "CircularAlign1", 4,
        "<text id='t' primaryType='true' letters='80,20'/><text id='u' type='body' secondaryType='true' letters='80,10'/>"));
    const std::vector<Place> places = { { "t1", 203, 27.5, 594, 34.5 }, { "u1", 203, 68 }, { "t2", 722, 153, 275, 144 }, { "u2", 722, 303 },
        { "t3", 203, 522 }, { "u3", 203, 548 } };
    diagram.expect(places);
    // Placing the texts again must change nothing. A result computed from the already divided
    // boxes would shrink or drift with another run.
    diagram.layout->updateTextPosition(diagram.metadata, diagram.elements);
    diagram.expect(places);
    // The upper text is aligned to its bottom and the lower one to its top, so that short texts
    // still meet at the gap.
    EXPECT_EQ(diagram.item(u"t2"_s).attribute(PROP_TEXT_VALIGN), BOTTOM);
    EXPECT_EQ(diagram.item(u"u2"_s).attribute(PROP_TEXT_VALIGN), TOP);
}

TEST(CircularLayout, ATextAboveItsNodeStaysInTheDiagram)
{
    Sketch high = circle("Ring", "CircularAlign1", 2, node + title, "diagramName='High'");
    high.design = "graphicArea='true'";
    high.cells = "<areas name='LinearGraphicArea'><design name='High'><type name='Ring' area='100,100;100,130'/></design></areas>";
    const LaidOut diagram(high);
    // The area is 130 percent of the slide's height, so half of the surplus, 90, lies above. Less
    // the margin of 42, the text may start no higher than 48.
    const double above = (1.3 - 1) / 2 * 600, margin = 0.07 * 600;
    EXPECT_GE(diagram.box(u"t1"_s).top(), above - margin);
    EXPECT_LE(diagram.box(u"t1"_s).bottom(), diagram.box(u"a1"_s).top());
}

// Segments have no place for connectors, so the item is hidden.
TEST(CircularLayout, HidesWhatItHasNoPlaceFor)
{
    EXPECT_FALSE(LaidOut(circle("Segment", "CircularAlign1", 3, node + spoke))[u"s1"_s].isVisible());
}

// As in half a slide
TEST(CircularLayout, LeavesLongWordsRoomInANarrowPlace)
{
    constexpr double usualShape = 0.76; // of the square that a node has, with 1.2 around it
    // The first entry names std::pair because the element type is deduced from it; the braced
    // entries alone would give the compiler nothing to deduce from.
    for (const auto& [form, nodes] : { std::pair(STR_SPOKES, 6), { STR_HUB, 4 }, { STR_FLOW, 3 }, { STR_SEGMENT, 5 }, { STR_FLARE, 4 } }) {
        LayoutSettings settings;
        settings.diagramSubType = form;
        settings.diagramAlignment = form == STR_FLARE ? STR_HORIZONTAL : STR_CIRCULAR_ALIGN_3;
        settings.noOfNodes = nodes;
        settings.width = settings.graphicWidth = 640;
        settings.height = settings.graphicHeight = 600;
        settings.wordWidth = 95;
        const Circle circle(settings, { 0, 0, settings.width, settings.height });
        for (int index = 0; index < nodes; ++index) {
            const std::optional<TextAnchors> anchors = TextAnchors::of(circle, index, circle.nodeSide * usualShape * 1.2);
            // With a word width of 95 the box has to be at least 133 wide, at every node and not
            // just on the roomier sides.
            EXPECT_GE(anchors->textBox(2, TextAnchors::Secondary::No).box.width(), 1.4 * settings.wordWidth) << qPrintable(form) << index;
        }
    }
}

// Longer ones would run into each other.
TEST(CircularLayout, TextsOneBelowTheOtherGetNoRoomBelowThem)
{
    LayoutSettings settings;
    settings.diagramSubType = STR_FLARE;
    settings.diagramAlignment = STR_VERTICAL;
    settings.noOfNodes = 5;
    settings.width = settings.graphicWidth = 540;
    settings.height = settings.graphicHeight = 610;
    const Circle circle(settings, { 0, 0, settings.width, settings.height });
    for (int index = 0; index < settings.noOfNodes; ++index)
        EXPECT_EQ(TextAnchors::of(circle, index, circle.nodeSide)->roomBelow(), 0) << index;
}

TEST(CircularLayout, IsHigherThanWideWhereTheWidthHasKeptItSmall)
{
    const auto shapeOf = [](QSizeF place, std::optional<Qt::Edge> edgeAtTitle = {}) {
        LayoutSettings settings;
        settings.diagramSubType = STR_FLOW;
        settings.noOfNodes = 6;
        settings.width = settings.graphicWidth = place.width();
        settings.height = settings.graphicHeight = place.height();
        settings.wordWidth = 73;
        settings.noOfTextItems = 2;
        settings.edgeAtTitle = edgeAtTitle;
        const Circle circle(settings, QRectF({}, place));
        return circle.networkArea.height() / circle.networkArea.width();
    };
    // The place itself is only about 1.13 times as high as wide, so the circle has to be stretched
    // beyond the proportions of its place. A title at either edge must not alter the shape, and in
    // a wide place it stays exactly 1.
    EXPECT_GT(shapeOf({ 540, 610 }), 1.3);
    EXPECT_DOUBLE_EQ(shapeOf({ 540, 610 }, Qt::TopEdge), shapeOf({ 540, 610 }));
    EXPECT_DOUBLE_EQ(shapeOf({ 540, 610 }, Qt::BottomEdge), shapeOf({ 540, 610 }));
    EXPECT_EQ(shapeOf({ 920, 500 }), 1);
}

TEST(CircularLayout, LeavesAGapToTheTitleWithoutTakingTheOtherTextsRoom)
{
    constexpr double line = 34;
    constexpr double gap = 8;
    for (const double height : { 440, 540 }) { // a circle may be higher than its place
        for (const Qt::Edge edge : { Qt::TopEdge, Qt::BottomEdge }) {
            LayoutSettings settings;
            settings.diagramSubType = STR_RING;
            settings.noOfNodes = 2;
            settings.noOfTextItems = 1;
            settings.width = settings.graphicWidth = 900;
            settings.height = height;
            settings.graphicHeight = 400;
            settings.edgeAtTitle = edge;
            const Circle circle(settings, { 0, 0, settings.width, settings.height });
            // Two nodes of a ring stand at the top and the bottom, so node 0 with a line of text
            // above it and node 1 with one below mark the full extent.
            const double top = circle.nodePoint(0).y() - circle.nodeSide / 2 - line;
            const double bottom = circle.nodePoint(1).y() + circle.nodeSide / 2 + line;
            const double margin = (height - settings.graphicHeight) / 2;
            // The gap is asked for at the title's edge alone; the opposite side may use the whole
            // shown region. With a height of 440 the margin is 20, so a title above pushes the
            // text down to 27 or more, with 1 for rounding.
            EXPECT_GE(top, edge == Qt::TopEdge ? margin + gap - 1 : circle.shownRegion.top()) << height;
            EXPECT_LE(bottom, edge == Qt::BottomEdge ? height - margin - gap + 1 : circle.shownRegion.bottom()) << height;
        }
    }
}

TEST(CircularLayout, KeepsItsTextsOffAFooter)
{
    constexpr double gapAboveFooter = 12;
    LayoutSettings settings;
    settings.noOfNodes = 6;
    settings.width = settings.graphicWidth = 900;
    settings.height = 690; // a circle may be higher than its place
    settings.graphicHeight = 460;
    settings.liesAboveFooter = true;
    const Circle circle(settings, { 0, 0, settings.width, settings.height });
    // The graphic is centred in the height, so it ends at (690 + 460) / 2 = 575, and the region
    // may reach 12 further, to 587.
    EXPECT_LE(circle.shownRegion.bottom(), (settings.height + settings.graphicHeight) / 2 + gapAboveFooter);
}

} // namespace
} // namespace rillex::diagrams

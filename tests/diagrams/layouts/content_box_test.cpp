/*
 * Checks where the contents of a holder end up once the holder is scaled, mirrored, stretched or
 * divided into a grid, and how a quote closes up around its real text. `holding` wraps children in
 * one holder, and the shapes string supplies the bounds, in units of the holder's artwork, or of a
 * cell for grids. LaidOut combines the two, and the tests compare the boxes in diagram
 * coordinates.
 */
#include "diagrams/data/items.h"
#include "diagrams/elements/text_holder.h"
#include "laid_out.h"
#include "printers.h"

namespace rillex::diagrams {
namespace {

// One holder of a free diagram, whose box begins at 100, 100.
Sketch holding(const std::string& holder, const std::string& children, const std::string& shapes, const std::string& diagram = {})
{
    return { .diagram = "diagramType='NonLinear' width='1000' height='600' " + diagram,
        .nodes = 1,
        .items = "<fxg id='h' name='Card' x='100' y='100' " + holder + ">" + children + "</fxg>",
        .shapes = shapes };
}

// The icon is twice as wide as high and keeps that ratio, so it rarely fills its bounds. The
// holder `halved` shows artwork of 300 by 200 at half size.
const std::string icon = "<fxg id='i' type='Icons' view='200,100' itemId='1'/>";
const std::string halved = "type='IconPlaceholders' view='300,200' width='150' height='100' ";
const std::string card = "<item name='Card' iconbounds1='10,20,100,100' microchartbounds1='0,0,100,200'/>"
                         "<item name='CardOutline' iconbounds1='0,0,40,40'/>";

const std::string cells
    = "<grids><grid name='Card'><columns><item itemId='1' percentWidth='50' iconbounds1='80,20,right,bottom'/>"
      "<item itemId='2' percentLeft='50' percentWidth='50' textbounds1='50,50,center,middle' microchartbounds1='100,100,left,top'/>"
      "</columns></grid></grids>";

// Bounds of 10,20,100,100 at half size give a square of 50 at (105, 110). The icon fits it as 50
// by 25 and is centred, hence y 122.5. Mirroring moves the square to the opposite corner, at (195,
// 140), without changing the icon's size. A style without an entry of its own falls back to the
// plain name, and without any bounds the whole holder counts.
TEST(ContentBox, LiesInAScaledHolder)
{
    expectPlaces({
        { "centred in its bounds", holding(halved, icon, card), { { "h1", 100, 100, 150, 100 }, { "i1", 105, 122.5, 50, 25 } } },
        { "mirrored", holding(halved + "flipX='true' flipY='true'", icon, card), { { "i1", 195, 152.5 } } },
        { "by the style", holding(halved, icon, card, "defaultStyle='Outline'"), { { "i1", 100, 105, 20, 10 } } },
        { "a style without an entry", holding(halved, icon, card, "defaultStyle='Gradient'"), { { "i1", 105, 122.5, 50, 25 } } },
        { "without bounds", holding(halved, icon, ""), { { "i1", 100, 112.5, 150, 75 } } },
        { "a micro chart", holding(halved + "holdType='MicroChart'", "<chart id='m' type='MicroChart'/>", card), { { "m1", 100, 125, 50, 50 } } },
    });
}

// Artwork of 100 by 100 is stretched to 400 by 200.
TEST(ContentBox, LiesInAStretchedHolder)
{
    const std::string size = " width='400' height='200'";
    // `holder` sets how the contents scale by default, and `place` can override it for the single
    // place, so the cases can vary the two independently.
    const auto several = [&](const std::string& holder, const std::string& place, const std::string& child) {
        return holding("type='MultipleHolders'" + size, child,
            "<item name='Card' scale9grid='true' " + holder + "><place itemId='1' " + place
                + " imagebounds1='10,10,50,30' iconbounds1='10,10,50,30'/></item>");
    };
    const std::string picture = "<fxg id='p' type='Image' itemId='1'/>";
    // The height is doubled and the width quadrupled. A text keeps its margins at the factor of
    // the height: 10 left, 10 right, 10 above and 20 below become 20, 20, 20 and 40, leaving 360
    // by 140. A place held by the right edge is 40 from it in the artwork, so 80 here, and ends at
    // 420. Held by the bottom at a factor of 4, it ends 240 above 300 and, being 120 high, starts
    // at -60, outside its holder.
    expectPlaces({
        { "a text keeps its margins",
            holding("type='TextPlaceholders'" + size, "<text id='t'/>", "<item name='Card' scale9grid='true' textbounds1='10,10,80,70'/>"),
            { { "h1", 100, 100, 400, 200 }, { "t1", 120, 120, 360, 140 } } },
        { "scaled like the height", several("", "", picture), { { "p1", 120, 120, 100, 60 } } },
        { "scaled like both", several("vscale='true'", "", picture), { { "p1", 140, 120, 200, 60 } } },
        { "held by the right edge", several("", "hscale='true'", picture), { { "p1", 320, 120, 100, 60 } } },
        { "like the width, held by the bottom", several("", "hscale='false' vscale='true'", picture), { { "p1", 140, -60, 200, 120 } } },
        { "stretched", several("", "scale9grid='true'", picture), { { "p1", 120, 120, 300, 60 } } },
        { "an icon in a stretched place", several("", "scale9grid='true'", icon), { { "i1", 210, 120, 120, 60 } } },
    });
}

TEST(ContentBox, LiesInTheCellOfAGrid)
{
    const LaidOut diagram(holding("type='Grid' width='400' height='200'", icon + "<text id='t' itemId='2'/><text id='u' itemId='3'/>", cells));
    // Grid bounds are percentages of the cell. The first cell is 200 by 200, so the icon gets 160
    // by 40, fits as 80 by 40 and goes to the right and bottom, at (220, 260). The text gets half
    // of the second cell each way, centred.
    diagram.expect({ { "i1", 220, 260, 80, 40 }, { "t1", 350, 150, 100, 100 } });
    EXPECT_TRUE(diagram[u"t1"_s].isVisible());
    EXPECT_FALSE(diagram[u"u1"_s].isVisible()); // there is no third cell
}

// A chart takes the place of a single holder, which is then hidden. Holders with several places
// stay visible, since they may carry other contents too.
TEST(ContentBox, OnlyASingleHolderGivesWayToItsMicroChart)
{
    const std::string chart = "<chart id='m' type='MicroChart' itemId='2'/>";
    for (const auto& [holder, stays] : std::initializer_list<std::pair<std::string, bool>> {
             { "type='IconPlaceholders' holdType='MicroChart'", false }, { "type='MultipleHolders'", true }, { "type='Grid'", true } }) {
        const LaidOut diagram(holding(holder + " width='400' height='200'", chart, card + cells));
        EXPECT_TRUE(diagram[u"m1"_s].isVisible()) << holder;
        EXPECT_EQ(diagram[u"h1"_s].isVisible(), stays) << holder;
    }
}

TEST(ContentBox, ATextKeepsItsOwnAlignmentAndTakesTheOtherFromItsHolder)
{
    const LaidOut diagram(holding("type='TextPlaceholders' width='200' height='200'", "<text id='t' textHAlign='left'/>",
        "<item name='Card' textbounds1='10,10,80,70' textHAlign='right' textVAlign='bottom'/>"));
    const Xml text = diagram.item(u"t1"_s);
    EXPECT_EQ(text.attribute(PROP_TEXT_ALIGN), LEFT);
    EXPECT_EQ(text.attribute(PROP_TEXT_VALIGN), BOTTOM);
    // The bounds give the text 80 of the artwork's 100, and the holder is twice that size.
    EXPECT_EQ(text.number(u"textWidth"_s), 160);
}

// A mark above the quote, a rule between it and its author, and a seal below.
LaidOut quoteWith(const std::string& rule)
{
    return LaidOut({ .diagram = "diagramType='NonLinear' width='1000' height='600'",
        .nodes = 1,
        .items = "<fxg id='mark' type='IconPlaceholders' isMove='true' y='60' width='30' height='30'><fxg id='i' type='Icons'/></fxg>"
                 "<text id='q' subType='content' isMove='true' text='Every drop counts' y='100' width='600' height='200'/>"
                 "<fxg id='rule' isMove='true' y='310' width='4' height='4' "
            + rule
            + "/><text id='a' subType='author' isMove='true' text='Ada' y='330' width='600' height='40'/>"
              "<fxg id='seal' isMove='true' y='400' width='50' height='50'/>" });
}

TEST(Quote, KeepsTheGapsOfItsDesignAroundTheRealText)
{
    for (const bool hasRule : { true, false }) {
        const LaidOut diagram = quoteWith(hasRule ? "" : "enabled='false'");
        const TextHolder& quote = static_cast<TextHolder&>(diagram[u"q1"_s]);
        // The real text is much shorter than its box of 200, so the expected places are measured
        // from the text field. They are read before the repeated calls, which set the field's own
        // offset to 0.
        const double top = 100 + quote.numTxtFldY();
        const double bottom = top + quote.textField()->height();
        // Without a text far shorter than its box, the items would hardly have to move and the
        // checks below would prove little.
        ASSERT_LT(bottom - top, 50);
        // With the rule hidden, the author moves up to the rule's distance of 10, so no empty
        // space is left for it.
        const double author = bottom + (hasRule ? 30 : 10);
        // The second run starts from items already moved, so gaps measured from those instead of
        // from the design would show up here.
        for (int run = 0; run < 2; ++run) {
            diagram.layout->positionQuotesTextField(diagram.metadata, diagram.elements);
            diagram.expect({ { "q1", 0, top }, { "mark1", 0, top - 40 }, { "i1", 0, top - 40 }, { "a1", 0, author }, { "seal1", 0, author + 70 } });
            EXPECT_EQ(quote.textField()->y(), 0);
            EXPECT_EQ(diagram[u"rule1"_s].isVisible(), hasRule);
        }
    }
}

} // namespace
} // namespace rillex::diagrams

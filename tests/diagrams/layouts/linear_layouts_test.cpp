/*
 * Tests of the layouts that set nodes in a row, a column or along a diagonal. The constants spell
 * attributes and items from which the sketches are put together, and the item order decides the
 * layout: _distribute and _alternative lead to the two banded ones, other orders to the default
 * one. Some tests list exact places for expectPlaces; others run through combinations and check a
 * property, such as connectors meeting their nodes. The box is 1000 by 600 unless a sketch says
 * otherwise. A place is that of an element's origin, which for a turned clip is not its upper left
 * corner.
 */
#include "diagrams/data/items.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/elements/text_element.h"
#include "laid_out.h"
#include "printers.h"

#include <QLineF>

namespace rillex::diagrams {
namespace {

const std::string across = "diagramSubType='Horizontal' ";
const std::string down = "diagramSubType='Vertical' ";
const std::string rising = "diagramSubType='DiagonalBottomToTop' ";
const std::string falling = "diagramSubType='DiagonalTopToBottom' ";
const std::string reversed = "diagramReverse='true' ";
const std::string connected = "animateElement='true' ";
const std::string asList = "isList='true'";

const std::string shape = "<fxg id='a'/>";
const std::string title = "<text id='t' letters='80,20'/>";
const std::string card = shape + title;
const std::string picture = "<fxg id='p' type='ImagePlaceholder' name='customImage' nodes='1'/>";

std::string aligned(const std::string& alignment)
{
    return "diagramAlignment='" + alignment + "' ";
}

TEST(DefaultLayout, ArrangesItsNodes)
{
    // Graded sizes fall evenly to half: 294, 220.5, 147. A backdrop takes 80 per cent of the box,
    // as a square of 480 or, without a fixed ratio, as 800 by 480. The free diagram of 800 by 400
    // is centred, 100 from the left and the top. There a1 has a place 100 by 50 at 110, 120, in
    // which the square is 50 wide: aligned right it starts at 160, while a2, whose variant is
    // empty, is centred at 135.
    expectPlaces({
        { "two shapes", { across, 3, shape + "<fxg id='b' view='200,100'/>" },
            { { "a1", 84.35, 145.01, 164.64 }, { "a2", 417.68, 145.01 }, { "a3", 751.01, 145.01 }, { "b1", 33.33, 321.65, 266.67 },
                { "b3", 700, 321.65 } } },
        { "across", { across, 2, card }, { { "a1", 132.4, 166.4, 235.2 }, { "t1", 25, 413.6, 450, 352.8 } } },
        { "reversed", { across + reversed, 2, card }, { { "a1", 632.4, 166.4 }, { "t2", 25, 413.6 } } },
        { "by the item order", { across, 2, card, "t,a" }, { { "t1", 25, 166.4 }, { "a1", 132.4, 198.4 } } },
        { "without gaps", { across + "layoutGap='false'", 2, card }, { { "a1", 130, 170, 240 }, { "t1", 25, 410 } } },
        { "down", { down, 2, card }, { { "a1", 330, 30, 240 }, { "a2", 330, 330 }, { "t1", 260, 15, 740, 270 } } },
        { "one node", { down, 1, card }, { { "a1", 258, 108, 384 } } },
        { "alternating", { across + aligned("Alternative"), 2, card }, { { "a1", 161.8, 174.8, 176.4 }, { "a2", 661.8, 219.8 } } },
        { "rising", { rising, 3, card }, { { "a1", 78.47, 287.3 }, { "a3", 745.13, 107.3 } } },
        { "falling", { falling, 3, card }, { { "a1", 222.5, 20, 160 }, { "a3", 522.5, 420 } } },
        { "overlapping", { across + aligned("Overlapping"), 3, card },
            { { "a1", 103.1, 138.47, 291.06 }, { "a2", 354.47, 138.47 }, { "t1", 122.945, 441.53, 226.23 } } },
        { "descending", { across + aligned("DescendingOrder"), 3, card },
            { { "a1", 82.17, 137, 294 }, { "a2", 473.08, 210.5, 220.5 }, { "a3", 780.67, 284, 147 }, { "t2", 433.33, 443, 300, 270.5 } } },
        { "the fourth of five sizes", { down + aligned("DescendingOrder"), 5, shape }, { { "a4", 460.7, 412.6, 78.6 } } },
        { "the third of four sizes", { down + aligned("AscendingOrder"), 4, shape }, { { "a3", 437.45, 265.02, 125.1 } } },
        { "a list", { down, 3, card, "", asList }, { { "a1", 378, 54, 144 }, { "a2", 378, 228 }, { "t3", 164, 402 } } },
        { "beside a picture", { across + "imagePlaceHolder='true_Left'", 2, card + picture },
            { { "p1", 0, 0, 465.6, 600 }, { "a1", 515.12, 181.92, 204.16 } } },
        { "below a picture", { across + "imagePlaceHolder='true_Top'", 2, card + picture },
            { { "p1", 0, 0, 1000, 279.36 }, { "a1", 189.98, 308.16 } } },
        { "above a picture", { down + "imagePlaceHolder='true_Bottom'", 2, card + picture }, { { "p1", 0, 320.64 } } },
        { "above a low picture",
            { down + "imagePlaceHolder='true_Bottom'", 2,
                card + "<fxg id='p' type='ImagePlaceholder' name='customImage' placeHolderSize='30' nodes='1'/>" },
            { { "p1", 0, 460.32, 1000, 139.68 } } },
        { "before a backdrop", { across, 2, card + "<fxg id='b' type='CustomHolder' nodes='1'/>" }, { { "b1", 260, 60, 480 } } },
        { "before one that fills its width",
            { .diagram = across,
                .items = card + "<fxg id='b' type='CustomHolder' name='Waves' nodes='1'/>",
                .shapes = "<item name='Waves' aspectratio='false'/>" },
            { { "b1", 100, 60, 800, 480 } } },
        { "free",
            { "diagramType='NonLinear' width='800' height='400'", 2,
                "<fxg id='a' view='40,40' x='10' y='20' width='100' height='50' callOutAlign='right|'/>" },
            { { "a1", 160, 120, 50 }, { "a2", 135, 120 } } },
    });
}

TEST(DefaultLayout, AlignsItemsInTheirSlots)
{
    // The variants make the second node smaller than the first, which shows how unequal neighbours
    // line up.
    const std::string uneven = "<fxg id='a' placeHolderSize='80|40'/><text id='t' letters='80,40|80,20' textVAlign='bottom'/>";
    const std::string numbers = "<text id='n' type='number' letters='100,40|60,20' textVAlign='middle'/>";
    // In the first case a1, its gap and 40 high letters take 287.2, so a1 ends at 391.6, and a2
    // ends there too: 274 + 117.6. Numbers in a row are centred on the middle line, 300 - 40 / 2 =
    // 280 and 300 - 20 / 2 = 290. In a column their right edges meet: 450 + 100 = 490 + 60. The
    // clip ends where the title begins, 308.24 + 100.8 = 409.04.
    expectPlaces({
        { "holders stand on the ground", { across, 2, uneven }, { { "a2", 691.2, 274, 117.6 }, { "t1", 25, 90.8 } } },
        { "or hang on a band", { across + "customShape='true_Top'", 2, uneven }, { { "a2", 691.2, 215.2 } } },
        { "numbers across", { across, 2, numbers }, { { "n1", 25, 280 }, { "n2", 525, 290 } } },
        { "numbers down", { down, 2, numbers, "n_left_bottom" }, { { "n1", 450, 15 }, { "n2", 490, 315 } } },
        { "a clip from item to item", { across, 2, shape + "<swf id='s' type='ItemSwf'/>" + title },
            { { "a1", 169.36, 146.96 }, { "s1", 260, 308.24, 100.8, 250 }, { "t1", 25, 409.04 } } },
    });
}

TEST(BandedLayouts, KeepAnItemsClipInItsBand)
{
    const std::string items = card + "<swf id='s' type='ItemSwf'/>";
    const std::string distributed = "t,s_distribute,a";
    const std::string alternating = "t,s_alternative,a;a,s_alternative,t";
    // A clip that points down is turned by a quarter, so its origin is the upper right corner of
    // its artwork, 20 by 20: 10 to the right of the node's middle at 250. It ends at the square:
    // 171.5 + 95 = 266.5 across, 321.83 + 158.33 = 480.17 down. In the alternating row both clips
    // keep the height 252.5, although a2 has moved above its clip.
    expectPlaces({
        { "distributed across", { across, 2, items, distributed }, { { "s1", 260, 171.5, 95, 250 }, { "a1", 174, 266.5 } } },
        { "distributed down", { down, 2, items, distributed }, { { "s1", 321.83, 140, 158.33, 150 }, { "a1", 480.17, 36 } } },
        { "alternating across", { across, 2, items, alternating }, { { "s1", 260, 252.5, 95, 250 }, { "s2", 760, 252.5 }, { "a2", 674, 90.5 } } },
        { "alternating down", { down, 2, items, alternating }, { { "s1", 420.83, 140 }, { "s2", 420.83, 440 } } },
    });
}

TEST(LinearLayouts, ArrangePairsOfHolders)
{
    const auto pair = [](const std::string& diagram, const std::string& kind, const std::string& order = {}, const std::string& nodes = "12") {
        // The second holder shares the nodeItemId of the first, so one entry in the order stands
        // for the pair.
        const std::string additional = "<fxg id='b' nodeItemId='a' additionalHolder='true' nodes='" + nodes + "'/>";
        return Sketch { diagram + "additionalHolder='true_" + kind + "'", 2, shape + additional + title, order };
    };
    // Divided, two holders share 80 per cent of the node's 500, which is 200 for one. On a corner
    // the second holder is 120 and sticks out by 48 sideways and 24 upwards: it ends at 293.2 +
    // 120 = 413.2, the first one at 365.2. On the lower left corner it sticks out as far the other
    // way, and the first holder moves up by 24 to leave the text its room.
    expectPlaces({
        { "divided", pair(across, "Divided"), { { "a1", 50, 178, 200 }, { "b1", 250, 178, 200 } } },
        { "overlapping", pair(across, "Overlap"), { { "a1", 54.8, 162.8, 230.4 }, { "b1", 214.8, 162.8 } } },
        { "on a corner", pair(across, "RightTop"), { { "a1", 134.8, 174.8 }, { "b1", 293.2, 150.8, 120 } } },
        { "on the opposite one, off the text below", pair(across, "LeftBottom"), { { "a1", 134.8, 150.8 }, { "b1", 86.8, 285.2 } } },
        { "one above the other", pair(down, "Divided"), { { "a1", 380, 30, 120 }, { "b1", 380, 150, 120 } } },
        { "one is missing", pair(across, "Divided", "", "1"), { { "a2", 650, 178 } } },
        { "in a band", pair(across, "RightTop", "a_distribute,t"), { { "a1", 136, 176, 228 }, { "b1", 292, 152, 120 } } },
    });
}

TEST(LinearLayouts, ARowWithoutWidthForItsTextsRunsDown)
{
    // Judged by the places and not by the settings: in a row the two tops are level, in a column
    // the first lies higher.
    const auto runsDown = [](int nodes, double width, double height = 600) {
        const LaidOut diagram({ .diagram = across, .nodes = nodes, .items = card, .box = { width, height } });
        return diagram.box(u"a1"_s).top() < diagram.box(u"a2"_s).top();
    };
    // Six nodes in 600 have 100 each and turn; 200 for three nodes or 150 in a box of 900 is
    // enough. The low box, 600 by 300, keeps its row although its nodes are just as narrow.
    EXPECT_TRUE(runsDown(6, 600));
    EXPECT_FALSE(runsDown(3, 600));
    EXPECT_FALSE(runsDown(6, 900));
    EXPECT_FALSE(runsDown(6, 600, 300));
}

TEST(LinearLayouts, TurnAHolderWhereItStandsAndLeaveItsIconUpright)
{
    // One order for the default layout, one for the distributing and one for the alternating
    // layout, since the three must turn a holder alike.
    for (const std::string order : { "a,t", "a_distribute,t", "t,a_alternative;a_alternative,t" }) {
        const auto turnedBy = [&](const std::string& angle) {
            return Sketch { across, 6, "<fxg id='a' type='IconPlaceholders' rotation='" + angle + "'><fxg id='i' type='Icons'/></fxg>" + title,
                order };
        };
        // The same sketch without a turn supplies the expected place, so no numbers have to be
        // kept for the three orders.
        const QRectF upright = LaidOut(turnedBy("0")).box(u"a2"_s);
        const LaidOut turned(turnedBy("180"));
        // The sign is left open, because 180 and -180 are the same turn.
        EXPECT_EQ(std::abs(turned[u"a2"_s].rotation()), 180) << order;
        // Half a turn about the centre carries the holder's origin to the lower right corner of
        // its upright box. The icon is nested in the holder, but must still start at the upper
        // left one.
        turned.expect({ { "a2", upright.right(), upright.bottom() }, { "i2", upright.left(), upright.top() } });
    }
}

TEST(LinearLayouts, PutCaptionsWhereThereIsMoreRoom)
{
    const std::string captioned = card + "<text id='c' type='highlight' text='Note'/>";
    // A caption takes 90 per cent of the larger room beside its node. Of four nodes, each 250
    // wide, the first has 750 to its right: 675, starting at 250 + 37.5. The last has as much to
    // its left, starting at 37.5. The middle one of three has 300 on both sides, and the tie goes
    // to the right: 600 + 15. In a column the heights count: 450 below node 1 give 405, starting
    // at 150 + 22.5.
    expectPlaces({
        { "across", { across, 4, captioned }, { { "c1", 287.5, 0, 675, 600 }, { "c4", 37.5, 0, 675 } } },
        { "from the middle", { .diagram = across, .nodes = 3, .items = captioned, .box = { 900, 600 } }, { { "c2", 615, 0, 270 } } },
        { "reversed", { across + reversed, 4, captioned }, { { "c1", 37.5, 0, 675 } } },
        { "down", { down, 4, captioned }, { { "c1", 250, 172.5, 500, 405 }, { "c4", 250, 22.5 } } },
        { "graded", { across + aligned("DescendingOrder"), 2, captioned }, { { "c1", 625, 0, 405 }, { "c2", 178.33, 0 } } },
        { "a list", { down, 3, captioned, "", asList }, { { "c1", 250, 228 }, { "c3", 250, 80.4, 500, 291.6 } } },
        { "one node", { across, 1, captioned }, { { "c1", 0, 418.48, 1000, 60 } } },
        { "named by the order", { down, 4, captioned, "a,t,c" }, { { "c1", 250, 172.5 } } },
    });
    const LaidOut diagram({ across, 4, captioned });
    // The words are aligned towards their node: to the left if the caption stands on the right of
    // it, and the other way round.
    EXPECT_EQ(static_cast<TextElement&>(diagram[u"c1"_s]).getTextHAlign(), LEFT);
    EXPECT_EQ(static_cast<TextElement&>(diagram[u"c4"_s]).getTextHAlign(), RIGHT);
    // A caption has its place already while it is hidden.
    EXPECT_FALSE(diagram[u"c1"_s].isVisible());
}

const std::string threeTexts = card + "<text id='u' letters='60,20'/><text id='v' letters='40,30'/>";

TEST(DistributeLayout, CentresARunOfItemsOnEachSideOfTheLongOne)
{
    // The square is the long item here: the title forms the run before it, and u and v form the
    // one after it.
    const std::string order = "t,a_distribute,u,v";
    // The letters of a run are centred, not their boxes. Below the square, 60 and 40 with a gap of
    // 12.5 take 112.5 and start at 193.75; the box of u1, 237.5 wide, must start at 105 to have
    // its centred letters there. In a column the run is stacked: 20, a gap of 7.5 and 30 lie
    // around the node's middle at 150, so they start at 121.25 and 148.75. Ascending, the first
    // square is half the second.
    expectPlaces({
        { "across", { across, 2, threeTexts, order },
            { { "t1", 12.5, 184, 475, 209 }, { "a1", 174, 214, 152 }, { "u1", 105, 376, 237.5, 209 }, { "v1", 167.5, 376 }, { "v2", 667.5, 376 } } },
        { "down", { down, 2, threeTexts, order },
            { { "t1", 147.5, 140, 355, 285 }, { "a1", 381.67, 30, 240 }, { "u1", 490.83, 121.25, 355, 142.5 }, { "v1", 490.83, 148.75 } } },
        { "the long one last", { across, 2, card, "t,a_distribute" }, { { "t1", 12.5, 161, 475, 342 }, { "a1", 136, 196, 228 } } },
        { "ascending", { across + aligned("AscendingOrder"), 2, threeTexts, order },
            { { "a1", 160.83, 285, 95 }, { "a2", 571.67, 195, 190 }, { "t1", 89.58, 165 } } },
        { "overlapping", { across + aligned("Overlapping"), 2, threeTexts, order }, { { "a1", 324, 195, 190 }, { "a2", 486, 195 } } },
    });
}

TEST(AlternativeLayout, LetsTheTextsTakeTurnsAroundTheMiddleBand)
{
    const std::string twoTexts = card + "<text id='u' letters='60,40'/>";
    // The part before the semicolon is for the first node, the part after it for the second, so
    // title and second text change sides.
    const std::string turns = "t,a_alternative,u;u,a_alternative,t";
    // Both squares stay in the band at 219. The higher letters, 40, set where the texts above
    // begin: 219 - 10 - 40 = 169, for the title as well. Aligned to the bottom, the title's box of
    // 209 starts at 0 instead, and its letters end 10 above the band. Stacked texts follow each
    // other with a gap of 5: 139 + 20 + 5 = 164. Side by side they are centred as one run: 80 +
    // 12.5 + 60 starts at 173.75.
    expectPlaces({
        { "across", { across, 2, twoTexts, turns },
            { { "t1", 12.5, 169, 475, 209 }, { "a1", 174, 219, 152 }, { "u1", 12.5, 381 }, { "u2", 512.5, 169 }, { "a2", 674, 219 },
                { "t2", 512.5, 381 } } },
        { "close to the middle", { across, 2, shape + "<text id='t' letters='80,20' textVAlign='bottom'/><text id='u' letters='60,40'/>", turns },
            { { "t1", 12.5, 0 } } },
        { "down", { down, 2, twoTexts, turns },
            { { "t1", 137.5, 7.5, 355, 285 }, { "a1", 371.67, 30, 240 }, { "u1", 500.83, 7.5 }, { "u2", 147.5, 307.5 } } },
        { "stacked", { across, 2, twoTexts, "t,u,a_alternative;a_alternative,t,u" },
            { { "t1", 12.5, 139, 475, 104.5 }, { "u1", 12.5, 164 }, { "a1", 174, 219 }, { "t2", 512.5, 381 }, { "u2", 512.5, 406 } } },
        { "side by side", { across, 2, twoTexts, "t,u,a_alternative_distribute;a_alternative_distribute,t,u" },
            { { "t1", 95, 169, 237.5, 209 }, { "u1", 177.5, 169 }, { "t2", 595, 381 } } },
        { "beside a long one", { across, 2, twoTexts + "<fxg id='b'/>", "a_alternative,b_distribute,t,u;a_alternative,b_distribute,t,u" },
            { { "a1", 174, 168.5 }, { "b1", 212, 320.5, 76 }, { "t1", 88.75, 401.5, 237.5, 114 } } },
        { "the last of two long ones counts", { across, 2, twoTexts + "<fxg id='b'/>", "a_alternative_distribute,b_distribute,t,u" },
            { { "a1", 174, 168.5 }, { "b1", 212, 320.5, 76 }, { "t1", 88.75, 401.5, 237.5, 114 } } },
        { "one order serves both", { across, 2, card, "t,a_alternative" }, { { "t1", 12.5, 204 }, { "t2", 512.5, 204 } } },
    });
}

TEST(LinearLayouts, KeepTheTextsOfAReversedListWithTheirNodes)
{
    // The orders lead to the default, the distributing and the alternating layout, the last with a
    // single part, so that its nodes do not take turns.
    for (const std::string order : { "a,t", "a_distribute,t", "a_alternative_distribute,t" }) {
        const LaidOut diagram({ down + reversed, 3, card, order, asList });
        // Reversed, the first node is the lowest.
        EXPECT_GT(diagram[u"a1"_s].y(), diagram[u"a3"_s].y()) << order;
        // The margin of 10 allows for title and square not starting at the same height, yet it is
        // small beside the distance between neighbours, which is 174 in the list of the default
        // layout above.
        for (int node = 1; node <= 3; ++node)
            EXPECT_NEAR(diagram[named("t", node)].y(), diagram[named("a", node)].y(), 10) << order;
    }
}

TEST(LinearLayouts, HideWhatHasNoEntryOrWaitsForItsTurn)
{
    const std::string items = card + "<text id='u'/><fxg id='b' subType='callOut'/>" + picture;
    // No entry for u exists in the first two orders, while b, a callOut, and the picture p are
    // listed and must stay hidden all the same. In the third order the second part does name u,
    // and u2 is still expected to be hidden.
    for (const std::string order : { "a,t,b,p", "a_distribute,t,b,p", "a_alternative,t,b,p;a_alternative,t,u,b" }) {
        const LaidOut diagram({ across, 2, items, order });
        EXPECT_TRUE(diagram[u"a2"_s].isVisible() && diagram[u"t2"_s].isVisible()) << order;
        for (const QString& id : { u"u1"_s, u"u2"_s, u"b1"_s, u"p1"_s })
            EXPECT_FALSE(diagram[id].isVisible()) << order << id.toStdString();
    }
    // The second part lacks the title, so node 2 shows none, although the first part has one.
    EXPECT_FALSE(LaidOut({ across, 2, card, "a_alternative,t;a_alternative" })[u"t2"_s].isVisible());
}

// Connectors

std::string connectors(const std::string& kind, int count, bool hasEdges)
{
    // Sharing the shape's nodeItemId ties the clip to that shape.
    const std::string clip = "nodeItemId='a' animateElement='" + kind + "' nodes='";
    // A clip belongs to the node that it leads to, so the first node has one only if there are
    // edges. The digits go up to six; those beyond the diagram's count find no node, and larger
    // diagrams would need more of them.
    const std::string between = "<swf id='s' " + clip + (hasEdges ? "123456" : "23456") + "'/>";
    // The clip behind the last node has no next node to belong to, so it is a second item of the
    // last one.
    return hasEdges ? between + "<swf id='e' " + clip + std::to_string(count) + "'/>" : between;
}

TEST(Connectors, TakeTheRoomBetweenTheNodes)
{
    const auto chain = [](const std::string& diagram, const std::string& kind, bool hasEdges = false) {
        return Sketch { diagram + connected + (hasEdges ? "AnimateElementEdges='true'" : ""), 3, card + connectors(kind, 3, hasEdges), "a,t" };
    };
    // By themselves, two clips of 150 and three nodes of 233.33 fill the 1000. A square is 80 per
    // cent of its node, 186.67, so joined clips bridge the margins too: from 23.33 + 186.67 = 210
    // for 196.67. Overlaid ones reach another tenth of the square, 18.67, into both neighbours.
    // Clips at the edges leave 75 for each of four: 75 * 4 + 233.33 * 3 = 1000. Backwards, a clip
    // is turned by half, so its origin lies on the other side of the middle line: 294 instead of
    // 274.
    expectPlaces({
        { "joined", chain(across, "Join"), { { "a1", 23.33, 190.67, 186.67 }, { "s2", 210, 274, 196.67 } } },
        { "overlaid", chain(across, "Overlay"), { { "s2", 191.33, 274, 234 } } },
        { "by themselves", chain(across, ""), { { "s2", 233.33, 209, 150, 600 } } },
        { "pointing back", chain(across + reversed, ""), { { "s2", 766.67, 359 } } },
        { "joined backwards", chain(across + reversed, "Join"), { { "a1", 790, 190.67 }, { "s2", 790, 294, 196.67 } } },
        { "pointing down", chain(down, ""), { { "a1", 390, 15, 120 }, { "s2", 487.5, 150, 1000, 75 } } },
        { "at the edges", chain(across, "", true), { { "s1", 0, 246.5, 75 }, { "a1", 98.33, 190.67 }, { "e3", 925, 246.5 } } },
    });

    // Front and Back allow the clip before the first node or the one behind the last; the clips
    // between nodes are shown with every value.
    for (const auto& [edges, hasLeading, hasTrailing] :
        { std::tuple("true", true, true), { "Front", true, false }, { "Back", false, true }, { "false", false, false } }) {
        const LaidOut diagram({ across + connected + "AnimateElementEdges='" + edges + "'", 3, card + connectors("Join", 3, true), "a,t" });
        EXPECT_EQ(diagram[u"s1"_s].isVisible(), hasLeading) << edges;
        EXPECT_TRUE(diagram[u"s3"_s].isVisible()) << edges;
        EXPECT_EQ(diagram[u"e3"_s].isVisible(), hasTrailing) << edges;
    }
    EXPECT_FALSE(LaidOut({ across + connected, 2, connectors("Join", 2, false) + card })[u"s2"_s].isVisible()); // nothing stands before it
}

// How far the nearer end of a connector's middle line lies from the middle of a side of the node.
double missOf(const Control& clip, const QRectF& node, bool isAcross)
{
    // Only the two sides that face along the run count: left and right in a row, top and bottom in
    // a column.
    const QPointF half = isAcross ? QPointF(node.width() / 2, 0) : QPointF(0, node.height() / 2);
    double miss = 1e9;
    // The clip's artwork is 20 high, so its middle line is at 10. Both its ends are tried against
    // both sides, because a clip may lead to the node or away from it.
    for (const double along : { 0.0, clip.width() }) {
        for (const QPointF side : { node.center() - half, node.center() + half })
            miss = std::min(miss, QLineF(clip.matrix().map(QPointF(along, 10)), side).length());
    }
    return miss;
}

TEST(Connectors, MeetTheirNodesInEveryArrangement)
{
    // Covers straight, slanting and alternating runs, and two that share the box with a picture.
    const std::string arrangements[] = { across, down, rising, falling, across + aligned("Alternative"), down + aligned("Alternative"),
        across + "imagePlaceHolder='true_Left' ", down + "imagePlaceHolder='true_Top' " };
    for (const std::string order : { "a,t", "t,a_distribute", "t,a_alternative;a_alternative,t" }) {
        for (const std::string& arrangement : arrangements) {
            for (const auto& [count, direction] : { std::pair(3, ""), { 4, "" }, { 3, "diagramReverse='true'" }, { 4, "diagramReverse='true'" } }) {
                SCOPED_TRACE(order + " " + arrangement + direction + std::to_string(count));
                const std::string items = card + connectors("Join", count, true);
                const LaidOut diagram({ arrangement + connected + "AnimateElementEdges='true' " + direction, count, items, order });
                // Asks the settled subtype and not the sketch, because a row that lacks width runs
                // down.
                const bool isAcross = runsAcross(diagram.layout->settings().diagramSubType);
                const auto miss = [&](const QString& clip, int node) { return missOf(diagram[clip], diagram.box(named("a", node)), isAcross); };
                // Where neighbours are not level, a clip slants and may miss the middle of a side
                // by up to 15; elsewhere it has to meet it. The test looks at the arrangement and
                // not at the order, so alternating item orders must meet exactly.
                const double slant = arrangement.find("Diagonal") != std::string::npos || arrangement.find("Alt") != std::string::npos ? 15 : 0.01;
                for (int node = 1; node <= count; ++node) {
                    EXPECT_LT(miss(named("s", node), node), slant) << node;
                    // The clip that leaves a node carries the number of the next one; behind the
                    // last node it is the one called e.
                    EXPECT_LT(miss(node < count ? named("s", node + 1) : named("e", count), node), slant) << node;
                }
            }
        }
    }
}

// Which way an arrow points: from its tail, at its origin, to its head.
TEST(Connectors, LeadFromEachNodeToTheNext)
{
    for (const std::string order : { "a,t", "t,a_distribute", "t,a_alternative;a_alternative,t" }) {
        for (const std::string kind : { "Join", "Overlay", "" }) {
            for (const std::string& arrangement : { across, down, across + reversed, down + reversed }) {
                SCOPED_TRACE(order + " " + arrangement + kind);
                const LaidOut diagram({ arrangement + connected, 3, card + connectors(kind, 3, false), order });
                const Control& clip = diagram[u"s2"_s];
                // Subtracting the mapped origin leaves the direction alone, without the clip's
                // position.
                const QPointF pointing = clip.matrix().map(QPointF(10, 0)) - clip.matrix().map(QPointF(0, 0));
                const QPointF way = diagram.box(u"a2"_s).center() - diagram.box(u"a1"_s).center();
                // A positive product means less than a quarter turn between the arrow and the way
                // from node 1 to node 2. Reversed diagrams need no case of their own, since the
                // way is taken from the places.
                EXPECT_GT(QPointF::dotProduct(pointing, way), 0);
            }
        }
    }
}

TEST(BandedLayouts, KeepTheTextsOfConnectedNodesWithThem)
{
    for (const std::string order : { "a_distribute,t", "t,a_distribute", "t,a_alternative_distribute;a_alternative_distribute,t" }) {
        for (const std::string edges : { "", "AnimateElementEdges='true'" }) {
            // No clips are made for the edges, even where the diagram asks for room there. The
            // texts must still move along with their holders.
            const LaidOut diagram({ across + connected + edges, 3, card + connectors("Join", 3, false), order });
            // Middles are compared, because the boxes of texts are wider than those of the
            // holders.
            for (int node = 1; node <= 3; ++node)
                EXPECT_NEAR(diagram.box(named("t", node)).center().x(), diagram.box(named("a", node)).center().x(), 0.01) << order << edges;
        }
    }
}

TEST(LinearLayouts, StayInTheirBoxAndComeToRest)
{
    std::vector<std::string> arrangements = { rising, falling };
    // An empty alignment stands for the plain row and column, so with the two diagonals there are
    // ten arrangements.
    for (const std::string alignment : { "", "Alternative", "AscendingOrder", "DescendingOrder" })
        arrangements.insert(arrangements.end(), { across + aligned(alignment), down + aligned(alignment) });

    for (const std::string order : { "a,t", "a_distribute,t", "t,a_alternative;a_alternative,t" }) {
        for (const std::string& arrangement : arrangements) {
            for (const int count : { 1, 2, 6 }) {
                SCOPED_TRACE(order + " " + arrangement + std::to_string(count));
                // With one node connectors() yields no clip, as its digits begin at 2. So each
                // element made here has a place, and the check below can ask for all of them to be
                // visible.
                const LaidOut diagram({ arrangement + connected, count, card + connectors("", count, false), order });
                QHash<QString, QTransform> before;
                for (const auto& [key, element] : diagram.elements.asKeyValueRange())
                    before[key] = element->matrix();
                // The constructor has placed the elements twice already. A further round must not
                // move them, or a diagram would drift whenever it is placed again.
                diagram.placeAgain();
                for (const auto& [key, element] : diagram.elements.asKeyValueRange())
                    EXPECT_TRUE(element->isVisible() && qFuzzyCompare(element->matrix(), before[key])) << key.toStdString();
                // Holders alone are checked against the box; the boxes of texts are larger than
                // their letters.
                for (int node = 1; node <= count; ++node)
                    EXPECT_TRUE(QRectF(0, 0, 1000, 600).contains(diagram.box(named("a", node)))) << node;
            }
        }
    }
}

} // namespace
} // namespace rillex::diagrams

/*
 * Tests of the layout that puts nodes into the cells of a table, here a pyramid of one cell above
 * two. The helper grid() joins diagram attributes and items with fixed catalogues; LaidOut runs
 * the sketch through the layout and compares the boxes of its elements with the places listed. One
 * catalogue holds the cells, the other the slots that items take within a cell. The box is 1000 by
 * 500, so without a picture the upper cell of three is 1000 by 250 and the lower two are 500 by
 * 250.
 */
#include "diagrams/data/items.h"
#include "diagrams/elements/text_element.h"
#include "laid_out.h"
#include "printers.h"

namespace rillex::diagrams {
namespace {

// The keys node1 and node3 stand for the number of nodes in the diagram, not for the index of a
// node: a count without an entry, such as 2, has no cells. The second row for a single node is the
// room for its caption.
const std::string pyramid = R"(<layout name='pyramid'>
    <cells node='node1'><rows><item percentHeight='80' highlight='bottom'/><item percentTop='80' percentHeight='20' highlight='bottom'/></rows></cells>
    <cells node='node3'><rows>
        <item percentHeight='50' highlight='bottom'/>
        <columns percentTop='50' percentHeight='50'>
            <item percentWidth='50' highlight='right'/><item percentLeft='50' percentWidth='50' highlight='left'/>
        </columns>
        <item additionalItemId='1' percentTop='40' percentHeight='20'/>
    </rows></cells></layout>)";

// Slots in per cent of a cell. Without a nodeItemId they go to the items by position;
// SideAlternativeOrder2 numbers them instead, so its left slot takes the second item.
const std::string nodeLayouts = R"(<layout name='whole'><rows><item percentHeight='100'/></rows></layout>
    <layout name='SideAlternativeOrder1'><columns>
        <item percentWidth='40' itemHAlign='left' itemVAlign='top'/><item percentLeft='40' percentWidth='60' itemHAlign='right'/>
    </columns></layout>
    <layout name='SideAlternativeOrder2'><columns>
        <item nodeItemId='2' percentWidth='60'/><item nodeItemId='1' percentLeft='60' percentWidth='40' itemHAlign='right' itemVAlign='bottom'/>
    </columns></layout>)";

Sketch grid(const std::string& diagram, const std::string& items, int nodes = 3)
{
    return { .diagram = "diagramLayout='pyramid' " + diagram,
        .nodes = nodes,
        .items = items,
        .design = "additionalNodeLayout='whole'",
        .shapes = "<item name='Card' scale9grid='true'/>",
        .cells = pyramid,
        .nodeLayouts = nodeLayouts,
        .box = { 1000, 500 } };
}

const std::string square = "<fxg id='a'/>";
const std::string whole = "nodeLayout='whole' ";

TEST(GridLayout, PutsEachNodeIntoItsCell)
{
    const std::string picture = "<fxg id='p' type='ImagePlaceholder' name='customImage' nodes='1'/>";
    // A square takes 80 per cent of the shorter side of its cell. Beside the picture, which uses
    // 480 of the width, the upper cell is 520 by 250: the square is 200 and starts at 480 + (520 -
    // 200) / 2 = 640. A quarter turn moves the origin, which is what gets compared, from the upper
    // left corner at 400 to the upper right one at 600.
    expectPlaces({
        { "beside a picture", grid(whole + "imagePlaceHolder='true_Left'", square + picture),
            { { "a1", 640, 25, 200, 200 }, { "a2", 510, 275, 200 }, { "a3", 770, 275, 200 }, { "p1", 0, 0, 480, 500 } } },
        { "above a picture", grid(whole + "imagePlaceHolder='true_Bottom'", square + picture),
            { { "a1", 448, 13, 104 }, { "p1", 0, 260, 1000, 240 } } },
        { "reversed", grid(whole + "diagramReverse='true'", square), { { "a1", 650, 275 }, { "a3", 400, 25 } } },
        { "stretched", grid(whole, "<fxg id='a' name='Card' placeHolderSize='90'/>"), { { "a2", 25, 262.5, 450, 225 } } },
        { "only vector shapes overlap", grid(whole + "diagramAlignment='Overlapping'", "<fxg id='a' bitmap='false|true'/>"),
            { { "a1", 375, 0, 250 }, { "a2", 150, 275, 200 } } },
        { "turned about its centre", grid(whole, "<fxg id='a' rotation='90|-30'/>"), { { "a1", 600, 25 }, { "a2", 150, 275 } } },
        { "an additional item", grid(whole, square + "<fxg id='b' additionalItemId='1' nodes='1'/>"),
            { { "b1", 460, 210, 80 }, { "a3", 650, 275, 200 } } },
        { "after one that lacks its text", grid("nodeLayout='SideAlternativeOrder1'", square + "<text id='t' nodes='13'/>"),
            { { "a2", 0, 250, 160 }, { "a3", 500, 250, 160 }, { "t3", 700, 250, 300, 250 } } },
        { "a clip", grid(whole, "<swf id='s'/>"), { { "s2", 240, 365, 500, 250 } } },
        { "a clip that points back", grid(whole + "diagramReverse='true'", "<swf id='s'/>"), { { "s2", 760, 385, 500, 250 } } },
    });
}

TEST(GridLayout, TakesNodeLayoutsInTurn)
{
    const std::string items = square + "<text id='t' letters='80,20'/>";
    // Node 2 has the mirrored layout: its right slot is 200 by 250, so the square is 160 and ends
    // in the lower right corner, 500 - 160 = 340 both ways.
    const std::vector<Place> places
        = { { "a1", 0, 0, 200 }, { "t1", 400, 0, 600, 250 }, { "a2", 340, 340, 160 }, { "t2", 0, 250, 300, 250 }, { "a3", 500, 250 } };
    // Three ways lead to the same places; the list with two entries starts again at node 3. With a
    // single name in nodeLayout the pattern stays with the first layout, so a2 lies at the left of
    // its cell.
    expectPlaces({
        { "by the node", grid("nodeLayout='SideAlternativeOrder1,SideAlternativeOrder2,SideAlternativeOrder1'", items), places },
        { "by a list", grid(whole + "nodeItemOrder='SideAlternativeOrder1;SideAlternativeOrder2'", items), places },
        { "by a pattern", grid("nodeLayout='x,x,x' nodeItemOrder='Side_AlternativeOrder'", items), places },
        { "one name serves all", grid(whole + "nodeItemOrder='Side_AlternativeOrder'", items), { { "a2", 0, 250 } } },
    });
    // The slot's itemHAlign is written to the item, so the metadata is asked here and not the
    // element.
    EXPECT_EQ(LaidOut(grid("nodeLayout='SideAlternativeOrder1'", items)).item(u"t1"_s).attribute(PROP_TEXT_ALIGN), RIGHT);
}

TEST(GridLayout, FindsSlotsInDataThatListsTheNodesInAnotherOrder)
{
    // LaidOut keeps a belongTo that is given, so a1 and t1 belong to node 2, a2 and t2 to node 1.
    // Places follow the node and not the order of the data: a2 is expected in the upper cell.
    Sketch sketch
        = grid("nodeLayout='SideAlternativeOrder1'", "<fxg id='a' belongTo='node2|node1|node3'/><text id='t' belongTo='node2|node1|node3'/>");
    sketch.design = "nodeItemOrder='2,5,1,3'";
    LaidOut(sketch).expect({ { "a2", 0, 0, 200 }, { "t2", 400, 0, 600 }, { "a1", 0, 250, 160 } });
}

TEST(GridLayout, PutsCaptionsOnTheSideThatTheirCellNames)
{
    const std::string items = square + "<text id='c' type='highlight' text='Note'/>";
    const LaidOut diagram(grid(whole, items));
    // The highlight of a node's own cell names the side. Below the upper cell 1000 by 250 is left,
    // of which c1 takes 97 per cent: 970 by 242.5.
    diagram.expect({ { "c1", 0, 253.75, 970, 242.5 }, { "c2", 507.5, 253.75, 485 }, { "c3", 0, 253.75, 485 } });
    EXPECT_EQ(static_cast<TextElement&>(diagram[u"c3"_s]).getTextHAlign(), RIGHT);
    EXPECT_FALSE(diagram[u"c1"_s].isVisible());
    // The second row starts at 80 per cent of 500 and is 100 high, of which the caption takes 97.
    // Making this sketch resets the shared model, so the diagram above must not be placed again
    // after it.
    LaidOut(grid(whole, items, 1)).expect({ { "c1", 0, 400, 970, 97 } });
}

TEST(GridLayout, HidesNodesThatHaveNoCell)
{
    // Elements start hidden, so this holds as long as the layout shows none of them.
    const LaidOut diagram(grid(whole, square + "<text id='t'/><swf id='s'/>", 2));
    for (const Ref<Control>& element : diagram.elements)
        EXPECT_FALSE(element->isVisible());
}

} // namespace
} // namespace rillex::diagrams

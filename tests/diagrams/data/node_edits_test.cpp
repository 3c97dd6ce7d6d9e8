/*
 * Adds, deletes and swaps nodes in diagram data and writes the edits made under a mood back into
 * the base. The diagrams are made from strings of letters, so the order of titles and icons can be
 * read off as a string after an edit. The edits change the data that is passed first, except for
 * updateMoodsData(), which reads the mood and writes into its second argument.
 */
#include "diagrams/data/node_edits.h"

#include "diagrams/data/node_content.h"
#include "diagrams/diagram_test.h"

namespace rillex::diagrams {
namespace {

using namespace DiagramUtils;

class NodeEdits : public DiagramTest {
protected:
    // A node for each letter, which is its title and the name of its icon. It serves as a target too.
    static Xml diagram(const QString& letters)
    {
        // This holder is common to the nodes although it names node1. Its icon carries the letters
        // of its diagram, such as "hubabc", which shows from which one it came.
        QString items = uR"(<fxg type="IconPlaceholders" isCommon="true" animateId="icp100" belongTo="node1">
            <fxg type="Icons" name="hub%1"/></fxg>)"_s.arg(letters);
        for (int node = 1; node <= letters.size(); ++node) {
            items += uR"(<fxg type="IconPlaceholders" name="Circle" animateId="icp%1" belongTo="node%1" color="bgColor%1">
                <fxg type="Icons" name="%2"/></fxg>
                <text type="title" text="%2" animateId="tt%1" belongTo="node%1"/>)"_s.arg(node)
                         .arg(letters[node - 1]);
        }
        return parseXml(
            uR"(<diagramData diagramName="Row" diagramType="Linear" defaultNode="%1" node="%1"><metadata>%2</metadata></diagramData>)"_s.arg(
                nodeCountText(int(letters.size())), items));
    }

    static Xml item(const Xml& data, const QString& id) { return data.descendantWith(PROP_ANIMATE_ID, id); }
    // Looks at the texts directly under the metadata, so those inside holders are not among them.
    static QString titlesOf(const Xml& data) { return valuesOf(metadataOf(data).elements(u"text"_s), PROP_TEXT); }
    static QString iconsOf(const Xml& data) { return valuesOf(thoseWith(data.descendants(), PROP_TYPE, STR_ICONS), PROP_NAME); }
};

TEST_F(NodeEdits, ContentMakesRoomAndClosesUp)
{
    struct Case {
        Xml edited;
        QString titles;
    };
    // An added node goes behind as many nodes as the index says, so 0 puts it in front and 3 at
    // the end of three. For deletion the number is the node itself, so 1 drops a. The target lends
    // its items but none of its letters, and swapping a node with itself changes nothing.
    const Case cases[] = {
        { getDiagramDataOnAddPoint(diagram(u"abc"_s), diagram(u"WXYZ"_s), 0), u"- a b c"_s },
        { getDiagramDataOnAddPoint(diagram(u"abc"_s), diagram(u"WXYZ"_s), 2), u"a b - c"_s },
        { getDiagramDataOnAddPoint(diagram(u"abc"_s), diagram(u"WXYZ"_s), 3), u"a b c -"_s },
        { getDiagramDataOnDeletePoint(diagram(u"abc"_s), diagram(u"XY"_s), 1), u"b c"_s },
        { getDiagramDataOnDeletePoint(diagram(u"abc"_s), diagram(u"XY"_s), 2), u"a c"_s },
        { getDiagramDataOnSwapping(diagram(u"abc"_s), u"node1"_s, u"node3"_s), u"c b a"_s },
        { getDiagramDataOnSwapping(diagram(u"abc"_s), u"node2"_s, u"node2"_s), u"a b c"_s },
    };
    for (const Case& each : cases) {
        EXPECT_EQ(titlesOf(each.edited), each.titles);
        EXPECT_EQ(iconsOf(each.edited), u"hubabc "_s + each.titles); // what all nodes share stays
    }
}

TEST_F(NodeEdits, ANewNodeLooksLikeTheOthers)
{
    model().arrLoadedDiagramData.insert(u"Row"_s, xml(R"(<diagram supportedShapes="Circle,Square"/>)"));
    Xml data = diagram(u"ab"_s);
    // The chosen shape has to reach the new node and the others. The common holder has no name and
    // shows as a dash.
    metadataOf(data).setAttribute(PROP_SELECTED_SHAPE, u"Square"_s);
    metadataOf(data).setAttribute(u"bodyFontSize2"_s, 31.0);
    for (const QString& id : { u"icp1"_s, u"icp2"_s })
        updateDefaultHolderProperties(item(data, id), STR_MICRO_CHART);
    // The value has to differ from the 70 that the other chart starts with, to show which of the
    // two moved.
    item(data, u"ic2"_s).setAttribute(u"data"_s, 35.0);

    getDiagramDataOnAddPoint(data, diagram(u"XYZ"_s), 1);
    EXPECT_EQ(valuesOf(metadataOf(data).elements(u"fxg"_s), PROP_NAME), u"- Square Square Square"_s);
    const XmlList charts = data.descendants(u"mircochart"_s);
    // The new node comes between the two. It gets a chart without a value, and the 35 moves on
    // from ic2 to ic3.
    EXPECT_EQ(valuesOf(charts, u"data"_s), u"70 - 35"_s);
    EXPECT_EQ(valuesOf(charts, PROP_ANIMATE_ID), u"ic1 ic2 ic3"_s);
    // The moved chart takes id, colour and node of its new place along with its old value.
    EXPECT_EQ(charts.last().attribute(PROP_COLOR) + charts.last().attribute(PROP_BELONG_TO), u"color3node3"_s);
    EXPECT_EQ(metadataOf(data).attribute(u"bodyFontSize2"_s), u"31"_s);
}

TEST_F(NodeEdits, AnIconInPlaceOfAMicroChartTakesTheColourForHolders)
{
    const Xml data = xml(R"(<diagramData><metadata>
        <fxg type="IconPlaceholders" animateId="icp1" belongTo="node1" holdType="MicroChart"><fxg type="MicroChart" animateId="ic1"/></fxg>
    </metadata></diagramData>)");
    updateDefaultHolderProperties(item(data, u"icp1"_s), STR_ICON);
    // An icon that replaces a chart stands on its holder, and the flag has to say so even though
    // the item had none before.
    EXPECT_TRUE(item(data, u"icp1"_s).flag(PROP_ON_HOLDER));
}

TEST_F(NodeEdits, SwapsWhatHoldersHold)
{
    // Node 1 holds a picture and a number where node 2 holds a number and an icon, so both pairs
    // of holders have to change their kind of content.
    const Xml data = xml(R"(<diagramData><metadata>
        <fxg type="TextPlaceholders" animateId="tp1" belongTo="node1" holdType="Image" imagePath="a.png" imageClip="1,2,3,4"/>
        <fxg type="MultipleHolders" animateId="mh1" belongTo="node1"><text type="number" text="7" prefix="$" textHAlign="left"><text/></text></fxg>
        <text type="body" text="fixed" editable="false" animateId="bt1" belongTo="node1"/>
        <fxg type="TextPlaceholders" animateId="tp2" belongTo="node2" textHoldType="number" fontSize="9"><text type="number" text="12"/></fxg>
        <fxg type="MultipleHolders" animateId="mh2" belongTo="node2"><fxg type="Icons" name="Drop"/></fxg>
        <text type="body" text="loose" animateId="bt2" belongTo="node2"/>
    </metadata></diagramData>)");
    getDiagramDataOnSwapping(data, u"node1"_s, u"node2"_s);

    EXPECT_EQ(item(data, u"tp1"_s).attribute(PROP_HOLD_TYPE), STR_TEXT);
    // The two values are joined here: the id bt1_tp1, made for the new place, and the text 12.
    EXPECT_EQ(valuesOf(item(data, u"tp1"_s).elements(), PROP_ANIMATE_ID) + valuesOf(item(data, u"tp1"_s).elements(), PROP_TEXT), u"bt1_tp112"_s);
    EXPECT_EQ(item(data, u"tp2"_s).attribute(PROP_IMAGE_PATH) + item(data, u"tp2"_s).attribute(PROP_IMAGE_CLIP), u"a.png1,2,3,4"_s);
    // The number has left with the swap, so the holder of the picture may not keep a child.
    EXPECT_FALSE(item(data, u"tp2"_s).hasElements());
    const Xml icon = item(data, u"mh1"_s).elements().first();
    // The icon brings its type and name, while the alignment stays with the place. The empty third
    // part shows that the text 7 is gone.
    EXPECT_EQ(
        icon.attribute(PROP_TYPE) + icon.attribute(PROP_NAME) + icon.attribute(PROP_TEXT) + icon.attribute(PROP_TEXT_ALIGN), u"IconsDropleft"_s);
    EXPECT_FALSE(icon.hasElements());
    EXPECT_EQ(valuesOf(item(data, u"mh2"_s).elements(), PROP_PREFIX), u"$"_s);
    // The body of node 1 may not be edited, so the one of node 2 has nothing to change places with
    // and both stay.
    EXPECT_EQ(titlesOf(data), u"fixed loose"_s);
}

TEST_F(NodeEdits, ANumberTakesItsOwnSignsAlong)
{
    const Xml data = xml(R"(<diagramData><metadata>
        <text type="number" text="10" prefix="$" animateId="nt1" belongTo="node1"/>
        <text type="number" text="42" suffix="%" animateId="nt2" belongTo="node2"/>
    </metadata></diagramData>)");
    getDiagramDataOnSwapping(data, u"node1"_s, u"node2"_s);

    QStringList shown;
    for (const Xml& number : metadataOf(data).elements())
        shown.append(number.attribute(PROP_PREFIX) + number.attribute(PROP_TEXT) + number.attribute(PROP_SUFFIX));
    // If the signs stayed with their places, the first number would read "$42".
    EXPECT_EQ(shown.join(u' '), u"42% $10"_s);
}

TEST_F(NodeEdits, AMoodLeavesAloneWhatItDoesNotShow)
{
    const Xml base = xml(R"(<diagramData defaultNode="1 Node"><metadata>
        <text type="number" text="10" numberAnimation="Roll" allowNumberAnimation="false" animateId="nt1" belongTo="node1"/>
        <text type="body" text="Loud" allCaps="true" animateId="bt1" belongTo="node1"/>
        <text type="highlight" text="Look" highlighted="true" animateId="ht1" belongTo="node1"/>
    </metadata></diagramData>)");
    // The mood below has a title and an icon but no number, body or highlight. The whole metadata
    // is compared as a string, so even an added default would be noticed.
    const QString before = metadataOf(base).toString();
    updateMoodsData(diagram(u"X"_s), base);
    EXPECT_EQ(metadataOf(base).toString(), before);
}

TEST_F(NodeEdits, AMoodGivesBackItsEditsButNoForeignArrangement)
{
    Xml base = diagram(u"abc"_s);
    // The base is a circle while the mood is a row, so the mood's sub type may not be taken over.
    base.setAttribute(PROP_DIAGRAM_TYPE, STR_CIRCULAR);
    base.setAttribute(PROP_DIAGRAM_SUB_TYPE, STR_RING);
    base.setAttribute(PROP_DIAGRAM_ALIGNMENT, STR_CIRCULAR_ALIGN_2);
    item(base, u"tt1"_s).setAttribute(PROP_PRIMARY_TYPE, true);
    item(base, u"tt2"_s).setAttribute(PROP_SECONDARY_TYPE, true);
    Xml mood = diagram(u"XY"_s);
    mood.setAttribute(PROP_DIAGRAM_SUB_TYPE, STR_HORIZONTAL);
    mood.setAttribute(PROP_SECONDARY_TYPE, false);
    mood.setAttribute(PROP_IMAGEPLACEHOLDER, u"true_Left"_s);

    updateMoodsData(mood, base);
    // The mood has two nodes, and the third title of the base stays as it is.
    EXPECT_EQ(titlesOf(base), u"X Y c"_s);
    EXPECT_EQ(base.attribute(PROP_DIAGRAM_SUB_TYPE) + base.attribute(PROP_DIAGRAM_ALIGNMENT) + base.attribute(PROP_IMAGEPLACEHOLDER),
        u"RingCircularAlign2"_s);
    // The mood's secondaryType reaches the text that has this attribute, and the primary one keeps
    // its own.
    EXPECT_EQ(item(base, u"tt1"_s).attribute(PROP_PRIMARY_TYPE) + item(base, u"tt2"_s).attribute(PROP_SECONDARY_TYPE), u"truefalse"_s);

    // With the same type on both sides the arrangement does count. The sub type is taken over, and
    // the alignment, which the mood does not have, is removed.
    base.setAttribute(PROP_DIAGRAM_TYPE, STR_LINEAR);
    updateMoodsData(mood, base);
    EXPECT_EQ(base.attribute(PROP_DIAGRAM_SUB_TYPE) + base.attribute(PROP_DIAGRAM_ALIGNMENT), STR_HORIZONTAL);
}

} // namespace
} // namespace rillex::diagrams

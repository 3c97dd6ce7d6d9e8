/*
 * Builds diagram data from a small menu and a template and checks which items come out, in which
 * order and under which names. The helper generate() writes both into the shared model, loads the
 * diagram by its menu name and cuts it to the wanted number of nodes. Free diagrams skip the menu
 * and are generated straight from an XML entry. Expected values are often several attributes
 * joined into one string.
 */
#include "diagrams/data/generation.h"

#include "diagrams/catalogue/templates.h"
#include "diagrams/diagram_test.h"

namespace rillex::diagrams {
namespace {

using namespace DiagramUtils;

class Generation : public DiagramTest {
protected:
    // Five nodes, each with a connector that leads to it, a holder and two texts; and the optional items.
    static Xml generate(const QString& choices, const QString& nodeCount = u"3 Nodes"_s, const QString& type = STR_LINEAR)
    {
        QString items = uR"(<fxg type="ImagePlaceholder" name="customImage" animateId="image" belongTo="node1"/>
            <fxg type="Shapes" isCommon="true" animateId="hub" belongTo="node1"/>
            <fxg type="IconPlaceholders" name="Badge" additionalHolder="false" animateId="badge" belongTo="node1"/>)"_s;
        // The template has five nodes whatever count is asked for, so the generation has to leave
        // out the surplus.
        for (int node = 1; node <= 5; ++node) {
            items
                += uR"(<swf type="Swf" animateId="swf%1" belongTo="node%1"/><fxg type="IconPlaceholders" name="Disc" animateId="icp%1" belongTo="node%1"/>
                <text type="title" animateId="tt%1" belongTo="node%1"/>
                    <text type="body" secondaryType="true" animateId="bt%1" belongTo="node%1"/>)"_s.arg(node);
        }
        model().xmlLinearMetaDataList.standard = parseXml(uR"(<list><entry name="Row"><diagram primarySecondaryType="true">
                <nodes><metadata>%1</metadata></nodes></diagram></entry></list>)"_s.arg(items));
        // The choices go in as attributes of the menu's item, and metadataTypeName leads from
        // there to the template's entry of the same name.
        model().xmlDiagramMenu.standard
            = parseXml(uR"(<menu><group><sub><item name="Steps" metadataTypeName="Row" %1/></sub></group></menu>)"_s.arg(choices));
        // Each call brings other choices under the same name "Steps", so what was loaded before
        // has to be forgotten.
        model().arrLoadedDiagramData.clear();
        return getDiagramData(getXmlLoadedDiagramData(u"Steps"_s, type, u"Flow"_s, u"Diagrams"_s), nodeCount);
    }

    static XmlList itemsOf(const Xml& data, const QString& type) { return thoseWith(metadataOf(data).elements(), PROP_TYPE, type); }
};

TEST_F(Generation, StampsTheMenusChoicesOnTheItems)
{
    const Xml data
        = generate(uR"(nodeLayout="Icon_AlternativeOrder" selectedShape="Arrow" selectedIconPlaceHolder="Holder_Node" iconPlaceHolderSize="70"
        animateElementTypes="Join_wire_a,Overlay_rope" supportedAnimationList="Rise,Fade" secondaryType="false")"_s);
    // The part before the underscore is joined to the part after it, and the two variants then
    // take turns over the three nodes: 1, 2, 1.
    EXPECT_EQ(data.attribute(PROP_NODE_LAYOUT), u"IconAlternativeOrder1,IconAlternativeOrder2,IconAlternativeOrder1"_s);
    EXPECT_EQ(data.attribute(PROP_SELECTED_ANIMATION_STYLE), u"Rise"_s);
    EXPECT_EQ(data.attribute(PROP_CHART_TYPE) + data.attribute(PROP_W) + data.attribute(PROP_DIAGRAM_SUB_CATEGORY), u"nonDataChart1024Flow"_s);
    // The number of nodes takes the place of the underscore. The name chosen for icon holders also
    // wins over selectedShape.
    EXPECT_EQ(valuesOf(itemsOf(data, STR_ICONHOLDER), PROP_NAME), u"Holder3Node Holder3Node Holder3Node"_s);
    EXPECT_EQ(valuesOf(itemsOf(data, STR_ICONHOLDER), PROP_PLACEHOLDER_SIZE), u"70 70 70"_s);
    // The name is split at its first underscore only, so "Join_wire_a" gives the kind Join and the
    // name wire_a.
    EXPECT_EQ(valuesOf(itemsOf(data, STR_SWF), PROP_NAME), u"wire_a rope"_s);
    EXPECT_EQ(valuesOf(itemsOf(data, STR_SWF), PROP_ANIMATE_ELEMENT), u"Join Overlay"_s);
    // Three nodes in a row have two connectors. The one that leads to the first node has nowhere
    // to come from and is left out.
    EXPECT_EQ(valuesOf(itemsOf(data, STR_SWF), PROP_BELONG_TO), u"node2 node3"_s);
    // The template says true for the bodies, and the menu's choice overrules it.
    EXPECT_EQ(valuesOf(itemsOf(data, STR_BODY), PROP_SECONDARY_TYPE), u"false false false"_s);
}

TEST_F(Generation, KeepsTheItemsThatTheDesignAsksFor)
{
    struct Case {
        QString choices;
        QString type;
        QString ids;
    };
    // Two nodes are generated each time. A row loses swf1 unless its edges are asked for, while a
    // circle keeps it, since its connectors close the ring. The hub stays in a row by itself but
    // in a circle only with isCommon. A node order moves the hub along with node 1, to which it
    // belongs.
    const Case cases[] = {
        { {}, STR_LINEAR, u"hub icp1 swf2 icp2"_s },
        { uR"(AnimateElementEdges="Front")"_s, STR_LINEAR, u"hub swf1 icp1 swf2 icp2 swf3"_s },
        { uR"(diagramLayout="Pair" imagePlaceHolder="true_Left" additionalHolder="true_Divided")"_s, STR_LINEAR,
            u"image hub badge swf1 icp1 swf2 icp2"_s },
        { uR"(nodeOrder="2,x,4,1" diagramLayout="Pair")"_s, STR_LINEAR, u"swf2 icp2 swf3 hub swf1 icp1"_s },
        { {}, STR_CIRCULAR, u"swf1 icp1 swf2 icp2"_s },
        { uR"(isCommon="true")"_s, STR_CIRCULAR, u"hub swf1 icp1 swf2 icp2"_s },
    };
    for (const Case& each : cases) {
        Xml metadata = metadataOf(generate(each.choices, u"2 Nodes"_s, each.type));
        // The texts would only lengthen the expected lists.
        metadata.removeElements(u"text"_s);
        EXPECT_EQ(valuesOf(metadata.elements(), PROP_ANIMATE_ID), each.ids) << each.choices.toStdString();
        // Holds for the cases that keep swf3 as well, so that connector must not count as part of
        // a third node.
        EXPECT_TRUE(itemsOfNode(metadata, 3).isEmpty());
    }
    // A circle of one node yields no metadata at all.
    EXPECT_FALSE(metadataOf(generate({}, u"1 Node"_s, STR_CIRCULAR)));
}

TEST_F(Generation, NamesForEachNodeComeLastAndSpareWhatIsSwitchedOff)
{
    const Xml data = generate(uR"(selectedShape="Arrow" selectedIconPlaceHolder="Plain" selectedNodesIconPlaceHolder="Slice_NodeElement"
        selectedImagePlaceHolder="Photo" imagePlaceHolder="true_Left" additionalHolder="false_Divided")"_s,
        u"2 Nodes"_s);
    // The name for each node wins over the two others and gets the count and then the node's
    // number: Slice, 2, NodeElement, 1. The badge is switched off by "false_Divided" and keeps its
    // own name.
    EXPECT_EQ(valuesOf(itemsOf(data, STR_ICONHOLDER), PROP_NAME), u"Badge Slice2NodeElement1 Slice2NodeElement2"_s);
    // The image keeps its name too, although "Photo" was chosen.
    EXPECT_EQ(valuesOf(itemsOf(data, STR_IMAGEHOLDER), PROP_NAME), STR_CUSTOM_IMAGE);
}

TEST_F(Generation, LeavesTheTemplateWholeForTheNextDiagram)
{
    // Cuts the diagram to one node first. If that cut went into the loaded template, the next
    // lines would find too few texts.
    generate({}, u"1 Node"_s);
    const Xml kept = getXmlLoadedDiagramData(u"Steps"_s, STR_LINEAR, {}, u"Diagrams"_s);
    const Xml filled = getDefaultDiagramData(kept, u"Diagrams"_s, { u"a"_s, u"b"_s, u"c"_s, {}, u"too many"_s });
    EXPECT_EQ(filled.attribute(PROP_DEFAULT_NODE), u"2 Nodes"_s);
    // Two nodes with a title and a body each take four texts. The empty one shows as a dash, and
    // the fifth has no place and is dropped.
    EXPECT_EQ(valuesOf(metadataOf(filled).elements(u"text"_s), PROP_TEXT), u"a b c -"_s);
    EXPECT_FALSE(getXmlLoadedDiagramData(u"Unknown"_s, STR_LINEAR, {}, u"Diagrams"_s));
}

TEST_F(Generation, TakesAFreeDiagramFromItsEntry)
{
    const char* free
        = R"(<diagram uniqueStyleList="Night,Day"><n node="2 Nodes" width="800" height="400"><metadata><text/></metadata></n></diagram>)";
    const Xml data = getDiagramData(xml(free), u"2 Nodes"_s);
    // The height comes from the entry for two nodes, and the style is the first of the list.
    EXPECT_EQ(data.attribute(PROP_DIAGRAM_TYPE) + data.attribute(PROP_H) + data.attribute(PROP_DEFAULT_UNIQUE_STYLE), u"NonLinear400Night"_s);
    EXPECT_TRUE(metadataOf(data).hasElements());
    // There is no entry for three nodes, so the result is empty rather than a neighbouring entry.
    EXPECT_FALSE(getDiagramData(xml(free), u"3 Nodes"_s).hasElements());

    // The first device and the first orientation of the lists are taken and joined to the name:
    // Hero, Phone, Upright. The entry for Flat comes earlier in the XML and must not win by that.
    const Xml hero = getDiagramData(xml(R"(<diagram diagramName="Hero" supportedDevice="Phone,Tablet">
        <d diagramName="HeroPhone" supportedOrientation="Upright,Flat"><n node="1 Node">
            <o diagramName="HeroPhoneFlat" width="2"/>
            <o diagramName="HeroPhoneUpright" width="300" defaultStyle="Dark">
                <metadata><text type="highlight"/><text type="highlight" highlighted="false"/></metadata>
            </o>
        </n></d></diagram>)"),
        u"1 Node"_s);
    EXPECT_EQ(hero.attribute(PROP_SELECTED_DEVICE) + hero.attribute(PROP_SELECTED_ORIENTATION) + hero.attribute(PROP_W)
            + hero.attribute(PROP_DEFAULT_STYLE),
        u"PhoneUpright300Dark"_s);
    // A highlight without the attribute counts as highlighted, and an explicit false is kept.
    EXPECT_EQ(valuesOf(metadataOf(hero).elements(), PROP_HIGHLIGHTED), u"true false"_s);
}

} // namespace
} // namespace rillex::diagrams

/*
 * Tests how diagram content survives when its data is renewed, its design is changed or a
 * presentation's mood is applied. The fixture fills the model with a small catalogue, and
 * generated() cuts diagrams of a given node count from it. DefaultDiagramData and MoodsDiagramData
 * answer through an event that resultOf() collects, while DiagramNodeChange writes straight into
 * the fresh data. Xml values are handles on a shared tree: setting an attribute on an item changes
 * the diagram it was found in, even a const one.
 */
#include "diagrams/carry/default_diagram_data.h"
#include "diagrams/carry/diagram_node_change.h"
#include "diagrams/carry/moods_diagram_data.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/generation.h"
#include "diagrams/data/node_content.h"
#include "diagrams/diagram_test.h"
#include "presentation/model/jq_model.h"
#include "runtime/event/data_event.h"

namespace rillex::diagrams {
namespace {

Xml item(const Xml& data, const char* id)
{
    return data.descendantWith(PROP_ANIMATE_ID, QLatin1String(id));
}

QString summaryOf(const Xml& data)
{
    return data.attribute(PROP_DIAGRAM_NAME) + u", "_s + data.attribute(PROP_DEFAULT_NODE);
}

// A row, a row of arrows, a ring and two free designs; the template of one of these is missing.
class Carry : public DiagramTest {
protected:
    // Each of six nodes has an icon holder with an icon, a shape, a drawing, a title and a number,
    // their ids ending in the node's number. The designs differ in what the tests rely on: the row
    // limits neither nodes nor shapes, the arrows support 3 or 6 nodes and two shapes, and the
    // ring has no layout options. "Disc" can hold icons, pictures and charts, "Shut" none of them.
    // The layout orders "usual" and "shared" exist for rows and arrows, "own" for rows alone.
    Carry()
    {
        QString items;
        for (int node = 1; node <= 6; ++node) {
            items += uR"(<fxg type="IconPlaceholders" name="Disc" placeHolderSize="80" animateId="icp%1" belongTo="node%1" color="color%1">
                    <fxg type="Icons" name="Drop" animateId="ic%1" belongTo="node%1"/></fxg>
                <fxg type="Shapes" name="Plain" animateId="sh%1" belongTo="node%1"/>
                <swf type="Swf" name="own" animateId="swf%1" belongTo="node%1"/>
                <text type="title" text="Design's" animateId="tt%1" belongTo="node%1"/>
                <text type="number" text="10" prefix="$" animateId="nt%1" belongTo="node%1"/>)"_s.arg(node);
        }
        model().xmlLinearMetaDataList.standard
            = parseXml(u"<list><entry name='Items'><diagram><nodes><metadata>%1</metadata></nodes></diagram></entry></list>"_s.arg(items));
        model().xmlDiagramMenu.standard = xml(R"(<menu>
            <group name="Stack"><sub name="Horizontal"><item name="StackHorizontal1STModel" diagramType="Linear" metadataTypeName="Items"
                nodeLayoutOptions="rows" diagramSubType="Horizontal" defaultNode="3 Nodes" styleList="Solid,Outline,Glass" defaultStyle="Solid"/></sub></group>
            <group name="Flow"><sub name="Flows"><item name="Arrows" diagramType="Linear" metadataTypeName="Items" nodeLayoutOptions="arrows"
                diagramSubType="Vertical" defaultNode="3 Nodes" supportedNodes="3 Nodes,6 Nodes" supportedShapes="Arrow_Node,Leaf_Node" selectedShape="Arrow_Node"
                styleList="Solid,Outline,Glass" defaultStyle="Solid"/></sub></group>
            <group name="Network"><sub name="Rings"><item name="NetworkRing2NDModel" diagramType="Circular" metadataTypeName="Items"
                diagramSubType="Ring" diagramAlignment="CircularAlign2" defaultNode="5 Nodes"/>
                <item name="Free" path="/free.xml"/><item name="Unreadable" path="/missing.xml"/></sub></group></menu>)");
        model().xmlDefaultproperties.standard = xml(R"(<shapes><item name="Disc" holdIcon="true" holdImage="true" holdMicroChart="true"/>
            <item name="Shut"/></shapes>)");
        model().xmlDiagramSupportedShapeStyle.standard = xml(R"(<all><Leaf_Node Styles="Solid,Outline"/></all>)");
        model().xmlNodeLayout.standard = xml(R"(<layouts><group name="NodeAlignment">
            <options name="rows"><order name="usual" nodeItemOrder="1_a"/><order name="shared" nodeItemOrder="1_b"/><order name="own" nodeItemOrder="1_c"/></options>
            <options name="arrows"><order name="usual" nodeItemOrder="1_a"/><order name="shared" nodeItemOrder="1_b"/></options></group></layouts>)");
        write(u"free.xml"_s, R"(<diagram diagramName="Free" diagramType="NonLinear" defaultNode="2 Nodes" uniqueStyleList="Default,Own">
            <nodes node="2 Nodes" width="1024" height="576"><metadata><text type="title" animateId="tt1" belongTo="node1"/></metadata></nodes></diagram>)");
    }
    // The model is a single instance that outlives the test, so an organisation set here would
    // reach the next one.
    ~Carry() override { presentation::JQModel::instance().strCorporateId = QString(); }

    // At most six nodes can be had this way, as the catalogue describes no more.
    static Xml generated(const QString& name, int nodes, const QString& type = STR_LINEAR)
    {
        return DiagramUtils::getDiagramData(DiagramUtils::getXmlLoadedDiagramData(name, type, {}, u"Diagrams"_s), nodeCountText(nodes));
    }

    // Listens before starting, since the answer may come at once, and settles before returning,
    // since the listener writes into a local list. Exactly one answer is expected.
    Xml resultOf(EventDispatcher& source, const std::function<void()>& start)
    {
        XmlList results;
        source.addEventListener(EVENT_GET_DIAGRAM_DATA, [&](Event& event) { results.append(static_cast<DataEvent&>(event).data.toXml()); });
        start();
        settle();
        EXPECT_EQ(results.size(), 1);
        return results.value(0);
    }

    // Hands over the stored data itself, not a copy. Some tests rely on this: corrections to data
    // that is kept appear in the object they passed in.
    Xml upgraded(const Xml& stored, bool isCorporate = false)
    {
        const auto upgrade = make<DefaultDiagramData>();
        upgrade->oldDiagramData = stored;
        upgrade->hasCorporateAssets = isCorporate;
        return resultOf(*upgrade, [&] { upgrade->getDiagramData(); });
    }

    Xml inMood(const Xml& stored, const presentation::MoodsAssetPropertiesVO& settings, int slideIndex = 0)
    {
        const auto builder = make<MoodsDiagramData>();
        // A copy, because the tests apply several moods in turn to the same stored diagram and
        // expect each to start from it.
        builder->currentDiagramData = stored.copy();
        builder->data = settings;
        // Picks the entry for this slide from the comma-separated lists in the settings.
        builder->currentSlideIndex = slideIndex;
        return resultOf(*builder, [&] { builder->getMoodsDiagramData(); });
    }

    // Writes the old content into the fresh data in place and returns that same data. A caller who
    // needs the untouched design has to generate it again.
    static Xml carried(const Xml& old, const Xml& fresh, bool isShapeChange = false, bool isDataChange = false)
    {
        const auto change = make<DiagramNodeChange>();
        change->currentNodeXML = old;
        change->selectedNodeXML = fresh;
        change->changeNodeData(isShapeChange, isDataChange);
        return fresh;
    }

    const QString row = u"StackHorizontal1STModel"_s;
    const QString ring = u"NetworkRing2NDModel"_s;
};

// --- Stored data

TEST_F(Carry, StoredDataIsKeptOrMadeAfresh)
{
    const QString current = u"diagramCategory='Diagrams' defaultNode='4 Nodes' "_s;
    const QString arrows = current + u"diagramName='Arrows' diagramType='Linear' "_s;
    const QString kept = u"kept"_s;
    // Data is kept if its metadata type and layout options still match the catalogue, and is made
    // afresh if one has changed or is missing. Nine nodes shrink to the 6 that the arrows support.
    // In the oldest form the type holds the node count and the category leads to the design, with
    // the row for an unknown one; the row also replaces a design that is gone. A free design whose
    // template cannot be read leaves the data as it was.
    const std::pair<QString, QString> cases[] {
        { arrows + u"metadataTypeName='Items' nodeLayoutOptions='arrows'"_s, kept },
        { arrows + u"metadataTypeName='Items' nodeLayoutOptions='former'"_s, u"Arrows, 4 Nodes"_s },
        { arrows, u"Arrows, 4 Nodes"_s },
        { u"diagramName='Arrows' diagramType='Circular' defaultNode='9 Nodes'"_s, u"Arrows, 6 Nodes"_s },
        { u"diagramName='Team8THModel' diagramType='4 Nodes' diagramCategory='Team Name'"_s, ring + u", 4 Nodes"_s },
        { u"diagramName='Any' diagramType='1 Nodes' diagramCategory='Flow Loop'"_s, u"Arrows, 1 Node"_s },
        { u"diagramName='Any' diagramType='2 Nodes' diagramCategory='Unheard of'"_s, row + u", 2 Nodes"_s },
        { current + u"diagramName='Gone' diagramType='Linear'"_s, row + u", 4 Nodes"_s },
        { current + u"diagramName='Free' diagramType='NonLinear'"_s, u"Free, 2 Nodes"_s },
        { u"diagramName='Free' diagramType='NonLinear' defaultNode='2 Nodes'"_s, kept },
        { current + u"diagramName='Unreadable' diagramType='NonLinear'"_s, kept },
    };
    for (const auto& [attributes, expected] : cases) {
        const Xml stored = parseXml(u"<diagramData %1><metadata><text belongTo='node4'/></metadata></diagramData>"_s.arg(attributes));
        const Xml result = upgraded(stored);
        // Data that comes back equal counts as kept; otherwise its design and node count are
        // compared.
        EXPECT_EQ(result == stored ? kept : summaryOf(result), expected) << qPrintable(attributes);
    }

    Xml renamed = generated(row, 2);
    // A former layout name is replaced within data that is otherwise kept, so the stored object
    // itself shows the new name.
    renamed.setAttribute(PROP_NODE_LAYOUT, u"2XColumnsLayout"_s);
    EXPECT_EQ(upgraded(renamed), renamed);
    EXPECT_EQ(renamed.attribute(PROP_NODE_LAYOUT), u"NumbersLayoutOrder1"_s);
}

TEST_F(Carry, DataThatNamesOnlyItsDesignIsOfThatOnesCategory)
{
    EXPECT_EQ(upgraded(xml("<diagramData diagramName='Arrows' defaultNode='3 Nodes'/>")).attribute(PROP_DIAGRAM_CATEGORY), STR_CATEGORY_DIAGRAMS);
}

TEST_F(Carry, NoNodeIsCountedThatItsDesignCannotShow)
{
    model().xmlDiagramMenu.standard.descendantWith(PROP_NAME, u"Arrows"_s).setAttribute(PROP_DIAGRAM_LAYOUT, u"TwoColumns"_s);
    struct Case {
        QString name;
        int items;
        int counted;
        int shown;
    };
    // The count is limited by the items present and by the design: a row with 6 items counted as 7
    // shows 6, a row with 7 items keeps 7, and the arrows stop at 6 even with 7 items.
    for (const auto& [name, items, counted, shown] :
        { Case { row, 6, 7, 6 }, Case { row, 4, 4, 4 }, Case { row, 7, 7, 7 }, Case { u"Arrows"_s, 6, 7, 6 }, Case { u"Arrows"_s, 7, 7, 6 } }) {
        Xml stored = generated(name, std::min(items, 6));
        if (items == 7)
            metadataOf(stored).append(item(stored, "tt6").copy()).setAttribute(PROP_BELONG_TO, u"node7"_s);
        stored.setAttribute(PROP_DEFAULT_NODE, nodeCountText(counted));
        stored.setAttribute(PROP_ANIMATE_ELEMENT_EDGES, false);
        EXPECT_EQ(upgraded(stored), stored);
        EXPECT_EQ(stored.attribute(PROP_DEFAULT_NODE), nodeCountText(shown)) << qPrintable(name) << items;
    }

    // Its author has added one by hand to what had been edited.
    Xml edited = generated(row, 3);
    item(edited, "tt1").setAttribute(PROP_TEXT, u"Mine"_s);
    edited.setAttribute(PROP_DEFAULT_NODE, nodeCountText(4));
    metadataOf(edited).append(xml(R"(<text type="title" text="Added" animateId="tt4"/>)"));
    const Xml longer = upgraded(edited);
    EXPECT_EQ(longer.attribute(PROP_DEFAULT_NODE), u"4 Nodes"_s);
    EXPECT_EQ(item(longer, "tt1").attribute(PROP_TEXT) + item(longer, "tt4").attribute(PROP_TEXT), u"MineAdded");

    // Its author named the type too, but wrote only texts.
    const Xml written = xml(R"(<diagramData diagramName="NetworkRing2NDModel" diagramType="Circular" defaultNode="4 Nodes"><metadata>
        <text type="title" text="Mine" animateId="tt1"/></metadata></diagramData>)");
    const Xml fresh = upgraded(written);
    EXPECT_EQ(fresh.attribute(PROP_DEFAULT_NODE), u"4 Nodes"_s);
    EXPECT_EQ(item(fresh, "tt1").attribute(PROP_TEXT), u"Mine"_s);
}

TEST_F(Carry, AnOrganisationsDiagramStaysWhileItsCatalogueCannotBeHad)
{
    const Xml stored = xml(R"(<diagramData diagramName="Theirs" diagramType="Linear" diagramCategory="Diagrams" defaultNode="2 Nodes"/>)");
    // The design is not in the catalogue, and other data would get the row instead, as "Gone"
    // does. The corporate flag prevents that, so nothing of the organisation's diagram is lost.
    EXPECT_EQ(upgraded(stored, true), stored);

    model().xmlDiagramMenu.standard.descendantWith(PROP_NAME, row).setAttribute(PROP_HAS_CORPORATE_ASSET, true);
    // The row is now marked as corporate in the catalogue. The mark holds for organisation 7 and
    // is dropped for organisation 1.
    for (const QString& organisation : { u"1"_s, u"7"_s }) {
        presentation::JQModel::instance().strCorporateId = organisation;
        model().hasCorporateAsset = false;
        EXPECT_EQ(upgraded(generated(row, 2)).flag(PROP_HAS_CORPORATE_ASSET), organisation != u"1");
    }
}

TEST_F(Carry, AddedNumbersAreAnimatedAsTheirDiagramIs)
{
    Xml old = generated(row, 1);
    old.setAttribute(PROP_DIAGRAM_CATEGORY, STR_NUMBERS);
    old.descendant(u"metadata"_s).setAttribute(PROP_NUMBER_ANIMATION, true);
    // The first number has a choice of its own against the diagram's. The second node does not
    // exist in the old data and so has to take the diagram's setting.
    item(old, "nt1").setAttribute(PROP_ALLOW_NUMBER_ANIMATION, false);
    const Xml fresh = carried(old, generated(row, 2));
    EXPECT_TRUE(fresh.descendant(u"metadata"_s).flag(PROP_NUMBER_ANIMATION));
    EXPECT_FALSE(item(fresh, "nt1").flag(PROP_ALLOW_NUMBER_ANIMATION)); // its own choice holds
    EXPECT_TRUE(item(fresh, "nt2").flag(PROP_ALLOW_NUMBER_ANIMATION));
}

TEST_F(Carry, FreshDataHasTheStoredContent)
{
    // "Gone" is not in the catalogue, so this content moves into a fresh row of three nodes. The
    // holders cover three forms: an icon as a child, a picture named by a path on the holder
    // itself, and a chart whose child has an id that does not fit its node.
    const Xml fresh
        = upgraded(xml(R"(<diagramData diagramName="Gone" diagramType="Linear" defaultNode="3 Nodes" themeName="mine" aOrder="2"><metadata>
        <text type="title" text="Mine" animateId="tt1"/><text type="title" text="" animateId="tt2"/><text type="number" text="42" animateId="nt1"/>
        <fxg type="IconPlaceholders" animateId="icp1"><fxg type="Icons" name="Sun" animateId="ic1"/></fxg>
        <fxg type="ImagePlaceholder" imagePath="well.png" animateId="icp2"/>
        <fxg type="IconPlaceholders" holdType="MicroChart" animateId="icp3"><mircochart name="Microchart2" data="35" animateId="old"/></fxg>
    </metadata></diagramData>)"));
    EXPECT_EQ(fresh.attribute(PROP_THEME_NAME), u"mine"_s);
    EXPECT_EQ(fresh.integer(u"aOrder"_s), 2);
    // valuesOf() writes a dash for a value that is empty or missing. The stored empty title has to
    // stay empty and must not give way to the design's text.
    EXPECT_EQ(valuesOf({ item(fresh, "tt1"), item(fresh, "tt2"), item(fresh, "nt1") }, PROP_TEXT), u"Mine - 42"_s);
    // The catalogue's numbers have a "$" in front, but the stored number has none, and the fresh
    // ones must not bring it back.
    EXPECT_EQ(valuesOf({ item(fresh, "nt1"), item(fresh, "nt2") }, PROP_PREFIX), u"- -"_s);
    EXPECT_EQ(item(fresh, "ic1").attribute(PROP_NAME), u"Sun"_s);
    EXPECT_EQ(item(fresh, "icp2").attribute(PROP_IMAGE_PATH), u"well.png"_s);
    // A holder with a picture must not keep the icon that the design put into it.
    EXPECT_FALSE(item(fresh, "icp2").hasElements());
    EXPECT_EQ(item(fresh, "icp2").integer(PROP_PLACEHOLDER_SIZE), 80); // the design's, as no other was asked for
    // The chart is found through its holder, not through its own id "old", and is filed under the
    // id that the third node's content has in the design.
    EXPECT_EQ(item(fresh, "ic3").integer(u"data"_s), 35);
}

TEST_F(Carry, ATextKeepsItsSizeWhereItsDesignStays)
{
    const QString text = uR"(<metadata><fxg type="IconPlaceholders" holdType="Text" animateId="icp1">
        <text type="placeholderText" text="1908" fontSize="31" animateId="ic1"/></fxg></metadata>)"_s;
    // Both cases end as a fresh row, since the data lacks its metadata type. Its size of 31 was
    // chosen for the row and holds there; for the design that is gone it is dropped, and a missing
    // attribute reads as 0. The text itself is kept either way.
    for (const auto& [name, size] : { std::pair(row, 31), std::pair(u"Gone"_s, 0) }) {
        const Xml old = parseXml(uR"(<diagramData diagramName="%1" diagramType="Linear" defaultNode="3 Nodes">%2</diagramData>)"_s.arg(name, text));
        const Xml fresh = upgraded(old);
        EXPECT_EQ(item(fresh, "ic1").attribute(PROP_TEXT), u"1908"_s) << qPrintable(name);
        EXPECT_EQ(item(fresh, "ic1").integer(PROP_FONT_SIZE), size) << qPrintable(name);
    }
}

// --- Another design

TEST_F(Carry, ContentStaysWithItsNodesNumber)
{
    const Xml old = generated(row, 3);
    item(old, "nt1").setAttribute(PROP_TEXT, 42);
    item(old, "nt1").removeAttribute(PROP_PREFIX);
    item(old, "tt3").setAttribute(PROP_TEXT, u"Third"_s);
    item(old, "tt3").setAttribute(PROP_ALL_CAPS, true);
    metadataOf(old).setAttribute(PROP_TITLE_FONT_SIZE, 19);
    metadataOf(old).setAttribute(PROP_PLACEHOLDER_TEXT_FONT_SIZE, 12);
    for (const char* holder : { "icp1", "icp2", "icp3" })
        DiagramUtils::updateDefaultHolderProperties(item(old, holder), STR_MICRO_CHART);
    // Set after the loop, because until then "ic1" is the catalogue's icon and not a chart.
    item(old, "ic1").setAttribute(u"data"_s, 35);

    const Xml design = generated(u"Arrows"_s, 4);
    DiagramUtils::updateDefaultHolderProperties(item(design, "icp1"), STR_MICRO_CHART);
    // Gives the second node a shape that cannot hold a chart, while the first node's holder is
    // already one. The two show that a holder is changed as needed and left as an icon where the
    // shape forbids it.
    item(design, "icp2").setAttribute(PROP_NAME, u"Shut"_s);
    const Xml fresh = carried(old, design);
    // The removed prefix stays removed: the result is "42" and not "$42".
    EXPECT_EQ(item(fresh, "nt1").attribute(PROP_PREFIX) + item(fresh, "nt1").attribute(PROP_TEXT), u"42"_s);
    // The fourth node has no forerunner, so its title comes out as a dash instead of borrowing
    // another node's text.
    EXPECT_EQ(valuesOf({ item(fresh, "tt3"), item(fresh, "tt4") }, PROP_TEXT), u"Third -"_s);
    EXPECT_TRUE(item(fresh, "tt3").flag(PROP_ALL_CAPS));
    EXPECT_EQ(metadataOf(fresh).integer(PROP_TITLE_FONT_SIZE), 19);
    EXPECT_FALSE(metadataOf(fresh).hasAttribute(PROP_PLACEHOLDER_TEXT_FONT_SIZE)) << "which was made for the old shapes";
    EXPECT_EQ(item(fresh, "ic1").integer(u"data"_s), 35);
    // The second shape holds no chart; the fourth node is new, and holds what all others did.
    EXPECT_EQ(
        valuesOf(thoseWith(metadataOf(fresh).elements(), PROP_TYPE, STR_ICONHOLDER), PROP_HOLD_TYPE), u"MicroChart Icon MicroChart MicroChart"_s);
}

TEST_F(Carry, APictureHolderWithoutAForerunnerTakesWhatTheIconHolderHeld)
{
    const Xml old = generated(row, 2);
    item(old, "ic2").setAttribute(PROP_NAME, u"Sun"_s);
    // The old row has icon holders and no picture holders. The first picture holder's shape takes
    // no icon, so it stays an empty picture. The second takes the icon of its node, which the icon
    // holder beside it receives as well.
    const Xml fresh = carried(old, xml(R"(<diagramData defaultNode="2 Nodes"><metadata>
        <fxg type="ImagePlaceholder" name="Shut" animateId="imp1" belongTo="node1"/>
        <fxg type="ImagePlaceholder" name="Disc" animateId="imp2" belongTo="node2"/>
        <fxg type="IconPlaceholders" name="Disc" animateId="icp2" belongTo="node2"><fxg type="Icons" animateId="ic2"/></fxg></metadata></diagramData>)"));
    EXPECT_EQ(valuesOf(metadataOf(fresh).elements(), PROP_HOLD_TYPE), u"Image Icon Icon"_s);
    EXPECT_FALSE(item(fresh, "imp1").hasAttribute(PROP_IMAGE_PATH));
    const XmlList icons = thoseWith(metadataOf(fresh).descendants(), PROP_TYPE, STR_ICONS);
    EXPECT_EQ(valuesOf(icons, PROP_NAME), u"Sun Sun"_s);
    // The icon appears twice and must be two elements with keys of their own, or they could not be
    // told apart.
    EXPECT_NE(elementKeyOf(icons.first()), elementKeyOf(icons.last()));
}

TEST_F(Carry, AnArrangementIsCarriedOnlyWhereTheDesignHasALayoutForIt)
{
    // Subtype, alignment and item order in one line, with a dash for each that is missing.
    const auto arrangementOf = [](const Xml& data) {
        return valuesOf({ data }, PROP_DIAGRAM_SUB_TYPE) + u' ' + valuesOf({ data }, PROP_DIAGRAM_ALIGNMENT) + u' '
            + valuesOf({ data }, PROP_NODE_ITEM_ORDER);
    };
    Xml old = generated(row, 3);
    old.setAttribute(PROP_NODE_ITEM_ORDER, u"shared"_s);
    // Rows and arrows both know the order "shared", so it goes along with the old subtype. A mere
    // change of data leaves the design's own "Vertical", and the ring, which has no layout
    // options, keeps its arrangement whole.
    EXPECT_EQ(arrangementOf(carried(old, generated(u"Arrows"_s, 3))), u"Horizontal - shared"_s);
    EXPECT_EQ(arrangementOf(carried(old, generated(u"Arrows"_s, 3), false, true)), u"Vertical - -"_s);
    EXPECT_EQ(arrangementOf(carried(old, generated(ring, 3, STR_CIRCULAR))), u"Ring CircularAlign2 -"_s);
    item(old, "swf2").setAttribute(PROP_NAME, u"arrow"_s);
    const XmlList connectors { item(carried(old, generated(u"Arrows"_s, 3)), "swf2"), item(carried(old, generated(ring, 3, STR_CIRCULAR)), "swf2") };
    // Connectors follow the same rule: the arrows take over the renamed drawing, the ring keeps
    // its own.
    EXPECT_EQ(valuesOf(connectors, PROP_NAME), u"arrow own"_s);
    item(old, "icp2").setAttribute(PROP_PLACEHOLDER_SIZE, 95);
    // The old diagram's template is made the current one before the sizes are carried. The 95 then
    // reaches the arrows, while the ring stays at the catalogue's 80.
    model().xmlDiagrmData = DiagramUtils::templateOf(old);
    const XmlList holders { item(carried(old, generated(u"Arrows"_s, 3)), "icp2"), item(carried(old, generated(ring, 3, STR_CIRCULAR)), "icp2") };
    EXPECT_EQ(valuesOf(holders, PROP_PLACEHOLDER_SIZE), u"95 80"_s);
    // The arrows have no order of this name, so it is dropped. The subtype is still carried, as
    // the two are decided separately.
    old.setAttribute(PROP_NODE_ITEM_ORDER, u"own"_s);
    EXPECT_EQ(arrangementOf(carried(old, generated(u"Arrows"_s, 3))), u"Horizontal - -"_s);
}

TEST_F(Carry, TheSelectedShapeIsKeptOnlyWhenAskedFor)
{
    const auto withShape = [](const QString& shape) {
        return parseXml(uR"(<diagramData defaultNode="1 Node"><metadata selectedShape="%1">
            <fxg type="Shapes" name="%1" animateId="sh1" belongTo="node1"/></metadata></diagramData>)"_s.arg(shape));
    };
    const auto shapeAfter = [&](const QString& old, bool isShapeChange, bool isDataChange) {
        return item(carried(withShape(old), withShape(u"Disc"_s), isShapeChange, isDataChange), "sh1").attribute(PROP_NAME);
    };
    // The model's current template offers Disc and Star. With a change of shape the old one is
    // kept even if it is not offered, as Moon shows; with a change of data it has to be among
    // them, so Star stays and Moon gives way to Disc. Without either flag the fresh design's shape
    // wins.
    model().xmlDiagrmData = xml(R"(<template supportedShapes="Disc,Star"/>)");
    EXPECT_EQ(shapeAfter(u"Star"_s, false, false), u"Disc"_s);
    EXPECT_EQ(shapeAfter(u"Moon"_s, true, false), u"Moon"_s);
    EXPECT_EQ(shapeAfter(u"Star"_s, false, true), u"Star"_s);
    EXPECT_EQ(shapeAfter(u"Moon"_s, false, true), u"Disc"_s);
}

// --- Moods

TEST_F(Carry, AMoodsDesignHasTheStoredNodesWhereItOffersThem)
{
    // The arrows support 3 or 6 nodes. Two are not offered and become the default of 3, while 6
    // shows that the stored count wins over that default.
    for (const int nodes : { 2, 3, 6 }) {
        const Xml shown = inMood(generated(ring, nodes, STR_CIRCULAR), { .assetName = u"Arrows"_s });
        EXPECT_EQ(summaryOf(shown), u"Arrows, "_s + (nodes == 2 ? u"3 Nodes"_s : nodeCountText(nodes)));
    }
}

TEST_F(Carry, AMoodsDesignHasItsOwnNodeCountElseAndOneThatCannotBeHadChangesNothing)
{
    const Xml stored = generated(row, 4);
    item(stored, "tt1").setAttribute(PROP_TEXT, u"Mine"_s);
    // One result for each slide. The ring lists no supported nodes, so its own 5 replaces the
    // stored 4, and the free design brings its 2. The last three slides meet a template that
    // cannot be read, a name that is not in the catalogue and the end of the list; each leaves the
    // stored diagram as it was.
    const QStringList expected { ring + u", 5 Nodes"_s, u"Free, 2 Nodes"_s, summaryOf(stored), summaryOf(stored), summaryOf(stored) };
    for (int slide = 0; slide < expected.size(); ++slide) {
        const Xml shown = inMood(stored, { .assetName = ring + u",Free,Unreadable,Unlisted"_s }, slide);
        EXPECT_EQ(summaryOf(shown), expected[slide]);
        // Only the first line of the title is compared, so further lines after it do not matter.
        // The edited text has to survive a change of design as well as a failed one.
        EXPECT_EQ(item(shown, "tt1").attribute(PROP_TEXT).section(u'\n', 0, 0), u"Mine"_s);
    }
    EXPECT_TRUE(logged.contains(u"Moods Asset Missing Unlisted"_s));
}

TEST_F(Carry, AMoodWithoutADesignChangesWhatTheDesignOffers)
{
    const Xml stored = generated(u"Arrows"_s, 4);
    metadataOf(stored).setAttribute(PROP_SELECTED_SHAPE, u"Arrow_Node"_s);
    item(stored, "sh2").setAttribute(PROP_NAME, u"Arrow4Node"_s);
    item(stored, "sh2").setAttribute(PROP_IMAGE_CLIP, u"0,-16,2,2"_s);
    // An empty entry, or a list too short for the slide, changes nothing. "x" is not a shape that
    // the arrows support and is passed over too.
    const presentation::MoodsAssetPropertiesVO mood {
        .animationName = u",Rise"_s, .numberAnimationType = u",Roll"_s, .shapeName = u"x,Leaf_Node,,Leaf_Node"_s, .shapeStyles = u",Outline,,Glass"_s
    };
    // The shape's name keeps the node count inside it, so Arrow4Node becomes Leaf4Node. On the
    // last slide the shape changes but the style stays Solid: the design offers Glass, yet the
    // leaf's own list has just Solid and Outline.
    const QStringList expected { u"Arrow4Node Solid - -"_s, u"Leaf4Node Outline Rise Roll"_s, u"Arrow4Node Solid - -"_s, u"Leaf4Node Solid - -"_s };
    for (int slide = 0; slide < expected.size(); ++slide) {
        const Xml shown = inMood(stored, mood, slide);
        const QStringList found { item(shown, "sh2").attribute(PROP_NAME), shown.attribute(PROP_DEFAULT_STYLE),
            valuesOf({ shown }, PROP_SELECTED_ANIMATION_STYLE), valuesOf({ item(shown, "nt3") }, PROP_NUMBER_ANIMATION) };
        EXPECT_EQ(found.join(u' '), expected[slide]);
        // The crop was set for the arrow and goes when the leaf replaces it; where the shape
        // stays, it stays too.
        EXPECT_EQ(item(shown, "sh2").hasAttribute(PROP_IMAGE_CLIP), found[0] == u"Arrow4Node") << "a crop fits one shape";
    }
}

} // namespace
} // namespace rillex::diagrams

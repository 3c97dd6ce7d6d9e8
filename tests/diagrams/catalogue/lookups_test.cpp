/*
 * Checks the lookups in the catalogue against short XML lists written into the shared model. Each
 * test puts in the lists that its lookup reads, calls the functions and compares names or
 * attributes. The order of the steps matters, because some lookups write the choice they made into
 * the diagram's data, and later ones read it from there.
 */
#include "diagrams/catalogue/animations.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/option_lists.h"
#include "diagrams/catalogue/styles.h"
#include "diagrams/diagram_engine.h"
#include "diagrams/diagram_test.h"

namespace rillex::diagrams {
namespace {

using namespace DiagramUtils;
using namespace DiagramPropertyUtils;
using Lookups = DiagramTest;

TEST_F(Lookups, SearchTheMenusOfTheCategory)
{
    model().xmlCoverPagesMenu.standard = xml(R"(<menu><g name="Covers"><s name="Bare"/><s name="Plain">
        <item name="Wave" displayName="A Wave"/><folder><item name="Deep" displayName="Too deep"/></folder></s></g></menu>)");
    // The category asked for is a different one from the menu that holds the item, and the name is
    // still found. With Quotes it is not.
    EXPECT_EQ(getDiagramDisplayName(u"Wave"_s, STR_CATEGORY_DIAGRAMS), u"A Wave"_s); // it has moved
    EXPECT_FALSE(getDiagramItemXml(u"Wave"_s, STR_CATEGORY_DIAGRAMS));
    EXPECT_EQ(getDiagramDisplayName(u"Wave"_s, STR_CATEGORY_QUOTES), QString());
    // Deep lies one folder further down than Wave: its item is found, but not its display name.
    EXPECT_TRUE(getDiagramItemXml(u"Deep"_s, {}));
    EXPECT_EQ(getDiagramDisplayName(u"Deep"_s, {}), QString());
    // The sum holds "Covers" once, so one of the groups gives the name and the other gives
    // nothing.
    EXPECT_EQ(getDiagramAssetName(u"Plain"_s, {}) + getDiagramAssetName(u"Bare"_s, {}), u"Covers"_s);
    const DiagramEngine engine;
    EXPECT_EQ(engine.category(parseXml(u"<diagramData diagramName='Wave'/>"_s)), STR_CATEGORY_COVER_PAGES);
    // A category that is stored in the data wins over the menu in which the design is found.
    EXPECT_EQ(engine.category(parseXml(u"<diagramData diagramName='Wave' diagramCategory='Quotes'/>"_s)), STR_CATEGORY_QUOTES);
    // Set last, as the standard item found above is no longer found from here on.
    model().hasCorporateAsset = true;
    EXPECT_FALSE(getDiagramItemXml(u"Wave"_s, {}));
}

TEST_F(Lookups, AnAnimationStyleMustSuitTheSubType)
{
    model().xmlLinearAnimationList.standard = xml(R"(<list>
        <LinearAnimationList><a name="Slide" supportedType="Horizontal"/><a name="Spin" supportedType="Ring,Hub"/><a name="Fade"/></LinearAnimationList>
        <AnimationPath><AnimationMotion><AnimationPath path="a/b/in.xml" oneAtTimepath="a/b/one.xml"/></AnimationMotion></AnimationPath></list>)");
    model().xmlLinearAnimationList.corporate = xml(R"(<list><LinearAnimationList><a name="Ours"/></LinearAnimationList>
        <AnimationPath><AnimationPath path="own/b/in.xml" oneAtTimepath="own/b/one.xml"/></AnimationPath></list>)");
    // Spin suits a Hub and stays. Slide suits only Horizontal, so a Hub gets Spin, the first that
    // does suit it, and a Flare gets Fade from the offered list. Fade names no types and stays
    // even if it isn't offered. With nothing asked and nothing offered, the first of the list is
    // taken. The style replaces the folder before the file name: a/b/in.xml becomes a/Spin/in.xml.
    const std::array<QString, 4> cases[] = {
                                             // asked, sub type, offered, folder
        { u"Spin"_s, STR_HUB, {}, u"a/Spin"_s },
        { u"Fade"_s, STR_HUB, u"Spin"_s, u"a/Fade"_s },
        { u"Slide"_s, STR_HUB, {}, u"a/Spin"_s },
        { u"Slide"_s, STR_FLARE, u"Fade,Spin"_s, u"a/Fade"_s },
        { QString(), STR_FLARE, {}, u"a/Slide"_s },
        { u"Ours"_s, STR_HUB, {}, u"own/Ours"_s },
    };
    for (const auto& [asked, subType, offered, folder] : cases) {
        // The data below names no diagram, so the template goes under the default key.
        model().arrLoadedDiagramData.insert({}, parseXml(uR"(<t supportedAnimationList="%1"/>)"_s.arg(offered)));
        const Xml data = parseXml(uR"(<d diagramType="Circular" diagramSubType="%1" selectedAnimationStyle="%2"/>)"_s.arg(subType, asked));
        const Xml path = getXmlLoadedDiagramAnimation(data).descendant(u"AnimationPath"_s);
        EXPECT_EQ(path.attribute(PROP_PATH), folder + u"/in.xml"_s);
        EXPECT_EQ(path.attribute(u"oneAtTimepath"_s), folder + u"/one.xml"_s);
    }
}

TEST_F(Lookups, AnItemWithoutAMotionTakesThatOfItsKind)
{
    Xml motions = xml(R"(<motions><m animateId="tt1"/></motions>)"); // an empty entry doesn't count
    for (const char* id : { "icp1", "icp100", "tp2", "bt1", "bt3", "sbt2", "sbt", "nt3" })
        motions.append(parseXml(uR"(<m animateId="%1"><Motion/></m>)"_s.arg(QLatin1String(id))));
    // An entry with the same id and a motion comes first, as for nt3. Otherwise another prefix is
    // tried: tt1 leads to bt1, and st2 to sbt2. For st9 there is no sbt9, so the unnumbered sbt
    // serves. A shape sh1 gets icp1 and not icp100, though both begin alike. A highlight finds
    // nothing, which gives an empty id.
    const std::array<QString, 3> cases[] = {
        { STR_NUMBER, u"nt3"_s, u"nt3"_s },
        { STR_TITLE, u"tt1"_s, u"bt1"_s },
        { STR_SUB_TITLE, u"st2"_s, u"sbt2"_s },
        { STR_SUB_TITLE, u"st9"_s, u"sbt"_s },
        { STR_SHAPE, u"sh1"_s, u"icp1"_s },
        { STR_GRID, u"grd1"_s, u"icp1"_s },
        { STR_IMAGEHOLDER, u"impa1"_s, u"icp100"_s },
        { STR_ICONHOLDER, u"icp2"_s, u"tp2"_s },
        { STR_ICONS, u"ic3"_s, u"bt3"_s },
        { STR_HIGHLIGHT, u"ht1"_s, {} },
    };
    for (const auto& [type, id, found] : cases)
        EXPECT_EQ(getXmlFXGMotion(motions, type, id).attribute(PROP_ANIMATE_ID), found) << id.toStdString();
}

TEST_F(Lookups, TellDiagramsThatTakeTheWholeSlide)
{
    // Quotes counts as a category but not as a sub category, where Hero Text does. A unique style
    // counts unless it is "Default", and animated edges unless they are "false".
    const std::pair<const char*, bool> cases[] = {
        { R"(<d diagramCategory="Quotes"/>)", true },
        { R"(<d diagramSubCategory="Quotes"/>)", false },
        { R"(<d diagramSubCategory="Hero Text"/>)", true },
        { R"(<d defaultUniqueStyle="Default"/>)", false },
        { R"(<d defaultUniqueStyle="Night"/>)", true },
        { R"(<d animateElement="true" AnimateElementEdges="Back"/>)", true },
        { R"(<d animateElement="true" AnimateElementEdges="false"/>)", false },
    };
    for (const auto& [data, isUnique] : cases)
        EXPECT_EQ(isUniqueStyle(xml(data)), isUnique) << data;
}

TEST_F(Lookups, OfferWhatGoesWithTheChoicesMade)
{
    Xml data = xml(R"(<d diagramName="Row" diagramType="Linear" diagramSubType="DiagonalTopToBottom" nodeLayoutOptions="G"><metadata/></d>)");
    // Nothing is offered before the template is loaded.
    EXPECT_TRUE(getDiagramAlignments(data).isEmpty());
    model().arrLoadedDiagramData.insert(
        u"Row"_s, xml(R"(<t supportedShapes="Circle,Empty" styleList="Solid,Glass,Outline" uniqueStyleList="Night,Glass"/>)"));
    model().xmlDiagramSupportedShapeStyle.standard = xml(R"(<shapes><Circle Styles="Outline,GlassDark,Solid"/></shapes>)");
    model().xmlNodeLayout.standard = xml(R"(<l><e name="NodeAlignment"><g name="G">
        <o name="A" nodeItemOrder="1_a,2_primary,3_secondary"/><o name="B" nodeItemOrder="2_primary,1_a,3_secondary"/>
        <o name="C" nodeItemOrder="3_secondary,1_a,2_primary"/></g></e></l>)");

    EXPECT_EQ(getDiagramSupportedLayouts(data).join(u' '), u"G_A_Vertical G_B_Vertical G_C_Vertical"_s);
    // The lookup has written the first order into the data, which had none.
    EXPECT_EQ(data.attribute(PROP_NODE_ITEM_ORDER), u"A"_s);
    data.setAttribute(PROP_SECONDARY_TYPE, false);
    data.setAttribute(PROP_NODE_ITEM_ORDER, u"C"_s);
    // Without the secondary text A and C both read "a, primary". C is the chosen one, so A is
    // dropped as its duplicate and B stays.
    EXPECT_EQ(getDiagramSupportedLayouts(data).join(u' '), u"G_B_Vertical_Primary G_C_Vertical_Primary"_s);

    // Must run before the styles are asked for, since it fills in the shape that they depend on.
    EXPECT_EQ(getDiagramSupportedShapes(data).join(u' '), u"Circle Empty"_s);
    // Glass is missing because the shape lists only GlassDark: whole names are compared, and the
    // template's order is kept.
    EXPECT_EQ(getDiagramSupportedStyles(data).join(u' '), u"Solid Outline"_s); // of the shape that was just filled in
    EXPECT_EQ(getDiagramUniqueStyles(data).join(u' '), u"Night"_s);
    EXPECT_EQ(getDiagramAlignments(data).size(), 12);
    data.setAttribute(PROP_ADDITIONAL_HOLDER, u"true_Divided"_s);
    // A divided additional holder rules out overlapping.
    EXPECT_TRUE(getDiagramAlignments(data).filter(STR_OVERLAPPING).isEmpty());
    data.setAttribute(PROP_DIAGRAM_ALIGNMENT, STR_OVERLAPPING);
    // Overlapping in turn rules out the empty shape.
    EXPECT_EQ(getDiagramSupportedShapes(data).join(u' '), u"Circle"_s);
}

} // namespace
} // namespace rillex::diagrams

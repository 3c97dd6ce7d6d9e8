/*
 * Tests of the settings that come from a diagram's attributes, its items, its template and the
 * catalogues: which layout is chosen, which item order applies, how much of the box is used and
 * whether a row has to run down instead. Nearly all build a LaidOut from a sketch and ask its
 * layout; the shares of holders and texts are asked of a layout made from bare counts. The last
 * test feeds in extreme values and checks that what the layout writes back stays finite.
 */
#include "diagrams/data/items.h"
#include "diagrams/layouts/circular/diagram_circular_layout.h"
#include "diagrams/layouts/grid/diagram_grid_layout.h"
#include "diagrams/layouts/linear/default_diagram_layout.h"
#include "diagrams/layouts/linear/diagram_alternative_layout.h"
#include "diagrams/layouts/linear/diagram_distribute_layout.h"
#include "diagrams/model/diagram_data_model.h"
#include "laid_out.h"
#include "printers.h"

namespace rillex::diagrams {
namespace {

// Returned by value, because the layout goes away with the temporary.
LayoutSettings settingsOf(const Sketch& sketch)
{
    return LaidOut(sketch).layout->settings();
}

template <typename Layout>
bool chooses(const Sketch& sketch)
{
    return as<Layout>(LaidOut(sketch).layout.get()) != nullptr;
}

TEST(LayoutSettings, ChooseTheLayout)
{
    // The catalogue has a distributing order for the first two, but the diagram does not get it:
    // once its options are empty, once it names an order that is not there.
    EXPECT_TRUE(chooses<DefaultDiagramLayout>({ .diagram = "nodeLayoutOptions=''", .order = "a_distribute" }));
    EXPECT_TRUE(chooses<DefaultDiagramLayout>({ .diagram = "nodeItemOrder='unknown'", .order = "a_distribute" }));
    EXPECT_TRUE(chooses<DiagramDistributeLayout>({ .order = "a_distribute" }));
    // With both words in one order, the alternating layout wins over the distributing one.
    EXPECT_TRUE(chooses<DiagramAlternativeLayout>({ .order = "a_distribute,b_alternative" }));
    // A diagramLayout leads to the grid even if the order asks to alternate, and the circular type
    // goes before the diagramLayout.
    EXPECT_TRUE(chooses<DiagramGridLayout>({ .diagram = "diagramLayout='matrix'", .order = "a_alternative" }));
    EXPECT_TRUE(chooses<DiagramCircularLayout>({ .diagram = "diagramType='Circular' diagramLayout='matrix'" }));
}

TEST(LayoutSettings, TakeTheChosenItemOrder)
{
    const std::string orders = "<group name='NodeAlignment'><options name='cards'><order name='up' nodeItemOrder='a,t'/>"
                               "<order name='down' nodeItemOrder='t,a' alternativeNodeItemOrder='t,a;a,t'/></options></group>";
    // These options are found by their name 'cards', beside those that fillModel adds under the
    // name 'all'.
    const auto orderOf = [&](const std::string& choice) {
        return settingsOf({ .diagram = "nodeLayoutOptions='cards' " + choice, .nodeLayouts = orders }).diagramNodeOrder;
    };
    // Without a choice the first order counts. A named one brings its own list, or its alternative
    // list if that is asked for. For a grid the name itself is kept, since nodeItemOrder names
    // node layouts there.
    EXPECT_EQ(orderOf(""), u"a,t"_s);
    EXPECT_EQ(orderOf("nodeItemOrder='down'"), u"t,a"_s);
    EXPECT_EQ(orderOf("nodeItemOrder='down' alternativeNodeItemOrder='true'"), u"t,a;a,t"_s);
    EXPECT_EQ(orderOf("nodeItemOrder='down' diagramLayout='matrix'"), u"down"_s);
}

TEST(LayoutSettings, AllowConnectorsWhereTheyHaveRoom)
{
    const auto connects = [](const std::string& diagram, int nodes) {
        return settingsOf({ .diagram = "animateElement='true' " + diagram, .nodes = nodes }).isAnimateElement;
    };
    EXPECT_TRUE(connects("", 2));
    // A linear diagram needs a second node to connect to and no overlap between the nodes; the
    // circular one below keeps its connectors with a single node and Overlapping.
    EXPECT_FALSE(connects("", 1));
    EXPECT_FALSE(connects("diagramAlignment='Overlapping'", 2));
    EXPECT_FALSE(connects("diagramType=''", 2));
    EXPECT_TRUE(connects("diagramType='Circular' diagramAlignment='Overlapping'", 1));
    // The setting is true even for the value 'false'. That the clips at the edges then stay hidden
    // is checked with the linear connectors.
    EXPECT_TRUE(settingsOf({ .diagram = "animateElement='true' AnimateElementEdges='false'" }).isAnimateElementEdges);
}

TEST(LayoutSettings, CountTheItemsOfTheFirstNode)
{
    // Node 1 has nine of these ten items, because z belongs to node 2. Five of the nine count as
    // items, and two count as texts.
    const LayoutSettings settings = settingsOf({ .diagram = "additionalHolder='true'",
        .items = "<fxg id='a'/><fxg id='b' nodeItemId='a' additionalHolder='true'/><text id='n' type='number'/><text id='t'/>"
                 "<fxg id='h' type='TextPlaceholders' primaryType='true'/><text id='u' secondaryType='false'/><swf id='s'/>"
                 "<text id='c' type='highlight'/><fxg id='p' name='customImage'/><fxg id='z' nodes='2'/>",
        .design = "supportedAdditionalHolder='Overlap,Divided'" });
    EXPECT_EQ(settings.noOfItems, 5);
    EXPECT_EQ(settings.noOfTextItems, 2);
    // The additional holder b carries the nodeItemId of the shape a, and that shared id is what
    // the setting holds.
    EXPECT_EQ(settings.additionalItemID, u"a"_s);
    // The diagram asks for an additional holder without naming a kind, so the first kind that the
    // template supports is taken.
    EXPECT_EQ(settings.additionalHolderType, STR_OVERLAP);
}

TEST(LayoutSettings, ShrinkTheBoxToTheGraphicArea)
{
    const auto boxOf = [](int nodes) {
        // The area lists a pair of percentages for one node, then for two. Two nodes get 60,50 of
        // 1000 by 600, less one: 599 by 299. The graphic width stays that of the whole box.
        const LayoutSettings settings = settingsOf({ .diagram = "diagramName='Steps' diagramSubType='Horizontal'",
            .nodes = nodes,
            .design = "graphicArea='true'",
            .cells = "<areas name='LinearGraphicArea'><design name='Steps'><type name='Horizontal' area='40,90;60,50'/></design></areas>",
            .box = { 999, 599 } });
        EXPECT_EQ(settings.graphicWidth, 999);
        return QSizeF(settings.width, settings.height);
    };
    EXPECT_EQ(boxOf(2), QSizeF(599, 299));
    EXPECT_EQ(boxOf(3), QSizeF(999, 599)); // no share is named for it
}

// As beside a title
TEST(LayoutSettings, RunDownWhereTheyLackTheWidth)
{
    struct Case {
        std::string diagram;
        int nodes;
        QSizeF box;
        QString subType, alignment;
        double width; // of the nodes
    };
    // A fan runs down by a change of its alignment and keeps its subtype, whereas a row changes
    // the subtype itself.
    const std::string fan = "diagramType='Circular' diagramSubType='Flare' diagramAlignment='Horizontal'";
    const std::string row = "diagramName='Steps' diagramSubType='Horizontal'";
    // Six nodes turn in a width of 540; two nodes do not, nor does the fan in 900. Two nodes have
    // a share of 40 per cent: of 1000 that is 400, less one 399. In the narrow box the share would
    // come to about 216, but 419 is expected, so a row gets more than its share there.
    for (const Case& each : { Case { fan, 6, { 540, 610 }, STR_FLARE, STR_VERTICAL, 540 }, { fan, 6, { 900, 500 }, STR_FLARE, STR_HORIZONTAL, 900 },
             { row, 6, { 540, 610 }, STR_VERTICAL, {}, 540 }, { row, 2, { 540, 610 }, STR_HORIZONTAL, {}, 419 },
             { row, 2, { 999, 500 }, STR_HORIZONTAL, {}, 399 } }) {
        const LayoutSettings settings = settingsOf({ .diagram = each.diagram,
            .nodes = each.nodes,
            .items = "<fxg id='a'/><text id='t'/>",
            .design = "graphicArea='true'",
            .cells = "<areas name='LinearGraphicArea'><design name='Steps'><type name='Horizontal' area='20,90;40,90'/></design></areas>",
            .box = each.box });
        SCOPED_TRACE(each.diagram + " in " + std::to_string(each.box.width()));
        EXPECT_EQ(settings.diagramSubType, each.subType);
        EXPECT_EQ(settings.diagramAlignment, each.alignment);
        EXPECT_EQ(settings.width, each.width);
    }
}

TEST(LayoutSettings, RunDownWhereWordsWouldBeHardToReadInARow)
{
    const auto settingsFor = [](const std::string& word, const std::string& order) {
        return settingsOf({ .diagram = "diagramSubType='Horizontal'",
            .nodes = 3,
            .items = "<text id='t' text='" + word + "'/><fxg id='a'/>",
            .order = order,
            .box = { 540, 610 } });
    };
    // Three nodes share 540, which is 180 for a node. A word of ten letters leaves the row as it
    // is, one of twenty-one turns it. With an alternating order the turn also shows in the item
    // order, whose last entry gains _distribute.
    EXPECT_EQ(settingsFor("Neighbours", "").diagramSubType, STR_HORIZONTAL);
    EXPECT_EQ(settingsFor("Genehmigungsverfahren", "").diagramSubType, STR_VERTICAL);
    EXPECT_EQ(settingsFor("Genehmigungsverfahren", "t_center_bottom,a_center_middle_alternative").diagramNodeOrder,
        u"t_center_bottom,a_center_middle_alternative_distribute");
}

TEST(LayoutSettings, BreakARowOfCardsWhereTheyLackTheWidth)
{
    const auto isBroken = [](int cards, QSizeF box) {
        return chooses<DiagramGridLayout>({ .nodes = cards, .items = "<fxg id='a'/>", .design = "gridInNarrowPlace='Matrix,Cell'", .box = box });
    };
    // Six cards in 540 have 90 each and are broken into a grid. With 180 each for three cards, or
    // about 153 for six in 920, they stay in a row.
    EXPECT_TRUE(isBroken(6, { 540, 610 }));
    EXPECT_FALSE(isBroken(3, { 540, 610 }));
    EXPECT_FALSE(isBroken(6, { 920, 500 }));
}

TEST(LayoutSettings, ShareANodeBetweenHoldersAndTexts)
{
    struct Case {
        int holders, texts;
        double holderShare, textShare;
    };
    // Where a node has both kinds, the shares add up to one: two holders and two texts give 2 *
    // 0.35 + 2 * 0.15. A kind that is missing has a share of 1, so nothing is divided by zero.
    for (const Case& each : { Case { 1, 1, 0.5, 0.5 }, { 1, 3, 0.45, 0.55 / 3 }, { 1, 6, 0.35, 0.65 / 6 }, { 2, 2, 0.35, 0.15 }, { 1, 0, 1, 1 },
             { 3, 2, 0.2, 0.2 }, { 0, 2, 1, 0.5 }, { 0, 0, 1, 1 } }) {
        // The shares depend on these counts alone, so neither a model nor items are needed.
        const auto layout = make<DefaultDiagramLayout>([&] {
            LayoutSettings settings;
            settings.noOfPlaceHolderItems = each.holders;
            settings.noOfTextItems = each.texts;
            settings.noOfItems = each.holders + each.texts;
            return settings;
        }());
        EXPECT_NEAR(layout->getPlaceHolderPercentage(), each.holderShare, 1e-9) << each.holders << " and " << each.texts;
        EXPECT_NEAR(layout->getTextHolderPercentage(), each.textShare, 1e-9) << each.holders << " and " << each.texts;
    }
}

TEST(LayoutSettings, KeepEveryLayoutFiniteWhateverTheDataSays)
{
    // Values that are zero, infinite, huge or no number at all, put where a layout would calculate
    // with them.
    const std::string items = "<fxg id='a' view='0,0' placeHolderSize='Infinity' rotation='1e308'/><text id='t' letters='80,20' width='x'/>"
                              "<swf id='s' nodeItemId='a' animateElement='Overlay' overlayPercentage='1e308'/><text id='c' type='highlight'/>";
    // The count arrives through defaultNode while the sketch still makes items for two nodes, so
    // there are cases with more nodes than items and with fewer.
    for (const std::string count : { "2000000000 Nodes", "0 Nodes", "-3 Nodes", "7 Nodes", "2 Nodes" }) {
        // The orders include incomplete ones: '_alternative' without an item and 'alternative;'
        // with an empty second part.
        for (const auto& [diagram, order] : std::initializer_list<std::pair<std::string, std::string>> {
                 { "diagramSubType='Horizontal' controlPercent='1e308' diagramAlignment='Alternative'", "" },
                 { "diagramSubType='Vertical' diagramAlignment='AscendingOrder'", "a_distribute" },
                 { "diagramSubType='Horizontal'", "t,a_distribute,_alternative" },
                 { "diagramSubType='Vertical'", "alternative;" },
                 { "diagramLayout='unknown'", "" },
                 { "diagramType='Circular' diagramSubType='Flow'", "" },
             }) {
            SCOPED_TRACE(count + " " + diagram + " " + order);
            const LaidOut laidOut({ .diagram = "animateElement='true' defaultNode='" + count + "' " + diagram, .items = items, .order = order });
            // Holds for two thousand million as well, so the stated count is capped before it can
            // decide how much work is done.
            EXPECT_LE(laidOut.layout->settings().noOfNodes, mostNodes);
            const QString stored = laidOut.metadata.toString();
            // Infinity is looked for in widths and heights, by the ends of these names. A plain
            // search for Inf would find the placeHolderSize that the sketch itself sets.
            EXPECT_FALSE(stored.contains(u"NaN") || stored.contains(u"th=\"Inf") || stored.contains(u"ht=\"Inf"));
        }
    }
}

} // namespace
} // namespace rillex::diagrams

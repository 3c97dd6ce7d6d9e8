/*
 * Checks how the diagram model derives shape names, how a path string reads through its hook, and
 * how the text of a node count becomes a bounded number.
 */
#include "diagrams/diagram_test.h"

namespace rillex::diagrams {
namespace {

using Model = DiagramTest;

TEST_F(Model, NamesAShapeByItsStyleAndThePatternOfItsDiagram)
{
    struct Case {
        const char* item;
        QString selectedShape;
        QString style;
        QString name;
    };
    // The rows are asked for with 5 nodes. Node and NodeElement patterns put that 5 in the name,
    // the latter adding the item's own node, 3. In the Alternative row node 4 gives 2, while Step
    // keeps the 4. The icon keeps its plain name. If the wanted style is not accepted, the first
    // accepted one is used, and Solid adds nothing to the name.
    const Case cases[] = {
        { R"(<fxg name="Circle"/>)", {}, u"Solid"_s, u"Circle"_s },
        { R"(<fxg name="Circle"/>)", u"Circle"_s, u"Gradient"_s, u"CircleGradient"_s },
        { R"(<fxg name="Arrow5Node" belongTo="node3"/>)", u"Arrow_Node"_s, u"Gradient"_s, u"ArrowGradient5Node"_s },
        { R"(<fxg belongTo="node3"/>)", u"Arrow_NodeElement"_s, u"Gradient"_s, u"ArrowGradient5NodeElement3"_s },
        { R"(<fxg belongTo="node4"/>)", u"Arrow_Alternative"_s, u"Gradient"_s, u"ArrowGradientAlternative2"_s },
        { R"(<fxg belongTo="node4"/>)", u"Arrow_Step"_s, u"Gradient"_s, u"ArrowGradientStep4"_s },
        { R"(<fxg name="Drop" type="Icons"/>)", u"Arrow_Node"_s, u"Gradient"_s, u"Drop"_s },
        { R"(<fxg name="Card" acceptedStyles="Outline,Solid"/>)", {}, u"Gradient"_s, u"CardOutline"_s },
        { R"(<fxg name="Card" acceptedStyles="Solid,Outline"/>)", {}, u"Gradient"_s, u"Card"_s },
    };
    for (const Case& each : cases) {
        Xml metadata = Xml::element(u"metadata"_s);
        metadata.setAttribute(PROP_SELECTED_SHAPE, each.selectedShape);
        EXPECT_EQ(model().getShapeName(xml(each.item), metadata, each.style, 5), each.name);
    }
}

TEST_F(Model, ThePathHookRunsOnEveryRead)
{
    STR_ICON_PATH.set(u"icons"_s);
    model().fnGetDynamicPath = [](const QString& path) { return path + u'+'; };
    // The hook's result is stored back, so the second read feeds it `icons+`; a hook that is not
    // idempotent changes the path with every read.
    EXPECT_EQ(STR_ICON_PATH.get(), u"icons+"_s);
    EXPECT_EQ(STR_ICON_PATH.get(), u"icons++"_s);
}

TEST_F(Model, NoDocumentAsksForMoreNodesThanCanBeDrawn)
{
    // A number too large for an int also ends at mostNodes; negative or unreadable counts become
    // 0.
    const std::pair<QString, int> cases[] = { { u"1 Node"_s, 1 }, { u"1 Nodes"_s, 1 }, { u"6 Nodes"_s, 6 }, { u"2000000000 Nodes"_s, mostNodes },
        { u"1e99 Nodes"_s, mostNodes }, { u"-3 Nodes"_s, 0 }, { u"many"_s, 0 } };
    for (const auto& [text, count] : cases)
        EXPECT_EQ(nodeCountOf(text), count) << text.toStdString();
}

} // namespace
} // namespace rillex::diagrams

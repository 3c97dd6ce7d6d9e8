/*
 * Steps through the catalogue of diagram designs and through the choices that a design offers,
 * such as its count of nodes, alignment, shape or style. edit() turns a change into a button's
 * action: the editor hands over the diagram's XML, the change works on it in place, and describe()
 * writes the result below the slide. Changes of the node count first generate the same design
 * afresh with freshData() and then carry the count or the items over. A choice for which the
 * design offers nothing leaves the data as it was.
 */
#include "diagrams/carry/diagram_node_change.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/option_lists.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/generation.h"
#include "diagrams/data/items.h"
#include "diagrams/data/node_edits.h"
#include "gallery/engine/editing_bench.h"
#include "gallery/exhibit.h"
#include "gallery/pages.h"
#include "presentation/model/document_constants.h"

namespace rillex::gallery {

using namespace diagrams;
using namespace DiagramUtils;
using namespace DiagramPropertyUtils;

namespace {

// Bounds both freshData() and the round that nextCount() makes, so the two stay in step.
constexpr int mostNodesOffered = 6;

int nodesOf(const Xml& data)
{
    return nodeCountOf(data.attribute(PROP_DEFAULT_NODE));
}

// The same design with its own content; nothing where it doesn't offer that count.
Xml freshData(const Xml& data, int nodes)
{
    // The template is copied first, so that generating from it leaves the catalogue's own entry
    // alone. A count outside 1 to 6 isn't tried at all.
    const Xml fresh = nodes >= 1 && nodes <= mostNodesOffered ? getDiagramData(templateOf(data).copy(), nodeCountText(nodes)) : Xml();
    // Data without metadata has no items, which is how a count that the design lacks shows itself.
    // Callers test for the empty Xml.
    return metadataOf(fresh) ? fresh : Xml();
}

void takeCountOf(const Xml& fresh, const Xml& data)
{
    copyGivenAttributes(fresh, data, { PROP_DEFAULT_NODE, PROP_NODE_LAYOUT });
}

// Xml refers to its element, so changes made through a parameter passed by value still reach the
// caller's data. The change functions below count on this too.
void takeItemsOf(const Xml& other, Xml data)
{
    // The old metadata goes first, so that the data doesn't hold two at once.
    metadataOf(data).remove();
    data.append(metadataOf(other));
}

class DesignBench : public EditingBench {
public:
    DesignBench() : EditingBench(u"diagrams.xml"_s), _state(addChild(label({}, 11, colors::faint))) {}

    void fill(Sheet& sheet)
    {
        exhibitOn(sheet, u"A choice that the design doesn't offer changes nothing"_s,
            {
                edit(u"Next design"_s, [](Xml data) { stepDesign(data, 1); }),
                edit(u"Previous design"_s, [](Xml data) { stepDesign(data, -1); }),
                edit(u"Count of nodes"_s, nextCount),
                edit(u"Add a node"_s, addNode),
                edit(u"Delete the first node"_s, deleteNode),
                edit(u"Swap first and last"_s, [](Xml data) { getDiagramDataOnSwapping(data, nodeName(1), nodeName(nodesOf(data))); }),
                edit(u"Alignment"_s, nextAlignment),
                edit(u"Order of items"_s, nextOrder),
                edit(u"Shape"_s, nextShape),
                edit(u"Style"_s, [](Xml data) { choose(data, PROP_DEFAULT_STYLE, getDiagramSupportedStyles(data)); }),
                edit(u"Unique style"_s, nextUniqueStyle),
                edit(u"Additional holder"_s, [](Xml data) { chooseVariant(data, PROP_ADDITIONAL_HOLDER, getSupportedAdditionalHolders(data)); }),
                edit(u"Side of the picture"_s, [](Xml data) { chooseVariant(data, PROP_IMAGEPLACEHOLDER, getDiagramImageplacement(data)); }),
                edit(u"Side of the band"_s, [](Xml data) { chooseVariant(data, PROP_CUSTOM_SHAPE, getDiagramCustomShape(data)); }),
                edit(u"Device"_s, [](Xml data) { nextOfDevice(data, PROP_SELECTED_DEVICE, getDiagramDeviceList(data)); }),
                edit(u"Orientation"_s, [](Xml data) { nextOfDevice(data, PROP_SELECTED_ORIENTATION, getDiagramDeviceOrientationList(data)); }),
                { u"Play or stop"_s, [](ChartSprite& sprite) { sprite.isAnimationPlaying() ? sprite.stopAnimation() : sprite.playAnimation(); } },
            });
        // The text stands just under the slide: with a width of 800 for three columns, at 602.
        _state->move(0, Sheet::widthOf(3) * 0.75 + 2);
    }

private:
    // Takes a plain function pointer, so a change can't capture anything and has only the data to
    // work from.
    Action edit(const QString& name, void (*change)(Xml data))
    {
        return { name, [this, change](ChartSprite& sprite) {
                    // The change runs inside the editor's own edit, and describe() follows in the
                    // same call, so the text shows the data as the change left it.
                    _editor->editElement(sprite.ownerSlide()->id(), presentation::Constants::STR_NODE_DIAGRAM, [&](const Xml& data) {
                        change(data);
                        describe(data);
                    });
                } };
    }

    void describe(const Xml& data)
    {
        QStringList words { getDiagramDisplayName(data.attribute(PROP_DIAGRAM_NAME), data.attribute(PROP_DIAGRAM_CATEGORY)) };
        for (const QString& choice : { PROP_DIAGRAM_NAME, PROP_DEFAULT_NODE, PROP_DIAGRAM_SUB_TYPE, PROP_DIAGRAM_ALIGNMENT, PROP_DEFAULT_STYLE })
            words.append(data.attribute(choice));
        words.append(metadataOf(data).attribute(PROP_SELECTED_SHAPE));
        // Attributes that aren't set give empty words; without this they would leave separators
        // with nothing between them.
        words.removeAll(QString());
        _state->setText(words.join(u" · "_s));
    }

    // --- Designs and nodes

    // A diagram that says no more than its design is generated when it is drawn.
    static void stepDesign(Xml data, int step)
    {
        XmlList designs;
        QStringList categoryOfDesign;
        for (const Category& category : categories()) {
            designs += (DiagramDataModel::instance().*category.menu).standard.descendants(u"item"_s);
            // The list grows to the number of designs so far, and only the new places are filled
            // with this category. With three designs in the first category and two in the second,
            // places 0 to 2 name the first and 3 and 4 the second.
            categoryOfDesign.resize(designs.size(), category.name);
        }
        const Xml current = getDiagramItemXml(data.attribute(PROP_DIAGRAM_NAME), data.attribute(PROP_DIAGRAM_CATEGORY));
        // Adding the size keeps the sum from going negative on a step back: from 0 in ten designs,
        // (0 - 1 + 10) % 10 is 9. A current design that isn't in the list has index -1, so a step
        // forward goes to the first.
        const qsizetype index = (designs.indexOf(current) + step + designs.size()) % designs.size();

        data.removeChildren();
        // Walks over a copy, because the loop removes attributes from the element itself. Only the
        // chart type stays; choices made for the old design don't carry over to the new one.
        for (const XmlAttribute& attribute : QList(data.attributes())) {
            if (attribute.name != PROP_CHART_TYPE)
                data.removeAttribute(attribute.name);
        }
        data.setAttribute(PROP_DIAGRAM_NAME, designs[index].attribute(PROP_NAME));
        data.setAttribute(PROP_DIAGRAM_CATEGORY, categoryOfDesign[index]);
        // A design that names no count of its own starts with one node.
        data.setAttribute(PROP_DEFAULT_NODE, attributeOr(designs[index], PROP_DEFAULT_NODE, nodeCountText(1)));
    }

    static void nextCount(Xml data)
    {
        Xml fresh;
        // Tries the five other counts in turn and stops at the first that the design offers. From
        // 4 nodes these are 5, 6, 1, 2 and 3, so the current count never comes up.
        for (int step = 0; step < mostNodesOffered - 1 && !fresh; ++step)
            fresh = freshData(data, (nodesOf(data) + step) % mostNodesOffered + 1);
        if (!fresh)
            return;
        const auto change = make<DiagramNodeChange>();
        // The current data goes in as a copy, while fresh is handed over itself. Its items are
        // taken only after changeNodeData() has run, and until then the edited data stays as it
        // is.
        change->currentNodeXML = data.copy();
        change->selectedNodeXML = fresh;
        change->changeNodeData(true, false);
        takeItemsOf(fresh, data);
        takeCountOf(fresh, data);
    }

    static void addNode(Xml data)
    {
        // With six nodes there already, freshData() gives nothing and the diagram stays as it is.
        // Otherwise the new count and layout go onto the element that the call returns.
        if (const Xml fresh = freshData(data, nodesOf(data) + 1))
            takeCountOf(fresh, getDiagramDataOnAddPoint(data, fresh, nodesOf(data)));
    }

    static void deleteNode(Xml data)
    {
        // The last remaining node can't be deleted, since a count of 0 gives no fresh data.
        if (const Xml fresh = freshData(data, nodesOf(data) - 1))
            takeCountOf(fresh, getDiagramDataOnDeletePoint(data, fresh, 1));
    }

    // --- Choices

    static void choose(Xml element, const QString& attribute, const QStringList& choices)
    {
        if (!choices.isEmpty())
            element.setAttribute(attribute, after(choices, element.attribute(attribute)));
    }

    // Of an optional part that is on, as in "true_Left"
    static void chooseVariant(Xml data, const QString& attribute, QStringList choices)
    {
        // Puts the choices into the form that the attribute is stored in, so that after() can find
        // the current one among them. The list was passed by value, so the caller's isn't changed.
        for (QString& choice : choices)
            choice = u"true_"_s + partOf(choice, 0);
        // A part that is switched off stays off; this only moves between the variants of one that
        // is on.
        if (isSwitchedOn(data.attribute(attribute)))
            choose(data, attribute, choices);
    }

    static void nextAlignment(Xml data)
    {
        const QString alignment = data.attribute(PROP_DIAGRAM_ALIGNMENT);
        // The design lists sub type and alignment as one text with an underscore between them, so
        // the two attributes are joined for the search and split again below. Without an
        // alignment, the sub type stands alone.
        const QString chosen
            = after(getDiagramAlignments(data), data.attribute(PROP_DIAGRAM_SUB_TYPE) + (alignment.isEmpty() ? QString() : u'_' + alignment));
        data.setAttribute(PROP_DIAGRAM_SUB_TYPE, partOf(chosen, 0));
        data.setAttribute(PROP_DIAGRAM_ALIGNMENT, partOf(chosen, 1));
    }

    static void nextOrder(Xml data)
    {
        QStringList orders = getDiagramSupportedLayouts(data);
        // Only the second part of a layout's name is the order: "a_b" gives "b".
        for (QString& order : orders)
            order = partOf(order, 1);
        choose(data, PROP_NODE_ITEM_ORDER, orders);
    }

    static void nextShape(Xml data)
    {
        const QStringList shapes = getDiagramSupportedShapes(data);
        const Xml metadata = metadataOf(data);
        // Collected before the choice is made, because the items are found by the old shape's
        // name, which choose() is about to replace. Items with another name keep it.
        const XmlList shaped = thoseWith(metadata.elements(), PROP_NAME, metadata.attribute(PROP_SELECTED_SHAPE));
        choose(metadata, PROP_SELECTED_SHAPE, shapes);
        for (Xml item : shapes.isEmpty() ? XmlList() : shaped)
            item.setAttribute(PROP_NAME, metadata.attribute(PROP_SELECTED_SHAPE));
    }

    static void nextUniqueStyle(Xml data)
    {
        // The default is added as the last choice, so the round also leads back to it. A design
        // without unique styles is left alone.
        if (const QStringList styles = getDiagramUniqueStyles(data); !styles.isEmpty())
            choose(data, PROP_DEFAULT_UNIQUE_STYLE, styles + QStringList { STR_DEFAULT });
    }

    static void nextOfDevice(Xml data, const QString& attribute, const QStringList& choices)
    {
        if (choices.isEmpty())
            return;
        // The new choice has to be stored first: the lookup below reads device and orientation
        // from the data, and one of them has just changed.
        choose(data, attribute, choices);
        const Xml entry = getHeroImagesDiagramData(
            templateOf(data), data.attribute(PROP_DEFAULT_NODE), data.attribute(PROP_SELECTED_DEVICE), data.attribute(PROP_SELECTED_ORIENTATION));
        copyGivenAttributes(entry, data, { PROP_DEFAULT_STYLE, PROP_W, PROP_H });
        // The entry for that device brings its own style, size and items, which replace the
        // present ones.
        takeItemsOf(entry, data);
    }

    TextField* _state;
};

} // namespace

void fillDiagramsPage(Stage& stage)
{
    Sheet* sheet = openExhibit(stage, u"Diagrams"_s);
    // As the sheet keeps the bench that fill() hands it, the bench outlives this statement.
    make<DesignBench>()->fill(*sheet);
}

} // namespace rillex::gallery

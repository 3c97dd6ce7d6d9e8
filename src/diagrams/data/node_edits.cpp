/*
 * Moves what people have filled in between the nodes of a diagram, and between two designs of it.
 * An addition or a deletion reads the content into a list with one entry per node, shifts that
 * list, prepares the target's new metadata, empties it, writes the list and then the shared items
 * into it, and lets takeOver() exchange the old metadata for it. The old metadata has to live
 * until that last step, since content, shape and font sizes are read from it. Swapping and
 * updateMoodsData() write into the metadata that the diagram already has.
 */
#include "diagrams/data/node_edits.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/generation.h"
#include "diagrams/data/items.h"
#include "diagrams/data/moved_content.h"
#include "diagrams/data/node_content.h"
#include "diagrams/data/own_content.h"
#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams::DiagramUtils {

namespace {

// What goes to each node; one without content keeps its own.
using Contents = QList<std::optional<NodeContent>>;

// What all nodes share lies in the first one, and stays there whatever comes before it or goes.
bool isShared(const Xml& item)
{
    return item.flag(PROP_IS_COMMON) || isCustomImage(item);
}

// Those whose content belongs to the node, and not to its place.
XmlList ownItemsOf(const Xml& diagramData, const QString& node)
{
    XmlList items = thoseWith(metadataOf(diagramData).elements(), PROP_BELONG_TO, node);
    items.removeIf([&](const Xml& item) {
        // A holder that shows the number of its node belongs to the place: if it moved along,
        // swapping nodes 1 and 2 would make the diagram count 2, 1, 3.
        return item.attribute(PROP_EDITABLE) == u"false" || isShared(item) || hasMovedIn(item)
            || (isSingleHolder(item) && countsNodes(diagramData, item.elements().value(0)));
    });
    return items;
}

Contents contentsOf(const Xml& diagramData)
{
    Contents contents;
    // The count comes from the diagram and not from its items, so the caller must leave
    // PROP_DEFAULT_NODE at the old count until the edit is done. If it were lowered before a
    // deletion, the content of the last node would not be read.
    const int count = nodeCountOf(diagramData.attribute(PROP_DEFAULT_NODE));
    for (int node = 1; node <= count; ++node)
        contents.append(NodeContent(ownItemsOf(diagramData, nodeName(node)), NodeContent::connectorsOf(diagramData)));
    return contents;
}

void writeContents(const Contents& contents, const Xml& diagram)
{
    // Entry 0 belongs to node 1. An empty entry skips its node, which then shows what its new
    // metadata has.
    for (int node = 1; node <= contents.size(); ++node) {
        if (const std::optional<NodeContent>& content = contents[node - 1])
            content->writeInto(itemsOfNode(metadataOf(diagram), node), NodeContent::connectorsOf(diagram));
    }
}

// What has no counterpart keeps its own.
void replaceContent(XmlList items, const NodeContent& content, NodeContent::Connectors connectors)
{
    // The list is a copy, so taking an item out of it leaves the diagram alone and merely spares
    // that item the two steps below.
    items.removeIf([&](const Xml& item) { return !content.counterpartOf(item); });
    emptyContent(items);
    content.writeInto(items, connectors);
}

void carrySharedItems(const Xml& diagramData, const Xml& target)
{
    const auto sharedItems = [](const Xml& diagram) {
        XmlList items = itemsOfNode(metadataOf(diagram), 1);
        items.removeIf(std::not_fn(isShared));
        return items;
    };
    // Source and target are both node 1, however the nodes have shifted. This has to follow
    // writeContents(), which offers a node's content to all items of node 1 and may reach a shared
    // one of the same type and kind code.
    NodeContent(sharedItems(diagramData), NodeContent::Connectors::Leave).writeInto(sharedItems(target), NodeContent::Connectors::Leave);
}

bool isMainHolder(const Xml& item)
{
    static const QHash<QString, QString> prefixes { { STR_IMAGEHOLDER, u"imp"_s }, { STR_ICONHOLDER, u"icp"_s }, { STR_TEXTHOLDER, u"tp"_s } };
    // Types outside the table give an empty prefix. That is tested first, because every id starts
    // with an empty string.
    const QString prefix = prefixes.value(item.attribute(PROP_TYPE));
    return !prefix.isEmpty() && item.attribute(PROP_ANIMATE_ID).startsWith(prefix);
}

// What all nodes hold, where each has one holder and they agree.
QString sharedHoldType(const Xml& diagramData)
{
    QStringList holdTypes;
    for (const Xml& item : metadataOf(diagramData).elements()) {
        if (isMainHolder(item) && !item.flag(PROP_IS_COMMON))
            holdTypes.append(holdTypeOf(item));
    }
    const int count = nodeCountOf(diagramData.attribute(PROP_DEFAULT_NODE));
    // It compares totals: in a diagram of 4 nodes, four main holders that all hold icons answer
    // the icon type, while three with icons and one with a picture give a count of 3 and an empty
    // answer.
    return holdTypes.size() == count && holdTypes.count(holdTypes.value(0)) == count ? holdTypes.value(0) : QString();
}

QString selectedShapeOf(const Xml& metadata, const Xml& diagramTemplate)
{
    return attributeOr(metadata, PROP_SELECTED_SHAPE, entryOf(diagramTemplate.attribute(PROP_SUPPORTED_SHAPES)));
}

// The new items take the shape that was chosen for the old ones.
void updateShapeChange(const Xml& diagramData, const Xml& metadata)
{
    // This has to run before takeOver(), which copies the chosen shape onto the new metadata.
    // After that, the shape that the new items were made with could no longer be read there, and
    // they would not be found by name.
    const QString chosen = metadataOf(diagramData).attribute(PROP_SELECTED_SHAPE);
    const QString offered = selectedShapeOf(metadata, templateOf(diagramData));
    if (chosen.isEmpty() || offered.isEmpty())
        return;
    for (Xml item : thoseWith(metadata.elements(), PROP_NAME, offered))
        item.setAttribute(PROP_NAME, chosen);
}

Xml takeOver(Xml diagramData, const Xml& metadata)
{
    const Xml diagramTemplate = templateOf(diagramData);
    // The former metadata is the source for the shape and the font sizes, so it is removed only
    // after both are copied. Appending the new one then takes it out of the target.
    Xml former = metadataOf(diagramData);
    copyAttributes(former, metadata, { PROP_SELECTED_SHAPE });
    if (diagramTemplate.flag(PROP_PRIMARY_SECONDARY_TYPE))
        updatePrimarySecondaryType(diagramData, metadata);
    if (!diagramTemplate.attribute(PROP_ADDITIONAL_HOLDER).isEmpty())
        updateAdditonalHolder(diagramData, metadata);
    copyFontSizeValues(former, metadata);
    former.remove();
    diagramData.append(metadata);
    return diagramData;
}

// Designs of one family can take each other's arrangement. A row's would leave a ring without a layout, and the shapes and clips
// of a circular design are drawn for its sub type.
QStringList familyOf(const Xml& diagram)
{
    const QString type = attributeOr(diagram, PROP_DIAGRAM_TYPE, STR_NON_LINEAR);
    if (type == STR_CIRCULAR)
        return { type, diagram.attribute(PROP_DIAGRAM_SUB_TYPE) };
    // Only whether there is a layout counts here, not which one: two designs of one type with
    // different layouts are still of one family.
    return { type, diagram.attribute(PROP_DIAGRAM_LAYOUT).isEmpty() ? QString() : STR_GRID };
}

void updatePrimaryAndSecondaryText(const Xml& diagramData, const QString& mark, const QString& value)
{
    if (value.isEmpty())
        return;
    // The items are found by the value that the diagram has now, or "true" where it has none. So
    // this must come before the new value is copied onto the diagram.
    for (Xml item : thoseWith(metadataOf(diagramData).elements(), mark, attributeOr(diagramData, mark, u"true"_s)))
        item.setAttribute(mark, value);
}

// Where the mood's shape can't hold what the stored one does, it has shown something of its own instead.
bool couldShow(const Xml& moodsData, const Xml& storedHolder)
{
    const Xml holder = metadataOf(moodsData).childWith(PROP_ANIMATE_ID, storedHolder.attribute(PROP_ANIMATE_ID));
    const Xml shape = catalogueItem(DiagramDataModel::instance().xmlDefaultproperties.of(assetsOf(holder)), holder.attribute(PROP_NAME));
    return shape.flag(u"hold"_s + holdTypeOf(storedHolder));
}

} // namespace

Xml getDiagramDataOnAddPoint(Xml diagramData, const Xml& target, int afterNode)
{
    const Xml metadata = metadataOf(target);
    if (!metadata)
        return diagramData;
    Contents contents = contentsOf(diagramData);
    // With 4 nodes and afterNode 2, the new node is 3: its empty entry goes in at index 2, and the
    // former nodes 3 and 4 become 4 and 5. A value outside 0 to 4 is moved to the nearer end.
    const int added = std::clamp(afterNode, 0, int(contents.size())) + 1;
    contents.insert(added - 1, std::nullopt);

    updateShapeChange(diagramData, metadata);
    // Only the added node needs this, as the others get their content from the list. It comes
    // before emptyContent(), so that whatever the new child says by design is emptied with the
    // rest.
    if (const QString holdType = sharedHoldType(diagramData); !holdType.isEmpty()) {
        for (const Xml& item : itemsOfNode(metadata, added)) {
            if (isMainHolder(item) && item.attribute(PROP_TYPE) != STR_TEXTHOLDER)
                updateDefaultHolderProperties(item, holdType);
        }
    }
    emptyContent(metadata.elements());
    writeContents(contents, target);
    carrySharedItems(diagramData, target);
    return takeOver(diagramData, metadata);
}

Xml getDiagramDataOnDeletePoint(Xml diagramData, const Xml& target, int node)
{
    const Xml metadata = metadataOf(target);
    if (!metadata)
        return diagramData;
    Contents contents = contentsOf(diagramData);
    // Of 4 nodes, deleting node 2 drops index 1, and nodes 3 and 4 become 2 and 3. Shared items
    // are not in the list, so they outlive a deletion of node 1. A number outside the range drops
    // nothing.
    if (node >= 1 && node <= contents.size())
        contents.removeAt(node - 1);

    updateShapeChange(diagramData, metadata);
    emptyContent(metadata.elements());
    writeContents(contents, target);
    carrySharedItems(diagramData, target);
    return takeOver(diagramData, metadata);
}

Xml getDiagramDataOnSwapping(Xml diagramData, const QString& currentNode, const QString& swapNode)
{
    const NodeContent::Connectors connectors = NodeContent::connectorsOf(diagramData);
    const XmlList one = ownItemsOf(diagramData, currentNode);
    const XmlList other = ownItemsOf(diagramData, swapNode);
    // This is recorded before the first replacement, which overwrites the items of the one node
    // while the other still needs what they held.
    const NodeContent ofOne(one, connectors);
    replaceContent(one, NodeContent(other, connectors), connectors);
    replaceContent(other, ofOne, connectors);
    return diagramData;
}

void copyFontSizeValues(const Xml& sourceMetadata, Xml targetMetadata)
{
    // The match is on part of the name, so group sizes such as "bodyFontSize2" come along with
    // their "Fitted" and "Given" companions. Without those, a fitted size would pass for a chosen
    // one.
    for (const XmlAttribute& attribute : QList(sourceMetadata.attributes())) {
        if (attribute.name.contains("FontSize"_L1))
            targetMetadata.setAttribute(attribute.name, attribute.value);
    }
}

bool carryChoices(const Xml& from, const Xml& to)
{
    copyGivenAttributes(
        from, to, { PROP_SELECTED_ANIMATION_STYLE, PROP_PRIMARY_TYPE, PROP_SECONDARY_TYPE, PROP_CONTROL_PERCENT, PROP_DIAGRAM_REVERSE });
    if (metadataOf(to).childWith(PROP_TYPE, STR_SWF)) // else its layout would keep room for connectors that it hasn't
        copyGivenAttributes(from, to, { PROP_ANIMATE_ELEMENT });
    // These go only to a design that has a value for them already; one without is not given the
    // option.
    for (const QString& option : { PROP_ANIMATE_ELEMENT_EDGES, PROP_IMAGEPLACEHOLDER, PROP_ADDITIONAL_HOLDER }) {
        if (!to.attribute(option).isEmpty())
            copyGivenAttributes(from, to, { option });
    }
    // What was copied above stays copied, also when the answer is false.
    if (familyOf(from) != familyOf(to))
        return false;
    copyGivenAttributes(from, to, { PROP_DIAGRAM_SUB_TYPE });
    copyAttributes(from, to, { PROP_DIAGRAM_ALIGNMENT });
    return true;
}

void updateMoodsData(const Xml& moodsData, Xml diagramData)
{
    const auto agreeOn = [&](const QString& attribute) { return moodsData.attribute(attribute) == diagramData.attribute(attribute); };
    // Both marks are handled before carryChoices(), which overwrites them on the diagram. The
    // items are looked up by the old value.
    for (const QString& mark : { PROP_PRIMARY_TYPE, PROP_SECONDARY_TYPE })
        updatePrimaryAndSecondaryText(diagramData, mark, moodsData.attribute(mark));
    // carryChoices() has to stand on the left: it does the copying, and would be skipped if the
    // other test came first and failed.
    if (carryChoices(moodsData, diagramData) && agreeOn(PROP_NODE_LAYOUT_OPTIONS))
        copyGivenAttributes(moodsData, diagramData, { PROP_NODE_ITEM_ORDER, PROP_ALTERNATIVE_NODE_ITEM_ORDER });

    Xml metadata = metadataOf(diagramData);
    // This writes down a shape that was only the template's default. updateShapeChange() looks for
    // the chosen shape on the metadata and does nothing when it is missing.
    if (const QString shape = selectedShapeOf(metadata, templateOf(diagramData)); !shape.isEmpty())
        metadata.setAttribute(PROP_SELECTED_SHAPE, shape);
    // These are the items as they were before the mood's content came in. The loop below pairs
    // them with the present ones by index, so no step in between may add, drop or reorder items.
    const XmlList former = metadata.copy().elements();
    writeContents(contentsOf(moodsData), diagramData);
    carrySharedItems(moodsData, diagramData);
    if (agreeOn(PROP_DIAGRAM_NAME))
        return;

    const XmlList items = metadata.elements();
    for (qsizetype i = 0; i < items.size(); ++i) {
        // A changed hold type counts as somebody's choice only if the mood's shape could hold the
        // stored type. Otherwise the mood had to show something else, and the holder is refilled
        // from its former state.
        if (isSingleHolder(items[i]) && holdTypeOf(items[i]) != holdTypeOf(former[i]) && !couldShow(moodsData, former[i]))
            refillHolder(former[i], items[i]);
        // The sizes of another design's holders would pull a pyramid's tiers apart.
        if (items[i].hasAttribute(PROP_PLACEHOLDER_SIZE))
            copyAttributes(former[i], items[i], { PROP_PLACEHOLDER_SIZE });
    }
}

} // namespace rillex::diagrams::DiagramUtils

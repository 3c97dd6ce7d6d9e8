/*
 * Turns a template's items into those of a diagram with a given node count. For linear and
 * circular types getDiagramMetaData() takes one set of items, cuts it to the nodes wanted, removes
 * what the template has no option for, and stamps names, sizes and switches on the rest; other
 * types have a ready entry per count. The steps share the metadata element and change it in place,
 * and their order matters, because later stamps overwrite earlier ones and read the marks those
 * have left.
 */
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/generation.h"
#include "diagrams/data/items.h"
#include "diagrams/data/name_patterns.h"

namespace rillex::diagrams::DiagramUtils {

namespace {

// --- Which items there are

QList<int> nodeOrderOf(const Xml& diagramTemplate, int nodeCount)
{
    // Entries beyond the count are dropped, and the rest keep their order: "3,1,4,2" for three
    // nodes gives 3, 1, 2. An empty result tells cutToNodes() to count upwards instead.
    QList<int> order;
    for (const QString& entry : diagramTemplate.attribute(PROP_NODE_ORDER).split(u',', Qt::SkipEmptyParts)) {
        if (toNumber(entry) <= nodeCount && order.size() < nodeCount)
            order.append(toInteger(entry));
    }
    return order;
}

// A connector leads to its node, so that of the next one trails behind the last.
void cutToNodes(const Xml& diagramTemplate, Xml metadata, int nodeCount)
{
    // The list is taken before the metadata is emptied, as the items are put back from it. Those
    // that belong to no node within the count stay out.
    const XmlList all = metadata.elements();
    metadata.removeChildren();
    const auto appendNode = [&](int node) {
        for (const Xml& item : thoseWith(all, PROP_BELONG_TO, nodeName(node)))
            metadata.append(item);
    };
    const auto appendTrailingConnector = [&] {
        // For three nodes this is the first connector of "node4", copied and handed to "node3".
        if (const Xml connector = thoseWith(thoseWith(all, PROP_BELONG_TO, nodeName(nodeCount + 1)), PROP_TYPE, STR_SWF).value(0))
            metadata.append(connector.copy()).setAttribute(PROP_BELONG_TO, nodeName(nodeCount));
    };

    const QList<int> order = nodeOrderOf(diagramTemplate, nodeCount);
    // With a given order the trailing connector directly follows the items of the highest node,
    // even if that one isn't last in the list. In this case it is added whether or not the
    // template animates edges.
    for (const int node : order) {
        appendNode(node);
        if (node == nodeCount)
            appendTrailingConnector();
    }
    if (!order.isEmpty())
        return;
    for (int node = 1; node <= nodeCount; ++node)
        appendNode(node);
    if (!diagramTemplate.attribute(PROP_ANIMATE_ELEMENT_EDGES).isEmpty())
        appendTrailingConnector();
}

void removeUnusedItems(const Xml& diagramTemplate, const QString& diagramType, const Xml& metadata)
{
    const auto lacks = [&](const QString& option) { return diagramTemplate.attribute(option).isEmpty(); };
    // Nothing comes before the first node, so the connector leading to it has to go, unless the
    // template animates the edges or has a layout of its own.
    if (diagramType == STR_LINEAR && lacks(PROP_ANIMATE_ELEMENT_EDGES) && lacks(PROP_DIAGRAM_LAYOUT))
        thoseWith(itemsOfNode(metadata, 1), PROP_TYPE, STR_SWF).value(0).remove();
    if (diagramType == STR_CIRCULAR && !diagramTemplate.flag(PROP_IS_COMMON))
        metadata.childWith(PROP_IS_COMMON, u"true"_s).remove();

    struct Optional {
        QString option;
        QString attribute;
        QString value;
    };
    // The additional holder has two rows because its items may be marked on or off, and without
    // the option both have to go. Custom images are found by their name, so this must run before
    // updateNodeShapes(), which may rename them.
    static const QList<Optional> optionals {
        { PROP_IMAGEPLACEHOLDER, PROP_NAME, STR_CUSTOM_IMAGE },
        { PROP_CUSTOM_SHAPE, PROP_TYPE, PROP_CUSTOM_SHAPE },
        { PROP_ADDITIONAL_HOLDER, PROP_ADDITIONAL_HOLDER, u"true"_s },
        { PROP_ADDITIONAL_HOLDER, PROP_ADDITIONAL_HOLDER, u"false"_s },
        { STR_CUSTOMHOLDER, PROP_TYPE, STR_CUSTOMHOLDER },
    };
    for (const Optional& item : optionals) {
        if (lacks(item.option))
            metadata.childWith(item.attribute, item.value).remove();
    }
}

// --- What the template stamps on them

// The attributes of a template that name, and size, the items of a type.
struct HolderKind {
    // The value of PROP_TYPE that the items have; the other three fields are names of template
    // attributes, not their values.
    QString type;
    QString selectedShape;
    QString size;
    QString nodeShapes;
};

const QList<HolderKind>& holderKinds()
{
    static const QList<HolderKind> kinds {
        { STR_ICONHOLDER, PROP_SELECTED_ICON_PLACEHOLDER, PROP_ICON_PLACEHOLDER_SIZE, PROP_SELECTED_NODES_ICON_PLACEHOLDER },
        { STR_IMAGEHOLDER, PROP_SELECTED_IMAGE_PLACEHOLDER, PROP_IMAGE_PLACEHOLDER_SIZE, PROP_SELECTED_NODES_IMAGE_PLACEHOLDER },
        { STR_TEXTHOLDER, PROP_SELECTED_TEXT_PLACEHOLDER, PROP_TEXT_PLACEHOLDER_SIZE, PROP_SELECTED_NODES_TEXT_PLACEHOLDER },
        { STR_MULTIPLEHOLDER, PROP_SELECTED_MULTIPLE_HOLDER, PROP_MULTIPLE_PLACEHOLDER_SIZE, PROP_SELECTED_NODES_MULTIPLE_HOLDER },
        { STR_SHAPE, {}, PROP_MODIFY_SHAPE_PLACEHOLDER_SIZE, PROP_SELECTED_NODES_SHAPE },
    };
    return kinds;
}

void forEachHolder(const Xml& metadata, const std::function<void(Xml, const HolderKind&)>& stamp)
{
    // Holders that are switched off are passed over. updateSelectedShapes() runs before the
    // template's switch is stamped and so goes by the marks the items came with, while
    // updateNodeShapes() goes by the stamped ones.
    const XmlList items = metadata.elements();
    for (const HolderKind& kind : holderKinds()) {
        for (const Xml& holder : thoseWith(items, PROP_TYPE, kind.type)) {
            if (holder.attribute(PROP_ADDITIONAL_HOLDER) != u"false")
                stamp(holder, kind);
        }
    }
}

void nameBy(const QString& pattern, Xml holder, int nodeCount)
{
    if (!pattern.isEmpty())
        holder.setAttribute(PROP_NAME, shapeNameFor(pattern, nodeOf(holder), nodeCount));
}

void updateSelectedShapes(const Xml& diagramTemplate, const Xml& metadata, int nodeCount)
{
    copyAttributes(diagramTemplate, metadata, { PROP_SELECTED_SHAPE });
    forEachHolder(metadata, [&](const Xml& holder, const HolderKind& kind) {
        if (!isCustomImage(holder))
            nameBy(diagramTemplate.attribute(kind.selectedShape), holder, nodeCount);
    });
}

void updateNodeShapes(const Xml& diagramTemplate, const Xml& metadata, int nodeCount)
{
    // The last name wins: a shape first gets the one name meant for all shapes, then the name from
    // the per-node pattern if there is one. Custom images keep their size but do take a name from
    // that pattern.
    forEachHolder(metadata, [&](Xml holder, const HolderKind& kind) {
        if (const QString size = diagramTemplate.attribute(kind.size); !size.isEmpty() && !isCustomImage(holder))
            holder.setAttribute(PROP_PLACEHOLDER_SIZE, size);
        if (const QString shape = diagramTemplate.attribute(PROP_SELECTED_MODIFY_SHAPE); !shape.isEmpty() && kind.type == STR_SHAPE)
            holder.setAttribute(PROP_NAME, shape);
        nameBy(diagramTemplate.attribute(kind.nodeShapes), holder, nodeCount);
    });
}

// "Join_wire_a,Overlay_rope": the kind and the clip of each connector; the first serves those beyond the list.
void nameConnectors(const QString& choices, const Xml& metadata)
{
    int index = 0;
    for (Xml connector : thoseWith(metadata.elements(), PROP_TYPE, STR_SWF)) {
        // With the choices "Join_wire_a,Overlay_rope" the first connector gets "Join" and
        // "wire_a", the second "Overlay" and "rope", and a third finds no entry and gets "Join"
        // and "wire_a" again.
        const QString own = entryOf(choices, index++);
        const QString choice = own.isEmpty() ? entryOf(choices) : own;
        connector.setAttribute(PROP_ANIMATE_ELEMENT, partOf(choice, 0));
        connector.setAttribute(PROP_NAME, choice.section(u'_', 1, 2));
    }
}

// Those that are marked as on or, where none is, those that are marked as off. False where none is marked.
bool stampMarked(const XmlList& items, const QString& mark, const QString& value)
{
    // The mark itself is overwritten with the value. Once the only marked item has been stamped
    // "false", the second search still finds it, so it can be switched on again.
    XmlList marked = thoseWith(items, mark, u"true"_s);
    if (marked.isEmpty())
        marked = thoseWith(items, mark, u"false"_s);
    for (Xml item : std::as_const(marked))
        item.setAttribute(mark, value);
    return !marked.isEmpty();
}

} // namespace

Xml getDiagramMetaData(const Xml& diagramTemplate, const QString& diagramType, const QString& nodeCount)
{
    if (!isLaidOutType(diagramType))
        return metadataOf(nodeEntryOf(diagramTemplate, nodeCount));
    const int count = nodeCountOf(nodeCount);
    // Laid out types have a single set of items, in the template's first child, and it serves
    // every count by being cut.
    const Xml metadata = metadataOf(diagramTemplate.elements().value(0));
    // A circle of one node isn't offered, so the caller gets no metadata.
    if (!metadata || (count == 1 && diagramType == STR_CIRCULAR))
        return {};

    cutToNodes(diagramTemplate, metadata, count);
    removeUnusedItems(diagramTemplate, diagramType, metadata);
    if (!diagramTemplate.attribute(PROP_SELECTED_SHAPE).isEmpty())
        updateSelectedShapes(diagramTemplate, metadata, count);
    if (diagramTemplate.flag(PROP_PRIMARY_SECONDARY_TYPE))
        updatePrimarySecondaryType(diagramTemplate, metadata);
    updateAdditonalHolder(diagramTemplate, metadata);
    if (const QString connectors = diagramTemplate.attribute(PROP_ANIMATE_ELEMENT_TYPES); !connectors.isEmpty())
        nameConnectors(connectors, metadata);
    // Comes last so that its names replace those of updateSelectedShapes() and holders just
    // switched off are left out.
    updateNodeShapes(diagramTemplate, metadata, count);
    return metadata;
}

void updatePrimarySecondaryType(const Xml& source, const Xml& metadata)
{
    for (const QString& mark : { PROP_PRIMARY_TYPE, PROP_SECONDARY_TYPE }) {
        const QString value = source.attribute(mark);
        // Marked texts inside the items take precedence; the items themselves are stamped just
        // where no text has the mark. An empty value leaves the marks as they are.
        if (!value.isEmpty() && !stampMarked(metadata.descendants(u"text"_s), mark, value))
            stampMarked(metadata.elements(), mark, value);
    }
}

void updateAdditonalHolder(const Xml& source, const Xml& metadata)
{
    // Of "true_left" only "true" is stamped, because isSwitchedOff() and forEachHolder() compare
    // the whole mark with "false".
    if (const QString value = source.attribute(PROP_ADDITIONAL_HOLDER); !value.isEmpty())
        stampMarked(metadata.elements(), PROP_ADDITIONAL_HOLDER, partOf(value, 0));
}

} // namespace rillex::diagrams::DiagramUtils

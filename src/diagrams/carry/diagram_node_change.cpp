/*
 * Fills a new design's data with what an old diagram held, working on the new tree in place.
 * changeNodeData first settles the arrangement, then empties the new items, and lets OldContent
 * write into those of the nodes. OldContent records the old items when it is built and is asked
 * for a counterpart item by item. Its set of used holders grows on the way, so the result depends
 * on the order of the items. What found no place goes to placeRest, and shape names and font sizes
 * follow once the content is in.
 */
#include "diagrams/carry/diagram_node_change.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/catalogue/templates.h"
#include "diagrams/data/content_record.h"
#include "diagrams/data/items.h"
#include "diagrams/data/node_content.h"
#include "diagrams/data/node_edits.h"
#include "diagrams/data/own_content.h"
#include "diagrams/layouts/layout_settings.h"
#include "diagrams/model/ui_event.h"

namespace rillex::diagrams {

namespace {

using Connectors = NodeContent::Connectors;

int nodeLengthOf(const Xml& diagram)
{
    return nodeCountOf(diagram.attribute(PROP_DEFAULT_NODE));
}

// Items whose node number lies from 1 to the diagram's node count. With a count of 3, an item of
// node 4 is left out, and so is one whose number is 0.
XmlList itemsOfNodes(const Xml& diagram)
{
    XmlList items = metadataOf(diagram).elements();
    items.removeIf([count = nodeLengthOf(diagram)](const Xml& item) { return nodeOf(item) < 1 || nodeOf(item) > count; });
    return items;
}

// --- The diagram as a whole

QString itemOrderOf(const Xml& diagram)
{
    // Gives an empty string where the settings have no such order, which carryItemOrder uses as
    // its test.
    return readLayoutSettings(diagram, {}, {}).diagramNodeOrder;
}

// An item order is a name among the design's own options: without one that it knows, no item would have a place.
void carryItemOrder(const Xml& old, const Xml& fresh)
{
    // The old order is tried on a copy, so that the new data stays as it is when its design can't
    // read that order. Where the new data has no readable order of its own either, nothing is lost
    // by copying.
    const QStringList order { PROP_NODE_ITEM_ORDER, PROP_ALTERNATIVE_NODE_ITEM_ORDER };
    const Xml trial = fresh.copy();
    copyGivenAttributes(old, trial, order);
    if (!itemOrderOf(trial).isEmpty() || itemOrderOf(fresh).isEmpty())
        copyGivenAttributes(old, fresh, order);
}

void carryArrangement(const Xml& old, const Xml& fresh)
{
    // A custom shape goes over only into a design that has one itself.
    if (!fresh.attribute(PROP_CUSTOM_SHAPE).isEmpty())
        copyGivenAttributes(old, fresh, { PROP_CUSTOM_SHAPE });
    // The item order depends on the other choices: it is carried only where carryChoices reports
    // success.
    if (DiagramUtils::carryChoices(old, fresh))
        carryItemOrder(old, fresh);
}

// Brings an item's marks in line with the diagram's switches, which may just have come from the
// old data. A mark that is empty on either side stays untouched. The item is taken by value but
// still refers to the element in the tree.
void followSwitches(const Xml& diagram, Xml item)
{
    for (const QString& mark : { PROP_PRIMARY_TYPE, PROP_SECONDARY_TYPE, PROP_ADDITIONAL_HOLDER }) {
        if (!item.attribute(mark).isEmpty() && !diagram.attribute(mark).isEmpty())
            item.setAttribute(mark, partOf(diagram.attribute(mark), 0));
    }
}

// The metadata has the setting for the whole diagram, and each number has its own permission. Both
// get the old diagram's value, so that they can't disagree.
void updateNumberAnimation(const Xml& oldMetadata, const Xml& metadata)
{
    copyAttributes(oldMetadata, metadata, { PROP_NUMBER_ANIMATION });
    for (Xml number : numbersOf(metadata))
        number.setAttribute(PROP_ALLOW_NUMBER_ANIMATION, oldMetadata.attribute(PROP_NUMBER_ANIMATION));
}

// Where the metadata names no shape, the template's entry of supported shapes stands in.
QString selectedShapeOf(const Xml& diagram, const Xml& diagramTemplate)
{
    return attributeOr(metadataOf(diagram), PROP_SELECTED_SHAPE, entryOf(diagramTemplate.attribute(PROP_SUPPORTED_SHAPES)));
}

void keepShape(const QString& kept, const Xml& fresh, const Xml& diagramTemplate)
{
    // Has to be read before the next line, which overwrites the attribute it comes from. The items
    // still bear this name.
    const QString offered = selectedShapeOf(fresh, diagramTemplate);
    metadataOf(fresh).setAttribute(PROP_SELECTED_SHAPE, kept.isEmpty() ? offered : kept);
    if (kept.isEmpty() || offered.isEmpty())
        return;
    // If the design offers "Circle" and "Hexagon" is kept, node items named "Circle" become
    // "Hexagon". Items with other names are not drawn from the selected shape and keep theirs.
    for (Xml item : thoseWith(itemsOfNodes(fresh), PROP_NAME, offered))
        item.setAttribute(PROP_NAME, kept);
}

// --- Content

struct HolderKind {
    QString prefix; // of a node's main holder of this kind
    QString sibling; // whose content it takes where it had no forerunner itself
    QString gate; // of the default properties: the shape takes other content than its own
};

// Whatever is neither an image holder nor a text holder counts as an icon holder. Image and icon
// holders are each other's sibling; a text holder has none.
HolderKind kindOf(const Xml& holder)
{
    const QString type = holder.attribute(PROP_TYPE);
    if (type == STR_IMAGEHOLDER)
        return { u"imp"_s, u"icp"_s, u"holdIcon"_s };
    return type == STR_TEXTHOLDER ? HolderKind { u"tp"_s, {}, u"holdText"_s } : HolderKind { u"icp"_s, u"imp"_s, u"holdImage"_s };
}

// The main holder's id is its prefix and its node's number, such as "imp3" for the image holder of
// node 3.
bool isMainHolder(const Xml& holder)
{
    return holder.attribute(PROP_ANIMATE_ID) == kindOf(holder).prefix + QString::number(nodeOf(holder));
}

bool isEditableHolder(const Xml& item)
{
    return isSingleHolder(item) && item.attribute(PROP_EDITABLE) != u"false";
}

class OldContent {
public:
    // Records the old content by the rules that writeInto relies on: what is skipped here has no
    // counterpart later. The last argument is the diagram type whose holder sizes may be carried,
    // or empty for none.
    OldContent(const Xml& old, Connectors connectors, const QString& referenceType) : _nodeLength(nodeLengthOf(old)), _referenceType(referenceType)
    {
        QStringList mainKinds;
        for (const Xml& item : itemsOfNodes(old)) {
            const bool isOfQuote = old.attribute(u"categoryType"_s) == STR_CATEGORY_QUOTES && item.attribute(PROP_TYPE) != STR_IMAGEHOLDER;
            // Fixed holders are skipped, and so are a quote's holders other than those for images.
            // For the rest, only connector graphics are skipped, and only when they are to be
            // left.
            if (isSingleHolder(item) ? !isEditableHolder(item) || isOfQuote : item.attribute(PROP_TYPE) == STR_SWF && connectors == Connectors::Leave)
                continue;
            record(item);
            // An image belongs to its holder itself, so there is no child to record for it.
            for (const Xml& child : holdsSeveral(item) || (isSingleHolder(item) && holdTypeOf(item) != STR_IMAGE) ? item.elements() : XmlList())
                record(child);
            if (isSingleHolder(item) && isMainHolder(item))
                mainKinds.append(holdTypeOf(item));
        }
        // The kind counts only if there are as many main holders as nodes and all agree. Three
        // nodes with icon, icon and text give a count of 2, not 3, and the kind stays empty.
        if (mainKinds.size() == _nodeLength && mainKinds.count(mainKinds.value(0)) == _nodeLength)
            _commonKind = mainKinds.value(0);
    }

    // The item itself comes first, because writeHolder may replace its child. The loop after it
    // then visits the child that is there now.
    void writeInto(const Xml& item)
    {
        if (isEditableHolder(item))
            writeHolder(item);
        else if (holdsSeveral(item))
            writeSize(_items.counterpartOf(item), item);
        else
            writePlain(item);
        for (const Xml& child : item.elements()) {
            if (child.hasAttribute(PROP_TYPE))
                writePlain(child);
        }
        // A text follows the size and font group of its holder. This also gives a size to a text
        // from changeKind, which takes the old one off.
        if (holdTypeOf(item) == STR_TEXT)
            copyGivenAttributes(item, item.elements().value(0), { PROP_FONT_GROUP_ID, PROP_FONT_SIZE });
    }

private:
    void record(const Xml& item)
    {
        _items.record(item);
        if (isTextType(item.attribute(PROP_TYPE)))
            _texts.record(item);
    }

    void writePlain(const Xml& item) const
    {
        const QString type = item.attribute(PROP_TYPE);
        const Xml source = _items.counterpartOf(item);
        carryContent(type, source, item);
        // Capitals are looked up by id alone, in the record that has nothing but texts.
        if (isTextType(type))
            copyGivenAttributes(_texts.counterpartOf(item), item, { PROP_ALL_CAPS });
        if (type == STR_NUMBER)
            copyGivenAttributes(source, item, { PROP_NUMBER_ANIMATION, PROP_ALLOW_NUMBER_ANIMATION });
        else if (type == STR_SWF)
            copyGivenAttributes(source, item, { PROP_NAME, PROP_ANIMATE_ELEMENT, PROP_ALPHA, PROP_FLIP });
    }

    void writeSize(const Xml& source, const Xml& holder) const
    {
        // Linear sizes are carried for every holder, non-linear ones only where the new holder has
        // a size already. Any other type, or an empty one, leaves the design's size.
        if (_referenceType == STR_LINEAR || (_referenceType == STR_NON_LINEAR && !holder.attribute(PROP_PLACEHOLDER_SIZE).isEmpty()))
            copyGivenAttributes(source, holder, { PROP_PLACEHOLDER_SIZE });
    }

    void writeHolder(Xml holder)
    {
        holder.setAttribute(PROP_HOLD_TYPE, holdTypeOf(holder));
        const HolderKind kind = kindOf(holder);
        // With three old nodes that all hold icons, nodes 4 and 5 come here. Without a common
        // kind, a new node goes on to the usual search below.
        if (nodeOf(holder) > _nodeLength && !_commonKind.isEmpty()) {
            // A new node holds what all others do. Not a picture, whose stand-in would look as if one were lost.
            if (isMainHolder(holder) && !kind.sibling.isEmpty() && _commonKind != STR_IMAGE)
                DiagramUtils::updateDefaultHolderProperties(holder, _commonKind);
            emptyContent({ holder });
            return;
        }
        const Xml shape = catalogueItem(DiagramDataModel::instance().xmlDefaultproperties.of(assetsOf(holder)), holder.attribute(PROP_NAME));
        const Xml own = _items.counterpartOf(holder);
        const Xml source = own ? own : siblingOf(holder, kind);
        // Returning before the holder is marked as used leaves its content free for the sibling
        // holder.
        if (holdTypeOf(source) == STR_MICRO_CHART && !shape.flag(u"holdMicroChart"_s))
            return;
        if (holder.attribute(PROP_TYPE) == STR_IMAGEHOLDER)
            copyGivenAttributes(own, holder, { PROP_HIGHLIGHTED });
        writeSize(own, holder);
        _usedHolders.insert(own.attribute(PROP_ANIMATE_ID));
        // The same kind needs new content only. Another kind needs the new shape's consent, or the
        // holder keeps what the design gave it.
        if (holdTypeOf(source) == holdTypeOf(holder))
            refill(source, holder);
        else if (source && shape.flag(kind.gate))
            changeKind(source, holder);
    }

    // For a holder "imp2" this looks for "icp2". The search uses a copy with the changed id, so
    // the holder keeps its own. A sibling whose content has already gone to its own counterpart is
    // not used again.
    Xml siblingOf(const Xml& holder, const HolderKind& kind) const
    {
        QString id = holder.attribute(PROP_ANIMATE_ID);
        if (kind.sibling.isEmpty() || !id.contains(kind.prefix))
            return {};
        id.replace(id.indexOf(kind.prefix), kind.prefix.size(), kind.sibling);
        Xml sibling = holder.copy();
        sibling.setAttribute(PROP_ANIMATE_ID, id);
        return _usedHolders.contains(id) ? Xml() : _items.counterpartOf(sibling);
    }

    static void refill(const Xml& source, const Xml& holder)
    {
        if (const QString kind = holdTypeOf(holder); kind == STR_IMAGE)
            carryContent(kind, source, holder);
        else
            carryContent(kind, source.elements().value(0), holder.elements().value(0));
    }

    static void changeKind(const Xml& source, Xml holder)
    {
        // A copy, since the old diagram must keep its child. The check comes before
        // removeOnlyChild, so that a source without content doesn't leave the holder bare.
        Xml content = source.elements().value(0).copy();
        if (holdTypeOf(source) != STR_IMAGE && !content)
            return;
        removeOnlyChild(holder);
        setHoldType(holder, holdTypeOf(source));
        if (holdTypeOf(source) == STR_IMAGE) {
            copyGivenAttributes(source, holder, { PROP_PLACEHOLDER_IMAGE_PATH });
            return carryContent(STR_IMAGE, source, holder);
        }
        content.setAttribute(PROP_ANIMATE_ID, freeIdFor(holder, content.attribute(PROP_ANIMATE_ID)));
        content.setAttribute(PROP_Z_ORDER, QString());
        content.removeAttribute(PROP_FONT_SIZE); // it was made for the other holder
        holder.append(content);
    }

    ContentRecord _items;
    ContentRecord _texts { [](const Xml& item) { return item.attribute(PROP_ANIMATE_ID); } };
    QSet<QString> _usedHolders;
    QString _commonKind; // what the main holders of all nodes hold, where they agree
    int _nodeLength;
    QString _referenceType;
};

// A text in a shape has the size that is made for it: a digit from a small badge would be lost in a large disc.
void carrySizes(const Xml& old, const Xml& fresh)
{
    Xml metadata = metadataOf(fresh);
    // Saved before the copying below can overwrite it. Between different designs it is put back: a
    // disc made for size 40 keeps 40 though the old badge had 12.
    const QString inShapes = metadata.attribute(PROP_PLACEHOLDER_TEXT_FONT_SIZE);
    DiagramUtils::copyFontSizeValues(metadataOf(old), metadata);
    if (old.attribute(PROP_DIAGRAM_NAME) == fresh.attribute(PROP_DIAGRAM_NAME))
        return;
    metadata.setAttribute(PROP_PLACEHOLDER_TEXT_FONT_SIZE, inShapes);
    // The line above would otherwise leave an empty attribute where the design had none.
    if (inShapes.isEmpty())
        metadata.removeAttribute(PROP_PLACEHOLDER_TEXT_FONT_SIZE);
}

} // namespace

void DiagramNodeChange::changeNodeData(bool isShapeChange, bool isDataChange)
{
    const Xml old = currentNodeXML;
    const Xml fresh = selectedNodeXML;
    const Xml oldTemplate = DiagramUtils::templateOf(old);
    // A pure change of shape is measured by the old diagram's template, if there is one; all else
    // by the model's current template.
    const Xml reference = isShapeChange && !isDataChange && oldTemplate ? oldTemplate : DiagramDataModel::instance().xmlDiagrmData;

    // Comes before the items are written, because followSwitches reads the switches from the new
    // data.
    if (!isDataChange)
        carryArrangement(old, fresh);
    const QString animationType = u"defaultAnimationType"_s;
    if (metadataOf(fresh).attribute(u"animationTypes"_s).contains(metadataOf(old).attribute(animationType)))
        copyAttributes(metadataOf(old), metadataOf(fresh), { animationType });
    if (old.attribute(PROP_DIAGRAM_CATEGORY) == STR_NUMBERS)
        updateNumberAnimation(metadataOf(old), metadataOf(fresh));

    const bool takesConnectors = !isDataChange && NodeContent::connectorsOf(fresh) == Connectors::Carry; // an arrow makes no ring
    // Around a circle a row's sizes would make the old nodes larger than the new ones.
    const QString sizesOf = fresh.attribute(PROP_DIAGRAM_TYPE) == STR_CIRCULAR ? QString() : reference.attribute(PROP_DIAGRAM_TYPE);
    // Clears the design's sample content first, so that an item without a counterpart doesn't show
    // it. Nodes beyond the old count lose their numbering too.
    for (const Xml& item : metadataOf(fresh).elements())
        emptyContent({ item }, nodeOf(item) > nodeLengthOf(old) ? Numbering::Empty : Numbering::Keep);
    OldContent content(old, takesConnectors ? NodeContent::connectorsOf(old) : Connectors::Leave, sizesOf);
    for (const Xml& item : itemsOfNodes(fresh)) {
        followSwitches(fresh, item);
        content.writeInto(item);
    }
    // Has to follow the loop: until every item has had its own counterpart, it isn't known what is
    // left.
    placeRest(old, fresh, SurplusNodes::LeaveOut, origins);

    if (isShapeChange)
        keepShape(metadataOf(old).attribute(PROP_SELECTED_SHAPE), fresh, oldTemplate);
    // The supported shapes are compared as whole names, so a part of a longer name doesn't pass. A
    // shape that isn't among them becomes empty, and keepShape then stays with the one on offer.
    if (const QString shape = selectedShapeOf(old, oldTemplate); isDataChange)
        keepShape(reference.attribute(PROP_SUPPORTED_SHAPES).split(u',').contains(shape) ? shape : QString(), fresh, reference);
    copyGivenAttributes(old, fresh, { PROP_THEME_NAME, PROP_HAS_CORPORATE_ASSET });
    copyAttributes(old, fresh, { PROP_DEFAULT_UNIQUE_STYLE });
    carrySizes(old, fresh);
    // Comes last, so that listeners get the finished data.
    dispatch<UIEvent>(NodeDataChanged, fresh);
}

} // namespace rillex::diagrams

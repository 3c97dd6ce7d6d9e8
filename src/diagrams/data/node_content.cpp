/*
 * Takes the content out of one set of items and writes it into another, as when a node gets a
 * different layout. NodeContent records its items under a key of type and kind code; writeInto()
 * looks up a counterpart for each target and refill() copies what the target's type can take.
 * Capitals are remembered apart from that, by kind code alone. The connector setting decides on
 * both sides whether items of type STR_SWF take part. The DiagramUtils functions prepare holders
 * and their children for content of another type.
 */
#include "diagrams/data/node_content.h"

#include "diagrams/data/items.h"
#include "diagrams/model/diagram_data_model.h"
#include "diagrams/model/micro_chart_constants.h"

namespace rillex::diagrams {

namespace {

bool mayBeInCapitals(const QString& type)
{
    return type == STR_TITLE || type == STR_SUB_TITLE || type == STR_BODY || type == STR_PLACEHOLDER_TEXT || type == STR_SECONDARY_TEXT;
}

// The node's number drops out: "tt1" and "tt3" both give "tt", so items of different nodes can
// match.
QString kindCodeOf(const Xml& item)
{
    return item.attribute(PROP_ANIMATE_ID).left(2);
}

// Common items are matched by kind code whatever their type, the others only within the same type.
QString keyOf(const Xml& item)
{
    return (item.flag(PROP_IS_COMMON) ? PROP_IS_COMMON : item.attribute(PROP_TYPE)) + u':' + kindCodeOf(item);
}

// --- Single holders

Xml newContent(const Xml& holder, const QString& holdType)
{
    if (holdType == STR_MICRO_CHART) {
        Xml chart = MicroChartConstants::DEFAULT_MICRO_CHART_DATA();
        chart.setAttribute(PROP_NAME, u"Microchart1"_s);
        return chart;
    }
    if (holdType == STR_ICON)
        return parseXml(uR"(<fxg type="Icons" name="Ecology6THIcon"/>)"_s);

    // The catalogue shape of the holder decides on the type and alignment of a new text. Fonts
    // come from the holder, and only where it names them.
    const Xml shape = DiagramDataModel::instance().xmlDefaultproperties.of(assetsOf(holder)).descendantWith(PROP_NAME, holder.attribute(PROP_NAME));
    Xml text = Xml::element(u"text"_s);
    text.setAttribute(PROP_TEXT, u"Enter Text"_s);
    text.setAttribute(PROP_TYPE, attributeOr(shape, u"textType"_s, STR_PLACEHOLDER_TEXT));
    copyAttributes(shape, text, { PROP_TEXT_VALIGN, PROP_TEXT_ALIGN });
    copyGivenAttributes(holder, text, { PROP_FONT_GROUP_ID, PROP_FONT_SIZE });
    return text;
}

// --- Multiple holders and grids

QStringList carriedAttributesOf(const QString& type)
{
    if (type == STR_NUMBER)
        return contentAttributesOf(type) + QStringList { PROP_NUMBER_ANIMATION, PROP_ALLOW_NUMBER_ANIMATION };
    return type == STR_MICRO_CHART ? contentAttributesOf(type) << PROP_NAME : contentAttributesOf(type);
}

void refillChildren(const Xml& source, const Xml& holder)
{
    copyAttributes(source, holder, { PROP_PLACEHOLDER_SIZE });
    const XmlList contents = source.elements();
    const XmlList children = holder.elements();
    // Children are paired by position. With three contents for five children, the last two keep
    // what they have.
    for (qsizetype i = 0; i < std::min(contents.size(), children.size()); ++i) {
        // The alignment belongs to the place and not to the content, so it is saved before the
        // attributes are deleted and then put back.
        const Xml former = children[i].copy();
        children[i].elements().value(0).remove();
        DiagramUtils::deleteChildAttributes(children[i]);
        copyAttributes(former, children[i], { PROP_TEXT_ALIGN, PROP_TEXT_VALIGN });
        // The type was deleted as well and has to come from the source, as the other attributes
        // are read according to it.
        copyAttributes(contents[i], children[i], carriedAttributesOf(contents[i].attribute(PROP_TYPE)) << PROP_TYPE);
    }
}

// Empty texts never blank an item.
void refill(const Xml& source, const Xml& item)
{
    // The type of the target decides, not that of the source, as a common item may have a
    // counterpart of another type.
    const QString type = item.attribute(PROP_TYPE);
    if (type == STR_HIGHLIGHT) {
        copyGivenAttributes(source, item, { PROP_TEXT });
        copyAttributes(source, item, { PROP_HIGHLIGHTED });
    } else if (type == STR_NUMBER) {
        if (!source.attribute(PROP_TEXT).isEmpty()) // a number takes its signs along, and none of the one before
            copyAttributes(source, item, { PROP_TEXT, PROP_PREFIX, PROP_SUFFIX });
        copyAttributes(source, item, { PROP_NUMBER_ANIMATION, PROP_ALLOW_NUMBER_ANIMATION });
    } else if (mayBeInCapitals(type)) {
        copyGivenAttributes(source, item, { PROP_TEXT });
    } else if (type == STR_ICONS) {
        copyGivenAttributes(source, item, { PROP_NAME });
    } else if (type == STR_SWF) {
        copyGivenAttributes(source, item, { PROP_NAME, PROP_ANIMATE_ELEMENT, PROP_ALPHA, PROP_FLIP });
    } else if (holdsSeveral(item)) {
        refillChildren(source, item);
    } else if (isSingleHolder(item) && type != STR_CUSTOMHOLDER) {
        refillHolder(source, item);
    }
}

} // namespace

NodeContent::Connectors NodeContent::connectorsOf(const Xml& diagram)
{
    // Only a linear diagram without a layout of its own carries its connectors along.
    const bool isPlain = diagram.attribute(PROP_DIAGRAM_TYPE) == STR_LINEAR && diagram.attribute(PROP_DIAGRAM_LAYOUT).isEmpty();
    return isPlain ? Connectors::Carry : Connectors::Leave;
}

NodeContent::NodeContent(const XmlList& items, Connectors connectors) : _items(keyOf)
{
    for (const Xml& item : items) {
        const QString type = item.attribute(PROP_TYPE);
        if (mayBeInCapitals(type))
            _allCaps.insert(kindCodeOf(item), item.attribute(PROP_ALL_CAPS));
        if (type != STR_SWF || connectors == Connectors::Carry)
            _items.record(item);
    }
}

void NodeContent::writeInto(const XmlList& items, Connectors connectors) const
{
    for (Xml item : items) {
        const QString type = item.attribute(PROP_TYPE);
        // Only the word "false" locks an item; one without the attribute is written to.
        if (item.attribute(PROP_EDITABLE) == u"false" || (type == STR_SWF && connectors == Connectors::Leave))
            continue;
        // This doesn't wait for a counterpart: a text whose type has changed still takes the
        // capitals recorded for its kind code.
        if (mayBeInCapitals(type) && _allCaps.contains(kindCodeOf(item)))
            item.setAttribute(PROP_ALL_CAPS, _allCaps.value(kindCodeOf(item)));
        if (const Xml source = counterpartOf(item))
            refill(source, item);
    }
}

Xml NodeContent::counterpartOf(const Xml& item) const
{
    return _items.counterpartOf(item);
}

// Gives a holder new default content of another type. Where it holds that type already, nothing is
// touched, so its present content survives.
void DiagramUtils::updateDefaultHolderProperties(Xml holder, const QString& holdType)
{
    if (holdTypeOf(holder) == holdType)
        return;
    removeOnlyChild(holder);
    setHoldType(holder, holdType);
    // A picture needs no child, as it lies in the holder's own attributes. The former child must
    // be gone by then all the same.
    if (holdType == STR_IMAGE)
        return;
    Xml child = newContent(holder, holdType);
    copyAttributes(holder, child, { PROP_ANIMATE, PROP_BELONG_TO, PROP_COLOR });
    const QString id = holder.attribute(PROP_ANIMATE_ID);
    // An id that ends in a digit, such as "icp2", leads to a content id derived from the holder;
    // otherwise "ic" is the starting point. The check for an empty id has to come first, since
    // back() needs a character.
    child.setAttribute(PROP_ANIMATE_ID, freeIdFor(holder, !id.isEmpty() && id.back().isDigit() ? contentIdOf(holder) : u"ic"_s));
    holder.append(child);
}

// Clears what depends on the former type, so that none of it lingers when the child takes on
// another. The alignment goes too, so a caller that wants to keep it must save it before.
void DiagramUtils::deleteChildAttributes(Xml child)
{
    for (const QString& attribute : { PROP_NAME, PROP_TYPE, PROP_TEXT, PROP_TEXT_ALIGN, PROP_TEXT_VALIGN, PROP_VAUTOSIZE, u"fontWeight"_s,
             u"textWidth"_s, u"textHeight"_s, PROP_IMAGE_CLIP, PROP_IMAGE_PATH, PROP_SCALE_TYPE_INDEX })
        child.removeAttribute(attribute);
}

} // namespace rillex::diagrams

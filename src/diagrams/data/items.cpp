/*
 * Holds the small readers that the rest of the diagram data code shares: they split compound
 * values, turn node names and counts into numbers and back, sort types into groups and find items.
 * They keep no state beyond constant tables. Lists of items refer to the elements of the document,
 * so a change made through them reaches the diagram itself. Bad or missing input mostly gives an
 * empty value or 0 rather than an error.
 */
#include "diagrams/data/items.h"

namespace rillex::diagrams {

// --- Values

QString entryOf(const QString& list, int index)
{
    return list.section(u',', index, index);
}

QString partOf(const QString& compound, int index)
{
    return compound.section(u'_', index, index);
}

bool isSwitchedOn(const QString& compound)
{
    // "true_left" is on; an empty value is off.
    return partOf(compound, 0) == u"true";
}

QString attributeOr(const Xml& element, const QString& attribute, const QString& whenEmpty)
{
    const QString value = element.attribute(attribute);
    return value.isEmpty() ? whenEmpty : value;
}

std::optional<QRectF> rectangleOf(const QString& text)
{
    // An empty text means that there is no rectangle, which differs from one of size 0.
    if (text.isEmpty())
        return std::nullopt;
    const QStringList entries = text.split(u',');
    const auto at = [&](int index) {
        const double number = toNumber(entries.value(index));
        // Keeps NaN and infinity out of the geometry: "10,x,30,40" has 0 for y.
        return std::isfinite(number) ? number : 0;
    };
    return QRectF(at(0), at(1), at(2), at(3));
}

XmlList thoseWith(const XmlList& items, const QString& attribute, const QString& value)
{
    XmlList found;
    std::copy_if(items.cbegin(), items.cend(), std::back_inserter(found), [&](const Xml& item) { return item.attribute(attribute) == value; });
    return found;
}

void copyAttributes(const Xml& from, Xml to, const QStringList& attributes)
{
    // Empty values are written as well and wipe what the target had; copyGivenAttributes() is for
    // keeping it.
    for (const QString& attribute : attributes)
        to.setAttribute(attribute, from.attribute(attribute));
}

void copyGivenAttributes(const Xml& from, Xml to, const QStringList& attributes)
{
    for (const QString& attribute : attributes) {
        if (const QString value = from.attribute(attribute); !value.isEmpty())
            to.setAttribute(attribute, value);
    }
}

// --- Nodes

static int boundedNodes(double count, int most)
{
    // NaN fails the comparison and gives 0. The limit is applied while the count is still a
    // double, since converting one that is too large for int is undefined. Fractions are cut off:
    // 2.7 gives 2.
    return count > 0 ? int(std::min<double>(count, most)) : 0;
}

int nodeCountOf(const QString& text)
{
    // Reads the text that nodeCountText() writes: "3 Nodes" gives 3.
    return boundedNodes(toNumber(text.section(u' ', 0, 0)), mostNodes);
}

QString nodeCountText(int count)
{
    return count == 1 ? u"1 Node"_s : u"%1 Nodes"_s.arg(count);
}

// A node beyond mostNodes stays beyond them: its items must not join the last one.
int nodeOf(const Xml& item)
{
    const QString node = item.attribute(PROP_BELONG_TO);
    // "node12" gives 12, and an item of no node gives 0. The prefix is checked first because
    // sliced(4) needs at least four characters.
    return node.startsWith("node"_L1) ? boundedNodes(toNumber(QStringView(node).sliced(4)), mostNodes + 1) : 0;
}

QString nodeName(int node)
{
    return u"node"_s + QString::number(node);
}

XmlList itemsOfNode(const Xml& metadata, int node)
{
    // Whole names are compared, so node 1 doesn't pick up the items of "node10".
    return thoseWith(metadata.elements(), PROP_BELONG_TO, nodeName(node));
}

// --- The diagram

Xml metadataOf(const Xml& diagramData)
{
    return diagramData.child(u"metadata"_s);
}

bool isFreeType(const QString& diagramType)
{
    return diagramType.isEmpty() || diagramType == STR_NON_LINEAR;
}

bool isLaidOutType(const QString& diagramType)
{
    // Not the opposite of isFreeType(): a type that is neither gets its items from the entry for
    // its count, as free types do, but the fixed size of the laid out ones.
    return diagramType == STR_LINEAR || diagramType == STR_CIRCULAR;
}

bool runsAcross(const QString& subType)
{
    // The two diagonals are told apart here: rising ones count as across, falling ones as down in
    // runsDown(). Other subtypes are neither.
    return subType == STR_HORIZONTAL || subType == STR_DIAGONAL_BOTTOM_TO_TOP;
}

bool runsDown(const QString& subType)
{
    return subType == STR_VERTICAL || subType == STR_DIAGONAL_TOP_TO_BOTTOM;
}

Assets assetsOf(const Xml& diagramOrItem)
{
    return diagramOrItem.flag(PROP_HAS_CORPORATE_ASSET) ? Assets::Corporate : Assets::Standard;
}

// --- Items

bool isTextType(const QString& type)
{
    static const QStringList types { STR_TITLE, STR_SUB_TITLE, STR_BODY, STR_NUMBER, STR_HIGHLIGHT, STR_PLACEHOLDER_TEXT, STR_SECONDARY_TEXT,
        STR_TEXT };
    return types.contains(type);
}

bool isClipType(const QString& type)
{
    return type == STR_SWF || type == STR_ITEM_SWF;
}

bool isSingleHolder(const Xml& item)
{
    static const QStringList types { STR_IMAGEHOLDER, STR_ICONHOLDER, STR_CUSTOMHOLDER, STR_TEXTHOLDER };
    return types.contains(item.attribute(PROP_TYPE));
}

bool holdsSeveral(const Xml& item)
{
    const QString type = item.attribute(PROP_TYPE);
    return type == STR_MULTIPLEHOLDER || type == STR_GRID;
}

bool hasKnownType(const Xml& item)
{
    static const QStringList types { STR_SHAPE, STR_ICONS, STR_ICON, STR_IMAGE, STR_MICRO_CHART, PROP_CUSTOM_SHAPE };
    const QString type = item.attribute(PROP_TYPE);
    return types.contains(type) || isTextType(type) || isClipType(type) || isSingleHolder(item) || holdsSeveral(item);
}

bool isCustomImage(const Xml& item)
{
    return item.attribute(PROP_NAME) == STR_CUSTOM_IMAGE;
}

bool isSwitchedOff(const Xml& item)
{
    // One mark that says "false" is enough, and a missing mark doesn't switch an item off.
    const auto isOff = [&](const QString& mark) { return item.attribute(mark) == u"false"; };
    return isOff(PROP_ADDITIONAL_HOLDER) || isOff(PROP_PRIMARY_TYPE) || isOff(PROP_SECONDARY_TYPE);
}

bool isAnimatedNumber(const Xml& item)
{
    // A number without the attribute counts as having the default animation, which is none of its
    // own.
    const QString animation = attributeOr(item, PROP_NUMBER_ANIMATION, STR_DEFAULT);
    return item.attribute(PROP_TYPE) == STR_NUMBER && animation != STR_DEFAULT && animation != u"None";
}

QString holdTypeOf(const Xml& holder)
{
    static const QHash<QString, QString> byKind {
        { STR_IMAGEHOLDER, STR_IMAGE },
        { STR_ICONHOLDER, STR_ICON },
        { STR_CUSTOMHOLDER, STR_ICON },
        { STR_TEXTHOLDER, STR_TEXT },
    };
    // What the holder says goes before what its kind implies. A holder of several that says
    // nothing gives an empty type.
    const QString said = holder.attribute(PROP_HOLD_TYPE);
    return said.isEmpty() ? byKind.value(holder.attribute(PROP_TYPE)) : said;
}

// A holder gives way to a micro chart, but not to the icon that takes its place.
void setHoldType(Xml holder, const QString& holdType)
{
    // Has to be asked before the new type is written, since holdTypeOf() reads the same attribute.
    if (holdTypeOf(holder) == STR_MICRO_CHART && holdType == STR_ICON)
        holder.setAttribute(PROP_ON_HOLDER, true);
    holder.setAttribute(PROP_HOLD_TYPE, holdType);
}

QString acceptedStyleOf(const Xml& item, const QString& style)
{
    const QString accepted = item.attribute(PROP_ACCEPTED_STYLES);
    const QString first = entryOf(accepted);
    // An item without a list takes any style. With the list "a,b", the style "c" is replaced by
    // "a".
    return accepted.contains(style) || first.isEmpty() ? style : first;
}

QString roleOf(const Xml& item)
{
    QString id = item.attribute(PROP_ANIMATE_ID);
    // "bt12" gives "bt"; digits inside the id stay, and an id of digits alone gives an empty role.
    while (!id.isEmpty() && id.back().isDigit())
        id.chop(1);
    return id;
}

QString elementKeyOf(const Xml& item)
{
    const QString type = item.attribute(PROP_TYPE);
    if (type == PROP_CUSTOM_SHAPE)
        return type;
    // A text directly in the metadata gets "text::bt2", but inside a holder "fxg::bt2", the same
    // form as the group name that refillHolder() gives to adopted content.
    const bool isHeld = item.parent().hasAttribute(PROP_TYPE); // the metadata has none
    const QString kind = isClipType(type) ? u"swf::"_s : isTextType(type) && !isHeld ? u"text::"_s : u"fxg::"_s;
    return kind + item.attribute(PROP_ANIMATE_ID);
}

XmlList numbersOf(const Xml& metadata)
{
    XmlList items = metadata.elements();
    // Goes through a fresh list, because the one being added to may move its contents while it
    // grows.
    for (const Xml& item : metadata.elements()) {
        if (holdsSeveral(item) || item.attribute(PROP_TYPE) == STR_TEXTHOLDER)
            items += item.elements();
    }
    return thoseWith(items, PROP_TYPE, STR_NUMBER);
}

XmlList textFormatsOf(const Xml& item)
{
    XmlList formats;
    for (const Xml& text : item.elements(u"text"_s))
        formats += text.child(u"flashrichtext"_s).elements(u"textformat"_s);
    return formats;
}

} // namespace rillex::diagrams

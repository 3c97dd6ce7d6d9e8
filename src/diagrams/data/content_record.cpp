/*
 * Moves what people have put into one design over to another, either attribute by attribute
 * between pieces of the same kind or by refilling a holder. refillHolder() goes one of four ways
 * by what the source holds: picture attributes on the holder itself, nothing, a new name for the
 * icon already there, or a copy of the content, adopted under an id of the new design. The items
 * are changed in place.
 */
#include "diagrams/data/content_record.h"

#include "diagrams/data/items.h"

namespace rillex::diagrams {

QString ContentRecord::byTypeAndId(const Xml& item)
{
    const QString type = isSingleHolder(item) ? STR_ICONHOLDER : holdsSeveral(item) ? STR_MULTIPLEHOLDER : item.attribute(PROP_TYPE);
    return type + u':' + item.attribute(PROP_ANIMATE_ID);
}

QStringList contentAttributesOf(const QString& kind)
{
    static const QHash<QString, QStringList> attributes {
        { STR_HIGHLIGHT, { PROP_TEXT, PROP_HIGHLIGHTED } },
        { STR_NUMBER, { PROP_TEXT, PROP_PREFIX, PROP_SUFFIX } },
        { STR_ICON, { PROP_NAME } },
        { STR_ICONS, { PROP_NAME } },
        { STR_IMAGE, pictureAttributes },
        { STR_MICRO_CHART, { u"data"_s, PROP_PREFIX, PROP_SUFFIX } },
    };
    // A kind outside the table carries its text if it is a text type; for others the list is empty
    // and nothing is copied.
    return attributes.value(kind, isTextType(kind) ? QStringList { PROP_TEXT } : QStringList());
}

void carryContent(const QString& kind, const Xml& source, const Xml& item)
{
    if (!source)
        return;
    copyGivenAttributes(source, item, contentAttributesOf(kind));
    if (kind == STR_MICRO_CHART)
        copyGivenAttributes(source, item, { PROP_NAME });
    // Here empty values are written too: where the source "50" has no suffix, a "%" of the design
    // has to go.
    if (kind == STR_NUMBER || kind == STR_MICRO_CHART)
        copyAttributes(source, item, { PROP_PREFIX, PROP_SUFFIX });
}

QString contentIdOf(const Xml& holder, const QString& numberCode)
{
    const QString id = holder.attribute(PROP_ANIMATE_ID);
    // An id without the prefix gets the new one at its end: "x2" of an image holder gives "x2ic".
    const auto replaced = [&](const QString& prefix, const QString& other) { return id.section(prefix, 0, 0) + other + id.section(prefix, 1, 1); };
    if (id.contains("tp"_L1))
        return replaced(u"tp"_s, holder.attribute(PROP_TEXT_HOLD_TYPE) == STR_NUMBER ? numberCode : u"bt"_s);
    return replaced(holder.attribute(PROP_TYPE) == STR_IMAGEHOLDER ? u"imp"_s : u"icp"_s, u"ic"_s);
}

void removeOnlyChild(const Xml& holder)
{
    if (XmlList children = holder.elements(); children.size() == 1)
        children.first().remove();
}

QString freeIdFor(const Xml& holder, const QString& wanted)
{
    return holder.parent().descendantWith(PROP_ANIMATE_ID, wanted) ? wanted + u'_' + holder.attribute(PROP_ANIMATE_ID) : wanted;
}

static void adopt(Xml holder, Xml child, const QString& id)
{
    const QString color = holder.attribute(PROP_COLOR);
    // The id is settled before the child is attached, or freeIdFor() would find the child itself.
    // A wanted "ic2" that is taken becomes "ic2_icp2", and the group name below is built from that
    // result.
    child.setAttribute(PROP_ANIMATE_ID, freeIdFor(holder, id));
    child.setAttribute(PROP_GROUP_NAME, u"fxg::"_s + child.attribute(PROP_ANIMATE_ID));
    child.setAttribute(PROP_BELONG_TO, holder.attribute(PROP_BELONG_TO));
    child.setAttribute(PROP_COLOR, color.contains(STR_BG_COLOR) ? PROP_COLOR + color.section(STR_BG_COLOR, 1, 1) : color);
    holder.append(child);
}

void refillHolder(const Xml& source, Xml holder, const QString& numberCode)
{
    const QString holdType = holdTypeOf(source);
    const Xml content = source.elements().value(0);
    copyGivenAttributes(source, holder, { PROP_PLACEHOLDER_SIZE });
    const bool keepsChild = holdType == STR_ICON && holder.attribute(PROP_HOLD_TYPE) == STR_ICON && holder.elements().size() == 1;
    if (holdType == STR_IMAGE) {
        removeOnlyChild(holder);
        copyAttributes(source, holder, pictureAttributes);
    } else if (!content) {
        return;
    } else if (keepsChild) {
        copyAttributes(content, holder.elements().first(), { PROP_NAME });
    } else {
        // Read before the old child is removed, since the new one takes over its id. With the old
        // child gone, freeIdFor() no longer finds the id on it.
        const QString id = attributeOr(holder.elements().value(0), PROP_ANIMATE_ID, contentIdOf(holder, numberCode));
        removeOnlyChild(holder);
        Xml moved = content.copy();
        moved.removeAttribute(PROP_FONT_SIZE); // it was made for the other holder
        adopt(holder, moved, id);
    }
    setHoldType(holder, holdType);
    if (holdType == STR_TEXT)
        copyGivenAttributes(holder, holder.elements().first(), { PROP_FONT_GROUP_ID, PROP_FONT_SIZE });
}

} // namespace rillex::diagrams

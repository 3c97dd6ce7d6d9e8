/*
 * Finds the pieces of a diagram that can be filled, reads what they say and empties them.
 * piecesOf() looks at items and their children, and pieceKindOf() decides which of these count;
 * the kind then tells which attributes hold the content. A text that is merely its node's number
 * is recognised by isNumbering(), and emptyContent() spares it unless told otherwise.
 */
#include "diagrams/data/own_content.h"

#include "diagrams/catalogue/templates.h"
#include "diagrams/data/content_record.h"
#include "diagrams/data/items.h"

namespace rillex::diagrams {

// --- Pieces

XmlList piecesOf(const XmlList& items)
{
    XmlList pieces;
    for (const Xml& item : items) {
        if (item.attribute(PROP_EDITABLE) == u"false")
            continue;
        // A holder with a picture is the piece itself, as the picture's path stands on it. Other
        // single holders have no kind of their own, so only their children are taken.
        const bool holdsItems = holdsSeveral(item) || (isSingleHolder(item) && holdTypeOf(item) != STR_IMAGE);
        for (const Xml& piece : XmlList { item } + (holdsItems ? item.elements() : XmlList())) {
            if (!pieceKindOf(piece).isEmpty())
                pieces.append(piece);
        }
    }
    return pieces;
}

QString pieceKindOf(const Xml& item)
{
    const QString type = item.attribute(PROP_TYPE);
    if (isSingleHolder(item))
        return holdTypeOf(item) == STR_IMAGE ? STR_IMAGE : QString();
    if (isTextType(type) || type == STR_ICONS || type == STR_IMAGE)
        return type;
    const Xml holder = item.parent();
    return isSingleHolder(holder) ? holdTypeOf(holder) : type == STR_MICRO_CHART ? type : QString();
}

QString contentOf(const Xml& piece)
{
    const QString kind = pieceKindOf(piece);
    if (kind == STR_IMAGE)
        return piece.attribute(PROP_IMAGE_PATH);
    // Both occur, since the kind is either the item's own type or what its holder holds.
    if (kind == STR_ICONS || kind == STR_ICON)
        return piece.attribute(PROP_NAME);
    const QString said = piece.attribute(kind == STR_MICRO_CHART ? u"data"_s : PROP_TEXT);
    // "40" with the prefix "$" and the suffix "M" gives "$40M". Without a text the prefix and
    // suffix are left out, or hasContent() would find content in an empty diagram.
    return said.isEmpty() ? said : piece.attribute(PROP_PREFIX) + said + piece.attribute(PROP_SUFFIX);
}

bool hasContent(const Xml& diagramData)
{
    return std::ranges::any_of(piecesOf(metadataOf(diagramData).elements()), [](const Xml& piece) { return !contentOf(piece).isEmpty(); });
}

// --- Numbering

bool isNumbering(const Xml& piece)
{
    return piece.attribute(PROP_TYPE) == STR_PLACEHOLDER_TEXT && piece.attribute(PROP_TEXT) == QString::number(nodeOf(piece));
}

// Those that stand in the same place of each node.
static XmlList lineOf(const Xml& metadata, const Xml& piece)
{
    const auto placeOf = [](const Xml& each) { return roleOf(isSingleHolder(each.parent()) ? each.parent() : each); };
    XmlList line = piecesOf(metadata.elements());
    line.removeIf([&, place = placeOf(piece)](const Xml& each) { return placeOf(each) != place; });
    return line;
}

bool countsNodes(const Xml& diagramData, const Xml& piece)
{
    const XmlList designed = lineOf(metadataOf(DiagramUtils::templateOf(diagramData).elements().value(0)), piece);
    // One node that says something else is enough to make the whole line ordinary text. The piece
    // is tested on its own too, because all_of() is true of an empty list.
    return isNumbering(piece) && std::ranges::all_of(lineOf(metadataOf(diagramData), piece) + designed, isNumbering);
}

void emptyContent(const XmlList& items, Numbering numbering)
{
    for (Xml piece : piecesOf(items)) {
        if (numbering == Numbering::Keep && isNumbering(piece))
            continue;
        for (const QString& attribute : contentAttributesOf(pieceKindOf(piece))) {
            if (piece.hasAttribute(attribute))
                piece.setAttribute(attribute, QString());
        }
    }
}

} // namespace rillex::diagrams

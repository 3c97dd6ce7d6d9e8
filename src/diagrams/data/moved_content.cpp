/*
 * Moves content that a new design has no counterpart for into other pieces, and writes later edits
 * of it back. placeRest() groups the old pieces by node, strikes out what the fresh data already
 * has and hands the rest one by one to a Mover, which fills a free piece or adds a line to a text;
 * with Origins::Forget it may also keep a picture beside the metadata. With Origins::Remember the
 * receiving piece lists the ids of its sources in PROP_STORED_IDS, in the order of its lines.
 * returnMovedText() relies on that order when it deals the lines out again.
 */
#include "diagrams/data/moved_content.h"

#include "diagrams/catalogue/menus.h"
#include "diagrams/data/content_record.h"
#include "diagrams/data/items.h"
#include "diagrams/data/own_content.h"
#include "diagrams/model/diagram_data_model.h"

namespace rillex::diagrams {

namespace {

constexpr QChar lineBreak = u'\n';
const QString unplacedContent = u"unplacedContent"_s; // beside the metadata

// --- Pieces

Xml itemOf(const Xml& piece)
{
    const Xml parent = piece.parent();
    return isSingleHolder(parent) || holdsSeveral(parent) ? parent : piece;
}

// The switch may lie on the piece or on the holder around it, so both are asked.
bool isShown(const Xml& piece)
{
    return !isSwitchedOff(piece) && !isSwitchedOff(itemOf(piece)) && itemOf(piece).attribute(PROP_SUB_TYPE) != STR_CALL_OUT;
}

XmlList shownPiecesOf(const XmlList& items)
{
    XmlList pieces = piecesOf(items);
    pieces.removeIf(std::not_fn(isShown));
    return pieces;
}

// A numbering gives way to moved content, so its piece counts as free although it isn't empty.
bool isFree(const Xml& piece)
{
    return contentOf(piece).isEmpty() || isNumbering(piece);
}

// Old data may tell it in the ids alone.
int nodeOfPiece(const Xml& piece)
{
    const Xml item = itemOf(piece);
    const int node = nodeOf(item);
    // Where no node is named, the number behind the role counts: "icp3" gives 3. An id without a
    // number gives 0, which is raised to 1, so that a piece always falls into some node.
    return node > 0 ? node : std::max(1, item.attribute(PROP_ANIMATE_ID).sliced(roleOf(item).size()).toInt());
}

// --- Texts

// Where a text of that kind stands best: an aside comes last, as it is small. A disc with a number on it has no room for words.
QStringList placesFor(const QString& type)
{
    static const QHash<QString, QStringList> places {
        { STR_HIGHLIGHT, { STR_HIGHLIGHT } },
        { STR_BODY, { STR_BODY, STR_TITLE, STR_SUB_TITLE, STR_SECONDARY_TEXT } },
        { STR_SECONDARY_TEXT, { STR_SECONDARY_TEXT, STR_BODY, STR_SUB_TITLE, STR_TITLE } },
        { STR_NUMBER, { STR_NUMBER, STR_PLACEHOLDER_TEXT, STR_TITLE, STR_SUB_TITLE, STR_BODY, STR_SECONDARY_TEXT } },
    };
    // Any other kind looks for its own first. A title is listed twice that way, which merely
    // repeats a search that found nothing.
    return places.value(type, { type, STR_TITLE, STR_SUB_TITLE, STR_BODY, STR_SECONDARY_TEXT });
}

// Into the items of one node
class Mover {
public:
    // The items must not be empty, as the data around them is reached through the first one. The
    // old pieces are those of the whole node, also the ones that have arrived already, because
    // addLine() sorts by their order.
    Mover(const XmlList& items, const XmlList& oldPieces, Origins origins) : _items(items), _origins(origins)
    {
        for (const Xml& piece : oldPieces)
            _oldContent.append(contentOf(piece));
    }

    // A design that doesn't count its nodes itself may still have empty discs for that.
    void placeNumbering(const Xml& source) const { placePicture(source); }

    bool place(const Xml& source) const // in a piece of its own; otherwise as well as can be
    {
        const QString kind = pieceKindOf(source);
        // Placeholder texts stand in holders, so they look for a place as icons and pictures do.
        // Other texts first try to become the share of a chart.
        const bool standsInHolder = !isTextType(kind) || kind == STR_PLACEHOLDER_TEXT;
        if (standsInHolder ? placePicture(source) : placeShare(source))
            return true;
        if (isTextType(kind) || kind == STR_MICRO_CHART) // at least its number
            return placeText(source);
        if (_origins == Origins::Forget)
            keepUnplaced(source);
        return false;
    }

private:
    // --- Texts

    bool placeText(const Xml& source) const
    {
        const XmlList pieces = shownPiecesOf(_items);
        const QStringList places = placesFor(source.attribute(PROP_TYPE));
        // Every place is searched for a free piece before a text is shared: an empty body is
        // preferred to one more line in a full title.
        for (const QString& place : places) {
            const XmlList alike = thoseWith(pieces, PROP_TYPE, place);
            if (const auto free = std::ranges::find_if(alike, isFree); free != alike.end()) {
                fill(*free, source);
                return true;
            }
        }
        for (const QString& place : places) {
            const Xml piece = thoseWith(pieces, PROP_TYPE, place).value(0);
            if (piece && place != STR_NUMBER && place != STR_PLACEHOLDER_TEXT) {
                addLine(piece, source);
                // The source is readable but has no piece of its own, which the caller has to
                // report.
                return false;
            }
        }
        if (source.attribute(PROP_TYPE) == STR_HIGHLIGHT && _origins == Origins::Forget) { // the design has no captions, but another may
            Xml caption = _items.first().parent().append(source.copy());
            caption.setAttribute(PROP_ANIMATE_ID, freeIdFor(_items.first(), source.attribute(PROP_ANIMATE_ID)));
        }
        return false;
    }

    void fill(Xml piece, const Xml& source) const
    {
        // Pieces of one kind pass on all that carryContent() takes; between two kinds only the
        // text goes over.
        const QString type = piece.attribute(PROP_TYPE);
        if (type == source.attribute(PROP_TYPE))
            carryContent(type, source, piece);
        else
            piece.setAttribute(PROP_TEXT, contentOf(source));
        copyGivenAttributes(source, piece, { PROP_ALL_CAPS });
        remember(piece, { source.attribute(PROP_ANIMATE_ID) });
    }

    void addLine(Xml piece, const Xml& source) const
    {
        QStringList lines { piece.attribute(PROP_TEXT), contentOf(source) };
        // The ids run parallel to the lines and are swapped along with them. A piece that shares
        // for the first time starts with its own id; after that the list grows, from "tt1,st1" to
        // "tt1,st1,bt1".
        QStringList ids { attributeOr(piece, PROP_STORED_IDS, piece.attribute(PROP_ANIMATE_ID)), source.attribute(PROP_ANIMATE_ID) };
        if (oldPlaceOf(lines[1]) < oldPlaceOf(lines[0])) {
            lines.swapItemsAt(0, 1);
            ids.swapItemsAt(0, 1);
        }
        piece.setAttribute(PROP_TEXT, lines.join(lineBreak));
        remember(piece, ids);
    }

    qsizetype oldPlaceOf(const QString& text) const
    {
        // A joined text is found by the content it starts with. With the old contents "Plan" and
        // "Do", a text "Do it" gives 1, and words that match neither give 2, behind all old ones.
        // An empty content would match every text, but placeRest() passes none.
        return std::ranges::find_if(_oldContent, [&](const QString& old) { return text.startsWith(old); }) - _oldContent.begin();
    }

    void remember(Xml piece, const QStringList& ids) const
    {
        if (_origins == Origins::Remember)
            piece.setAttribute(PROP_STORED_IDS, ids.join(u','));
    }

    // --- Icons, pictures and micro charts

    // A percentage goes into an empty micro chart: left empty beside it, that would seem to say 0%.
    bool placeShare(const Xml& source) const
    {
        XmlList charts = shownPiecesOf(_items);
        charts.removeIf([](const Xml& piece) { return !isFree(piece) || pieceKindOf(piece) != STR_MICRO_CHART; });
        if (charts.isEmpty() || source.attribute(PROP_TYPE) != STR_NUMBER || !contentOf(source).endsWith(u'%'))
            return false;
        // The number and its signs go over separately: the text "45" with the suffix "%" becomes
        // the data "45" with that suffix.
        charts.first().setAttribute(u"data"_s, source.attribute(PROP_TEXT));
        copyAttributes(source, charts.first(), { PROP_PREFIX, PROP_SUFFIX });
        remember(charts.first(), { source.attribute(PROP_ANIMATE_ID) });
        return true;
    }

    static bool canHold(const Xml& holder, const QString& holdType)
    {
        // The catalogue entry with the holder's name tells what the shape takes, in one flag for
        // each hold type.
        const Xml shape = catalogueItem(DiagramDataModel::instance().xmlDefaultproperties.of(assetsOf(holder)), holder.attribute(PROP_NAME));
        return shape.flag(u"hold"_s + holdType);
    }

    // The piece in a holder of its own, whatever it stood in.
    static Xml heldAlone(const Xml& piece)
    {
        // A single holder comes back itself, still part of its data, so copy it before changing
        // it. For any other piece a new holder is built.
        if (isSingleHolder(itemOf(piece)))
            return itemOf(piece);
        const QString kind = pieceKindOf(piece);
        Xml holder = Xml::element(u"fxg"_s);
        holder.setAttribute(PROP_TYPE, STR_ICONHOLDER);
        holder.setAttribute(PROP_HOLD_TYPE, kind == STR_ICONS ? STR_ICON : kind);
        // A picture lies in the attributes of its holder, other content in a child.
        if (kind == STR_IMAGE)
            copyAttributes(piece, holder, pictureAttributes);
        else
            holder.append(piece.copy());
        return holder;
    }

    void keepUnplaced(const Xml& source) const
    {
        Xml kept = heldAlone(source).copy();
        // The id and the node's name let a later placeRest() sort the piece into its node again.
        // The items are children of the metadata, so two steps up lead to the diagram's data.
        kept.setAttribute(PROP_ANIMATE_ID, itemOf(source).attribute(PROP_ANIMATE_ID));
        kept.setAttribute(PROP_BELONG_TO, nodeName(nodeOfPiece(source)));
        _items.first().parent().parent().ensureChild(unplacedContent).append(kept);
    }

    // First where one of its kind is missing.
    bool placePicture(const Xml& source) const
    {
        XmlList free = shownPiecesOf(_items);
        free.removeIf([](const Xml& piece) { return !isFree(piece) || isCustomImage(piece); });
        const QString kind = pieceKindOf(source);
        // Changing what a holder holds is the second choice, for when no free piece is of the same
        // kind.
        if (const Xml piece = alikeIn(free, kind)) {
            carryContent(kind, source, piece);
            remember(piece, { source.attribute(PROP_ANIMATE_ID) });
            return true;
        }
        const Xml held = heldAlone(source);
        for (const Xml& piece : std::as_const(free)) {
            const Xml holder = itemOf(piece);
            if (!isSingleHolder(holder) || !canHold(holder, holdTypeOf(held)))
                continue;
            // The size of the placeholder belongs to this design, so it is put back after the
            // refill.
            const Xml former = holder.copy();
            refillHolder(held, holder);
            copyAttributes(former, holder, { PROP_PLACEHOLDER_SIZE });
            // The refill may have replaced the content, so the piece to mark is looked up anew.
            remember(piecesOf({ holder }).value(0), { source.attribute(PROP_ANIMATE_ID) });
            return true;
        }
        return false;
    }

    static Xml alikeIn(const XmlList& pieces, const QString& kind)
    {
        // The two types for icons count as one kind.
        const auto isIcon = [](const QString& each) { return each == STR_ICON || each == STR_ICONS; };
        for (const Xml& piece : pieces) {
            if (pieceKindOf(piece) == kind || (isIcon(pieceKindOf(piece)) && isIcon(kind)))
                return piece;
        }
        return {};
    }

    const XmlList _items;
    const Origins _origins;
    QStringList _oldContent; // in its order
};

} // namespace

XmlList placeRest(const Xml& oldData, const Xml& freshData, SurplusNodes surplus, Origins origins)
{
    const int nodeCount = nodeCountOf(freshData.attribute(PROP_DEFAULT_NODE));
    XmlList crowded;
    QMap<int, XmlList> sources;
    // What an earlier design had no place for is offered again, together with the metadata.
    for (const Xml& piece : shownPiecesOf(metadataOf(oldData).elements() + oldData.child(unplacedContent).elements())) {
        const int node = nodeOfPiece(piece);
        // In a design of three nodes, Join puts the pieces of node 5 into node 3, while LeaveOut
        // passes them over.
        if (!contentOf(piece).isEmpty() && (node <= nodeCount || surplus == SurplusNodes::Join))
            sources[std::min(node, nodeCount)].append(piece);
    }
    for (const auto& [node, pieces] : sources.asKeyValueRange()) {
        XmlList items = itemsOfNode(metadataOf(freshData), node);
        if (items.isEmpty() && origins == Origins::Forget) // not each design has something in every node
            items = metadataOf(freshData).elements();
        if (items.isEmpty())
            continue;
        QStringList arrived;
        for (const Xml& piece : piecesOf(items))
            arrived.append(contentOf(piece));
        XmlList rest = pieces;
        // Each arrival cancels one old piece only: of "A", "A" and "B", with "A" and "B" arrived,
        // one "A" is still to be placed.
        rest.removeIf([&](const Xml& piece) { return arrived.removeOne(contentOf(piece)); });
        // Titles choose first, and a numbering last.
        const auto isCounted = [&](const Xml& piece) { return countsNodes(oldData, piece); };
        // The sort is stable, so pieces of the same rank are placed in their old order.
        std::ranges::stable_sort(rest, {}, [&](const Xml& piece) { return piece.attribute(PROP_TYPE) == STR_TITLE ? 0 : isCounted(piece) ? 2 : 1; });
        const Mover mover(items, pieces, origins);
        for (const Xml& piece : std::as_const(rest)) {
            // A numbering that finds no empty disc is not reported as crowded.
            if (isCounted(piece))
                mover.placeNumbering(piece);
            else if (!mover.place(piece))
                crowded.append(piece);
        }
    }
    return crowded;
}

bool hasMovedIn(const Xml& item)
{
    return std::ranges::any_of(piecesOf({ item }), [](const Xml& piece) { return piece.hasAttribute(PROP_STORED_IDS); });
}

// --- Back again

// A number keeps its unit, unless that was typed over.
static void writeText(Xml piece, const QString& text)
{
    const bool isChart = pieceKindOf(piece) == STR_MICRO_CHART;
    // Pictures take no text, and a content that wasn't edited keeps its number and signs as they
    // are.
    if (!(isChart || isTextType(piece.attribute(PROP_TYPE))) || contentOf(piece) == text)
        return;
    const QString prefix = piece.attribute(PROP_PREFIX);
    const QString suffix = piece.attribute(PROP_SUFFIX);
    // With the prefix "$" and the suffix "M", "$12M" is stored as "12" and keeps both signs, while
    // "12M" is stored whole and loses them. The size check demands at least one character between
    // the signs.
    const bool hasUnit = text.size() > prefix.size() + suffix.size() && text.startsWith(prefix) && text.endsWith(suffix);
    piece.setAttribute(isChart ? u"data"_s : PROP_TEXT, hasUnit ? text.sliced(prefix.size()).chopped(suffix.size()) : text);
    if (hasUnit)
        return;
    piece.removeAttribute(PROP_PREFIX);
    piece.removeAttribute(PROP_SUFFIX);
}

// Each takes as many lines as it had, and the last one all that are left.
static void returnLines(QStringList lines, const XmlList& origins)
{
    for (const Xml& origin : origins) {
        // With origins of two lines and one, four typed lines are dealt out as two and two. A
        // single typed line goes to the first, and the last one becomes empty.
        const qsizetype count = &origin == &origins.last() ? lines.size() : std::min(lines.size(), contentOf(origin).count(lineBreak) + 1);
        writeText(origin, lines.mid(0, count).join(lineBreak));
        lines.remove(0, count);
    }
}

void returnMovedText(const Xml& piece, const Xml& storedData)
{
    XmlList origins;
    // The ids stand in the order of the lines, so the origins must be collected in that order too.
    for (const QString& id : piece.attribute(PROP_STORED_IDS).split(u',', Qt::SkipEmptyParts))
        origins.append(metadataOf(storedData).descendantWith(PROP_ANIMATE_ID, id));
    returnLines(contentOf(piece).split(lineBreak), origins);
}

} // namespace rillex::diagrams

/*
 * Writes an element as a row of UTF-8 pieces and takes over the pieces of an earlier snapshot
 * whose nodes are still the same. A piece is either a lone tag or a run of neighbouring nodes.
 * Taker first cuts the tree into pieces, then writes those that have no text yet, in parallel.
 * What has changed is told by moments: edits stamp nodes with the current one, and each snapshot
 * of an element closes it.
 */
#include "runtime/xml/xml_snapshot.h"

#include "runtime/object/parallel.h"
#include "runtime/xml/xml_writer.h"

#include <QHash>

namespace rillex {

// Documents keep their many small elements two levels down: cells in the cells of a grid.
static constexpr int listLevels = 2;
// A change inside a node makes its whole piece be written anew, so this bounds the work for one
// edit.
static constexpr qsizetype longestPiece = 32; // nodes

class XmlSnapshot::Taker {
public:
    Taker(XmlSnapshot& snapshot, const XmlSnapshot& earlier) : _pieces(snapshot._pieces), _earlier(earlier)
    {
        for (const Piece& piece : earlier._pieces) {
            if (!piece.nodes.isEmpty())
                _known.insert(piece.nodes.constFirst(), &piece);
        }
    }

    void take(const Xml& element, int level = 0)
    {
        const XmlList& children = element.node()->children;
        // Only pure lists of elements are taken apart; an element with text in it, or without
        // children, goes into a piece whole.
        const bool isList = level < listLevels && !children.isEmpty()
            && std::all_of(children.begin(), children.end(), [](const Xml& child) { return child.isElement(); });
        if (!isList) {
            _nodes.append(element.node());
            if (_nodes.size() == longestPiece)
                finishPiece();
            return;
        }
        addTag(startTag(element));
        for (qsizetype i = 0; i < children.size();) {
            // Pieces fall back into step after an edit. If a node enters at 5, a new piece takes 0
            // to 31, the old node 31 stands alone at 32, and from 33 the old second piece fits
            // again.
            if (const Piece* piece = unchangedPiece(*element.node(), i)) {
                finishPiece();
                _pieces.append(*piece);
                i += piece->nodes.size();
            } else {
                take(children.at(i++), level + 1);
            }
        }
        addTag("</" + element.name().toUtf8() + '>');
    }

    void finishPiece()
    {
        if (!_nodes.isEmpty())
            _pieces.append({ std::exchange(_nodes, {}), {} });
    }

    // A new row changes every cell below it, so there can be hundreds of pieces.
    void writePieces()
    {
        constexpr int piecesOfAShare = 16;
        // Tags and pieces taken over have their text already. The pointers hold because no piece
        // is added from here on.
        std::vector<Piece*> unwritten;
        for (Piece& piece : _pieces) {
            if (piece.text.isEmpty())
                unwritten.push_back(&piece);
        }
        const int count = int(unwritten.size());
        // Rounds up: 40 pieces make 55 / 16 = 3 shares, the last with 8. No two shares touch the
        // same piece.
        inParallel((count + piecesOfAShare - 1) / piecesOfAShare, [&](int share) {
            for (int i = share * piecesOfAShare; i < std::min(count, (share + 1) * piecesOfAShare); ++i)
                unwritten[i]->text = writeXml(unwritten[i]->nodes);
        });
    }

private:
    const Piece* unchangedPiece(const XmlNode& parent, qsizetype start) const
    {
        const XmlList& children = parent.children;
        // A change also stamps the nodes above it, so an old stamp here spares a look at the
        // children's.
        const bool mayHaveChanged = parent.changedAt > _earlier._moment;
        const Piece* piece = _known.value(children.at(start).node());
        if (!piece || piece->nodes.size() > children.size() - start)
            return nullptr;
        for (qsizetype i = 0; i < piece->nodes.size(); ++i) {
            const XmlNode* node = children.at(start + i).node();
            // An equal address isn't enough: a new node may have the place of a dead one, but it
            // was born with a later stamp.
            if (node != piece->nodes.at(i) || (mayHaveChanged && node->changedAt > _earlier._moment))
                return nullptr;
        }
        return piece;
    }

    static QByteArray startTag(const Xml& element)
    {
        XmlNode childless(XmlNode::Kind::Element, element.name());
        childless.attributes = element.attributes();
        // Without children it is written as `<a b="1"/>`; the last two characters make way for
        // `>`.
        return writeXml({ &childless }).chopped(2) + '>';
    }

    void addTag(const QByteArray& tag)
    {
        finishPiece();
        _pieces.append({ {}, tag });
    }

    QList<Piece>& _pieces;
    const XmlSnapshot& _earlier;
    QHash<const XmlNode*, const Piece*> _known; // by their first nodes
    QList<const XmlNode*> _nodes; // of the next piece
};

XmlSnapshot::XmlSnapshot(const Xml& element, const XmlSnapshot& earlier)
{
    if (!element)
        return;
    Taker taker(*this, earlier);
    taker.take(element);
    taker.finishPiece();
    taker.writePieces();
    // Closes the moment after the writing. If this one gets 1, later edits stamp 2, which is
    // greater and so counts as changed.
    _moment = XmlNode::moment++;
}

// The same text may be cut into other pieces.
bool XmlSnapshot::operator==(const XmlSnapshot& other) const
{
    auto mine = _pieces.begin();
    auto others = other._pieces.begin();
    QByteArrayView left;
    QByteArrayView right;
    for (;;) {
        if (left.isEmpty() && mine != _pieces.end())
            left = (mine++)->text;
        if (right.isEmpty() && others != other._pieces.end())
            right = (others++)->text;
        // Compares as far as both reach. For `<a>` and `<a><b/>` that is 3, then the left side
        // takes its next piece. Zero means that a side has run out, and they are equal only if
        // both have.
        const qsizetype length = std::min(left.size(), right.size());
        if (length == 0)
            return left.size() == right.size();
        // Pieces taken over share their bytes, so the same address saves the comparison.
        if (left.data() != right.data() && left.first(length) != right.first(length))
            return false;
        left = left.sliced(length);
        right = right.sliced(length);
    }
}

QString XmlSnapshot::toString() const
{
    QByteArray text;
    for (const Piece& piece : _pieces)
        text += piece.text;
    return QString::fromUtf8(text);
}

} // namespace rillex

#pragma once

#include "runtime/xml/xml.h"

namespace rillex {

// The text of an element as it was at one moment, to go back to. A snapshot shares with an earlier one what has not changed
// since, so a small edit of a large element costs little time and little memory.
class XmlSnapshot {
public:
    XmlSnapshot() = default;
    explicit XmlSnapshot(const Xml& element) : XmlSnapshot(element, XmlSnapshot()) {}
    XmlSnapshot(const Xml& element, const XmlSnapshot& earlier);

    bool isEmpty() const { return _pieces.isEmpty(); }
    bool operator==(const XmlSnapshot& other) const; // the same text
    QString toString() const; // what the element's own toString() gave

private:
    // The text of neighbours, or one of the tags around them. The nodes are only kept to be recognised: they may be gone.
    struct Piece {
        QList<const XmlNode*> nodes;
        QByteArray text; // in UTF-8, which takes half the memory
    };
    class Taker;

    QList<Piece> _pieces;
    quint32 _moment = 0;
};

} // namespace rillex

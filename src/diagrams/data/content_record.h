#pragma once

#include "runtime/xml/xml.h"

namespace rillex::diagrams {

// Items as they were, for writing their content into others that have the same key. Of two alike the later counts.
class ContentRecord {
public:
    using KeyOf = QString (*)(const Xml& item);
    static QString byTypeAndId(const Xml& item); // all single holders are of one type here, and so are those of several

    explicit ContentRecord(KeyOf keyOf = byTypeAndId) : _keyOf(keyOf) {}

    void record(const Xml& item) { _items.insert(_keyOf(item), item.copy()); }
    Xml counterpartOf(const Xml& item) const { return _items.value(_keyOf(item)); } // empty where there is none

private:
    KeyOf _keyOf;
    QHash<QString, Xml> _items;
};

inline const QStringList pictureAttributes { u"imagePath"_s, u"imageClip"_s, u"imageFilter"_s, u"scaleTypeIndex"_s };

// What a piece shows, by its kind: a text's type, "Icon", "Image" or "MicroChart".
QStringList contentAttributesOf(const QString& kind);

// What people have put into a text, an icon, a picture or a micro chart, into one of the same kind in another design. What is empty
// leaves the design's own, but for the signs around a number. The source may be empty.
void carryContent(const QString& kind, const Xml& source, const Xml& item);

void removeOnlyChild(const Xml& holder);
// Gives a single holder what the source holds, under the id that its own content had, else under that of contentIdOf().
void refillHolder(const Xml& source, Xml holder, const QString& numberCode = u"nt"_s);
QString contentIdOf(const Xml& holder, const QString& numberCode = u"nt"_s); // "icp2" holds "ic2", and "tp2" holds "bt2" or "nt2"
QString freeIdFor(const Xml& holder, const QString& wanted); // another one where an item has it: two alike would share an element

} // namespace rillex::diagrams

#pragma once

#include "runtime/xml/xml.h"

#include <QRectF>

namespace rillex::diagrams {

class Control;
class Grid;

// What a child of a holder is. An icon and a micro chart have a size of their own, and keep its proportions; a picture and a
// text take their box.
struct Content {
    static Content icon(QSizeF viewSize);
    static Content image();
    static Content text();
    static Content microChart();

    QString boundsAttribute; // in the default properties
    std::optional<QSizeF> naturalSize {};
};

// Where a child lies, in pixels from its holder's origin.
struct ContentBox {
    QRectF box;
    QSizeF scale { 1, 1 }; // of a child with a size of its own
};

// What the default properties say of a holder's shape, and of one place in it.
struct HolderEntry {
    Xml shape;
    Xml place; // only in a multiple holder
    QRectF bounds; // in the coordinates of the artwork
};

ContentBox contentBoxInShape(const Xml& holderItem, const Control& holder, const HolderEntry& entry, const Content& content);
// Nothing where the grid has no such cell. The definition is the cell's in the default properties.
std::optional<ContentBox> contentBoxInGrid(const Grid& grid, int itemId, const Xml& definition, const Content& content);

} // namespace rillex::diagrams

#pragma once

#include "runtime/xml/xml.h"

#include <QRectF>

namespace rillex::diagrams {

struct Cell {
    QRectF box;
    Xml xml; // its "item"
};

// Cuts a box by nested "rows" and "columns", whose children say in percent where they lie. The cells come in the order of
// their "item" elements.
QList<Cell> cellsOf(const Xml& rowsOrColumns, const QRectF& box);

} // namespace rillex::diagrams

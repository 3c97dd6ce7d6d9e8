/*
 * Walks nested rows and columns from the outside in and collects the boxes of their items.
 */
#include "diagrams/catalogue/cell_tree.h"

namespace rillex::diagrams {

static double shareOf(const Xml& child, const QString& attribute, double whole)
{
    const double share = child.number(attribute) * whole / 100;
    // A share that isn't finite counts as 0, or it would spoil the boxes of all cells within.
    return std::isfinite(share) ? share : 0;
}

QList<Cell> cellsOf(const Xml& rowsOrColumns, const QRectF& box)
{
    const bool isRows = rowsOrColumns.name() == u"rows";
    if (!isRows && rowsOrColumns.name() != u"columns")
        return {};

    QList<Cell> cells;
    for (const Xml& child : rowsOrColumns.elements()) {
        // Percentages refer to the parent's box: 25 percent left in a width of 200 moves the part
        // by 50. Rows keep the full width, columns the full height.
        QRectF part = box.translated(shareOf(child, u"percentLeft"_s, box.width()), shareOf(child, u"percentTop"_s, box.height()));
        if (isRows)
            part.setHeight(shareOf(child, u"percentHeight"_s, box.height()));
        else
            part.setWidth(shareOf(child, u"percentWidth"_s, box.width()));
        if (child.name() == u"item")
            cells.append({ part, child });
        else
            cells += cellsOf(child, part);
    }
    return cells;
}

} // namespace rillex::diagrams

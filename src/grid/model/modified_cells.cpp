/*
 * Queues what a change touches and describes it only when somebody reads. record() stores pairs of
 * node and kind, while list(), and through it find(), first empties that queue into _list by way
 * of sortOut(). Identifier and indexes are therefore read from the node at the time of asking, not
 * at the time of the touch.
 */
#include "grid/model/modified_cells.h"

#include "grid/model/grid_constants.h"

namespace rillex::grid {

using namespace GridConstants;

bool VOModifiedCell::isValidCell() const
{
    // A column needs no rowIndex and a row no columnIndex, while a cell needs both.
    return !guid.isEmpty() && (isColumn || rowIndex >= 0) && (isRow || columnIndex >= 0);
}

static VOModifiedCell describe(const Xml& node, TouchedAs kind)
{
    VOModifiedCell cell;
    cell.guid = node.attribute(ATTRIBUTE_ID);
    cell.isRow = kind == TouchedAs::Row;
    cell.isColumn = kind == TouchedAs::Column;
    cell.isDeleted = kind == TouchedAs::DeletedCell;
    cell.dataProvider = node;
    if (!cell.isColumn)
        cell.rowIndex = node.integer(cell.isRow ? ATTRIBUTE_INDEX : ATTRIBUTE_ROW_INDEX, -1);
    if (!cell.isRow)
        cell.columnIndex = node.integer(cell.isColumn ? ATTRIBUTE_INDEX : ATTRIBUTE_COLUMN_INDEX, -1);
    return cell;
}

void ModifiedCells::record(const Xml& node, TouchedAs kind)
{
    const Touch touch(node, kind);
    // Drops only immediate repeats; sortOut() merges the rest by node.
    if (node && (_touches.empty() || _touches.back() != touch))
        _touches.push_back(touch);
}

const QList<VOModifiedCell>& ModifiedCells::list() const
{
    sortOut();
    return _list;
}

const VOModifiedCell* ModifiedCells::find(const QString& guid) const
{
    const auto found = std::find_if(list().begin(), list().end(), [&](const VOModifiedCell& cell) { return cell.guid == guid; });
    return found == list().end() ? nullptr : &*found;
}

void ModifiedCells::sortOut() const
{
    for (const auto& [node, kind] : std::exchange(_touches, {})) {
        const VOModifiedCell cell = describe(node, kind);
        if (!cell.isValidCell())
            continue;
        const auto place = _places.constFind(node.node());
        if (place != _places.cend()) {
            // A later touch replaces the description but keeps its position, so a cell that was
            // changed and then deleted ends up as deleted.
            _list[*place] = cell;
        } else {
            _places.insert(node.node(), _list.size());
            _list.append(cell);
        }
    }
}

} // namespace rillex::grid

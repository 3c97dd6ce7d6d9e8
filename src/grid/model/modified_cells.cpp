#include "grid/model/modified_cells.h"

#include "grid/model/cell_address.h"
#include "grid/model/grid_constants.h"

namespace rillex::grid {

using namespace GridConstants;

bool VOModifiedCell::isValidCell() const
{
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
        cell.rowIndex = getIntegerValue(node.attribute(cell.isRow ? ATTRIBUTE_INDEX : ATTRIBUTE_ROW_INDEX));
    if (!cell.isRow)
        cell.columnIndex = getIntegerValue(node.attribute(cell.isColumn ? ATTRIBUTE_INDEX : ATTRIBUTE_COLUMN_INDEX));
    return cell;
}

void ModifiedCells::record(const Xml& node, TouchedAs kind)
{
    const bool isKnown = !_touches.isEmpty() && _touches.constLast().node == node && _touches.constLast().kind == kind;
    if (node && !isKnown)
        _touches.append({ node, kind });
}

const QList<VOModifiedCell>& ModifiedCells::list() const
{
    sortOut();
    return _list;
}

const VOModifiedCell* ModifiedCells::find(const QString& guid) const
{
    sortOut();
    const auto place = _places.constFind(guid);
    return place == _places.cend() ? nullptr : &_list.at(*place);
}

void ModifiedCells::sortOut() const
{
    for (const Touch& touch : std::as_const(_touches)) {
        const VOModifiedCell cell = describe(touch.node, touch.kind);
        if (!cell.isValidCell())
            continue;
        const auto place = _places.constFind(cell.guid);
        if (place != _places.cend()) {
            _list[*place] = cell;
        } else {
            _places.insert(cell.guid, _list.size());
            _list.append(cell);
        }
    }
    _touches.clear();
}

} // namespace rillex::grid

/*
 * Supplies rows with their names, a fallback height and the edits that report touched rows.
 */
#include "grid/model/table_row_model.h"

#include "grid/model/modified_cells.h"

namespace rillex::grid {

using namespace GridConstants;

TableRowModel::TableRowModel(CellModel& table) : TableLineModel(table, { u"Row"_s, ATTRIBUTE_ROW_HEIGHT, STR_DEFAULT_ROW_XML }) {}

void TableRowModel::deleteRowNode(int row, ModifiedCells* modified)
{
    // The removed node is kept for the record, since its index no longer leads to it.
    const Xml removed = removeNode(row);
    recordIn(modified, removed, TouchedAs::Row);
}

int TableRowModel::getRowHeight(int row) const
{
    // Without a container a row counts as 20 high; with one, 40 stands in for a height not stored.
    return _dataProvider ? size(row, 40) : 20;
}

void TableRowModel::deleteGanttRowPredecessors(const QString& ganttType, ModifiedCells* modified)
{
    static const QStringList schedulingTypes { GANTT_VALUE_START, GANTT_VALUE_END, GANTT_VALUE_DURATION, GANTT_VALUE_PREDECESSOR };
    if (!schedulingTypes.contains(ganttType))
        return;
    for (Xml row : _dataProvider.elements()) {
        row.removeAttribute(ATTRIBUTE_ROW_PREDECESSOR);
        recordIn(modified, row, TouchedAs::Row);
    }
}

} // namespace rillex::grid

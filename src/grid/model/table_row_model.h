#pragma once

#include "grid/model/table_line_model.h"

namespace rillex::grid {

// The rows of a table. Lookups answer only when exactly one node matches.
class TableRowModel : public TableLineModel {
public:
    explicit TableRowModel(CellModel& table);

    bool hasRowData(int row) const { return bool(getRowXML(row)); }
    Xml getRowXML(int row) const { return node(row); }
    Xml getRowXMLByID(const QString& id) const { return nodeWithId(id); }
    Xml resolveRowNode(int row) { return resolveNode(row); } // made where it is missing
    void deleteRowNode(int row, ModifiedCells* modified = nullptr);

    void setRowHeight(int row, double height) { setSize(row, height); }
    int getRowHeight(int row) const;
    void setRowPercentHeight(int row, double percent) { setPercent(row, percent); }
    int getRowPercentHeight(int row) const { return percent(row); }
    void clearRowsSizePercentage() { clearPercents(); }

    // Once a column no longer schedules, nor do the rows' links. Other gantt types leave them alone.
    void deleteGanttRowPredecessors(const QString& ganttType, ModifiedCells* modified = nullptr);
};

} // namespace rillex::grid

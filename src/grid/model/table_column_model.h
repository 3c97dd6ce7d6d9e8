#pragma once

#include "grid/model/table_line_model.h"

#include <QHash>

namespace rillex::grid {

// The columns of a table: their names, the settings that their cells take over, links between column formulas, and what
// they mean to a gantt chart. Lookups answer only when exactly one node matches.
class TableColumnModel : public TableLineModel {
public:
    explicit TableColumnModel(CellModel& table);

    bool hasColumnData(int column) const { return bool(getColumnXML(column)); }
    Xml getColumnXML(int column) const { return node(column); }
    Xml getColumnXMLByID(const QString& id) const { return nodeWithId(id); }
    Xml resolveColumnNode(int column) { return resolveNode(column); } // made where it is missing
    Xml deleteColumnXML(int column) { return removeNode(column); } // the removed node

    void setColumnWidth(int column, double width) { setSize(column, width); }
    int getColumnWidth(int column) const { return size(column, 40); }
    void setColumnPercentWidth(int column, double percent) { setPercent(column, percent); }
    int getColumnPercentWidth(int column) const { return percent(column); }
    void clearColumnsSizePercentage() { clearPercents(); }

    bool isColumnDataTypeEditable(int column) const;
    bool isColumnSelectable(int column) const;

    // Names, in any letter case
    QString getColumnLocationFromName(const QString& name) const; // its letters, "" when no column has that name
    bool isColumnNamePresent(const QString& name) const;
    QSet<QString> columnNames() const; // in lower case
    // The formulas of the catalogue, then the table's columns, but for the one that holds the formula.
    Xml getFormulaDP(int excludeColumn = -1) const;

    // Settings for cells. A column's format replaces the cells' type and format, and a column of boxes empties them.
    void applyColumnFormatToCell(const Xml& cell, ModifiedCells* modified = nullptr);
    void applyColumnFormatToAllCells(int column, ModifiedCells* modified = nullptr);
    void applyColumnFormatPropertyToAllCells(int column, const QString& attribute, ModifiedCells* modified = nullptr);
    void applyColumnFontPropertyToAllCells(int column, const QString& attribute, ModifiedCells* modified = nullptr);
    void applyColumnGraphicPropertyToAllCells(int column, const QString& attribute, ModifiedCells* modified = nullptr);

    // Links: a column knows the columns whose formulas name it.
    void addColumnDependencyTarget(int formulaColumn, int referencedColumn);
    void deleteColumnDependencyTargets(int formulaColumn);
    XmlList getColumnDependencies(int column) const;
    bool hasColumnDependencies(int column, int formulaColumn) const;

    // Gantt types, in the table of the gantt editor only: elsewhere there are none. They are read when the table is bound
    // and by updateGanttColumns().
    const QHash<QString, int>& ganttColumnIndices() const { return _ganttColumns; }
    void updateGanttColumns();
    int getGanttColumnIndexFromType(const QString& ganttType) const { return _ganttColumns.value(ganttType, -1); }
    QString getColumnGanttType(int column) const;

private:
    using SettingWriter = void (*)(const Xml& node, const QString& attribute, const QString& value, ModifiedCells* modified);

    void applyFormat(const Xml& columnFormat, const Xml& cell, ModifiedCells* modified);
    void applyPropertyToAllCells(int column, const QString& child, const QString& attribute, SettingWriter write, ModifiedCells* modified);

    QHash<QString, int> _ganttColumns;
};

} // namespace rillex::grid

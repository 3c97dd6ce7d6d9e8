#pragma once

#include "table/operation/base_operation.h"

namespace rillex::table {

// What a column says about its cells: it is kept for those that come later, and written into those that are there.

// One attribute of the "font", "format" or "graphic" of a column.
class ColumnPropertyOperation : public BaseOperation {
protected:
    using Write = void (*)(const Xml& node, const QString& property, const QString& value, ModifiedCells* modified);
    using Apply = void (TableColumnModel::*)(int column, const QString& property, ModifiedCells* modified);
    ColumnPropertyOperation(int column, const QString& property, const QString& value, Write write, Apply applyToCells)
        : BaseOperation(-1, column), _property(property), _value(value), _write(write), _applyToCells(applyToCells)
    {
    }

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const QString _property;
    const QString _value;
    const Write _write;
    const Apply _applyToCells;
};

class ColumnFontPropertyChangeOperation : public ColumnPropertyOperation {
public:
    ColumnFontPropertyChangeOperation(int column, const QString& property, const QString& value)
        : ColumnPropertyOperation(column, property, value, setFontValue, &TableColumnModel::applyColumnFontPropertyToAllCells)
    {
    }
};

class ColumnFormatPropertyChangeOperation : public ColumnPropertyOperation {
public:
    ColumnFormatPropertyChangeOperation(int column, const QString& property, const QString& value)
        : ColumnPropertyOperation(column, property, value, setFormatValue, &TableColumnModel::applyColumnFormatPropertyToAllCells)
    {
    }
};

class ColumnGraphicPropertyChangeOperation : public ColumnPropertyOperation {
public:
    ColumnGraphicPropertyChangeOperation(int column, const QString& property, const QString& value)
        : ColumnPropertyOperation(column, property, value, setGraphicValue, &TableColumnModel::applyColumnGraphicPropertyToAllCells)
    {
    }
};

struct ColumnData {
    QString dataType {};
    QString dataFormat {}; // "" for the first one of the type; cells that have the type keep theirs
    QString columnName {}; // "" for the one that it has
    QString ganttType {}; // for one column only; "" takes the column out of the gantt data
    QString formula {}; // any other text removes it
};

class ColumnDataTypeChangeOperation : public BaseOperation {
public:
    ColumnDataTypeChangeOperation(int column, const ColumnData& data) : BaseOperation(-1, column), _data(data) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;
    bool choosesFormat(const Xml& column) const;
    void changeFormat(CellModel& table, const Xml& column, ModifiedCells* modified) const;
    void changeName(CellModel& table, Xml column, ModifiedCells* modified) const;
    void changeGanttType(CellModel& table, Xml column, ModifiedCells* modified) const;
    void formatCells(CellModel& table, ModifiedCells* modified) const;

    const ColumnData _data;
};

} // namespace rillex::table

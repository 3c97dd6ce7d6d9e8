/*
 * Gives a column a new setting or data type and carries it to the cells. A setting goes onto the
 * column's node first, then to its cells; a change of type goes through format and formula, name,
 * gantt type and at last the cells. Without a node for the column, both operations give false and
 * touch nothing.
 */
#include "table/operation/column_operations.h"

#include "grid/features/table_gantt_model.h"
#include "grid/format/data_type_constants.h"
#include "grid/format/data_type_model.h"
#include "grid/formula/formula_manager.h"
#include "table/operation/cell_changes.h"

namespace rillex::table {

using namespace GridConstants;
using namespace DataTypeConstants;

bool ColumnPropertyOperation::change(CellModel& table, ModifiedCells* modified)
{
    const Xml column = table.columns().resolveColumnNode(_column);
    if (!column || _property.isEmpty())
        return false;
    // The column comes first: the call for the cells gets the property without its value, so that
    // has to be on the column by then.
    _write(column, _property, _value, modified);
    (table.columns().*_applyToCells)(_column, _property, modified);
    return true;
}

bool ColumnDataTypeChangeOperation::change(CellModel& table, ModifiedCells* modified)
{
    const Xml column = table.columns().resolveColumnNode(_column);
    if (!column)
        return false;
    modified->record(column, TouchedAs::Column);
    // Asked before the changes below, which overwrite the type, format and name that it compares
    // with.
    const bool isFormatChosen = choosesFormat(column);
    changeFormat(table, column, modified);
    changeName(table, column, modified);
    changeGanttType(table, column, modified);
    if (isFormatChosen)
        formatCells(table, modified);
    return true;
}

// Editors pass on all that a column has, and change one thing. Another name or formula says nothing about the cells.
bool ColumnDataTypeChangeOperation::choosesFormat(const Xml& column) const
{
    const VOFormatCell own(column);
    if (validDataType(_data.dataType) != validDataType(own.dataType) || (!_data.dataFormat.isEmpty() && _data.dataFormat != own.format))
        return true;
    const bool isRenamed = !_data.columnName.isEmpty() && _data.columnName != column.attribute(ATTRIBUTE_NAME);
    // What is left is the type and format that the column has already. Choosing them again formats
    // the cells, but going from "Cost" to "Price" does not, nor does it where the data or the
    // column has a formula.
    return !isRenamed && !isFormulaText(_data.formula) && TableCellModel::getCellFormula(column).isEmpty();
}

// Under a column's formula, a cell may have got a type without one of its formats.
static bool isFormattedAs(const QString& type, const Xml& cell)
{
    // A type for which there is no first format is complete with an empty value.
    return getFormatValue(cell, ATTRIBUTE_FORMAT_TYPE) == type
        && (!getFormatValue(cell, ATTRIBUTE_FORMAT_VALUE).isEmpty() || !DataTypeModel::firstFormat(type));
}

// Where only the type was chosen, a cell that has it already keeps its format: euros stay euros.
void ColumnDataTypeChangeOperation::formatCells(CellModel& table, ModifiedCells* modified) const
{
    for (const Xml& cell : table.cells().getColumnBasedCells(_column)) {
        if (!_data.dataFormat.isEmpty() || !isFormattedAs(validDataType(_data.dataType), cell))
            table.columns().applyColumnFormatToCell(cell, modified);
        keepYear(table, cell, modified);
    }
}

void ColumnDataTypeChangeOperation::changeFormat(CellModel& table, const Xml& column, ModifiedCells* modified) const
{
    const QString type = validDataType(_data.dataType);
    const bool hasFormula = isFormulaText(_data.formula);
    // A formula leaves the format empty, even where the data names one. The first format of the
    // type stands in only without a formula.
    QString format = hasFormula ? QString() : _data.dataFormat;
    if (!hasFormula && format.isEmpty())
        format = DataTypeModel::firstFormat(type).value_or(QString());

    // Cleared before type and format are written, as this would take them away again, and so that
    // none of the old settings stay behind.
    deleteAllFormatAttributes(column);
    deleteAllGraphicAttributes(column);
    setFormatValue(column, ATTRIBUTE_FORMAT_TYPE, type);
    setFormatValue(column, ATTRIBUTE_FORMAT_VALUE, format);

    const bool saysSomething = hasFormula && _data.formula.size() > 1;
    table.cells().setCellFormula(column, saysSomething ? _data.formula : QString(), modified);
    FormulaManager::bindColumn(table, column);
}

void ColumnDataTypeChangeOperation::changeName(CellModel& table, Xml column, ModifiedCells* modified) const
{
    if (_data.columnName.isEmpty() || _data.columnName == column.attribute(ATTRIBUTE_NAME))
        return;
    column.setAttribute(ATTRIBUTE_NAME, _data.columnName);
    table.bindFormulasAgain(modified);
}

// Dates stand in date columns, names in text columns, and numbers may mean anything.
static bool canHold(const QString& dataType, const QString& ganttType)
{
    if (ganttType == GANTT_VALUE_START || ganttType == GANTT_VALUE_END)
        return dataType == TYPE_DATE;
    // A text column can be the task but not the predecessor, which needs numbers.
    return dataType == TYPE_NUMBER || (dataType == TYPE_TEXT && ganttType == GANTT_VALUE_TASK);
}

void ColumnDataTypeChangeOperation::changeGanttType(CellModel& table, Xml column, ModifiedCells* modified) const
{
    if (table.gantt().isGanttTypeSet(_data.ganttType))
        return;
    // Read before it is overwritten: predecessors are deleted from the rows only when this column
    // stops holding them.
    const QString oldType = column.attribute(ATTRIBUTE_GANTT);
    const QString newType = canHold(validDataType(_data.dataType), _data.ganttType) ? _data.ganttType : QString();
    column.setAttribute(ATTRIBUTE_GANTT, newType);
    table.columns().updateGanttColumns();
    if (oldType == GANTT_VALUE_PREDECESSOR && newType != oldType)
        table.rows().deleteGanttRowPredecessors(oldType, modified);
    table.gantt().applyColumnGanttDependencies(_column, modified);
}

} // namespace rillex::table

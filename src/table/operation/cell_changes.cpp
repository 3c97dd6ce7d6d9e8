#include "table/operation/cell_changes.h"

#include "grid/features/table_gantt_model.h"
#include "grid/format/data_type_constants.h"
#include "grid/format/data_type_model.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/excel_type_converter.h"
#include "grid/format/formatted_value.h"
#include "grid/formula/formula_util.h"
#include "runtime/object/written_number.h"

namespace rillex::table {

using namespace GridConstants;
using namespace DataTypeConstants;

static QString typeOf(const Xml& cell)
{
    const QString type = getFormatValue(cell, ATTRIBUTE_FORMAT_TYPE);
    return type.isEmpty() ? TYPE_TEXT : type;
}

QString validDataType(const QString& type)
{
    return DataTypeModel::isValidDataType(type) ? type : TYPE_TEXT;
}

// Formats

static bool changeDataFormat(const Xml& cell, const QString& format, ModifiedCells* modified)
{
    if (!cell.child(NODE_CELL_FORMAT))
        return false;
    setFormatValue(cell, ATTRIBUTE_FORMAT_TYPE, validDataType(typeOf(cell)), modified);
    setFormatValue(cell, ATTRIBUTE_FORMAT_VALUE, format, modified);
    deleteFormatValue(cell, ATTRIBUTE_FORMAT_TAKEN, modified);
    if (getFormatValue(cell, ATTRIBUTE_FORMAT_CELL_RANGE).isEmpty())
        deleteFormatValue(cell, ATTRIBUTE_FORMAT_CELL_RANGE, modified);
    if (getFormatValue(cell, ATTRIBUTE_FORMAT_CELL_BG_COLOR).isEmpty()) {
        deleteFormatValue(cell, ATTRIBUTE_FORMAT_CELL_BG_COLOR, modified);
        deleteFormatValue(cell, ATTRIBUTE_FORMAT_CELL_BG_ALPHA, modified);
    }
    return true;
}

CellChange dataFormatChange(const QString& format)
{
    return [=](CellModel& table, const Xml& cell, ModifiedCells* modified) {
        const bool isChanged = changeDataFormat(cell, format, modified);
        table.cells().followFormat(cell, modified);
        return isChanged;
    };
}

static void startDataType(CellModel& table, const Xml& cell, const QString& type, ModifiedCells* modified)
{
    deleteAllFormatAttributes(cell, modified);
    deleteAllGraphicAttributes(cell, modified);
    setFormatValue(cell, ATTRIBUTE_FORMAT_TYPE, type, modified);
    const auto format = DataTypeModel::firstFormat(type);
    if (format && DataTypeModel::isDataTypeGraphicFormat(type)) {
        setGraphicValue(cell, ATTRIBUTE_GRAPHIC_SIZE, u"100"_s, modified);
        setGraphicValue(cell, ATTRIBUTE_GRAPHIC_LAYOUT, *format, modified);
    } else if (format) {
        changeDataFormat(cell, *format, modified);
    }
    table.cells().followFormat(cell, modified);
}

void keepYear(CellModel& table, const Xml& cell, ModifiedCells* modified)
{
    if (typeOf(cell) == TYPE_DATE && TableCellModel::getCellFormula(cell).isEmpty())
        table.cells().setCellValue(cell, DateFormatHelper::withYear(TableCellModel::getCellOriginalValue(cell)), modified);
}

static bool changeDataType(CellModel& table, const Xml& cell, const QString& type, ModifiedCells* modified)
{
    modified->record(cell);
    if (type == typeOf(cell) && DataTypeModel::isValidDataType(type))
        return false;
    const QString newType = validDataType(type);
    if (newType == TYPE_CHECK_BOX)
        writeContent(table, cell, {}, modified);
    startDataType(table, cell, newType, modified);
    keepYear(table, cell, modified);
    return true;
}

CellChange dataTypeChange(const QString& type)
{
    return [=](CellModel& table, const Xml& cell, ModifiedCells* modified) { return changeDataType(table, cell, type, modified); };
}

// Settings

CellChange fontChange(const QString& property, const QString& value)
{
    return [=](CellModel&, const Xml& cell, ModifiedCells* modified) {
        if (property == ATTRIBUTE_FONT_SIZE)
            setFontValue(cell, ATTRIBUTE_FONT_FIT_TEXT, u"0"_s, modified);
        setFontValue(cell, property, value, modified);
        return !property.isEmpty();
    };
}

CellChange formatChange(const QString& property, const QString& value)
{
    return [=](CellModel&, const Xml& cell, ModifiedCells* modified) {
        setFormatValue(cell, property, value, modified);
        return !property.isEmpty();
    };
}

CellChange graphicChange(const QString& property, const QString& value, const QString& type)
{
    return [=](CellModel& table, const Xml& cell, ModifiedCells* modified) {
        if (property == ATTRIBUTE_GRAPHIC_PATH && !TableCellModel::isEnabled(cell))
            return false;
        if (property == ATTRIBUTE_GRAPHIC_PATH && DataTypeModel::isValidDataType(type))
            changeDataType(table, cell, type, modified);
        setGraphicValue(cell, property, value, modified);
        return !property.isEmpty();
    };
}

// Content

void writeContent(CellModel& table, const Xml& cell, const QString& text, ModifiedCells* modified)
{
    table.cells().setCellFormula(cell, text, modified);
    if (!isFormulaText(text))
        table.cells().setCellValue(cell, text, modified);
}

// The type that a text asks for: most ask for none.
static QString typeSaidBy(const QString& text)
{
    if (DataTypeModel::isCurrencyText(text))
        return TYPE_CURRENCY;
    const bool isRemark = text.startsWith(u'('); // "(2024)" is a negative amount only where amounts are
    if (!isRemark && !ExcelTypeConverter::numberOfType(text, TYPE_NUMBER).isEmpty())
        return TYPE_NUMBER;
    return FormulaUtil::isDateTimeValue(text) == TYPE_DATE ? TYPE_DATE : TYPE_TEXT;
}

// The format that shows a number as it was typed, as far as there is one: with groups or without.
static QString numberFormatOf(const QString& text)
{
    const QString number = ExcelTypeConverter::numberOfType(text, TYPE_NUMBER);
    if (!readWrittenNumber(text).hasGroups)
        return DEFAULT_NUMBER_FORMAT;
    const QString western = u"0,1,2"_s, indian = u"0,1,1"_s;
    return numberText(number, western) != text && numberText(number, indian) == text ? indian : western;
}

// What a cell stores of a typed text: formulas use its number, and a date is the same one next year.
static QString storedText(const QString& type, const QString& text)
{
    if (isFormulaText(text))
        return text;
    if (type == TYPE_DATE)
        return DateFormatHelper::withYear(text);
    const QString number = ExcelTypeConverter::numberOfType(text, type);
    return number.isEmpty() ? text : number;
}

static void writeTyped(CellModel& table, const Xml& cell, const QString& text, ModifiedCells* modified)
{
    const QString type = typeOf(cell);
    if (type == TYPE_CURRENCY && DataTypeModel::isCurrencyText(text)) {
        const bool isChosen = hasChosenFormat(cell);
        dataFormatChange(DataTypeModel::currencyIn(text))(table, cell, modified);
        if (!isChosen)
            markFormatAsTaken(cell);
    }
    writeContent(table, cell, storedText(type, text), modified);
    followInGantt(table, cell, modified);
}

// The text decides the type, and how such a cell shows it.
static void takeTypeOf(CellModel& table, const Xml& cell, const QString& text, ModifiedCells* modified)
{
    const QString type = typeSaidBy(text);
    if (type == TYPE_TEXT && typeOf(cell) == TYPE_TEXT)
        return;
    startDataType(table, cell, type, modified);
    if (type == TYPE_NUMBER)
        changeDataFormat(cell, numberFormatOf(text), modified);
    markFormatAsTaken(cell);
}

CellChange textChange(const QString& text)
{
    return [=](CellModel& table, const Xml& cell, ModifiedCells* modified) {
        modified->record(cell);
        const QString formula = TableCellModel::getCellFormula(cell);
        if (!TableCellModel::isEnabled(cell))
            return false;
        if (formula.isEmpty() && text == TableCellModel::getCellOriginalValue(cell))
            return false;
        if (!formula.isEmpty() && text == formula) {
            const VORowColumn place(cell);
            table.cells().updateFormulaValue(place.rowIndex, place.columnIndex, modified); // a =NOW() has another result
            return true;
        }
        const QString type = typeOf(cell);
        const bool becomesAmount = type == TYPE_NUMBER && DataTypeModel::isCurrencyText(text);
        if (type == TYPE_TEXT || becomesAmount || !DataTypeModel::isValidDataType(type))
            takeTypeOf(table, cell, text, modified);
        writeTyped(table, cell, text, modified);
        return true;
    };
}

CellChange pasteChange(const QString& text)
{
    return [=](CellModel& table, const Xml& cell, ModifiedCells* modified) {
        if (!TableCellModel::isEnabled(cell))
            return false;
        const QString type = typeOf(cell);
        const bool isNumberThere = (type == TYPE_NUMBER || type == TYPE_CURRENCY) && !ExcelTypeConverter::numberOfType(text, type).isEmpty();
        if (!isNumberThere)
            takeTypeOf(table, cell, text, modified);
        writeTyped(table, cell, text, modified);
        return true;
    };
}

void followInGantt(CellModel& table, const Xml& cell, ModifiedCells* modified)
{
    if (!table.isGanttEditor())
        return;
    table.updateDependentCellValues(modified); // a date may be the result of a formula
    const VOBaseCell place(cell);
    const bool isPredecessor = table.columns().getColumnGanttType(place.columnIndex) == GANTT_VALUE_PREDECESSOR;
    if (isPredecessor && place.cellValue.isEmpty())
        table.gantt().deletePredecessorDependencies(place.rowIndex, TableGanttModel::Cascade::Yes, modified);
    table.gantt().updateGanttDependendentCells(place.rowIndex, place.columnIndex, modified);
}

} // namespace rillex::table

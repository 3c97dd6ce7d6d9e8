#include "table/operation/cell_changes.h"

#include "grid/features/table_gantt_model.h"
#include "grid/format/column_notation.h"
#include "grid/format/data_type_constants.h"
#include "grid/format/data_type_model.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/formatted_value.h"
#include "grid/format/formula_util.h"
#include "grid/formula/operand.h"
#include "grid/model/cell_validator.h"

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
        table.cells().setCellValue(cell, DateFormatHelper::storedDate(TableCellModel::getCellOriginalValue(cell)), modified);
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

void keepNotation(CellModel& table, const Xml& cell, const QString& written, ModifiedCells* modified)
{
    if (table.cells().isFormattedNumber(cell) || written == TableCellModel::getCellOriginalValue(cell))
        return;
    table.cells().setCellValue(cell, written, modified);
    TableCellModel::readWithCommas(cell);
}

// By which a cell shows its dates, and in whose order they are typed; "" where it shows none.
static QString dateMaskOf(CellModel& table, const Xml& cell)
{
    const VOFormatCell format = table.cells().formatOf(cell);
    return format.dataType == TYPE_DATE ? format.format : QString();
}

// The format that shows a number as it was typed, as far as there is one: with groups or without.
static QString numberFormatOf(const QString& text)
{
    if (!readWrittenNumber(text).hasGroups)
        return DEFAULT_NUMBER_FORMAT;
    const QString number = FormulaUtil::getObjectFromString(text).digits;
    const QString western = u"0,1,2"_s, indian = u"0,1,1"_s;
    return numberText(number, western) != text && numberText(number, indian) == text ? indian : western;
}

static QString dateFormatOf(const QString& text)
{
    return DateFormatHelper::maskLike(FormulaUtil::getObjectFromString(text).format);
}

// Below a picture or an icon stand only remarks, and "24/7" is one among numbers. Where a number was deleted it is a date again.
static bool isRemark(const Xml& cell, const QString& type, const QString& text)
{
    if (DataTypeModel::isDataTypeGraphicFormat(type))
        return true;
    const bool isFree = TableCellModel::getCellOriginalValue(cell).isEmpty() && !hasChosenFormat(cell);
    return type != TYPE_DATE && FormulaUtil::isVagueDate(text) && !(isFree && FormulaUtil::typeSaidBy(text) == TYPE_DATE);
}

// What a cell stores of a typed text: of a number its digits, and a date as it is the same one for everybody and next year.
static QString storedText(const Xml& cell, const QString& text, const QString& dateMask)
{
    const QString type = typeOf(cell);
    if (isFormulaText(text))
        return text;
    const TypedText typed = FormulaUtil::getObjectFromString(text, type);
    if (typed.isMoment())
        return isRemark(cell, type, text) ? text : DateFormatHelper::storedDate(text, dateMask);
    const bool isForNumber = type == TYPE_CURRENCY || type == TYPE_NUMBER;
    return isForNumber && !typed.digits.isEmpty() ? typed.digits : text;
}

static void writeTyped(CellModel& table, const Xml& cell, const QString& text, const QString& dateMask, ModifiedCells* modified)
{
    const QString type = typeOf(cell);
    const QString currency = type == TYPE_CURRENCY ? DataTypeModel::currencyIn(readWrittenNumber(text)) : QString();
    if (!currency.isEmpty()) {
        const bool isChosen = hasChosenFormat(cell);
        dataFormatChange(currency)(table, cell, modified);
        if (!isChosen)
            markFormatAsTaken(cell);
    }
    writeContent(table, cell, storedText(cell, text, dateMask), modified);
    followInGantt(table, cell, modified);
}

// A month typed over a day, a day over a month or a time with either is shown as it was typed, unless somebody chose the format.
static void retakeDateFormat(CellModel& table, const Xml& cell, const QString& text, ModifiedCells* modified)
{
    const QString typed = dateFormatOf(text);
    const QString shown = getFormatValue(cell, ATTRIBUTE_FORMAT_VALUE);
    const QString format = typed.contains(u'D') == shown.contains(u'D') ? DateFormatHelper::withTimeOf(shown, typed) : typed;
    const bool isChosen = hasChosenFormat(cell) || hasChosenFormat(table.columns().getColumnXML(cell.integer(ATTRIBUTE_COLUMN_INDEX, -1)));
    if (isChosen || FormulaUtil::getObjectFromString(text).type != TYPE_DATE || format == shown)
        return;
    changeDataFormat(cell, format, modified);
    markFormatAsTaken(cell);
}

// "24/7" is a date in an empty cell and over another date, and a text over anything else.
static QString typeSaidOver(const Xml& cell, const QString& text, const QString& dateMask)
{
    const OperandValue value = valueOf(cell);
    const bool isForDates = !dateMask.isEmpty() || (value.isDate() && !value.isVague);
    if (!FormulaUtil::isVagueDate(text) || (!isForDates && TableCellModel::isEmptyCell(cell)))
        return FormulaUtil::typeSaidBy(text);
    return isForDates && FormulaUtil::getObjectFromString(text).isMoment() ? TYPE_DATE : TYPE_TEXT;
}

// The text has decided the type, and decides how such a cell shows it.
static void takeType(CellModel& table, const Xml& cell, const QString& type, const QString& text, const QString& dateMask, ModifiedCells* modified)
{
    if (type == TYPE_TEXT && typeOf(cell) == TYPE_TEXT)
        return setFormatValue(cell, ATTRIBUTE_FORMAT_TYPE, type, modified); // one without a format is read as its author wrote it
    startDataType(table, cell, type, modified);
    if (type == TYPE_NUMBER)
        changeDataFormat(cell, numberFormatOf(text), modified);
    else if (type == TYPE_DATE)
        changeDataFormat(cell, dateMask.isEmpty() ? dateFormatOf(text) : dateMask, modified);
    markFormatAsTaken(cell);
}

// "1.045,210" is shown as "1,045.21", yet a "945,210" typed over it means three decimals too.
static bool hasThreeDecimals(const Xml& cell)
{
    const QString digits = FormulaUtil::getObjectFromString(TableCellModel::getCellReading(cell)).digits;
    return TableCellModel::getCellFormula(cell).isEmpty() && digits.section(u'.', 1).size() == 3;
}

// The number that stands there tells how a typed one is meant, as far as people see or edit it as it was written.
static bool tellsOfMarks(CellModel& table, const Xml& cell, const QString& text)
{
    const QString own = TableCellModel::getCellOriginalValue(cell);
    return ColumnNotation::isOpenToOthers(own) && TableCellModel::getCellFormula(cell).isEmpty()
        && (decimalMarkOf(own) == DecimalMark::Either || !table.cells().isFormattedNumber(cell) || (text.contains(u',') && hasThreeDecimals(cell)));
}

// A number that was typed as "1,9" stands as "1.9" in the field where people correct it. So a "1.950" that they make of it keeps its
// decimals, and so does a "2.146" made of "0.146".
static bool keepsPoint(const QString& own, const QString& text)
{
    const bool hasPoint = decimalMarkOf(own) == DecimalMark::Point;
    const bool isTypedAnew = text.contains(u'.') && !readWrittenNumber(text).isWhole(); // with a sign, as in "1.250 €"
    return hasPoint && !isTypedAnew && (own.section(u'.', 0, 0) == text.section(u'.', 0, 0) || own.section(u'.', 1) == text.section(u'.', 1));
}

// "1,450" typed over a 1350 that is shown as "1,350"
static bool isLikeShown(CellModel& table, const Xml& cell, const QString& text)
{
    return text.contains(u',') && !hasThreeDecimals(cell) && table.cells().isFormattedNumber(cell)
        && CellValidator::getCellVO(&table, cell).displayValue.contains(u',');
}

// A typed "1.250" means what it does in the number that stood there, else in those that people see in the column, else by itself.
static QString readInPlace(CellModel& table, const Xml& cell, const QString& text)
{
    if (decimalMarkOf(text) != DecimalMark::Either || !ColumnNotation::isOpenToOthers(text))
        return text;
    const QString own = TableCellModel::getCellOriginalValue(cell);
    const bool hasSameMark = own.contains(text.contains(u'.') ? u'.' : u',');
    if (tellsOfMarks(table, cell, text) && hasSameMark)
        return decimalMarkOf(own) == DecimalMark::Comma || TableCellModel::getCellReading(cell) != own ? withOtherMarks(text) : text;
    if (isLikeShown(table, cell, text))
        return text;
    if (keepsPoint(own, text) || TableCellModel::getCellText(cell) != own) // or for "1.250" people were given "1,250"
        return text;
    ColumnNotation notation = table.cells().notationOfColumn(cell.integer(ATTRIBUTE_COLUMN_INDEX, -1), hasSameMark ? Xml() : cell);
    if (!notation.isKnownFor(text))
        notation.add(text);
    return notation.read(text);
}

CellChange textChange(const QString& typed)
{
    return [=](CellModel& table, const Xml& cell, ModifiedCells* modified) {
        modified->record(cell);
        const QString formula = TableCellModel::getCellFormula(cell);
        const QString dateMask = dateMaskOf(table, cell);
        if (!TableCellModel::isEnabled(cell))
            return false;
        const auto isIn = [&](const QString& content) { return typed == DateFormatHelper::typedDate(content, dateMask); };
        if (formula.isEmpty() && (isIn(TableCellModel::getCellOriginalValue(cell)) || isIn(TableCellModel::getCellText(cell))))
            return false;
        if (!formula.isEmpty() && typed == formula) {
            const VORowColumn place(cell);
            table.cells().updateFormulaValue(place.rowIndex, place.columnIndex, modified); // a =NOW() has another result
            return true;
        }
        const QString text = readInPlace(table, cell, typed);
        const QString type = typeOf(cell);
        if (type == TYPE_NUMBER && DataTypeModel::isCurrencyText(text))
            takeType(table, cell, TYPE_CURRENCY, text, dateMask, modified);
        else if (type == TYPE_TEXT || !DataTypeModel::isValidDataType(type))
            takeType(table, cell, typeSaidOver(cell, text, dateMask), text, dateMask, modified);
        else if (type == TYPE_DATE)
            retakeDateFormat(table, cell, text, modified);
        writeTyped(table, cell, text, dateMask, modified);
        if (text != typed)
            keepNotation(table, cell, typed, modified);
        return true;
    };
}

// Whether a text is what its cell is for already. A plain number in a date cell isn't.
static bool isOfType(const QString& type, const QString& text)
{
    const TypedText typed = FormulaUtil::getObjectFromString(text, type);
    return typed.type == type && typed.digits.isEmpty() == (type == TYPE_DATE);
}

CellChange pasteChange(const QString& text)
{
    return [=](CellModel& table, const Xml& cell, ModifiedCells* modified) {
        if (!TableCellModel::isEnabled(cell))
            return false;
        const QString dateMask = dateMaskOf(table, cell);
        if (!isOfType(typeOf(cell), text))
            takeType(table, cell, FormulaUtil::typeSaidBy(text), text, dateMask, modified);
        else if (typeOf(cell) == TYPE_DATE)
            retakeDateFormat(table, cell, text, modified);
        writeTyped(table, cell, text, dateMask, modified);
        return true;
    };
}

void emptyCell(CellModel& table, const Xml& cell, ModifiedCells* modified)
{
    const VORowColumn place(cell);
    table.cells().deleteCellContent(place.rowIndex, place.columnIndex, modified);
    if (table.columns().getColumnGanttType(place.columnIndex) == GANTT_VALUE_PREDECESSOR)
        table.gantt().deletePredecessorDependencies(place.rowIndex, TableGanttModel::Cascade::No, modified);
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

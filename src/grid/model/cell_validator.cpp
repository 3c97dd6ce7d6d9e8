/*
 * Builds the objects that views show for a cell, a column or a selection, and handles the picture
 * path kept in a cell's format. getCellVO takes the settings first and the value after them,
 * because the data type decides how a text is shown. displayValue starts as the stored text or the
 * formula's result, and showValue replaces it only where the text fits the type, with dates and
 * times going on to showMoment. Without a table, the builders return objects that hold just their
 * defaults.
 */
#include "grid/model/cell_validator.h"

#include "grid/features/table_conditional_format_model.h"
#include "grid/features/table_highlights_model.h"
#include "grid/format/data_type_constants.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/formatted_value.h"
#include "grid/format/formula_util.h"
#include "grid/formula/formula_manager.h"
#include "grid/model/cell_model.h"

#include <QRegularExpression>

namespace rillex::grid {

using namespace DataTypeConstants;
using namespace GridConstants;

// Settings are taken whole, not field by field: a cell with a valid font of its own takes nothing
// from the column's. When neither is valid, the cell's object is returned with the defaults it
// has.
template <typename Settings>
static Settings ownOrOfColumn(const Xml& cell, const Xml& column)
{
    const Settings own(cell);
    if (own.isValidSource)
        return own;
    const Settings ofColumn(column);
    return ofColumn.isValidSource ? ofColumn : own;
}

static void takeFormat(VOGridCell& view, const VOFormatCell& format)
{
    view.dataType = format.dataType;
    view.dataFormat = format.format;
    // For these two types the format text holds the state rather than a pattern, and only exactly
    // "true" counts as on.
    view.boolToggled = (view.dataType == TYPE_CHECK_BOX || view.dataType == TYPE_TOGGLE_VX_CHART_EDITOR) && format.format == u"true";
    view.hAlign = format.hAlign;
    view.vAlign = format.vAlign;
}

// Expects displayValue to be filled already: a time without a day in a date cell returns at once
// and keeps that text. The date itself is set only on the last path.
static void showMoment(VOGridCell& view, const TypedText& typed)
{
    if (view.dataType == TYPE_DATE && typed.type == TYPE_TIME) // no day
        return;
    if (view.dataType == TYPE_TIME && view.dataFormat.isEmpty() && !typed.digits.isEmpty()) {
        view.displayValue = DateFormatHelper::elapsedTime(typed.number);
        return;
    }
    const FormattedDate date = DateFormatHelper::read(view.dataFormat, view.originalValue);
    view.displayValue = date.displayValue;
    view.date = date.date;
}

// What isn't what the cell is for is shown as it is: words, a percentage, a date among numbers.
static void showValue(VOGridCell& view, const QString& reading)
{
    const TypedText typed = FormulaUtil::getObjectFromString(reading, view.dataType);
    if (typed.isMoment() && (view.dataType == TYPE_DATE || view.dataType == TYPE_TIME))
        return showMoment(view, typed);
    // Words have no digits: they keep the text already in displayValue, and numericValue stays
    // untouched.
    if (typed.digits.isEmpty())
        return;
    view.numericValue = typed.number;
    // A format found in the text itself goes before the cell's. A percentage in a number cell
    // matches neither branch, so its text stays, though numericValue is set.
    if (view.dataType == TYPE_CURRENCY)
        view.displayValue = currencyText(typed.format.isEmpty() ? view.dataFormat : typed.format, typed.digits);
    else if (view.dataType == TYPE_NUMBER && typed.type == TYPE_NUMBER)
        view.displayValue = numberText(typed.digits, view.dataFormat);
}

VOGridCell CellValidator::getCellVO(CellModel* table, const Xml& cell)
{
    VOGridCell view;
    if (!table || !cell)
        return view;

    const int row = cell.integer(ATTRIBUTE_ROW_INDEX);
    const int column = cell.integer(ATTRIBUTE_COLUMN_INDEX);
    view.formula = TableCellModel::getCellFormula(cell);

    const Xml columnNode = table->columns().getColumnXML(column);
    const VOFormatCell format = ownOrOfColumn<VOFormatCell>(cell, columnNode);
    view.guid = cell.attribute(ATTRIBUTE_ID);
    view.rowIndex = row;
    view.columnIndex = column;
    view.enabled = TableCellModel::isEnabled(cell);
    // A copy, so that changes to the view's XML don't reach the table.
    view.dataProvider = cell.copy();
    view.voFont = ownOrOfColumn<VOFontCell>(cell, columnNode);
    // Unlike font, format and toggle icon, the graphic isn't taken from the column.
    view.voGraphic = VOGraphicCell(cell);
    view.voToggleIcon = ownOrOfColumn<VOToggleIconCell>(cell, columnNode);
    // Must come before the values below, which depend on dataType and dataFormat.
    takeFormat(view, format);
    view.paddingLeft = format.paddingLeft;
    view.colorBG = format.colorBG;
    view.isBGColorSet = format.isBGColorSet;
    view.toggleSlideID = format.toggleSlideID;
    view.toggleDescription = format.toggleDescription;

    view.originalValue = TableCellModel::getCellOriginalValue(cell);
    view.typedValue
        = view.dataType == TYPE_DATE ? DateFormatHelper::typedDate(view.originalValue, view.dataFormat) : TableCellModel::getCellText(cell);
    // Set before showValue, which leaves it alone where it has nothing to format. For a formula,
    // the result is both shown and interpreted.
    view.displayValue = view.formula.isEmpty() ? view.originalValue : TableCellModel::getCellFormulaValue(cell);
    showValue(view, view.formula.isEmpty() ? TableCellModel::getCellReading(cell) : view.displayValue);

    const CellConditionalFormats formats = table->conditionalFormats().getCellConFormatVO(view.guid);
    view.arrConFormats = formats.colors;
    view.voConFormatIconSet = formats.iconSetVO;
    return view;
}

VOGridCell CellValidator::getColumnVO(CellModel* table, int column)
{
    VOGridCell view;
    const Xml node = table ? table->columns().getColumnXML(column) : Xml();
    if (!node)
        return view;
    // A column's formula is given as it reads in the first row, index 0.
    if (!TableCellModel::getCellFormula(node).isEmpty())
        view.formula = FormulaManager::columnFormulaInRow(*table, node, 0);
    view.guid = node.attribute(ATTRIBUTE_ID);
    view.columnIndex = column;
    view.dataProvider = node.copy();
    view.voFont = VOFontCell(node);
    view.voGraphic = VOGraphicCell(node);
    view.voToggleIcon = VOToggleIconCell(node);
    takeFormat(view, VOFormatCell(node));
    return view;
}

static void takeSettings(VOGridProperties& properties, const Xml& source)
{
    properties.dataProvider = source.copy();
    properties.formula = TableCellModel::getCellFormula(source);
    const VOFormatCell format(source);
    properties.dataType = format.dataType;
    properties.dataFormat = format.format;
    properties.hAlign = format.hAlign;
    properties.vAlign = format.vAlign;
    properties.bgColor = format.colorBG;
    const VOFontCell font(source);
    properties.fontSize = font.size;
    properties.fontColor = font.color;
    properties.autofitText = font.fitText;
    properties.voGraphic = VOGraphicCell(source);
}

// A selected column goes before the cell: its node gives the settings, and the cell is ignored.
// Without one, the cell gives both indexes and settings. The row only tells whether a whole row is
// selected; it doesn't set rowIndex.
Ref<VOGridProperties> CellValidator::getCellPropertiesVO(CellModel* table, int column, int row, const QString& range, const Xml& cell)
{
    const auto properties = make<VOGridProperties>();
    if (!table)
        return properties;

    const Xml columnNode = table->columns().getColumnXML(column);
    if (column >= 0) {
        properties->columnIndex = column;
        properties->isColumnSelected = bool(columnNode);
    } else if (cell) {
        properties->rowIndex = cell.integer(ATTRIBUTE_ROW_INDEX);
        properties->columnIndex = cell.integer(ATTRIBUTE_COLUMN_INDEX);
    }
    properties->isRowSelected = row >= 0;
    takeSettings(*properties, column < 0 ? cell : columnNode);

    properties->rowCount = table->rowCount();
    properties->columnCount = table->columnCount();
    properties->gridTheme = table->gridTheme();
    properties->gridWidthPercent = table->gridWidthPercent();
    properties->gridHeightPercent = table->gridHeightPercent();
    properties->maxRowColumnCount = table->maxRowColumnCount();

    properties->cellRange = range;
    properties->voRange = table->getCellNameIDRange(range);
    properties->xmlConditionalFormats = table->conditionalFormats().getAllConditionalFormats();
    properties->arrConditionalFormatsVO = table->conditionalFormats().voConditionalFormats();
    properties->voConditionalFormat = table->conditionalFormats().getConditionalFormatVOByCellRange(range);
    properties->arrHighlightsVO = table->highlights().voHighlights();
    if (properties->voRange.isValidRange)
        properties->voHighlightCell = table->highlights().getHighlightVO(range);
    return properties;
}

bool CellValidator::isValidURL(const QString& text)
{
    // Built once, on the first call. It is searched for anywhere in the text, not only at its
    // start.
    static const QRegularExpression address(u"https?://|www."_s); // any character may follow "www"
    return text.contains(address);
}

// The path goes into the format value, where removeImageManifestEntry reads it. To mark the old
// picture for removal, call that one first, while the cell still holds the old path.
Xml CellValidator::doImageChange(CellModel* table, int row, int column, const QString& path)
{
    const Xml cell = table ? table->cells().resolveCellNode(row, column) : Xml();
    setFormatValue(cell, ATTRIBUTE_FORMAT_VALUE, path);
    setFormatValue(cell, ATTRIBUTE_FORMAT_TYPE, TYPE_IMAGE);
    return cell;
}

void CellValidator::removeImageManifestEntry(const XmlList& manifest, const Xml& cell)
{
    const VOFormatCell format(cell);
    if (format.dataType != TYPE_IMAGE || format.format.isEmpty())
        return;
    // Each entry with this path is marked; none is taken out of the list.
    for (Xml entry : manifest) {
        if (entry.attribute(ATTRIBUTE_GRAPHIC_PATH) == format.format)
            entry.setAttribute(u"action"_s, u"delete"_s);
    }
}

} // namespace rillex::grid

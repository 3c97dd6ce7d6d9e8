/*
 * Shows a chart's rows as a name column and one number column per series, and writes them back as
 * new elements. Loading keeps copies of the rows, which later supply whatever the table doesn't
 * show. Reading back goes row by row: the cells are read into a plain record, empty rows are
 * skipped, and the record is written over a copy of the element at the next free position.
 */
#include "table/data_editor/vx_chart_editor.h"

#include "custom/utils/editor_util.h"
#include "grid/format/data_type_constants.h"
#include "grid/model/cell_validator.h"
#include "grid/model/node_settings.h"
#include "runtime/object/written_number.h"

namespace rillex::table {

using namespace GridConstants;
using custom::EditorUtil;

namespace {

const QString newRow = u"<chart name='' index='' icon='' value='' caption=''/>"_s;

// Series 0 is "value", series 1 is "value2": there is no "value1".
QString valueAttribute(int series)
{
    return series == 0 ? u"value"_s : u"value"_s + QString::number(series + 1);
}

// Without a sign
QString magnitudeOf(const QString& number)
{
    const QString digits = EditorUtil::removeNonNumericCharacters(number);
    const double magnitude = std::abs(toNumber(number));
    // Keeps the digits as written unless they read as another number than the magnitude. "-5"
    // gives "5", and a text without digits stays empty instead of becoming 0.
    return !digits.isEmpty() && std::isfinite(magnitude) && magnitude != toNumber(digits) ? toText(magnitude) : digits;
}

XmlList copiesOf(XmlList nodes)
{
    for (Xml& node : nodes)
        node = node.copy();
    return nodes;
}

} // namespace

VXChartEditor::VXChartEditor() : BaseDataEditor(PURPOSE_CHART_EDITOR, 7, 6) {}

void VXChartEditor::setChartData(const XmlList& rows, const Setup& setup)
{
    _setup = setup;
    _source = copiesOf(rows);
    beginTable(setup.rowCount, setup.seriesCount + 1);
    setUpColumns();
    TableCellModel& cells = cellModel().cells();
    // Rows and values that exceed the table are left out, and empty texts make no cell.
    for (int row = 0; row < std::min<int>(int(rows.size()), cellModel().rowCount()); ++row) {
        const QStringList texts = QStringList(rows[row].attribute(ATTRIBUTE_NAME)) + valuesOf(rows[row]);
        for (int column = 0; column < std::min<int>(int(texts.size()), cellModel().columnCount()); ++column) {
            if (!texts[column].isEmpty())
                cells.setCellValue(cells.resolveCellNode(row, column), texts[column]);
        }
    }
    showData();
}

void VXChartEditor::setUpColumns()
{
    TableColumnModel& columns = cellModel().columns();
    const int series = cellModel().columnCount() - 1;
    const int namePercent = series == 1 ? 60 : 40;
    columns.setColumnPercentWidth(0, namePercent);
    for (int column = 1; column <= series; ++column) {
        // Whole percents leave a remainder, which the last column takes: with 7 series the names
        // get 40, six columns 8 each and the last 12. Dividing inside the loop also avoids a
        // division by zero when there is no series.
        const int percent = (100 - namePercent) / series;
        setFormatValue(columns.resolveColumnNode(column), ATTRIBUTE_FORMAT_TYPE, DataTypeConstants::TYPE_NUMBER);
        setFormatValue(columns.resolveColumnNode(column), ATTRIBUTE_FORMAT_VALUE, DataTypeConstants::DEFAULT_NUMBER_FORMAT);
        columns.setColumnPercentWidth(column, column < series ? percent : 100 - namePercent - percent * (series - 1));
    }
}

QStringList VXChartEditor::valuesOf(const Xml& chart) const
{
    if (!_setup.splitValues)
        return chart.attribute(valueAttribute(0)).split(u',');
    QStringList values;
    for (int series = 0; series < _setup.seriesCount; ++series)
        values.append(chart.attribute(valueAttribute(series)));
    return values;
}

XmlList VXChartEditor::dataProviderChart() const
{
    if (!cellModel().xmlGrid() || _setup.rowCount <= 0 || _setup.seriesCount <= 0)
        return copiesOf(_source);
    XmlList charts;
    for (int index = 0; index < cellModel().rowCount(); ++index) {
        const Row row = readRow(index);
        if (!row.hasContent)
            continue;
        // If row 0 is empty and row 1 is filled, the first chart copies source element 0 but takes
        // its icon and caption from element 1.
        Xml chart = charts.size() < _source.size() ? _source[charts.size()].copy() : newNode(newRow);
        chart.setAttribute(ATTRIBUTE_INDEX, QString::number(charts.size()));
        writeRow(row, _source.value(index), chart);
        charts.append(chart);
    }
    return charts;
}

VXChartEditor::Row VXChartEditor::readRow(int index) const
{
    const auto cellAt = [&](int column) { return CellValidator::getCellVO(&cellModel(), cellModel().cells().getCellXML(index, column)); };
    Row row { cellAt(0).displayValue };
    row.hasContent = !row.name.isEmpty();
    for (int column = 1; column <= _setup.seriesCount; ++column) {
        const VOGridCell cell = cellAt(column);
        const QString number = readWrittenNumber(cell.originalValue).number;
        const bool isNegative = _setup.allowNegatives && number.startsWith(u'-');
        // A value cell counts by its numeric characters alone, so a row with nothing but words in
        // its value columns is skipped.
        row.hasContent |= !EditorUtil::removeNonNumericCharacters(cell.originalValue).isEmpty();
        // The magnitude has lost its sign, so it is put back only where negatives are allowed.
        row.numbers.append(isNegative ? u'-' + magnitudeOf(number) : magnitudeOf(number));
        row.shown.append(cell.displayValue);
    }
    return row;
}

void VXChartEditor::writeRow(const Row& row, const Xml& source, Xml chart) const
{
    chart.setAttribute(ATTRIBUTE_NAME, row.name);
    chart.setAttribute(u"displayValue"_s, row.shown.join(u"&vxcdv&"_s));
    for (const QString& attribute : { u"graphicType"_s, u"highlight"_s, u"caption"_s, u"icon"_s })
        chart.setAttribute(attribute, source.attribute(attribute));
    // Empty numbers keep their place, so that later series don't move up: 3, nothing and 5 become
    // "3,,5".
    const QStringList values = _setup.splitValues ? row.numbers : QStringList(row.numbers.join(u','));
    for (int series = 0; series < values.size(); ++series)
        chart.setAttribute(valueAttribute(series), values[series]);
}

void VXChartEditor::removeAllItems()
{
    _source.clear();
    BaseDataEditor::removeAllItems();
}

} // namespace rillex::table

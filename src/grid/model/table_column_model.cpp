/*
 * Finds columns by name, carries their settings over to their cells and links columns whose
 * formulas name others. Settings go one way: the column's node is read and its values are written
 * to the cells stored for it. A link stands in the column that is read and holds the identifier of
 * the column with the formula. _ganttColumns is a copy of what the nodes say, as old as the last
 * updateGanttColumns().
 */
#include "grid/model/table_column_model.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/data_type_model.h"
#include "grid/model/cell_model.h"

namespace rillex::grid {

using namespace GridConstants;

TableColumnModel::TableColumnModel(CellModel& table) : TableLineModel(table, { u"Column"_s, ATTRIBUTE_COLUMN_WIDTH, STR_DEFAULT_COLUMN_XML }) {}

bool TableColumnModel::isColumnDataTypeEditable(int column) const
{
    return getColumnXML(column).attribute(ATTRIBUTE_EDIT_COLUMN_DATATYPE) != u"false";
}

bool TableColumnModel::isColumnSelectable(int column) const
{
    return getColumnXML(column).attribute(ATTRIBUTE_EDIT_COLUMN_SELECTABLE) != u"false";
}

// An empty name finds nothing, even where a column has no name. Of several columns with the same
// name the first counts.
static Xml columnNamed(const Xml& columns, const QString& name)
{
    const auto isMeant = [&name](const Xml& column) {
        const QString own = column.attribute(ATTRIBUTE_NAME);
        return own.size() == name.size() && own.compare(name, Qt::CaseInsensitive) == 0; // each cell that a formula names comes here too
    };
    const XmlList all = name.isEmpty() ? XmlList() : columns.elements();
    const auto found = std::find_if(all.cbegin(), all.cend(), isMeant);
    return found == all.cend() ? Xml() : *found;
}

QString TableColumnModel::getColumnLocationFromName(const QString& name) const
{
    // Nodes count from 0, letters from 1: index 2 asks for number 3, "C".
    if (const Xml column = columnNamed(_dataProvider, name))
        return getColumnAlphabet(column.integer(ATTRIBUTE_INDEX, -1) + 1);
    const int number = getColumnNumberFromName(name); // of a column for which nothing was stored yet
    // A number counts only while its column has no node. One with a node goes by its stored name,
    // which was compared above, so a renamed column no longer answers to its number.
    return number <= _table.columnCount() && !getColumnXML(number - 1) ? getColumnAlphabet(number) : QString();
}

bool TableColumnModel::isColumnNamePresent(const QString& name) const
{
    return !getColumnLocationFromName(name).isEmpty();
}

QSet<QString> TableColumnModel::columnNames() const
{
    QSet<QString> names;
    // Columns without a node are not among them, though getColumnLocationFromName() can still find
    // those by number.
    for (const Xml& column : _dataProvider.elements())
        names.insert(column.attribute(ATTRIBUTE_NAME).toLower());
    return names;
}

Xml TableColumnModel::getFormulaDP(int excludeColumn) const
{
    // Copies go in, so that the catalogue and the table keep their own nodes.
    Xml suggestions = Xml::element(u"formulaSuggestions"_s);
    for (const Xml& formula : DataTypeModel::xmlFormulae().descendants(u"formula"_s))
        suggestions.append(formula.copy());
    for (const Xml& column : _dataProvider.elements()) {
        // The test for a negative number keeps columns without an index in the list: they read as
        // -1 too, and the default would drop them.
        if (excludeColumn < 0 || column.integer(ATTRIBUTE_INDEX, -1) != excludeColumn)
            suggestions.append(column.copy());
    }
    return suggestions;
}

// Formats for cells

static bool holdsNoText(const QString& dataType)
{
    return dataType == DataTypeConstants::TYPE_CHECK_BOX || dataType == DataTypeConstants::TYPE_TOGGLE_VX_CHART_EDITOR;
}

void TableColumnModel::applyFormat(const Xml& columnFormat, const Xml& cell, ModifiedCells* modified)
{
    // The old attributes go first; otherwise a setting that the column lacks would stay in the
    // cell beside the new ones.
    deleteAllFormatAttributes(cell);
    for (const XmlAttribute& attribute : columnFormat.attributes())
        setFormatValue(cell, attribute.name, attribute.value, modified);
    // Once, after the last attribute, so that formulas reading the cell see the whole new format
    // and not a half-written one.
    _table.cells().followFormat(cell, modified);
    if (holdsNoText(columnFormat.attribute(ATTRIBUTE_FORMAT_TYPE))) {
        // Removing the formula leaves its last result as the value, so the value is emptied after
        // it.
        _table.cells().setCellFormula(cell, {});
        _table.cells().setCellValue(cell, {});
    }
}

void TableColumnModel::applyColumnFormatToCell(const Xml& cell, ModifiedCells* modified)
{
    // Without a format in the column the cell keeps its own.
    const Xml format = getColumnXML(cell.integer(ATTRIBUTE_COLUMN_INDEX, -1)).child(NODE_CELL_FORMAT);
    if (format)
        applyFormat(format, cell, modified);
}

void TableColumnModel::applyColumnFormatToAllCells(int column, ModifiedCells* modified)
{
    const Xml format = getColumnXML(column).child(NODE_CELL_FORMAT);
    if (!format)
        return;
    for (const Xml& cell : _table.cells().getColumnBasedCells(column))
        applyFormat(format, cell, modified);
}

void TableColumnModel::applyPropertyToAllCells(
    int column, const QString& child, const QString& attribute, SettingWriter write, ModifiedCells* modified)
{
    // A column without this child leaves its cells alone. Where the child is there but lacks the
    // attribute, the cells are still written, with an empty text.
    const Xml setting = getColumnXML(column).child(child);
    if (!setting)
        return;
    for (const Xml& cell : _table.cells().getColumnBasedCells(column))
        write(cell, attribute, setting.attribute(attribute), modified);
}

void TableColumnModel::applyColumnFormatPropertyToAllCells(int column, const QString& attribute, ModifiedCells* modified)
{
    applyPropertyToAllCells(column, NODE_CELL_FORMAT, attribute, setFormatValue, modified);
}

void TableColumnModel::applyColumnFontPropertyToAllCells(int column, const QString& attribute, ModifiedCells* modified)
{
    applyPropertyToAllCells(column, NODE_CELL_FONT, attribute, setFontValue, modified);
}

void TableColumnModel::applyColumnGraphicPropertyToAllCells(int column, const QString& attribute, ModifiedCells* modified)
{
    applyPropertyToAllCells(column, NODE_CELL_GRAPHIC, attribute, setGraphicValue, modified);
}

// Links

void TableColumnModel::addColumnDependencyTarget(int formulaColumn, int referencedColumn)
{
    // A column that names itself needs no link.
    if (formulaColumn == referencedColumn)
        return;
    const QString id = resolveColumnNode(formulaColumn).attribute(ATTRIBUTE_ID);
    // For a formula in column 3 that reads column 1, the node of column 1 gets a target with the
    // identifier of column 3. Either node is made if it is missing.
    Xml links = resolveColumnNode(referencedColumn).ensureChild(NODE_CELL_DEPENDENCIES);
    // A formula that names the same column twice still gets one target.
    if (!id.isEmpty() && !links.childWith(ATTRIBUTE_ID, id))
        links.append(NODE_CELL_DEPENDENCY_TARGET).setAttribute(ATTRIBUTE_ID, id);
}

void TableColumnModel::deleteColumnDependencyTargets(int formulaColumn)
{
    const QString id = getColumnXML(formulaColumn).attribute(ATTRIBUTE_ID);
    if (id.isEmpty())
        return;
    // A formula's column keeps no list of what it reads, so its identifier is looked for in all
    // columns.
    for (const Xml& column : _dataProvider.elements())
        column.child(NODE_CELL_DEPENDENCIES).childWith(ATTRIBUTE_ID, id).remove();
}

XmlList TableColumnModel::getColumnDependencies(int column) const
{
    // These are targets with identifiers, not columns; getColumnXMLByID() leads on from them.
    return getColumnXML(column).child(NODE_CELL_DEPENDENCIES).elements();
}

// The column that is read comes first here, the one with the formula second: the other way round
// than in addColumnDependencyTarget().
bool TableColumnModel::hasColumnDependencies(int column, int formulaColumn) const
{
    const QString id = getColumnXML(formulaColumn).attribute(ATTRIBUTE_ID);
    return !id.isEmpty() && getColumnXML(column).child(NODE_CELL_DEPENDENCIES).childWith(ATTRIBUTE_ID, id);
}

// Gantt types

void TableColumnModel::updateGanttColumns()
{
    // Emptied before the test, so that a table outside the gantt editor keeps no old types.
    _ganttColumns.clear();
    if (!_table.isGanttEditor())
        return;
    for (const Xml& column : _dataProvider.elements()) {
        const QString ganttType = column.attribute(ATTRIBUTE_GANTT);
        // Where two columns have the same type, the later one replaces the earlier: with indices 1
        // and 4, 4 stays.
        if (!ganttType.isEmpty())
            _ganttColumns.insert(ganttType, column.integer(ATTRIBUTE_INDEX, -1));
    }
}

QString TableColumnModel::getColumnGanttType(int column) const
{
    // Read from the node, so it is current even before updateGanttColumns() has run.
    return getColumnXML(column).attribute(ATTRIBUTE_GANTT);
}

} // namespace rillex::grid

/*
 * Turns a gantt's items into rows of a fixed table and back. One list of columns ties each item
 * attribute to a column, and sets its title, width and format. Loading copies the gantt, builds
 * the table, sets up the columns and then fills the cells by attribute name. Reading back starts
 * from that copy and rebuilds its items from the cells, so whatever else the gantt holds is kept.
 */
#include "table/data_editor/gantt_base_table_editor.h"

#include "custom/model/guid.h"
#include "grid/format/data_type_constants.h"
#include "grid/model/node_settings.h"
#include "table/data_editor/data_grid.h"

namespace rillex::table {

using namespace DataTypeConstants;
using namespace GridConstants;

namespace {

constexpr int rowCount = 30;
const QString dataNode = u"data"_s;

struct Column {
    QString attribute;
    QString name;
    int width; // design pixels
    QString dataType;
    QString dataFormat {};
};

// The order here is the order of the columns, and the number of entries sets the column count. The
// widths also decide the content width and the percentages.
const QList<Column>& taskColumns()
{
    static const QList<Column> all {
        { GANTT_VALUE_TASK, u"Task Name"_s, 180, TYPE_TEXT },
        { GANTT_VALUE_START, u"Start Date"_s, 120, TYPE_DATE, DEFAULT_DATE_FORMAT },
        { GANTT_VALUE_DURATION, u"Duration"_s, 80, TYPE_NUMBER, DEFAULT_NUMBER_FORMAT },
        { GANTT_VALUE_END, u"End Date"_s, 120, TYPE_DATE, DEFAULT_DATE_FORMAT },
        { GANTT_VALUE_PREDECESSOR, u"Predecessor"_s, 100, TYPE_NUMBER, DEFAULT_NUMBER_FORMAT },
        { GANTT_VALUE_PREDECESSOR_TYPE, u"Pred Type"_s, 100, TYPE_TEXT },
        { GANTT_VALUE_PREDECESSOR_LAG, u"Pred Lag"_s, 100, TYPE_NUMBER },
        { GANTT_VALUE_COMPLETE_PC, u"% Complete"_s, 100, TYPE_NUMBER, DEFAULT_NUMBER_FORMAT },
        { GANTT_VALUE_MILESTONE, u"Milestone"_s, 90, TYPE_CHECK_BOX },
        { GANTT_VALUE_ASSIGNED_TO, u"Assigned To"_s, 150, TYPE_TEXT },
        { GANTT_VALUE_COMMENTS, u"Comments"_s, 200, TYPE_TEXT },
    };
    return all;
}

// Fills gaps on the way: with 2 items present, index 4 appends three, each with a new id, and
// returns the last.
Xml itemAt(Xml data, int index)
{
    while (data.childCount() <= index)
        data.append(newNode(STR_DEFAULT_GANTT_ITEM_XML)).setAttribute(ATTRIBUTE_ID, custom::GUID::create());
    return data.childAt(index);
}

} // namespace

GanttBaseTableEditor::GanttBaseTableEditor() : BaseDataEditor(PURPOSE_GANTT_EDITOR, rowCount, int(taskColumns().size())) {}

int GanttBaseTableEditor::contentW() const
{
    int sum = intRowHeaderWidth + custom::EditorConstants::intScrollBarW();
    for (const Column& column : taskColumns())
        sum += scaled(column.width);
    return sum;
}

int GanttBaseTableEditor::contentH() const
{
    // Scales one row before multiplying, as the grid's fixed row size is scaled too.
    return scaled(DataGrid::rowHeight) * rowCount + intColumnHeaderHeight + 2 * scaled(1) + custom::EditorConstants::intScrollBarW();
}

void GanttBaseTableEditor::setGanttData(const Xml& gantt)
{
    _source = gantt.copy();
    beginTable(rowCount, int(taskColumns().size()));
    // Loading finds its columns by the attribute names written here, so this has to come before
    // the first task.
    setUpColumns();
    const XmlList items = _source.child(dataNode).elements().mid(0, rowCount);
    for (int row = 0; row < items.size(); ++row)
        loadTask(row, items[row]);
    showData();
}

void GanttBaseTableEditor::setUpColumns()
{
    TableColumnModel& columns = cellModel().columns();
    int rest = 100;
    for (int index = 0; const Column& column : taskColumns()) {
        Xml node = columns.resolveColumnNode(index);
        node.setAttribute(ATTRIBUTE_NAME, column.name);
        node.setAttribute(ATTRIBUTE_GANTT, column.attribute);
        node.setAttribute(ATTRIBUTE_EDIT_COLUMN_DATATYPE, false);
        setFormatValue(node, ATTRIBUTE_FORMAT_TYPE, column.dataType);
        setFormatValue(node, ATTRIBUTE_FORMAT_VALUE, column.dataFormat);
        // The last column takes what is left of 100, since the others are shares of a width that
        // includes header and scroll bar. Comparing addresses works because both sides refer to
        // the one static list.
        const int percent = &column == &taskColumns().last() ? rest : toInteger(column.width * appScaleFactor / contentW() * 100);
        columns.setColumnPercentWidth(index++, percent);
        rest -= percent;
    }
    columns.updateGanttColumns();
}

void GanttBaseTableEditor::loadTask(int row, const Xml& item)
{
    CellModel& table = cellModel();
    for (const auto& [name, value] : item.attributes()) {
        const int column = table.columns().getGanttColumnIndexFromType(name);
        // Attributes without a column, such as the id, are not shown.
        if (column < 0)
            continue;
        const Xml cell = table.cells().resolveCellNode(row, column);
        if (name == GANTT_VALUE_MILESTONE)
            setFormatValue(cell, ATTRIBUTE_FORMAT_VALUE, value == u"1" ? u"true"_s : u"false"_s);
        else if (!value.isEmpty())
            table.cells().setCellValue(cell, value);
        // The attribute counts tasks from 1, the row from 0: predecessor 3 is stored as 2, and 0
        // as -1.
        if (name == GANTT_VALUE_PREDECESSOR && !value.isEmpty() && toInteger(value) >= 0)
            table.rows().resolveRowNode(row).setAttribute(ATTRIBUTE_ROW_PREDECESSOR, toInteger(value) - 1);
    }
}

Xml GanttBaseTableEditor::dataProviderGantt() const
{
    Xml gantt = _source ? _source.copy() : newNode(STR_DEFAULT_GANTT_XML);
    if (!cellModel().xmlCells())
        return gantt;
    // Taken before the old items are removed, as the table has no rows for them.
    const XmlList beyond = gantt.child(dataNode).elements().mid(rowCount);
    gantt.removeElements(dataNode);
    Xml data = gantt.append(dataNode);
    for (const Xml& cell : cellModel().xmlCells().elements()) {
        const VORowColumn place(cell);
        const QString attribute = cellModel().columns().getColumnGanttType(place.columnIndex);
        if (!place.isValidCell() || attribute.isEmpty())
            continue;
        // A tick is "true" in the cell but "1" in the gantt, the reverse of what loading does.
        const QString isTicked = getFormatValue(cell, ATTRIBUTE_FORMAT_VALUE) == u"true" ? u"1"_s : u"0"_s;
        itemAt(data, place.rowIndex)
            .setAttribute(attribute, attribute == GANTT_VALUE_MILESTONE ? isTicked : TableCellModel::getCellOriginalValue(cell));
    }
    // With 5 tasks in the table and 2 beyond it, the data are padded to 30 items, so that those
    // two stay at positions 31 and 32.
    if (!beyond.isEmpty())
        itemAt(data, rowCount - 1); // predecessors go by position
    for (const Xml& item : beyond)
        data.append(item);
    return gantt;
}

void GanttBaseTableEditor::removeAllItems()
{
    // Without a source, reading back starts from the default gantt.
    _source = {};
    BaseDataEditor::removeAllItems();
}

} // namespace rillex::table

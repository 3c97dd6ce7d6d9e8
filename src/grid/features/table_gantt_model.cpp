/*
 * Keeps start, end and duration of a table's tasks in step and reschedules tasks that follow
 * others. An edit comes in through updateGanttDependendentCells, which settles the edited row
 * according to its column's type and then goes down the tree of followers, predecessors first. A
 * predecessor is stored twice, as a number from 1 in its cell and as a row index from 0 on the row
 * node, and both have to change together. New circles are refused, and the tree walk also ends on
 * those already stored.
 */
#include "grid/features/table_gantt_model.h"

#include "grid/features/task_dates.h"
#include "grid/model/cell_model.h"

namespace rillex::grid {

using namespace GridConstants;

static bool isDateType(const QString& ganttType)
{
    return ganttType == GANTT_VALUE_START || ganttType == GANTT_VALUE_END || ganttType == GANTT_VALUE_DURATION;
}

static bool isSchedulingType(const QString& ganttType)
{
    return isDateType(ganttType) || ganttType == GANTT_VALUE_PREDECESSOR || ganttType == GANTT_VALUE_PREDECESSOR_TYPE
        || ganttType == GANTT_VALUE_PREDECESSOR_LAG;
}

// Columns

int TableGanttModel::columnOf(const QString& ganttType) const
{
    return _table.columns().getGanttColumnIndexFromType(ganttType);
}

bool TableGanttModel::isValidGanttSource() const
{
    // A duration column isn't required.
    return columnOf(GANTT_VALUE_START) >= 0 && columnOf(GANTT_VALUE_END) >= 0;
}

bool TableGanttModel::hasGanttDependency(int column) const
{
    return _table.isGanttEditor() && isSchedulingType(_table.columns().getColumnGanttType(column));
}

bool TableGanttModel::isGanttTypeSet(const QString& ganttType) const
{
    return columnOf(ganttType) >= 0;
}

void TableGanttModel::applyColumnGanttDependencies(int column, ModifiedCells* modified)
{
    if (!hasGanttDependency(column) || !isValidGanttSource())
        return;
    const QString ganttType = _table.columns().getColumnGanttType(column);
    if (isDateType(ganttType)) {
        // The cells of the start column decide which rows are worked out, whichever of the date
        // columns was given. A cell without a row index yields -1, which the call turns away.
        for (const Xml& start : _table.cells().getColumnBasedCells(columnOf(GANTT_VALUE_START)))
            updateGanttDependendentCells(start.integer(ATTRIBUTE_ROW_INDEX, -1), column, modified);
    } else if (ganttType == GANTT_VALUE_PREDECESSOR) {
        for (const Xml& cell : _table.cells().getColumnBasedCells(column)) {
            // The formula goes as well as the value, so that it can't bring the old predecessor
            // back.
            _table.cells().setCellFormula(cell, {}, modified);
            _table.cells().setCellValue(cell, {}, modified);
        }
    }
}

// Cells. How dates are shown is up to their formats.

QString TableGanttModel::textIn(int row, const QString& ganttType) const
{
    return TableCellModel::getCellOriginalValue(_table.cells().getCellXML(row, columnOf(ganttType)));
}

QDate TableGanttModel::dateIn(int row, const QString& ganttType) const
{
    return taskDateIn(textIn(row, ganttType));
}

int TableGanttModel::durationOf(int row) const
{
    // Smaller durations are raised to the minimum, so an end worked out from this never comes
    // before its start.
    return std::max(getIntegerValue(textIn(row, GANTT_VALUE_DURATION)), intMinDurationDays);
}

void TableGanttModel::write(int row, const QString& ganttType, const QString& text, ModifiedCells* modified)
{
    const int column = columnOf(ganttType);
    const Xml known = _table.cells().getCellXML(row, column);
    // An empty text makes no new cell; a cell is created just when there is something to put in
    // it.
    _table.cells().setCellValue(known || text.isEmpty() ? known : _table.cells().resolveCellNode(row, column), text, modified);
}

void TableGanttModel::writeDates(const VORowDates& dates, ModifiedCells* modified)
{
    // The start isn't written here: it is either the user's or was stored by updateRowDateValues
    // beforehand.
    write(dates.rowIndex, GANTT_VALUE_DURATION, QString::number(dates.duration), modified);
    write(dates.rowIndex, GANTT_VALUE_END, taskDateText(dates.endDate), modified);
}

// Rows

std::optional<VORowDates> TableGanttModel::getRowDateValues(int row) const
{
    if (row < 0 || !isValidGanttSource())
        return std::nullopt;
    const QDate start = dateIn(row, GANTT_VALUE_START);
    const int duration = durationOf(row);
    // The end is worked out, not read from its cell: day 10 with a duration of 3 ends on day 13.
    // Without a valid start the end is invalid too, yet the row still has a value.
    return VORowDates { row, start, start.addDays(duration), duration };
}

void TableGanttModel::updateRowDateValues(int row, ModifiedCells* modified)
{
    if (row < 0 || row >= _table.rowCount() || !isValidGanttSource())
        return;
    // The link comes from the row node and counts from 0, with -1 for none; type and lag are read
    // from the cells.
    const int predecessor = _table.rows().getRowXML(row).integer(ATTRIBUTE_ROW_PREDECESSOR, -1);
    if (predecessor >= 0 && columnOf(GANTT_VALUE_PREDECESSOR) >= 0) {
        const VORowDates before = getRowDateValues(predecessor).value_or(VORowDates());
        const QString kind = textIn(row, GANTT_VALUE_PREDECESSOR_TYPE);
        const double lag = getNumberValue(textIn(row, GANTT_VALUE_PREDECESSOR_LAG));
        const QString start = taskDateText(startAfter(before.startDate, before.endDate, { kind, lag }, durationOf(row)));
        if (!start.isEmpty()) // else its predecessor has no dates, and it keeps its own
            write(row, GANTT_VALUE_START, start, modified);
    }
    // Read again after the start was written, so that the end follows the new start. There is a
    // value, as row and columns were checked at the top.
    writeDates(*getRowDateValues(row), modified);
}

// After an edit

void TableGanttModel::updateGanttDependendentCells(int row, int column, ModifiedCells* modified)
{
    if (row < 0 || row >= _table.rowCount() || !hasGanttDependency(column) || !isValidGanttSource())
        return;
    const QString ganttType = _table.columns().getColumnGanttType(column);
    if (isDateType(ganttType))
        settleDates(row, ganttType, modified);
    else if (ganttType == GANTT_VALUE_PREDECESSOR)
        settlePredecessor(row, modified);
    else if (ganttType == GANTT_VALUE_PREDECESSOR_TYPE)
        settlePredecessorType(row, modified);
    else
        settlePredecessorLag(row, modified);
    // The tree is built after the row is settled, so it sees the new predecessor. Its root is the
    // edited row itself, whose start is thus worked out again: one typed into a task with a dated
    // predecessor gives way to the calculated one.
    updatePredecessorDependencies(getPredecessorDependentRows(row), modified);
}

void TableGanttModel::settleDates(int row, const QString& edited, ModifiedCells* modified)
{
    VORowDates dates = *getRowDateValues(row);
    if (edited == GANTT_VALUE_END && dates.startDate.isValid()) {
        // The typed end sets the duration: from day 10 to day 15 makes 5. An end on or before the
        // start, or one that is no date, gives the minimum, and the end is moved to match.
        const qint64 days = dates.startDate.daysTo(dateIn(row, GANTT_VALUE_END));
        dates.duration = int(std::max<qint64>(days, intMinDurationDays));
        dates.endDate = dates.startDate.addDays(dates.duration);
    }
    // After an edit of the start or the duration, the values read above already hold the matching
    // end.
    writeDates(dates, modified);
}

void TableGanttModel::settlePredecessor(int row, ModifiedCells* modified)
{
    const QString text = textIn(row, GANTT_VALUE_PREDECESSOR);
    // From the number in the cell to a row index: 3 becomes 2, while 0 and negative numbers become
    // -1, which means none.
    const int predecessor = std::max(getIntegerValue(text), 0) - 1;
    const bool isValid = isValidPredecessorValue(row, predecessor);
    // A refused predecessor is wiped from the cell. That happens here because
    // updatePredecessorRows has no record of modified cells to pass on.
    write(row, GANTT_VALUE_PREDECESSOR, isValid ? text : QString(), modified);
    updatePredecessorRows(row, isValid ? predecessor : -1);
}

void TableGanttModel::settlePredecessorType(int row, ModifiedCells* modified)
{
    static const QStringList types { GANTT_PRED_TYPE_FINISH_TO_START, GANTT_PRED_TYPE_FINISH_TO_FINISH, GANTT_PRED_TYPE_START_TO_START,
        GANTT_PRED_TYPE_START_TO_FINISH };
    const QString text = textIn(row, GANTT_VALUE_PREDECESSOR_TYPE);
    // An unknown type is stored as empty, in the cell and on the row node alike.
    const QString type = types.contains(text) ? text : QString();
    write(row, GANTT_VALUE_PREDECESSOR_TYPE, type, modified);
    _table.rows().resolveRowNode(row).setAttribute(ATTRIBUTE_ROW_PREDECESSOR_TYPE, type);
}

void TableGanttModel::settlePredecessorLag(int row, ModifiedCells* modified)
{
    const QString text = textIn(row, GANTT_VALUE_PREDECESSOR_LAG);
    // A lag of 0 is stored as no lag at all.
    const QString lag = getNumberValue(text) == 0 ? QString() : text;
    write(row, GANTT_VALUE_PREDECESSOR_LAG, lag, modified);
    _table.rows().resolveRowNode(row).setAttribute(ATTRIBUTE_ROW_PREDECESSOR_LAG, lag);
}

// Predecessors

XmlList TableGanttModel::followersOf(int row) const
{
    // Compared as text, so the attribute must hold the plain decimal form that
    // updatePredecessorRows writes.
    const QString index = QString::number(row);
    XmlList followers = _table.xmlRows().elements();
    followers.removeIf([&](const Xml& follower) { return follower.attribute(ATTRIBUTE_ROW_PREDECESSOR) != index; });
    return followers;
}

VOPredecessor TableGanttModel::getPredecessorDependentRows(int row)
{
    // One set for the whole tree, so a row met in one branch isn't taken up again in another.
    QSet<int> known;
    return row < 0 || !_table.isGanttEditor() ? VOPredecessor() : treeFrom(_table.rows().resolveRowNode(row), known);
}

// Stored rows may follow one another in a circle, so each comes only once.
VOPredecessor TableGanttModel::treeFrom(const Xml& row, QSet<int>& known) const
{
    VOPredecessor tree;
    tree.rowIndex = row.integer(ATTRIBUTE_INDEX, -1);
    tree.rowID = row.attribute(ATTRIBUTE_ID);
    tree.startFinishType = row.attribute(ATTRIBUTE_ROW_PREDECESSOR_TYPE);
    // Entered before the followers are visited; otherwise two rows that follow each other would
    // recurse without end.
    known.insert(tree.rowIndex);
    for (const Xml& follower : followersOf(tree.rowIndex)) {
        const int index = follower.integer(ATTRIBUTE_INDEX, -1);
        if (index >= 0 && !known.contains(index))
            tree.dependents.append(treeFrom(follower, known));
    }
    return tree;
}

void TableGanttModel::updatePredecessorDependencies(const VOPredecessor& tree, ModifiedCells* modified)
{
    if (columnOf(GANTT_VALUE_PREDECESSOR) < 0)
        return;
    // The row comes before its followers, because they work out their starts from the dates
    // written here.
    updateRowDateValues(tree.rowIndex, modified);
    for (const VOPredecessor& follower : tree.dependents)
        updatePredecessorDependencies(follower, modified);
}

bool TableGanttModel::isValidPredecessorValue(int row, int predecessorRow) const
{
    const int limit = _table.maxRowColumnCount();
    if (!_table.xmlRows() || !isValidCellIndex(row, predecessorRow) || predecessorRow >= limit)
        return false;
    int before = predecessorRow;
    // Climbs from the wanted predecessor. If 3 follows 2 and 2 follows 1, row 1 can't follow 3, as
    // the way 3, 2, 1 comes back to it; nor can a row follow itself. The step limit ends the climb
    // in a circle that doesn't contain the row.
    for (int steps = 0; before >= 0 && before != row && steps < limit; ++steps)
        before = _table.rows().getRowXML(before).integer(ATTRIBUTE_ROW_PREDECESSOR, -1);
    return before < 0; // else the way leads back to the row, or round in another circle
}

void TableGanttModel::updatePredecessorRows(int row, int predecessorRow)
{
    // A predecessor that is refused but not negative changes nothing: the row keeps the one it
    // had.
    if (isValidPredecessorValue(row, predecessorRow))
        _table.rows().resolveRowNode(row).setAttribute(ATTRIBUTE_ROW_PREDECESSOR, QString::number(predecessorRow));
    else if (predecessorRow < 0)
        deletePredecessorDependencies(row, Cascade::No);
}

void TableGanttModel::deletePredecessorDependencies(int row, Cascade cascade, ModifiedCells* modified)
{
    if (row < 0 || !_table.isGanttEditor())
        return;
    const XmlList followers = followersOf(row);
    write(row, GANTT_VALUE_PREDECESSOR, {}, modified);
    _table.rows().getRowXML(row).setAttribute(ATTRIBUTE_ROW_PREDECESSOR, QString());
    // Without the cascade, the tasks that follow this row stay bound to it.
    if (cascade == Cascade::No)
        return;
    for (Xml follower : followers) {
        follower.setAttribute(ATTRIBUTE_ROW_PREDECESSOR, QString());
        follower.setAttribute(ATTRIBUTE_ROW_PREDECESSOR_TYPE, QString());
        // The followers lose their predecessor in the cell too, or it would disagree with the row
        // node. Their dates are not touched.
        const Xml cell = _table.cells().getCellXML(follower.integer(ATTRIBUTE_INDEX, -1), columnOf(GANTT_VALUE_PREDECESSOR));
        _table.cells().setCellFormula(cell, {}, modified);
        _table.cells().setCellValue(cell, {}, modified);
    }
}

void TableGanttModel::movePredecessors(int row, int by, ModifiedCells* modified)
{
    if (!_table.isGanttEditor())
        return;
    for (Xml follower : _table.xmlRows().elements()) {
        const int predecessor = follower.integer(ATTRIBUTE_ROW_PREDECESSOR, -1);
        // Rows before the changed place keep their index, and so do links to them; -1, for no
        // predecessor, falls out here too.
        if (predecessor < row || predecessor >= _table.maxRowColumnCount()) // tasks that the table has no room for stay in their places
            continue;
        // With a shift of 1 from row 2 on, a predecessor at index 4 becomes 5 on the row node and
        // 6 in the cell, which counts from 1. The task meant is the same, so no dates are worked
        // out.
        follower.setAttribute(ATTRIBUTE_ROW_PREDECESSOR, QString::number(predecessor + by));
        write(follower.integer(ATTRIBUTE_INDEX, -1), GANTT_VALUE_PREDECESSOR, QString::number(predecessor + by + 1), modified);
    }
}

} // namespace rillex::grid

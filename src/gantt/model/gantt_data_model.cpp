/*
 * Reads the items of a gantt node into rows of VOGanttItem, and writes edits back to the same
 * node. setGanttDataProvider numbers the items, indexes them by id and calls readTask for each;
 * that also widens the range from _earliest to _latest, from which updateHeaderData builds the
 * timeline last. A date edit changes one item, reads it again and then moves its followers, each
 * after its predecessor, since a follower's start is computed from the dates that _tasks holds by
 * then.
 */
#include "gantt/model/gantt_data_model.h"

#include "custom/model/guid.h"
#include "grid/features/task_dates.h"
#include "grid/format/date_parser.h"
#include "grid/model/cell_address.h"
#include "grid/model/grid_constants.h"
#include "runtime/xml/author_log.h"

namespace rillex::gantt {

using namespace grid;
using namespace GridConstants;

static int durationOf(const Xml& task)
{
    // The clamp comes before the cast, so that a huge number still fits an int; a fraction is cut,
    // 2.7 days becoming 2.
    return int(std::clamp(task.number(GANTT_VALUE_DURATION), 0.0, 1e9));
}

QString GanttDataModel::getDateStringCellFormat(QDate date)
{
    return taskDateText(date);
}

// --- Reading

void GanttDataModel::setGanttDataProvider(const Xml& gantt, Reset reset)
{
    if (reset == Reset::Yes)
        _earliest = _latest = {};
    _gantt = gantt;
    for (const Xml& part : _gantt.elements()) {
        if (part.localName() != u"data")
            tellAuthor(part, u"a plan shows no <%1>; its tasks stand in <data>"_s.arg(part.localName()));
    }
    _elements = _gantt.ensureChild(u"data"_s).elements();
    _elementsById.clear();
    // Sized before any task is read, because readTask checks predecessors against itemsCount().
    _tasks.resize(_elements.size());
    for (int row = 0; row < itemsCount(); ++row) {
        Xml& element = _elements[row];
        element.setAttribute(ATTRIBUTE_INDEX, row);
        if (const QString id = element.attribute(ATTRIBUTE_ID); id.isEmpty() || _elementsById.contains(id)) // a copied line has another's
            element.setAttribute(ATTRIBUTE_ID, custom::GUID::create());
        _elementsById.insert(element.attribute(ATTRIBUTE_ID), element);
        readTask(row);
    }
    updateHeaderData();
}

void GanttDataModel::resetData()
{
    setGanttDataProvider({});
}

void GanttDataModel::readTask(int row)
{
    const Xml& element = _elements[row];
    VOGanttItem& task = _tasks[row];
    task.rowIndex = row;
    task.guid = element.attribute(ATTRIBUTE_ID);
    task.taskName = element.attribute(GANTT_VALUE_TASK);
    task.assignedTo = element.attribute(GANTT_VALUE_ASSIGNED_TO);
    task.comments = element.attribute(GANTT_VALUE_COMMENTS);
    task.duration = durationOf(element);
    task.percentageComplete = getNumberValue(element.attribute(GANTT_VALUE_COMPLETE_PC));
    // The number stays as stored, counting rows from 1, so 1 means the row at index 0; anything
    // below -1 becomes -1.
    task.predecessorRowIndex = std::max(-1, getIntegerValue(element.attribute(GANTT_VALUE_PREDECESSOR)));
    task.predecessorType = element.attribute(GANTT_VALUE_PREDECESSOR_TYPE);
    task.predecessorLag = task.predecessorRowIndex < 0 ? 0 : getNumberValue(element.attribute(GANTT_VALUE_PREDECESSOR_LAG));
    task.isMilestone = element.attribute(GANTT_VALUE_MILESTONE) == u"1";
    task.startDate = taskDateIn(element.attribute(GANTT_VALUE_START));
    // The stored end is not read: a start of 03/04/2024 with a duration of 2 ends on 03/06/2024.
    task.endDate = task.startDate.addDays(task.duration);
    const auto tell = [&](const QString& attribute, const QString& fault) {
        tellAuthor(element, u"task %1: the %2 \"%3\" is no %4"_s.arg(row + 1).arg(attribute, element.attribute(attribute), fault));
    };
    // Written as a negation so that NaN, for which the comparison is false, is reported as well.
    if (!(toNumber(element.attribute(GANTT_VALUE_DURATION)) >= 0))
        tell(GANTT_VALUE_DURATION, u"number of days; 0 takes its place"_s);
    const QString predecessor = element.attribute(GANTT_VALUE_PREDECESSOR);
    if (!predecessor.isEmpty() && (!(toNumber(predecessor) >= -1) || task.predecessorRowIndex > itemsCount()))
        tell(GANTT_VALUE_PREDECESSOR, u"row of another task; it waits for none"_s);
    if (const auto start = DateParser::parseDate(element.attribute(GANTT_VALUE_START)); start && start->isSwapped)
        tell(GANTT_VALUE_START, u"date with its month first, and makes sense only the other way round"_s);
    // An invalid start makes the end invalid too, so one test covers both. Returning here keeps a
    // task without dates out of the range.
    if (!DateParser::canRead(task.endDate)) {
        task.startDate = task.endDate = {};
        if (!element.attribute(GANTT_VALUE_START).isEmpty())
            tell(GANTT_VALUE_START, u"date such as \"03/14/2024\", so the task has no bar"_s);
        return;
    }
    // A null QDate sorts before valid ones, so it would win the minimum and needs the check; the
    // maximum gets past it by itself.
    _earliest = _earliest.isValid() ? std::min(_earliest, task.startDate) : task.startDate;
    _latest = std::max(_latest, task.endDate);
}

void GanttDataModel::setStageWidth(int width)
{
    if (std::exchange(_stageWidth, width) != width)
        updateHeaderData();
}

void GanttDataModel::updateHeaderData()
{
    _timeline = _gantt ? Timeline(_gantt.integer(u"columnSectionType"_s), _earliest, _latest, _stageWidth) : Timeline();
}

// --- Edits

void GanttDataModel::updateGanttProperty(const QString& name, const QString& value)
{
    _gantt.setAttribute(name, value);
    setGanttDataProvider(_gantt);
}

void GanttDataModel::updateGanttItemData(int row, int duration, const QString& start, const QString& end, ModifiedCells* modified)
{
    Xml element = elementOf(row);
    if (!element || start.isEmpty())
        return;
    QList<std::pair<int, qint64>> affected; // with their free days, before any date changes
    for (const int each : getPredecessorDependentRows(row))
        affected.append({ each, freeDaysOf(_tasks[each]) });
    // Dates are compared, not texts, so the same day written differently keeps the link.
    if (taskDateIn(start) != taskDateIn(element.attribute(GANTT_VALUE_START)))
        element.setAttribute(GANTT_VALUE_PREDECESSOR, QString());
    element.setAttribute(GANTT_VALUE_START, start);
    element.setAttribute(GANTT_VALUE_END, end);
    element.setAttribute(GANTT_VALUE_DURATION, duration < 0 ? intMinDurationDays : duration);
    readTask(row);
    // The edited row is the first in this list, so its end is rewritten here from its start and
    // duration, whatever was passed in.
    for (const auto& [each, freeDays] : affected)
        updateRowDateValues(each, modified, freeDays);
    updateHeaderData();
}

QDate GanttDataModel::startByLink(const VOGanttItem& task) const
{
    // The stored number counts from 1. Without a predecessor the index is negative, and getRowVO
    // gives a default item without dates.
    const VOGanttItem before = getRowVO(task.predecessorRowIndex - 1);
    return startAfter(before.startDate, before.endDate, { task.predecessorType, task.predecessorLag }, task.duration);
}

qint64 GanttDataModel::freeDaysOf(const VOGanttItem& task) const
{
    const qint64 days = startByLink(task).daysTo(task.startDate);
    // A task 3 days after the date of its link keeps 3 free days; one that is 2 days before it
    // gets 0, so the next move pushes it to that date. For start-to-finish the sign is the other
    // way round.
    return task.predecessorType == GANTT_PRED_TYPE_START_TO_FINISH ? std::min<qint64>(days, 0) : std::max<qint64>(days, 0);
}

void GanttDataModel::updateRowDateValues(int row, ModifiedCells* modified, qint64 freeDays)
{
    Xml element = elementOf(row);
    if (!element)
        return;
    if (const QString text = getDateStringCellFormat(startByLink(_tasks[row]).addDays(freeDays)); !text.isEmpty())
        element.setAttribute(GANTT_VALUE_START, text); // else it follows no task with dates, and keeps its own
    // Read again first, because the end below comes from the new start.
    readTask(row);
    element.setAttribute(GANTT_VALUE_END, getDateStringCellFormat(_tasks[row].endDate));
    recordIn(modified, element, TouchedAs::Row);
}

// A task has one predecessor, so a circle can only lead back to the row itself.
QList<int> GanttDataModel::getPredecessorDependentRows(int row) const
{
    if (row < 0 || row >= itemsCount())
        return {};
    QHash<QString, QList<int>> followers;
    // Filled from the last row up, so that takeLast() below yields the lowest row first: if rows 1
    // and 2 both follow row 0, their list is 2, 1 and the result 0, 1, 2. Leaving out the row
    // itself keeps a circle from running forever.
    for (int other = itemsCount() - 1; other >= 0; --other) {
        if (other != row)
            followers[_elements[other].attribute(GANTT_VALUE_PREDECESSOR)].append(other);
    }
    QList<int> rows;
    for (QList<int> open { row }; !open.isEmpty();) {
        rows.append(open.takeLast());
        open += followers.value(QString::number(rows.last() + 1));
    }
    return rows;
}

} // namespace rillex::gantt

/*
 * Turns the stored text of task dates into dates and back, and works out when a linked task
 * starts. Reading and writing share one format, so a written date can be read again.
 */
#include "grid/features/task_dates.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/date_mask.h"
#include "grid/format/date_parser.h"
#include "grid/model/grid_constants.h"
#include "runtime/object/numbers.h"

namespace rillex::grid {

using namespace GridConstants;

QDate taskDateIn(const QString& text)
{
    return DateFormatHelper::read(DataTypeConstants::DEFAULT_DATE_FORMAT, text).date.date();
}

QString taskDateText(QDate date)
{
    return DateParser::canRead(date) ? formatDate(QDateTime(date, QTime(0, 0), Qt::UTC), DataTypeConstants::DEFAULT_DATE_FORMAT) : QString();
}

QDate startAfter(QDate first, QDate last, const TaskLink& link, int duration)
{
    const qint64 days = toInteger(link.lag);
    // A task ends `duration` days after its start, so the duration is taken off the wanted end.
    if (link.kind == GANTT_PRED_TYPE_FINISH_TO_FINISH)
        return last.addDays(days - duration);
    if (link.kind == GANTT_PRED_TYPE_START_TO_START)
        return first.addDays(days);
    // With lag 0, a first day of 10 June and duration 3, the start is 6 June and the end 9 June,
    // the day before.
    if (link.kind == GANTT_PRED_TYPE_START_TO_FINISH)
        return first.addDays((link.lag == 0 ? -1 : days) - duration);
    return last.addDays(link.lag == 0 ? 1 : days);
}

} // namespace rillex::grid

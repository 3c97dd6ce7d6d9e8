/*
 * Lays dates out on a horizontal scale of groups, each divided into columns, at one of four zoom
 * levels. The constructor fixes where the scale starts and a width that ends with a whole group.
 * groups() and columns() then list the cells between two positions, both by way of
 * groupsBetween(), with group numbers that count from _start.
 */
#include "gantt/model/timeline.h"

#include "runtime/time/clock.h"

#include <QLocale>

namespace rillex::gantt {

namespace {

struct Span {
    int days = 0;
    int months = 0;

    QDate after(QDate day, int times) const { return months ? day.addMonths(months * times) : day.addDays(qint64(days) * times); }
};

QString textOf(QDate day, QStringView mask)
{
    return QLocale::c().toString(day, mask);
}

struct Zoom {
    int perDayWidth;
    int columns; // of a group; the last one takes the rest of it
    Span column;
    Span group;
    QString (*columnLabel)(QDate first, int position);
    QString (*groupLabel)(QDate first);
};

// The index is the zoom level, so the order matters. Qt counts Monday as 1 and Sunday as 7, so the
// remainder by 7 gives Sunday the first letter. April is in quarter (4 + 2) / 3 = 2.
const Zoom zooms[] {
    { 30, 7, { .days = 1 }, { .days = 7 }, [](QDate first, int) { return u"SMTWTFS"_s.mid(first.dayOfWeek() % 7, 1); },
        [](QDate first) { return textOf(first, u"MMM d, yyyy"); } },
    { 10, 4, { .days = 7 }, { .months = 1 }, [](QDate, int position) { return u"W%1"_s.arg(position + 1); },
        [](QDate first) { return textOf(first, u"MMM, yyyy"); } },
    { 3, 3, { .months = 1 }, { .months = 3 }, [](QDate first, int) { return textOf(first, u"MMM"); },
        [](QDate first) { return u"Q%1, %2"_s.arg((first.month() + 2) / 3).arg(first.year()); } },
    { 1, 4, { .months = 3 }, { .months = 12 }, [](QDate, int position) { return u"Q%1"_s.arg(position + 1); },
        [](QDate first) { return QString::number(first.year()); } },
};

// Weeks begin on Sunday.
QDate beginningOf(Span span, QDate day)
{
    // In quarters, May goes back (5 - 1) % 3 = 1 month to April; in weeks, a Wednesday goes back 3
    // days.
    return span.months ? QDate(day.year(), day.month() - (day.month() - 1) % span.months, 1) : day.addDays(-(day.dayOfWeek() % span.days));
}

} // namespace

Timeline::Timeline(int zoomLevel, QDate first, QDate last, int leastWidth) : _zoomLevel(std::clamp(zoomLevel, 0, int(std::size(zooms)) - 1))
{
    const Span group = zooms[_zoomLevel].group;
    const QDate today = Clock::today().date();
    _start = first.isValid() ? beginningOf(group, first) : group.months ? beginningOf({ .months = 1 }, today) : today;
    // Rounds up to a whole group past the last date and the least width. At 30 a day, 420 gives
    // 419 / 30 = 13 days, which is in group 1, so the end is day 14, at 420; without the - 1 it
    // would be a week later.
    if (leastWidth > 0)
        _width = xOf(groupStart(groupAt(std::max(last, _start.addDays((leastWidth - 1) / perDayWidth()))) + 1));
}

int Timeline::perDayWidth() const
{
    return zooms[_zoomLevel].perDayWidth;
}

int Timeline::subHeaderCount() const
{
    return zooms[_zoomLevel].columns;
}

QList<VOGanttTable> Timeline::groups(int left, int right) const
{
    QList<VOGanttTable> cells;
    for (const int group : groupsBetween(left, right)) {
        const QDate first = groupStart(group);
        cells.append({ xOf(first), xOf(groupStart(group + 1)) - xOf(first), zooms[_zoomLevel].groupLabel(first) });
    }
    return cells;
}

QList<VOGanttTable> Timeline::columns(int left, int right) const
{
    const Zoom& zoom = zooms[_zoomLevel];
    QList<VOGanttTable> cells;
    for (const int group : groupsBetween(left, right)) {
        for (int position = 0; position < zoom.columns; ++position) {
            const QDate first = zoom.column.after(groupStart(group), position);
            // With weeks as columns, March has them from the 1st, 8th, 15th and 22nd, and the last
            // runs to 1 April: 10 days, so 100 wide instead of 70.
            const int end = xOf(position + 1 < zoom.columns ? zoom.column.after(first, 1) : groupStart(group + 1));
            if (end > left && xOf(first) < right)
                cells.append({ xOf(first), end - xOf(first), zoom.columnLabel(first, position) });
        }
    }
    return cells;
}

QDate Timeline::groupStart(int group) const
{
    return zooms[_zoomLevel].group.after(_start, group);
}

int Timeline::groupAt(QDate day) const
{
    const Span group = zooms[_zoomLevel].group;
    // Expects a day not before _start, which the constructor and groupsBetween() see to. In
    // quarters from January, May is (5 - 1) / 3 = 1.
    return group.months ? (12 * (day.year() - _start.year()) + day.month() - _start.month()) / group.months : int(_start.daysTo(day)) / group.days;
}

QList<int> Timeline::groupsBetween(int left, int right) const
{
    QList<int> groups;
    if (_width == 0)
        return groups;
    // The first group may begin left of the range; it is included because part of it is in sight.
    for (int group = groupAt(_start.addDays(std::max(left, 0) / perDayWidth())); xOf(groupStart(group)) < std::min(right, _width); ++group)
        groups.append(group);
    return groups;
}

} // namespace rillex::gantt

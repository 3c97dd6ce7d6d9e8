/*
 * Works out what a fill puts into the cells of a range, judging by the cells it starts from. Each
 * base cell is read as a FillSource with a type and a place on a scale of numbers, days, months or
 * names. If all belong to one series, the step between their places is carried on from cell to
 * cell; otherwise the base is repeated in turn. The table's cells are not written here: the caller
 * gets a list of contents, with copies of the source's font, format and graphic.
 */
#include "table/view/auto_fill_controller.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/date_mask.h"
#include "grid/format/formula_util.h"
#include "grid/model/cell_validator.h"

namespace rillex::table {

using namespace DataTypeConstants;
using namespace GridConstants;

namespace {

// A cell as the start of a series.
struct FillSource {
    Xml cell; // none where nothing is stored
    QString text {};
    QString type {}; // number, currency or date
    const QStringList* names = nullptr; // or the list that its text is in
    double place = notANumber; // the number, the day or the month of a date, the index of the name
    int dayOfMonth = 0; // where the place is a month; 31 is its last day
    QString time {}; // behind a date that has one

    // Plain text belongs to no series, not even with an equal text.
    bool isOfSeriesWith(const FillSource& other) const { return (names || !type.isEmpty()) && type == other.type && names == other.names; }
    QString textAfter(double steps) const;
    QDate dayAfter(double steps) const;
};

QDate FillSource::dayAfter(double steps) const
{
    if (dayOfMonth == 0)
        return QDate::fromJulianDay(qint64(place + steps));
    const QDate first = QDate(2000, 1, 1).addMonths(int(place + steps));
    // The day is cut to the length of the month: 31 in April gives min(31, 30) - 1 = 29 days after
    // the first, the 30th.
    return first.addDays(std::min(dayOfMonth, first.daysInMonth()) - 1);
}

QString FillSource::textAfter(double steps) const
{
    if (std::isnan(place))
        return text;
    if (type == TYPE_DATE)
        return formatDate(QDateTime(dayAfter(steps), QTime(12, 0)), DEFAULT_DATE_FORMAT) + time;
    if (!names)
        return toText(Total { place, steps }.value());
    const qsizetype count = names->size();
    // In C++ the remainder of a negative number is negative, hence the second one: a step back
    // from index 0 of 7 names gives -1, then 6, the last name.
    const QString& name = names->at((toInteger(place + steps) % count + count) % count);
    return FormulaUtil::isFirstCharacterUpperCase(text) ? FormulaUtil::capitalizeFirstLetter(name) : name;
}

FillSource sourceAt(CellModel& table, CellPosition position)
{
    FillSource source { table.cells().getCellXML(position.row, position.column) };
    const VOGridCell cell = CellValidator::getCellVO(&table, source.cell);
    source.text = cell.displayValue.trimmed();
    if (source.text.isEmpty())
        return source;
    if (cell.dataType == TYPE_NUMBER || cell.dataType == TYPE_CURRENCY) {
        source.type = cell.dataType;
        source.place = cell.numericValue;
    } else if (cell.dataType == TYPE_DATE) {
        source.type = cell.dataType;
        source.place = cell.date.isValid() ? double(cell.date.date().toJulianDay()) : notANumber;
        source.time = DateFormatHelper::format(u" J:NN:SS"_s, cell.originalValue);
        if (source.time == u" 0:00:00")
            source.time.clear();
    } else {
        // The look-up is in lower case, and textAfter() brings back a capital first letter. A text
        // that is in both a short and a long list counts as a short name.
        for (const QStringList* names : { &shortWeekDayNames(), &weekDayNames(), &shortMonthNames(), &monthNames() }) {
            if (const qsizetype index = names->indexOf(source.text.toLower()); index >= 0)
                return { source.cell, source.text, {}, names, double(index) };
        }
    }
    return source;
}

static bool showsMonth(const FillSource& source) // and no day: "Jan 2026"
{
    const QString mask = getFormatValue(source.cell, ATTRIBUTE_FORMAT_VALUE);
    return mask.contains(u'M') && !mask.contains(u'D');
}

// Months go on with the next one, 1 January and 1 February with 1 March, and the last days of months with that of the next one.
void countInMonths(QList<FillSource>& series)
{
    const auto isDay = [](const FillSource& source) { return source.type == TYPE_DATE && !std::isnan(source.place); };
    if (!std::ranges::all_of(series, isDay))
        return;
    const int day = series.first().dayAfter(0).day();
    // A day is the last of its month when the next day is a first.
    const bool areLast = std::ranges::all_of(series, [](const FillSource& source) { return source.dayAfter(1).day() == 1; });
    const bool areAlike = std::ranges::all_of(series, [=](const FillSource& source) { return source.dayAfter(0).day() == day; });
    // Two equal dates are no step in months; unless their format shows just the month, they stay
    // days with a step of 0 and are repeated.
    const bool areSteps = series.size() > 1 && (areLast || areAlike) && series[0].place != series[1].place;
    if (!areSteps && !std::ranges::all_of(series, showsMonth))
        return;
    for (FillSource& source : series) {
        const QDate date = source.dayAfter(0);
        // Months count from January 2000: March 2026 is 12 * 26 + 3 - 1 = 314.
        source.place = 12 * (date.year() - 2000) + date.month() - 1;
        // A shared day wins over the end of the month: 30 April and 30 June go on with 30 August.
        // 31 January and 28 February 2026 share none, so they become the months 312 and 313 with
        // day 31 and go on with 31 March.
        source.dayOfMonth = areAlike ? day : 31;
    }
}

// Not a number unless all steps are exactly the same.
double stepOf(const QList<FillSource>& series)
{
    const auto stepTo = [&series](qsizetype index) { return Total { series[index].place, -series[index - 1].place }.value(); };
    // The steps are compared with the first one: 2, 4, 7 has the steps 2 and 3 and gives no
    // number, so nothing is filled. Two cells have just one step, which is taken as it is.
    for (qsizetype index = 2; index < series.size(); ++index) {
        if (stepTo(index) != stepTo(1))
            return notANumber;
    }
    return stepTo(1);
}

CellContent contentFor(CellPosition target, const FillSource& source, double step)
{
    const Xml& cell = source.cell;
    CellContent content { target.row, target.column, source.textAfter(step), {}, cell.child(NODE_CELL_FONT).copy(),
        cell.child(NODE_CELL_FORMAT).copy(), cell.child(NODE_CELL_GRAPHIC).copy() };
    const QString reading = TableCellModel::getCellReading(cell).trimmed();
    // A source without a place is repeated as it stands. Where its reading differs from the stored
    // original, the reading becomes the value and the displayed text moves to writtenAs.
    if (std::isnan(source.place) && reading != TableCellModel::getCellOriginalValue(cell).trimmed())
        content.writtenAs = std::exchange(content.value, reading);
    return content;
}

} // namespace

QList<CellContent> AutoFillController::getAutoFillValues(CellModel& table, QList<CellPosition> base, QList<CellPosition> range, Course course)
{
    if (base.isEmpty() || range.size() < base.size())
        return {};
    // The base cells keep their content, so they are no targets.
    range.removeIf([&base](CellPosition cell) { return base.contains(cell); });
    // Backward, both lists are turned round, so that the last source is the one next to the first
    // target: 3, 4 is read as 4, 3 with a step of -1 and goes on with 2, 1.
    if (course == Course::Backward) {
        std::reverse(base.begin(), base.end());
        std::reverse(range.begin(), range.end());
    }
    QList<FillSource> sources;
    for (const CellPosition cell : std::as_const(base))
        sources.append(sourceAt(table, cell));

    QList<CellContent> contents;
    const bool isSeries = std::ranges::all_of(sources, [&](const FillSource& source) { return source.isOfSeriesWith(sources.first()); });
    if (sources.size() > 1 && !isSeries) {
        for (const CellPosition target : std::as_const(range))
            contents.append(contentFor(target, sources[contents.size() % sources.size()], 0));
        return contents;
    }
    countInMonths(sources);
    // One cell alone has no step of its own: a 5 goes on with 6 and 7, or backward with 4 and 3.
    // Plain text gets a step too, but has no place to add it to, so it is repeated.
    const double step = sources.size() > 1 ? stepOf(sources) : course == Course::Forward ? 1 : -1;
    FillSource last = sources.last();
    if (!last.cell || std::isnan(step))
        return {};
    for (const CellPosition target : std::as_const(range)) {
        // textAfter() adds the step to the place of the cell before, so the place moves on only
        // after the content is made.
        contents.append(contentFor(target, last, step));
        last.place = Total { last.place, step }.value();
    }
    return contents;
}

} // namespace rillex::table

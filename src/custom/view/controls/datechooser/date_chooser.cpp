/*
 * Keeps two things apart: the selected date, and the month on display, which the steppers move
 * without touching the selection. Day clicks and steps arrive as events from the children;
 * whatever they change goes through updateData(), which pushes the month's cells, its name and its
 * year back into the children. Before createChildren() has run, updateData() only returns, so a
 * date set early appears with the first build.
 */
#include "custom/view/controls/datechooser/date_chooser.h"

#include "custom/utils/editor_util.h"
#include "custom/view/controls/datechooser/date_item.h"
#include "custom/view/controls/datechooser/date_selector.h"
#include "custom/view/controls/datechooser/month_selector.h"
#include "custom/view/controls/datechooser/week_header.h"
#include "custom/view/controls/datechooser/year_selector.h"
#include "runtime/time/clock.h"

namespace rillex::custom {

static constexpr int minYear = 1900;
static constexpr int maxYear = 2100;
static constexpr quint32 colorBG = 0xffffff;
static constexpr quint32 colorYearMonthHeader = 0xececec;

DateChooser::DateChooser()
    : CustomSprite(Input::On, Input::On),
      intYearMonthHeaderH(scaled(30)),
      intWeekHeaderH(scaled(30)),
      intMonthSelW(scaled(100)),
      intYearSelW(scaled(100))
{
    setSelectedDate({});
}

DateChooser::~DateChooser() = default;

void DateChooser::createChildren()
{
    CustomSprite::createChildren();
    uiMonthSelector = addChild(make<MonthSelector>());
    uiYearSelector = addChild(make<YearSelector>());
    uiWeekHeader = addChild(make<WeekHeader>());
    uiDateSelector = addChild(make<DateSelector>());
    // A date and a size set before the first showing did not reach the children, which did not
    // exist; these two calls catch up.
    updateData();
    resize();
    // Day items sit two levels down and their event bubbles, so one listener on this view hears
    // all of them. The steppers send theirs without bubbling, hence the listeners on the steppers
    // themselves.
    addEventListener(DateItem::DATE_ITEM_SELECT, { this, &DateChooser::dateSelected });
    uiMonthSelector->addEventListener(MonthSelector::MONTH_CHANGE, { this, &DateChooser::monthChanged });
    uiYearSelector->addEventListener(YearSelector::YEAR_CHANGE, { this, &DateChooser::yearChanged });
}

void DateChooser::removeAllItems()
{
    removeEventListener(DateItem::DATE_ITEM_SELECT, { this, &DateChooser::dateSelected });
    CustomSprite::removeAllItems();
    uiMonthSelector = nullptr;
    uiYearSelector = nullptr;
    uiWeekHeader = nullptr;
    uiDateSelector = nullptr;
}

// --- The date

void DateChooser::setSelectedDate(const QDateTime& date)
{
    _selectedDate = date.isValid() ? date : Clock::today();
    // The day is read in local time: 23:30 UTC on 31 March is already 1 April where clocks are an
    // hour ahead, and April is shown.
    const QDate day = _selectedDate.toLocalTime().date();
    _displayMonth = day.month();
    _displayYear = day.year();
    updateData();
}

void DateChooser::updateData()
{
    if (!uiDateSelector)
        return;
    const QDate first(_displayYear, _displayMonth, 1);
    // Qt numbers Monday 1 to Sunday 7, so the remainder puts Sunday in column 0. March 2024 begins
    // on a Friday: start is 5, and the cell behind the last day is 5 + 31 = 36.
    const int start = first.dayOfWeek() % 7; // weeks begin with Sunday
    const QDate selected = _selectedDate.toLocalTime().date();
    // Without this check, a selected 15th would be marked in every month that is stepped through.
    const bool showsSelected = selected.year() == _displayYear && selected.month() == _displayMonth;
    uiDateSelector->setData(start, start + first.daysInMonth(), showsSelected ? selected.day() : -1);
    uiMonthSelector->setMonthIndex(_displayMonth - 1);
    uiYearSelector->setYear(_displayYear);
}

void DateChooser::dateSelected(EditorEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    if (_displayYear >= minYear && _displayYear <= maxYear)
        setSelectedDate(QDate(_displayYear, _displayMonth, event.data[u"date"_s].toInteger()).startOfDay());
    dispatch<DateChangedEvent>(DATE_CHANGED, _selectedDate);
}

void DateChooser::monthChanged(EditorEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    const bool next = event.data[u"next"_s].toFlag();
    // From December, a step on gives 13, which becomes 1 and moves the year; from January, a step
    // back gives 0, which becomes 12.
    _displayMonth += next ? 1 : -1;
    if (_displayMonth < 1 || _displayMonth > 12) {
        _displayMonth = next ? 1 : 12;
        stepYear(next);
    }
    updateData();
}

void DateChooser::yearChanged(EditorEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    stepYear(event.data[u"next"_s].toFlag());
    updateData();
}

void DateChooser::stepYear(bool next)
{
    // A step beyond a limit stays on it: from 2100, the next year is min(2101, 2100) = 2100.
    _displayYear = next ? std::min(_displayYear + 1, maxYear) : std::max(_displayYear - 1, minYear);
}

// --- Looks

void DateChooser::resize()
{
    if (!uiDateSelector || !isValidSize())
        return;
    const int width = toInteger(unscaledWidth);
    uiMonthSelector->setSize(intMonthSelW, intYearMonthHeaderH);
    uiYearSelector->setSize(intYearSelW, intYearMonthHeaderH);
    uiYearSelector->move(width - intYearSelW, 0);
    uiWeekHeader->move(0, intYearMonthHeaderH);
    uiWeekHeader->setSize(width, intWeekHeaderH);
    // The days get what the two header rows leave: at scale 1 and a height of 260, they start at
    // 60 and are 200 high.
    const int daysY = intYearMonthHeaderH + intWeekHeaderH;
    uiDateSelector->move(0, daysY);
    uiDateSelector->setSize(width, toInteger(unscaledHeight - daysY));
    graphics().redraw([this](Graphics& g) {
        g.beginFill(colorBG);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.beginFill(colorYearMonthHeader);
        g.drawRect(0, 0, unscaledWidth, intYearMonthHeaderH);
        g.endFill();
    });
}

} // namespace rillex::custom

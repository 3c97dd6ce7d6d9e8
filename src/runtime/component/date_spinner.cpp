/*
 * Keeps one QDateTime and a row of wheels in step, in both directions. createChildren builds the
 * wheels once, and showDate turns them to the date. wheelChanged goes the other way: it reads the
 * wheels into a new date and then dispatches a change. A wheel knows only row numbers, so both
 * ways must use the same arithmetic.
 */
#include "runtime/component/date_spinner.h"

#include "runtime/component/group.h"
#include "runtime/component/spinner_list.h"
#include "runtime/time/clock.h"

#include <QLocale>

namespace rillex {

// Row n of the day wheel is n days after this one, so row 31 is 1 February 1970.
static const QDate firstDay(1970, 1, 1);
static const QDate lastDay(2199, 12, 31);

DateSpinner::DateSpinner() : _selected(Clock::today()) {}

static Value labelled(const QString& label)
{
    return record({ { u"label"_s, label } });
}

static Value dayItem(int day)
{
    const QDate date = firstDay.addDays(day);
    const bool isToday = date == Clock::today().date();
    const auto item = record({ { u"label"_s, QLocale().toString(date, u"ddd d MMM yyyy"_s) } });
    if (isToday)
        item->set(u"emphasized"_s, true);
    return item;
}

void DateSpinner::createChildren()
{
    Component::createChildren();
    const bool twelveHours = QLocale().timeFormat(QLocale::ShortFormat).contains(u"AP"_s, Qt::CaseInsensitive);
    _container = addChild(make<SpinnerContainer>());
    // daysTo counts steps, not days: 1 to 3 January gives 2 but needs 3 rows.
    _days = addWheel(int(firstDay.daysTo(lastDay)) + 1, dayItem, false);
    _hours = addWheel(
        twelveHours ? 12 : 24,
        [twelveHours](int hour) { return labelled(twelveHours ? QString::number(hour == 0 ? 12 : hour) : u"%1"_s.arg(hour, 2, 10, QChar(u'0'))); },
        true);
    _minutes = addWheel(60, [](int minute) { return labelled(u"%1"_s.arg(minute, 2, 10, QChar(u'0'))); }, true);
    if (twelveHours)
        _halves = addWheel(2, [](int half) { return labelled(half == 0 ? QLocale().amText() : QLocale().pmText()); }, false);
    showDate();
}

SpinnerList* DateSpinner::addWheel(int count, const std::function<Value(int)>& item, bool endless)
{
    const auto wheel = make<SpinnerList>();
    wheel->setItems({ count, item });
    wheel->setEndless(endless);
    wheel->addEventListener(Event::Change, { this, &DateSpinner::wheelChanged });
    _container->addList(wheel);
    return wheel;
}

void DateSpinner::setSelectedDate(const QDateTime& date)
{
    if (!date.isValid() || date == _selected)
        return;
    _selected = date;
    // Before the wheels exist the date is only stored, and createChildren shows it later.
    if (_container)
        showDate();
}

void DateSpinner::showDate()
{
    const int hour = _selected.time().hour();
    _days->setSelectedIndex(int(firstDay.daysTo(_selected.date())));
    // With halves, 15:00 becomes row 3 and half 1, and midnight is row 0, which is labelled 12.
    _hours->setSelectedIndex(_halves ? hour % 12 : hour);
    _minutes->setSelectedIndex(_selected.time().minute());
    if (_halves)
        _halves->setSelectedIndex(hour / 12);
}

void DateSpinner::wheelChanged(Event& event)
{
    event.stopPropagation();
    const int hour = _hours->selectedIndex() + (_halves ? 12 * _halves->selectedIndex() : 0);
    // Complete before the dispatch, so that listeners read the new date. The wheels have no
    // seconds, so these become zero.
    _selected = QDateTime(firstDay.addDays(_days->selectedIndex()), QTime(hour, _minutes->selectedIndex()));
    dispatch(Event::Change);
}

void DateSpinner::finishRoll()
{
    for (SpinnerList* wheel : { _days, _hours, _minutes, _halves }) {
        // _halves stays null where the hour wheel has 24 rows.
        if (wheel)
            wheel->finishRoll();
    }
}

void DateSpinner::measure()
{
    setMeasuredSize(_container->preferredWidth(), _container->preferredHeight());
}

void DateSpinner::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    _container->setActualSize(width, height);
}

} // namespace rillex

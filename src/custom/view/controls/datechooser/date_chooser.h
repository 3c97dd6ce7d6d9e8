#pragma once

#include "custom/events/editor_event.h"
#include "custom/view/controls/custom_sprite.h"

#include <QDateTime>

namespace rillex::custom {

class DateSelector;
class MonthSelector;
class WeekHeader;
class YearSelector;

class DateChangedEvent : public EditorEvent {
public:
    DateChangedEvent(const QString& type, const QDateTime& date) : EditorEvent(type), date(date) {}

    QDateTime date;

    Ref<Event> clone() const override { return make<DateChangedEvent>(type(), date); }
};

// A month's calendar to choose a day from, with steppers for the month and the year.
class DateChooser : public CustomSprite {
public:
    DateChooser();
    ~DateChooser() override;

    const QDateTime& selectedDate() const { return _selectedDate; }
    void setSelectedDate(const QDateTime& date); // also shows its month; now, when the date is invalid

    void resize() override;
    void removeAllItems() override;

    // A DateChangedEvent, for each click on a day; its date is that day's midnight.
    inline static const QString DATE_CHANGED = u"DateChooserDateChangedEvent"_s;

protected:
    void createChildren() override;

private:
    void updateData();
    void dateSelected(EditorEvent& event);
    void monthChanged(EditorEvent& event);
    void yearChanged(EditorEvent& event);
    void stepYear(bool next);

    QDateTime _selectedDate;
    int _displayMonth = 1; // 1 to 12
    int _displayYear = 1900;

    int intYearMonthHeaderH;
    int intWeekHeaderH;
    int intMonthSelW;
    int intYearSelW;
    Ref<MonthSelector> uiMonthSelector;
    Ref<YearSelector> uiYearSelector;
    Ref<WeekHeader> uiWeekHeader;
    Ref<DateSelector> uiDateSelector;
};

} // namespace rillex::custom

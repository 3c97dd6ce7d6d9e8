#pragma once

#include "runtime/component/component.h"

#include <QDateTime>

namespace rillex {

class SpinnerContainer;
class SpinnerList;

// Wheels for a date and a time of day, in the order and the words of the user's locale. It opens at the present moment.
// Event::Change comes when the user has chosen another one.
class DateSpinner : public Component {
public:
    DateSpinner();

    QDateTime selectedDate() const { return _selected; }
    void setSelectedDate(const QDateTime& date);
    void finishRoll(); // of wheels that still turn, for somebody who wants the date now

protected:
    void createChildren() override;
    void measure() override;
    void updateDisplayList(double width, double height) override;

private:
    SpinnerList* addWheel(int count, const std::function<Value(int)>& item, bool endless);
    void showDate();
    void wheelChanged(Event& event);

    QDateTime _selected;
    SpinnerContainer* _container = nullptr; // all five are below this component
    SpinnerList* _days = nullptr;
    SpinnerList* _hours = nullptr;
    SpinnerList* _minutes = nullptr;
    SpinnerList* _halves = nullptr; // only where people count twelve hours
};

} // namespace rillex

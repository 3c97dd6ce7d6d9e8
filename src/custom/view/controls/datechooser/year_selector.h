/*
 * Shows a year as the label of a date stepper, which is constructed with this class's own event
 * name.
 */
#pragma once

#include "custom/view/controls/datechooser/date_stepper.h"
#include "runtime/object/numbers.h"

namespace rillex::custom {

class YearSelector : public DateStepper {
public:
    YearSelector() : DateStepper(YEAR_CHANGE) {}

    void setYear(int year) { setLabel(toText(year)); }

    inline static const QString YEAR_CHANGE = u"YearChangeEvent"_s;
};

} // namespace rillex::custom

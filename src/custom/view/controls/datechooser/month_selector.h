/*
 * Shows a month's short name for an index and gives the stepper's change event its type.
 */
#pragma once

#include "custom/view/controls/datechooser/date_stepper.h"

namespace rillex::custom {

class MonthSelector : public DateStepper {
public:
    MonthSelector() : DateStepper(MONTH_CHANGE) {}

    // Index 3 gives APR; an index outside 0 to 11 falls back to JAN.
    void setMonthIndex(int index) { setLabel(arrMonths.value(index, arrMonths.first())); } // 0 is January

    inline static const QString MONTH_CHANGE = u"MonthChangeEvent"_s;

private:
    inline static const QStringList arrMonths {
        u"JAN"_s,
        u"FEB"_s,
        u"MAR"_s,
        u"APR"_s,
        u"MAY"_s,
        u"JUN"_s,
        u"JUL"_s,
        u"AUG"_s,
        u"SEP"_s,
        u"OCT"_s,
        u"NOV"_s,
        u"DEC"_s,
    };
};

} // namespace rillex::custom

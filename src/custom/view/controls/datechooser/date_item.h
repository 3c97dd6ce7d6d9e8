#pragma once

#include "custom/view/controls/labelled_button.h"

namespace rillex::custom {

// A day of a month's calendar. Its index is its cell, counted from the top left; Sundays are red.
class DateItem : public LabelledButton {
public:
    DateItem();

    void setIndex(int index) override;
    void setDateValue(int day); // of the month; it stays empty outside 1 to 31

    // A click, also on the selected day. The data's "index" is the cell, its "date" the day.
    inline static const QString DATE_ITEM_SELECT = u"DateItemSelectEvent"_s;

    static constexpr int columnCount = 7; // of the calendar
    static constexpr quint32 fontColorSun = 0xff0000;

protected:
    void resizeChildren() override;
    void clickComplete() override;

private:
    int _dateValue = 0;
};

} // namespace rillex::custom

#pragma once

#include "custom/view/controls/custom_sprite.h"

namespace rillex::custom {

class DateItem;

// The days of a month in rows of a week; days of other months are left out.
class DateSelector : public CustomSprite {
public:
    DateSelector();
    ~DateSelector() override;

    // The cell of the first day, the cell behind the last one, and the selected day of the month (-1: none).
    void setData(int startIndex, int endIndex, int selectedDay = -1);

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    void updateData();

    QList<Ref<DateItem>> arrItems;
    int _startIndex = 0;
    int _endIndex = 0;
    int _selectedDay = -1;
};

} // namespace rillex::custom

/*
 * Builds its day cells once and reuses them for each month. setData() stores a range of cells, and
 * updateData() shows, numbers and marks those inside it and hides the rest. Data that comes before
 * the cells is only stored; createChildren() applies it.
 */
#include "custom/view/controls/datechooser/date_selector.h"

#include "custom/view/controls/datechooser/date_item.h"

namespace rillex::custom {

// Enough for the longest case: 31 days from a Saturday fill cells 6 to 36, and 36 / 7 = 5 is the
// sixth row.
static constexpr int intRowCount = 6;
static constexpr int intColumnCount = DateItem::columnCount;
static constexpr quint32 selectorGround = 0xffffff;

DateSelector::DateSelector() : CustomSprite(Input::On, Input::On) {}

DateSelector::~DateSelector() = default;

void DateSelector::createChildren()
{
    CustomSprite::createChildren();
    for (int index = 0; index < intRowCount * intColumnCount; ++index) {
        const auto item = make<DateItem>();
        item->setIndex(index);
        addChild(item);
        arrItems += item;
    }
    resize();
    updateData();
}

void DateSelector::setData(int startIndex, int endIndex, int selectedDay)
{
    _startIndex = startIndex;
    _endIndex = endIndex;
    _selectedDay = selectedDay;
    updateData();
}

void DateSelector::updateData()
{
    for (const Ref<DateItem>& item : std::as_const(arrItems)) {
        const int index = item->index();
        const bool isDay = index >= _startIndex && index < _endIndex;
        // With the first day in cell 5, cell 5 gives day 1 and cell 35 gives day 31.
        const int day = index - _startIndex + 1;
        item->setVisible(isDay);
        // The range check matters when nothing is selected: with a start of 5, cell 3 computes as
        // day -1, which would match a _selectedDay of -1.
        item->setSelected(isDay && day == _selectedDay);
        if (isDay)
            item->setDateValue(day);
    }
}

void DateSelector::resize()
{
    if (!isValidSize())
        return;
    const int cellWidth = toInteger(unscaledWidth / intColumnCount);
    const int cellHeight = toInteger(unscaledHeight / intRowCount);
    for (const Ref<DateItem>& item : std::as_const(arrItems)) {
        // The remainder is the column and the quotient the row: cell 16 lies in column 2 of row 2,
        // both counted from 0.
        item->move(item->index() % intColumnCount * cellWidth, item->index() / intColumnCount * cellHeight);
        item->setSize(cellWidth, cellHeight);
    }
    graphics().redraw([this](Graphics& g) {
        g.beginFill(selectorGround);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
}

void DateSelector::removeAllItems()
{
    CustomSprite::removeAllItems();
    arrItems.clear();
}

} // namespace rillex::custom

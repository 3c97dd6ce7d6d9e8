/*
 * Puts a calendar into a callout of fixed size and passes the chosen day on. A date set before the
 * calendar exists waits in _selectedDate until createCalloutItems() hands it over; later ones are
 * also passed on directly. The calendar's DATE_CHANGED is answered by sending a new event of the
 * same type from this callout.
 */
#include "custom/view/controls/datechooser/date_chooser_wrapper.h"

#include "custom/model/editor_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/datechooser/date_chooser.h"

namespace rillex::custom {

DateChooserWrapper::DateChooserWrapper() : intDateChooserW(EditorConstants::intDateChooserW()), intDateChooserH(EditorConstants::intDateChooserH())
{
    setWidth(intDateChooserW + 2 * intBorder);
    setHeight(intDateChooserH + 2 * intBorder);
}

DateChooserWrapper::~DateChooserWrapper() = default;

void DateChooserWrapper::setSelectedDate(const QDateTime& date)
{
    _selectedDate = date;
    if (uiDateChooser)
        uiDateChooser->setSelectedDate(date);
}

void DateChooserWrapper::createCalloutItems()
{
    uiDateChooser = addChild(make<DateChooser>());
    uiDateChooser->setSize(intDateChooserW, intDateChooserH);
    uiDateChooser->setSelectedDate(_selectedDate);
}

void DateChooserWrapper::resize()
{
    if (uiDateChooser)
        uiDateChooser->move(intBorder, intBorder);
}

void DateChooserWrapper::addEvents()
{
    uiDateChooser->addEventListener(DateChooser::DATE_CHANGED, { this, &DateChooserWrapper::dateChanged });
}

void DateChooserWrapper::removeEvents()
{
    if (uiDateChooser)
        uiDateChooser->removeEventListener(DateChooser::DATE_CHANGED, { this, &DateChooserWrapper::dateChanged });
}

void DateChooserWrapper::dateChanged(DateChangedEvent& event)
{
    EditorUtil::stopEventPropagation(event);
    // The chosen date travels in the event alone; _selectedDate keeps what was last given to
    // setSelectedDate().
    dispatch<DateChangedEvent>(DateChooser::DATE_CHANGED, event.date);
}

void DateChooserWrapper::removeAllItems()
{
    BaseCallout::removeAllItems();
    // Dropped last, since removeEvents() needs the pointer to take its listener off the calendar.
    uiDateChooser = nullptr;
}

} // namespace rillex::custom

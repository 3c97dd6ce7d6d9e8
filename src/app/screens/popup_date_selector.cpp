/*
 * Puts a date spinner into a pop-up and reports the chosen date by an event. confirm packs the
 * date as milliseconds since the epoch, together with the control it is meant for, and chosenDate
 * is the way back for whoever receives that event.
 */
#include "app/screens/popup_date_selector.h"

#include "custom/events/editor_event.h"
#include "runtime/component/date_spinner.h"

namespace rillex::app {

void PopupDateSelector::createChildren()
{
    ScreenPopup::createChildren();
    _spinner = addChild(make<DateSpinner>());
    _spinner->setStyle(u"fontSize"_s, scaled(14));
    _spinner->move(0, scaled(20));
}

void PopupDateSelector::setDate(const QDateTime& date)
{
    // A date set before createChildren is not kept.
    if (_spinner)
        _spinner->setSelectedDate(date);
}

void PopupDateSelector::confirm()
{
    const auto choice = record({ { u"date"_s, _spinner->selectedDate().toMSecsSinceEpoch() }, { u"target"_s, targetControl } });
    dispatch<custom::EditorEvent>(SET_DATE, choice);
}

QDateTime PopupDateSelector::chosenDate(const Event& event)
{
    return QDateTime::fromMSecsSinceEpoch(qint64(static_cast<const custom::EditorEvent&>(event).data[u"date"_s].toNumber()));
}

QString PopupDateSelector::dateLabel(const QDateTime& date)
{
    return date.toString(u"d/M/yyyy H:m"_s);
}

void PopupDateSelector::updateDisplayList(double width, double height)
{
    ScreenPopup::updateDisplayList(width, height);
    // Leaves scaled(100) of the height free; a lower pop-up gives the spinner a height of zero.
    if (_spinner && width > 0 && height > 0)
        _spinner->setActualSize(width, std::max(0.0, height - scaled(100)));
}

} // namespace rillex::app

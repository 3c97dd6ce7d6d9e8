/*
 * Shows a spinner for a date and time in a pop-up and reports the choice as an event. open() sets
 * the target and the listener before the pop-up is shown; confirm() packs both values into a
 * record, and the listener unpacks it with choice().
 */
#include "app/screens/common/forms/popup_date_selector.h"

#include "custom/events/editor_event.h"
#include "runtime/component/date_spinner.h"

namespace rillex::app {

Ref<PopupDateSelector> PopupDateSelector::open(Sprite* screen, const QString& targetControl, const EventListener& chosen)
{
    const auto popup = make<PopupDateSelector>();
    popup->targetControl = targetControl;
    popup->addEventListener(SET_DATE, chosen);
    popup->openOver(screen);
    return popup;
}

void PopupDateSelector::createChildren()
{
    ScreenPopup::createChildren();
    _spinner = addChild(make<DateSpinner>());
    _spinner->setStyle(u"fontSize"_s, scaled(14));
    _spinner->setStyle(u"color"_s, 0x6b7378);
    _spinner->setStyle(u"accentColor"_s, 0x0f4c68); // of the chosen row, and of today's
    _spinner->move(0, scaled(20));
}

// Before createChildren() has made the spinner, the date is dropped and not kept for later.
void PopupDateSelector::setDate(const QDateTime& date)
{
    if (_spinner)
        _spinner->setSelectedDate(date);
}

void PopupDateSelector::confirm()
{
    // The spinner may still be rolling, so the roll is ended before the date is read.
    _spinner->finishRoll();
    const auto choice = record({ { u"date"_s, _spinner->selectedDate().toMSecsSinceEpoch() }, { u"target"_s, targetControl } });
    dispatch<custom::EditorEvent>(SET_DATE, choice);
}

// The event must be an EditorEvent, because the cast does not check it.
PopupDateSelector::Choice PopupDateSelector::choice(const Event& event)
{
    const Value& data = static_cast<const custom::EditorEvent&>(event).data;
    return { data[u"target"_s].toText(), QDateTime::fromMSecsSinceEpoch(qint64(data[u"date"_s].toNumber())) };
}

QString PopupDateSelector::dateLabel(const QDateTime& date)
{
    return date.toString(u"d/M/yyyy H:m"_s);
}

void PopupDateSelector::updateDisplayList(double width, double height)
{
    ScreenPopup::updateDisplayList(width, height);
    if (_spinner && width > 0 && height > 0)
        _spinner->setActualSize(width, std::max(0.0, height - scaled(100)));
}

} // namespace rillex::app

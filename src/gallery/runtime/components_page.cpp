/*
 * Shows the runtime's components on cards: buttons and a slider, a long list, a date spinner, a
 * chart and two kinds of pop-up. The helpers make a component and hand it to place(), which sizes
 * it, positions it and adds it to the card. The data for the list and the chart is computed here,
 * so the page looks alike at each visit apart from the chart's dates.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "runtime/component/button.h"
#include "runtime/component/date_spinner.h"
#include "runtime/component/line_chart.h"
#include "runtime/component/list_view.h"
#include "runtime/component/pop_up_manager.h"
#include "runtime/component/slider.h"
#include "runtime/component/tool_tip_manager.h"
#include "runtime/display/stage.h"
#include "runtime/time/clock.h"

namespace rillex::gallery {

namespace {

// Gives back the child with its own type, so a caller can go on with setters that only that type
// has.
template <typename T>
T* place(Sprite* card, const Ref<T>& component, double x, double y, double width, double height)
{
    component->setWidth(width);
    component->setHeight(height);
    component->move(x, y);
    return card->addChild(component);
}

void addButtons(Sprite* card)
{
    // Generic so that the button keeps its type through the call, whichever kind it is.
    const auto labelled = [](auto button, const QString& label) {
        button->setLabel(label);
        return button;
    };
    Button* save = place(card, labelled(make<Button>(), u"Save"_s), 0, 0, 94, 32);
    save->setToolTip(u"Keeps what you changed"_s);
    place(card, labelled(make<Button>(), u"Off"_s), 106, 0, 94, 32)->setEnabled(false);
    place(card, labelled(make<ToggleButton>(), u"Pinned"_s), 0, 52, 94, 32)->setSelected(true);
    place(card, labelled(make<CheckBox>(), u"Alarm"_s), 106, 52, 94, 32);
    place(card, labelled(make<RadioButton>(), u"Litres"_s), 0, 104, 94, 32)->setSelected(true);
    place(card, labelled(make<RadioButton>(), u"Gallons"_s), 106, 104, 94, 32);
    auto* slider = place(card, make<Slider>(), 0, 166, 200, 24);
    slider->setMaximum(100);
    slider->setValue(40);
}

void addList(Sprite* card)
{
    const auto items = make<List>();
    // Counts from one while the list's index counts from zero, so the selected index 2 is
    // "Household 3".
    for (int i = 1; i <= 10000; ++i)
        items->append(record({ { u"label"_s, u"Household %1"_s.arg(i) } }));
    const auto list = make<ListView>();
    list->setDataProvider(items);
    place(card, list, 0, 0, 200, 232)->setSelectedIndex(2);
}

void addChart(Sprite* card)
{
    QList<ChartPoint> points;
    // The sixteen points lie an hour apart, from 16 hours before Clock::today() to one hour before
    // it.
    const QDateTime start = Clock::today().addSecs(-16 * 3600);
    // A wave between 10 and 70 with an offset of 0 to 10 on top that looks random but isn't. Hour
    // 1 gives 40 + 19.3 + 4, about 63.3, which the tip rounds to 63.
    for (int hour = 0; hour < 16; ++hour)
        points.append({ start.addSecs(hour * 3600), 40 + 30 * std::sin(hour * 0.7) + (hour * 37) % 11 });
    const auto chart = make<LineChart>();
    chart->setPoints(points);
    chart->setTipText([](const ChartHit& hit) { return u"<b>%1</b>"_s.arg(std::round(hit.point.value)); });
    place(card, chart, 0, 0, 696, 310);
}

void openPopUp(Stage& stage, const QString& text, Modal modal)
{
    const auto popup = make<Button>();
    popup->setLabel(text);
    popup->setWidth(260);
    popup->setHeight(120);
    // The popup holds this listener, so the listener has only a weak reference to it; a strong one
    // would make the two keep each other alive.
    const EventListener close(&stage, [popup = Weak<Button>(popup)](Event&) { popups::remove(popup.get()); });
    // A modal popup closes by a click on itself, the other kind by a press anywhere outside it.
    popup->addEventListener(modal == Modal::Yes ? PointerEvent::Click : Component::PressOutside, close);
    popups::add(popup, &stage, modal);
    popups::center(popup);
}

void addPopUps(Sprite* card, Stage& stage)
{
    const auto addOpener = [&](const QString& label, double y, const QString& text, Modal modal) {
        const auto open = make<Button>();
        open->setLabel(label);
        // Text and modal are copied, as the click comes after addOpener() has returned. The stage
        // is held by reference and has to outlast the button.
        open->addEventListener(PointerEvent::Click, { &stage, [&stage, text, modal](Event&) { openPopUp(stage, text, modal); } });
        place(card, open, 0, y, 200, 32);
    };
    addOpener(u"Above everything"_s, 0, u"Press to close"_s, Modal::Yes);
    addOpener(u"Until you press elsewhere"_s, 52, u"Press anywhere else"_s, Modal::No);
}

} // namespace

void fillComponentsPage(Stage& stage)
{
    ToolTipManager::instance().watch(stage);
    Sheet* sheet = Sheet::open(stage, u"Components"_s);
    addButtons(sheet->addCard(u"Buttons and slider"_s, 1, 200));
    addList(sheet->addCard(u"A list of 10,000 rows"_s, 1, 232));
    place(sheet->addCard(u"Date and time"_s, 2, 232), make<DateSpinner>(), 0, 0, 448, 232)->setStyle(u"fontSize"_s, 18);
    addChart(sheet->addCard(u"Values over time"_s, 3, 310));
    addPopUps(sheet->addCard(u"Pop-ups"_s, 1, 84), stage);
}

} // namespace rillex::gallery

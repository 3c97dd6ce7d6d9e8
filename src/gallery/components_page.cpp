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
    const auto labelled = [](auto button, const QString& label) {
        button->setLabel(label);
        return button;
    };
    Button* save = place(card, labelled(make<Button>(), u"Save"_s), 0, 0, 90, 30);
    save->setToolTip(u"Keeps what you changed"_s);
    place(card, labelled(make<Button>(), u"Off"_s), 102, 0, 90, 30)->setEnabled(false);
    place(card, labelled(make<ToggleButton>(), u"Pinned"_s), 0, 42, 90, 30)->setSelected(true);
    place(card, labelled(make<CheckBox>(), u"Alarm"_s), 102, 42, 90, 30);
    place(card, labelled(make<RadioButton>(), u"Litres"_s), 0, 84, 90, 30)->setSelected(true);
    place(card, labelled(make<RadioButton>(), u"Gallons"_s), 102, 84, 90, 30);
    auto* slider = place(card, make<Slider>(), 0, 130, 192, 24);
    slider->setMaximum(100);
    slider->setValue(40);
}

void addList(Sprite* card)
{
    const auto items = make<List>();
    for (int i = 1; i <= 10000; ++i)
        items->append(record({ { u"label"_s, u"Household %1"_s.arg(i) } }));
    const auto list = make<ListView>();
    list->setDataProvider(items);
    place(card, list, 0, 0, 200, 220)->setSelectedIndex(2);
}

void addChart(Sprite* card)
{
    QList<ChartPoint> points;
    const QDateTime start = Clock::today().addSecs(-16 * 3600);
    for (int hour = 0; hour < 16; ++hour)
        points.append({ start.addSecs(hour * 3600), 40 + 30 * std::sin(hour * 0.7) + (hour * 37) % 11 });
    const auto chart = make<LineChart>();
    chart->setPoints(points);
    chart->setTipText([](const ChartHit& hit) { return u"<b>%1</b>"_s.arg(std::round(hit.point.value)); });
    place(card, chart, 0, 0, 696, 240);
}

void openPopUp(Stage& stage)
{
    const auto popup = make<Button>();
    popup->setLabel(u"Press to close"_s);
    popup->setWidth(260);
    popup->setHeight(120);
    const Weak<Button> weak = popup;
    popup->addEventListener(PointerEvent::Click, { &stage, [weak](Event&) { popups::remove(weak.get()); } });
    popups::add(popup, &stage, Modal::Yes);
    popups::center(popup);
}

} // namespace

void fillComponentsPage(Stage& stage)
{
    ToolTipManager::instance().watch(stage);
    Sheet* sheet = Sheet::open(stage, u"Components"_s);
    addButtons(sheet->addCard(u"Buttons and slider"_s, 1, 160));
    addList(sheet->addCard(u"A list of 10,000 rows"_s, 1, 220));
    place(sheet->addCard(u"Date and time"_s, 2, 220), make<DateSpinner>(), 0, 0, 448, 200);
    addChart(sheet->addCard(u"Values over time"_s, 3, 250));
    const auto open = make<Button>();
    open->setLabel(u"Open a pop-up"_s);
    open->addEventListener(PointerEvent::Click, { &stage, [&stage](Event&) { openPopUp(stage); } });
    place(sheet->addCard(u"Pop-ups"_s, 1, 40), open, 0, 0, 140, 32);
}

} // namespace rillex::gallery

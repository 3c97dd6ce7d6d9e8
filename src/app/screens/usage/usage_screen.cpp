/*
 * Lists the meters with their usage in a range of dates that two buttons change. getUsage sends
 * the range to the service, and usageCame trims the samples to it, fills the list and starts the
 * timer for the next reading. Rows send their wishes up as VALUE_CHANGE, and rowChanged either
 * opens the chart or passes an order to the device. The range, the list and the popups are shared
 * by these paths, so removeAllItems ends the timer and the popups before the children go.
 */
#include "app/screens/usage/usage_screen.h"

#include "app/app_model.h"
#include "app/screens/common/forms/popup_date_selector.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/usage/popup_usage_chart.h"
#include "app/screens/usage/usage_list_item_renderer.h"
#include "app/screens/usage/usage_samples.h"
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/label_button_sprite.h"
#include "runtime/component/list_view.h"
#include "runtime/display/stage.h"
#include "runtime/time/clock.h"

namespace rillex::app {

using namespace custom;

static constexpr double hourMilliseconds = 3600000;

UsageScreen::UsageScreen()
{
    // The range has to stand before createChildren, which uses it for the labels and the first
    // request.
    takeUsualRange();
}

UsageScreen::~UsageScreen() = default;

void UsageScreen::createChildren()
{
    HeadedScreen::createChildren();
    createHeader(SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem));
    btnStartDate = addDateButton(u"btnStartDate"_s, startLabel());
    btnEndDate = addDateButton(u"btnEndDate"_s, endLabel());
    _list = addContent(make<ListView>());
    ignoreSecondTap(_list);
    _list->setKeepsRows(true); // each has a switch, and asks the service
    _list->setRowFactory([] { return make<UsageListItemRenderer>(); });
    _list->setRowHeight(scaled(120));
    // The rows' events bubble, so one listener on the screen serves them all.
    addEventListener(UsageListItemRenderer::VALUE_CHANGE, { this, &UsageScreen::rowChanged });
    resize();
    getUsage();
}

LabelButtonSprite* UsageScreen::addDateButton(const QString& name, const QString& label)
{
    VOComponentStyle style = SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem);
    style.bgColor = style.bgColorMouseOver; // it must be seen to be a button
    // The hover colour has become the normal one, so the pressed colour moves up to keep hovering
    // visible.
    style.bgColorMouseOver = style.bgColorMouseDown;
    auto* button = addContent(EditorUtil::createLabelSpriteButton(label, style, true, true, false));
    button->setName(name);
    button->setHeight(scaled(36));
    button->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &UsageScreen::chooseDate });
    // A new label can change a button's width, and the two are centred as a pair.
    button->addEventListener(LabelButtonSprite::SIZE_CHANGED, { this, &UsageScreen::resize });
    return button;
}

void UsageScreen::removeAllItems()
{
    // The timer calls getUsage, which uses _list without a check, so it must stop before the list
    // is forgotten.
    _hourly.stop();
    _busy.reset();
    if (_dates)
        _dates->close();
    closeChart();
    removeEventListenersOf(this);
    HeadedScreen::removeAllItems();
    btnStartDate = btnEndDate = nullptr;
    _list = nullptr;
}

// --- Usage

void UsageScreen::takeToday()
{
    if (_isRangeChosen)
        return;
    takeUsualRange();
    // The label shows only the day, so this finds out whether the day has changed. It must be
    // tested before the new label is set. Both ends move together, so the start is enough.
    if (btnStartDate->label() != startLabel())
        forgetUsage();
    btnStartDate->setLabel(startLabel());
    btnEndDate->setLabel(endLabel());
}

void UsageScreen::readAnew()
{
    getUsage();
}

void UsageScreen::getUsage()
{
    static const QString format = u"yyyy-MM-dd HH:mm:ss"_s;
    const Form parameters {
        { u"startDate"_s, dtStartRange.toString(format) },
        { u"endDate"_s, dtEndRange.toString(format) },
        { u"userID"_s, userId() },
        { u"isCommunity"_s, AppModel::instance().isCommunityApp },
    };
    if (!_list->dataProvider()) // later the meters can be switched meanwhile
        _busy.emplace();
    // The hour runs from the last reply: usageCame starts the timer again, so it doesn't fire
    // during a request.
    _hourly.stop();
    _reading.start(this, u"getDeviceUsage2.php"_s, parameters, { this, &UsageScreen::usageCame }, { this, &UsageScreen::usageFailed });
}

void UsageScreen::usageFailed()
{
    _busy.reset();
    // Meters from an earlier reply stay on show without a note.
    if (!_list->dataProvider())
        noteFailure();
}

void UsageScreen::usageCame(const Ref<List>& meters)
{
    _busy.reset();
    showNote(meters->isEmpty() ? NOTHING_NOTE : QString());
    for (const Value& meter : *meters) {
        // The samples are replaced before the list gets the meters, so the last usage and the
        // total in a row cover just the chosen range.
        if (auto* entry = meter.as<Record>())
            entry->set(u"deviceusage"_s, samplesBetween(meter[u"deviceusage"_s], dtStartRange, dtEndRange));
    }
    _list->setDataProvider(meters);
    _hourly.start(hourMilliseconds, { this, &UsageScreen::getUsage });
}

// --- The range

void UsageScreen::takeUsualRange()
{
    const QDateTime now = Clock::today();
    // The minutes are dropped. At 09:40 on 14 March the range goes from 09:00 on 13 March to 09:00
    // on 15 March, so it takes in samples up to now.
    const QDateTime hour(now.date(), QTime(now.time().hour(), 0));
    dtStartRange = hour.addDays(-1);
    dtEndRange = hour.addDays(1);
}

QString UsageScreen::startLabel() const
{
    return u"Start date "_s + dtStartRange.toString(u"d/M/yyyy"_s);
}

QString UsageScreen::endLabel() const
{
    return u"End date "_s + dtEndRange.toString(u"d/M/yyyy"_s);
}

void UsageScreen::chooseDate(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    const auto* button = event.targetAs<LabelButtonSprite>();
    if (_dates || !button)
        return;
    // The button's name goes along as the target, and dateChosen gets it back to tell which end of
    // the range is meant.
    _dates = PopupDateSelector::open(this, button->name(), { this, &UsageScreen::dateChosen });
}

void UsageScreen::dateChosen(Event& event)
{
    const auto [target, date] = PopupDateSelector::choice(event);
    _dates->close();
    // chooseDate opens no selector while this is set.
    _dates = nullptr;
    const bool isStart = target == btnStartDate->name();
    (isStart ? dtStartRange : dtEndRange) = date;
    // From here on takeToday leaves the range alone.
    _isRangeChosen = true;
    (isStart ? btnStartDate : btnEndDate)->setLabel(PopupDateSelector::dateLabel(date));
    // The figures belong to the old range, so the rows show "..." until new ones come.
    forgetUsage();
    getUsage();
}

void UsageScreen::forgetUsage()
{
    // Stops at the first index without such a row, so an empty list is left at once.
    for (int i = 0; auto* row = as<UsageListItemRenderer>(_list->rowAt(i)); ++i)
        row->forgetUsage();
}

// --- What the rows ask for

void UsageScreen::rowChanged(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    auto* row = event.targetAs<UsageListItemRenderer>();
    if (!row)
        return;
    const Value wish = static_cast<EditorEvent&>(event).data;
    // A tap on the switch sends "selected" and no "data", so it falls through to the order. The
    // row's switchFailed goes along to turn the switch back if the order fails.
    if (wish[u"data"_s].toText() == u"analytics"_s)
        showChart(row->data());
    else
        switchDevice(row->data(), wish[u"selected"_s].toFlag() ? u"ON"_s : u"OFF"_s, { row, &UsageListItemRenderer::switchFailed });
}

void UsageScreen::showChart(const Value& meter)
{
    if (_chart)
        return;
    if (stage())
        stage()->setAspectRatio(AspectRatio::Landscape);
    const auto chart = make<PopupUsageChart>();
    chart->dtStartRange = dtStartRange;
    chart->dtEndRange = dtEndRange;
    // The user comes from the meter's record, not from userId() of this screen.
    chart->userId = meter[u"USER_ID"_s].toText();
    chart->deviceId = meter[u"ID"_s].toText();
    chart->addEventListener(PopupUsageChart::CLOSE_DATE, { this, &UsageScreen::closeChart });
    // Opening comes after the fields are set, since the popup asks for the usage as soon as it
    // makes its children.
    chart->openOver(this);
    _chart = chart;
}

void UsageScreen::closeChart()
{
    // _chart is emptied before the popup closes, so a second call finds nothing to do, and the
    // local reference keeps the popup alive meanwhile. Without a chart the orientation stays as it
    // is.
    const Ref<PopupUsageChart> chart = std::exchange(_chart, {}).lock();
    if (!chart)
        return;
    chart->close();
    if (stage())
        stage()->setAspectRatio(AspectRatio::Portrait);
}

// --- Layout

void UsageScreen::resize()
{
    HeadedScreen::resize();
    // The list is made after both buttons, so once it is set they can be used below.
    if (!_list)
        return;
    const double margin = scaled(6);
    const double top = headerHeight() + margin;
    const double buttonsWidth = btnStartDate->width() + scaled(20) + btnEndDate->width();
    // At scale 1, on a screen 332 wide, buttons of 190 each need 400 with their gap and 320 is
    // free, so they shrink to 0.8. They then start at x 6 and 174, and the second ends at 326.
    // width() is used here as the width before scaling.
    const double fit = std::clamp((unscaledWidth - 2 * margin) / buttonsWidth, 0.0, 1.0); // smaller on a narrow screen
    btnStartDate->setScale(fit);
    btnEndDate->setScale(fit);
    btnStartDate->move(toInteger((unscaledWidth - buttonsWidth * fit) / 2), top);
    btnEndDate->move(btnStartDate->x() + toInteger((buttonsWidth - btnEndDate->width()) * fit), top);
    const double listTop = top + toInteger(btnStartDate->height() * fit) + margin;
    _list->move(0, listTop);
    _list->setActualSize(unscaledWidth, std::max(0.0, unscaledHeight - listTop));
    if (_dates)
        _dates->fitTo(this);
    if (_chart)
        _chart->fitTo(this);
}

} // namespace rillex::app

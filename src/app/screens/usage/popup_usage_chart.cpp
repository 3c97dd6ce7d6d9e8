/*
 * Loads the usage of one meter and shows it as a wide chart that scrolls sideways. createChildren
 * puts up a note and sends the request; usageCame then finds the meter and has createChart build
 * the chart inside a scroller, or leaves a note that says why there is none. Both ways end in
 * invalidateDisplayList, and updateDisplayList does the placing.
 */
#include "app/screens/usage/popup_usage_chart.h"

#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/usage/custom_line_chart.h"
#include "app/screens/usage/usage_samples.h"
#include "custom/events/editor_event.h"
#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/component/group.h"
#include "runtime/display/text_field.h"
#include "runtime/text/html.h"
#include "ui/controls/custom_scroller.h"
#include "ui/utils/vx.h"

namespace rillex::app {

static constexpr double chartWidth = 10000; // at scale 1
static constexpr qsizetype mostSamples = 100;

PopupUsageChart::~PopupUsageChart() = default;

void PopupUsageChart::createChildren()
{
    ScreenPopup::createChildren();
    _note
        = addChild(custom::EditorUtil::createTextField(u"Loading.."_s, {}, {}, SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem)));
    getUsage();
}

void PopupUsageChart::close()
{
    _busy.reset();
    // The reading stops before the children are forgotten, since a reply after that would build a
    // chart in a closed popup.
    _reading.stop();
    ScreenPopup::close();
    _scroller = nullptr;
    _content = nullptr;
    _chart = nullptr;
    _note = nullptr;
}

void PopupUsageChart::confirm()
{
    // The popup doesn't close itself here. UsageScreen listens for this event and calls close().
    dispatch<custom::EditorEvent>(CLOSE_DATE);
}

// --- Usage

void PopupUsageChart::getUsage()
{
    _busy.emplace();
    _reading.start(this, u"getDeviceUsage.php"_s, { { u"userID"_s, userId }, { u"isCommunity"_s, false } }, { this, &PopupUsageChart::usageCame },
        { this, &PopupUsageChart::usageFailed });
}

void PopupUsageChart::usageFailed()
{
    _busy.reset();
    showNote(DeviceReading::FAILED_NOTE);
}

void PopupUsageChart::usageCame(const Ref<List>& meters)
{
    _busy.reset();
    // Takes the first meter that has the wanted identifier or none. With deviceId "7" and the
    // identifiers "5", none, "7" it is the second one.
    const auto meter = std::find_if(meters->begin(), meters->end(), [this](const Value& candidate) {
        const Value id = candidate[u"ID"_s];
        return id.isNone() || id.toText() == deviceId;
    });
    if (meter == meters->end())
        return showNote(u"No data available"_s);
    showNote({});
    createChart(*meter);
}

// Turns the samples in the range into points in order of time and keeps the latest of them. Of 130
// points the first 30 are dropped.
static QList<ChartPoint> latestPoints(const Value& samples, const QDateTime& from, const QDateTime& to)
{
    QList<ChartPoint> points;
    const Ref<List> charted = samplesBetween(samples, from, to);
    for (const Value& sample : *charted)
        points.append({ sampleTime(sample), sample[u"currentlevel"_s].toNumber(), sample });
    // This comes before the cut, so that levels which are no finite number don't use up places
    // among the hundred.
    points.removeIf([](const ChartPoint& point) { return !std::isfinite(point.value); });
    // The cut takes the end of the list, so it needs ascending times. Samples of the same time
    // keep the order in which they came.
    std::stable_sort(points.begin(), points.end(), [](const ChartPoint& one, const ChartPoint& other) { return one.time < other.time; });
    return points.size() > mostSamples ? points.last(mostSamples) : points;
}

QString PopupUsageChart::dtFunc(const ChartHit& hit)
{
    // The level is put into markup, so a character such as "<" in it has to be escaped.
    return u"<B>%1 litres</B>"_s.arg(escapeHtml(hit.point.item[u"currentlevel"_s].toText()));
}

void PopupUsageChart::createChart(const Value& meter)
{
    const QList<ChartPoint> points = latestPoints(meter[u"deviceusage"_s], dtStartRange, dtEndRange);
    const auto chart = make<CustomLineChart>();
    chart->setSeriesName(meter[u"ID"_s].toText());
    chart->setSeriesLine({ .width = 2 * custom::EditorModel::instance().appScaleFactor(), .paint = SolidPaint { ui::VX::gtClr(u"primary"_s) } });
    chart->setTipText(dtFunc);
    chart->setTipFactory([] { return make<CustomDataTip>(); });
    chart->setMarkerFactory([] { return make<CustomCircleRenderer>(); });
    chart->setPoints(points);
    chart->setLabelSize(scaled(11));
    chart->setMaxWidth(scaled(chartWidth));
    chart->setWidth(scaled(chartWidth));

    const auto content = make<Group>(make<LineLayout>(LineLayout::Direction::Vertical));
    const auto scroller = make<ui::CustomScroller>();
    _chart = content->addElement(chart);
    _content = content;
    scroller->setViewport(content);
    _scroller = addChild(scroller);
    // True means that updateDisplayList has nothing to scroll. Samples that span some time leave
    // it false, and the first layout then goes to the latest.
    _showsLatest = !points.isEmpty() && points.first().time.secsTo(points.last().time) == 0; // a single moment stands at the chart's beginning
    if (points.isEmpty())
        showNote(u"No data available"_s);
    invalidateDisplayList();
}

void PopupUsageChart::showNote(const QString& text)
{
    if (_note)
        _note->setText(text);
    invalidateDisplayList();
}

// --- Layout

void PopupUsageChart::updateDisplayList(double width, double height)
{
    ScreenPopup::updateDisplayList(width, height);
    if (!_note || width <= 0 || height <= 0)
        return;
    _note->setWidth(_note->textWidth() + 2 * TextField::margin);
    _note->setHeight(_note->textHeight() + 2 * TextField::margin);
    // The note is centred in the space above the lowest 60. At scale 1, in a height of 400, a note
    // 20 high stands at y 160.
    _note->move(toInteger((width - _note->width()) / 2), toInteger((height - scaled(60) - _note->height()) / 2));
    if (!_chart)
        return;
    const double innerWidth = std::max(0.0, width - scaled(30));
    const double innerHeight = std::max(0.0, height - scaled(100));
    // At scale 1 a popup 400 high gives the scroller 300 and the chart 290.
    _chart->setHeight(std::max(0.0, innerHeight - scaled(10))); // the scroll bar lies below the hours
    _scroller->setActualSize(innerWidth, innerHeight);
    _scroller->move(scaled(15), scaled(20));
    // Only the first layout with a chart jumps to the end; later ones leave the place the user has
    // scrolled to. The scroller is validated first so that the content has its size when the
    // position is set.
    if (!std::exchange(_showsLatest, true)) {
        _scroller->validateNow();
        _content->setScrollPosition({ _chart->width(), 0 });
    }
}

} // namespace rillex::app

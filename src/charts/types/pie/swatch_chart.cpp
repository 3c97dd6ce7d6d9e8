#include "charts/types/pie/swatch_chart.h"

#include "charts/families/anchored_callout.h"
#include "charts/types/shapes/round_outlines.h"

namespace rillex::charts {

namespace {

constexpr int swatchValueHeight = 35;
constexpr int smallestValue = 12; // one that is wider than its band gets a tag
constexpr double halfBandShare = 0.9; // of the step from one band to the next

// The band's thickness is a share of its radius.
void placeBand(BaseSeriesItem& band, const QRectF& box, int radius, double thickness, int startAngle, double sweep)
{
    const QPoint center(toInteger(box.width() / 2), toInteger(box.height() / 2));
    band.setCircleValues(center, radius, startAngle, startAngle + sweep, 0, thickness);
    band.place(box, Force::Yes);
}

double sweepOf(const BaseSeriesItem& band, double maximum, int sweepOfMaximum)
{
    return maximum > 0 ? band.numValue() / maximum * sweepOfMaximum : 0;
}

} // namespace

QPainterPath SwatchBand::outline() const
{
    return ringOutline(centerPoint(), innerRadius(), intRadius, _numStartAngle, _numEndAngle);
}

QLineF SwatchBand::startEdge() const
{
    const auto exact = [](QPointF point) { return QPointF((point * 1000).toPoint()) / 1000; }; // it is cut to whole pixels later
    return { exact(pointOnCircle(centerPoint(), innerRadius(), _numStartAngle)), exact(pointOnCircle(centerPoint(), intRadius, _numStartAngle)) };
}

CalloutPlace SwatchBand::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    const QPointF corner = toStage({ startEdge().center().x() - calloutWidth / 2.0, startEdge().y1() - calloutHeight });
    return { .x = corner.x(), .y = corner.y(), .pointerSide = ChartConstants::positionTop, .calloutVPos = ChartConstants::positionCenter };
}

QSize SwatchSeriesItemTavro::getCalloutSize() const
{
    return calloutRoomOf(*this);
}

// The value stands in the band at the right, as high as the band begins.
void SwatchSeriesItemTavro::resizeLayout()
{
    SwatchBand::resizeLayout();
    giveValueHighlightGround(*this);
    if (textValue && _boolValueInset)
        textValue->move(width() - (startEdge().length() + textValue->width()) / 2, startEdge().y2());
}

void SwatchSeriesTavro::placeItems()
{
    const int step = toInteger(std::min(width(), height()) / 2 / seriesItemsCount());
    calculateChartItemValuesFontSize(step, swatchValueHeight, smallestValue);
    for (int row = 0; const Ref<BaseSeriesItem>& band : QList(arrItems)) {
        const int radius = step * ++row;
        const QRectF box(std::trunc(width() / 2 - radius), std::trunc(height() / 2 - radius), 2 * radius, 2 * radius);
        band->setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
        placeBand(*band, box, radius, 1.0 / row, intStartAngle, sweepOf(*band, _numMaxSeriesValue, intMaxAngle));
    }
}

// The value stands in the band where that begins, if it begins on an axis. One that is wider gets a tag later, and must not be cut before.
void SemiSwatchSeriesItemTavro::resizeValueLabel()
{
    SwatchBand::resizeValueLabel();
    giveValueHighlightGround(*this);
    const QLineF edge = startEdge();
    const double w = std::trunc(edge.length()), h = std::trunc(0.7 * w);
    const std::pair<int, QPointF> corners[] {
        { 0, edge.p1() },
        { 90, edge.p1() + QPointF(-w, (w - h) / 2) },
        { 180, { edge.x2(), edge.y1() - h } },
        { 270, edge.p2() + QPointF(0, (w - h) / 2) },
    };
    for (const auto& [angle, corner] : corners) {
        if (textValue && angle == _numStartAngle) {
            const double beyond = std::max(0.0, std::ceil((textValue->textField()->width() - w) / 2));
            textValue->place(QRectF(std::trunc(corner.x()), std::trunc(corner.y()), w, h).adjusted(-beyond, 0, beyond, 0));
        }
    }
}

void SemiSwatchSeriesTavro::placeItems()
{
    const int step = std::max(0, intRadius - intPadding) / seriesItemsCount();
    calculateChartItemValuesFontSize(step, toInteger(0.6 * step), smallestValue);
    if (opensUpward())
        pntCenterChart.setY(toInteger((height() + intRadius) / 2));
    const QRectF box(0, 0, width(), 2 * pntCenterChart.y());
    for (int row = 0; const Ref<BaseSeriesItem>& band : QList(arrItems)) {
        ++row;
        band->setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
        placeBand(*band, box, step * row, halfBandShare / row, intStartAngle, sweepOf(*band, _numMaxSeriesValue, intSemiMaxAngle));
    }
}

// Those that their bands can't hold stand below each other under the bands' common edge.
void SemiSwatchSeriesTavro::tagThinSlices()
{
    constexpr int gap = 2;
    const double edge = pntCenterChart.y();
    tagValuesOfThinShapes(*this, [&](const CrampedValue& value) {
        Spots spots;
        for (QRectF spot = value.text; opensUpward() && spot.bottom() < height(); spot.translate(0, spot.height() + gap)) {
            if (spot.top() > edge)
                spots.append(spot);
        }
        return spots;
    });
}

} // namespace rillex::charts

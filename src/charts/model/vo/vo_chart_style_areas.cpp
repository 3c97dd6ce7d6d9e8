// The default style: how it divides the chart's rectangle. Lengths and places are cut to whole numbers.
#include "charts/model/vo/vo_chart_style.h"

#include "charts/model/chart_constants.h"
#include "charts/model/chart_model.h"

namespace rillex::charts {

using namespace ChartConstants;
using std::trunc;

namespace {

// Caps on a legend, in the same units as the chart's size. The share of the room counts first, and
// these limits apply once it grows beyond them.
constexpr double widestLegend = 600;
constexpr double tallestLegend = 300;
constexpr double legendWidthShare = 0.4;
// heightOfLegend() divides by what two such pads leave, and splitVertically() takes the pads off
// again, so a change here keeps the two in step.
constexpr double legendPadShare = 0.1;
constexpr double narrowRatio = 1.3; // of width to height: below it a round graphic does not take the whole height
constexpr double calloutInsetShare = 0.15;
constexpr double halfCircleShare = 0.5, halfCircleShareBesideTexts = 0.4; // of the chart's width, as far as its height allows
constexpr double halfCircleRatio = 1.5; // of width to height, at most

// A length beyond the room gives a place before the start: a length of 300 in a room of 100 from 0
// begins at -100.
double centered(double start, double room, double length)
{
    return trunc(start + (room - length) / 2);
}

} // namespace

// The split must come before the callouts and the highlights, since both are measured from the
// graphic's area, and the highlights also from chartAlign, which the split sets.
void VOChartStyle::computeDefaultAreas()
{
    const QRectF area = reservePlaceholder();
    if (voLayout.legendPosition == positionTop || voLayout.legendPosition == positionBottom)
        splitVertically(area);
    else
        splitHorizontally(area);
    // Callouts stand in the margins around the graphic and take nine tenths of them. A graphic
    // that begins at x 200 allows callouts 180 wide, and from about x 267 on the cap of 240 holds.
    voLayout.calloutW = std::min(240, toInteger(backgroundContentArea.x() - backgroundContentArea.x() / 10));
    voLayout.calloutH = std::min(110, toInteger(backgroundContentArea.y() - backgroundContentArea.y() / 10));
    placeHighlights();
}

// Answers what is left.
QRectF VOChartStyle::reservePlaceholder()
{
    QRectF rest = rectChartViewArea();
    if (!hasPlaceholder)
        return rest;
    QRectF reserved = rest;
    // The strip takes at most 70 percent of the chart at a size of 100 percent. At the preset 50
    // percent, a chart 1000 wide gives 350 to a placeholder at its left or right.
    const double share = placeholderSizePercentage / 100.0;
    const double height = trunc(rest.height() * 0.7 * share);
    const double width = trunc(rest.width() * 0.7 * share);
    if (placeholderAlignment == TOP) {
        reserved.setHeight(height);
        // setTop() and setLeft() move one edge and keep the opposite one, so the rest shrinks and
        // is not shifted.
        rest.setTop(height);
    } else if (placeholderAlignment == BOTTOM) {
        rest.setHeight(rest.height() - height);
        // With QRectF, bottom() and right() are the exact edges, so the strip begins just where
        // the rest ends. The rest must be cut first.
        reserved.setTop(rest.bottom());
    } else if (placeholderAlignment == LEFT) {
        reserved.setWidth(width);
        rest.setLeft(width);
    } else if (placeholderAlignment == RIGHT) {
        rest.setWidth(rest.width() - width);
        reserved.setLeft(rest.right());
    } else {
        // An unknown alignment reserves nothing: the graphic keeps the whole chart and
        // placeholderArea is not set.
        return rest;
    }
    const double inset = trunc(5 * ChartModel::instance().appScaleFactor());
    placeholderArea = reserved.adjusted(inset, inset, -inset, -inset);
    return rest;
}

double VOChartStyle::heightOfLegend(double room) const
{
    // A room 500 high allows 125 for a single series and 250 for several, and the cap of 300 holds
    // from 1200 and 600 on.
    const double most = std::min(tallestLegend, room * (isSingleSeriesChart ? 0.25 : 0.5));
    // The height that the legend asked for counts only for several series and once it is above 0.
    // Needing 80 in a room of 500 gives 80 / 0.8 = 100, of which the pads take 10 above and 10
    // below.
    const bool isFitted = _legendHeight > 0 && !isSingleSeriesChart;
    return trunc(isFitted ? std::min(most, _legendHeight / (1 - 2 * legendPadShare)) : most);
}

// Answers a square of the given side, inset included, and widens it for a half circle only. With a
// legend, side 400, inset 20 and a room of 1000 by 400, the content of 360 may grow to the smaller
// of 540 and 500, so the result is 540 by 400.
QSizeF VOChartStyle::roundGraphic(double side, double inset, QSizeF room) const
{
    const double content = side - 2 * inset;
    const double share = hasLegend() || room.width() / room.height() < narrowRatio ? halfCircleShare : halfCircleShareBesideTexts;
    const double widest = std::min(halfCircleRatio * content, share * room.width());
    return { isHalfCircle && widest > content ? trunc(widest) + 2 * inset : side, side };
}

// Also called for a unique style with a legend above or below, so places must start from the
// area's corner and not from 0. For a single series in 800 by 600 at 0, 0 with a legend below, the
// legend takes 150, the square has side 450 and inset 22, and the graphic's content becomes 406 by
// 406 at 197, 22.
void VOChartStyle::splitVertically(const QRectF& area)
{
    chartAlign = alignVertical;
    legendsColumnCount = _maxAllowedSeries > 1 ? 4 : 1;

    QSizeF legend(0, 0);
    if (!areaFillChart && hasLegend())
        legend = { area.width(), heightOfLegend(area.height()) };
    QSizeF graphic(area.width(), area.height() - legend.height());
    double inset = 0;
    if (!areaFillChart && isSingleSeriesChart) {
        const double side = hasLegend() || hasCallouts() ? std::min(graphic.width(), graphic.height()) : 0;
        inset = trunc(side * (hasLegend() ? 0.05 : calloutInsetShare));
        // The side already leaves out the legend's height, but the width of a half circle is
        // measured against the whole area, as the legend takes nothing from the width here.
        graphic = roundGraphic(side, inset, area.size());
    }

    // The graphic is centred in both directions first. With legendsOption, its y is replaced so
    // that it adjoins the legend, and only x stays centred.
    QPointF graphicAt(centered(area.x(), area.width(), graphic.width()), centered(area.y(), area.height(), graphic.height()));
    QPointF legendAt;
    if (voLayout.legendsOption) {
        const bool isAbove = voLayout.legendPosition == positionTop;
        graphicAt.setY(area.y() + (isAbove ? legend.height() : 0));
        legendAt = { centered(area.x(), area.width(), legend.width()), area.y() + (isAbove ? 0 : graphic.height()) };
    }
    const double pad = trunc(legend.height() * legendPadShare);
    backgroundContentArea = QRectF(graphicAt, graphic).adjusted(inset, inset, -inset, -inset);
    legendsArea = QRectF(legendAt, legend).adjusted(pad, pad, -pad, -pad);
}

void VOChartStyle::splitHorizontally(const QRectF& area)
{
    chartAlign = alignHorizontal;
    legendsColumnCount = 1;

    const bool isLeft = voLayout.legendPosition == positionLeft;
    // In a narrow area the side follows from the width, so that the given share stays free beside
    // the graphic: 600 by 600 with a share of 0.4 gives 360. From a ratio of 1.3 on, the side is
    // the full height.
    const auto sideLeaving
        = [&](double share) { return area.width() / area.height() < narrowRatio ? trunc(area.width() - area.width() * share) : area.height(); };
    QSizeF legend(0, 0);
    QSizeF graphic = area.size();
    double pad = 0;
    double inset = 0;
    if (areaFillChart) {
        // The graphic takes it all.
    } else if (isSingleSeriesChart && hasLegend()) {
        const double side = sideLeaving(0.33);
        // The inset applies at each edge, so the content loses it twice: at 75 percent a side of
        // 400 has an inset of 100 and a content of 200.
        inset = trunc(side * (1 - areaPercentage / 100.0));
        legend = { std::min(widestLegend, area.width() - roundGraphic(side, inset, area.size()).width()), area.height() };
        // The graphic gets the width that the legend leaves, which can exceed its side: at 1200 by
        // 400 the legend stops at 600 and the graphic is 600 by 400.
        graphic = { area.width() - legend.width(), side };
    } else if (isSingleSeriesChart) {
        const double side = hasCallouts() ? sideLeaving(0.4) : 0;
        inset = trunc(side * calloutInsetShare);
        graphic = roundGraphic(side, inset, area.size());
    } else if (hasLegend()) {
        legend = { trunc(std::min(widestLegend, area.width() * legendWidthShare)), area.height() };
        graphic.rwidth() -= legend.width();
        pad = trunc(legend.width() * legendPadShare);
    }

    // Graphic and legend are centred together as one block, so the legend's width must be final by
    // now.
    const double left = centered(area.x(), area.width(), graphic.width() + legend.width());
    const double graphicX = isLeft ? left + legend.width() : left;
    // With the legend on the left the graphic begins right at the legend's edge, while its width
    // still loses both insets.
    const double insetX = isLeft && hasLegend() ? 0 : inset;
    backgroundContentArea = { graphicX + insetX, centered(area.y(), area.height(), graphic.height()) + inset, graphic.width() - 2 * inset,
        graphic.height() - 2 * inset };
    if (voLayout.legendsOption) {
        // The width loses one pad and the height two: the pad is at the left edge of the legend,
        // and its right edge stays where it is.
        legendsArea = { pad + (isLeft ? left : left + graphic.width()), centered(area.y(), area.height(), legend.height()) + pad,
            legend.width() - pad, legend.height() - 2 * pad };
    }
}

void VOChartStyle::placeHighlights()
{
    const double chartHeight = _size.height();
    const double width = trunc(_size.width() * 0.65);
    const double ofWidth = width / _size.width();
    const double ofHeight = width / chartHeight;
    const double textWidth = 0.35 * backgroundContentArea.width();
    // Both ratios share the same width, so the second test means that the chart is at least as
    // high as it is wide.
    if (chartAlign == alignHorizontal && ofWidth >= ofHeight) {
        highlightGraphicArea = { 0, (chartHeight - width) / 2, width, width * ofHeight };
        highlightTxtArea = { width, highlightGraphicArea.y(), textWidth, width * ofHeight };
        return;
    }
    // For a chart of 1000 by 600 the width is 650 and the height 650 * 0.65 = 422.5. The spare
    // 177.5 puts the graphic at about y 136.5 and the text at 88.75.
    const double height = width * std::min(ofWidth, ofHeight);
    const double spare = chartHeight - height;
    // A very wide chart has less height than the graphic needs. The spare is then negative, and
    // the offset comes from the graphic's own height instead.
    highlightGraphicArea = { 0, spare < 0 ? height / 5 : spare / 1.3, width, height };
    highlightTxtArea = { width, spare / 2, textWidth, height };
}

} // namespace rillex::charts

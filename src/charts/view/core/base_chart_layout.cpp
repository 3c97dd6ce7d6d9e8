/*
 * Lays the chart out from its outer size inwards. layOut takes strips for titles, grid values and
 * labels off the whole view, fits the names to their box, places the series and finishes with the
 * editor, base lines and background. rectVisibleChartArea carries the plot through these steps and
 * intLabelW and intLabelH the label box, so each step relies on those before it. Series stand
 * either in an even row of slots or at places from the layout's table.
 */
#include "charts/model/grid_scale.h"
#include "charts/view/core/base_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int largestSlot = 300;
constexpr int usualWidth = 928; // that tables of places are made for
constexpr double titleShare = 0.055;   // of the view's height
constexpr double barLabelShare = 0.177; // of its width
constexpr int spineGap = 20;            // between charts back to back: half of it parts the left one from the labels

// 0 where titles are fitted to their strip.
int heightOfFixedTitle(const VOChartTheme& theme, double atMost)
{
    if (!theme.blnAxisTitleFixedFontSize)
        return 0;
    const TextFormat format = ChartsUtil::getTextDisplayFormat(theme.fontFamilyAxisLabels, 0, std::max(theme.fixedFontSizeAxisTitle, 1));
    // The height is that of the default X title, whatever the title's real text, rounded up and
    // limited to atMost.
    return toInteger(std::min(std::ceil(measureText(STR_XAXIS_DEFULT_TXT, format).height()), atMost));
}

} // namespace

void BaseChart::resize()
{
    CustomSprite::resize();
    _drawn = false;
    layOut();
    drawCompleted(); // also where there is nothing to draw, or no room for it
}

void BaseChart::layOut()
{
    // Set before the early return, so that an empty chart also has a rectangle of its present
    // size.
    rectVisibleChartArea = { 0, 0, unscaledWidth, unscaledHeight };
    if (!isValidSize() || arrItems.isEmpty())
        return;
    // While this is set, applyValueFit skips a box it has just fitted, and drawChartGridArea
    // leaves the base lines to resizeComplete.
    _isLayingOut = true;
    // Fits kept from before may rest on other values or fonts, so both stores are emptied first.
    _valueFit.reset();
    _valueExtents.clear();
    clearHighlight(); // first: it puts rows back where they were
    for (const BaseSeries* series : arrItems)
        std::ranges::for_each(series->arrItems, &BaseSeriesItem::settleEntrance);
    // The order matters: the area gives the label box, the box the names' font size, and that size
    // goes into the serial labels.
    calculateChartArea();
    calculateAxisLabelSize();
    calculateAxisLabelsFontSize();
    createSerialTxtFld();
    resizeDataSeries(Force::Yes);
    resizeComplete();
    _isLayingOut = false;
    if (_highlights && _voData->highlightViewMode)
        _highlights->activateHighlightView(); // what it drew lies on the former shapes
}

void BaseChart::calculateChartArea()
{
    const QRectF whole(0, 0, unscaledWidth, unscaledHeight);
    QRectF& area = rectVisibleChartArea = whole;
    const int plainStrip = toInteger(unscaledHeight * titleShare);
    // At a height of 1000 the plain strip is 55, and a fixed title size may raise it to 250 at
    // most.
    _axisTitleHeight = layout().showAxisTitle() ? std::max(plainStrip, heightOfFixedTitle(*_voThemes, unscaledHeight / 4)) : plainStrip;
    _gridValueHeight = layout().showGrid() ? toInteger(plainStrip * 0.9) : 0;
    // Where this is 0 for bars, calculateAxisLabelSize uses 0.3 of the plot's width instead.
    _axisLabelWidth = isHorizontal() && layout().strLabelVPosition != positionLeft ? toInteger(unscaledWidth * barLabelShare) : 0;
    // Titles are taken off before the grid values, because the values' width is a share of what
    // the titles leave.
    if (_voData->voProperties.hasAxis)
        reserveTitles();
    if (layout().showGrid())
        reserveGridValues();

    // A single series takes the whole view back, whatever was reserved above; the strip sizes stay
    // set.
    if (isSingleSeriesChart()) {
        area = whole;
    } else if (isVertical() || isHorizontal()) {
        const int width = toInteger(area.width());
        // The space right of the plot is shared between both sides. In a view 1000 wide, a plot at
        // x 60 with width 920 leaves 20 and so moves to 70.
        area = { area.x() + (unscaledWidth - area.x() - width) / 2, 0, double(width), std::trunc(area.height()) };
    }
    _voData->rectGridText = QRect(0, 0, _gridValueWidth, plainStrip);
    _voData->rectVisibleChartArea = area;
}

// The strips are kept free also while the titles are hidden. Of two charts back to back, only the left one has a title beside it.
void BaseChart::reserveTitles()
{
    const int strip = _axisTitleHeight + intTextPad;
    const bool isBackToBack = _voData->hasComparisonChart && _voData->comparisonType == u"type2";
    if (isBackToBack && !_voData->isComparisonChart)
        rectVisibleChartArea.adjust(0, 0, 0, -strip - intTextPad);
    else
        rectVisibleChartArea.adjust(strip, 0, isBackToBack ? -spineGap : -intTextPad, -strip - intTextPad);
    // The titles are fitted to the area as it is now, before the grid values narrow it.
    resizeTitleLabels();
}

void BaseChart::reserveGridValues()
{
    QRectF& area = rectVisibleChartArea;
    QString type = layout().gridType;
    // With no type given, bars get vertical lines and other charts horizontal ones.
    if (type.isEmpty())
        type = isHorizontal() ? alignVertical : alignHorizontal;
    const bool isBothWays = type == both || type == u"checked";

    // The share is a lower bound, and measured values may ask for more, up to 15 percent. At a
    // width of 1000 and a share of 0.06, values 40 wide get 60, those 100 wide get 100 and those
    // 300 wide get 150.
    const auto widthBeside
        = [&](double share) { return std::max(toInteger(area.width() * share), std::min(widthOfGridValues(), toInteger(area.width() * 0.15))); };
    if (type == alignVertical || (isBothWays && isHorizontal())) {
        // Values below vertical lines share the width evenly: 5 lines in 900 without a label strip
        // give 900 / 6 = 150 each. The max keeps the divisor at 1 or more.
        _gridValueWidth = toInteger((area.width() - _axisLabelWidth) / std::max(layout().gridVLineCount + 1, 1));
        area.adjust(0, 0, 0, -_gridValueHeight);
    } else if (isBothWays) {
        _gridValueWidth = widthBeside(0.06);
        area.adjust(isVertical() ? _gridValueWidth : 0, 0, 0, 0);
    } else if (type == alignHorizontal) {
        _gridValueWidth = widthBeside(0.07);
        area.adjust(_gridValueWidth + intTextPad, 0, 0, 0);
    }
}

// Beside the plot, in letters that can be read well.
int BaseChart::widthOfGridValues() const
{
    constexpr int pleasantSize = 14, margins = 12;
    const TextFormat format
        = ChartsUtil::getTextDisplayFormat(_voThemes->fontFamilyAxisLabels, 0, scaled(pleasantSize), _voThemes->styleAxisLabels.bold);
    const int lines = layout().gridHLineCount;
    const GridScale scale(*_voData, Qt::Vertical, lines, _voData->maxValue()); // the range that series choose comes later
    double widest = 0;
    // An empty scale has no texts to measure, which leaves the margins alone.
    for (int step = 1; step <= lines && !scale.isEmpty(); ++step)
        widest = std::max(widest, measureText(scale.textAt(step), format).width());
    return toInteger(std::ceil(widest)) + margins;
}

void BaseChart::calculateAxisLabelSize()
{
    const QRectF& area = rectVisibleChartArea;
    // A series length of 0 counts as one row, so that nothing is divided by 0.
    const int rows = std::max(_intSeriesLength, 1);
    if (isHorizontal()) {
        intLabelW = _axisLabelWidth > 0 ? _axisLabelWidth : toInteger(area.width() * 0.3);
        intLabelH = toInteger(area.height() / rows * 0.85);
    } else if (isVertical()) {
        intLabelW = toInteger(area.width() / rows);
        intLabelH = toInteger(area.height() * 0.06);
    }
}

int BaseChart::labelW()
{
    // This getter has a side effect: a width of 0 is replaced by 102 for good, so later readers of
    // intLabelW see it too.
    if (intLabelW == 0)
        intLabelW = 102;
    return intLabelW;
}

void BaseChart::setNumItemMultiplyFactor(double factor)
{
    // A negative, infinite or NaN factor becomes 1; 0 is accepted.
    _numItemMultiplyFactor = std::isfinite(factor) && factor >= 0 ? factor : 1;
}

void BaseChart::resizeDataSeries(Force force)
{
    prepareDataSeries();
    // The table is tried first. It answers false when it has no entry for this number of series,
    // and the even slots take over.
    if (!followsCustomAlign() || !layout().customAlign || !arrangeSeriesByTable(arrangement(), force))
        arrangeSeries(arrangement(), force);
}

void BaseChart::prepareDataSeries()
{
    ChartsUtil::roundRectangleValues(rectVisibleChartArea);
    _numMaxSeriesValue = _voData ? _voData->maxValue() : 0;
    if (_voData)
        _voData->rectVisibleChartArea = rectVisibleChartArea;
}

int BaseChart::slotSize(Arrangement arrangement) const
{
    if (!isValidSize() || arrItems.isEmpty())
        return 0;
    const bool isColumns = arrangement == Arrangement::Columns;
    const int share = toInteger((isColumns ? rectVisibleChartArea.width() : rectVisibleChartArea.height()) / arrItems.size());
    // The limit applies before the thickness: two series in 1000 have a share of 500, cut to 300,
    // and a thickness of 0.5 makes that 150. Columns of a single series chart take their full
    // share.
    return isColumns && isSingleSeriesChart() ? share : toInteger(layout().thickness * std::min(largestSlot, share));
}

// The row of slots is centred in the plot.
void BaseChart::arrangeSeries(Arrangement arrangement, Force force)
{
    if (!isValidSize())
        return;
    const QRectF area = rectVisibleChartArea;
    const bool isColumns = arrangement == Arrangement::Columns;
    const int slot = slotSize(arrangement);
    // Two slots of 150 in a width of 1000 leave 350 on each side.
    const double margin = ((isColumns ? area.width() : area.height()) - slot * arrItems.size()) / 2;
    // This is the length for one unit of value: a height of 400 and a maximum of 200 give 2.
    // Without a positive maximum it is 1, which avoids dividing by 0.
    setNumItemMultiplyFactor(_numMaxSeriesValue > 0 ? (isColumns ? area.height() : area.width()) / _numMaxSeriesValue : 1);

    const std::pair labelBox(intLabelW, intLabelH); // a series may fit it anew, and the next must start from the same
    for (int i = 0; i < arrItems.size(); ++i) {
        std::tie(intLabelW, intLabelH) = labelBox;
        const QRectF column(std::trunc(area.x() + margin) + i * slot, area.y(), slot, area.height());
        // Bars are counted from the bottom, so the first series gets the lowest slot.
        const QRectF bar(area.x(), area.height() - std::trunc(margin) - (i + 1) * slot, area.width(), slot);
        placeSeries(*arrItems[i], isColumns ? column : bar, force);
    }
}

bool BaseChart::arrangeSeriesByTable(Arrangement arrangement, Force force)
{
    // Entries are found by the number of series less one: three series read entry 2, which must
    // list at least three x and three y places.
    const qsizetype entry = arrItems.size() - 1;
    const QList<double> xs = layout().itemsXList.value(entry), ys = layout().itemsYList.value(entry);
    const QSizeF usual(layout().itemsMaxWList.value(entry), layout().itemsMaxHList.value(entry));
    if (usual.isEmpty() || xs.size() <= entry || ys.size() <= entry)
        return false;
    // Without force nothing is moved, but true still tells the caller not to fall back on the
    // slots.
    if (force == Force::No)
        return true;

    // The farthest start plus one item's size is the room the whole table needs, so the scale
    // below can shrink it to fit the chart.
    const QSizeF extent = usual + QSizeF(std::ranges::max(xs), std::ranges::max(ys));
    const double scale = std::min({ appScaleFactor, width() / extent.width(), height() / extent.height() });
    // Room beyond the usual width is split in half: at a scale of 1, a width of 1128 starts the
    // table at 100.
    const double left = std::max(0.0, width() - scale * usualWidth) / 2;
    const double top = std::min((1 - scale / appScaleFactor) * height(), height() - scale * extent.height()) / 2; // in a narrow chart
    const QSizeF size = usual * scale;
    intLabelW = toInteger(size.width() * (arrangement == Arrangement::Columns ? 1 : 0.25));
    if (arrangement == Arrangement::Bars)
        intLabelH = toInteger(size.height());
    // The font size calculation overwrites intLabelH, so the former height is kept as a lower
    // bound.
    const int usualHeight = intLabelH;
    calculateAxisLabelsFontSize();
    intLabelH = std::max(intLabelH, usualHeight); // names may take several lines
    for (int i = 0; i < arrItems.size(); ++i)
        placeSeries(*arrItems[i], { QPointF(xs[i], ys[i]) * scale + QPointF(left, top), size }, force);
    return true;
}

void BaseChart::placeSeries(BaseSeries& series, const QRectF& slot, Force force)
{
    // The series gets its scale and label box before place(), so that both are there when it takes
    // its new size.
    series.setNumMaxSeriesValue(_numMaxSeriesValue);
    series.setNumItemMultiplyFactor(_numItemMultiplyFactor);
    series.setLabelSize(intLabelW, intLabelH);
    series.place(slot, force);
}

void BaseChart::resizeComplete()
{
    // Handles and the trend are read from the items, so this must wait until the series are
    // placed.
    resizeInlineDataEditor();
    resizeBaseLines();
    drawBG();
}

} // namespace rillex::charts

/*
 * Divides the height of a chart between upright columns and the rows for labels, values and
 * placeholders, then shapes each column from its top down to the base. The series works first:
 * setElementSize() takes the rows off the height and leaves the rest in intItemH. The value's size
 * has to be known before its row is reserved, and the upright size found then is what
 * fitValueFont() applies later. Items measure y downwards, so a smaller position is a taller
 * column.
 */
#include "charts/families/bar/base_column_chart.h"

#include "charts/placement/vertical_layout_manager.h"

namespace rillex::charts {

using namespace ChartConstants;

// --- Item

BaseColumnSeriesItemTavro::BaseColumnSeriesItemTavro()
{
    layoutManager = make<VerticalLayoutManager>();
}

void BaseColumnSeriesItemTavro::resizeValueLabel()
{
    BaseBandSeriesItem::resizeValueLabel();
    if (!textValue)
        return;
    // A text that is too wide, or whose font is fixed, may reach beyond the column, up to
    // intItemValueW; any other gets just the column's width.
    const bool isWider = _voThemes->blnValueFixedFontSize || textValue->textWidth() > width(); // than the column
    textValue->setSize(isWider ? std::max<double>(width(), intItemValueW) : width(), intItemValueH);
}

QRectF BaseColumnSeriesItemTavro::shapeArea() const
{
    // With a height of 100, a position of 110 gives -10 while the entrance plays and 0 at rest.
    const double extent = rectViewDimensions.height() - intSeriesItemPosition;
    return { rectViewDimensions.x(), rectViewDimensions.y() + intSeriesItemPosition, rectViewDimensions.width(),
        boolAnimationPlaying ? extent : std::max(0.0, extent) };
}

double BaseColumnSeriesItemTavro::travelOf(const DisplayObject& element) const
{
    return rectViewDimensions.height() - (element.y() + element.height());
}

std::array<QRectF, 2> BaseColumnSeriesItemTavro::piecesAroundBreak(int gap) const
{
    // At a height of 200 and a gap of 6 the upper piece spans 0 to 34 and the lower one 40 to 200.
    const int cut = toInteger(rectViewDimensions.height() * 0.2);
    return { QRectF(0, 0, width(), cut - gap), QRectF(0, cut, width(), rectViewDimensions.height() - cut) };
}

CalloutPlace BaseColumnSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    constexpr int belowBareTop = 20;
    const QRectF shape = shapeArea();
    if (textValue)
        return calloutBeside(textValue->rectBounds(), { calloutWidth, calloutHeight });
    return calloutBeside({ shape.topLeft(), QSizeF(shape.width(), 0) }, { calloutWidth, calloutHeight }, belowBareTop);
}

CalloutPlace BaseColumnSeriesItemTavro::calloutBeside(const QRectF& beside, QSize callout, int dropAtTop) const
{
    const int calloutWidth = callout.width(), calloutHeight = callout.height();
    const double anchorY = beside.center().y();
    const auto stageX = [&](double x) { return toStage({ x, anchorY }).x(); };
    const auto stageY = [&](double y) { return toStage({ 0, y }).y(); };

    const bool fitsRight = !chart() || stageX(beside.right() + calloutWidth) < chart()->toStage({ chart()->width(), chart()->height() }).x();
    CalloutPlace place { .x = stageX(fitsRight ? beside.right() : beside.left() - calloutWidth),
        .pointerSide = fitsRight ? positionLeft : positionRight };
    const double half = calloutHeight / 2.0;
    // With a callout 124 high and an item of 300, an anchor at y 62 or less puts the callout's top
    // there, one between that and 238 centres it, and the rest put its bottom there.
    if (anchorY <= half) {
        place.y = stageY(anchorY) + dropAtTop;
        place.calloutVPos = positionTop;
    } else if (anchorY < height() - half) {
        place.y = stageY(anchorY - half);
        place.calloutVPos = positionMiddle;
    } else {
        place.y = stageY(anchorY - calloutHeight);
        place.calloutVPos = positionBottom;
    }
    return place;
}

// --- Series

BaseColumnSeriesTavro::BaseColumnSeriesTavro()
    : BaseBandSeries({ .axis = Qt::Vertical, .endsFromOrigin = false, .leastLength = 1, .largestValueFont = 60 })
{
}

void BaseColumnSeriesTavro::setElementSize()
{
    const VOChartLayout& places = layout();
    intItemW = intSeriesSize / placesInGroup();
    intItemX = toInteger((width() - intSeriesSize) / 2);
    intItemY = intTopPad;
    int reserved = intTopPad;
    // Takes the row off the height at either end, but answers a shift for the columns only when it
    // is at the top: 30 plus a pad of 4 there moves them by 34.
    const auto reserve = [&](bool isInset, const QString& position, int height) {
        const int band = !isInset && (position == positionTop || position == positionBottom) ? height + intTextVPad : 0;
        reserved += band;
        return position == positionTop ? band : 0;
    };

    if (_showLabel) // at the top it shortens the columns without moving them
        reserve(places.labelInset, places.strLabelVPosition, places.axisLabelRotation ? intLabelW : intLabelH);
    if (_showValue) {
        sizeValue();
        intItemY += reserve(places.valueInset, places.strValueVPosition, intValueH);
    }
    if (_showPlaceHolders) {
        const QSize box = framedPlaceholderSize();
        intPlaceholderW = box.width();
        intPlaceholderH = box.height();
        intItemY += reserve(places.graphicPlaceholderInset, places.strPlaceHolderVPosition, intPlaceholderH);
        sizePlaceholderOfIcon();
    }
    intItemH = toInteger(height() - reserved);
}

// A lone value may use the gap to the next row.
void BaseColumnSeriesTavro::sizeValue()
{
    constexpr int leastHeight = 30;
    constexpr double mostOfChart = 0.2; // the rest is for the columns
    intValueW = intItemW - (hasSeveralValues() ? chart()->betweenValues : 0);
    // At a width of 100 and a height of 400 this is 42, the smaller of 42 and 80; at a width of 50
    // the 21 is raised to 30.
    intValueH = std::max(leastHeight, toInteger(std::min(intItemW * 0.42 * numReduce, mostOfChart * height())));
    _uprightValueSize = canTurnValues() ? chart()->uprightValueSize(hasSeveralValues() ? intItemW : toInteger(width())) : 0;
    // Turned text needs its length as height.
    if (_uprightValueSize > 0)
        intValueH = std::max(intValueH, toInteger(chart()->valueExtent(_uprightValueSize).width()) + intTextVPad);
}

void BaseColumnSeriesTavro::fitValueFont()
{
    if (_uprightValueSize > 0)
        chart()->standValuesUpright(_uprightValueSize);
    else
        BaseBandSeries::fitValueFont();
}

// A lone item places the label by itself.
void BaseColumnSeriesTavro::resizeLabel()
{
    BaseBandSeries::resizeLabel();
    if (hasSeveralValues())
        placeLabelBelow();
}

} // namespace rillex::charts

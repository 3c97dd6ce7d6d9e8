/*
 * Lays out horizontal bars that grow to the right or, mirrored, to the left. The series starts
 * with a box of nearly the full width and lets the label, the value and the placeholder each take
 * their share from it, beside the bars or in a row above or below them. What is left in intItemX,
 * intItemY, intItemW and intItemH is the place of the bars. The item draws from the left of its
 * view rectangle to the position it was given and places its callout at the value text or the tip.
 */
#include "charts/families/bar/base_bar_chart.h"

#include "charts/families/anchored_callout.h"
#include "charts/placement/horizontal_layout_manager.h"
#include "charts/placement/positions.h"
#include "runtime/text/fitting_size.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int highestRow = 50;
constexpr int tipMargin = 20;

} // namespace

// --- Item

BaseBarSeriesItemTavro::BaseBarSeriesItemTavro()
{
    _autoSizeValueLabel = positionRight;
    layoutManager = make<HorizontalLayoutManager>();
}

int BaseBarSeriesItemTavro::intDrawWidth() const
{
    const double tip = intSeriesItemPosition - rectViewDimensions.x();
    // During the entrance the tip may pass the view's width, at rest it may not: with the view at
    // x 10, a width of 200 and a position of 260, the bar is 250 wide while playing and 200
    // afterwards. A position left of the view gives 0.
    return std::max(0, toInteger(boolAnimationPlaying ? tip : std::min(tip, rectViewDimensions.width())));
}

void BaseBarSeriesItemTavro::resizeValueLabel()
{
    if (textValue)
        textValue->setSize(intItemValueW, height());
}

QRectF BaseBarSeriesItemTavro::shapeArea() const
{
    return { rectViewDimensions.topLeft(), QSizeF(intDrawWidth(), rectViewDimensions.height()) };
}

std::array<QRectF, 2> BaseBarSeriesItemTavro::piecesAroundBreak(int gap) const
{
    const int rest = toInteger(rectViewDimensions.width() * 0.2);
    const double cut = rectViewDimensions.width() - rest;
    // The gap is taken from the last fifth, so the outer end stays where it is. A width of 200
    // with a gap of 10 shows 0 to 160 and 170 to 200.
    return { QRectF(0, 0, cut, height()), QRectF(cut + gap, 0, rest - gap, height()) };
}

CalloutPlace BaseBarSeriesItemTavro::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    // Without a value text the callout is anchored to a line without width at the bar's end.
    const QRectF tip(rectViewDimensions.x() + intDrawWidth(), rectViewDimensions.y(), 0, rectViewDimensions.height());
    const QRectF anchor = textValue ? textValue->rectBounds() : tip;
    return calloutPlaceOver(*this, anchor, anchor.center().x(), { calloutWidth, calloutHeight });
}

// --- Series

BaseBarSeriesTavro::BaseBarSeriesTavro(Direction direction)
    : BaseBandSeries({ .axis = Qt::Horizontal, .endsFromOrigin = direction == Direction::Rightward, .leastLength = 0, .largestValueFont = 32 }),
      _isLeftward(direction == Direction::Leftward)
{
}

// With several values in a row, each has the placeholder of its place.
ItemData BaseBarSeriesTavro::itemDataAt(int position) const
{
    ItemData item = BaseBandSeries::itemDataAt(position);
    const int ofRow = _isLeftward ? ChartsUtil::getFactorIndex(_index, int(_seriesColors.size())) : _index;
    item.iconPath = _seriesPlaceholders.value(_isMultiSeriesData ? position : ofRow);
    item.nextValue = 0;
    return item;
}

void BaseBarSeriesTavro::setElementSize()
{
    intItemX = _isLeftward ? tipMargin : 0;
    intItemY = toInteger((height() - intSeriesSize) / 2);
    intItemW = toInteger(width() - tipMargin * appScaleFactor);
    // The box is set from scratch on every pass, because the steps below only take away from it.
    // Their order counts: the value and the placeholder are sized by the intItemH that a label row
    // may have lowered.
    intItemH = intSeriesSize / placesInGroup();
    if (_showLabel)
        sizeLabel();
    if (_showValue)
        sizeValue();
    if (_showPlaceHolders)
        sizePlaceholder();
}

void BaseBarSeriesTavro::reserveBeside(const QString& position, int width)
{
    if (position != positionLeft && position != positionRight)
        return;
    intItemW -= width + intTextHPad;
    // Sides are mirrored in a leftward chart. For a width of 100 and a pad of 4, the item loses
    // 104 either way; "left" also moves its start by 104 in a rightward chart, and "right" does so
    // in a leftward one.
    if ((position == positionLeft) != _isLeftward)
        intItemX += width + intTextHPad;
}

// The group is not centred anew.
int BaseBarSeriesTavro::reserveRow(const QString& position)
{
    // Two fifths of the group, held between 25 and 50 at scale 1: a group of 100 gives a row of
    // 40, one of 200 gives 50, one of 40 gives 25.
    const int row = std::max(std::min(toInteger(intSeriesSize * 0.4), scaled(highestRow)), scaled(25));
    intItemH = (intSeriesSize - (row + intTextVPad)) / placesInGroup();
    intItemY = position == positionTop ? row + intTextVPad : 0;
    return row;
}

void BaseBarSeriesTavro::sizeLabel()
{
    const VOChartLayout& places = layout();
    // An inset label lies over the bars, so it takes no room from them.
    if (places.labelInset) {
        intLabelW = toInteger(width() * 0.4);
        intLabelH = toInteger(intSeriesSize * 0.8);
        return;
    }
    if (!places.labelItemBaseHPos)
        reserveBeside(places.strLabelHPosition, intLabelW);
    if (!isAboveOrBelow(places.strLabelVPosition))
        return;
    if (places.labelItemBaseVPos)
        intLabelH = intItemH - intTextVPad;
    if (places.labelItemBaseHPos)
        reserveLabelRow();
}

void BaseBarSeriesTavro::reserveLabelRow()
{
    const int rowWidth = toInteger(width() * 0.7);
    constexpr double mostOfSlot = 0.95;
    const int leastBar = scaled(5) * placesInGroup();
    // At scale 1 a group of 200 gets the full 50, one of 100 a quarter, 25, and one of 60 the
    // least row of 20.
    int row = std::max(intSeriesSize * 0.4 < highestRow * appScaleFactor ? intSeriesSize / 4 : scaled(highestRow), scaled(20));
    if (row + intTextVPad + leastBar > intSeriesSize) { // many rows: the names get lower before the bars vanish
        // The group first grows into the gaps, and only then does the row shrink. At scale 1, with
        // a pad of 4, one place and a height of 20, the group becomes 19, the names get 10 and the
        // bar keeps its 5.
        intSeriesSize = toInteger(mostOfSlot * height());
        // The group has a new size, so it is centred again before the row is taken from it.
        intItemY = toInteger((height() - intSeriesSize) / 2);
        row = std::clamp(intSeriesSize - intTextVPad - leastBar, 1, row);
    }
    intItemH = (intSeriesSize - (row + intTextVPad)) / placesInGroup();
    calculateAlternateAxisLabelsFontSize(rowWidth, row);
    setLabelSize(rowWidth, row);
    if (layout().strLabelVPosition == positionTop)
        intItemY += row + intTextVPad;
}

bool BaseBarSeriesTavro::hasValueRow() const
{
    return layout().valueItemBaseHPos && isAboveOrBelow(layout().strValueVPosition);
}

// Beside thick bars, long values are nearly as large as the names, unless that takes much of the chart.
int BaseBarSeriesTavro::widthForReadableValue() const
{
    constexpr int wellRead = 20;
    constexpr double mostOfChart = 0.15;
    const int least = chart()->valueSizeWithin(thicknessForValue());
    // The outer maximum keeps the upper end of the search from falling below its lower end on thin
    // bars.
    const int largest = std::max(least, std::min(wellRead, toInteger(thicknessForValue() / appScaleFactor)));
    const auto widthAt = [this](double size) { return chart()->valueExtent(toInteger(size)).width(); };
    // Takes the width of the largest size that stays under 15 percent of the chart, 60 pixels for
    // a width of 400. It is rounded up so that the text is not cut by a fraction.
    return toInteger(std::ceil(widthAt(fittingSize(largest, least, [&](double size) { return widthAt(size) < mostOfChart * width(); }))));
}

void BaseBarSeriesTavro::sizeValue()
{
    // Reads intItemH before reserveRow() on the next line may lower it.
    intValueW = std::max({ toInteger(intItemH * 0.6), _isLeftward ? 30 : 50, widthForReadableValue() });
    intValueH = hasValueRow() ? reserveRow(layout().strValueVPosition) : toInteger(intItemH * 0.8);
    if (!layout().valueInset)
        reserveBeside(layout().strValueHPosition, intValueW);
}

void BaseBarSeriesTavro::sizePlaceholder()
{
    const QSize box = framedPlaceholderSize();
    intPlaceholderW = box.width();
    intPlaceholderH = box.height();
    // Reserves by the framed size, before an icon gets its smaller one, so that the bar of an icon
    // row starts level with those of framed pictures.
    if (!layout().graphicPlaceholderInset)
        reserveBeside(layout().strPlaceHolderHPosition, intPlaceholderW);
    sizePlaceholderOfIcon();
}

// A lone item places the label by itself.
void BaseBarSeriesTavro::resizeLabel()
{
    BaseBandSeries::resizeLabel();
    if (!textLabel || !hasSeveralValues())
        return;
    // The label stands at the outer edge on the side where the bars begin, with its text aligned
    // towards them.
    textLabel->move(_isLeftward ? width() - textLabel->width() : 0, (height() - textLabel->height()) / 2);
    textLabel->setAlign(_isLeftward ? positionLeft : positionRight);
}

// Between two charts that stand back to back, the label belongs to both.
void BaseBarSeriesTavro::resizeComplete()
{
    if (!textLabel || _isLeftward || _voData->comparisonChart.isEmpty() || _voData->comparisonType != u"type2")
        return;
    textLabel->setAlign(positionCenter);
    // Centres the fitted box in the room reserved for labels: with 100 reserved and a box of 60,
    // it moves 20 to the left.
    if (const double spare = intLabelW - textLabel->width(); spare > 0 && textLabel->x() < intItemX) // an item has fitted its box to the text
        textLabel->setX(textLabel->x() - std::trunc(spare / 2));
}

} // namespace rillex::charts

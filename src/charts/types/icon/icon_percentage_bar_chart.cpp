/*
 * Divides the slot of each column or bar among its texts, its placeholder and a stack of icons.
 * Once the icon's proportions are known, setElementSize() starts from the whole slot, and the
 * sizing methods cut it down through the shared _thickness, _length, _start and _side. What is
 * left goes to fitIconCells(), whose answer is kept in the chart's data for the items to draw
 * with. The same code serves both directions: "along" means upwards for columns and sideways for
 * bars.
 */
#include "charts/types/icon/icon_percentage_bar_chart.h"

#include "charts/placement/positions.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int fewestCells = 5;
constexpr int highestRow = 50;
constexpr int tipMargin = 20;

} // namespace

// The icon is first scaled to fill the thickness, then the number of cells is rounded and the
// cells are fitted to it. A square icon in a column 20 thick and 330 long gives cells of 20, of
// which 16 fit; that rounds to 20 cells, so each shrinks to 16 by 16 and they take 320 of the
// length.
BarIconSizing fitIconCells(Qt::Orientation axis, QSize icon, int thickness, int length)
{
    if (axis == Qt::Horizontal)
        icon.transpose();
    if (icon.isEmpty())
        icon = { 1, 1 };
    QSize cell(thickness, toInteger(double(icon.height()) * thickness / icon.width())); // across, and along
    // The cell's height is a divisor below, so it must not be zero; a length under five couldn't
    // give even five cells a pixel each.
    if (cell.isEmpty() || length < fewestCells)
        return {};

    const int fitting = length / cell.height();
    // Rounds to the nearest ten: 14 gives 10, and 15 gives 20. A column falls back to five when
    // fewer than ten fit, a bar only when fewer than five do, so seven fitting cells become five
    // in a column but ten in a bar.
    const int count = fitting < (axis == Qt::Vertical ? 10 : fewestCells) ? fewestCells : (fitting + 5) / 10 * 10;
    // Five cells are always fitted again to the length, so they may grow as well as shrink. Other
    // counts keep their size if they fit.
    if (count > fitting || count == fewestCells)
        cell = { toInteger(double(cell.width()) * (length / count) / cell.height()), length / count };
    if (axis == Qt::Horizontal)
        cell.transpose();
    return { .iconW = double(cell.width()), .iconH = double(cell.height()), .count = count };
}

// Nothing can be laid out before the icon's proportions are known. One that can't be had leaves them as they were.
template <Qt::Orientation axis>
void IconPercentageBarSeries<axis>::resize()
{
    if (this->isValidSize() && this->chart()) {
        const auto icon = ArtworkSource::of(*this->chart()).artwork({ .name = this->_voData->chartPlaceholder });
        if (!icon)
            return BaseMultiSeries::resize();
        // Until a first icon has been read the size is empty, and fitIconCells() then takes the
        // icon for a square.
        if (*icon)
            _icon = { icon->integer(u"viewWidth"_s), icon->integer(u"viewHeight"_s) };
    }
    BandSeries<axis>::resize();
}

// The order of the sizing steps matters: the value's box and the placeholder's side are taken from
// _thickness, which the steps before them may have changed. The cells come last, as they need the
// final thickness and length.
template <Qt::Orientation axis>
void IconPercentageBarSeries<axis>::setElementSize()
{
    const int centered = toInteger(((isUpright ? this->width() : this->height()) - this->intSeriesSize) / 2);
    _thickness = this->intSeriesSize / this->seriesItemsCount();
    _length = toInteger((isUpright ? this->height() : this->width()) - tipMargin * this->appScaleFactor);
    _start = 0;
    _side = centered;
    if (this->_showLabel)
        sizeLabel();
    if (this->_showValue)
        sizeValue();
    if (this->_showPlaceHolders)
        sizeOwnPlaceholder();

    const BarIconSizing cells = this->_voData->objBarIcon = fitIconCells(axis, _icon, _thickness, _length);
    const int length = toInteger(cells.count * (isUpright ? cells.iconH : cells.iconW));
    // Whole cells seldom fill the length exactly, so the remainder is split: with 330 available
    // and 320 used, the item starts 5 further on.
    _start += std::max(_length - length, 0) / 2;
    const QRect item = isUpright ? QRect(centered, _start, _thickness, length) : QRect(_start, _side, length, _thickness);
    item.getRect(&this->intItemX, &this->intItemY, &this->intItemW, &this->intItemH);
}

template <Qt::Orientation axis>
void IconPercentageBarSeries<axis>::drawGridArea()
{
    if (this->itemRange() > 0)
        BandSeries<axis>::drawGridArea();
}

// Each text above or below the item takes its room from the whole group, also beside a column: the last one counts.
template <Qt::Orientation axis>
void IconPercentageBarSeries<axis>::leaveAcross(int room)
{
    const int left = (this->intSeriesSize - (room + this->intTextVPad)) / this->seriesItemsCount();
    // If the text would leave nothing for the items, they keep the thickness they had.
    if (left > 0)
        _thickness = left;
}

// Takes the box and its padding off the item's length, and moves the start as well when the box
// lies before it. With a box 30 high and a padding of 5, a column of 300 keeps 265; at the top the
// start also moves by 35. Any position that isn't at one of the two ends takes nothing.
template <Qt::Orientation axis>
void IconPercentageBarSeries<axis>::reserve(const QString& vPosition, const QString& hPosition, QSize box)
{
    const QString& position = isUpright ? vPosition : hPosition;
    const int room = (isUpright ? box.height() : box.width()) + this->intTextVPad;
    if (position == (isUpright ? positionTop : positionLeft))
        _start += room;
    else if (position != (isUpright ? positionBottom : positionRight))
        return;
    _length -= room;
}

template <Qt::Orientation axis>
void IconPercentageBarSeries<axis>::sizeLabel()
{
    const VOChartLayout& places = this->layout();
    const int group = this->intSeriesSize;
    const auto fit = [this](int width, int height) {
        this->calculateAlternateAxisLabelsFontSize(width, height);
        this->setLabelSize(width, height);
    };
    if (places.labelInset)
        return fit(toInteger(this->width() * 0.4), toInteger(group * 0.8));

    const bool isInLine = isUpright ? !places.labelItemBaseVPos && places.strLabelHPosition == positionCenter
                                    : !places.labelItemBaseHPos && places.strLabelVPosition == positionMiddle;
    if (isInLine)
        reserve(places.strLabelVPosition, places.strLabelHPosition, { this->intLabelW, isUpright ? this->labelBand() : this->intLabelH });
    if (!isAboveOrBelow(places.strLabelVPosition))
        return;
    const int width = toInteger(this->width() * 0.7);
    // At a scale of 1, a group of 100 gives a row of 25, as 40 is below 50, while a group of 200
    // gives the full 50. It is never under 20.
    const int height = std::max(group * 0.4 < highestRow * this->appScaleFactor ? group / 4 : this->scaled(highestRow), this->scaled(20));
    leaveAcross(isUpright ? width : height);
    if (isUpright && isInLine)
        return; // the chart has fitted it to the whole slot
    fit(width, height);
    if (places.strLabelVPosition == positionTop)
        _side += height + this->intTextVPad;
}

// Answers the height of a value or a placeholder above or below the item.
template <Qt::Orientation axis>
int IconPercentageBarSeries<axis>::sizeRow(const QString& position)
{
    // Two fifths of the group, held between 25 and 50 at a scale of 1: a group of 100 gives 40.
    const int height = std::max(std::min(toInteger(this->intSeriesSize * 0.4), this->scaled(highestRow)), this->scaled(25));
    leaveAcross(height);
    _side = position == positionTop ? height + this->intTextVPad : 0;
    return height;
}

template <Qt::Orientation axis>
void IconPercentageBarSeries<axis>::sizeValue()
{
    const VOChartLayout& places = this->layout();
    // With a thickness of 40 the box is 32 by 30 beside a column, and 30 by 32 beside a bar.
    QSize box(toInteger(_thickness * 0.8), std::max(toInteger(_thickness * 0.6), 30));
    if (!isUpright)
        box.transpose();
    if (isAboveOrBelow(places.strValueVPosition))
        box = { toInteger(this->width() * 0.4), sizeRow(places.strValueVPosition) };
    if (!places.valueInset)
        reserve(places.strValueVPosition, places.strValueHPosition, box);
    this->intValueW = box.width();
    this->intValueH = box.height();
}

template <Qt::Orientation axis>
void IconPercentageBarSeries<axis>::sizeOwnPlaceholder()
{
    const VOChartLayout& places = this->layout();
    const int side = isAboveOrBelow(places.strPlaceHolderVPosition) ? sizeRow(places.strPlaceHolderVPosition) : intPlaceHolderSize();
    if (!places.graphicPlaceholderInset)
        reserve(places.strPlaceHolderVPosition, places.strPlaceHolderHPosition, { side, side });
    this->intPlaceholderW = this->intPlaceholderH = side;
}

// The template's bodies are in this source file, so these two directions must be instantiated here
// for other files to link with them.
template class IconPercentageBarSeries<Qt::Vertical>;
template class IconPercentageBarSeries<Qt::Horizontal>;

} // namespace rillex::charts

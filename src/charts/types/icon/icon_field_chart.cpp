/*
 * Divides a field of ten by ten icons among the rows and writes each row's value and label beside
 * it. IconFieldSeries::resize() gives an item its run of cells, the shared field and its own strip
 * for the texts, and then places it over the whole series. The item draws its cells from firstCell
 * on and fits both texts to the strip. The two look() methods differ in where the icon comes from:
 * the chart as a whole or the row.
 */
#include "charts/types/icon/icon_field_chart.h"

#include "charts/families/anchored_callout.h"
#include "charts/types/picture/drawing.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int cellsInLine = 10, allCells = 100;
constexpr int rowsInBlock = 5;
constexpr double largestRowPad = 10;
constexpr int cellSlideDistance = 30;
constexpr double cellStagger = 0.04; // of a cell's time

} // namespace

// --- Series

// With a legend on the left, the field lies left of the series.
void IconFieldSeries::resize()
{
    BaseSingleSeries::resize();
    if (!isValidSize() || !hasValidItems())
        return;
    const double side = std::trunc(std::min(0.65 * width(), height()));
    const QRectF field(layout().legendPosition == positionLeft ? -side : 0, (height() - side) / 2, side, side);
    const QRectF block = fitTextBlock(field);
    const double rowHeight = std::trunc(block.height() / seriesItemsCount());

    const double pad = std::min(largestRowPad, 0.12 * rowHeight);
    int start = 0;
    for (int row = 0; row < seriesItemsCount(); ++row) {
        const Ref<IconFieldItem> item = as<IconFieldItem>(arrItems[row]);
        const int share = std::max(toInteger(roundHalfUp(ratioOf(item->numValue(), _numTotalSeriesValue) * 100)), 0);
        // Rounding can leave a gap at the end: three equal values with a total of 300 get 33, 33
        // and, as the last takes the rest, 34.
        const bool takesRest = row == seriesItemsCount() - 1 && _numTotalSeriesValue > 100 && item->numValue() > 0;
        item->setVoData(_voData);
        // Taking 40 off both width and height keeps the area square, so that ten rows of square
        // cells fill it: a side of 440 gives 400 and cells of 40.
        item->rectObjectArea = field.adjusted(40, 20, 0, -20);
        item->rectTxtViewArea = { block.x(), block.y() + pad + rowHeight * row, block.width(), rowHeight - 2 * pad };
        item->firstCell = start;
        // A row gets no cells beyond the field: after 98, a share of 5 is cut to 2.
        item->cellCount = takesRest ? allCells - start : std::min(share, allCells - start);
        start += item->cellCount;
        item->place(rectViewDimensions, Force::Yes);
    }
    resizeComplete();
}

// Fits the fonts too. Five rows fill the block, and more reach beyond it.
QRectF IconFieldSeries::fitTextBlock(const QRectF& field)
{
    const double side = field.width();
    const double padH = std::trunc((width() - side) * 0.1), padV = std::trunc(side * 0.08);
    QRectF block(side + padH, field.y() + padV, width() - side - 2 * padH, side - 2 * padV);
    if (!_showLabel && !_showValue)
        return block;
    const bool showsBoth = _showLabel && _showValue;
    if (!showsBoth) {
        // A single kind of text gets the full width beside the field but less height, with wider
        // margins for labels than for values.
        const double pad = std::trunc(block.height() * (_showValue ? 0.4 : 0.6));
        block = { side, field.y() + pad / 2, width() - side, side - pad };
    }

    const int row = toInteger(block.height() / rowsInBlock);
    if (_showValue)
        calculateChartItemValuesFontSize(toInteger(block.width()), toInteger(row * (showsBoth ? 0.6 : 1)), smallestReadable, 45);
    if (_showLabel)
        calculateAlternateAxisLabelsFontSize(toInteger(block.width()), toInteger(row * (showsBoth ? 0.4 : 1)));
    // In a block 400 high three rows use 240 and start 80 lower; seven use 560 and start 80
    // higher.
    const double used = std::trunc(block.height() / rowsInBlock * seriesItemsCount());
    return { block.x(), block.y() + (block.height() - used) / 2, block.width(), used };
}

// --- Items

IconLook SingleIconFillSeriesItemTavro::look() const
{
    // A changed icon takes the place of the chart's own, whose entry in the data
    // changePlaceholderIcon() leaves alone.
    const bool isChanged = !_changedIcon.isEmpty();
    return { .type = isChanged ? STR_ICON : _voData->chartPlaceholderType,
        .file = { .name = isChanged ? _changedIcon : _voData->chartPlaceholder },
        .color = _color,
        .pad = 0.05,
        .singleIconType = true,
        .forceDraw = true };
}

IconLook IconFillSeriesItemTavro::look() const
{
    // The new path itself comes from seriesPlaceholders, where changePlaceholderIcon() stores it
    // if the row has an entry. Here _changedIcon just decides that no colour is passed.
    return { .index = _indexSeries,
        .type = _voData->seriesPlaceholdersType.value(_indexSeries),
        .file = { .name = _voData->seriesPlaceholders.value(_indexSeries) },
        .color = _changedIcon.isEmpty() ? std::optional(_color) : std::nullopt,
        .pad = 0.1,
        .forceDraw = true };
}

void IconFieldItem::createChildren()
{
    BaseSeriesItem::createChildren();
    _cells = spChartItem->addChild(make<IconCells>(drawnReport()));
    textAxisLabel = addInitiated(makeRowLabel(*_voData, _indexSeries));
}

void IconFieldItem::setIsEditable(bool editable)
{
    setAcceptsPointer(editable);
    setChildrenAcceptPointer(editable);
}

// Both texts show whatever the layout says.
void IconFieldItem::resizeValueLabel()
{
    const QRectF& row = rectTxtViewArea;
    _showValue = true;
    createValueLabel();
    textValue->place({ row.x(), row.y(), row.width(), 0.6 * row.height() });
    applyLabelFontSize(_voThemes->fontSizeAxisLabels());
    textAxisLabel->place({ row.x(), row.y() + 0.6 * row.height(), row.width(), 0.4 * row.height() });

    // Their fonts are fitted to the row with its pads.
    for (TextFieldSprite* text : { textValue.get(), textAxisLabel.get() }) {
        // A text that needs 34 in a box of 28 gets 3 more above and below, so its middle stays in
        // place.
        const double missing = std::max(text->textHeight() + 2 * TextField::margin - text->height(), 0.0);
        text->place(text->rectBounds().adjusted(0, -missing / 2, 0, missing / 2));
    }
    // This comes last, because the dot is measured from the final place of the value's text.
    showColor();
}

// A dot beside the value, which it comes and goes with.
void IconFieldItem::showColor()
{
    const double radius = textValue->textHeight() * 0.18;
    const QRectF digits = textValue->textField()->boundsIn(textValue);
    if (!_dot)
        _dot = textValue->addChildAt(make<Shape>(), 0);
    _dot->graphics().redraw([&](Graphics& graphics) {
        graphics.beginFill(_color);
        // The dot's centre is two radii left of the digits, which leaves a gap of one radius: with
        // digits from 40 on and a radius of 9 it is at 22. Where the digits start near the label's
        // left edge, max() keeps the dot from reaching past that edge.
        graphics.drawCircle(std::max(digits.left() - 2 * radius, radius), digits.center().y(), radius);
        graphics.endFill();
    });
}

void IconFieldItem::applyLabelFontSize(int size)
{
    textAxisLabel->setTextFormat(size, _voThemes->fontColorLegends, _voThemes->fontFamilyAxisLabels, _voThemes->styleAxisLabels);
}

void IconFieldItem::drawChartItem()
{
    const double size = rectObjectArea.width() / cellsInLine;
    _cells->show(look(), isValidValue() && size > 0 ? cellCount : 0, { size, size });
    showEntrance();
}

void IconFieldItem::changePlaceholderIcon(const QString& path)
{
    _changedIcon = path;
    if (_indexSeries < _voData->seriesPlaceholders.size())
        _voData->seriesPlaceholders[_indexSeries] = path;
    drawChartItem();
}

double IconFieldItem::entranceLength() const
{
    // The last cell starts (count - 1) * cellStagger durations late and takes one itself: 26 cells
    // need 2 durations.
    return _cells->count() > 0 ? _clock.duration * (1 + (_cells->count() - 1) * cellStagger) : 0;
}

void IconFieldItem::showEntrance()
{
    const double size = rectObjectArea.width() / cellsInLine;
    for (int index = 0; index < _cells->count(); ++index) {
        const int number = firstCell + index;
        const double part = _clock.partOf(_clock.duration * index * cellStagger, _clock.duration, _clock.ease);
        // Cell 37 goes to column 7 of row 3, both counted from 0, and slides in from the right.
        const QPointF place(size * (number % cellsInLine) + cellSlideDistance * (1 - part), size * (number / cellsInLine));
        _cells->setCell(index, rectObjectArea.topLeft() + place, part);
    }
}

QSize IconFieldItem::getCalloutSize() const
{
    // The width is limited to 300, while INT_MAX leaves the height as it is.
    return calloutRoomOf(*this).boundedTo({ 300, INT_MAX });
}

CalloutPlace IconFieldItem::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    constexpr int gap = 8;
    const QRectF value = textValue ? textValue->textField()->boundsIn(this) | _dot->boundsIn(this) : rectTxtViewArea;
    return calloutPlaceBeside(*this, value.adjusted(-gap, 0, gap, 0), { calloutWidth, calloutHeight });
}

} // namespace rillex::charts

/*
 * Shows a value's percentage as a block of equal cells, the first ones full and the rest faded.
 * The series works out one grid, notes it in the styles and hands it to each item before placing
 * it, since drawing counts and positions cells by that grid. Drawing splits the cells between two
 * icon sets, and the index runs on from the full set into the faded one. The pose of both sets
 * comes from the entrance clock, so redraws and edits go through the same step as the animation.
 */
#include "charts/types/icon/icon_grid_chart.h"

#include "charts/utils/number_format_helper.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr double fadedScale = 0.8;
constexpr double restingAlpha = 0.3, dimmedAlpha = 0.25; // of a faded icon: as it is drawn, and as it enters
constexpr double stagger = 0.13;                         // of an icon's time

} // namespace

void IconPercentageSeriesTavro::resize()
{
    BaseSingleSeries::resize();
    if (!isValidSize() || !hasValidItems())
        return;
    const IconGrid grid = ChartsUtil::findFixedRowAndColumn(rectViewDimensions, std::min(_voData->totalIconCount, mostIcons));
    _voData->voStyles->iconColumn = grid.column;
    _voData->voStyles->iconRows = grid.row;
    // The loop runs over a copy of the list, so a change to arrItems while an item is being placed
    // can't upset it.
    for (const Ref<BaseSeriesItem>& item : QList(arrItems)) {
        item->setVoData(_voData);
        as<IconPercentageSeriesItemTavro>(item)->grid = grid;
        item->place(rectViewDimensions, Force::Yes);
    }
    resizeComplete();
}

void IconPercentageSeriesItemTavro::createChildren()
{
    BaseSeriesItem::createChildren();
    _full = spChartItem->addChild(make<IconCells>(drawnReport()));
    _faded = addChildAt(make<IconCells>(drawnReport()), 0);
    _faded->setAcceptsPointer(false);
    _faded->setChildrenAcceptPointer(false);
}

void IconPercentageSeriesItemTavro::drawChartItem()
{
    const ArtworkFile icon { .name = _changedIcon.isEmpty() ? _voData->chartPlaceholder : _changedIcon };
    const IconLook look { .file = icon, .color = _color, .pad = 0.1, .singleIconType = true, .forceDraw = true };
    // An invalid value gives no cells, and neither does a grid without columns, by which placeOf()
    // would otherwise divide. With 250 icons asked for, the count is 100; a percentage of 42 then
    // makes 42 full and 58 faded.
    const int count = isValidValue() && grid.column > 0 ? std::min(_voData->totalIconCount, mostIcons) : 0;
    const int full = std::min(fullCount(), count);
    _full->show(look, full, QSizeF(grid.size, grid.size));
    _faded->show(look, count - full, QSizeF(grid.size, grid.size));
    _fadedAlpha = restingAlpha;
    showEntrance();
}

// Cells run row by row from the top left, and the block is centred by whole pixels, never with a
// negative margin. With a width of 105 and ten columns of 10, the margin is 2, so index 23 lies at
// x = 32, in the third row.
QPointF IconPercentageSeriesItemTavro::placeOf(int index) const
{
    const auto margin = [this](double room, int cells) { return std::max(std::trunc((room - grid.size * cells) / 2), 0.0); };
    return { margin(width(), grid.column) + grid.size * (index % grid.column), margin(height(), grid.row) + grid.size * (index / grid.column) };
}

// --- Entrance: all icons dim in, then the full ones grow in turn.

void IconPercentageSeriesItemTavro::prepareEntrance()
{
    _fadedAlpha = dimmedAlpha;
    _counter.prepareManager(*this);
    rewindClock();
}

double IconPercentageSeriesItemTavro::fillStart(int index) const
{
    return dimStart() + 0.05 * numMaxTweenDuration() + index * stagger * _clock.duration;
}

// Ends when the last full icon has grown; with none full, it ends once the dimming is over.
double IconPercentageSeriesItemTavro::entranceLength() const
{
    return _full->count() > 0 ? fillStart(_full->count() - 1) + _clock.duration : fillStart(0);
}

void IconPercentageSeriesItemTavro::showEntrance()
{
    const double dimmed = _fadedAlpha * _clock.partOf(dimStart(), fillStart(0) - dimStart(), _clock.ease);
    for (int index = 0; index < _full->count(); ++index) {
        const double part = _clock.partOf(fillStart(index), _clock.duration, _clock.ease);
        // Until its turn comes, a full icon has the same alpha and scale as a faded one, so
        // nothing jumps when it starts to grow.
        _full->setCell(index, placeOf(index), std::lerp(dimmed, 1, part), std::lerp(fadedScale, 1, part));
    }
    for (int index = 0; index < _faded->count(); ++index)
        _faded->setCell(index, placeOf(_full->count() + index), dimmed, fadedScale);
    _counter.show(_clock.partOf(fillStart(0), entranceLength() - fillStart(0), ease::quadOut));
}

// --- Edits

void IconPercentageSeriesItemTavro::updateValueFormat()
{
    BaseSeriesItem::updateValueFormat();
    if (!textValue || !_voData)
        return;
    updateValueDisplay();
    textValue->setText(
        textValue->prefix + NumberFormatHelper::format(_voData->percentageOf(_numValue)) + _voData->percentageSuffix + textValue->suffix);
    textValue->recolor(_color);
}

void IconPercentageSeriesItemTavro::changePlaceholderIcon(const QString& path)
{
    storeRowGraphic(*_voData, _indexSeries, STR_ICON, _changedIcon = path);
    // drawChartItem() prefers _changedIcon to the chart's placeholder, so the new icon reaches the
    // full and the faded cells alike.
    drawChartItem();
}

void IconPercentageSeriesItemTavro::changePlaceholderImage(const PlaceholderDescription& picture)
{
    storeRowGraphic(*_voData, _indexSeries, STR_IMAGE, picture.name);
}

} // namespace rillex::charts

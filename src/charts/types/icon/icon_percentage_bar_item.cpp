/*
 * Draws one column or bar as two sets of the same icons in the same places, a faded ground and a
 * coloured set in front. The value decides how much of the coloured set its clip lets through, not
 * how many icons it has, so the last one can be coloured in part. Count and cell size come from
 * the chart's data, where the series must have put them before the item draws. The entrance moves
 * the ground icons, then widens the clip.
 */
#include "charts/types/icon/icon_percentage_bar_chart.h"

namespace rillex::charts {

namespace {

constexpr double iconShare = 0.9; // of its cell
constexpr double groundAlpha = 0.35;
constexpr int dropDistance = 5;

} // namespace

template <Qt::Orientation axis>
void IconPercentageBarItem<axis>::createChildren()
{
    BandItem<axis>::createChildren();
    _cells = this->spChartItem->addChild(make<IconCells>(this->drawnReport()));
    // The ground gets an empty callback: only the coloured set reports that it is drawn, and
    // drawsLater() asks only that one.
    _bgCells = this->addChildAt(make<IconCells>(Callback<>()), 0);
    _bgCells->setAcceptsPointer(false);
    _bgCells->setChildrenAcceptPointer(false);
}

// A column that is narrower than the item stands in its middle, as its value and its name do.
template <Qt::Orientation axis>
QPointF IconPercentageBarItem<axis>::placeOf(int index) const
{
    if (axis == Qt::Horizontal)
        return { _cellSize.width() * index, 0 };
    // Index 0 is the lowest: in a height of 200 with cells of 20 it lies at y = 180, and index 9
    // at 0.
    return { std::max(std::trunc((this->width() - _cellSize.width()) / 2), 0.0), this->height() - _cellSize.height() * (index + 1) };
}

template <Qt::Orientation axis>
void IconPercentageBarItem<axis>::drawChartItem()
{
    if (!this->_voData)
        return;
    const BarIconSizing& sizing = this->_voData->objBarIcon;
    const ArtworkFile icon { .name = this->_voData->chartPlaceholder };
    const int count = this->isValidValue() ? sizing.count : 0;
    _cellSize = { sizing.iconW, sizing.iconH };
    _bgCells->show({ .index = PlaceholderIndex::Outer, .file = icon, .color = this->_voThemes->gridColor }, count, _cellSize * iconShare);
    _cells->show({ .file = icon, .color = this->_color }, count, _cellSize * iconShare);
    // The coloured icons are placed once here, as the entrance changes only their clip.
    for (int index = 0; index < _cells->count(); ++index)
        _cells->setCell(index, placeOf(index), 1);
    showEntrance();
}

// The faded icons drop into place, half a step apart; then the colour runs over them.
template <Qt::Orientation axis>
void IconPercentageBarItem<axis>::showEntrance()
{
    static const Ease revealing = ease::named(u"Sine.easeOut"_s);
    const EntranceClock& clock = this->_clock;
    const double step = clock.duration / std::max(_bgCells->count(), 1);
    const QPointF drop = axis == Qt::Vertical ? QPointF(0, -dropDistance) : QPointF(-dropDistance, 0);
    for (int index = 0; index < _bgCells->count(); ++index) {
        // With ten icons and a duration of 1, a step is 0.1: the last icon starts 0.4 after the
        // delay and lands at 0.5, just when revealStart() lets the colour begin.
        const double part = clock.partOf(clock.delay + (index - 1) * step / 2, step, ease::quadOut);
        _bgCells->setCell(index, placeOf(index) + drop * (1 - part), groundAlpha * part);
    }

    const double part = clock.partOf(revealStart(), 2 * this->numMaxTweenDuration(), revealing);
    const double length = std::trunc(part * (axis == Qt::Vertical ? this->shapeArea().height() : this->shapeArea().width()));
    // A column's clip keeps its bottom edge and grows upwards. It is set on spChartItem, which
    // doesn't hold the ground icons, so these stay whole.
    this->spChartItem->setClipRect(
        axis == Qt::Vertical ? QRectF(placeOf(0).x(), this->height() - length, _cellSize.width(), length) : QRectF(0, 0, length, _cellSize.height()));
}

template class IconPercentageBarItem<Qt::Vertical>;
template class IconPercentageBarItem<Qt::Horizontal>;

} // namespace rillex::charts

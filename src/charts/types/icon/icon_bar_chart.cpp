/*
 * Builds a column or bar from ranks of icons. drawChartItem() finds the number of ranks from the
 * length of the shape, fills the cells and clips them to the shape; showEntrance() then puts the
 * cells where they belong at the clock's current time. A new icon or picture goes into the chart
 * data first, since look() reads it from there at the next draw.
 */
#include "charts/types/icon/icon_bar_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int slideDistance = 20;

} // namespace

template <Qt::Orientation axis>
void IconBarItem<axis>::createChildren()
{
    BandItem<axis>::createChildren();
    _cells = this->spChartItem->addChild(make<IconCells>(this->drawnReport()));
}

template <Qt::Orientation axis>
IconLook IconBarItem<axis>::look() const
{
    const VOChartData& data = *this->_voData;
    const int row = this->_indexSeries;
    return { .index = row,
        .type = data.seriesPlaceholdersType.value(row),
        .file = { .name = data.seriesPlaceholders.value(row) },
        .color = this->_color,
        .pad = 0.01,
        .allowList = { u"Icon"_s, u"Image"_s },
        .forceDraw = true,
        .imageClip = data.seriesPlaceholdersImageClip.value(row),
        .imageScaleType = data.seriesPlaceholdersScaleIndex.value(row, -1) };
}

template <Qt::Orientation axis>
void IconBarItem<axis>::drawChartItem()
{
    if (!this->_voData)
        return;
    const QRectF shape = this->shapeArea();
    const double size = this->_voData->objBarIcon.iconSize;
    // At least 1, as showEntrance() divides by it.
    iconSet = std::max(this->_voData->objBarIcon.iconSet, 1);
    // A shape 130 long with icons of 40 takes ceil(3.25) = 4 ranks, and the clip leaves 10 of the
    // last.
    _ranks = this->isValidValue() && size > 0 ? toInteger(std::ceil((axis == Qt::Vertical ? shape.height() : shape.width()) / size)) : 0;
    this->spChartItem->setClipRect(shape);
    _cells->show(look(), _ranks * iconSet, { size, size });
    showEntrance();
}

// The first rank begins one step before the item's time.
template <Qt::Orientation axis>
void IconBarItem<axis>::showEntrance()
{
    static const Ease sliding = ease::named(u"Sine.easeOut"_s);
    for (int index = 0; index < _cells->count(); ++index) {
        const int rank = index / iconSet;
        const double size = _cells->cell(index).width();
        const double part = this->_clock.partOf(this->_clock.delay + (rank - 1) * rankSeconds(), rankSeconds(), sliding);
        // Size 40, index 5 and two icons in a rank give rank 2: 80 along and 40 across. A cell
        // starts slideDistance closer to the base and arrives as part reaches 1.
        const double along = rank * size - slideDistance * (1 - part), across = index % iconSet * size;
        _cells->setCell(index, axis == Qt::Vertical ? QPointF(across, this->height() - size - along) : QPointF(along, across), part);
    }
}

template <Qt::Orientation axis>
void IconBarItem<axis>::changePlaceholderIcon(const QString& path)
{
    storeRowGraphic(*this->_voData, this->_indexSeries, STR_ICON, path);
    BandItem<axis>::changePlaceholderIcon(path);
    drawChartItem();
}

template <Qt::Orientation axis>
void IconBarItem<axis>::changePlaceholderImage(const PlaceholderDescription& picture)
{
    storeRowGraphic(*this->_voData, this->_indexSeries, STR_IMAGE, picture.name);
    BandItem<axis>::changePlaceholderImage(picture);
    drawChartItem();
}

// The template's member functions are defined in this file, so both axes must be instantiated here
// for other files to link.
template class IconBarItem<Qt::Vertical>;
template class IconBarItem<Qt::Horizontal>;

} // namespace rillex::charts

/*
 * Keeps a number of placeholders in step with one common look. show() asks for the artwork, takes
 * the new look over only once it can be shown, adjusts the number of cells and fills those that
 * need it; setCell() places them one by one. The join reports to the owner when the last cell has
 * been updated. storeRowGraphic() stands apart and only writes to the chart data.
 */
#include "charts/types/picture/icon_cells.h"

#include "charts/model/xml_constants.h"
#include "charts/view/core/base_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

void IconCells::show(const IconLook& look, int count, QSizeF cell)
{
    auto* chart = ancestor<BaseChart>();
    if (!chart || !chart->voData())
        return;
    const bool isPicture = look.type == STR_IMAGE;
    // A picture needs no file from the source, so it gets an empty result at once and never counts
    // as waiting.
    const std::optional<Xml> artwork = isPicture ? Xml() : ArtworkSource::of(*chart).artwork(look.file, look.color);
    _awaitsFile = !artwork;
    // Empty artwork doesn't make a new look, so the cells keep their old one.
    const bool isNew = look != _look && (isPicture || artwork.value_or(Xml()));
    if (isNew) {
        // A cell gets its type only when it is built, so cells of the other type can't be used
        // again.
        if (look.type != _look.type)
            keepCells(0);
        _look = look;
        _artwork = *artwork;
    }

    count = _artwork || _look.type == STR_IMAGE ? std::max(count, 0) : 0;
    keepCells(count);
    // A new look fills all cells, otherwise only the added ones: going from 2 to 5 fills those at
    // 2, 3 and 4.
    const int kept = isNew ? 0 : this->count();
    while (_cells.size() < count)
        _cells.append(addCell(*chart->voData()));
    for (PlaceHolder* each : std::as_const(_cells))
        each->setSize(cell.width(), cell.height());
    // This also covers a count of 0, so there is a last cell below.
    if (kept == count)
        return;

    // All of them are drawn in one frame, so the last speaks for the others.
    _drawing.begin(_drawn);
    // Listening starts before the filling, so an update that comes at once isn't missed.
    _cells.last()->addEventListener(PlaceHolder::UPDATED, _drawing.part<Event&>());
    _drawing.close();
    for (int index = kept; index < count; ++index)
        fill(*_cells[index]);
}

Ref<PlaceHolder> IconCells::addCell(VOChartData& data)
{
    const auto cell = make<PlaceHolder>();
    cell->setAllowList(_look.allowList);
    cell->setHasFrame(data.voProperties.hasPlaceholderFrame);
    cell->setVoData(&data);
    addInitiated(cell)->setType(_look.type == STR_IMAGE ? STR_IMAGE : STR_ICON);
    cell->setPadPercentage(_look.pad);
    cell->setSingleIconType(_look.singleIconType);
    cell->setForceDraw(_look.forceDraw);
    cell->setImageClip(_look.imageClip);
    cell->setImageScaleType(_look.imageScaleType);
    return cell;
}

void IconCells::fill(PlaceHolder& cell)
{
    cell.updateDisplay(_look.index, _artwork ? PlaceholderData(_artwork) : PlaceholderData(), _look.file.name, _look.color.value_or(0));
}

void IconCells::keepCells(int count)
{
    // Cells go from the end, so the others keep their index.
    while (_cells.size() > count) {
        _drawing.cancel(); // the last would never report
        Ref<PlaceHolder> last = _cells.takeLast();
        dispose(last);
    }
}

void IconCells::setCell(int index, QPointF place, double alpha, double scale) const
{
    PlaceHolder& shown = cell(index);
    // Half of the lost size goes to each side: at a width of 40 and a scale of 0.5 the cell moves
    // 10 to the right.
    shown.move(place.x() + shown.width() * (1 - scale) / 2, place.y() + shown.height() * (1 - scale) / 2);
    shown.setScale(scale);
    shown.setAlpha(alpha);
}

void IconCells::removeAllItems()
{
    keepCells(0);
    CustomSprite::removeAllItems();
}

void storeRowGraphic(VOChartData& data, int row, const QString& type, const QString& path)
{
    if (row < 0 || row >= data.seriesPlaceholders.size())
        return;
    data.seriesPlaceholders[row] = path;
    data.seriesPlaceholdersType[row] = type;
    // A row without an element in the data changes only the two lists.
    if (Xml element = data.dataProvider().elements().value(row)) {
        element.setAttribute(XMLConstants::attrGraphicType, type);
        element.setAttribute(XMLConstants::attrIcon, path);
    }
}

} // namespace rillex::charts

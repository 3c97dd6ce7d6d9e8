/*
 * Draws vector artwork that either grows from the foot of its cell or fills up in place. The
 * growing item fetches its artwork while drawing and expresses its size as a position from 0 up.
 * The filling item leaves drawing and level to its icon, and its series works out how large the
 * squares can be beside their texts.
 */
#include "charts/types/comparison/shape_comparison_chart.h"

namespace rillex::charts {

// --- A shape that grows

void ShapesComparisonSeriesItemTavro::createChildren()
{
    ComparisonItem::createChildren();
    spChartItem->addChild(fxgShape);
}

void ShapesComparisonSeriesItemTavro::drawChartItem()
{
    // Asked for only until it is there. Without a result the item reports through drawsLater()
    // that it is waiting, and the next draw asks again.
    if (!xmlFXG && _numValue > 0 && chart()) {
        const auto artwork = ArtworkSource::of(*chart()).artwork({ ArtworkFile::Kind::Asset, _assetName }, _color);
        _awaitsFile = !artwork;
        xmlFXG = artwork.value_or(Xml());
        if (xmlFXG)
            fxgShape->setData(xmlFXG);
    }
    fxgShape->updateDisplayItems(width(), height());
    showAtOnce(*fxgShape);
    setNumAnimationPosition(fullScale());
}

void ShapesComparisonSeriesItemTavro::setNumAnimationPosition(double scale)
{
    _numAnimationPosition = scale;
    fxgShape->setScale(scale);
    // Keeps the foot in place and the shape centred: at 100 by 100 and a scale of 0.4 it moves to
    // 30, 60.
    fxgShape->move(width() * (1 - scale) / 2, height() * (1 - scale));
}

void ShapesComparisonSeriesItemTavro::resizeLayout()
{
    QRectF shape = rectViewDimensions;
    // The upper edge stays at least one pixel above the item's height, also for a value of 0.
    shape.setTop(std::min(std::trunc(height() - height() * fullScale()), height() - 1));
    alignElements(shape);
}

// --- An object that fills

static constexpr double shareOfValue = 0.1; // of the height

void FillObjectMultipleComparisonSeriesTavro::setAssetBasedSize()
{
    intItemH = toInteger(height());
    const int textHeight = std::max(intLabelH, toInteger(shareOfValue * intItemH)) + intPad; // above as below, since the object is centred
    // At a height of 200, with a label of 15 and a pad of 10, the text takes 20 + 10 on both
    // sides, which leaves 140. A width of 180 would allow 170, so the square gets 140.
    intItemW = std::clamp(toInteger(width() - intPad), 0, std::max(intItemH - 2 * textHeight, 0));
}

void FillObjectMultipleComparisonSeriesTavro::placeItems()
{
    calculateChartItemValuesFontSize(intItemW, toInteger(shareOfValue * intItemH), ChartConstants::smallestReadable, 32);
    SquareCellSeries::placeItems();
}

void FillObjectMultipleComparisonSeriesItemTavro::createChildren()
{
    ComparisonItem::createChildren();
    _icon.create(*this, *spChartItem, drawnReport());
}

void FillObjectMultipleComparisonSeriesItemTavro::updateDrawArea()
{
    ComparisonItem::updateDrawArea();
    const double side = std::min(width(), height());
    // The largest centred square: 100 by 200 gives a side of 100 at 0, 50.
    rectViewDimensions = { std::trunc((width() - side) / 2), std::trunc((height() - side) / 2), side, side };
}

void FillObjectMultipleComparisonSeriesItemTavro::drawChartItem()
{
    // An icon set by changePlaceholderIcon() takes the place of the asset.
    const ArtworkFile file = _changedIcon.isEmpty() ? ArtworkFile { ArtworkFile::Kind::Asset, _assetName } : ArtworkFile { .name = _changedIcon };
    _icon.show(file, _color, isValidValue() ? rectViewDimensions : QRectF());
    showEntrance();
}

void FillObjectMultipleComparisonSeriesItemTavro::changePlaceholderIcon(const QString& path)
{
    _changedIcon = path;
    drawChartItem();
}

} // namespace rillex::charts

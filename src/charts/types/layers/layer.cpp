/*
 * Lays out a chart of stacked layers, one for each row, with their values and callouts. The series
 * fits the values' font, then gives each layer its data, its totals and last its place, from which
 * the layer's outline is drawn. Only when all are placed does it look for values too cramped for
 * their layer and offer them spots beside the silhouette.
 */
#include "charts/types/layers/layer.h"

#include "charts/families/anchored_callout.h"
#include "charts/types/own_entrance.h"
#include "charts/types/shapes/painting.h"

namespace rillex::charts {

void Layer::takePlace(const LayerPlace& wanted)
{
    // Outlines are computed from _place, so it must be current before the item takes its new box.
    _place = wanted;
    place(wanted.box, Force::Yes);
}

void Layer::drawChartItem()
{
    // With an outer line, neighbours are set apart by a gap of 2; without one they touch. An
    // invalid value gets an empty path.
    showShape(*spChartItem, isValidValue() ? outline(blnOuterLine ? 2 : 0) : QPainterPath(), { _color, blnOuterLine ? lineWidth : 0 });
}

QRect Layer::valueBox() const
{
    const QSize size = valueSize();
    return { QPoint(toInteger((width() - size.width()) / 2), toInteger((height() - size.height()) / 2)), size };
}

// A size that the user has fixed may be larger than the one that was fitted.
QSize Layer::valueSize() const
{
    // A fitted room of 40 by 30 and a text of 50 by 12 with a padding of 4 give 58 by 30: each
    // side takes the larger.
    return QSize(intItemValueW, intItemValueH).expandedTo({ textValue->textWidth() + 2 * intPad2, textValue->textHeight() + 2 * intPad2 });
}

void Layer::resizeValueLabel()
{
    BaseSeriesItem::resizeValueLabel();
    if (!textValue || !_boolValueInset)
        return;
    textValue->setShowsAtRest(_numValue > 0); // however thin it is
    textValue->place(valueBox());
    giveValueHighlightGround(*this);
}

Lead Layer::leadBy(KindIn where) const
{
    // Without data the item leads its own entrance.
    const bool isOwn = !_voData || (where == KindIn::Entry ? entryAsksForOwnEntrance(*_voData) : asksForOwnEntrance(*_voData));
    return isOwn ? Lead::Item : Lead::ManagerOnDrawing;
}

Sprite* Layer::chartHighlightGraphics(const QImage& pattern)
{
    return drawStripes(isValidValue() ? outline(0) : QPainterPath(), pattern, Stripes::AlsoOnOutline);
}

QSize Layer::getCalloutSize() const
{
    return calloutRoomOf(*this);
}

CalloutPlace Layer::getHighlightCalloutPosition(int calloutWidth, int calloutHeight) const
{
    if (textValue) // the edge of the layer may be closer to its neighbour's
        return calloutPlaceAt(*this, textValue->boundsIn(this), { calloutWidth, calloutHeight });
    return calloutPlaceAt(*this, { spChartItem->x() + spChartItem->width() / 2, spChartItem->y() }, { calloutWidth, calloutHeight });
}

void LayerSeries::resize()
{
    BaseSingleSeries::resize();
    if (!isValidSize() || !hasValidItems())
        return;
    calculateChartItemValuesFontSize(valueRoom().width(), valueRoom().height());
    // Places and items are matched by order. If a place has no layer, the method ends there,
    // before the tagging too.
    for (int row = 0; const LayerPlace& wanted : places()) {
        const Ref<Layer> layer = as<Layer>(arrItems.value(row++).get());
        if (!layer)
            return;
        layer->setVoData(_voData);
        layer->setTotalMaxSeriesValues(_numMaxSeriesValue, _numTotalSeriesValue);
        layer->takePlace(wanted);
    }
    if (layout().valueInset)
        tagValuesOfThinShapes(*this, [this](const CrampedValue& value) { return spotsBeside(value); });
}

Spots LayerSeries::spotsBeside(const CrampedValue& value) const
{
    constexpr int gap = 6, reach = 24;
    const QPainterPath outline = silhouette();
    const QRectF room = roomForTags();
    Spots spots;
    for (const QRectF& level : spotsAround(value.text, { 0, value.text.height() / 4 }, { 0, reach })) {
        // The silhouette is cut to the strip at the spot's height, so the spot keeps its distance
        // from the edge there and not from the widest part. If the strip spans 100 to 300, a text
        // 40 wide may stand at 306 on the right or, as second choice, at 54 on the left.
        QPainterPath band;
        band.addRect(0, level.top(), width(), level.height());
        const QRectF shapes = (outline & band).boundingRect();
        for (const double x : { shapes.right() + gap, shapes.left() - gap - level.width() }) {
            const QRectF spot(QPointF(x, level.top()), level.size());
            // Levels that miss the silhouette and spots that leave the room are dropped, so the
            // answer can be empty.
            if (!shapes.isEmpty() && room.contains(spot))
                spots.append(spot);
        }
    }
    return spots;
}

// Each row counts as equally high here, whatever its value: 400 by 300 with five rows gives a
// width of 120 and a height of at most 48.
QSize LayerSeries::valueRoom() const
{
    return { toInteger(0.3 * width()), std::min(ChartConstants::intDefaultItemValueLabelH, toInteger(0.8 * height() / seriesItemsCount())) };
}

} // namespace rillex::charts

/*
 * Draws a filled band through the centres of a group of elements and closes it along one edge of
 * the area that the picture leaves free. The centres are read from the elements as they stand, so
 * the layout must have placed and scaled them first. Bands that run down are computed with x and y
 * swapped and turned back at the end, so bandThrough() knows one direction.
 */
#include "diagrams/elements/custom_shape.h"

#include "diagrams/data/items.h"
#include "diagrams/theme/theme_colors.h"

namespace rillex::diagrams {

// The band of a diagram that runs across. Its ends carry the step between the first two middles on to the edges.
static QList<QPointF> bandThrough(const QList<QPointF>& middles, const QRectF& area, bool isDiagonal, bool closesFar)
{
    // A lone middle gives a step of zero and so a level band; the list must not be empty. With
    // middles (10, 20) and (30, 40) and a left edge of 0 the slope is 1: a diagonal band starts at
    // y = 10, on the same line, another one at y = 30, bent back as in a zigzag.
    const QPointF step = middles.value(1, middles.first()) - middles.first();
    const double slope = step.x() == 0 ? 0 : step.y() / step.x();
    const double offset = (middles.first().x() - area.left()) * (isDiagonal ? -slope : slope);
    const double edge = closesFar ? area.bottom() : area.top();
    return QList<QPointF> { { area.left(), middles.first().y() + offset } } + middles
        + QList<QPointF> { { area.right(), middles.last().y() - offset }, { area.right(), edge }, { area.left(), edge } };
}

void CustomShape::drawCustomShape(
    const Xml& metadata, const ElementMap& elements, const QString& alignment, const std::optional<PictureBand>& picture)
{
    graphics().clear();
    const QPolygonF middles = memberCentres(metadata, elements);
    if (middles.isEmpty())
        return;

    // One that runs down is the same with x and y swapped.
    const bool isAcross = runsAcross(diagramSubType);
    // Swapping is its own inverse, so the one transform leads there and back.
    const QTransform swap = isAcross ? QTransform() : QTransform(0, 1, 1, 0, 0, 0);
    const bool isDiagonal = diagramSubType == STR_DIAGONAL_BOTTOM_TO_TOP || diagramSubType == STR_DIAGONAL_TOP_TO_BOTTOM;
    const bool closesFar = alignment == (isAcross ? STR_BOTTOM : STR_RIGHT);
    QPainterPath band;
    band.addPolygon(swap.map(QPolygonF(bandThrough(swap.map(middles), swap.mapRect(areaBeside(picture)), isDiagonal, closesFar))));
    band.closeSubpath();

    const quint32 color = ThemeLists::items.color(xmlDiagramTheme, colorNumberOf(data().attribute(PROP_COLOR)));
    graphics().setLine(2, color);
    graphics().beginFill(color);
    graphics().addPath(band);
    graphics().endFill();
}

QList<QPointF> CustomShape::memberCentres(const Xml& metadata, const ElementMap& elements) const
{
    QList<QPointF> middles;
    for (const Xml& item : thoseWith(metadata.elements(), PROP_NODE_ITEM_ID, data().attribute(PROP_NODE_ITEM_ID))) {
        const QString itemType = item.attribute(PROP_TYPE);
        if (itemType == STR_SWF || itemType == PROP_CUSTOM_SHAPE || isCustomImage(item) || !item.attribute(PROP_ADDITIONAL_HOLDER).isEmpty())
            continue;
        // width() leaves the scale out, so it is multiplied in to find the centre as shown.
        if (const Control* element = elements.value(elementKeyOf(item)))
            middles.append({ element->x() + element->width() * element->scaleX() / 2, element->y() + element->height() * element->scaleY() / 2 });
    }
    if (isDiagramReverse)
        std::reverse(middles.begin(), middles.end());
    return middles;
}

QRectF CustomShape::areaBeside(const std::optional<PictureBand>& picture) const
{
    const QRectF area(0, 0, width(), height());
    if (!picture)
        return area;
    const double across = picture->size.width() + picture->gap;
    const double down = picture->size.height() + picture->gap;
    if (picture->placement == STR_RIGHT)
        return area.adjusted(0, 0, -across, 0);
    if (picture->placement == STR_BOTTOM)
        return area.adjusted(0, 0, 0, -down);
    // Other placements fall to the side that suits the run: the top for a band across, the left
    // for one that runs down.
    const bool isLeft = runsAcross(diagramSubType) ? picture->placement == STR_LEFT : picture->placement != STR_TOP;
    return isLeft ? area.adjusted(across, 0, 0, 0) : area.adjusted(0, down, 0, 0);
}

} // namespace rillex::diagrams

/*
 * Covers an item's shape with a highlight, either the pattern image or the item's plain colour,
 * and clips it to the outline with a mask sprite. Mask and overlay are reused and redrawn on each
 * call.
 */
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

Sprite* BaseSeriesItem::drawStripes(const QPainterPath& outline, const QImage& pattern, Stripes stripes)
{
    // The qualified name keeps the call in this class even where a subclass overrides the method.
    Sprite* overlay = BaseSeriesItem::chartHighlightGraphics(pattern);
    if (!overlay || !_voThemes)
        return overlay;
    if (!spHighlightMask)
        spHighlightMask = addChild(make<Sprite>());
    spHighlightMask->graphics().redraw([&](Graphics& mask) {
        mask.beginFill(0xffffff);
        mask.addPath(outline);
        mask.endFill();
    });

    const bool isSolid = blnOuterLine && stripes == Stripes::SolidOnOutline;
    // The outline may reach beyond the item's own size, so both areas are joined; the mask cuts
    // off the surplus.
    const QRectF area = QRectF(0, 0, width(), height()) | outline.boundingRect();
    overlay->graphics().redraw([&](Graphics& graphics) {
        graphics.beginFill(isSolid ? Paint(SolidPaint { _color }) : ImagePaint { .image = pattern, .smooth = true });
        graphics.drawRect(area.x(), area.y(), area.width(), area.height());
        graphics.endFill();
    });
    overlay->setMask(spHighlightMask);
    overlay->setColorTransform(ColorTransform::solid(_voThemes->voHighlight.highlightItemColor));
    setChildIndex(overlay, childIndex(spChartItem) + 1);
    return overlay;
}

} // namespace rillex::charts

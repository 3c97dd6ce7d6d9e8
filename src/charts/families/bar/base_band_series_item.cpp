/*
 * Carries the state and drawing that columns and bars have in common. An entrance calls
 * setNumAnimationPosition() for each step, which moves the value's end and redraws through the
 * type's drawChartItem(). The draw helpers take their rectangle from shapeArea(), so the same code
 * serves the entrance and the state at rest. A limit cut works through a mask that leaves a gap
 * between two pieces of the item.
 */
#include "charts/families/bar/base_band_series_item.h"

#include "charts/animation/animation_manager.h"

namespace rillex::charts {

void BaseBandSeriesItem::hideItem()
{
    BaseSeriesItem::hideItem();
    AnimationManager::hide(*this);
}

void BaseBandSeriesItem::playAnimation()
{
    // The local reference keeps the manager alive during the call, even if the item drops its own
    // meanwhile.
    if (const Ref<ItemAnimation> manager = _animationManager)
        manager->playAnimation();
}

void BaseBandSeriesItem::animationComplete()
{
    // May be reached several times while parts of the entrance are still running; only a call that
    // finds them all completed goes on to the base class.
    if (!_animationManager || _animationManager->allAnimationProgressCompleted())
        BaseSeriesItem::animationComplete();
}

void BaseBandSeriesItem::setNumAnimationPosition(double position)
{
    _numAnimationPosition = position;
    // Drawing works with the whole-number position; the fraction is kept beside it.
    intSeriesItemPosition = toInteger(position);
    drawChartItem();
}

void BaseBandSeriesItem::drawLimitCut()
{
    BaseSeriesItem::drawLimitCut();
    setLimitSpaceSize(intMaxLimitCutSpace);
}

// Rectangles in one fill would cancel where they overlap.
void BaseBandSeriesItem::setLimitSpaceSize(double size)
{
    BaseSeriesItem::setLimitSpaceSize(size);
    if (!spLimitMask)
        return;
    const auto [first, second] = piecesAroundBreak(_limitSpaceSize);
    Graphics& mask = spLimitMask->graphics();
    mask.clear();
    // The placeholder and the value text are added to the mask because it would otherwise hide
    // whatever of them lies in the gap or outside the pieces.
    for (const QRectF& shown :
        { first, second, _placeholder ? _placeholder->rectBounds() : QRectF(), textValue ? textValue->rectBounds() : QRectF() }) {
        if (shown.isEmpty())
            continue;
        mask.beginFill(0);
        mask.drawRect(shown.x(), shown.y(), shown.width(), shown.height());
        mask.endFill();
    }
}

Sprite* BaseBandSeriesItem::chartHighlightGraphics(const QImage& pattern)
{
    return drawStripes(shapeOutline(), pattern);
}

QPainterPath BaseBandSeriesItem::shapeOutline() const
{
    QPainterPath outline;
    outline.addRect(shapeArea());
    return outline;
}

double BaseBandSeriesItem::shapeAlpha() const
{
    return !_voData ? 1 : _voData->isCombinationChart ? 0.75 : _voData->hasCombinationChart ? 0.5 : 1;
}

void BaseBandSeriesItem::beginShapeFill(Graphics& graphics, double alpha) const
{
    // With an outline the fill is fully transparent and the given alpha has no effect; it is still
    // begun, so callers can end it in either case.
    if (blnOuterLine)
        graphics.setLine({ .width = 3, .paint = SolidPaint { _color }, .pixelSnapping = true });
    graphics.beginFill(_color, blnOuterLine ? 0 : alpha);
}

// A line around a shape of no extent would show before the entrance.
void BaseBandSeriesItem::drawPlainShape(double alpha)
{
    if (!spChartItem)
        return;
    Graphics& graphics = spChartItem->graphics();
    // Cleared before the checks, so that an item which no longer has a valid value loses its old
    // shape.
    graphics.clear();
    const QRectF shape = shapeArea().normalized();
    // While the entrance plays, the current extent decides; at rest it is the position, so a valid
    // value may still draw a shape of no extent.
    if (!isValidValue() || (boolAnimationPlaying ? shape.isEmpty() : !isValidSeriesItemPosition()))
        return;
    beginShapeFill(graphics, alpha);
    graphics.drawRect(shape.x(), shape.y(), shape.width(), shape.height());
    graphics.endFill();
}

void BaseBandSeriesItem::drawSolidShape()
{
    if (!spChartItem)
        return;
    Graphics& graphics = spChartItem->graphics();
    graphics.clear();
    if (const QRectF shape = shapeArea().normalized(); isValidSize() && !shape.isEmpty()) {
        graphics.beginFill(_color);
        graphics.drawRect(shape.x(), shape.y(), shape.width(), shape.height());
        graphics.endFill();
    }
}

} // namespace rillex::charts

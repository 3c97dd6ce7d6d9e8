/*
 * Holds what the views share: a logical size whose changes pass through setSize() to resize(), a
 * scale factor from the chart model, and an invisible area for the pointer.
 */
#include "charts/view/controls/custom_sprite.h"

#include "charts/model/chart_model.h"

namespace rillex::charts {

CustomSprite::CustomSprite() : appScaleFactor(ChartModel::instance().appScaleFactor()) {}

void CustomSprite::initiator()
{
    appScaleFactor = ChartModel::instance().appScaleFactor();
    createChildren();
}

bool CustomSprite::setSize(double width, double height, Force force)
{
    // NaN differs even from itself, so if it were stored, each later call would count as a change
    // and lay the view out again.
    width = std::isfinite(width) ? width : 0;
    height = std::isfinite(height) ? height : 0;
    const bool changed = width != unscaledWidth || height != unscaledHeight;
    unscaledWidth = width;
    unscaledHeight = height;
    if (changed || force == Force::Yes)
        resize();
    return changed;
}

void CustomSprite::place(const QRectF& area, Force force)
{
    move(area.x(), area.y());
    setSize(area.width(), area.height(), force);
}

void CustomSprite::removeAllItems()
{
    releaseChildren(this);
    _styles.clear();
}

void CustomSprite::drawHitArea()
{
    graphics().redraw([this](Graphics& graphics) {
        if (!isValidSize())
            return;
        graphics.beginFill(0, 0);
        graphics.drawRect(0, 0, unscaledWidth, unscaledHeight);
        graphics.endFill();
    });
}

void shadowIfWhite(DisplayObject& object, quint32 color)
{
    // Another colour clears the filters, so recolouring a white object also takes its shadow away.
    object.setFilters(color == 0xffffff ? ChartModel::instance().chartFilter : QList<Filter>());
}

} // namespace rillex::charts

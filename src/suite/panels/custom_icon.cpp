/*
 * Shows one child as a button face and answers the pointer. setIcon takes its size from that
 * child, pointerPassed chooses by iconStyle between a glow filter and a repainted background, and
 * draw paints that background for pointer and layout alike. A new iconStyle or isBG shows only at
 * the next draw.
 */
#include "suite/panels/custom_icon.h"

#include "runtime/event/input_events.h"
#include "runtime/paint/drawing.h"
#include "suite/panels/jw_style_factory.h"

namespace rillex::suite {

CustomIcon::CustomIcon()
{
    setChildrenAcceptPointer(false);
    for (const QString& type : { PointerEvent::RollOver, PointerEvent::RollOut })
        addEventListener(type, { this, &CustomIcon::pointerPassed });
}

void CustomIcon::setIcon(const Ref<DisplayObject>& icon)
{
    removeChildren();
    if (!icon)
        return;
    // The size is read once, here; without a picture the icon keeps its former size.
    addChild(icon);
    setWidth(icon->width());
    setHeight(icon->height());
}

void CustomIcon::setEnabled(bool enabled)
{
    Component::setEnabled(enabled);
    setAcceptsPointer(enabled);
    setAlpha(enabled ? 1 : 0.6);
}

void CustomIcon::pointerPassed(Event& event)
{
    const bool isOver = event.type() == PointerEvent::RollOver;
    if (iconStyle == JWConstants::STR_ICON_STYLE_NONE)
        setFilters(isOver ? JWStyleFactory::getIconGlow() : QList<Filter>());
    else
        draw(isOver);
}

void CustomIcon::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    draw(false);
}

void CustomIcon::draw(bool isHighlighted)
{
    Graphics& g = graphics();
    g.clear();
    if (isBG && iconStyle != JWConstants::STR_ICON_STYLE_NONE)
        g.setLine({ .paint = SolidPaint { 0x444444 }, .pixelSnapping = true });
    // With neither background nor highlight the shape is still drawn, but at alpha 0.
    g.beginFill(isHighlighted ? JWStyleFactory::getThemeColor() : 0x2d2d2d, isBG || isHighlighted ? 1 : 0);
    if (isBG && iconStyle == JWConstants::STR_ICON_STYLE_ROUNDED)
        g.drawCircle(width() / 2, height() / 2, width() / 2);
    else
        g.drawRect(0, 0, width(), height());
    g.endFill();
}

} // namespace rillex::suite

/*
 * Traces the outlines of callouts; the caller sets line and fill beforehand. drawCallout() turns
 * the arrow position into an edge and a middle, then picks a box with a plain triangle or one
 * continuous soft outline. As y grows downward, top arrows reach below 0 and bottom arrows past
 * the height.
 */
#include "ui/popup/callout_shape.h"

#include "runtime/display/graphics.h"
#include "ui/model/arrow_positions.h"

namespace rillex::ui {

static constexpr double corner = 10;
static constexpr double halfBase = 10;
static constexpr double depth = 10;
// How far before a bend the straight lines stop, so that a curve can round it.
static constexpr double soft = 2;

void drawCallout(Graphics& g, QSizeF size, const QString& arrowPosition, double fromEnd)
{
    const bool isOnTop = ArrowPositions::isOnTop(arrowPosition);
    const double middle = ArrowPositions::middleOf(arrowPosition, size.width(), fromEnd);
    if (arrowPosition == ArrowPositions::BOTTOM_LEFT || arrowPosition == ArrowPositions::BOTTOM_RIGHT) {
        g.drawRoundRectByDiameters(0, 0, size.width(), size.height(), 4, 4);
        drawTriangle(g, size, Edge::Bottom, middle);
    } else if (isOnTop || ArrowPositions::isAtBottom(arrowPosition)) {
        drawSoftCallout(g, size, isOnTop ? Edge::Top : Edge::Bottom, middle);
    }
}

void drawSoftCallout(Graphics& g, QSizeF size, Edge edge, double middle, double inset)
{
    const double right = size.width();
    const double bottom = size.height();
    g.moveTo(corner, inset);
    // The outline runs clockwise, so this arrow goes from left to right and the bottom one from
    // right to left. With middle 100 the base spans x 88 to 112, and the tip is a curve from 98 to
    // 102 around a control point at y -10.
    if (edge == Edge::Top) {
        g.lineTo(middle - halfBase - soft, inset);
        g.curveTo(middle - halfBase, inset, middle - halfBase + soft, -soft);
        g.lineTo(middle - soft, soft - depth);
        g.curveTo(middle, -depth, middle + soft, soft - depth);
        g.lineTo(middle + halfBase - soft, -soft);
        g.curveTo(middle + halfBase, inset, middle + halfBase + soft, inset);
    }
    g.lineTo(right - corner, inset);
    g.curveTo(right, inset, right, corner);
    g.lineTo(right, bottom - corner);
    g.curveTo(right, bottom, right - corner, bottom);
    if (edge == Edge::Bottom) {
        g.lineTo(middle + halfBase + soft, bottom);
        g.curveTo(middle + halfBase, bottom, middle + halfBase - soft, bottom + soft);
        g.lineTo(middle + soft, bottom + depth - soft);
        g.curveTo(middle, bottom + depth, middle - soft, bottom + depth - soft);
        g.lineTo(middle - halfBase + soft, bottom + soft);
        g.curveTo(middle - halfBase, bottom, middle - halfBase - soft, bottom);
    }
    g.lineTo(corner, bottom);
    g.curveTo(inset, bottom, inset, bottom - corner);
    g.lineTo(inset, corner);
    g.curveTo(inset, inset, corner, inset);
}

void drawTriangle(Graphics& g, QSizeF size, Edge edge, double middle, double half, double reach)
{
    // For a box 80 high, a bottom arrow has its base at y 80 and its tip at 90 with the default
    // reach.
    const double base = edge == Edge::Top ? 0 : size.height();
    g.moveTo(middle - half, base);
    g.lineTo(middle, edge == Edge::Top ? -reach : base + reach);
    g.lineTo(middle + half, base);
}

} // namespace rillex::ui

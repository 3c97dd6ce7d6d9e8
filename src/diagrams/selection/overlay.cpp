/*
 * Keeps a dotted outline sharp at any zoom: show() puts it into a diagram, fitToPixels() undoes
 * the scale of the parent and drawBg() draws in whole pixels, again after each resize of the
 * stage.
 */
#include "diagrams/selection/overlay.h"

#include "charts/view/editing/dotted_line.h"
#include "runtime/display/stage.h"
#include "runtime/time/timer.h"

namespace rillex::diagrams {

Overlay::Overlay(double alpha) : _line(addChild(make<charts::DottedLine>(0, 0, 0, alpha)))
{
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
}

Overlay::~Overlay() = default;

void Overlay::show(Sprite& diagram, const QRectF& box, double rotation)
{
    // The parent comes first, since fitToPixels() measures by it.
    if (parent() != &diagram)
        diagram.addChild(this);
    _box = box;
    setRotation(rotation);
    setVisible(true);
    fitToPixels();
    if (stage())
        stage()->addEventListener(Event::Resize, { this, &Overlay::stageResized });
}

void Overlay::clear()
{
    _box = {};
    // Done while it still has a stage, which it loses with its parent.
    if (stage())
        stage()->removeEventListenersOf(this);
    removeFromParent();
}

// Between two pixels a line would be a blur that is twice as wide.
void Overlay::fitToPixels()
{
    // A call that was put off by stageResized() may come after clear().
    if (!parent())
        return;
    const QTransform& world = parent()->worldMatrix();
    // The lengths of the transformed unit axes, which hold for a turned parent too. At a zoom of
    // 0.5 the scale becomes 2, and a box 100 wide is drawn 50 pixels wide.
    const QSizeF pixelsPerUnit(std::hypot(world.m11(), world.m12()), std::hypot(world.m21(), world.m22()));
    if (pixelsPerUnit.isEmpty())
        return;
    const QPointF corner = parent()->fromStage(parent()->toStage(_box.topLeft()).toPoint());
    move(corner.x(), corner.y());
    setScaleX(1 / pixelsPerUnit.width());
    setScaleY(1 / pixelsPerUnit.height());
    drawBg();
}

void Overlay::drawBg()
{
    _line->w = std::round(_box.width() / scaleX());
    _line->h = std::round(_box.height() / scaleY());
    _line->drawDottedLine();
}

// The slide is zoomed by another listener, which may come later.
void Overlay::stageResized()
{
    callLater(0, { this, &Overlay::fitToPixels });
}

} // namespace rillex::diagrams

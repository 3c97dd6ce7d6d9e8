// Sprites that follow the pointer.

#include "runtime/display/pointer_input.h"
#include "runtime/display/stage.h"

namespace rillex {

void Sprite::startDrag(bool centered, const std::optional<QRectF>& bounds)
{
    // A sprite without a parent, such as the stage itself, has no coordinates to be dragged in.
    if (stage() && parent())
        stage()->pointer().drag(this, centered, bounds);
}

void Sprite::stopDrag()
{
    if (stage())
        stage()->pointer().drop(this);
}

void PointerInput::drag(Sprite* sprite, bool centered, const std::optional<QRectF>& bounds)
{
    _dragged = sprite;
    // The way from the pointer to the sprite's place, in the parent's coordinates. A sprite at 100
    // gripped at 110 gives -10, so the pointer at 150 puts it at 140.
    _grip = centered ? QPointF() : QPointF(sprite->x(), sprite->y()) - sprite->parent()->fromStage(_position);
    _dragBounds = bounds;
    pullDragged();
}

void PointerInput::drop(const Sprite* sprite)
{
    // Asking for a sprite that isn't dragged leaves another one's drag going.
    if (_dragged == sprite)
        _dragged = nullptr;
}

void PointerInput::pullDragged()
{
    const Ref<Sprite> sprite = _dragged.lock();
    if (!sprite || sprite->stage() != &_stage)
        return;
    QPointF place = sprite->parent()->fromStage(_position) + _grip;
    if (_dragBounds) {
        // The left and top edges win where the bounds are turned inside out.
        place.setX(std::max(_dragBounds->left(), std::min(place.x(), _dragBounds->right())));
        place.setY(std::max(_dragBounds->top(), std::min(place.y(), _dragBounds->bottom())));
    }
    sprite->move(place.x(), place.y());
}

} // namespace rillex

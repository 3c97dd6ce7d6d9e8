/*
 * Holds what diagram elements share: the item and its type, a box size kept apart from the drawn
 * scale, a fading highlight tint, mirroring, and requests that bubble up to the editor. Subclasses
 * name what is tinted through tintTargets(); without targets a tint changes nothing.
 */
#include "diagrams/elements/control.h"

#include "diagrams/model/words.h"

namespace rillex::diagrams {

Control::Control()
{
    Sprite::setChildrenAcceptPointer(false);
}

void Control::setData(const Xml& item)
{
    _data = item;
    _type = item.attribute(PROP_TYPE);
}

void Control::setWidth(double width)
{
    // NaN or infinity becomes 0, so that it does not spread into later arithmetic on the box.
    _width = std::isfinite(width) ? width : 0;
    setMeasuredWidth(_width);
}

void Control::setHeight(double height)
{
    _height = std::isfinite(height) ? height : 0;
    setMeasuredHeight(_height);
}

void Control::applyTint(quint32 color, double amount, Animated animated, Tint tint)
{
    constexpr int steps = 10;
    constexpr double stepMilliseconds = 80;

    _tintFade.stop();
    if (animated == Animated::No)
        return showTint(color, tint == Tint::Show ? 1 : 0);
    // Hiding from 1, a count of 3 gives 1 - 3 / 10 = 0.7, and a count of 10 gives 0, where
    // showTint() drops the tint.
    const double direction = tint == Tint::Show ? 1 : -1;
    _tintFade.start(stepMilliseconds, { this, [=, this] { showTint(color, amount + direction * _tintFade.count() / steps); } }, steps);
}

void Control::showTint(quint32 color, double amount)
{
    for (DisplayObject* target : tintTargets())
        target->setColorTransform(amount > 0 ? ColorTransform::tint(color, std::min(amount, 1.0)) : ColorTransform());
}

void Control::setFlip(DisplayObject* target, double w, double h) const
{
    if (!target)
        return;
    const bool flipX = _data.flag(PROP_FLIP_X);
    const bool flipY = _data.flag(PROP_FLIP_Y);
    // Both flips together are a half turn and leave the scales alone. A single flip negates one
    // scale; a second call would negate it back, hence resetPlace() beforehand.
    target->setRotation(flipX && flipY ? 180 : 0);
    if (flipX || flipY)
        target->move(target->x() + (flipX ? w : 0), target->y() + (flipY ? h : 0));
    else if (_data.flag(PROP_FLIP))
        target->move(w, 0);
    else
        return;
    if (!flipY)
        target->setScaleX(-target->scaleX());
    else if (!flipX)
        target->setScaleY(-target->scaleY());
}

void Control::resetPlace(DisplayObject& child)
{
    child.move(0, 0);
    child.setScale(1);
    child.setRotation(0);
}

void Control::askEditor(const QString& request)
{
    dispatch(request, Bubbles::Yes, Cancelable::Yes);
}

void Control::askEditorInsteadOf(Event& doubleClick, const QString& request)
{
    if (!editable || _data.attribute(PROP_EDITABLE) == u"false")
        return;
    doubleClick.preventDefault();
    doubleClick.stopImmediatePropagation();
    askEditor(request);
}

} // namespace rillex::diagrams

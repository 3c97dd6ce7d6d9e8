/*
 * Draws a rounded plate that is repainted in a lighter mix when the pointer enters and in its own
 * colour when it leaves, and passes clicks on to a callback.
 */
#include "viewer/controls/flat_button.h"

#include "viewer/controls/looks.h"

namespace rillex::viewer {

FlatButton::FlatButton(QSizeF size, quint32 color, const Callback<>& clicked) : _size(size)
{
    setHandCursor(true);
    // Signs and labels on the plate take no pointer, so the plate itself receives it.
    setChildrenAcceptPointer(false);
    addEventListener(PointerEvent::RollOver, { this, [this, color](Event&) { paint(colorBetween(color, looks::ink, 15)); } });
    addEventListener(PointerEvent::RollOut, { this, [this, color](Event&) { paint(color); } });
    addEventListener(PointerEvent::Click, { this, [clicked](Event&) { clicked(); } });
    paint(color);
}

void FlatButton::paint(quint32 color)
{
    graphics().clear();
    graphics().beginFill(color);
    graphics().drawRoundRect(0, 0, _size.width(), _size.height(), looks::radius - 2);
    graphics().endFill();
}

} // namespace rillex::viewer

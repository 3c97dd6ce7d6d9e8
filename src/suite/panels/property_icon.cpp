#include "suite/panels/property_icon.h"

#include "runtime/display/bitmap.h"
#include "runtime/event/input_events.h"
#include "runtime/paint/drawing.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::suite {

PropertyIcon::PropertyIcon()
{
    setChildrenAcceptPointer(false);
}

void PropertyIcon::setSource(const Source& source)
{
    removeAllItems();
    if (const auto* picture = std::get_if<QImage>(&source))
        bmpd = *picture;
    else if (const auto& item = std::get<Ref<DisplayObject>>(source); const auto* bitmap = as<Bitmap>(item.get()))
        bmpd = bitmap->image();
    else if (item)
        _item = addChild(item);
    draw(_selected);
}

void PropertyIcon::setSelected(bool selected)
{
    if (std::exchange(_selected, selected) != selected)
        draw(selected);
}

void PropertyIcon::addEvents()
{
    for (const QString& type : { PointerEvent::RollOver, PointerEvent::RollOut })
        addEventListener(type, { this, &PropertyIcon::pointerPassed });
}

void PropertyIcon::removeEvents()
{
    for (const QString& type : { PointerEvent::RollOver, PointerEvent::RollOut })
        removeEventListener(type, { this, &PropertyIcon::pointerPassed });
}

void PropertyIcon::removeAllItems()
{
    bmpd = {};
    _item = nullptr;
}

void PropertyIcon::pointerPassed(Event& event)
{
    draw(_selected || event.type() == PointerEvent::RollOver);
}

void PropertyIcon::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    draw(_selected);
}

void PropertyIcon::draw(bool isLight)
{
    Graphics& g = graphics();
    g.clear();
    if (hasBorder)
        g.setLine({ .paint = SolidPaint { 0x666666 }, .pixelSnapping = true });
    g.beginFill(isLight ? 0xcccccc : 0x333333);
    g.drawRect(0, 0, width(), height());
    g.endFill();
    g.setNoLine();

    if (DisplayObject* item = _item.get())
        item->move(roundHalfUp((width() - item->width()) / 2), roundHalfUp((height() - item->height()) / 2));
    const QSizeF room(toInteger(width() - 2 * borderSpace), toInteger(height() - 2 * borderSpace));
    if (bmpd.isNull() || room.isEmpty())
        return;
    const QSizeF own = ownSize(bmpd);
    const double scale = std::min({ 1.0, room.width() / own.width(), room.height() / own.height() });
    const QSizeF size = own * scale;
    const QPointF corner(borderSpace + (room.width() - size.width()) / 2, borderSpace + (room.height() - size.height()) / 2);
    g.beginFill(ImagePaint { .image = bmpd, .matrix = { scale, 0, 0, scale, corner.x(), corner.y() }, .repeat = false, .smooth = true });
    g.drawRect(corner.x(), corner.y(), size.width(), size.height());
    g.endFill();
}

} // namespace rillex::suite

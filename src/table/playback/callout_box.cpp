/*
 * Sizes and draws a box with a pointer, and places it by a target or in a corner. The direction
 * tells where the pointer is: "t" or "b" for its side, then "l", "c" or "r" along it. Each placing
 * clears it first, so that the box is measured without a pointer, whatever was shown before. A new
 * direction or content goes through resize(), which lays out the content and draws the box anew.
 */
#include "table/playback/callout_box.h"

namespace rillex::table {

namespace {

constexpr int pointerWidth = 40;
constexpr int pointerHeight = 20;
constexpr int leastBodyHeight = 50;

} // namespace

CalloutBox::CalloutBox(int designWidth) : _usualWidth(scaled(designWidth))
{
    unscaledWidth = _usualWidth;
}

void CalloutBox::setDirection(const QString& direction)
{
    if (std::exchange(_direction, direction) != direction)
        resize();
}

void CalloutBox::setVoStyle(const custom::VOCalloutSlideshow& style)
{
    _voStyle = style;
    contentChanged();
}

void CalloutBox::contentChanged()
{
    // Takes back the widening by standBeside(), which stays until then.
    unscaledWidth = _usualWidth;
    updateText();
    resize();
}

bool CalloutBox::pointAt(const QRectF& target, QSizeF room)
{
    setDirection({});
    const bool isBelow = target.bottom() + height() < room.height();
    // In a room 800 wide, a box of 200 over a target at 40 with a width of 50 would start at -35.
    // As 40 is less than 200, it starts at 40 instead, with "l".
    const int centered = toInteger(target.x() + (target.width() - width()) / 2);
    const auto [side, left] = centered > 0 && centered + width() < room.width() ? std::pair(u'c', centered)
        : target.x() < width()                                                  ? std::pair(u'l', toInteger(target.x()))
                                                                                : std::pair(u'r', toInteger(target.right() - width()));
    setDirection((isBelow ? u"t"_s : u"b"_s) + side);
    move(left, toInteger(isBelow ? target.bottom() : target.y() - height()));
    return QRectF(QPointF(), room).contains(rectBounds());
}

void CalloutBox::moveToCorner(QSizeF room)
{
    setDirection({});
    move(toInteger(room.width() - width()), 0);
}

void CalloutBox::standBeside(const QRectF& target, const QRectF& room)
{
    constexpr double wider = 1.2;
    setDirection({});
    // Widens by a fifth while the box is too high: in a room 300 wide, 200 goes to 240 and 288,
    // and stops there.
    while (height() > room.height() && wider * width() <= room.width()) {
        unscaledWidth = toInteger(wider * width());
        resize();
    }
    const int gap = scaled(10);
    const bool isRight = target.right() + gap + width() <= room.right();
    const double x = isRight ? target.right() + gap : target.left() - gap - width();
    const double y = target.center().y() - height() / 2;
    // The left and top edges win: a box higher than the room starts at its top.
    move(toInteger(std::max(std::min(x, room.right() - width()), room.left())),
        toInteger(std::max(std::min(y, room.bottom() - height()), room.top())));
}

void CalloutBox::resize()
{
    const int pointer = isValidDirection() ? scaled(pointerHeight) : 0;
    // The least height counts a pointer in either case: at a scale of 1, a content of 30 gives 70
    // with or without one, and a body of 50 or 70.
    unscaledHeight = std::max(layOutContent() + pointer, scaled(leastBodyHeight) + scaled(pointerHeight));
    const QRectF body(0, _direction.startsWith(u't') ? pointer : 0, unscaledWidth, unscaledHeight - pointer);
    placeContent(body);

    graphics().clear();
    graphics().beginFill(_voStyle.colorBG);
    graphics().drawRoundRect(body.x(), body.y(), body.width(), body.height(), CornerRadii::all(inset()));
    if (isValidDirection())
        drawPointer(body); // in the same fill, so that no seam shows
    graphics().endFill();
}

void CalloutBox::drawPointer(const QRectF& body)
{
    const int base = scaled(pointerWidth);
    const bool isLeft = _direction.endsWith(u'l');
    const bool isRight = _direction.endsWith(u'r');
    const int left = isLeft ? inset() : toInteger(isRight ? body.width() - base - inset() : (body.width() - base) / 2);
    // At the sides the tip stands straight over the outer end of the base: with a base of 40 from
    // 150 on, "r" puts it at 190.
    const int tip = left + (isLeft ? 0 : isRight ? base : base / 2);
    const bool isOnTop = _direction.startsWith(u't');
    const double edge = isOnTop ? body.top() : body.bottom();
    graphics().moveTo(left, edge);
    graphics().lineTo(tip, isOnTop ? 0 : unscaledHeight);
    graphics().lineTo(left + base, edge);
}

} // namespace rillex::table

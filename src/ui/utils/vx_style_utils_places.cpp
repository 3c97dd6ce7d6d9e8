/*
 * Works out where display objects go: centred in a container or a span, added to a container with
 * optional bounds, or placed as a popup beside a target. Most functions set the position on the
 * object; positionPopup() only returns a point in stage coordinates and leaves the move to the
 * caller.
 */
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

// The whole way is a whole number, so that half a pixel may remain.
void VXStyleUtils::alignCenterV(DisplayObject* object, const DisplayObject* container)
{
    if (object && container)
        object->setY(roundHalfUp(container->height() - object->height()) / 2);
}

void VXStyleUtils::alignCenterH(DisplayObject* object, const DisplayObject* container)
{
    if (object && container)
        object->setX(roundHalfUp(container->width() - object->width()) / 2);
}

// Centres within a span given by numbers, not by a container, and cuts the result to a whole
// pixel: top 10, span 21 and height 10 give 15.5, so y is 15. Unlike alignCenterV(), it needs an
// object that is not null.
void VXStyleUtils::alav(DisplayObject* object, int top, int span)
{
    object->setY(std::trunc(top + (span - object->height()) / 2));
}

void VXStyleUtils::alah(DisplayObject* object, int left, int span)
{
    object->setX(std::trunc(left + (span - object->width()) / 2));
}

DisplayObject* VXStyleUtils::addTo(
    Sprite* container, const Ref<DisplayObject>& child, double x, double y, const QString& toolTip, double width, double height)
{
    // A number of -1 or less means "leave as it is", so this cannot place a child at x = -1,
    // though -0.5 is still taken.
    if (x > -1)
        child->setX(x);
    if (y > -1)
        child->setY(y);
    if (width > -1)
        child->setWidth(width);
    if (height > -1)
        child->setHeight(height);
    if (!toolTip.isEmpty())
        child->setProperty(u"toolTip"_s, toolTip);
    return container->addChild(child);
}

double VXStyleUtils::cvrtPtV(const QString& percentage)
{
    // The sign is optional: "45%" and "45" both give 0.45.
    return toNumber(QString(percentage).remove(u'%')) / 100;
}

QPointF VXStyleUtils::positionPopup(const DisplayObject* target, const DisplayObject* popup, const QString& direction, double bottomLimit)
{
    static constexpr double gap = 2;
    static constexpr double leastRoomBelow = 20;
    const QPointF place = target->toStage({});
    const QSizeF own(target->width(), target->height());
    const QSizeF its(popup->width(), popup->height());

    // "popup", the side, and the way that it extends from there
    const auto isOn = [&direction](const QString& side) { return direction.startsWith(u"popup"_s + side); };
    const auto extends = [&direction](const QString& way) { return direction.endsWith(way); };

    if (isOn(u"Right"_s) || isOn(u"Left"_s)) {
        const double x = isOn(u"Right"_s) ? place.x() + own.width() + gap : place.x() - its.width() - gap;
        if (extends(u"Middle"_s))
            return { x, place.y() - its.height() / 2 };
        // Aligned with the target's top, the popup extends downward if its lower edge stays within
        // bottomLimit. Otherwise its lower edge meets the target's, but never above the stage's
        // top: a target at y 100, 20 high, puts a popup of 80 at 40; at y 30 the sum is -30, so 0
        // is used.
        if (extends(u"Bottom"_s) && std::trunc(place.y() + its.height()) <= bottomLimit)
            return { x, place.y() };
        return { x, std::max(0.0, place.y() + own.height() - its.height()) };
    }

    // A direction that names no side puts the popup on the target's own origin.
    if (!isOn(u"Top"_s) && !isOn(u"Bottom"_s))
        return place;
    const double x = extends(u"Right"_s) ? place.x()
        : extends(u"Left"_s)             ? place.x() + own.width() - its.width()
                                         : place.x() + (own.width() - its.width()) / 2;
    const double below = place.y() + own.height() + gap;
    // With a target at y 300, 20 high, below is 322; a popup of 100 then needs 322 + 100 + 2 + 20
    // = 444, so it goes below if bottomLimit is at least 444. If not, it goes above, at 300 - 100
    // - 2 = 198.
    const bool fitsBelow = std::trunc(below + its.height() + gap) + leastRoomBelow <= bottomLimit;
    return { x, isOn(u"Bottom"_s) && fitsBelow ? below : place.y() - its.height() - gap };
}

} // namespace rillex::ui

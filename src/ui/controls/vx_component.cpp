/*
 * Gives components a background, a shadow, thin lines, recorded listeners and properties by name.
 * A display update runs resize() and then drawBG(), which asks the two drawing functions first and
 * falls back to a picture or the palette colour. Lines go into the same graphics as the
 * background, so a drawBG() that clears it wipes them out and they have to be drawn again.
 * Listeners added through addEventHandler() are recorded, so that removeAllEvents() can take them
 * off together.
 */
#include "ui/controls/vx_component.h"

#include "runtime/object/error.h"
#include "runtime/object/properties.h"
#include "runtime/paint/picture_fit.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

void VXComponent::move(double x, double y)
{
    Component::move(std::trunc(x), std::trunc(y));
}

void VXComponent::setWidth(double width)
{
    Component::setWidth(std::trunc(width));
}

void VXComponent::setHeight(double height)
{
    Component::setHeight(std::trunc(height));
}

int VXComponent::appScaleFactor() const
{
    return VXElementsModel::instance().applicationScaleRatio();
}

void VXComponent::removeAllItems()
{
    VXStyleUtils::removeAllItems(this);
}

void VXComponent::applyIconColor(DisplayObject* icon, quint32 color)
{
    VXStyleUtils::getColoredIcon(icon, color);
}

// --- Background

void VXComponent::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    // Runs before drawBG(), which reads width() and height() anew and so takes in a size that
    // resize() has changed.
    resize();
    drawBG();
}

void VXComponent::setTransparent(bool transparent)
{
    _transparent = transparent;
    drawBG();
}

void VXComponent::drawBG()
{
    // drawBackgroundFuncion wins over drawAdvBGFunction. Both return before clear(), so such a
    // function finds the former drawing still there and has to clear it itself if need be.
    if (drawBackgroundFuncion)
        return drawBackgroundFuncion();
    if (drawAdvBGFunction)
        return drawAdvBGFunction(*this);
    graphics().clear();
    if (_transparent)
        return;
    if (_picture.isNull())
        VXStyleUtils::fill(graphics(), backgroundColor, backgroundAlpha, toInteger(width()), toInteger(height()));
    else
        drawImageBg({}, _repeatFill);
}

void VXComponent::drawImageBg(const QImage& picture, bool repeatFill)
{
    // A null picture means that the kept one is drawn again, which is how drawBG() comes here.
    if (!picture.isNull()) {
        _picture = picture;
        _repeatFill = repeatFill;
    }
    if (_picture.isNull())
        return;
    // One copy is cut to the component: a picture with an own size of 200 by 50 in a component of
    // 120 by 80 fills 120 by 50. Tiles cover the whole component.
    const QSizeF size = repeatFill ? QSizeF(width(), height()) : QSizeF(ownSize(_picture)).boundedTo({ width(), height() });
    graphics().clear();
    graphics().beginFill(ImagePaint { .image = _picture });
    graphics().drawRect(0, 0, size.width(), size.height());
    graphics().endFill();
}

void VXComponent::setDropShadow(bool shadow)
{
    _dropShadow = shadow;
    if (shadow)
        applyDropShadow();
    else
        setFilters({});
}

void VXComponent::applyDropShadow()
{
    // The three shadows differ in their angle alone.
    QList<Filter> shadows;
    for (const double angle : { 45, 90, 175 })
        shadows.append(
            ShadowFilter { .distance = 2, .angle = angle, .color = VXStyleUtils::getColor(u"black"_s), .alpha = 0.2, .blurX = 6, .blurY = 6 });
    setFilters(shadows);
}

void VXComponent::applyPopupBlur(double transparency, double blur, const QString& colorName)
{
    setStyle(u"modalTransparency"_s, transparency);
    setStyle(u"modalTransparencyBlur"_s, blur);
    setStyle(u"modalTransparencyColor"_s, VXStyleUtils::getColor(colorName));
}

// --- Lines

void VXComponent::setLine(const QString& colorName, double alpha)
{
    graphics().setLine({ .paint = SolidPaint { VXStyleUtils::getColor(colorName), alpha }, .pixelSnapping = true });
}

void VXComponent::drawDivider(double x, int length, const QString& colorName, double alpha)
{
    // With a height of 40 and a length of 21 the line starts at trunc(9.5), which is 9.
    drawSmallDivider(x, length, std::trunc((height() - length) / 2), colorName, alpha);
}

void VXComponent::drawSmallDivider(double x, int length, double y, const QString& colorName, double alpha)
{
    setLine(colorName, alpha);
    graphics().moveTo(x, y);
    graphics().lineTo(x, y + length);
}

void VXComponent::drawLine(QPointF from, QPointF to, const QString& colorName, double alpha)
{
    setLine(colorName, alpha);
    graphics().moveTo(std::trunc(from.x()), std::trunc(from.y()));
    graphics().lineTo(std::trunc(to.x()), std::trunc(to.y()));
}

// --- Listeners

void VXComponent::addEventHandler(DisplayObject* target, const QString& type, const EventListener& handler)
{
    // The record holds the target weakly, so it does not keep it alive.
    _handlers.append({ target, type, handler });
    target->addEventListener(type, handler);
}

void VXComponent::removeEventHandler(DisplayObject* target, const QString& type, const EventListener& handler)
{
    target->removeEventListener(type, handler);
    // Drops all equal records, should the same listener have been added twice.
    _handlers.removeIf([&](const Handler& known) { return known.target == target && known.type == type && known.listener == handler; });
}

void VXComponent::removeAllEvents()
{
    // The list is emptied first and the loop runs over the old one, so a handler added meanwhile
    // cannot disturb it. Targets that are gone are skipped.
    for (const Handler& known : std::exchange(_handlers, {})) {
        if (const Ref<DisplayObject> target = known.target.lock())
            target->removeEventListener(known.type, known.listener);
    }
}

// --- Properties by name

// The component and all that it lies in, from the outermost inward.
static QString pathOf(const DisplayObject* object)
{
    QStringList path;
    // An object without a name appears under its class name.
    for (; object; object = object->parent())
        path.prepend(object->name().isEmpty() ? object->className() : object->name());
    return path.join(u'.');
}

void VXComponent::addProperty(DisplayObject* target, const QString& name, const Value& value)
{
    if (!target->setProperty(name, value))
        throw Error(name + u" is not found on "_s + pathOf(this));
}

void VXComponent::addProperties(DisplayObject* target, const Record& values)
{
    if (!target)
        return;
    // The first name that the target lacks throws, and the values set before it stay set.
    for (const auto& [name, value] : values)
        addProperty(target, name, value);
}

const PropertyTable& VXComponent::properties() const
{
    // Component::properties() is called with its class name, as a virtual call would come back
    // here. "transparent" and "dropShadow" go through their setters, which act at once; the plain
    // fields wait for the next drawing.
    static const PropertyTable table(Component::properties(),
        {
            field<&VXComponent::backgroundColor>(u"backgroundColor"_s),
            field<&VXComponent::backgroundAlpha>(u"backgroundAlpha"_s),
            field<&VXComponent::strokeColor>(u"strokeColor"_s),
            field<&VXComponent::dividerColor>(u"dividerColor"_s),
            field<&VXComponent::textColor>(u"textColor"_s),
            field<&VXComponent::theme>(u"theme"_s),
            accessor<&VXComponent::isTransparent, &VXComponent::setTransparent>(u"transparent"_s),
            accessor<&VXComponent::dropShadow, &VXComponent::setDropShadow>(u"dropShadow"_s),
        });
    return table;
}

} // namespace rillex::ui

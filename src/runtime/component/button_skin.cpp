/*
 * Builds and draws the default looks of buttons, check boxes and radio buttons. The base skin owns
 * a label and an optional icon, remakes the icon when the host's "icon" style changes, and places
 * both as one centred group. The plain skins add the drawing and choose colours by the name of the
 * current state. createChildren() has to run before measuring or layout, since both use the label
 * without asking whether it is there.
 */
#include "runtime/component/button_skin.h"

#include "runtime/asset/artwork_library.h"
#include "runtime/asset/class_registry.h"
#include "runtime/component/skinnable_component.h"
#include "runtime/component/styled_text.h"

namespace rillex {

static constexpr double padding = 10;

void ButtonSkin::createChildren()
{
    Skin::createChildren();
    if (!_label)
        _label = addChild(make<StyledText>());
    takeIcon();
}

DisplayObject* ButtonSkin::part(const QString& name) const
{
    return name == u"labelDisplay"_s ? _label : name == u"iconDisplay"_s ? _icon.get() : nullptr;
}

// The style holds a display object, or the name of an icon or of a class that makes one.
static Ref<DisplayObject> iconOf(const Value& style)
{
    if (!style.isText())
        return style.as<DisplayObject>();
    const QString name = style.toText();
    // Artwork goes before a class of the same name. A class that makes something other than a
    // display object gives no icon.
    return artwork::has(name) ? artwork::create(name) : Ref<DisplayObject>(as<DisplayObject>(makeByName(name).get()));
}

void ButtonSkin::takeIcon()
{
    const Value wanted = host() ? host()->style(u"icon"_s) : Value();
    // An unchanged style keeps the icon it has; otherwise a style change with an empty key would
    // make a new one every time.
    if (wanted == _iconStyle)
        return;
    _iconStyle = wanted;
    // The old icon has to leave the children while _icon still points to it.
    if (_icon)
        removeChild(_icon);
    _icon = iconOf(wanted);
    if (_icon)
        addChild(_icon);
}

void ButtonSkin::styleChanged(const QString& key)
{
    if (isInitialized() && (key.isEmpty() || key == u"icon"_s))
        takeIcon();
    // The label may not be there yet, as styles can change before createChildren().
    if (_label)
        _label->applyStyles();
    Skin::styleChanged(key);
}

void ButtonSkin::commitCurrentState()
{
    invalidateDisplayList();
}

void ButtonSkin::measure()
{
    const QSizeF text = _label->text().isEmpty() ? QSizeF() : _label->preferredSize();
    const QSizeF icon = _icon ? QSizeF(_icon->width(), _icon->height()) : QSizeF();
    const double gap = !text.isEmpty() && !icon.isEmpty() ? layoutGap : 0;
    // The padding is 10 at the left and the right, but 5 above and below. A text of 40 by 16 with
    // an icon of 20 by 20 gives 40 + 5 + 20 + 20 = 85 by 20 + 10 = 30.
    setMeasuredSize(text.width() + gap + icon.width() + 2 * padding, std::max(text.height(), icon.height()) + padding);
}

void ButtonSkin::layoutContents(double width, double height)
{
    const QSizeF text = _label->text().isEmpty() ? QSizeF() : _label->preferredSize();
    const double iconWidth = _icon ? _icon->width() : 0;
    const double gap = !text.isEmpty() && iconWidth > 0 ? layoutGap : 0;
    // In a width of 85, a text of 40 and an icon of 20 start at 10, and the label at 10 + 20 + 5 =
    // 35. In a button that is too narrow the group starts at 0 rather than left of the edge.
    const double left = std::max(0.0, std::floor((width - text.width() - gap - iconWidth) / 2));
    if (_icon)
        _icon->move(left, std::floor((height - _icon->height()) / 2));
    _label->setWidth(std::min(text.width(), width));
    _label->setHeight(text.height());
    _label->move(left + iconWidth + gap, std::floor((height - text.height()) / 2));
}

void PlainButtonSkin::drawBackground(double width, double height)
{
    static const QHash<QString, quint32> fills { { u"over"_s, 0xf0f0f0 }, { u"down"_s, 0xdfe1e1 } };
    const QString state = currentState();
    // Selected wins over hovered and pressed. States that are not in the table, such as "up" and
    // "disabled", take the lightest fill.
    const quint32 fill = state.endsWith(u"AndSelected"_s) ? 0xc8cccc : fills.value(state, 0xfafafa);
    graphics().beginFill(0xc8cccc);
    graphics().drawRoundRect(0, 0, width, height, 3);
    graphics().endFill();
    graphics().beginFill(fill);
    // Covers all but a rim of one pixel of the shape below, which is left as the border. When
    // selected, both have one colour and no border shows.
    graphics().drawRoundRect(1, 1, width - 2, height - 2, 2);
    graphics().endFill();
    setAlpha(state.startsWith(u"disabled"_s) ? 0.5 : 1);
}

// --- Choices

static constexpr double markSize = 16;
static constexpr double markGap = 6;

void PlainChoiceSkin::measure()
{
    const QSizeF text = labelDisplay()->text().isEmpty() ? QSizeF() : labelDisplay()->preferredSize();
    // A text of 50 by 14 gives 16 + 6 + 50 = 72 by 16; without a text only the mark's 16 by 16
    // remains.
    setMeasuredSize(markSize + (text.isEmpty() ? 0 : markGap + text.width()), std::max(markSize, text.height()));
}

void PlainChoiceSkin::layoutContents(double width, double height)
{
    const QSizeF text = labelDisplay()->preferredSize();
    // The label gets what the mark and the gap leave: 18 of a width of 40, and 0 rather than less
    // when the width is under 22.
    labelDisplay()->setWidth(std::clamp(width - markSize - markGap, 0.0, text.width()));
    labelDisplay()->setHeight(text.height());
    labelDisplay()->move(markSize + markGap, std::floor((height - text.height()) / 2));
}

void PlainChoiceSkin::drawBackground(double width, double height)
{
    const QString state = currentState();
    const bool isSelected = state.endsWith(u"AndSelected"_s);
    const bool isHovered = state.startsWith(u"over"_s) || state.startsWith(u"down"_s);
    const QPointF middle(markSize / 2, std::floor(height / 2));
    // The radius rounds the corners of a box; a circle takes only the size.
    const auto drawMark = [&](double size, double radius, quint32 color) {
        graphics().beginFill(color);
        if (_shape == Shape::Circle)
            graphics().drawCircle(middle.x(), middle.y(), size / 2);
        else
            graphics().drawRoundRect(middle.x() - size / 2, middle.y() - size / 2, size, size, radius);
        graphics().endFill();
    };
    graphics().beginFill(0, 0); // the whole control takes the pointer
    graphics().drawRect(0, 0, width, height);
    graphics().endFill();
    drawMark(markSize, 4, isSelected || isHovered ? 0x4b4c4c : 0x7a7f7f);
    // White of size 13 on the mark of 16 leaves a rim of 1.5. A selected box skips it and stays
    // dark, so that the white tick can be seen.
    if (!isSelected || _shape == Shape::Circle)
        drawMark(markSize - 3, 3, 0xffffff);
    if (isSelected && _shape == Shape::Circle)
        drawMark(markSize / 2, 0, 0x4b4c4c);
    if (isSelected && _shape == Shape::Box) {
        graphics().setLine(2, 0xffffff);
        graphics().moveTo(middle.x() - 4, middle.y());
        graphics().lineTo(middle.x() - 1, middle.y() + 3);
        graphics().lineTo(middle.x() + 4, middle.y() - 3);
        graphics().setNoLine();
    }
    setAlpha(state.startsWith(u"disabled"_s) ? 0.5 : 1);
}

} // namespace rillex

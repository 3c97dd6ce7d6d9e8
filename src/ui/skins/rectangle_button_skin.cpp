/*
 * Draws a rectangular button in one of three ways: filled, outlined, or as half of a pair. The
 * choice comes from the style entry's draw function first and then from the style name, with the
 * filled look as the rest. Each way reads the record of the current state, so hovering or pressing
 * changes the colours, and the content colour is applied after the background. The paired look
 * reuses the filled one with corners rounded on its outer side.
 */
#include "ui/skins/rectangle_button_skin.h"

#include "ui/controls/vx_button.h"

namespace rillex::ui {

// The icon's paddings come from the button itself, the outer ones from the style entry. Without a
// VXButton as host, or with no entry, they are 0.
StyledButtonSkin::Spacing RectangleButtonSkin::spacing(const Record& entry) const
{
    const VXButton* button = hostAs<VXButton>();
    return {
        .iconLeft = button ? double(button->leftPadding) : 0,
        .iconRight = button ? double(button->rightPadding) : 0,
        .left = number(entry, u"leftPadding"_s, 0),
        .right = number(entry, u"rightPadding"_s, 0),
        .behindIcon = 8,
        .inFixedWidth = 5,
    };
}

void RectangleButtonSkin::drawState(const Record& entry, double width, double height)
{
    const QRectF box(0, 0, width, height);
    if (entry.get(u"drawFunction"_s).toText() == u"drawPresentationButtonStyle"_s)
        drawPresentationButtonStyle(entry, box);
    else if (VXStyleUtils::getDrawStyleFromStyleName(styleName()) == u"drawStrokedBackground"_s)
        drawStrokedBackground(entry, box);
    else
        drawNormalBackground(entry, box, CornerRadii::all(cornerRadius()));
}

// A style has a border in every state or in none: the hovered state decides. Without corners there is no shape to fill.
void RectangleButtonSkin::drawNormalBackground(const Record& entry, const QRectF& box, const std::optional<CornerRadii>& corners)
{
    const Ref<Record> look = state(entry);
    // A disabled state is filled only if it names a bgColor of its own.
    const bool isFilled = !isDisabled() || look->has(u"bgColor"_s);
    const quint32 fill = color(*look, u"bgColor"_s);
    const double alpha = isFilled ? number(*look, u"bgAlpha"_s, 1) : 0;

    if (!entry.get(u"hoverState"_s)[u"strokeThickness"_s].isNone()) {
        // Whole units only: 1.5 becomes 1, which is also how far the filling below is inset.
        const double thickness = std::trunc(number(*look, u"strokeThickness"_s, 1));
        const CornerRadii radii = CornerRadii::all(cornerRadius());
        fillRing(color(*look, u"strokeColor"_s), alpha, box, thickness, radii);
        if (cornerRadius() > 0)
            fillShape(fill, isFilled ? 1 : 0, box.adjusted(thickness, thickness, -thickness, -thickness), radii);
    } else if (corners) {
        fillShape(fill, alpha, box, *corners);
    }

    // The normal state decides whether the style colours its content at all. If it does, a pressed
    // state without a contentColor turns black instead of using the fallback of color().
    if (!entry.get(u"normalState"_s)[u"contentColor"_s].isNone())
        applyContentColor(look->has(u"contentColor"_s) || currentState() != u"down"_s ? color(*look, u"contentColor"_s) : 0x000000);
}

void RectangleButtonSkin::drawStrokedBackground(const Record& entry, const QRectF& box)
{
    const Ref<Record> look = state(entry);
    const CornerRadii radii = CornerRadii::all(cornerRadius());
    // A strokeColor means an outline with nothing filled inside; without one, the whole box is
    // filled.
    if (look->has(u"strokeColor"_s))
        fillRing(color(*look, u"strokeColor"_s), isDisabled() ? 1 : number(*look, u"strokeAlpha"_s, 1), box,
            std::trunc(number(*look, u"strokeThickness"_s, 1)), radii);
    else
        fillShape(color(*look, u"bgColor"_s), number(*look, u"bgAlpha"_s, 1), box, radii);
    applyContentColor(color(*look, u"contentColor"_s));
}

// Two buttons that stand side by side as one.
void RectangleButtonSkin::drawPresentationButtonStyle(const Record& entry, const QRectF& box)
{
    const QString shape = entry.get(u"shape"_s).toText();
    const bool isRight = shape == VXButton::BTN_SHAPE_ROUNDED_RIGHT;
    const bool isLeft = shape == VXButton::BTN_SHAPE_ROUNDED_LEFT;
    // Any other shape passes an empty place to cornersInBar.
    drawNormalBackground(entry, box, cornersInBar(isLeft ? u"first"_s : isRight ? u"last"_s : QString(), cornerRadius()));
    // A faint dividing line on the left edge of the right half. At height 30 it runs from y 1 to
    // 28; square buttons get none.
    if (isRight && cornerRadius() > 0)
        fillShape(0x000000, 0.2, { 0, 1, 1, box.height() - 3 }, {});
}

} // namespace rillex::ui

/*
 * Draws the mark of a check box and lays the tick icon over it. The advanced look takes colours
 * and opacities mostly from the record of the current state, while the normal look uses the
 * control's own colours with the state's overlay on top. Both finish with showIcon, which hides
 * the tick at alpha 0.
 */
#include "ui/skins/check_box_button_skin.h"

#include "runtime/component/styled_text.h"

namespace rillex::ui {

static constexpr double radius = 3;

// The box covers the ring as far as it is opaque. Under the pointer an empty one can show the tick faintly.
void CheckBoxButtonSkin::drawAdvancedBackground(const Record& entry, double side)
{
    const Ref<Record> look = state(entry);
    const QRectF box(0, 0, side, side);
    // Exact matches: a selected box carries the suffix "AndSelected" and is caught by isSelected
    // instead.
    const bool isPressed = currentState() == u"down"_s;
    const bool isHovered = currentState() == u"over"_s;
    const quint32 fill = isSelected() || isPressed ? color(*look, u"checkBoxBgColor"_s) : colorStyle(u"normalColor"_s);
    const double alpha = isDisabled() && !isSelected() ? 0 : number(*look, u"checkBoxBgAlpha"_s, 1);
    // All or nothing: a stroke alpha of 0.5 gives no ring.
    const bool hasRing = number(*look, u"checkBoxStrokeAlpha"_s, 1) >= 1;
    fillRing(color(*look, u"checkBoxStrokeColor"_s), hasRing ? 1 : 0, box, 1, CornerRadii::all(radius));
    fillShape(fill, alpha, box, CornerRadii::all(radius));

    labelDisplay()->setStyle(u"color"_s, color(*look, u"contentColor"_s));
    // Both hovered states use contentAlpha; the others give 1 when selected and 0 when not.
    const double tick = currentState().startsWith(u"over"_s) ? number(*look, u"contentAlpha"_s, 1) : isSelected();
    showIcon(VXStyleUtils::getColor(isHovered ? u"darkGrey"_s : u"white"_s), tick);
}

void CheckBoxButtonSkin::drawNormalBackground(double width, double height)
{
    const NormalLook look = normalLook();
    // Without round corners, a height of 24.6 gives a box 24 wide.
    const QRectF box(0, 0, cornerRadius() > 0 ? width : std::trunc(height), height);
    fillShape(look.fill.color, look.fill.alpha, box, CornerRadii::all(cornerRadius()));
    fillShape(look.overlay.color, look.overlay.alpha, box, CornerRadii::all(cornerRadius()));
    labelDisplay()->setStyle(u"fontWeight"_s, isSelected() ? u"bold"_s : u"normal"_s);
    showIcon(selectedIconColor(), isSelected() ? 1 : 0);
}

} // namespace rillex::ui

/*
 * Draws the round mark of a radio button from plain discs. The advanced look stacks a border ring,
 * a filling, an overlay and the icon, and then colours the label, where a surrounding button bar
 * can supply the colour for the selected button. The normal look fills the whole control and puts
 * the state's overlay on it as a disc.
 */
#include "ui/skins/radio_button_skin.h"

#include "runtime/component/skinnable_component.h"
#include "runtime/component/styled_text.h"
#include "ui/controls/vx_button_bar.h"

namespace rillex::ui {

void RadioButtonSkin::fillDisc(quint32 color, double alpha, QPointF center, double radius, double hole)
{
    graphics().beginFill(color, alpha);
    graphics().drawCircle(center.x(), center.y(), radius);
    // A second circle within the same fill cuts the hole.
    if (hole > 0)
        graphics().drawCircle(center.x(), center.y(), hole);
    graphics().endFill();
}

// A ring that is filled once the button is chosen.
void RadioButtonSkin::drawAdvancedBackground(const Record&, double side)
{
    static constexpr double ring = 2;
    const VXStyleObject look = VXStyleUtils::getCBOverlayStyle(styleName(), currentState());
    const QPointF center(side / 2, side / 2);
    // With side 20, a disc of radius 10 has a hole of radius 8, which the filling below fits
    // exactly.
    fillDisc(look.borderColor, 1, center, side / 2, side / 2 - ring);
    // When disabled, the look's alpha is ignored: 1 if selected, else 0.
    fillDisc(look.fillColor, isDisabled() ? double(isSelected()) : look.alpha, center, side / 2 - ring);
    fillDisc(look.overlayColor, look.overlayAlpha, center, side / 2);
    showIcon(look.iconColor, look.iconAlpha);

    const auto* bar = as<VXButtonBar>(host()->parent());
    if (isSelected() && bar)
        labelDisplay()->setStyle(u"color"_s, bar->selectedTextColor);
    else if (!isSelected())
        labelDisplay()->setStyle(u"color"_s, VXStyleUtils::getColor(choice().textColor.isEmpty() ? u"grey800"_s : choice().textColor));
}

void RadioButtonSkin::drawNormalBackground(double width, double height)
{
    const NormalLook look = normalLook();
    fillShape(look.fill.color, look.fill.alpha, { 0, 0, width, height }, CornerRadii::all(cornerRadius()));
    fillDisc(look.overlay.color, look.overlay.alpha, { width / 2, height / 2 }, height / 2);
    showIcon(selectedIconColor(), isSelected() ? 1 : 0);
}

} // namespace rillex::ui

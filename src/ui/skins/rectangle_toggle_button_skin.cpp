/*
 * Draws the background of a toggle button by its fill word. Solid and transparent styles get a
 * square box, or a line along the bottom inside a tab bar. Border styles get a ring or a rounded
 * box, and the remaining ones take their corners from the place in the button bar. The content
 * colour is set last in all cases.
 */
#include "ui/skins/rectangle_toggle_button_skin.h"

#include "ui/controls/vx_button.h"
#include "ui/controls/vx_tab_bar.h"

namespace rillex::ui {

static constexpr double ringThickness = 2;

void RectangleToggleButtonSkin::drawState(const Record& entry, double width, double height)
{
    const Ref<Record> look = state(entry);
    const QRectF box(0, 0, width, height);
    const QString fill = fillWord();
    const quint32 background = color(*look, u"bgColor"_s);
    const double alpha = number(*look, u"bgAlpha"_s, 1);

    if (fill == VXButton::BTN_STYLE_SOLID || fill == VXButton::BTN_STYLE_TRANSPARENT || fill == VXButton::BTN_STYLE_TRANSPARENTALPHA) {
        // Disabled buttons show neither box nor underline.
        const double shown = isDisabled() ? 0 : alpha;
        // At height 30 the line lies at y 29, in the strokeColor.
        if (as<VXTabBar>(host()->parent()))
            fillShape(color(*look, u"strokeColor"_s), shown, { 0, height - 1, width, 1 }, {});
        else
            fillShape(background, shown, box, {});
    } else if (fill == VXButton::BTN_STYLE_BORDER || fill == VXButton::BTN_STYLE_TRANSFORM) {
        const CornerRadii radii = CornerRadii::all(cornerRadius());
        if (look->has(u"strokeColor"_s))
            fillRing(color(*look, u"strokeColor"_s), isDisabled() ? 1 : number(*look, u"strokeAlpha"_s, 1), box, ringThickness, radii);
        else
            fillShape(background, alpha, box, radii);
    } else if (const auto corners = cornersInBar(hostAs<VXToggleButton>()->positionInButtonBar, cornerRadius())) {
        // A disabled look needs its own bgColor to be filled.
        fillShape(background, isDisabled() && !look->has(u"bgColor"_s) ? 0 : alpha, box, *corners);
    }
    applyContentColor(color(*look, u"contentColor"_s));
}

} // namespace rillex::ui

/*
 * Lays out and draws a button that belongs to a bar. The normal layout of the base class is kept
 * unless the icon is to stand above the label; then the horizontal places are computed anew and
 * the vertical ones are corrected afterwards. For drawing, the host's place in the bar gives the
 * corners, and its fill word decides between a frame and a filled shape.
 */
#include "ui/skins/rectangle_tab_button_skin.h"

#include "runtime/component/styled_text.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_toggle_button.h"

namespace rillex::ui {

// Stacking needs both an icon and a text, and a button that sizes itself; otherwise
// "iconPlacement" has no effect here.
bool RectangleTabButtonSkin::stacks() const
{
    return looks() && looks()->autoSize && iconDisplay() && !labelDisplay()->text().isEmpty()
        && host()->style(u"iconPlacement"_s).toText() == u"top"_s;
}

StyledButtonSkin::Places RectangleTabButtonSkin::layoutElementsWithIcon(const Contents& c) const
{
    if (!stacks())
        return StyledButtonSkin::layoutElementsWithIcon(c);
    // Only the label counts for the width. With 10 at either side and a label of 50 it is 70, and
    // an icon of 20 starts at 25.
    const double width = std::trunc(c.left + c.label + c.right);
    return { .width = width, .label = std::trunc(width - c.label) / 2, .icon = std::trunc(width - c.icon) / 2 };
}

void RectangleTabButtonSkin::layoutContents(double width, double height)
{
    // Must run first, since the lines below replace the heights it has set.
    StyledButtonSkin::layoutContents(width, height);
    if (!stacks())
        return;
    const double gap = number(*entry(), u"gap"_s, 0);
    iconDisplay()->setY(gap);
    // A gap of 4 and an icon 16 high put the label at 24.
    labelDisplay()->setY(gap + iconDisplay()->height() + gap);
}

void RectangleTabButtonSkin::drawState(const Record& entry, double width, double height)
{
    const Ref<Record> look = state(entry);
    const QRectF box(0, 0, width, height);
    const QString fill = fillWord();
    const bool isFrame = fill == VXButton::BTN_STYLE_TRANSPARENT || fill == VXButton::BTN_STYLE_TRANSPARENTALPHA;
    const bool hasStrokeColor = (fill == VXButton::BTN_STYLE_BORDER || fill == VXButton::BTN_STYLE_TRANSFORM) && look->has(u"strokeColor"_s);
    const QString place = hostAs<VXToggleButton>()->positionInButtonBar;

    // A place for which cornersInBar gives no corners gets no background, but its content is still
    // coloured.
    if (const auto corners = cornersInBar(place, cornerRadius())) {
        if (isFrame)
            fillRing(color(*look, u"strokeColor"_s), number(*look, u"strokeAlpha"_s, 1), box, number(*look, u"strokeThickness"_s, 0),
                place == u"middle"_s ? CornerRadii() : *corners);
        else if (hasStrokeColor)
            fillShape(color(*look, u"strokeColor"_s), isDisabled() ? 1 : number(*look, u"strokeAlpha"_s, 1), box, *corners);
        else
            fillShape(color(*look, u"bgColor"_s), isDisabled() ? 1 : number(*look, u"bgAlpha"_s, 1), box, *corners);
    }
    applyContentColor(color(*look, u"contentColor"_s));
}

} // namespace rillex::ui

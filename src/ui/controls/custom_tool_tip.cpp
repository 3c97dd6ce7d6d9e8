/*
 * Shows a short text in a box that fits it and places that box at the tooltip manager's current
 * target. The skin has to supply the text field first; setText() then measures the text and sets
 * the width, and move() uses the resulting size to choose a side, a position and an arrow.
 */
#include "ui/controls/custom_tool_tip.h"

#include "runtime/component/styled_text.h"
#include "runtime/component/tool_tip_manager.h"
#include "runtime/display/stage.h"
#include "runtime/object/properties.h"
#include "ui/skins/as_tool_tip_skin.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

static constexpr double widest = 200;

CustomToolTip::CustomToolTip()
{
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
    setMaxWidth(300);
}

Ref<Skin> CustomToolTip::createDefaultSkin()
{
    return make<AsToolTipSkin>();
}

QStringList CustomToolTip::partNames() const
{
    return { u"displayText"_s };
}

void CustomToolTip::partAdded(const QString&, DisplayObject* part)
{
    _displayText = as<StyledText>(part);
}

void CustomToolTip::setText(const QString& text)
{
    StyledText* display = _displayText.get();
    // Returning before _text is stored means that a text which came too early, without a field,
    // can be set again later.
    if (text == _text || text.isEmpty() || !display)
        return;
    _text = text;
    display->setText(text);
    VXStyleUtils::stylize(display, u"lightTooltipText"_s, FontForm::Plain);
    const double beside = display->x() + TextField::margin;
    // A function because it is measured twice: wrapping changes the text width, and the box then
    // shrinks to the longest wrapped line.
    const auto wanted = [&] { return std::trunc(2 * beside + display->textWidth()); };
    if (wanted() >= widest) {
        display->setWraps(true);
        display->setWidth(widest - 2 * display->x());
    }
    setWidth(wanted());
    skin()->invalidateSize();
}

// The coordinates passed in are ignored. Without a target on the stage, or with another skin, the
// tip stays where it is.
void CustomToolTip::move(double, double)
{
    const Component* target = ToolTipManager::instance().currentTarget();
    auto* box = as<AsToolTipSkin>(skin());
    if (!target || !target->parent() || !target->stage() || !box)
        return;

    const bool isInMenu = target->parent()->name().contains(u"mainMenu"_s);
    box->color = isInMenu ? u"white"_s : u"grey400"_s;
    _displayText->setStyle(u"color"_s, VXStyleUtils::getColor(isInMenu ? u"charcoalGrey"_s : u"grey900"_s));

    static constexpr double below = 10;
    static constexpr double above = 5;
    static constexpr double narrow = 28; // the arrow can't stand on either end of such a target
    const QRectF place(target->toStage({}), QSizeF(target->width(), target->height()));
    const QSizeF room = target->stage()->size();
    const bool fitsBelow = place.bottom() + below + height() <= room.height();
    double x = place.center().x() - width() / 2;
    QString arrow = AsToolTipSkin::TOP_CENTER;
    if (x + width() > room.width()) {
        // Below a wide target, the right edge ends 18 beyond the target's centre, so the arrow at
        // that end can point at it. On a stage 1000 wide, a tip of 200 for a centre at 950 starts
        // at 768 instead of 850.
        x = fitsBelow ? place.center().x() - width() + (place.width() > narrow ? 18 : 0) : room.width() - width();
        arrow = AsToolTipSkin::TOP_RIGHT;
    } else if (fitsBelow && x < 0) {
        x = place.width() > narrow ? place.x() : 2;
        arrow = AsToolTipSkin::TOP_LEFT;
    }
    // Above the target there is just the one arrow, whatever was chosen before.
    box->setArrowPosition(fitsBelow ? arrow : AsToolTipSkin::BOTTOM_CENTER);
    // The inner max keeps the upper bound from falling below 0 when the tip is wider than the
    // stage, since std::clamp needs ordered bounds.
    x = std::clamp(x, 0.0, std::max(0.0, room.width() - width()));
    SkinnableComponent::move(std::trunc(x), fitsBelow ? std::trunc(place.bottom() + below) : place.top() - height() - above);
}

const PropertyTable& CustomToolTip::properties() const
{
    static const PropertyTable table(SkinnableComponent::properties(), { accessor<&CustomToolTip::text, &CustomToolTip::setText>(u"text"_s) });
    return table;
}

} // namespace rillex::ui

/*
 * Lays out and colours the parts that check boxes and radio buttons share. The layout puts the
 * icon over a mark as wide as the control is high and the label behind it, then fits the host's
 * width to them if it sizes itself. For drawing, the host's choice settings select the normal or
 * the advanced background, which the subclasses supply with the help of the colour and icon
 * methods here.
 */
#include "ui/skins/choice_skin.h"

#include "runtime/component/skinnable_component.h"
#include "runtime/component/styled_text.h"
#include "ui/model/vx_elements_model.h"

namespace rillex::ui {

// A host without ChoiceLooks gets a shared default, so callers need no null check.
const ChoiceLooks& ChoiceSkin::choice() const
{
    static const ChoiceLooks plain;
    const ChoiceLooks* looks = hostAs<ChoiceLooks>();
    return looks ? *looks : plain;
}

quint32 ChoiceSkin::colorStyle(const QString& key) const
{
    return host() ? toColor(host()->style(key).toText()) : 0;
}

void ChoiceSkin::layoutContents(double, double height)
{
    static constexpr double behindMark = 8;
    static constexpr double behindIcon = 10;
    static constexpr double margin = 10;
    StyledText* label = labelDisplay();
    DisplayObject* icon = iconDisplay();
    const QSizeF text = label->text().isEmpty() ? QSizeF(0, 0) : label->preferredSize();
    const double side = std::trunc(height);
    const bool fits = choice().autoSize;

    double iconWidth = 0;
    double labelX = side + behindMark;
    if (icon) {
        icon->setScale(VXElementsModel::instance().iconScale());
        // Read after scaling, since the places below depend on the scaled width.
        iconWidth = icon->width();
        icon->move(std::trunc(side - iconWidth) / 2, std::trunc((height - icon->height()) / 2));
        // Keeps the label clear of an icon wider than the mark: with side 20 and icon 30, the icon
        // starts at -5 and the label at 35, not 28.
        if (!fits)
            labelX = std::max(labelX, std::trunc(icon->x() + iconWidth + behindIcon));
    }
    label->setWidth(text.width());
    label->setHeight(text.height());
    label->move(labelX - TextField::margin, roundHalfUp((height - text.height()) / 2));
    // A style that is no number leaves the label's alpha alone.
    if (const double opacity = host()->style(u"labelOpacity"_s).toNumber(); !std::isnan(opacity))
        label->setAlpha(opacity);

    if (!fits)
        return;
    // Fully round ends need twice the margin: 20 for a radius of 12 at height 24.
    const double end = cornerRadius() > 0 && cornerRadius() == height / 2 ? 2 * margin : margin;
    host()->setWidth(text.isEmpty() ? std::trunc(margin + iconWidth + margin) : std::trunc(end + iconWidth + behindIcon + text.width() + end));
}

void ChoiceSkin::drawState(const Record& entry, double width, double height)
{
    if (choice().drawNormalBackground)
        drawNormalBackground(width, height);
    else
        drawAdvancedBackground(entry, std::trunc(height));
}

quint32 ChoiceSkin::selectedIconColor() const
{
    return VXStyleUtils::getColor(choice().selectedIconColor.isEmpty() ? u"white"_s : choice().selectedIconColor);
}

void ChoiceSkin::showIcon(quint32 color, double alpha)
{
    DisplayObject* icon = iconDisplay();
    if (!icon)
        return;
    icon->setVisible(alpha > 0);
    icon->setAlpha(alpha);
    VXStyleUtils::getColoredIcon(icon, color);
}

ChoiceSkin::NormalLook ChoiceSkin::normalLook() const
{
    const double backgroundAlpha = host()->style(u"backgroundAlpha"_s).toNumber();
    const FillStyle overlay = VXStyleUtils::getOverLayStyle(styleName(), currentState());
    NormalLook look { { colorStyle(u"normalColor"_s), std::isnan(backgroundAlpha) ? 1 : backgroundAlpha }, { 0, 0 } };
    // Comes before the test for selection, so a disabled control keeps its normal fill even when
    // selected.
    if (isDisabled())
        return look;
    // White replaces the overlay's own colour; just its alpha is kept.
    if (isSelected())
        return { { colorStyle(u"selectionColor"_s), 1 }, { VXStyleUtils::getColor(u"white"_s), overlay.alpha } };
    if (currentState() != u"up"_s)
        look.overlay = overlay;
    return look;
}

} // namespace rillex::ui

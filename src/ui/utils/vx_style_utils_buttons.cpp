/*
 * Builds push and toggle buttons from a style name. The name leads to an entry, the factories
 * write shape, drawing routine and skin into it, and applyEntry() carries label, size, skin and
 * icon over to the control. What is written stays in the entry, beyond the one button. The style
 * name has to be set on the control first, because the entry, the shape and the height are all
 * found by it.
 */
#include "runtime/object/log.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_toggle_button.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx.h"

namespace rillex::ui {

static const QString skins = u"com.tavro.orvane.view.components.skins."_s;

// From here on the name belongs to the entry, if only to that of another one.
static Ref<Record> takeEntry(const QString& styleName, const QString& standIn)
{
    VXButtonStyle& styles = *VXElementsModel::instance().buttonStyles;
    if (!styles.has(styleName)) {
        log(u"Missing Style::"_s + styleName);
        const Ref<Record> other = styles.get(standIn);
        styles.set(styleName, other ? other : make<Record>());
    }
    return styles.get(styleName);
}

template <typename Control>
static void applyEntry(Control& control, const Record& entry, const QString& label, const Value& icon, double width)
{
    control.setLabel(label);
    control.autoSize = entry.get(u"autoSize"_s).toText() == u"true"_s;
    control.retainIconDefaultColor = entry.get(u"retainIconDefaultColor"_s).toFlag();
    control.setWidth(width);
    // This has to come before the corner radius, as createVXToggleButton() halves the height to
    // get it.
    control.setHeight(VXStyleUtils::getSizeFromStyleName(control.styleName()));
    control.setStyle(u"skinClass"_s, entry.get(u"skin"_s));
    control.setStyle(u"icon"_s, icon);
}

Ref<VXButton> VXStyleUtils::createVXButton(const QString& label, const Value& icon, const QString& styleName, double width)
{
    auto button = make<VXButton>();
    button->setStyleName(styleName.isNull() ? u"solid_grey_default_roundedRect"_s : styleName);
    const Ref<Record> entry = takeEntry(button->styleName(), VXButtonStyle::darkGreyRoundedBtn);
    const QString shape = getShapeFromStyleName(button->styleName());
    entry->set(u"shape"_s, shape);
    // A routine that the entry already names is kept, while shape and skin are written anew for
    // each button.
    if (!entry->has(u"drawFunction"_s))
        entry->set(u"drawFunction"_s, getDrawStyleFromStyleName(button->styleName()));
    entry->set(u"skin"_s, skins + (shape == VXButton::BTN_SHAPE_CIRCLE ? u"RoundButtonSkin"_s : u"RectangleButtonSkin"_s));
    applyEntry(*button, *entry, label, icon, width);

    // These shapes have a fixed radius, whatever the entry says. A shape that is neither here nor
    // the rounded rectangle below leaves the style unset.
    static const QHash<QString, double> radii {
        { VXButton::BTN_SHAPE_RECT, 0 },
        { VXButton::BTN_SHAPE_RECT_BORDER, 0 },
        { VXButton::BTN_SHAPE_ROUNDED, 4 },
        { VXButton::BTN_SHAPE_ROUNDED_LEFT, 4 },
        { VXButton::BTN_SHAPE_ROUNDED_RIGHT, 4 },
    };
    if (shape == VXButton::BTN_SHAPE_ROUNDED_RECT) {
        if (!entry->has(u"cornerRadius"_s))
            entry->set(u"cornerRadius"_s, 3);
        button->setStyle(u"cornerRadius"_s, entry->get(u"cornerRadius"_s));
    } else if (const auto radius = radii.constFind(shape); radius != radii.cend()) {
        button->setStyle(u"cornerRadius"_s, *radius);
    }
    return button;
}

Ref<VXToggleButton> VXStyleUtils::createVXToggleButton(
    const QString& label, const Value& icon, const QString& styleName, double width, ToggleShape kind)
{
    auto button = make<VXToggleButton>();
    button->setStyleName(styleName.isNull() ? u"solid_battleShipGrey_default_rect"_s : styleName);
    const Ref<Record> entry = takeEntry(button->styleName(), u"propertyCalloutToggleBtn"_s);
    const QString shape = getShapeFromStyleName(button->styleName());
    entry->set(u"shape"_s, shape);
    // Unlike in createVXButton(), a routine that the entry names is replaced.
    entry->set(u"drawFunction"_s, kind == ToggleShape::Tab ? getDrawStyleFromStyleName(button->styleName()) : u"drawAdvancedBackground"_s);
    entry->set(u"skin"_s, skins + (kind == ToggleShape::Tab ? u"RectangleTabButtonSkin"_s : u"RectangleToggleButtonSkin"_s));
    // A circle drops the label that the caller passed.
    applyEntry(*button, *entry, shape == VXToggleButton::BTN_SHAPE_CIRCLE ? QString() : label, icon, width);

    // The rounded shape gets half its height, 15 for 30, which StyledButtonSkin takes for a pill,
    // so that the width follows the text.
    if (shape == VXToggleButton::BTN_SHAPE_ROUNDED_RECT)
        button->setStyle(u"cornerRadius"_s, entry->get(u"cornerRadius"_s));
    else if (shape == VXToggleButton::BTN_SHAPE_RECT || shape == VXButton::BTN_SHAPE_RECT_BORDER)
        button->setStyle(u"cornerRadius"_s, 0);
    else if (shape == VXToggleButton::BTN_SHAPE_ROUNDED)
        button->setStyle(u"cornerRadius"_s, button->height() / 2);
    return button;
}

Ref<VXButton> VX::newButton(const QString& label, const Value& icon, const QString& styleName, double width)
{
    return createVXButton(label, icon, styleName, width);
}

} // namespace rillex::ui

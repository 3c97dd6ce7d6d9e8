/*
 * Makes ready-to-use controls, each in one call, and hands them back without adding them to a
 * container, which is left to the caller. Check boxes and radio buttons go through one shared
 * template for skin, label and icon; the slider, drop-down list, text field, tab bar and row list
 * are set up directly. No state is kept between calls. A separate lookup turns a short key into
 * the type information of a style class.
 */
#include "runtime/component/list_view.h"
#include "ui/controls/vx_check_box.h"
#include "ui/controls/vx_drop_down_list.h"
#include "ui/controls/vx_h_slider.h"
#include "ui/controls/vx_radio_button.h"
#include "ui/controls/vx_tab_bar.h"
#include "ui/controls/vx_text_field.h"
#include "ui/model/vx_button_style.h"
#include "ui/utils/vx.h"

namespace rillex::ui {

// Control has to offer drawNormalBackground, backgroundColor, setLabel() and the style setters, or
// the template does not compile. The skin is a bare class name such as "CheckBoxButtonSkin": the
// package prefix is joined on here, so a caller must not pass a qualified name.
template <typename Control>
static Ref<Control> createChoice(
    const QString& skin, const QString& label, const Value& icon, const QString& styleName, const QString& backgroundColor)
{
    auto control = make<Control>();
    control->drawNormalBackground = false;
    control->setStyleName(styleName);
    control->setStyle(u"skinClass"_s, u"com.tavro.orvane.view.components.skins."_s + skin);
    control->setLabel(label);
    control->backgroundColor = backgroundColor;
    control->setStyle(u"icon"_s, icon);
    return control;
}

Ref<VXCheckBox> VXStyleUtils::createVXCheckBox(
    const QString& label, const Value& icon, const QString& styleName, const QString& backgroundColor, double width)
{
    const auto control = createChoice<VXCheckBox>(u"CheckBoxButtonSkin"_s, label, icon, styleName, backgroundColor);
    control->setWidth(width);
    control->setHeight(14);
    return control;
}

Ref<VXRadioButton> VXStyleUtils::createVXRadioButton(
    const QString& label, const Value& icon, const QString& styleName, const QString& backgroundColor, double width, double height)
{
    const auto control = createChoice<VXRadioButton>(u"RadioButtonSkin"_s, label, icon, styleName, backgroundColor);
    control->setWidth(width);
    control->setHeight(height);
    return control;
}

Ref<VXHSlider> VXStyleUtils::createVXHSlider(double width, double height, double minimum, double maximum, double value, double step, bool isSmall)
{
    auto slider = make<VXHSlider>();
    slider->setStyle(u"skinClass"_s, u"com.tavro.orvane.view.components.skins."_s + (isSmall ? u"MiniHSliderSkin"_s : u"HSliderSkin"_s));
    // The small slider has the thicker track, 8 against 2. The flag picks a skin and a track only;
    // width and height remain the caller's.
    slider->trackHeight = isSmall ? 8 : 2;
    slider->setStepSize(step);
    slider->setMinimum(minimum);
    slider->setMaximum(maximum);
    slider->setValue(value);
    slider->setWidth(width);
    slider->setHeight(height);
    return slider;
}

Ref<VXDropDownList> VXStyleUtils::createVXDropdownList(const QString& styleName, const QString& openButtonStyleName)
{
    auto dropDown = make<VXDropDownList>();
    dropDown->setStyleName(styleName);
    dropDown->openButtonStyleName = openButtonStyleName;
    return dropDown;
}

Ref<VXTextField> VXStyleUtils::createVXTextFeild(double width, double height)
{
    auto field = make<VXTextField>();
    field->setWidth(width);
    field->setHeight(height);
    return field;
}

Ref<VXTabBar> VXStyleUtils::tabBar(const QString& buttonStyle, const Ref<List>& items, double height, double width)
{
    auto bar = make<VXTabBar>();
    bar->buttonStyle = buttonStyle;
    bar->setWidth(width);
    bar->setHeight(height);
    bar->setDataProvider(items);
    return bar;
}

const std::type_info& VX::classOf(const QString& key)
{
    // Only "st" and "bs" pass, so the conditional below may take whatever is not "st" for "bs". A
    // new key has to be added in both places.
    if (key != u"st"_s && key != u"bs"_s)
        throw Error(u"There is no class for the key "_s + key);
    return key == u"st"_s ? typeid(VXStyleUtils) : typeid(VXButtonStyle);
}

Ref<ListView> VXStyleUtils::list(const Ref<List>& items, const std::function<Ref<ItemRenderer>()>& createRow, const LineLayout* layout)
{
    auto view = make<ListView>();
    view->setName(u"listContent"_s);
    view->setStyle(u"textAlign"_s, u"center"_s);
    view->setRowFactory(createRow);
    // Without a layout the view keeps the one it was made with.
    if (layout)
        view->setLayout(*layout);
    view->setKeepsRows(true);
    // The items come last, once the row factory and the layout are in place.
    view->setDataProvider(items);
    return view;
}

} // namespace rillex::ui

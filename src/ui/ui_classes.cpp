/*
 * Enters skins, a popup base and a container in the class registry under dotted names, so that a
 * class can be chosen by a text. createVXButton() and createVXToggleButton() put such names
 * together and set them as the skinClass of their controls. The names have to be registered before
 * one of them is looked up.
 */
#include "ui/ui_classes.h"

#include "runtime/asset/class_registry.h"
#include "ui/controls/vx_scroll_container.h"
#include "ui/popup/p_pop_up_base.h"
#include "ui/skins/check_box_button_skin.h"
#include "ui/skins/h_slider_skin.h"
#include "ui/skins/radio_button_skin.h"
#include "ui/skins/rectangle_button_skin.h"
#include "ui/skins/rectangle_tab_button_skin.h"
#include "ui/skins/rectangle_toggle_button_skin.h"
#include "ui/skins/round_button_skin.h"

namespace rillex::ui {

void declareClasses()
{
    // The text must match to the letter what the factories build from their prefix and the name of
    // a skin. Renaming the C++ class alone doesn't change it.
    registerClass<RectangleButtonSkin>(u"com.tavro.orvane.view.components.skins.RectangleButtonSkin"_s);
    registerClass<RectangleToggleButtonSkin>(u"com.tavro.orvane.view.components.skins.RectangleToggleButtonSkin"_s);
    registerClass<RectangleTabButtonSkin>(u"com.tavro.orvane.view.components.skins.RectangleTabButtonSkin"_s);
    registerClass<RoundButtonSkin>(u"com.tavro.orvane.view.components.skins.RoundButtonSkin"_s);
    registerClass<HSliderSkin>(u"com.tavro.orvane.view.components.skins.HSliderSkin"_s);
    registerClass<MiniHSliderSkin>(u"com.tavro.orvane.view.components.skins.MiniHSliderSkin"_s);
    registerClass<CheckBoxButtonSkin>(u"com.tavro.orvane.view.components.skins.CheckBoxButtonSkin"_s);
    registerClass<RadioButtonSkin>(u"com.tavro.orvane.view.components.skins.RadioButtonSkin"_s);
    registerClass<PPopUpBase>(u"com.tavro.vx.controls.PPopUpBase"_s);
    registerClass<VXScrollContainer>(u"com.tavro.orvane.view.components.VXScrollContainer"_s);
}

} // namespace rillex::ui

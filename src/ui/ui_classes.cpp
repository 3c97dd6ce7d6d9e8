#include "ui/ui_classes.h"

#include "runtime/asset/class_registry.h"
#include "ui/skins/rectangle_button_skin.h"
#include "ui/skins/rectangle_tab_button_skin.h"
#include "ui/skins/rectangle_toggle_button_skin.h"
#include "ui/skins/round_button_skin.h"

namespace rillex::ui {

void declareClasses()
{
    registerClass<RectangleButtonSkin>(u"com.tavro.orvane.view.components.skins.RectangleButtonSkin"_s);
    registerClass<RectangleToggleButtonSkin>(u"com.tavro.orvane.view.components.skins.RectangleToggleButtonSkin"_s);
    registerClass<RectangleTabButtonSkin>(u"com.tavro.orvane.view.components.skins.RectangleTabButtonSkin"_s);
    registerClass<RoundButtonSkin>(u"com.tavro.orvane.view.components.skins.RoundButtonSkin"_s);
}

} // namespace rillex::ui

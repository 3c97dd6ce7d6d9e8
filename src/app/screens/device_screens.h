#pragma once

#include "custom/view/controls/custom_sprite.h"

// The screens that show the household's devices, as the screen switcher knows them: by name, and by what they send.
namespace rillex::app {

// "dashboard", "tanks", "motors", "usage" or "billing", ready to be shown; null for a screen that there is not.
Ref<custom::CustomSprite> makeDeviceScreen(const QString& name);

// All of them are EditorEvents.
struct DeviceScreenEvents {
    inline static const QString BACK_CLICK_EVENT = u"backClickEvent"_s; // by all but the dashboard
    inline static const QString SELECT_DEVICE_TEM = u"selectDeviceItemEvent"_s; // by the dashboard: { device: the tile's label }
    inline static const QString VALUE_CHANGE = u"SidePanelValueChange"_s; // by its side panel, bubbling: { data: the choice }
};

} // namespace rillex::app

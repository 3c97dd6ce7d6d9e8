#pragma once

#include "custom/view/controls/custom_sprite.h"

// The screens that show the household's devices, as the screen switcher knows them: by name.
namespace rillex::app {

// "dashboard", "tanks", "motors", "usage" or "billing", ready to be shown; null for a screen that there is not.
Ref<custom::CustomSprite> makeDeviceScreen(const QString& name);

} // namespace rillex::app

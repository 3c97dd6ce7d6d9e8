#pragma once

#include "runtime/display/stage.h"

namespace rillex {

// What lies above the application on a stage: its pop-ups, and above them what must always be seen, such as toasts.
// Both are empty containers that let the pointer through where nothing is shown.
Sprite* popUpLayer(Stage& stage);
Sprite* topLayer(Stage& stage);

} // namespace rillex

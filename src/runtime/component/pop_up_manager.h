#pragma once

#include "runtime/component/component.h"
#include "runtime/component/focus_manager.h" // most pop-ups are containers of this kind

namespace rillex {

enum class Modal { No, Yes };

// Shows views above the application.
//
// A modal pop-up lies on a shield that keeps the pointer from everything beneath it. The pop-up's styles
// "modalTransparency", "modalTransparencyBlur" and "modalTransparencyColor" say how the shield looks. A press that goes
// down outside a pop-up is told to it by Component::PressOutside.
namespace popups {

void add(const Ref<DisplayObject>& popup, DisplayObject* parent, Modal modal = Modal::No);
void remove(DisplayObject* popup);
void center(DisplayObject* popup); // on the parent that it was added with
bool isOpen(const DisplayObject* popup);

} // namespace popups

} // namespace rillex

#pragma once

#include "runtime/display/stage.h"

namespace rillex {

// A view with a button that the Enter key presses from anywhere inside it.
class FocusContainer {
public:
    virtual ~FocusContainer() = default;
    InteractiveObject* defaultButton() const { return _defaultButton.get(); }
    void setDefaultButton(InteractiveObject* button) { _defaultButton = button; }

private:
    Weak<InteractiveObject> _defaultButton;
};

// Lets the keyboard press buttons on a stage: Space and Enter the focused one, Enter in any other place the default
// button of the nearest container that has one.
void pressButtonsByKey(Stage& stage);

} // namespace rillex

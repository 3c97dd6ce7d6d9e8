#pragma once

#include "ui/controls/choice_looks.h"

namespace rillex::ui {

// The radio button of the UI. VXStyleUtils::createVXRadioButton() makes it.
class VXRadioButton : public RadioButton, public ChoiceLooks {
public:
    void move(double x, double y) override { RadioButton::move(std::trunc(x), std::trunc(y)); }
};

} // namespace rillex::ui

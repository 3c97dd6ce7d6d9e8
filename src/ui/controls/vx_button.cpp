#include "ui/controls/vx_button.h"

namespace rillex::ui {

VXButton::VXButton()
{
    setMinWidth(5);
}

void VXButton::move(double x, double y)
{
    StyledButton::move(std::trunc(x), std::trunc(y));
}

} // namespace rillex::ui

/*
 * A push button that adds whole-pixel positions, a minimum width and four more named properties to
 * StyledButton.
 */
#include "ui/controls/vx_button.h"

#include "runtime/object/properties.h"

namespace rillex::ui {

VXButton::VXButton()
{
    setMinWidth(5);
}

void VXButton::move(double x, double y)
{
    // trunc() cuts towards zero: 10.7 becomes 10 and -3.7 becomes -3.
    StyledButton::move(std::trunc(x), std::trunc(y));
}

const PropertyTable& VXButton::properties() const
{
    static const PropertyTable table(StyledButton::properties(),
        {
            field<&VXButton::type>(u"type"_s),
            field<&VXButton::leftPadding>(u"leftPadding"_s),
            field<&VXButton::rightPadding>(u"rightPadding"_s),
            field<&VXButton::gap>(u"gap"_s),
        });
    return table;
}

} // namespace rillex::ui

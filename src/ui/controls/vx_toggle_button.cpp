/*
 * Passes the selection colour on as a style and makes four fields reachable by name, in a property
 * table that is added to StyledButton's.
 */
#include "ui/controls/vx_toggle_button.h"

#include "runtime/object/properties.h"

namespace rillex::ui {

void VXToggleButton::setSelectionColor(const QString& name)
{
    setColorStyle(u"selectionColor"_s, name);
}

const PropertyTable& VXToggleButton::properties() const
{
    // Built on the first call and shared by all toggle buttons, so it refers to members, not to
    // one button's values.
    static const PropertyTable table(StyledButton::properties(),
        {
            field<&VXToggleButton::positionInButtonBar>(u"positionInButtonBar"_s),
            field<&VXToggleButton::drawNormalBackground>(u"drawNormalBackground"_s),
            field<&VXToggleButton::selectedIconColor>(u"selectedIconColor"_s),
            field<&VXToggleButton::selectedTextColor>(u"selectedTextColor"_s),
        });
    return table;
}

} // namespace rillex::ui

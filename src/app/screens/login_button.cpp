/*
 * Sets a button's label, text style and background colours, and lets callers replace four of those
 * colours.
 */
#include "app/screens/login_button.h"

#include "app/screens/style_table.h"

namespace rillex::app {

LoginButton::LoginButton()
{
    _label = u"LOGIN"_s;
    _voStyle = styleOf({ .size = 14, .alignment = u"center", .text = u"white", .background = u"primary primaryHover primaryDown primary primary" });
}

void LoginButton::changeColors(const std::array<quint32, 4>& colors)
{
    _voStyle.setBGColors(colors[0], colors[1], colors[2], colors[3]);
    // Redrawn at once to show the new colours.
    drawBG();
}

} // namespace rillex::app

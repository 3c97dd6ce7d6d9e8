/*
 * Draws and lays out a button with a centred label, adds a frame while it has the focus, and turns
 * a key press and its release into a click. Gaining or losing the focus runs drawBG() again, so
 * the frame appears and goes with it.
 */
#include "app/screens/common/forms/login_button.h"

#include "app/screens/common/looks/style_table.h"
#include "runtime/display/text_field.h"
#include "runtime/event/input_events.h"

namespace rillex::app {

LoginButton::LoginButton()
{
    _label = u"LOGIN"_s;
    _voStyle = styleOf({ .size = 14, .alignment = u"center", .text = u"white", .background = u"primary primaryHover primaryDown primary primary" });
    for (const QString& type : { FocusEvent::In, FocusEvent::Out })
        addEventListener(type, { this, &LoginButton::drawBG });
}

// The label stands exactly in the middle, also where it is wide.
void LoginButton::resizeChildren()
{
    ButtonSprite::resizeChildren();
    if (textDisplay && !icon())
        textDisplay->setX(toInteger((unscaledWidth - textDisplay->width()) / 2));
}

void LoginButton::drawBG()
{
    ButtonSprite::drawBG();
    if (!hasFocus())
        return;
    const int inset = scaled(4);
    graphics().beginFill(_voStyle.fontColor);
    graphics().drawFrame(inset, inset, unscaledWidth - 2 * inset, unscaledHeight - 2 * inset, scaled(2));
    graphics().endFill();
}

// When the key is released, so that one that is held presses once.
void LoginButton::handleKey(KeyEvent& event)
{
    const bool presses = event.key == Qt::Key_Return || event.key == Qt::Key_Enter || event.key == Qt::Key_Space;
    // Each key event replaces the flag, and only a pressing key going down sets it. Down, Down, Up
    // therefore clicks once, while an Up without its Down, or with another key in between, does
    // nothing.
    const bool wasPressed = std::exchange(_isPressedByKey, presses && event.type() == KeyEvent::Down);
    if (presses && wasPressed && event.type() == KeyEvent::Up && acceptsPointer())
        clickComplete();
}

void LoginButton::changeColors(const std::array<quint32, 4>& colors)
{
    _voStyle.setBGColors(colors[0], colors[1], colors[2], colors[3]);
    drawBG();
}

} // namespace rillex::app

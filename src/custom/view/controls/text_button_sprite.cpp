/*
 * Sets up a label button without border or default background, with equal side paddings.
 */
#include "custom/view/controls/text_button_sprite.h"

namespace rillex::custom {

TextButtonSprite::TextButtonSprite()
{
    _hasBorder = false;
    _boolDrawDefaultBorder = false;
    _boolDrawDefaultBG = false;
    intPaddingLeft = intPaddingRight = scaled(8);
}

} // namespace rillex::custom

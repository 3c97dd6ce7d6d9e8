#pragma once

#include "custom/view/controls/label_button_sprite.h"

namespace rillex::custom {

// Only a text, which changes its colour with the state.
class TextButtonSprite : public LabelButtonSprite {
public:
    TextButtonSprite();

    inline static const QString SIZE_CHANGED = u"TextButtonSpriteWidthChangeEvent"_s; // by its text

protected:
    QString sizeChangedType() const override { return SIZE_CHANGED; }
};

} // namespace rillex::custom

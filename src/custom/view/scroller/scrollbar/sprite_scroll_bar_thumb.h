#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex::custom {

// The thumb of a scroll bar: a thin line along the middle of the strip that takes the pointer in all of its width.
class SpriteScrollBarThumb : public CustomSprite {
public:
    void setVoStyle(const VOComponentStyle& style) { _voStyle = style; } // the thumb has its font colours
    void updateStyles(int shapeType); // 2: with round ends
    void setPressed(bool pressed); // after the release it is at rest until the pointer comes anew

    void resize() override { draw(); }

protected:
    explicit SpriteScrollBarThumb(Qt::Orientation orientation);

private:
    void setRollOver(bool over);
    void rollOverHandler() { setRollOver(true); }
    void rollOutHandler() { setRollOver(false); }
    void draw();

    Qt::Orientation _orientation;
    VOComponentStyle _voStyle;
    VOButtonState _state;
    int scrollBarShapeType = 2;
    int intTrackW;
};

} // namespace rillex::custom

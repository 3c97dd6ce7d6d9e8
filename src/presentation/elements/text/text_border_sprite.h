#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "presentation/elements/text/text_border_vo.h"
#include "runtime/display/clip.h"

namespace rillex::presentation {

// One stroke of a text's border: a bar, or a clip in the border's colour that rests on its first frame.
class TextBorderSprite : public custom::CustomSprite {
public:
    const TextBorderVO& data() const { return _data; }
    void setData(const TextBorderVO& stroke); // a clip that keeps its shape decides how thick the stroke is
    Clip* clip() const { return _clip; } // null for a bar
    void moveTo(int y);
    void rest(); // as it is after its entrance

    void resize() override;

private:
    TextBorderVO _data;
    Ref<Clip> _clip;
};

} // namespace rillex::presentation

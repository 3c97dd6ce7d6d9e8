#pragma once

#include "charts/model/vo/inline_edit.h"
#include "charts/view/controls/custom_sprite.h"

namespace rillex::charts {

// A handle by which one value is dragged. It tells DATA_INLINE_EDIT_BEGIN, DATA_INLINE_EDIT and DATA_INLINE_EDIT_COMPLETE, bubbling,
// each with the VODataChange of the drag. Whoever offers dragging puts the new value into that.
class InlineDataEditor : public CustomSprite {
public:
    const VOInlineEditor& voData() const { return _voData; }
    void setVoData(const VOInlineEditor& data);
    double scaleValue() const { return _glyph->scaleX(); }
    void setScaleValue(double scale); // of the glyph, about the handle's middle
    Sprite* glyph() const { return _glyph; }

    void resize() override;
    void removeEvents();
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    void addEvents();
    void hovered(PointerEvent& event);
    void pressed(PointerEvent& event);
    void dragged(PointerEvent& event);
    void released(PointerEvent& event);

    VOInlineEditor _voData;
    Ref<VODataChange> _change = make<VODataChange>();
    Ref<Sprite> _glyph = make<Sprite>();
    QList<Weak<DisplayObject>> _heard; // where the pointer is followed during a drag
    bool _isHovered = false;
    bool _isPressed = false;
};

} // namespace rillex::charts

#pragma once

#include "custom/view/controls/button_base_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::custom {

// The thumb of a slider: a small circle that grows into a disc with the value while the pointer is there or drags it. Its
// origin is its middle.
class HSliderThumbSprite : public ButtonBaseSprite {
public:
    HSliderThumbSprite();

    void updateData() override;
    void removeAllItems() override;

    // A drag goes on, wherever the pointer is, until the release.
    inline static const QString THUMB_DRAG_BEGIN = u"HSliderSpriteThumbDragBeginEvent"_s;
    inline static const QString THUMB_DRAGGING = u"HSliderSpriteThumbDraggingEvent"_s;
    inline static const QString THUMB_DRAG_COMPLETE = u"HSliderSpriteThumbDragCompleteEvent"_s;

protected:
    void createButtonItems() override;
    void resizeChildren() override;
    void doUserInteraction() override;
    void drawBG() override;
    void addMouseReleaseEvents() override;
    void removeMouseReleaseEvents() override;
    void mouseDownHandler(Event& event) override;
    void mouseUpHandler(Event& event) override;

private:
    void mouseMoveHandler(PointerEvent& event);
    bool isGrown() const { return _isMouseOver || _isMouseDown || _selected; }

    int intRadius;
    int intExpandRadius;
    Ref<CustomShape> shCircle;
    Ref<CustomSprite> spDisc;
    Ref<TextField> textDisplay;
    Weak<Stage> _dragStage;
};

} // namespace rillex::custom

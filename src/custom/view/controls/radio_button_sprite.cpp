/*
 * Draws the round mark of a selection button and lets a click turn the selection on but not off.
 * The base class places the mark and calls drawMark whenever it draws its background.
 */
#include "custom/view/controls/radio_button_sprite.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"

namespace rillex::custom {

RadioButtonSprite::RadioButtonSprite() : SelectionButton(EditorStyle::voRadioButton), intSelectedDotSize(scaled(6)) {}

Ref<CustomSprite> RadioButtonSprite::createMark()
{
    return make<CustomSprite>();
}

// Of the style's extra colours, the second to the fourth colour the dot under the pointer, pressed and selected.
void RadioButtonSprite::drawMark()
{
    const ControlState state = voState().shown();
    // The dot also shows under the pointer and while pressed, before anything is selected.
    const bool hasDot = state != ControlState::Normal && state != ControlState::Disabled;
    const int dotColor = state == ControlState::Selected ? 3 : state == ControlState::MouseDown ? 2 : 1;
    // The frame is twice this radius wide, not as wide as the mark, so ring and disc share one
    // circle even when the width is odd.
    const int radius = toInteger(spMark->width() * 0.5);
    spMark->graphics().redraw([&](Graphics& g) {
        g.beginFill(_voStyle.bgColor);
        g.drawCircle(radius, radius, radius);
        g.beginFill(_voStyle.borderColorIn(state));
        g.drawFrame(0, 0, 2 * radius, 2 * radius, intBorder, CornerRadii::all(radius));
        if (hasDot) {
            g.beginFill(_voStyle.extraColors.value(dotColor));
            g.drawCircle(radius, radius, toInteger(intSelectedDotSize * 0.5));
        }
        g.endFill();
    });
}

void RadioButtonSprite::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    if (_selected)
        return;
    // Selected before the event goes out, so that a listener already finds the new state.
    setSelected(true);
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK);
}

} // namespace rillex::custom

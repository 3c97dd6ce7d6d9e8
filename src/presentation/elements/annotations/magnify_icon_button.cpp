/*
 * Draws a round button that is slightly see-through at rest and solid in its other states. While
 * it is draggable, a release resets it without counting as a click.
 */
#include "presentation/elements/annotations/magnify_icon_button.h"

#include "custom/model/editor_style_model.h"

namespace rillex::presentation {

static constexpr double restingAlpha = 0.8;

MagnifyIconButton::MagnifyIconButton()
{
    _voStyle = custom::EditorStyleModel::instance().style(custom::EditorStyle::voMagnifierIconButton);
    _selectable = true;
    _hasBorder = true;
    _changeSelectedStateOnClick = false;
    _boolApplyDefaultIconColorTransform = true;
    addEventListener(PointerEvent::Down, [](Event& event) { event.stopPropagation(); });
}

void MagnifyIconButton::drawBG()
{
    updateColorStyles();
    // One radius serves both axes, so the circle follows the width alone.
    const int radius = toInteger(unscaledWidth / 2);
    graphics().redraw([&](Graphics& g) {
        drawHitArea(g);
        g.beginFill(backgroundColor(), voState().shown() == custom::ControlState::Normal ? restingAlpha : 1);
        g.drawCircle(radius, radius, radius);
        g.endFill();
    });
    drawBorder();
}

void MagnifyIconButton::drawBorder()
{
    RoundIconButtonSprite::drawBorder();
    // The inherited drawing comes first, so that this alpha has the last word. The border may be
    // missing.
    if (shBorder)
        shBorder->setAlpha(restingAlpha);
}

void MagnifyIconButton::mouseUpHandler(Event& event)
{
    if (_draggable)
        mouseOutHandler(event); // no click, but it is ready for the next press
    else
        RoundIconButtonSprite::mouseUpHandler(event);
}

} // namespace rillex::presentation

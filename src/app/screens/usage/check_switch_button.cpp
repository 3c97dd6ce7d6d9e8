/*
 * Paints the knob of one switch position and sends BUTTON_CLICK when a press is complete. drawBG
 * gives the sprite itself a hit area, while the knob is a child with graphics of its own.
 * setAlignPosition lays things out again, so it may come before or after the knob is made.
 */
#include "app/screens/usage/check_switch_button.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_style_model.h"

namespace rillex::app {

using namespace custom;

CheckSwitchButton::CheckSwitchButton() : intKnobSize(scaled(16))
{
    _boolDrawDefaultBG = false;
    _voStyle = EditorStyleModel::instance().style(EditorStyle::voColorPalletteItem);
}

void CheckSwitchButton::setAlignPosition(const QString& position)
{
    _alignPosition = position;
    resize();
}

void CheckSwitchButton::createButtonItems()
{
    shKnob = addChild(make<CustomShape>());
    shKnob->setSize(intKnobSize, intKnobSize);
}

void CheckSwitchButton::resizeChildren()
{
    ButtonBaseSprite::resizeChildren();
    if (!shKnob || !isValidSize() || _alignPosition.isEmpty())
        return;
    // At scale 1 a button 26 wide has its knob of 16 at x 0 for "L" and at x 10 for the rest.
    const double x = _alignPosition == u"L"_s ? 0 : toInteger(unscaledWidth - intKnobSize);
    shKnob->move(x, toInteger((unscaledHeight - intKnobSize) / 2));
}

void CheckSwitchButton::drawBG()
{
    graphics().redraw([this](Graphics& g) { drawHitArea(g); });
    if (!shKnob)
        return;
    shKnob->graphics().redraw([this](Graphics& g) {
        const int middle = intKnobSize / 2;
        g.beginFill(_voStyle.bgColorIn(voState().shown()));
        g.drawCircle(middle, middle, middle);
        g.endFill();
    });
}

void CheckSwitchButton::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK);
}

void CheckSwitchButton::removeAllItems()
{
    ButtonBaseSprite::removeAllItems();
    // resizeChildren and drawBG take null to mean that there is no knob to place or paint.
    shKnob = nullptr;
}

} // namespace rillex::app

/*
 * Shows one VOCustomColor as a disc inside a round button and reports the click that selects it.
 * The disc is made in createButtonItems, centred in resizeChildren and coloured in drawBorder,
 * which also draws the ring. The button selects itself but leaves its neighbours alone, so its
 * owner has to deselect them.
 */
#include "custom/view/controls/colorpicker/color_selector_button.h"

#include "custom/events/editor_event.h"
#include "custom/model/editor_style_model.h"
#include "custom/model/vo/vo_custom_color.h"
#include "custom/view/controls/colorpicker/color_disc.h"

namespace rillex::custom {

ColorSelectorButton::ColorSelectorButton() : _voColor(make<VOCustomColor>()), intColorSize(scaled(16))
{
    _selectable = true;
    _hasBorder = true;
    _boolDrawDefaultBG = false;
    intBorder = scaled(2);
    _voStyle = EditorStyleModel::instance().style(EditorStyle::voColorPalletteItem);
}

ColorSelectorButton::~ColorSelectorButton() = default;

void ColorSelectorButton::createButtonItems()
{
    shContent = addChild(make<ColorDisc>());
    shContent->setSize(intColorSize, intColorSize);
}

void ColorSelectorButton::setVoColor(const Ref<VOCustomColor>& color)
{
    _voColor = color;
    resize();
}

void ColorSelectorButton::resizeChildren()
{
    ButtonBaseSprite::resizeChildren();
    if (shContent)
        shContent->move(toInteger((unscaledWidth - intColorSize) * 0.5), toInteger((unscaledHeight - intColorSize) * 0.5));
}

// The colour is read from _voColor at each drawing, so a change made in place inside that object
// shows at the next one.
void ColorSelectorButton::drawBorder()
{
    if (shContent && _voColor)
        shContent->setColor(_voColor->color());
    const ControlState state = voState().shown();
    // Half the width as corner radius makes the ring round; in the normal state its thickness is
    // 0.
    drawRing(state == ControlState::Normal ? 0 : intBorder, _voStyle.borderColorIn(state), CornerRadii::all(unscaledWidth * 0.5));
}

void ColorSelectorButton::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    // A click on the selected button neither clears it nor sends the event again.
    if (isSelected())
        return;
    setSelected(true);
    dispatch<EditorEvent>(COLOR_SELECTOR_CLICK, record({ { u"index"_s, index() } }), Bubbles::Yes);
}

void ColorSelectorButton::removeAllItems()
{
    ButtonBaseSprite::removeAllItems();
    shContent = nullptr;
    _voColor = nullptr;
}

} // namespace rillex::custom

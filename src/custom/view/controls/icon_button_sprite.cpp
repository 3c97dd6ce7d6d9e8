/*
 * Runs a button whose only content is an optional icon. The icon is scaled and centred on layout,
 * then coloured or faded by the button's state, each under its own switch. A click may first turn
 * the selection around and then sends an event with the result.
 */
#include "custom/view/controls/icon_button_sprite.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_style_model.h"
#include "custom/utils/editor_util.h"

namespace rillex::custom {

IconButtonSprite::IconButtonSprite()
{
    intCornerRadius = intDefaultCornerRadius;
    _boolDrawDefaultBG = false;
    _boolApplyDefaultIconColorTransform = false;
    _voStyle = EditorStyleModel::instance().style(EditorStyle::voIconButtonDefault);
}

void IconButtonSprite::setAlphaValues(double normal, double hover, double down, double selected)
{
    numAlphaNormal = normal;
    numAlphaHover = hover;
    numAlphaDown = down;
    numAlphaSelected = selected;
    drawBG();
}

void IconButtonSprite::createButtonItems()
{
    // Index 0 puts the icon beneath any other children.
    if (_icon)
        addChildAt(_icon, 0);
}

void IconButtonSprite::resizeChildren()
{
    ButtonBaseSprite::resizeChildren();
    // icon() stays null until the button is initialized, even if _icon is already set.
    if (!icon() || !isValidSize())
        return;
    // Scaling comes first, since the centring uses the icon's final size: 16 in a button of 32
    // lands at 8.
    EditorUtil::scaleIcon(_icon);
    _icon->move(toInteger((unscaledWidth - _icon->width()) * 0.5), toInteger((unscaledHeight - _icon->height()) * 0.5));
}

void IconButtonSprite::updateColorStyles()
{
    if (_icon && _boolIconColorTransform)
        EditorUtil::applyButtonColorTransform(_icon, _voStyle, voState(), _boolApplyDefaultIconColorTransform);
    // The first match wins: selected, then pressed, then hovered. A selected icon therefore shows
    // no change of opacity under the pointer.
    if (_icon && _boolAlphaInteraction)
        _icon->setAlpha(_selected ? numAlphaSelected : _isMouseDown ? numAlphaDown : _isMouseOver ? numAlphaHover : numAlphaNormal);
    // Applies to the whole button, on top of the icon's own opacity.
    setAlpha(_enabled ? 1 : numDisabledAlpha);
}

void IconButtonSprite::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    // Turned before the dispatch, so "selected" in the event is the new state.
    if (_changeSelectedStateOnClick)
        setSelected(!_selected);
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK, record({ { u"selected"_s, _selected }, { u"data"_s, _data }, { u"index"_s, _index } }),
        _boolBubbleEvent ? Bubbles::Yes : Bubbles::No);
}

void IconButtonSprite::removeAllItems()
{
    ButtonBaseSprite::removeAllItems();
    _icon = nullptr;
}

} // namespace rillex::custom

/*
 * Two check boxes, one built on SelectionButton and one that is only a mark in the middle of the
 * button. Both leave the drawing to a CheckMark, and both flip the selection before they send the
 * click, so listeners read the new state.
 */
#include "custom/view/controls/check_box_sprite.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/view/controls/check_mark.h"

namespace rillex::custom {

CheckBoxSprite::CheckBoxSprite() : SelectionButton(EditorStyle::voCheckBox) {}

Ref<CustomSprite> CheckBoxSprite::createMark()
{
    return make<CheckMark>();
}

void CheckBoxSprite::drawMark()
{
    // The cast relies on createMark() above; a kind that makes another mark has to override this
    // as well.
    static_cast<CheckMark*>(spMark.get())->draw(voState(), _voStyle, intBorder, intDefaultCornerRadius);
}

void CheckBoxSprite::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    setSelected(!_selected);
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK);
}

// --- Without a label

CheckBoxSpriteIcon::CheckBoxSpriteIcon() : intTickW(scaled(16))
{
    _voStyle = EditorStyleModel::instance().style(EditorStyle::voCheckBox);
    _selectable = true;
    intBorder = hairline();
    // The base class still draws its transparent hit area, so the whole button takes the pointer,
    // not just the mark.
    _boolDrawDefaultBG = false;
}

void CheckBoxSpriteIcon::createButtonItems()
{
    spMark = addChild(make<CheckMark>());
}

void CheckBoxSpriteIcon::resizeChildren()
{
    ButtonBaseSprite::resizeChildren();
    if (!spMark || !isValidSize())
        return;
    spMark->setSize(intTickW, intTickW);
    spMark->move(toInteger((unscaledWidth - intTickW) / 2), toInteger((unscaledHeight - intTickW) / 2));
}

void CheckBoxSpriteIcon::drawBG()
{
    ButtonBaseSprite::drawBG();
    // Setters can draw before the button is built, when there is no mark yet.
    if (spMark)
        spMark->draw(voState(), _voStyle, intBorder, 0);
}

void CheckBoxSpriteIcon::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    setSelected(!_selected);
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK);
}

void CheckBoxSpriteIcon::removeAllItems()
{
    ButtonBaseSprite::removeAllItems();
    spMark = nullptr;
}

} // namespace rillex::custom

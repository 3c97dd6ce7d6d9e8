/*
 * Keeps a text field in step with a button's label and state colours. The field is created from
 * _label and later refreshed by updateData, so a label set early is not lost. The measuring
 * helpers return 0 while there is no field, which lets subclasses lay out at any time.
 */
#include "custom/view/controls/labelled_button.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

// Defined here because the header only forward-declares TextField, and its full type is known in
// this file.
LabelledButton::LabelledButton() = default;
LabelledButton::~LabelledButton() = default;

void LabelledButton::createButtonItems()
{
    textDisplay = addChild(EditorUtil::createTextField(_label, strEnComp, strEnNode, _voStyle));
}

void LabelledButton::updateData()
{
    if (textDisplay)
        textDisplay->setText(_label);
    ButtonBaseSprite::updateData();
}

void LabelledButton::updateColorStyles()
{
    EditorUtil::applyButtonTextFormat(textDisplay, _voStyle, voState());
}

double LabelledButton::labelWidth() const
{
    return textDisplay ? textDisplay->textWidth() : 0;
}

double LabelledButton::labelHeight() const
{
    return textDisplay ? textDisplay->textHeight() : 0;
}

void LabelledButton::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    // Comes before the record is built, so the event carries the selection after the click.
    setSelected(!_selected);
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK, record({ { u"selected"_s, _selected }, { u"data"_s, _data } }));
}

void LabelledButton::removeAllItems()
{
    ButtonBaseSprite::removeAllItems();
    textDisplay = nullptr;
}

} // namespace rillex::custom

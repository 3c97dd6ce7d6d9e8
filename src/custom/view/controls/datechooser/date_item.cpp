/*
 * Turns a labelled button into a calendar cell: the cell index decides the text colour, the day
 * number decides label and enabled state, and a completed click selects the cell and announces it
 * with a bubbling event.
 */
#include "custom/view/controls/datechooser/date_item.h"

#include "custom/events/editor_event.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

static constexpr quint32 _fontColorDefault = 0x242d30;
static constexpr quint32 _fontColorSelected = 0xffffff;

DateItem::DateItem()
{
    _selectable = true;
    _voStyle.setFontStyles({}, scaled(14), _fontColorDefault, u"center"_s);
    _voStyle.setFontColors(_fontColorDefault, _fontColorDefault, _fontColorDefault, _fontColorSelected);
    _voStyle.setBGColors(0xffffff, 0xe1e8eb, 0xedf3f5, 0x2fb7f0);
}

void DateItem::setIndex(int index)
{
    LabelledButton::setIndex(index);
    // Cell 14 gives 14 % 7 = 0 and is a Sunday, cell 15 gives 1 and is not. The selected colour is
    // the same for both.
    const quint32 color = index % columnCount == 0 ? fontColorSun : _fontColorDefault;
    _voStyle.setFontColors(color, color, color, _fontColorSelected);
    resize();
}

void DateItem::setDateValue(int day)
{
    _dateValue = day;
    const bool isDay = day >= 1 && day <= 31;
    setLabel(isDay ? toText(day) : QString());
    setEnabled(isDay);
}

void DateItem::resizeChildren()
{
    LabelledButton::resizeChildren();
    if (!textDisplay)
        return;
    textDisplay->setWidth(unscaledWidth);
    textDisplay->setHeight(toInteger(labelHeight() + intTextOffsetH));
    // Centred by the label's height rather than the field's: a label 16 high in a cell of 40
    // starts at 12, less intTextOffsetY.
    textDisplay->setY(toInteger((unscaledHeight - labelHeight()) * 0.5 - intTextOffsetY));
}

void DateItem::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    setSelected(true);
    dispatch<EditorEvent>(DATE_ITEM_SELECT, record({ { u"index"_s, index() }, { u"date"_s, _dateValue } }), Bubbles::Yes);
}

} // namespace rillex::custom

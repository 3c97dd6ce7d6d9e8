/*
 * Shows a list row with an optional icon on the left and the text in the remaining width, both
 * centred in height. A click selects the row before it sends its event, so listeners already see
 * the new state.
 */
#include "custom/view/controls/button_drop_down_item.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_constants.h"
#include "custom/model/editor_style_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

ButtonDropDownItem::ButtonDropDownItem()
{
    _voStyle = EditorStyleModel::instance().style(EditorStyle::voDropDownListItem);
    _selectable = true;
    unscaledHeight = EditorConstants::intCalloutItemH();
    disableHandCursorMode();
}

void ButtonDropDownItem::createButtonItems()
{
    LabelledButton::createButtonItems();
    if (_icon)
        addChild(_icon);
}

void ButtonDropDownItem::updateColorStyles()
{
    LabelledButton::updateColorStyles();
    EditorUtil::applyButtonColorTransform(_icon, _voStyle, voState());
}

void ButtonDropDownItem::resizeChildren()
{
    LabelledButton::resizeChildren();
    if (!isValidSize() || !textDisplay)
        return;
    // x runs from left to right. With paddings of 15, a gap of 10, a scaled icon of 16 and a row
    // of 200, the text starts at 41 and is 200 - 41 - 15 = 144 wide.
    int x = intPaddingLeft;
    if (_icon) {
        EditorUtil::scaleIcon(_icon);
        _icon->move(x, toInteger((unscaledHeight - _icon->height()) / 2));
        x += toInteger(_icon->width() + intGap);
    }
    const double textHeight = labelHeight();
    textDisplay->setWidth(toInteger(unscaledWidth - x - intPaddingRight));
    textDisplay->setHeight(toInteger(textHeight + intTextOffsetH));
    textDisplay->move(x, toInteger((unscaledHeight - textHeight) / 2) - intTextOffsetY);
}

void ButtonDropDownItem::clickComplete()
{
    ButtonBaseSprite::clickComplete();
    // A selected row stays silent. One that isn't selectable never gets past setSelected() as
    // selected, so it sends the event on each click.
    if (_selected)
        return;
    setSelected(true);
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK);
}

void ButtonDropDownItem::removeAllItems()
{
    LabelledButton::removeAllItems();
    _icon = nullptr;
}

} // namespace rillex::custom

/*
 * Joins a text field and a narrow drop-down button into one control. The field holds the value,
 * and choosing from the list merely writes the label into it, so text() has one source whichever
 * way the answer came.
 */
#include "suite/panels/combo_box.h"

#include "ui/controls/vx_drop_down_list.h"
#include "ui/controls/vx_text_field.h"

namespace rillex::suite {

static constexpr int listButtonWidth = 36;

ComboBox::ComboBox() : _field(addChild(make<ui::VXTextField>()))
{
    _field->setPrompt({});
    const auto list = make<ui::VXDropDownList>();
    list->setLabel(u""_s);
    list->commitSelectionToOpenButton = list->commitSelectionToLabel = list->autoSize = false;
    list->popupDirection = ui::VXDropDownList::POPUP_BOTTOM_LEFT; // below the line
    list->setWidth(listButtonWidth);
    list->addEventListener(Event::Change, { this, &ComboBox::chosen });
    _list = addChild(list);
}

void ComboBox::setDataProvider(const Ref<List>& items)
{
    _list->setDataProvider(items);
}

QString ComboBox::text() const
{
    return _field->text();
}

void ComboBox::setText(const QString& text)
{
    _field->setText(text);
}

void ComboBox::chosen(Event& event)
{
    // The list's own event ends here. Listeners get one from the box instead, sent after the text
    // is in place so that they read the new value.
    event.stopPropagation();
    setText(_list->selectedItem()[u"label"_s].toText());
    dispatch(Event::Change);
}

void ComboBox::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    _field->setWidth(width - listButtonWidth);
    _field->setHeight(height);
    // The opened list is as wide as the whole box, not as its button: at width 200 the field takes
    // 164, the button starts there, and the list opens 200 wide.
    _list->dropDownListWidth = toInteger(width);
    _list->setDropdownButtonHeight(toInteger(height));
    _list->move(width - listButtonWidth, 0);
}

} // namespace rillex::suite

/*
 * Sets a label beside either a text box or a dropdown, as fieldType says at the moment when the
 * children are created. A choice from the dropdown arrives as an event and is kept in
 * _dimensionType, while typed text stays in its box and is read from there on request. So after
 * removeAllItems() the typed text can no longer be read, but the last choice can.
 */
#include "app/screens/common/forms/custom_form_field.h"

#include "app/screens/common/forms/d_text_field.h"
#include "app/screens/common/forms/entry_field.h"
#include "app/screens/common/forms/floater_dropdown_button.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/event/data_event.h"

namespace rillex::app {

CustomFormField::CustomFormField() : CustomSprite(custom::Input::On, custom::Input::On), intButtonH(scaled(50)), intGap(scaled(5)) {}

void CustomFormField::createChildren()
{
    CustomSprite::createChildren();
    custom::VOComponentStyle style = SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem);
    style.setFontSize(scaled(12));
    tfFormLabel = addChild(custom::EditorUtil::createTextField(label, {}, {}, style));

    // Another fieldType than these two leaves the row with its label alone.
    if (fieldType == FORM_FIELD_TYPE_TEXT) {
        tiFormTextField = addChild(make<DTextField>(Lines::One));
        tiFormTextField->setPromptMail(prompt);
    } else if (fieldType == FORM_FIELD_TYPE_DROPDOWN) {
        ddlDropdown = addChild(make<FloaterDropdownButton>());
        ddlDropdown->setName(u"diagramOptions"_s);
        ddlDropdown->type = u"diagramOptions"_s;
        ddlDropdown->setDropDownW(scaled(200));
        ddlDropdown->setDataProvider(dropdownDataProvider);
        ddlDropdown->setHeight(intButtonH);
        // With no entries the button takes no label from its list, so the prompt set here stays.
        if (dropdownDataProvider.isEmpty())
            ddlDropdown->setLabel(prompt);
    }
    resize();
    // The button's event bubbles, which is why the row can listen on itself.
    addEventListener(FloaterDropdownButton::VALUE_CHANGE, { this, &CustomFormField::valueChangeHandler });
}

void CustomFormField::removeAllItems()
{
    CustomSprite::removeAllItems();
    tfFormLabel = nullptr;
    tiFormTextField = nullptr;
    ddlDropdown = nullptr;
}

void CustomFormField::resize()
{
    if (!tfFormLabel)
        return;
    const double textWidth = tfFormLabel->textWidth();
    tfFormLabel->setWidth(labelWidth != 0 ? labelWidth : textWidth + intGap);
    tfFormLabel->setY(toInteger((unscaledHeight - tfFormLabel->textHeight()) / 2));
    // The label is placed even without a valid size; only the value needs the width of the row.
    if (!isValidSize())
        return;
    // With labelWidth 100, a gap of 5 and a row 300 wide, the value starts at 105 and is 195 wide.
    const double valueWidth = unscaledWidth - tfFormLabel->width() - intGap;
    if (tiFormTextField) {
        tiFormTextField->move(labelWidth != 0 ? labelWidth + intGap : textWidth + intGap, 0);
        tiFormTextField->setSize(valueWidth, unscaledHeight);
    }
    if (ddlDropdown) {
        ddlDropdown->move(tfFormLabel->width() + intGap, 0);
        ddlDropdown->setSize(valueWidth, unscaledHeight);
    }
}

// --- The value

// Choosing the entry that only asks for a choice leaves the former one.
void CustomFormField::valueChangeHandler(DataEvent& event)
{
    const QString value = event.data[u"value"_s].toText();
    if (!value.isEmpty())
        _dimensionType = value;
    resize();
}

QString CustomFormField::selectedValue() const
{
    if (fieldType == FORM_FIELD_TYPE_DROPDOWN)
        return _dimensionType;
    return tiFormTextField ? tiFormTextField->textEditor->text() : QString();
}

QString CustomFormField::enteredText() const
{
    return tiFormTextField ? tiFormTextField->enteredText() : QString();
}

int CustomFormField::dimension() const
{
    return Value(selectedValue()).toInteger();
}

} // namespace rillex::app

#pragma once

#include "app/screens/common/forms/vo_floater_dropdown_item.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class DataEvent;
class TextField;
} // namespace rillex

namespace rillex::app {

class DTextField;
class FloaterDropdownButton;

// A row of a form: a label, and to its right a text to fill in or a list to choose from. What is set here counts from the
// moment when the row is shown, so it comes first; the height too.
class CustomFormField : public custom::CustomSprite {
public:
    inline static const QString FORM_FIELD_TYPE_TEXT = u"text"_s;
    inline static const QString FORM_FIELD_TYPE_DROPDOWN = u"dropdown"_s;

    CustomFormField();

    QString label;
    QString prompt;
    QString fieldType = FORM_FIELD_TYPE_TEXT;
    FloaterDropdownItems dropdownDataProvider;
    int labelWidth = 0; // 0: that of its text

    // The last choice that stands for something, or the text as it is shown, which may be the prompt.
    QString selectedValue() const;
    QString enteredText() const; // without the prompt
    const QString& dimensionType() const { return _dimensionType; }
    int dimension() const; // the text as a whole number; 0 when it is none

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;

private:
    void valueChangeHandler(DataEvent& event);

    int intButtonH;
    int intGap;
    QString _dimensionType;
    TextField* tfFormLabel = nullptr; // a child, as the next ones
    DTextField* tiFormTextField = nullptr;
    FloaterDropdownButton* ddlDropdown = nullptr;
};

} // namespace rillex::app

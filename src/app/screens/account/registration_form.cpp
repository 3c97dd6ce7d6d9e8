#include "app/screens/account/registration_form.h"

#include "app/device_service.h"
#include "app/screens/common/forms/d_text_field.h"
#include "app/screens/common/forms/entry_field.h"

namespace rillex::app {

RegistrationForm::RegistrationForm(const QString& header, const QString& submit, const QString& sending)
    : AccountForm({ .header = header, .subHeader = {}, .submit = submit, .sending = sending, .sendAgain = submit }, BackButton::Yes)
{
}

void RegistrationForm::removeAllItems()
{
    AccountForm::removeAllItems();
    _fields.clear();
}

// --- Fields

DTextField* RegistrationForm::createTextField(const QString& prompt, Masked masked)
{
    DTextField* field = addField(make<DTextField>(Lines::One));
    field->setPromptMail(prompt);
    field->textEditor->setMasked(masked == Masked::Yes);
    return field;
}

int RegistrationForm::plannedHeight() const
{
    return 6 * intTextEditorH + 3 * intTextEditorGapV + intButtonEditorGapV + intButtonH;
}

int RegistrationForm::layOutFields(double width)
{
    double y = 0;
    for (custom::CustomSprite* field : std::as_const(_fields)) {
        field->move(intTextEditorPaddingLeft, toInteger(y));
        field->setWidth(toInteger(width - 2 * intTextEditorPaddingLeft));
        y += field->height() + intTextEditorGapV;
    }
    return 5 * intTextEditorH + intTextEditorGapV;
}

// --- Sending

void RegistrationForm::request(const QString& command, const Form& parameters)
{
    askDeviceService(command, parameters, { this, &RegistrationForm::answered }, { this, &RegistrationForm::unanswered });
}

void RegistrationForm::answered(const Value& reply)
{
    if (!isAccepted(reply))
        return refused();
    succeeded();
    registered();
}

void RegistrationForm::refused()
{
    failed(u"Some error occured.Please try again"_s);
}

} // namespace rillex::app

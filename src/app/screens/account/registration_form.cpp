/*
 * Puts the fields of a registration in a column, sends their values and tells the outcome where
 * the user can see it. A subclass fills _fields through addField and calls request from its send.
 * A form still on the stage gets the answer in ended; otherwise the alerts tell it.
 */
#include "app/screens/account/registration_form.h"

#include "app/device_orders.h"
#include "app/screens/common/forms/d_text_field.h"
#include "app/screens/common/forms/entry_field.h"
#include "app/screens/common/user_alerts_controller.h"

namespace rillex::app {

RegistrationForm::RegistrationForm(const QString& header, const QString& submit, const QString& sending)
    : AccountForm({ .header = header, .subHeader = {}, .submit = submit, .sending = sending, .sendAgain = submit }, BackButton::Yes)
{
}

void RegistrationForm::removeAllItems()
{
    AccountForm::removeAllItems();
    // The list holds bare pointers, so layOutFields must not find removed fields in it.
    _fields.clear();
}

// --- Fields

DTextField* RegistrationForm::createTextField(const QString& prompt, Masked masked)
{
    DTextField* field = addField(make<DTextField>(Lines::One));
    field->setPromptMail(prompt);
    if (masked == Masked::Yes) {
        field->textEditor->setMasked(true);
        field->textEditor->setAllowedCharacters({}); // nobody would see which ones are missing
    }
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
        // Each field counts with its own height, so a higher one pushes the following ones down.
        y += field->height() + intTextEditorGapV;
    }
    return 5 * intTextEditorH + intTextEditorGapV;
}

// --- Sending

void RegistrationForm::request(const QString& command, const Form& parameters, const QString& success)
{
    // The answer can outlive the form: the form is held weakly, and both texts are copied.
    submitForm(command, parameters, [form = Weak(this), header = _captions.header, success](const OrderOutcome& told) {
        const OrderOutcome outcome { told.kind }; // the service's reasons are not meant for people
        if (form && form->stage())
            form->ended(outcome);
        else
            UserAlertsController::instance().tellOutcome(header, outcome, success);
    });
}

void RegistrationForm::ended(const OrderOutcome& outcome)
{
    if (!outcome.isDone())
        return failed(outcome.complaint());
    // Comes before registered, whose listeners may remove the form.
    succeeded();
    registered();
}

} // namespace rillex::app

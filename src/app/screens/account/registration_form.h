#pragma once

#include "app/screens/account/account_form.h"

namespace rillex {
class Form;
} // namespace rillex

namespace rillex::app {

class DTextField;
struct OrderOutcome;

// The forms that register something with the service: white boxes one below the other. What was sent goes on when the user
// leaves the form, who then hears in passing what came of it.
class RegistrationForm : public AccountForm {
public:
    void removeAllItems() override;

protected:
    RegistrationForm(const QString& header, const QString& submit, const QString& sending);

    // Children of spTextEditor, in their order
    template <typename T> T* addField(const Ref<T>& field)
    {
        field->setHeight(intTextEditorH);
        _fields.append(spTextEditor->addChild(field));
        return field;
    }
    enum class Masked { No, Yes }; // as a password
    DTextField* createTextField(const QString& prompt, Masked masked = Masked::No);

    int layOutFields(double width) override;
    int plannedHeight() const override;

    void request(const QString& command, const Form& parameters, const QString& success); // which people read when they have left
    virtual void registered() = 0; // the service has accepted it

private:
    void ended(const OrderOutcome& outcome);

    QList<custom::CustomSprite*> _fields;
};

} // namespace rillex::app

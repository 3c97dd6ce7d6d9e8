#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "runtime/display/text_field.h"

namespace rillex::app {

// A text to fill in. While it is empty and nobody types in it, a prompt stands there and says what belongs in it.
class EntryField : public TextField {
public:
    EntryField(const custom::VOComponentStyle& typing, const custom::VOComponentStyle& prompt);

    const QString& promptMail() const { return _promptMail; }
    void setPromptMail(const QString& prompt);
    void setMasked(bool masked); // shows dots for what is typed, as for a password

    QString enteredText() const; // "" while the prompt stands there
    void clear();

private:
    bool showsPromptMail() const { return !_promptMail.isEmpty() && text() == _promptMail; }
    void showPromptMail();
    void focusInHandler(Event& event);
    void focusOutHandler(Event& event);

    custom::VOComponentStyle _voTextEditor;
    custom::VOComponentStyle _voPrompt;
    QString _promptMail;
    bool _masked = false;
};

} // namespace rillex::app

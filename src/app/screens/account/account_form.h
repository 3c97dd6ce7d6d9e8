#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::app {

class FormScroller;
class LoginButton;

// What the forms of an account have in common: a logo, a title, fields in a column, a button, and below it a message when
// something is wrong. The button, or the Enter key in a field, checks what was entered and sends it; until the service answers
// the form takes no input, but it can be left.
class AccountForm : public custom::CustomSprite {
public:
    inline static const QString BACK_CLICK_EVENT = u"backClickEvent"_s;

    void showMessage(const QString& message); // "" hides it
    void updateNetStatus();

    void resize() override;
    void removeAllItems() override;

protected:
    struct Captions {
        QString header;
        QString subHeader;
        QString submit;
        QString sending;
        QString sendAgain; // after a failure
    };
    enum class BackButton { No, Yes };
    AccountForm(const Captions& captions, BackButton backButton);

    void createChildren() override;

    LoginButton* createButton(const QString& label);

    // Of each form
    virtual void createFields() = 0;
    virtual void createMoreButtons() {}
    virtual int layOutFields(double width) = 0; // in spTextEditor; returns how high they are together
    virtual int plannedHeight() const = 0;      // of fields and buttons: it decides where the form begins
    virtual QString firstMistake() const = 0;   // what people must do first; "" when everything is there
    virtual void send() = 0;
    virtual bool canBeCorrected() const { return false; } // while it is sent: its fields stay open

    void failed(const QString& message); // people can try again
    virtual void unanswered() { failed(noConnection); } // nothing came that the service can have said
    bool isSending() const { return _isSending; }
    void succeeded() { removeEvents(); } // the form stays as it is until it is removed

    const int intTextEditorW;
    const int intTextEditorH;
    const int intTextEditorGapV;
    const int intButtonH;
    const int intLogoHeaderGapV;
    const int intHeaderSubGapV;
    const int intSubHeaderEditorGapV;
    const int intButtonEditorGapV;
    const int intTextEditorPaddingLeft;
    const int intTextOffsetH;

    custom::VOComponentStyle _voTextEditor;
    custom::VOComponentStyle _voTextEditorPrompt;
    const Captions _captions;

    // Children, while there are any
    custom::CustomSprite* spTextEditor = nullptr;
    LoginButton* btnRegister = nullptr; // below the first one, where a form has it

private:
    inline static const QString noConnection = u"Please check your internet connection."_s;

    TextField* createLine(const QString& text, const char16_t* color, int size);
    void createBackButton();
    double layOutText(TextField& field, double x, double y, double width) const; // returns where it ends
    void submit();
    void setSending(bool sending);
    void keyDownHandler(KeyEvent& event);
    void backClickHandler(Event& event);
    void removeEvents();

    const BackButton _backButton;
    bool _isSending = false;
    FormScroller* _scroller = nullptr;
    DisplayObject* iconLogo = nullptr;
    TextField* textHeader = nullptr;
    TextField* textSubHeader = nullptr;
    TextField* textError = nullptr;
    LoginButton* btnLogin = nullptr;
};

} // namespace rillex::app

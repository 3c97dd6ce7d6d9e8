/*
 * Takes a user id and a password, sends them to the device service and, when the reply is
 * accepted, remembers the user and dispatches LOGIN_SUCCESS. The fields stay open while the login
 * is under way: focus in one of them leads to takeBack, which cancels the command that send left
 * in _login. A refusal or a missing answer clears the password and goes through failed, so that
 * people can try again.
 */
#include "app/screens/account/login_screen.h"

#include "app/device_service.h"
#include "app/screens/common/forms/entry_field.h"
#include "app/screens/common/forms/login_button.h"
#include "app/signed_in_user.h"
#include "custom/events/editor_event_constants.h"
#include "runtime/display/stage.h"
#include "suite/requests/ui_event.h"

namespace rillex::app {

using suite::UIEvent;

LoginScreen::LoginScreen()
    : AccountForm(
          {
              .header = u"Welcome to Rillex"_s,
              .subHeader = u"Login to continue."_s,
              .submit = u"LOGIN"_s,
              .sending = u"LOGGING IN..."_s,
              .sendAgain = u"LOG IN"_s,
          },
          BackButton::No)
{
}

// --- Fields

void LoginScreen::createFields()
{
    tiUserName = createField(u"Enter User id..."_s);
    tiPassword = createField(u"Enter Password..."_s);
    tiPassword->setMasked(true);
    // Makes the sprite itself the target of a click on the white boxes, the only target rowClicked
    // acts on.
    spTextEditor->setAcceptsPointer(true);
    spTextEditor->addEventListener(PointerEvent::Click, { this, &LoginScreen::rowClicked });
    // Focus goes to a field inside the sprite; in the capture phase the sprite hears of it on the
    // way down.
    spTextEditor->addEventListener(FocusEvent::In, { this, &LoginScreen::takeBack }, Capture::Yes);
}

void LoginScreen::createMoreButtons()
{
    btnRegister = createButton(u"REGISTER"_s);
    btnRegister->addEventListener(custom::EditorEventConstants::BUTTON_CLICK, { this, &LoginScreen::registerHandler });
}

EntryField* LoginScreen::createField(const QString& prompt)
{
    const auto field = make<EntryField>(_voTextEditor, _voTextEditorPrompt);
    field->setPromptMail(prompt);
    field->setMaxLength(300); // as much as the registration takes
    field->setHeight(scaled(22));
    return spTextEditor->addChild(field);
}

void LoginScreen::removeAllItems()
{
    AccountForm::removeAllItems();
    tiUserName = tiPassword = nullptr;
}

int LoginScreen::plannedHeight() const
{
    // The rows and the gap between them are the same sum that layOutFields returns. Another row
    // would change both, and drawRows and rowClicked too.
    return 2 * intTextEditorH + intTextEditorGapV + intButtonEditorGapV + 2 * intButtonH;
}

int LoginScreen::layOutFields(double width)
{
    const int secondRow = intTextEditorH + intTextEditorGapV;
    // Centres the lower field in its higher row. With rows of 50, a gap of 2 and fields of 22 the
    // inset is 14: the fields lie at 14 and 66, and the height returned is 102.
    const double inset = (intTextEditorH - tiUserName->height()) * 0.5;
    tiUserName->move(intTextEditorPaddingLeft, toInteger(inset));
    tiPassword->move(intTextEditorPaddingLeft, toInteger(secondRow + inset));
    for (EntryField* field : { tiUserName, tiPassword })
        field->setWidth(toInteger(width - 2 * intTextEditorPaddingLeft));
    drawRows(width);
    return secondRow + intTextEditorH;
}

// Two white boxes that together have round corners.
void LoginScreen::drawRows(double width)
{
    const double radius = scaled(4);
    spTextEditor->graphics().redraw([&](Graphics& g) {
        g.beginFill(0xffffff);
        g.drawRoundRect(0, 0, width, intTextEditorH, CornerRadii { .topLeft = radius, .topRight = radius });
        g.drawRoundRect(0, intTextEditorH + intTextEditorGapV, width, intTextEditorH, CornerRadii { .bottomLeft = radius, .bottomRight = radius });
        g.endFill();
    });
}

// The whole row is there to be typed in, not only the line of text in its middle.
void LoginScreen::rowClicked(PointerEvent& event)
{
    // A click on a field has that field as its target and is left alone. The focus set here passes
    // through takeBack as well, so a tap on a white box also cancels a login under way.
    if (event.target() == spTextEditor)
        stage()->setFocus(event.localPosition.y() < intTextEditorH ? tiUserName : tiPassword);
}

// --- Signing in

QString LoginScreen::firstMistake() const
{
    if (tiUserName->enteredText().isEmpty())
        return u"Enter valid user email"_s;
    return tiPassword->enteredText().isEmpty() ? u"Password field empty"_s : QString();
}

void LoginScreen::send()
{
    _login = askDeviceService(u"loginUser.php"_s, { { u"phonenumber"_s, tiUserName->enteredText() }, { u"password"_s, tiPassword->enteredText() } },
        { this, &LoginScreen::loginSuccessHandler }, { this, &LoginScreen::unanswered });
}

// Whoever goes back to the fields wants to change something, and need not wait for a service that doesn't answer.
void LoginScreen::takeBack()
{
    // Holds the command while it is being cancelled. Focus that comes before anything was sent
    // finds nothing to take back.
    const Ref<HiveCommand> login = _login.lock();
    if (!isSending() || !login)
        return;
    login->cancel();
    // No message, since nothing went wrong, and the password stays, since the user may only want
    // to correct it.
    failed({});
}

void LoginScreen::loginSuccessHandler(const Value& reply)
{
    if (!isLoginAccepted(reply)) {
        refused(reply[u"message"_s].toText());
        return;
    }
    // The form's events go first and the dispatch comes last: a listener may remove this screen,
    // and tiUserName has to be read before that.
    succeeded();
    rememberUser(reply[u"userId"_s], tiUserName->enteredText(), reply[u"community"_s] == Value(u"true"_s));
    dispatch<UIEvent>(LOGIN_SUCCESS, make<Record>());
}

void LoginScreen::unanswered()
{
    tiPassword->clear();
    AccountForm::unanswered();
}

void LoginScreen::refused(const QString& message)
{
    tiPassword->clear();
    // The service's own words come first; this sentence stands in when the reply has none.
    failed(message.isEmpty() ? u"The email or password you provided does not match with our records."_s : message);
}

void LoginScreen::registerHandler()
{
    stage()->setFocus(nullptr);
    dispatch<UIEvent>(REGISTER_CLICK, make<Record>());
}

} // namespace rillex::app

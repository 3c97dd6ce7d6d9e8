/*
 * Shows a message with up to four buttons and reports the answer. show() fills the alert, hands it
 * to the pop-up manager and adds it to the list behind shown(), whose last entry is the one that
 * removeAlert() and positionAlert() work on. Buttons, Enter and Escape all end in
 * alertActionHandler(), which takes the alert away and then dispatches a CloseEvent. removeAlert()
 * takes it away without an answer, so the close handler is not called.
 */
#include "suite/panels/custom_alert.h"

#include "runtime/component/button.h"
#include "runtime/component/pop_up_manager.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"
#include "runtime/event/input_events.h"
#include "runtime/time/clock.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/model/manage_model.h"
#include "suite/panels/jw_display_utils.h"
#include "suite/panels/jw_style_factory.h"
#include "suite/panels/label.h"

namespace rillex::suite {

static constexpr int buttonWidth = 60;
static constexpr int buttonGap = 15;

// How long the keys say nothing after a letter, and after a key that would have answered: who hits that again means it.
static constexpr double typingPause = 700; // milliseconds
static constexpr double answerPause = 250;

CloseEvent::CloseEvent(unsigned detail) : Event(JWEventConstants::EVENT_CLOSE), detail(detail) {}

// --- Those that are shown

static QList<Weak<CustomAlert>>& shown()
{
    static QList<Weak<CustomAlert>> alerts;
    // The list holds weak references and is tidied at each access, so an entry that callers get
    // from it is alive and has a parent at that moment.
    alerts.removeIf([](const Weak<CustomAlert>& alert) { return !alert || !alert->parent(); });
    return alerts;
}

Ref<CustomAlert> CustomAlert::show(DisplayObject& parent, const Setup& setup)
{
    const auto alert = make<CustomAlert>();
    // NONMODAL alone names no button, so the alert then keeps its default ones. The flags must be
    // in place before createChildren() reads them.
    if (setup.flags & (YES | NO | OK | CANCEL))
        alert->buttonFlags = setup.flags;
    alert->setText(setup.text);
    alert->setTitle(setup.title);
    alert->iconClass = setup.iconClass;
    if (setup.closeHandler)
        alert->addEventListener(JWEventConstants::EVENT_CLOSE, setup.closeHandler);
    alert->setWidth(300);
    alert->setHeight(90);
    alert->setStyleNameTitle(setup.styleNameTitle);
    alert->setStyleNameMessage(setup.styleNameMessage);
    // If someone is typing into an editable field when the alert appears, its keys wait for 700
    // ms, so that an Enter meant for the field does not answer the alert.
    const auto* text = parent.stage() ? dynamic_cast<TextField*>(parent.stage()->focus()) : nullptr;
    if (text && text->isEditable())
        alert->_keysAnswerFrom = Clock::now() + typingPause;
    popups::add(alert, &parent, setup.flags & NONMODAL ? Modal::No : Modal::Yes);
    // This must follow popups::add(): shown() drops alerts without a parent at its next call.
    shown().append(alert);
    positionAlert();
    return alert;
}

void CustomAlert::removeAlert()
{
    if (isDisplayed())
        shown().last().lock()->leave();
}

void CustomAlert::positionAlert()
{
    if (isDisplayed())
        popups::center(shown().last().get());
}

bool CustomAlert::isDisplayed()
{
    return !shown().isEmpty();
}

// --- One alert

CustomAlert::CustomAlert() : _message(addChild(make<Label>()))
{
    setHasShadow(false);
    setIsClose(false);
    _message->setStyleName(JWStyleFactory::STYLE_WHITE_CONTENT);
    _message->setStyle(u"color"_s, ManageModel::instance().objTheme.fontColor);
}

void CustomAlert::setText(const QString& text)
{
    _message->setText(text);
    // The height of the message decides where the buttons go, so a new text needs a new layout.
    invalidateDisplayList();
}

void CustomAlert::setStyleNameTitle(const QString& name)
{
    if (!name.isEmpty())
        titleLabel->setStyleName(name);
}

void CustomAlert::setStyleNameMessage(const QString& name)
{
    if (!name.isEmpty())
        _message->setStyleName(name);
    invalidateDisplayList();
}

void CustomAlert::createChildren()
{
    CustomPanel::createChildren();
    const struct {
        Flag flag;
        QString label;
        int nominalWidth; // centres the row, though all buttons are alike
    } kinds[] { { OK, u"Ok"_s, 40 }, { YES, u"Yes"_s, 60 }, { NO, u"No"_s, 40 }, { CANCEL, u"Cancel"_s, 80 } };
    for (const auto& kind : kinds) {
        if (!(buttonFlags & kind.flag))
            continue;
        Button* button = addChild(JWDisplayUtils::createButton(kind.label, buttonWidth, JWConstants::INT_BUTTON_HEIGHT));
        button->setName(kind.label.toUpper());
        // The flag is copied into each button's function, as the loop variable is gone by the time
        // of a click.
        button->addEventListener(PointerEvent::Click, { this, [this, answer = kind.flag](Event&) { alertActionHandler(answer); } });
        _buttons += button;
        _rowWidth += kind.nominalWidth + buttonGap;
    }
    addEvents();
}

void CustomAlert::updateDisplayList(double width, double height)
{
    CustomPanel::updateDisplayList(width, height);
    if (childCount() == 0)
        return; // it has let go of everything
    _message->setWidth(width - 2 * padding());
    _message->setHeight(_message->neededHeight());
    _message->move(padding(), headerHeight + padding());
    const double bottom = _message->y() + _message->height();
    // Yes and No count 60 + 15 + 40 + 15 = 130, so in an alert 300 wide the first button starts at
    // 85 and the second at 85 + 75 = 160.
    int x = toInteger((width - _rowWidth) / 2);
    for (Button* button : std::as_const(_buttons)) {
        button->move(x, bottom + 10);
        x += buttonWidth + buttonGap;
    }
    const double needed = bottom + (_buttons.isEmpty() ? 15 : 10 + JWConstants::INT_BUTTON_HEIGHT + 10);
    // The alert grows to fit but does not shrink. Once it has the needed height this branch is
    // skipped, so a repeated layout comes to rest.
    if (height < needed) {
        setHeight(needed);
        popups::center(this);
    }
}

void CustomAlert::keyDownHandler(KeyEvent& event)
{
    event.stopPropagation(); // what lies behind takes no keys meanwhile
    const bool isEnter = event.key == Qt::Key_Return || event.key == Qt::Key_Enter;
    const bool isAnswer = isEnter || event.key == Qt::Key_Escape;
    const double now = Clock::now();
    // Read before the limit is moved, or a key would silence itself. After a letter at 1000 ms the
    // keys wait until 1700; an Enter with text at 1500 is ignored and moves that to 1750, and one
    // at 1800 answers.
    const bool isTyping = now < _keysAnswerFrom;
    if (!event.text.isEmpty())
        _keysAnswerFrom = std::max(_keysAnswerFrom, now + (isAnswer ? answerPause : typingPause));
    // Enter reports YES and Escape CANCEL whichever buttons are shown, so a close handler has to
    // expect these two values in any case.
    if (isAnswer && !isTyping)
        alertActionHandler(isEnter ? YES : CANCEL);
}

void CustomAlert::alertActionHandler(Flag answer)
{
    // Leaving may drop the last other reference to the alert, and the dispatch below still needs
    // it.
    const Ref<CustomAlert> alive(this);
    // An alert that is already gone gives no second answer, for instance when a click follows a
    // key.
    if (!parent())
        return;
    // Taken away before the handler runs, so a handler that shows another alert does not find this
    // one still open.
    leave();
    dispatch<CloseEvent>(answer);
}

void CustomAlert::leave()
{
    setVisible(false);
    removeEvents();
    popups::remove(this);
}

} // namespace rillex::suite

/*
 * Builds and runs a form with a logo, header lines, fields and a button to submit it.
 * createChildren makes the parts from top to bottom, with createFields and createMoreButtons
 * called at their places, and resize then stacks them by their measured heights. submit asks
 * firstMistake, and only without one closes the form and calls send; failed opens it again with a
 * message. The pointers to the parts are null before createChildren and after removeAllItems, and
 * several methods go by that.
 */
#include "app/screens/account/account_form.h"

#include "app/screens/common/forms/form_scroller.h"
#include "app/screens/common/forms/login_button.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/common/looks/style_table.h"
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/icon_button_sprite.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"
#include "suite/model/manage_model.h"
#include "ui/utils/vx.h"

namespace rillex::app {

using custom::EditorEventConstants;
using custom::EditorUtil;
using custom::Input;

// These measures are scaled once, here, so a factor that changes later doesn't reach them in a
// form that already exists.
AccountForm::AccountForm(const Captions& captions, BackButton backButton)
    : CustomSprite(Input::On, Input::On),
      intTextEditorW(scaled(340)),
      intTextEditorH(scaled(50)),
      intTextEditorGapV(scaled(2)),
      intButtonH(scaled(50)),
      intLogoHeaderGapV(scaled(40)),
      intHeaderSubGapV(scaled(20)),
      intSubHeaderEditorGapV(scaled(40)),
      intButtonEditorGapV(scaled(20)),
      intTextEditorPaddingLeft(scaled(10)),
      intTextOffsetH(scaled(4)),
      _voTextEditor(styleOf({ .size = 14, .text = u"grey800" })),
      _voTextEditorPrompt(styleOf({ .size = 14, .text = u"grey700" })),
      _captions(captions),
      _backButton(backButton)
{
}

// --- Life

void AccountForm::createChildren()
{
    CustomSprite::createChildren();
    _scroller = addChild(make<FormScroller>());
    if (_backButton == BackButton::Yes)
        createBackButton();
    iconLogo = _scroller->addElement(artwork::create(u"loginLogo"_s));
    textHeader = createLine(_captions.header, u"grey800", 20);
    if (!_captions.subHeader.isEmpty())
        textSubHeader = createLine(_captions.subHeader, u"grey800", 16);
    textError = createLine({}, u"primary", 16);
    textError->setWraps(true);
    textError->setVisible(false);

    spTextEditor = _scroller->addElement(make<CustomSprite>(Input::Off, Input::On));
    createFields();
    btnLogin = createButton(_captions.submit);
    createMoreButtons();

    // Comes after the last part is made, because resize lays nothing out while btnLogin is null.
    resize();
    btnLogin->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &AccountForm::submit });
    addEventListener(KeyEvent::Down, { this, &AccountForm::keyDownHandler });
}

LoginButton* AccountForm::createButton(const QString& label)
{
    const auto button = make<LoginButton>();
    button->setLabel(label);
    button->setTakesTab(true);
    return _scroller->addElement(button);
}

TextField* AccountForm::createLine(const QString& text, const char16_t* color, int size)
{
    return _scroller->addElement(EditorUtil::createTextField(text, {}, {}, styleOf({ .size = size, .alignment = u"center", .text = color })));
}

void AccountForm::createBackButton()
{
    const auto style = SlidePropertiesStyleModel::instance().style(SlideStyle::voSGAddSlideButton);
    const auto btnBack = EditorUtil::createIconSpriteButton(artwork::create(u"ic_sidepanel_backto"_s), false, style, true, false);
    btnBack->setToolTip(ui::VX::gtTlp(u"btnBack"_s, u"slidelist"_s));
    btnBack->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &AccountForm::backClickHandler });

    // A finger needs more room than the arrow, and finds the way back where the other screens have it.
    const auto room = make<Sprite>();
    // An alpha of 0 keeps the square out of sight, while it still has an area that can be hit.
    room->graphics().beginFill(0xffffff, 0);
    room->graphics().drawRect(0, 0, scaled(48), scaled(48));
    room->graphics().endFill();
    room->addEventListener(PointerEvent::Click, { this, &AccountForm::backClickHandler });
    // The square goes in first and so lies beneath the arrow; a click on either ends in
    // backClickHandler.
    for (const Ref<DisplayObject>& part : { Ref<DisplayObject>(room), Ref<DisplayObject>(btnBack) })
        addChild(part); // it stays while the form scrolls
}

void AccountForm::removeEvents()
{
    // The button is null once removeAllItems has run, and this may be called again after that.
    if (btnLogin)
        btnLogin->removeEventListenersOf(this);
    removeEventListener(KeyEvent::Down, { this, &AccountForm::keyDownHandler });
}

void AccountForm::removeAllItems()
{
    // The listeners go first, while btnLogin still points to its button. The pointers are cleared
    // after the children are removed, so that a late resize or showMessage finds null and stops.
    removeEvents();
    CustomSprite::removeAllItems();
    _scroller = nullptr;
    iconLogo = nullptr;
    textHeader = textSubHeader = textError = nullptr;
    spTextEditor = nullptr;
    btnLogin = btnRegister = nullptr;
}

// --- Layout

double AccountForm::layOutText(TextField& field, double x, double y, double width) const
{
    field.move(x, toInteger(y));
    // The width is set before the height, since a text that wraps, as textError does, has its
    // number of lines from it. The bottom edge is returned, for the caller to place the next part
    // under.
    field.setWidth(width);
    field.setHeight(toInteger(field.textHeight() + intTextOffsetH));
    return field.y() + field.height();
}

void AccountForm::resize()
{
    graphics().redraw([this](Graphics& g) {
        g.beginFill(ui::VX::gtClr(u"grey400"_s));
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
    // btnLogin stands for all the parts: it is made after the logo, the lines and the fields, and
    // cleared together with them. Until then only the background is drawn.
    if (!btnLogin || !isValidSize())
        return;
    _scroller->setSize(unscaledWidth, unscaledHeight);
    EditorUtil::scaleIcon(iconLogo);

    // At a scale of 1, a form 320 wide gets fields of 310, and one 1024 wide gets the full 340.
    const int width = unscaledWidth < intTextEditorW ? toInteger(unscaledWidth - 10 * appScaleFactor) : intTextEditorW;
    const int left = toInteger((unscaledWidth - width) * 0.5);
    const double subHeaderHeight = textSubHeader ? textSubHeader->textHeight() : 0;
    const int planned = toInteger(iconLogo->height() + intLogoHeaderGapV + textHeader->textHeight() + intTextOffsetH + intHeaderSubGapV
        + subHeaderHeight + intTextOffsetH + intSubHeaderEditorGapV + plannedHeight());
    // Of the free height, 40 percent goes above the logo: with 800 in all and 500 planned, the
    // form begins at 120. If more is planned than there is room for, the result is negative, and a
    // small margin takes its place while the rest is reached by scrolling.
    int top = toInteger((unscaledHeight - planned) * 0.4);
    if (top < 10)
        top = scaled(10);

    iconLogo->move(toInteger((unscaledWidth - iconLogo->width()) * 0.5), top);
    double y = layOutText(*textHeader, left, top + iconLogo->height() + intLogoHeaderGapV, width);
    if (textSubHeader)
        y = layOutText(*textSubHeader, left, y + intHeaderSubGapV, width);
    spTextEditor->move(left, toInteger(y + intSubHeaderEditorGapV));
    // From here on the height that the fields really take counts; the planned one only served to
    // find the top.
    const int fieldsHeight = layOutFields(width);
    spTextEditor->setSize(width, fieldsHeight);

    y = spTextEditor->y() + fieldsHeight;
    for (LoginButton* button : { btnLogin, btnRegister }) {
        // btnRegister stays null in a form that makes no such button, and then takes up no room.
        if (!button)
            continue;
        button->move(left, toInteger(y + intButtonEditorGapV));
        button->setSize(width, intButtonH);
        y = button->y() + intButtonH;
    }
    if (textError->isVisible())
        y = layOutText(*textError, left, y + intButtonEditorGapV, width);
    // The height includes a visible message, so that the scroller can reach it.
    _scroller->setContentHeight(y + scaled(10));
}

// --- Messages

void AccountForm::showMessage(const QString& message)
{
    // A message may arrive before the parts are made or after they are removed.
    if (!textError)
        return;
    textError->setText(message);
    textError->setVisible(!message.isEmpty());
    // The layout must come before reveal, because the place of the line and the height of the
    // content follow from the new text.
    resize();
    if (textError->isVisible())
        _scroller->reveal(textError);
}

void AccountForm::updateNetStatus()
{
    // With a connection the text is empty, which hides whatever message was there.
    showMessage(suite::ManageModel::instance().isNetStatus ? QString() : noConnection);
}

// --- Sending

void AccountForm::keyDownHandler(KeyEvent& event)
{
    const bool isEnter = event.key == Qt::Key_Return || event.key == Qt::Key_Enter;
    if (!isEnter || event.targetAs<LoginButton>()) // the button presses itself
        return;
    event.preventDefault();
    submit();
}

void AccountForm::submit()
{
    // Enter leads here too, and setSending only shuts out the pointer; without this check a second
    // Enter would send the form twice.
    if (_isSending)
        return;
    stage()->setFocus(nullptr); // an empty field gets its prompt back
    suite::ManageModel::instance().isNetStatus = true;
    const QString mistake = firstMistake();
    // Without a mistake this is empty and clears the message of the last try.
    showMessage(mistake);
    if (!mistake.isEmpty())
        return;
    // The state and the label are set before send, which may fail at once: otherwise they would
    // overwrite what failed has just put back.
    setSending(true);
    btnLogin->setLabel(_captions.sending);
    send();
}

void AccountForm::setSending(bool sending)
{
    _isSending = sending;
    for (CustomSprite* part : std::initializer_list<CustomSprite*> { spTextEditor, btnLogin }) {
        // While sending, the button is always closed, but the fields stay open if canBeCorrected
        // says so.
        const bool isOpen = !sending || (part == spTextEditor && canBeCorrected());
        part->setAcceptsPointer(isOpen);
        part->setChildrenAcceptPointer(isOpen);
    }
}

void AccountForm::failed(const QString& message)
{
    // Must come before people try again, since submit does nothing while _isSending is set.
    setSending(false);
    btnLogin->setLabel(_captions.sendAgain);
    showMessage(message);
}

void AccountForm::backClickHandler(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    // The form doesn't leave by itself; it only tells its listeners that people want to go back.
    dispatch<custom::EditorEvent>(BACK_CLICK_EVENT);
}

} // namespace rillex::app

/*
 * Shows one motor, follows its state by repeated readings and lets a button ask for the opposite
 * state. setDataProvider and switchMotor both go to Pending and hand askForState to afterOrders;
 * the answer comes to stateCame, which maps it to a State and arranges the next reading. showState
 * is where _state changes, together with the button and the text. _lastKnown outlives the pending
 * time between two settled states, so that a real change can be told from a mere confirmation.
 */
#include "app/screens/motors/motor_gallery_list_item.h"

#include "app/device_orders.h"
#include "app/screens/common/device_screen.h"
#include "app/screens/common/fitted_text.h"
#include "app/screens/common/forms/login_button.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/pointer_input.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"
#include "runtime/event/input_events.h"
#include "ui/utils/vx.h"

namespace rillex::app {

using namespace custom;

MotorGalleryListItem::MotorGalleryListItem() : CustomSprite(Input::On, Input::On) {}

void MotorGalleryListItem::createChildren()
{
    CustomSprite::createChildren();
    const SlidePropertiesStyleModel& styles = SlidePropertiesStyleModel::instance();
    iconDocument = addChild(artwork::create(u"ic_tank_small_icon"_s));
    textName = addChild(EditorUtil::createTextField(_dataProvider[u"ALIAS"_s].toText(), {}, {}, styles.style(SlideStyle::voListItem)));
    textCapacity = addChild(EditorUtil::createTextField({}, {}, {}, styles.style(SlideStyle::voSubListItem)));
    chkSprite = addChild(make<LoginButton>());
    chkSprite->voStyle().bgColorDisabled = ui::VX::gtClr(u"grey701"_s); // pending can be read as well
    chkSprite->setBoolApplyDisabledBG(true);
    chkSprite->setBoolApplyDisabledContent(false);
    chkSprite->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &MotorGalleryListItem::switchMotor });
    addEventListener(PointerEvent::RollOver, { this, [this](Event&) { setHovered(true); } });
    addEventListener(PointerEvent::RollOut, { this, [this](Event&) { setHovered(false); } });
    // setDataProvider may have run before there were children, so the stored state is shown now.
    showState(_state);
    resize();
}

void MotorGalleryListItem::removeAllItems()
{
    _reading.stop();
    CustomSprite::removeAllItems();
    iconDocument = nullptr;
    textName = textCapacity = nullptr;
    chkSprite = nullptr;
    _dataProvider = {};
}

// --- State

void MotorGalleryListItem::setDataProvider(const Value& motor)
{
    _dataProvider = motor;
    if (textName)
        textName->setText(motor[u"ALIAS"_s].toText());
    showState(State::Pending);
    afterOrders(motor[u"ID"_s].toText(), { this, &MotorGalleryListItem::askForState });
}

void MotorGalleryListItem::askForState()
{
    // Without a motor, as after removeAllItems, there is no ID to ask about.
    if (!_dataProvider.isNone())
        _reading.start(this, u"getDeviceCommand.php"_s, { { u"deviceID"_s, _dataProvider[u"ID"_s] } }, { this, &MotorGalleryListItem::stateCame });
}

void MotorGalleryListItem::stateCame(const Ref<List>& commands)
{
    // An answer that comes while the pointer is held down on the row is dropped and asked for
    // again, so the label can't change between press and release. In Pending the button is
    // disabled, so the answer is taken at once.
    const bool isPressed = _isHovered && stage() && stage()->pointer().isButtonDown();
    if (isPressed && _state != State::Pending) // whoever taps means what the button said
        return _reading.askAgain();
    const Value command = commands->at(0);
    const QString status = command[u"STATUS"_s].toText().toUpper();
    // "C" with command 1 is On, and "P" is Pending whatever the command. The rest is Off, such as
    // "C" with command 0 or an empty status.
    const bool isOn = status == u"C"_s && command[u"COMMAND"_s].toNumber() == 1;
    showState(isOn ? State::On : status == u"P"_s ? State::Pending : State::Off);
    // Leaves before _lastKnown is touched, so that it still holds the state from before the order.
    if (_state == State::Pending)
        return _reading.askAgain();
    _reading.askAgain(DeviceReading::LastWord::Yes);
    // Example: Off is known, a tap makes the row Pending, then On arrives. before is Off and
    // differs from On, so a second tap is ignored, as it would now mean the opposite. On the first
    // answer before is Pending, and nothing is ignored.
    const State before = std::exchange(_lastKnown, _state);
    if (chkSprite && before != State::Pending && before != _state)
        DeviceScreen::ignoreSecondTap(chkSprite);
}

void MotorGalleryListItem::showState(State state)
{
    struct Look {
        QString label;
        QString status;
    };
    static const QHash<State, Look> looks {
        { State::Off, { u"OFF"_s, u"MOTOR IS OFF"_s } },
        { State::On, { u"ON"_s, u"MOTOR IS ON"_s } },
        { State::Pending, { u"PENDING"_s, u"WAITING FOR RESPONSE"_s } },
    };
    _state = state;
    // The state is kept even without children; createChildren shows it later.
    if (!chkSprite)
        return;
    const Look look = looks.value(state);
    chkSprite->setLabel(look.label);
    chkSprite->setEnabled(state != State::Pending);
    textCapacity->setText(look.status);
    // The new status text has another width and must be fitted again.
    resize();
}

void MotorGalleryListItem::switchMotor(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    _reading.stop(); // what it would tell is how the motor stood before
    // Read before showState overwrites _state; afterwards this would be true for a motor that is
    // on, too.
    const bool on = _state != State::On;
    showState(State::Pending);
    // Sent ahead of afterOrders, so that MotorGallery can give the order before the new state is
    // asked for.
    dispatch<EditorEvent>(VALUE_CHANGE, record({ { u"selected"_s, on } }), Bubbles::Yes);
    afterOrders(_dataProvider[u"ID"_s].toText(), { this, &MotorGalleryListItem::askForState });
}

// --- Looks

void MotorGalleryListItem::resize()
{
    if (!isValidSize() || !chkSprite)
        return;
    const int gap = scaled(12);
    EditorUtil::scaleIcon(iconDocument);
    iconDocument->move(gap, toInteger((unscaledHeight - iconDocument->height()) / 2));

    chkSprite->setSize(scaled(100), scaled(32));
    chkSprite->move(toInteger(unscaledWidth - chkSprite->width() - scaled(20)), toInteger((unscaledHeight - chkSprite->height()) / 2));

    const double left = toInteger(iconDocument->x() + iconDocument->width() + scaled(20));
    shrinkToFit(textCapacity, chkSprite->x() - left);
    double top = 0;
    // In a row 60 high with a gap of 12 and a status 18 high, a name of two lines (40) gives (60 -
    // 40 - 12 - 18) / 2 = -5, so one line (20) is tried and gives 5. If that fails too, the result
    // for one line stands.
    for (const int mostLines : { 2, 1 }) { // as the height allows
        showInLines(textName, _dataProvider[u"ALIAS"_s].toText(), chkSprite->x() - left - scaled(8), mostLines);
        top = toInteger((unscaledHeight - textName->textHeight() - gap - textCapacity->textHeight()) / 2);
        if (top > 0)
            break;
    }
    textName->move(left, top);
    textCapacity->move(left, top + textName->textHeight() + gap);
    drawBackground();
}

void MotorGalleryListItem::setHovered(bool hovered)
{
    _isHovered = hovered;
    drawBackground();
}

void MotorGalleryListItem::drawBackground()
{
    // Static, so the rows share the style as it was at the first drawing.
    static const VOComponentStyle style = SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem);
    const int line = hairline();
    graphics().redraw([&](Graphics& g) {
        g.beginFill(_isHovered ? style.bgColorMouseOver : style.bgColor);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
        g.beginFill(style.borderColor);
        g.drawRect(0, unscaledHeight - line, unscaledWidth, line);
        g.endFill();
    });
}

} // namespace rillex::app

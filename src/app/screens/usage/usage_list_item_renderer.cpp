/*
 * Shows one meter as a row with its usage, the state of its motor and two controls. setData fills
 * in the texts and has askForState ask for the last command; stateCame then sets the switch and
 * makes it visible. A tap goes up to UsageScreen as VALUE_CHANGE, and the state is asked for again
 * afterwards. If the order fails, switchFailed undoes the tap.
 */
#include "app/screens/usage/usage_list_item_renderer.h"

#include "app/device_orders.h"
#include "app/screens/common/fitted_text.h"
#include "app/screens/common/forms/login_button.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/usage/check_switch_header.h"
#include "app/screens/usage/usage_samples.h"
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"

namespace rillex::app {

using namespace custom;

void UsageListItemRenderer::createChildren()
{
    DeviceRow::createChildren();
    setChildrenAcceptPointer(true);
    const VOComponentStyle subStyle = SlidePropertiesStyleModel::instance().style(SlideStyle::voSubListItem);
    textName = addText(SlidePropertiesStyleModel::instance().style(SlideStyle::voListItem));
    textLastUsage = addText(subStyle, u"..."_s);
    textTotal = addText(subStyle, u"..."_s);
    textStatus = addText(subStyle);
    uiSwitch = addChild(make<CheckSwitchHeader>());
    uiSwitch->setSize(scaled(48), scaled(32));
    uiSwitch->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &UsageListItemRenderer::switchTapped });
    btnAnalytics = addChild(make<LoginButton>());
    btnAnalytics->setName(u"btnAnalytics"_s);
    btnAnalytics->setLabel(u"ANALYTICS"_s);
    btnAnalytics->setSize(scaled(100), scaled(32));
    btnAnalytics->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &UsageListItemRenderer::analyticsTapped });
    // The status stays open until stateCame, while the usage texts can be filled from data that
    // came before the children.
    showSwitch(false);
    showMeter();
}

void UsageListItemRenderer::setData(const Value& meter)
{
    DeviceRow::setData(meter);
    // The data may come before the children. createChildren calls showMeter itself in that case.
    if (textName)
        showMeter();
    afterOrders(meter[u"ID"_s].toText(), { this, &UsageListItemRenderer::askForState });
}

void UsageListItemRenderer::showMeter()
{
    const QString id = data()[u"ID"_s].toText();
    // Both parts must occur in the identifier: "CF1" alone leaves the switch as it is, "CF1-CG2"
    // turns it off and disables it. stateCame enables it again.
    if (id.contains(u"CF"_s) && id.contains(u"CG"_s)) { // nothing to switch until the service knows a state
        uiSwitch->setEnabled(false);
        uiSwitch->setSelected(false);
    }
    const Value samples = data()[u"deviceusage"_s];
    const bool isEmpty = samples.size() == 0;
    // The last sample is the one at the end of the list; nothing is sorted here.
    textLastUsage->setText(
        isEmpty ? u"Last usage : No data availbe"_s : u"Last usage : %1 litres"_s.arg(samples.at(samples.size() - 1)[u"currentlevel"_s].toText()));
    textTotal->setText(isEmpty ? u"Total : No data available"_s : u"Total : %1 litres"_s.arg(toText(totalUsage(samples))));
    invalidateDisplayList();
}

void UsageListItemRenderer::forgetUsage()
{
    // The status and the switch stay, because the motor's state doesn't depend on the dates.
    textLastUsage->setText(u"..."_s);
    textTotal->setText(u"..."_s);
    invalidateDisplayList();
}

// --- The motor's state

void UsageListItemRenderer::askForState()
{
    _reading.start(this, u"getDeviceCommand.php"_s, { { u"deviceID"_s, data()[u"ID"_s] } }, { this, &UsageListItemRenderer::stateCame });
}

// The last command tells. Without one, "P" says that it is on, and otherwise it stands as it was switched here.
void UsageListItemRenderer::stateCame(const Ref<List>& commands)
{
    const Value state = commands->at(0);
    const Value command = state[u"COMMAND"_s];
    if (!state.isNone())
        uiSwitch->setEnabled(true);
    // A command of 1 or "on" in upper or lower case means on, and another one means off. A reply
    // without a state also ends here and gives off. A state without a command goes to the next
    // test, where a status other than "P" changes nothing.
    if (state.isNone() || !command.isNone())
        uiSwitch->setSelected(command.toNumber() == 1 || command.toText().toUpper() == u"ON"_s);
    else if (state[u"STATUS"_s].toText().toUpper() == u"P"_s)
        uiSwitch->setSelected(true);
    showSwitch(true);
}

void UsageListItemRenderer::showSwitch(bool isKnown)
{
    textStatus->setText(isKnown ? u"Status : "_s : u"Status : ..."_s);
    uiSwitch->setVisible(isKnown);
    // Takes back the dimming of switchTapped, as the wait for the service has ended.
    uiSwitch->setAlpha(1);
    invalidateDisplayList();
}

void UsageListItemRenderer::switchFailed()
{
    // The tap had already turned the switch, so turning it once more restores the earlier
    // position. This sends no event and so gives no new order.
    uiSwitch->setSelected(!uiSwitch->isSelected());
    showSwitch(false);
}

void UsageListItemRenderer::switchTapped(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    _reading.stop(); // what it would tell is how the motor stood before
    uiSwitch->setAlpha(0.4); // until the service says that it stands so
    // This comes before afterOrders so that UsageScreen can give the order first and the question
    // about the state follows it.
    dispatch<EditorEvent>(VALUE_CHANGE, record({ { u"selected"_s, uiSwitch->isSelected() } }), Bubbles::Yes);
    afterOrders(data()[u"ID"_s].toText(), { this, &UsageListItemRenderer::askForState });
}

void UsageListItemRenderer::analyticsTapped(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    dispatch<EditorEvent>(VALUE_CHANGE, record({ { u"data"_s, u"analytics"_s } }), Bubbles::Yes);
}

// --- Layout

void UsageListItemRenderer::layoutContents(double width, double height)
{
    const int margin = scaled(20);
    const int gap = scaled(4); // between two lines; above the status it is more
    btnAnalytics->move(toInteger(width - btnAnalytics->width() - margin), toInteger((height - btnAnalytics->height()) / 2));

    const std::initializer_list<TextField*> texts { textName, textLastUsage, textTotal, textStatus };
    // The five gaps are the three between four lines and the two extra ones above the status. At
    // scale 1, a row 120 high with four texts of 15 has 40 left, and half of that goes above the
    // first line.
    double top = height - 5 * gap;
    // One margin lies left of the texts and one between them and the button. At scale 1, in a row
    // 360 wide, the button starts at 240 and the texts get 200.
    const double besideButton = btnAnalytics->x() - 2 * margin;
    showInLines(textName, title(data()), width - 2 * margin); // above the button
    // A text that differs from the title means that it was cut to fit, so the name gets two lines
    // beside the button instead.
    if (textName->text() != title(data()))
        showInLines(textName, title(data()), besideButton, 2);
    for (TextField* text : texts) {
        if (text != textName)
            shrinkToFit(text, besideButton);
        // Heights are added up only after fitting, which can change them.
        top -= text->textHeight();
    }
    top /= 2;
    for (TextField* text : texts) {
        if (text == textStatus)
            top += 2 * gap;
        // The field starts a margin above its text, so it is moved up by that much to put the text
        // itself at top.
        text->move(margin, toInteger(top) - TextField::margin);
        top += text->textHeight() + gap;
    }
    const double middle = textStatus->y() + textStatus->height() / 2;
    // The switch follows directly after the words "Status : ", centred on their line.
    uiSwitch->move(margin + toInteger(textStatus->textWidth()), toInteger(middle - uiSwitch->height() / 2));
}

} // namespace rillex::app

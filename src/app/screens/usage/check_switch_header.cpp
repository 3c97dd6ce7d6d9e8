/*
 * Sets a label beside a CheckSwitchSprite and keeps its own copy of the switch's state. Values
 * from the program go down through setData. A tap comes up through tapped, which copies the
 * switch's state and sends BUTTON_CLICK in the row's own name.
 */
#include "app/screens/usage/check_switch_header.h"

#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/usage/check_switch_sprite.h"
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"

namespace rillex::app {

using namespace custom;

CheckSwitchHeader::CheckSwitchHeader() : CustomSprite(Input::On, Input::On)
{
    setHeight(scaled(50));
}

void CheckSwitchHeader::createChildren()
{
    CustomSprite::createChildren();
    const SlideStyle style = _isHeader ? SlideStyle::voPanelHeaderText : SlideStyle::voPanelSubHeaderText;
    textDisplay = addChild(EditorUtil::createTextField(_label, {}, {}, SlidePropertiesStyleModel::instance().style(style)));
    uiSwitch = addChild(make<CheckSwitchSprite>());
    // Before the children exist setData can only store its values, so they are handed on here.
    setData(_label, _selected);
    resize();
    uiSwitch->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &CheckSwitchHeader::tapped });
}

void CheckSwitchHeader::setData(const QString& label, bool selected)
{
    _label = label;
    _selected = selected;
    if (uiSwitch) {
        textDisplay->setText(label);
        uiSwitch->setSelected(selected);
    }
}

void CheckSwitchHeader::tapped(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    // The switch has already turned, so this takes its state over. Setting it sends no event, and
    // so tapped isn't called again.
    setSelected(uiSwitch->isSelected());
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK, record({ { u"show"_s, _selected } }));
}

void CheckSwitchHeader::resize()
{
    if (!uiSwitch || !isValidSize())
        return;
    const double textHeight = textDisplay->textHeight();
    textDisplay->setWidth(toInteger(unscaledWidth));
    textDisplay->setHeight(toInteger(textHeight + scaled(4)));
    textDisplay->move(0, toInteger((unscaledHeight - textHeight) / 2 - scaled(1)));

    // The height is set before the move because y is worked out from it. In a row 50 high at scale
    // 1 the switch becomes 40 high and stands at y 5.
    uiSwitch->setHeight(toInteger(unscaledHeight - 2 * scaled(5)));
    uiSwitch->move(toInteger(unscaledWidth - uiSwitch->width()), toInteger((unscaledHeight - uiSwitch->height()) / 2));
    graphics().redraw([this](Graphics& g) {
        g.beginFill(0xffffff, 0);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
    });
}

void CheckSwitchHeader::removeAllItems()
{
    CustomSprite::removeAllItems();
    textDisplay = nullptr;
    uiSwitch = nullptr;
}

} // namespace rillex::app

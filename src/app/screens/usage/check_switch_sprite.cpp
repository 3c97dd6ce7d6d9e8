/*
 * Builds a switch from two buttons of equal size, one with the knob at the left for off and one
 * with it at the right for on. _selected holds the state, and setSelected shows the button that
 * matches it. A tap on the visible one turns the state around and sends it on.
 */
#include "app/screens/usage/check_switch_sprite.h"

#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/usage/check_switch_button.h"
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/utils/editor_util.h"

namespace rillex::app {

using namespace custom;

CheckSwitchSprite::CheckSwitchSprite() : CustomSprite(Input::On, Input::On)
{
    setSize(scaled(26), scaled(30));
}

void CheckSwitchSprite::createChildren()
{
    CustomSprite::createChildren();
    btnOff = addSegment(false);
    btnOn = addSegment(true);
    // setSelected may have run before there were buttons to show or hide, so the stored state is
    // applied now.
    setSelected(_selected);
    resize();
}

CheckSwitchButton* CheckSwitchSprite::addSegment(bool on)
{
    auto* segment = addChild(make<CheckSwitchButton>());
    segment->setVoStyle(SlidePropertiesStyleModel::instance().style(on ? SlideStyle::voCheckSwitchSelected : SlideStyle::voCheckSwitchNormal));
    segment->setAlignPosition(on ? u"R"_s : u"L"_s);
    segment->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, &CheckSwitchSprite::tapped });
    return segment;
}

void CheckSwitchSprite::setSelected(bool selected)
{
    _selected = selected;
    // btnOn is made last, so once it is set btnOff is there too.
    if (btnOn) {
        btnOff->setVisible(!selected);
        btnOn->setVisible(selected);
    }
}

void CheckSwitchSprite::tapped(Event& event)
{
    EditorUtil::stopEventPropagation(event);
    // The state changes before the event goes out, because CheckSwitchHeader::tapped reads
    // isSelected() while handling it.
    setSelected(!_selected);
    dispatch<EditorEvent>(EditorEventConstants::BUTTON_CLICK, record({ { u"show"_s, _selected } }));
}

void CheckSwitchSprite::resize()
{
    const int trackHeight = scaled(4);
    graphics().redraw([&](Graphics& g) {
        g.beginFill(0xffffff, 0);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
        g.beginFill(SlidePropertiesStyleModel::instance().style(SlideStyle::voCheckSwitchBar).bgColor);
        // At scale 1 a switch 30 high has its bar of 4 at y 13, with a corner radius of 2 that
        // rounds the ends fully.
        g.drawRoundRect(0, toInteger((unscaledHeight - trackHeight) / 2), unscaledWidth, trackHeight, trackHeight / 2);
        g.endFill();
    });
    for (CheckSwitchButton* segment : { btnOff, btnOn }) {
        if (segment)
            segment->setSize(unscaledWidth, unscaledHeight);
    }
}

void CheckSwitchSprite::removeAllItems()
{
    CustomSprite::removeAllItems();
    btnOff = btnOn = nullptr;
}

} // namespace rillex::app

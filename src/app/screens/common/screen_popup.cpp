/*
 * Provides the frame of a modal popup: its size relative to the screen, a white ground with a
 * coloured band at the bottom, and an OK button on it. A click ends in confirm(), while close()
 * takes the popup apart and off the screen.
 */
#include "app/screens/common/screen_popup.h"

#include "app/screens/common/forms/login_button.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/component/pop_up_manager.h"

namespace rillex::app {

using namespace custom;

static constexpr quint32 bandColor = 0xe2eef3;

ScreenPopup::ScreenPopup() = default;
ScreenPopup::~ScreenPopup() = default;

int ScreenPopup::scaled(double designSize)
{
    return EditorModel::instance().scaled(designSize);
}

void ScreenPopup::openOver(Sprite* screen)
{
    popups::add(this, screen, Modal::Yes);
    // Follows the adding, since popups::center() works on a popup that is already managed.
    fitTo(screen);
}

void ScreenPopup::fitTo(const Sprite* screen)
{
    const int gap = scaled(20);
    // At scale 1 a screen of 1024 by 768 gives 984 by 688. On a very small screen the size stops
    // at 0 instead of turning negative.
    setWidth(std::max(0.0, screen->width() - 2 * gap));
    setHeight(std::max(0.0, screen->height() - 4 * gap));
    popups::center(this);
}

void ScreenPopup::close()
{
    EditorUtil::removeAllItems(this);
    // updateDisplayList() checks this and so leaves a closed popup alone.
    _confirm = nullptr;
    popups::remove(this);
}

void ScreenPopup::createChildren()
{
    Component::createChildren();
    _confirm = addChild(make<LoginButton>());
    _confirm->setLabel(u"OK"_s);
    _confirm->setTakesTab(true);
    _confirm->setSize(scaled(100), scaled(50));
    _confirm->addEventListener(EditorEventConstants::BUTTON_CLICK, { this, [this](Event& event) {
                                                                        EditorUtil::stopEventPropagation(event);
                                                                        confirm();
                                                                    } });
}

void ScreenPopup::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    if (width <= 0 || height <= 0 || !_confirm)
        return;
    // Centres the button in the band: at scale 1 it is 50 high and starts 80 - 25 = 55 above the
    // bottom edge, which leaves 5 above and below it in the band of 60.
    _confirm->move(toInteger((width - _confirm->width()) / 2), height - scaled(80) + (scaled(100) - _confirm->height()) / 2);
    const double band = scaled(60);
    graphics().redraw([&](Graphics& g) {
        g.beginFill(0xffffff);
        g.drawRect(0, 0, width, height);
        g.endFill();
        g.beginFill(bandColor);
        g.drawRect(0, height - band, width, band);
        g.endFill();
        g.beginFill(bandColor);
        g.drawFrame(0, 0, width, height, 1);
        g.endFill();
    });
}

} // namespace rillex::app

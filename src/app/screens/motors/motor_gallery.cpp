/*
 * Shows a list of motors under a header and turns taps on its rows into orders. createChildren
 * builds the list and starts the first reading, and devicesCame fills the list from the answer.
 * After that readAnew leaves the motors as they are and has the rows refresh their states.
 */
#include "app/screens/motors/motor_gallery.h"

#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/motors/motor_gallery_list.h"
#include "app/screens/motors/motor_gallery_list_item.h"
#include "custom/events/editor_event.h"
#include "custom/utils/editor_util.h"

namespace rillex::app {

void MotorGallery::createChildren()
{
    HeadedScreen::createChildren();
    createHeader(SlidePropertiesStyleModel::instance().style(SlideStyle::voSGAddSlideButton));
    _list = addContent(make<MotorGalleryList>());
    ignoreSecondTap(_list);
    resize();
    addEventListener(MotorGalleryListItem::VALUE_CHANGE, { this, &MotorGallery::switchMotor });
    showNote(u"Loading.."_s);
    readAnew();
}

void MotorGallery::readAnew()
{
    // Rows are not requested a second time, which would append them twice; an empty list is
    // requested again.
    if (_list->rowCount() > 0)
        return _list->askForStates();
    _reading.start(this, u"getDevices.php"_s, { { u"deviceClass"_s, _deviceType }, { u"userID"_s, userId() } }, { this, &MotorGallery::devicesCame },
        { this, &MotorGallery::noteFailure });
}

void MotorGallery::devicesCame(const Ref<List>& motors)
{
    showNote(motors->isEmpty() ? NOTHING_NOTE : QString());
    // rowCount() grows with each row, so the motors keep the order of the answer.
    for (const Value& motor : *motors)
        addSlideBitmap(motor, _list->rowCount());
}

MotorGalleryListItem* MotorGallery::addSlideBitmap(const Value& motor, int position)
{
    return _list ? _list->addSlideBitmap(motor, position) : nullptr;
}

void MotorGallery::switchMotor(Event& event)
{
    custom::EditorUtil::stopEventPropagation(event);
    // The event bubbles up from a row, whose data names the motor to switch.
    const auto* row = event.targetAs<MotorGalleryListItem>();
    if (!row)
        return;
    const bool on = static_cast<custom::EditorEvent&>(event).data[u"selected"_s].toFlag();
    switchDevice(row->dataProvider(), on ? u"1"_s : u"0"_s);
}

void MotorGallery::resize()
{
    HeadedScreen::resize();
    if (!_list)
        return;
    // Zero where the header is higher than the screen.
    const double height = std::max(0.0, unscaledHeight - headerHeight());
    _list->move(0, headerHeight());
    _list->setSize(unscaledWidth, height);
    _list->setClipRect(QRectF(0, 0, unscaledWidth, height));
}

void MotorGallery::removeAllItems()
{
    HeadedScreen::removeAllItems();
    _list = nullptr;
}

} // namespace rillex::app

/*
 * Shows tanks in a list under a header and keeps reading them. createChildren sets up the list and
 * calls readAnew; a successful answer goes to devicesCame, which replaces the list's data and
 * arranges the next reading, and a failed one goes to devicesFailed.
 */
#include "app/screens/tanks/device_gallery.h"

#include "app/app_model.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/tanks/device_gallery_list_item.h"
#include "runtime/component/list_view.h"

namespace rillex::app {

void DeviceGallery::createChildren()
{
    HeadedScreen::createChildren();
    createHeader(SlidePropertiesStyleModel::instance().style(SlideStyle::voSGAddSlideButton));
    listSlides = addContent(make<ListView>());
    listSlides->setRowFactory([] { return make<DeviceGalleryListItem>(); });
    listSlides->setRowHeight(scaled(100));
    resize();
    showNote(u"Loading.."_s);
    readAnew();
}

void DeviceGallery::readAnew()
{
    _reading.start(this, u"getDevices.php"_s,
        { { u"deviceClass"_s, _deviceType }, { u"userID"_s, userId() }, { u"isCommunity"_s, AppModel::instance().isCommunityApp } },
        { this, &DeviceGallery::devicesCame }, { this, &DeviceGallery::devicesFailed });
}

void DeviceGallery::devicesFailed()
{
    // A failure is noted only until a first answer has come. Later the last known devices stay on
    // screen without a note.
    if (!listSlides->dataProvider())
        noteFailure();
}

void DeviceGallery::devicesCame(const Ref<List>& devices)
{
    showNote(devices->isEmpty() ? NOTHING_NOTE : QString());
    listSlides->setDataProvider(devices);
    _reading.askAgain(DeviceReading::LastWord::Yes);
}

void DeviceGallery::resize()
{
    HeadedScreen::resize();
    // The base class may lay out before the list exists or after it was removed.
    if (!listSlides)
        return;
    listSlides->move(0, headerHeight());
    listSlides->setActualSize(unscaledWidth, std::max(0.0, unscaledHeight - headerHeight()));
}

void DeviceGallery::removeAllItems()
{
    HeadedScreen::removeAllItems();
    listSlides = nullptr;
}

} // namespace rillex::app

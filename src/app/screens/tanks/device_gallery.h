#pragma once

#include "app/screens/common/headed_screen.h"

namespace rillex {
class ListView;
}

namespace rillex::app {

// The user's tanks and sumps with what they hold, read anew every five minutes.
class DeviceGallery : public HeadedScreen {
public:
    const QString& deviceType() const { return _deviceType; }
    void setDeviceType(const QString& type) { _deviceType = type; } // before the screen is shown

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;
    void readAnew() override;

private:
    void devicesCame(const Ref<List>& devices);
    void devicesFailed();

    QString _deviceType = u"TF"_s;
    ListView* listSlides = nullptr; // a child
};

} // namespace rillex::app

#pragma once

#include "app/screens/common/headed_screen.h"

namespace rillex::app {

class MotorGalleryList;
class MotorGalleryListItem;

// The user's motors, which can be switched from here.
class MotorGallery : public HeadedScreen {
public:
    const QString& deviceType() const { return _deviceType; }
    void setDeviceType(const QString& type) { _deviceType = type; } // before the screen is shown

    MotorGalleryListItem* addSlideBitmap(const Value& motor, int position); // null while there is no list

    void resize() override;
    void removeAllItems() override;

protected:
    void createChildren() override;
    void readAnew() override;

private:
    void devicesCame(const Ref<List>& motors);
    void switchMotor(Event& event);

    QString _deviceType = u"TF"_s;
    MotorGalleryList* _list = nullptr; // a child
};

} // namespace rillex::app

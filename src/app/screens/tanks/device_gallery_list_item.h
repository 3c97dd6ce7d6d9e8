#pragma once

#include "app/screens/common/device_row.h"

namespace rillex::app {

// A tank or a sump: its name, what it can hold, what it holds now, and how full that makes it.
class DeviceGalleryListItem : public DeviceRow {
public:
    void setData(const Value& device) override;

protected:
    void createChildren() override;
    void layoutContents(double width, double height) override;

private:
    void showDevice();

    // Children
    DisplayObject* iconDocument = nullptr;
    TextField* textName = nullptr;
    TextField* textCapacity = nullptr;
    TextField* textLevel = nullptr;
    TextField* textPercent = nullptr;
};

} // namespace rillex::app

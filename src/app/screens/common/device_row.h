#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "runtime/component/item_renderer.h"

namespace rillex {
class TextField;
}

namespace rillex::app {

// A row of a device list: no label of its own and no colours for the pointer, but a line below.
class DeviceRow : public ItemRenderer {
public:
    // In a community the owner's name stands before the device's.
    static QString title(const Value& device);

protected:
    void createChildren() override;
    void drawBackground(double width, double height) override;

    TextField* addText(const custom::VOComponentStyle& style, const QString& text = {});
    static void fit(TextField* text, double width); // as high as its text
    static int scaled(double designSize);
};

} // namespace rillex::app

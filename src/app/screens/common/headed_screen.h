#pragma once

#include "app/screens/common/device_screen.h"

namespace rillex {
class TextField;
}

namespace rillex::custom {
class CustomShape;
class IconButtonSprite;
class VOComponentStyle;
} // namespace rillex::custom

namespace rillex::app {

// A screen below a header, whose button leads back: the screen then sends BACK_CLICK_EVENT.
class HeadedScreen : public DeviceScreen {
public:
    inline static const QString BACK_CLICK_EVENT = u"backClickEvent"_s;

    int headerHeight() const { return scaled(48); }

    void resize() override;
    void removeAllItems() override;

protected:
    // The header lies above everything that is added with addContent().
    void createHeader(const custom::VOComponentStyle& buttonStyle);
    template <typename T> T* addContent(const Ref<T>& content) { return addChildAt(content, childIndex(spHeader)); }
    void showNote(const QString& text); // in the middle, while there is nothing else to see there
    inline static const QString NOTHING_NOTE = u"No data available"_s; // the service has told that nothing belongs here
    void noteFailure(); // the service has not told what belongs here, and is asked again

    custom::CustomSprite* spHeader = nullptr; // a child, as the next ones
    custom::IconButtonSprite* btnBack = nullptr;
    custom::CustomShape* shBorder = nullptr;

private:
    void goBack(Event& event);
    void placeNote();

    TextField* _note = nullptr; // a child, from the first one on
};

} // namespace rillex::app

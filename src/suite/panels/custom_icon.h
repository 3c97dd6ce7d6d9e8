#pragma once

#include "runtime/component/component.h"
#include "suite/constants/jw_constants.h"

namespace rillex::suite {

// A button that is as large as its picture. Under the pointer it glows, or with a frame takes the application's colour.
class CustomIcon : public Component {
public:
    CustomIcon();

    QString iconStyle = JWConstants::STR_ICON_STYLE_NONE;
    bool isBG = false;

    DisplayObject* icon() const { return childAt(0); }
    void setIcon(const Ref<DisplayObject>& icon);
    void setEnabled(bool enabled) override;

protected:
    void updateDisplayList(double width, double height) override;

private:
    void pointerPassed(Event& event);
    void draw(bool isHighlighted);
};

} // namespace rillex::suite

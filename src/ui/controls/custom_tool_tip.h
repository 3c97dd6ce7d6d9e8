#pragma once

#include "runtime/component/skinnable_component.h"

namespace rillex {
class StyledText;
}

namespace rillex::ui {

// The tooltip of the UI. It stands below its target, or above it, and points at it:
//
//     ToolTipManager::instance().setTipFactory([] { return make<CustomToolTip>(); });
class CustomToolTip : public SkinnableComponent {
public:
    CustomToolTip();

    const QString& text() const { return _text; }
    void setText(const QString& text); // once there is a skin; an empty one is passed over
    void move(double x, double y) override; // to the manager's current target, wherever that is

    const PropertyTable& properties() const override;

protected:
    QStringList partNames() const override;
    void partAdded(const QString& name, DisplayObject* part) override;
    Ref<Skin> createDefaultSkin() override;

private:
    QString _text;
    Weak<StyledText> _displayText;
};

} // namespace rillex::ui

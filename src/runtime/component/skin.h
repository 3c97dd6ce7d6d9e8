#pragma once

#include "runtime/component/skinnable_component.h"

namespace rillex {

// Draws a control and holds its parts. The control sets the state; the skin may change the control's size.
class Skin : public Component {
public:
    SkinnableComponent* host() const { return _host.get(); }
    template <typename T> T* hostAs() const { return as<T>(_host.get()); }
    virtual void setHost(SkinnableComponent* host) { _host = host; }

    // A part that the control knows by name; null where this skin has none.
    virtual DisplayObject* part(const QString& /*name*/) const { return nullptr; }

protected:
    // The passes of a skin that draws by itself: contents are placed, then the background is drawn beneath them.
    void updateDisplayList(double width, double height) override;
    void commitProperties() override;
    virtual void commitCurrentState() {} // once for each change of state
    virtual void layoutContents(double /*width*/, double /*height*/) {}
    virtual void drawBackground(double /*width*/, double /*height*/) {}

private:
    Weak<SkinnableComponent> _host;
    QString _committedState;
};

} // namespace rillex

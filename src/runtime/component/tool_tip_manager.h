#pragma once

#include "runtime/component/component.h"
#include "runtime/time/timer.h"

namespace rillex {

class TextField;

// What shows the text of a tooltip. It places itself when it is moved, next to the manager's current target.
class ToolTip : public Component {
public:
    const QString& text() const { return _text; }
    virtual void setText(const QString& text);
    const PropertyTable& properties() const override;

protected:
    void createChildren() override;
    void measure() override;
    void updateDisplayList(double width, double height) override;

private:
    TextField* _display = nullptr; // a child
    QString _text;
};

// Shows the tooltip of the component that the pointer rests on.
class ToolTipManager : public Object {
public:
    static ToolTipManager& instance();

    void watch(Stage& stage);
    Component* currentTarget() const { return _target.get(); }

    // Any component with a "text" property can be the tip.
    void setTipFactory(const std::function<Ref<Component>()>& create) { _create = create; }

    static constexpr double delay = 500;
    static constexpr double duration = 10000;

private:
    void pointerOver(PointerEvent& event);
    void show();
    void hide();

    Weak<Component> _target;
    Ref<Component> _tip;
    std::function<Ref<Component>()> _create;
    Timer _timer;
};

} // namespace rillex

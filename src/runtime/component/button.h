#pragma once

#include "runtime/component/skinnable_component.h"
#include "runtime/event/input_events.h"

namespace rillex {

class StyledText;

// A push button. Its skin's states are "up", "over", "down" and "disabled"; PointerEvent::Click is its event.
class Button : public SkinnableComponent {
public:
    Button();

    const QString& label() const { return _label; }
    virtual void setLabel(const QString& label);
    void setEnabled(bool enabled) override;

    const PropertyTable& properties() const override;

protected:
    QString currentSkinState() const override;
    QStringList partNames() const override;
    void partAdded(const QString& name, DisplayObject* part) override;
    Ref<Skin> createDefaultSkin() override;
    virtual void clicked() {}

private:
    void pointerChanged(PointerEvent& event);
    void setFlags(bool hovered, bool pressed);

    QString _label;
    Weak<StyledText> _labelDisplay;
    bool _hovered = false;
    bool _pressed = false;
};

// A button that stays down. Its skin's states have "AndSelected" behind them while it is; Event::Change comes with every
// change by the user.
class ToggleButton : public Button {
public:
    bool isSelected() const { return _selected; }
    virtual void setSelected(bool selected);

    const PropertyTable& properties() const override;

protected:
    QString currentSkinState() const override;
    void clicked() override;

private:
    bool _selected = false;
};

class CheckBox : public ToggleButton {
protected:
    Ref<Skin> createDefaultSkin() override;
};

// Of the radio buttons with one group name on a stage, at most one is selected. A click never takes a selection back.
class RadioButton : public ToggleButton {
public:
    const QString& groupName() const { return _groupName; }
    void setGroupName(const QString& name) { _groupName = name; }
    const Value& value() const { return _value; }
    void setValue(const Value& value) { _value = value; }

    void setSelected(bool selected) override;

protected:
    void clicked() override;
    Ref<Skin> createDefaultSkin() override;

private:
    void deselectOthers(const Sprite& container);

    QString _groupName = u"radioGroup"_s;
    Value _value;
};

} // namespace rillex

#pragma once

#include "runtime/component/button.h"

namespace rillex {

// Makes the data tip of a slider: a component that takes the shown value through its "data" property. The y that it comes
// with is its distance from the slider's top.
class DataTipFactory : public Object {
public:
    explicit DataTipFactory(std::function<Ref<Component>()> create) : create(std::move(create)) {}
    std::function<Ref<Component>()> create;
};

// A value between two bounds, dragged along a track. The skin's parts are "track" and "thumb", buttons both, and all are
// optional; its style "dataTipFactory" shows the value while the thumb is dragged. Event::Change comes with every change
// by the user.
class Slider : public SkinnableComponent {
public:
    Slider();

    double minimum() const { return _minimum; }
    double maximum() const { return _maximum; }
    double value() const { return _value; }
    double stepSize() const { return _stepSize; } // 0: any value
    void setMinimum(double minimum);
    void setMaximum(double maximum);
    void setValue(double value); // kept within the bounds and on a step
    void setStepSize(double size);

    const PropertyTable& properties() const override;

protected:
    QStringList partNames() const override;
    void partAdded(const QString& name, DisplayObject* part) override;
    Ref<Skin> createDefaultSkin() override;
    void updateDisplayList(double width, double height) override;
    virtual void updateSkinDisplayList(); // puts the thumb where the value is
    virtual QString formatValue(double value) const;

    Component* track() const { return _track.get(); }
    Component* thumb() const { return _thumb.get(); }

private:
    double nearest(double value) const;
    double valueAt(double x) const;
    void press(PointerEvent& event);
    void drag(PointerEvent& event);
    void endDrag(Event& event);
    void changeByUser(double value);
    void keyPressed(KeyEvent& event);
    void showDataTip();

    double _minimum = 0;
    double _maximum = 10;
    double _value = 0;
    double _stepSize = 1;
    double _grip = 0; // where the pointer holds the thumb
    Weak<Component> _track;
    Weak<Component> _thumb;
    Ref<Component> _dataTip;
    double _dataTipOffset = 0;
};

} // namespace rillex

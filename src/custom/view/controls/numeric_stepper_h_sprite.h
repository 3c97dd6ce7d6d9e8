/*
 * Keeps a number with its bounds and step and declares the field, the two buttons and the handlers
 * that let the user change it. The setters for bounds and step only store, while value() runs the
 * stored number through withinBounds on each read. setValue is the owner's way in and changeByUser
 * the one for the user's input, the latter being what VALUE_CHANGE reports.
 */
#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_shape.h"
#include "custom/view/controls/custom_sprite.h"

namespace rillex {
class TextField;
}

namespace rillex::custom {

class IconButtonSprite;

// A number in a field that can be typed into, between a button that takes a step away and one that adds a step. Set the
// bounds before the value.
class NumericStepperHSprite : public CustomSprite {
public:
    NumericStepperHSprite();

    double minimum() const { return _minimum; }
    // Only stores the bound: nothing shown is refreshed here.
    void setMinimum(double minimum) { _minimum = minimum; }
    double maximum() const { return _maximum; }
    void setMaximum(double maximum) { _maximum = maximum; }
    double stepSize() const { return _stepSize; }
    void setStepSize(double step) { _stepSize = step; }
    // The stored number itself may lie outside the bounds, so bounds changed later count at the
    // next read.
    double value() const { return withinBounds(_value); }
    void setValue(double value);

    bool isEditing() const { return _editing; }
    void setEditing(bool editing);
    const Value& data() const { return _data; }
    void setData(const Value& data) { _data = data; }
    VOComponentStyle& voStyle() { return _voStyle; }
    void setVoStyle(const VOComponentStyle& style);
    void setPaddingSides(int padding);

    void updateColorStyles();
    void resize() override;
    void removeAllItems() override;

    // The user changed the value; the data's "value" is the new one.
    inline static const QString VALUE_CHANGE = u"NumericStepperHSpriteValueChangeEvent"_s;

protected:
    void createChildren() override;

private:
    double withinBounds(double value) const;
    void refresh();
    void draw();
    Ref<IconButtonSprite> createButton(const QString& name, const QString& icon);
    void changeByUser(double value);
    void buttonClicked(Event& event);
    void finishEditing(Event* event);
    void listenWhileEditing(bool listen);
    void focusInHandler(Event& event);
    void focusOutHandler(Event& event);
    void keyDownHandler(KeyEvent& event);

    double _value = 0;
    double _minimum = 0;
    double _maximum = 0;
    double _stepSize = 1;
    bool _editing = false;
    Value _data;
    VOComponentStyle _voStyle;

    // These sizes have no initial value here, so the constructor has to set them before a layout
    // reads them.
    int intButtonW;
    int intGapH;
    int intDefaultTextW;
    int intEditorH;
    int intCornerRadius;
    int intBorder;
    int intTextShapePadding;
    int intPaddingSides = 0;
    int intDefaultW;

    // Empty until the children are created, so code that can run earlier has to test them.
    Ref<CustomShape> shEditor;
    Ref<TextField> textDisplay;
    Ref<IconButtonSprite> btnIncrease;
    Ref<IconButtonSprite> btnDecrease;
};

} // namespace rillex::custom

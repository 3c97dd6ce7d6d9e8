#pragma once

#include "runtime/component/skin.h"

namespace rillex {

class StyledText;

// The base of all button skins: a label, and an icon made from the control's "icon" style. It draws no background.
class ButtonSkin : public Skin {
public:
    DisplayObject* part(const QString& name) const override;

protected:
    void createChildren() override;
    void measure() override;
    void styleChanged(const QString& key) override;
    void commitCurrentState() override;
    void layoutContents(double width, double height) override;

    StyledText* labelDisplay() const { return _label; }
    DisplayObject* iconDisplay() const { return _icon.get(); }

    double layoutGap = 5; // between icon and label

private:
    void takeIcon();

    StyledText* _label = nullptr; // a child
    Ref<DisplayObject> _icon;
    Value _iconStyle;
};

// For buttons that nobody gave a skin.
class PlainButtonSkin : public ButtonSkin {
protected:
    void drawBackground(double width, double height) override;
};

// For check boxes and radio buttons that nobody gave a skin: a box or a circle, and the label beside it.
class PlainChoiceSkin : public ButtonSkin {
public:
    enum class Shape { Box, Circle };
    explicit PlainChoiceSkin(Shape shape) : _shape(shape) {}

protected:
    void measure() override;
    void layoutContents(double width, double height) override;
    void drawBackground(double width, double height) override;

private:
    Shape _shape;
};

} // namespace rillex

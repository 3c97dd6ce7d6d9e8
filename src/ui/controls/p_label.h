#pragma once

#include "runtime/display/sprite.h"
#include "runtime/display/text_field.h"

namespace rillex::ui {

// A light text label. Its text stands in the middle of its height. VXStyleUtils::createLabel() makes one in a text style.
class PLabel : public Sprite {
public:
    const QString& text() const { return _text; }
    void setText(const QString& text); // an empty one leaves what is shown

    double width() const override { return _width; }
    double height() const override { return _height; }
    void setWidth(double width) override;
    void setHeight(double height) override;

    bool selectable = false; // from the next drawLayout() on
    void drawLayout();       // builds the text field anew
    TextField* textField() const { return _textField.get(); } // null before
    int textWidth() const;  // of the field's box
    int textHeight() const;

    void resize();

protected:
    virtual void drawBG();

private:
    double _width = 1;
    double _height = 1;
    QString _text;
    Ref<TextField> _textField;
};

} // namespace rillex::ui

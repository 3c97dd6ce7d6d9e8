#pragma once

#include "ui/controls/styled_button.h"

namespace rillex::ui {

// The push button of the UI. Its style name says how it looks; VXStyleUtils::createVXButton() makes it.
class VXButton : public StyledButton<Button> {
public:
    VXButton();

    void move(double x, double y) override; // on whole pixels
    const PropertyTable& properties() const override;

    QString type = BTN_TYPE_SIMPLE;
    int leftPadding = 2; // of a button that shows nothing but an icon and is as wide as it
    int rightPadding = 2;
    int gap = 5;

    // The words of style names
    inline static const QString BTN_SHAPE_ROUNDED_RECT = u"roundedRect"_s;
    inline static const QString BTN_SHAPE_ROUNDED_LEFT = u"roundedLeft"_s;
    inline static const QString BTN_SHAPE_ROUNDED_RIGHT = u"roundedRight"_s;
    inline static const QString BTN_SHAPE_RECT = u"rect"_s;
    inline static const QString BTN_SHAPE_RECT_BORDER = u"rectBorder"_s;
    inline static const QString BTN_SHAPE_ROUNDED = u"rounded"_s;
    inline static const QString BTN_SHAPE_CIRCLE = u"circle"_s;
    inline static const QString BTN_STYLE_TRANSPARENT = u"transparent"_s;
    inline static const QString BTN_STYLE_TRANSPARENTALPHA = u"transparentAlpha"_s;
    inline static const QString BTN_STYLE_TRANSFORM = u"transform"_s;
    inline static const QString BTN_STYLE_SOLID = u"solid"_s;
    inline static const QString BTN_STYLE_BORDER = u"border"_s;

    // The heights that the size words stand for, and others
    static constexpr int BTN_SIZE_EXTRA_SMALL = 24;
    static constexpr int BTN_SIZE_SMALL = 24;
    static constexpr int BTN_SIZE_DEFAULT = 30;
    static constexpr int BTN_SIZE_LARGE = 40;
    static constexpr int BTN_HEIGHT_36 = 36;
    static constexpr int BTN_HEIGHT_40 = 40;
    static constexpr int BTN_HEIGHT_48 = 48;

    inline static const QString BTN_TYPE_SIMPLE = u"simpleButton"_s;
    inline static const QString BTN_TYPE_DROPDOWNBUTTON = u"dropDownButton"_s;
    inline static const QString BTN_TYPE_BUTTONGROUP = u"buttonGroup"_s;
    inline static const QString BTN_TYPE_TOGGLE = u"toggleButton"_s;
    inline static const QString BTN_LABEL_SMALL = BTN_TYPE_TOGGLE;
    inline static const QString BTN_LABEL_LARGE = BTN_TYPE_TOGGLE;
};

} // namespace rillex::ui

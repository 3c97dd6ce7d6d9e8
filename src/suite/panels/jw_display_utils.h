/*
 * Offers the panels' shared helpers as static functions, so no JWDisplayUtils object is ever
 * needed. The controls are only declared ahead, so code that works with a returned control
 * includes that control's own header. TooltipPlace carries a tooltip's measures in and its
 * position and style out, and has to be kept between calls for the style to last.
 */
#pragma once

#include "runtime/component/release.h"
#include "runtime/object/value.h"

namespace rillex {
class Button;
class CheckBox;
class DisplayObject;
class Graphics;
class Slider;
} // namespace rillex

namespace rillex::custom {
class NumericStepperHSprite;
}

namespace rillex::ui {
class VXDropDownList;
class VXTextField;
} // namespace rillex::ui

namespace rillex::suite {

class ComboBox;
class Label;
class PropertyIcon;

// Where a tooltip stands, and which way it points. One that has a style keeps it.
struct TooltipPlace {
    // In stage coordinates. It is read as well as written, so an old value can live on.
    QPointF position {};
    // Of the whole tooltip; it decides whether there is room below the anchor.
    double height = 0;
    QSizeF label {}; // its text's size
    // Emptying it lets the next call choose anew.
    QString toolTipStyle {};
};

// Controls of a given size, and other small help for the suite's panels and files.
class JWDisplayUtils {
public:
    // The variant is spelled out because PropertyIcon is incomplete here and its Source can't be
    // named. The two must stay the same type, or the definition no longer matches.
    static Ref<PropertyIcon> createPropertyIcon(const std::variant<QImage, Ref<DisplayObject>>& source, double width, double height);
    static Ref<ComboBox> createComboBox(double width, double height);
    static Ref<ui::VXDropDownList> createDropDownList(double width, double height);
    static Ref<custom::NumericStepperHSprite> createNumericStepper(
        double width, double height, double value, double minimum, double maximum, double step);
    static Ref<Button> createButton(const QString& label, double width, double height);
    static Ref<Label> createLabel(const QString& text, const QString& styleName, double width, double height);
    static Ref<ui::VXTextField> createTextInput(double width, double height);
    static Ref<ui::VXTextField> createTextArea(double width, double height);
    static Ref<CheckBox> createCheckBox(const QString& label, double width, double height);
    static Ref<Slider> createHSlider(double width, double height, double minimum, double maximum, double snapInterval);

    enum class Way { Lines, Curve };
    static void drawLineOrCurveTo(Way way, Graphics& graphics, QPointF through, QPointF to);
    static void setWidthHeight(DisplayObject& item, double x, double y, double width, double height);
    static void setTabProperties(Sprite& item, bool takesTab, bool childrenTakeTab, int tabIndex);
    // Mind the order of the limits: the lower edge comes before the right one.
    static void positionCustomTooltip(TooltipPlace& tooltip, const DisplayObject& anchor, double maxY, double maxX);
    static QSizeF calculateAspectRatio(double width, double height, double maxWidth, double maxHeight);

    // Nested values are copied too, so changes to the copy don't reach the original.
    static Ref<List> cloneArray(const Ref<List>& values) { return Value(values).deepCopy().as<List>(); }
    static void swapArray(const Ref<List>& one, const Ref<List>& other);
    static void removeAllItems(Sprite* container) { releaseChildren(container); }
    static QByteArray encodeBitmap(const QImage& picture, const QString& format); // "png", or else JPEG
};

} // namespace rillex::suite

/*
 * Makes controls that arrive sized and set up, and helps with drawing, tooltips, lists and picture
 * data. The create functions all pass through sized(), then set what is particular to their
 * control; adding it to a parent is left to the caller. Nothing is remembered between calls: a
 * tooltip's choice is kept in the TooltipPlace handed in.
 */
#include "suite/panels/jw_display_utils.h"

#include "custom/utils/editor_util.h"
#include "custom/view/controls/numeric_stepper_h_sprite.h"
#include "runtime/component/button.h"
#include "runtime/component/slider.h"
#include "runtime/paint/jpeg.h"
#include "runtime/paint/png.h"
#include "suite/panels/combo_box.h"
#include "suite/panels/label.h"
#include "suite/panels/property_icon.h"
#include "ui/controls/vx_drop_down_list.h"
#include "ui/controls/vx_text_field.h"

namespace rillex::suite {

// --- Controls

template <typename Control, typename... Arguments>
static Ref<Control> sized(double width, double height, const Arguments&... arguments)
{
    // The extra arguments reach the constructor, for what a control must know from the start, such
    // as a text field's setup.
    const auto control = make<Control>(arguments...);
    control->setWidth(width);
    control->setHeight(height);
    return control;
}

Ref<PropertyIcon> JWDisplayUtils::createPropertyIcon(const PropertyIcon::Source& source, double width, double height)
{
    const auto icon = sized<PropertyIcon>(width, height);
    icon->setSource(source);
    return icon;
}

Ref<ComboBox> JWDisplayUtils::createComboBox(double width, double height)
{
    return sized<ComboBox>(width, height);
}

Ref<ui::VXDropDownList> JWDisplayUtils::createDropDownList(double width, double height)
{
    const auto list = sized<ui::VXDropDownList>(width, height);
    list->autoSize = false;
    list->popupDirection = ui::VXDropDownList::POPUP_BOTTOM_RIGHT;
    // The opened list is as wide as the control and its button as high, both as whole numbers.
    list->dropDownListWidth = toInteger(width);
    list->setDropdownButtonHeight(toInteger(height));
    return list;
}

Ref<custom::NumericStepperHSprite> JWDisplayUtils::createNumericStepper(
    double width, double height, double value, double minimum, double maximum, double step)
{
    const auto stepper = sized<custom::NumericStepperHSprite>(width, height);
    // The range goes in before the value, so that the value meets these bounds and not those the
    // stepper starts with.
    stepper->setMinimum(minimum);
    stepper->setMaximum(maximum);
    stepper->setStepSize(step);
    stepper->setValue(value);
    return stepper;
}

Ref<Button> JWDisplayUtils::createButton(const QString& label, double width, double height)
{
    const auto button = sized<Button>(width, height);
    button->setLabel(label);
    return button;
}

Ref<Label> JWDisplayUtils::createLabel(const QString& text, const QString& styleName, double width, double height)
{
    const auto label = sized<Label>(width, height);
    label->setStyleName(styleName);
    label->setText(text);
    return label;
}

// One-line and multi-line fields differ only in the setup they are built with.
static Ref<ui::VXTextField> createField(double width, double height, const ui::VXTextField::Setup& setup)
{
    const auto field = sized<ui::VXTextField>(width, height, setup);
    field->setPrompt({});
    field->setMaxChar(0);
    return field;
}

Ref<ui::VXTextField> JWDisplayUtils::createTextInput(double width, double height)
{
    return createField(width, height, {});
}

Ref<ui::VXTextField> JWDisplayUtils::createTextArea(double width, double height)
{
    return createField(width, height, { .multiLine = true });
}

Ref<CheckBox> JWDisplayUtils::createCheckBox(const QString& label, double width, double height)
{
    const auto box = sized<CheckBox>(width, height);
    box->setLabel(label);
    return box;
}

Ref<Slider> JWDisplayUtils::createHSlider(double width, double height, double minimum, double maximum, double snapInterval)
{
    // Unlike the stepper, the slider gets no value here; a caller that needs one sets it
    // afterwards.
    const auto slider = sized<Slider>(width, height);
    slider->setMinimum(minimum);
    slider->setMaximum(maximum);
    slider->setStepSize(snapInterval);
    return slider;
}

// --- Places

void JWDisplayUtils::drawLineOrCurveTo(Way way, Graphics& graphics, QPointF through, QPointF to)
{
    // For a curve, "through" is the control point, which pulls the line without being touched.
    // From 0,0 through 10,0 to 10,10 the curve's middle is at 7.5,2.5, while the two lines really
    // turn at 10,0.
    if (way == Way::Curve)
        return graphics.curveTo(through.x(), through.y(), to.x(), to.y());
    graphics.lineTo(through.x(), through.y());
    graphics.lineTo(to.x(), to.y());
}

void JWDisplayUtils::setWidthHeight(DisplayObject& item, double x, double y, double width, double height)
{
    item.move(x, y);
    item.setWidth(width);
    item.setHeight(height);
}

void JWDisplayUtils::setTabProperties(Sprite& item, bool takesTab, bool childrenTakeTab, int tabIndex)
{
    item.childrenTakeTab = childrenTakeTab;
    item.setTakesTab(takesTab);
    item.setTabIndex(tabIndex);
}

// An empty toolTipStyle asks for a place to be chosen; a filled one is only followed, without a
// look at the limits. The limits are in stage coordinates, like the anchor's box.
void JWDisplayUtils::positionCustomTooltip(TooltipPlace& tooltip, const DisplayObject& anchor, double maxY, double maxX)
{
    const QRectF box(anchor.toStage({}), QSizeF(anchor.width(), anchor.height()));
    // For an anchor at 100,200 of 40 by 20 and a label of 60 by 15, above is 175 and beside is 30.
    const double above = box.top() - tooltip.label.height() - 10;
    const double beside = box.left() - tooltip.label.width() - 10;
    const QHash<QString, QPointF> places {
        { u"top"_s, { box.center().x(), above } },
        { u"bottom"_s, { box.center().x(), box.bottom() } },
        { u"bottomLeft"_s, { beside, tooltip.position.y() } },
        { u"topCenter"_s, { box.center().x() - tooltip.label.width() / 2, above } },
        { u"rightPointed"_s, { box.right() + 15, box.top() } },
        { u"rightBPointed"_s, { box.right() + 15, box.top() } },
    };
    // Noted now, because the next step fills the style and the check of the right edge still has
    // to know.
    const bool isFresh = tooltip.toolTipStyle.isEmpty();
    // Below is preferred: a bottom at 220 and a height of 50 make 270, so a maxY of 250 sends it
    // to the top.
    if (isFresh)
        tooltip.toolTipStyle = box.bottom() + tooltip.height > maxY ? u"top"_s : u"bottom"_s;
    // A style that isn't in the table leaves the position as it was.
    tooltip.position = places.value(tooltip.toolTipStyle, tooltip.position);
    if (isFresh && tooltip.position.x() + tooltip.label.width() > maxX) {
        // With the centre at 120 and a label 60 wide, a maxX of 150 is passed, so x becomes 30,
        // left of the anchor. Where there is no room at the left, it ends 10 before maxX instead.
        // The y found above stays, and "bottomLeft" reads it back on later calls.
        tooltip.position.setX(beside > 0 ? beside : maxX - tooltip.label.width() - 10);
        tooltip.toolTipStyle = u"bottomLeft"_s;
    }
}

QSizeF JWDisplayUtils::calculateAspectRatio(double width, double height, double maxWidth, double maxHeight)
{
    const custom::VOSize size = custom::EditorUtil::calculateAspectRatio(width, height, maxWidth, maxHeight);
    return { size.width(), size.height() };
}

// --- Lists and pictures

void JWDisplayUtils::swapArray(const Ref<List>& one, const Ref<List>& other)
{
    // The contents change places but the two List objects stay, so whoever holds one sees its new
    // values. The first list is copied before it is overwritten. Copies are deep, so nested lists
    // and objects are new ones afterwards. Neither list may be null.
    const Ref<List> former = cloneArray(one);
    one->values() = cloneArray(other)->values();
    other->values() = former->values();
}

QByteArray JWDisplayUtils::encodeBitmap(const QImage& picture, const QString& format)
{
    // No picture gives no bytes, which a caller can tell from an encoded one. The format is
    // matched exactly, so "PNG" in capitals gives JPEG, which has no transparency.
    if (picture.isNull())
        return {};
    return format == u"png"_s ? encodePng(picture) : encodeJpeg(picture, 100);
}

} // namespace rillex::suite

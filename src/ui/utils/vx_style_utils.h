#pragma once

#include "runtime/display/sprite.h"
#include "runtime/text/text_format.h"
#include "runtime/xml/xml.h"
#include "ui/model/style_model.h"
#include "ui/model/vo/font_vo.h"
#include "ui/model/vx_style_object.h"
#include "ui/utils/popup_directions.h"

namespace rillex {
class Component;
class ItemRenderer;
class ListView;
class PointerEvent;
class StyleDeclaration;
class StyledText;
class TextField;
} // namespace rillex

namespace rillex {
class LineLayout;
}

namespace rillex::ui {

class PLabel;
class VXButton;
class VXCheckBox;
class VXDropDownList;
class VXHSlider;
class VXRadioButton;
class VXTabBar;
class VXTextField;
class VXToggleButton;

// Which entry stands in for a missing one.
enum class ButtonKind { Push, Toggle };
enum class ToggleShape { Button, Tab };

// The helpers of controls and skins. Each group has a source of its own, vx_style_utils_colors.cpp and so on.
class VXStyleUtils : public PopupDirections {
public:
    // Every length of the UI may go through here. It cuts fractions and scales nothing: lengths are plain pixels.
    static int gScaledV(double length) { return toInteger(length); }

    // Colours, by their names in the palette
    static quint32 getColor(const QString& name);
    static void fill(Graphics& graphics, const QString& colorName, double alpha = 1, int width = 0, int height = 0);
    static DisplayObject* getColoredIcon(DisplayObject* icon, quint32 color); // at once; returns the icon
    static void applyColorToItem(DisplayObject* item, quint32 color, double seconds = 0.5);
    static void removeColorFromItem(DisplayObject* item, double seconds = 0.5);
    // What can be read on a background of six hexadecimal digits: a "dark" or a "light" text.
    static QString getContrastYIQ(const QString& background);
    static quint32 getContrast50(const QString& background); // black or white

    // A button's style name can say how it looks, "solid_grey700_small_rounded": fill, colour, size and shape.
    static QString getDrawStyleFromStyleName(const QString& styleName); // which routine of the skin draws the fill
    static int getSizeFromStyleName(const QString& styleName);          // the height
    static QString getShapeFromStyleName(const QString& styleName);     // "" where the name has none

    // Looks by style name and state. They are never missing: others stand in for them.
    static Ref<Record> getButtonStyle(const QString& styleName, ButtonKind kind = ButtonKind::Push);
    static FillStyle getOverLayStyle(const QString& styleName, const QString& state);
    static ListRowStyle getListStyle(const QString& listStyle, const QString& state = {}); // "down", "selected", "hovered"
    static VXStyleObject getCBOverlayStyle(const QString& styleName, const QString& state);
    static FillStyle getTextFieldRollOverBorderColor(const QString& textFieldStyle);
    static StyleDeclaration* getStyleObject(const QString& styleName); // null where the sheet has none
    static Value getStyleObjectValue(const StyleDeclaration* declaration, const QString& key); // 0 where it has no such style

    // An editor's words; "" where it has none
    static QString getLabelText(const QString& node, const QString& component, const QString& field = u"title"_s);
    static QString getToolTipText(const QString& node, const QString& component);

    // Texts in the text styles of the sheet. Without the name of a colour they keep the style's own, but for getTextStyle().
    static Ref<Record> getTextStyle(const QString& styleName, FontForm form, const QString& colorName = u"black"_s);
    static void stylize(StyledText* target, const QString& styleName, FontForm form = FontForm::CFF, const QString& colorName = {});
    static Ref<TextField> stylizedTextField(double width, double height, const QString& styleName, const QString& colorName = {}, double leading = 0,
        const QString& align = u"left"_s, bool bold = false);
    static Ref<PLabel> createLabel(
        double width, double height, const QString& styleName, const QString& colorName = {}, double leading = 0, const QString& align = u"left"_s);
    static Ref<StyledText> getStylableTextField(double width, double height, const QString& styleName, const QString& colorName = {},
        double leading = 0, const QString& align = u"left"_s, FontForm form = FontForm::Plain);
    static Ref<TextField> createTextFeild(double width, double height); // plain, of several lines
    static TextFormat getTextFromatFromStyleObject(const Record* style, const QString& font = {});
    static QString getCamelCase(const QString& text); // Each Word So

    // Fonts and kinds of text of an editor's document
    static FontVO getFont(const QString& name); // the first of the list for an unknown one
    static TextPropertyVO getThemeTextProp(const QString& name);

    // Places
    static void alignCenterV(DisplayObject* object, const DisplayObject* container);
    static void alignCenterH(DisplayObject* object, const DisplayObject* container);
    static void alav(DisplayObject* object, int top, int span); // in the middle of a span, on a whole pixel
    static void alah(DisplayObject* object, int left, int span);
    // Sets what is above -1, and the tooltip when there is one.
    static DisplayObject* addTo(Sprite* container, const Ref<DisplayObject>& child, double x = -1, double y = -1, const QString& toolTip = {},
        double width = -1, double height = -1);
    static double cvrtPtV(const QString& percentage); // "50%" is 0.5

    // The stage position of a popup beside its target. Where it would reach below the limit, it goes up instead.
    static QPointF positionPopup(const DisplayObject* target, const DisplayObject* popup, const QString& direction, double bottomLimit);

    // The display tree
    static void removeAllItems(Sprite* container); // everything in it that is Releasable lets go first
    static bool isBelongs(const DisplayObject* object, const DisplayObject* ancestor);
    // A pop-up belongs to the control that opened it. Classes are named as Object::className() does.
    static bool isBelongsByClassName(const DisplayObject* object, const QString& className);
    static ItemRenderer* gtRenderer(const ListView* list, int index); // null while the row can't be seen
    static bool isClickedOnOwnButton(const PointerEvent& event, const DisplayObject* button);
    static void addToOBoardingCache(const QString& name, DisplayObject* object); // until it leaves the stage

    // Controls by their style name, which also gives their height. An icon is a display object, or the name of a symbol.
    static Ref<VXButton> createVXButton(const QString& label, const Value& icon = {}, const QString& styleName = u""_s, double width = 100);
    static Ref<VXToggleButton> createVXToggleButton(
        const QString& label, const Value& icon = {}, const QString& styleName = u""_s, double width = 100, ToggleShape shape = ToggleShape::Button);
    static Ref<VXCheckBox> createVXCheckBox(const QString& label, const Value& icon = {}, const QString& styleName = u"checkBox"_s,
        const QString& backgroundColor = u"blue"_s, double width = 150);
    static Ref<VXRadioButton> createVXRadioButton(const QString& label, const Value& icon = {}, const QString& styleName = {},
        const QString& backgroundColor = u"blue"_s, double width = 150, double height = 14);
    static Ref<VXHSlider> createVXHSlider(
        double width, double height, double minimum, double maximum, double value, double step = 1, bool isSmall = false);
    static Ref<VXDropDownList> createVXDropdownList(const QString& styleName, const QString& openButtonStyleName);
    static Ref<VXTextField> createVXTextFeild(double width, double height);
    static Ref<VXTabBar> tabBar(const QString& buttonStyle, const Ref<List>& items, double height = 0, double width = 0);
    static Ref<ListView> list(const Ref<List>& items, const std::function<Ref<ItemRenderer>()>& createRow,
        const LineLayout* layout = nullptr); // named "listContent"

    static bool isMAC();
    static Xml gtGlobalElementDropShadow(); // the filter of a document's elements
};

} // namespace rillex::ui

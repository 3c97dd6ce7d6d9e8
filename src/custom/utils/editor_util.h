#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/model/vo/vo_size.h"
#include "runtime/component/release.h"
#include "runtime/event/event_dispatcher.h"
#include "runtime/text/text_format.h"
#include "runtime/xml/xml.h"

#include <QImage>
#include <QRectF>

#include <optional>

namespace rillex {
class DisplayObject;
class Graphics;
class InteractiveObject;
class Sprite;
class Stage;
class TextField;
struct ColorTransform;
} // namespace rillex

namespace rillex::custom {

class ButtonSprite;
class CheckBoxSprite;
class IconButtonSprite;
class LabelButtonSprite;
class RadioButtonSprite;
class RoundIconButtonSprite;
class TextButtonSprite;

// The toolkit's helpers. Each group has a source of its own, editor_util_xml.cpp and so on; what is missing (a null object,
// an empty list) makes them do nothing.
class EditorUtil {
public:
    // XML. A list is searched itself, not the children of its nodes.
    static bool isValidXML(const Xml& node); // a text of nothing is none
    static bool isValidXML(const XmlList& nodes);
    static bool hasChildNode(const XmlList& nodes, const QString& name);
    static XmlList getChildNode(const XmlList& nodes, const QString& name);
    static void deleteChildNode(XmlList& nodes, const QString& name); // also from its parent
    static Xml getXML(const QByteArray& file); // UTF-8; throws XmlError

    // Release: everything that is Releasable lets go of what it holds.
    static void removeAllItems(Sprite* container) { releaseChildren(container); } // also empties it
    template <typename View>
    static void removeAllArrayItems(QList<Ref<View>>& views); // leaves nulls, and the views on display

    // Texts
    static QString validateFontFamily(const QString& family);
    static TextFormat getTextDisplayFormat(
        const QString& family, quint32 color, double size, bool bold = false, bool italic = false, bool underline = false);
    // A line of text that lets the pointer through.
    static Ref<TextField> createTextField(
        const QString& text = {}, const QString& component = {}, const QString& node = {}, const VOComponentStyle& style = {}, bool wordWrap = false);
    static void applyTextFormat(TextField* field, const VOComponentStyle& style = {});
    static void applyButtonTextFormat(
        TextField* field, const VOComponentStyle& style, const VOButtonState& state, Precedence precedence = Precedence::Selected);
    static int getCenteredTextY(const TextField& field, double height); // where its text stands in the middle of a height
    static QRectF getTextSize(const TextField* field, double extraWidth = 0, double extraHeight = 0); // in whole pixels, without the field's margin
    struct FittedFont {
        int size;
        int w;
        int h;
    };
    static FittedFont adjustFontSizeToFit(const QString& text, double maxWidth, double maxHeight, const QString& family); // 0: any extent

    // The host's words for a node of a component; the given text where it has none.
    static QString getLabelEN(const QString& text, const QString& component, const QString& node, const QString& field = u"title"_s);
    static QString getToolTipEN(const QString& text, const QString& component, const QString& node);

    // Numbers
    static int getRandom(int minimum, int maximum); // both included
    static bool isNumberValue(const Value& value);
    static int getIntegerValue(const Value& value, int missing = 0);
    static double getNumericValue(const Value& value, double missing = 0);
    static double getPercentageValue(double value, double minimum, double maximum);
    static double getSliderValue(double minimum, double maximum, double value); // 0 to 100
    static double getDataValueFromSlider(double minimum, double maximum, double percent);
    static QString removeCharacters(const QString& text, const QString& separator); // of "." the first one stays
    static QString trimLeadingTrailingWhiteSpace(const QString& text) { return text.trimmed(); }
    static QString removeNonNumericCharacters(const QString& text); // digits and points stay

    // Colours, as texts "0xff543e"
    static QString getHexCode(int channel);
    static QString getHexColorCode(quint32 color);
    static quint32 getColorScaleValueFromPercentage(double percent, const QString& start, const QString& end);
    static quint32 getColorScaleValue(double value, double minimum, double maximum, const QString& start, const QString& end);

    // Pictures
    static void drawBitmap(const QImage& bmpdSource, Graphics& g, int intW, int intH, const QString& strFilterType = {},
        int scaleTypeIndex = 0); // see EditorXMLConstants
    struct ScaledBitmap {
        QImage bmpd;
        double scale;
    };
    static ScaledBitmap scaleBitmap(const QImage& picture, double maxWidth, double maxHeight);
    static QByteArray encodePNGBitmap(const QImage& picture); // empty when there is nothing to encode

    // Sizes and places
    static VOSize calculateAspectRatio(double width, double height, double maxWidth, double maxHeight);
    static void roundRectangleValues(QRectF& rectangle);
    static void drawListBorders(Graphics& g, quint32 color, const QList<DisplayObject*>& items, double width); // below each but the last
    // Next to the anchor, on the stage: below it (true), or above it where there is no room. Alignments are "L", "C" and "R".
    static bool positionDropDown(
        DisplayObject* dropDown, const DisplayObject* anchor, double anchorWidth, double offset, const QString& alignment = u"C"_s);

    // Icons
    static void scaleIcon(DisplayObject* icon); // to the application's scale factor
    static ColorTransform getTintColor(quint32 color, double amount);
    static void applyColorTransform(DisplayObject* object, quint32 color); // everything in that colour
    static void transformColor(DisplayObject* object, quint32 color) { applyColorTransform(object, color); }
    static void applyButtonColorTransform(DisplayObject* icon, const VOComponentStyle& style, const VOButtonState& state, bool tintNormal = true);

    // Input
    static void stopEventPropagation(Event& event);
    static void focusOutTextInput(Event* event, Stage* stage); // keeps the event's default from happening and gives up the focus
    // The end of a drag, wherever it happens: the handler can't rely on the kind of event.
    static void addMouseReleaseEvents(Stage* stage, const EventListener& handler, Capture capture = Capture::Yes);
    static void removeMouseReleaseEvents(Stage* stage, const EventListener& handler, Capture capture = Capture::Yes);
    static void addMouseMoveEvent(Stage* stage, const EventListener& handler, Capture capture = Capture::Yes);
    static void removeMouseMoveEvent(Stage* stage, const EventListener& handler, Capture capture = Capture::Yes);

    static void killTweens(DisplayObject* object); // its own and those of its children
    static Ref<List> cloneArray(const List* list); // all the way down; null for an empty one

    // Buttons, a button size wide and high until their owner sizes them. Without a style they keep their own.
    using Style = std::optional<VOComponentStyle>;
    static Ref<ButtonSprite> createSpriteButton(
        const Ref<DisplayObject>& icon = {}, const QString& label = {}, const Style& style = {}, bool centered = true, bool border = true);
    static Ref<LabelButtonSprite> createLabelSpriteButton(
        const QString& label = {}, const Style& style = {}, bool autoSize = false, bool defaultCornerRadius = true, bool border = false);
    static Ref<TextButtonSprite> createTextSpriteButton(
        const QString& label = {}, const Style& style = {}, bool autoSize = false, int paddingLeft = -1, int paddingRight = -1);
    static Ref<CheckBoxSprite> createSpriteCheckBox(const QString& label = {});
    static Ref<RadioButtonSprite> createSpriteRadioButton(const QString& label = {});
    static Ref<IconButtonSprite> createIconSpriteButton(const Ref<DisplayObject>& icon = {}, bool selectable = false, const Style& style = {},
        bool background = false, bool tintIcon = true, bool border = false);
    static Ref<RoundIconButtonSprite> createRoundIconSpriteButton(
        const Ref<DisplayObject>& icon = {}, bool selectable = false, const Style& style = {}, bool tintIcon = true, bool border = false);
};

template <typename View>
void EditorUtil::removeAllArrayItems(QList<Ref<View>>& views)
{
    for (Ref<View>& view : views) {
        release(view.get());
        view = nullptr;
    }
}

} // namespace rillex::custom

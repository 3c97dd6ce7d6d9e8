/*
 * Turns the style sheet into three things: a palette, the button looks in VXElementsModel and the
 * declarations of the style manager. The constructor does this once, so these keep what they were
 * given. Text styles and themes are looked up in _xmlStyles at each call instead, and so follow
 * setXmlStyles(). Colour names from either path end in getColorFromAppPallette().
 */
#include "ui/model/orvane_style.h"

#include "runtime/component/style_manager.h"
#include "ui/controls/vx_button.h"
#include "ui/model/vx_elements_model.h"
#include "ui/ui_classes.h"
#include "ui/utils/vx_style_utils.h"

#include <QFile>
#include <QRegularExpression>

namespace rillex::ui {

static Xml builtInSheet()
{
    QFile file(u":/ui/vxstyles.xml"_s);
    return OrvaneStyle::getXML(file.open(QFile::ReadOnly) ? file.readAll() : QByteArray());
}

OrvaneStyle::OrvaneStyle(StyleManager& styleManager, const Xml& sheet) : _xmlStyles(sheet ? sheet : builtInSheet())
{
    // Both tables must exist before they are filled: applyStyle() writes to buttonStyles, and
    // setXmlDesignView() to styleCache. A further OrvaneStyle replaces them with empty ones.
    VXElementsModel& elements = VXElementsModel::instance();
    elements.buttonStyles = make<VXButtonStyle>();
    elements.styleCache = make<VXStyleCache>();
    declareClasses();
    // The palette comes before the selectors, because applyStyle() turns colour names into numbers
    // as it goes. In the other order each lookup would give unknownColor.
    applyColors();
    applyStyle(styleManager);
}

Xml OrvaneStyle::getXML(const QByteArray& embedded)
{
    // With <!ENTITY pad '12'> in the document, "&pad;" becomes "12" throughout the text before it
    // is parsed. The matches come from source, which stays unchanged while text is rewritten.
    static const QRegularExpression entity(u"<!ENTITY (\\w+) '([^']*)'>"_s);
    const QString source = QString::fromUtf8(embedded);
    QString text = source;
    for (const QRegularExpressionMatch& match : entity.globalMatch(source))
        text.replace(u'&' + match.captured(1) + u';', match.captured(2));
    return parseXml(text);
}

// All entries of a section; it may be split over several elements.
XmlList OrvaneStyle::section(const QString& name) const
{
    XmlList entries;
    for (const Xml& part : _xmlStyles.elements(name))
        entries += part.elements();
    return entries;
}

// Looks through the parts of a split section in order, and the first match wins. The result is a
// null Xml if no part has the name.
Xml OrvaneStyle::entry(const QString& section, const QString& name) const
{
    for (const Xml& part : _xmlStyles.elements(section)) {
        if (const Xml found = part.childWith(u"name"_s, name))
            return found;
    }
    return {};
}

// --- Colours and text styles

void OrvaneStyle::applyColors()
{
    // A colour that is named twice keeps its last value, unlike entry(), which takes the first.
    for (const Xml& color : section(u"uiColors"_s))
        _colors.insert(color.attribute(u"name"_s), toColor(color.attribute(u"value"_s)));
}

quint32 OrvaneStyle::getColorFromAppPallette(const QString& name) const
{
    return name.isEmpty() ? unknownColor : _colors.value(name, unknownColor);
}

// The given colour replaces "color" and "defaultColor" where the style has them; it adds neither.
// The other attributes are copied as texts, the style's own "name" among them.
Ref<Record> OrvaneStyle::getTextStyle(const QString& styleName, FontForm form, const QString& color) const
{
    Xml style = entry(u"uiFontStyles"_s, styleName);
    if (!style)
        style = section(u"uiFontStyles"_s).value(0);
    auto values = make<Record>();
    for (const XmlAttribute& attribute : style.attributes()) {
        if (attribute.name == u"color"_s || attribute.name == u"defaultColor"_s)
            values->set(attribute.name, getColorFromAppPallette(color.isEmpty() ? attribute.value : color));
        else if (attribute.name == u"fontFamily"_s && form == FontForm::CFF)
            values->set(attribute.name, attribute.value + u"CFF"_s);
        else
            values->set(attribute.name, attribute.value);
    }
    return values;
}

// --- Styles of controls

// Each later setting of a style replaces the earlier one, in the order of the sheet.
void OrvaneStyle::setTextStyle(StyleDeclaration& declaration, const QString& styleName) const
{
    // The form has to be given, since the default would put "CFF" behind the font family.
    const Ref<Record> style = getTextStyle(styleName, FontForm::Plain);
    for (const auto& [key, value] : *style)
        declaration.set(key, value);
}

void OrvaneStyle::applyStyle(StyleManager& styleManager)
{
    static const QSet<QString> colors { u"color"_s, u"normalColor"_s, u"rollOverColor"_s, u"accentColor"_s, u"selectionColor"_s,
        u"contentBackgroundColor"_s };
    for (const Xml& selector : section(u"styleSelectors"_s)) {
        const QString name = selector.attribute(u"name"_s);
        const auto declaration = make<StyleDeclaration>();
        // Selectors with child elements also describe the looks of a button. Their text style is
        // set first, so that the selector's own attributes can replace parts of it.
        if (selector.hasElements()) {
            const Ref<Record> looks = buttonStyle(selector);
            setTextStyle(*declaration, looks->get(u"textStyle"_s).toText());
            // The key is what stands between the first and the second dot:
            // "a.solid_red_large_rounded" is stored as "solid_red_large_rounded". A name without a
            // dot gives an empty key.
            VXElementsModel::instance().buttonStyles->set(name.section(u'.', 1, 1), looks);
        }
        for (const auto& [key, value] : selector.attributes()) {
            if (key == u"textStyle"_s)
                setTextStyle(*declaration, value);
            else if (key == u"theme"_s)
                applyButtonTheme(*declaration, value);
            else
                declaration->set(key, colors.contains(key) ? Value(getColorFromAppPallette(value)) : Value(value));
        }
        styleManager.setDeclaration(name, declaration);
    }
}

// Writes over what the declaration already has, while attributes that follow "theme" in the
// selector write over the theme. It returns the declaration it was given, not a copy.
StyleDeclaration& OrvaneStyle::applyButtonTheme(StyleDeclaration& declaration, const QString& themeName) const
{
    static const QSet<QString> colors { u"normalColor"_s, u"rollOverColor"_s, u"accentColor"_s, u"selectionColor"_s, u"defaultColor"_s,
        u"contentBackgroundColor"_s };
    const Xml theme = entry(u"buttonThemes"_s, themeName);
    for (const auto& [key, value] : theme.attributes()) {
        if (key == u"textStyle"_s)
            setTextStyle(declaration, value);
        else
            declaration.set(key, colors.contains(key) ? Value(getColorFromAppPallette(value)) : Value(value));
    }
    return declaration;
}

// Texts that read as numbers become numbers.
static void setAttributes(Record& record, const Xml& element)
{
    for (const auto& [key, value] : element.attributes()) {
        // NaN marks a text that is no number: "36" is stored as 36, "grey500" as text. NaN equals
        // nothing, not even itself, hence isnan.
        const double number = toNumber(value);
        record.set(key, std::isnan(number) ? Value(value) : Value(number));
    }
}

Ref<Record> OrvaneStyle::buttonStyle(const Xml& selector) const
{
    // These defaults hold until the "style" element names its own: leftPadding="12" alone gives
    // 12, 20 and a gap of 8.
    const auto looks = record({ { u"leftPadding"_s, 20 }, { u"rightPadding"_s, 20 }, { u"gap"_s, 8 } });
    const Xml style = selector.child(u"style"_s);
    setAttributes(*looks, style);
    for (const Xml& state : style.elements()) {
        const auto values = make<Record>();
        setAttributes(*values, state);
        // States share the record with the plain attributes, so a state replaces an attribute of
        // the same name, and a repeated state replaces the earlier one whole.
        looks->set(state.localName(), values);
    }
    // applyStyle() reads "textStyle" back from the record, so one is always filled in. The size
    // comes from the selector's whole name, including the part before the dot.
    if (!looks->get(u"textStyle"_s).toFlag()) {
        const bool isLarge = VXStyleUtils::getSizeFromStyleName(selector.attribute(u"name"_s)) == VXButton::BTN_SIZE_LARGE;
        looks->set(u"textStyle"_s, isLarge ? u"btnLabel"_s : u"btnLabelSmall"_s);
    }
    return looks;
}

} // namespace rillex::ui

/*
 * Supplies an editor's words, text formats and fonts, and makes text fields that already wear
 * them. Words, styles and theme are read from the shared VXElementsModel at each call, so a later
 * change there does not reach fields already made. A style name is first resolved to a record by
 * getTextStyle(); that record then becomes either a TextFormat for plain fields and labels, or
 * single styles on a StyledText.
 */
#include "runtime/component/styled_text.h"
#include "runtime/object/log.h"
#include "ui/controls/p_label.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

// --- An editor's words

static Value wordsOf(const QString& node, const QString& component)
{
    // The component is the outer key and the node the inner one, the reverse of the parameter
    // order.
    return Value(VXElementsModel::instance().language)[component][node];
}

QString VXStyleUtils::getLabelText(const QString& node, const QString& component, const QString& field)
{
    return wordsOf(node, component)[field].toText();
}

QString VXStyleUtils::getToolTipText(const QString& node, const QString& component)
{
    const Value words = wordsOf(node, component);
    QStringList lines { words[u"ttitle"_s].toText(), words[u"tbody"_s].toText() };
    // Qt holds a null string equal to an empty one, so this drops a missing title or body and
    // join() leaves no blank line. With neither, the tooltip is empty.
    lines.removeAll(QString());
    return lines.join(u'\n');
}

QString VXStyleUtils::getCamelCase(const QString& text)
{
    // Words are split at single spaces and joined the same way, so doubled spaces survive: "hELLO
    // wORLD" becomes "Hello World".
    QStringList words = text.split(u' ');
    for (QString& word : words)
        word = word.left(1).toUpper() + word.mid(1).toLower();
    return words.join(u' ');
}

// --- Text styles

Ref<Record> VXStyleUtils::getTextStyle(const QString& styleName, FontForm form, const QString& colorName)
{
    return VXElementsModel::instance().styleModel->getTextStyle(styleName, form, colorName);
}

static TextFormat formatOf(const QString& styleName, FontForm form, const QString& colorName, double leading, const QString& align)
{
    const Ref<Record> style = VXStyleUtils::getTextStyle(styleName, form, colorName);
    return {
        .family = style->get(u"fontFamily"_s).toText(),
        .size = style->get(u"fontSize"_s).toNumber(),
        .color = static_cast<quint32>(style->get(u"color"_s).toInteger()),
        .align = textAlign(align),
        .leading = leading,
    };
}

static void applyFormat(TextField* field, const TextFormat& format)
{
    // The format is set as the default and on the field as well, so both settings agree.
    field->setDefaultFormat(format);
    field->setFormat(format);
}

void VXStyleUtils::stylize(StyledText* target, const QString& styleName, FontForm form, const QString& colorName)
{
    if (!target)
        return;
    // This changes the text that the target holds now. Text given to it afterwards is not put in
    // capitals, which matters to getStylableTextField(), where the field is still new when it is
    // styled.
    if (styleName == u"IconLabelDark"_s)
        target->setText(target->text().toUpper());
    const Ref<Record> style = getTextStyle(styleName, form, colorName);
    for (const auto& [key, value] : *style)
        target->setStyle(key, value);
}

Ref<TextField> VXStyleUtils::createTextFeild(double width, double height)
{
    const auto field = make<TextField>();
    field->setMultiline(true);
    field->setWraps(true);
    field->setWidth(width);
    field->setHeight(height);
    return field;
}

Ref<TextField> VXStyleUtils::stylizedTextField(
    double width, double height, const QString& styleName, const QString& colorName, double leading, const QString& align, bool bold)
{
    const Ref<TextField> field = createTextFeild(width, height);
    // The style is looked up in its plain form even for bold text; boldness is laid over the
    // finished format.
    applyFormat(field, formatOf(styleName, FontForm::Plain, colorName, leading, align).with({ .bold = bold }));
    if (VXElementsModel::instance().showGuides)
        field->setBorder(0);
    return field;
}

Ref<PLabel> VXStyleUtils::createLabel(
    double width, double height, const QString& styleName, const QString& colorName, double leading, const QString& align)
{
    const auto label = make<PLabel>();
    label->setWidth(width);
    label->setHeight(height);
    label->drawLayout();
    // The format goes to the label's inner field after drawLayout(), and resize() follows once the
    // format is in place.
    applyFormat(label->textField(), formatOf(styleName, FontForm::Plain, colorName, leading, align));
    label->resize();
    return label;
}

Ref<StyledText> VXStyleUtils::getStylableTextField(
    double width, double height, const QString& styleName, const QString& colorName, double leading, const QString& align, FontForm form)
{
    const auto field = make<StyledText>();
    stylize(field, styleName, form, colorName);
    // Leading and alignment are set after stylize(), so that the arguments win over entries of the
    // same name in the style record.
    field->setStyle(u"leading"_s, leading);
    field->setStyle(u"textAlign"_s, align);
    field->setWidth(width);
    field->setHeight(height);
    return field;
}

// The font comes from the argument, or is ProximaRegular if that is empty; a family named in the
// record is not consulted. A null record gives a default format, without that family.
TextFormat VXStyleUtils::getTextFromatFromStyleObject(const Record* style, const QString& font)
{
    if (!style)
        return {};
    const Value align = style->get(u"textAlign"_s);
    return {
        .family = font.isEmpty() ? u"ProximaRegular"_s : font,
        .size = style->get(u"fontSize"_s).toInteger(),
        .color = static_cast<quint32>(style->get(u"color"_s).toInteger()),
        .bold = style->get(u"fontWight"_s).toInteger() != 0, // the records spell it so
        .align = align.toFlag() ? textAlign(align.toText()) : TextAlign::Center,
    };
}

// --- An editor's fonts

FontVO VXStyleUtils::getFont(const QString& name)
{
    const Xml fonts = VXElementsModel::instance().xmlFonts();
    const Xml font = fonts.childWith(u"name"_s, name);
    if (!font)
        log(name + u" is missing in the fontList"_s);
    // An unknown name is logged and replaced by the first font of the list, so a theme that names
    // a missing font still gets one.
    return FontVO(font ? font : fonts.elements().value(0));
}

TextPropertyVO VXStyleUtils::getThemeTextProp(const QString& name)
{
    const Xml theme = VXElementsModel::instance().xmlCurrentTheme();
    const Xml element = theme.child(u"textProperties"_s).child(name);
    TextPropertyVO property { element.localName(), {}, {}, {} };
    // The two font attributes hold names and are resolved through getFont(), so they end up as
    // fonts and not among the plain attributes. The others are kept under their own names. An
    // attribute that is absent leaves its field at the default.
    for (const auto& [key, value] : element.attributes()) {
        if (key == u"fontFamily"_s)
            property.fontFamily = getFont(value);
        else if (key == u"highLightFontFamily"_s)
            property.highLightFontFamily = getFont(value);
        else
            property.attributes.insert(key, value);
    }
    return property;
}

} // namespace rillex::ui

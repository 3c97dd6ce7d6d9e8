/*
 * Formats, creates and measures text fields, and finds the words for them. Plain and button
 * formatting share one routine and differ only in the colour they choose. A new field gets its
 * words through getLabelEN, which asks a callback in EditorModel and falls back to the given text.
 * Fitting a font measures with the same kind of format that the fields receive.
 */
#include "custom/model/editor_constants.h"
#include "custom/model/editor_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/display/text_field.h"

namespace rillex::custom {

// --- Formats

QString EditorUtil::validateFontFamily(const QString& family)
{
    return family.isEmpty() ? EditorConstants::fontFamilyApp().regular : family;
}

TextFormat EditorUtil::getTextDisplayFormat(const QString& family, quint32 color, double size, bool bold, bool italic, bool underline)
{
    return { .family = validateFontFamily(family), .size = size, .color = color, .bold = bold, .italic = italic, .underline = underline };
}

static void format(TextField* field, const VOComponentStyle& style, quint32 color)
{
    if (!field)
        return;
    TextFormat format = EditorUtil::getTextDisplayFormat(style.fontFamily(), color, style.fontSize(), style.bold, style.italic, style.underline);
    format.align = textAlign(style.hAlignText);
    field->setDefaultFormat(format);
    // Setting the text again lets what is already in the field take on the new default format. The
    // copy keeps the text alive while the setter replaces it.
    field->setText(QString(field->text()));
}

void EditorUtil::applyTextFormat(TextField* field, const VOComponentStyle& style)
{
    format(field, style, style.fontColor);
}

void EditorUtil::applyButtonTextFormat(TextField* field, const VOComponentStyle& style, const VOButtonState& state, Precedence precedence)
{
    format(field, style, style.fontColorIn(state.shown(precedence)));
}

Ref<TextField> EditorUtil::createTextField(
    const QString& text, const QString& component, const QString& node, const VOComponentStyle& style, bool wordWrap)
{
    const auto field = make<TextField>();
    field->setAcceptsPointer(false);
    field->setSelectable(false);
    field->setWraps(wordWrap);
    field->setText(getLabelEN(text, component, node));
    applyTextFormat(field, style);
    return field;
}

// --- Sizes

int EditorUtil::getCenteredTextY(const TextField& field, double height)
{
    // In a height of 40, a text 20 high has to start at 10; the field itself goes higher by its
    // margin. The result is negative when the text is too tall.
    return toInteger(roundHalfUp((height - field.textHeight()) * 0.5 - TextField::margin));
}

QRectF EditorUtil::getTextSize(const TextField* field, double extraWidth, double extraHeight)
{
    // An empty field has no size at all, not even the extra width and height.
    if (!field || field->text().isEmpty())
        return {};
    return QRectF(0, 0, toInteger(field->textWidth() + extraWidth), toInteger(field->textHeight() + extraHeight));
}

EditorUtil::FittedFont EditorUtil::adjustFontSizeToFit(const QString& text, double maxWidth, double maxHeight, const QString& family)
{
    const int largest = EditorModel::instance().scaled(24);
    const int smallest = EditorModel::instance().scaled(8);
    // The search starts halfway: from limits of 8 and 24 that is 16. An empty text gets this size
    // and the given limits as its extent.
    int size = smallest + (largest - smallest) / 2;
    if (text.isEmpty())
        return { size, toInteger(std::max(0.0, maxWidth)), toInteger(std::max(0.0, maxHeight)) };

    const auto measure = [&](int fontSize) {
        const QSizeF extent = measureText(text, getTextDisplayFormat(family, 0, fontSize));
        return QSize(toInteger(extent.width()), toInteger(extent.height()));
    };
    constexpr double any = std::numeric_limits<double>::infinity();
    // Limits of 0 or below become infinite, so the comparisons need no special case for them.
    const double width = maxWidth > 0 ? maxWidth : any;
    const double height = maxHeight > 0 ? maxHeight : any;
    // A text exactly at a limit is neither inside nor reaching out: the shrinking loop goes on
    // past it, while the growing loop accepts it.
    const auto liesInside = [&](QSize extent) { return extent.width() < width && extent.height() < height; };
    const auto reachesOut = [&](QSize extent) { return extent.width() > width || extent.height() > height; };

    if (!liesInside(measure(size))) {
        // Stops at the smallest size even if the text still doesn't fit, so the returned extent
        // can exceed the limits.
        while (size > smallest && !liesInside(measure(size)))
            --size;
    } else if (width != any || height != any) {
        // Measures the next size before taking it, so growth stops ahead of the first one that
        // reaches out. Without any limit this is skipped and the middle size stays.
        while (size < largest && !reachesOut(measure(size + 1)))
            ++size;
    }
    const QSize extent = measure(size);
    return { size, extent.width(), extent.height() };
}

// --- The host's words

static QString firstOf(const QString& found, const QString& text)
{
    return found.isEmpty() ? text : found;
}

QString EditorUtil::getLabelEN(const QString& text, const QString& component, const QString& node, const QString& field)
{
    const auto& getLabel = EditorModel::instance().fnGetLabel;
    // An unset callback or an empty name leads straight to the given text; createTextField's
    // default arguments take that way.
    const bool asks = getLabel && !component.isEmpty() && !node.isEmpty() && !field.isEmpty();
    // The callback takes the node before the component, the reverse of this function's own order.
    return firstOf(asks ? getLabel(node, component, field) : QString(), text);
}

QString EditorUtil::getToolTipEN(const QString& text, const QString& component, const QString& node)
{
    const auto& getToolTip = EditorModel::instance().fnGetToolTip;
    const bool asks = getToolTip && !component.isEmpty() && !node.isEmpty();
    return firstOf(asks ? getToolTip(node, component) : QString(), text);
}

} // namespace rillex::custom

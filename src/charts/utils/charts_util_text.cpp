/*
 * Measures texts, picks the font size at which they fit a box, and takes values apart as text.
 * Both fitting functions scale their bounds and ask a Fitting for the size of the unwrapped text.
 * One stops there; the other may grow from that size with wrapped lines and steps back while a
 * word breaks. Functions that create a field or a format take their size as given, without the
 * application's scale.
 */
#include "charts/utils/charts_util.h"

#include "charts/model/chart_model.h"
#include "charts/utils/number_format_helper.h"

namespace rillex::charts::ChartsUtil {

namespace {

int scaled(int size)
{
    return toInteger(size * ChartModel::instance().appScaleFactor());
}

TextFormat formatOf(const QString& fontFamily, FontStyle style, int size)
{
    return { .family = fontFamily, .size = size, .bold = style.bold, .italic = style.italic };
}

// A text in its box. A side of 0 sets no limit; a text that is exactly as large as its box neither fits nor overflows.
struct Fitting {
    const QString& text;
    const QString& fontFamily;
    FontStyle style;
    int width;
    int height;
    int smallest;
    int largest;

    bool isLimitedBothWays() const { return width > 0 && height > 0; }
    bool fits(QSizeF extent) const { return (width == 0 || extent.width() < width) && (height == 0 || extent.height() < height); }
    bool overflows(QSizeF extent) const { return (width > 0 && extent.width() > width) || (height > 0 && extent.height() > height); }
    // If the smallest size is above the largest, the largest wins.
    int clamped(int size) const { return std::min(std::max(size, smallest), largest); }
    QSizeF extentAt(int size) const { return measureText(text, formatOf(fontFamily, style, size)); }

    std::shared_ptr<const TextLayout> layoutAt(int size, bool wraps) const
    {
        const FormatRange all { 0, text.size(), TextFormat::standard().with(formatOf(fontFamily, style, size)) };
        // The margins on both sides are taken off first; a box narrower than these would otherwise
        // give a negative width.
        return TextLayout::make({ text, { all }, std::max(0.0, width - 2 * TextField::margin), wraps });
    }

    // Without wrapping the extent grows with the size, so the first that overflows is found by halving.
    int unwrappedSize() const
    {
        // Without limits, or when even the smallest size does not fit, there is nothing to search.
        // In the second case the text may be larger than its box.
        if ((width == 0 && height == 0) || !fits(extentAt(smallest)))
            return clamped(smallest);
        if (!overflows(extentAt(largest)))
            return largest;
        // Throughout the search "within" does not overflow and "beyond" does, so it ends with
        // "beyond" as the first size that is too large. From 8 to 26 with the first overflow at
        // 17, it tries 17, 12, 14, 15 and 16.
        int within = smallest;
        int beyond = largest;
        while (beyond - within > 1) {
            const int middle = (within + beyond) / 2;
            (overflows(extentAt(middle)) ? beyond : within) = middle;
        }
        // One size of slack is kept when both sides are limited: a first overflow at 17 gives 15
        // there, and 16 with a single limit. Clamping matters near the lower end, where 9 - 2
        // would fall below a smallest size of 8.
        return clamped(beyond - (isLimitedBothWays() ? 2 : 1));
    }
};

QSizeF extentOf(const TextLayout& layout)
{
    return { layout.width(), layout.height() };
}

} // namespace

TextFormat getTextDisplayFormat(const QString& fontFamily, quint32 color, int size, bool bold)
{
    return { .family = fontFamily, .size = size, .color = color, .bold = bold };
}

Ref<TextField> createTextField(
    const QString& text, int size, const QString& fontFamily, quint32 color, const QString& align, bool bold, bool wordWrap)
{
    const auto field = make<TextField>();
    field->setAcceptsPointer(false);
    field->setSelectable(false);
    field->setWraps(wordWrap);
    field->setDefaultFormat(getTextDisplayFormat(fontFamily, color, size, bold).with({ .align = textAlign(align) }));
    field->setText(text);
    return field;
}

QRectF getTextSize(const TextField* field, double extraWidth, double extraHeight)
{
    // The extra width and height are not added for an empty text: it takes no room at all.
    if (!field || field->text().isEmpty())
        return {};
    return { 0, 0, field->textWidth() + extraWidth, field->textHeight() + extraHeight };
}

bool doubleLineFinder(const QString& text, int width, int height, const QString& fontFamily, int size)
{
    // Measured without wrapping, at the scaled size. A width or height of 0 is a real limit here,
    // unlike in Fitting, and nothing fits it.
    const QSizeF extent = measureText(text, formatOf(fontFamily, {}, scaled(size)));
    return extent.width() < width && extent.height() < height;
}

FittedText adjustFontSizeToFit(const QString& text, int width, int height, const QString& fontFamily, FontStyle style, int minimum, int maximum, bool)
{
    // A negative side becomes 0 and so sets no limit.
    const Fitting fitting { text, fontFamily, style, std::max(width, 0), std::max(height, 0), scaled(minimum), scaled(maximum) };
    if (text.isEmpty())
        return { fitting.smallest, double(fitting.width), double(fitting.height) };
    const int size = fitting.unwrappedSize();
    const QSizeF extent = fitting.extentAt(size);
    return { size, extent.width(), extent.height(), formatOf(fontFamily, style, size) };
}

FittedText getFixedTextFontSizeToFit(
    const QString& text, int width, int height, const QString& fontFamily, FontStyle style, int minimum, int maximum, int maxLines)
{
    const Fitting fitting { text, fontFamily, style, std::max(width, 0), std::max(height, 0), scaled(minimum), scaled(maximum) };
    if (text.isEmpty())
        return { fitting.smallest, double(fitting.width), double(fitting.height) };
    // Wrapping needs a width to wrap at, so without one the text stays on its own lines even if
    // more are allowed.
    const auto layoutAt = [&](int size) { return fitting.layoutAt(size, maxLines > 1 && fitting.width > 0); };

    const int unwrapped = fitting.unwrappedSize();
    int size = fitting.isLimitedBothWays() ? unwrapped : fitting.smallest;
    // Wrapped lines may leave room for a larger font. Their extent can jump when a line breaks, so
    // sizes are tried one by one instead of by halving: from 12, if 15 still works and 16
    // overflows or splits a word, the result is 15.
    if (fitting.isLimitedBothWays() && fitting.fits(extentOf(*layoutAt(unwrapped)))) {
        for (; size < fitting.largest; ++size) {
            const auto larger = layoutAt(size + 1);
            if (fitting.overflows(extentOf(*larger)) || breaksWord(*larger, text))
                break;
        }
    }
    // Lines wrap within the field's margins, which a word that just fits a narrow box has no room for.
    while (size > fitting.smallest && breaksWord(*layoutAt(size), text))
        --size;
    // The loops respect the bounds only if these are in order; with a minimum above the maximum,
    // this brings the size down to the maximum.
    size = fitting.clamped(size);

    const auto layout = layoutAt(size);
    FittedText result { size, std::min<double>(layout->width(), fitting.width), std::min<double>(layout->height(), fitting.height),
        formatOf(fontFamily, style, size), layout->lines().size() > 1 };
    // Upright is advised if a word breaks even at the final size, or if small type needs three
    // lines or more in a block that is tall for its width: 60 wide and 50 high at size 12
    // qualifies, since 45 is less than 50.
    if (breaksWord(*layout, text) || (layout->lines().size() > 2 && size < 14 && result.w * 0.75 < result.h))
        result.rotation = -90;
    return result;
}

// What is no digit goes to the prefix until the first digit has come, and to the suffix from then
// on. "$12.5k" gives "$", "125" and ".k".
ValueParts getParaValue(const QString& text)
{
    ValueParts parts;
    for (const QChar character : text) {
        const bool isDigit = character >= u'0' && character <= u'9';
        (isDigit ? parts.value : parts.value.isEmpty() ? parts.prefix : parts.suffix).append(character);
    }
    return parts;
}

QString formatNumber(double number)
{
    // Halves are rounded away from zero: 2.5 becomes 3 and -2.5 becomes -3.
    return NumberFormatHelper::format(std::round(number));
}

QString removeCharacters(const QString& text, const QString& character)
{
    if (character.isEmpty())
        return text;
    // For a point the text is cut at the second one, with the digits behind it: "1.234.5" becomes
    // "1.234". Other characters are removed wherever they stand.
    return character == u"." ? text.section(u'.', 0, 1) : QString(text).remove(character);
}

} // namespace rillex::charts::ChartsUtil

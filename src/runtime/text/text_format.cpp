/*
 * Merges text formats field by field, supplies the complete default format and turns alignment
 * names into values. Merging overwrites a field only where the other format sets it, so a complete
 * format stays complete whatever is laid over it.
 */
#include "runtime/text/text_format.h"

namespace rillex {

template <typename T>
static void take(std::optional<T>& field, const std::optional<T>& other)
{
    // Presence decides, not the value: a set false or 0 also replaces what was there. Bold = false
    // laid over bold = true gives false, while an unset bold keeps true.
    if (other)
        field = other;
}

TextFormat TextFormat::with(const TextFormat& other) const
{
    TextFormat result = *this;
    take(result.family, other.family);
    take(result.size, other.size);
    take(result.color, other.color);
    take(result.bold, other.bold);
    take(result.italic, other.italic);
    take(result.underline, other.underline);
    take(result.letterSpacing, other.letterSpacing);
    take(result.link, other.link);
    take(result.align, other.align);
    take(result.leading, other.leading);
    take(result.indent, other.indent);
    take(result.leftMargin, other.leftMargin);
    take(result.rightMargin, other.rightMargin);
    return result;
}

const TextFormat& TextFormat::standard()
{
    // TextLayouter dereferences size and color of this format unchecked as its fallbacks, so both
    // must stay set.
    static const TextFormat format {
        .family = u"Roberto_Regular"_s,
        .size = 12,
        .color = 0x000000,
        .bold = false,
        .italic = false,
        .underline = false,
        .letterSpacing = 0,
        .link = QString(),
        .align = TextAlign::Left,
        .leading = 0,
        .indent = 0,
        .leftMargin = 0,
        .rightMargin = 0,
    };
    return format;
}

TextAlign textAlign(const QString& name)
{
    // The comparison is case-sensitive, so "Center" ends up as left.
    if (name == u"center")
        return TextAlign::Center;
    if (name == u"right")
        return TextAlign::Right;
    return name == u"justify" ? TextAlign::Justify : TextAlign::Left;
}

} // namespace rillex

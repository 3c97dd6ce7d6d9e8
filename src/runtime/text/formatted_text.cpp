/*
 * Builds, cuts, replaces and formats text while its format ranges stay in step with the
 * characters. The editing methods don't shift ranges in place: they collect the pieces before,
 * inside and behind the edit in a new list through appendRange(), which starts each range where
 * the last one ended and joins equal neighbours. Comparing and looking up formats count on a list
 * without gaps. Where no characters remain, one empty range is put back, or the format would be
 * lost.
 */
#include "runtime/text/formatted_text.h"

namespace rillex {

static void appendRange(QList<FormatRange>& ranges, qsizetype length, const TextFormat& format)
{
    // Callers pass the overlap of two stretches, which is zero or negative where they don't meet.
    if (length <= 0)
        return;
    const qsizetype begin = ranges.isEmpty() ? 0 : ranges.last().end;
    if (!ranges.isEmpty() && ranges.last().format == format)
        ranges.last().end += length;
    else
        ranges.append({ begin, begin + length, format });
}

static void appendRanges(QList<FormatRange>& ranges, const QList<FormatRange>& source, qsizetype begin, qsizetype end)
{
    // Ranges 0 to 5 and 5 to 9, cut at 3 and 7, overlap by 2 and 2, so an empty list gets 0 to 2
    // and 2 to 4.
    for (const FormatRange& range : source)
        appendRange(ranges, std::min(end, range.end) - std::max(begin, range.begin), range.format);
}

FormattedText FormattedText::of(const QString& text, const TextFormat& format)
{
    return { text, { FormatRange { 0, text.size(), format } } };
}

FormattedText FormattedText::ofMarked(const QString& text, const QString& marker, const TextFormat& plain, const TextFormat& marked)
{
    const QStringList pieces = text.split(marker);
    FormattedText result = of(pieces.join(QString()), plain);
    if (result.text.isEmpty())
        return result;
    result.formats.clear();
    // "a*b*c" splits at "*" into a, b and c, and only the odd piece b is marked. Behind a marker
    // without a partner, the rest is marked too.
    for (qsizetype i = 0; i < pieces.size(); ++i)
        appendRange(result.formats, pieces[i].size(), i % 2 == 1 ? marked : plain);
    return result;
}

qsizetype placeAmongMarkers(qsizetype place, const QString& text, const QString& marker)
{
    // In "a*b*c" the letter b shows at place 1; the marker at 1 moves it to 2, and the next one,
    // at 3, lies behind it. A marker right before the letter counts, hence "<=".
    for (qsizetype at = text.indexOf(marker); at >= 0 && at <= place; at = text.indexOf(marker, at + marker.size()))
        place += marker.size();
    return place;
}

bool FormattedText::operator==(const FormattedText& other) const
{
    // Ends are enough: each range begins where the one before it ends.
    return text == other.text
        && std::equal(formats.cbegin(), formats.cend(), other.formats.cbegin(), other.formats.cend(),
            [](const FormatRange& one, const FormatRange& two) { return one.end == two.end && one.format == two.format; });
}

FormattedText FormattedText::part(qsizetype begin, qsizetype end) const
{
    FormattedText result { text.sliced(begin, end - begin), {} };
    appendRanges(result.formats, formats, begin, end);
    if (result.formats.isEmpty())
        result.formats = { FormatRange { 0, 0, formatAt(begin) } };
    return result;
}

void FormattedText::replace(qsizetype begin, qsizetype end, const FormattedText& with)
{
    QList<FormatRange> ranges;
    appendRanges(ranges, formats, 0, begin);
    appendRanges(ranges, with.formats, 0, with.text.size());
    // The old length is needed here, so the text itself changes only after this.
    appendRanges(ranges, formats, end, text.size());
    if (ranges.isEmpty())
        ranges = { FormatRange { 0, 0, formatAt(begin) } };
    text.replace(begin, end - begin, with.text);
    formats = ranges;
}

const TextFormat& FormattedText::formatAt(qsizetype index) const
{
    for (const FormatRange& range : formats) {
        if (index < range.end)
            return range.format;
    }
    return formats.isEmpty() ? TextFormat::standard() : formats.last().format;
}

const TextFormat& FormattedText::formatFor(qsizetype index) const
{
    // Nothing stands before index 0, so an insertion there takes the first character's format.
    return formatAt(std::max<qsizetype>(0, index - 1));
}

static TextFormat shared(TextFormat one, const TextFormat& other)
{
    const auto keep = [&](auto... fields) { ((one.*fields == other.*fields ? void() : (one.*fields).reset()), ...); };
    // A field left out of this list would keep the value of "one" even where the two differ.
    keep(&TextFormat::family, &TextFormat::size, &TextFormat::color, &TextFormat::bold, &TextFormat::italic, &TextFormat::underline,
        &TextFormat::letterSpacing, &TextFormat::link, &TextFormat::align, &TextFormat::leading, &TextFormat::indent, &TextFormat::leftMargin,
        &TextFormat::rightMargin);
    return one;
}

TextFormat FormattedText::commonFormat(qsizetype begin, qsizetype end) const
{
    TextFormat common = formatAt(begin);
    for (const FormatRange& range : formats) {
        if (range.end > begin && range.begin < end)
            common = shared(common, range.format);
    }
    return common;
}

void FormattedText::applyFormat(const TextFormat& format, qsizetype begin, qsizetype end)
{
    if (text.isEmpty()) {
        formats = { FormatRange { 0, 0, formatAt(0).with(format) } };
        return;
    }
    QList<FormatRange> ranges;
    appendRanges(ranges, formats, 0, begin);
    // The pieces lie between what stays before and behind; joining in appendRange() keeps repeated
    // edits from splitting the list further.
    for (const FormatRange& range : std::as_const(formats))
        appendRange(ranges, std::min(end, range.end) - std::max(begin, range.begin), range.format.with(format));
    appendRanges(ranges, formats, end, text.size());
    formats = ranges;
}

} // namespace rillex

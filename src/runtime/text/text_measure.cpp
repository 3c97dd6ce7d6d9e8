/*
 * Measures texts without placing them: their size, the largest font size that fits a width, and
 * whether a finished layout tears a word apart. measureText and fitFontSize share measureLines,
 * which cuts the readable part into paragraphs and hands the extent of each to a callback. Extents
 * hold for a font size of 1, so that one measurement serves any size by multiplication. breaksWord
 * stands apart and looks at the lines of a layout made before.
 */
#include "runtime/text/advance_table.h"
#include "runtime/text/glyph_face.h"
#include "runtime/text/text_layout.h"

#include <QTextBoundaryFinder>

namespace rillex {

namespace {

// One line's width: a part that grows with the font size, and the letter spacing, which does not. Its height grows, too.
struct LineExtent {
    double atSizeOne = 0;
    double spacing = 0;
    double heightAtSizeOne = 0;
};

} // namespace

static LineExtent measureLine(QStringView line, const std::shared_ptr<const Typeface>& typeface, double letterSpacing)
{
    double ascent = typeface->ascent;
    double descent = typeface->descent;
    if (line.isEmpty())
        return { 0, 0, ascent + descent };
    // The table gives a width alone, while letter spacing needs the number of units that have an
    // advance. A negative width means that the line has to be shaped after all.
    if (typeface->advances && letterSpacing == 0) {
        if (const double width = typeface->advances->width(line); width >= 0)
            return { width, 0, ascent + descent };
    }
    const auto shaped = ShapedText::of(line.toString(), { { line.size(), typeface } });
    // Each unit with an advance is spaced, the last one too: three letters at a spacing of 2 add
    // 6.
    const auto spaced = std::count_if(shaped->units.begin(), shaped->units.end(), [](const auto& unit) { return unit.advance > 0; });
    // Faces and units can only raise the line above the typeface's own measures, never make it
    // lower.
    for (const auto& face : shaped->faces) {
        ascent = std::max(ascent, face->ascent());
        descent = std::max(descent, face->descent());
    }
    for (const auto& unit : shaped->units) {
        ascent = std::max(ascent, double(unit.ascent));
        descent = std::max(descent, double(unit.descent));
    }
    return { shaped->width(), double(spaced) * letterSpacing, ascent + descent };
}

// Calls the work with the extent of each line.
template <typename Work>
static void measureLines(const QString& text, const TextFormat& format, const Work& work)
{
    const auto typeface = Typeface::of(format);
    const double spacing = format.letterSpacing.value_or(0);
    const QStringView readable = readablePart(text);
    ParagraphRange line;
    // The body runs once even for an empty text, which therefore has the height of one line.
    do {
        line = ParagraphRange::from(readable, line.next);
        work(measureLine(readable.mid(line.begin, line.end - line.begin), typeface, spacing));
    } while (!line.isLastOf(readable));
}

bool breaksWord(const TextLayout& layout, const QString& text)
{
    // This relies on the order of Qt's script values: Latin, Greek, Cyrillic, Armenian and Hebrew
    // come up to this limit, and so does Common, which holds the digits. Letters of later scripts,
    // such as Han or Thai, never count as part of a word here.
    const auto isInWord = [&](qsizetype at) { return text[at].isLetterOrNumber() && text[at].script() <= QChar::Script_Hebrew; };
    const auto belongsToWord = [&](qsizetype at) { return isInWord(at) || (text[at].isPunct() && text[at].category() != QChar::Punctuation_Dash); };
    const auto mayBreak = [&](qsizetype at) { // "and/or", but not "year's" or "12,480"
        constexpr qsizetype context = 64; // a text may be a million letters long
        // The position has to be shifted with the excerpt: for 100 the excerpt begins at 36 and
        // the finder stands at 64, for 10 it begins at 0 and the finder stands at 10.
        const qsizetype begin = std::max<qsizetype>(at - context, 0);
        QTextBoundaryFinder finder(QTextBoundaryFinder::Line, text.mid(begin, 2 * context));
        finder.setPosition(at - begin);
        return finder.isAtBoundary();
    };
    return std::ranges::any_of(layout.lines(), [&](const TextLine& line) {
        const qsizetype at = line.begin;
        // The first line begins at 0 and has nothing before it, and a line at the very end of the
        // text has no character to look at.
        if (at <= 0 || at >= text.size() || !belongsToWord(at - 1) || !belongsToWord(at))
            return false;
        // A letter or digit before the break settles it. After punctuation the line breaking rules
        // decide, and between two punctuation marks no word is broken.
        return isInWord(at - 1) || (isInWord(at) && !mayBreak(at));
    });
}

QSizeF measureText(const QString& text, const TextFormat& format)
{
    const double size = std::max(0.0, format.size.value_or(*TextFormat::standard().size));
    const double leading = format.leading.value_or(0);
    // Every line adds its leading, but none belongs after the last. Three lines of height 12 with
    // a leading of 2 give -2 + 3 * 14 = 40.
    QSizeF result(0, -leading);
    measureLines(text, format, [&](const LineExtent& line) {
        result.rwidth() = std::max(result.width(), line.atSizeOne * size + line.spacing);
        result.rheight() += line.heightAtSizeOne * size + leading;
    });
    return result;
}

double fitFontSize(const QString& text, const TextFormat& format, double width, double largest, double smallest)
{
    double limit = largest;
    measureLines(text, format, [&](const LineExtent& line) {
        // A line without a width that grows sets no limit, and would divide by zero. Spacing is
        // taken off first because it stays the same at every size.
        if (line.atSizeOne > 0)
            limit = std::min(limit, (width - line.spacing) / line.atSizeOne);
    });
    // A text that was measured at one of the sizes fits into that very width.
    constexpr double rounding = 1e-9;
    // Goes down from the largest size in whole steps: with 24 and a limit of 20.3 it takes off 4
    // and gives 20. Without the rounding, a limit a hair below 20 would give 19.
    const double size = largest - std::ceil(largest - limit - rounding);
    // The smallest size is the answer even if the text is still too wide at it.
    return size > smallest ? size : smallest;
}

} // namespace rillex

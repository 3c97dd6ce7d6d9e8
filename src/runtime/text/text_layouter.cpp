/*
 * Lays out a text in two passes over shared state. The first splits it into paragraphs, has each
 * non-empty one shaped, and breaks it into lines whose heights and widths are added to the layout.
 * The second gives each line its horizontal place, records the caret stops and collects glyphs and
 * underlines into runs. It has to wait for the first, because alignment depends on the widest line
 * of the whole layout. Shaped advances and glyph positions are relative to the font size and are
 * multiplied by the style's size here.
 */
#include "runtime/text/text_layouter.h"

#include "runtime/text/glyph_face.h"
#include "runtime/text/glyphs.h"
#include "runtime/text/text_carets.h"

#include <numeric>

namespace rillex {

// A field that takes its text's width must not wrap it.
static constexpr double tolerance = 0.01;

std::shared_ptr<const TextLayout> TextLayouter::layOut(const TextSource& source, Extent extent)
{
    auto layout = std::make_shared<TextLayout>();
    TextLayouter(source, extent, *layout).run();
    return layout;
}

TextLayouter::TextLayouter(const TextSource& source, Extent extent, TextLayout& layout)
    : _source(source), _text(extent == Extent::Whole ? source.text : readablePart(source.text)), _layout(layout)
{
    // Each style keeps a pointer to its format, so the source must outlive the layouter. A missing
    // size becomes the standard one, and a negative size becomes 0.
    const auto addStyle = [this](const TextFormat& format, qsizetype end) {
        const double size = std::max(0.0, format.size.value_or(*TextFormat::standard().size));
        _styles.push_back({ end, &format, Typeface::of(format), size, format.letterSpacing.value_or(0) });
    };
    for (const FormatRange& range : source.formats)
        addStyle(range.format, range.end);
    if (_styles.empty())
        addStyle(TextFormat::standard(), source.text.size());
}

void TextLayouter::run()
{
    // All paragraphs must exist before lines are broken, because the lines keep pointers into
    // _paragraphs, which growing the list could invalidate.
    splitParagraphs();
    for (const Paragraph& paragraph : _paragraphs)
        breakLines(paragraph);
    // addLine() appends to both lists together, so the same index means the same line in each.
    for (size_t i = 0; i < _lines.size(); ++i)
        place(_lines[i], _layout._lines[i]);
    for (const FormatRange& range : _source.formats) {
        if (range.format.link && !range.format.link->isEmpty())
            _layout._carets->links.append(range);
    }
}

const TextLayouter::Style& TextLayouter::styleAt(qsizetype index) const
{
    if (_styles.size() == 1)
        return _styles.front();
    // A style's end is exclusive: with ends at 5 and 9, index 5 belongs to the second style. An
    // index behind all ends gets the last style.
    const auto style = std::upper_bound(_styles.begin(), _styles.end(), index, [](qsizetype i, const Style& s) { return i < s.end; });
    return style == _styles.end() ? _styles.back() : *style;
}

const TextLayouter::Style& TextLayouter::styleOf(const Paragraph& paragraph, int unit) const
{
    return styleAt(paragraph.begin + paragraph.shaped->units[unit].begin);
}

double TextLayouter::widthOf(const Paragraph& paragraph, int unit) const
{
    const Style& style = styleOf(paragraph, unit);
    const double advance = paragraph.shaped->units[unit].advance;
    // Units without an advance get no letter spacing either, so they stay without width. An
    // advance of 0.5 at size 12 with spacing 1 gives 7.
    return advance > 0 ? advance * style.size + style.spacing : 0;
}

// --- Lines

void TextLayouter::splitParagraphs()
{
    qsizetype begin = 0;
    // The body runs at least once, so even an empty text gets a paragraph and with it a line, on
    // which the lookups in TextLayout rely. An empty paragraph has no shaped text, which later
    // steps must check.
    do {
        const ParagraphRange range = ParagraphRange::from(_text, begin);
        const TextFormat& format = *styleAt(begin).format;
        _paragraphs.push_back({
            range,
            range.end > begin ? ShapedText::of(_text.mid(begin, range.end - begin).toString(), typefaces(range)) : nullptr,
            format.leftMargin.value_or(0),
            format.rightMargin.value_or(0),
            format.indent.value_or(0),
            format.align.value_or(TextAlign::Left),
        });
        begin = range.next;
    } while (!_paragraphs.back().isLastOf(_text));
}

QList<TypefaceRange> TextLayouter::typefaces(const ParagraphRange& paragraph) const
{
    QList<TypefaceRange> ranges;
    for (qsizetype begin = paragraph.begin; begin < paragraph.end;) {
        const Style& style = styleAt(begin);
        const qsizetype end = &style == &_styles.back() ? paragraph.end : std::min(style.end, paragraph.end);
        // Neighbouring styles with the same typeface are joined, so a change of colour or size
        // alone does not split the shaping. For a paragraph from 10 to 20 and styles A to 14, A to
        // 17 and B to 25, the ranges end at 7 for A and 10 for B, counted from the paragraph's
        // start.
        if (!ranges.isEmpty() && ranges.last().typeface == style.typeface)
            ranges.last().end = end - paragraph.begin;
        else
            ranges.append({ end - paragraph.begin, style.typeface });
        begin = end;
    }
    return ranges;
}

void TextLayouter::breakLines(const Paragraph& paragraph)
{
    const int count = paragraph.shaped ? paragraph.shaped->unitCount() : 0;
    if (!_source.wrap || count == 0) {
        addLine(paragraph, 0, count);
        return;
    }
    // Kept across the paragraph's lines, so that the breaks are searched for once at most, and
    // only if some line overflows.
    std::vector<bool> breaks;
    for (int first = 0; first < count;) {
        const int end = findLineEnd(paragraph, breaks, first);
        addLine(paragraph, first, end);
        first = end;
    }
}

int TextLayouter::findLineEnd(const Paragraph& paragraph, std::vector<bool>& breaks, int first) const
{
    const auto& units = paragraph.shaped->units;
    const int count = paragraph.shaped->unitCount();
    double room = _source.width - margins(paragraph, first) + tolerance;
    int end = first;
    // The unit's width is subtracted before the test, so room already includes the first unit that
    // did not fit. Blanks are taken even when room is negative: they may hang over the edge.
    while (end < count && (room -= widthOf(paragraph, end), room >= 0 || units[end].blank))
        ++end;
    if (end == count)
        return count;

    if (breaks.empty())
        breaks = paragraph.shaped->findBreaks(_source.text.mid(paragraph.begin, paragraph.end - paragraph.begin));
    // Gives back the width of the unit that did not fit. With room for 100 and units of 40, the
    // loop stops at -20 with two units taken, and 20 is spare (tolerance aside). Each unit dropped
    // while going back adds its width.
    double spare = room + widthOf(paragraph, end);
    for (int unit = end; unit > first; spare += widthOf(paragraph, --unit)) {
        const double hyphen = hyphenOf(paragraph, unit - 1);
        // A break behind a soft hyphen counts only if the visible hyphen fits. With 3 spare a
        // hyphen of 5 is refused, but dropping a unit of 8 leaves 11, enough for an earlier one.
        if (breaks[unit] && (hyphen == 0 || hyphen <= spare))
            return unit;
    }
    for (int unit = end; unit > first; --unit) {
        if (units[unit - 1].blank) // the usual breaks leave out those in a long number, such as that of a telephone
            return unit;
    }
    if (end - first > 2 && units[end - 1].hyphen > 0) // a line that ended here would show its hyphen, which has no room
        return end - 2;
    // Takes at least one unit, even if it is wider than the line, since breakLines() would
    // otherwise never advance.
    return std::max(end, first + 1);
}

double TextLayouter::margins(const Paragraph& paragraph, int firstUnit) const
{
    return paragraph.leftMargin + paragraph.rightMargin + (firstUnit == 0 ? paragraph.indent : 0);
}

void TextLayouter::addLine(const Paragraph& paragraph, int first, int end)
{
    Line line { &paragraph, first, end, end };
    // When wrapping, blanks at the end still belong to the line and have caret stops, but do not
    // count towards its width or alignment.
    if (_source.wrap) {
        while (line.visibleEnd > first && paragraph.shaped->units[line.visibleEnd - 1].blank)
            --line.visibleEnd;
    }
    _lines.push_back(line);

    TextLine result;
    const auto characterOf = [&](int unit) { return paragraph.begin + (paragraph.shaped ? paragraph.shaped->units[unit].begin : 0); };
    result.begin = characterOf(first);
    // The last line of a paragraph also owns the line break, so that the lines' character ranges
    // join without gaps.
    result.end = line.closesParagraph() ? paragraph.next : characterOf(end);
    for (int unit = first; unit < line.visibleEnd; ++unit)
        result.metrics.width += widthIn(line, unit);
    measureHeight(line, result, characterOf(end));
    if (!_layout._lines.isEmpty())
        result.y = _layout._lines.last().y + _layout._lines.last().metrics.height;
    _layout._lines.append(result);
    _layout._width = std::max(_layout._width, result.metrics.width + margins(paragraph, first));
    // The leading of the last line is left out, as it only separates lines.
    _layout._height = result.y + result.metrics.ascent + result.metrics.descent;
}

// The tallest style counts; the line break's own only where there is nothing else.
void TextLayouter::measureHeight(const Line& line, TextLine& result, qsizetype end) const
{
    LineMetrics& metrics = result.metrics;
    const auto makeRoom = [&metrics](double ascent, double descent) {
        metrics.ascent = std::max(metrics.ascent, ascent);
        metrics.descent = std::max(metrics.descent, descent);
    };
    // Visits the styles from the line's first character up to its end. With style ends at 5, 9 and
    // 20, a line from 3 to 9 measures the first two. The first style counts even if the line is
    // empty, which gives an empty line its height.
    for (const Style* style = &styleAt(result.begin);; ++style) {
        makeRoom(style->typeface->ascent * style->size, style->typeface->descent * style->size);
        if (style == &_styles.back() || style->end >= end)
            break;
    }
    // Letters that the style's font lacks come from others, which may reach farther.
    for (int unit = line.first; unit < line.visibleEnd; ++unit) {
        const ShapedText& shaped = *line.paragraph->shaped;
        const double size = styleOf(*line.paragraph, unit).size;
        makeRoom(shaped.units[unit].ascent * size, shaped.units[unit].descent * size);
        for (int glyph = shaped.units[unit].firstGlyph; glyph < shaped.units[unit + 1].firstGlyph; ++glyph) {
            const GlyphFace& face = *shaped.faces[shaped.glyphs[glyph].face];
            makeRoom(face.ascent() * size, face.descent() * size);
        }
    }
    metrics.leading = styleAt(result.begin).format->leading.value_or(0);
    metrics.height = metrics.ascent + metrics.descent + metrics.leading;
}

// --- Places

void TextLayouter::place(const Line& line, TextLine& result)
{
    const Paragraph& paragraph = *line.paragraph;
    // The layout's width includes the widest line with its margins, so slack does not go negative
    // when an unwrapped line exceeds the source's width; shorter lines then align against that
    // line. With 100 available and a line of 60 without margins, centring moves it by 20 and right
    // alignment by 40.
    const double slack = std::max(_source.width, _layout._width) - margins(paragraph, line.first) - result.metrics.width;
    double x = paragraph.leftMargin + (line.opensParagraph() ? paragraph.indent : 0);
    if (paragraph.align == TextAlign::Center)
        x += slack / 2;
    else if (paragraph.align == TextAlign::Right)
        x += slack;
    result.metrics.x = x;

    double stretch = 0; // of each blank
    // A paragraph's last line keeps its natural spacing. Elsewhere the visible blanks share the
    // slack: 12 over three blanks widens each by 4.
    if (paragraph.align == TextAlign::Justify && !line.closesParagraph()) {
        const auto& units = paragraph.shaped->units;
        const auto blanks = std::count_if(units.begin() + line.first, units.begin() + line.visibleEnd, [](const auto& unit) { return unit.blank; });
        stretch = blanks > 0 ? slack / double(blanks) : 0;
    }

    const bool rightToLeft = paragraph.shaped && paragraph.shaped->rightToLeft;
    if (rightToLeft) {
        // Hanging blanks of a right-to-left paragraph lie to the left of the text, and
        // orderUnits() puts them first. Starting farther left by their width keeps the visible
        // text at its aligned place.
        for (int unit = line.visibleEnd; unit < line.end; ++unit)
            x -= widthOf(paragraph, unit);
    }
    result.rightToLeft = rightToLeft;
    const double left = x;
    auto& stops = _layout._carets->stops;
    const size_t firstStop = stops.size();
    _layout._carets->lineStarts.push_back(firstStop);
    // Units are visited from left to right, but each stop goes into the slot of its reading
    // position, because the lookups search the stops by character. With firstStop 20 and a line
    // that starts at unit 5, unit 7 goes to slot 22.
    stops.resize(firstStop + line.end - line.first);
    orderUnits(line);
    for (const int index : _order) {
        const ShapedText::Unit& unit = paragraph.shaped->units[index];
        const double width = widthIn(line, index) + (unit.blank && index < line.visibleEnd ? stretch : 0);
        stops[firstStop + index - line.first] = { paragraph.begin + unit.begin, x, width, unit.rightToLeft };
        result.hasRightToLeft = result.hasRightToLeft || unit.rightToLeft;
        // A soft hyphen has glyphs to show only where the line ends with it; elsewhere it still
        // gets its stop.
        if (unit.hyphen == 0 || line.endsWithHyphen(index))
            draw(paragraph, index, { x, result.y + result.metrics.ascent }, width);
        x += width;
    }
    // The stop behind the last character exists only where the paragraph closes. On a wrapped line
    // that place is the first stop of the next line, so no index has two stops.
    const bool hasEnd = paragraph.next > paragraph.end || paragraph.isLastOf(_text); // unless it was cut
    if (line.closesParagraph() && hasEnd)
        stops.push_back({ .begin = paragraph.end, .left = rightToLeft ? left : x });
}

// Blanks that hang over the end do so where the paragraph's direction ends.
void TextLayouter::orderUnits(const Line& line)
{
    _order.resize(line.end - line.first);
    std::iota(_order.begin(), _order.end(), line.first);
    if (!line.paragraph->shaped || line.paragraph->shaped->places.empty())
        return;
    const auto hanging = _order.begin() + (line.visibleEnd - line.first);
    const auto& places = line.paragraph->shaped->places;
    // Only the visible units are sorted into visual order. In a right-to-left line of units 0 to
    // 4, with 3 and 4 hanging, sorting may give 2 1 0 3 4; reversing the tail and rotating it to
    // the front makes 4 3 2 1 0.
    std::sort(_order.begin(), hanging, [&](int a, int b) { return places[a] < places[b]; });
    if (line.paragraph->shaped->rightToLeft) {
        std::reverse(hanging, _order.end());
        std::rotate(_order.begin(), hanging, _order.end());
    }
}

void TextLayouter::draw(const Paragraph& paragraph, int index, QPointF origin, double width)
{
    const ShapedText& shaped = *paragraph.shaped;
    const Style& style = styleOf(paragraph, index);
    for (int i = shaped.units[index].firstGlyph; i < shaped.units[index + 1].firstGlyph; ++i) {
        const ShapedText::Glyph& glyph = shaped.glyphs[i];
        // The reference is good only until the next call of runOf(), which may move the runs when
        // it adds one.
        GlyphRun& run = runOf(shaped.faces[glyph.face], style);
        run.glyphs.push_back(glyph.index);
        run.positions.push_back(origin + QPointF(glyph.x, glyph.y) * style.size);
    }
    if (!style.format->underline.value_or(false) || width <= 0)
        return;
    QList<QRectF>& underlines = runOf(nullptr, style).underlines;
    const QRectF line(origin.x(), origin.y() + style.typeface->underlineTop * style.size, width, style.typeface->underlineHeight * style.size);
    // Underlines arrive unit by unit. One that continues the last at the same height extends it,
    // so that a stretch of text gets one unbroken line.
    if (!underlines.isEmpty() && underlines.last().top() == line.top() && std::abs(underlines.last().right() - line.left()) < tolerance)
        underlines.last().setRight(line.right());
    else
        underlines.append(line);
}

// The last run where it fits. Without a face, any run of the style will do.
GlyphRun& TextLayouter::runOf(const std::shared_ptr<GlyphFace>& face, const Style& style)
{
    auto& runs = _layout._runs;
    const quint32 color = style.format->color.value_or(*TextFormat::standard().color);
    // Only the last run is considered, which keeps the runs in the order of drawing. A run made
    // for an underline alone has no face, so glyphs that follow start a new one.
    const bool fits = !runs.empty() && runs.back().size == style.size && runs.back().color == color && (!face || runs.back().face == face);
    if (fits)
        return runs.back();
    GlyphRun& run = runs.emplace_back();
    run.face = face;
    run.size = style.size;
    run.color = color;
    return run;
}

} // namespace rillex

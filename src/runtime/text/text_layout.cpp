/*
 * Answers questions about a finished layout: which line, character, link or caret place belongs to
 * a point or an index. TextLayouter fills the tables once, and the methods here only read them.
 * Most lookups first find the line by binary search and then scan that line's stops, which works
 * because lines are sorted by top and by first character, and stops by the character they begin
 * at.
 */
#include "runtime/text/text_layout.h"

#include "runtime/text/glyphs.h"
#include "runtime/text/text_carets.h"
#include "runtime/text/text_layouter.h"

namespace rillex {

std::shared_ptr<const TextLayout> TextLayout::make(const TextSource& source)
{
    return TextLayouter::layOut(source, TextLayouter::Extent::ReadablePart);
}

// Constructor and destructor are defined here because the header only declares Carets, and
// unique_ptr needs the complete type to delete it.
TextLayout::TextLayout() : _carets(std::make_unique<Carets>()) {}

TextLayout::~TextLayout() = default;

// --- Lines

int TextLayout::lineAt(double y) const
{
    const auto below = std::upper_bound(_lines.begin(), _lines.end(), y, [](double top, const TextLine& line) { return top < line.y; });
    return std::max(0, int(below - _lines.begin()) - 1);
}

int TextLayout::lineOf(qsizetype index) const
{
    const auto behind = std::upper_bound(_lines.begin(), _lines.end(), index, [](qsizetype i, const TextLine& line) { return i < line.begin; });
    return std::max(0, int(behind - _lines.begin()) - 1);
}

// --- Characters

static constexpr auto isBefore = [](const auto& stop, qsizetype index) { return stop.begin < index; };

const TextLayout::Carets::Stop& TextLayout::Carets::at(qsizetype index) const
{
    // Searching for index + 1 finds the first stop behind the index, so the one before it holds
    // the character. With stops at 0, 1 and 3, index 2 gives the stop at 1.
    const auto behind = std::lower_bound(stops.begin(), stops.end(), index + 1, isBefore);
    return behind == stops.begin() ? *behind : *(behind - 1);
}

std::span<const TextLayout::Carets::Stop> TextLayout::Carets::ofLine(int line) const
{
    const size_t begin = lineStarts[line];
    const size_t end = size_t(line) + 1 < lineStarts.size() ? lineStarts[line + 1] : stops.size();
    return std::span(stops).subspan(begin, end - begin);
}

QRectF TextLayout::characterBox(qsizetype index) const
{
    if (index < 0 || index >= _lines.last().end)
        return {};
    const Carets::Stop& stop = _carets->at(index);
    const TextLine& line = _lines[lineOf(index)];
    return { stop.left, line.y, stop.width, line.metrics.ascent + line.metrics.descent };
}

qsizetype TextLayout::characterAt(QPointF position) const
{
    const int index = lineAt(position.y());
    const TextLine& line = _lines[index];
    if (position.y() < line.y || position.y() >= line.y + line.metrics.height)
        return -1;
    for (const Carets::Stop& stop : _carets->ofLine(index)) {
        // The right edge is excluded, so neighbours never both match, and stops without width,
        // such as line breaks, are never hit.
        if (position.x() >= stop.left && position.x() < stop.left + stop.width)
            return stop.begin;
    }
    return -1;
}

QString TextLayout::linkAt(QPointF position) const
{
    const qsizetype index = characterAt(position);
    for (const FormatRange& range : _carets->links) {
        if (index >= range.begin && index < range.end)
            return *range.format.link;
    }
    return {};
}

// --- Carets

qsizetype TextLayout::caretAt(QPointF position) const
{
    const int line = lineAt(position.y());
    qsizetype nearest = _lines[line].begin;
    double shortest = std::numeric_limits<double>::max();
    for (const Carets::Stop& stop : _carets->ofLine(line)) {
        const double distance = std::abs(position.x() - stop.caretX());
        // On a tie the later stop in reading order wins: between carets at 10 and 20, x = 15 picks
        // 20.
        if (distance <= shortest) {
            shortest = distance;
            nearest = stop.begin;
        }
    }
    return nearest;
}

double TextLayout::caretX(qsizetype index) const
{
    return _carets->at(index).caretX();
}

std::optional<qsizetype> TextLayout::caretBeside(qsizetype index, Qt::ArrowType side) const
{
    constexpr double noStep = 1e-6;
    const double here = caretX(index);
    std::optional<qsizetype> nearest;
    double shortest = std::numeric_limits<double>::max();
    for (const Carets::Stop& stop : _carets->ofLine(lineOf(index))) {
        const double distance = side == Qt::RightArrow ? stop.caretX() - here : here - stop.caretX();
        // Stops at the same x are skipped, since moving there would leave the caret visibly in
        // place.
        if (distance > noStep && distance < shortest) {
            shortest = distance;
            nearest = stop.begin;
        }
    }
    return nearest;
}

qsizetype TextLayout::nextCaret(qsizetype index) const
{
    const auto& stops = _carets->stops;
    const auto next = std::lower_bound(stops.begin(), stops.end(), index + 1, isBefore);
    return next == stops.end() ? stops.back().begin : next->begin;
}

qsizetype TextLayout::previousCaret(qsizetype index) const
{
    const auto& stops = _carets->stops;
    // From inside a character this goes to its own beginning: with stops at 0, 1 and 3, both 2 and
    // 3 lead to 1.
    const auto here = std::lower_bound(stops.begin(), stops.end(), index, isBefore);
    return here == stops.begin() ? 0 : (here - 1)->begin;
}

} // namespace rillex

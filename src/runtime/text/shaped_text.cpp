/*
 * Cuts text into stretches that can be shaped and hands out their shaped form. ShapedText::of()
 * looks in a cache by text and typefaces; on a miss, shape() tries the typeface's advance table
 * first and the slower Shaper after it, whose result the table may learn from. Results are shared
 * and constant, so a layout can keep one after the cache has dropped it.
 */
#include "runtime/text/shaped_text.h"

#include "runtime/text/advance_table.h"
#include "runtime/text/glyph_face.h"
#include "runtime/text/shaper.h"

#include <QCache>
#include <QTextBoundaryFinder>

namespace rillex {

QStringView readablePart(QStringView text)
{
    constexpr qsizetype longest = 10'000;
    if (text.size() <= longest)
        return text;
    // A cut between the two halves of a surrogate pair moves one back, to 9,999.
    return text.first(text[longest].isLowSurrogate() ? longest - 1 : longest);
}

ParagraphRange ParagraphRange::from(QStringView text, qsizetype begin)
{
    constexpr qsizetype longestParagraph = 20'000; // Qt's text engine has no room for endless lines
    const auto isBreak = [](QChar character) { return character == u'\n' || character == u'\r'; };
    const qsizetype longest = std::min(text.size(), begin + longestParagraph);
    qsizetype end = std::find_if(text.begin() + begin, text.begin() + longest, isBreak) - text.begin();
    // Must come first, as there is no character at the end to look at. A text "a\n" gives 0 to 1
    // and then an empty last paragraph at 2.
    if (end == text.size())
        return { begin, end, end };
    if (isBreak(text[end]))
        return { begin, end, end + (text.mid(end).startsWith(u"\r\n") ? 2 : 1) };
    if (text[end].isLowSurrogate())
        --end;
    // Cut for its length alone: "next" equals "end", so no character is skipped.
    return { begin, end, end };
}

namespace {

struct ShapedTextKey {
    QString text;
    QList<TypefaceRange> typefaces;
    bool operator==(const ShapedTextKey&) const = default;
};

size_t qHash(const ShapedTextKey& key, size_t seed = 0)
{
    // The first typeface is enough to spread the keys, and == compares them all. The list must not
    // be empty.
    return qHashMulti(seed, key.text, quintptr(key.typefaces.first().typeface.get()));
}

using Cache = QCache<ShapedTextKey, std::shared_ptr<const ShapedText>>;

} // namespace

static constexpr int cachedCharacters = 400'000; // some 20 megabytes

static Cache& cache()
{
    static auto& cache = *new Cache(cachedCharacters); // never destroyed: fonts must not outlive the application object
    return cache;
}

static std::shared_ptr<const ShapedText> shape(const QString& text, const QList<TypefaceRange>& typefaces)
{
    // The table is used only where one typeface covers the whole text.
    AdvanceTable* advances = typefaces.size() == 1 ? typefaces.first().typeface->advances.get() : nullptr;
    if (advances) {
        auto shaped = std::make_shared<ShapedText>();
        if (advances->shape(text, *shaped))
            return shaped;
    }
    const auto shaped = Shaper(text, typefaces).shape();
    if (advances)
        advances->learn(text, *shaped);
    return shaped;
}

std::shared_ptr<const ShapedText> ShapedText::of(const QString& text, const QList<TypefaceRange>& typefaces)
{
    const ShapedTextKey key { text, typefaces };
    if (const auto* known = cache().object(key))
        return *known;
    const auto shaped = shape(text, typefaces);
    // The extra 1 gives empty texts a cost too. QCache deletes at once what is larger than its
    // limit, so the local share is returned and not the cached one.
    cache().insert(key, new std::shared_ptr<const ShapedText>(shaped), int(text.size()) + 1);
    return shaped;
}

void ShapedText::forgetAll()
{
    cache().clear();
}

double ShapedText::width() const
{
    double width = 0;
    for (const Unit& unit : units)
        width += unit.advance;
    return width;
}

std::vector<bool> ShapedText::findBreaks(const QString& text) const
{
    std::vector<bool> breaks(units.size());
    QTextBoundaryFinder finder(QTextBoundaryFinder::Line, text);
    auto unit = units.begin();
    for (qsizetype at = finder.toNextBoundary(); at >= 0; at = finder.toNextBoundary()) {
        // Units and boundaries both rise, so each search goes on from the last find. A boundary
        // inside a unit is passed over.
        unit = std::lower_bound(unit, units.end(), at, [](const Unit& u, qsizetype begin) { return u.begin < begin; });
        if (unit != units.end() && unit->begin == at)
            breaks[unit - units.begin()] = true;
    }
    return breaks;
}

} // namespace rillex

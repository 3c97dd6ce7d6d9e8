#include "runtime/text/shaper.h"

#include "runtime/text/glyph_face.h"

#include <QRegularExpression>

namespace rillex {

static constexpr double tabInBlanks = 4;

// Controls have no glyphs, and some of them would end the engine's line: they are shaped as blanks.
static QString shapeable(const QString& text)
{
    QString result = text;
    for (qsizetype i = 0; i < text.size(); ++i) {
        const QChar::Category category = text[i].category();
        if (category == QChar::Other_Control || category == QChar::Separator_Line || category == QChar::Separator_Paragraph)
            result[i] = u' ';
        else if (text[i] == QChar::ObjectReplacementCharacter)
            result[i] = QChar::ReplacementCharacter;
        else if (text[i] == QChar::SoftHyphen)
            result[i] = u'-';
    }
    return result;
}

// Whether a character is always drawn by one glyph, to the right of the character before.
static bool isPlain(QChar character)
{
    const ushort code = character.unicode();
    return (code >= 0x20 && code < 0x300 && code != 0xad) || (code >= 0x370 && code < 0x483) || (code >= 0x1e00 && code < 0x200b)
        || (code >= 0x2010 && code < 0x2028) || (code >= 0x20a0 && code < 0x20c0) || (code >= 0x3041 && code < 0x3099)
        || (code >= 0x4e00 && code < 0xa000);
}

// What hangs over the end of a wrapped line. Blanks that never break a line don't.
static bool isBlank(QChar character)
{
    return character.isSpace() && character != QChar::Nbsp && character != QChar(0x2007) && character != QChar(0x202f);
}

// One with all that belongs to it, such as a skin tone, the other letter of a flag or the key around a digit. A heart alone is a letter.
static QRegularExpression emojiPattern()
{
    const QString mark = uR"([\x{FE0F}\x{20E3}\x{E0020}-\x{E007F}\p{Emoji_Modifier}])"_s;
    const QString flag = uR"(\p{Regional_Indicator}{2})"_s;
    const QString letter = u"[©®™⚪⚫◽◾▪▫◼◻♠♣✔✖]"_s; // with the text's colour they are seen on any ground
    const QString picture
        = uR"((?!%1)(?:[\p{Emoji_Presentation}\x{1F000}-\x{1FAFF}](?!\x{FE0E})|\p{Extended_Pictographic}(?=%2|\x{200D})))"_s.arg(letter, mark);
    const QString digit = uR"([#*0-9](?=\x{FE0F}?\x{20E3}))"_s;
    return QRegularExpression(uR"((?:%1|%2|%3)(?:%4|\x{200D}\p{Extended_Pictographic})*)"_s.arg(flag, picture, digit, mark));
}

// Qt looks for a font for each character alone, and only in the first 255 families: a thumb would lose its skin tone, or be missing.
static QList<QTextLayout::FormatRange> findEmoji(const QString& text, const QFont& base)
{
    constexpr ushort firstMark = 0x20E3; // each emoji has a character from here on, and most scripts lie below
    if (std::ranges::all_of(text, [](QChar unit) { return unit.unicode() < firstMark || isPlain(unit); }))
        return {};
    static const QRegularExpression emoji = emojiPattern();
    const QString family = u"Noto Color Emoji"_s;
    QTextCharFormat format;
    format.setFont(base); // all that Qt looks fonts up by: it keeps its first answer, which beside Hindi is a Hindi font
    format.setFontFamilies({ family });
    format.setFontStyleStrategy(QFont::NoFontMerging);
    QList<QTextLayout::FormatRange> ranges;
    for (const QRegularExpressionMatch& match : emoji.globalMatch(text)) {
        const QRawFont font = QRawFont::fromFont(format.font());
        const bool isInstalled = font.familyName().startsWith(family); // its maker's name follows where there are two
        if (isInstalled && font.supportsCharacter(match.captured().toUcs4().first()))
            ranges.append({ int(match.capturedStart()), int(match.capturedLength()), format });
    }
    return ranges;
}

Shaper::Shaper(const QString& text, const QList<TypefaceRange>& typefaces) : _text(text), _layout(shapeable(text), typefaces.first().typeface->font)
{
    QList<QTextLayout::FormatRange> formats;
    if (typefaces.size() > 1) {
        int begin = 0;
        for (const TypefaceRange& range : typefaces) {
            QTextCharFormat format;
            format.setFont(range.typeface->font);
            formats.append({ begin, int(range.end) - begin, format });
            begin = int(range.end);
        }
    }
    _layout.setFormats(formats + findEmoji(text, typefaces.first().typeface->font));
    _layout.setCacheEnabled(true); // or the glyphs are gone with the end of the layout
    _layout.beginLayout();
    _line = _layout.createLine();
    _line.setLineWidth(std::numeric_limits<int>::max() / 256);
    _layout.endLayout();
}

std::shared_ptr<const ShapedText> Shaper::shape()
{
    if (!findPlain())
        findAll();
    measure();
    fill();
    return _shaped;
}

// --- What the engine has made

bool Shaper::findPlain()
{
    if (!std::all_of(_text.begin(), _text.end(), isPlain))
        return false;
    takeGlyphs(_line.glyphRuns());
    if (qsizetype(_glyphs.size()) != _text.size()) {
        _glyphs.clear();
        return false;
    }
    _found.reserve(_glyphs.size());
    for (int i = 0; i < int(_glyphs.size()); ++i)
        _found.push_back({ .begin = i, .firstGlyph = i, .left = _glyphs[i].position.x() });
    return true;
}

void Shaper::findAll()
{
    int owner = -1; // the last unit with glyphs of its own
    for (int begin = 0; begin < _text.size();) {
        const int end = std::max(_layout.nextCursorPosition(begin), begin + 1);
        const QList<QGlyphRun> runs = _line.glyphRuns(begin, end - begin);
        Found unit { .begin = begin, .firstGlyph = int(_glyphs.size()), .rightToLeft = owner >= 0 && _found[owner].rightToLeft };
        takeGlyphs(runs);
        if (int(_glyphs.size()) == unit.firstGlyph) {
            unit.glyphs = owner >= 0 ? Found::NoGlyphs : Found::OwnGlyphs;
        } else if (owner >= 0 && _glyphs[unit.firstGlyph] == _glyphs[_found[owner].firstGlyph]) {
            shareGlyphs(owner, unit);
        } else {
            unit.rightToLeft = runs.first().isRightToLeft();
            unit.left = std::numeric_limits<double>::max();
            for (size_t i = unit.firstGlyph; i < _glyphs.size(); ++i)
                unit.left = std::min(unit.left, _glyphs[i].position.x());
        }
        if (unit.glyphs == Found::OwnGlyphs)
            owner = int(_found.size());
        _found.push_back(unit);
        begin = end;
    }
}

// Where several units share glyphs, the engine may give all of these only for the last unit.
void Shaper::shareGlyphs(int owner, Found& unit)
{
    const int first = _found[owner].firstGlyph;
    if (int(_glyphs.size()) - unit.firstGlyph > unit.firstGlyph - first)
        _glyphs.erase(_glyphs.begin() + first, _glyphs.begin() + unit.firstGlyph);
    else
        _glyphs.resize(unit.firstGlyph);
    for (size_t i = first; i < _glyphs.size(); ++i)
        _found[owner].left = std::min(_found[owner].left, _glyphs[i].position.x());
    unit.glyphs = Found::SharedGlyphs;
    unit.firstGlyph = int(_glyphs.size());
    for (size_t i = owner + 1; i < _found.size(); ++i)
        _found[i].firstGlyph = unit.firstGlyph;
}

void Shaper::takeGlyphs(const QList<QGlyphRun>& runs)
{
    const double baseline = _line.y() + _line.ascent();
    for (const QGlyphRun& run : runs) {
        const int face = faceIndex(run.rawFont());
        const QList<quint32> indexes = run.glyphIndexes();
        const QList<QPointF> positions = run.positions();
        for (qsizetype i = 0; i < indexes.size(); ++i)
            _glyphs.push_back({ indexes[i], face, positions[i] - QPointF(0, baseline) });
    }
}

int Shaper::faceIndex(const QRawFont& font)
{
    auto& faces = _shaped->faces;
    const std::shared_ptr<GlyphFace> face = GlyphFace::of(font);
    const auto known = std::find(faces.begin(), faces.end(), face);
    if (known != faces.end())
        return int(known - faces.begin());
    faces.push_back(face);
    return int(faces.size()) - 1;
}

// --- Places

// A unit reaches to the next one on its right. Those without glyphs of their own stand beside the one before them.
void Shaper::measure()
{
    std::vector<int> owners;
    for (int i = 0; i < int(_found.size()); ++i) {
        if (_found[i].glyphs == Found::OwnGlyphs)
            owners.push_back(i);
    }
    std::stable_sort(owners.begin(), owners.end(), [this](int a, int b) { return _found[a].left < _found[b].left; });

    double left = 0;
    for (size_t i = 0; i < owners.size(); ++i) {
        const double right = i + 1 < owners.size() ? _found[owners[i + 1]].left : _line.horizontalAdvance();
        const int first = owners[i];
        int last = first;
        int sharers = 1;
        while (last + 1 < int(_found.size()) && _found[last + 1].glyphs != Found::OwnGlyphs)
            sharers += _found[++last].glyphs == Found::SharedGlyphs;

        const double width = std::max(0.0, right - left - Typeface::separation) / sharers;
        const bool backwards = _found[first].rightToLeft;
        double x = left;
        for (int k = 0; k <= last - first; ++k) {
            const int index = backwards ? last - k : first + k;
            Found& unit = _found[index];
            unit.left = x;
            unit.width = unit.glyphs == Found::NoGlyphs ? 0 : width;
            x += unit.width;
            _order.push_back(index);
        }
        left = right;
    }
}

// A letter with signs above and below can reach farther than its font tells.
static void measureStack(const ShapedText& shaped, ShapedText::Unit& unit)
{
    for (size_t i = unit.firstGlyph; i < shaped.glyphs.size(); ++i) {
        const ShapedText::Glyph& glyph = shaped.glyphs[i];
        const QRectF ink = shaped.faces[glyph.face]->outline(glyph.index).boundingRect();
        unit.ascent = std::max(unit.ascent, float(-ink.top() / Typeface::shapingSize) - glyph.y);
        unit.descent = std::max(unit.descent, float(ink.bottom() / Typeface::shapingSize) + glyph.y);
    }
}

void Shaper::fill()
{
    ShapedText& shaped = *_shaped;
    shaped.rightToLeft = _text.isRightToLeft();
    shaped.units.reserve(_found.size() + 1);
    shaped.glyphs.reserve(_glyphs.size());
    for (size_t i = 0; i < _found.size(); ++i) {
        const Found& unit = _found[i];
        const QChar character = _text[unit.begin];
        const double advance = character == u'\t' ? unit.width * tabInBlanks : unit.width;
        const bool blank = isBlank(character);
        shaped.units.push_back({ unit.begin, int(shaped.glyphs.size()), float(advance / Typeface::shapingSize), blank, unit.rightToLeft });
        const int endGlyph = i + 1 < _found.size() ? _found[i + 1].firstGlyph : int(_glyphs.size());
        for (int g = unit.firstGlyph; g < endGlyph && !blank; ++g) {
            const QPointF offset = (_glyphs[g].position - QPointF(unit.left, 0)) / Typeface::shapingSize;
            shaped.glyphs.push_back({ _glyphs[g].index, _glyphs[g].face, float(offset.x()), float(offset.y()) });
        }
        const qsizetype end = i + 1 < _found.size() ? _found[i + 1].begin : _text.size();
        if (!isPlain(character) || end > unit.begin + 1)
            measureStack(shaped, shaped.units.back());
        if (character == QChar::SoftHyphen)
            std::swap(shaped.units.back().advance, shaped.units.back().hyphen);
    }
    shaped.units.push_back({ int(_text.size()), int(shaped.glyphs.size()) });

    if (!std::is_sorted(_order.begin(), _order.end())) {
        shaped.places.resize(_order.size());
        for (size_t place = 0; place < _order.size(); ++place)
            shaped.places[_order[place]] = int(place);
    }
}

} // namespace rillex

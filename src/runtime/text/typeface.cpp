/*
 * Turns the family, weight and slant of a format into a Qt font with its measures, and shares one
 * Typeface among all formats that agree in these. Typeface::of looks into a table and has the
 * constructor build what is not there yet. forgetAll empties that table, but typefaces that are
 * still held live on through their shared pointers.
 */
#include "runtime/text/typeface.h"

#include "runtime/text/advance_table.h"
#include "runtime/text/fonts.h"
#include "runtime/text/glyph_face.h"

namespace rillex {

namespace {

struct TypefaceKey {
    QString family;
    bool bold;
    bool italic;
    bool operator==(const TypefaceKey&) const = default;
};

size_t qHash(const TypefaceKey& key, size_t seed = 0)
{
    return qHashMulti(seed, key.family, key.bold, key.italic);
}

} // namespace

static QHash<TypefaceKey, std::shared_ptr<const Typeface>>& typefaces()
{
    // Never destroyed: fonts must not outlive the application object.
    static auto& all = *new QHash<TypefaceKey, std::shared_ptr<const Typeface>>;
    return all;
}

std::shared_ptr<const Typeface> Typeface::of(const TextFormat& format)
{
    const QString& family = format.family ? *format.family : *TextFormat::standard().family;
    // Gaps are filled before the lookup, so that a format without "bold" and one with "bold" set
    // to false share an entry.
    const TypefaceKey key { family, format.bold.value_or(false), format.italic.value_or(false) };
    if (const auto known = typefaces().constFind(key); known != typefaces().cend())
        return *known;
    const auto typeface = std::make_shared<const Typeface>(format);
    typefaces().insert(key, typeface);
    return typeface;
}

void Typeface::forgetAll()
{
    typefaces().clear();
}

Typeface::Typeface(const TextFormat& format)
{
    const fonts::Face face = fonts::find(format.family ? *format.family : *TextFormat::standard().family);
    // The standard family comes second, for characters that the first one lacks.
    font.setFamilies({ face.family, fonts::find(*TextFormat::standard().family).family });
    font.setPixelSize(int(shapingSize));
    // Bold only ever adds weight: a face of 400 becomes 700, one of 900 stays as it is.
    font.setWeight(QFont::Weight(format.bold.value_or(false) ? std::max(face.weight, 700) : face.weight));
    font.setItalic(face.italic || format.italic.value_or(false));
    font.setHintingPreference(QFont::PreferNoHinting);
    font.setLetterSpacing(QFont::AbsoluteSpacing, separation);

    const QRawFont raw = QRawFont::fromFont(font);
    ascent = GlyphFace::of(raw)->ascent();
    descent = GlyphFace::of(raw)->descent();
    // Qt answers in pixels at the shaping size, so a thickness of 6.4 becomes 0.05.
    underlineHeight = raw.lineThickness() / shapingSize;
    underlineTop = raw.underlinePosition() / shapingSize;
    advances = AdvanceTable::isSound(raw) ? std::make_unique<AdvanceTable>() : nullptr;
}

// Defined here because the header only declares AdvanceTable, and the unique_ptr needs the whole
// type to delete it.
Typeface::~Typeface() = default;

} // namespace rillex

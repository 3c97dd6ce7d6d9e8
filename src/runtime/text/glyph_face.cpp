#include "runtime/text/glyph_face.h"

#include "runtime/text/font_tables.h"
#include "runtime/text/typeface.h"

#include <QGlyphRun>
#include <QPainter>

namespace rillex {

std::shared_ptr<GlyphFace> GlyphFace::of(const QRawFont& font)
{
    static auto& faces = *new QHash<QRawFont, std::shared_ptr<GlyphFace>>; // never destroyed: fonts must not outlive the application object
    std::shared_ptr<GlyphFace>& face = faces[font];
    if (!face)
        face = std::make_shared<GlyphFace>(font);
    return face;
}

GlyphFace::GlyphFace(const QRawFont& font) : _font(font)
{
    const QByteArray heights = font.fontTable("hhea");
    const double unitsPerEm = fontNumber<quint16>(font.fontTable("head"), 18); // Qt gives the pixels of a font of pictures
    _ascent = fontNumber<qint16>(heights, 4) / unitsPerEm;
    _descent = -fontNumber<qint16>(heights, 6) / unitsPerEm;
    if (!(unitsPerEm > 0 && _ascent + _descent > 0)) {
        _ascent = font.ascent() / Typeface::shapingSize;
        _descent = font.descent() / Typeface::shapingSize;
    }
    const auto has = [&](const char* table) { return !font.fontTable(table).isEmpty(); };
    // Fonts of letters may have COLR too, and Qt 6.4 and 6.8 draw it all in black.
    const auto isSmileyGray = [&] { return picture(font.glyphIndexesForString(u"\U0001F600"_s).value(0)).allGray(); };
    _hasColors = has("CBDT") || has("sbix") || (has("COLR") && !isSmileyGray());
}

const QPainterPath& GlyphFace::outline(quint32 glyph)
{
    const auto known = _outlines.constFind(glyph);
    if (known != _outlines.cend())
        return *known;
    QPainterPath path;
    if (!_hasColors) // once Qt was asked for its path, it draws such a glyph empty
        path = _font.pathForGlyph(glyph);
    path.setFillRule(Qt::WindingFill);
    return *_outlines.insert(glyph, path);
}

QImage GlyphFace::picture(quint32 glyph) const
{
    const int side = int(2 * Typeface::shapingSize);
    QImage picture(side, side, QImage::Format_ARGB32_Premultiplied);
    picture.fill(Qt::transparent);
    QGlyphRun run;
    run.setRawFont(_font);
    run.setGlyphIndexes({ glyph });
    run.setPositions({ {} });
    QPainter painter(&picture);
    painter.drawGlyphRun(pictureOrigin, run);
    return picture;
}

} // namespace rillex

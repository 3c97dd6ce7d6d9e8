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
    _ascent = fontNumber<qint16>(heights, 4) / font.unitsPerEm();
    _descent = -fontNumber<qint16>(heights, 6) / font.unitsPerEm();
    if (!(_ascent + _descent > 0)) {
        _ascent = font.ascent() / Typeface::shapingSize;
        _descent = font.descent() / Typeface::shapingSize;
    }
    for (const char* table : { "CBDT", "sbix", "COLR", "SVG " })
        _hasColors = _hasColors || !font.fontTable(table).isEmpty();
}

const QPainterPath& GlyphFace::outline(quint32 glyph)
{
    const auto known = _outlines.constFind(glyph);
    if (known != _outlines.cend())
        return *known;
    QPainterPath path = _font.pathForGlyph(glyph);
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

#pragma once

#include <QHash>
#include <QPainterPath>
#include <QRawFont>

#include <memory>

namespace rillex {

// The drawings of a font's glyphs at Typeface::shapingSize, around their origin on the baseline. Fonts belong to the
// thread that made them, so only the main thread asks.
class GlyphFace {
public:
    static std::shared_ptr<GlyphFace> of(const QRawFont& font); // the same one for the same font

    explicit GlyphFace(const QRawFont& font);

    // How far a line of it reaches from the baseline, at a font size of 1.
    double ascent() const { return _ascent; }
    double descent() const { return _descent; }
    const QPainterPath& outline(quint32 glyph);
    bool hasColors() const { return _hasColors; }
    QImage picture(quint32 glyph) const; // of a glyph with colours of its own, the origin at pictureOrigin
    static constexpr QPoint pictureOrigin { 64, 192 };

private:
    QRawFont _font;
    double _ascent = 0;
    double _descent = 0;
    bool _hasColors = false;
    QHash<quint32, QPainterPath> _outlines;
};

} // namespace rillex

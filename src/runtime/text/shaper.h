#pragma once

#include "runtime/text/shaped_text.h"

#include <QGlyphRun>
#include <QTextLayout>

namespace rillex {

// Turns what Qt's text engine makes of a paragraph into a ShapedText.
class Shaper {
public:
    Shaper(const QString& text, const QList<TypefaceRange>& typefaces);

    std::shared_ptr<const ShapedText> shape();

private:
    // What the engine knows of a unit, in its own scale.
    struct Found {
        int begin = 0;
        int firstGlyph = 0;
        double left = 0;
        double width = 0;
        enum { OwnGlyphs, NoGlyphs, SharedGlyphs } glyphs = OwnGlyphs; // shared with the unit before
        bool rightToLeft = false;
    };
    struct PlacedGlyph {
        quint32 index;
        int face;
        QPointF position;
        bool operator==(const PlacedGlyph&) const = default;
    };

    bool findPlain();
    void findAll();
    void shareGlyphs(int owner, Found& unit);
    void takeGlyphs(const QList<QGlyphRun>& runs);
    int faceIndex(const QRawFont& font);

    void measure();
    void fill();

    const QString& _text;
    QTextLayout _layout;
    QTextLine _line;
    std::vector<Found> _found;
    std::vector<PlacedGlyph> _glyphs;
    std::vector<int> _order; // of the units, from left to right
    std::shared_ptr<ShapedText> _shaped = std::make_shared<ShapedText>();
};

} // namespace rillex

#pragma once

#include <QImage>
#include <QPainterPath>
#include <QPointF>

#include <memory>
#include <optional>
#include <vector>

namespace rillex {

class GlyphFace;

// No glyph of this size reaches beyond it.
QRectF surroundingsOf(QPointF origin, double size);

// Glyphs of one face, size and colour, placed on their baselines.
class GlyphRun {
public:
    std::shared_ptr<GlyphFace> face;
    double size = 0;
    quint32 color = 0;
    std::vector<quint32> glyphs;
    std::vector<QPointF> positions;
    QList<QRectF> underlines;

    // The glyphs' outlines together, for masks, large text and text under a rotation: of all, or of those that touch a place.
    QPainterPath outline(const std::optional<QRectF>& inSight = {}) const;
    // Glyphs with colours of their own have masks only, at any size.
    bool hasOwnColors() const;
};

// A glyph's coverage at one size and one fraction of a pixel, ready to be put on an image by any thread.
struct GlyphMask {
    QImage coverage; // Alpha8, or ARGB32_Premultiplied for a glyph with colours of its own; null for a blank
    QPoint offset;   // of its top left corner from the pixel that holds its origin
};

// Draws each glyph once. Only the main thread asks; what it hands out stays valid until trim().
class GlyphCache {
public:
    static GlyphCache& instance();

    // The glyph for an origin whose fraction of a pixel is taken from "origin".
    const GlyphMask* mask(const GlyphRun& run, quint32 glyph, double pixelSize, QPointF origin);

    // Between frames: forgets everything once the masks take too much memory.
    void trim();
    void forgetAll();

private:
    struct Store;
    std::shared_ptr<Store> _store;
    GlyphCache();
};

} // namespace rillex

#pragma once

#include "charts/view/controls/custom_sprite.h"

namespace rillex::charts {

// The swatch of a row in the legend: its colour, its artwork, or the one over the other.
class ColorShape : public CustomSprite {
public:
    // These wait for the next size or colour.
    QString type;         // "rectangle", "cone", "square"; else a circle
    QString identityType; // "mc": the artwork; "both": the colour over it
    QString assetSource, asset;
    Value data; // the owner's

    quint32 color() const { return _color; }
    void setColor(quint32 color);
    void setLineColor(quint32 color);
    void resize() override;

protected:
    void createChildren() override { resize(); }

private:
    void drawPlain();
    void drawArtwork();
    void drawOutline(Graphics& graphics, double circleShare) const;
    void drawPiePiece(Graphics& graphics, std::optional<QPointF> start) const;

    quint32 _color = 0xffffff;
    quint32 _lineColor = 0xffffff;
};

} // namespace rillex::charts

#pragma once

#include "runtime/display/sprite.h"
#include "runtime/xml/xml.h"

namespace rillex::fxg {
class FXGPlacedElement;
class FXGRenderer;
}

namespace rillex::charts {

// Vector artwork that is stretched to a size while its ends keep their look.
//
// The groups inside the artwork's first-level groups are its slices, named by their "id", with their designed size in "w" and
// "h": "left", "center" and "right" stretch across; "top", "center" and "bottom" stretch down; with "topLeft", "topRight",
// "bottomLeft" and "bottomRight" besides, they make a frame. Paths named "path1" carry the item's colour.
//
// Every layout ends with "chartsFxgRenderComplete". The first one comes by itself, a moment after the artwork is drawn.
class FXGShape : public Sprite {
public:
    // Of a slice in the artwork: its size, and how far it is from each edge.
    struct Dimension {
        double left = 0;
        double top = 0;
        double w = 0;
        double h = 0;
        double right = 0;
        double bottom = 0;
    };

    FXGShape();
    ~FXGShape() override;

    inline static const QString STR_PATH_1 = u"path1"_s;

    void setIsMask(bool isMask) { _isMask = isMask; } // only "path1" is kept of the artwork that is set from now on
    void setData(const Xml& artwork);
    QSizeF artworkSize() const { return _artworkSize; }

    void updateDisplayItems(double width, double height);
    void updateCenterDimensions();

    const QHash<QString, Ref<fxg::FXGPlacedElement>>& arrGraphicsItems() const { return _slices; }
    const QHash<QString, Dimension>& arrItemsDimension() const { return _dimensions; }
    const QList<Ref<DisplayObject>>& colorGraphic() const { return _colorGraphic; }
    Sprite* fxgSprite() const { return _fxgSprite; }
    Graphics& fxgGraphic() const { return _fxgSprite->graphics(); }
    int topLayerIndex() const { return 0; }

private:
    void collect(fxg::FXGPlacedElement& slice);
    void artworkDrawn();
    void scaleArtwork();
    void placeCorners(QSizeF size);
    void placeFrame(QSizeF size);
    void placeAcross(QSizeF size);
    void placeDown(QSizeF size);

    bool has(const QString& id) const { return _slices.contains(id); }
    double designedWidth(const QString& id) const { return _dimensions.value(id).w; }
    double designedHeight(const QString& id) const { return _dimensions.value(id).h; }
    double stretchAcross(const QString& id, const QString& before, const QString& after, double room, double endScale) const;
    double stretchDown(const QString& id, const QString& before, const QString& after, double room, double endScale) const;
    QPointF centerOrigin() const;
    void place(const QString& id, QPointF position, double scaleX, double scaleY);

    Ref<Sprite> _fxgSprite;
    Ref<fxg::FXGRenderer> _renderer;
    QSizeF _artworkSize { 0, 0 };
    std::optional<QSizeF> _size;
    QHash<QString, Ref<fxg::FXGPlacedElement>> _slices;
    QHash<QString, Dimension> _dimensions;
    QList<Ref<DisplayObject>> _colorGraphic;
    bool _isMask = false;
    bool _awaitsFirstScaling = true;
};

} // namespace rillex::charts

#pragma once

#include "diagrams/elements/draw_distort_shape.h"
#include "runtime/object/join.h"

namespace rillex::fxg {
class FXGPlacedElement;
}

namespace rillex::diagrams {

// A shape that is drawn from vector artwork, and may hold a picture inside it. It tells EVENT_SHAPE_DRAWN once its artwork
// is drawn, and EVENT_IMAGE_DRAWN after each picture.
class DrawShape : public DrawDistortShape {
public:
    DrawShape();
    ~DrawShape() override;

    // Set by the layouts, before the item and the artwork
    double actualWidth = 0; // the artwork's own size
    double actualHeight = 0;
    double aspectRatioWidth = 0; // what the corners of nine-slice artwork are scaled like
    double aspectRatioHeight = 0;
    bool takesPointerInBox = true; // else only where its artwork lies

    // The artwork, in the theme's colours already
    const Xml& xmlFXG() const { return _xmlFXG; }
    virtual void setXmlFXG(const Xml& artwork);
    void reDrawShape(); // after its colours have changed; the picture follows
    void updateCenterDimensions(); // stretches nine-slice artwork to the box

    // The picture
    bool holdImage = false;
    std::optional<QRectF> formerImageArea; // where it may be another now: a crop that an earlier drawing has made for it ends
    QHash<QString, Weak<DisplayObject>> arrMask; // the artwork's placeholders, "placeholder1" and so on
    Sprite* getImagePlaceHolder(); // fills arrMask, and answers the group of the first one
    virtual void drawImage();
    void imageFill(const QImage& picture); // a null one stands for the default picture
    void updateImageProperties() { imageFill(_bmpData); } // after the item's scale type, clip, bounds or flips have changed
    const QImage& bmpData() const { return _bmpData; }

protected:
    void renderFxg();
    QList<fxg::FXGPlacedElement*> artworkParts() const; // what the artwork's groups hold
    void addHitArea();
    void applyIconColor();

    void addImageInBox(Sprite& parent);
    void removeImage();
    void loadImage();
    const QString& imageRequest() const; // what a double click on the picture asks of the editor

    inline static const QString ArtworkRendered = u"artworkRendered"_s; // in the frame that shows its new parts
    Join _drawn; // what EVENT_SHAPE_DRAWN waits for

private:
    struct Slice {
        Weak<DisplayObject> part;
        QRectF design;
    };

    void artworkRendered();
    void readSlices();
    void applyGlobalFilters();
    void refillImage();
    QTransform placeImage(QSizeF area);
    void mirrorImage(const QRectF& area);

    Xml _xmlFXG;
    QSizeF _artworkSize; // when the artwork was set
    int _renders = 0;
    bool _isRedrawPending = false;
    QHash<QString, Slice> _slices;
    QSizeF _marginScale { 1, 1 };
    QImage _bmpData;
    Ref<Sprite> _imageBox; // masks a picture that has no artwork around it
    Ref<Object> _imageLoad; // the answers to earlier ones do nothing
};

} // namespace rillex::diagrams

#pragma once

#include "presentation/elements/pictures/slide_image.h"
#include "presentation/slide/slide_background.h"

namespace rillex::presentation {

class SlideElement;

// Paints what lies behind a slide's elements: a colour or a gradient, a picture over it, and a pattern over both.
class ImageSprite : public Sprite, public Releasable {
public:
    enum class Layer { Image, Pattern };
    enum class Redraw { No, Yes };

    ImageSprite();

    // Only kept, until the next drawing
    double width() const override { return _size.width(); }
    double height() const override { return _size.height(); }
    void setWidth(double width) override { _size.setWidth(width); }
    void setHeight(double height) override { _size.setHeight(height); }
    int scaleTypeIndex() const { return _scaleTypeIndex; }
    void setScaleTypeIndex(int index) { _scaleTypeIndex = index; }
    const QString& imageClip() const { return _imageClip; }
    void setImageClip(const QString& clip) { _imageClip = clip; }

    // The fill. Without a background it is the last one, or white.
    void drawBackground(const SlideElement* element);
    void drawBackgroundFromData(const SlideBackground* background);

    // The layers; what is drawn into a missing one is lost.
    void createElements();
    void createPatternElement();
    void clearPatternElemnt();
    SlideImage* element() const { return _spImageBG; }
    const QImage& bitMapData() const { return _bitMapData; }
    bool isDrawn() const { return !_bitMapData.isNull(); }
    void drawImageBg(const QImage& picture, double opacity = 1);
    void drawPatternBg(const QImage& tile, double opacity = 1, Redraw redraw = Redraw::Yes);
    void changeOpacity(double opacity, Layer layer = Layer::Image);
    static double opacityOf(const QString& opacities); // the first of a list; 1 where that is no number

    void resize(Redraw redraw = Redraw::No);
    void clearBitmap() { _bitMapData = {}; }
    void clear(); // removes both layers
    void removeAllItems() override { clear(); }

private:
    Paint fillOf(const SlideBackground& background) const;

    QSizeF _size { 0, 0 };
    int _scaleTypeIndex = 0;
    QString _imageClip;
    QImage _bitMapData;
    QImage _patternBitmapData;
    Ref<SlideBackground> oldSlideBackground;
    Ref<SlideImage> _spImageBG;
    Ref<Sprite> _spPattern;
};

} // namespace rillex::presentation

/*
 * Paints the back of a slide: the fill goes into the sprite's own graphics, the picture and the
 * pattern into child layers above it. Setting a width or height paints nothing, so after a change
 * of size the caller draws the fill again and calls resize() for the layers. The last picture and
 * tile are kept for that call.
 */
#include "presentation/elements/pictures/image_sprite.h"

#include "presentation/slide/slide_element.h"

#include <QtMath>

namespace rillex::presentation {

static constexpr double fromCorner = -1; // in the place of a rotation: the gradient is centred on the top left corner

// An index past the end, a blank text and a number that is not finite all give the value for
// missing.
static double numberIn(const QStringList& list, qsizetype index, double missing)
{
    const QString text = list.value(index).trimmed();
    const double number = text.isEmpty() ? missing : toNumber(text);
    return std::isfinite(number) ? number : missing;
}

static void fill(Graphics& g, const Paint& paint, QSizeF size)
{
    g.beginFill(paint);
    g.drawRect(0, 0, size.width(), size.height());
    g.endFill();
}

ImageSprite::ImageSprite()
{
    setAcceptsPointer(false);
    setChildrenAcceptPointer(false);
}

double ImageSprite::opacityOf(const QString& opacities)
{
    // "0.4,1" gives 0.4, an empty text gives 1, and "3" is held at 1.
    return std::clamp(numberIn(opacities.split(u','), 0, 1), 0.0, 1.0);
}

// --- The fill

void ImageSprite::drawBackground(const SlideElement* element)
{
    // Only a background that comes with an element is remembered; one passed straight to
    // drawBackgroundFromData() is used for that drawing alone.
    if (element)
        oldSlideBackground = element->background();
    drawBackgroundFromData(nullptr);
}

void ImageSprite::drawBackgroundFromData(const SlideBackground* background)
{
    if (!background)
        background = oldSlideBackground;
    graphics().redraw([&](Graphics& g) {
        // A background without a colour matches neither case, so the redraw leaves the fill empty.
        if (!background)
            fill(g, SolidPaint { 0xffffff }, _size);
        else if (!background->bgColor.isNull())
            fill(g, fillOf(*background), _size);
    });
}

Paint ImageSprite::fillOf(const SlideBackground& background) const
{
    const QStringList colors = background.bgColor.split(u',');
    const bool isRadial = background.bgGradientType == u"radial";
    if (!isRadial && background.bgGradientType != u"linear")
        return SolidPaint { toColor(colors.first()) };

    const double degrees = numberIn({ background.bgGradientRotation }, 0, 0);
    const double width = _size.width();
    // For a width of 800 the corner box runs from -800 to 800 both ways, which puts its middle at
    // 0, 0.
    const QRectF box = degrees == fromCorner ? QRectF(-width, -width, 2 * width, 2 * width) : QRectF({}, _size);
    GradientPaint gradient { .kind = isRadial ? GradientPaint::Kind::Radial : GradientPaint::Kind::Linear,
        .matrix = GradientPaint::fit(box, qDegreesToRadians(degrees)) };
    const QStringList alphas = background.bgAlpha.split(u',');
    const QStringList ratios = background.bgRatio.split(u',');
    for (qsizetype i = 0; i < colors.size(); ++i) {
        // Colours without a ratio are spread evenly: three of them get 0, 127.5 and 255, which
        // become 0, 0.5 and 1. The max() keeps a single colour from dividing by zero.
        const double evenRatio = 255.0 * i / std::max<qsizetype>(1, colors.size() - 1);
        const double ratio = std::clamp(numberIn(ratios, i, evenRatio) / 255, 0.0, 1.0);
        gradient.stops.append({ toColor(colors[i]), std::clamp(numberIn(alphas, i, 1), 0.0, 1.0), ratio });
    }
    return gradient;
}

// --- The layers

void ImageSprite::createElements()
{
    if (!_spImageBG) {
        // Index 0 keeps the picture below the pattern, even if the pattern was created first.
        _spImageBG = addChildAt(make<SlideImage>(), 0);
        _spImageBG->setSize(width(), height());
    }
    createPatternElement();
}

void ImageSprite::createPatternElement()
{
    if (!_spPattern)
        _spPattern = addChild(make<Sprite>());
}

void ImageSprite::clearPatternElemnt()
{
    removeChild(_spPattern);
    _spPattern = nullptr;
}

void ImageSprite::clear()
{
    // The bitmaps stay, so isDrawn() can still be true without a layer; clearBitmap() forgets the
    // picture.
    releaseChildren(this);
    _spImageBG = nullptr;
    _spPattern = nullptr;
}

void ImageSprite::drawImageBg(const QImage& picture, double opacity)
{
    // The calls below send events, and this reference keeps the layer alive if a listener clears
    // it.
    const Ref<SlideImage> layer = _spImageBG;
    if (picture.isNull() || !layer)
        return;
    _bitMapData = picture;
    changeOpacity(opacity, Layer::Image);
    // Scale type and clip go in before the picture, because setBmpdSource() may draw with them at
    // once.
    layer->setScaleTypeIndex(_scaleTypeIndex);
    layer->setImageClip(_imageClip);
    layer->setBmpdSource(picture);
    layer->redrawChildren();
}

void ImageSprite::drawPatternBg(const QImage& tile, double opacity, Redraw redraw)
{
    if (tile.isNull() || !_spPattern)
        return;
    _patternBitmapData = tile;
    changeOpacity(opacity, Layer::Pattern);
    if (redraw == Redraw::Yes)
        _spPattern->graphics().redraw([&](Graphics& g) { fill(g, ImagePaint { .image = tile }, _size); });
}

void ImageSprite::changeOpacity(double opacity, Layer layer)
{
    if (Sprite* changed = layer == Layer::Image ? _spImageBG.get() : _spPattern.get())
        changed->setAlpha(std::isfinite(opacity) ? opacity : 1);
}

void ImageSprite::resize(Redraw redraw)
{
    if (_spPattern) {
        // This stretches the tiles already drawn. It is all the pattern gets when there is a
        // picture to draw again, as that branch returns early.
        _spPattern->setWidth(width());
        _spPattern->setHeight(height());
    }
    if (isDrawn() && _spImageBG) {
        _spImageBG->setSize(width(), height());
        drawImageBg(_bitMapData);
        return;
    }
    if (_spPattern && redraw == Redraw::Yes)
        _spPattern->setScale(1); // new tiles cover the whole size
    drawPatternBg(_patternBitmapData, 1, redraw);
}

} // namespace rillex::presentation

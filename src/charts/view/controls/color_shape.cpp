/*
 * Draws the swatch from nothing on each resize(), which the colour setters call too. From there it
 * goes one of two ways: a plain figure in the colour, or a white ground with artwork cut to the
 * same outline and, for "both", a translucent layer of the colour on top. The type picks the
 * figure in both ways, but the plain one has proportions of its own for the square and the circle.
 */
#include "charts/view/controls/color_shape.h"

#include "charts/model/chart_asset_manager.h"
#include "charts/utils/charts_util.h"
#include "runtime/display/shape.h"

namespace rillex::charts {

void ColorShape::setColor(quint32 color)
{
    _color = color;
    shadowIfWhite(*this, color);
    resize();
}

void ColorShape::setLineColor(quint32 color)
{
    _lineColor = color;
    resize();
}

void ColorShape::resize()
{
    CustomSprite::resize();
    graphics().clear();
    // Artwork, window and colour layer are added as new children on each pass; without this they
    // would pile up.
    removeChildren();
    if (unscaledWidth < 1 || unscaledHeight < 1)
        return;
    if (identityType == u"mc" || identityType == ChartConstants::both)
        drawArtwork();
    else
        drawPlain();
}

void ColorShape::drawPlain()
{
    const double w = unscaledWidth, h = unscaledHeight;
    if (type == u"rectangle" || type == u"cone")
        graphics().setLine(1, _color);
    graphics().beginFill(_color);
    if (type == u"rectangle") {
        drawOutline(graphics(), 0);
    } else if (type == u"cone") {
        drawPiePiece(graphics(), QPointF(w, 0));
    } else if (type == u"square") {
        const int side = toInteger(0.58 * w);
        graphics().drawRect((w - side) / 2, (h - side) / 2, side, side);
    } else {
        // The radius is whole, the centre need not be: a width of 15 gives a radius of 7 around
        // 7.5.
        graphics().drawCircle(w / 2, h / 2, std::trunc(w / 2));
    }
    graphics().endFill();
}

void ColorShape::drawArtwork()
{
    const auto fill = [this](Graphics& graphics, quint32 color, double alpha, double circleShare) {
        graphics.beginFill(color, alpha);
        drawOutline(graphics, circleShare);
        graphics.endFill();
    };
    // Where no artwork is found, this ground still shows the outline.
    fill(graphics(), 0xffffff, 1, 0.7);

    const Ref<ArtworkLibrary> package = ChartAssetManager::instance().assetStorage.value(assetSource);
    if (const Ref<DisplayObject> artwork = package ? package->create(asset) : nullptr) {
        // The frame is chosen before the bounds are taken, as frames can differ in size.
        if (auto* clip = as<Clip>(artwork))
            clip->goToAndStop(clip->totalFrames());
        const QRectF box = addChild(artwork)->bounds();
        // The larger ratio makes the artwork cover the swatch: 40 by 20 in a swatch of 20 by 20
        // gets scale 1 and juts out at the sides, where the window cuts it. An empty box would
        // mean a division by zero.
        const double scale = box.isEmpty() ? 1 : std::max(unscaledWidth / box.width(), unscaledHeight / box.height());
        artwork->setScale(scale);
        // The artwork's origin may lie anywhere in its bounds, so it is the scaled centre that is
        // brought to the middle.
        artwork->move(unscaledWidth / 2 - box.center().x() * scale, unscaledHeight / 2 - box.center().y() * scale);
        auto* window = addChild(make<Shape>());
        fill(window->graphics(), 0, 1, 0.7);
        artwork->setMask(window);
    }
    if (identityType == ChartConstants::both)
        fill(addChild(make<Shape>())->graphics(), _color, 0.7, 0.9);
}

void ColorShape::drawOutline(Graphics& graphics, double circleShare) const
{
    const double w = unscaledWidth, h = unscaledHeight;
    if (type == u"rectangle") {
        graphics.drawRect(0.1 * w, 0.2 * h, 0.8 * w, 0.6 * h);
    } else if (type == u"cone") {
        drawPiePiece(graphics, std::nullopt);
    } else if (type == u"square") {
        const int side = toInteger(0.8 * w);
        graphics.drawRect((w - side) / 2, (h - side) / 2, side, side);
    } else {
        graphics.drawCircle(w / 2, h / 2, w / 2 * circleShare);
    }
}

void ColorShape::drawPiePiece(Graphics& graphics, std::optional<QPointF> start) const
{
    const int inset = toInteger(0.12 * unscaledWidth);
    // The slice hangs from the upper right. With y pointing down, 105 to 150 degrees run below and
    // to the left of the centre; a width of 100 puts it at (88, 12) with radius 88.
    const QPointF center(unscaledWidth - inset, inset);
    const int radius = toInteger(center.x());
    graphics.moveTo(start.value_or(center).x(), start.value_or(center).y());
    for (int degrees = 105; degrees <= 150; ++degrees) {
        const double radians = degrees * ChartsUtil::piMath / 180;
        graphics.lineTo(center.x() + radius * std::cos(radians), center.y() + radius * std::sin(radians));
    }
}

} // namespace rillex::charts

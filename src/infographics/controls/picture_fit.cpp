/*
 * Works out where a picture lies in its area and at what scale, and draws it there. of() chooses
 * the way: a rule other than Cover is computed afresh, while Cover prefers the clip stored in the
 * node and computes one only if there is none. The result is a plain value that draw() paints into
 * a shape.
 */
#include "infographics/controls/picture_fit.h"

#include "infographics/model/zavadov_property_constants.h"
#include "runtime/object/boxed.h"
#include "runtime/paint/picture_fit.h"

namespace rillex::infographics {

using namespace ZavadovPropertyConstants;

static int ruleOf(const Xml& node)
{
    // A node without a rule counts as Cover.
    return node.integer(PROP_SCALE_TYPE_INDEX, int(ImageScale::Cover));
}

PictureFit PictureFit::at(const QTransform& place, QSizeF picture)
{
    // Only the shift and the two scales are read, so the transform must not turn or shear. A
    // picture of 800 by 600 at a scale of 0.5 gets a size of 400 by 300.
    return { { place.dx(), place.dy() }, place.m11(), place.m22(), { picture.width() * place.m11(), picture.height() * place.m22() } };
}

PictureFit PictureFit::byRule(int rule, QSizeF picture, QSizeF area, QSizeF control)
{
    PictureFit fit = at(fitPicture(ImageScale(rule), picture, area, control), picture);
    // Cut, not rounded: 199.7 becomes 199. The noise has to go first, as a value a hair below a
    // whole number would lose a full pixel.
    fit.size = { std::trunc(withoutNoise(fit.size.width())), std::trunc(withoutNoise(fit.size.height())) };
    return fit;
}

PictureFit PictureFit::of(Xml node, QSizeF picture, QSizeF area, QSizeF control, WriteClip writeClip)
{
    if (const int rule = ruleOf(node); ImageScale(rule) != ImageScale::Cover)
        return byRule(rule, picture, area, control);
    if (const auto stored = placeOfImageClip(node.attribute(PROP_IMAGE_CLIP)))
        return at(*stored, picture);
    const QTransform covering = fitPicture(ImageScale::Cover, picture, area);
    // Once written, the clip is found by the next call, and the picture then keeps this place even
    // if the area changes.
    if (writeClip == WriteClip::Yes)
        node.setAttribute(PROP_IMAGE_CLIP, imageClipOf(covering));
    return at(covering, picture);
}

void PictureFit::draw(Shape& layer, const QImage& picture, QPointF corner) const
{
    const QPointF place = corner + offset;
    layer.graphics().redraw([&](Graphics& graphics) {
        // The matrix and the rectangle share the same corner, or the picture would be shifted
        // inside its own frame. The rectangle is as large as the picture and may reach beyond the
        // area; cutting it off is left to the layer's clip.
        graphics.beginFill(
            ImagePaint { .image = picture, .matrix = { scaleX, 0, 0, scaleY, place.x(), place.y() }, .repeat = false, .smooth = true });
        graphics.drawRect(place.x(), place.y(), size.width(), size.height());
        graphics.endFill();
    });
}

Ref<Record> imageEditData(const Xml& node, const QImage& picture, QSizeF area, int index)
{
    return record({ { u"numActualWidth"_s, area.width() }, { u"numActualHeight"_s, area.height() }, { u"numWidth"_s, area.width() },
        { u"numHeight"_s, area.height() }, { u"index"_s, index }, { PROP_SCALE_TYPE_INDEX, ruleOf(node) }, { u"scaleX"_s, 1 }, { u"scaleY"_s, 1 },
        { PROP_IMAGE_CLIP, node.attribute(PROP_IMAGE_CLIP) }, { PROP_IMAGE_FILTER, node.attribute(PROP_IMAGE_FILTER) }, { u"bmpd"_s, boxed(picture) },
        { u"pathdata"_s, QString() } });
}

} // namespace rillex::infographics

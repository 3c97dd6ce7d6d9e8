#include "infographics/controls/picture_fit.h"

#include "infographics/model/node_values.h"
#include "infographics/model/zavadov_property_constants.h"
#include "runtime/object/boxed.h"

namespace rillex::infographics {

using namespace ZavadovPropertyConstants;

int PictureFit::ruleOf(const Xml& node)
{
    return node.integer(PROP_SCALE_TYPE_INDEX, Cover);
}

PictureFit PictureFit::covering(QSizeF picture, QSizeF area)
{
    const double scale = std::max(area.width() / picture.width(), area.height() / picture.height());
    const QSizeF spare = area - picture * scale;
    return { { spare.width() / 2, spare.height() / 2 }, scale, scale, picture * scale };
}

// It goes by the whole control, not by the area, and stretches a large wide picture.
static QSizeF fourToThreeSize(QSizeF picture, QSizeF control)
{
    const double aspect = picture.width() / picture.height();
    if (aspect < 1.33)
        return { control.width(), control.width() * picture.height() / picture.width() };
    const bool isLarge = picture.width() >= control.width() || picture.height() >= control.height();
    return { (isLarge ? control.width() : control.height()) * aspect, control.height() };
}

PictureFit PictureFit::byRule(int rule, QSizeF picture, QSizeF area, QSizeF control)
{
    area = { std::trunc(area.width()), std::trunc(area.height()) };
    const double toWidth = area.width() / picture.width();
    const double toHeight = area.height() / picture.height();
    PictureFit fit;
    if (rule == FourToThree) {
        const QSizeF target = fourToThreeSize(picture, control);
        fit.scaleX = target.width() / picture.width();
        fit.scaleY = target.height() / picture.height();
    } else {
        fit.scaleX = fit.scaleY = rule == Inside ? std::min(toWidth, toHeight) : rule == Width ? toWidth : rule == Height ? toHeight : 1;
    }
    fit.size = { std::trunc(withoutNoise(picture.width() * fit.scaleX)), std::trunc(withoutNoise(picture.height() * fit.scaleY)) };
    const QSizeF spare = rule == NaturalSize ? (area - fit.size).expandedTo({ 0, 0 }) : area - fit.size;
    fit.offset = { std::trunc(spare.width() / 2), std::trunc(spare.height() / 2) };
    return fit;
}

PictureFit PictureFit::of(Xml node, QSizeF picture, QSizeF area, QSizeF control, WriteClip writeClip)
{
    if (const int rule = ruleOf(node); rule != Cover)
        return byRule(rule, picture, area, control);
    if (const auto clip = fourNumbersIn(node.attribute(PROP_IMAGE_CLIP))) {
        const auto [x, y, scaleX, scaleY] = *clip;
        return { { x, y }, scaleX, scaleY, { picture.width() * scaleX, picture.height() * scaleY } };
    }
    const PictureFit fit = covering(picture, area);
    if (writeClip == WriteClip::Yes)
        node.setAttribute(PROP_IMAGE_CLIP, u"%1,%2,%3,%3"_s.arg(toText(fit.offset.x()), toText(fit.offset.y()), toText(fit.scaleX)));
    return fit;
}

void PictureFit::draw(Shape& layer, const QImage& picture, QPointF corner) const
{
    const QPointF place = corner + offset;
    layer.graphics().redraw([&](Graphics& graphics) {
        graphics.beginFill(
            ImagePaint { .image = picture, .matrix = { scaleX, 0, 0, scaleY, place.x(), place.y() }, .repeat = false, .smooth = true });
        graphics.drawRect(place.x(), place.y(), size.width(), size.height());
        graphics.endFill();
    });
}

Ref<Record> imageEditData(const Xml& node, const QImage& picture, QSizeF area, int index)
{
    return record({ { u"numActualWidth"_s, area.width() }, { u"numActualHeight"_s, area.height() }, { u"numWidth"_s, area.width() },
        { u"numHeight"_s, area.height() }, { u"index"_s, index }, { PROP_SCALE_TYPE_INDEX, PictureFit::ruleOf(node) }, { u"scaleX"_s, 1 },
        { u"scaleY"_s, 1 }, { PROP_IMAGE_CLIP, node.attribute(PROP_IMAGE_CLIP) }, { PROP_IMAGE_FILTER, node.attribute(PROP_IMAGE_FILTER) },
        { u"bmpd"_s, boxed(picture) }, { u"pathdata"_s, QString() } });
}

} // namespace rillex::infographics

/*
 * Turns an SVG tree into a constant tree of parts, and builds display objects from it on demand.
 * The constructor settles the size first, since the reader needs it. Each call of instance() walks
 * the parts into new sprites, which can be moved or renamed without touching the parts; only the
 * drawings are shared.
 */
#include "runtime/asset/svg.h"

#include "runtime/asset/svg_reader.h"
#include "runtime/display/shape.h"
#include "runtime/object/log.h"

namespace rillex {

static int countParts(const SvgPart& part)
{
    int count = 1;
    for (const SvgPart& inner : part.parts)
        count += countParts(inner);
    return count;
}

// A missing side follows the viewBox.
static QSizeF sizeOf(const Xml& picture)
{
    const QList<double> box = svg::numbers(picture.attribute(u"viewBox"_s));
    const QSizeF view(box.value(2), box.value(3));
    const double width = svg::length(picture.attribute(u"width"_s), -1, view.width());
    const double height = svg::length(picture.attribute(u"height"_s), -1, view.height());
    // With both sides given or both missing there is nothing to scale. An empty view ends here
    // too, since the line below divides by it.
    if ((width < 0) == (height < 0) || view.isEmpty())
        return { width < 0 ? view.width() : width, height < 0 ? view.height() : height };
    // A viewBox of 200 by 100 with only a width of 50 gives 50 by 25.
    return view * (width < 0 ? height / view.height() : width / view.width());
}

SvgPicture::SvgPicture(const Xml& svg, const QString& name) : _size(sizeOf(svg))
{
    svg::Reader reader(svg, _size);
    _root = std::make_shared<const SvgPart>(reader.read());
    _objectCount = countParts(*_root);
    if (const QStringList ignored = reader.ignored(); !ignored.isEmpty())
        log(u"The picture %1 is drawn without %2"_s.arg(name, ignored.join(u", "_s)));
}

SvgPicture::~SvgPicture() = default;

static Ref<Sprite> build(const SvgPart& part)
{
    const auto sprite = make<Sprite>();
    sprite->setName(part.name);
    sprite->setMatrix(part.matrix);
    sprite->setAlpha(part.opacity);
    if (part.fadesAsOne)
        sprite->setFilters({ ColorMatrixFilter() }); // it changes nothing, but gives the part a layer
    if (part.drawing)
        sprite->graphics().setDrawing(part.drawing);
    for (const SvgPart& inner : part.parts)
        sprite->addChild(build(inner));
    // The mask is a child of the part that it clips, so it moves along, and its outline is in the
    // part's own units.
    if (part.clip) {
        Shape* mask = sprite->addChild(make<Shape>());
        mask->graphics().setDrawing(part.clip);
        sprite->setMask(mask);
    }
    return sprite;
}

Ref<Sprite> SvgPicture::instance() const
{
    const auto picture = make<Sprite>();
    picture->setClipRect(QRectF(QPointF(), _size));
    picture->addChild(build(*_root));
    return picture;
}

} // namespace rillex

#include "fxg/elements/shapes.h"

#include "fxg/artwork_progress.h"
#include "fxg/paints/fills.h"
#include "fxg/paints/strokes.h"
#include "runtime/object/properties.h"
#include "runtime/paint/path_data.h"

#include <QCache>

namespace rillex::fxg {

FXGShapeElement::FXGShapeElement() = default;
FXGShapeElement::~FXGShapeElement() = default;

void FXGShapeElement::setWidth(double width)
{
    if (width == _width)
        return;
    _width = width;
    invalidateDisplayList();
}

void FXGShapeElement::setHeight(double height)
{
    if (height == _height)
        return;
    _height = height;
    invalidateDisplayList();
}

void FXGShapeElement::takeFill(FXGFill* fill)
{
    _fill = fill;
    invalidateDisplayList();
}

void FXGShapeElement::takeStroke(FXGStroke* stroke)
{
    _stroke = stroke;
    invalidateDisplayList();
}

QRectF FXGShapeElement::box() const
{
    return { 0, 0, valueOr(_width, 0), valueOr(_height, 0) };
}

void FXGShapeElement::updateDisplayList()
{
    FXGPlacedElement::updateDisplayList();
    const QPainterPath path = outline();
    const PaintedShape shape { this, box(), path.boundingRect() };
    QList<Figure> figures;
    if (_fill)
        figures.append(Figure::fill(path, _fill->paint(shape)));
    if (_stroke)
        figures.append(Figure::stroke(path, _stroke->line(shape)));
    show(Drawing::of(figures));
}

void FXGShapeElement::show(const Drawing& drawing)
{
    graphics().setDrawing(std::make_shared<const Drawing>(drawing));
}

// --- Path

Path::Path() = default;
Path::~Path() = default;

void Path::joinArtwork(ArtworkProgress& progress, const FXGDisplayElement*)
{
    if (progress.addPath())
        _progress = &progress;
}

QPainterPath Path::outline() const
{
    return parsePathData(data);
}

QRectF Path::box() const
{
    return { x(), y(), width(), height() };
}

void Path::show(const Drawing& drawing)
{
    using Shared = std::shared_ptr<const Drawing>;
    static QCache<QString, Shared> latest(1000); // of each data
    const Shared* known = latest.object(data);
    const Shared shown = known && **known == drawing ? *known : std::make_shared<const Drawing>(drawing);
    if (!known || *known != shown)
        latest.insert(data, new Shared(shown));
    graphics().setDrawing(shown);
}

void Path::updateDisplayList()
{
    FXGShapeElement::updateDisplayList();
    if (!fill())
        return;
    dispatch(EVENT_PATH_DRAWN, Bubbles::Yes, Cancelable::Yes);
    if (const Ref<ArtworkProgress> progress = std::exchange(_progress, nullptr))
        progress->pathDrawn();
}

const PropertyTable& Path::properties() const
{
    static const PropertyTable table(FXGShapeElement::properties(), {
        field<&Path::data>(u"data"_s),
    });
    return table;
}

// --- Rect and ellipse

QPainterPath Rect::outline() const
{
    const QRectF area = box();
    QPainterPath path;
    path.addRoundedRect(area, std::min(valueOr(radiusX, 0), area.width()) / 2, std::min(valueOr(radiusY, 0), area.height()) / 2);
    return path;
}

const PropertyTable& Rect::properties() const
{
    static const PropertyTable table(FXGShapeElement::properties(), {
        field<&Rect::radiusX>(u"radiusX"_s),
        field<&Rect::radiusY>(u"radiusY"_s),
    });
    return table;
}

QPainterPath Ellipse::outline() const
{
    QPainterPath path;
    path.addEllipse(box());
    return path;
}

// --- Line

void Line::setXFrom(double x)
{
    _from.setX(valueOr(x, 0));
    setX(x);
    invalidateDisplayList();
}

void Line::setYFrom(double y)
{
    _from.setY(valueOr(y, 0));
    setY(y);
    invalidateDisplayList();
}

void Line::setXTo(double x)
{
    _to.setX(valueOr(x, 0));
    invalidateDisplayList();
}

void Line::setYTo(double y)
{
    _to.setY(valueOr(y, 0));
    invalidateDisplayList();
}

QPainterPath Line::outline() const
{
    QPainterPath path;
    path.lineTo(_to - _from);
    return path;
}

const PropertyTable& Line::properties() const
{
    static const PropertyTable table(FXGShapeElement::properties(), {
        accessor<&Line::xFrom, &Line::setXFrom>(u"xFrom"_s),
        accessor<&Line::yFrom, &Line::setYFrom>(u"yFrom"_s),
        accessor<&Line::xTo, &Line::setXTo>(u"xTo"_s),
        accessor<&Line::yTo, &Line::setYTo>(u"yTo"_s),
    });
    return table;
}

} // namespace rillex::fxg

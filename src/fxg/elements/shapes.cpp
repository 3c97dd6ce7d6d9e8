/*
 * Turns paths, rectangles, ellipses and lines into drawings. An update asks the concrete shape for
 * its geometry, has the fill and the stroke work out paint and line for it, and hands the drawing
 * to the graphics; the setters only mark the shape for that update. Paths of equal data share a
 * geometry and, while they look alike, its drawing. The other shapes make a new geometry and
 * drawing each time.
 */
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

// The count comes first: a drawing with fill and line has two figures and can't serve a shape with
// a fill alone. With neither, an empty drawing fits, and the list isn't asked for a first or last
// figure.
static bool shows(const Drawing& drawing, const std::optional<Paint>& fill, const std::optional<LineStyle>& line)
{
    const QList<Figure>& figures = drawing.figures;
    return figures.size() == int(fill.has_value()) + int(line.has_value()) && (!fill || (!figures.first().line && figures.first().paint == *fill))
        && (!line || figures.last().line == line);
}

static std::shared_ptr<const Drawing> draw(const QPainterPath& outline, const std::optional<Paint>& fill, const std::optional<LineStyle>& line)
{
    QList<Figure> figures;
    // Goes first so that the line lies above it; shows() relies on this order.
    if (fill)
        figures.append(Figure::fill(outline, *fill));
    if (line)
        figures.append(Figure::stroke(outline, *line));
    return std::make_shared<const Drawing>(Drawing::of(figures));
}

void FXGShapeElement::updateDisplayList()
{
    FXGPlacedElement::updateDisplayList();
    const std::shared_ptr<ShapeGeometry> shared = geometry();
    const PaintedShape shape { this, box(), shared->outline.boundingRect() };
    std::optional<Paint> fill;
    if (_fill)
        fill = _fill->paint(shape);
    std::optional<LineStyle> line;
    if (_stroke)
        line = _stroke->line(shape);
    std::shared_ptr<const Drawing> drawing = shared->latest.lock();
    // The geometry holds its drawing weakly: once no one shows it, it must be made anew.
    if (!drawing || !shows(*drawing, fill, line))
        shared->latest = drawing = draw(shared->outline, fill, line);
    graphics().setDrawing(drawing);
}

static std::shared_ptr<ShapeGeometry> geometryOf(const QPainterPath& outline)
{
    return std::make_shared<ShapeGeometry>(ShapeGeometry { outline });
}

// --- Path

Path::Path() = default;
Path::~Path() = default;

void Path::joinArtwork(ArtworkProgress& progress, const FXGDisplayElement*)
{
    if (progress.addPath())
        _progress = &progress;
}

std::shared_ptr<ShapeGeometry> Path::geometry() const
{
    static QCache<QString, std::shared_ptr<ShapeGeometry>> known(4 * 1024 * 1024); // by characters
    if (const auto* shared = known.object(data))
        return *shared;
    const auto made = geometryOf(parsePathData(data));
    // Costs the characters plus 64, so that short paths count too: 1000 characters cost 1064, and
    // 3942 such paths fit. Dropping an entry only gives up the cache's own share; users of the
    // geometry keep theirs.
    known.insert(data, new std::shared_ptr(made), int(data.size()) + 64);
    return made;
}

QRectF Path::box() const
{
    return { x(), y(), width(), height() };
}

void Path::updateDisplayList()
{
    FXGShapeElement::updateDisplayList();
    if (!fill())
        return;
    dispatch(EVENT_PATH_DRAWN, Bubbles::Yes, Cancelable::Yes);
    // Emptied before the call: later redraws send the event again but don't count again.
    if (const Ref<ArtworkProgress> progress = std::exchange(_progress, nullptr))
        progress->pathDrawn();
}

const PropertyTable& Path::properties() const
{
    static const PropertyTable table(FXGShapeElement::properties(),
        {
            field<&Path::data>(u"data"_s),
        });
    return table;
}

// --- Rect and ellipse

std::shared_ptr<ShapeGeometry> Rect::geometry() const
{
    const QRectF area = box();
    QPainterPath path;
    // Cut to the side, then halved: radiusX 10 on a width of 100 gives 5, but 80 on a width of 40
    // gives 20, half the side.
    path.addRoundedRect(area, std::min(valueOr(radiusX, 0), area.width()) / 2, std::min(valueOr(radiusY, 0), area.height()) / 2);
    return geometryOf(path);
}

const PropertyTable& Rect::properties() const
{
    static const PropertyTable table(FXGShapeElement::properties(),
        {
            field<&Rect::radiusX>(u"radiusX"_s),
            field<&Rect::radiusY>(u"radiusY"_s),
        });
    return table;
}

std::shared_ptr<ShapeGeometry> Ellipse::geometry() const
{
    QPainterPath path;
    path.addEllipse(box());
    return geometryOf(path);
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

std::shared_ptr<ShapeGeometry> Line::geometry() const
{
    QPainterPath path;
    // Starts at 0, 0, since the element itself sits at the first point: from 10, 20 to 40, 60 it
    // runs to 30, 40.
    path.lineTo(_to - _from);
    return geometryOf(path);
}

const PropertyTable& Line::properties() const
{
    static const PropertyTable table(FXGShapeElement::properties(),
        {
            accessor<&Line::xFrom, &Line::setXFrom>(u"xFrom"_s),
            accessor<&Line::yFrom, &Line::setYFrom>(u"yFrom"_s),
            accessor<&Line::xTo, &Line::setXTo>(u"xTo"_s),
            accessor<&Line::yTo, &Line::setYTo>(u"yTo"_s),
        });
    return table;
}

} // namespace rillex::fxg

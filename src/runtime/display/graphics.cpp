/*
 * Collects drawing commands into figures and hands them out as shared, constant drawings. The
 * commands reach a Recorder through change(), which also drops the cached drawing; drawing()
 * builds that cache again from a copy once somebody asks. Rectangles, ellipses and frames are
 * turned into paths and end in addPath(), so they share the open fill and the line style with free
 * contours. A drawing set from outside takes the Recorder's place, and later commands continue
 * from its figures.
 */
#include "runtime/display/graphics.h"

#include "runtime/display/display_object.h"

namespace rillex {

// What is being drawn. Lines of a fill are kept back until its end, since they lie above it.
struct Graphics::Recorder {
    QList<Figure> figures;
    std::optional<Paint> fill;
    QPainterPath filled;
    std::optional<LineStyle> line;
    QPainterPath stroked;
    QList<Figure> lines; // of the open fill
    QPointF pen;
    bool contourStarted = false; // a line continues the paths instead of beginning new ones

    void startContour()
    {
        // Both paths need an explicit start at the pen, since an empty QPainterPath begins its
        // first segment at (0, 0).
        if (std::exchange(contourStarted, true))
            return;
        filled.moveTo(pen);
        stroked.moveTo(pen);
    }

    void endLine()
    {
        // A path of one element is a bare starting point and makes no stroke.
        if (line && stroked.elementCount() > 1)
            lines.append(Figure::stroke(stroked, *line));
        stroked.clear();
        // The emptied path needs a new start. The next segment therefore begins a new contour in
        // the filled path as well.
        contourStarted = false;
    }

    void endFill()
    {
        // The last stroke must be among the lines before they are appended, or it would miss its
        // place right above this fill. Without a fill, only the lines are kept and the filled path
        // is thrown away, so the next fill begins empty.
        endLine();
        if (fill && filled.elementCount() > 1)
            figures.append(Figure::fill(filled, *fill));
        figures.append(lines);
        lines.clear();
        filled.clear();
        fill.reset();
    }
};

Graphics::Graphics(DisplayObject* owner) : _owner(owner) {}

// Defined here because unique_ptr needs the complete Recorder to delete it.
Graphics::~Graphics() = default;

// Whoever has seen the drawing as it was must hear of the change before it happens.
Graphics::Recorder& Graphics::change()
{
    if (!_recorder) {
        _recorder = std::make_unique<Recorder>();
        if (_drawing)
            _recorder->figures = _drawing->figures;
    }
    // While _drawing is null nobody has asked since the last change, so a run of commands tells
    // the owner once at most.
    if (_drawing) {
        _owner->contentWillChange();
        _drawing.reset();
    }
    return *_recorder;
}

std::shared_ptr<const Drawing> Graphics::drawing() const
{
    // Stands for every surface without content, so callers never get null, even after
    // setDrawing(nullptr).
    static const auto nothing = std::make_shared<const Drawing>();
    if (_drawing)
        return _drawing;
    if (!_recorder)
        return _drawing = nothing;

    Recorder now = *_recorder; // a fill that is still open shows as far as it got
    now.endFill();
    return _drawing = std::make_shared<const Drawing>(Drawing::of(now.figures));
}

void Graphics::setDrawing(const std::shared_ptr<const Drawing>& drawing)
{
    if (drawing == _drawing)
        return;
    if (_drawing)
        _owner->contentWillChange();
    // The pen, the line style and an open fill go with the recorder; change() makes a new one from
    // the figures alone.
    _recorder.reset();
    _drawing = drawing;
}

void Graphics::clear()
{
    if (!_recorder && (!_drawing || _drawing->figures.isEmpty()))
        return;
    // Tells the owner where needed and drops the cache. With the recorder gone too, drawing()
    // gives the empty one.
    change();
    _recorder.reset();
}

void Graphics::redraw(const std::function<void(Graphics&)>& draw)
{
    Graphics anew(nullptr); // nobody sees it before it is done
    draw(anew);
    const auto now = anew.drawing();
    // Compares by content, not by pointer. If both are equal, the old recorder stays with its pen
    // and line style. Otherwise the call of drawing() has filled the cache, so setDrawing() tells
    // the owner.
    if (*now != *drawing())
        setDrawing(now);
}

// --- Paints

void Graphics::beginFill(const Paint& paint)
{
    Recorder& recorder = change();
    recorder.endFill();
    recorder.fill = paint;
}

void Graphics::endFill()
{
    change().endFill();
}

void Graphics::setLine(double width, quint32 color, double alpha)
{
    setLine({ .width = width, .paint = SolidPaint { color, alpha } });
}

void Graphics::setLine(const LineStyle& style)
{
    Recorder& recorder = change();
    // Must come before the new style is set: what has been drawn so far is stroked with the old
    // one.
    recorder.endLine();
    recorder.line = style;
}

void Graphics::setNoLine()
{
    Recorder& recorder = change();
    recorder.endLine();
    recorder.line.reset();
}

// --- Paths

void Graphics::moveTo(double x, double y)
{
    Recorder& recorder = change();
    recorder.pen = { x, y };
    recorder.contourStarted = false;
}

void Graphics::lineTo(double x, double y)
{
    Recorder& recorder = change();
    recorder.startContour();
    recorder.filled.lineTo(x, y);
    recorder.stroked.lineTo(x, y);
    recorder.pen = { x, y };
}

void Graphics::curveTo(double controlX, double controlY, double x, double y)
{
    Recorder& recorder = change();
    recorder.startContour();
    recorder.filled.quadTo(controlX, controlY, x, y);
    recorder.stroked.quadTo(controlX, controlY, x, y);
    recorder.pen = { x, y };
}

void Graphics::cubicCurveTo(double control1X, double control1Y, double control2X, double control2Y, double x, double y)
{
    Recorder& recorder = change();
    recorder.startContour();
    recorder.filled.cubicTo(control1X, control1Y, control2X, control2Y, x, y);
    recorder.stroked.cubicTo(control1X, control1Y, control2X, control2Y, x, y);
    recorder.pen = { x, y };
}

void Graphics::addPath(const QPainterPath& path)
{
    if (path.isEmpty())
        return;
    Recorder& recorder = change();
    recorder.filled.addPath(path);
    recorder.stroked.addPath(path);
    // A following lineTo() goes on from the path's end, but as a contour of its own.
    recorder.pen = path.currentPosition();
    recorder.contourStarted = false;
}

// --- Shapes

void Graphics::drawRect(double x, double y, double width, double height)
{
    QPainterPath path;
    path.addRect(x, y, width, height);
    addPath(path);
}

void Graphics::drawRoundRect(double x, double y, double width, double height, double radius)
{
    drawRoundRect(x, y, width, height, CornerRadii::all(radius));
}

void Graphics::drawRoundRect(double x, double y, double width, double height, const CornerRadii& radii)
{
    // No corner may take more than half of the shorter side: at 100 by 40, a radius of 30 becomes
    // 20 and the short sides become half circles. Negative radii become 0, which drawFrame()
    // relies on.
    const double largest = std::min(std::abs(width), std::abs(height)) / 2;
    const auto fit = [largest](double radius) { return std::clamp(radius, 0.0, largest); };
    const double topLeft = fit(radii.topLeft);
    const double topRight = fit(radii.topRight);
    const double bottomLeft = fit(radii.bottomLeft);
    const double bottomRight = fit(radii.bottomRight);
    const double right = x + width;
    const double bottom = y + height;

    // Runs clockwise from the top edge. Qt counts angles counterclockwise from three o'clock,
    // hence the sweeps of -90; each line ends exactly where the next arc begins.
    QPainterPath path(QPointF(x + topLeft, y));
    path.lineTo(right - topRight, y);
    if (topRight > 0)
        path.arcTo(right - 2 * topRight, y, 2 * topRight, 2 * topRight, 90, -90);
    path.lineTo(right, bottom - bottomRight);
    if (bottomRight > 0)
        path.arcTo(right - 2 * bottomRight, bottom - 2 * bottomRight, 2 * bottomRight, 2 * bottomRight, 0, -90);
    path.lineTo(x + bottomLeft, bottom);
    if (bottomLeft > 0)
        path.arcTo(x, bottom - 2 * bottomLeft, 2 * bottomLeft, 2 * bottomLeft, 270, -90);
    path.lineTo(x, y + topLeft);
    if (topLeft > 0)
        path.arcTo(x, y, 2 * topLeft, 2 * topLeft, 180, -90);
    path.closeSubpath();
    addPath(path);
}

void Graphics::drawRoundRectByDiameters(double x, double y, double width, double height, double ellipseWidth, double ellipseHeight)
{
    QPainterPath path;
    path.addRoundedRect(x, y, width, height, std::min(ellipseWidth, width) / 2, std::min(ellipseHeight, height) / 2);
    addPath(path);
}

// The two contours count even-odd.
void Graphics::drawFrame(double x, double y, double width, double height, double thickness, const CornerRadii& radii)
{
    if (!(thickness > 0))
        return;
    drawRoundRect(x, y, width, height, radii);
    const double innerWidth = width - 2 * thickness;
    const double innerHeight = height - 2 * thickness;
    // Without room inside, the outer contour alone remains and fills the whole shape: 100 by 60
    // with a thickness of 30 leaves an inner height of 0.
    if (innerWidth > 0 && innerHeight > 0) {
        // Radii less the thickness keep both edges parallel around the corners: 12 outside and a
        // thickness of 4 give 8 inside.
        drawRoundRect(x + thickness, y + thickness, innerWidth, innerHeight,
            { radii.topLeft - thickness, radii.topRight - thickness, radii.bottomLeft - thickness, radii.bottomRight - thickness });
    }
}

void Graphics::drawCircle(double x, double y, double radius)
{
    drawEllipse(x - radius, y - radius, 2 * radius, 2 * radius);
}

void Graphics::drawEllipse(double x, double y, double width, double height)
{
    QPainterPath path;
    path.addEllipse(x, y, width, height);
    addPath(path);
}

} // namespace rillex

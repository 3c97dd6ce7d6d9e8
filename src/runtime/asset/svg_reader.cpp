/*
 * Walks an SVG tree and turns it into nested parts with filled figures. A Context goes down by
 * value, so a child's style and matrix don't leak to its siblings; a Canvas goes by reference and
 * gathers figures and finished parts in drawing order. Most shapes are mapped by the matrix at
 * once, but a named, faded or clipped element gets a canvas of its own and is placed by its part's
 * matrix. The limits on elements, points and parts run down over the whole picture and aren't
 * refilled, so a Reader serves for one read().
 */
#include "runtime/asset/svg_reader.h"

#include "runtime/paint/dashes.h"
#include "runtime/paint/path_data.h"
#include "runtime/paint/widen.h"

namespace rillex::svg {

static constexpr int deepest = 64;
// This also ends a chain of gradients that refer to each other in a circle.
static constexpr int longestHrefChain = 8;
static const QString tooMuch = u"what lies too deep or is too much"_s;

static const QStringList inherited { u"color"_s, u"fill"_s, u"fill-opacity"_s, u"fill-rule"_s, u"clip-rule"_s, u"stroke"_s, u"stroke-opacity"_s,
    u"stroke-width"_s, u"stroke-linecap"_s, u"stroke-linejoin"_s, u"stroke-miterlimit"_s, u"stroke-dasharray"_s, u"stroke-dashoffset"_s,
    u"visibility"_s };
static const QStringList unsupported { u"mask"_s, u"filter"_s, u"marker"_s, u"marker-start"_s, u"marker-mid"_s, u"marker-end"_s, u"paint-order"_s,
    u"vector-effect"_s, u"mix-blend-mode"_s, u"transform-origin"_s };
// With these values an unsupported property changes nothing, so it isn't reported.
static const QStringList withoutEffect { u"none"_s, u"normal"_s };
static const QStringList groups { u"svg"_s, u"g"_s, u"a"_s };
static const QStringList shapes { u"path"_s, u"rect"_s, u"circle"_s, u"ellipse"_s, u"line"_s, u"polyline"_s, u"polygon"_s };
// They show nothing where they stand.
static const QStringList definitions { u"defs"_s, u"style"_s, u"title"_s, u"desc"_s, u"metadata"_s, u"symbol"_s, u"clipPath"_s, u"linearGradient"_s,
    u"radialGradient"_s, u"mask"_s, u"filter"_s, u"pattern"_s, u"marker"_s };

Reader::Reader(const Xml& svg, QSizeF size) : _svg(svg), _size(size)
{
    // Per cents refer to the viewBox where it has its four numbers, else to the size of the
    // picture.
    const QList<double> box = numbers(svg.attribute(u"viewBox"_s));
    _view = box.size() == 4 ? QSizeF(box[2], box[3]) : size;
    // Ids and style rules are gathered before anything is drawn, so an element may refer to one
    // that comes later, and a style element at the end still counts for all.
    for (const Xml& element : svg.descendants()) {
        // Where an id occurs twice, the first one keeps it.
        if (const QString id = element.attribute(u"id"_s); !id.isEmpty() && !_byId.contains(id))
            _byId.insert(id, element);
        if (element.localName() == u"style"_s && !_sheet.add(element.text()).isEmpty())
            _ignored += u"compound selectors"_s;
    }
}

SvgPart Reader::read()
{
    Canvas canvas;
    if (_svg)
        readElement(_svg, {}, canvas);
    // Figures after the last part are still loose here and would be lost without this.
    canvas.closeDrawing();
    canvas.part.name = _svg.attribute(u"id"_s);
    // The viewBox goes into the root part's matrix and not into the context, so figures and part
    // matrices stay in viewBox units. readContent() leaves the root out for the same reason, or it
    // would be scaled twice.
    canvas.part.matrix = viewBoxMatrix(_svg, _size);
    return canvas.part;
}

QStringList Reader::ignored() const
{
    QStringList names = _ignored.values();
    // A set has no order of its own; sorting gives the same log line each time.
    names.sort();
    return names;
}

// --- The tree

void Reader::Canvas::add(SvgPart inner)
{
    // What was drawn so far lies behind the new part, so it must be closed before the part is
    // added.
    closeDrawing();
    part.parts.push_back(std::move(inner));
}

// What is drawn between two parts becomes a part without a name, so that everything keeps its order.
void Reader::Canvas::closeDrawing()
{
    if (figures.isEmpty())
        return;
    // The exchange leaves the list empty, so that the next figures start a new drawing and a
    // second call does nothing.
    const auto drawing = std::make_shared<const Drawing>(Drawing::of(std::exchange(figures, {})));
    // A shape, a named group and another shape give a part with the first shape as its drawing and
    // two inner parts: the group and a nameless one for the last shape.
    if (part.parts.empty())
        part.drawing = drawing;
    else
        part.parts.push_back({ .drawing = drawing });
}

static bool isNamedGroup(const Xml& element)
{
    return element.localName() == u"g"_s && element.hasAttribute(u"id"_s);
}

static double opacityOf(const Properties& properties, const QString& name)
{
    return std::clamp(length(properties.value(name), 1), 0.0, 1.0);
}

// Estimates the work before any parsing: path data of 5000 characters counts as 500 points, and
// each child as one. Without it, long attributes that draw nothing would cost nothing.
static qint64 pointsToRead(const Xml& element)
{
    constexpr int charactersOfAPoint = 10;
    qint64 characters = 0;
    for (const XmlAttribute& attribute : element.attributes())
        characters += attribute.value.size();
    return element.childCount() + characters / charactersOfAPoint;
}

// A few "use" elements make any number of what they show.
void Reader::readElement(const Xml& element, Context context, Canvas& canvas)
{
    _pointsLeft -= pointsToRead(element);
    // The limits are charged at each visit, so what is shown by ten "use" elements counts ten
    // times. Once the points or elements are used up, all later elements are skipped, and the
    // picture keeps what it has.
    if (++context.depth > deepest || --_elementsLeft < 0 || _pointsLeft < 0) {
        _ignored += tooMuch;
        return;
    }
    const Properties own = _sheet.propertiesOf(element);
    // This drops the element with everything in it. Visibility is tested at each shape instead,
    // because a child may turn it on again.
    if (own.value(u"display"_s) == u"none"_s)
        return;
    // Only the listed properties go on to the children. Others, such as opacity and clip-path, are
    // taken from "own" and count for this element alone. With "inherit" the parent's value simply
    // stays in the context.
    for (auto property = own.cbegin(); property != own.cend(); ++property) {
        if (inherited.contains(property.key()) && property.value() != u"inherit"_s)
            context.style.insert(property.key(), property.value());
        else if (unsupported.contains(property.key()) && !withoutEffect.contains(property.value()))
            _ignored += property.key();
    }
    const QString placing = element.attribute(u"transform"_s).trimmed();
    // The properties start out from the attributes, so a difference means that a style has set a
    // transform. Only the attribute is applied.
    if (own.value(u"transform"_s) != placing)
        _ignored += u"transforms in styles"_s;
    // In Qt the left factor works first: the element's own transform, then those of its ancestors.
    context.matrix = transform(placing) * context.matrix;

    const bool isClipped = !reference(own.value(u"clip-path"_s)).isEmpty();
    const bool isFaded = opacityOf(own, u"opacity"_s) < 1;
    // A clip is one flat outline and has no parts. When no parts are left, the element is drawn
    // straight into its parent's canvas, and a group can't be found by its name then.
    if (!context.isClip && _partsLeft > 0 && (isNamedGroup(element) || isClipped || isFaded))
        return readApart(element, own, context, canvas);
    // Opacity has no meaning for a clip's geometry, so there only a nested clip is worth a note.
    if (context.isClip ? isClipped : isClipped || isFaded)
        _ignored += context.isClip ? u"clips of clips"_s : tooMuch;
    readContent(element, context, canvas);
}

// Moves a figure out of a part that isn't needed: the part's matrix goes into the outline and the
// gradient, its opacity into the colours. A stop with alpha 0.8 under an opacity of 0.5 gets 0.4.
static Figure faded(const Figure& figure, const QTransform& matrix, double opacity)
{
    Paint paint = figure.paint;
    if (auto* solid = std::get_if<SolidPaint>(&paint))
        solid->alpha *= opacity;
    if (auto* gradient = std::get_if<GradientPaint>(&paint)) {
        gradient->matrix *= matrix;
        for (GradientStop& stop : gradient->stops)
            stop.alpha *= opacity;
    }
    return Figure::fill(matrix.map(figure.path), paint);
}

void Reader::readApart(const Xml& element, const Properties& own, const Context& context, Canvas& canvas)
{
    Canvas inner { .part = { .matrix = context.matrix, .opacity = opacityOf(own, u"opacity"_s) } };
    // The new context has no matrix, so the content is read in the part's own units; the matrix is
    // already in the part and would count twice.
    readContent(element, { .style = context.style, .depth = context.depth }, inner);
    // The outer box must grow as well, since a clip around the parent may be measured by it.
    canvas.box |= context.matrix.mapRect(inner.box);
    // The clip is read after the content, because its units may be relative to the box of what was
    // drawn.
    if (const Xml clipPath = _byId.value(reference(own.value(u"clip-path"_s))))
        inner.part.clip = readClip(clipPath, inner.box, context.depth);

    // One figure can't show through itself, so it needs no layer. A shape with both a fill and a
    // line makes two figures and isn't single.
    const bool isSingle = inner.figures.size() <= 1 && inner.part.parts.empty();
    // Without a clip or a name to keep, the lone figure goes into the parent's drawing and no part
    // is spent. An empty element leaves nothing at all.
    if (isSingle && !inner.part.clip && !isNamedGroup(element)) {
        for (const Figure& figure : std::as_const(inner.figures))
            canvas.figures += faded(figure, context.matrix, inner.part.opacity);
        return;
    }
    --_partsLeft;
    inner.part.name = isNamedGroup(element) ? element.attribute(u"id"_s) : QString();
    inner.part.fadesAsOne = inner.part.opacity < 1 && !isSingle;
    inner.closeDrawing();
    canvas.add(std::move(inner.part));
}

void Reader::readContent(const Xml& element, Context context, Canvas& canvas)
{
    const QString kind = element.localName();
    if (shapes.contains(kind))
        return addFigures(outline(element), context, canvas);
    if (kind == u"use"_s)
        return readUse(element, context, canvas);
    // An inner svg is a viewport: its viewBox is fitted first, then moved by x and y, then placed
    // as its parent is. A missing side takes that of the whole view.
    if (kind == u"svg"_s && element != _svg) {
        const QSizeF size(length(element.attribute(u"width"_s), _view.width(), _view.width()),
            length(element.attribute(u"height"_s), _view.height(), _view.height()));
        context.matrix
            = viewBoxMatrix(element, size) * context.matrix.translate(length(element.attribute(u"x"_s)), length(element.attribute(u"y"_s)));
    }
    // A symbol is let through because readUse() comes here with it; among children it is skipped
    // by the list of definitions.
    if (!groups.contains(kind) && kind != u"symbol"_s) {
        _ignored += kind;
        return;
    }
    for (const Xml& child : element.elements()) {
        // Elements with a foreign prefix are an editor's private data, and are passed over without
        // a note.
        const bool isEditorsOwn = child.name().contains(u':') && !child.name().startsWith(u"svg:"_s);
        if (!isEditorsOwn && !definitions.contains(child.localName()))
            readElement(child, context, canvas);
    }
}

void Reader::readUse(const Xml& use, Context context, Canvas& canvas)
{
    const Xml used = target(use);
    // An element that shows its own ancestor would go round at once. Longer circles, where two
    // groups use each other, end at the limit of depth.
    if (!used || use.isWithin(used))
        return;
    // The matrix already holds the transform of the "use", so this shift works before it and after
    // the transform of what is shown.
    context.matrix.translate(length(use.attribute(u"x"_s), 0, _view.width()), length(use.attribute(u"y"_s), 0, _view.height()));
    if (used.localName() == u"symbol"_s) {
        const QSizeF size(length(use.attribute(u"width"_s), _view.width()), length(use.attribute(u"height"_s), _view.height()));
        context.matrix = viewBoxMatrix(used, size) * context.matrix;
    }
    // The target goes through readElement() so that its own style, transform and name count, and
    // so that each showing is charged to the limits.
    readElement(used, context, canvas);
}

// Maps the unit square onto the box: with a box at 10, 20 of 100 by 50, the point 0.5, 0.5 lands
// at 60, 45.
static QTransform unitsOf(const QRectF& box)
{
    return { box.width(), 0, 0, box.height(), box.x(), box.y() };
}

std::shared_ptr<const Drawing> Reader::readClip(const Xml& clipPath, const QRectF& box, int depth)
{
    const bool isRelative = clipPath.attribute(u"clipPathUnits"_s) == u"objectBoundingBox"_s;
    // The children start with no style but the clip rule, and not with that of the clipped
    // element. The depth goes on from there, so that clips don't start the count afresh.
    const Context context { .style = { { u"clip-rule"_s, clipPath.attribute(u"clip-rule"_s) } },
        .matrix = (isRelative ? unitsOf(box) : QTransform()) * transform(clipPath.attribute(u"transform"_s)),
        .depth = depth,
        .isClip = true };
    if (clipPath.hasAttribute(u"clip-path"_s))
        _ignored += u"clips of clips"_s;
    Canvas canvas;
    for (const Xml& child : clipPath.elements())
        readElement(child, context, canvas);
    // This is never null, so a clipPath without any shape still gives the part a mask.
    return std::make_shared<const Drawing>(Drawing::of(canvas.figures));
}

Xml Reader::target(const Xml& element) const
{
    return _byId.value(reference(element.attribute(u"href"_s)));
}

// --- Figures

QPainterPath Reader::outline(const Xml& element) const
{
    const QString kind = element.localName();
    // Per cents across are of the view's width, those down of its height.
    const auto across = [&](const QString& name, double missing = 0) { return length(element.attribute(name), missing, _view.width()); };
    const auto down = [&](const QString& name, double missing = 0) { return length(element.attribute(name), missing, _view.height()); };
    if (kind == u"path"_s)
        return parsePathData(element.attribute(u"d"_s));
    if (kind == u"line"_s)
        return parsePathData(u"M%1 %2L%3 %4"_s.arg(toText(across(u"x1"_s)), toText(down(u"y1"_s)), toText(across(u"x2"_s)), toText(down(u"y2"_s))));
    // In path data, further pairs after an M are lines, so the list of points can be used as it
    // stands. "Z" closes the polygon.
    if (kind.startsWith(u"poly"_s))
        return parsePathData(u'M' + element.attribute(u"points"_s) + (kind == u"polygon"_s ? u"Z"_s : u""_s));

    QPainterPath path;
    // A missing radius takes the other one: ry="5" alone gives 5 for both. A circle gets its
    // second radius from "r" in the same way.
    const double radiusX = across(kind == u"circle"_s ? u"r"_s : u"rx"_s, down(u"ry"_s));
    const double radiusY = down(u"ry"_s, radiusX);
    if (kind == u"rect"_s) {
        // A side of zero or less draws nothing, as does a radius of zero or less for an ellipse
        // below.
        if (const QRectF box(across(u"x"_s), down(u"y"_s), across(u"width"_s), down(u"height"_s)); !box.isEmpty())
            path.addRoundedRect(box, radiusX, radiusY);
    } else if (radiusX > 0 && radiusY > 0) {
        path.addEllipse(QPointF(across(u"cx"_s), down(u"cy"_s)), radiusX, radiusY);
    }
    return path;
}

// A line is kept as the area that it covers: so it is as thin as the picture is small, and skews with it.
static QPainterPath strokeArea(const QPainterPath& path, const Properties& style)
{
    const double width = length(style.value(u"stroke-width"_s), 1);
    if (width <= 0)
        return {};
    const QString caps = style.value(u"stroke-linecap"_s);
    const QString joints = style.value(u"stroke-linejoin"_s);
    LineStyle line;
    line.caps = caps == u"round"_s ? LineStyle::Caps::Round : caps == u"square"_s ? LineStyle::Caps::Square : LineStyle::Caps::None;
    line.joints = joints == u"round"_s ? LineStyle::Joints::Round : joints == u"bevel"_s ? LineStyle::Joints::Bevel : LineStyle::Joints::Miter;
    line.miterLimit = length(style.value(u"stroke-miterlimit"_s), 4);
    const QRectF box = path.boundingRect();
    // Measured by the largest extent, so 800 units give a tolerance of 0.2. The width takes part
    // so that it stays above zero for an outline that is a mere point.
    const double tolerance = std::max({ box.width(), box.height(), width }) / 4000; // smooth also where it fills a screen
    const QList<double> dashes = numbers(style.value(u"stroke-dasharray"_s));
    // Dashes run along the line, so it must be cut before it is widened into an area.
    return widened(dashed(path, dashes, length(style.value(u"stroke-dashoffset"_s)), tolerance), width, line, tolerance);
}

static bool isReasonable(const QRectF& box)
{
    constexpr double farthest = 1e7;
    // The comparison is also false for a sum that isn't a number, so such boxes are dropped as
    // well.
    return std::abs(box.left()) + std::abs(box.right()) + std::abs(box.top()) + std::abs(box.bottom()) < farthest;
}

void Reader::addFigures(QPainterPath path, const Context& context, Canvas& canvas)
{
    // The box in the shape's own units serves relative gradients, the placed one the canvas. Both
    // are tested, since a matrix can throw a small shape far out.
    const QRectF box = path.boundingRect();
    const QRectF placed = context.matrix.mapRect(box);
    if (path.isEmpty() || !isReasonable(box) || !isReasonable(placed) || context.style.value(u"visibility"_s) == u"hidden"_s)
        return;
    canvas.box |= placed;
    const auto add = [&](const QPainterPath& area, const Paint& paint) {
        const auto* gradient = std::get_if<GradientPaint>(&paint);
        // Charged after the fact: the figure that goes over the limit is still kept, and the next
        // element is refused.
        _pointsLeft -= area.elementCount() + (gradient ? gradient->stops.size() : 0);
        canvas.figures += Figure::fill(area, paint);
    };
    const bool isEvenOdd = context.style.value(context.isClip ? u"clip-rule"_s : u"fill-rule"_s) == u"evenodd"_s;
    path.setFillRule(isEvenOdd ? Qt::OddEvenFill : Qt::WindingFill);
    // In a clip only the area counts, so a shape with a fill of "none" still clips, and its line
    // adds nothing.
    if (context.isClip)
        return add(context.matrix.map(path), SolidPaint {});

    // The fill comes before the line, which lies over it. A level or upright line has a box
    // without area: it gets no fill, but may have a stroke.
    if (const auto fill = paint(u"fill"_s, context, box); fill && !box.isEmpty())
        add(context.matrix.map(path), *fill);
    if (const auto stroke = paint(u"stroke"_s, context, box)) {
        // Tested again, because a wide line or a pointed joint can reach well beyond the outline.
        if (const QPainterPath area = context.matrix.map(strokeArea(path, context.style)); !area.isEmpty() && isReasonable(area.boundingRect()))
            add(area, *stroke);
    }
}

// --- Paints

static SolidPaint solid(const QString& text, const Properties& style, double opacity)
{
    const QColor shade = color(text == u"currentColor"_s ? style.value(u"color"_s) : text);
    // The alpha is kept apart from the colour, so its bits are cut off and it is multiplied in:
    // "#ff000080" at an opacity of 0.5 gives about 0.25. What can't be read becomes black.
    return shade.isValid() ? SolidPaint { shade.rgb() & 0xffffff, opacity * shade.alphaF() } : SolidPaint { 0, opacity };
}

std::optional<Paint> Reader::paint(const QString& role, const Context& context, const QRectF& box)
{
    // A shape without any style is filled black and has no line.
    const QString text = context.style.value(role, role == u"fill"_s ? u"black"_s : u"none"_s);
    const double opacity = opacityOf(context.style, role + u"-opacity"_s);
    if (text == u"none"_s)
        return std::nullopt;
    if (!text.startsWith(u"url("_s)) {
        // An unknown colour is noted, but still painted, as black.
        if (text != u"currentColor"_s && !color(text).isValid())
            _ignored += text;
        return solid(text, context.style, opacity);
    }
    const Xml server = _byId.value(reference(text));
    if (server.localName().endsWith(u"Gradient"_s))
        return gradient(server, context, box, opacity);
    _ignored += text;
    return std::nullopt;
}

GradientPaint Reader::gradient(const Xml& element, const Context& context, const QRectF& box, double opacity) const
{
    // Editors keep what several gradients share in one that the others refer to.
    XmlList chain { element };
    while (chain.size() < longestHrefChain && target(chain.last()))
        chain += target(chain.last());
    // The nearest link that has the attribute decides, beginning with the gradient itself.
    const auto attribute = [&chain](const QString& name) {
        const auto owner = std::ranges::find_if(chain, [&name](const Xml& link) { return link.hasAttribute(name); });
        return owner == chain.end() ? QString() : owner->attribute(name);
    };

    GradientPaint result;
    constexpr qsizetype mostStops = 256;
    // Stops aren't mixed: the first link that has any gives them all.
    for (auto link = chain.cbegin(); link != chain.cend() && result.stops.isEmpty(); ++link) {
        double ratio = 0;
        for (const Xml& stop : link->elements(u"stop"_s).mid(0, mostStops)) {
            const Properties own = _sheet.propertiesOf(stop);
            const SolidPaint shade = solid(own.value(u"stop-color"_s), context.style, opacity * opacityOf(own, u"stop-opacity"_s));
            // Offsets may not go back: 0.5 followed by 0.2 counts as 0.5 twice.
            ratio = std::clamp(length(own.value(u"offset"_s)), ratio, 1.0);
            result.stops.append({ shade.color, shade.alpha, ratio });
        }
    }
    const QString spread = attribute(u"spreadMethod"_s);
    using Spread = GradientPaint::Spread;
    result.spread = spread == u"reflect"_s ? Spread::Reflect : spread == u"repeat"_s ? Spread::Repeat : Spread::Pad;

    const bool inUserSpace = attribute(u"gradientUnits"_s) == u"userSpaceOnUse"_s;
    // Relative coordinates lie in a unit square, which is stretched over the shape's box at the
    // end.
    const QSizeF whole = inUserSpace ? _view : QSizeF(1, 1);
    const auto point = [&](const QString& x, const QString& y, QPointF missing) {
        return QPointF(length(attribute(x), missing.x(), whole.width()), length(attribute(y), missing.y(), whole.height()));
    };
    QPointF middle;
    QPointF way; // from the left edge of the gradient's square to its right one
    if (element.localName() == u"radialGradient"_s) {
        result.kind = GradientPaint::Kind::Radial;
        middle = point(u"cx"_s, u"cy"_s, { whole.width() / 2, whole.height() / 2 });
        const double radius = length(attribute(u"r"_s), whole.width() / 2, whole.width());
        const QPointF focus = point(u"fx"_s, u"fy"_s, middle) - middle;
        const double distance = std::hypot(focus.x(), focus.y());
        // The square is turned so that the focus lies on its own axis, and one number can tell its
        // place. With a radius of 50 and a focus 30 to the right, the way is 100 long and the
        // focal point is 0.6.
        way = 2 * radius * (distance > 0 ? focus / distance : QPointF(1, 0));
        result.focalPoint = radius > 0 ? std::min(distance / radius, 1.0) : 0;
    } else {
        const QPointF from = point(u"x1"_s, u"y1"_s, {});
        way = point(u"x2"_s, u"y2"_s, { whole.width(), 0 }) - from;
        middle = from + way / 2;
    }
    way /= GradientPaint::square;
    // The first matrix turns and scales the square evenly and sets its centre on "middle". Then
    // follow the gradient's transform, the shape's box and the shape's placing, in this order, so
    // that the gradient skews as the shape does.
    result.matrix = QTransform(way.x(), way.y(), -way.y(), way.x(), middle.x(), middle.y()) * transform(attribute(u"gradientTransform"_s))
        * (inUserSpace ? QTransform() : unitsOf(box)) * context.matrix;
    return result;
}

} // namespace rillex::svg

#include "runtime/asset/svg.h"

#include "runtime/paint/path_data.h"

#include <QRegularExpression>
#include <QtMath>

namespace rillex {

struct SvgPart {
    QString name;
    QTransform matrix {};
    double opacity = 1;
    std::shared_ptr<const Drawing> drawing {}; // what lies behind the parts
    std::vector<std::shared_ptr<const SvgPart>> parts {};
};

namespace {

// What elements hand down to those inside them.
struct SvgStyle {
    QString fill = u"black"_s;
    QString stroke = u"none"_s;
    double fillOpacity = 1;
    double strokeOpacity = 1;
    double strokeWidth = 1;
    QString caps;
    QString joints;
};

QList<double> numbers(const QString& text)
{
    static const QRegularExpression separators(u"[\\s,]+"_s);
    QList<double> result;
    for (const QString& part : text.split(separators, Qt::SkipEmptyParts))
        result.append(toNumber(part));
    return result;
}

// Lengths may carry a unit; a per cent is a part of 1.
double length(const QString& text, double missing = 0)
{
    if (text.isEmpty())
        return missing;
    if (text.endsWith(u'%'))
        return toNumber(text.chopped(1)) / 100;
    QString digits = text;
    while (!digits.isEmpty() && digits.back().isLetter())
        digits.chop(1);
    const double number = toNumber(digits);
    return std::isnan(number) ? missing : number;
}

QString property(const Xml& element, const QString& name)
{
    const QString style = element.attribute(u"style"_s);
    for (const QString& entry : style.split(u';', Qt::SkipEmptyParts)) {
        const qsizetype colon = entry.indexOf(u':');
        if (colon > 0 && entry.left(colon).trimmed() == name)
            return entry.sliced(colon + 1).trimmed();
    }
    return element.attribute(name);
}

QColor color(const QString& text)
{
    if (text.startsWith(u"rgb("_s)) {
        const QList<double> channels = numbers(text.sliced(4).chopped(1));
        return channels.size() == 3 ? QColor(int(channels[0]), int(channels[1]), int(channels[2])) : QColor(Qt::black);
    }
    const QColor named(text);
    return named.isValid() ? named : QColor(Qt::black);
}

quint32 rgb(const QColor& color)
{
    return color.rgb() & 0xffffff;
}

QTransform transform(const QString& text)
{
    static const QRegularExpression step(u"(\\w+)\\s*\\(([^)]*)\\)"_s);
    QTransform result;
    for (auto steps = step.globalMatch(text); steps.hasNext();) {
        const QRegularExpressionMatch match = steps.next();
        const QString kind = match.captured(1);
        QList<double> values = numbers(match.captured(2));
        const qsizetype given = values.size();
        values.resize(6);
        QTransform next;
        if (kind == u"matrix"_s)
            next = QTransform(values[0], values[1], values[2], values[3], values[4], values[5]);
        else if (kind == u"translate"_s)
            next = QTransform::fromTranslate(values[0], values[1]);
        else if (kind == u"scale"_s)
            next = QTransform::fromScale(values[0], given > 1 ? values[1] : values[0]);
        else if (kind == u"rotate"_s)
            next = QTransform::fromTranslate(-values[1], -values[2]) * QTransform().rotate(values[0]) * QTransform::fromTranslate(values[1], values[2]);
        result = next * result;
    }
    return result;
}

// Reads one picture.
class SvgReader {
public:
    explicit SvgReader(const Xml& svg) : _svg(svg) {}

    std::shared_ptr<SvgPart> read(const Xml& element, const SvgStyle& outer, int depth = 0)
    {
        auto part = std::make_shared<SvgPart>();
        part->name = element.attribute(u"id"_s);
        QList<Figure> figures;
        readChildren(element, inherit(outer, element), {}, 1, figures, *part, depth);
        closeDrawing(figures, *part);
        return part;
    }

private:
    // What is drawn between two named groups becomes a part without a name, so that everything keeps its order.
    static void closeDrawing(QList<Figure>& figures, SvgPart& part)
    {
        if (figures.isEmpty())
            return;
        const auto drawing = std::make_shared<const Drawing>(Drawing::of(std::exchange(figures, {})));
        if (part.parts.empty())
            part.drawing = drawing;
        else
            part.parts.push_back(std::make_shared<const SvgPart>(SvgPart { .name = {}, .drawing = drawing }));
    }

    static SvgStyle inherit(SvgStyle style, const Xml& element)
    {
        const auto take = [&element](const QString& name, QString& target) {
            if (const QString value = property(element, name); !value.isEmpty() && value != u"inherit"_s)
                target = value;
        };
        take(u"fill"_s, style.fill);
        take(u"stroke"_s, style.stroke);
        take(u"stroke-linecap"_s, style.caps);
        take(u"stroke-linejoin"_s, style.joints);
        style.fillOpacity = length(property(element, u"fill-opacity"_s), style.fillOpacity);
        style.strokeOpacity = length(property(element, u"stroke-opacity"_s), style.strokeOpacity);
        style.strokeWidth = length(property(element, u"stroke-width"_s), style.strokeWidth);
        return style;
    }

    void readChildren(const Xml& element, const SvgStyle& style, const QTransform& matrix, double opacity, QList<Figure>& figures, SvgPart& part, int depth)
    {
        if (depth > 64)
            return;
        for (const Xml& child : element.elements()) {
            if (property(child, u"display"_s) == u"none"_s)
                continue;
            const QTransform inner = transform(child.attribute(u"transform"_s)) * matrix;
            const double innerOpacity = opacity * length(property(child, u"opacity"_s), 1);
            const SvgStyle own = inherit(style, child);
            if (child.localName() == u"g"_s && child.hasAttribute(u"id"_s)) {
                closeDrawing(figures, part);
                auto named = read(child, style, depth + 1);
                named->matrix = inner;
                named->opacity = innerOpacity;
                part.parts.push_back(named);
            } else if (child.localName() == u"g"_s) {
                readChildren(child, own, inner, innerOpacity, figures, part, depth + 1);
            } else {
                addFigures(child, own, inner, innerOpacity, figures);
            }
        }
    }

    static QPainterPath outline(const Xml& element)
    {
        const QString kind = element.localName();
        const auto value = [&element](const QString& name) { return length(element.attribute(name)); };
        QPainterPath path;
        if (kind == u"path"_s) {
            path = parsePathData(element.attribute(u"d"_s));
        } else if (kind == u"rect"_s) {
            const double radiusX = length(element.attribute(u"rx"_s), value(u"ry"_s));
            const double radiusY = length(element.attribute(u"ry"_s), radiusX);
            path.addRoundedRect(value(u"x"_s), value(u"y"_s), value(u"width"_s), value(u"height"_s), radiusX, radiusY);
        } else if (kind == u"circle"_s) {
            path.addEllipse(QPointF(value(u"cx"_s), value(u"cy"_s)), value(u"r"_s), value(u"r"_s));
        } else if (kind == u"ellipse"_s) {
            path.addEllipse(QPointF(value(u"cx"_s), value(u"cy"_s)), value(u"rx"_s), value(u"ry"_s));
        } else if (kind == u"line"_s) {
            path.moveTo(value(u"x1"_s), value(u"y1"_s));
            path.lineTo(value(u"x2"_s), value(u"y2"_s));
        } else if (kind == u"polygon"_s || kind == u"polyline"_s) {
            const QList<double> points = numbers(element.attribute(u"points"_s));
            for (qsizetype i = 0; i + 1 < points.size(); i += 2)
                i == 0 ? path.moveTo(points[0], points[1]) : path.lineTo(points[i], points[i + 1]);
            if (kind == u"polygon"_s)
                path.closeSubpath();
        }
        return path;
    }

    void addFigures(const Xml& element, const SvgStyle& style, const QTransform& matrix, double opacity, QList<Figure>& figures)
    {
        const QPainterPath path = outline(element);
        if (path.isEmpty())
            return;
        if (style.fill != u"none"_s)
            figures.append(Figure::fill(matrix.map(path), paint(style.fill, style.fillOpacity * opacity, path.boundingRect(), matrix)));
        if (style.stroke == u"none"_s || style.strokeWidth <= 0)
            return;
        LineStyle line;
        line.width = style.strokeWidth * std::sqrt(std::abs(matrix.determinant()));
        line.paint = paint(style.stroke, style.strokeOpacity * opacity, path.boundingRect(), matrix);
        line.caps = style.caps == u"round"_s ? LineStyle::Caps::Round : style.caps == u"square"_s ? LineStyle::Caps::Square : LineStyle::Caps::None;
        line.joints = style.joints == u"round"_s ? LineStyle::Joints::Round : style.joints == u"bevel"_s ? LineStyle::Joints::Bevel : LineStyle::Joints::Miter;
        line.miterLimit = 4;
        figures.append(Figure::stroke(matrix.map(path), line));
    }

    // Editors keep the colours of several gradients in one that the others refer to.
    QList<Xml> stopsOf(const Xml& gradient, int depth = 0) const
    {
        const QString other = gradient.attribute(u"href"_s);
        const QList<Xml> stops = gradient.elements(u"stop"_s);
        return stops.isEmpty() && other.startsWith(u'#') && depth < 8 ? stopsOf(_svg.descendantWith(u"id"_s, other.sliced(1)), depth + 1) : stops;
    }

    Paint paint(const QString& text, double opacity, const QRectF& box, const QTransform& matrix) const
    {
        if (!text.startsWith(u"url(#"_s))
            return SolidPaint { rgb(color(text)), opacity };
        const Xml gradient = _svg.descendantWith(u"id"_s, text.sliced(5).chopped(1));
        if (!gradient)
            return SolidPaint { 0, 0 };

        GradientPaint result;
        for (const Xml& stop : stopsOf(gradient)) {
            const QString shade = property(stop, u"stop-color"_s);
            const double alpha = length(property(stop, u"stop-opacity"_s), 1) * opacity;
            result.stops.append({ shade.isEmpty() ? 0 : rgb(color(shade)), alpha, length(stop.attribute(u"offset"_s)) });
        }
        const bool inUserSpace = gradient.attribute(u"gradientUnits"_s) == u"userSpaceOnUse"_s;
        const QTransform units = inUserSpace ? QTransform() : QTransform(box.width(), 0, 0, box.height(), box.x(), box.y());
        const auto value = [&gradient](const QString& name, double missing) { return length(gradient.attribute(name), missing); };
        QTransform place; // from the gradient's square
        if (gradient.localName() == u"radialGradient"_s) {
            result.kind = GradientPaint::Kind::Radial;
            const double radius = value(u"r"_s, 0.5);
            place = QTransform::fromScale(2 * radius / GradientPaint::square, 2 * radius / GradientPaint::square) * QTransform::fromTranslate(value(u"cx"_s, 0.5), value(u"cy"_s, 0.5));
        } else {
            const QPointF from(value(u"x1"_s, 0), value(u"y1"_s, 0));
            const QPointF to(value(u"x2"_s, 1), value(u"y2"_s, 0));
            const QPointF way = to - from;
            const double scale = 1 / GradientPaint::square;
            const QPointF middle = (from + to) / 2;
            place = QTransform(way.x() * scale, way.y() * scale, -way.y() * scale, way.x() * scale, middle.x(), middle.y());
        }
        result.matrix = place * transform(gradient.attribute(u"gradientTransform"_s)) * units * matrix;
        return result;
    }

    Xml _svg;
};

} // namespace

SvgPicture::SvgPicture(const Xml& svg)
{
    const QList<double> box = numbers(svg.attribute(u"viewBox"_s));
    _size = { length(svg.attribute(u"width"_s), box.value(2)), length(svg.attribute(u"height"_s), box.value(3)) };
    auto root = SvgReader(svg).read(svg, {});
    if (box.size() == 4 && box[2] > 0 && box[3] > 0)
        root->matrix = QTransform::fromTranslate(-box[0], -box[1]) * QTransform::fromScale(_size.width() / box[2], _size.height() / box[3]);
    _root = root;
}

SvgPicture::~SvgPicture() = default;

Ref<Sprite> SvgPicture::instance() const
{
    const std::function<Ref<Sprite>(const SvgPart&)> build = [&build](const SvgPart& part) {
        const auto sprite = make<Sprite>();
        sprite->setName(part.name);
        sprite->setMatrix(part.matrix);
        sprite->setAlpha(part.opacity);
        if (part.drawing)
            sprite->graphics().setDrawing(part.drawing);
        for (const auto& inner : part.parts)
            sprite->addChild(build(*inner));
        return sprite;
    };
    const auto picture = make<Sprite>();
    picture->setClipRect(QRectF(QPointF(), _size));
    picture->addChild(build(*_root));
    return picture;
}

} // namespace rillex

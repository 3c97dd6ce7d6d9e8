#pragma once

#include <QImage>
#include <QPainterPath>
#include <QTransform>

#include <memory>
#include <variant>

namespace rillex {

struct SolidPaint {
    quint32 color = 0;
    double alpha = 1;
    bool operator==(const SolidPaint&) const = default;
};

struct GradientStop {
    quint32 color = 0;
    double alpha = 1;
    double ratio = 0; // 0 to 1
    bool operator==(const GradientStop&) const = default;
};

// A gradient lives in a square of 1638.4 units around the origin: a linear one runs from its left edge to its right one,
// a radial one from its centre to the edge. The matrix maps that square into the drawing.
struct GradientPaint {
    enum class Kind { Linear, Radial };
    enum class Spread { Pad, Reflect, Repeat };

    Kind kind = Kind::Linear;
    QList<GradientStop> stops {};
    QTransform matrix {};
    Spread spread = Spread::Pad;
    double focalPoint = 0; // on the horizontal axis, -1 to 1 of the radius
    bool linearRgb = false; // mixes the colours as light
    bool operator==(const GradientPaint&) const = default;

    static constexpr double square = 1638.4;
    // The matrix that fits the square into a box, turned about the box's middle.
    static QTransform fit(const QRectF& box, double radians = 0);
};

// Three points, and where they are carried.
struct MeshTriangle {
    std::array<QPointF, 3> from;
    std::array<QPointF, 3> to;
};

struct ImagePaint {
    QImage image {};
    QTransform matrix {};
    bool repeat = true;
    bool smooth = false;
    // After the matrix, each triangle carries its part of the image elsewhere. They meet without seams.
    std::shared_ptr<const QList<MeshTriangle>> mesh {};
    bool operator==(const ImagePaint& other) const;
};

using Paint = std::variant<SolidPaint, GradientPaint, ImagePaint>;

struct LineStyle {
    enum class Caps { Round, None, Square };
    enum class Joints { Round, Miter, Bevel };
    enum class Scaling { Normal, None, Horizontal, Vertical }; // which scales of the object widen the line

    double width = 1; // 0 draws a hairline
    Paint paint = SolidPaint {};
    bool pixelSnapping = false;
    Scaling scaling = Scaling::Normal;
    Caps caps = Caps::Round;
    Joints joints = Joints::Round;
    double miterLimit = 3;
    bool operator==(const LineStyle&) const = default;
};

bool isUprightRectangle(const QPainterPath& path);

// One filled or stroked path.
struct Figure {
    QPainterPath path;
    Paint paint;                      // of the fill
    std::optional<LineStyle> line {}; // a stroke instead of a fill
    QRectF bounds;                    // with the stroke's width
    bool isAxisAlignedRectangle = false;

    static Figure fill(const QPainterPath& path, const Paint& paint);
    static Figure stroke(const QPainterPath& path, const LineStyle& line);

    bool contains(QPointF point) const; // transparent paint counts too
    bool operator==(const Figure&) const = default;
};

// What a drawing surface has recorded. It never changes once it is shared.
struct Drawing {
    QList<Figure> figures;
    QRectF bounds;

    static Drawing of(const QList<Figure>& figures);

    bool contains(QPointF point) const;
    QPainterPath outline() const; // the union of its fills
    bool operator==(const Drawing&) const = default;
};

} // namespace rillex

#include "fxg/paints/gradient.h"

#include <QtMath>

namespace rillex::fxg {

static constexpr double square = GradientPaint::square;

const PropertyTable& GradientEntry::properties() const
{
    static const PropertyTable table(Object::properties(),
        {
            field<&GradientEntry::color>(u"color"_s),
            field<&GradientEntry::alpha>(u"alpha"_s),
            field<&GradientEntry::ratio>(u"ratio"_s),
        });
    return table;
}

QList<GradientStop> gradientStops(const GradientEntries& entries)
{
    QList<GradientStop> stops;
    const double last = std::max<double>(1, double(entries.size()) - 1);
    for (const Ref<GradientEntry>& entry : entries) {
        const double ratio = std::clamp(valueOr(entry->ratio, double(stops.size()) / last), 0.0, 1.0);
        stops.append({ entry->color & 0xffffff, validAlpha(entry->alpha), std::floor(ratio * 255) / 255 });
    }
    return stops;
}

const PropertyTable& Matrix::properties() const
{
    static const PropertyTable table(Object::properties(),
        {
            field<&Matrix::a>(u"a"_s),
            field<&Matrix::b>(u"b"_s),
            field<&Matrix::c>(u"c"_s),
            field<&Matrix::d>(u"d"_s),
            field<&Matrix::tx>(u"tx"_s),
            field<&Matrix::ty>(u"ty"_s),
        });
    return table;
}

// How long a gradient in this direction is that crosses the box.
static double lengthAcross(const QRectF& box, double rotation)
{
    if (std::fmod(rotation, 90) == 0)
        return std::fmod(rotation, 180) == 0 ? box.width() : box.height();
    double angle = std::fmod(rotation, 360);
    angle = std::fmod(angle < 0 ? angle + 360 : angle, 180);
    if (angle > 90)
        angle = 180 - angle;
    const double critical = qRadiansToDegrees(std::acos(box.width() / std::hypot(box.width(), box.height())));
    if (angle <= critical)
        return box.width() / std::cos(qDegreesToRadians(angle));
    return box.height() / std::cos(qDegreesToRadians(90 - angle));
}

static bool isSet(double value)
{
    return std::isfinite(value);
}

QTransform linearGradientMatrix(const GradientPlace& place, const QRectF& whole, const std::optional<QTransform>& given)
{
    // Artwork that brings a matrix counts on its numbers standing for the box.
    const QRectF box = given ? QRectF(given->m11(), given->m12(), given->m21(), given->m22()) : whole;
    const double rotation = valueOr(place.rotation, 0);
    double length = isSet(place.scaleX) ? place.scaleX : lengthAcross(box, rotation);
    if (std::abs(length) < 2)
        length = length < 0 ? -2 : 2;

    QTransform matrix = given.value_or(QTransform());
    double x = place.x;
    double y = place.y;
    if (isSet(x) || isSet(y)) { // starts there instead of lying around the middle
        x = valueOr(x, 0);
        y = valueOr(y, 0);
        matrix *= QTransform::fromTranslate(square / 2, square / 2);
    } else {
        x = box.x() + box.width() / 2;
        y = box.y() + box.height() / 2;
    }
    if (isSet(length))
        matrix *= QTransform::fromScale(length / square, 1 / square);
    matrix *= QTransform().rotate(rotation);
    if (isSet(x) && isSet(y))
        matrix *= QTransform::fromTranslate(x, y);
    return matrix;
}

QTransform radialGradientMatrix(const GradientPlace& place, const QRectF& box)
{
    const QPointF middle = box.center();
    return QTransform::fromScale(valueOr(place.scaleX, box.width()) / square, valueOr(place.scaleY, box.height()) / square)
        * QTransform().rotate(valueOr(place.rotation, 0)) * QTransform::fromTranslate(valueOr(place.x, middle.x()), valueOr(place.y, middle.y()));
}

} // namespace rillex::fxg

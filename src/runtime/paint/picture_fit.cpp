/*
 * Computes the scale and offset that lay a picture into an area, and converts such a placement to
 * and from its stored text. fitPicture() handles Cover by itself; the other modes get a size from
 * shownSize() and are then centred on whole pixels. The picture's width and height must not be
 * zero, as both are divided by.
 */
#include "runtime/paint/picture_fit.h"

#include "runtime/object/numbers.h"

namespace rillex {

// Stored slides rely on this rule, odd as it is for large and wide pictures.
static QSizeF stretched(QSizeF picture, QSizeF element)
{
    constexpr double wide = 1.33;
    const double ratio = picture.width() / picture.height();
    if (ratio < wide)
        return { element.width(), element.width() / ratio };
    // For an element of 400 x 300, a picture of 1600 x 800 is large and becomes 800 x 300; one of
    // 200 x 100 becomes 600 x 300.
    const bool isLarge = picture.width() >= element.width() || picture.height() >= element.height();
    return { (isLarge ? element.width() : element.height()) * ratio, element.height() };
}

static QSizeF shownSize(ImageScale scale, QSizeF picture, QSizeF area, QSizeF element)
{
    switch (scale) {
    case ImageScale::FitToScreen:
        return picture.scaled(area, Qt::KeepAspectRatio);
    case ImageScale::Stretch:
        return stretched(picture, element);
    case ImageScale::FitToWidth:
        return picture * area.width() / picture.width();
    case ImageScale::FitToHeight:
        return picture * area.height() / picture.height();
    default:
        return picture;
    }
}

QTransform fitPicture(ImageScale scale, QSizeF picture, QSizeF area, QSizeF element)
{
    if (scale == ImageScale::Cover) {
        // The larger factor leaves no gap, so the rest is zero or negative: 100 x 100 in 200 x 100
        // gets factor 2 and moves up by 50.
        const double factor = std::max(area.width() / picture.width(), area.height() / picture.height());
        const QSizeF rest = area - picture * factor;
        return { factor, 0, 0, factor, rest.width() / 2, rest.height() / 2 };
    }

    const QSizeF whole(std::trunc(area.width()), std::trunc(area.height()));
    const QSizeF shown = shownSize(scale, picture, whole, element);
    const auto offset = [scale](double room, double taken) {
        // A room of 101 and a size of 50.7 give 51 / 2, cut to 25. A picture larger than the area
        // gets a negative offset, except at its own size, where it starts at the corner.
        const double centred = std::trunc((room - std::trunc(withoutNoise(taken))) / 2);
        return scale == ImageScale::Actual ? std::max(centred, 0.0) : centred;
    };
    return { shown.width() / picture.width(), 0, 0, shown.height() / picture.height(), offset(whole.width(), shown.width()),
        offset(whole.height(), shown.height()) };
}

std::optional<QTransform> placeOfImageClip(const QString& clip)
{
    constexpr double largest = 1e9; // so that products stay finite too
    const QStringList texts = clip.split(u',');
    std::array<double, 4> numbers {};
    if (texts.size() < std::ssize(numbers))
        return {};
    std::transform(texts.cbegin(), texts.cbegin() + numbers.size(), numbers.begin(), [](const QString& text) { return toNumber(text); });
    // NaN fails this comparison too, so it is refused along with infinite and huge numbers.
    if (!std::all_of(numbers.cbegin(), numbers.cend(), [](double number) { return std::abs(number) < largest; }))
        return {};
    // The text has the place first, the transform the scales: "10,20,0.5,0.5" is half size at (10,
    // 20).
    return QTransform(numbers[2], 0, 0, numbers[3], numbers[0], numbers[1]);
}

// Turning and skewing have no place in the text and are dropped.
QString imageClipOf(const QTransform& place)
{
    return QStringList { toText(place.dx()), toText(place.dy()), toText(place.m11()), toText(place.m22()) }.join(u',');
}

} // namespace rillex

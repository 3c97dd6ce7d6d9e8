/*
 * Works out the scale or size at which artwork goes into a granted box, and sets it on the shape
 * along with the artwork's own measures. fitShape chooses between taking the box as it is,
 * stretching and scaling; fitBitmap only scales. Both read the artwork's size through viewSizeOf
 * and get their scale from fittingScale, which also enlarges.
 */
#include "diagrams/layouts/shape_fit.h"

#include "diagrams/data/items.h"
#include "diagrams/elements/draw_shape.h"
#include "diagrams/layouts/layout_geometry.h"

namespace rillex::diagrams {

QSizeF viewSizeOf(const Xml& artwork)
{
    return { measureOf(artwork, u"viewWidth"_s), measureOf(artwork, u"viewHeight"_s) };
}

QSizeF wholePartOf(QSizeF size)
{
    return { std::trunc(size.width()), std::trunc(size.height()) };
}

// A size of 200 by 100 in a box of 100 by 100 gives min(0.5, 1) = 0.5. An empty size gives 1,
// which avoids a division by zero.
double fittingScale(QSizeF size, QSizeF box)
{
    return size.isEmpty() ? 1 : std::min(box.width() / size.width(), box.height() / size.height());
}

double placeHolderShareOf(const Xml& item, double usualPercent)
{
    return measureOf(item, PROP_PLACEHOLDER_SIZE, usualPercent) / 100;
}

// Width and height are decided separately, and ownShare applies only to a length that the item
// names itself.
QSizeF ownSizeOr(const Xml& item, QSizeF size, double ownShare)
{
    const auto length = [&](const QString& attribute, double granted) {
        return item.attribute(attribute).isEmpty() ? granted : measureOf(item, attribute) * ownShare;
    };
    return { length(PROP_W, size.width()), length(PROP_H, size.height()) };
}

bool followsWidth(const Xml& entry)
{
    return entry.attribute(PROP_HSCALE) == u"false" && entry.flag(PROP_VSCALE);
}

static void setArtworkSizes(DrawShape& shape, QSizeF actual, QSizeF aspect)
{
    shape.actualWidth = actual.width();
    shape.actualHeight = actual.height();
    shape.aspectRatioWidth = aspect.width();
    shape.aspectRatioHeight = aspect.height();
}

void fitShape(DrawShape& shape, const Xml& artwork, Xml item, const Xml& entry, QSizeF box)
{
    if (isCustomImage(item)) {
        setArtworkSizes(shape, box, box);
        resize(shape, box);
        return;
    }

    const QSizeF view = viewSizeOf(artwork);
    const QString type = item.attribute(PROP_TYPE);
    const bool mayStretch = type == STR_MULTIPLEHOLDER || type == STR_TEXTHOLDER || type == STR_SHAPE;
    // Written whatever the entry says, so that the item agrees with the entry also where it isn't
    // stretched.
    if (mayStretch)
        item.setAttribute(PROP_SCALE9GRID, entry.attribute(PROP_SCALE9GRID));

    // The artwork's size scaled by one side of the box: 200 by 100 for a box of 80 by 50 becomes
    // 100 by 50 by height, or 80 by 40 by width.
    const QSizeF aspect = view * (followsWidth(entry) ? divided(box.width(), view.width()) : divided(box.height(), view.height()));
    if (mayStretch && entry.flag(PROP_SCALE9GRID)) {
        setArtworkSizes(shape, view, entry.attribute(PROP_ASPECT_RATIO) == u"false" ? view : aspect);
        resize(shape, box);
        return;
    }
    const double scale = fittingScale(view, box);
    setArtworkSizes(shape, view, aspect);
    // Only the width is stretched here: 200 by 100 in a box of 400 by 100 is scaled by 2 across
    // and 1 down. The check for an empty view guards the division below.
    const bool fillsWidth = type == STR_CUSTOMHOLDER && entry.attribute(PROP_ASPECT_RATIO) == u"false" && !view.isEmpty();
    const double across = fillsWidth ? box.width() / view.width() : scale;
    resize(shape, wholePartOf(view), { across, scale });
}

void fitBitmap(DrawShape& shape, const Xml& description, QSizeF box)
{
    const QSizeF view = viewSizeOf(description);
    const double scale = fittingScale(view, box);
    setArtworkSizes(shape, view, view);
    resize(shape, view, { scale, scale });
}

} // namespace rillex::diagrams

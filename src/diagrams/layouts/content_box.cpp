/*
 * Computes where a child lies in its holder and how much it is scaled. A Content names the
 * attribute that holds the bounds and, for icons and micro charts, a natural size.
 * contentBoxInShape() works in the coordinates of the artwork and then converts to the holder's
 * size, with a path of its own for shapes that stretch; contentBoxInGrid() cuts the box out of a
 * cell. Both fit the content through filling() and convert through scaled().
 */
#include "diagrams/layouts/content_box.h"

#include "diagrams/data/items.h"
#include "diagrams/elements/draw_shape.h"
#include "diagrams/elements/grid.h"
#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/layouts/shape_fit.h"
#include "diagrams/model/micro_chart_constants.h"

namespace rillex::diagrams {

Content Content::icon(QSizeF viewSize)
{
    return { u"iconbounds1"_s, wholePartOf(viewSize) };
}

Content Content::image()
{
    return { PROP_IMAGE_BOUNDS };
}

Content Content::text()
{
    return { u"textbounds1"_s };
}

Content Content::microChart()
{
    using namespace MicroChartConstants;
    return { u"microchartbounds1"_s, QSizeF(DEFAULT_MICRO_CHART_WIDTH, DEFAULT_MICRO_CHART_HEIGHT) };
}

static ContentBox filling(const QRectF& box, const Content& content, const QString& hAlign = u"center"_s)
{
    // Without a natural size the content takes the whole box, and the scale stays at 1.
    if (!content.naturalSize)
        return { box };
    // One factor for both directions keeps the proportions. If it is 0.5, content of 100 by 40
    // gets a box of 50 by 20, aligned in the space that is left.
    const double scale = fittingScale(*content.naturalSize, box.size());
    return { alignedIn(box, *content.naturalSize * scale, hAlign, u"middle"_s), { scale, scale } };
}

// The position is scaled too, since it counts from the holder's origin: (10, 20, 30, 40) by 2 and
// 0.5 becomes (20, 10, 60, 20).
static ContentBox scaled(const ContentBox& content, double x, double y)
{
    const QRectF& box = content.box;
    return { { box.x() * x, box.y() * y, box.width() * x, box.height() * y }, { content.scale.width() * x, content.scale.height() * y } };
}

// How large the margins of a stretched holder are drawn.
static QSizeF marginScaleOf(const HolderEntry& entry, bool isMultiple, QSizeF stretch)
{
    const auto uniform = [](double scale) { return QSizeF(scale, scale); };
    if (followsWidth(entry.place))
        return uniform(stretch.width());
    if (isMultiple && followsWidth(entry.shape))
        return uniform(std::min(stretch.width(), stretch.height()));
    return isMultiple && entry.shape.flag(PROP_VSCALE) ? stretch : uniform(stretch.height());
}

static ContentBox inStretchedShape(const QString& type, QSizeF size, QSizeF view, const HolderEntry& entry, QRectF bounds, const Content& content)
{
    const QSizeF stretch(divided(size.width(), view.width()), divided(size.height(), view.height()));
    const QSizeF scale = marginScaleOf(entry, type == STR_MULTIPLEHOLDER, stretch);
    // What the holder has beyond the evenly scaled artwork. A view of 100 by 50 drawn at 300 by
    // 100 with a scale of 2 leaves 100 across and 0 down.
    const QPointF growth(size.width() - view.width() * scale.width(), size.height() - view.height() * scale.height());

    const bool keepsMargins = entry.place.flag(PROP_SCALE9GRID);
    // The box takes up the growth, so its margins stay even. In that example a box from 10 to 90
    // becomes 20 to 180 and then 20 to 280, which leaves 20 on either side of 300. Content is
    // fitted afterwards, to the grown box.
    if (keepsMargins || (type == STR_TEXTHOLDER && !content.naturalSize))
        return filling(scaled({ bounds }, scale.width(), scale.height()).box.adjusted(0, 0, growth.x(), growth.y()), content);

    // A place that doesn't stretch may keep its distance to the far edges.
    ContentBox box = scaled(filling(bounds, content), scale.width(), scale.height());
    box.box.translate(entry.place.flag(PROP_HSCALE) ? growth.x() : 0, entry.place.flag(PROP_VSCALE) ? growth.y() : 0);
    return box;
}

ContentBox contentBoxInShape(const Xml& holderItem, const Control& holder, const HolderEntry& entry, const Content& content)
{
    const DrawShape* shape = as<DrawShape>(&holder);
    const QSizeF size(holder.width(), holder.height());
    // A holder that isn't a DrawShape has no artwork size, so its own size stands in.
    const QSizeF view = shape ? QSizeF(shape->actualWidth, shape->actualHeight) : size;

    QRectF bounds = entry.bounds.isNull() ? QRectF({}, view) : entry.bounds;
    // Mirrored in artwork coordinates, before any scaling: in a view 100 wide, bounds from 10 to
    // 40 move to 60 to 90.
    if (holderItem.flag(PROP_FLIP_X))
        bounds.moveLeft(view.width() - bounds.right());
    if (holderItem.flag(PROP_FLIP_Y))
        bounds.moveTop(view.height() - bounds.bottom());

    if (entry.shape.flag(PROP_SCALE9GRID))
        return inStretchedShape(holderItem.attribute(PROP_TYPE), size, view, entry, bounds, content);
    return scaled(filling(bounds, content), holder.scaleX(), holder.scaleY());
}

// A cell's bounds are two percentages of its size, and two alignments.
std::optional<ContentBox> contentBoxInGrid(const Grid& grid, int itemId, const Xml& definition, const Content& content)
{
    // Item ids count from 1, the cells from 0.
    if (itemId < 1 || itemId > grid.arrGridLayout().size())
        return {};
    const QRectF cell = grid.arrGridLayout()[itemId - 1].box;
    const QString bounds = attributeOr(definition, content.boundsAttribute, u"100,100,center,middle"_s);
    const auto share = [&](int index) {
        const double percent = toNumber(entryOf(bounds, index));
        // A percentage that is no finite number gives a box without extent, not one with invalid
        // coordinates.
        return std::isfinite(percent) ? percent / 100 : 0;
    };
    const QString hAlign = entryOf(bounds, 2);
    // A cell of 200 by 100 with 50 and 80 percent gives a box of 100 by 80. The horizontal
    // alignment serves twice: for the box in the cell, and for the content in the box.
    const QRectF box = alignedIn(cell, { cell.width() * share(0), cell.height() * share(1) }, hAlign, entryOf(bounds, 3));
    return scaled(filling(box, content, hAlign), grid.scaleX(), grid.scaleY());
}

} // namespace rillex::diagrams

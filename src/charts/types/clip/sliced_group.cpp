/*
 * Stretches the named pieces of a sprite so that together they cover a given size. layOutSlices()
 * places the corners, then picks one of four layouts by the pieces it finds: a frame, a row, a
 * column or a lone centre. Pieces looks them up by name, so the layouts need no checks for a
 * missing one. In a row or column the ends are scaled before anything is placed, because the
 * centre gets the room they leave.
 */
#include "charts/types/clip/sliced_group.h"

#include "charts/model/chart_constants.h"
#include "charts/types/picture/drawing.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

// Pieces that are missing have no size, and stay missing.
class Pieces {
public:
    explicit Pieces(const Sprite& group) : _group(group) {}

    bool has(const QString& name) const { return _group.childNamed(name); }
    double width(const QString& name) const { return has(name) ? _group.childNamed(name)->measuredWidth() : 0; }
    double height(const QString& name) const { return has(name) ? _group.childNamed(name)->measuredHeight() : 0; }

    void scale(const QString& name, double factor) const
    {
        if (DisplayObject* piece = _group.childNamed(name))
            piece->setScale(factor);
    }

    void place(const QString& name, QPointF corner, std::optional<double> width = {}, std::optional<double> height = {}) const
    {
        DisplayObject* piece = _group.childNamed(name);
        if (!piece)
            return;
        piece->move(corner.x(), corner.y());
        // A size smaller than its corners or ends would give a negative length, so it stops at 0.
        // A length that isn't given leaves the piece as it is.
        if (width)
            piece->setMeasuredWidth(std::max(*width, 0.0));
        if (height)
            piece->setMeasuredHeight(std::max(*height, 0.0));
    }

    // Empty without a piece on either side, so that place() keeps the centre's width. With a left
    // end of 20 alone, a whole of 100 gives 80.
    std::optional<double> widthBetween(double whole) const
    {
        return has(LEFT) || has(RIGHT) ? std::optional(whole - width(LEFT) - width(RIGHT)) : std::nullopt;
    }
    std::optional<double> heightBetween(double whole) const
    {
        return has(TOP) || has(BOTTOM) ? std::optional(whole - height(TOP) - height(BOTTOM)) : std::nullopt;
    }

private:
    const Sprite& _group;
};

// An edge is stretched along its own direction only. At a width of 100 with top corners of 10 and
// 15, the top edge starts at 10 and is 75 wide.
void layOutFrame(const Pieces& pieces, double w, double h)
{
    pieces.place(LEFT, { 0, pieces.height(TOP_LEFT) }, {}, h - pieces.height(TOP_LEFT) - pieces.height(BOTTOM_LEFT));
    pieces.place(TOP, { pieces.width(TOP_LEFT), 0 }, w - pieces.width(TOP_LEFT) - pieces.width(TOP_RIGHT));
    pieces.place(RIGHT, { w - pieces.width(RIGHT), pieces.height(TOP) }, {}, h - pieces.height(TOP_RIGHT) - pieces.height(BOTTOM_RIGHT));
    pieces.place(BOTTOM, { pieces.width(BOTTOM_LEFT), h - pieces.height(BOTTOM) }, w - pieces.width(BOTTOM_LEFT) - pieces.width(BOTTOM_RIGHT));
    pieces.place(CENTER, { pieces.width(LEFT), pieces.height(TOP) }, pieces.widthBetween(w), pieces.heightBetween(h));
}

void layOutAcross(const Pieces& pieces, double w, double h)
{
    for (const QString& end : { LEFT, RIGHT })
        pieces.scale(end, ratioOf(h, pieces.height(end)));
    pieces.place(LEFT, {});
    pieces.place(RIGHT, { w - pieces.width(RIGHT), 0 });
    pieces.place(CENTER, { pieces.width(LEFT), 0 }, pieces.widthBetween(w), h);
}

// Without a width the ends aren't scaled, and the centre is stretched in height only.
void layOutDown(const Pieces& pieces, std::optional<double> w, double h)
{
    for (const QString& end : { TOP, BOTTOM }) {
        if (w)
            pieces.scale(end, ratioOf(*w, pieces.width(end)));
    }
    pieces.place(TOP, {});
    pieces.place(BOTTOM, { 0, h - pieces.height(BOTTOM) });
    pieces.place(CENTER, { 0, pieces.height(TOP) }, w, pieces.heightBetween(h));
}

} // namespace

void layOutSlices(const Sprite& group, QSizeF size, Qt::Orientation chartAxis)
{
    const Pieces pieces(group);
    const double w = size.width(), h = size.height();
    pieces.place(TOP_LEFT, {});
    pieces.place(TOP_RIGHT, { w - pieces.width(TOP_RIGHT), 0 });
    pieces.place(BOTTOM_LEFT, { 0, h - pieces.height(BOTTOM_LEFT) });
    pieces.place(BOTTOM_RIGHT, { w - pieces.width(BOTTOM_RIGHT), h - pieces.height(BOTTOM_RIGHT) });

    // The order decides for mixed groups: with a left and a top piece but not all four corners,
    // the row wins and the top piece isn't laid out.
    if (pieces.has(TOP_LEFT) && pieces.has(TOP_RIGHT) && pieces.has(BOTTOM_LEFT) && pieces.has(BOTTOM_RIGHT))
        layOutFrame(pieces, w, h);
    else if (pieces.has(LEFT) || pieces.has(RIGHT))
        layOutAcross(pieces, w, h);
    else if (pieces.has(TOP) || pieces.has(BOTTOM))
        layOutDown(pieces, chartAxis == Qt::Vertical ? std::optional(w) : std::nullopt, h);
    else
        pieces.place(CENTER, {}, w, h);
}

} // namespace rillex::charts

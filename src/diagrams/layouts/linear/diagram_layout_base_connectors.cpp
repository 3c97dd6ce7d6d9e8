// The passes leave each connector between its nodes, on the line of a node that takes no step to the side. Here it gets its
// length and its direction. Clips are drawn pointing right, with their origin at the upper corner.

#include "diagrams/data/items.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/layouts/linear/diagram_layout_base.h"

namespace rillex::diagrams {

// What a connector joins. At an edge of the band, a box like its neighbour's stands in for the missing node.
struct DiagramLayoutBase::Link {
    // A node's extent along the main axis. crossCentre already contains the stagger, which is kept
    // separately for moving the clip itself.
    struct End {
        double end() const { return start + length; }

        double start;
        double length;
        double crossCentre;
        double stagger;
    };
    enum class Edge { None, Leading, Trailing };

    End from;
    End to;
    Edge edge;
};

void DiagramLayoutBase::updateAnimateElement(const QList<Node>& nodes) const
{
    for (const Node& items : nodes) {
        int count = 0;
        for (const LayoutItem& item : items) {
            if (item.role != Role::Connector)
                continue;
            // A connector belongs to the node it leads to, so a second one at the last node leads
            // out of the band. Connectors without an element are counted too, or the trailing one
            // could be taken for the first.
            const bool isTrailing = ++count > 1 && item.node == _nodeCount - 1;
            if (item.element)
                layConnector(item, isTrailing);
        }
    }
}

void DiagramLayoutBase::layConnector(const LayoutItem& item, bool isTrailing) const
{
    SWFLoader& clip = item.clip();
    const QString kind = attributeOr(item.xml, PROP_ANIMATE_ELEMENT, STR_INDIVIDUAL);
    const std::optional<Link> link = linkOf(item, isTrailing, _settings.isDiagramReverse && kind != STR_INDIVIDUAL);
    // A trailing clip that is hidden still gets its size and direction below. Without a link there
    // is nothing to measure by, and the clip stays as it was.
    if (!link || (isTrailing && (_settings.animateElementEdge == STR_FRONT || _settings.animateElementEdge == u"false")))
        clip.setVisible(false);
    if (!link)
        return;

    if (kind == STR_INDIVIDUAL) {
        turnConnector(item, *link);
    } else {
        const double percent = measureOf(item.xml, PROP_OVERLAY_PERCENTAGE);
        // An overlay of 25 percent reaches a quarter into both nodes. If none is given it is a
        // tenth, and other kinds stop at the nodes' edges.
        stretchConnector(item, *link, kind != STR_OVERLAY ? 0 : percent == 0 ? 0.1 : percent / 100);
    }
    clip.animateElemnetProperties(kind);
}

std::optional<DiagramLayoutBase::Link> DiagramLayoutBase::linkOf(const LayoutItem& item, bool isTrailing, bool runsBackward) const
{
    const int later = isTrailing ? _nodeCount : item.node;
    const auto endAt = [&](int node, double edge) -> std::optional<Link::End> {
        // Node -1 or _nodeCount lies outside the band. It borrows the size of the nearest node but
        // starts at the band's edge, and its centre is shifted by the difference between the two
        // staggers.
        const int nearest = std::clamp(node, 0, _nodeCount - 1);
        const auto box = _arrPlaceHolder.constFind(nearest);
        if (box == _arrPlaceHolder.cend())
            return {};
        const double stagger = staggerOf(node).value_or(0);
        return Link::End { .start = node == nearest ? _axes.of(box->topLeft()).main : edge,
            .length = _axes.of(box->size()).main,
            .crossCentre = _axes.of(box->center()).cross + stagger - staggerOf(nearest).value_or(0),
            .stagger = stagger };
    };
    const double bandStart = imageOffset().main;
    const double bandEnd = bandStart + _band.main;
    // In a reversed diagram the first node stands at the far end, so a stretched connector enters
    // from there and leaves at the start.
    const std::optional<Link::End> from = endAt(later - 1, runsBackward ? bandEnd : bandStart);
    const std::optional<Link::End> to = endAt(later, runsBackward ? bandStart : bandEnd);
    if (!from || !to)
        return {};
    const Link::Edge edge = isTrailing ? Link::Edge::Trailing : later == 0 ? Link::Edge::Leading : Link::Edge::None;
    return Link { *from, *to, edge };
}

// From one node to the next, whichever side that is on, and by the overlay's share into both.
void DiagramLayoutBase::stretchConnector(const LayoutItem& item, const Link& link, double overlay) const
{
    const auto& [from, to, edge] = link;
    const bool pointsBack = _settings.isDiagramReverse;
    const double direction = pointsBack ? -1 : 1;
    const double tail = edge == Link::Edge::Leading ? from.start : pointsBack ? from.start : from.end();
    const double head = edge == Link::Edge::Trailing || !pointsBack ? to.start : to.end();
    const double start = tail - direction * from.length * overlay;
    const double aim = head + direction * to.length * overlay;
    const double length = _axes.isVertical() ? std::abs(aim - start) : (aim - start) * direction;

    const double rise = std::abs(to.crossCentre - from.crossCentre);
    const bool slants = _isDiagonal || _settings.diagramAlignment == STR_ALTERNATIVE;
    const QSizeF movie = item.movieSize();
    double cross = _axes.positionOf(*item.element).cross + from.stagger;
    QSizeF size;
    // A clip turns about its upper corner. Pointing left it would lie above its line, so it is
    // moved down by its height; in a column the shift brings its middle back to where it was
    // before the turn. A slanting clip is as long as the hypotenuse: 40 along and 30 across make
    // 50.
    if (_axes.isHorizontal()) {
        cross += pointsBack ? movie.height() : 0;
        size = slants ? QSizeF(std::hypot(length, rise), rise) : QSizeF(length, _connectorRoom.cross);
    } else {
        cross += (movie.width() + (pointsBack ? -movie.height() : movie.height())) / 2;
        size = QSizeF(1, 1) * (slants ? std::hypot(length, rise) : length);
    }
    resize(*item.element, size);
    _axes.move(*item.element, { start, cross });
    item.element->setRotation(angleBetweenTwoPoints(_axes.point({ start, from.crossCentre }), _axes.point({ aim, to.crossCentre })));
}

// It keeps its proportions, and turns about its middle.
void DiagramLayoutBase::turnConnector(const LayoutItem& item, const Link& link) const
{
    const auto& [from, to, edge] = link;
    Control& clip = *item.element;
    const bool isReversed = _settings.isDiagramReverse;
    const bool startsAtImage = _axes.isHorizontal() && _imageAt == ImageAt::MainStart;
    const double bandStart = imageOffset().main;
    const double bandEnd = bandStart + _band.main;

    AxisPair position = _axes.positionOf(clip);
    // Staggered connectors are centred in their room and lie halfway between their nodes' steps:
    // steps of 0 and 30 move the clip by 15.
    if (_isDiagonal || _settings.diagramAlignment == STR_ALTERNATIVE) {
        position.main += (_connectorRoom.main - _axes.of(item.movieSize()).main) / 2;
        position.cross += (from.stagger + to.stagger) / 2;
    }
    // tail and head only give the direction. The place of the clip comes from position, which the
    // edge cases set separately.
    double tail = from.end();
    double head = edge != Link::Edge::None && _axes.isHorizontal() ? to.end() : to.start;
    if (edge == Link::Edge::Leading) {
        tail = isReversed ? bandEnd : bandStart;
        position.main = bandStart;
    } else if (edge == Link::Edge::Trailing && isReversed) {
        tail = startsAtImage ? _band.main : from.start;
        head = 0;
    } else if (edge == Link::Edge::Trailing) {
        tail = _band.main - _connectorRoom.main;
        position.main = bandEnd - _connectorRoom.main;
    }

    resize(clip, _axes.size(_connectorRoom));
    _axes.move(clip, position);
    // The angle is measured from an unturned clip, so one left by an earlier run must go first.
    clip.setRotation(0);
    const double angle = angleBetweenTwoPoints(_axes.point({ tail, from.crossCentre }), _axes.point({ head, to.crossCentre }));
    turnAbout(clip, angle, QRectF({}, item.movieSize()).center());
    // Set after the turn, which moves the clip's origin. Pointing back, a clip extends from its
    // origin towards the band's start, so the leading one begins at the band's end and lies inside
    // it.
    if (isReversed && edge == Link::Edge::Leading)
        _axes.setMain(clip, bandEnd);
    else if (isReversed && edge == Link::Edge::Trailing)
        _axes.setMain(clip, startsAtImage ? bandStart + _imagePlaceholderGap : from.start);
}

} // namespace rillex::diagrams

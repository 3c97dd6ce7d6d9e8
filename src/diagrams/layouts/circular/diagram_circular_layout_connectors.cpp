// The ring behind the nodes, the spokes toward them, and the arrows from each to the next.

#include "diagrams/data/items.h"
#include "diagrams/elements/swf_loader.h"
#include "diagrams/layouts/circular/diagram_circular_layout.h"
#include "diagrams/layouts/layout_geometry.h"

#include <QLineF>

namespace rillex::diagrams {

using Form = Circle::Form;

namespace {

// The way a connector runs on the slide, by the compass.
enum Direction { N, NE, E, SE, S, SW, W, NW };

// A line for each node count from 1; in it the directions of all nodes.
using Directions = Direction[6][6];
constexpr Directions fanToTheRight = { { E }, { NE, SE }, { NE, E, SE }, { NE, NE, SE, SE }, { NE, NE, E, SE, SE }, { NE, NE, NE, SE, SE, SE } };
constexpr Directions fanUpward = { { N }, { NW, NE }, { NW, N, NE }, { NW, NW, NE, NE }, { NW, NW, N, NE, NE }, { NW, NW, NW, NE, NE, NE } };
// The empty line for one node isn't read, because layConnector handles that case without a table.
constexpr Directions outwardTurned = { {}, { N, S }, { NE, S, NW }, { NE, SE, SW, NW }, { NE, SE, S, SW, NW }, { N, NE, SE, S, SW, NW } };
// Three nodes that start at the top stand at 0, 120 and 240 degrees clockwise, hence N, SE, SW.
constexpr Directions outwardPlain = { {}, { W, E }, { N, SE, SW }, { N, E, S, W }, { N, NE, SE, SW, NW }, { NE, E, SE, SW, W, NW } };
constexpr Directions aroundTurned = { {}, { S, N }, { SW, NW, E }, { S, W, N, E }, { SE, SW, NW, NE, E }, { SE, S, SW, NW, N, NE } };
// The same three nodes, each toward the next: down to the right, then left, then up again.
constexpr Directions aroundPlain = { {}, { E, W }, { SE, W, NE }, { SE, SW, NW, NE }, { SE, SW, W, NW, NE }, { SE, SW, W, NW, NE, E } };

const Directions& directionsOf(const Circle& circle)
{
    // This matters only for the last two rows; a vertical or horizontal alignment takes its fan
    // whatever the form is.
    const bool isOutward = circle.form == Form::Hub || circle.form == Form::Spokes;
    switch (circle.row()) {
    case Circle::Row::Vertical:
        return fanToTheRight;
    case Circle::Row::Horizontal:
        return fanUpward;
    case Circle::Row::Turned:
        return isOutward ? outwardTurned : aroundTurned;
    case Circle::Row::Plain:
        break;
    }
    return isOutward ? outwardPlain : aroundPlain;
}

Direction directionOf(const Circle& circle, int node, const QPointF& way)
{
    constexpr int mostInTable = 6;
    // The lookup needs a count of at least 1 and a node below that count.
    if (circle.nodeCount <= mostInTable)
        return directionsOf(circle)[circle.nodeCount - 1][node];
    // Beyond the table the way itself decides, with y growing downward. Less than 1 off an axis
    // counts as straight: (0.4, -80) is N, while (50, -30) is NE.
    if (std::abs(way.x()) < 1)
        return way.y() < 0 ? N : S;
    if (std::abs(way.y()) < 1)
        return way.x() < 0 ? W : E;
    return way.y() < 0 ? (way.x() < 0 ? NW : NE) : (way.x() < 0 ? SW : SE);
}

// From centre to centre. The clip's origin is its upper corner, so it steps aside by about half its thickness.
void updateSWFPropertiesOfFlow(Direction direction, const LayoutItem& connector, const QRectF& source, const QRectF& target)
{
    // Indexed by Direction, so the order must match the enum. For E, a movie 20 high starts 10
    // above the centre line.
    static constexpr QPointF steps[] = { { -1, 0 }, { -1, -1 }, { 0, -1 }, { 1, -1 }, { 1, 0 }, { 0, 1 }, { 0, 1 }, { -1, 1 } };
    const QLineF way(source.center(), target.center());

    QSizeF size(way.length(), std::hypot(way.length(), way.dx()));
    // A straight connector is as long as the way along its axis. If the table says E but the way
    // runs 60 to the left, the width comes out as -60, and the check below puts the real length in
    // its place.
    if (direction == N || direction == S)
        size = { direction == S ? way.dy() : -way.dy(), source.width() };
    else if (direction == E || direction == W)
        size = { direction == E ? way.dx() : -way.dx(), source.height() };
    if (size.width() <= 0) // the table has no row for this figure
        size.setWidth(way.length());

    moveTo(*connector.element, way.p1() + steps[direction] * connector.movieSize().height() / 2);
    resize(*connector.element, size);
    connector.element->setRotation(angleBetweenTwoPoints(way.p1(), way.p2()));
}

} // namespace

// Sets only what doesn't depend on other nodes. A ring's corner is known from the network, while
// other clips get their place in updateAnimateElement.
void DiagramCircularLayout::positionSWF(const LayoutItem& item, int nodeOrder)
{
    item.element->nodeOrder = nodeOrder;
    item.element->setVisible(_settings.isAnimateElement && !_settings.isAnimationPlaying);
    if (_circle.form == Form::Ring)
        moveTo(*item.element, _circle.networkArea.topLeft());
}

void DiagramCircularLayout::updateAnimateElement(const Nodes& nodes)
{
    for (const QList<LayoutItem>& items : nodes) {
        for (const LayoutItem& item : items) {
            if (item.role != LayoutItem::Role::Connector || !item.element)
                continue;
            // Takes off the turn of an earlier pass, which a ring would otherwise keep, as only
            // layConnector sets a new one.
            item.element->setRotation(0);
            // The boxes come from a hash, so they are in no particular order.
            if (_circle.form == Form::Ring)
                item.clip().drawRing(_arrPlaceHolder.values());
            else
                layConnector(item);
        }
    }
}

// Empty for a node whose shape has no recorded box, as with segments.
std::optional<QRectF> DiagramCircularLayout::placedBoxOf(int node) const
{
    return _arrPlaceHolder.contains(node) ? std::optional(_arrPlaceHolder[node]) : std::nullopt;
}

void DiagramCircularLayout::layConnector(const LayoutItem& item)
{
    std::optional<QRectF> from;
    std::optional<QRectF> target = placedBoxOf(item.node);
    // The node's own box becomes the source and the next one's the target. Of four nodes, node 3
    // finds no node 4 and leads back to node 0, which closes the circle.
    if (_circle.form == Form::Flow)
        from = std::exchange(target, placedBoxOf(_arrPlaceHolder.contains(item.node + 1) ? item.node + 1 : 0));
    else if (_circle.form == Form::Flare || _circle.form == Form::Hub)
        from = _commonBox;
    // Without a box to start from, as for spokes or when the middle is empty, the connector is
    // measured from the centre of the network.
    const QRectF source = from.value_or(_circle.networkArea);

    SWFLoader& clip = item.clip();
    const bool isFan = _circle.row() == Circle::Row::Vertical || _circle.row() == Circle::Row::Horizontal;
    // A single node has no next one, so its clip hangs from the middle of the source's lower edge,
    // turned by 90 degrees.
    if (_circle.nodeCount == 1 && !isFan) {
        clip.move(source.center().x(), source.bottom());
        resize(clip, source.size());
        clip.setRotation(90);
    } else if (target) {
        updateSWFPropertiesOfFlow(directionOf(_circle, item.node, target->center() - source.center()), item, source, *target);
    } else {
        // positionSWF may have shown the clip, but without a target there is nowhere to lead it.
        clip.setVisible(false);
    }
    clip.setScale(1);
    clip.animateElemnetProperties(attributeOr(item.xml, PROP_ANIMATE_ELEMENT, STR_INDIVIDUAL), source, target);
}

} // namespace rillex::diagrams

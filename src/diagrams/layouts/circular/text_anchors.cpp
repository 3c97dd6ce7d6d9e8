/*
 * Turns a node's position on the circle into the boxes that its texts and its caption are drawn
 * in. of() settles an anchor and a caption side, from a table for up to six nodes and from the
 * node's direction beyond that, and the boxes follow from this pair, the form of the circle and
 * the clearance. textBox() joins a column from columnOfText() with a row from rowOfText(), while
 * shownHeight() and roomBelow() measure that same row without gaps. captionBox() hands over to
 * captionAcross() or captionBeside(). Nothing changes after construction, so the methods may be
 * called in any order.
 */
#include "diagrams/layouts/circular/text_anchors.h"

#include "diagrams/model/words.h"

namespace rillex::diagrams {

using enum TextAnchors::Anchor;
using enum TextAnchors::Side;
using Form = Circle::Form;

static const QString middle = u"middle"_s;

// A line for each node, by node count; in it a place for each Circle::Row.
static constexpr TextAnchors::Place places[][4] = {
    { { Right, Down }, { TopCenter, Rightward }, { TopCenter, Down }, { TopCenter, Down } },

    { { RightTop, Down }, { LeftTop, Rightward }, { TopCenter, Down }, { Left, Rightward } },
    { { RightBottom, Up }, { RightTop, Leftward }, { BottomCenter, Up }, { Right, Leftward } },

    { { RightTop, Down }, { LeftTop, Rightward }, { RightTop, Leftward }, { TopCenter, Down } },
    { { RightMiddleCenter, Down }, { TopMiddleCenter, Rightward }, { BottomCenter, Up }, { RightBottom, Leftward } },
    { { RightBottom, Up }, { RightTop, Leftward }, { LeftTop, Rightward }, { LeftBottom, Rightward } },

    { { RightTop, Down }, { LeftMiddleCenter, Rightward }, { RightTop, Leftward }, { TopCenter, Down } },
    { { RightMiddleCenter, Down }, { LeftTop, Rightward }, { RightBottom, Leftward }, { RightMiddle, Leftward } },
    { { RightMiddleCenter, Up }, { RightTop, Leftward }, { LeftBottom, Rightward }, { BottomCenter, Up } },
    { { RightBottom, Up }, { RightMiddleCenter, Leftward }, { LeftTop, Rightward }, { LeftMiddle, Rightward } },

    { { RightTop, Down }, { LeftMiddleCenter, Rightward }, { RightTop, Leftward }, { TopCenter, Down } },
    { { RightMiddleCenter, Down }, { LeftMiddleCenter, Rightward }, { RightMiddleCenter, Leftward }, { RightMiddleCenter, Leftward } },
    { { RightMiddleCenter, Down }, { TopCenter, Rightward }, { BottomCenter, Up }, { RightBottom, Leftward } },
    { { RightMiddleCenter, Up }, { RightMiddleCenter, Leftward }, { LeftMiddleCenter, Rightward }, { LeftBottom, Rightward } },
    { { RightBottom, Up }, { RightMiddleCenter, Leftward }, { LeftTop, Rightward }, { LeftMiddleCenter, Rightward } },

    { { RightTop, Down }, { LeftMiddleCenter, Rightward }, { TopCenter, Down }, { RightTop, Leftward } },
    { { RightMiddleCenter, Down }, { LeftMiddleCenter, Rightward }, { RightMiddleCenter, Leftward }, { RightMiddleCenter, Leftward } },
    { { RightMiddleCenter, Down }, { LeftTop, Rightward }, { RightMiddleCenter, Leftward }, { RightBottom, Leftward } },
    { { RightMiddleCenter, Up }, { RightTop, Leftward }, { BottomCenter, Up }, { LeftBottom, Rightward } },
    { { RightMiddleCenter, Up }, { RightMiddleCenter, Leftward }, { LeftMiddleCenter, Rightward }, { LeftMiddleCenter, Rightward } },
    { { RightBottom, Up }, { RightMiddleCenter, Leftward }, { LeftMiddleCenter, Rightward }, { LeftTop, Rightward } },
};

static bool isOneOf(TextAnchors::Anchor anchor, std::initializer_list<TextAnchors::Anchor> anchors)
{
    return std::ranges::find(anchors, anchor) != anchors.end();
}

// LeftMiddleCenter and RightMiddleCenter don't count in spite of their names: their texts have a
// column at one side.
static bool isCentred(TextAnchors::Anchor anchor)
{
    return isOneOf(anchor, { TopCenter, TopMiddleCenter, BottomCenter });
}

// An anchor that is neither centred nor listed here is treated as a right one, so a new left
// anchor has to be added to this list.
static bool isLeft(TextAnchors::Anchor anchor)
{
    return isOneOf(anchor, { LeftTop, LeftBottom, Left, LeftMiddle, LeftMiddleCenter });
}

// Beyond the table, by where the node stands.
static TextAnchors::Place placeAround(const Circle& circle, int node)
{
    // Measured in radii, with y growing downwards. With the centre at (200, 200), a width of 300
    // and a node at (310, 90), this is about (0.73, -0.73), which ends as RightTop with the
    // caption Leftward.
    const QPointF way = (circle.nodePoint(node) - circle.networkArea.center()) / (circle.networkArea.width() / 2);
    if (std::abs(way.x()) < 0.1)
        return way.y() < 0 ? TextAnchors::Place { TopCenter, Down } : TextAnchors::Place { BottomCenter, Up };
    const bool isLeft = way.x() < 0;
    // Less than 0.4 of a radius above or below the centre: with a radius of 150, a node 50 lower
    // (0.33) is beside, one 75 lower (0.5) is in a corner.
    const bool isBeside = std::abs(way.y()) < 0.4;
    const TextAnchors::Anchor anchor = isBeside ? (isLeft ? LeftMiddleCenter : RightMiddleCenter)
        : way.y() < 0                           ? (isLeft ? LeftTop : RightTop)
                                                : (isLeft ? LeftBottom : RightBottom);
    return { anchor, isLeft ? Rightward : Leftward };
}

// The constructor is private, so this is the way in. The node's range is checked first because the
// table is then read without any further check.
std::optional<TextAnchors> TextAnchors::of(const Circle& circle, int node, double clearance)
{
    // Has to match the table, which holds 1 + 2 + ... + 6 = 21 lines; a larger number needs the
    // lines to go with it.
    constexpr int mostInTable = 6;
    const int count = circle.nodeCount;
    if (node < 0 || node >= count)
        return {};
    return TextAnchors(
        circle, node, clearance, count > mostInTable ? placeAround(circle, node) : places[count * (count - 1) / 2 + node][int(circle.row())]);
}

TextAnchors::TextAnchors(const Circle& circle, int node, double clearance, Place place)
    : _circle(circle), _place(place), _point(circle.nodePoint(node)), _reach(clearance / 2)
{
}

TextAnchors::Stand TextAnchors::stand() const
{
    if (isOneOf(_place.anchor, { TopCenter, TopMiddleCenter, LeftTop, RightTop }))
        return Stand::Above;
    return isOneOf(_place.anchor, { BottomCenter, LeftBottom, RightBottom }) ? Stand::Below : Stand::Beside;
}

// The number itself is excluded: isFan(1) needs at least two nodes, isFan(3) at least four.
bool TextAnchors::isFan(int moreNodesThan) const
{
    return _circle.form == Form::Flare && _circle.nodeCount > moreNodesThan;
}

// Left edge and width
std::pair<double, double> TextAnchors::columnOfText() const
{
    const Anchor anchor = _place.anchor;
    const QRectF& network = _circle.networkArea;
    if (anchor == TopMiddleCenter) { // the texts of its neighbours end above these
        // The column reaches as far as node 0 on either side: with this node at x 200 and node 0
        // at 260 it starts at 140 and is 120 wide. The table gives this anchor only to node 1 of
        // three, so the distance is never taken from node 0 to itself.
        const double toNeighbour = std::abs(_point.x() - _circle.nodePoint(0).x());
        return { _point.x() - toNeighbour, 2 * toNeighbour };
    }
    if (isCentred(anchor))
        return { _circle.diagramArea.left(), _circle.side() };

    const bool isSegment = _circle.form == Form::Segment;
    // These texts stand level with the network, so in a Segment circle they start at its edge and
    // not at the node's point, which the other side anchors use.
    const bool keepsOutOfNetwork = isSegment && isOneOf(anchor, { LeftMiddle, RightMiddle, LeftMiddleCenter, RightMiddleCenter });
    // Pairs with clearsNode in rowOfText(). Outside Segment, a corner text keeps clear of the node
    // in one direction only: in a fan vertically, except for LeftBottom, and otherwise
    // horizontally. Change both together, or texts overlap the node or lose room twice.
    const double reach = isSegment || (isFan(1) && isOneOf(anchor, { LeftTop, RightTop, RightBottom })) ? 0 : _reach;
    if (isLeft(anchor))
        return { _circle.region.left(), (keepsOutOfNetwork ? network.left() : _point.x() - reach) - _circle.region.left() };
    const double left = keepsOutOfNetwork ? network.right() : _point.x() + reach;
    return { left, _circle.region.right() - left };
}

// Top edge and height
std::pair<double, double> TextAnchors::rowOfText(double lostHeight) const
{
    const Anchor anchor = _place.anchor;
    const QRectF& region = _circle.region;
    const QRectF& network = _circle.networkArea;
    const double halfGap = _circle.side() / 200;
    // Centred texts lie straight above or below the node, so only a vertical distance can keep
    // them off it.
    const bool clearsNode = isCentred(anchor) ? _circle.form != Form::Segment : isFan(1) && anchor != LeftBottom;
    const double reach = clearsNode ? _reach : 0;

    if (stand() == Stand::Above)
        return { region.top() + halfGap, _point.y() - reach - region.top() - lostHeight };
    if (stand() == Stand::Below)
        return { _point.y() + reach + halfGap, region.bottom() - _point.y() - reach - lostHeight };
    // Only anchors with Stand::Beside get this far, from the widest row to the narrowest: the
    // whole diagram, the network, then a share of the network around the node.
    if (anchor == Left || anchor == Right)
        return { _circle.diagramArea.top() + halfGap, _circle.side() - lostHeight };
    if (anchor == LeftMiddle || anchor == RightMiddle)
        return { network.top() + halfGap, network.height() - lostHeight };
    // The two ends of a larger fan don't count here, so six nodes get a quarter of the network's
    // height each. isFan(3) means at least four nodes, which keeps the divisor at 2 or more.
    const double height = network.height() / (isFan(3) ? _circle.nodeCount - 2 : 2) - lostHeight;
    // Puts the gap between two texts level with the node. With a side of 400, a network 200 high
    // and the node at 150, the height is 100 - 8 = 92 and the top 102; the first text ends at 148
    // and the second starts at 152.
    return { _point.y() - height / 2 - halfGap, height };
}

TextAnchors::TextBox TextAnchors::textBox(int textCount, Secondary secondary) const
{
    const double gap = _circle.side() / 100;
    const auto [left, width] = columnOfText();
    // Each text costs one gap, taken off before the height is shared; rowOfText() puts half a gap
    // ahead of the first text.
    const auto [top, height] = rowOfText(gap * textCount);
    TextBox text { { left + gap / 2, top, width - gap, height }, isCentred(_place.anchor) ? CENTER : isLeft(_place.anchor) ? RIGHT : LEFT, TOP };

    const bool isPair = textCount == 2;
    // A second text goes to the lower half even when it is alone, unless the texts stand above the
    // node; there a single one keeps the full row and sits at its bottom, next to the node.
    if (secondary == Secondary::Yes && (isPair || stand() != Stand::Above))
        text.box.translate(0, height / 2 + gap);
    else if (stand() != Stand::Below)
        text.vAlign = isPair || stand() == Stand::Above ? BOTTOM : middle;
    return text;
}

double TextAnchors::shownHeight() const
{
    const auto [top, height] = rowOfText(0);
    // Not limited to 0: a row that lies wholly outside the shown region gives a negative height.
    return std::min(top + height, _circle.shownRegion.bottom()) - std::max(top, _circle.shownRegion.top());
}

double TextAnchors::roomBelow() const
{
    const auto [top, height] = rowOfText(0);
    const bool opensUpward = _circle.alignment == Circle::Alignment::Horizontal; // its ends are the lowest
    // Node 0 is one end of the fan. The tolerance of 1 lets the other end count as lowest too when
    // its y differs by a fraction.
    const bool isLowest = isFan(3) && opensUpward && _point.y() >= _circle.nodePoint(0).y() - 1;
    return isLowest ? std::max(0.0, _circle.shownRegion.bottom() - top - height) : 0;
}

TextAnchors::TextBox TextAnchors::captionBox(const std::optional<QRectF>& commonShape) const
{
    const double gap = _circle.side() * 0.05;
    // With a side of 400 the gap is 20 and the height 100 - 20 = 80.
    const double height = _circle.side() * 0.25 - gap;
    // Other forms ignore the common shape, so the methods below can take its presence as a sign of
    // Flare or Hub.
    const std::optional<QRectF> common = _circle.form == Form::Flare || _circle.form == Form::Hub ? commonShape : std::nullopt;
    return _place.side == Up || _place.side == Down ? captionAcross(common, gap, height) : captionBeside(common, gap, height);
}

TextAnchors::TextBox TextAnchors::captionAcross(const std::optional<QRectF>& common, double gap, double height) const
{
    const bool isBelow = _place.side == Down;
    const QRectF& network = _circle.networkArea;
    double top = 0;
    if (_circle.form == Form::Segment)
        top = (isBelow ? network.center().y() : network.top()) + gap / 2;
    else if (isBelow)
        top = (common ? common->bottom() : _point.y() + _reach) + gap / 2;
    else
        top = (common ? common->top() : _point.y() - _reach) - height - gap / 2;

    const bool startsAtCommon = common && _circle.form == Form::Flare;
    // Taken off the width as well, so the right edge stays where it is without an indent.
    const double indent = startsAtCommon ? common->width() / 2 : 0;
    const QRectF box(_circle.diagramArea.left() + gap / 2 + indent, top, _circle.side() - gap - indent, height);
    return { box, startsAtCommon ? LEFT : CENTER, isBelow ? TOP : BOTTOM };
}

TextAnchors::TextBox TextAnchors::captionBeside(const std::optional<QRectF>& common, double gap, double height) const
{
    const bool isOnLeft = _place.side == Leftward;
    const QRectF& network = _circle.networkArea;
    double edge = isOnLeft ? (common ? common->left() : _point.x() - _reach) : (common ? common->right() : _point.x() + _reach);
    double top = common && _circle.form == Form::Flare ? common->top() : _point.y() - height / 2 - gap / 2;

    if (_circle.form == Form::Segment) { // in the part of the circle that lies opposite
        const Anchor anchor = _place.anchor;
        // True for LeftTop with Rightward: the caption then lies across from the texts. A centred
        // anchor counts as not left, and falls through to the lower half either way.
        const bool facesNode = isOnLeft != isLeft(anchor);
        edge = network.center().x();
        if (facesNode && isOneOf(anchor, { Left, Right, LeftMiddle, RightMiddle }))
            top = network.center().y() - height / 2;
        else if (facesNode && isOneOf(anchor, { LeftTop, RightTop, LeftMiddleCenter, RightMiddleCenter }))
            top = network.top() + gap / 2;
        else
            top = network.center().y() + gap / 2;
    }
    // The box runs from the edge to the region's border, and the text is aligned towards the edge,
    // so it stays close to its node or shape.
    const double left = isOnLeft ? _circle.region.left() : edge;
    const double right = isOnLeft ? edge : _circle.region.right();
    return { { left + gap / 2, top, right - left - gap, height }, isOnLeft ? RIGHT : LEFT, middle };
}

} // namespace rillex::diagrams

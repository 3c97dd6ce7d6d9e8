#include "diagrams/layouts/circular/circle.h"

#include "diagrams/layouts/layout_geometry.h"
#include "diagrams/model/words.h"

namespace rillex::diagrams {

using Alignment = Circle::Alignment;
using Form = Circle::Form;

static Form formOf(const QString& subType)
{
    static const QHash<QString, Form> forms = {
        { STR_RING, Form::Ring },
        { STR_HUB, Form::Hub },
        { STR_SPOKES, Form::Spokes },
        { STR_FLARE, Form::Flare },
        { STR_SEGMENT, Form::Segment },
        { STR_FLOW, Form::Flow },
    };
    return forms.value(subType, Form::Other);
}

static Alignment alignmentOf(const QString& name)
{
    static const QHash<QString, Alignment> alignments = {
        { STR_CIRCULAR_ALIGN_2, Alignment::Second },
        { STR_CIRCULAR_ALIGN_3, Alignment::Third },
        { STR_VERTICAL, Alignment::Vertical },
        { STR_HORIZONTAL, Alignment::Horizontal },
    };
    return alignments.value(name, Alignment::First);
}

static QRectF squareIn(const QRectF& box, double side, const QString& hAlign = CENTER, const QString& vAlign = CENTER)
{
    return alignedIn(box, { side, side }, hAlign, vAlign);
}

// With a little of the margins around the box
static QRectF shownPartOf(const QRectF& region, const LayoutSettings& settings)
{
    constexpr double usual = 0.05;
    constexpr double aboveFooter = 0.025;
    constexpr double atTitle = 0.015;
    const auto hidden = [&](Qt::Edge edge, double margin) {
        const double free = settings.graphicHeight * (settings.edgeAtTitle == edge ? atTitle : margin);
        return std::max(0.0, (settings.height - settings.graphicHeight) / 2 - free);
    };
    return region.adjusted(0, hidden(Qt::TopEdge, usual), 0, -hidden(Qt::BottomEdge, settings.liesAboveFooter ? aboveFooter : usual));
}

// From the middle to the texts beside the nodes, in sides of the figure
static double reachOf(Form form, int nodeCount)
{
    if (form == Form::Flare)
        return 0.4;
    const bool standsOnCorners = nodeCount == 4 && (form == Form::Hub || form == Form::Spokes);
    return form == Form::Segment ? 0.25 : standsOnCorners ? 0.28 : 0.34;
}

// A fan that opens to the right has all its texts there.
static bool opensToRight(const LayoutSettings& settings)
{
    return formOf(settings.diagramSubType) == Form::Flare && settings.diagramAlignment == STR_VERTICAL;
}

// In a place that is higher than wide, the texts beside the nodes need more of the width. So do long words, and those beside a fan, which is
// wider than a circle; up to three nodes have theirs above them.
double figureSide(const QRectF& region, const LayoutSettings& settings)
{
    constexpr double longWord = 95;
    constexpr double easyToRead = 1.5; // times the smallest size
    constexpr double withSentences = 2.2; // where the place is no wider than high
    if (opensToRight(settings))
        return std::min(region.width() * 0.9, region.height());
    const double mostOfWidth = settings.graphicWidth < settings.graphicHeight ? 0.75 : 1;
    const double side = std::min(region.width() * mostOfWidth, region.height());
    const Form form = formOf(settings.diagramSubType);
    const bool isFan = form == Form::Flare;
    if (isFan && (settings.diagramAlignment != STR_HORIZONTAL || settings.noOfNodes <= 3))
        return side;
    const bool isLow = isFan && settings.noOfNodes > 4; // its texts lie close above each other, and closer in a smaller one
    const double narrowness
        = isFan || form == Form::Segment || settings.noOfNodes < 4 ? 0 : std::clamp(3 - 2 * settings.graphicWidth / settings.graphicHeight, 0.0, 1.0);
    const double forWord = std::lerp(easyToRead, withSentences, narrowness) * settings.wordWidth;
    const double forWords = isLow ? longWord : std::max(forWord, isFan ? longWord : 0);
    return std::min(side, std::max(region.width() / 2 - forWords, region.width() / 4) / reachOf(form, settings.noOfNodes));
}

Circle::Circle(const LayoutSettings& settings, const QRectF& nodeRegion)
    : form(formOf(settings.diagramSubType)),
      alignment(alignmentOf(settings.diagramAlignment)),
      nodeCount(settings.noOfNodes),
      region(nodeRegion),
      shownRegion(shownPartOf(region, settings)),
      diagramArea(squareIn(region, figureSide(region, settings), opensToRight(settings) && settings.isNarrow() ? LEFT : CENTER)),
      networkArea(squareIn(diagramArea, side() * 0.5)),
      nodeSide(side() * (nodeCount > 4 ? 0.2 : 0.23))
{
    if (form != Form::Flare) {
        commonSide = side() * (form == Form::Ring ? 0.25 : 0.2);
    } else if (alignment == Alignment::Vertical) {
        commonSide = side() * 0.4;
        networkArea = squareIn(diagramArea, side() * 0.6, LEFT, CENTER);
    } else if (alignment == Alignment::Horizontal) {
        commonSide = side() * 0.35;
        networkArea = squareIn(diagramArea, side() * 0.6, CENTER, BOTTOM);
    }
    fillHeight();
    keepOffTitle(settings);
}

// Where the width has kept a circle small, it becomes an oval, so that the texts beside its nodes have more lines.
void Circle::fillHeight()
{
    constexpr double mostOfHeight = 0.5; // the rest is for the texts above and below
    constexpr double mostOfWidth = 1.6;
    const bool isDrawnRound = form == Form::Ring || form == Form::Segment || form == Form::Flare;
    if (isDrawnRound || nodeCount < 5)
        return;
    const double width = networkArea.width();
    const double height = std::clamp(shownRegion.height() * mostOfHeight, width, width * mostOfWidth);
    networkArea.adjust(0, (width - height) / 2, 0, (height - width) / 2);
}

// A text right under the slide's title would seem to belong to it. So the circle gives way, and is smaller where it lacks the room.
void Circle::keepOffTitle(const LayoutSettings& settings)
{
    constexpr double heightOfTexts[] = { 0, 42, 76 }; // of a node with short ones, and the gap to the title
    if (!settings.edgeAtTitle || settings.isImagePlaceHolder || networkArea.isEmpty())
        return;
    QRectF used = networkArea;
    for (int node = 0; node < nodeCount; ++node) {
        const QPointF point = nodePoint(node);
        const bool isInMiddle = std::abs(point.x() - networkArea.center().x()) < 1;
        const double reach = heightOfTexts[std::clamp(settings.noOfTextItems, 0, 2)]
            + (form != Form::Segment && (isInMiddle || form == Form::Flare) ? nodeSide / 2 : 0);
        used |= QRectF(point.x(), point.y() - reach, 1, 2 * reach);
    }
    const double margin = (settings.height - settings.graphicHeight) / 2;
    const bool isBelow = settings.edgeAtTitle == Qt::TopEdge;
    const double lackingAbove = (isBelow ? region.top() + margin : shownRegion.top()) - used.top();
    const double lackingBelow = used.bottom() - (isBelow ? shownRegion.bottom() : region.bottom() - margin);
    const double excess = std::clamp(lackingAbove + lackingBelow, 0.0, networkArea.height() / 4);
    const double scale = 1 - excess / (networkArea.height() + nodeSide);
    for (QRectF* area : { &diagramArea, &networkArea })
        *area = alignedIn(*area, area->size() * scale, CENTER, CENTER);
    nodeSide *= scale;
    commonSide *= scale;
    const double down = std::max(0.0, lackingAbove - excess / 2) - std::max(0.0, lackingBelow - excess / 2);
    for (QRectF* area : { &region, &diagramArea, &networkArea })
        area->translate(0, down);
}

// Of the first node, from the top of the circle.
static double startAngleOf(const Circle& circle)
{
    static constexpr double angles[][7] = {
        // 1    2    3    4    5    6  more nodes
        { 0, 0, 0, 0, 0, 0, 0 },
        { 0, 270, 0, 0, 0, 30, 0 },
        { 45, 270, 60, 45, 36, 45, 45 },
        { 90, 45, 30, 0, 0, 0, 0 },
        { 0, 315, 300, 270, 270, 270, 270 },
    };
    const int count = circle.nodeCount;
    if (circle.form == Form::Segment && circle.alignment == Alignment::Third && (count < 2 || count > 5))
        return 30;
    return angles[int(circle.alignment)][count >= 1 && count <= 6 ? count - 1 : 6];
}

static double nodeAngleOf(const Circle& circle, int node)
{
    if (circle.alignment == Alignment::Third && circle.nodeCount == 6 && circle.form != Form::Segment)
        return 45 * (node < 3 ? node : node + 1); // three on each side
    if (circle.form != Form::Flare)
        return divided(360, circle.nodeCount) * node;
    return divided(180, circle.nodeCount > 3 ? circle.nodeCount - 1 : circle.nodeCount) * node;
}

QPointF Circle::nodePoint(int node) const
{
    const QPointF centre = networkArea.center();
    const double reach = networkArea.width() / 2;
    const QPointF way = getPointAfterRotation(startAngleOf(*this) + nodeAngleOf(*this, node), { 0, -reach }, {});
    return centre + QPointF(way.x(), way.y() * divided(networkArea.height(), networkArea.width()));
}

QPointF Circle::commonCorner(QSizeF shape) const
{
    const QSizeF free = networkArea.size() - shape;
    const double left = form == Form::Flare && alignment == Alignment::Vertical ? 0 : 0.5;
    const double top = form == Form::Flare && alignment == Alignment::Horizontal ? 0.75 : 0.5;
    return networkArea.topLeft() + QPointF(free.width() * left, free.height() * top);
}

Circle::Row Circle::row() const
{
    if (alignment == Alignment::Vertical)
        return Row::Vertical;
    if (alignment == Alignment::Horizontal)
        return Row::Horizontal;
    return alignment == (nodeCount == 2 || nodeCount == 6 ? Alignment::First : Alignment::Third) ? Row::Turned : Row::Plain;
}

} // namespace rillex::diagrams

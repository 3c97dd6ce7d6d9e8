// A unique style: what its file says.
#include "charts/model/vo/vo_chart_style.h"

#include "charts/model/xml_constants.h"
#include "charts/utils/charts_util.h"

namespace rillex::charts {

using namespace XMLConstants;

namespace {

constexpr QSizeF designSize(1024, 768);

QRectF shrunk(const QRectF& area, double inset)
{
    return area.adjusted(inset, inset, -inset, -inset);
}

} // namespace

// The two axes scale independently, so a chart of 2048 by 768 gives 2 and 1. An empty size or a
// style without its file gives 1 and 1, which keeps areas unscaled instead of collapsing them to
// zero.
QPointF VOChartStyle::viewScale() const
{
    return isDesigned() && !_size.isEmpty() ? QPointF(_size.width() / designSize.width(), _size.height() / designSize.height()) : QPointF(1, 1);
}

// Each number is scaled and cut on its own. In a chart of 512 by 384, the area 100, 75, 301, 200
// becomes 50, 37, 150, 100.
QRectF VOChartStyle::stretched(const QRectF& area) const
{
    const QPointF scale = viewScale();
    return { std::trunc(area.x() * scale.x()), std::trunc(area.y() * scale.y()), std::trunc(area.width() * scale.x()),
        std::trunc(area.height() * scale.y()) };
}

// Numbers that the list lacks count as 0, so a short or missing attribute gives an area without
// size.
QRectF VOChartStyle::rectangleIn(const Xml& element, const QString& attribute) const
{
    const QList<double> numbers = ChartsUtil::numbersIn(element, attribute);
    return stretched({ numbers.value(0), numbers.value(1), numbers.value(2), numbers.value(3) });
}

// The background comes first: it sets _available, in which the legend and callouts are placed, and
// backgroundPlaceholder, which decides about the intermediate stop.
void VOChartStyle::readStyleFile()
{
    if (const Xml background = _styleXml.child(nodeBackground)) {
        backgroundType = background.attribute(attrType);
        const QString path = background.attribute(u"path"_s);
        // Without a path the result stays empty, so that the folder alone is not taken for a
        // background.
        backgroundPath = path.isEmpty() ? QString() : _folder + u'/' + path;
        animation = background.flag(nodeAnimation);
        colorObject = background.flag(u"colorObject"_s);
        backgroundPlaceholder = background.flag(nodePlaceholder);
        // The graphic starts with the whole content area. placeLegendAndCallouts() may narrow it
        // afterwards, while _available keeps the full one.
        _available = backgroundContentArea = rectangleIn(background, u"contentArea"_s);
    }
    placeLegendAndCallouts();
    readHighlight();
    if (const Xml frames = _styleXml.child(nodeAnimation); frames && backgroundType == u"swf") {
        // The entrance is the first element below the animation, whatever its name, so the order
        // in the file matters.
        const Xml entrance = frames.elements().value(0);
        backGroundStartFrame = entrance.integer(u"start"_s);
        backGroundEndFrame = entrance.integer(u"end"_s);
        chartShowFrame = entrance.integer(u"chart"_s);
        // -1 means no stop. Only a graphic inside the background's placeholder has the background
        // wait for it.
        intermediateStop = backgroundPlaceholder ? entrance.integer(u"intermediateStop"_s) : -1;
    }
}

void VOChartStyle::placeLegendAndCallouts()
{
    const double side = std::min(_available.width(), _available.height());
    const auto centered = [this](double width, double height) {
        return QPointF(
            std::trunc(_available.x() + (_available.width() - width) / 2), std::trunc(_available.y() + (_available.height() - height) / 2));
    };
    const Xml legend = _styleXml.child(nodeLegendsArea);
    const bool isLeft = voLayout.legendPosition == ChartConstants::positionLeft;
    // A legend without a position goes to the right.
    const bool isRight = voLayout.legendPosition == ChartConstants::positionRight || voLayout.legendPosition.isEmpty();
    double inset = 0;
    if (const Xml panel = _styleXml.child(u"legendPanel"_s))
        legendPanel = { toColor(panel.attribute(u"color"_s)), panel.number(u"alpha"_s, 1) };
    // An area in the file wins over the legend's position, and the graphic then keeps the file's
    // content area.
    if (hasLegend() && legend) {
        legendsColumnCount = legend.integer(u"columnCount"_s);
        legendsArea = stretched({ legend.number(attrX), legend.number(attrY), legend.number(u"w"_s), legend.number(u"h"_s) });
    } else if (hasLegend() && !isLeft && !isRight) {
        // Shares the division of the default style, applied to the content area in place of the
        // whole chart.
        splitVertically(_available);
    } else if (hasLegend()) {
        // The graphic gets a square of the shorter side and the legend the remaining length. A
        // content area of 900 by 400 gives a square of 400 with an inset of 30, so 340 by 340 for
        // the graphic, and a legend of 500 by 400.
        legendsColumnCount = 1;
        inset = std::trunc(side * 0.075);
        const double length = std::max(_available.width(), _available.height()) - side;
        const QPointF corner = centered(side + length, side);
        chartAlign = ChartConstants::alignHorizontal;
        backgroundContentArea = shrunk({ corner.x() + (isLeft ? length : 0), corner.y(), side, side }, inset);
        legendsArea = { corner.x() + (isLeft ? 0 : side), corner.y(), length, side };
    }
    if (hasCallouts()) {
        // Callouts replace the graphic's area set above with a centred square, leaving room around
        // it. A side of 400 gives 320, and from 480 on it stays at 384, which is just 0.8 * 480,
        // so the size does not jump.
        const double square = side < 480 ? std::trunc(side * 0.8) : 384;
        chartAlign = ChartConstants::alignHorizontal;
        backgroundContentArea = shrunk({ centered(square, square), QSizeF(square, square) }, inset);
    }
}

// Without a highlight element everything stays as it was, the frames below included.
void VOChartStyle::readHighlight()
{
    const Xml highlight = _styleXml.child(nodeHighlight);
    if (!highlight)
        return;
    highlightBG = highlight.flag(nodeBackground);
    highlightPlaceholder = highlight.flag(nodePlaceholder);
    const QString align = highlight.attribute(u"textAlign"_s);
    highlightTxtAlign = align.isEmpty() ? ChartConstants::positionLeft : align;
    highlightGraphicArea = rectangleIn(highlight, u"graphicsArea"_s);
    highlightTxtArea = rectangleIn(highlight, u"textArea"_s);
    // A percentage, so 75 gives 0.75, and a file that names no size gives 1.
    calloutScale = highlight.integer(u"calloutSize"_s, 100) / 100.0;

    // These frames are read whatever the background's type, unlike those of the entrance.
    const Xml show = _styleXml.child(nodeAnimation).child(u"showHighlight"_s);
    const Xml hide = _styleXml.child(nodeAnimation).child(u"hideHighlight"_s);
    highlightShowStart = show.integer(u"start"_s);
    highlightShowEnd = show.integer(u"end"_s);
    highlightHideStart = hide.integer(u"start"_s);
    highlightHideEnd = hide.integer(u"end"_s);
}

} // namespace rillex::charts

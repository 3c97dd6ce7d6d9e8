/*
 * Gives a chart item its highlight sprite, the coloured grounds behind its value and label, and
 * the geometry by which a highlight callout is sized and placed. Sprites are made at first use,
 * kept in members and redrawn on later calls. The callout methods change nothing: they map the
 * item into its chart and weigh the room on either side of it.
 */
#include "charts/view/core/base_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int calloutMargin = 30;
constexpr int groundOverhang = 5;

} // namespace

Sprite* BaseSeriesItem::chartHighlightGraphics(const QImage&)
{
    if (!spHighlightGraphics)
        spHighlightGraphics = make<Sprite>();
    // Checked apart from creation, so a sprite that was taken off the display list is put back
    // instead of made anew.
    if (!spHighlightGraphics->parent())
        addChild(spHighlightGraphics);
    return spHighlightGraphics;
}

Sprite* BaseSeriesItem::valueBG()
{
    return textValue ? drawTextGround(spValueBG, textValue, textValue->highlightBgColor) : nullptr;
}

Sprite* BaseSeriesItem::labelBG()
{
    return chartLabel() ? drawTextGround(spLabelBG, chartLabel(), _voThemes->voHighlight.highlightItemColor) : nullptr;
}

Sprite* BaseSeriesItem::drawTextGround(Ref<Sprite>& ground, const TextFieldSprite* text, quint32 color)
{
    // True for a value that raiseValue() moved to the series, and for a label nested deeper in the
    // item. The ground then goes into the text's own parent, at the text's index, which puts it
    // directly behind. A label outside the item gets its ground in the item itself.
    const bool isElsewhere = text->parent() != this && (text == textValue || text->isWithin(this)); // behind all else or above it
    if (!ground && isElsewhere)
        ground = text->parent()->addChildAt(make<Sprite>(), text->parent()->childIndex(text));
    else if (!ground)
        ground = addChildAt(make<Sprite>(), std::max(2, childIndex(spHighlightGraphics) + 1));
    const QRectF field = text->textField()->boundsIn(ground->parent());
    ground->move(field.x() - groundOverhang, field.y());
    // Each call hands the ground back invisible, even one shown before. The caller has to raise
    // the alpha.
    ground->setAlpha(0);
    ground->graphics().redraw([&](Graphics& graphics) {
        graphics.beginFill(color);
        // A field of 40 by 20 gets a ground of 50 by 20 with a corner value of 3.
        graphics.drawRoundRect(0, 0, field.width() + 2 * groundOverhang, field.height(), 0.15 * field.height());
        graphics.endFill();
    });
    return ground;
}

QSize BaseSeriesItem::getCalloutSize() const
{
    const BaseChart* view = chart();
    if (!view || !_voData)
        return { 450, 124 };
    const int w = toInteger(view->width()), h = toInteger(view->height());
    const QPointF first = mapTo(view, {}), last = mapTo(view, { unscaledWidth, unscaledHeight });
    // The callout goes above or below the item, whichever has more room. In a chart of 800 by 600
    // with the item from y 200 to 300, that is 300 below against 200 above, so the size is 370 by
    // 270.
    if (_voData->chartAlignment == alignHorizontal)
        return { w / 2 - calloutMargin, std::max(h - toInteger(last.y()), toInteger(first.y())) - calloutMargin };
    // Here it goes to the left or right, but takes no more than half the chart. With the item from
    // x 100 to 200 in the same chart, 600 on the right is cut to 400, which gives 370 by 570.
    return { std::min(std::max(w - toInteger(last.x()), toInteger(first.x())), w / 2) - calloutMargin, h - calloutMargin };
}

CalloutPlace BaseSeriesItem::getHighlightCalloutPosition(int width, int height) const
{
    const QRectF anchor = textValue ? QRectF(textValue->mapTo(this, {}), textValue->rectBounds().size())
        : chartGraphics()           ? chartGraphics()->boundsIn(this)
                                    : rectViewDimensions;
    const double left = anchor.center().x() - width / 2.0;
    const QPointF above = getGlobalPosition(left, anchor.top() - height);
    // Above is preferred. Only if the callout's top would pass the chart's upper limit does it
    // move below the anchor. Without a chart there is no limit to test.
    const bool fitsAbove = !chart() || above.y() >= chart()->baseChartDrawGlobleMove().y();
    const double y = fitsAbove ? above.y() : getGlobalPosition(left, anchor.bottom()).y();
    return { .x = std::trunc(above.x()), .y = std::trunc(y), .pointerSide = fitsAbove ? positionTop : positionBottom, .calloutVPos = positionCenter };
}

QRectF BaseSeriesItem::mark() const
{
    return mcPointObject() ? mcPointObject()->boundsIn(this) : QRectF();
}

QRectF BaseSeriesItem::shapeBounds() const
{
    // A chart item that has drawn nothing yet has empty bounds and is passed over for the chart
    // graphics, then for the view rectangle.
    const DisplayObject* shape = spChartItem && !spChartItem->bounds().isEmpty() ? spChartItem.get() : chartGraphics();
    return shape ? shape->worldMatrix().mapRect(shape->bounds()) : worldMatrix().mapRect(rectViewDimensions);
}

} // namespace rillex::charts

/*
 * Finds where a highlight's callout stands and on which side its pointer sits. The functions take
 * boxes in the item's own coordinates, convert candidate corners to the stage, and compare them
 * there with the room that the chart leaves. Each first tries its preferred side and falls back to
 * the opposite one, without testing whether that one has room. The result names the pointer's side
 * and, in calloutVPos, the callout's alignment to its anchor.
 */
#include "charts/families/anchored_callout.h"

#include "charts/view/core/base_chart_container.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

// On the stage. Without a chart there is none.
std::optional<QRectF> roomAround(const BaseSeriesItem& item)
{
    constexpr int margin = 20;
    const DisplayObject* whole = item.voData() ? item.voData()->baseChartContainer.get() : nullptr;
    // The container is preferred, as it may hold more than this item's chart; the chart is the
    // fallback.
    if (!whole && !(whole = item.chart()))
        return {};
    return QRectF(whole->toStage({}), whole->toStage({ whole->width(), whole->height() })).adjusted(margin, margin, -margin, 0);
}

} // namespace

CalloutPlace calloutPlaceAt(const BaseSeriesItem& item, QPointF anchor, QSize callout)
{
    // A box without extent has its top and bottom at the anchor, so a callout that finds no room
    // above starts right at that point.
    return calloutPlaceAt(item, QRectF(anchor, anchor), callout);
}

CalloutPlace calloutPlaceAt(const BaseSeriesItem& item, const QRectF& box, QSize callout)
{
    const std::optional<QRectF> room = roomAround(item);
    if (!room)
        return {};
    const QPointF anchor(box.center().x(), box.top());
    const double half = callout.width() / 2.0;
    // The corner that a centred callout would have above the box. Rounding happens in the item's
    // coordinates, before the conversion to the stage.
    const QPoint corner(toInteger(anchor.x() - half), toInteger(anchor.y() - callout.height()));
    const QRectF above(item.toStage(corner), item.toStage(QPoint(toInteger(anchor.x() + half), toInteger(anchor.y()))));

    const bool fitsAbove = room->top() < above.top();
    CalloutPlace place { .x = above.left(),
        .y = fitsAbove ? above.top() : item.toStage(box.bottomLeft()).y(),
        .pointerSide = fitsAbove ? positionTop : positionBottom,
        .calloutVPos = positionCenter };
    if (room->left() < above.left() && above.right() < room->right())
        return place;
    const bool crossesLeft = room->left() > above.left();
    // Moves the callout by half its width so that one of its edges meets the anchor. With a width
    // of 60, an anchor at x 10 gives a corner of -20; crossing the left edge moves it to 10, and
    // the callout spans 10 to 70. At an anchor of 200 that crosses the right edge, 170 becomes
    // 140, and it spans 140 to 200.
    place.x = item.toStage({ corner.x() + (crossesLeft ? half : -half), 0 }).x();
    place.calloutVPos = crossesLeft ? positionLeft : positionRight;
    return place;
}

CalloutPlace calloutPlaceBeside(const BaseSeriesItem& item, const QRectF& box, QSize callout)
{
    const std::optional<QRectF> room = roomAround(item);
    // Without a known room the right side is taken.
    const bool fitsRight = !room || item.toStage({ box.right() + callout.width(), 0 }).x() < room->right();
    const QPointF corner = item.toStage({ fitsRight ? box.right() : box.left() - callout.width(), box.center().y() - callout.height() / 2.0 });
    return { .x = corner.x(), .y = corner.y(), .pointerSide = fitsRight ? positionLeft : positionRight, .calloutVPos = positionMiddle };
}

CalloutPlace calloutPlaceOver(const BaseSeriesItem& item, const QRectF& box, double center, QSize callout, double reach)
{
    const BaseChart* chart = item.chart();
    // The part of the callout that lies left of the centre: 0.5 centres it, 0 starts it there and
    // 1 ends it there.
    const auto stageX = [&](double partLeftOfCenter) { return item.toStage({ center - callout.width() * partLeftOfCenter, 0 }).x(); };
    const double above = item.toStage({ 0, box.top() - callout.height() }).y();
    const bool fitsAbove = !chart || above >= chart->baseChartDrawGlobleMove().y();
    CalloutPlace place {
        .x = stageX(0.5),
        .y = fitsAbove ? above : item.toStage({ 0, box.bottom() }).y(),
        .pointerSide = fitsAbove ? positionTop : positionBottom,
        .calloutVPos = positionCenter,
    };
    // Below the box reach does not count, and half the width must fit. The left edge is compared
    // on the stage, the right end in the item's own coordinates, and the left one wins when both
    // are crossed.
    if (chart && stageX(fitsAbove ? reach : 0.5) < chart->toStage({}).x()) {
        place.x = stageX(0);
        place.calloutVPos = positionLeft;
    } else if (center + callout.width() / 2.0 > item.width()) {
        place.x = stageX(1);
        place.calloutVPos = positionRight;
    }
    return place;
}

QSize calloutRoomOf(const BaseSeriesItem& item, int margin)
{
    const BaseChart* chart = item.chart();
    // With the default margin, 30 is taken off the width and 15 off the height. Without a chart
    // the size is Qt's invalid one, -1 by -1.
    return chart ? QSize(toInteger(chart->width() - margin), toInteger(chart->height() - margin / 2.0)) : QSize();
}

void giveValueHighlightGround(const BaseSeriesItem& item)
{
    TextFieldSprite* value = item.chartValue();
    if (!value || !item.voData())
        return;
    const VOHighlight& colors = item.voData()->voThemes.voHighlight;
    value->showBgShape = true;
    value->highlightBgColor = colors.highlightItemColor;
    value->highlightTxtColor = colors.highlightValueInnerColor;
}

} // namespace rillex::charts

#include "charts/families/anchored_callout.h"

#include "charts/view/core/base_chart_container.h"

namespace rillex::charts {

using namespace ChartConstants;

CalloutPlace calloutPlaceAt(const BaseSeriesItem& item, QPointF anchor, QSize callout)
{
    constexpr int margin = 20;
    const DisplayObject* whole = item.voData() ? item.voData()->baseChartContainer.get() : nullptr;
    if (!whole && !(whole = item.chart()))
        return {};
    const QRectF room = QRectF(whole->toStage({}), whole->toStage({ whole->width(), whole->height() })).adjusted(margin, margin, -margin, 0);
    const double half = callout.width() / 2.0;
    const QPoint corner(toInteger(anchor.x() - half), toInteger(anchor.y() - callout.height()));
    const QRectF above(item.toStage(corner), item.toStage(QPoint(toInteger(anchor.x() + half), toInteger(anchor.y()))));

    const bool fitsAbove = room.top() < above.top();
    CalloutPlace place { .x = above.left(),
        .y = fitsAbove ? above.top() : item.toStage(anchor).y(),
        .pointerSide = fitsAbove ? positionTop : positionBottom,
        .calloutVPos = positionCenter };
    if (room.left() < above.left() && above.right() < room.right())
        return place;
    const bool crossesLeft = room.left() > above.left();
    place.x = item.toStage({ corner.x() + (crossesLeft ? half : -half), 0 }).x();
    place.calloutVPos = crossesLeft ? positionLeft : positionRight;
    return place;
}

QSize calloutRoomOf(const BaseSeriesItem& item, int margin)
{
    const BaseChart* chart = item.chart();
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

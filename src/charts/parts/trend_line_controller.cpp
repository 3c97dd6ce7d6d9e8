#include "charts/parts/trend_line_controller.h"

#include "runtime/time/tween.h"

namespace rillex::charts {

using namespace ChartConstants;

std::optional<TrendLineController::Caption> TrendLineController::placeLine()
{
    constexpr QSizeF fullRoom(450, 124);
    _line = _trendOnStage ? QLineF(fromStage(_trendOnStage->p1()), fromStage(_trendOnStage->p2())) : QLineF();
    _drawnPart = 1;
    draw();
    if (!_trendOnStage)
        return {};

    // One corner of the caption touches the line's middle, on the side that the line leaves free.
    const QSizeF room = fullRoom * std::min({ 1.0, _viewArea.width() / 2.2 / fullRoom.width(), _viewArea.height() / 2 / fullRoom.height() });
    const bool descends = _line.y1() <= _line.y2();
    if (isLying())
        return Caption { { .pointerSide = _line.center().x() < room.width() ? positionRight : positionLeft,
                             .calloutVPos = descends ? positionTop : positionBottom },
            room };
    return Caption { { .pointerSide = _line.center().y() < room.height() ? positionTop : positionBottom,
                         .calloutVPos = descends ? positionLeft : positionRight },
        room };
}

QList<TrendLineController::CaptionPlace> TrendLineController::captionPlaces(const Caption& caption, QSizeF size) const
{
    constexpr double step = 0.02;
    QList<CaptionPlace> places;
    for (const CalloutPlace& sides : { caption.sides, opposite(caption.sides) }) {
        const bool standsRight = isLying() ? sides.pointerSide == positionRight : sides.calloutVPos == positionLeft;
        const bool standsBelow = (isLying() ? sides.calloutVPos : sides.pointerSide) == positionTop;
        for (const double part : outwardFrom(0.5, step, 1)) {
            const QRectF place(_line.pointAt(part) - QPointF(standsRight ? 0 : size.width(), standsBelow ? 0 : size.height()), size);
            places.append({ place.topLeft(), sides });
        }
    }
    return places;
}

void TrendLineController::growTo(double part, double seconds, const Callback<>& ended)
{
    const auto step = [this, from = _drawnPart, part](double way) {
        _drawnPart = std::lerp(from, part, way);
        draw();
    };
    tweenSteps(this, u"numPointInterpolateValue"_s, seconds, { this, step }, { .onComplete = ended, .onLost = ended });
}

void TrendLineController::draw()
{
    graphics().clear();
    if (_line.isNull() || _drawnPart <= 0)
        return;
    const QPointF end = _line.pointAt(_drawnPart);
    graphics().setLine(3, _data->voThemes.fontColorItemHighlight);
    graphics().moveTo(_line.x1(), _line.y1());
    graphics().lineTo(end.x(), end.y());
}

} // namespace rillex::charts

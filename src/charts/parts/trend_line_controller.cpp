/*
 * Draws a straight line up to a part that a tween can move, with gaps where texts lie, and works
 * out where its caption may stand. placeLine() has to come first: it converts the stage points,
 * collects the texts and chooses the caption's sides and room, and the other methods build on that
 * line. Growing changes only the drawn part and redraws.
 */
#include "charts/parts/trend_line_controller.h"

#include "runtime/time/tween.h"

#include <algorithm>

namespace rillex::charts {

using namespace ChartConstants;

std::optional<TrendLineController::Caption> TrendLineController::placeLine()
{
    // The caption's room at full size. It shrinks in proportion for a small view: 660 by 400 gives
    // the factor 300 / 450, and so a room of 300 by about 83.
    constexpr QSizeF fullRoom(450, 124);
    _line = _trendOnStage ? QLineF(fromStage(_trendOnStage->p1()), fromStage(_trendOnStage->p2())) : QLineF();
    _texts = textsOn(*this);
    _drawnPart = 1;
    draw();
    if (!_trendOnStage)
        return {};

    // One corner of the caption touches the line's middle, on the side that the line leaves free.
    const QSizeF room = fullRoom * std::min({ 1.0, _viewArea.width() / 2.2 / fullRoom.width(), _viewArea.height() / 2 / fullRoom.height() });
    // y grows downward, so the line rises when the signs differ: from (0, 100) to (200, 20) dx is
    // 200 and dy is -80.
    const bool rises = (_line.dx() >= 0) != (_line.dy() >= 0); // to the right
    if (isLying()) {
        const bool standsRight = _line.center().x() < room.width();
        return Caption {
            { .pointerSide = standsRight ? positionRight : positionLeft, .calloutVPos = standsRight == rises ? positionTop : positionBottom }, room
        };
    }
    // The caption stands above unless the middle is too near the top. Below a rising line the free
    // side is to the right, so the caption's left edge takes the point.
    const bool standsBelow = _line.center().y() < room.height();
    return Caption {
        { .pointerSide = standsBelow ? positionTop : positionBottom, .calloutVPos = standsBelow == rises ? positionLeft : positionRight }, room
    };
}

QList<TrendLineController::CaptionPlace> TrendLineController::captionPlaces(const Caption& caption, QSizeF size) const
{
    constexpr double step = 0.02;
    QList<CaptionPlace> places;
    // The preferred sides are listed completely before the opposite ones, so the order of the list
    // is an order of preference.
    for (const CalloutPlace& sides : { caption.sides, opposite(caption.sides) }) {
        const bool standsRight = isLying() ? sides.pointerSide == positionRight : sides.calloutVPos == positionLeft;
        const bool standsBelow = (isLying() ? sides.calloutVPos : sides.pointerSide) == positionTop;
        for (const double part : outwardFrom(0.5, step, 1)) {
            // A caption of 100 by 40 that stands left of and above (200, 150) gets its top left
            // corner at (100, 110).
            const QRectF place(_line.pointAt(part) - QPointF(standsRight ? 0 : size.width(), standsBelow ? 0 : size.height()), size);
            places.append({ place.topLeft(), sides });
        }
    }
    return places;
}

void TrendLineController::growTo(double part, double seconds, const Callback<>& ended)
{
    // Starts from the part drawn now, so that hiding in the middle of a show does not jump to the
    // full line first.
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
    graphics().setLine(3, _data->voThemes.fontColorItemHighlight);
    double begin = 0;
    const auto drawUpTo = [&](double end) {
        const QPointF from = _line.pointAt(begin), to = _line.pointAt(end);
        graphics().moveTo(from.x(), from.y());
        graphics().lineTo(to.x(), to.y());
    };
    // About one unit of length for each step: a line of 200 gives 0.005. The lower bound keeps the
    // step from exceeding 1 on very short lines.
    const double step = 1 / std::max(_line.length(), 1.0);
    for (double part = 0; part < _drawnPart; part += step) {
        const QPointF point = _line.pointAt(part);
        if (std::ranges::none_of(_texts, [&point](const QRectF& text) { return text.contains(point); }))
            continue;
        if (begin < part)
            drawUpTo(part);
        // The next stretch can begin only behind this point. While the points stay inside a text,
        // begin moves along with them and nothing is drawn.
        begin = part + step;
    }
    if (begin < _drawnPart)
        drawUpTo(_drawnPart);
}

} // namespace rillex::charts

/*
 * Places a dashed line across the view area, either at a value measured along the grid or at the
 * edge of a row, and offers the caption places on both sides of it. The line is made anew on each
 * placement, while the state of its wipe is kept here and applied to the new one. Showing, hiding
 * and resetting are one movement of a clip window along the line.
 */
#include "charts/parts/base_line_controller.h"

#include "charts/view/core/base_chart.h"

namespace rillex::charts {

using namespace ChartConstants;

namespace {

constexpr int dash = 8;
constexpr int captionPad = 30;
constexpr int captionDistance = 13;
constexpr double captionShareAlong = 0.8;

} // namespace

// The negated comparison also turns away a range that is not a number. A lying chart gets an
// upright line, mirrored if it grows leftward: a length of 100 in a width of 400 is then at 300.
// In an upright chart y grows downward, so a length of 120 in a height of 300 is at 180.
std::optional<BaseLineController::Place> BaseLineController::placeAtValue() const
{
    const auto* chart = as<BaseChart>(parent());
    if (!chart || !(_data->maxRange > 0) || !std::isfinite(_data->baseLineValue))
        return {};
    const double length = chart->lengthInGrid(_data->baseLineValue);
    if (isLying())
        return Place { Qt::Vertical, chart->growsLeftward() ? _viewArea.width() - length : length };
    return Place { Qt::Horizontal, std::trunc(_viewArea.height() - length) };
}

// The rows of bars go upward.
std::optional<BaseLineController::Place> BaseLineController::placeAtRow() const
{
    // An index outside the list gives an empty reference, and so no line, just as a destroyed row
    // does.
    const BaseSeries* row = _series.value(toInteger(_data->baseLineItem)).get();
    if (!row)
        return {};
    if (isLying())
        return Place { Qt::Horizontal, row->mapTo(this, { 0, 0 }).y() };
    return Place { Qt::Vertical, row->mapTo(this, { row->width(), 0 }).x() };
}

// The caption takes the larger side.
std::optional<BaseLineController::Caption> BaseLineController::placeLine()
{
    // Disposed before any early return, so that no old line stays where there is no place for one.
    dispose(_line);
    const bool hasAxis = isLying() || _data->chartAlignment == alignVertical;
    const auto place = _data->baseLineType == u"type 1" ? placeAtValue() : _data->baseLineType == u"type 2" ? placeAtRow() : std::nullopt;
    if (!hasAxis || !place)
        return {};

    const bool isUpright = place->orientation == Qt::Vertical;
    const int thickness = isLying() ? 3 : 2;
    _line = make<MeasurementLine>(place->orientation, MeasurementLine::Looks { _data->voThemes.gridColor, 1, u"dash"_s, dash, dash });
    addChildAt(_line, 0);
    _line->place(isUpright ? QRectF(place->position, 0, thickness, _viewArea.height()) : QRectF(0, place->position, _viewArea.width(), thickness));
    // Only after the line is a child and has its position, because the texts are measured in its
    // coordinates.
    _line->spare(textsOn(*_line));
    // The new line takes over the present wipe; without this a redraw would reveal a line that is
    // still hidden.
    clipLine();
    // While the caption shows, the grid lines now in the data are faded at once, with no
    // animation.
    if (currentSequenceIndex() == 0)
        fadeGrid(0, 0);

    const double extent = isUpright ? _viewArea.width() : _viewArea.height();
    const double room = std::max(place->position, extent - place->position) - captionPad;
    const bool standsBehind = place->position < room;
    if (isUpright)
        return Caption { { .pointerSide = standsBehind ? positionRight : positionLeft, .calloutVPos = positionMiddle },
            { room, captionShareAlong * _viewArea.height() } };
    return Caption { { .pointerSide = standsBehind ? positionTop : positionBottom, .calloutVPos = positionCenter },
        { captionShareAlong * _viewArea.width(), room } };
}

// Along the line from its middle, and where it covers something there, also on the other side.
QList<BaseLineController::CaptionPlace> BaseLineController::captionPlaces(const Caption& caption, QSizeF size) const
{
    constexpr double step = 8;
    const bool isUpright = _line->isVertical();
    const double length = isUpright ? _viewArea.height() - size.height() : _viewArea.width() - size.width();
    QList<CaptionPlace> places;
    // All places on the preferred side come before those on the other. For an upright line at 100
    // and a caption 80 wide, the left edge is at 113 behind the line and at 7 before it.
    for (const CalloutPlace& sides : { caption.sides, opposite(caption.sides) }) {
        const bool standsBehind = sides.pointerSide == positionRight || sides.pointerSide == positionTop;
        const double line = isUpright ? _line->x() : _line->y(), extent = isUpright ? size.width() : size.height();
        const double across = standsBehind ? line + captionDistance : line - extent - captionDistance;
        for (const double along : outwardFrom(length / 2, step, length))
            places.append({ isUpright ? QPointF(across, along) : QPointF(along, across), sides });
    }
    return places;
}

QLineF BaseLineController::lineUnderCaption() const
{
    const QPointF begin(_line->x(), _line->y());
    return { begin, begin + (_line->isVertical() ? QPointF(0, _line->height()) : QPointF(_line->width(), 0)) };
}

void BaseLineController::fadeGrid(double alpha, double seconds)
{
    for (const Weak<DisplayObject>& line : _data->arrVGridLine + _data->arrHGridLine)
        tween(line.get(), seconds, { { u"alpha"_s, alpha } });
}

// Starts from the present offset, so a wipe that is interrupted goes on without a jump. The
// callback runs on loss as well as on completion, which keeps the waiting step from hanging.
void BaseLineController::wipeTo(double offset, double seconds, const Callback<>& ended)
{
    const auto step = [this, from = _wipe, offset](double part) {
        _wipe = std::lerp(from, offset, part);
        clipLine();
    };
    tweenSteps(this, u"wipe"_s, seconds, { this, step }, { .onComplete = ended, .onLost = ended });
}

void BaseLineController::clipLine()
{
    if (!_line)
        return;
    const QRectF whole(0, 0, _line->width(), _line->height());
    // At -0.5 the window covers the first half of the line, at 0.5 the second. From -1 to 0 the
    // line thus grows from its beginning, and from 0 to 1 it disappears from there.
    const QRectF window = _line->isVertical() ? whole.translated(0, _wipe * whole.height()) : whole.translated(_wipe * whole.width(), 0);
    _line->setClipRect(_wipe == 0 ? std::nullopt : std::optional(window));
    _line->setVisible(std::abs(_wipe) < 1);
}

} // namespace rillex::charts

/*
 * Draws a dot beside the callout's texts and lets its animations follow those of the connector. A
 * call to show or hide stores the time and the direction and starts the connector; the connector's
 * completion event then starts the base class's animation with the same time. Without a connector
 * the base animation starts at once.
 */
#include "charts/parts/point_callout.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"

namespace rillex::charts {

using namespace ChartEventConstants;

PointCallout::PointCallout()
{
    setName(u"PointCallout"_s);
}

// The arguments are ignored, so a caller that asks for an arrow still gets none.
void PointCallout::arrow(bool, int, int)
{
    BaseSimpleCallout::arrow(false);
}

void PointCallout::hideAnimation(double seconds)
{
    _seconds = seconds;
    _isHiding = true;
    if (!_connector)
        return BaseSimpleCallout::hideAnimation(seconds);
    _connector->addEventListener(EVENT_CONNECTOR_HIDE_ANIMATION_COMPLETE, { this, &PointCallout::connectorHidden });
    _connector->hideAnimation(seconds);
}

void PointCallout::showAnimation(double seconds)
{
    _seconds = seconds;
    _isHiding = false;
    if (!_connector)
        return BaseSimpleCallout::showAnimation(seconds);
    _connector->addEventListener(EVENT_CONNECTOR_SHOW_ANIMATION_COMPLETE, { this, &PointCallout::connectorShown });
    _connector->showAnimation(seconds);
}

// An animation that the opposite one has overtaken only ends.
void PointCallout::connectorHidden()
{
    // The listener serves one run; the next hideAnimation() adds it again.
    _connector->removeEventListener(EVENT_CONNECTOR_HIDE_ANIMATION_COMPLETE, { this, &PointCallout::connectorHidden });
    // If a show was asked for meanwhile, the texts stay, but the event is still sent for those who
    // wait for the end of the hiding.
    if (_isHiding)
        BaseSimpleCallout::hideAnimation(_seconds);
    else
        dispatch<TavroEvent>(EVENT_CALLOUT_HIDE_ANIMATION_COMPLETE);
}

void PointCallout::connectorShown()
{
    _connector->removeEventListener(EVENT_CONNECTOR_SHOW_ANIMATION_COMPLETE, { this, &PointCallout::connectorShown });
    if (_isHiding)
        dispatch<TavroEvent>(EVENT_CALLOUT_SHOW_ANIMATION_COMPLETE);
    else
        BaseSimpleCallout::showAnimation(_seconds);
}

void PointCallout::updateContentSize()
{
    constexpr int largestDot = 12;
    // A height of 20 gives a dot of 10, one of 40 gives 12.
    if (_identityShape)
        _dotSize = std::min(toInteger(height() / 2), largestDot);
    const int taken = _dotSize + _padHorizantal;
    // With width 100, dot 12 and padding 4 the texts get 84, beginning at 16 if the dot comes
    // first and at 0 if not.
    const bool isDotFirst = _place.vAlignSide == ChartConstants::positionRight;
    placeShape(QPoint(toInteger(isDotFirst ? _dotSize / 2.0 : width() - _dotSize / 2.0), toInteger(height() / 2)));
    _contentArea = QRectF(isDotFirst ? taken : 0, 0, width() - taken, height());
}

void PointCallout::drawBg()
{
    if (!shape())
        return;
    Graphics& surface = shape()->graphics();
    surface.clear();
    if (!_identityShape)
        return;
    surface.beginFill(_color);
    // The circle lies around the shape's origin, which is why updateContentSize() hands
    // placeShape() the dot's centre and not its corner.
    surface.drawCircle(0, 0, _dotSize / 2.0);
    surface.endFill();
}

} // namespace rillex::charts

/*
 * Small helpers that draw lines, scale icons, empty containers and stop events. They keep no state
 * of their own; the icon scale is read from the chart model at each call.
 */
#include "charts/utils/charts_util.h"

#include "charts/model/chart_model.h"
#include "runtime/component/release.h"
#include "runtime/display/filter_description.h"

#include <QLineF>

namespace rillex::charts::ChartsUtil {

QList<Filter> getFilter(const Xml& group)
{
    return filtersFrom(group);
}

// What is left behind the last whole period is drawn solid.
void drawDashedLine(Graphics& target, int x1, int y1, int x2, int y2, int dash, int gap)
{
    // A line of 25 with a dash of 6 and a gap of 4 has two whole periods: it is drawn from 0 to 6
    // and from 10 to 16, then solid from 20 to 25.
    const QLineF line(x1, y1, x2, y2);
    const int period = dash + gap;
    const int periods = period > 0 ? toInteger(line.length() / period) : 0;
    // A line without length has no whole period, so only distance 0 is asked for and nothing is
    // divided by the length.
    const auto at = [&](double distance) { return distance > 0 ? line.pointAt(distance / line.length()) : line.p1(); };
    for (int count = 0; count <= periods; ++count) {
        const QPointF from = at(count * period);
        const QPointF to = count < periods ? at(count * period + dash) : line.p2();
        target.moveTo(from.x(), from.y());
        target.lineTo(to.x(), to.y());
    }
}

void scaleIcon(DisplayObject* icon, double scale)
{
    if (icon)
        icon->setScale(scale * ChartModel::instance().appScaleFactor());
}

void removeAllItems(Sprite* container)
{
    // Letting go of a child may drop the last other reference to the container, which the loop
    // still needs.
    const Ref<Sprite> alive = container;
    while (container && container->childCount() > 0) {
        const Ref<DisplayObject> child = container->childAt(0);
        release(child);
        container->removeChild(child);
    }
}

void stopEventPropagation(Event& event)
{
    event.stopImmediatePropagation();
}

} // namespace rillex::charts::ChartsUtil

/*
 * Stretches and measures the times that an animation entry holds for the parts of a chart. A
 * change writes the products back into the entry, so a second call multiplies what the first one
 * left, and a total taken earlier no longer holds.
 */
#include "charts/utils/charts_util.h"

#include "charts/model/xml_constants.h"

namespace rillex::charts::ChartsUtil {

using namespace XMLConstants;

void changeAnimationDuration(const Xml& entry, double factor)
{
    for (const QString& part : { nodeXAxis, nodeYAxis, nodeAxisLine, nodeGridLine, nodeGridValue, nodeItemBg, nodeValue, nodeLabel, nodePlaceholder,
             nodeLegendIdentity, nodeLegendValue, nodeLegendLabel, nodeItem })
        changeElementAnimationDuration(entry.child(part), factor);
}

void changeElementAnimationDuration(const Xml& element, double factor)
{
    // Xml is a handle, so the loop's copy still writes to the entry's own element.
    for (Xml phase : { element.child(nodePreAnimation), element.child(nodeAnimation) }) {
        for (const QString& time : { attrDelay, attrDuration, attrIndivitualDelay })
            phase.setAttribute(time, phase.number(time) * factor);
    }
}

double findTotalAnimationDuration(const Xml& entry, const VOAnimation& parts)
{
    const int items = parts.itemLength;
    const struct {
        const QString& node;
        bool isShown;
        int count;
    } table[] {
        { nodeXAxis, parts.showAxisTitle, 1 },
        { nodeAxisLine, parts.showAxisLine, 1 },
        { nodeGridLine, parts.showGridLine, 1 },
        { nodeGridValue, parts.showGridValue, parts.gridValueLength },
        { nodeItem, true, items },
        { nodeItemBg, parts.showItemBG, items },
        { nodeValue, parts.showValue, items },
        { nodeLabel, parts.showLabel, items },
        { nodePlaceholder, parts.showPlaceholder, items },
        { nodeLegendIdentity, parts.showLegend && parts.showLegendIdentity, items },
        { nodeLegendValue, parts.showLegend && parts.showLegendValue, items },
        { nodeLegendLabel, parts.showLegend && parts.showLegendLabel, items },
    };
    double total = 0;
    for (const auto& part : table) {
        const Xml node = part.isShown ? entry.child(part.node) : Xml();
        // Items start one after another, so the last one waits one individual delay less than
        // there are items; with no items the wait is 0 and not negative. Five items 0.1 apart,
        // with a delay of 0.5, a duration of 1 and no pre-animation, take 0.4 + 1.5 = 1.9.
        double duration = std::max(part.count - 1, 0) * node.child(nodeAnimation).number(attrIndivitualDelay);
        for (const Xml& phase : { node.child(nodePreAnimation), node.child(nodeAnimation) })
            duration += phase.number(attrDelay) + phase.number(attrDuration);
        // The parts run side by side, so the longest one counts and not the sum.
        total = std::max(total, duration);
    }
    return total;
}

} // namespace rillex::charts::ChartsUtil

/*
 * Decides from the animation types in the chart's item entry whether an item brings itself in; no
 * name at all, or "default", means yes.
 */
#include "charts/types/own_entrance.h"

#include "charts/model/vo/vo_chart_data.h"
#include "charts/model/xml_constants.h"

namespace rillex::charts {

namespace {

Xml itemEntry(const VOChartData& data)
{
    return data.animationData.child(XMLConstants::nodeItem).child(XMLConstants::nodeAnimation);
}

bool namesNoKind(const XmlList& elements)
{
    QString kind;
    // The names are joined, so a child without one changes nothing: an empty name and "default"
    // still read as "default".
    for (const Xml& element : elements)
        kind += element.attribute(XMLConstants::attrAnimationType);
    return kind.isEmpty() || kind == u"default";
}

} // namespace

bool asksForOwnEntrance(const VOChartData& data)
{
    return namesNoKind(itemEntry(data).elements());
}

bool entryAsksForOwnEntrance(const VOChartData& data)
{
    return namesNoKind(XmlList { itemEntry(data) });
}

} // namespace rillex::charts

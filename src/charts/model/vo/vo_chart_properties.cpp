/*
 * Fills a record of what a chart type can do from its catalogue entry. setChartID looks the entry
 * up, copies the texts, and then walks a table that pairs an attribute with a member and a way to
 * read it. A new capability therefore needs a member and a row in that table, but no code of its
 * own. The animation pack is worked into the class path during that call, so changing the pack
 * afterwards has no effect on the path.
 */
#include "charts/model/vo/vo_chart_properties.h"

#include "charts/model/chart_model.h"
#include "charts/model/xml_constants.h"

namespace rillex::charts {

using namespace XMLConstants;

namespace {

// Exactly accepts just "true" in lower case, and AnyCase also "True". UnlessFalse turns the
// default round: whatever is not "false", in any case, counts as yes.
enum class Test { Exactly, AnyCase, UnlessFalse };

struct Capability {
    QString attribute;
    bool VOChartProperties::* field;
    Test test;

    bool isIn(const Xml& entry) const
    {
        const QString text = entry.attribute(attribute);
        // Empty text differs from "false", so a type without the attribute has the capability.
        if (test == Test::UnlessFalse)
            return text.compare(u"false", Qt::CaseInsensitive) != 0;
        return text.compare(u"true", test == Test::Exactly ? Qt::CaseSensitive : Qt::CaseInsensitive) == 0;
    }
};

const Capability capabilities[] {
    { attrSingleSeriesChart, &VOChartProperties::isSingleSeriesChart, Test::AnyCase },
    { u"halfCircle"_s, &VOChartProperties::isHalfCircle, Test::Exactly },
    { attrIsPercentageChart, &VOChartProperties::isPercentageChart, Test::AnyCase },
    { attrNegativeChart, &VOChartProperties::isNegativeChart, Test::Exactly },
    { attrAreaFillChart, &VOChartProperties::areaFillChart, Test::AnyCase },
    { u"hasCombination"_s, &VOChartProperties::hasCombination, Test::Exactly },
    { u"hasComparison"_s, &VOChartProperties::hasComparison, Test::Exactly },
    { attrBaseLine, &VOChartProperties::hasBaseLine, Test::Exactly },
    { attrHasGrid, &VOChartProperties::hasGrid, Test::AnyCase },
    { attrHasAxis, &VOChartProperties::hasAxis, Test::AnyCase },
    { attrHasAxisLines, &VOChartProperties::hasAxisLines, Test::AnyCase },
    { attrHasLegend, &VOChartProperties::hasLegend, Test::AnyCase },
    { attrInsideLegend, &VOChartProperties::hasInsideLegend, Test::AnyCase },
    { attrDefaultLegend, &VOChartProperties::defaultLegend, Test::AnyCase },
    { attrInnerValue, &VOChartProperties::InnerValue, Test::Exactly },
    { u"valueDisplayFormat"_s, &VOChartProperties::valueDisplayFormat, Test::Exactly },
    { attrHasPlaceholders, &VOChartProperties::hasPlaceholders, Test::UnlessFalse },
    { u"hasPlaceholderFrame"_s, &VOChartProperties::hasPlaceholderFrame, Test::UnlessFalse },
    { u"hasIdentityPlaceholder"_s, &VOChartProperties::hasIdentityPlaceholder, Test::AnyCase },
    { u"hasHeader"_s, &VOChartProperties::hasHeader, Test::AnyCase },
    { u"merged"_s, &VOChartProperties::hasMerged, Test::Exactly },
    { u"hasDash"_s, &VOChartProperties::hasDash, Test::AnyCase },
    { u"innerRadius"_s, &VOChartProperties::hasInnerRadius, Test::Exactly },
    { u"iconCount"_s, &VOChartProperties::hasIconCount, Test::Exactly },
    { u"firstRowLowest"_s, &VOChartProperties::isFirstRowLowest, Test::Exactly },
    { u"showsWhole"_s, &VOChartProperties::showsWhole, Test::Exactly },
};

// With the pack "x", the common prefix followed by "Bar" becomes the prefix followed by "x.Bar".
// Without a pack, or for a path outside that prefix, the path is returned unchanged.
QString classPathInPack(const QString& path, const QString& pack)
{
    const QString types = u"com.tavro.charts.view.coreChart.chartTypes."_s;
    return pack.isEmpty() || !path.startsWith(types) ? path : types + pack + u'.' + path.sliced(types.size());
}

} // namespace

void VOChartProperties::setChartID(const QString& id)
{
    if (id == _chartID)
        return;
    // Kept before the lookup, so an unknown id is remembered while the other members still
    // describe the previous type.
    _chartID = id;
    const Xml entry = ChartModel::instance().chartType(id);
    if (!entry)
        return;
    chartName = entry.attribute(attrName);
    chartClassPath = classPathInPack(entry.attribute(attrClassPath), animationPack);
    type = entry.attribute(attrType);
    const QString area = entry.attribute(u"areaPercentage"_s);
    // A type that names no share gets 88.
    areaPercentage = area.isEmpty() ? 88 : toInteger(area);
    // Each flag in the table is written, also with false, so none survives from the previous type.
    for (const Capability& capability : capabilities)
        this->*capability.field = capability.isIn(entry);
}

} // namespace rillex::charts

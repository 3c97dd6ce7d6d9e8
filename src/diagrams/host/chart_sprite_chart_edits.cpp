// What an editor does to a chart.
#include "diagrams/host/chart_sprite.h"

#include "diagrams/host/hosted_chart.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"

namespace rillex::diagrams {

using charts::TavroChart;
using presentation::JQModel;
using presentation::Constants::STR_NODE_CHART;

// The pointer is borrowed, and null when the graphic is a diagram or there is none. Methods here
// that change the chart take it into a Ref first, which keeps the chart alive should the edit
// replace the graphic.
TavroChart* ChartSprite::chart() const
{
    return hostedChart() ? &hostedChart()->chart() : nullptr;
}

bool ChartSprite::isUniqueStyleChart() const
{
    return chart() && chart()->isUniqueStyle();
}

void ChartSprite::applyStyleTheme(const QString& themeName, const QString&)
{
    // Goes to the chart directly: unlike the edits that use chartAwaitingTheme(), this one asks
    // for no announcement of the theme. The style argument is ignored.
    if (const Ref<TavroChart> shown = chart())
        shown->applyStyleTheme(themeName);
}

void ChartSprite::applyStyle(const QString& style)
{
    if (const Ref<TavroChart> shown = chartAwaitingTheme())
        shown->applyChartStyle(style);
}

void ChartSprite::applyAppearance(const QString& appearance)
{
    if (const Ref<TavroChart> shown = chart())
        shown->applyAppearance(appearance);
}

void ChartSprite::applyLayoutMap(const QString& layoutMap)
{
    if (const Ref<TavroChart> shown = chartAwaitingTheme())
        shown->applyLayoutMap(layoutMap);
}

void ChartSprite::changeChart(const Value& settings)
{
    // A missing key becomes nullopt, not an empty text, so that the chart can tell "not given"
    // from "given as empty". The two plain texts do not make that difference.
    const auto given = [&](const QString& key) { return settings[key].isNone() ? std::nullopt : std::optional(settings[key].toText()); };
    if (const Ref<TavroChart> shown = chartAwaitingTheme()) {
        shown->changeChart({ .chartName = settings[u"chartName"_s].toText(),
            .comparisonChart = given(u"comparisonChart"_s),
            .comparisonType = settings[u"comparisonType"_s].toText(),
            .combinationChart = given(u"combinationChart"_s) });
    }
}

void ChartSprite::changeChartFontSize(const Value& settings)
{
    // The edit may lead to this sprite being released, and showFloater() still needs it
    // afterwards.
    const Ref<ChartSprite> alive = this;
    const Ref<TavroChart> shown = chart();
    if (!shown)
        return;
    // The flag comes as text: "true" in exactly this spelling sets it, and anything else counts as
    // false.
    shown->changeChartFontSize({ .generalName = settings[u"generalName"_s].toText(),
        .fontSize = settings[u"fontSize"_s].toInteger(),
        .fontFixed = settings[u"fontFixed"_s].toText() == u"true",
        .chartIndex = settings[u"chartIndex"_s].toInteger() });
    showFloater(STR_NODE_CHART, settings);
}

void ChartSprite::chartPlaceholderChange(const charts::PlaceholderDescription& choice, const QImage& picture)
{
    const Ref<ChartSprite> alive = this;
    const Ref<TavroChart> shown = chart();
    if (!shown)
        return;
    // Lower case, so that the spelling of the type does not matter. A kind that is neither text
    // nor image is handled as an icon.
    const QString kind = choice.graphicType.toLower();
    if (kind == charts::ChartConstants::STR_TEXT) {
        JQModel::instance().main().closeIconPanel();
        shown->changeText(choice);
        hideFloater();
    } else if (kind == charts::ChartConstants::STR_IMAGE) {
        JQModel::instance().main().closeIconPanel();
        shown->changeImage(choice, picture);
    } else {
        // The icon panel stays open here, unlike in the other two branches, and the floater then
        // shows the placeholder that was changed.
        shown->changeIcon(choice.name, choice);
        showFloater(STR_NODE_CHART, make<charts::SelectedPlaceholder>(choice));
    }
}

void ChartSprite::tavroChartNivraEditorUpdate(charts::TextMetadata* text)
{
    const Ref<ChartSprite> alive = this;
    const Value subject = text;
    // Marked before the chart is looked up, so the document counts as changed even when there is
    // no chart to update.
    JQModel::instance().setHasChanges(true);
    if (const Ref<TavroChart> shown = chart()) {
        shown->nivraEditorUpdate(text);
        showFloater(STR_NODE_CHART, subject);
    }
}

// A chart has sent each of its edits already: there is nothing left to hand over.
void ChartSprite::tavroChartSaveControl(const QString&)
{
    JQModel::instance().setHasChanges(true);
}

void ChartSprite::tavroChartDeleteControl(int row)
{
    const Ref<ChartSprite> alive = this;
    JQModel::instance().setHasChanges(true);
    if (const Ref<TavroChart> shown = chart())
        shown->deleteItem(row);
    // Runs without a chart too, so no floater stays behind for a deleted item.
    hideFloater();
}

HostedChart* ChartSprite::hostedChart() const
{
    return as<HostedChart>(_graphic.get());
}

// For a change that may bring another theme.
Ref<TavroChart> ChartSprite::chartAwaitingTheme()
{
    // Must come before the edit, as the theme may load within it. HostedChart::themeLoaded() uses
    // the announcement up with the first theme that arrives.
    if (HostedChart* hosted = hostedChart())
        hosted->announceNextTheme();
    return chart();
}

} // namespace rillex::diagrams

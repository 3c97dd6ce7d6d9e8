/*
 * Keeps the rules by which a placed element is coloured, for the classes that do the placing. The
 * kind of element decides first: a callout recolours its value alone, a placeholder takes one
 * colour, and a text also gets a highlight colour and a background flag. For texts, what the
 * artwork demands goes before the ground.
 */
#include "charts/placement/layout_manager.h"

#include "charts/model/chart_model.h"
#include "charts/parts/base_simple_callout.h"
#include "charts/view/controls/text_field_sprite.h"
#include "charts/view/placeholders/place_holder.h"

namespace rillex::charts {

LayoutManager::LayoutManager() : appScaleFactor(ChartModel::instance().appScaleFactor()) {}

// The pointer leads into the chart's data, so it must not be kept beyond them.
const VOChartLayout* LayoutManager::layout() const
{
    return _voChartData && _voChartData->voStyles ? &_voChartData->voStyles->voLayout : nullptr;
}

void LayoutManager::changeElementFormat(DisplayObject* element, Ground ground, End end) const
{
    if (!_voChartData)
        return;
    const VOChartTheme& theme = _voChartData->voThemes;
    const quint32 innerColor = _voChartData->innerValueColor(_frame.seriesIndex, _frame.index);
    const quint32 outerColor = _voChartData->outerValueColor(_frame.seriesIndex);

    if (const auto* callout = as<BaseSimpleCallout>(element)) {
        // A callout's value takes the inner colour whatever ground is passed.
        if (auto* value = as<TextFieldSprite>(callout->textValue()))
            value->recolor(innerColor);
        return;
    }
    if (auto* placeholder = as<PlaceHolder>(element)) {
        if (layout()->graphicPlaceholderInset && _voChartData->appearanceType != u"Outline")
            placeholder->setColor(ground == Ground::Inner ? innerColor : outerColor);
        return;
    }
    auto* text = as<TextFieldSprite>(element);
    if (!text)
        return;
    // This has to precede the outline check below, which would otherwise leave an inner text of an
    // outlined chart in its old colour.
    if (artworkDemandsOuterColor(end)) {
        text->recolor(outerColor);
        text->showBgShape = false;
        return;
    }
    const bool isInner = ground == Ground::Inner;
    if (isInner && _voChartData->appearanceType == u"Outline")
        return;
    text->recolor(isInner ? innerColor : outerColor);
    text->highlightTxtColor = isInner ? theme.voHighlight.highlightValueOuterColor : theme.voHighlight.highlightValueInnerColor;
    text->showBgShape = isInner;
}

bool LayoutManager::artworkDemandsOuterColor(End end) const
{
    const QString& where = _voChartData->voMcAssetsProperties.assetOuterColorPos;
    // "both" includes the middle, but not an element that is filed under no end.
    return (where == ChartConstants::both && end != End::None) || (where == u"begin" && end == End::Begin) || (where == u"end" && end == End::Tip);
}

} // namespace rillex::charts

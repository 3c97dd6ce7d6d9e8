/*
 * Shows one value as a level in a piece of artwork. The series keeps the first row, turns its
 * value into a position in pixels and places the item; the item turns the position back into a
 * share of its height and scales or moves a part of the artwork by it. findParts() records the
 * parts as designed, and showLevel(), which serves both drawing and entrance, works from those
 * records.
 */
#include "charts/types/gauge/linear_gauge_chart.h"

#include "charts/animation/poses.h"
#include "charts/types/shapes/painting.h"
#include "runtime/paint/contrast.h"

namespace rillex::charts {

using namespace ChartConstants;

void GaugeLinearSeriesItemTavro::updateDrawArea()
{
    BaseSeriesItem::updateDrawArea();
    if (!mcChartItem) {
        addMcChartItem();
        // The parts are looked up once, before showLevel() changes them, because their position,
        // scale and height at this moment serve as the design.
        findParts();
    }
    if (mcChartItem)
        placeArtwork(*mcChartItem, { width() / 2, height() }, _artworkHeight > 0 ? height() / _artworkHeight : 1);
}

// Most gauges have their scale on a board, and some on the slide.
bool GaugeLinearSeriesItemTavro::standsBeside(const TextField& text) const
{
    const QPointF middle = text.boundsIn(mcChartItem).center();
    const auto isBehind = [&](DisplayObject* part) { return part != &text && part->covers(mcChartItem->mapTo(part, middle)); };
    return std::ranges::none_of(mcChartItem->children(), isBehind);
}

void GaugeLinearSeriesItemTavro::makeReadable(TextField& text) const
{
    const quint32 color = text.format().color.value_or(0);
    const auto isFaint = [color](quint32 behind) { return contrastOf(color, behind) < contrastForTexts; };
    // One ground colour with too little contrast is enough to change the text, which otherwise
    // keeps its own colour.
    if (_voData && _voThemes && std::ranges::any_of(_voData->ground, isFaint))
        text.setFormat({ .color = _voThemes->fontColorLegends });
}

// A child takes the first role that its name allows, from any earlier child.
void GaugeLinearSeriesItemTavro::findParts()
{
    if (!mcChartItem)
        return;
    _artworkHeight = mcChartItem->bounds().height();
    const std::pair<QString, Part*> roles[] { { STR_COLOR_OBJ, &_bar }, { STR_ITEM_MASK, &_mask }, { STR_ADDITIONAL_OBJ, &_additional } };
    for (DisplayObject* child : mcChartItem->children()) {
        if (auto* number = as<TextField>(child); number && standsBeside(*number))
            makeReadable(*number);
        const auto* role = std::ranges::find_if(roles, [child](const auto& candidate) { return child->name().contains(candidate.first); });
        if (role != std::end(roles))
            *role->second = { child, child->y(), child->scaleY(), child->height() };
    }
}

void GaugeLinearSeriesItemTavro::drawChartItem()
{
    if (isValidValue() && isValidSeriesItemPosition())
        showLevel(std::max(0.0, std::trunc(height()) - intSeriesItemPosition) / height());
}

void GaugeLinearSeriesItemTavro::showLevel(double level)
{
    _level = std::clamp(level, 0.0, 1.0);
    const QString mode = _voData ? _voData->voMcAssetsProperties.assetAnimationType : QString();
    const Part& driven = mode.startsWith(u"mask") ? _mask : _bar;
    if (!driven.object)
        return;
    if (mode == u"itemScale" || mode == u"maskScale") {
        driven.object->setScaleY(driven.scaleY * _level);
    } else if (mode == u"itemMove" || mode == u"maskMove") {
        // The drop is added to the designed position, so repeated calls don't add up. At level
        // 0.25 with a mask 80 high it is 60, and at level 1 it is 0. Without a mask the bar's
        // height counts.
        const double drop = (1 - _level) * (_mask.object ? _mask : _bar).height;
        driven.object->setY(driven.y + drop);
        if (_additional.object)
            _additional.object->setY(_additional.y + drop);
    }
}

// With a number that counts along it rises evenly.
Moves GaugeLinearSeriesItemTavro::moves(const Pace& pace)
{
    const AnimationManager* manager = AnimationManager::of(*this);
    const Ease ease = manager && manager->legendCountAnimation() ? ease::linear : pace.ease;
    // The full level is copied here because showLevel() overwrites _level. Read anew at each step
    // it would shrink: half of 0.8 would be stored as 0.4 and then taken for the whole.
    const Pose rise = [this, full = _level](double part) { showLevel(full * part); };
    return { { rise, pace.seconds, 0, ease }, { countingLegendIfAsked(*this), pace.seconds, 0, ease } };
}

void GaugeLinearSeriesTavro::updateData()
{
    BaseSingleSeries::updateData();
    _dataValues = _dataValues.mid(0, 1);
    showPartsOfWhole();
}

// The vessels are pale inside whatever the slide's ground is, and on a coloured one the first colour is white.
ItemData GaugeLinearSeriesTavro::itemDataAt(int position) const
{
    constexpr quint32 paleGlass = 0xEEF2F5;
    ItemData item = BaseSingleSeries::itemDataAt(position);
    const auto isSeen = [](quint32 color) { return contrastOf(color, paleGlass) >= contrastForShapes; };
    // The first series colour that stands out replaces one that doesn't; if none does, the item
    // keeps its own.
    if (const auto seen = std::ranges::find_if(_seriesColors, isSeen); !isSeen(item.color) && seen != _seriesColors.end())
        item.color = *seen;
    return item;
}

void GaugeLinearSeriesTavro::resize()
{
    BaseSingleSeries::resize();
    const Ref<BaseSeriesItem> gauge = arrItems.value(0);
    if (!gauge || !isValidSize())
        return;
    gauge->setVoData(_voData);
    // At least one pixel stays filled, and values above 100 count as 100. A value of 25 in a
    // height of 200 gives 150, which drawChartItem() turns back into 50 / 200 = 0.25.
    gauge->setSeriesItemPosition(toInteger(height()) - std::max(1, toInteger(std::min(gauge->numValue(), 100.0) * height() / 100)));
    gauge->place(rectViewDimensions, Force::Yes);
}

} // namespace rillex::charts

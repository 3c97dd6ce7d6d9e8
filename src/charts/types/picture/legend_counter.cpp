/*
 * Counts a legend value up with an item's entrance: prepareManager() finds the text and its value,
 * and show() writes a share of it. Without a text, show() does nothing.
 */
#include "charts/types/picture/legend_counter.h"

#include "charts/animation/animation_manager.h"
#include "charts/parts/legend_series_item.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

void LegendCounter::prepareManager(BaseSeriesItem& item)
{
    const auto* entry = as<LegendSeriesItem>(item.voData()->legendSeries.value(item.indexSeries()).get());
    TextFieldSprite* text = entry ? entry->itemValue() : nullptr;
    _value = text ? text->value() : 0;
    const bool counts = AnimationManager::prepare(item, { .inside = true, .externalLegendCountAnimation = true }).legendCountAnimation();
    _text = counts ? text : nullptr;
}

void LegendCounter::show(double part) const
{
    // A value of 37 reads 18 at half the way.
    if (_text && part < 1)
        _text->setValue(std::trunc(_value * part));
    else if (_text)
        _text->setText(_text->text());
}

} // namespace rillex::charts

/*
 * Fills one icon to the level of a single value. Updating the data cuts the values down to the
 * first, resizing gives the one item the whole area, and drawing hands the icon over and poses it
 * by the clock. Alpha, scale, fill and the legend's number are all set in showEntrance(), so a
 * redraw at rest shows the finished state.
 */
#include "charts/types/icon/map_fill_chart.h"

namespace rillex::charts {

void MapFillSeriesTavro::updateData()
{
    BaseSingleSeries::updateData();
    _dataValues = _dataValues.mid(0, 1);
    showPartsOfWhole();
}

void MapFillSeriesTavro::resize()
{
    BaseSingleSeries::resize();
    if (!isValidSize() || !hasValidItems())
        return;
    arrItems.first()->setVoData(_voData);
    arrItems.first()->place(rectViewDimensions, Force::Yes);
    resizeComplete();
}

void MapFillSeriesItemTavro::createChildren()
{
    BaseSeriesItem::createChildren();
    _icon.create(*this, *spChartItem, drawnReport());
}

void MapFillSeriesItemTavro::drawChartItem()
{
    _icon.show({ .name = _voData->chartPlaceholder }, _color, isValidValue() ? rectViewDimensions : QRectF());
    showEntrance();
}

void MapFillSeriesItemTavro::prepareEntrance()
{
    _fadedAlpha = 0.2;
    _counter.prepareManager(*this);
    rewindClock();
}

void MapFillSeriesItemTavro::showEntrance()
{
    static const Ease rising = ease::named(u"Quad.easeInOut"_s);
    const double filled = _clock.partOf(_clock.duration, numMaxTweenDuration(), rising);
    _icon.faded()->setAlpha(_fadedAlpha * _clock.partOf(0, _clock.duration / 2, ease::quadOut));
    _icon.setScale(std::lerp(0.5, 1, _clock.partOf(0, _clock.duration, _clock.ease)));
    // The fill waits until the icon has grown. Halfway through it, a value of 60 stands at a level
    // of 0.3.
    _icon.setLevel(filled * _numValue / 100);
    _counter.show(filled);
}

} // namespace rillex::charts

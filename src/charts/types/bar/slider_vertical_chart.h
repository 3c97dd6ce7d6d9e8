/*
 * Declares the upright slider's item and series. The series works out in setElementSize whether
 * values fit on the knobs, and its items ask for the result when they align their parts, so the
 * sizes must be set before the items are laid out. TrackedItem supplies the track and its
 * entrance, and calls back here to draw it.
 */
#pragma once

#include "charts/families/bar/base_column_chart.h"
#include "charts/types/assembly.h"
#include "charts/types/bar/slider.h"
#include "charts/types/bar/tracked_item.h"

// Upright sliders. Half an item's width stays free at both ends of the track, for the knob.
namespace rillex::charts {

class SliderVerticalSeriesItemTavro : public TrackedItem<BaseColumnSeriesItemTavro> {
public:
    Sprite* chartHighlightGraphics(const QImage& pattern) override;
    QRectF mark() const override;

protected:
    void updateDrawArea() override;
    void drawTrack(Graphics& graphics, double part) const override;
    void trackGrown(const Callback<>& ended) override;
    void drawChartItem() override;
    void resizeLayout() override;
    std::array<QRectF, 2> piecesAroundBreak(int gap) const override;

private:
    Slider slider() const;
    // Positions run downwards: 0 is a full slider, and height() an empty one.
    double length() const { return height() - intSeriesItemPosition; }
};

class SliderVerticalSeriesTavro : public BaseColumnSeriesTavro {
public:
    SliderVerticalSeriesTavro();

    bool showsValuesOnKnobs() const { return _valuesOnKnobs; }

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<SliderVerticalSeriesItemTavro>(); }
    void setElementSize() override;
    void fitValueFont() override;
    bool canTurnValues() const override { return !layout().valueInset; }

private:
    int knobSide() const; // the width that a text has on it

    // Stays true also when values are hidden or not inset.
    bool _valuesOnKnobs = true;
};

using SliderVerticalChartTavro = ChartOf<SliderVerticalSeriesTavro, BaseColumnChartTavro>;

} // namespace rillex::charts

#pragma once

#include "charts/types/assembly.h"
#include "charts/types/bar/bar_horizontal_chart.h"
#include "charts/types/bar/slider.h"
#include "charts/types/bar/tracked_item.h"

// Lying sliders. The knob is as high as the item, and fits into it at both ends of the track.
namespace rillex::charts {

class SliderHorizontalSeriesItemTavro : public TrackedItem<BaseBarSeriesItemTavro> {
public:
    SliderHorizontalSeriesItemTavro() { _autoSizeValueLabel = ChartConstants::positionCenter; }

    int intDrawWidth() const override; // along the track
    Sprite* chartHighlightGraphics(const QImage& pattern) override;
    QRectF mark() const override;

protected:
    void updateDrawArea() override;
    void drawTrack(Graphics& graphics, double part) const override;
    void drawChartItem() override;
    void resizeLayout() override;

private:
    Slider slider() const;
    int trackLength() const { return toInteger(width() - height()); }
};

class SliderHorizontalSeriesTavro : public BarHorizontalSeriesTavro {
public:
    bool showsValuesOnKnobs() const { return _valuesOnKnobs; }

protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<SliderHorizontalSeriesItemTavro>(); }
    void setElementSize() override;
    void drawGridArea() override;
    void fitValueFont() override;
    int itemRange() const override { return std::max(intItemW - intItemH, 0); }

private:
    void reserveLabel();
    int knobSide() const { return toInteger(1.2 * (intItemH / 2)); } // of the square that a text has on it

    bool _valuesOnKnobs = true;
};

using SliderHorizontalChartTavro = ChartOf<SliderHorizontalSeriesTavro, BaseBarChartTavro>;

} // namespace rillex::charts

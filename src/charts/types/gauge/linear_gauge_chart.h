#pragma once

#include "charts/animation/choreographed.h"
#include "charts/types/assembly.h"

// The first row's percentage as the level in a vessel. The artwork stands on its origin and is drawn full; its "assetAnimationType"
// says whether the bar or its mask is scaled or moved down. What moves travels the height of the mask.
namespace rillex::charts {

class GaugeLinearSeriesItemTavro : public Choreographed<BaseSeriesItem> {
public:
    double level() const { return _level; } // 0 to 1, as it shows

protected:
    void updateDrawArea() override;
    void drawChartItem() override;
    bool countsLegend() const override { return true; }
    Moves moves(const Pace& pace) override;

private:
    struct Part {
        Weak<DisplayObject> object {};
        double y = 0; // as designed
        double scaleY = 1;
        double height = 0;
    };

    void findParts();
    bool standsBeside(const TextField& text) const;
    void makeReadable(TextField& text) const;
    void showLevel(double level);

    Part _bar, _mask, _additional;
    double _artworkHeight = 0;
    double _level = 0;
};

class GaugeLinearSeriesTavro : public SeriesOf<GaugeLinearSeriesItemTavro, BaseSingleSeries> {
public:
    void resize() override;

protected:
    void updateData() override;
    ItemData itemDataAt(int position) const override;
};

using GaugeLinearChartTavro = ChartOf<GaugeLinearSeriesTavro>;

} // namespace rillex::charts

#pragma once

#include "charts/animation/choreographed.h"
#include "charts/types/assembly.h"

// A needle for each row on a dial from 0 to 100: all in one place, or side by side.
namespace rillex::charts {

class Dial : public Choreographed<BaseSeriesItem> {
public:
    Clip* needle() const { return mcMeterBar; } // null where the artwork lacks it
    Clip* mcPointObject() const override { return needle(); }
    int meterAngle() const;                     // from the left end
    void applyLabelFontSize(int) override { placeName(); }

protected:
    void resizeValueLabel() override;
    void drawChartItem() override;
    Lead lead() const override { return Lead::ItemAlone; }
    Moves moves(const Pace&) override;
    virtual Moves appearing(const Ease& ease) = 0; // the dial's; the last of them ends last

private:
    void placeEndLabels();
    void placeName();
    void placeNeedle();
    Ref<TextFieldSprite> addLabel(const QString& text);

    Ref<Clip> mcMeterBar;
    Ref<TextFieldSprite> textLeftLabel, textRightLabel, _name;
};

class DialSeries : public BaseSingleSeries {
public:
    void resize() override;

protected:
    Stacking itemStacking() const override { return Stacking::Behind; }
    virtual int columns() const { return 1; }
};

class GaugeRadialSeriesItemTavro : public Dial {
protected:
    Moves appearing(const Ease& ease) override;
};

using GaugeRadialSeriesTavro = SeriesOf<GaugeRadialSeriesItemTavro, DialSeries>;
using GaugeRadialChartTavro = ChartOf<GaugeRadialSeriesTavro>;

class GaugeComparisonSeriesItemTavro : public Dial {
protected:
    Moves appearing(const Ease& ease) override;
};

class GaugeComparisonSeriesTavro : public SeriesOf<GaugeComparisonSeriesItemTavro, DialSeries> {
protected:
    int columns() const override { return seriesItemsCount(); }
};

using GaugeComparisonChartTavro = ChartOf<GaugeComparisonSeriesTavro>;

} // namespace rillex::charts

#pragma once

#include "charts/types/picture/picture_item.h"
#include "charts/types/picture/sliding_part.h"
#include "charts/types/picture/type_parts.h"

// Bars whose clip spans the whole range: after its intro, which ends with the asset's "initFrame", it has a frame for each percent.
namespace rillex::charts {

// The clip's origin is the middle of its left edge. It keeps its proportions as long as it is no thicker than the bar. In its own entrance
// it plays up to its value while the label slides in, and the value follows.
class BarHorizontalMovieClipSeriesItemTavro : public PictureItem<BaseBarSeriesItemTavro> {
public:
    DisplayObject* chartGraphics() const override { return mcChartItem; }
    void playAnimation() override;

protected:
    void createChildren() override;
    void drawChartItem() override;
    void prepareEntrance() override;
    void showEntrance() override;
    double entranceLength() const override { return valueStart() + (textValue ? numMaxTweenDuration() : 0); }

private:
    int valueFrame() const;
    double clipStart() const;
    double valueStart() const;

    QSizeF _designedSize;
    SlidingPart _label, _value;
};

using BarHorizontalMovieClipSeriesTavro = OnEvenScale<BandSeriesOf<BarHorizontalMovieClipSeriesItemTavro, BaseBarSeriesTavro, 66, 100>>;
using BarHorizontalMovieClipChartTavro = WithoutPlaceholders<ChartOf<BarHorizontalMovieClipSeriesTavro, BaseBarChartTavro>>;

} // namespace rillex::charts

#pragma once

#include "charts/parts/fxg_shape.h"
#include "charts/types/picture/type_parts.h"

// Columns and bars of vector artwork in three slices: the ends keep their proportions, and the middle stretches with the value.
namespace rillex::charts {

// The asset's "drawType" says what becomes of a value too short for both ends. By default the ends are added to every value, and the
// grid makes room for them; "scale" squashes them; with any other word they sink behind the base.
template <Qt::Orientation axis>
class FXGBarItem : public BandItem<axis> {
public:
    DisplayObject* chartGraphics() const override { return fxgShape->fxgSprite(); }
    QList<DisplayObject*> colorGraphics() const override;
    Sprite* chartHighlightGraphics(const QImage& pattern) override; // below the bar, within its coloured parts

protected:
    void createChildren() override;
    void updateDrawArea() override;
    void drawChartItem() override;
    bool drawsLater() const override { return _awaitsFile; }
    QRectF shapeArea() const override;
    double travelOf(const DisplayObject& element) const override { return BandItem<axis>::travelOf(element) - addedLength(); }

private:
    static constexpr bool isUpright = axis == Qt::Vertical;

    void takeArtwork();
    void measureEnds();
    const QString& drawType() const { return this->_voData->voMcAssetsProperties.drawType; }
    int addedLength() const { return this->_voData && drawType().isEmpty() ? _endsLength : 0; }

    Ref<FXGShape> fxgShape = make<FXGShape>();
    Xml xmlFXGShape;
    int _designedEndsLength = 0;
    int _thickness = 0;
    int _endsLength = 0; // at that thickness
    bool _awaitsFile = false;
};

using BarFXGVerticalSeriesItemTavro = FXGBarItem<Qt::Vertical>;
using BarFXGVerticalSeriesTavro = BandSeriesOf<BarFXGVerticalSeriesItemTavro, BaseColumnSeriesTavro, 60, 90>;
using BarFXGVerticalChartTavro = ChartOf<BarFXGVerticalSeriesTavro, BaseColumnChartTavro>;

using BarFXGHorizontalSeriesItemTavro = FXGBarItem<Qt::Horizontal>;
using BarFXGHorizontalSeriesTavro = BandSeriesOf<BarFXGHorizontalSeriesItemTavro, BaseBarSeriesTavro, 66, 94>;
using BarFXGHorizontalChartTavro = ChartOf<BarFXGHorizontalSeriesTavro, BaseBarChartTavro>;

} // namespace rillex::charts

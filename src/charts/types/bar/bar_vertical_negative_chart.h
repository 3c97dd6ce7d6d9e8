#pragma once

#include "charts/types/assembly.h"
#include "charts/types/bar/bar_vertical_chart.h"

// Columns that rise from a zero line or hang below it. The data's range says where that line lies.
namespace rillex::charts {

// Its position is the top of the column, or the zero line for one that hangs. It enters by its size, and places its texts by itself.
class BarVerticalNegativeSeriesItemTavro : public BaseColumnSeriesItemTavro {
public:
    int zeroLineY = 0;
    bool hadNegativeSeries = false; // the chart has a value below zero

    double numAnimationPosition() const override { return intSeriesItemSize; }
    void setNumAnimationPosition(double size) override;
    void changePlaceholderIcon(const QString& path) override;
    double itemInitPos() const override { return 0; }

protected:
    QRectF shapeArea() const override;
    double travelOf(const DisplayObject& element) const override;
    void drawChartItem() override { drawSolidShape(); }
    void resizeLayout() override;

private:
    struct Spot {
        double y;
        bool isPushedOut = false; // of the column: it takes the outer colour
    };

    void resizePlaceHolderColumnBased();
    void resizeValueColumnBased();
    void standUprightValueClear(bool isBeyondEnd);
    Spot placeholderOfRising() const;
    Spot placeholderOfHanging() const;
    Spot valueOfRising();
    Spot valueOfHanging();
    bool hasPlaceholderInsetAt(const QString& position) const;

    int intPad = 5; // between the column's end and what stands there. Once a value has done without it, it never returns.
};

class BarVerticalNegativeSeriesTavro : public BarVerticalSeriesTavro {
protected:
    Ref<BaseSeriesItem> seriesItemInstance() const override { return make<BarVerticalNegativeSeriesItemTavro>(); }
    void positionAxisLabel() override { placeLabelBelow(); }
    void setElementSize() override;
    void drawGridArea() override;
    void fitValueFont() override;
    void placeItems() override;
    int intPlaceHolderSize() const override;

private:
    int heightOfEach() const;
    int placeholderBand() const;
    int endBand() const;
    void reserveEnds();
    void makeRoomForPushedOut();
    double beyondEndOf(double columnSize) const;
    void makeRoomAtZero();
    double negativeDepth() const { return std::max(-_numMinSeriesValue, 0.0); }

    double _scale = 0; // pixels for each unit of value
    int intZeroLineY = 0; // from the plot's top
};

using BarVerticalNegativeChartTavro = ChartOf<BarVerticalNegativeSeriesTavro, BaseColumnChartTavro>;

} // namespace rillex::charts

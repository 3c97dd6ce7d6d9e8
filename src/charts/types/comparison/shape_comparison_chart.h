/*
 * Holds two items that show a share of the maximum with one piece of artwork. The growing one is
 * scaled through setNumAnimationPosition(), so its showEntrance() is empty. The filling one keeps
 * its size and follows the clock with the level of its icon. Both can have to wait for their
 * artwork, and say so in drawsLater().
 */
#pragma once

#include "charts/parts/fxg_shape.h"
#include "charts/types/comparison/comparison_parts.h"
#include "charts/types/picture/filled_icon.h"

// One piece of vector artwork for each value, in a square, which either grows or fills with it.
namespace rillex::charts {

// It stands on the middle of the cell's foot. Its position, which the manager moves, is its scale.
class ShapesComparisonSeriesItemTavro : public ComparisonItem {
public:
    DisplayObject* chartGraphics() const override { return spChartItem; }
    QList<DisplayObject*> colorGraphics() const override { return { fxgShape->colorGraphic().cbegin(), fxgShape->colorGraphic().cend() }; }
    // Sets the scale and moves the shape with it, so that its foot stays where it is.
    void setNumAnimationPosition(double scale) override;
    void addMcChartItem() override {}

protected:
    void createChildren() override;
    void drawChartItem() override;
    void resizeLayout() override;
    bool drawsLater() const override { return _awaitsFile; }
    void prepareEntrance() override { AnimationManager::prepare(*this); }
    void showEntrance() override {}

private:
    // A positive value is drawn at a tenth at least: 2 out of 100 gives 0.1. Zero and negative
    // values give 0.
    double fullScale() const { return _numValue > 0 ? std::max(share(), 0.1) : 0; }

    Ref<FXGShape> fxgShape = make<FXGShape>();
    Xml xmlFXG;
    // Set by each attempt to fetch the artwork, and true while there is none.
    bool _awaitsFile = false;
};

// The artwork keeps its size, and the value shows in how far it is filled.
class FillObjectMultipleComparisonSeriesItemTavro : public ComparisonItem {
public:
    DisplayObject* chartGraphics() const override { return spChartItem; }
    DisplayObject* chartBackground() const override { return _icon.faded(); }
    Sprite* chartHighlightGraphics(const QImage& pattern) override { return drawStripes(_icon.filledOutline(), pattern); }
    void changePlaceholderIcon(const QString& path) override;
    void addMcChartItem() override {}

protected:
    void createChildren() override;
    void updateDrawArea() override;
    void drawChartItem() override;
    bool drawsLater() const override { return _icon.isWaiting(); }
    // The level grows with the clock: halfway through, a share of 0.6 stands at 0.3.
    void showEntrance() override { _icon.setLevel(_clock.part() * share()); }

private:
    FilledIcon _icon;
    // Empty as long as the asset's own artwork is shown.
    QString _changedIcon;
};

// Its items are as high as it is.
class FillObjectMultipleComparisonSeriesTavro : public SeriesOf<FillObjectMultipleComparisonSeriesItemTavro, SquareCellSeries> {
protected:
    // Leaves room for the texts above and below the square, and placeItems() derives the font size
    // from the width set here.
    void setAssetBasedSize() override;
    void placeItems() override;
};

using FillObjectMultipleComparisonChartTavro = ChartOf<FillObjectMultipleComparisonSeriesTavro, BaseRealObjectColumnChartTavro>;

using ShapesComparisonSeriesTavro = SeriesOf<ShapesComparisonSeriesItemTavro, SquareCellSeries>;
using ShapesComparisonChartTavro = ChartOf<ShapesComparisonSeriesTavro, BaseRealObjectColumnChartTavro>;

} // namespace rillex::charts

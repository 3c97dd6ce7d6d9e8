#pragma once

#include "charts/animation/choreographed.h"
#include "charts/types/assembly.h"
#include "charts/types/shapes/layer_geometry.h"
#include "charts/types/shapes/value_tags.h"

// What funnels, pyramids and stacked circles share: a row is one shape in a box of its own.
namespace rillex::charts {

class Layer : public Choreographed<BaseSeriesItem> {
public:
    void takePlace(const LayerPlace& place); // and draws

    Sprite* chartHighlightGraphics(const QImage& pattern) override;
    QSize getCalloutSize() const override;
    CalloutPlace getHighlightCalloutPosition(int width, int height) const override;

protected:
    static constexpr int lineWidth = 3;

    virtual QPainterPath outline(int gap) const = 0;
    virtual QRect valueBox() const; // in its middle
    QSize valueSize() const;
    void resizeValueLabel() override;
    void drawChartItem() override;

    // Its own moves, unless the animation names a kind of entrance for its drawing: in the item's entry, or in that entry's children.
    enum class KindIn { Entry, Children };
    Lead leadBy(KindIn where) const;

    LayerPlace _place;
};

class LayerSeries : public BaseSingleSeries {
public:
    void resize() override;

protected:
    Stacking itemStacking() const override { return Stacking::Behind; }
    virtual QList<LayerPlace> places() const = 0;
    virtual QPainterPath silhouette() const { return {}; } // beside which the values of thin layers stand
    virtual Spots spotsBeside(const CrampedValue& value) const; // level with it, or nearly so
    virtual QSize valueRoom() const;
};

} // namespace rillex::charts

#pragma once

#include "charts/parts/base_simple_callout.h"
#include "charts/placement/spots.h"
#include "charts/view/series/base_series_item.h"

namespace rillex::charts {

class AnimationManager;

// One point, in the middle of its row, and the segment from there to the next row's. Its chart is a BaseLineChartTavro.
//
// A type draws the part numPointInterpolateValue() of segment(). It calls the base first in hideItem() and in playAnimation(), and
// reports the end of both by itself.
class BaseLineSeriesItemTavro : public BaseSeriesItem {
public:
    BaseLineSeriesItemTavro();
    ~BaseLineSeriesItemTavro() override;

    inline static const QString assetPackage = ChartConstants::pointClipPackage;
    static constexpr int uintDotAnimationStaticFrame = 1, uintDotAnimationStartFrame = 2, uintDotAnimationEndFrame = 30;
    static constexpr int calloutRims = 20; // beside a value, both together

    QPointF point() const;
    QLineF segment() const; // within the item's height
    QRectF dot() const;     // that is shown at the point
    double numPointInterpolateValue() const { return _numPointInterpolateValue; }
    virtual void setNumPointInterpolateValue(double part); // draws anew; it can be tweened by that name

    void hideItem() override;
    void playAnimation() override;
    bool variationPercentage() const override { return false; }
    void restPoint();
    virtual void playUpArrowAnim(); // the point's pulse

    Clip* mcPointObject() const override { return boolHeader ? nullptr : mcDotArrow.get(); }
    QRectF mark() const override;
    DisplayObject* spBgTxtValue() const override { return _chartCallout; }
    DisplayObject* chartCallout() const override { return _chartCallout; } // its own, whatever other lines the row has
    QPointF valuePosition() const; // above ptAnimPos, in the same coordinates
    Spots valueSpots() const;      // where it stands by the layout, and where else it could
    virtual void shiftValue(QPointF way); // from there, above all lines of its row
    std::optional<QPointF> edgePoint() const override;
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override; // above or below the point

    void removeAllItems() override;
    const PropertyTable& properties() const override;

protected:
    void createChildren() override;
    void updateProperties(Relayout relayout = Relayout::No) override;
    void doDisplayUpdate(Force force = Force::No) override;
    void updateDrawArea() override;
    void resizeValueLabel() override;
    void drawChartItem() override {}
    void resizeLayout() override;
    void updateVOLayoutFrameData() override;

    CustomSprite* topLayer() const;
    QPointF getTopLayerPosition(QPointF point) const; // in pointLayer()
    virtual Sprite* pointLayer() const { return topLayer(); }
    virtual QString pointClipName() const { return boolHeader ? u"mcArrow"_s : u"mcDotAnim"_s; } // none: it has no clip
    virtual double pointScale() const { return boolHeader ? appScaleFactor : 1; }
    void createValueCallout();
    void showValueCallout(double seconds); // ends with onAnimationCompleteHandler()
    virtual void onAnimationCompleteHandler();

    Ref<Clip> mcDotArrow; // its point, or with a header the arrow head, which only the first row has
    Ref<BaseSimpleCallout> _chartCallout;
    QPointF ptAnimPos; // the point: in pointLayer() where there is a clip, else in the item
    bool boolHeader = true;
    int intCW = 0, intCH = 0; // of the value
    QPointF ptValueShift;
    int intGapValue = 20;
    int intLineThickness = ChartConstants::intLineChartThickness;
    double intShapeScale = 1;
    double _numPointInterpolateValue = 1;
    double _pointWidth = 0; // of the clip at rest, before it was scaled

private:
    void createPointClip();
    void placePointClip();

    Ref<AnimationManager> _gridEntrance;
};

} // namespace rillex::charts

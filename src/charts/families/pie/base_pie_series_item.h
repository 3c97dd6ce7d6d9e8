#pragma once

#include "charts/families/pie/identity_boxes.h"
#include "charts/parts/base_simple_callout.h"
#include "charts/view/series/base_series_item.h"
#include "runtime/object/join.h"

namespace rillex::charts {

// Where a callout stands around the pie: on a circle or, with more height, on an oval.
struct CalloutStand {
    int angle;
    double height = 1;
    bool isPacked = false; // its box is only as high as its texts
    bool operator==(const CalloutStand&) const = default;
};

// One slice, with its callout and its connector. It covers the whole series.
//
// A type draws it in drawChartItem() and traces its outline in drawGraphic(). Its entrance, whichever it is, ends with
// itemAnimationComplete(); then the callout shows, and then the slice reports. For the plain one:
//
//     void Slice::hideItem()      { BasePieSeriesItemTavro::hideItem(); hideInCenter(); }
//     void Slice::playAnimation() { BasePieSeriesItemTavro::playAnimation(); animationManager()->playAnimation(); }
class BasePieSeriesItemTavro : public BaseSeriesItem {
public:
    BasePieSeriesItemTavro();

    static const QList<CalloutAngle> arrCalloutMeasurement; // by the slice's bisector
    static constexpr double numStepDownMinPer = 0.3;        // of the radius stays, however the slices step down

    // Geometry. The three angles can be tweened by their names.
    virtual void setStartAngle(double angle) { _numStartAngle = angle; }
    virtual void setEndAngle(double angle) { _numEndAngle = angle; }
    virtual void setAngle(double angle) { _numAngle = angle; }
    int chartStartAngle() const { return _chartStartAngle; }
    int bisector() const { return toInteger(_numStartAngle + (_numEndAngle - _numStartAngle) / 2); }
    CalloutStand calloutStand() const { return _calloutStand.value_or(CalloutStand { bisector() }); }
    void moveCallout(std::optional<CalloutStand> stand); // away from the middle of the slice, until the next layout
    virtual QPointF getDrawPoint(int angle) const; // on its rim, which may be stepped down
    QPointF getDrawPointNew(int angle, int radius) const;
    std::optional<IdentityData> identityData; // for the next layout

    // Its texts, for the placement
    BaseSimpleCallout* callout() const { return _callout; }
    DisplayObject* chartCallout() const override { return _callout; }
    BaseSimpleCallout* createCallout();
    TextFieldSprite* createTextLabel(); // it belongs into the callout
    void removeCallout();
    void calculateChartValuesFontSize(int width, int height);
    void calculateAlternateLabelsFontSize(int width, int height, int lines);

    // Entrance
    void hideItem() override;
    void playItemAnimation(double seconds, const TweenParameters& parameters) override; // its drawing to (0, 0) and its full size
    virtual void itemAnimationComplete();
    virtual void calloutAnimationComplete();
    void animationComplete() override;
    void settleEntrance() override;

    // Highlights
    Sprite* chartHighlightGraphics(const QImage& pattern) override;
    QSize getCalloutSize() const override;
    CalloutPlace getHighlightCalloutPosition(int width = 450, int height = 124) const override;
    QPointF highlightTxtPoint() const;   // on the stage
    QPointF highlightMovePoints() const; // how far it moves out

    void removeAllItems() override;
    const PropertyTable& properties() const override;

protected:
    void updateProperties(Relayout relayout = Relayout::No) override;
    void resizeLayout() override;
    virtual void drawGraphic(Graphics&) const {} // the caller fills
    QPainterPath tracedShape() const; // empty without a value
    bool isValidValue() const { return _numValue > 0 && isValidSize(); }
    int stepDown() const; // as the layout asks, for each row

    // Shrinks its drawing into the centre, and has a manager hide the rest and report.
    void hideInCenter();

    int intGap = 0;      // degrees left free at both ends
    int intStepDown = 0; // the radius loses that much with each row
    double _doughnutOffset = 0.5; // the share of the radius that is the hole
    int _chartStartAngle = 0;
    int intValueW = scaled(50), intValueH = scaled(30), intLabelW = scaled(150), intLabelH = scaled(30);
    bool _blnItemAnimationCompleted = true, _blnCalloutAnimationCompleted = false;
    Ref<TextFieldSprite> textLabel;

private:
    void placeConnector(const IdentityData& identity);
    void placeInsetValue();

    Ref<BaseSimpleCallout> _callout;
    Ref<Connector> _connector;
    std::optional<CalloutStand> _calloutStand;
    Join _entranceStep;
    bool _isDrawingAway = false; // from its place, in the plain entrance
};

} // namespace rillex::charts

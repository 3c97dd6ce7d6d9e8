#pragma once

#include "runtime/component/line_chart.h"

namespace rillex::app {

// A line chart whose tips hang at their points by the top left corner.
class CustomLineChart : public LineChart {
protected:
    void positionAllDataTips() override;
};

// The marker of a point: a circle in the colour of its series, darker and larger under the pointer. The styles "fill",
// "stroke" (the width of a white rim), "itemRollOverColor", "itemDisabledColor", "itemSelectionColor" and "adjustedRadius"
// change that.
class CustomCircleRenderer : public Component {
public:
    Value data() const { return _data; }
    void setData(const Value& data);

    const PropertyTable& properties() const override;

protected:
    void updateDisplayList(double width, double height) override;

private:
    Value _data; // a ChartHit, or anything else
};

// A tip in white on blue.
class CustomDataTip : public ChartTip {
public:
    CustomDataTip();

protected:
    void updateDisplayList(double width, double height) override;
};

} // namespace rillex::app

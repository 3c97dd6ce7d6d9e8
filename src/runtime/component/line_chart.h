#pragma once

#include "runtime/component/component.h"
#include "runtime/paint/drawing.h"

#include <QDateTime>

namespace rillex {

class TextField;

// One value at one moment.
struct ChartPoint {
    QDateTime time;
    double value = 0;
    Value item {}; // what it was made from
};

// What the user does with a point at the moment.
enum class ChartItemState { None, RollOver, Focused, Selected, FocusedSelected, Disabled };

// A point as it is shown: what markers and tips are made for.
class ChartHit : public Object {
public:
    ChartPoint point;
    QPointF position; // in the chart
    QString seriesName;
    std::optional<quint32> fill; // the series' colour
    ChartItemState currentState = ChartItemState::None;
};

// Shows the text of a point. The text is the small subset of HTML that labels use.
class ChartTip : public Component {
public:
    void setHit(const Ref<ChartHit>& hit, const QString& html);
    const ChartHit* hit() const { return _hit.get(); }

protected:
    void createChildren() override;
    void measure() override;
    void updateDisplayList(double width, double height) override;
    void styleChanged(const QString& key) override;
    TextField* textDisplay() const { return _text; }

private:
    void showText();

    Ref<ChartHit> _hit;
    QString _html;
    TextField* _text = nullptr; // a child
};

// Values over time: a smooth line through its points, with a marker and a tip at each. The horizontal axis counts hours,
// and the values find their own range.
class LineChart : public Component {
public:
    void setPoints(const QList<ChartPoint>& points); // in the order of their times; those without a number are left out
    void setSeriesName(const QString& name) { _seriesName = name; }
    void setSeriesLine(const LineStyle& line);
    void setLabelSize(double size); // of the axes; margins and markers are in proportion to it

    void setTipText(const std::function<QString(const ChartHit&)>& text) { _tipText = text; }
    void setTipFactory(const std::function<Ref<ChartTip>()>& create) { _createTip = create; }
    // A marker is a component whose "data" property takes the point's ChartHit.
    void setMarkerFactory(const std::function<Ref<Component>()>& create) { _createMarker = create; }

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;
    virtual void positionAllDataTips();
    const QList<Ref<ChartTip>>& tips() const { return _tips; }
    const QRectF& plot() const { return _plot; } // between the axes

private:
    struct Scale {
        double from = 0;
        double to = 1;
        double step = 1;
    };
    double inProportion(double length) const { return std::round(length * _labelSize / standardLabelSize); }
    static Scale valueScale(const QList<ChartPoint>& points);
    void drawAxes(const Scale& values);
    void addAxisLabel(const QString& text, QPointF position, double align);
    void buildPoints();
    void drawLine(const QList<QPointF>& points);
    Ref<Component> createMarker(const Ref<ChartHit>& hit);

    QList<ChartPoint> _points;
    QString _seriesName;
    LineStyle _seriesLine { .width = 2, .paint = SolidPaint { 0xff543e } };
    std::function<QString(const ChartHit&)> _tipText;
    std::function<Ref<ChartTip>()> _createTip;
    std::function<Ref<Component>()> _createMarker;
    static constexpr double standardLabelSize = 11;
    double _labelSize = standardLabelSize;
    bool _pointsChanged = false;
    QRectF _plot;

    Sprite* _axes = nullptr; // the four layers are children
    Sprite* _line = nullptr;
    Sprite* _markerLayer = nullptr;
    Sprite* _tipLayer = nullptr;
    QList<Ref<ChartHit>> _hits;
    QList<Ref<Component>> _markers;
    QList<Ref<ChartTip>> _tips;
};

} // namespace rillex

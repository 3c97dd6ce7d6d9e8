#pragma once

#include "charts/highlight/tavro_chart_callout.h"
#include "charts/placement/spots.h"
#include "runtime/display/shape.h"

namespace rillex::charts {

class BaseChartContainer;
struct ClearPlace;

// A bubble with a label, perhaps a value above it, and an arrow. It goes beside the item that it is given; without one, or with
// metadata, its owner moves it once it is drawn and has its size.
class TextCallout : public TavroChartCallout {
public:
    QString labelText;
    std::optional<QString> valueText;
    bool arrow = true;
    QString shapeType; // "rectangel" has no round corners
    std::optional<CalloutPlace> metadata; // unlike an item's, its "left" has the arrow on the right edge, and its "top" on the top one
    void setAvaMaxSize(int width, int height) { _room = { width, height }; } // for the texts; an item knows its own

    // For an owner that places it, once it has its size: it leaves names, values and points in sight.
    qsizetype clearestOf(const Spots& places) const; // in its parent, the best first
    void stepAside(const QList<QLineF>& targets = {}); // to a near place in the chart, with an arrow to the nearest of the targets
    void setSides(const CalloutPlace& sides);        // in place of its metadata

    std::optional<QPointF> arrowTip() const { return _arrowTip; } // in its own coordinates

protected:
    void build(BaseSeriesItem* item) override;
    void enter() override;
    void leave() override;

private:
    Ref<TextField> addText(const QString& text, double heightShare);
    void layOutTexts();
    void placeInBestForm(const std::function<double()>& place);
    double placeBeside(const BaseSeriesItem& item);
    double goTo(const ClearPlace& place);
    QRectF roomIn(const BaseChartContainer& chart) const;
    QList<QRectF> sightsIn(const BaseChartContainer& chart) const;
    void placeByMetadata();
    void drawBubble();
    QPointF swing() const;

    QSize _room { 450, 124 };
    int _largestLetters = 22;
    QString _pointerSide;
    Ref<Shape> _bubble;
    Ref<Sprite> _texts;
    std::optional<QPointF> _arrowTip;
};

} // namespace rillex::charts

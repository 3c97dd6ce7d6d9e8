#pragma once

#include "charts/highlight/tavro_chart_callout.h"
#include "charts/placement/spots.h"
#include "runtime/display/shape.h"

namespace rillex::charts {

class BaseChartContainer;

// A bubble with a label, perhaps a value above it, and an arrow. It goes beside the item that it is given; without one, or with
// metadata, its owner moves it once it is drawn and has its size.
class TextCallout : public TavroChartCallout {
public:
    QString labelText;
    std::optional<QString> valueText;
    bool arrow = true;
    QString shapeType; // "rectangel" has no round corners
    std::optional<CalloutPlace> metadata; // its "pointerSide" and "calloutVPos" say where the arrow is
    void setAvaMaxSize(int width, int height) { _room = { width, height }; } // for the texts; an item knows its own

    // For an owner that places it, once it has its size: it leaves names, values and points in sight.
    qsizetype clearestOf(const Spots& places) const; // in its parent, the best first
    void stepAside();                                // to the nearest place in the chart
    void setSides(const CalloutPlace& sides);        // in place of its metadata

    std::optional<QPointF> arrowTip() const { return _arrowTip; } // in its own coordinates

protected:
    void build(BaseSeriesItem* item) override;
    void enter() override;
    void leave() override;

private:
    Ref<TextField> addText(const QString& text, double heightShare);
    void layOutTexts();
    QString placeBeside(const BaseSeriesItem& item);
    QString placeAt(const BaseSeriesItem& item); // each answers where the arrow is
    QPointF clearCorner(const QRectF& bubble, QPointF tip);
    QRectF roomIn(const BaseChartContainer& chart) const;
    Spots placesAround(const QRectF& bubble) const;
    QString placeByMetadata();
    void drawBubble(const QString& arrowPosition);
    QPointF swing() const;

    QSize _room { 450, 124 };
    QString _pointerSide;
    Ref<Shape> _bubble;
    Ref<Sprite> _texts;
    std::optional<QPointF> _arrowTip;
    std::optional<QPointF> _tip; // where its arrow ends, if its place isn't the item's own choice
    bool _isClear = true;        // all is in sight
};

} // namespace rillex::charts

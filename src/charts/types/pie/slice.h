#pragma once

#include "charts/families/pie/base_pie_series.h"
#include "charts/types/shapes/painting.h"
#include "charts/types/shapes/value_tags.h"
#include "runtime/display/shape.h"

// What all types with slices share. A slice's shape and its entrance are chosen apart: Growing<RingSlice>.
namespace rillex::charts {

// A wedge of a pie. Other slices say how their outline differs.
class Slice : public BasePieSeriesItemTavro {
public:
    void setEndAngle(double angle) override; // it shows at once
    virtual bool liesOnPicture() const { return false; } // which fills the chart

protected:
    virtual QPainterPath outline() const;
    virtual int stepPerRow() const { return stepDown(); }
    virtual ShapeLook look() const { return { _color, blnOuterLine ? _lineWidth : 0 }; }
    void drawGraphic(Graphics& graphics) const override { graphics.addPath(outline()); }
    void drawChartItem() override;
    void drawBG() override {} // all slices have one box: a hit area would keep the pointer from the texts of those below
    int outerRadius() const { return intRadius - intStepDown * _indexSeries; }

    // For entrances
    virtual void zoom(double scale, QPointF corner); // where the corner of its box then lies
    virtual void fade(double alpha) { spChartItem->setAlpha(alpha); }
    void grow(double part) { zoom(part, centerPoint() * (1 - part)); }

    int _lineWidth = 5;
    bool _spansItem = false; // its drawing is as large as its box, whatever shows
};

// One that never steps down.
class FullSlice : public Slice {
protected:
    int stepPerRow() const override { return 0; }
};

// The plain entrance: out of the centre, whatever kind the animation names.
template <std::derived_from<Slice> Shape>
class Growing : public Shape {
public:
    void hideItem() override
    {
        Shape::hideItem();
        this->hideInCenter();
    }
    void playAnimation() override
    {
        Shape::playAnimation();
        this->animationManager()->playAnimation();
    }
};

// Gives each row its share of a full turn.
class SliceSeries : public BasePieSeriesTavro {
public:
    void resize() override;

protected:
    virtual void placeItems() { placeSlices(); } // only with a size and items
    void fitValuesAcross(); // more widely than a pie has them
    ItemData withoutRepeatedColor(ItemData item) const; // black beyond the theme's colours
    virtual void tagThinSlices(); // whose values they can't hold

private:
    void showEmptyWhole();
    void placeSlicesAgain(); // where they are
    void makeRoomAround();
    QHash<const BaseSeriesItem*, QRectF> spotsOutside(const QList<CrampedValue>& values) const;
    QRectF spotOutside(double angle, QSizeF size) const;

    Weak<Shape> _emptyWhole;
};

} // namespace rillex::charts

#pragma once

#include "fxg/elements/display_element.h"

namespace rillex::fxg {

// An outline, and what was drawn of it last, while that is shown.
struct ShapeGeometry {
    QPainterPath outline;
    std::weak_ptr<const Drawing> latest {};
};

// An outline with a fill and a line above it.
class FXGShapeElement : public FXGPlacedElement {
public:
    FXGShapeElement();
    ~FXGShapeElement() override;

    // The shape's own size, as the artwork says; measuredWidth() and measuredHeight() tell what is drawn.
    double width() const override { return _width; }
    double height() const override { return _height; }
    void setWidth(double width) override;
    void setHeight(double height) override;

    FXGFill* fill() const { return _fill.get(); }
    FXGStroke* stroke() const { return _stroke.get(); }
    void takeFill(FXGFill* fill) override;
    void takeStroke(FXGStroke* stroke) override;

protected:
    virtual std::shared_ptr<ShapeGeometry> geometry() const = 0;
    virtual QRectF box() const; // that gradients fit where they are told nothing else
    void updateDisplayList() override;

private:
    double _width = notANumber;
    double _height = notANumber;
    Ref<FXGFill> _fill;
    Ref<FXGStroke> _stroke;
};

// Any outline. Icons are shown by the hundred: paths of the same data share their geometry, and what is drawn of it while
// they look alike.
class Path : public FXGShapeElement {
public:
    Path();
    ~Path() override;

    QString data; // shows when the path is drawn the next time

    void joinArtwork(ArtworkProgress& progress, const FXGDisplayElement* outer) override;

    inline static const QString EVENT_PATH_DRAWN = u"fxgPathDrawn"_s; // bubbles, each time that the fill has been drawn

    const PropertyTable& properties() const override;

protected:
    std::shared_ptr<ShapeGeometry> geometry() const override;
    QRectF box() const override;
    void updateDisplayList() override;

private:
    Ref<ArtworkProgress> _progress; // until the fill has been drawn
};

class Rect : public FXGShapeElement {
public:
    // Of the ellipse that rounds the corners: twice the radius that shows.
    double radiusX = notANumber;
    double radiusY = notANumber;

    const PropertyTable& properties() const override;

protected:
    std::shared_ptr<ShapeGeometry> geometry() const override;
};

class Ellipse : public FXGShapeElement {
protected:
    std::shared_ptr<ShapeGeometry> geometry() const override;
};

// Sits at its first point. It has no fill.
class Line : public FXGShapeElement {
public:
    double xFrom() const { return _from.x(); }
    double yFrom() const { return _from.y(); }
    double xTo() const { return _to.x(); }
    double yTo() const { return _to.y(); }
    void setXFrom(double x);
    void setYFrom(double y);
    void setXTo(double x);
    void setYTo(double y);

    void takeFill(FXGFill*) override {}
    const PropertyTable& properties() const override;

protected:
    std::shared_ptr<ShapeGeometry> geometry() const override;

private:
    QPointF _from;
    QPointF _to;
};

} // namespace rillex::fxg

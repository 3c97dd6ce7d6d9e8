#pragma once

#include "fxg/paints/gradient.h"

namespace rillex::fxg {

class FXGShapeElement;

// What is painted, as fills and strokes see it.
struct PaintedShape {
    FXGShapeElement* element;
    QRectF box;   // the size that the artwork gives it, "not a number" where it gives none
    QRectF drawn; // the bounds of its outline
};

class FXGFill : public Object, public IFXGElement {
public:
    virtual Paint paint(const PaintedShape& shape) = 0;

    Object& object() override { return *this; }
    void attachTo(IFXGElement& outer) override { outer.takeFill(this); }
};

class SolidColor : public FXGFill {
public:
    quint32 color = 0;
    double alpha = 1;

    Paint paint(const PaintedShape& shape) override;
    const PropertyTable& properties() const override;
};

class LinearGradient : public GradientOf<FXGFill> {
public:
    std::optional<QTransform> matrix;

    Paint paint(const PaintedShape& shape) override;
    void takeMatrix(const QTransform& given) override { matrix = given; }
};

class RadialGradient : public GradientOf<FXGFill> {
public:
    Paint paint(const PaintedShape& shape) override;
};

// A picture at its own size, or as its transform says. The shape draws itself again once the picture has arrived.
class BitmapFill : public FXGFill {
public:
    QString source;
    bool repeat = false;
    double scaleX = 1;
    double scaleY = 1;
    double rotation = 0;
    double transformX = 0;
    double transformY = 0;

    Paint paint(const PaintedShape& shape) override;
    const PropertyTable& properties() const override;

private:
    QImage _image;
    bool _asked = false;
};

} // namespace rillex::fxg

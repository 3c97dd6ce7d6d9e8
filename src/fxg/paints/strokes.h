#pragma once

#include "fxg/paints/fills.h"

namespace rillex::fxg {

class FXGStroke : public Object, public IFXGElement {
public:
    double thickness = 1;
    QString scaleMode = u"normal"_s;
    QString caps = u"none"_s;
    QString joints = u"miter"_s;
    double miterLimit = 3;
    bool pixelHinting = false;

    LineStyle line(const PaintedShape& shape) const;

    Object& object() override { return *this; }
    void attachTo(IFXGElement& outer) override { outer.takeStroke(this); }
    const PropertyTable& properties() const override;

protected:
    virtual Paint paint(const PaintedShape& shape) const = 0;
};

class SolidColorStroke : public FXGStroke {
public:
    quint32 color = 0;
    double alpha = 1;

    const PropertyTable& properties() const override;

protected:
    Paint paint(const PaintedShape& shape) const override;
};

// Both fit what is drawn where they are told nothing else.
class LinearGradientStroke : public GradientOf<FXGStroke> {
protected:
    Paint paint(const PaintedShape& shape) const override;
};

class RadialGradientStroke : public GradientOf<FXGStroke> {
protected:
    Paint paint(const PaintedShape& shape) const override;
};

} // namespace rillex::fxg

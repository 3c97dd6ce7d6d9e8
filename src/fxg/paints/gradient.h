#pragma once

#include "fxg/elements/element.h"
#include "runtime/object/properties.h"
#include "runtime/paint/drawing.h"

namespace rillex::fxg {

// One colour of a gradient.
class GradientEntry : public Object, public IFXGElement {
public:
    quint32 color = 0;
    double alpha = 1;
    double ratio = notANumber; // 0 to 1

    Object& object() override { return *this; }
    void attachTo(IFXGElement& outer) override { outer.takeEntry(this); }
    const PropertyTable& properties() const override;
};

using GradientEntries = QList<Ref<GradientEntry>>;

// Entries without a ratio spread evenly. Ratios are whole 255ths.
QList<GradientStop> gradientStops(const GradientEntries& entries);

// The matrix of a gradient fill. What it leaves out is 0, the scale too.
class Matrix : public Object, public IFXGElement {
public:
    double a = 0;
    double b = 0;
    double c = 0;
    double d = 0;
    double tx = 0;
    double ty = 0;

    QTransform getMatrix() const { return { a, b, c, d, tx, ty }; }

    Object& object() override { return *this; }
    void attachTo(IFXGElement& outer) override { outer.takeMatrix(getMatrix()); }
    const PropertyTable& properties() const override;
};

// Where a gradient lies. Open numbers fit it into a box.
struct GradientPlace {
    double x = notANumber;
    double y = notANumber;
    double scaleX = notANumber;
    double scaleY = notANumber; // of radial gradients
    double rotation = 0;
};

// From the square of a gradient into the drawing. A linear gradient starts at its point and is scaleX long; a radial one
// lies around its point, scaleX wide and scaleY high.
QTransform linearGradientMatrix(const GradientPlace& place, const QRectF& box, const std::optional<QTransform>& given = {});
QTransform radialGradientMatrix(const GradientPlace& place, const QRectF& box);

// What gradient fills and gradient strokes have in common.
template <typename Base>
class GradientOf : public Base {
public:
    GradientPlace place;
    QString spreadMethod = u"pad"_s;
    QString interpolationMethod = u"rgb"_s;
    double focalPointRatio = 0;
    GradientEntries entries;

    void takeEntry(GradientEntry* entry) override { entries.append(entry); }

    const PropertyTable& properties() const override
    {
        static const PropertyTable table(Base::properties(),
            {
                placed<&GradientPlace::x>(u"x"_s),
                placed<&GradientPlace::y>(u"y"_s),
                placed<&GradientPlace::scaleX>(u"scaleX"_s),
                placed<&GradientPlace::scaleY>(u"scaleY"_s),
                placed<&GradientPlace::rotation>(u"rotation"_s),
                field<&GradientOf::spreadMethod>(u"spreadMethod"_s),
                field<&GradientOf::interpolationMethod>(u"interpolationMethod"_s),
                field<&GradientOf::focalPointRatio>(u"focalPointRatio"_s),
            });
        return table;
    }

protected:
    GradientPaint gradient(GradientPaint::Kind kind, const QTransform& matrix) const
    {
        using enum GradientPaint::Spread;
        return {
            .kind = kind,
            .stops = gradientStops(entries),
            .matrix = matrix,
            .spread = spreadMethod == u"reflect" ? Reflect
                : spreadMethod == u"repeat"      ? Repeat
                                                 : Pad,
            .focalPoint = kind == GradientPaint::Kind::Radial ? std::clamp(valueOr(focalPointRatio, 0), -1.0, 1.0) : 0,
            .linearRgb = interpolationMethod.compare(u"linearRGB", Qt::CaseInsensitive) == 0,
        };
    }

private:
    template <double GradientPlace::* member>
    static Property placed(const QString& name)
    {
        return {
            name,
            [](const Object& object) { return Value(static_cast<const GradientOf&>(object).place.*member); },
            [](Object& object, const Value& value) { static_cast<GradientOf&>(object).place.*member = value.toNumber(); },
        };
    }
};

} // namespace rillex::fxg

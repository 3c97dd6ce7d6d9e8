#pragma once

#include "runtime/xml/xml.h"

#include <QTransform>

namespace rillex::fxg {

class FXGDisplayElement;
class FXGFill;
class FXGFilter;
class FXGStroke;
class GradientEntry;

// One element of an artwork. It knows what it is to the element around it, and takes what it has a use for from those
// inside it; everything else is ignored. Its attributes are properties of the object.
class IFXGElement {
public:
    virtual ~IFXGElement() = default;

    virtual Object& object() = 0;
    virtual FXGDisplayElement* display() { return nullptr; } // itself, when it can be shown
    virtual void attachTo(IFXGElement& /*outer*/) {}

    virtual void takeFill(FXGFill*) {}
    virtual void takeStroke(FXGStroke*) {}
    virtual void takeFilter(FXGFilter*) {}
    virtual void takeEntry(GradientEntry*) {}
    virtual void takeMatrix(const QTransform&) {}
    virtual void readText(const Xml& /*node*/) {} // from its own node
};

// Numbers that an artwork leaves open are "not a number".
inline double valueOr(double value, double missing)
{
    return std::isfinite(value) ? value : missing;
}

// An alpha as it can be painted: 0 to 1, and 1 where the artwork leaves it open.
inline double validAlpha(double value)
{
    return std::clamp(valueOr(value, 1), 0.0, 1.0);
}

} // namespace rillex::fxg

#pragma once

#include "diagrams/elements/draw_shape.h"

namespace rillex::diagrams {

// A shape, an icon, a holder, or the picture beside a diagram. Its parts named "path1" take a highlight's tint.
class FXGShape : public DrawShape {
public:
    FXGShape();

    // The box that a layout has worked out for it
    double placeHolderWidth = 0;
    double placeHolderHeight = 0;
    Xml xmlTextFilters;

    void setXmlFXG(const Xml& artwork) override;

protected:
    QList<DisplayObject*> tintTargets() override;

private:
    void doubleClicked(Event& event);
};

} // namespace rillex::diagrams

#pragma once

#include "diagrams/elements/draw_shape.h"

namespace rillex::diagrams {

// A picture in a box of a multiple holder or a grid, without artwork of its own.
class ImageHolder : public DrawShape {
public:
    ImageHolder();

    void setData(const Xml& item) override;
    void drawImage() override;

    // Shows only within the holder's placeholder of its own number, also after the holder was redrawn.
    void maskBy(DrawShape& holder);

private:
    void takeMask();

    Weak<DrawShape> _holder;
};

} // namespace rillex::diagrams

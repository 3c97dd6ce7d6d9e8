#pragma once

#include "custom/view/controls/custom_shape.h"

namespace rillex::custom {

// A round sample of a colour, with a rim that makes it out on any ground.
class ColorDisc : public CustomShape {
public:
    void setColor(quint32 color);

    void resize() override;

private:
    quint32 _color = 0xffffff;
};

} // namespace rillex::custom

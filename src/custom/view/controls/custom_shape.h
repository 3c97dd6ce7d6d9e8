#pragma once

#include "custom/view/controls/custom_view.h"

namespace rillex::custom {

// A drawing surface with the size and the life of a view: borders, backgrounds, arrows.
class CustomShape : public CustomView<Shape> {
public:
    void resize() override { initialized = true; }
};

} // namespace rillex::custom

#pragma once

#include "runtime/display/graphics.h"

namespace rillex::diagrams {

// The outline of a node's shape, in a square from the origin on; a circle for shapes that it doesn't know.
void drawBubbleFigure(Graphics& graphics, const QString& shapeName, double side);

} // namespace rillex::diagrams

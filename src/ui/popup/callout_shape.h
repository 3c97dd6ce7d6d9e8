#pragma once

#include <QSizeF>

namespace rillex {
class Graphics;
}

namespace rillex::ui {

// The outlines of callouts. Arrows lie outside the size; each needs a fill or a line of its own.

enum class Edge { Top, Bottom };

// A box with an arrow at one of the ArrowPositions, that far from the end of its edge. Nothing for any other position.
void drawCallout(Graphics& graphics, QSizeF size, const QString& arrowPosition, double fromEnd);
// A box with round corners, and a soft arrow around "middle".
void drawSoftCallout(Graphics& graphics, QSizeF size, Edge edge, double middle, double inset = 0.5);
// A plain arrow. Its side toward the box has no line.
void drawTriangle(Graphics& graphics, QSizeF size, Edge edge, double middle, double halfBase = 10, double depth = 10);

} // namespace rillex::ui

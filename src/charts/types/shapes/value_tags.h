#pragma once

namespace rillex::charts {

class BaseSeries;

// For a series whose items carry their values on their shapes, once all are placed. A value that its shape can't hold would be cut by
// the neighbours, and read as another number: it gets a tag in its row's colour, on the nearest free spot that touches the shape.
void tagValuesOfThinShapes(BaseSeries& series);

} // namespace rillex::charts

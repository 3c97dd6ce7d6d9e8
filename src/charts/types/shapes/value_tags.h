#pragma once

#include "charts/placement/spots.h"

#include <functional>

namespace rillex::charts {

class BaseSeries;
class BaseSeriesItem;
class TextFieldSprite;

struct CrampedValue { // that its shape can't hold
    BaseSeriesItem* item;
    QRectF text; // in the series
};

QList<CrampedValue> crampedValuesOf(BaseSeries& series);

using SpotsBeside = std::function<Spots(const CrampedValue& value)>; // that are better than any on the shapes

void addTag(TextFieldSprite& value, quint32 color); // a ground of its own
void removeTag(TextFieldSprite& value);

// For a series whose items carry their values on their shapes, once all are placed. A value that its shape can't hold would be cut by
// the neighbours, and read as another number: it gets a tag in its row's colour, close to the shape and clear of all other values.
void tagValuesOfThinShapes(BaseSeries& series, const SpotsBeside& spotsBeside = {});

} // namespace rillex::charts

#pragma once

#include "charts/parts/base_simple_callout.h"

namespace rillex::charts {

class BaseSeriesItem;
class TextFieldSprite;

// The badge in which a point or a picture shows its value.
Ref<BaseSimpleCallout> makeValueCallout(const BaseSeriesItem& item, Sprite& parent, const QString& pointerSide);

// Gives the text a box with that much room around it, and the badge, if there is one, the text and its size.
QSize fitValueToCallout(TextFieldSprite& value, BaseSimpleCallout* callout, QSize room);

} // namespace rillex::charts

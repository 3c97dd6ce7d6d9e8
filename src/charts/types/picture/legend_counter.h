#pragma once

#include "charts/view/controls/text_field_sprite.h"

namespace rillex::charts {

class BaseSeriesItem;

// The value in a row's legend entry, for an item that counts it up in step with its own entrance.
class LegendCounter {
public:
    void prepareManager(BaseSeriesItem& item); // an inside one; where its animation counts that value, it leaves the count to this
    void show(double part) const;              // whole numbers on the way, and at the end what it read before

private:
    Weak<TextFieldSprite> _text;
    double _value = 0;
};

} // namespace rillex::charts

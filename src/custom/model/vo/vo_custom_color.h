#pragma once

#include "runtime/object/value.h"

namespace rillex::custom {

// A colour that people edit: a base colour that is made lighter or darker, and an opacity.
class VOCustomColor : public Object {
public:
    quint32 baseColor() const { return _color; }
    quint32 color() const; // with the brightness
    void setColor(quint32 color); // as it is: the brightness begins anew at 0

    int opacity = 100;    // percent
    int brightness = 0;   // percent, -100 (black) to 100 (white)
    QString updatedProperty; // "color", "opacity" or "brightness", while its change is announced
    Value referenceData;  // the host's

private:
    quint32 _color = 0xffffff;
};

} // namespace rillex::custom

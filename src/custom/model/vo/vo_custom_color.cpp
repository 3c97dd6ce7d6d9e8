/*
 * Works out the colour to show from the base colour and the brightness.
 */
#include "custom/model/vo/vo_custom_color.h"

#include "runtime/paint/color_transform.h"

namespace rillex::custom {

quint32 VOCustomColor::color() const
{
    // A brightness of -40 mixes in 0.4 of black; sizes beyond 100 count as 1.
    const double amount = std::clamp(std::abs(brightness) / 100.0, 0.0, 1.0);
    return ColorTransform::tint(brightness < 0 ? 0x000000 : 0xffffff, amount).apply(_color, 1).rgb() & 0xffffff;
}

void VOCustomColor::setColor(quint32 color)
{
    _color = color & 0xffffff;
    brightness = 0;
}

} // namespace rillex::custom

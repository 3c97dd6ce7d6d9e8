/*
 * Keeps the colour of the bar both as a palette name and as a resolved style, and has the skin
 * repaint its background at each skin update.
 */
#include "ui/controls/vx_h_slider.h"

#include "ui/skins/h_slider_skin.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

VXHSlider::VXHSlider()
{
    setBarColor(u"grey600"_s);
}

void VXHSlider::setBarColor(const QString& name)
{
    _barColor = name;
    setStyle(u"backgroundColor"_s, VXStyleUtils::getColor(name));
}

void VXHSlider::updateSkinDisplayList()
{
    Slider::updateSkinDisplayList();
    if (auto* sliderSkin = as<HSliderSkin>(skin()))
        sliderSkin->updateBG();
}

} // namespace rillex::ui

#pragma once

#include "custom/view/controls/custom_shape.h"
#include "custom/view/controls/custom_sprite.h"
#include "presentation/elements/pictures/vo_vx_image_frame.h"

namespace rillex::presentation {

// A frame of one or two rings.
class SimpleBorderImageFrame : public custom::CustomSprite {
public:
    SimpleBorderImageFrame();

    void setData(const Ref<VOVXImageFrame>& frame);
    DisplayObject* uiMasker() const { return shMask; } // the window inside the rings
    void resize() override;

private:
    Ref<VOVXImageFrame> _voFrame;
    Ref<custom::CustomShape> shMask;
    Ref<custom::CustomShape> shInnerBorder;
    Ref<custom::CustomShape> shOuterBorder;
};

} // namespace rillex::presentation

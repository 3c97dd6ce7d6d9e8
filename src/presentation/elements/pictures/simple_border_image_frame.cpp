/*
 * Draws up to two rings and the window inside them, all anew on each change of frame or size. The
 * steps share a running inset and radius, so their order matters: outer ring, inner ring, window.
 */
#include "presentation/elements/pictures/simple_border_image_frame.h"

namespace rillex::presentation {

static constexpr double numMaxThicknessPercent = 0.1; // of the smaller side

SimpleBorderImageFrame::SimpleBorderImageFrame()
    : shMask(addChild(make<custom::CustomShape>())),
      shInnerBorder(addChild(make<custom::CustomShape>())),
      shOuterBorder(addChild(make<custom::CustomShape>()))
{
}

void SimpleBorderImageFrame::setData(const Ref<VOVXImageFrame>& frame)
{
    _voFrame = frame;
    resize();
}

void SimpleBorderImageFrame::resize()
{
    // Cleared before the size is checked, so a frame without a valid size shows nothing old.
    for (Shape* shape : { shMask.get(), shInnerBorder.get(), shOuterBorder.get() })
        shape->graphics().clear();
    if (!isValidSize())
        return;

    // From the outside in: each ring leaves less room, with tighter corners.
    const double side = std::min(unscaledWidth, unscaledHeight);
    double inset = 0;
    // A cornerRadius of 100 on a side of 200 gives 100, half the side.
    double radius = _voFrame ? std::max(0, toInteger(side * _voFrame->cornerRadius / 200)) : 0;
    double thickness = 0;
    const auto outline = [&](Graphics& g) {
        g.drawRoundRect(inset, inset, std::max(0, toInteger(unscaledWidth - 2 * inset)), std::max(0, toInteger(unscaledHeight - 2 * inset)), radius);
    };
    const auto drawRing = [&](Graphics& g, int percent, quint32 color) {
        // On a side of 200 the thickest ring is 20, so 50 percent gives 10 and the next outline
        // starts 10 further in.
        thickness = toInteger(toInteger(side * numMaxThicknessPercent) * (percent / 100.0));
        g.beginFill(color);
        outline(g);
        inset += thickness;
        radius = std::max(0.0, radius - thickness);
        // The second outline in the same fill cuts out the middle and leaves the ring.
        outline(g);
        g.endFill();
    };
    if (_voFrame && _voFrame->showOuterBorder)
        drawRing(shOuterBorder->graphics(), _voFrame->outerBorderThickness, _voFrame->colorOuterBorder);
    if (_voFrame && _voFrame->showInnerBorder)
        drawRing(shInnerBorder->graphics(), _voFrame->innerBorderThickness, _voFrame->colorInnerBorder);

    radius = std::max(0.0, radius - thickness); // the window's corners reach under the ring
    shMask->graphics().beginFill(0x0000ff);
    outline(shMask->graphics());
    shMask->graphics().endFill();
}

} // namespace rillex::presentation

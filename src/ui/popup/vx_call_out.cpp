/*
 * Draws the callout's background from its present size, colours and arrow position: a plain
 * rectangle if the position is empty, otherwise a box with an arrow.
 */
#include "ui/popup/vx_call_out.h"

#include "ui/popup/callout_shape.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

void VXCallOut::setArrowPosition(const QString& position)
{
    _arrowPosition = position;
    drawBG();
}

void VXCallOut::drawBG()
{
    static constexpr double fromEnd = 20;
    // Each drawing starts afresh, or the arrow of an earlier position would stay visible.
    graphics().clear();
    setLine(strokeColor, strokeOpacity);
    graphics().beginFill(VXStyleUtils::getColor(backgroundColor), backgroundOpacity);
    if (_arrowPosition.isEmpty())
        graphics().drawRect(0, 0, width(), height());
    else
        drawCallout(graphics(), { width(), height() }, _arrowPosition, fromEnd);
    graphics().endFill();
}

} // namespace rillex::ui

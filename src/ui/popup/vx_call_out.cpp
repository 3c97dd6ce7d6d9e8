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
    const QSizeF size(width(), height());
    const double middle = middleOf(_arrowPosition, size.width(), fromEnd);
    graphics().clear();
    graphics().setLine(1, VXStyleUtils::getColor(strokeColor), strokeOpacity);
    graphics().beginFill(VXStyleUtils::getColor(backgroundColor), backgroundOpacity);
    if (_arrowPosition.isEmpty()) {
        graphics().drawRect(0, 0, size.width(), size.height());
    } else if (_arrowPosition == BOTTOM_LEFT || _arrowPosition == BOTTOM_RIGHT) {
        graphics().drawRoundRectByDiameters(0, 0, size.width(), size.height(), 4, 4);
        drawTriangle(graphics(), size, Edge::Bottom, middle);
    } else if (isOnTop(_arrowPosition) || isAtBottom(_arrowPosition)) {
        drawSoftCallout(graphics(), size, isOnTop(_arrowPosition) ? Edge::Top : Edge::Bottom, middle);
    }
    graphics().endFill();
}

} // namespace rillex::ui

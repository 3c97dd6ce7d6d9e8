/*
 * Draws a tooltip as a bordered, rounded box around one text field, with a small triangle at the
 * top or bottom edge. The text decides the measured size, and the box is then drawn to whatever
 * size the skin is given. The same drawing code serves a change of arrow position, which redraws
 * at the current size.
 */
#include "ui/skins/as_tool_tip_skin.h"

#include "ui/model/vx_elements_model.h"
#include "ui/popup/callout_shape.h"
#include "ui/utils/vx_style_utils.h"

namespace rillex::ui {

static constexpr double besideText = 20;
static constexpr double aboveText = 6;

void AsToolTipSkin::createChildren()
{
    Skin::createChildren();
    _displayText = addChild(VXStyleUtils::getStylableTextField(100, 12, u"lightTooltipText"_s));
    _displayText->setAutoSize(AutoSize::Left);
    _displayText->setMultiline(true);
    // Moved back by the field's margin so that the text itself starts 20 in, as the width in
    // measure assumes.
    _displayText->move(besideText - TextField::margin, aboveText);
    setVisible(!VXElementsModel::instance().onBoardingIsRunning);
}

DisplayObject* AsToolTipSkin::part(const QString& name) const
{
    return name == u"displayText"_s ? _displayText.get() : nullptr;
}

void AsToolTipSkin::measure()
{
    // Text 60 wide makes the box 100 wide.
    setMeasuredSize(_displayText->textWidth() + 2 * besideText, _displayText->height() + 2 * aboveText);
}

void AsToolTipSkin::setArrowPosition(const QString& position)
{
    _arrowPosition = position;
    // drawBackground adds to what is there, so the old arrow must go first.
    graphics().clear();
    drawBackground(width(), height());
}

void AsToolTipSkin::drawBackground(double width, double height)
{
    static constexpr double halfBase = 5.5;
    static constexpr double depth = 5;
    static constexpr double fromEnd = 15;
    const quint32 line = VXStyleUtils::getColor(color == u"white"_s ? u"orange"_s : u"grey600"_s);
    graphics().setLine({ .width = 1, .paint = SolidPaint { line }, .pixelSnapping = true });
    graphics().beginFill(VXStyleUtils::getColor(color));
    graphics().drawRoundRectByDiameters(0, 0, width, height, 4, 4);
    // Shares the box's line and fill; other positions leave a plain box.
    if (isOnTop(_arrowPosition) || isAtBottom(_arrowPosition))
        drawTriangle(graphics(), { width, height }, isOnTop(_arrowPosition) ? Edge::Top : Edge::Bottom, middleOf(_arrowPosition, width, fromEnd),
            halfBase, depth);
    graphics().endFill();
}

} // namespace rillex::ui

/*
 * Draws a button's background and border as a centred disc and ring. drawBG refreshes the colours
 * first and leaves out the ring when the size is not valid.
 */
#include "custom/view/controls/round_icon_button_sprite.h"

namespace rillex::custom {

int RoundIconButtonSprite::radius() const
{
    // The shorter side decides, so the disc fits: 40 by 30 gives 15.
    return std::min(toInteger(unscaledWidth * 0.5), toInteger(unscaledHeight * 0.5));
}

void RoundIconButtonSprite::drawBG()
{
    updateColorStyles();
    graphics().redraw([this](Graphics& g) {
        drawHitArea(g);
        g.beginFill(backgroundColor());
        g.drawCircle(toInteger(unscaledWidth * 0.5), toInteger(unscaledHeight * 0.5), radius());
        g.endFill();
    });
    if (isValidSize())
        drawBorder();
}

void RoundIconButtonSprite::drawBorder()
{
    if (!shBorder)
        return;
    VOButtonState state = voState();
    // Changed in the local copy only, so a disabled button keeps the border colour of an enabled
    // one.
    state.enabled = true;
    shBorder->graphics().redraw([&](Graphics& g) {
        const int left = toInteger(unscaledWidth * 0.5) - radius();
        const int top = toInteger(unscaledHeight * 0.5) - radius();
        g.beginFill(_voStyle.borderColorIn(state.shown()));
        g.drawFrame(left, top, 2 * radius(), 2 * radius(), intBorder, CornerRadii::all(radius()));
        g.endFill();
    });
}

} // namespace rillex::custom

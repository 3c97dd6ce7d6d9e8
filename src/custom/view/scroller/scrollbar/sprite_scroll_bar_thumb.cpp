/*
 * Paints a thin line in the colour of the current state over an invisible area that fills the
 * whole thumb. Hovering is noticed here, while the bar reports the press and the release through
 * setPressed. Either way the state changes first and draw follows.
 */
#include "custom/view/scroller/scrollbar/sprite_scroll_bar_thumb.h"

#include "custom/model/editor_constants.h"

namespace rillex::custom {

SpriteScrollBarThumb::SpriteScrollBarThumb(Qt::Orientation orientation)
    : CustomSprite(Input::On), _orientation(orientation), intTrackW(EditorConstants::intScrollBarTrackW())
{
    addEventListener(PointerEvent::RollOver, { this, &SpriteScrollBarThumb::rollOverHandler });
    addEventListener(PointerEvent::RollOut, { this, &SpriteScrollBarThumb::rollOutHandler });
}

void SpriteScrollBarThumb::updateStyles(int shapeType)
{
    scrollBarShapeType = shapeType;
    draw();
}

void SpriteScrollBarThumb::setPressed(bool pressed)
{
    // Replaces the whole state, so the hover flag goes back to its default as well.
    _state = { .mouseDown = pressed };
    draw();
}

void SpriteScrollBarThumb::setRollOver(bool over)
{
    _state.mouseOver = over;
    draw();
}

void SpriteScrollBarThumb::draw()
{
    graphics().redraw([this](Graphics& g) {
        g.beginFill(0xffffff, 0);
        g.drawRect(0, 0, unscaledWidth, unscaledHeight);
        g.endFill();
        if (!isValidSize())
            return;
        const double thickness = _orientation == Qt::Vertical ? unscaledWidth : unscaledHeight;
        // Truncated to keep the edges on whole pixels: a thickness of 12 and a track of 5 give 3
        // instead of 3.5, and the line is 6 wide.
        const double inset = std::trunc((thickness - intTrackW) / 2);
        QRectF line(0, 0, unscaledWidth, unscaledHeight);
        if (_orientation == Qt::Vertical)
            line.adjust(inset, 0, -inset, 0);
        else
            line.adjust(0, inset, 0, -inset);
        g.beginFill(_voStyle.fontColorIn(_state.shown()));
        g.drawRoundRect(line.x(), line.y(), line.width(), line.height(), scrollBarShapeType == 2 ? intTrackW / 2 : 0);
        g.endFill();
    });
}

} // namespace rillex::custom

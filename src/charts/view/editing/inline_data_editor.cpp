/*
 * Turns pointer events on a handle into data events. At rest it listens for roll over, roll out
 * and down; a press swaps these for move and up listeners on itself, its parent and the stage, and
 * the release swaps them back. The events of one drag share one VODataChange, whose end point
 * follows the pointer. The glyph's scale shows the state: 1 at rest, 1.2 hovered, 0.9 pressed.
 */
#include "charts/view/editing/inline_data_editor.h"

#include "charts/model/chart_event_constants.h"
#include "charts/model/tavro_event.h"
#include "runtime/display/stage.h"

namespace rillex::charts {

using namespace ChartEventConstants;

void InlineDataEditor::createChildren()
{
    addChild(_glyph);
    resize();
    addEvents();
}

void InlineDataEditor::setVoData(const VOInlineEditor& data)
{
    _voData = data;
    _change->indexItem = data.indexItem;
    _change->indexSeries = data.indexSeries;
}

void InlineDataEditor::setScaleValue(double scale)
{
    _glyph->setScale(scale);
    // On a handle 24 wide, a scale of 1.2 gives an offset of -2.4 before it is made whole, so half
    // of the growth goes to each side.
    _glyph->move(toInteger((1 - scale) / 2 * unscaledWidth), toInteger((1 - scale) / 2 * unscaledHeight));
}

void InlineDataEditor::resize()
{
    CustomSprite::resize();
    drawHitArea();
    setScaleValue(_isPressed ? 0.9 : _isHovered ? 1.2 : 1);
}

void InlineDataEditor::addEvents()
{
    // Keeps a repeated call from doubling the listeners, and after a drag takes those off the
    // parent and the stage.
    removeEvents();
    addEventListener(PointerEvent::RollOver, { this, &InlineDataEditor::hovered });
    addEventListener(PointerEvent::RollOut, { this, &InlineDataEditor::hovered });
    addEventListener(PointerEvent::Down, { this, &InlineDataEditor::pressed });
}

void InlineDataEditor::removeEvents()
{
    removeEventListenersOf(this);
    // The entries are weak, as an object may have gone since the press.
    for (const Weak<DisplayObject>& other : std::exchange(_heard, {})) {
        if (other)
            other->removeEventListenersOf(this);
    }
}

void InlineDataEditor::hovered(PointerEvent& event)
{
    event.stopImmediatePropagation();
    _isHovered = event.type() == PointerEvent::RollOver;
    resize();
}

void InlineDataEditor::pressed(PointerEvent& event)
{
    event.stopImmediatePropagation();
    removeEvents();
    _isHovered = false;
    _isPressed = true;
    resize();
    // A new object for each drag, so that one kept from the last drag does not change any more.
    _change = make<VODataChange>();
    _change->ptStart = _change->ptEnd = event.stagePosition;
    // Sets the same data again to fill the indices into the new change object.
    setVoData(_voData);
    _heard = { this, parent(), stage() };
    for (const Weak<DisplayObject>& other : _heard) {
        other->addEventListener(PointerEvent::Move, { this, &InlineDataEditor::dragged });
        other->addEventListener(PointerEvent::Up, { this, &InlineDataEditor::released });
        other->addEventListener(PointerEvent::UpOutside, { this, &InlineDataEditor::released });
    }
    dispatch<TavroEvent>(DATA_INLINE_EDIT_BEGIN, _change, Bubbles::Yes, Cancelable::Yes);
}

void InlineDataEditor::dragged(PointerEvent& event)
{
    // The parent and the stage have the same listener; stopping the event here lets each move
    // count once.
    event.stopImmediatePropagation();
    _change->ptEnd = event.stagePosition;
    dispatch<TavroEvent>(DATA_INLINE_EDIT, _change, Bubbles::Yes);
}

void InlineDataEditor::released(PointerEvent& event)
{
    event.stopImmediatePropagation();
    addEvents();
    _isPressed = false;
    resize();
    _change->ptEnd = event.stagePosition;
    dispatch<TavroEvent>(DATA_INLINE_EDIT_COMPLETE, _change, Bubbles::Yes);
    // Cleared after the dispatch, as the listeners get this same object and may read the start
    // point.
    _change->ptStart.reset();
}

void InlineDataEditor::removeAllItems()
{
    removeEvents();
    CustomSprite::removeAllItems();
}

} // namespace rillex::charts

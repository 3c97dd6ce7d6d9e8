/*
 * Lets people drag the glass or its handle and hands the result to the editor. beginDrag puts
 * listeners on the stage, each move goes through followPointer into _voMagnify and on to resize,
 * and endDrag follows once more, commits and lets go. _drag decides whether position or size
 * changes, and _dragStage remembers where the listeners are.
 */
#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/vo/vo_floater_data.h"
#include "custom/utils/editor_util.h"
#include "presentation/elements/annotations/magnify_icon_button.h"
#include "presentation/elements/annotations/vx_magnifier.h"
#include "presentation/model/document_constants.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/i_slide.h"
#include "runtime/display/stage.h"

namespace rillex::presentation {

static constexpr double handleGrip = 0.4; // this far across, the handle stays under the pointer

void VXMagnifier::beginDrag(Drag drag)
{
    // The handle lies inside the frame; should one press reach both, the drag that began first
    // goes on.
    if (!_editable || _drag != Drag::None || !stage())
        return;
    _drag = drag;
    _grabOffset = _voMagnify.position - pointerPosition();
    _dragStage = stage();
    custom::EditorUtil::addMouseMoveEvent(stage(), { this, &VXMagnifier::pointerMoved });
    custom::EditorUtil::addMouseReleaseEvents(stage(), { this, &VXMagnifier::endDrag });
    _handle->setSelected(drag == Drag::Resizing);
    followPointer();
    if (drag == Drag::Moving)
        showFloater(false);
}

void VXMagnifier::pointerMoved(PointerEvent& event)
{
    followPointer();
    event.requestUpdate();
}

void VXMagnifier::followPointer()
{
    if (_drag == Drag::Moving) {
        const QPoint place = (pointerPosition() + _grabOffset).toPoint();
        // Keeps the glass's middle from passing the left and top edges: a size of 200 allows -100.
        // The other two edges are left to resize.
        _voMagnify.position = { std::max(place.x(), -radius()), std::max(place.y(), -radius()) };
    } else {
        // Keeps the grip under the pointer. On a square glass of 200 with a handle of 32 at 184
        // this is 3.2, so a pointer at (250, 270) from the corner asks for 253.
        const double gripToCorner = _glass.width() - _handle->x() - _handle->width() * handleGrip;
        const QPointF reach = pointerPosition() - _glass.topLeft();
        const int wanted = std::max(toInteger(std::min(reach.x(), reach.y()) + gripToCorner), _voMagnify.intMinSize);
        // The upper limits come last, so a slide smaller than the least size wins.
        _voMagnify.size = std::min({ wanted, toInteger(unscaledWidth), toInteger(unscaledHeight), VOMagnify::largestSize });
    }
    resize();
}

void VXMagnifier::endDrag()
{
    // The editor may let go of this magnifier during commit, and showFloater still needs it.
    const Ref<VXMagnifier> alive = this;
    followPointer();
    commit();
    showFloater(true);
}

void VXMagnifier::stopFollowingPointer()
{
    // Uses the remembered stage, as the magnifier may have left it by now. Emptying the field
    // first makes a second call harmless.
    if (const Weak<Stage> followed = std::exchange(_dragStage, nullptr))
        followed->removeEventListenersOf(this);
    _drag = Drag::None;
    _handle->setSelected(false);
}

// The editor writes the node into the slide and hands it back; until then the record keeps what was dragged.
void VXMagnifier::commit()
{
    Xml changed = _data.copy();
    if (_drag == Drag::Moving) {
        changed.setAttribute(u"positionX"_s, _voMagnify.position.x());
        changed.setAttribute(u"positionY"_s, _voMagnify.position.y());
    } else {
        changed.setAttribute(u"size"_s, _voMagnify.size);
    }
    // Resets _drag, so it follows the branches above; it precedes the editor's call, which may
    // come back with new data.
    stopFollowingPointer();
    if (HostEditor* editor = JQModel::instance().main().editorInstance(); editor && _owner && changed.toString() != _data.toString())
        editor->updateAnnotationOperation(changed, _owner->id());
}

void VXMagnifier::showFloater(bool show)
{
    const QPointF top = toStage({ _glass.x() + _glass.width() / 2.0, double(_glass.y()) });
    dispatch<custom::EditorEvent>(custom::EditorEventConstants::UPDATE_FLOATER_PROPERTIES,
        make<custom::VOFloaterData>(show, Constants::STR_NODE_MAGNIFIER, top, Value()), Bubbles::Yes);
}

} // namespace rillex::presentation

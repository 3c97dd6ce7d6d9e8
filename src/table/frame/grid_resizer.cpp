/*
 * Lays out the handles around a table and follows a drag of one of them. A press marks the handle,
 * shades the area and starts watching the stage for moves and releases. The progress and
 * completion events carry no position, so the owner has to follow the pointer itself. A release
 * and a removal both go through endDrag, which takes the stage listeners off again.
 */
#include "table/frame/grid_resizer.h"

#include "custom/events/editor_event.h"
#include "custom/model/editor_style_model.h"
#include "custom/utils/editor_util.h"
#include "grid/model/grid_constants.h"
#include "runtime/display/stage.h"

namespace rillex::table {

using namespace custom;
using namespace grid;

GridResizer::GridResizer() : CustomSprite(Input::Off, Input::On)
{
    addChild(make<GridResizerItem>(TL_RESIZE, Qt::TopEdge | Qt::LeftEdge));
    addChild(make<GridResizerItem>(TR_RESIZE, Qt::TopEdge | Qt::RightEdge));
    addChild(make<GridResizerItem>(BL_RESIZE, Qt::BottomEdge | Qt::LeftEdge));
    addChild(make<GridResizerItem>(BR_RESIZE, Qt::BottomEdge | Qt::RightEdge));
    addChild(make<GridResizerItem>(MOVE_GRID, Qt::Edges()));
    addEventListener(PointerEvent::Down, { this, &GridResizer::pressed });
}

void GridResizer::resize()
{
    constexpr int side = GridResizerItem::side;
    for (const Ref<DisplayObject>& child : children()) {
        const Qt::Edges edges = as<GridResizerItem>(child)->edges();
        // With a width of 200 and a side of 30, left handles stand at x = -30, right ones at 200
        // and the moving one at 92.5 before rounding. Having no edges, that one also goes up by
        // the height of the column header.
        const double left = edges.testFlag(Qt::LeftEdge) ? -side : edges.testFlag(Qt::RightEdge) ? width() : (width() - side / 2.0) / 2;
        const double top = edges.testFlag(Qt::BottomEdge) ? height() : edges ? -side : -side - GridConstants::intColumnHeaderHeight;
        child->move(toInteger(left), toInteger(top));
    }
    graphics().clear();
    if (!_dragged)
        return;
    graphics().beginFill(EditorStyleModel::instance().style(EditorStyle::voTable).extraColor, 0.3);
    graphics().drawRect(0, 0, width(), height());
    graphics().endFill();
}

void GridResizer::pressed(PointerEvent& event)
{
    auto* item = event.targetAs<GridResizerItem>();
    if (!item || _dragged)
        return;
    _dragged = item;
    item->setResizing(true);
    resize();
    // On the stage, because the pointer can leave the small handle during a drag.
    EditorUtil::addMouseMoveEvent(stage(), { this, &GridResizer::dragged });
    EditorUtil::addMouseReleaseEvents(stage(), { this, &GridResizer::released });
    dispatch<EditorEvent>(RESIZE_TABLE_BEGIN, record({ { u"type"_s, item->name() } }));
}

void GridResizer::dragged(PointerEvent& event)
{
    event.stopImmediatePropagation();
    event.requestUpdate();
    dispatch<EditorEvent>(RESIZE_TABLE_PROGRESS);
}

void GridResizer::released(Event& event)
{
    if (!_dragged)
        return;
    event.stopPropagation();
    // Ends the drag first, so the owner hears of the completion with the shade and the stage
    // listeners already gone.
    endDrag();
    dispatch<EditorEvent>(RESIZE_TABLE_COMPLETE);
}

void GridResizer::endDrag()
{
    if (const Ref<GridResizerItem> item = std::exchange(_dragged, {}).lock())
        item->setResizing(false);
    EditorUtil::removeMouseMoveEvent(stage(), { this, &GridResizer::dragged });
    EditorUtil::removeMouseReleaseEvents(stage(), { this, &GridResizer::released });
    resize();
}

void GridResizer::removeAllItems()
{
    // Without this the stage could go on calling a frame that has been cleared.
    endDrag();
    CustomSprite::removeAllItems();
}

} // namespace rillex::table

#pragma once

#include "runtime/event/input_events.h"
#include "table/frame/grid_resizer_item.h"

namespace rillex::table {

// The frame around a table, with a handle outside each corner and one above its letters that moves it. It only tells of a drag: its owner
// reads the pointer and places it. Its inside lets the pointer through.
class GridResizer : public custom::CustomSprite {
public:
    // The kinds of handles
    inline static const QString MOVE_GRID = u"TableMove"_s;
    inline static const QString TL_RESIZE = u"TableResizeTopLeft"_s;
    inline static const QString TR_RESIZE = u"TableResizeTopRight"_s;
    inline static const QString BL_RESIZE = u"TableResizeBottomLeft"_s;
    inline static const QString BR_RESIZE = u"TableResizeBottomRight"_s;

    inline static const QString RESIZE_TABLE_BEGIN = u"TableResizeBeginEvent"_s; // with the handle's kind as "type"
    inline static const QString RESIZE_TABLE_PROGRESS = u"TableResizeProgressEvent"_s;
    inline static const QString RESIZE_TABLE_COMPLETE = u"TableResizeCompleteEvent"_s;

    GridResizer();

    GridResizerItem* handle(const QString& type) const { return as<GridResizerItem>(childNamed(type)); }

    void endDrag(); // without a word

    void resize() override;
    void removeAllItems() override;

private:
    void pressed(PointerEvent& event);
    void dragged(PointerEvent& event);
    void released(Event& event);

    Weak<GridResizerItem> _dragged;
};

} // namespace rillex::table

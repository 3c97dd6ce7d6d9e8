/*
 * Hosts the gantt table in a scroller, sizing it to the view and clipping it there.
 */
#include "table/data_editor/vx_gantt_data_editor.h"

namespace rillex::table {

VXGanttDataEditor::VXGanttDataEditor()
{
    boolTouchScroll = false; // a drag selects cells
}

void VXGanttDataEditor::createChildren()
{
    SpriteScroller::createChildren();
    addElement(_tableEditor);
    createScrollBars();
    enableScroll();
    resize();
}

void VXGanttDataEditor::resize()
{
    SpriteScroller::resize();
    if (!isValidSize())
        return;
    _tableEditor->setSize(width(), height());
    setClipRect(QRectF(0, 0, width(), height()));
    // The scroll range is what doesn't fit: content 1400 wide in a view of 600 scrolls by up to
    // 800.
    setMaxHorizontalScrollPosition(_tableEditor->contentW() - width());
    setMaxVerticalScrollPosition(_tableEditor->contentH() - height());
}

} // namespace rillex::table

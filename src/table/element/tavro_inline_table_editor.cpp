/*
 * Sets up a table view with an inline editing grid, paints an optional sheet behind the table and
 * sends the grid's finished steps on as editor events for the slide's controller.
 */
#include "table/element/tavro_inline_table_editor.h"

#include "custom/events/editor_event.h"
#include "table/editor/grid_inline_table_editor.h"

namespace rillex::table {

TavroInlineTableEditor::TavroInlineTableEditor()
{
    setGrid(make<GridInlineTableEditor>(cellModel(), voTableView()));
    setResizeable(true);
    addEventListener(GridTable::STORE_OPERATION, { this, &TavroInlineTableEditor::storeOperation });
}

void TavroInlineTableEditor::doPropertyChangeOperation(const custom::VOFloaterProperty& change)
{
    // The cast holds because the constructor sets a GridInlineTableEditor; another kind of grid
    // there would break it.
    static_cast<GridInlineTableEditor&>(grid()).doPropertyChangeOperation(change);
}

void TavroInlineTableEditor::setSheet(const SolidPaint& sheet)
{
    _sheet = sheet;
    drawBG();
}

void TavroInlineTableEditor::drawBG()
{
    if (!(_sheet.alpha > 0))
        return graphics().clear();
    graphics().redraw([this](Graphics& graphics) {
        const QRectF box = tableBox();
        graphics.beginFill(_sheet);
        graphics.drawRect(box.x(), box.y(), box.width(), box.height());
        graphics.endFill();
    });
}

void TavroInlineTableEditor::storeOperation(DataEvent& event)
{
    event.stopImmediatePropagation();
    // A step that isn't an object goes no further, as the grid's own event is already stopped.
    if (event.data[u"op"_s].isObject())
        dispatch<custom::EditorEvent>(GridEventConstants::STORE_OPERATION, event.data);
}

} // namespace rillex::table

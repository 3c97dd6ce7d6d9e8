// What the properties of the host's panels do to a table.
#include "table/editor/grid_inline_table_editor.h"

#include "grid/format/data_type_constants.h"
#include "table/editor/base_table_view.h"
#include "table/operation/cell_operations.h"
#include "table/operation/range_operations.h"

namespace rillex::table {

using namespace GridConstants;

// Looks the property up by name and runs its entry; a name that isn't in the table is dropped
// without a trace. To support another property, add an entry here.
void GridInlineTableEditor::doPropertyChangeOperation(const custom::VOFloaterProperty& change)
{
    // The value is read both as text and as a number before the call, and each entry takes the
    // reading that it needs.
    struct Asked {
        QString text;
        int number;
        QString text2;
    };
    using Grid = GridInlineTableEditor;
    // Built once and shared by all grids of this class. That works because the entries are plain
    // functions without captures, which are given the grid to work on.
    static const QHash<QString, void (*)(Grid&, const Asked&)> properties {
        // Of the selection
        { u"dataType"_s, [](Grid& grid, const Asked& asked) { grid.changeDataType(asked.text); } },
        { u"dataFormat"_s, [](Grid& grid, const Asked& asked) { grid.changeDataFormat(asked.text); } },
        { u"formula"_s, [](Grid& grid, const Asked& asked) { grid.changeFormula(asked.text); } },
        { u"hAlign"_s, [](Grid& grid, const Asked& asked) { grid.changeFormat(ATTRIBUTE_FORMAT_CELL_ALIGN_H, asked.text); } },
        { u"vAlign"_s, [](Grid& grid, const Asked& asked) { grid.changeFormat(ATTRIBUTE_FORMAT_CELL_ALIGN_V, asked.text); } },
        { u"bgColor"_s, [](Grid& grid, const Asked& asked) { grid.changeFormat(ATTRIBUTE_FORMAT_CELL_BG_COLOR, asked.text, OfColumn::No); } },
        { u"graphicAlign"_s, [](Grid& grid, const Asked& asked) { grid.changeGraphic(ATTRIBUTE_GRAPHIC_LAYOUT, asked.text); } },
        { u"size"_s, [](Grid& grid, const Asked& asked) { grid.changeGraphic(ATTRIBUTE_GRAPHIC_SIZE, asked.text); } },
        { u"fontSize"_s, [](Grid& grid, const Asked& asked) { grid.changeFont(ATTRIBUTE_FONT_SIZE, asked.text); } },
        { u"fitText"_s, [](Grid& grid, const Asked& asked) { grid.changeFont(ATTRIBUTE_FONT_FIT_TEXT, asked.text); } },
        { u"fontColor"_s, [](Grid& grid, const Asked& asked) { grid.changeFont(ATTRIBUTE_FONT_COLOR, asked.text, OfColumn::No); } },
        { u"changeGraphic"_s, [](Grid& grid, const Asked& asked) { grid.requestGraphic(asked.text); } },

        // Of the table
        { u"theme"_s, [](Grid& grid, const Asked& asked) { asked.text.isEmpty() ? void() : grid.doLayoutChangeOperation(asked.text); } },
        { u"rowCount"_s, [](Grid& grid, const Asked& asked) { grid.doRowColumnCountChangeOperation(Line::Row, asked.number); } },
        { u"columnCount"_s, [](Grid& grid, const Asked& asked) { grid.doRowColumnCountChangeOperation(Line::Column, asked.number); } },
        { u"insertRow"_s, [](Grid& grid, const Asked& asked) { grid.doInsertRowColumnOperation(Line::Row, asked.number); } },
        { u"insertColumn"_s, [](Grid& grid, const Asked& asked) { grid.doInsertRowColumnOperation(Line::Column, asked.number); } },
        { u"deleteRow"_s, [](Grid& grid, const Asked& asked) { grid.doDeleteRowColumnOperation(Line::Row, asked.number); } },
        { u"deleteColumn"_s, [](Grid& grid, const Asked& asked) { grid.doDeleteRowColumnOperation(Line::Column, asked.number); } },
        { u"percentW"_s, [](Grid& grid, const Asked& asked) { grid.changeTableSize(ATTRIBUTE_TABLE_PERCENT_WIDTH, asked.number); } },
        { u"percentH"_s, [](Grid& grid, const Asked& asked) { grid.changeTableSize(ATTRIBUTE_TABLE_PERCENT_HEIGHT, asked.number); } },
        { u"alignTable"_s, [](Grid& grid, const Asked&) { grid.centerTable(); } },

        // Of a range that they name
        { u"conditionalFormat"_s, [](Grid& grid, const Asked& asked) { grid.doConFormatOperation(asked.text); } },
        { u"deleteConditionalFormat"_s, [](Grid& grid, const Asked& asked) { grid.doConFormatDeleteOperation(asked.text); } },
        { u"conditionalFormatSelectionChange"_s, [](Grid& grid, const Asked& asked) { grid.setSelectionBasedOnRange(asked.text); } },
        { u"animationListSelectionChange"_s, [](Grid& grid, const Asked& asked) { grid.setSelectionBasedOnRange(asked.text); } },
        { u"addHighlight"_s, [](Grid& grid, const Asked& asked) { grid.doAddHighlightOperation(asked.text); } },
        { u"deleteHighlight"_s, [](Grid& grid, const Asked& asked) { grid.doDeleteHighlightOperation(asked.text); } },
        { u"highlightProperty"_s, [](Grid& grid, const Asked& asked) { grid.doHighlightPropertyChangeOperation(asked.text, asked.text2); } },
    };
    // A command may set off events whose listeners let go of this grid, so it is held until the
    // command has returned.
    const Ref<Grid> alive = this;
    // The name must be checked first: for a missing key the const QHash returns a default value,
    // here a null function pointer, and the call below would crash.
    if (!change.isValidAssetType() || !properties.contains(change.property))
        return;
    // Typed text is stored before the command reads the selection or the model, so the change
    // builds on it.
    completeCellEdit();
    properties[change.property](*this, { change.value.toText(), change.value.toInteger(), change.value2.toText() });
}

// Both kinds of operation take the same arguments after their target, which is the range or else
// the row and column of the first cell. With nothing selected, nothing happens.
template <typename ForRange, typename ForCell, typename... Arguments>
void GridInlineTableEditor::changeSelectedCells(const Arguments&... arguments)
{
    if (selector().isMultipleCellSelection())
        changeCells(make<ForRange>(selector().cellRange(), arguments...));
    else if (selectedCell())
        changeCells(make<ForCell>(selector().firstCell().row, selector().firstCell().column, arguments...));
}

template <typename ForColumn, typename ForRange, typename ForCell>
void GridInlineTableEditor::changeSetting(const QString& attribute, const QString& value, OfColumn ofColumn)
{
    // With column 2 selected, vAlign becomes one operation on that column. bgColor passes
    // OfColumn::No, so it skips this branch and goes to the selected cells themselves.
    if (ofColumn == OfColumn::Yes && selectedColumn() >= 0)
        changeColumn(make<ForColumn>(selectedColumn(), attribute, value));
    else
        changeSelectedCells<ForRange, ForCell>(attribute, value);
}

void GridInlineTableEditor::changeFormat(const QString& attribute, const QString& value, OfColumn ofColumn)
{
    // The order of the template arguments matters: column, range, cell. A swapped pair would send
    // the change to the wrong kind of target.
    changeSetting<ColumnFormatPropertyChangeOperation, BatchFormatPropertyChangeOperation, FormatPropertyChangeOperation>(attribute, value, ofColumn);
}

void GridInlineTableEditor::changeFont(const QString& attribute, const QString& value, OfColumn ofColumn)
{
    changeSetting<ColumnFontPropertyChangeOperation, BatchFontPropertyChangeOperation, FontPropertyChangeOperation>(attribute, value, ofColumn);
}

void GridInlineTableEditor::changeGraphic(const QString& attribute, const QString& value)
{
    changeSetting<ColumnGraphicPropertyChangeOperation, BatchGraphicPropertyChangeOperation, GraphicPropertyChangeOperation>(
        attribute, value, OfColumn::Yes);
}

// Reads the settings of the column, lets the caller alter them and writes all of them back, so
// what the caller leaves alone stays as it was. On false, change hasn't been called, and the
// caller can still apply its value to the cells.
bool GridInlineTableEditor::changeSelectedColumn(const std::function<void(ColumnData&)>& change)
{
    std::optional<ColumnData> data = getColumnOpData(selectedColumn());
    if (!data)
        return false;
    change(*data);
    doColumnDataUpdateOperation(selectedColumn(), *data);
    return true;
}

void GridInlineTableEditor::changeDataType(const QString& type)
{
    // The format is cleared along with the type, as one chosen for the old type needn't suit the
    // new one.
    const auto retype = [&type](ColumnData& data) {
        data.dataType = type;
        data.dataFormat.clear();
    };
    // An empty type is refused before anything is tried, so neither the column nor the cells are
    // touched.
    if (!type.isEmpty() && !changeSelectedColumn(retype))
        changeSelectedCells<BatchDataTypeChangeOperation, DataTypeChangeOperation>(type);
}

void GridInlineTableEditor::changeDataFormat(const QString& format)
{
    // Unlike an empty type, an empty format is passed on. The lambda may hold format by reference
    // because it runs before this call returns.
    if (!changeSelectedColumn([&format](ColumnData& data) { data.dataFormat = format; }))
        changeSelectedCells<BatchDataFormatChangeOperation, DataFormatChangeOperation>(format);
}

void GridInlineTableEditor::changeFormula(const QString& formula)
{
    // Without a selected column the formula is entered as the text of the first cell, even when a
    // range is selected; the other cells of the range get nothing.
    if (!changeSelectedColumn([&formula](ColumnData& data) { data.formula = formula; }))
        doTextChangeOperation(selector().firstCell().row, selector().firstCell().column, formula);
}

void GridInlineTableEditor::requestGraphic(const QString& kind)
{
    // Any other kind is ignored, and so is a request without a selected cell. In a range only the
    // cell that selectedCell() gives is asked.
    if (selectedCell() && kind == DataTypeConstants::TYPE_IMAGE)
        selectedCell()->requestImage();
    else if (selectedCell() && kind == DataTypeConstants::TYPE_ICON)
        selectedCell()->requestIcon();
}

void GridInlineTableEditor::changeTableSize(const QString& attribute, int percent)
{
    // The place of a table belongs to the view around the grid, so the command is passed up to it.
    // A grid without such a view does nothing.
    if (auto* view = ancestor<BaseTableView>())
        view->doGridSizeChangeOperation(attribute, percent);
}

void GridInlineTableEditor::centerTable()
{
    // A negative place means the middle: in a view 800 wide, a table of 50 percent placed at 10
    // moves from 80 to 200. The sizes come from sizePercent(), so a stored width of 0 is written
    // as the 100 at which it is shown.
    if (auto* view = ancestor<BaseTableView>())
        view->doGridDimensionChangeOperation(-1, -1, view->sizePercent().width(), view->sizePercent().height());
}

} // namespace rillex::table

/*
 * Sets up a table view without the layout and structure controls, for data that belong to another
 * element. A derived editor calls beginTable first, which binds a fresh model, then fills columns
 * and cells and shows them. The background is painted in two layers around the grid.
 */
#include "table/data_editor/base_data_editor.h"

#include "grid/model/node_settings.h"
#include "table/data_editor/data_grid.h"

namespace rillex::table {

using namespace GridConstants;

BaseDataEditor::BaseDataEditor(const QString& purpose, int maxRows, int maxColumns)
    : BaseTableView({ .maxRows = maxRows,
          .maxColumns = maxColumns,
          .propertiesVLayout = false,
          .hasColumnCount = false,
          .hasRowCount = false,
          .hasLayout = false,
          .hasConditionalFormat = false,
          .hasResizeableRowColumns = false })
{
    cellModel().setGridPurpose(purpose);
    // A larger maxRows raises the limit, a smaller one leaves it at the constant.
    cellModel().setMaxRowColumnCount(std::max(maxRows, intMaxRowColumnCount));
    setGrid(make<DataGrid>(cellModel()));
}

void BaseDataEditor::beginTable(int rows, int columns)
{
    constexpr int fontSize = 14;
    Xml node = newNode(STR_DEFAULT_GRID_XML);
    node.setAttribute(ATTRIBUTE_GRID_ROW_COUNT, rows);
    node.setAttribute(ATTRIBUTE_GRID_COLUMN_COUNT, columns);
    node.setAttribute(ATTRIBUTE_GRID_THEME, u"theme1"_s);
    // The model has to be bound before its columns are resolved, as the formats below are written
    // into the new node.
    bindModel(node);
    for (int column = 0; column < cellModel().columnCount(); ++column)
        setFontValue(cellModel().columns().resolveColumnNode(column), ATTRIBUTE_FONT_SIZE, QString::number(scaled(fontSize)));
    const Xml names = cellModel().columns().resolveColumnNode(0);
    setFormatValue(names, ATTRIBUTE_FORMAT_CELL_PAD_LEFT, u"20"_s);
    setFormatValue(names, ATTRIBUTE_FORMAT_CELL_ALIGN_H, u"left"_s);
}

void BaseDataEditor::drawBG()
{
    // Covers the view and the grid's bounds, whichever reaches further. The white box comes second
    // so that it lies over this ground.
    const QRectF ground = QRectF(0, 0, width(), height()) | grid().rectBounds();
    const QRectF cells = grid().rectGridDimensions().translated(grid().x(), grid().y());
    graphics().clear();
    for (const auto& [color, box] : { std::pair(voStyle().bgColor, ground), std::pair(quint32(0xFFFFFF), cells) }) {
        graphics().beginFill(color);
        graphics().drawRect(box.x(), box.y(), box.width(), box.height());
        graphics().endFill();
    }
}

} // namespace rillex::table

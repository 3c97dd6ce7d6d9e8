#pragma once

#include "table/cell/grid_cell.h"

namespace rillex::table {

// The views of all cells of a table, edge to edge.
class GridCellHolder : public custom::CustomSprite {
public:
    explicit GridCellHolder(CellModel& table);

    void setRowColumnCount(int rows, int columns); // other counts give new cells, which show nothing until they are refreshed
    bool isTight() const; // any of its cells
    void shareLooksOfTexts(); // their size, as far as labels need it, and hyphens
    void forgetSharedLooks();
    QList<QList<int>> widthsForTexts() const; // of the columns, for each of the widths that a cell has
    void setRowColumnDimensions(const QList<int>& rowHeights, const QList<int>& columnWidths);
    void setThemeStyle(const VOGridTheme& theme, const VOGridStyle& style); // refreshes all cells
    void setEditable(bool editable);

    GridCell* getCellInstance(int row, int column) const; // null outside the table

    // A command names every cell that it has changed, also through formulas, conditional formats and schedules.
    void updateMultipleCells(const ModifiedCells& modified);
    void updateCell(int row, int column);
    void updateColumnCells(int column);

    void removeAllItems() override;

private:
    const Ref<CellModel> _table;
    QList<GridCell*> _cells; // row by row
    int _rowCount = 0;
    int _columnCount = 0;
    VOGridTheme _voTheme;
    VOGridStyle _voStyle;
    bool _isEditable = false;
};

} // namespace rillex::table

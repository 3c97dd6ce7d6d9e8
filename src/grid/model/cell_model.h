#pragma once

#include "grid/model/cell_address.h"
#include "grid/model/node_settings.h"
#include "grid/model/table_cell_model.h"
#include "grid/model/table_column_model.h"
#include "grid/model/table_row_model.h"
#include "grid/model/vo_cell_details.h"
#include "runtime/xml/xml_snapshot.h"

namespace rillex::grid {

class FormulaCache;
enum class Shift;
class TableConditionalFormatModel;
class TableGanttModel;
class TableHighlightsModel;

// A table: one "grid" element, read and edited in place. It belongs to the slide, which shares it with everybody else.
//
//     const auto table = make<CellModel>();
//     table->setGridDataProvider(grid);
//     const Xml cell = table->cells().resolveCellNode(0, 0);
//     table->cells().setCellFormula(cell, u"=B1*2"_s);
//
// Without a grid everything answers with defaults, and writing does nothing. Counts and indices start at 0.
class CellModel : public Object {
public:
    CellModel();
    ~CellModel() override;

    // Takes a grid, completes it and evaluates its formulas; an empty one unbinds. Purpose and limit take effect here, so they
    // are set before.
    void setGridDataProvider(const Xml& grid);
    void reset(); // unbinds, and forgets the purpose

    const QString& gridPurpose() const { return _purpose; } // "" for a slide's table
    void setGridPurpose(const QString& purpose) { _purpose = purpose; }
    bool isGanttEditor() const { return _purpose == GridConstants::PURPOSE_GANTT_EDITOR; }
    int maxRowColumnCount() const { return _maxRowColumnCount; } // the most rows, and the most columns
    void setMaxRowColumnCount(int count) { _maxRowColumnCount = count; }

    // The elements
    const Xml& xmlGrid() const { return _grid; }
    XmlSnapshot takeSnapshot() { return _snapshot = XmlSnapshot(_grid, _snapshot); } // shares with the one before it
    const Xml& xmlCells() const { return _cells.dataProvider(); }
    const Xml& xmlRows() const { return _rows.dataProvider(); }
    const Xml& xmlColumns() const { return _columns.dataProvider(); }

    // The parts
    TableCellModel& cells() { return _cells; }
    TableRowModel& rows() { return _rows; }
    TableColumnModel& columns() { return _columns; }
    TableHighlightsModel& highlights() { return *_highlights; }
    TableConditionalFormatModel& conditionalFormats() { return *_conditionalFormats; }
    TableGanttModel& gantt() { return *_gantt; } // does nothing outside the gantt editor

    // The grid's own settings, kept within their limits
    int rowCount() const;
    void setRowCount(int count);
    int columnCount() const;
    void setColumnCount(int count);
    QString gridStyle() const;
    void setGridStyle(const QString& style);
    QString gridTheme() const;
    void setGridTheme(const QString& theme);
    int gridXPercent() const; // -1: in the middle
    void setGridXPercent(int percent);
    int gridYPercent() const;
    void setGridYPercent(int percent);
    int gridWidthPercent() const;
    void setGridWidthPercent(int percent);
    int gridHeightPercent() const;
    void setGridHeightPercent(int percent);
    int gridViewType() const { return _viewType; }
    void setGridViewType(int type) { _viewType = type; } // not stored

    // Rows and columns. Formulas anywhere keep reading the cells that they read before, and highlights that touch what moves go.
    void insertRowAtIndex(int row, ModifiedCells* modified = nullptr); // nothing once the table is full
    void deleteRow(int row, ModifiedCells* modified = nullptr); // never the last one
    void insertColumnAtIndex(int column, ModifiedCells* modified = nullptr);
    void deleteColumn(int column, ModifiedCells* modified = nullptr);
    void deleteExtraNodes(); // what lies outside the counts

    // Ranges, as far as they lie in the table
    XmlList cellsInRange(const QString& range); // row by row; missing cells are made
    VORangeDetails getCellNameIDRange(const QString& range); // the same, read
    VORangeDetails getUnmergedCellsRange(const QString& range); // without those that a merged cell covers
    QList<CellPosition> getCellIndicesInRange(const QString& range) const; // makes nothing

    // Follows what was written since the last time. Outside an edit that happens by itself, and at its end too: an edit
    // calls this where it has to read results on its way.
    void updateDependentCellValues(ModifiedCells* modified = nullptr);
    // Names in formulas may mean other cells now: a column has another name, or the table another size.
    void bindFormulasAgain(ModifiedCells* modified = nullptr);
    FormulaCache& formulaCache() { return *_formulaCache; }

private:
    friend class TableCellModel;
    friend class TableEdit;

    void evaluateFormulas();
    void follow(const XmlList& written, ModifiedCells* modified);
    void bindAgain(const XmlList& formulaCells, ModifiedCells* modified);
    void endEdit(ModifiedCells* modified);

    int count(const QString& attribute) const;
    void setCount(const QString& attribute, int count);
    void completeSettings();

    TableLineModel& lines(Line line);
    void insertLine(Line line, int index, ModifiedCells* modified);
    void deleteLine(Line line, int index, ModifiedCells* modified);
    void shiftReferences(Line line, int index, Shift shift, const QSet<QString>& columnNames, ModifiedCells* modified);

    Xml _grid;
    XmlSnapshot _snapshot; // the last one taken
    QString _purpose;
    int _maxRowColumnCount = GridConstants::intMaxRowColumnCount;
    int _limit = GridConstants::intMaxRowColumnCount; // as it was when the grid was bound
    int _viewType = GridConstants::TABLE_VIEW_ONLY;

    TableCellModel _cells;
    TableRowModel _rows;
    TableColumnModel _columns;
    std::unique_ptr<TableHighlightsModel> _highlights;
    std::unique_ptr<TableConditionalFormatModel> _conditionalFormats;
    std::unique_ptr<TableGanttModel> _gantt;
    Ref<FormulaCache> _formulaCache;

    // What the open edits leave to be done
    int _openEdits = 0;
    XmlList _unbound; // formula cells with a new text, or with names that may mean other cells
    XmlList _written; // cells whose readers have not been evaluated
    XmlList _changed; // cells whose conditional formats have not been worked out
    bool _haveRangesChanged = false; // other cells lie in them now, so that goes for all conditional formats
};

} // namespace rillex::grid

#pragma once

#include "custom/model/vo/vo_copy_clipboard.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "runtime/event/data_event.h"
#include "runtime/time/timer.h"
#include "table/cell/grid_cell_holder.h"
#include "table/cell/table_model.h"
#include "table/operation/base_operation.h"
#include "table/view/grid_selector.h"
#include "table/view/table_utils.h"

namespace rillex::table {

class HighlightWalk;
class StepWalk;

// Shows the table of a model: its cells, the lines between them and the selection. While it is edited inline it turns pointer
// and keys into selections and commands; it never writes the table itself. Its sides have a source each: grid_table_selection,
// _input, _commands and _lines.
class GridTable : public custom::CustomSprite {
public:
    inline static const QString STORE_OPERATION = u"StoreTableEditOperationEvent"_s; // bubbles, with a finished command as "op"
    inline static const QString PASTE_CUT = u"TablePasteCutEvent"_s; // bubbles, with the "rows" and "columns" for which there was no room

    explicit GridTable(CellModel& table);
    ~GridTable() override;

    CellModel& cellModel() const { return *_cellModel; }
    void refreshData(); // shows the model's table anew, without a selection
    int rowCount() const { return _rowCount; }
    int columnCount() const { return _columnCount; }
    const VOGridTheme& voTheme() const { return *_voTheme; }
    void setVoStyle(const VOGridStyle& style);
    void setColorOfLines(quint32 color);
    void setFixedRowSize(int height) { _fixedRowSize = height; } // before the data; 0: the rows share the height

    // Places
    GridCell* getCellInstance(int row, int column) const { return _cells->getCellInstance(row, column); }
    QRectF getCellDimensions(int row, int column) const; // among the cells, with the lines above it and to its left
    QRectF rectGridDimensions() const { return _cells->rectBounds(); } // of all cells
    QRectF rectTableViewBoundsGlobal() const; // of the view around the grid, on the stage
    const LineSizes& sizesOf(Line line) const { return line == Line::Row ? _rowSizes : _columnSizes; }
    Sprite& gridContainer() const { return *_gridContainer; } // cells, lines and selection: what a walk zooms
    StepWalk& walk() const;

    // Whether people can work on it
    bool editInline() const { return _editInline; }
    void setEditInline(bool editInline);
    void activate() { _isActive = true; }
    virtual void deactivate(); // it forgets the selection and takes no input

    // The selection
    const GridSelector& selector() const { return *_selector; }
    GridCell* selectedCell() const; // where it began
    int selectedRow() const { return _selector->selectedLine(Line::Row); }
    int selectedColumn() const { return _selector->selectedLine(Line::Column); }
    void setSelectorIndex(int row, int column); // nothing outside the table
    void setSelectionBasedOnRange(const QString& range);
    void selectLine(Line line, int index);
    void clearSelector();
    bool moveSelector(int rows, int columns); // false at the table's edge
    bool isCellEditing() const { return selectedCell() && selectedCell()->isEditing(); }
    bool takesTyping() const override { return takesInput() && selectedCell(); }

    // Commands. Each is over, stored and shown when its call returns.
    void setFnChangeSlideView(const UndoableStep::SlideHook& show) { _fnChangeSlideView = show; }
    void setFnUndoRedoDataUpdate(const UndoableStep::UndoRedoHook& update) { _fnUndoRedoDataUpdate = update; }
    enum class Undoable { No, Yes };
    void runOperation(const Ref<BaseOperation>& operation, const UndoableStep::Completion& completed, Undoable undoable = Undoable::Yes);
    void doTextChangeOperation(int row, int column, const QString& text, GridCell::FocusNext focusNext = GridCell::FocusNext::No);
    void imageSelectComplete(const VOGridImageData& image);
    void iconSelectComplete(const QString& name, int row, int column);

    std::shared_ptr<custom::VOCopyClipboard> copyToClipboard(); // null when there is nothing to copy
    void pasteLocalClipboardData(const custom::VOCopyClipboard& copied);
    void pasteClipboardData(const custom::VOPasteClipboard& foreign);

    void resize() override;
    void removeAllItems() override;

protected:
    struct LineLooks {
        quint32 color = 0x000000;
        double alpha = 0.25;
    };

    virtual void dataRefreshed() { clearSelector(); }
    virtual void updateProperties() {} // the selection has changed, or what its first cell holds
    virtual void resizeComplete() {}

    void changeCells(const Ref<BaseOperation>& operation); // runs one that changes nothing but cells
    void cellsChanged(ModifiedCells& modified, int row, int column);
    void dispatchUpdateViewEvent();
    void completeCellEdit();
    GridCellHolder& cellsHolder() const { return *_cells; }

    // Settings of a kind, for its constructor
    LineLooks _lineLooks;
    QSize _headerRoom { 0, 0 }; // to the left of the cells and above them

private:
    template <typename Content> void tellOfCutPaste(const QList<Content>& pasted);
    void updateColumnRowDimensions();
    void textsChanged();
    void widenForTexts();
    void drawBG();
    void drawLinesBetween(Line line);

    void selectionChanged();
    void setFocusTable();

    // Input
    bool takesInput() const { return _editInline && _isActive; }
    void listenToKeys();
    void leaveStage();
    bool isKeyForTable(const KeyEvent& event) const;
    void keyDownHandler(KeyEvent& event);
    void goToNextCell(KeyEvent& event);
    void arrowPressed(KeyEvent& event);
    void moveByHeldArrow(const KeyEvent& next);
    void keyUpHandler(KeyEvent& event);
    void keyboardLeft(Event& event);
    void peopleLeft();
    void peopleCameBack();
    void mouseDownTableHandler(PointerEvent& event);
    void mouseMoveInteractionHandler(PointerEvent& event);
    void mouseUpInteractionHandler();
    void endPress();
    GridCell* cellOf(const Event& event) const;
    void beginCellEdit(const std::optional<QString>& typed = {});
    void cellEditCompleteHandler(DataEvent& event);
    void cellToggleCompleteHandler(DataEvent& event);

    void storeOperation(UndoableStep& step);
    void doBatchTextChangeOperation(const QList<CellContent>& contents);
    void setGraphic(CellPosition cell, const QString& path, const QString& dataType);
    void deleteSelectedCellValue();

    const Ref<CellModel> _cellModel;
    const VOGridTheme* _voTheme; // the catalogue's
    VOGridStyle _voStyle;
    int _rowCount = 0;
    int _columnCount = 0;
    int _fixedRowSize = 0;
    LineSizes _rowSizes;
    LineSizes _columnSizes;
    bool _hasWidened = false; // columns, for their texts
    bool _editInline = true;
    bool _isActive = true;
    UndoableStep::SlideHook _fnChangeSlideView;
    UndoableStep::UndoRedoHook _fnUndoRedoDataUpdate;

    struct Press {
        bool isOnSelectedCell = false; // which was all of the selection
        std::optional<CellPosition> passed {}; // the latest cell on its way
    };
    std::optional<Press> _press;
    struct HeldArrow {
        int key = 0;
        CellPosition from {}; // none once it has moved the selection
    };
    HeldArrow _heldArrow;
    bool _isAway = false; // people work in another window
    Timer _arrival; // back from there

    const Ref<Sprite> _gridContainer;
    const Ref<GridCellHolder> _cells;
    const Ref<Shape> _lines;
    const Ref<GridSelector> _selector;
    const Ref<HighlightWalk> _walk;
};

} // namespace rillex::table

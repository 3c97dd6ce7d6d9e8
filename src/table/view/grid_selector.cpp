/*
 * Holds the two ends of a selection and draws its frame, tint and fill handle from them. The ends
 * change through select(), which checks them against the grid, drops the whole-line and drag modes
 * and redraws; selectLine() and stretchTo() therefore set their mode afterwards and draw again. A
 * fill begins with beginAutoFill(), moves only _fillEnd in previewAutoFill(), and ends in
 * finishAutoFill(), which changes the selection and returns the contents for the caller to write.
 */
#include "table/view/grid_selector.h"

#include "custom/model/editor_style_model.h"
#include "grid/format/data_type_constants.h"
#include "table/view/grid_table.h"

namespace rillex::table {

namespace {

constexpr int handleSize = 10;
constexpr int handleReach = 10; // around it, the pointer still takes it, but not in the next cells

void fill(Graphics& g, quint32 color, double alpha, const QRectF& box, const QRectF& hole = {})
{
    g.beginFill(color, alpha);
    g.drawRect(box.x(), box.y(), box.width(), box.height());
    // Both rectangles belong to one fill, so the second is cut out of the first. A box too small
    // for a hole is filled whole: inset by 4, a width of 6 becomes -2, which isValid() rejects.
    if (hole.isValid())
        g.drawRect(hole.x(), hole.y(), hole.width(), hole.height());
    g.endFill();
}

QRectF inset(const QRectF& box, double by)
{
    return box.adjusted(by, by, -by, -by);
}

QString nameOf(int row, int column)
{
    return getCellLocationID(row + 1, column + 1);
}

} // namespace

GridSelector::GridSelector(GridTable& grid)
    : CustomSprite(custom::Input::Off, custom::Input::On),
      _grid(grid),
      _handle(addChild(make<Sprite>())),
      _color(custom::EditorStyleModel::instance().style(custom::EditorStyle::voTable).extraColor)
{
    _handle->setName(AUTOFILLER);
}

int GridSelector::selectedLine(Line line) const
{
    // An empty optional equals no line, so an ordinary selection gives -1, as does asking for the
    // row while a column is selected.
    return _wholeLine != line ? -1 : line == Line::Row ? _first.row : _first.column;
}

QString GridSelector::cellRange() const
{
    if (!isValidSelection())
        return {};
    // The ends may lie either way round: from (3, 3) to (1, 1) the range is still "B2:D4".
    const auto [top, bottom] = std::minmax(_first.row, _last.row);
    const auto [left, right] = std::minmax(_first.column, _last.column);
    return isMultipleCellSelection() || _wholeLine ? nameOf(top, left) + u':' + nameOf(bottom, right) : nameOf(top, left);
}

QList<CellPosition> GridSelector::arrCellIndices() const
{
    return _grid.cellModel().getCellIndicesInRange(isCellPosition(cellRange()));
}

QRectF GridSelector::boxOf(CellPosition first, CellPosition last) const
{
    // A missing cell gives a null rectangle, which leaves the union as it was.
    return _grid.getCellDimensions(first.row, first.column) | _grid.getCellDimensions(last.row, last.column);
}

int GridSelector::frameWidth() const
{
    return std::max(_grid.voTheme().borderThickness, 1);
}

QRectF GridSelector::rectSelector() const
{
    const QRectF box = boxOf(_first, _last);
    if (!_wholeLine)
        return box;
    const int frame = frameWidth();
    return _wholeLine == Line::Row ? QRectF(-frame, box.y(), width() + 2 * frame, box.height())
                                   : QRectF(box.x(), -frame, box.width(), height() + 2 * frame);
}

void GridSelector::select(CellPosition first, CellPosition last)
{
    _first = _grid.getCellInstance(first.row, first.column) ? first : CellPosition();
    // Without a valid last cell the selection shrinks to the first; without a valid first one it
    // is gone.
    _last = _first.isValid() && _grid.getCellInstance(last.row, last.column) ? last : _first;
    _wholeLine.reset();
    _drag = Drag::None;
    resize();
}

void GridSelector::selectLine(Line line, int index)
{
    if (line == Line::Row)
        select({ index, 0 }, { index, _grid.columnCount() - 1 });
    else
        select({ 0, index }, { _grid.rowCount() - 1, index });
    // Set after select(), which has just reset it, and only where the index was in the table.
    if (isValidSelection())
        _wholeLine = line;
    resize();
}

void GridSelector::stretchTo(CellPosition last)
{
    select(_first, last);
    _drag = Drag::Selection;
    resize();
}

// --- Filling

bool GridSelector::hasAutoFill() const
{
    const GridCell* first = _grid.getCellInstance(_first.row, _first.column);
    // A single cell passes as a run; a block of several rows and columns does not.
    const bool isRun = _first.row == _last.row || _first.column == _last.column;
    return first && _grid.editInline() && _drag != Drag::Selection && !_wholeLine && isRun
        && first->dataType() != DataTypeConstants::TYPE_TOGGLE_VX_CHART_EDITOR;
}

void GridSelector::beginAutoFill()
{
    _drag = Drag::AutoFill;
    _fillEnd = _last;
}

// A run grows along itself; a single cell up or down rather than sideways.
void GridSelector::previewAutoFill(CellPosition cell, QPointF pointer)
{
    // Measured from the first cell, not from the whole run, so the end can also move back into the
    // run.
    const QRectF base = boxOf(_first, _first);
    if (_first.column == _last.column && (pointer.y() > base.bottom() || pointer.y() < base.top()))
        _fillEnd = { cell.row, _first.column };
    else if (_first.row == _last.row && (pointer.x() > base.right() || pointer.x() < base.left()))
        _fillEnd = { _first.row, cell.column };
    else
        _fillEnd = _last;
    resize();
}

QList<CellContent> GridSelector::finishAutoFill()
{
    // Listed before select() moves _last, since the second call has to give the new range.
    const QList<CellPosition> base = arrCellIndices();
    const bool isForward = _fillEnd.row > _first.row || _fillEnd.column > _first.column;
    select(_first, _fillEnd);
    return AutoFillController::getAutoFillValues(
        _grid.cellModel(), base, arrCellIndices(), isForward ? AutoFillController::Course::Forward : AutoFillController::Course::Backward);
}

// --- Drawing

void GridSelector::resize()
{
    // Cleared before the checks, so that a selection that has gone leaves nothing behind.
    graphics().clear();
    _handle->graphics().clear();
    const QRectF box = rectSelector();
    if (!isValidSize() || box.isEmpty())
        return;
    if (isMultipleCellSelection() || _wholeLine)
        drawTint(box);
    drawFrame(box);
    if (isAutoFilling()) {
        drawTint(boxOf(_first, _fillEnd));
        drawFrame(boxOf(_first, _fillEnd));
    }
    if (hasAutoFill())
        drawHandle(box);
}

void GridSelector::drawTint(const QRectF& box)
{
    fill(graphics(), 0x000000, 0.1, box, boxOf(_first, _first));
}

void GridSelector::drawFrame(const QRectF& box)
{
    // The coloured ring covers the outer part of the white one: with a frame of 2 and scaled(1) at
    // 1, a white line of 1 remains inside.
    fill(graphics(), 0xFFFFFF, 1, box, inset(box, frameWidth() + scaled(1)));
    fill(graphics(), _color, 1, box, inset(box, frameWidth()));
}

void GridSelector::drawHandle(const QRectF& box)
{
    // At a scale of 1 the offset is 6, so the square of 10 lies 6 inside the corner and 4 outside.
    const int offset = scaled(handleSize) / 2 + scaled(1);
    const QRectF square(box.right() - offset, box.bottom() - offset, scaled(handleSize), scaled(handleSize));
    fill(_handle->graphics(), _color, 0, inset(square, -scaled(handleReach)) & box);
    fill(_handle->graphics(), _color, 1, square);
    fill(_handle->graphics(), 0xFFFFFF, 1, inset(square, frameWidth()));
}

} // namespace rillex::table

#pragma once

#include "custom/view/controls/custom_sprite.h"
#include "grid/model/cell_model.h"
#include "table/table_constants.h"
#include "table/view/auto_fill_controller.h"

namespace rillex::table {

class GridTable;

// The selection of a grid, drawn over its cells: one cell, a range, a whole row or a whole column. It runs from the first cell,
// where it began, to the last one. A run of cells has a handle at its corner, which fills the cells that it is dragged over.
class GridSelector : public custom::CustomSprite {
public:
    inline static const QString AUTOFILLER = u"AutoFillerControl"_s; // the name of the handle

    explicit GridSelector(GridTable& grid);

    CellPosition firstCell() const { return _first; }
    bool isValidSelection() const { return _first.isValid(); }
    bool isMultipleCellSelection() const { return _first != _last; }
    int selectedLine(Line line) const; // -1 unless a whole one is selected
    QString cellRange() const; // "B2" or "B2:D4"; "" without a selection
    QList<CellPosition> arrCellIndices() const; // row by row
    QRectF rectSelector() const; // with the lines around it; empty without a selection

    void select(CellPosition first, CellPosition last = {});
    void selectLine(Line line, int index);
    void clearSelector() { select({}); }
    void stretchTo(CellPosition last); // during a drag, which select() ends

    bool hasAutoFill() const;
    bool isAutoFilling() const { return _drag == Drag::AutoFill; }
    void beginAutoFill();
    void previewAutoFill(CellPosition cell, QPointF pointer); // in own coordinates, which are those of the cells
    QList<CellContent> finishAutoFill(); // the selection grows by the cells that are to be written

    void resize() override;

private:
    enum class Drag { None, Selection, AutoFill };

    QRectF boxOf(CellPosition first, CellPosition last) const;
    int frameWidth() const;
    void drawTint(const QRectF& box);
    void drawFrame(const QRectF& box);
    void drawHandle(const QRectF& box);

    GridTable& _grid; // its owner
    const Ref<Sprite> _handle;
    const quint32 _color;
    CellPosition _first;
    CellPosition _last;
    std::optional<Line> _wholeLine;
    Drag _drag = Drag::None;
    CellPosition _fillEnd;
};

} // namespace rillex::table

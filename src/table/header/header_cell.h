#pragma once

#include "custom/model/vo/vo_component_style.h"
#include "custom/view/controls/custom_sprite.h"
#include "grid/model/cell_model.h"
#include "runtime/display/text_field.h"
#include "table/table_constants.h"

namespace rillex::table {

class TableHeaderResizerButton;

// How the owner of a strip wants its cells.
struct HeaderSetup {
    bool hasBG = true; // without it they show a ground only under the pointer and when selected, and there are no lines
    bool showColumnNames = true; // in the gantt editor, where they fit
    bool selectable = true;
    bool resizeable = false;
};

// The number of a row, or the letter of a column. A click selects it; then it may have buttons that widen it.
class HeaderCell : public custom::CustomSprite {
public:
    // They bubble.
    inline static const QString ROW_SELECTED = u"RowSelectedEvent"_s; // "row"
    inline static const QString COLUMN_SELECTED = u"ColumnSelectedEvent"_s; // "column"
    inline static const QString ROW_RESIZE = u"GridRowResizeEvent"_s; // "index"; "increase" is false for the upper or left button
    inline static const QString COLUMN_RESIZE = u"GridColumnResizeEvent"_s;

    HeaderCell(CellModel& table, Line line, int index, const HeaderSetup& setup);
    ~HeaderCell() override;

    void setBorder(int thickness) { _border = thickness; } // for the next layout
    void setSelected(bool selected);

    void resize() override; // also reads its column's name again

private:
    bool isRow() const { return _line == Line::Row; }
    bool takesClicks() const;
    QString label() const;
    void addButton(Qt::Edge side);
    void hovered(Event& event);
    void clicked(Event& event);

    const Ref<CellModel> _table;
    const Line _line;
    const int _index;
    const HeaderSetup _setup;
    const custom::VOComponentStyle _style;
    const Ref<TextField> _text;
    QList<std::pair<Qt::Edge, Ref<TableHeaderResizerButton>>> _buttons; // while it is selected
    custom::VOButtonState _state;
    int _border = 1;
};

} // namespace rillex::table

/*
 * Shows one row number or column label and turns pointer input into events for the table. Hovering
 * and selecting change _state, and resize then lays out and repaints the cell from it, so it has
 * to run after such a change. A click only sends an event; the cell counts as selected once
 * setSelected is called. That call also builds or removes the buttons for resizing.
 */
#include "table/header/header_cell.h"

#include "custom/events/editor_event.h"
#include "custom/events/editor_event_constants.h"
#include "custom/model/editor_style_model.h"
#include "custom/utils/editor_util.h"
#include "runtime/event/input_events.h"
#include "table/header/table_header_resizer_button.h"

namespace rillex::table {

using namespace custom;

namespace {

constexpr int buttonThickness = 24;

} // namespace

HeaderCell::HeaderCell(CellModel& table, Line line, int index, const HeaderSetup& setup)
    : CustomSprite(Input::On, Input::On),
      _table(&table),
      _line(line),
      _index(index),
      _setup(setup),
      _style(EditorStyleModel::instance().style(table.gridPurpose().isEmpty() ? EditorStyle::voTableHeader : EditorStyle::voTableHeaderChart)),
      _text(addChild(EditorUtil::createTextField()))
{
    addEventListener(PointerEvent::RollOver, { this, &HeaderCell::hovered });
    addEventListener(PointerEvent::RollOut, { this, &HeaderCell::hovered });
    addEventListener(PointerEvent::Click, { this, &HeaderCell::clicked });
}

HeaderCell::~HeaderCell() = default;

bool HeaderCell::takesClicks() const
{
    return _setup.selectable && (isRow() || _table->columns().isColumnDataTypeEditable(_index));
}

QString HeaderCell::label() const
{
    if (isRow())
        return QString::number(_index + 1);
    const bool showsName = _setup.showColumnNames && _table->isGanttEditor();
    const QString name = showsName ? _table->columns().getColumnXML(_index).attribute(GridConstants::ATTRIBUTE_NAME) : QString();
    return name.isEmpty() ? getColumnAlphabet(_index + 1) : name;
}

void HeaderCell::setSelected(bool selected)
{
    if (std::exchange(_state.selected, selected) == selected)
        return;
    // The list is emptied before the buttons are taken down, so a resize in between can't touch
    // one that is going.
    for (const auto& [side, button] : std::exchange(_buttons, {})) {
        button->removeAllItems();
        removeChild(button);
    }
    if (selected && _setup.resizeable && takesClicks()) {
        // Buttons stand only where there is a neighbour: of three columns, index 0 gets just the
        // right one, 1 gets both and 2 just the left one.
        if (_index > 0)
            addButton(isRow() ? Qt::TopEdge : Qt::LeftEdge);
        if (_index + 1 < (isRow() ? _table->rowCount() : _table->columnCount()))
            addButton(isRow() ? Qt::BottomEdge : Qt::RightEdge);
    }
    resize();
}

void HeaderCell::addButton(Qt::Edge side)
{
    auto* button = addChild(make<TableHeaderResizerButton>(side));
    _buttons.append({ side, button });
    button->addEventListener(EditorEventConstants::BUTTON_CLICK,
        { this, [this, side](Event&) {
             // The right button of column 1 sends index 1 with increase true, its left one index 1
             // with false; for rows, bottom and top do the same.
             const auto data = record({ { u"index"_s, _index }, { u"increase"_s, side == Qt::BottomEdge || side == Qt::RightEdge } });
             dispatch<EditorEvent>(isRow() ? ROW_RESIZE : COLUMN_RESIZE, data, Bubbles::Yes);
         } });
}

void HeaderCell::hovered(Event& event)
{
    _state.mouseOver = takesClicks() && event.type() == PointerEvent::RollOver;
    resize();
}

void HeaderCell::clicked(Event& event)
{
    // A click on one of the buttons has another target and so doesn't select; a selected cell
    // doesn't ask again.
    if (takesClicks() && !_state.selected && event.target() == this)
        dispatch<EditorEvent>(isRow() ? ROW_SELECTED : COLUMN_SELECTED, record({ { isRow() ? u"row"_s : u"column"_s, _index } }), Bubbles::Yes);
}

void HeaderCell::resize()
{
    if (!isValidSize())
        return;
    _text->setText(label());
    EditorUtil::applyButtonTextFormat(_text, _style, _state);
    _text->setWidth(toInteger(width() - 2 * _border));
    // A name too wide for the column gives way to the letters. The format has to be applied before
    // this, because the text width depends on it.
    if (!isRow() && _text->textWidth() > _text->width())
        _text->setText(getColumnAlphabet(_index + 1));
    _text->setHeight(std::ceil(_text->textHeight()) + 2 * TextField::margin);
    _text->move(_border, toInteger((height() - _text->height()) / 2));

    const int thickness = scaled(buttonThickness);
    for (const auto& [side, button] : std::as_const(_buttons)) {
        button->setBorderThickness(_border);
        button->setSize(isRow() ? width() : thickness, isRow() ? thickness : height());
        // The buttons lie outside the cell, over its neighbours: with a thickness of 24, the left
        // one is at x = -24 and the right one at x = width.
        button->move(side == Qt::LeftEdge ? -thickness
                : side == Qt::RightEdge   ? width()
                                          : 0,
            side == Qt::TopEdge          ? -thickness
                : side == Qt::BottomEdge ? height()
                                         : 0);
    }

    graphics().clear();
    // In the normal state a cell without a background gets a fill of opacity 0; in other states it
    // is painted even so.
    graphics().beginFill(_style.bgColorIn(_state.shown()), _setup.hasBG || _state.shown() != ControlState::Normal ? 1 : 0);
    graphics().drawRect(0, 0, width(), height());
    graphics().endFill();
}

} // namespace rillex::table

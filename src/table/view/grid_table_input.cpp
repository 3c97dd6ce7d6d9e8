// What pointer and keys do to a grid.
#include "table/view/grid_table.h"

#include "custom/utils/editor_util.h"
#include "grid/format/data_type_constants.h"
#include "runtime/display/stage.h"
#include "table/operation/cell_operations.h"

namespace rillex::table {

using namespace DataTypeConstants;
using custom::EditorUtil;

namespace {

bool hasCommandKey(const KeyEvent& event)
{
    return event.modifiers & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
}

// A dead key and the compose key have no text yet.
bool composes(int key)
{
    return key == Qt::Key_Multi_key || (key >= Qt::Key_Dead_Grave && key <= Qt::Key_Dead_Longsolidusoverlay);
}

QPoint wayOf(int key) // of an arrow
{
    static const QHash<int, QPoint> ways { { Qt::Key_Left, { -1, 0 } }, { Qt::Key_Right, { 1, 0 } }, { Qt::Key_Up, { 0, -1 } },
        { Qt::Key_Down, { 0, 1 } } };
    return ways.value(key);
}

bool startsEdit(const KeyEvent& event)
{
    const bool hasSign = !event.text.isEmpty() && event.text.front().isPrint() && !event.text.front().isSpace();
    return !hasCommandKey(event) && (hasSign || composes(event.key));
}

} // namespace

// --- Keys

void GridTable::listenToKeys()
{
    stage()->addEventListener(KeyEvent::Down, { this, &GridTable::keyDownHandler }, Capture::Yes);
    stage()->addEventListener(KeyEvent::Up, { this, &GridTable::keyUpHandler }, Capture::Yes);
}

void GridTable::leaveStage()
{
    endPress();
    if (stage())
        stage()->removeEventListenersOf(this);
}

bool GridTable::isKeyForTable(const KeyEvent& event) const
{
    const bool isForAnother = event.targetAs<TextField>() || (event.targetAs<GridTable>() && event.target() != this);
    return stage() && takesInput() && _selector->isValidSelection() && !isCellEditing() && !isForAnother;
}

void GridTable::keyDownHandler(KeyEvent& event)
{
    const bool isRepeated = event.key == _heldArrow.key;
    if (!isRepeated)
        moveByHeldArrow(event);
    if (!wayOf(event.key).isNull())
        return isRepeated ? void() : arrowPressed(event);
    const bool isTab = event.key == Qt::Key_Tab || event.key == Qt::Key_Backtab;
    if (isTab && ((takesInput() && isCellEditing()) || (isKeyForTable(event) && !hasCommandKey(event))))
        return goToNextCell(event);
    if (!isKeyForTable(event))
        return;
    const bool isEnter = event.key == Qt::Key_Return || event.key == Qt::Key_Enter;
    if (isEnter || event.key == Qt::Key_Delete) {
        event.stopImmediatePropagation();
        event.preventDefault();
        if (isEnter)
            moveSelector(1, 0);
        else
            deleteSelectedCellValue();
    } else if (startsEdit(event)) {
        event.stopImmediatePropagation(); // but the character goes on, into the field that gets the focus now
        beginCellEdit(event.text);
    }
}

// If the cell stayed selected, what is typed next would replace its text. Beyond the last one, none is.
void GridTable::goToNextCell(KeyEvent& event)
{
    const bool isBackwards = event.key == Qt::Key_Backtab || event.modifiers.testFlag(Qt::ShiftModifier);
    const auto [row, column] = _selector->firstCell();
    const int next = row * _columnCount + column + (isBackwards ? -1 : 1);
    if (next < 0 || next >= _rowCount * _columnCount)
        return clearSelector();
    event.stopImmediatePropagation();
    event.preventDefault();
    setSelectorIndex(next / _columnCount, next % _columnCount);
}

// An arrow moves the selection once: when it is released, or before the next key acts. Behind what was typed over a cell it leads on at once.
void GridTable::arrowPressed(KeyEvent& event)
{
    const CellPosition cell = _selector->firstCell();
    if (hasCommandKey(event))
        return;
    if (isKeyForTable(event)) {
        if (!stage()->focus())
            setFocusTable(); // a question has taken the keyboard from it
        _heldArrow = { event.key, cell };
        return;
    }
    const QPoint way = wayOf(event.key);
    const bool hasNext = getCellInstance(cell.row + way.y(), cell.column + way.x());
    const bool staysInText = !takesInput() || !isCellEditing() || !hasNext || event.modifiers.testFlag(Qt::ShiftModifier);
    if (staysInText || !selectedCell()->leadsOn(event.key))
        return;
    event.stopImmediatePropagation();
    event.preventDefault();
    _heldArrow = { event.key };
    moveSelector(way.y(), way.x());
}

void GridTable::moveByHeldArrow(const KeyEvent& next)
{
    const auto [key, from] = std::exchange(_heldArrow, {});
    if (from == _selector->firstCell() && isKeyForTable(next))
        moveSelector(wayOf(key).y(), wayOf(key).x());
}

void GridTable::keyUpHandler(KeyEvent& event)
{
    if (wayOf(event.key).isNull() || event.key != _heldArrow.key)
        return;
    event.stopImmediatePropagation();
    event.preventDefault();
    moveByHeldArrow(event);
}

// Whoever takes the keyboard from the table, such as a question, gets the arrow's release too. From a cell it comes back to the table.
void GridTable::keyboardLeft(Event& event)
{
    if (event.target() == this)
        _heldArrow = {};
}

// --- The pointer

GridCell* GridTable::cellOf(const Event& event) const
{
    auto* target = event.targetAs<DisplayObject>();
    if (!_cells->contains(target))
        return nullptr;
    return as<GridCell>(target) ? as<GridCell>(target) : target->ancestor<GridCell>();
}

void GridTable::peopleLeft()
{
    _isAway = true;
    _arrival.stop();
    _heldArrow = {}; // it is released elsewhere
}

// The press that activates a window may arrive there a moment later, or already have.
void GridTable::peopleCameBack()
{
    constexpr double pressMilliseconds = 500;
    _arrival.start(pressMilliseconds, { this, [this] { _isAway = false; } });
}

void GridTable::mouseDownTableHandler(PointerEvent& event)
{
    const bool bringsBack = std::exchange(_isAway, false); // such a press only selects: people may paste next what they have copied elsewhere
    if (!takesInput())
        return;
    event.stopImmediatePropagation();
    endPress();
    const Ref<GridCell> cell = cellOf(event);
    const bool isOnHandle = _selector->contains(event.targetAs<DisplayObject>());
    if (isCellEditing() && (cell == selectedCell() || isOnHandle))
        return;
    completeCellEdit();
    if (!stage() || (!cell && !isOnHandle))
        return;

    _press = Press { cell == selectedCell() && !_selector->isMultipleCellSelection() && !bringsBack };
    if (isOnHandle)
        _selector->beginAutoFill();
    else
        _selector->select(cell->position());
    setFocusTable();
    EditorUtil::addMouseMoveEvent(stage(), { this, &GridTable::mouseMoveInteractionHandler });
    EditorUtil::addMouseReleaseEvents(stage(), { this, &GridTable::mouseUpInteractionHandler });
}

void GridTable::mouseMoveInteractionHandler(PointerEvent& event)
{
    event.stopImmediatePropagation();
    const GridCell* cell = cellOf(event);
    if (!cell || !_press)
        return;
    if (_selector->isAutoFilling())
        _selector->previewAutoFill(cell->position(), _cells->fromStage(event.stagePosition));
    else if (_press->passed || cell != selectedCell()) // a hand that trembles still clicks
        _selector->stretchTo(cell->position());
    else
        return;
    _press->passed = cell->position();
}

void GridTable::mouseUpInteractionHandler()
{
    const std::optional<Press> press = _press;
    const CellPosition first = _selector->firstCell();
    endPress();
    if (!press)
        return;
    if (_selector->isAutoFilling() && press->passed) {
        const QList<CellContent> series = _selector->finishAutoFill();
        return series.isEmpty() ? setSelectorIndex(first.row, first.column) : doBatchTextChangeOperation(series);
    }
    _selector->select(first, press->passed.value_or(first));
    if (press->isOnSelectedCell && !press->passed)
        beginCellEdit();
    else
        selectionChanged();
}

void GridTable::endPress()
{
    if (!std::exchange(_press, std::nullopt))
        return;
    EditorUtil::removeMouseMoveEvent(stage(), { this, &GridTable::mouseMoveInteractionHandler });
    EditorUtil::removeMouseReleaseEvents(stage(), { this, &GridTable::mouseUpInteractionHandler });
}

// --- The edit of a cell

void GridTable::beginCellEdit(const std::optional<QString>& typed)
{
    const Ref<GridCell> cell = selectedCell();
    if (!cell)
        return;
    if (_press || _selector->cellRange().contains(u':')) { // typing ends a drag
        endPress();
        setSelectorIndex(cell->position().row, cell->position().column);
    }
    const bool takesTyping = cell->dataType() != TYPE_IMAGE && cell->dataType() != TYPE_ICON && cell->dataType() != TYPE_CHECK_BOX;
    if (!typed || takesTyping)
        cell->beginEdit(typed);
}

void GridTable::cellEditCompleteHandler(DataEvent& event)
{
    event.stopImmediatePropagation();
    const Value& data = event.data;
    if (data[u"boolTextEdit"_s].toFlag()) {
        doTextChangeOperation(data[u"rowIndex"_s].toInteger(), data[u"columnIndex"_s].toInteger(), data[u"cellText"_s].toText(),
            data[u"boolFocusNextItem"_s].toFlag() ? GridCell::FocusNext::Yes : GridCell::FocusNext::No);
    }
}

void GridTable::cellToggleCompleteHandler(DataEvent& event)
{
    event.stopImmediatePropagation();
    const Value& data = event.data;
    const QString state = data[u"toggle"_s].toFlag() ? u"true"_s : u"false"_s;
    changeCells(make<DataFormatChangeOperation>(data[u"rowIndex"_s].toInteger(), data[u"columnIndex"_s].toInteger(), state));
}

} // namespace rillex::table

// How people edit a cell: by typing, with the calendar, by a click on its box, or by asking the host for a graphic.
#include "table/cell/grid_cell.h"

#include "custom/events/editor_event.h"
#include "custom/view/controls/datechooser/date_chooser.h"
#include "custom/view/controls/datechooser/date_chooser_wrapper.h"
#include "grid/format/data_type_constants.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/date_mask.h"
#include "grid/format/formula_util.h"
#include "grid/formula/formula_manager.h"
#include "runtime/component/pop_up_manager.h"
#include "runtime/display/pointer_input.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_editor.h"
#include "runtime/object/written_number.h"
#include "table/view/grid_selector.h"
#include "table/view/grid_table.h"

#include <QRegularExpression>

namespace rillex::table {

using namespace DataTypeConstants;
using namespace GridConstants;
using custom::EditorEvent;

namespace {

struct TypingLimits {
    int length = 500;
    QString characters {}; // any, when there are none
    QString uncounted {};
};

TypingLimits limitsOf(CellModel& table, int column)
{
    static const QHash<QString, TypingLimits> ofGanttTypes {
        { GANTT_VALUE_TASK, { 200 } },
        { GANTT_VALUE_DURATION, { 5, u"0-9"_s } },
        { GANTT_VALUE_COMPLETE_PC, { 3, u"0-9"_s } },
        { GANTT_VALUE_PREDECESSOR, { 2, u"0-9"_s } },
        { GANTT_VALUE_PREDECESSOR_TYPE, { 2, u"SF"_s } },
        { GANTT_VALUE_PREDECESSOR_LAG, { 5, u"0-9\\-"_s } },
        { GANTT_VALUE_COMMENTS, { 300 } },
    };
    // The first column of a chart's data keeps the limits of its type; the others take 8
    // characters, not counting those in numberMarks.
    if (table.gridPurpose() == PURPOSE_CHART_EDITOR && column > 0)
        return { .length = 8, .uncounted = numberMarks };
    // A type without an entry gets the defaults: 500 characters of any kind.
    return ofGanttTypes.value(table.columns().getColumnGanttType(column));
}

} // namespace

void GridCell::setEditable(bool editable)
{
    // The flag falls first, so that whoever hears the report and calls edit again is turned away.
    _isEditable = editable;
    if (!editable)
        editComplete();
}

void GridCell::beginEdit(const std::optional<QString>& typed)
{
    // Events sent during an edit may lead to the removal of this cell, so the methods that go on
    // afterwards hold it until they return.
    const Ref<GridCell> alive = this;
    // Has to be known before edit, which opens the calendar only while nothing has been typed.
    _typing = typed ? Typing::Over : Typing::None;
    edit(typed);
    if (_isEditing && !typed && stage()->pointer().pressCount() == 1) // the click that selected the cell is long past, and maybe forgotten
        _text->select(0, _text->text().size());
}

void GridCell::edit(const std::optional<QString>& typed)
{
    const Ref<GridCell> alive = this;
    if (_isEditing || !_isEditable || !_enabled || !stage())
        return;
    // The box itself doesn't turn here. It shows the new state once the node has changed and
    // refreshData has read it.
    if (dataType() == TYPE_CHECK_BOX)
        return report(CELL_TOGGLE_COMPLETE, record({ { u"toggle"_s, !_voCell.boolToggled } }));

    const bool hasFormula = !_voCell.formula.isEmpty();
    if (showsText()) {
        // An edit that goes on after a save keeps its _typing, so the calendar doesn't open again
        // over a text already begun. It opens before beginTyping, whose resize gives it its place.
        if (dataType() == TYPE_DATE && !hasFormula && _typing == Typing::None)
            openDateChooser();
        return beginTyping(typed);
    }
    // A graphic has no phase of typing: the edit is over at once, and its report carries no text.
    // With a formula, nobody is asked for another graphic.
    if (!hasFormula)
        dataType() == TYPE_IMAGE ? requestImage() : requestIcon();
    report(CELL_EDIT_COMPLETE, record({ { u"boolTextEdit"_s, false } }));
}

void GridCell::editComplete(FocusNext focusNext)
{
    const Ref<GridCell> alive = this;
    closeDateChooser();
    if (!_isEditing)
        return;
    // Letters still being composed by an input method have to be in the text before it is read.
    _text->editor().endComposing();
    // Read before resize, which fits the stored text into the field as soon as the edit has ended.
    // The report comes last, when the cell is out of its edit and a listener may begin a new one.
    const QString text = typedText();
    _lastTyped = text;
    stopTyping();
    resize();
    report(CELL_EDIT_COMPLETE,
        record({ { u"cellText"_s, text }, { u"boolFocusNextItem"_s, focusNext == FocusNext::Yes }, { u"boolTextEdit"_s, true } }));
}

static bool isSeason(const QString& text) // "2026/27" is no division
{
    static const QRegularExpression years(u"^(\\d{4})[/-](\\d\\d)$"_s);
    const QRegularExpressionMatch match = years.match(text.trimmed());
    // "2026/27" passes, as 2027 % 100 is 27, and so does "1999/00" with 2000 % 100 = 0. "2026/28"
    // doesn't, and may be a division.
    return match.hasMatch() && (match.captured(1).toInt() + 1) % 100 == match.captured(2).toInt();
}

static bool isCode(const QString& text) // "+49 170 1234567", "030/901820" and "2026-001" compute nothing
{
    // The first pattern wants groups of digits with spaces between them, the second a group that
    // starts with 0 and has another digit behind it. So "2026-001" is a code, while "10-5" and
    // "10-0" can still be computed.
    static const QRegularExpression spaced(uR"(^\s*[+-]?[\d.]+(?: +[\d.]+)+\s*$)"_s);
    static const QRegularExpression withZeros(uR"(^(?:[-+/ \d]*[-+/])? *0\d[-+/ \d]*$)"_s);
    return spaced.match(text).hasMatch() || withZeros.match(text).hasMatch();
}

// Typing over a formula begins a new one, unless it turns out to be a number, a date, an amount or words.
QString GridCell::typedText() const
{
    const QString text = _text->text();
    // Only a "=" that the cell has given may be taken off; one that people typed themselves stays.
    if (!_hasGivenEqualsSign || !isFormulaText(text) || !_table)
        return text;
    // Typed over a formula, "=2026/27" is reported as "2026/27", and "=10-5" stays a formula if it
    // can be computed.
    const bool isFormula = !FormulaUtil::getOnlyValueFromObject(text.mid(1)) && !isSeason(text.mid(1)) && !isCode(text.mid(1))
        && FormulaManager::canCompute(*_table.get(), _table->cells().getCellXML(_position.row, _position.column), text);
    return isFormula ? text : text.mid(1);
}

void GridCell::requestImage()
{
    const auto data
        = record({ { u"propIndex"_s, int(TableEventConstants::IMAGE_REPLACE) }, { u"row"_s, _position.row }, { u"column"_s, _position.column } });
    dispatch<EditorEvent>(TableEventConstants::SELECT_TABLE_IMAGE, data, Bubbles::Yes);
}

void GridCell::requestIcon()
{
    const auto data = record({ { u"row"_s, _position.row }, { u"column"_s, _position.column }, { u"iconName"_s, fxgIconName() } });
    dispatch<EditorEvent>(TableEventConstants::SELECT_TABLE_ICON, data, Bubbles::Yes);
}

void GridCell::report(const QString& type, const Ref<Record>& data)
{
    data->set(u"rowIndex"_s, _position.row);
    data->set(u"columnIndex"_s, _position.column);
    dispatch<EditorEvent>(type, data, Bubbles::Yes);
}

void GridCell::rolledOver()
{
    if (!_isEditable || _isEditing)
        return;
    const auto data = record(
        { { u"row"_s, _position.row }, { u"column"_s, _position.column }, { u"dataProvider"_s, dataProvider() }, { u"cellInstance"_s, this } });
    dispatch<EditorEvent>(CELL_MOUSE_OVER, data, Bubbles::Yes);
}

// --- Typing

void GridCell::beginTyping(const std::optional<QString>& typed)
{
    const bool hasFormula = !_voCell.formula.isEmpty();
    _isEditing = true;
    // The typed character isn't put in here, as it arrives by itself afterwards. Where it is a
    // "=", the field starts empty, or there would be two.
    _hasGivenEqualsSign = hasFormula && typed && typed != u"=";
    if (!typed)
        showText(hasFormula ? _voCell.formula : _voCell.typedValue);
    else
        showText(_hasGivenEqualsSign ? u"="_s : QString());
    applyTypingLimits();
    _text->setEditable(true);
    setChildrenAcceptPointer(true);
    // Now that _isEditing is set, this gives the field the whole box, and an open calendar its
    // place.
    resize();

    stage()->setFocus(_text);
    _text->select(_text->text().size(), _text->text().size());
    // The listeners come after the text, the focus and the caret are set, so that none of this is
    // taken for typing, which would close the calendar.
    _text->addEventListener(KeyEvent::Down, { this, &GridCell::keyPressed });
    _text->addEventListener(TextInputEvent::Input, { this, &GridCell::textComes });
    _text->addEventListener(Event::Change, { this, &GridCell::textChanged });
    for (const QString& type : { FocusEvent::Out, FocusEvent::KeyChange, FocusEvent::PointerChange })
        _text->addEventListener(type, { this, &GridCell::focusLeaves });
}

void GridCell::textComes()
{
    // Input that replaces the whole text, or goes into an empty field, counts as typing over, also
    // when the edit began with the old text.
    if (_text->selectionBegin() == 0 && _text->selectionEnd() == _text->text().size())
        _typing = Typing::Over;
}

void GridCell::textChanged()
{
    // Typing over, once noted by textComes, is not turned back into an edit within the text.
    if (_typing == Typing::None)
        _typing = Typing::Within;
    closeDateChooser(); // it covers the cells where people go on
}

static bool isHalfFormula(const QString& text) // "=B2-" and "=SUM(B2"
{
    static const QString beforeOperands = u"=+-*/^&<>(,;"_s;
    return isFormulaText(text) && (beforeOperands.contains(text.trimmed().back()) || text.count(u'(') > text.count(u')'));
}

bool GridCell::leadsOn(int arrow)
{
    if (arrow == Qt::Key_Left)
        return false;
    _text->editor().endComposing();
    const QString& text = _text->text();
    // These arrows still have somewhere to go inside the text: Up to a higher line, Right towards
    // the start of a text that runs from right to left.
    const bool goesBack = (arrow == Qt::Key_Up && _text->lineCount() > 1) || (arrow == Qt::Key_Right && text.isRightToLeft());
    // With "12" typed over the old value and the caret behind it, Up, Down and Right lead on.
    // "=B2-" keeps them, since an operand has yet to follow.
    const bool isBehindTyped = (_typing == Typing::Over || text.isEmpty()) && _text->selectionBegin() == text.size() && !isHalfFormula(text);
    const bool isAllSelected = _typing == Typing::None && _text->selectionBegin() == 0 && _text->selectionEnd() == text.size();
    // While the old text is merely selected, Right doesn't lead on, so people can use it to get
    // into the text.
    return !goesBack && (isBehindTyped || (isAllSelected && arrow != Qt::Key_Right));
}

void GridCell::stopTyping()
{
    // A second call finds the flag down and does nothing, so the ways out of an edit may overlap.
    if (!std::exchange(_isEditing, false))
        return;
    // The listeners go before the focus does, or giving it up would come back through focusLeaves.
    _text->removeEventListenersOf(this);
    _text->select(0, 0);
    _text->scrollTo(0, 0);
    if (_text->hasFocus())
        stage()->setFocus(nullptr);
    _text->setEditable(false);
    _text->setSelectable(false);
    setChildrenAcceptPointer(false);
}

void GridCell::applyTypingLimits()
{
    const TypingLimits limits = _table ? limitsOf(*_table.get(), _position.column) : TypingLimits();
    _text->setMaxLength(limits.length);
    _text->setUncountedCharacters(limits.uncounted);
    _text->setAllowedCharacters(limits.characters);
}

void GridCell::keyPressed(KeyEvent& event)
{
    // A caret before the end shows that people went back into what they typed over the cell. From
    // then on the arrows belong to the text, even when the caret returns to the end.
    if (_typing == Typing::Over && _text->selectionBegin() < _text->text().size())
        _typing = Typing::Within;
    const bool isEnter = event.key == Qt::Key_Return || event.key == Qt::Key_Enter;
    if (!isEnter && event.key != Qt::Key_Escape)
        return;
    event.stopImmediatePropagation();
    event.preventDefault();
    // Escape reports the text just as Enter does; it merely doesn't ask for the next cell.
    editComplete(isEnter ? FocusNext::Yes : FocusNext::No);
}

void GridCell::focusLeaves(FocusEvent& event)
{
    const auto* next = as<DisplayObject>(event.relatedObject);
    // A click on the selector or in the calendar is part of the edit: the change of focus is
    // prevented, and the edit goes on.
    const bool belongsToEdit = next && (next->ancestor<GridSelector>() || (_dateChooser && next->isWithin(_dateChooser)));
    event.stopImmediatePropagation();
    if (belongsToEdit || event.type() == FocusEvent::KeyChange)
        event.preventDefault();
    // A change by key ends the edit and is prevented, so the focus doesn't move on by itself. A
    // change by pointer to somewhere else is let through here, and the edit ends with the Out
    // event.
    if (event.type() == FocusEvent::KeyChange || (event.type() == FocusEvent::Out && !belongsToEdit))
        editComplete();
}

// --- The calendar

void GridCell::openDateChooser()
{
    _dateChooser = make<custom::DateChooserWrapper>();
    _dateChooser->setFilters({ ShadowFilter { .distance = 2, .angle = 90, .alpha = 0.4, .blurX = 10, .blurY = 10, .quality = 2 } });
    _dateChooser->setSelectedDate(_voCell.date);
    _dateChooser->addEventListener(custom::DateChooser::DATE_CHANGED, { this, &GridCell::datePicked });
    popups::add(_dateChooser, root());
    stage()->addEventListener(Event::Resize, { this, &GridCell::placeDateChooser }); // a scaled slide moves without a new layout
}

// Below the cell, or above it where the screen ends; within the table's view to the right.
void GridCell::placeDateChooser()
{
    constexpr double screenMargin = 10;
    const auto* grid = ancestor<GridTable>();
    // resize comes here whether a calendar is open or not.
    if (!_dateChooser || !_dateChooser->parent() || !stage() || !grid)
        return;
    const Sprite* layer = _dateChooser->parent();
    const QRectF cell(mapTo(layer, { 0, -double(_border) }), mapTo(layer, { width(), height() + _border }));
    const QPointF limit
        = layer->fromStage({ std::min(grid->rectTableViewBoundsGlobal().right(), stage()->width()), stage()->height() - screenMargin });
    // For a cell from 700 to 800, a calendar 200 wide and a limit of 850, 700 + 200 is too far, so
    // it ends with the cell and starts at 600. In the same way it moves above the cell where it
    // would pass the lower limit.
    const double left = cell.left() + _dateChooser->width() > limit.x() ? cell.right() - _dateChooser->width() : cell.left();
    const double top = cell.bottom() + _dateChooser->height() > limit.y() ? cell.top() - _dateChooser->height() : cell.bottom();
    _dateChooser->move(std::max(toInteger(left), 0), std::max(toInteger(top), 0));
}

void GridCell::datePicked(custom::DateChangedEvent& event)
{
    const Ref<GridCell> alive = this;
    const QString date = DateFormatHelper::typedDate(formatDate(event.date, DEFAULT_DATE_FORMAT), _voCell.dataFormat);
    event.stopImmediatePropagation();
    // editComplete reports what stands in the field, so a picked date takes the same way as a
    // typed one.
    showText(date);
    editComplete();
}

void GridCell::closeDateChooser()
{
    // The member is emptied first, so a call that comes back here while the calendar is being
    // taken down finds nothing to do.
    if (const Ref<custom::DateChooserWrapper> chooser = std::exchange(_dateChooser, {})) {
        // The listener that openDateChooser put on the stage is reached through the calendar, as
        // the cell may have left the stage already. This has to happen before the calendar is
        // removed and loses its stage too.
        if (Stage* screen = chooser->stage())
            screen->removeEventListenersOf(this);
        chooser->removeAllItems();
        popups::remove(chooser);
    }
}

} // namespace rillex::table

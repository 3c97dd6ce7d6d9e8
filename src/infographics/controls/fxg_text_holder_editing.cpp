/*
 * Runs the typing session of a text holder. A pointer or focus event picks a field, and edit()
 * copies the node, makes that one field selectable and focuses it. On leaving, focusOutText()
 * compares the field with the stored text and sends EVENT_TEXT_CHANGE if they differ. _editedIndex
 * names the field (-1 for none), _isTextEdit says that a session is open, and _isArmed that a
 * click may open one. focusOutText() finds its field through _editedIndex, so it has to run before
 * that index changes.
 */
#include "infographics/controls/fxg_text_holder.h"

#include "runtime/display/stage.h"

namespace rillex::infographics {

static QRectF boxOf(const TextField& field)
{
    return { field.x(), field.y(), field.width(), field.height() };
}

QRectF FXGTextHolder::rectBounds() const
{
    const TextField* field = _fields.value(_editedIndex);
    return field ? boxOf(*field) : _rectBounds;
}

// --- Input

void FXGTextHolder::clicked(PointerEvent& event)
{
    const bool isPlainText = _node.attribute(PROP_TYPE) == STR_TEXT;
    const auto* field = event.targetAs<TextField>();
    // Any holder but a plain text acts on this very click, unless it lands in the field already
    // being edited, where it may only move the caret. A plain text acts only if an earlier click
    // armed it.
    if (!isPlainText && (_editedIndex < 0 || (field && field != _fields.value(_editedIndex))))
        _isArmed = true;
    if (std::exchange(_isArmed, false)) {
        focusOutText();
        _editedIndex = -1;
        if (!_fields.isEmpty())
            edit(textAtPoint(event.stagePosition));
    }
    _isArmed = isPlainText && _editedIndex < 0; // its first click is for choosing the control
}

void FXGTextHolder::doubleClicked(PointerEvent& event)
{
    // textAtPoint() skips fields without bounds, so a lone text that has none is chosen directly.
    edit(_fields.size() == 1 && !boundsAt(0) ? 0 : textAtPoint(event.stagePosition));
}

void FXGTextHolder::keyPressed(KeyEvent& event)
{
    const TextField* field = _fields.value(_editedIndex);
    if ((event.key != Qt::Key_Return && event.key != Qt::Key_Enter) || !_isTextEdit || !field || field->isMultiline())
        return;
    event.stopPropagation();
    // A changed text closes the session here, so a focus event caused by takeFocus() finds
    // _isTextEdit false and focusLeft() returns at once.
    focusOutText();
    takeFocus(this);
    dispatch(EVENT_UPDATE_PROPERTIES);
}

void FXGTextHolder::focusLeft(FocusEvent& event)
{
    if (!_isTextEdit || (event.target() != this && event.target() != _fields.value(_editedIndex)))
        return;
    focusOutText();
    if (_isTextEdit && !contains(as<DisplayObject>(event.relatedObject))) // nothing was typed, and nobody will answer
        resetTextEdit();
}

// --- Beginning

// The last one, where they overlap
int FXGTextHolder::textAtPoint(QPointF stagePoint)
{
    // Bounds are in designed units. With a design 100 wide shown at 250, the factor is 2.5 and
    // bounds from 10 to 50 are tested as 25 to 125.
    const QSizeF size = sizeOf(_node) * appScale(), designed = actualSizeOf(_node);
    const QTransform toBox = QTransform::fromScale(ratio(size.width(), designed.width()), ratio(size.height(), designed.height()));
    int found = -1;
    for (int index = 0; index < _fields.size(); ++index) {
        if (const auto bounds = boundsAt(index)) {
            _rectBounds = isNineSlice() ? boxOf(*_fields[index]) : toBox.mapRect(*bounds);
            found = _rectBounds.contains(fromStage(stagePoint)) ? index : found;
        }
    }
    return found;
}

void FXGTextHolder::onTextEditFocus()
{
    if (_fields.isEmpty())
        return;
    _rectBounds = boxOf(*_fields.first());
    edit(0);
}

void FXGTextHolder::edit(int index)
{
    // An index without a field, such as -1, is allowed: no field stays selectable or bordered, the
    // session closes and the holder itself takes the focus.
    const bool showsBorder = _node.attribute(PROP_TYPE) == STR_TEXTHOLDER;
    for (int other = 0; other < _fields.size(); ++other) {
        _fields[other]->setSelectable(other == index);
        _fields[other]->setBorder(other == index && showsBorder ? std::optional<quint32>(0x000000) : std::nullopt);
    }
    TextField* field = _fields.value(index);
    // Copied only as a session opens. Moving on to another field keeps the first copy, which
    // revertFitting() and largestBox() read as the state before typing.
    if (!_isTextEdit) {
        _nodeBeforeTyping = _node.copy();
        if (field && field->text().isEmpty()) // it may not be laid out yet
            field->setText(inCaseOf(index, formatAt(index).text()));
    }
    _editedIndex = index;
    _isTextEdit = field != nullptr;
    setChildrenAcceptPointer(_isTextEdit);
    takeFocus(field ? static_cast<InteractiveObject*>(field) : this);
    if (field)
        field->select(0, field->text().size());
    dispatch(EVENT_UPDATE_PROPERTIES);
}

void FXGTextHolder::takeFocus(InteractiveObject* object)
{
    if (stage())
        stage()->setFocus(object);
}

// --- Ending

void FXGTextHolder::focusOutText()
{
    const TextField* field = _fields.value(_editedIndex);
    // Compared in the case that is shown, or a text displayed in capitals would count as changed.
    // An unchanged text leaves the session open, which focusLeft() checks for.
    if (field && field->text() != inCaseOf(_editedIndex, formatAt(_editedIndex).text()))
        updateTextOnFocusOut();
}

void FXGTextHolder::updateTextOnFocusOut()
{
    // Listeners of the event may release this holder or replace its fields, and both are used
    // after the dispatch.
    const Ref<FXGTextHolder> alive = this;
    const Ref<TextField> field = _fields.value(_editedIndex);
    if (!field)
        return;
    const QString stored = formatAt(_editedIndex).text();
    const QString text = stored.toUpper() == field->text() ? stored : field->text(); // capitals are only how it is shown
    dispatch<UIEvent>(EVENT_TEXT_CHANGE, record({ { u"index"_s, _editedIndex }, { u"text"_s, text } }));
    cutToBox();
    field->select(0, 1);
    onFocusOutTextEdit();
}

void FXGTextHolder::revertFitting()
{
    if (!_isTextEdit)
        return;
    // Takes back the size of the box and the shown font sizes, but not the words. The texts of the
    // copy are matched to the present ones by position.
    for (const QString& side : { PROP_W, PROP_H })
        _node.setAttribute(side, _nodeBeforeTyping.attribute(side));
    const XmlList texts = _nodeBeforeTyping.elements(u"text"_s);
    for (int index = 0; index < texts.size(); ++index)
        formatAt(index).setAttribute(PROP_TEXT_SHOWN_SIZE, formatOf(texts[index]).attribute(PROP_TEXT_SHOWN_SIZE));
    setBox(sizeOf(_node) * appScale());
    noteSize();
}

void FXGTextHolder::onFocusOutTextEdit()
{
    _isTextEdit = _isArmed = false;
    setChildrenAcceptPointer(false);
    for (const Ref<TextField>& field : std::as_const(_fields))
        field->scrollTo(0, 0); // typing had followed the caret
}

void FXGTextHolder::resetTextEdit()
{
    // onFocusOutTextEdit() alone keeps _editedIndex; here the field is forgotten too.
    if (TextField* field = _fields.value(std::exchange(_editedIndex, -1)))
        field->setBorder(std::nullopt);
    onFocusOutTextEdit();
}

} // namespace rillex::infographics

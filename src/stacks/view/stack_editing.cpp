// How a stack jumps to a position, and what can be selected there.
#include "stacks/view/stack.h"

#include "presentation/model/jq_model.h"
#include "runtime/event/data_event.h"
#include "stacks/view/stack_selector.h"

namespace rillex::stacks {

using namespace StackEventConstant;

void Stack::goToSequence(int position, Selection selection)
{
    if (!_isReady || !_loader || position == _sequenceValue)
        return;
    _sequenceValue = position;
    _isGoToSequence = true;
    if (!_loader->mcObject()) // a playback has only just begun
        return drawStackToSequence(position);

    jumps();
    // The position counts items while the index starts at 0: with 5 items, position 9 shows 5 and
    // gives index 4, though _sequenceValue stays 9. Position 0 jumps to no item.
    if (const int shown = std::min(position, _loader->itemCount()); shown > 0) {
        _index = shown - 1;
        _loader->jumpTo(_index);
    }
    if (selection == Selection::Drop)
        clearSelection();
    dispatch(EVENT_UPDATE);
}

void Stack::jumpAgain()
{
    // With the stored position set to 0 first, goToSequence() sees a change and jumps to the same
    // place again; a stack at 0 stays as it is.
    goToSequence(std::exchange(_sequenceValue, 0), Selection::Keep);
}

void Stack::drawStackToSequence(int position)
{
    const DisplayObject* selected = holdsSelector() ? selector().seletedItem() : nullptr;
    // addStack() drops the loader with its items, so the name is kept and filledForJump() looks it
    // up in the new one.
    _selectedBefore = selected ? selected->name() : QString();
    _sequenceValue = position;
    _isGoToSequence = true;
    _isAnimationPlaying = _playsWhenReady = false;
    addStack();
}

void Stack::filledForJump()
{
    // Kept to find out whether a listener has replaced the loader meanwhile; the name is then not
    // looked up.
    const Ref<StackLoader> loader = _loader;
    _isReady = true;
    jumpAgain();
    dispatch(Event::Complete);
    const QString name = std::exchange(_selectedBefore, {});
    if (DisplayObject* item = name.isEmpty() || loader != _loader ? nullptr : loader->mcObject()->descendantNamed(name))
        setSelectedItem(*item);
    if (_playsWhenReady)
        startPlayback();
}

// --- Selection

void Stack::setEditable(bool editable)
{
    _editable = editable;
    setAcceptsPointer(editable);
    setChildrenAcceptPointer(editable);
    if (!editable)
        clearSelection();
}

bool Stack::holdsSelector() const
{
    return selector().parent() == this;
}

void Stack::clearSelection()
{
    // The family's selector may sit in another stack, whose selection is left alone.
    if (!holdsSelector())
        return;
    selector().clear();
    dispatch<DataEvent>(EVENT_SELECTOR, Value(), Bubbles::No, Cancelable::Yes);
}

void Stack::setSelectedItem(DisplayObject& item)
{
    const presentation::HostEditor* editor = presentation::JQModel::instance().main().editorInstance();
    const DisplayObject* slideElement = parent() ? parent()->parent() : nullptr;
    // The scales multiply: a stack at 0.5 in an element at 1 under a navigator at 2 has zoom 0.5 *
    // 1 * 2 = 1.
    QSizeF zoom(scaleX(), scaleY());
    for (const DisplayObject* outer : { slideElement, static_cast<const DisplayObject*>(editor ? editor->slideNavigator() : nullptr) }) {
        if (outer)
            zoom = { zoom.width() * outer->scaleX(), zoom.height() * outer->scaleY() };
    }
    // select() maps the item into the selector's parent, so the selector has to be added first.
    addChild(&selector())->select(item, zoom);
}

void Stack::pressed(Event& event)
{
    if (!_editable)
        return;
    auto* item = event.targetAs<DisplayObject>();
    // Holders are named by prefix and slot: at position 3, if slotOf(2) answers 2, "text2" can be
    // selected and a press elsewhere clears the selection. Outside a jump the slot is 0.
    const QString slot = QString::number(_isGoToSequence && _loader ? _loader->slotOf(_sequenceValue - 1) : 0);
    const QStringList holders = selectableHolders();
    if (!item || std::none_of(holders.cbegin(), holders.cend(), [&](const QString& holder) { return item->name() == holder + slot; }))
        return clearSelection();
    if (holdsSelector() && selector().seletedItem() == item)
        return;
    setSelectedItem(*item);
    dispatch<DataEvent>(EVENT_SELECTOR, record({ { u"data"_s, item }, { u"index"_s, _sequenceValue - 1 } }), Bubbles::No, Cancelable::Yes);
}

} // namespace rillex::stacks

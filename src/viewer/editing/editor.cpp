/*
 * Turns what people do on the shown slide into undoable steps on the document's XML, and keeps
 * typing, focus and selection in order around them. editElement() copies a node before and after a
 * change, has the slide show it, and gives addStep() the two ways to go back and forth. Beside
 * this, textChanged() notes in _begun how a text stood before the first key; the step takes that
 * note with it, and takeSteps() uses it to put people back into the text. Undo, redo and save
 * first end the input, so that half-typed text is in the document before they act.
 */
#include "viewer/editing/editor.h"

#include "charts/view/controls/text_field_sprite.h"
#include "charts/view/core/tavro_chart.h"
#include "charts/view/editing/chart_selector.h"
#include "custom/model/guid.h"
#include "custom/model/vo/vo_copy_clipboard.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "diagrams/component/diagram.h"
#include "diagrams/elements/text_holder.h"
#include "diagrams/host/chart_sprite.h"
#include "diagrams/selection/selectors.h"
#include "infographics/controls/fxg_text_holder.h"
#include "infographics/view/zavadov_sprite.h"
#include "presentation/elements/pictures/slide_image.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/model/document_constants.h"
#include "presentation/slide/slide_utils.h"
#include "runtime/display/clipboard.h"
#include "runtime/display/pointer_input.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_editor.h"
#include "runtime/display/text_field.h"
#include "runtime/paint/picture_fit.h"
#include "stacks/view/stack.h"
#include "stacks/view/stack_selector.h"
#include "table/cell/grid_cell.h"
#include "table/editor/base_table_view.h"
#include "table/view/grid_table.h"

namespace rillex::viewer {

using namespace presentation;
using namespace presentation::Constants;

namespace {

// The node stays the same one, since its host and its view hold it.
void assign(Xml node, const Xml& model)
{
    // Working from a copy keeps model and node apart: a step assigns its stored state again at
    // each undo or redo, so later edits of the node must not reach it.
    const Xml source = model.copy();
    // The loop walks through a list of its own, because it removes from the attributes it reads.
    for (const XmlAttribute& attribute : QList(node.attributes()))
        node.removeAttribute(attribute.name);
    for (const XmlAttribute& attribute : source.attributes())
        node.setAttribute(attribute.name, attribute.value);
    node.removeChildren();
    for (const Xml& child : source.children())
        node.append(child);
}

// Null where the slide has no such element or the element shows no page, so callers test the
// result.
infographics::Page* pageOf(const Slide& slide)
{
    const SlideElement* host = slide.getSlideElement(STR_NODE_ZAVADOV);
    const auto* view = host ? host->elementAs<infographics::ZavadovSprite>() : nullptr;
    return view ? view->uiCurrentPage() : nullptr;
}

// Takes a null slide too, so callers can hand over _show.slide() as it is.
table::BaseTableView* tableOn(const Slide* slide)
{
    return slide ? as<table::BaseTableView>(SlideUtils::getTableElement(*slide)) : nullptr;
}

} // namespace

Editor::Editor(SlideShow& show) : _show(show)
{
    show.document().setEditor(this);
    show.addEventListener(SlideShow::Arrival, { this, &Editor::slideArrived });
    show.addEventListener(SlideShow::Departure, { this, &Editor::endInput });
    // A new focus starts a new round of typing: the note about the former text goes, and the next
    // change takes its own.
    show.addEventListener(FocusEvent::In, { this, [this](Event&) { _begun.reset(); } }, Capture::Yes);
    show.addEventListener(Event::Change, { this, &Editor::textChanged }, Capture::Yes); // before its element rewrites it
}

// The selector's outline sits inside the graphic it marks, so its ancestor of the given type tells
// which graphic has the selection. Without such an ancestor there is nothing to clear.
template <typename Graphic> static void endSelection(DisplayObject& outline, const DisplayObject* pressed = nullptr)
{
    const Ref<Graphic> graphic = outline.ancestor<Graphic>();
    if (graphic && !graphic->contains(pressed))
        graphic->clearSelection();
}

// A press in the text that is being typed goes on with it, and so does one on what the text keeps the focus for, such as a handle.
static bool endsTyping(const Stage& stage, InteractiveObject* pressed)
{
    // The event is sent only for a press outside the text. Whoever listens there can prevent its
    // default, and the typing goes on.
    const Ref<TextField> typed = as<TextField>(stage.focus());
    return typed && !pressed->isWithin(typed) && !typed->dispatch<FocusEvent>(FocusEvent::PointerChange, pressed, Cancelable::Yes).defaultPrevented;
}

bool Editor::hasInput() const
{
    // A text that merely has the focus is no input yet: either a change has been noted in _begun,
    // or an input method is still composing. A held button counts in any case, since a drag may be
    // under way.
    Stage* stage = _show.stage();
    const Ref<TextField> typed = stage ? as<TextField>(stage->focus()) : nullptr;
    return (typed && (_begun || typed->editor().isComposing())) || (stage && stage->pointer().isButtonDown());
}

void Editor::pressBegins()
{
    Stage* stage = _show.stage();
    if (!stage)
        return;
    // finishInput() may build elements anew, so the object under the pointer can be another one
    // afterwards. This is why reached() is asked again below and not kept from here.
    if (endsTyping(*stage, stage->pointer().reached()))
        finishInput();
    if (!as<TextField>(stage->focus()))
        _begun.reset(); // what has made no step by now is none
    if (const DisplayObject* pressed = stage->pointer().reached(); _show.contains(pressed)) // else it may be a cell's calendar
        endSelections(pressed);
    // Comes after the selections have ended, as a diagram with a selected element would refuse
    // another layout.
    arrangeDiagramLater(_show.slide());
}

void Editor::endInput()
{
    // What is typed or dragged becomes a step before the selections go. The focus is taken away
    // once more at the end because finishInput() takes it only from a text field, and here nothing
    // may keep it.
    finishInput();
    endSelections(nullptr);
    if (Stage* stage = _show.stage())
        stage->setFocus(nullptr);
}

// All but the one in the graphic that was pressed. A table itself is pressed only beside its cells, strips and handles: that ends its own.
void Editor::endSelections(const DisplayObject* pressed)
{
    endSelection<charts::BaseChartContainer>(charts::ChartSelector::instance(), pressed);
    endSelection<diagrams::Diagram>(diagrams::Selector::instance(), pressed);
    endSelection<stacks::Stack>(stacks::ImageStackSelector::instance(), pressed);
    endSelection<stacks::Stack>(stacks::TextStackSelector::instance(), pressed);
    auto* table = _show.hasArrived() ? tableOn(_show.slide()) : nullptr;
    if (table && (pressed == table || !table->contains(pressed)))
        table->focusOut();
}

void Editor::slideArrived()
{
    _show.slide()->activate();
    _show.slide()->makeSlideTextFieldsEditable(true);
}

Slide* Editor::slideWith(const QString& id) const
{
    Slide* shown = _show.slide(); // it may have no id, or share it
    // The shown slide wins over the lookup. If both ids are empty they are equal, and if two
    // slides share an id, the one in sight is meant.
    return shown && shown->id() == id ? shown : _show.document().appController()->getSlideVOById(id);
}

void Editor::ensureSlideVisibleAtIndex(int index)
{
    if (index != _show.position())
        _show.show(index, SlideShow::Entry::Still);
}

void Editor::ensureVisible(const Slide& slide)
{
    // A slide with a mode is not gone to; the step still changes its node.
    if (slide.mode().isEmpty())
        ensureSlideVisibleAtIndex(slide.index());
}

// --- Steps

void Editor::finishDrag()
{
    Stage* stage = _show.stage();
    // Without a held button this does nothing, so it can be called before anything that might
    // disturb a drag.
    if (!stage || !stage->pointer().isButtonDown())
        return;
    stage->pointer().endPress();
    stage->pointerLeave();
}

// A chart takes what was typed when its selection ends, not when the focus leaves.
void Editor::finishInput()
{
    // The order counts: the drag, the end of the chart's selection and the loss of focus can each
    // make a step, and each step can queue elements to build. Building therefore comes last.
    finishDrag();
    endSelection<charts::BaseChartContainer>(charts::ChartSelector::instance());
    if (Stage* stage = _show.stage(); stage && as<TextField>(stage->focus()))
        stage->setFocus(nullptr);
    buildDueElements();
}

charts::TextFieldSprite* Editor::typedChartText() const
{
    // A selected chart text is not enough, since it may be selected without being typed in; the
    // focus decides.
    const Ref<charts::TextFieldSprite> text = as<charts::TextFieldSprite>(charts::ChartSelector::instance().selectedItem());
    return text && text->textField()->hasFocus() ? text.get() : nullptr;
}

// The chart was built anew with the last edit.
void Editor::typeInChart(const charts::TextMetadata& text, int step)
{
    auto* chart = _show.slide() ? as<diagrams::ChartSprite>(SlideUtils::getChartElement(*_show.slide())) : nullptr;
    if (!chart || !chart->chart())
        return;
    chart->setEditable(true);
    // With step 0 the same text opens again, as beginningOf() needs it; 1 and -1 open the next and
    // the previous one for Tab and Shift+Tab.
    chart->chart()->chartContainer()->editTextBeside(text, step);
}

// The stage can't walk through a chart's texts.
bool Editor::takeKeyOfChartText(const KeyEvent& event)
{
    const bool isTab = event.key == Qt::Key_Tab || event.key == Qt::Key_Backtab;
    // Return with Shift is not taken, so it stays with the text.
    const bool isReturn = (event.key == Qt::Key_Return || event.key == Qt::Key_Enter) && !event.modifiers.testFlag(Qt::ShiftModifier);
    const charts::TextFieldSprite* text = isTab || isReturn ? typedChartText() : nullptr;
    if (!text)
        return false;
    // Held by a Ref of its own, because finishInput() ends the selection and may have the chart
    // built anew, after which the text sprite can't be asked any more.
    const Ref<charts::TextMetadata> typed = text->getMetadata();
    finishInput();
    // Return only ends the typing. Shift+Tab may come as Backtab or as Tab with the modifier, so
    // both give -1.
    if (isTab)
        typeInChart(*typed, event.key == Qt::Key_Backtab || event.modifiers.testFlag(Qt::ShiftModifier) ? -1 : 1);
    return true;
}

// The stage would come round to the first one, and what is typed next replace it.
bool Editor::takeTabOfSlideText(const KeyEvent& event)
{
    const auto* focus = _show.stage() ? as<TextField>(_show.stage()->focus()) : nullptr;
    const auto* typed = focus ? focus->ancestor<SpriteTextField>() : nullptr;
    if (!typed || !_show.slide() || (event.key != Qt::Key_Tab && event.key != Qt::Key_Backtab))
        return false;
    const bool isBackwards = event.key == Qt::Key_Backtab || event.modifiers.testFlag(Qt::ShiftModifier);
    // The title comes first and the subtitle last. Tab in the title finds a visible subtitle, so
    // false leaves the move to the stage. Tab in the subtitle finds the very text that is being
    // typed, so the typing ends here. The same happens in the title when the subtitle is missing
    // or hidden.
    const auto* next = SlideUtils::getTextBox(*_show.slide(), isBackwards ? STR_NODE_TITLE_TEXT : STR_NODE_SUB_TITLE_TEXT);
    if (next && next != typed && next->parent()->isVisible())
        return false;
    endInput();
    return true;
}

// Each kind of element opens its texts in its own way.
Callback<> Editor::beginningOf(TextField& typed)
{
    // Except for the last case, the callbacks keep what finds the text again and not the text
    // itself: a chart text's metadata, a cell's position, an id or a place among children. By the
    // time they run, the element may have been built anew.
    if (const charts::TextFieldSprite* text = typedChartText())
        return { this, [this, metadata = Ref(text->getMetadata())] { typeInChart(*metadata, 0); } };
    if (const auto* cell = typed.ancestor<table::GridCell>()) { // an undo may make them anew
        return { this, [this, position = cell->position(), hasGivenEqualsSign = cell->hasGivenEqualsSign()] {
                    auto* table = tableOn(_show.slide());
                    // The position is looked up in the table as it is then. If there is no cell
                    // any more, nothing opens.
                    const Ref<table::GridCell> shown = table ? table->grid().getCellInstance(position.row, position.column) : nullptr;
                    if (!shown)
                        return;
                    table->grid().setSelectorIndex(position.row, position.column);
                    shown->edit();
                    if (hasGivenEqualsSign)
                        shown->expectGivenEqualsSign();
                } };
    }
    if (const auto* holder = typed.ancestor<diagrams::TextHolder>()) { // the diagram may have been drawn anew, or another text be selected
        return { this, [this, id = holder->data().attribute(diagrams::PROP_ANIMATE_ID)] {
                    const auto* sprite = _show.slide() ? as<diagrams::ChartSprite>(SlideUtils::getDiagramElement(*_show.slide())) : nullptr;
                    const Ref<diagrams::Diagram> diagram = sprite ? sprite->diagram() : nullptr;
                    // The way goes from the id to the item in the diagram's present metadata, and
                    // from there to the element drawn for it. Where a link is missing, nothing
                    // opens.
                    const Xml item = diagram ? diagram->xmlMetadata().descendantWith(diagrams::PROP_ANIMATE_ID, id) : Xml();
                    const Ref<diagrams::TextHolder> shown = item ? as<diagrams::TextHolder>(diagram->elementOf(item)) : nullptr;
                    if (!shown)
                        return;
                    diagram->showSelection(*shown);
                    shown->setFocus();
                } };
    }
    if (auto* holder = typed.ancestor<infographics::FXGTextHolder>()) { // undo and redo make the page's controls anew
        // The place among the page's children is read now, while this holder is still one of them;
        // later it leads to the control that has taken its place.
        const auto position = _show.slide() && pageOf(*_show.slide()) ? pageOf(*_show.slide())->childIndex(holder) : -1;
        return { this, [this, position, index = holder->intEditText()] {
                    infographics::Page* page = _show.slide() ? pageOf(*_show.slide()) : nullptr;
                    if (auto* shown = page ? as<infographics::FXGTextHolder>(page->getChildrenByIndex(position)) : nullptr)
                        shown->edit(index);
                } };
    }
    // Other texts are remembered by their field, which gets the focus only if it is on a stage by
    // then.
    return { &typed, [field = &typed] {
                if (field->stage())
                    field->stage()->setFocus(field);
            } };
}

// Who types over a cell has not opened its text, so undo doesn't open it either.
void Editor::textChanged(Event& event)
{
    auto* field = event.targetAs<TextField>();
    if (!field)
        return;
    const auto& [text, anchor, caret] = field->editor().beforeEdit();
    // Once the whole text is selected and typed over, undo should bring the old text back wholly
    // selected. Say "Sales" was noted with the caret at 2, and later "Sales!" is replaced with
    // anchor 0 and caret 6: 6 equals its length, so the noted selection grows from 2..2 to 0..5.
    // An emptied text fits too, with 0 equal to 0.
    if (_begun && std::abs(anchor - caret) == text.size()) { // also what was emptied before
        _begun->selectionBegin = 0;
        _begun->selectionEnd = _begun->text.size();
    }
    if (_begun)
        return;
    // A cell that was empty or held just "=" before this edit counts as typed over, and gets a
    // callback that opens nothing.
    const bool isCellReplaced = field->ancestor<table::GridCell>() && (text.isEmpty() || text == u"=");
    _begun = { isCellReplaced ? Callback<>([] {}) : beginningOf(*field), text, anchor, caret };
}

void Editor::interruptInput()
{
    const Ref<TextField> typed = _show.stage() ? as<TextField>(_show.stage()->focus()) : nullptr;
    if (typed && typed->isEditable()) {
        // Ending the composing may change the text and the caret, so it comes before both are
        // noted. The note in turn has to be made before finishInput() takes the focus away.
        typed->editor().endComposing();
        _interrupted = { beginningOf(*typed), typed->text(), typed->selectionBegin(), typed->selectionEnd() };
    }
    finishInput();
}

void Editor::resumeInput()
{
    // Taken out at once, so one interruption is resumed at most once, even if the conditions below
    // turn it down. A text that has the focus by now is left alone.
    const auto typing = std::exchange(_interrupted, {});
    const Stage* stage = _show.stage(); // none where the document has been closed
    if (!typing || !stage || !_show.hasArrived() || as<TextField>(stage->focus()))
        return;
    typing->resume();
    const Ref<TextField> field = as<TextField>(stage->focus());
    if (!field)
        return;
    // The element may have stored a half-typed text and now show its own reading of it. What
    // people really typed is put back, and the selection set after that, since its positions
    // belong to that text.
    const bool isRewritten = field->text() != typing->text;
    if (isRewritten)
        field->replaceText(0, field->text().size(), typing->text);
    field->select(typing->selectionBegin, typing->selectionEnd);
    if (isRewritten)
        field->dispatch(Event::Change, Bubbles::Yes); // its element fits it as if it had been typed
    // The Change sent above may have made textChanged() note a beginning, though nobody has typed
    // anything since.
    _begun.reset();
}

void Editor::addStep(const Slide& slide, const QString& kind, const UndoStack::Step& step)
{
    _show.document().elementEdited(slide, kind);
    const auto* table = kind == STR_NODE_TABLE ? tableOn(&slide) : nullptr;
    const QString cells = table ? table->grid().selector().cellRange() : QString();
    // The note moves into the step and leaves _begun empty, so the next key starts another one. A
    // step that didn't come from typing carries no note.
    const Place place { std::exchange(_begun, {}), cells };
    const auto undo = [this, undo = step.undo, place] {
        undo();
        // Left for takeSteps(), which picks it up once the step is through.
        _changed = place;
    };
    const auto redo = [this, redo = step.redo, place] {
        redo();
        _changed = place;
    };
    _steps.add({ undo, redo });
    dispatch(Event::Change);
}

void Editor::undo()
{
    takeSteps(&UndoStack::undo);
}

void Editor::redo()
{
    takeSteps(&UndoStack::redo);
}

// Where the slide stays, the changed cells are selected, and what has been typed over is again, so that typing replaces it. After a redo
// people type on behind what it brings back, else in the same text.
void Editor::takeSteps(bool (UndoStack::*step)())
{
    const Ref<Slide> slide = _show.slide();
    // What is being typed becomes a step of its own first, so an undo in the middle of typing
    // takes back that typing. The note is then taken out of _interrupted, as it is used here and
    // not by resumeInput().
    interruptInput();
    const auto typing = std::exchange(_interrupted, {});
    const auto* selected = tableOn(slide);
    // Read before the step, which may have the table built anew without a selection.
    const QString cells = selected ? selected->grid().selector().cellRange() : QString();
    if ((_steps.*step)())
        dispatch(Event::Change);
    // Elements the step has queued must stand before the focus and the selection can return to
    // them.
    buildDueElements();
    const Place changed = std::exchange(_changed, {});
    const bool hasKeyboard = typing || !cells.isEmpty();
    // The step may have gone to another slide, where the former text and cells mean nothing. And
    // who had neither a text nor cells in use gets no focus.
    if (slide != _show.slide() || !_show.hasArrived() || !hasKeyboard)
        return;
    const bool isTyped = changed.typing && changed.typing->resume;
    const bool isUndone = isTyped && step == &UndoStack::undo;
    // The step's own cells come first; a step without them brings back those that were selected
    // until now.
    if (auto* table = isTyped || !cells.isEmpty() ? tableOn(slide) : nullptr)
        table->grid().setSelectionBasedOnRange(changed.cells.isEmpty() ? cells : changed.cells);
    if (!typing)
        return;
    // The step's own text is preferred, else people return to the one they were in.
    const Typing& next = isTyped ? *changed.typing : *typing;
    next.resume();
    const Ref<TextField> field = as<TextField>(_show.stage()->focus());
    if (!field)
        return;
    auto* cell = field->ancestor<table::GridCell>();
    if (cell && isUndone && next.selectionBegin != next.selectionEnd)
        cell->beginEdit({}); // its text is as if nobody had typed over it
    if (isUndone || field->text() == next.text)
        return field->select(next.selectionBegin, next.selectionEnd);
    const qsizetype behind = next.text.size() - next.selectionEnd; // what was typed stood before it
    // After a redo the caret goes behind what was typed. If "Sales 2020" had its caret at 5 and "
    // up" was typed, 10 - 5 = 5 letters stood behind it; the text now has 13, and 13 - 5 = 8 lies
    // right behind "Sales up". The lower bound of 0 is for a text that is now shorter than that
    // rest.
    const qsizetype caret = std::max<qsizetype>(0, field->text().size() - behind);
    field->select(caret, caret);
}

void Editor::save()
{
    interruptInput();
    // Asked after interruptInput(), which may have added a step. With nothing to write, a save
    // only sends on what still waits.
    if (DocumentStore& store = _show.document().store(); !hasChanges() && store.isSaved())
        store.deliver();
    else
        _show.document().save();
    // An Error from the save above skips this, so the changes still count as unsaved, and the
    // interrupted typing stays noted for resumeInput().
    _steps.markSaved();
    dispatch(Event::Change);
    resumeInput();
}

void Editor::storeOperation(const Ref<Object>& operation)
{
    // Anything but a table's step is ignored, as is one that comes while no slide is shown.
    const Ref<table::UndoableStep> edit = as<table::UndoableStep>(operation);
    const Ref<Slide> slide = _show.slide(); // the step knows it only by its id
    if (!edit || !slide)
        return;
    // Nothing is carried out now; undo and redo share this way and differ only in the method they
    // pass. The slide is shown first, so the step meets its table there.
    const auto goTo = [=, this](void (table::UndoableStep::*state)()) {
        ensureVisible(*slide);
        (edit.get()->*state)();
    };
    addStep(*slide, edit->elementKind(), { [=] { goTo(&table::UndoableStep::undo); }, [=] { goTo(&table::UndoableStep::redo); } });
}

void Editor::editElement(const QString& slideId, const QString& kind, const std::function<void(Xml node)>& change, const Refresh& refresh)
{
    const Ref<Slide> slide = slideWith(slideId);
    // A copy, because the change below works on the live node. A missing slide or node gives an
    // empty one, and no step.
    const Xml before = slide ? slide->getSlideElementXML(kind).copy() : Xml();
    if (!before)
        return;
    change(slide->getSlideElementXML(kind));
    // A change that leaves the node reading the same makes no step and builds nothing.
    if (slide->getSlideElementXML(kind).toString() == before.toString())
        return;

    const auto showNode = [this, slide, kind, refresh] { refresh ? refresh(*slide) : rebuild(*slide, kind); };
    const auto goTo = [=, this](const Xml& state) {
        ensureVisible(*slide);
        // The node is looked up anew each time, while the slide itself is held by the step.
        assign(slide->getSlideElementXML(kind), state);
        showNode();
    };
    showNode();
    // The state for redo is copied only here, after showNode(), so it includes what a refresh
    // writes into the node at once.
    addStep(*slide, kind, { [=] { goTo(before); }, [=, after = slide->getSlideElementXML(kind).copy()] { goTo(after); } });
}

void Editor::rebuild(Slide& slide, const QString& kind)
{
    if (kind == STR_NODE_TITLE_TEXT || kind == STR_NODE_SUB_TITLE_TEXT) { // a text box reads its node again, and may keep the focus
        if (SlideElement* host = slide.getSlideElement(kind))
            host->update();
        slide.validateDisplayList();
        return slide.makeSlideTextFieldsEditable(true);
    }
    _dueElements.append({ &slide, kind }); // not at once: the element that tells of a change goes on with its own affairs afterwards
    callLater(0, { this, &Editor::buildDueElements });
}

void Editor::buildDueElements()
{
    // The list is swapped for an empty one first, so elements queued while building don't change
    // it under the loop. It also lets finishInput() build early: the call that was put off then
    // finds nothing left to do.
    for (const auto& [slide, kind] : std::exchange(_dueElements, {})) {
        slide->addSlideElement(kind);
        slide->validateDisplayList();
        slide->activate();
    }
}

// The changed node is the element's own, or one of its children.
void Editor::replaceElement(const QString& slideId, const QString& kind, const Xml& changed)
{
    // A root named like the kind replaces the element's whole node; any other goes into the child
    // of its name.
    editElement(slideId, kind, [&](Xml node) { assign(changed.localName() == kind ? node : node.ensureChild(changed.name()), changed); });
}

// --- What elements hand over

void Editor::changeCurrentSlideText(const QString& text, const QString& nodeName, const QString& slideId)
{
    editElement(slideId, nodeName, [&text](Xml node) { node.setText(text); });
}

// The holder may grow with its text, which belongs to the step. Undo and redo replace the nodes that the controls hold.
void Editor::changeCurrentSlideTextForZavadov(const QStringList& controlNames, const QString& text, int fieldIndex)
{
    const Ref<infographics::Page> page = _show.slide() ? pageOf(*_show.slide()) : nullptr;
    if (!page)
        return;
    QList<infographics::FXGTextHolder*> holders;
    for (infographics::Control* control : page->getAllChildren()) {
        auto* holder = as<infographics::FXGTextHolder>(control);
        if (holder && holder->intEditText() == fieldIndex && controlNames.contains(holder->name())) { // ids may be missing, or alike
            // Done before editElement() takes its copy, so what the fitting had changed is not
            // part of the state that undo returns to.
            holder->revertFitting();
            holders.append(holder);
        }
    }
    // Ignores the node it is given, since each holder writes into its own part of it. Capturing by
    // reference is enough, as editElement() runs this before it returns.
    const auto store = [&](Xml) {
        for (infographics::FXGTextHolder* holder : std::as_const(holders)) {
            infographics::formatOf(holder->xmlData().elements(u"text"_s).value(fieldIndex)).setText(text);
            holder->updateText(text, fieldIndex);
            holder->resetTextEdit();
        }
    };
    editElement(_show.slide()->id(), STR_NODE_ZAVADOV, store, [](Slide& slide) {
        infographics::Page* shown = pageOf(slide);
        const infographics::Control* first = shown ? shown->getChildrenByIndex(0) : nullptr;
        // After the edit itself the controls still hold live nodes, and nothing is rebuilt. Undo
        // and redo go through assign(), which replaces all children at once, so the first control
        // is enough to tell that the page needs its data again.
        if (first && first->xmlData().parent() != shown->dataProvider())
            shown->setDataProvider(shown->dataProvider());
    });
}

void Editor::updateAnnotationOperation(const Xml& annotation, const QString& slideId)
{
    const QString id = annotation.attribute(STR_ATTRIBUTE_ID);
    editElement(
        slideId, STR_NODE_ANNOTATIONS, [&](Xml all) { assign(all.childWith(STR_ATTRIBUTE_ID, id), annotation); },
        [id](Slide& slide) {
            // Only this annotation is shown anew, found by its id, and the others needn't be built
            // again.
            slide.addSlideAnnotation(id);
            slide.activateAnnotations();
        });
}

void Editor::chartInsideUpdateHandler(const Xml& chartData, const QString& slideId)
{
    replaceElement(slideId, STR_NODE_CHART, chartData);
}

void Editor::changeEditOperation(const QString& slideId, const QString& nodeName, const Xml& changed, Edit edit)
{
    // A whole diagram node is replaced and built anew. Any other root is taken for the diagram's
    // metadata, which it can take in while it stays.
    if (nodeName == STR_NODE_DIAGRAM && changed.localName() != nodeName)
        changeDiagramTexts(slideId, changed, edit);
    else
        replaceElement(slideId, nodeName, changed);
}

// The diagram stays, and with it the selection. It knows where its texts go: under a mood not only into the slide's node.
void Editor::changeDiagramTexts(const QString& slideId, const Xml& metadata, Edit edit)
{
    const Ref<Slide> slide = slideWith(slideId);
    // Looked up at each call, since the sprite may have been replaced between the edit and a later
    // undo or redo.
    const auto spriteOf = [slide] { return slide ? as<diagrams::ChartSprite>(SlideUtils::getDiagramElement(*slide)) : nullptr; };
    const Ref<diagrams::Diagram> diagram = spriteOf() ? spriteOf()->diagram() : nullptr;
    const Xml before = diagram ? diagram->xmlMetadata().copy() : Xml();
    if (!before || before.toString() == metadata.toString())
        return;
    spriteOf()->updateText(metadata, edit == Edit::Text);
    arrangeDiagramLater(slide);

    const auto goTo = [=, this](const Xml& state) {
        ensureVisible(*slide);
        // The sprite gets a copy, so the stored state stays as it was for the next time.
        if (diagrams::ChartSprite* sprite = spriteOf())
            sprite->updateText(state.copy());
        arrangeDiagramLater(slide);
    };
    // What redo brings back is read from the diagram after it has taken the texts, not from the
    // metadata that was handed in.
    addStep(*slide, STR_NODE_DIAGRAM, { [=] { goTo(before); }, [=, after = diagram->xmlMetadata().copy()] { goTo(after); } });
}

// Long words may need another arrangement, which is drawn anew. That waits until nobody has anything selected there.
void Editor::arrangeDiagramLater(const Weak<Slide>& slide)
{
    // The slide is held weakly, so a waiting call doesn't keep it. Selection and layout are
    // checked when the call runs, as both may have changed by then.
    callLater(0, { this, [slide] {
                      auto* sprite = slide ? as<diagrams::ChartSprite>(SlideUtils::getDiagramElement(*slide.get())) : nullptr;
                      const diagrams::Diagram* diagram = sprite ? sprite->diagram() : nullptr;
                      if (diagram && !diagram->selectedElement() && diagram->wantsOtherLayout())
                          sprite->layoutChange();
                  } });
}

void Editor::insertChart(const Xml& element, const QString& slideId)
{
    // The element's own name serves as the kind, so it replaces the whole node.
    replaceElement(slideId, element.localName(), element);
}

// A crop was made for the former picture. The new one gets its own, which fills the place.
void Editor::addImage(const QString& path)
{
    const Slide* slide = _show.slide();
    const SlideElement* host = slide ? slide->getSlideElement(STR_NODE_BACKGROUND) : nullptr;
    const auto* view = host ? host->elementAs<SlideImage>() : nullptr;
    const QSize picture = ownSize(SlideUtils::getImage(path).value(0).data);
    editElement(slide ? slide->id() : QString(), STR_NODE_BACKGROUND, [&](Xml background) {
        Xml image = background.ensureChild(STR_NODE_IMAGE);
        image.setAttribute(STR_ATTRIBUTE_PATH, path);
        background.removeAttribute(u"isGif"_s);
        // Only a picture that has a clip and the Cover scale gets a new one. This needs the view
        // for the size of the place, and a picture whose size can be read.
        const bool isCropped = image.hasAttribute(STR_ATTRIBUTE_IMAGE_CLIP) && image.integer(STR_ATTRIBUTE_SCALE_OPTIONS) == int(ImageScale::Cover);
        if (isCropped && view && !picture.isEmpty())
            image.setAttribute(STR_ATTRIBUTE_IMAGE_CLIP, imageClipOf(fitPicture(ImageScale::Cover, picture, view->rectContent().size())));
    });
}

// --- The clipboard

void Editor::copy()
{
    SlideElement* graphic = _show.hasArrived() ? _show.slide()->steppingElement() : nullptr;
    // A graphic with nothing to copy leaves the former copy in place.
    if (const auto copied = graphic ? graphic->copyToClipboard() : nullptr) {
        _copied = copied;
        // Read after copyToClipboard(), so it includes text that the graphic itself may have put
        // there.
        _textWhenCopied = clipboardText();
    }
}

void Editor::paste()
{
    finishDrag();
    const Ref<SlideElement> graphic = _show.hasArrived() ? _show.slide()->steppingElement() : nullptr;
    if (!graphic)
        return;
    const QString text = clipboardText();
    const QImage picture = clipboardPicture();
    // The same text as after copy() and no picture mean that the clipboard is still ours, so the
    // full inner data is pasted. Otherwise the clipboard's own content counts.
    if (_copied && text == _textWhenCopied && picture.isNull()) // cells may have no text, and neither has a picture
        return graphic->pasteLocalClipboardGraphicElementInternalData(*_copied);

    custom::VOPasteClipboard foreign = text.isEmpty() ? custom::VOPasteClipboard() : custom::VOPasteClipboard::fromText(text);
    // Text goes before a picture: where the clipboard offers both, only the text is used.
    if (!picture.isNull() && text.isEmpty() && graphic->isImageSupportingGraphic()) {
        // A new name for each paste keeps pictures apart, and the picture is stored before the
        // element hears of its path.
        const QString path = custom::GUID::create() + u".png"_s;
        SlideUtils::storeImage(path, picture);
        foreign.arrBitmaps.append({ picture, path, u"png"_s, path });
    }
    if (foreign.isValidTableData() || foreign.isValidImageData())
        graphic->pasteClipboardData(foreign);
}

} // namespace rillex::viewer

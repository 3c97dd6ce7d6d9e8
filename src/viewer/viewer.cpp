/*
 * Puts an opened document on a stage and turns keys, pointer and bar into steps through its slides
 * or, when editing, into calls to the editor. Viewer::open does the wiring, and the viewer has to
 * be on the stage before it is fitted or gets a bar or a notice, since these use stage(). One
 * notice shows at a time, and its answer normally comes back through noticeAnswered. Closing may
 * take several rounds: mayClose says no, _patience runs while saves travel, and closeWhenDelivered
 * is entered again as deliveries change or notices are answered, until Close can be sent.
 */
#include "viewer/viewer.h"

#include "diagrams/host/chart_sprite.h"
#include "runtime/display/text_field.h"
#include "runtime/object/log.h"
#include "table/view/grid_table.h"
#include "viewer/controls/control_bar.h"
#include "viewer/controls/notice.h"
#include "viewer/editing/editor.h"

namespace rillex::viewer {

Viewer* Viewer::open(Stage& stage, const Ref<DocumentStore>& store, const Setup& wanted)
{
    // Without the right to edit, the viewer is built for presenting. What was wanted is looked at
    // once more below, to tell people who meant to edit that nothing can be saved.
    const Setup setup { store->mayEdit() ? wanted.use : Use::Present, wanted.audience };
    // The document is opened before anything is added, so an Error from the store leaves the stage
    // as it was.
    Viewer* viewer = stage.addChild(make<Viewer>(OpenDocument::open(store), setup));
    viewer->show().document().setStage(&stage);
    stage.setBackground(looks::surround);
    stage.addEventListener(Event::Resize, { viewer, &Viewer::fit });
    stage.addEventListener(KeyEvent::Down, { viewer, &Viewer::keyPressed });
    for (const QString& type : { KeyEvent::Down, KeyEvent::Up }) // before all elements, since some listen here too
        stage.addEventListener(type, { viewer, &Viewer::giveKeyToNotice }, Capture::Yes);
    if (setup.use == Use::Edit) {
        stage.addEventListener(Stage::PressBegins, { viewer->editor(), &Editor::pressBegins });
    } else {
        stage.addEventListener(PointerEvent::Down, { viewer, &Viewer::pressed });
        stage.addEventListener(PointerEvent::Up, { viewer, &Viewer::released });
    }
    if (setup.audience == Audience::People)
        viewer->addBar();
    viewer->fit();
    // Either notice also holds back the store's news, since tellNextWord and begin take no word
    // while a notice shows. When editing, noticeAnswered asks for it afterwards.
    if (viewer->show().count() == 0)
        viewer->showNotice(u"This presentation has no slides."_s).addAnswer(u"Close"_s, { viewer, [viewer] { viewer->dispatch(Close); } });
    else if (wanted.use == Use::Edit && store->isReadOnly()) // else they would hear it after an hour's work
        viewer->showNotice(u"%1 can't be written here, so no changes to it can be saved."_s.arg(store->name())).addAnswer(u"OK"_s, {});
    viewer->tellNextWord();
    viewer->begin(setup.use == Use::Present && setup.audience == Audience::People ? SlideShow::Entry::Play : SlideShow::Entry::Still);
    return viewer;
}

Viewer::Viewer(const Ref<OpenDocument>& document, const Setup& setup)
    : _show(addChild(make<SlideShow>(document))),
      _presenter(make<Presenter>(*_show, setup.use == Use::Edit ? SlideShow::Entry::Still : SlideShow::Entry::Play))
{
    _presenter->drawsAhead = setup.audience == Audience::People;
    // For a talk this stays quiet until _isTalkOver. An editor replaces it below with
    // deliveryChanged, which also reports refusals and carries on with closing.
    document->store().deliveryChanged = { this, [this] { tellNextWord(); } };
    if (setup.use != Use::Edit)
        return;
    _editor = make<Editor>(*_show);
    _editor->addEventListener(Event::Change, { this, [this](Event&) { dispatch(TitleChange); } });
    _show->addEventListener(table::GridTable::PASTE_CUT, { this, &Viewer::tellOfCutPaste });
    _show->addEventListener(diagrams::ChartSprite::PASTE_CUT, { this, &Viewer::tellOfCutPaste });
    _show->addEventListener(TextField::PasteCut, { this, &Viewer::tellOfCutText });
    document->store().deliveryChanged = { this, &Viewer::deliveryChanged };
}

Viewer::~Viewer() = default;

Editor* Viewer::editor() const
{
    return _editor;
}

QString Viewer::title() const
{
    // A refused save keeps the star even when the editor has no changes left: "tour" then reads
    // "*tour – Rillex".
    const bool isUnsaved = _editor && (_editor->hasChanges() || !_show->document().store().delivery().refusal.isEmpty());
    return (isUnsaved ? u"*"_s : QString()) + _show->document().name() + u" – Rillex"_s;
}

void Viewer::fit()
{
    if (_editor)
        _editor->finishDrag();
    const QSizeF room = stage()->size();
    // When presenting, the show gets the whole stage and the bar shares that room; only an editor
    // gives up the bar's height.
    _show->fitInto(room, _editor && _bar ? _bar->heightIn(room) : 0); // nobody could press a text under the bar
    if (_bar)
        _bar->fitInto(room);
    if (_notice)
        _notice->fitInto(room);
}

// --- Keys

void Viewer::giveKeyToNotice(KeyEvent& event)
{
    // The release of a key is swallowed like its press, though only the press reaches the notice.
    // Otherwise keyPressed and the elements would act on keys meant for an answer.
    if (!_notice)
        return;
    event.stopImmediatePropagation();
    event.preventDefault();
    if (event.type() == KeyEvent::Down)
        _notice->takeKey(event.key);
}

void Viewer::keyPressed(KeyEvent& event)
{
    if (_editor && takeEditingKey(event))
        return event.preventDefault();
    // While an element has the focus in the editor, other keys are left to it: Right stays with
    // the text, whereas PageDown still turns to the next slide.
    const bool isAlwaysOurs = event.key == Qt::Key_PageDown || event.key == Qt::Key_PageUp || event.key == Qt::Key_F11;
    if ((_editor && stage()->focus() && !isAlwaysOurs) || (event.modifiers & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier)))
        return;
    // Claimed before the test for typing, so a stray character in the editor is used up without
    // effect. Space and A therefore work the show only when presenting.
    event.preventDefault();
    if (_editor && !event.text.isEmpty() && event.text.at(0).isPrint()) // somebody types, but into nothing
        return;

    switch (event.key) {
    case Qt::Key_Right:
    case Qt::Key_Space:
    case Qt::Key_PageDown:
        return _presenter->go(Direction::On);
    case Qt::Key_Left:
    case Qt::Key_PageUp:
        return _presenter->go(Direction::Back);
    case Qt::Key_Home:
        return _presenter->jumpTo(0);
    case Qt::Key_End:
        return _presenter->jumpTo(_show->count() - 1);
    case Qt::Key_A:
        return toggleAutoPlay();
    case Qt::Key_F11:
        dispatch(FullScreenToggle, Bubbles::Yes);
        return;
    case Qt::Key_Escape:
        // Reached only when nothing has the focus; with a focus, takeEditingKey has already taken
        // Escape to end the input.
        if (_editor)
            _editor->finishInput();
        dispatch(FullScreenEnd, Bubbles::Yes);
        return;
    }
}

// Returns whether the key is used up. On false, keyPressed goes on with it, but leaves a key with
// Ctrl untouched, so that the focused element can still handle it.
bool Viewer::takeEditingKey(const KeyEvent& event)
{
    if (event.key == Qt::Key_Escape && stage()->focus()) {
        _editor->endInput();
        return true;
    }
    if (!event.modifiers.testFlag(Qt::ControlModifier))
        return _editor->takeKeyOfChartText(event) || _editor->takeTabOfSlideText(event);
    const auto* field = as<TextField>(stage()->focus());
    const bool isTyping = field && field->isEditable(); // a field copies and pastes by itself
    // Saving, undo and redo are taken even while somebody types; only copy and paste are left to
    // the field. Redo is tested before undo, since Ctrl+Shift+Z carries the same key as Ctrl+Z.
    if (event.key == Qt::Key_S)
        save(Then::Stay);
    else if (event.key == Qt::Key_Y || (event.key == Qt::Key_Z && event.modifiers.testFlag(Qt::ShiftModifier)))
        _editor->redo();
    else if (event.key == Qt::Key_Z)
        _editor->undo();
    else if (event.key == Qt::Key_C && !isTyping)
        _editor->copy();
    else if (event.key == Qt::Key_V && !isTyping)
        _editor->paste();
    else
        return false;
    return true;
}

void Viewer::toggleAutoPlay()
{
    if (!_editor)
        _presenter->setAutoPlaying(!_show->isAutoPlaying());
}

// --- The pointer

void Viewer::pressed(PointerEvent& event)
{
    const auto* target = event.targetAs<DisplayObject>();
    // A press on the bar is not on the show, so releasing it turns no slide. A press that doesn't
    // count also clears an earlier one.
    const bool isOnShow = !_notice && !_doubleClick.isRunning() && (target == stage() || _show->contains(target))
        && !stage()->showsHandCursor(); // a link takes its own click
    _press = isOnShow ? std::optional(event.stagePosition) : std::nullopt;
}

void Viewer::released(PointerEvent& event)
{
    constexpr double shortestSwipe = 50;
    const auto press = std::exchange(_press, std::nullopt);
    if (!press)
        return;
    const QPointF way = event.stagePosition - *press;
    // Under 50 in x and y together it is a click, which plays a highlight if one is there and else
    // goes on. A way of (-60, 20) adds up to 80 and is mostly sideways to the left, so it goes on
    // as well; (30, 30) is long enough but not mostly sideways, and does nothing.
    if (way.manhattanLength() < shortestSwipe) {
        if (!_show->playHighlightAt(event.stagePosition))
            _presenter->go(Direction::On);
    } else if (std::abs(way.x()) > std::abs(way.y())) {
        _presenter->go(way.x() < 0 ? Direction::On : Direction::Back);
    }
}

// --- Controls

void Viewer::addBar()
{
    using Action = ControlBar::Action;
    _bar = addChild(make<ControlBar>());
    _bar->addButton(Action::First, { this, [this] { _presenter->jumpTo(0); } });
    _bar->addButton(Action::Back, { this, [this] { _presenter->go(Direction::Back); } });
    _bar->addNumber();
    _bar->addButton(Action::On, { this, [this] { _presenter->go(Direction::On); } });
    _bar->addButton(Action::Last, { this, [this] { _presenter->jumpTo(_show->count() - 1); } });
    if (!_editor)
        _bar->addButton(Action::AutoPlay, { this, &Viewer::toggleAutoPlay });
    _bar->addButton(Action::FullScreen, { this, [this] { dispatch(FullScreenToggle, Bubbles::Yes); } });
    stage()->addEventListener(PointerEvent::Move, { _bar, &ControlBar::wake });
    if (_editor) // a finger taps without moving, and has no other way to the next slide
        stage()->addEventListener(PointerEvent::Down, { _bar, &ControlBar::wake }, Capture::Yes);
    _show->addEventListener(Event::Change, { this, &Viewer::updateBar });
}

void Viewer::updateBar()
{
    // Positions count from 0, people from 1: the first of 12 slides is shown as 1 of 12.
    _bar->setState(_show->position() + 1, _show->count(), _show->isAutoPlaying());
}

// One that was answered may live on for a moment.
static bool isShown(const Weak<Notice>& notice)
{
    return notice && notice->parent();
}

Notice& Viewer::showNotice(const QString& text)
{
    return showNotice(make<Notice>(text));
}

Notice& Viewer::showNews(const Ref<Notice>& notice)
{
    notice->isUnexpected = true;
    return showNotice(notice);
}

// Replaces the notice that shows. The notice lives as a child of the viewer, since _notice is only
// a weak pointer. Input is interrupted here and resumed by noticeAnswered, so a caller that sets
// another "answered", as begin does, goes without that. Callers add the answers to the notice
// returned.
Notice& Viewer::showNotice(const Ref<Notice>& notice)
{
    removeChild(_notice.get());
    if (_editor)
        _editor->interruptInput();
    stage()->setFocus(nullptr);
    _notice = addChild(notice);
    _notice->answered = { this, &Viewer::noticeAnswered };
    _notice->fitInto(stage()->size());
    return *_notice.get();
}

// Gives "the last row" for 1 and "the last 3 rows" for 3.
static QString theLast(int count, const QString& noun)
{
    return count == 1 ? u"the last "_s + noun : u"the last %1 %2s"_s.arg(count).arg(noun);
}

void Viewer::tellOfCutPaste(DataEvent& event)
{
    QStringList parts;
    // The event carries its counts as "rows" and "columns". With 2 and 1, the notice names "the
    // last 2 rows and the last column"; a count of 0 is left out.
    for (const QString& name : { u"row"_s, u"column"_s }) {
        const int count = event.data[name + u's'].toInteger();
        if (count > 0)
            parts += theLast(count, name);
    }
    const QString graphic = event.type() == table::GridTable::PASTE_CUT ? u"table"_s : u"chart"_s;
    tellOfCut(u"The %1 has no room for %2 of what was pasted."_s.arg(graphic, parts.join(u" and "_s)));
}

void Viewer::tellOfCutText(DataEvent& event)
{
    tellOfCut(u"This text has no room for %1 of what was pasted."_s.arg(theLast(event.data.toInteger(), u"character"_s)));
}

// Not at once: the notice ends all input, and what tells of it is still at work.
void Viewer::tellOfCut(const QString& text)
{
    callLater(0, { this, [this, text] { showNews(make<Notice>(text)).addAnswer(u"OK"_s, {}); } });
}

// What is to follow travels along in the answers, so that closing continues after the question.
// Cancel calls nothing: the changes stay unsaved and the viewer stays open.
void Viewer::save(Then then)
{
    const OpenDocument& document = _show->document();
    if (!document.store().isChangedElsewhere())
        return replaceDocument(then);
    Notice& question = showNotice(u"%1 holds other content than is shown here. Replace it?"_s.arg(document.name()));
    question.addAnswer(u"Cancel"_s, {});
    question.addAnswer(u"Replace"_s, { this, [this, then] { replaceDocument(then); } }, Notice::Weight::Final);
    if (!document.store().isSetApart())
        return;
    const auto keepBoth = [this, then] {
        _show->document().store().goOnApart();
        save(then); // it may have been changed there since
    };
    question.addAnswer(u"Keep both"_s, { this, keepBoth }, Notice::Weight::Final); // people go on in another file from then on
}

void Viewer::replaceDocument(Then then)
{
    try {
        // Closing starts only after the save has succeeded. If it throws, closeWhenDelivered isn't
        // reached, and the viewer stays open with the notice.
        _editor->save();
        if (then == Then::Close)
            closeWhenDelivered();
    } catch (const Error& error) {
        log(u"Can't save "_s + error.message());
        showNotice(u"The presentation could not be saved.\n"_s + error.message()).addAnswer(u"OK"_s, {});
    }
}

bool Viewer::mayClose()
{
    if (!_editor) {
        // Asked a second time while the news shows, it lets the viewer close without an answer.
        if (_isTalkOver && isShown(_word))
            return true;
        removeChild(_word.get()); // from before the talk
        // tellNextWord is silent unless the talk counts as over, so the flag is raised before the
        // call. It falls back to false if there was nothing to tell, and then the viewer may close
        // at once.
        _isTalkOver = true;
        _isTalkOver = tellNextWord();
        return !_isTalkOver;
    }
    // Comes before hasChanges(), because what is being typed may turn into a change.
    _editor->interruptInput();
    if (!_editor->hasChanges()) {
        const Delivery delivery = _show->document().store().delivery();
        const bool isDelivered = !delivery.isWaiting && !delivery.mayAsk;
        // The answer is no for now; Close follows by itself once the saves have arrived and
        // nothing is left to ask.
        if (!isDelivered)
            deliverAndClose();
        return isDelivered;
    }
    Notice& question = showNotice(u"Save the changes to %1?"_s.arg(_show->document().name()));
    question.addAnswer(u"Cancel"_s, {});
    question.addAnswer(u"Don't save"_s, { this, &Viewer::deliverAndClose }); // earlier saves may still wait
    question.addAnswer(u"Save"_s, { this, [this] { save(Then::Close); } });
    return false;
}

bool Viewer::isUnfinished() const
{
    // Without an editor this is false, whatever the store says. The window relies on that: after a
    // true it uses editor() without a test for null.
    const Delivery delivery = _show->document().store().delivery();
    return _editor && (_editor->hasChanges() || _editor->hasInput() || delivery.isWaiting || delivery.mayAsk);
}

void Viewer::saveUnasked()
{
    if (!_editor)
        return;
    _editor->interruptInput();
    // Changes that people chose not to save stay unsaved, even if the program is ended while
    // earlier saves are still on their way.
    if (_editor->hasChanges() && !_dropsChanges)
        save(Then::Stay);
}

// --- Saves on their way to a server

void Viewer::deliverAndClose()
{
    _dropsChanges = true;
    _show->document().store().deliver(); // the last attempt may have failed, and nothing be on its way
    closeWhenDelivered();
}

// May be called any number of times while closing. It ends in one of three ways: it tells that
// saves can't arrive now, sends Close, or waits. If _patience already runs, waiting needs nothing
// more, as deliveryChanged and noticeAnswered come back here.
void Viewer::closeWhenDelivered()
{
    const Delivery delivery = _show->document().store().delivery();
    if (delivery.isWaiting && (delivery.isServerAway || !delivery.refusal.isEmpty()))
        return tellOfWaitingSaves();
    const bool hasWord = tellNextWord();
    if (!hasWord && !delivery.isWaiting && !delivery.isAsking && !delivery.mayAsk) {
        _patience.stop();
        dispatch(Close);
    } else if (!_patience.isRunning()) {
        if (!hasWord)
            showNotice(u"Sending the changes ..."_s).addAnswer(u"Cancel"_s, { this, [this] { _patience.stop(); } });
        waitForServer();
    }
}

void Viewer::waitForServer()
{
    constexpr double patience = 10'000;
    // The delivery is read afresh when the time is up. An open question or unread news starts the
    // full wait again, so the viewer doesn't close beneath it.
    _patience.start(patience, { this, [this] {
                                   const Delivery delivery = _show->document().store().delivery();
                                   if (delivery.isAsking || isShown(_word))
                                       waitForServer();
                                   else if (delivery.isWaiting)
                                       tellOfWaitingSaves();
                                   else
                                       dispatch(Close); // what it may ask can wait for the next save
                               } });
}

void Viewer::deliveryChanged()
{
    dispatch(TitleChange);
    const Delivery delivery = _show->document().store().delivery();
    // While closing, only one case is handled below: nothing waits any more, but the save was
    // refused. That ends the closing, so that people can read why.
    if (_patience.isRunning() && (delivery.isWaiting || delivery.refusal.isEmpty()))
        return closeWhenDelivered();
    _patience.stop();
    const QString outcome = delivery.isWaiting ? u"The changes are saved on this device, but the server did not take them.\n"_s
                                               : u"The changes are saved, but their source did not take them.\n"_s;
    if (delivery.refusal.isEmpty())
        tellNextWord();
    else
        showNews(make<Notice>(outcome + delivery.refusal)).addAnswer(u"OK"_s, {});
}

// One at a time. While it closes, the only other notice says that it waits.
bool Viewer::tellNextWord()
{
    if (!stage() || (!_editor && !_isTalkOver))
        return false;
    // News that still shows counts as told, and no further word is taken from the store until it
    // is answered.
    if (isShown(_word))
        return true;
    const auto word = isShown(_notice) && !_patience.isRunning() ? std::nullopt : _show->document().store().takeWord();
    if (word)
        tell(*word);
    return bool(word);
}

// What a talk shows may be somebody else's text, and its speaker is to know that first. It plays from the answer on.
void Viewer::begin(SlideShow::Entry entry)
{
    const auto word = _editor || isShown(_notice) ? std::nullopt : _show->document().store().takeWordOfOpening();
    // With a word to tell, the first slide stands still behind the notice.
    _show->show(0, word ? SlideShow::Entry::Still : entry);
    if (!word)
        return;
    Notice& notice = tell(*word);
    // Takes the place of noticeAnswered for this one notice: its answer starts the show, and the
    // short timer keeps pressed() from taking a second click as a step.
    if (entry == SlideShow::Entry::Play)
        notice.answered = { this, [this] {
                               _doubleClick.start(Notice::longestDoubleClick, {});
                               _show->play();
                           } };
}

Notice& Viewer::tell(const Word& word)
{
    Notice& notice = showNews(make<Notice>(word.text, Notice::Place::Bottom));
    for (const Word::Answer& answer : word.answers)
        notice.addAnswer(answer.label, answer.chosen, answer.isFinal ? Notice::Weight::Final : Notice::Weight::Light);
    // Set last, since showNotice knows the notice only as _notice. Once another notice replaces
    // it, it has no parent, and isShown(_word) turns false.
    _word = &notice;
    return notice;
}

// While closing, each answer leads back to closeWhenDelivered. After a talk, news follows news
// until none is left, and then comes the Close that mayClose held back.
void Viewer::noticeAnswered()
{
    if (_patience.isRunning())
        closeWhenDelivered();
    else if (!tellNextWord() && _isTalkOver)
        dispatch(Close);
    // The answer may have brought up another notice, such as a failed save or the next news. Input
    // resumes only when none shows.
    if (!_editor || isShown(_notice))
        return;
    _dropsChanges = _patience.isRunning(); // else people go on with them
    _editor->resumeInput();
}

void Viewer::tellOfWaitingSaves()
{
    // Stopped first, or the answer to this notice would make noticeAnswered continue closing, even
    // after Cancel.
    _patience.stop();
    const QString refusal = _show->document().store().delivery().refusal;
    Notice& notice = showNotice(u"What was saved is on this device, and still waits for the server.\n"_s + refusal);
    notice.addAnswer(u"Cancel"_s, {});
    notice.addAnswer(u"Close"_s, { this, [this] { dispatch(Close); } });
}

} // namespace rillex::viewer

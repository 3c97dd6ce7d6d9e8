/*
 * Feeds a stage with pointer, wheel and key input and checks which objects hear which events, in
 * what order. Most tests attach listeners that add a line to one shared list, then compare that
 * list as a single string and empty it. Time stands still unless a test advances it, so double
 * clicks do not depend on how fast the machine is. Dragging, cursors and focus are checked by the
 * state that the input leaves behind.
 */
#include "printers.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_field.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

// The order here does not decide the order in the expected strings, since each type gets a
// listener of its own.
const QStringList pointerTypes { PointerEvent::Down, PointerEvent::Move, PointerEvent::Up, PointerEvent::UpOutside, PointerEvent::Click,
    PointerEvent::DoubleClick, PointerEvent::Wheel, PointerEvent::Over, PointerEvent::Out, PointerEvent::RollOver, PointerEvent::RollOut };

// Two boxes beside each other, the first with a smaller one inside. What they are told is written down.
struct Input : testing::Test {
    // The stage already exists here, because member initializers run before this body. Seen from
    // the stage, outer covers x from 0 to 100, inner 20 to 60 and other 200 to 300.
    Input()
    {
        Clock::stand(QDateTime(QDate(2024, 3, 14), QTime(12, 0)));
        outer = box(stage, u"outer"_s, 0, 100);
        inner = box(outer, u"inner"_s, 20, 40);
        other = box(stage, u"other"_s, 200, 100);
    }
    // The clock is shared by the whole process, so it must not stay stopped for later tests.
    ~Input() override { Clock::reset(); }

    Ref<Sprite> box(Sprite* parent, const QString& name, double x, double size)
    {
        auto box = make<Sprite>();
        box->setName(name);
        box->graphics().beginFill(0x336699);
        box->graphics().drawRect(0, 0, size, size);
        box->move(x, 0);
        parent->addChild(box);
        return box;
    }

    // Fields sit at y 150, below the boxes, which end at 100, so they do not cover one another's
    // targets.
    Ref<TextField> field(const QString& name, double x)
    {
        auto field = make<TextField>();
        field->setName(name);
        field->setEditable(true);
        field->move(x, 150);
        field->setHeight(20);
        stage->addChild(field);
        return field;
    }

    void listen(const QList<InteractiveObject*>& objects, const QStringList& types)
    {
        for (InteractiveObject* object : objects) {
            for (const QString& type : types)
                object->addEventListener(type, { stage.get(), [this](Event& event) { writeDown(event); } });
        }
    }

    // A line reads type, listening object, then "<" and the target if the event came from another
    // object, then "~" and the related object if there is one. "mouseOver outer<inner~outer" is
    // outer hearing that the pointer came to inner from outer.
    void writeDown(const Event& event)
    {
        QString line = event.type() + u' ' + event.currentTargetAs<DisplayObject>()->name();
        if (event.target() != event.currentTarget())
            line += u'<' + event.targetAs<DisplayObject>()->name();
        if (const auto* focus = as<FocusEvent>(&event); focus && focus->relatedObject)
            line += u'~' + as<DisplayObject>(focus->relatedObject.get())->name();
        if (const auto* pointer = as<PointerEvent>(&event); pointer && pointer->relatedObject)
            line += u'~' + as<DisplayObject>(pointer->relatedObject.get())->name();
        heard += line;
    }

    // Reading also empties the list, so each check covers only what happened since the last one.
    QString told() { return std::exchange(heard, {}).join(u", "_s); }

    Ref<Stage> stage = make<Stage>(QSize(400, 300));
    Ref<Sprite> outer, inner, other;
    QStringList heard;
};

TEST_F(Input, TellsWhatThePointerEntersAndLeaves)
{
    listen({ outer, inner, other }, pointerTypes);
    stage->pointerMove({ 10, 10 });
    EXPECT_EQ(told(), u"mouseMove outer, mouseOver outer, rollOver outer"_s);
    // Inner lies within outer, so outer gets mouseOut but no rollOut: the pointer is still inside
    // its branch. mouseOver climbs to outer, rollOver does not.
    stage->pointerMove({ 30, 10 });
    EXPECT_EQ(told(),
        u"mouseMove inner, mouseMove outer<inner, mouseOut outer~inner, mouseOver inner~outer, mouseOver outer<inner~outer, rollOver inner~outer"_s);
    // Now the whole branch is left, and inner and outer each get a rollOut of their own, the
    // innermost first.
    stage->pointerMove({ 210, 10 });
    EXPECT_EQ(told(),
        u"mouseMove other, mouseOut inner~other, mouseOut outer<inner~other, rollOut inner~other, rollOut outer~other, mouseOver other~inner, rollOver other~inner"_s);

    other->removeFromParent(); // under the resting pointer
    stage->pointerMove({ 210, 10 });
    // An object taken off the stage still hears that the pointer left it. The related object is
    // the stage, which has no name, so nothing follows the "~".
    EXPECT_EQ(told(), u"mouseOut other~, rollOut other~"_s);
    stage->pointerMove({ 10, 10 });
    told();
    stage->addEventListener(Event::PointerLeave, { stage.get(), [this](Event&) { heard += u"left"_s; } });
    stage->pointerLeave();
    EXPECT_EQ(told(), u"mouseOut outer, rollOut outer, left"_s);
}

TEST_F(Input, TellsPressesAndClicks)
{
    listen({ outer, inner }, { PointerEvent::Down, PointerEvent::Up, PointerEvent::UpOutside, PointerEvent::Click, PointerEvent::DoubleClick });
    // The presses at 30 and 32 lie on inner, but with its children closed off outer is the target
    // itself.
    outer->setChildrenAcceptPointer(false);
    const auto click = [this](double x) {
        stage->pointerDown({ x, 10 });
        stage->pointerUp({ x, 10 });
        return told();
    };
    EXPECT_EQ(click(30), u"mouseDown outer, mouseUp outer, click outer"_s);
    EXPECT_EQ(click(30), u"mouseDown outer, mouseUp outer, click outer"_s);
    outer->setAcceptsDoubleClick(true);
    // Lets the clicks above grow too old to form a pair with the next one.
    Clock::advance(500);
    const QString single = u"mouseDown outer, mouseUp outer, click outer"_s;
    const QString twice = u"mouseDown outer, mouseUp outer, doubleClick outer"_s;
    EXPECT_EQ(click(30), single);
    // The second click comes at the same instant and 2 away, so doubleClick takes the place of
    // click.
    EXPECT_EQ(click(32), twice);
    EXPECT_EQ(click(32), single); // a third press begins anew
    EXPECT_EQ(click(60), single); // too far away
    Clock::advance(500);
    EXPECT_EQ(click(60), single); // too late

    outer->setChildrenAcceptPointer(true);
    // The release at 70 is past inner's edge at 60. Outer gets the mouseUp, inner the
    // releaseOutside, and nobody a click, although outer heard both the press and the release.
    stage->pointerDown({ 30, 10 });
    stage->pointerUp({ 70, 10 });
    EXPECT_EQ(told(), u"mouseDown inner, mouseDown outer<inner, mouseUp outer, releaseOutside inner, releaseOutside outer<inner"_s);
    stage->pointerDown({ 70, 10 });
    stage->pointerUp({ 70, -10 }); // outside the window
    EXPECT_EQ(told(), u"mouseDown outer, releaseOutside outer"_s);
    stage->pointerDown({ 70, 10 });
    // Losing the window ends the press at once with releaseOutside, so the release that comes
    // later is a plain mouseUp without a click.
    stage->deactivate();
    stage->pointerUp({ 70, 10 });
    EXPECT_EQ(told(), u"mouseDown outer, releaseOutside outer, mouseUp outer"_s);
}

TEST_F(Input, EventsKnowWhereAndHow)
{
    QStringList details;
    const EventListener note(stage.get(), [&details](Event& event) {
        // The cast holds because this listener is attached to pointer types only.
        const auto& pointer = static_cast<const PointerEvent&>(event);
        details += u"%1 %2/%3 %4 %5 %6 %7"_s.arg(pointer.type())
                       .arg(pointer.localPosition.x())
                       .arg(pointer.stagePosition.x())
                       .arg(pointer.buttonDown)
                       .arg(int(pointer.modifiers) >> 25)
                       .arg(pointer.delta)
                       .arg(pointer.targetAs<DisplayObject>()->pointerPosition().x());
    });
    for (const QString& type : { PointerEvent::Down, PointerEvent::Move, PointerEvent::Up, PointerEvent::Wheel })
        inner->addEventListener(type, note);
    inner->setScale(2);
    // A press at a new place first sends a mouseMove with the button still up. Inner stands at 20
    // with scale 2, so stage x 30 is (30 - 20) / 2 = 5 inside it.
    stage->pointerDown({ 30, 10 }, Qt::ShiftModifier);
    stage->pointerMove({ 40, 10 });
    stage->pointerUp({ 50, 10 });
    stage->pointerWheel({ 60, 10 }, -2, Qt::ControlModifier);
    EXPECT_EQ(details.join(u", "_s),
        u"mouseMove 5/30 0 1 0 5, mouseDown 5/30 1 1 0 5, mouseMove 10/40 1 0 0 10, mouseUp 15/50 0 0 0 15, mouseWheel 20/60 0 2 -2 20"_s);
}

// For each event type, a listener lets go of the whole tree and its stage while that stage is
// still sending the event. The stage has to finish the call without touching what is gone.
TEST_F(Input, SurvivesWhatListenersDestroy)
{
    for (const QString& type : pointerTypes) {
        Ref<Stage> doomed = make<Stage>(QSize(100, 100));
        const Weak<Stage> gone = doomed;
        auto parent = make<Sprite>();
        parent->graphics().beginFill(0);
        parent->graphics().drawRect(0, 0, 50, 50);
        auto child = box(parent, u"child"_s, 0, 50);
        child->setAcceptsDoubleClick(true);
        doomed->addChild(parent);
        int calls = 0;
        // The listener is tied to the fixture's stage, which outlives the doomed one.
        child->addEventListener(type, { stage.get(), [&](Event&) {
                                           ++calls;
                                           parent->removeChildren();
                                           parent = nullptr;
                                           doomed->removeChildren();
                                           doomed = nullptr;
                                       } });
        // From here only parent holds child, so the listener's removals really destroy it.
        child = nullptr;
        // The weak reference is asked before every step, since any step may have destroyed the
        // stage. It hands over a plain reference, so nothing here keeps the stage alive during the
        // call.
        const auto act = [&](auto action) {
            if (gone)
                action(*gone.get());
        };
        act([](Stage& it) { it.pointerMove({ 10, 10 }); });
        act([](Stage& it) { it.pointerWheel({ 10, 10 }, 1); });
        // Two clicks at the same instant, so that the doubleClick listener gets its turn too.
        for (int i = 0; i < 2; ++i) {
            act([](Stage& it) { it.pointerDown({ 10, 10 }); });
            act([](Stage& it) { it.pointerUp({ 10, 10 }); });
        }
        act([](Stage& it) { it.pointerDown({ 10, 10 }); });
        // The box ends at 50, so this release is outside it and brings the types that tell of
        // leaving.
        act([](Stage& it) { it.pointerUp({ 90, 90 }); });
        // Exactly one call shows both that the steps reach this type and that nothing is sent
        // after the tree is gone.
        EXPECT_EQ(calls, 1) << type.toStdString();
        EXPECT_FALSE(gone) << type.toStdString();
    }
}

TEST_F(Input, PaintsRightAfterAnEventOnRequest)
{
    Frames::add(FrameStep::Paint, { stage.get(), [this](double) { heard += u"painted"_s; } });
    inner->addEventListener(PointerEvent::Move, { stage.get(), [this](Event& event) {
                                                     heard += u"moved"_s;
                                                     static_cast<PointerEvent&>(event).requestUpdate();
                                                 } });
    inner->addEventListener(PointerEvent::Over, { stage.get(), [this](Event&) { heard += u"over"_s; } });
    stage->pointerMove({ 30, 10 });
    // The painting comes right after the event that asked for it, before the same pointerMove goes
    // on to mouseOver.
    EXPECT_EQ(told(), u"moved, painted, over"_s);
}

TEST_F(Input, DragsWithinBounds)
{
    outer->setScale(2);
    stage->pointerDown({ 50, 10 });
    // Bounds and positions count in outer's space, where the press at stage x 50 is 25. That is 5
    // from inner's origin at 20, and the drag keeps this distance.
    inner->startDrag(false, QRectF(10, 0, 30, 0));
    stage->pointerMove({ 60, 50 });
    // Stage x 60 is 30 in outer, less 5 is 25. The bounds have no height, so y stays 0.
    EXPECT_EQ(QPointF(inner->x(), inner->y()), QPointF(25, 0));
    listen({ inner }, { PointerEvent::Out });
    stage->pointerMove({ 300, 50 });
    // 300 / 2 - 5 is 145, held at the right end of the bounds, 10 + 30.
    EXPECT_EQ(inner->x(), 40);
    // The release still moves the box, to -5 held at 10, and then ends the drag, so the next move
    // changes nothing.
    stage->pointerUp({ 0, 0 });
    EXPECT_EQ(inner->x(), 10);
    stage->pointerMove({ 100, 0 });
    EXPECT_EQ(inner->x(), 10);

    // With true the origin jumps to the pointer at once, without waiting for a move: 100 / 2 is
    // 50.
    inner->startDrag(true);
    EXPECT_EQ(inner->x(), 50);
    inner->stopDrag();
    stage->pointerMove({ 0, 0 });
    EXPECT_EQ(inner->x(), 50);
}

TEST_F(Input, LeavesTheParentsOfWhatHasGoneUnderThePointer)
{
    stage->pointerMove({ 30, 10 });
    listen({ outer }, { PointerEvent::RollOut });
    // The exchange empties the fixture's reference but keeps inner alive until the statement ends,
    // so it is destroyed only after its removal. Outer must still be known as entered.
    std::exchange(inner, nullptr)->removeFromParent();
    stage->pointerLeave();
    EXPECT_EQ(told(), u"rollOut outer"_s);
}

TEST_F(Input, ShowsTheHandOverWhatAsksForIt)
{
    const auto text = field(u"text"_s, 0);
    outer->setHandCursor(true);
    const auto cursor = [this](double x, double y) {
        stage->pointerMove({ x, y });
        // The hand is asked for first, so "text" also means that no hand is shown.
        return stage->showsHandCursor() ? u"hand"_s : stage->showsTextCursor() ? u"text"_s : u"arrow"_s;
    };
    EXPECT_EQ(cursor(30, 10), u"hand"_s); // on a child
    EXPECT_EQ(cursor(210, 10), u"arrow"_s);
    EXPECT_EQ(cursor(10, 160), u"text"_s);
    text->removeFromParent(); // under the resting pointer
    // No pointer move comes in between: the removal alone has to change the answer.
    EXPECT_FALSE(stage->showsTextCursor());
}

TEST_F(Input, MovesTheFocusByPresses)
{
    const auto one = field(u"one"_s, 0), two = field(u"two"_s, 200);
    const QStringList types { PointerEvent::Down, FocusEvent::PointerChange, FocusEvent::Out, FocusEvent::In, PointerEvent::Up };
    listen({ one, two, other }, types);
    const auto press = [this](const DisplayObject* object) {
        const QPointF place = object->toStage({ 5, 5 });
        stage->pointerDown(place);
        stage->pointerUp(place);
        return told();
    };
    // Nothing had the focus before, so there is no mouseFocusChange, which goes to the object
    // about to lose it.
    EXPECT_EQ(press(one), u"mouseDown one, focusIn one, mouseUp one"_s);
    EXPECT_EQ(press(two), u"mouseDown two, mouseFocusChange one~two, focusOut one~two, focusIn two~one, mouseUp two"_s);
    // A box takes no focus, so the field loses it and no focusIn follows.
    EXPECT_EQ(press(other), u"mouseDown other, mouseFocusChange two~other, focusOut two~other, mouseUp other"_s);
    EXPECT_EQ(stage->focus(), nullptr);

    // A field may keep the focus, and what a listener decides holds.
    stage->setFocus(one);
    const EventListener keep(stage.get(), [](Event& event) { event.preventDefault(); });
    one->addEventListener(FocusEvent::PointerChange, keep);
    press(two);
    EXPECT_EQ(stage->focus(), one.get());
    one->removeEventListener(FocusEvent::PointerChange, keep);
    // The listener runs during the press on other, which would otherwise clear the focus. Its
    // choice has to win.
    other->addEventListener(PointerEvent::Down, { stage.get(), [&](Event&) { stage->setFocus(two); } });
    press(other);
    EXPECT_EQ(stage->focus(), two.get());

    two->removeFromParent();
    EXPECT_EQ(told(), u"focusOut two"_s);
    EXPECT_EQ(stage->focus(), nullptr);
    // An object without this stage cannot take the focus, so it stays empty.
    stage->setFocus(two); // not on this stage
    EXPECT_EQ(stage->focus(), nullptr);
}

TEST_F(Input, TabWalksThroughWhatTakesPart)
{
    const auto one = field(u"one"_s, 0), two = field(u"two"_s, 0), three = field(u"three"_s, 0), hidden = field(u"hidden"_s, 0),
               off = field(u"off"_s, 0);
    inner->setTakesTab(true);
    three->setTabIndex(1);
    hidden->setVisible(false);
    off->setAcceptsPointer(false);
    const auto walk = [this](int key, int times) {
        QStringList way;
        for (int i = 0; i < times; ++i) {
            stage->keyDown(key, u"\t"_s);
            // Each key press must leave something focused, or there is no name to read here.
            way += stage->focus()->name();
        }
        return way.join(u' ');
    };
    // The field with a tab index comes first, the rest follow in tree order, and the end leads
    // back to the start. The hidden field and the one that refuses the pointer are passed over.
    EXPECT_EQ(walk(Qt::Key_Tab, 5), u"three inner one two three"_s);
    EXPECT_EQ(walk(Qt::Key_Backtab, 3), u"two one inner"_s);
    // Inner has the focus but is no longer a stop, so the walk starts again with three.
    outer->setChildrenAcceptPointer(false);
    EXPECT_EQ(walk(Qt::Key_Tab, 2), u"three one"_s);
    stage->pointerDown(other->toStage({ 5, 5 })); // no stop: the walk goes on where it was
    EXPECT_EQ(stage->focus(), nullptr);
    EXPECT_EQ(walk(Qt::Key_Backtab, 1), u"three"_s);
    EXPECT_EQ(walk(Qt::Key_Tab, 1), u"one"_s);
    stage->setFocus(nullptr); // as a form does that is sent
    EXPECT_EQ(walk(Qt::Key_Backtab, 1), u"three"_s);
    EXPECT_EQ(walk(Qt::Key_Tab, 1), u"one"_s);
    // Refusing the change keeps the focus on one, just as with presses.
    one->addEventListener(FocusEvent::KeyChange, { stage.get(), [](Event& event) { event.preventDefault(); } });
    EXPECT_EQ(walk(Qt::Key_Tab, 1), u"one"_s);
}

} // namespace

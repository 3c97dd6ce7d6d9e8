/*
 * Sends events through a parent and its child and compares the recorded calls with the expected
 * route: down from the top, to the target, and up again if the event bubbles. Listener appends
 * what it hears to one string, so a check covers the order of the calls as well as their number.
 * Stopping, typed handlers, changes in mid-dispatch, a throwing handler and broadcasts are tried
 * on the same two nodes. The fixture registers nothing itself; the tests add what they need.
 */
#include "printers.h"
#include "runtime/event/event_dispatcher.h"
#include "runtime/event/input_events.h"
#include "runtime/object/error.h"
#include "runtime/object/log.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

struct Node : EventDispatcher {
    explicit Node(QString label, EventDispatcher* above = nullptr) : name(std::move(label)), above(above) {}
    EventDispatcher* eventParent() const override { return above; }
    QString name;
    EventDispatcher* above;
};

struct Listener : Object {
    // Only the capture phase writes a v, so the target itself gives "leaf^ ", just as a node on
    // the way up does.
    void hear(Event& event) { heard += event.currentTargetAs<Node>()->name + (event.phase() == EventPhase::Capture ? u"v "_s : u"^ "_s); }
    void hearPointer(PointerEvent&) { heard += u"pointer "_s; }
    void stop(Event& event) { event.stopPropagation(); }
    void stopAtOnce(Event& event) { event.stopImmediatePropagation(); }
    void fail() { throw Error(u"broken"_s); }
    QString heard;
};

struct Events : testing::Test {
    // Members are built in the order of their declaration: leaf takes top as its parent, and hear
    // takes listener as its owner.
    Ref<Node> top = make<Node>(u"top"_s);
    Ref<Node> leaf = make<Node>(u"leaf"_s, top.get());
    Ref<Listener> listener = make<Listener>();
    EventListener hear { listener.get(), &Listener::hear };
};

TEST_F(Events, GoDownAndClimbUp)
{
    top->addEventListener(u"ring"_s, hear);
    top->addEventListener(u"ring"_s, hear, Capture::Yes);
    leaf->addEventListener(u"ring"_s, hear);
    leaf->addEventListener(u"ring"_s, hear); // counts once
    leaf->dispatch(u"ring"_s, Bubbles::Yes);
    EXPECT_EQ(listener->heard, u"topv leaf^ top^ "_s);
    listener->heard.clear();
    // Without Bubbles::Yes the way down is still taken; what drops out is the last step, "top^ ".
    leaf->dispatch(u"ring"_s);
    EXPECT_EQ(listener->heard, u"topv leaf^ "_s);
}

TEST_F(Events, StopWhereTheyAreTold)
{
    const EventListener stop { listener.get(), &Listener::stop };
    leaf->addEventListener(u"ring"_s, stop);
    leaf->addEventListener(u"ring"_s, hear);
    top->addEventListener(u"ring"_s, hear);
    leaf->dispatch(u"ring"_s, Bubbles::Yes);
    EXPECT_EQ(listener->heard, u"leaf^ "_s);
    // An equal listener finds the entry again. From here on the capture listener ends the event at
    // top, before leaf is reached, so the text stays as the first dispatch left it.
    leaf->removeEventListener(u"ring"_s, stop);
    top->addEventListener(u"ring"_s, { listener.get(), &Listener::stopAtOnce }, Capture::Yes);
    leaf->dispatch(u"ring"_s, Bubbles::Yes);
    EXPECT_EQ(listener->heard, u"leaf^ "_s);
}

TEST_F(Events, ReachListenersOfTheirKindOnly)
{
    leaf->addEventListener(u"ring"_s, { listener.get(), &Listener::hearPointer });
    leaf->dispatch(u"ring"_s);
    leaf->dispatch<PointerEvent>(u"ring"_s, QPointF());
    EXPECT_EQ(listener->heard, u"pointer "_s);
}

TEST_F(Events, SurviveChangesWhileTheyAreUnderWay)
{
    // The first listener removes the second, adds a third and lets go of everything.
    leaf->addEventListener(u"ring"_s, { listener.get(), [this](Event&) {
                                           leaf->removeEventListener(u"ring"_s, hear);
                                           leaf->addEventListener(u"ring"_s, { listener.get(), &Listener::fail });
                                           leaf = nullptr;
                                       } });
    leaf->addEventListener(u"ring"_s, hear);
    top->addEventListener(u"ring"_s, hear);
    // The fixture lets go of leaf during this call, yet top must still be reached. Had the
    // listener added on the way been called, its exception would show in listenerFailed.
    const DispatchResult result = leaf->dispatch(u"ring"_s, Bubbles::Yes);
    EXPECT_EQ(listener->heard, u"top^ "_s);
    EXPECT_FALSE(result.listenerFailed);
}

TEST_F(Events, TellOfAListenerThatFailed)
{
    QStringList lines;
    setLogSink([&](const QString& line) { lines += line; });
    leaf->addEventListener(u"ring"_s, { listener.get(), &Listener::fail });
    leaf->addEventListener(u"ring"_s, hear);
    EXPECT_TRUE(leaf->dispatch(u"ring"_s).listenerFailed);
    // The sink writes to the local list, so it has to be gone before the list is.
    setLogSink({});
    EXPECT_EQ(listener->heard, u"leaf^ "_s);
    ASSERT_EQ(lines.size(), 1);
    EXPECT_TRUE(lines.first().endsWith(u": broken"_s));
}

TEST_F(Events, AreBroadcastToThoseWhoListen)
{
    // This asks about the whole program, not about one node: a listener that another test left
    // behind would make it true.
    EXPECT_FALSE(isBroadcastAwaited(Event::EnterFrame));
    leaf->addEventListener(Event::EnterFrame, hear);
    EXPECT_TRUE(isBroadcastAwaited(Event::EnterFrame));
    broadcast(Event::EnterFrame);
    EXPECT_EQ(listener->heard, u"leaf^ "_s);
    listener = nullptr; // a listener ends with its owner
    EXPECT_FALSE(isBroadcastAwaited(Event::EnterFrame));
}

} // namespace

/*
 * Tests tweens, which move named properties of a target over time, on the standing clock.
 * Durations and delays are given in seconds, while the clock advances in milliseconds. A tween
 * reads its start values when its delay is over, and at that moment takes its properties from
 * earlier tweens of the same target. The tests follow values and callbacks through delays,
 * takeovers, stops, errors and the loss of the target, and check that no frames are asked for once
 * nothing moves.
 */
#include "printers.h"
#include "runtime/time/frames.h"
#include "runtime/time/tween.h"
#include "standing_clock.h"

using namespace rillex;

namespace {

struct Tweens : StandingClock {
    Ref<Box> box = make<Box>();
    static constexpr auto linear = &ease::linear;
};

TEST_F(Tweens, MoveFromWhereThingsAreWhenTheDelayIsOver)
{
    box->setWidth(10);
    const Callback<> start { box.get(), [this] {
                                box->notes += u"start at %1"_s.arg(box->x());
                                box->setX(20);
                            } };
    tween(box, 1, { { u"x"_s, 120 }, { u"width"_s, 20 } }, { .delay = 0.5, .ease = linear, .onStart = start, .onComplete = box->note(u"end"_s) });
    // Changed after the call but before the delay is over, so the start callback sees 5. It then
    // sets 20 itself, and the way to 120 begins there.
    box->setX(5);
    Clock::advance(400);
    EXPECT_EQ(box->x(), 5);
    EXPECT_FALSE(Frames::isRequested()); // waiting costs nothing
    Clock::advance(600);
    // Half of the second after the delay is gone: 20 + 100 / 2 = 70, and the width is 10 + 10 / 2
    // = 15.
    EXPECT_NEAR(box->x(), 70, 1e-9);
    EXPECT_EQ(box->width(), 15);
    Clock::advance(500);
    EXPECT_EQ(box->x(), 120);
    EXPECT_EQ(box->notes, QStringList({ u"start at 5"_s, u"end"_s }));
    EXPECT_FALSE(isTweening(box));
    Clock::advance(frameMilliseconds);
    EXPECT_FALSE(Frames::isRequested());
}

TEST_F(Tweens, StartPartWayOrEndInsideTheCall)
{
    tween(box, 1, { { u"x"_s, 100 } }, { .delay = -0.5, .ease = linear });
    // The negative delay counts as half a second already gone, so 100 milliseconds later the tween
    // is at 0.6 of its way.
    Clock::advance(100);
    EXPECT_NEAR(box->x(), 60, 1e-9);

    // A tween without duration runs all its callbacks before the call returns. It also takes x
    // from the tween above, which then has nothing left to move.
    tween(box, 0, { { u"x"_s, 0.1 } }, { .onStart = box->note(u"start"_s), .onUpdate = box->note(u"update"_s), .onComplete = box->note(u"end"_s) });
    EXPECT_EQ(box->x(), 0.1);
    EXPECT_EQ(box->notes, QStringList({ u"start"_s, u"update"_s, u"end"_s }));
    EXPECT_FALSE(isTweening(box));
}

TEST_F(Tweens, TakeOnlyTheirOwnPropertiesFromOthers)
{
    tween(box, 1, { { u"x"_s, 100 }, { u"width"_s, 100 } }, { .ease = linear, .onComplete = box->note(u"both"_s) });
    // While it waits, this one leaves x to the tween above.
    tween(box, 1, { { u"x"_s, 500 } }, { .delay = 2, .onComplete = box->note(u"later"_s) });
    Clock::advance(500);
    // It starts at once from 50 and takes x from both earlier tweens. After half of its 0.2
    // seconds x is 25, while the first tween has brought the width to 60.
    tween(box, 0.2, { { u"x"_s, 0 } }, { .ease = linear, .onComplete = box->note(u"back"_s) });
    Clock::advance(100);
    EXPECT_NEAR(box->x(), 25, 1e-9);
    EXPECT_EQ(box->width(), 60);
    Clock::advance(400);
    EXPECT_EQ(box->x(), 0);
    // The first tween lost x but still completes with its width.
    EXPECT_EQ(box->notes, QStringList({ u"back"_s, u"both"_s }));

    // The one that still waited was earlier too: it has no property left.
    EXPECT_FALSE(isTweening(box));
    // Goes well past the two seconds for which the robbed tween was to wait, to see that it does
    // not come back.
    Clock::advance(3000);
    EXPECT_EQ(box->x(), 0);
    EXPECT_EQ(box->notes.size(), 2);
}

TEST_F(Tweens, FollowEachOther)
{
    tween(box, 1, { { u"x"_s, 100 } }, { .ease = linear });
    tween(box, 1, { { u"x"_s, 0 } }, { .delay = 0.5, .ease = linear });
    Clock::advance(400);
    EXPECT_NEAR(box->x(), 40, 1e-9);
    Clock::advance(600);
    // The second tween takes over at about 50 after half a second, and half of its own second
    // later it is halfway to 0.
    EXPECT_NEAR(box->x(), 25, 1);
}

TEST_F(Tweens, StopFromInsideTheirCallbacks)
{
    const auto other = make<Box>();
    // Runs inside an update, so tweens are removed and added while they are being gone through.
    // The new one must survive this and finish.
    const Callback<> stopAll { box.get(), [&] {
                                  stopTweens(box);
                                  stopTweens(other, u"x"_s);
                                  tween(box, 0.1, { { u"width"_s, 7 } }, { .onComplete = box->note(u"anew"_s) });
                              } };
    tween(box, 1, { { u"x"_s, 100 } }, { .onUpdate = stopAll, .onComplete = box->note(u"never"_s) });
    tween(other, 1, { { u"x"_s, 100 }, { u"width"_s, 100 } }, { .onComplete = box->note(u"other"_s) });
    Clock::advance(2000);
    // The tween may have taken a step before its update callback stopped it, so x need not be 0.
    EXPECT_LT(box->x(), 10);
    EXPECT_EQ(box->width(), 7);
    EXPECT_EQ(other->x(), 0);
    // Stopping x alone leaves the other property moving, and that tween still completes.
    EXPECT_EQ(other->width(), 100);
    EXPECT_EQ(box->notes, QStringList({ u"anew"_s, u"other"_s }));
}

TEST_F(Tweens, EndWithTheirTarget)
{
    const auto witness = make<Box>();
    auto target = make<Box>();
    // The target is released in the middle of its own update, and the tween must end there without
    // completing.
    tween(target, 1, { { u"x"_s, 100 } }, { .onUpdate = [&] { target = nullptr; }, .onComplete = witness->note(u"never"_s) });
    // Nothing but the call holds this box, and the tween does not keep it alive.
    tween(make<Box>(), 0.1, { { u"x"_s, 100 } }, { .onComplete = witness->note(u"never"_s) });
    Clock::advance(2000);
    EXPECT_FALSE(target);
    EXPECT_FALSE(Frames::isRequested());
    EXPECT_EQ(witness->notes, QStringList());
}

TEST_F(Tweens, EndAloneWithAnError)
{
    const auto other = make<Box>();
    tween(box, 0.1, { { u"x"_s, 100 } }, { .onUpdate = [] { throw std::runtime_error("broken"); }, .onComplete = box->note(u"never"_s) });
    tween(other, 0.1, { { u"x"_s, 100 } });
    Clock::advance(200);
    // A single line shows that the tween ended at the first error instead of failing again in each
    // frame.
    EXPECT_EQ(logged, QStringList { u"Error in a tween: broken"_s });
    EXPECT_FALSE(isTweening(box));
    EXPECT_EQ(box->notes, QStringList());
    EXPECT_EQ(other->x(), 100);
}

TEST_F(Tweens, MoveRecordsAndSteps)
{
    // A record serves as a target just as an object with a property table does.
    const auto values = record({ { u"angle"_s, 90 } });
    QList<double> steps;
    tween(values, 0.1, { { u"angle"_s, 0 } }, { .ease = linear });
    tweenSteps(values, u"tint"_s, 0.05, [&](double part) { steps += part; });
    Clock::advance(50);
    EXPECT_NEAR(values->get(u"angle"_s).toNumber(), 45, 1e-9);
    // The 50 milliseconds hold three frames, at one third, two thirds and the whole of the time.
    ASSERT_EQ(steps.size(), 3);
    EXPECT_NEAR(steps.at(0), ease::quadOut(1.0 / 3), 1e-9); // the ease when none is given
    EXPECT_EQ(steps.at(2), 1);
}

} // namespace

TEST_F(StandingClock, ATweenThatCannotCompleteSaysThatItIsLost)
{
    const auto witness = make<Box>();
    // The callbacks belong to the witness and not to the target, so they can still be called when
    // the target is gone.
    const auto watched = [&](const QString& name) {
        return TweenOptions { .onComplete = witness->note(name + u" done"_s), .onLost = witness->note(name + u" lost"_s) };
    };
    auto released = make<Box>();
    tween(released, 1, { { u"x"_s, 1 } }, watched(u"released"_s));
    tween(witness, 1, { { u"x"_s, 1 } }, watched(u"earlier"_s));
    // Takes x, the only property of the tween before it, which is therefore lost as soon as this
    // one starts.
    tween(witness, 1, { { u"x"_s, 2 } }, watched(u"later"_s));
    released = nullptr;
    Clock::advance(2000);
    // The released target is noticed only when the clock moves on, so its note comes after that of
    // the tween that was replaced.
    EXPECT_EQ(witness->notes, QStringList({ u"earlier lost"_s, u"released lost"_s, u"later done"_s }));
}

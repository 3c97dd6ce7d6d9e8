/*
 * Plays a Motion on a Box under the standing clock and compares the box's properties with values
 * worked out by hand. A motion has one ease for its whole run, which turns the real time into a
 * time along the paths; each path then finds its section and applies the ease of that section. The
 * expected values follow the same two steps, through shaped and partOfPowerOut.
 */
#include "printers.h"
#include "runtime/time/motion.h"
#include "standing_clock.h"

using namespace rillex;

namespace {

// The part of a power ease-out up to "fraction", stretched to the whole.
Ease partOfPowerOut(double exponent, double fraction)
{
    // Dividing by the value at the fraction makes the part end at 1, so the fraction must not be
    // 0.
    return [=](double part) { return ease::powerOut(exponent)(part * fraction) / ease::powerOut(exponent)(fraction); };
}

// Both objects exist before the constructor's body links them. The listener notes the end, which
// lets a test see that a stopped motion says nothing.
struct Motions : StandingClock {
    Motions()
    {
        motion->target = box.get();
        motion->ease = ease::powerOut(3);
        motion->addEventListener(Motion::End, { box.get(), [this](Event&) { box->notes += u"end"_s; } });
    }
    // Where the run is after "milliseconds", with its own ease.
    double shaped(double milliseconds) const { return ease::powerOut(3)(milliseconds / motion->duration) * motion->duration; }

    Ref<Box> box = make<Box>();
    Ref<Motion> motion = make<Motion>();
};

TEST_F(Motions, ThrowAListToItsRest)
{
    // A point has a time, a value and the ease that leads up to it; the first point is the start.
    motion->paths = { { u"x"_s, { { 0, 0 }, { 1448.32, 837, partOfPowerOut(3, 0.62) } } } };
    motion->duration = 1448.32;
    motion->play();
    Clock::advance(300);
    EXPECT_NEAR(box->x(), 837 * partOfPowerOut(3, 0.62)(shaped(300) / 1448.32), 1e-6);
    Clock::advance(1148);
    // After 1448 of 1448.32 milliseconds it still plays. The next one goes past the end, yet the
    // value is exactly that of the last point.
    EXPECT_TRUE(motion->isPlaying());
    Clock::advance(1);
    EXPECT_EQ(box->x(), 837);
    EXPECT_FALSE(motion->isPlaying());
    EXPECT_EQ(box->notes, QStringList { u"end"_s });
}

TEST_F(Motions, SwingBackFromBeyondTheEnd)
{
    motion->paths = {
        { u"x"_s,
            { { 0, 2500 }, { 611.06, 3000, partOfPowerOut(3, 0.26158) }, { 811.06, 3025, ease::powerOut(2) }, { 1411.06, 3000, ease::sine(0.25) } } },
        { u"width"_s, { { 0, 1 }, { 0, 50 }, { 100, 80 } } }, // a jump, a short way, then rest
    };
    motion->duration = 1411.06;
    motion->play();
    Clock::advance(frameMilliseconds);
    // The sums below hold only while this time lies in the first section of each path, under
    // 611.06 and under 100.
    const double time = shaped(frameMilliseconds);
    EXPECT_NEAR(box->x(), 2500 + 500 * partOfPowerOut(3, 0.26158)(time / 611.06), 1e-6);
    // The width is a whole number, so the fraction is cut off.
    EXPECT_EQ(box->width(), static_cast<int>(50 + 30 * time / 100));

    double farthest = 0;
    while (motion->isPlaying()) {
        Clock::advance(frameMilliseconds);
        farthest = std::max(farthest, box->x());
    }
    // The highest point of the path is 3025, at 811.06. Looking once a frame may miss the peak
    // itself, but not by more than 5.
    EXPECT_GT(farthest, 3020);
    EXPECT_LE(farthest, 3025);
    EXPECT_EQ(box->x(), 3000);
    EXPECT_EQ(box->width(), 80);
}

TEST_F(Motions, LiveUntilTheyHaveReportedAndStopInSilence)
{
    motion->paths = { { u"x"_s, { { 0, 0 }, { 100, 100 } } } };
    motion->duration = 100;
    motion->play();
    Clock::advance(50);
    const double reached = box->x();
    motion->stop();
    Clock::advance(200);
    EXPECT_GT(reached, 0);
    EXPECT_EQ(box->x(), reached);
    EXPECT_EQ(box->notes, QStringList());

    const Weak<Motion> watched = motion;
    // Playing again starts from the beginning: going on from 50 would have ended it before the 90
    // milliseconds below were over.
    motion->play();
    // From here on the test holds no reference, so the motion has to be kept alive by its own
    // playing until the end is reported.
    motion = nullptr;
    Clock::advance(90);
    EXPECT_TRUE(watched);
    Clock::advance(10);
    EXPECT_EQ(box->x(), 100);
    EXPECT_EQ(box->notes, QStringList { u"end"_s });
    EXPECT_FALSE(watched);
}

} // namespace

/*
 * Checks how a throw is turned into keyframes and played. The helper fills in the vertical motion
 * alone, then setup() turns velocity, position and bounds into a path and says whether there is
 * anything to play. The tests read that path directly, play it frame by frame on a clock they move
 * by hand, or bend its resting place with a filter. A negative velocity moves the position upward
 * in value, towards the maximum.
 */
#include "custom/view/scroller/throw_effect.h"

#include "printers.h"
#include "runtime/object/value.h"
#include "runtime/time/clock.h"

#include <gtest/gtest.h>

using namespace rillex;
using namespace rillex::custom;

namespace {

Ref<ThrowEffect> thrown(double velocity, double position, double minimum, double maximum)
{
    const auto effect = make<ThrowEffect>();
    effect->decelerationFactor = 0.998;
    // In order: the property to write, velocity in pixels per millisecond, start, and the two
    // bounds. The horizontal motion is left alone, which is why finalPosition() has an x of 0
    // below.
    effect->y = { u"v"_s, velocity, position, minimum, maximum };
    return effect;
}

TEST(ThrowEffect, RestsOrRunsOverAnEndAndSettles)
{
    // An overshoot takes 200 ms outward and 600 ms back. The second case meets the maximum at
    // 611.06, swings to 3025 at 811.06 and rests at 3000 at 1411.06. An empty list stands for a
    // setup() that returns false: at rest inside the bounds there is nothing to do, while at rest
    // outside them the way back alone takes 600 ms.
    const struct {
        double velocity, position, minimum, maximum;
        QList<QPointF> keyframes; // time, value
    } cases[] {
        { -1.075, 0, 0, 3000, { { 0, 0 }, { 1448.32, 837 } } },
        { -1.075, 2500, 0, 3000, { { 0, 2500 }, { 611.06, 3000 }, { 811.06, 3025 }, { 1411.06, 3000 } } },
        { 1, 100, 0, 1000, { { 0, 100 }, { 104.65, 0 }, { 304.65, -80 }, { 904.65, 0 } } },
        { 1, 0, 0, 1000, { { 0, 0 }, { 0, 0 }, { 200, -101 }, { 800, 0 } } }, // from the end outward
        { 0, 50, 0, 1000, {} }, { 0, -50, 0, 1000, { { 0, -50 }, { 600, 0 } } },
        { -0.1, -300, 0, 1000, { { 0, -300 }, { 372, 0 } } }, // outside, and too slow to come back by itself
        { 0.5, -60, 0, 1000, { { 0, -60 }, { 200, -110 }, { 800, 0 } } }, { 0.005, 50, 0, 1000, { { 0, 50 }, { 0, 50 } } }, // spent before it began
    };
    for (const auto& [velocity, position, minimum, maximum, keyframes] : cases) {
        SCOPED_TRACE(velocity);
        const Ref<ThrowEffect> effect = thrown(velocity, position, minimum, maximum);
        ASSERT_EQ(effect->setup(), !keyframes.isEmpty());
        if (keyframes.isEmpty())
            continue;
        const QList<Keyframe>& made = effect->paths.first().keyframes;
        ASSERT_EQ(made.size(), keyframes.size());
        for (qsizetype i = 0; i < made.size(); ++i) {
            EXPECT_NEAR(made.at(i).time, keyframes.at(i).x(), 0.01);
            // Values are compared exactly although times get a tolerance, so positions have to
            // come out as whole pixels here.
            EXPECT_EQ(made.at(i).value, keyframes.at(i).y());
        }
        EXPECT_EQ(effect->duration, made.last().time);
        EXPECT_EQ(effect->finalPosition(), QPointF(0, keyframes.last().y()));
    }
}

TEST(ThrowEffect, MovesItsTargetSmoothlyToTheEnd)
{
    Clock::stand(QDateTime(QDate(2024, 3, 14), QTime(12, 0)));
    const auto target = record({ { u"v"_s, 2500 } });
    const Ref<ThrowEffect> effect = thrown(-1.075, 2500, 0, 3000);
    effect->target = target;
    ASSERT_TRUE(effect->setup());
    effect->play();
    double last = 2500;
    double longestStep = 0;
    while (effect->isPlaying()) {
        // The standing clock moves by this call alone, so the effect sees evenly spaced frames and
        // the longest step can be judged.
        Clock::advance(frameMilliseconds);
        const double now = target->get(u"v"_s).toNumber();
        EXPECT_TRUE(std::isfinite(now));
        longestStep = std::max(longestStep, std::abs(now - last));
        last = now;
    }
    EXPECT_EQ(last, 3000);
    EXPECT_LT(longestStep, 60);
    Clock::reset();
}

TEST(ThrowEffect, LetsItsFilterChooseWhereItRests)
{
    const Ref<ThrowEffect> effect = thrown(-1.075, 0, 0, 3000);
    // The free throw would rest at 837, which the filter rounds to 800.
    effect->finalPositionFilterFunction = [](double position, const QString&) { return std::round(position / 100) * 100; };
    ASSERT_TRUE(effect->setup());
    EXPECT_EQ(effect->finalPosition().y(), 800);
    // The same effect is set up again, now without speed. It would have nothing to play at 130,
    // but the filter wants 100, so setup() has to return true.
    effect->y = { u"v"_s, 0, 130, 0, 3000 };
    ASSERT_TRUE(effect->setup());
    EXPECT_EQ(effect->finalPosition().y(), 100);
}

} // namespace

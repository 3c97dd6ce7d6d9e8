/*
 * Looks up easing curves by name and compares them with known values at a quarter of the time. A
 * curve is a function from the part of time gone by to the part of the way covered, and it may
 * leave the range from 0 to 1 in between, as Back does. Further tests cover unknown names and the
 * sine that speeds up and then slows down.
 */
#include "runtime/time/ease.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

struct Curve {
    const char16_t* name;
    double in, out, both; // at a quarter, a quarter and a quarter of the time
};

TEST(Eases, FollowTheirCurves)
{
    // For Quad, in is 0.25² = 0.0625, out is 1 - 0.75² = 0.4375, and both is half of 0.5², which
    // is 0.125.
    const Curve curves[] {
        { u"Linear", 0.25, 0.25, 0.25 },
        { u"Quad", 0.0625, 0.4375, 0.125 },
        { u"Cubic", 0.015625, 0.578125, 0.0625 },
        { u"Quart", 0.00390625, 0.68359375, 0.03125 },
        { u"Quint", 0.0009765625, 0.7626953125, 0.015625 },
        { u"Strong", 0.0009765625, 0.7626953125, 0.015625 },
        { u"Sine", 0.0761204675, 0.3826834324, 0.1464466094 },
        { u"Expo", 0.0055242717, 0.8232233047, 0.015625 },
        { u"Circ", 0.0317541634, 0.6614378278, 0.0669872981 },
        { u"Back", -0.0641365625, 0.8174096875, -0.0996818437 },
        { u"Elastic", -0.0055242717, 0.9116116524, 0.0119694444 },
        { u"Bounce", 0.02734375, 0.47265625, 0.1171875 },
    };
    for (const Curve& curve : curves) {
        const QString name = QString::fromUtf16(curve.name);
        SCOPED_TRACE(name.toStdString());
        EXPECT_NEAR(ease::named(name + u".easeIn"_s)(0.25), curve.in, 1e-9);
        EXPECT_NEAR(ease::named(name + u".easeOut"_s)(0.25), curve.out, 1e-9);
        EXPECT_NEAR(ease::named(name + u".easeInOut"_s)(0.25), curve.both, 1e-9);
        for (const QString& direction : { u".easeIn"_s, u".easeOut"_s, u".easeInOut"_s }) {
            const Ease ease = ease::named(name + direction);
            // The ends are compared exactly, so that nothing moved by a curve starts or stops
            // slightly off its place.
            EXPECT_EQ(ease(0), 0);
            EXPECT_EQ(ease(1), 1);
            EXPECT_NEAR(ease(0.5 - 1e-9), ease(0.5 + 1e-9), 1e-3); // no jump where the halves meet
        }
    }
}

TEST(Eases, AreLinearUnderAnyOtherName)
{
    // A name must match to the letter, including case and blanks; otherwise the part of time comes
    // back unchanged.
    for (const QString& name : { u""_s, u"Quad"_s, u"quad.easeOut"_s, u"Quad.easeout"_s, u"Quad.easeOut "_s, u".easeIn"_s })
        EXPECT_EQ(ease::named(name)(0.3), 0.3) << name.toStdString();
}

TEST(Eases, SpeedUpAndSlowDownAlongASine)
{
    const Ease sine = ease::sine(0.25);
    EXPECT_EQ(sine(0), 0);
    // Halfway through the first quarter it is still gathering speed; 0.625 is halfway through the
    // remaining three quarters, where it slows down.
    EXPECT_NEAR(sine(0.125), 0.25 * (1 - std::sqrt(0.5)), 1e-12);
    EXPECT_NEAR(sine(0.25), 0.25, 1e-12);
    EXPECT_NEAR(sine(0.625), 0.25 + 0.75 * std::sqrt(0.5), 1e-12);
    EXPECT_EQ(sine(1), 1);
    // Here the slowing part has no length, and the curve must still end at 1.
    EXPECT_EQ(ease::sine(1)(1), 1);
}

} // namespace

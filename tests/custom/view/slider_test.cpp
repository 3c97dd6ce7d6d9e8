/*
 * Tests a horizontal slider by dragging its thumb, by pressing its track and by setting values
 * from code. While a drag runs, each new value is told as VALUE_CHANGING; VALUE_CHANGE comes at
 * the end, and only if the value differs from the one at the start. Values set from code are not
 * announced.
 */
#include "custom/toolkit_stage.h"
#include "custom/view/controls/hslider/h_slider_sprite.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

struct Slider : ToolkitStage {
    Slider()
    {
        slider->setValue(50);
        listen(*slider, { HSliderSprite::VALUE_CHANGE, HSliderSprite::VALUE_CHANGING });
    }

    // The thumb's middle travels from 12 to 128, so 116 pixels stand for 100 units: 50 is at 12 +
    // 58 = 70, 25 at 41 and 75 at 99.
    HSliderSprite* slider = show(make<HSliderSprite>(), 0, 0, 140, 30);
};

TEST_F(Slider, FollowsADragUntilTheRelease)
{
    EXPECT_EQ(slider->childAt(1)->x(), 70);
    move(72, 15);
    // The press is 2 pixels right of the thumb's middle and that distance is kept, so 101 puts the
    // middle at 99, which is 75. The height of 300 does not end the drag.
    press(72, 15);
    move(101, 300);
    EXPECT_EQ(slider->value(), 75);
    EXPECT_EQ(heard(), QStringList { HSliderSprite::VALUE_CHANGING });
    // The release ends the drag without moving the thumb to where it happened.
    release(2000, 2000);
    EXPECT_EQ(heard(), QStringList { HSliderSprite::VALUE_CHANGE });
    move(20, 15);
    EXPECT_EQ(slider->value(), 75);

    // Past the end, and back to where it began
    move(99, 15);
    press(99, 15);
    move(500, 15);
    EXPECT_EQ(slider->value(), 100);
    move(99, 15);
    // Losing the stage's activity ends the drag like a release. The value is 75 again as at the
    // press, so no VALUE_CHANGE follows the two steps.
    stage().deactivate();
    EXPECT_EQ(heard(), (QStringList { HSliderSprite::VALUE_CHANGING, HSliderSprite::VALUE_CHANGING }));
    move(20, 15);
    EXPECT_EQ(heard().size(), 0);
}

TEST_F(Slider, JumpsToAPressOnItsTrack)
{
    click(12 + 29, 20); // beside the thin bar
    EXPECT_EQ(slider->value(), 25);
    EXPECT_EQ(heard(), QStringList { HSliderSprite::VALUE_CHANGE });
}

TEST_F(Slider, SnapsToItsSteps)
{
    // Whole numbers are cut, not rounded: 49.9 gives 49. Steps round to the nearest with halves
    // upward: 0.625 / 0.25 = 2.5 becomes 3 steps, 0.75. The maximum counts as a stop of its own,
    // so 9.8 goes to 10 but 9.4 to 9. Steps of zero or below do not snap, and a step of 1e-20 must
    // survive a count of 5e19, more than a 64-bit integer holds.
    const struct {
        double minimum, maximum, step;
        bool whole;
        double given, value;
    } cases[] {
        { 0, 100, 1, true, 49.9, 49 },
        { 0, 100, 1, true, -2.7, 0 },
        { 0, 1, 0.25, false, 0.6, 0.5 },
        { 0, 1, 0.25, false, 0.625, 0.75 },
        { 0, 1, 0.25, false, 0.9, 1 },
        { 0, 10, 2, true, 3, 4 },
        { 0, 10, 2, false, 9.5, 10 },
        { 0, 10, 3, false, 9.8, 10 }, // the maximum is no multiple of the step
        { 0, 10, 3, false, 9.4, 9 },
        { 0, 10, 0, false, 3.21, 3.21 },
        { 5, 5, 1, true, 7, 5 },
        { 0, 10, -1, true, 7, 7 },
        { 0, 10, 1, true, notANumber, 0 },
        { 0, 1, 1e-20, false, 0.5, 0.5 },
    };
    for (const auto& [minimum, maximum, step, whole, given, value] : cases) {
        slider->setStepSize(step);
        slider->setBoolForceInteger(whole);
        slider->setMinimum(minimum);
        slider->setMaximum(maximum);
        slider->setValue(given);
        EXPECT_EQ(slider->value(), value) << given << " by " << step;
        // With equal bounds the share of the range would be 0 / 0, and the thumb must not take
        // that as its position.
        EXPECT_TRUE(std::isfinite(slider->childAt(1)->x()));
    }
    slider->setMinimum(5);
    slider->setMaximum(5);
    click(100, 15);
    EXPECT_EQ(slider->value(), 5);
    EXPECT_EQ(heard().size(), 0);
}

} // namespace

/*
 * Drives the touch helper through a stage with simulated presses, moves and releases, and notes
 * each callback as a line of text. A press starts the watch, a move past the slop begins the drag,
 * and the release reports the end and, after a drag, a throw with its velocity. heard() hands over
 * the lines gathered since it was last asked, so each expectation covers one phase. Each round
 * ends with endTouchScroll(), so that the next press starts anew.
 */
#include "custom/toolkit_stage.h"
#include "custom/view/scroller/touch_scroll_helper.h"
#include "runtime/display/device.h"
#include "runtime/time/clock.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

struct Touch : ToolkitStage {
    Touch()
    {
        advance(std::ceil(Clock::now()) - Clock::now()); // samples count in whole milliseconds
        touch->scrollSlop = 13;
        touch->maxScrollRate = 30;
        touch->scrollBeginFunction = { &stage(), [this] { told += u"begin"_s; } };
        touch->dragFunction = { &stage(), [this](QPointF offset) { told += u"drag %1,%2"_s.arg(offset.x()).arg(offset.y()); } };
        touch->mouseUpFunction = { &stage(), [this] { told += u"up"_s; } };
        touch->throwFunction = { &stage(), [this](QPointF velocity) {
                                    told += u"throw"_s;
                                    thrown = velocity;
                                } };
        stage().addEventListener(
            PointerEvent::Down, { touch.get(), [this](Event& event) { touch->startScrollWatch(static_cast<PointerEvent&>(event), &stage()); } });
    }

    // As a default member initializer this runs before the constructor's body, which already uses
    // the helper.
    Ref<TouchScrollHelper> touch = make<TouchScrollHelper>();
    QPointF thrown;
};

TEST_F(Touch, BeginsToDragWhereItLeavesTheSlop)
{
    // The slop of 13 is measured on each axis that can scroll, not along the diagonal: (12, -12)
    // is 17 pixels long and still starts nothing, while exactly 13 is enough. For (20, 10) the
    // long axis keeps 20 - 13 = 7 and the other the same share, 10 * 7 / 20 = 3.5, told as 3. An
    // axis that cannot scroll keeps its full way, as the 50 in "50,-7".
    const struct {
        bool horizontally, vertically;
        QPointF way;
        QString drag;
    } cases[] {
        { true, true, { 20, 10 }, u"drag 7,3"_s },
        { true, true, { 12, -12 }, {} },
        { false, true, { 50, -20 }, u"drag 50,-7"_s },
        { false, true, { 50, 12 }, {} },
        { true, false, { -13, 40 }, u"drag 0,40"_s },
        { false, false, { 50, 50 }, {} },
    };
    for (const auto& [horizontally, vertically, way, drag] : cases) {
        touch->canScrollHorizontally = horizontally;
        touch->canScrollVertically = vertically;
        press(100, 100);
        move(100 + way.x(), 100 + way.y());
        EXPECT_EQ(heard(), drag.isEmpty() ? QStringList() : QStringList({ u"begin"_s, drag }));
        release(100 + way.x(), 100 + way.y());
        EXPECT_EQ(heard(), drag.isEmpty() ? QStringList(u"up"_s) : QStringList({ u"up"_s, u"throw"_s }));
        touch->endTouchScroll();
    }
}

TEST_F(Touch, ThrowsWithTheSpeedOfItsLastMovement)
{
    // The steps run at 20/32 = 0.625, 36/33 = 1.0909 and 44/33 = 1.3333 pixels per millisecond.
    // Weights of 1, 1.33 and 1.66 in favour of the later ones give 1.0750, while the iOS case is
    // the plain mean, 100/98 = 1.0204. At 100 dpi ten inches a second are 1 pixel per millisecond.
    const struct {
        QString system;
        double dpi;
        double velocity;
    } cases[] {
        { u"Linux"_s, 160, -1.0750 }, { u"iOS 9"_s, 160, -1.0204 }, { u"Linux"_s, 100, -1 }, // no faster than ten inches a second
        { u"Linux"_s, 1300, 0 }, // that many pixels are slow here
    };
    for (const auto& [system, dpi, velocity] : cases) {
        Device::setCurrent({ .system = system, .dpi = dpi });
        press(100, 500);
        advance(32);
        move(100, 480);
        advance(33);
        move(100, 444); // waits for the next step
        // At 30 steps a second one lasts 33.3 ms, so the move made after 33 is still held back.
        // The extra half millisecond lets it through, and the next advance completes 33 ms.
        advance(0.5);
        advance(32.5);
        move(100, 400);
        release(100, 400);
        EXPECT_EQ(heard().last(), u"throw"_s);
        EXPECT_NEAR(thrown.y(), velocity, 0.0001) << qPrintable(system) << dpi;
        touch->endTouchScroll();
        // Brings the round to 100 ms in all, so the next one starts on a whole millisecond again.
        advance(2);
    }
}

} // namespace

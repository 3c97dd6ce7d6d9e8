/*
 * Moves a list of rows by calls, wheel, finger and scroll bar, and checks the events told, in
 * their order, along with the resulting positions. Time is simulated: moves during a drag may be
 * held back and joined, and a released list glides on, so tests advance the clock before they
 * look. The vertical offset grows as the content moves up, so the content's y is its negative.
 * Every way of moving shares one position and one range, which is why one of them can interrupt
 * another.
 */
#include "custom/toolkit_stage.h"
#include "custom/view/scroller/sprite_scroll_event.h"
#include "custom/view/scroller/sprite_scroller.h"
#include "runtime/time/clock.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

// Rows of 40 pixels, 300 x 300 of them in view.
class RowList : public SpriteScroller {
public:
    int rows = 30;
    int clicks = 0;

    explicit RowList(bool showBarsOnHover = false)
    {
        setCanScrollHorizontally(false);
        _boolShowScrollOnHover = showBarsOnHover;
    }
    // The range follows from the rows: 30 of them give 30 * 40 - 300 = 900. A test that changes
    // rows must call resize() to make the new number count.
    void resize() override
    {
        SpriteScroller::resize();
        setMaxVerticalScrollPosition(rows * 40 - unscaledHeight);
    }
    Sprite& content() { return *viewport; }
    VerticalSpriteScrollBar& bar() { return *uiVerticalScrollBar; }
    // The bar's first child is the thumb.
    DisplayObject& thumb() { return *uiVerticalScrollBar->childAt(0); }

protected:
    void createChildren() override
    {
        SpriteScroller::createChildren();
        for (int row = 0; row < rows; ++row) {
            const auto element = addElement(make<Sprite>());
            element->graphics().beginFill(0xff0000 + row);
            element->graphics().drawRect(0, 0, 300, 40);
            element->graphics().endFill();
            element->setY(row * 40);
            // Counts the clicks that reach a row. This is how the tests tell a tap, which is
            // passed on to the content, from a drag, which is not.
            element->addEventListener(PointerEvent::Click, { this, [this](Event&) { ++clicks; } });
        }
        createScrollBars();
        enableScroll();
        resize();
    }
};

const QString begin = u"begin"_s;

struct Scroller : ToolkitStage {
    Scroller()
    {
        using Type = SpriteScrollerEventConstants;
        list->setClipRect(QRectF(0, 0, 300, 300));
        const std::pair<QString, QString> types[] {
            { Type::SCROLL_BEGIN, begin },
            { Type::SCROLL, u"change"_s },
            { Type::SCROLL_COMPLETE, u"complete"_s },
            { Type::SCROLL_COMPLETE_MANUAL, u"manual"_s },
        };
        for (const auto& [type, name] : types) {
            list->addEventListener(type, { list, [this, name](Event& event) {
                                              const Value& data = static_cast<SpriteScrollEvent&>(event).data;
                                              // Events without data are told by name alone, as
                                              // "begin" is. The others add both offsets, as in
                                              // "change 0,80".
                                              told += data.isNone() ? name : u"%1 %2,%3"_s.arg(name, data[u"h"_s].toText(), data[u"v"_s].toText());
                                          } });
        }
    }

    // Moves up or down in steps, ten milliseconds each.
    void drag(double fromY, double toY, int steps)
    {
        // The clock advances before each move, because the speed of the finger decides whether the
        // list glides on after the release.
        for (int step = 1; step <= steps; ++step) {
            advance(10);
            move(100, fromY + (toY - fromY) * step / steps);
        }
    }
    void flick()
    {
        // Travels 100 pixels in 100 milliseconds and lets go while still in motion, so the list
        // keeps gliding.
        press(100, 250);
        drag(250, 150, 10);
        release(100, 150);
    }

    RowList* list = show(make<RowList>(), 0, 0, 300, 300);
};

TEST_F(Scroller, MovesByCallsWithinItsRange)
{
    // The range ends at 900, so 950 is cut to that.
    list->doManualScroll(0, 950);
    EXPECT_EQ(heard(), (QStringList { u"change 0,0"_s, u"change 0,900"_s, u"complete 0,900"_s, u"manual 0,900"_s }));
    EXPECT_EQ(list->content().y(), -900);

    // Moves without telling anyone, and drops the fraction of a pixel.
    list->scrollTo(50, 600.7);
    EXPECT_EQ(heard(), QStringList());
    EXPECT_EQ(list->content().y(), -600);
    // The position of 600 no longer fits and is pulled back to 400, and this is told. The content
    // is then as high as the range plus the view, 400 + 300.
    list->setMaxVerticalScrollPosition(400);
    EXPECT_EQ(heard(), QStringList { u"change 0,400"_s });
    EXPECT_EQ(list->bar().contentHeight(), 700);
    // A negative range counts as 0, and with nothing to scroll the thumb has no height.
    list->setMaxVerticalScrollPosition(-5);
    EXPECT_EQ(heard(), QStringList { u"change 0,0"_s });
    EXPECT_EQ(list->thumb().height(), 0);
    // Comparisons with a value that is not a number are false, so a plain clamp could let it
    // through. The position must stay a usable number.
    list->setMaxVerticalScrollPosition(notANumber);
    list->setVerticalScrollPosition(notANumber);
    EXPECT_EQ(list->verticalScrollPosition(), 0);
}

TEST_F(Scroller, FollowsTheWheelWhileThePointerIsThere)
{
    list->scrollTo(0, 100);
    move(100, 100);
    wheel(100, 100, 3);
    EXPECT_EQ(heard(), (QStringList { begin, u"change 0,80"_s, u"complete 0,80"_s }));
    // Just 10 pixels are left, and the turn of the wheel is cut to them.
    list->scrollTo(0, 890);
    wheel(100, 100, -1);
    EXPECT_EQ(heard(), (QStringList { begin, u"change 0,900"_s, u"complete 0,900"_s }));
    // The first turn is beside the list, which is 300 wide; the second is over it but comes after
    // scrolling was disabled. Neither may move it.
    wheel(500, 100, 1);
    list->disableScroll();
    wheel(100, 100, 1);
    EXPECT_EQ(heard(), QStringList());
}

TEST_F(Scroller, TakesATapForAClick)
{
    press(100, 100);
    move(140, 112); // only the vertical way counts, and 13 pixels begin a drag
    release(140, 112);
    // No drag began, so there is no "begin", yet the release still tells a "complete".
    EXPECT_EQ(heard(), QStringList { u"complete 0,0"_s });
    EXPECT_EQ(list->clicks, 1);
}

TEST_F(Scroller, FollowsTheFingerAndGlidesOn)
{
    // The first 13 pixels are used up before the list follows: at 220 it stands at 250 - 220 - 13
    // = 17, at 200 at 47, and at 150 at 87.
    press(100, 250);
    move(100, 220);
    EXPECT_EQ(heard(), (QStringList { begin, u"change 0,0"_s, u"change 0,17"_s })); // from where it left the slop
    move(100, 200);
    move(100, 190);
    EXPECT_EQ(heard(), QStringList());
    advance(34); // waiting steps are joined
    EXPECT_EQ(heard(), (QStringList { u"change 0,17"_s, u"change 0,47"_s }));
    advance(16);
    move(100, 150);
    release(100, 150);
    // The press became a drag, so the row under the finger must not take the release for a click.
    EXPECT_EQ(list->clicks, 0);
    EXPECT_EQ(list->verticalScrollPosition(), 87);
    heard();

    double last = 87;
    // Follows the glide frame by frame. It may slow down but never turn back, and the loop ends
    // when the list itself reports that it rests.
    while (list->isScrolling()) {
        advance(frameMilliseconds);
        EXPECT_GE(list->verticalScrollPosition(), last);
        last = list->verticalScrollPosition();
    }
    EXPECT_GT(last, 300);
    EXPECT_EQ(heard().last(), u"complete 0,"_s + toText(last));
    // Once the glide is over, a press is a plain click again.
    click(100, 100);
    EXPECT_EQ(list->clicks, 1);
}

TEST_F(Scroller, StopsAtItsEnds)
{
    // Leaves 50 pixels of way, fewer than the flick covers, so the end is reached while the finger
    // is still down. Even so "complete" is told once.
    list->scrollTo(0, 850);
    flick();
    advance(3000);
    EXPECT_EQ(list->verticalScrollPosition(), 900);
    EXPECT_FALSE(list->isScrolling());
    EXPECT_EQ(heard().filter(u"complete"_s), QStringList { u"complete 0,900"_s });
    press(100, 50);
    // Pulls far beyond the top; the content must not come away from the edge.
    drag(50, 2000, 5);
    EXPECT_EQ(list->content().y(), 0);
}

TEST_F(Scroller, IsCaughtByTheNextPress)
{
    flick();
    advance(200);
    const double caught = list->verticalScrollPosition();
    heard();
    // The press alone ends the glide, and this is told at once with the place where the list was
    // caught.
    press(100, 100);
    EXPECT_EQ(heard(), QStringList { u"complete 0,"_s + toText(caught) });
    advance(500);
    EXPECT_EQ(list->verticalScrollPosition(), caught);
    move(100, 130);
    // The new drag counts from that place: 30 pixels down less the 13 that begin a drag make 17.
    EXPECT_EQ(list->verticalScrollPosition(), caught - 17);

    // So does the wheel, and a call of the owner
    release(100, 130);
    for (const bool byWheel : { true, false }) {
        flick();
        advance(100);
        if (byWheel)
            wheel(100, 100, 1);
        else
            list->doManualVerticalScroll(300);
        // Taken right after the interruption. If the old glide were still running, it would carry
        // the list away from here within the next half second.
        const double left = list->verticalScrollPosition();
        advance(500);
        EXPECT_EQ(list->verticalScrollPosition(), left);
    }
}

TEST_F(Scroller, GivesItsContentBackWhenItIsDisabled)
{
    flick();
    // Disabled in mid-glide, the list stays where it is, and the drag that follows does not move
    // it either.
    list->disableScroll();
    const double left = list->verticalScrollPosition();
    advance(500);
    press(100, 250);
    drag(250, 150, 10);
    release(100, 150);
    EXPECT_EQ(list->verticalScrollPosition(), left);
    // With scrolling off, clicks still reach the rows.
    click(100, 100);
    EXPECT_EQ(list->clicks, 1);
    list->enableScroll();
    flick();
    EXPECT_GT(list->verticalScrollPosition(), left);
}

TEST_F(Scroller, RestsWhereTheFingerHasRested)
{
    press(100, 250);
    drag(250, 150, 10);
    // The finger stays down but still. The speed of the drag must be forgotten by the time it
    // lifts, or the list would glide on as it does after flick().
    advance(300);
    const double held = list->verticalScrollPosition();
    release(100, 150);
    EXPECT_FALSE(list->isScrolling());
    advance(500);
    EXPECT_EQ(list->verticalScrollPosition(), held);
}

TEST_F(Scroller, LetsGoOfAllInTheMiddleOfADrag)
{
    // Everything is torn down from within the event that opens the drag, before the list has
    // moved.
    list->addEventListener(SpriteScrollerEventConstants::SCROLL_BEGIN, { list, [this](Event&) { list->removeAllItems(); } });
    // The fixture holds a plain pointer, so this reference keeps the list alive once the stage has
    // let go of it.
    const Ref<RowList> alive = list;
    press(100, 250);
    move(100, 200);
    stage().removeChild(list);
    heard();
    // The finger is still down and the pointer stays where the list was. None of this may reach it
    // any more.
    move(100, 100);
    wheel(100, 100, 1);
    release(100, 100);
    advance(500);
    EXPECT_EQ(heard(), QStringList());
}

TEST_F(Scroller, ShowsItsBarsOnlyUnderThePointerWhenAskedTo)
{
    RowList* hidden = show(make<RowList>(true), 400, 0, 300, 300);
    EXPECT_EQ(list->bar().alpha(), 1);
    EXPECT_EQ(hidden->bar().alpha(), 0);
    press(500, 250);
    EXPECT_EQ(hidden->bar().alpha(), 1);
    move(500, 100);
    move(100, 100);
    EXPECT_EQ(hidden->bar().alpha(), 1) << "it is still dragged";
    release(100, 100);
    // Leaves time for the list to come to rest after the release before the bar is expected to be
    // gone.
    advance(4000);
    EXPECT_EQ(hidden->bar().alpha(), 0);
}

// --- The bar, at the right edge from x 282 on

TEST_F(Scroller, IsMovedByItsThumb)
{
    EXPECT_EQ(list->bar().rectBounds(), QRectF(282, 0, 18, 300));
    // The view shows 300 of 1200 pixels, so the thumb takes a quarter of the bar: 75.
    EXPECT_EQ(list->thumb().height(), 75);
    press(290, 10);
    EXPECT_EQ(heard(), QStringList { begin });
    move(600, 160); // wherever the pointer goes
    // The thumb has 300 - 75 = 225 pixels of way for a range of 900, so each pixel counts for
    // four, and 150 make 600.
    EXPECT_EQ(list->verticalScrollPosition(), 600);
    EXPECT_EQ(list->thumb().y(), 150);
    // Far beyond the end, the thumb stops at 225, its lower edge on that of the bar.
    move(600, 800);
    EXPECT_EQ(list->thumb().y(), 225);
    // Losing the stage's activity ends the drag as a release would, and later moves no longer
    // count.
    stage().deactivate();
    EXPECT_EQ(heard().last(), u"complete 0,900"_s);
    move(290, 0);
    EXPECT_EQ(heard(), QStringList());
}

TEST_F(Scroller, GoesWhereItsBarIsPressed)
{
    press(290, 150);
    // A press beside the thumb moves the list first and begins the drag after that. The thumb's
    // top goes to the pointer: 150 * 4 = 600.
    EXPECT_EQ(heard(), (QStringList { u"change 0,600"_s, begin }));
    move(290, 180);
    EXPECT_EQ(heard(), QStringList());
    release(290, 200);
    // The move to 180 was still waiting when the release came, so the place of the release alone
    // is told: 200 * 4 = 800.
    EXPECT_EQ(heard(), (QStringList { u"change 0,800"_s, u"complete 0,800"_s }));
}

TEST_F(Scroller, KeepsItsBarInHandWhileTheContentChanges)
{
    press(290, 10);
    list->rows = 60;
    list->resize();
    move(290, 160);
    // The thumb is still held, but the content is now 2400 high, so each pixel of the bar counts
    // for eight and 150 make 1200.
    EXPECT_EQ(list->verticalScrollPosition(), 150 * 60 * 40 / 300);

    list->rows = 7; // nothing is left to scroll
    list->resize();
    // Seven rows are 280 pixels and fit the view. The drag ends by itself, and the release that
    // follows must not disturb the next click.
    EXPECT_FALSE(list->isScrolling());
    release(290, 160);
    click(100, 100);
    EXPECT_EQ(list->clicks, 1);
}

TEST_F(Scroller, KeepsAThumbThatCanBeGrabbed)
{
    list->rows = 3000;
    list->resize();
    // In proportion the thumb would be 300 * 300 / 120000 = 0.75 pixels high; 16 is the least it
    // may have.
    EXPECT_EQ(list->thumb().height(), 16);
    list->scrollTo(0, 1e9);
    EXPECT_EQ(list->thumb().y(), 300 - 16);
    // The thumb covers 284 to 300, so this press takes hold of it without a jump. Its way is 284
    // long, and 142 back is exactly the middle of the range.
    press(290, 290);
    move(290, 290 - 142);
    EXPECT_EQ(list->verticalScrollPosition(), (3000 * 40 - 300) / 2);
    release(290, 290 - 142);

    list->rows = 7;
    list->resize();
    EXPECT_EQ(list->thumb().height(), 0);
    heard();
    click(290, 100);
    // Without a thumb there is nothing to drag, so a click on the bar neither begins a scroll nor
    // changes the position.
    EXPECT_EQ(heard(), QStringList { u"complete 0,0"_s });
}

} // namespace

/*
 * Checks a scroll container by its content height, wheel steps and scroll distances, and tooltips
 * by the place and arrow they get beside a target. The container fixture fills a small viewport
 * with twenty evenly spaced items, so expected positions can be worked out by hand. The tooltip
 * fixture puts its own factory into the shared manager, points at a button, lets time pass and
 * then inspects the tip the factory made.
 */
#include "runtime/component/tool_tip_manager.h"
#include "ui/controls/custom_tool_tip.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_scroll_container.h"
#include "ui/skins/as_tool_tip_skin.h"
#include "ui/ui_test.h"

namespace rillex::ui {

struct VXScrollContainerTest : UiTest {
    VXScrollContainerTest()
    {
        container->setWidth(200);
        container->setHeight(100);
        headless.advance(50);
        // Tops lie at 0, 50 up to 950 with 10 free pixels between items, so the content is far
        // higher than the 100 pixels in view.
        for (int i = 0; i < 20; ++i)
            container->addChildItem(item())->setY(i * 50);
        headless.advance(50);
    }
    static Ref<Component> item()
    {
        auto made = make<Component>();
        made->setWidth(100);
        made->setHeight(40);
        return made;
    }
    // Reads the viewport and not the scroll bar, so a test sees how far the content really moved.
    double position() const { return container->vScroller()->viewport()->scrollPosition().y(); }

    VXScrollContainer* container = stage->addChild(make<VXScrollContainer>());
};

TEST_F(VXScrollContainerTest, IsAsHighAsItsLastVisibleItem)
{
    // The last item starts at 950 and is 40 high; 20 more are added below it, which makes 1010.
    EXPECT_EQ(container->calcultateHeight(), 19 * 50 + 40 + 20);
    container->addChildItem(item())->setVisible(false);
    EXPECT_EQ(container->calcultateHeight(), 19 * 50 + 40 + 20);
    // An item that was never added makes the removal throw instead of being passed over.
    const auto stranger = item();
    EXPECT_THROW(container->removeChildItem(stranger), Error);
    // Without items the extra 20 is dropped too, so the height is 0 and not 20.
    container->removeAllElements();
    EXPECT_EQ(container->calcultateHeight(), 0);
}

TEST_F(VXScrollContainerTest, EachTurnOfTheWheelScrollsByFiftyPixels)
{
    container->setVerticalScrollBarPosition(200);
    // The size of the delta does not count, only its sign: three turns of 3 go from 200 up to 50,
    // and -0.5 goes a full 50 down again.
    for (int i = 0; i < 3; ++i)
        headless.wheel(50, 50, 3);
    EXPECT_EQ(position(), 50);
    headless.wheel(50, 50, -0.5);
    EXPECT_EQ(position(), 100);
    // With the bar hidden the wheel does nothing; otherwise this turn would lead back to 50.
    container->vScroller()->verticalScrollBar()->setVisible(false);
    headless.wheel(50, 50, 1);
    EXPECT_EQ(position(), 100);
}

TEST_F(VXScrollContainerTest, FindsTheWayToAnyElement)
{
    const auto outer = item();
    const auto inner = item();
    outer->addChild(inner);
    inner->setY(20);
    container->addChildItem(outer)->setY(300);
    headless.advance(50);
    container->setVerticalScrollBarPosition(100);
    // The inner item ends at 300 + 20 + 40 = 360, while the view shows 100 to 200, so 160 are left
    // to scroll.
    EXPECT_EQ(container->vScroller()->getScrollPositionDeltaToAnyElement(inner), QPointF(0, 320 + 40 - 100 - 100));
}

// --- Tooltips

struct CustomToolTipTest : UiTest {
    CustomToolTipTest()
    {
        // The factory also keeps each new tip in the fixture, which is how the tests get hold of
        // it.
        manager.setTipFactory([this] { return tip = make<CustomToolTip>(); });
        manager.watch(*stage);
    }
    // The manager outlives the fixture and the factory captures this, so it has to be taken out
    // before the fixture goes.
    ~CustomToolTipTest() override { manager.setTipFactory({}); }

    // The tip of a target at that place, which is as wide.
    const CustomToolTip* tipAt(double x, double y, double width, const QString& text = u"Fills the tank"_s)
    {
        const auto button = VX::createVXButton({}, {}, u"primaryRoundedBtn"_s, width);
        button->setToolTip(text);
        show(button, { x, y });
        point(button);
        headless.advance(600);
        return tip;
    }
    QString arrow() const { return as<AsToolTipSkin>(static_cast<Object*>(tip->skin()))->arrowPosition(); }

    ToolTipManager& manager = ToolTipManager::instance();
    Ref<CustomToolTip> tip;
};

TEST_F(CustomToolTipTest, StandsBesideItsTarget)
{
    const struct {
        QPointF target;
        double width;
        QString arrow;
        // Takes the tip's measured size, because that depends on the text. Under a target at 100
        // the tip starts at 140; over one at 570 it ends 5 pixels higher, at 565.
        std::function<QPointF(QSizeF)> place;
    } cases[] {
        { { 400, 100 }, 100, u"topCenter"_s, [](QSizeF tip) { return QPointF(std::trunc(450 - tip.width() / 2), 140); } },
        { { 0, 100 }, 20, u"topLeft"_s, [](QSizeF) { return QPointF(2, 140); } },
        { { 0, 100 }, 40, u"topLeft"_s, [](QSizeF) { return QPointF(0, 140); } },
        { { 984, 100 }, 40, u"topRight"_s, [](QSizeF tip) { return QPointF(std::trunc(1004 - tip.width() + 18), 140); } },
        { { 400, 570 }, 100, u"bottomCenter"_s, [](QSizeF tip) { return QPointF(std::trunc(450 - tip.width() / 2), 570 - tip.height() - 5); } },
        { { 0, 570 }, 40, u"bottomCenter"_s, [](QSizeF tip) { return QPointF(0, 570 - tip.height() - 5); } },
        { { 984, 570 }, 40, u"bottomCenter"_s, [](QSizeF tip) { return QPointF(1024 - tip.width(), 570 - tip.height() - 5); } },
    };
    for (const auto& [target, width, arrowPosition, place] : cases) {
        const CustomToolTip* shown = tipAt(target.x(), target.y(), width);
        ASSERT_TRUE(shown);
        EXPECT_EQ(arrow(), arrowPosition);
        EXPECT_EQ(QPointF(shown->x(), shown->y()), place({ shown->width(), shown->height() }))
            << arrowPosition.toStdString() << ' ' << shown->x() << ' ' << shown->y();
        // Takes the target away and the pointer off its place, so that the next round begins with
        // a fresh arrival.
        stage->removeChildren();
        headless.move(500, 300);
    }
}

TEST_F(CustomToolTipTest, WrapsLongTexts)
{
    const CustomToolTip* shown = tipAt(400, 100, 100, u"Fills the tank up to the mark that was set before, and then stops the motor"_s);
    // The text is far too long for one line of 200 pixels, so the height shows that it was broken
    // up.
    EXPECT_LE(shown->width(), 200);
    EXPECT_GT(shown->height(), 50);
}

} // namespace rillex::ui

/*
 * Checks a tree of display objects from outside: who hears of arriving on a stage, the order of
 * children, bounds, points mapped between spaces, pointer hits and masks. Each test starts with a
 * new stage, parent and child that are not yet joined, and builds the tree it needs. The expected
 * numbers follow from the sizes, positions and scales set in the test itself.
 */
#include "printers.h"
#include "runtime/display/bitmap.h"
#include "runtime/display/renderer.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"
#include "runtime/object/error.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

// The drawing starts at the shape's own origin, so x and y are its position inside whatever parent
// it is given.
Ref<Shape> square(double size, double x = 0, double y = 0)
{
    auto shape = make<Shape>();
    shape->graphics().beginFill(0x336699);
    shape->graphics().drawRect(0, 0, size, size);
    shape->graphics().endFill();
    shape->move(x, y);
    return shape;
}

struct DisplayTree : testing::Test {
    Ref<Stage> stage = make<Stage>(QSize(400, 300));
    Ref<Sprite> parent = make<Sprite>();
    Ref<Sprite> child = make<Sprite>();
};

TEST_F(DisplayTree, TellsOfArrivalInsideAddChild)
{
    QStringList told;
    // The name is captured by copy because the listener outlives the argument; the list is shared
    // by reference.
    const auto tell
        = [&](const QString& who) { return EventListener(stage.get(), [&told, who](Event& event) { told += who + u' ' + event.type(); }); };
    parent->addEventListener(Event::AddedToStage, tell(u"parent"_s));
    child->addEventListener(Event::AddedToStage, tell(u"child"_s));
    child->addEventListener(Event::RemovedFromStage, tell(u"child"_s));
    // A view builds its children when it arrives; they hear of it once.
    const auto late = make<Sprite>();
    late->addEventListener(Event::AddedToStage, tell(u"late"_s));
    parent->addEventListener(Event::AddedToStage, { stage.get(), [&](Event&) { parent->addChild(late); } });

    parent->addChild(child);
    EXPECT_TRUE(told.isEmpty());
    stage->addChild(parent);
    // Adding late from parent's listener puts it on a stage that parent has already reached, so it
    // is told within that addChild. Only then does child hear, and late is not told a second time.
    EXPECT_EQ(told.join(u", "_s), u"parent addedToStage, late addedToStage, child addedToStage"_s);
    EXPECT_EQ(child->stage(), stage.get());
    EXPECT_EQ(child->root(), parent.get());
    told.clear();
    parent->removeFromParent();
    EXPECT_EQ(told.join(u", "_s), u"child removedFromStage"_s);
    EXPECT_EQ(child->stage(), nullptr);
}

TEST_F(DisplayTree, KeepsItsOrder)
{
    const auto one = make<Shape>(), two = make<Shape>(), three = make<Shape>();
    for (const auto& shape : { one, two, three })
        parent->addChild(shape);
    // A child that is added again just changes place: one, two, three becomes three, one, two, and
    // the swap makes it three, two, one.
    parent->addChildAt(three, 0);
    parent->swapChildren(one, two);
    EXPECT_EQ(parent->childIndex(three), 0);
    EXPECT_EQ(parent->childIndex(two), 1);
    EXPECT_EQ(parent->childIndex(one), 2);
    child->addChildAt(two, 99); // leaves its parent first
    EXPECT_EQ(parent->childCount(), 2);
    EXPECT_EQ(two->parent(), child.get());
    parent->addChild(child);
    // Parent already holds child, so this would close a loop in the tree.
    EXPECT_THROW(child->addChild(parent), Error);
    EXPECT_THROW(child->addChild(child), Error);
}

TEST_F(DisplayTree, MeasuresWhatIsDrawn)
{
    parent->addChild(square(100, 10, 20));
    parent->addChild(child);
    child->setScale(2);
    child->addChild(square(30, -5, 0));
    // The first square covers 10 to 110 by 20 to 120. The second covers -5 to 25 inside child,
    // which doubled is -10 to 50 by 0 to 60. The union is 120 wide and 120 high.
    EXPECT_EQ(parent->bounds(), QRectF(-10, 0, 120, 120));
    // The width was 120, so 60 is reached by a horizontal scale of 0.5, while the vertical scale
    // stays.
    parent->setWidth(60);
    EXPECT_EQ(parent->scaleX(), 0.5);
    EXPECT_EQ(parent->width(), 60);
    EXPECT_EQ(parent->scaleY(), 1);
    child->childAt(0)->move(100, 0); // bounds follow changes far below
    EXPECT_EQ(parent->bounds(), QRectF(10, 0, 250, 120));
    child->graphics().setLine(4);
    child->graphics().lineTo(0, 100);
    // Half of the line's thickness of 4 lies on each side, so it covers -2 to 2 by -2 to 102; the
    // square reaches to 130. Child's own scale does not count in its own space.
    EXPECT_EQ(child->bounds(), QRectF(-2, -2, 132, 104));
}

TEST_F(DisplayTree, MapsPointsBetweenAnySpaces)
{
    const auto other = make<Sprite>();
    parent->addChild(child);
    parent->addChild(other);
    parent->setScale(0); // about to grow from nothing
    child->move(10, 5);
    child->setScale(2);
    other->setRotation(90);
    // The way leads only through the common parent, whose zero scale must not spoil it: (1, 1)
    // doubled and moved is (12, 7), and undoing the quarter turn gives (7, -12).
    const QPointF mapped = child->mapTo(other, QPointF(1, 1));
    EXPECT_NEAR(mapped.x(), 7, 1e-9);
    EXPECT_NEAR(mapped.y(), -12, 1e-9);
    EXPECT_EQ(child->fromStage(QPointF(30, 25)), QPointF(10, 10));
    parent->setScale(3);
    parent->move(1, 1);
    // (12, 7) in parent, times 3 and moved by 1, is (37, 22).
    EXPECT_EQ(child->toStage(QPointF(1, 1)), QPointF(37, 22));
    EXPECT_EQ(child->fromStage(QPointF(37, 22)), QPointF(1, 1));
}

TEST_F(DisplayTree, FindsWhatThePointerReaches)
{
    stage->addChild(parent);
    parent->addChild(square(100));
    parent->addChild(child);
    child->addChild(square(50, 20, 20));
    const auto at = [&](double x, double y) { return stage->objectAt({ x, y }); };
    EXPECT_EQ(at(5, 5), parent.get()); // a shape counts for its container
    EXPECT_EQ(at(30, 30), child.get());
    EXPECT_EQ(at(200, 200), stage.get());

    child->setAcceptsPointer(false); // lets it through to what lies behind
    EXPECT_EQ(at(30, 30), parent.get());
    parent->setAcceptsPointer(false);
    EXPECT_EQ(at(30, 30), stage.get());
    child->setAcceptsPointer(true);
    // Refusing the pointer concerns parent alone; its children are closed off by the separate
    // switch below.
    EXPECT_EQ(at(30, 30), child.get());
    parent->setChildrenAcceptPointer(false);
    EXPECT_EQ(at(30, 30), stage.get());
    parent->setAcceptsPointer(true);
    EXPECT_EQ(at(30, 30), parent.get());

    parent->setChildrenAcceptPointer(true);
    child->setClipRect(QRectF(0, 0, 40, 40));
    EXPECT_EQ(at(30, 30), child.get());
    EXPECT_EQ(at(45, 45), parent.get());
    const auto mask = make<Shape>();
    // A fill without opacity still masks. The mask also lies above child in parent, yet does not
    // catch the pointer itself.
    mask->graphics().beginFill(0, 0);
    mask->graphics().drawCircle(30, 30, 5);
    parent->addChild(mask);
    child->setMask(mask);
    EXPECT_EQ(at(30, 30), child.get());
    EXPECT_EQ(at(38, 38), parent.get());
    mask->setScale(0);
    EXPECT_EQ(at(30, 30), parent.get());
    child->setMask(nullptr);
    EXPECT_EQ(at(30, 30), child.get());
    child->setScale(0); // shrunk to nothing
    EXPECT_EQ(at(30, 30), parent.get());

    const auto area = make<Sprite>();
    area->addChild(square(20, 200, 0));
    parent->setHitArea(area);
    // With a hit area, parent's own drawing no longer counts, and the area works without being in
    // the tree.
    EXPECT_EQ(at(210, 10), parent.get());
    EXPECT_EQ(at(5, 5), stage.get());
    child->setScale(1);
    parent->setAcceptsPointer(false); // its children still decide for themselves
    area->setScale(20);
    EXPECT_EQ(at(30, 30), child.get());
}

TEST_F(DisplayTree, ForgetsAMaskThatIsGone)
{
    auto mask = square(10);
    child->setMask(mask);
    EXPECT_EQ(mask->maskedObject(), child.get());
    parent->setMask(mask); // one mask for one object
    EXPECT_EQ(child->mask(), nullptr);
    // This drops the last reference, so the masked object must not keep its mask alive.
    mask = nullptr;
    EXPECT_EQ(parent->mask(), nullptr);
}

} // namespace

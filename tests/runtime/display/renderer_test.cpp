/*
 * Checks the stage's renderer in two ways: by single pixels of small scenes whose colours can be
 * worked out by hand, and by comparing whole pictures. The renderer repaints only damaged areas
 * and keeps filtered layers, so most risks lie in what it fails to repaint. The comparing tests
 * therefore set a picture updated in parts against one painted anew, either after damageAll() or
 * by drawInto() on a separate image. Scene supplies the random trees and changes for this, and its
 * seed is told on failure so that a case can be found again.
 */
#include "runtime/display/renderer.h"

#include "runtime/display/bitmap.h"
#include "runtime/display/fade_group.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"
#include "runtime/object/budget.h"
#include "runtime/object/error.h"
#include "runtime/time/clock.h"

#include <gtest/gtest.h>

#include <random>

using namespace rillex;

namespace {

Ref<Shape> square(double size, quint32 color, double x = 0, double y = 0)
{
    auto shape = make<Shape>();
    shape->graphics().beginFill(color);
    shape->graphics().drawRect(0, 0, size, size);
    shape->graphics().endFill();
    shape->move(x, y);
    return shape;
}

// Compares byte by byte, four to a pixel, so both images must have 32-bit pixels in the same
// layout, and the second must be at least as large as the first. The result is the largest error
// of a single colour channel, which lets callers allow for rounding.
int greatestDifference(const QImage& one, const QImage& other)
{
    int greatest = 0;
    for (int y = 0; y < one.height(); ++y) {
        const uchar* bytes = one.constScanLine(y);
        const uchar* others = other.constScanLine(y);
        for (int i = 0; i < one.width() * 4; ++i)
            greatest = std::max(greatest, std::abs(bytes[i] - others[i]));
    }
    return greatest;
}

struct Picture : testing::Test {
    // The clock is shared by the whole program, so the destructor has to give it back for the
    // tests that follow.
    Picture() { Clock::stand(QDateTime(QDate(2024, 3, 14), QTime(12, 0))); }
    ~Picture() override { Clock::reset(); }

    // Updates first, so a test can change the tree and ask at once. The top byte is masked off
    // because the expected colours are written without one.
    quint32 pixel(int x, int y)
    {
        stage->renderer().update();
        return stage->renderer().picture().pixel(x, y) & 0xffffff;
    }

    Ref<Stage> stage = make<Stage>(QSize(200, 100));
};

TEST_F(Picture, ShowsTheTreeFromBackToFront)
{
    auto* group = stage->addChild(make<Sprite>());
    group->move(10, 10);
    group->addChild(square(40, 0xff0000));
    auto* front = group->addChild(square(20, 0x0000ff, 10, 10));
    EXPECT_EQ(pixel(5, 5), 0xffffffu);
    EXPECT_EQ(pixel(12, 12), 0xff0000u);
    EXPECT_EQ(pixel(25, 25), 0x0000ffu);

    front->setAlpha(0.5);
    // Half blue over opaque red leaves about half of each: 0x7f red and 0x80 blue.
    EXPECT_EQ(pixel(25, 25), 0x7f0080u);
    group->setColorTransform(ColorTransform::solid(0x00ff00));
    EXPECT_EQ(pixel(12, 12), 0x00ff00u);
    // The clip counts in the group's own coordinates. With the group at (10, 10) it ends at 25 on
    // the stage, between the two pixels read next.
    group->setClipRect(QRectF(0, 0, 15, 15));
    EXPECT_EQ(pixel(24, 24), 0x00ff00u);
    EXPECT_EQ(pixel(26, 26), 0xffffffu);
    group->setVisible(false);
    EXPECT_EQ(pixel(12, 12), 0xffffffu);
}

TEST_F(Picture, OfAGroupThatFadesAsOneShowsNoOverlaps)
{
    auto* card = stage->addChild(make<Sprite>());
    auto* group = card->addChild(make<FadeGroup>());
    group->addChild(square(20, 0));
    group->addChild(square(20, 0, 18, 0));
    card->setAlpha(0.5);
    // The squares overlap from 18 to 20. Faded one by one, the second darkens there what the first
    // has already made grey; faded as one, black at half strength gives 0x7f everywhere.
    EXPECT_LT(pixel(19, 5), pixel(5, 5));
    group->setFadesAsOne(true);
    EXPECT_EQ(pixel(19, 5), 0x7f7f7fu);
    EXPECT_EQ(pixel(5, 5), 0x7f7f7fu);
}

TEST_F(Picture, PaintsOnlyWhatChanged)
{
    stage->addChild(square(20, 0xff0000, 10, 10));
    auto* moving = stage->addChild(square(10, 0x0000ff, 100, 50));
    EXPECT_EQ(stage->renderer().update().size(), 1);
    // Nothing has changed since the last update, so there is nothing to paint.
    EXPECT_TRUE(stage->renderer().update().isEmpty());

    moving->move(103, 50);
    const QList<QRect> painted = stage->renderer().update();
    ASSERT_EQ(painted.size(), 1);
    // The old place reaches from 100 to 110 and the new one from 103 to 113. Both must be
    // repainted, and they are joined into one area 13 wide; the limit of 17 leaves two pixels of
    // slack on each side.
    EXPECT_TRUE(painted.first().contains(QRect(100, 50, 13, 10)));
    EXPECT_LE(painted.first().width(), 17);
    EXPECT_EQ(pixel(101, 55), 0xffffffu);
    EXPECT_EQ(pixel(112, 55), 0x0000ffu);

    moving->removeFromParent();
    EXPECT_EQ(pixel(112, 55), 0xffffffu);
}

TEST_F(Picture, IsRightAfterManySmallChanges)
{
    // More areas than are kept apart, touching and overlapping.
    QList<Shape*> squares;
    for (int i = 0; i < 40; ++i)
        squares.append(stage->addChild(square(6, 0x336699, (i * 37) % 190, (i * 23) % 90)));
    stage->renderer().update();
    // Each move damages the place left as well as the place reached, so forty moves give up to
    // eighty areas in one update.
    for (int i = 0; i < 40; ++i)
        squares[i]->move((i * 53) % 190, (i * 31) % 90);
    stage->renderer().update();
    // The copy is needed because the renderer goes on painting into its own picture.
    const QImage painted = stage->renderer().picture().copy();
    stage->renderer().damageAll();
    stage->renderer().update();
    EXPECT_EQ(painted, stage->renderer().picture());
}

TEST_F(Picture, KeepsFilteredPicturesUntilTheirContentChanges)
{
    auto* card = stage->addChild(make<Sprite>());
    auto* inside = card->addChild(square(30, 0xffffff));
    card->move(20, 20);
    // Without a distance the blurred shadow spreads to each side alike, so it darkens pixel 18
    // although the card begins at 20.
    card->setFilters({ ShadowFilter { .distance = 0, .alpha = 1, .blurX = 8, .blurY = 8 } });
    EXPECT_LT(pixel(18, 35), 0xf0f0f0u);
    card->move(100, 20);
    EXPECT_EQ(pixel(18, 35), 0xffffffu); // no trace stays behind
    EXPECT_LT(pixel(98, 35), 0xf0f0f0u);
    // The content now ends at 160. Pixel 150 turns from bare stage into white square, and the
    // shadow has to move out to 162; a kept layer that missed the child's change would still end
    // near 130.
    inside->setWidth(60);
    EXPECT_EQ(pixel(150, 35), 0xffffffu);
    EXPECT_LT(pixel(162, 35), 0xf0f0f0u);
}

TEST_F(Picture, MakesLayersSideBySideAsItWouldOneByOne)
{
    // Each card holds a blurred child under its own shadow, so one layer needs another to be
    // finished first, while the eight cards do not depend on each other.
    for (int i = 0; i < 8; ++i) {
        auto* group = stage->addChild(make<Sprite>());
        group->move(10 + 22 * i, 20);
        auto* card = group->addChild(make<Sprite>());
        card->setFilters({ ShadowFilter { .distance = 3, .alpha = 1, .blurX = 4, .blurY = 4 } });
        card->addChild(square(16, 0x204000 + 30 * i))->setFilters({ BlurFilter { 3, 3 } });
        if (i % 3 == 1) // a tint is laid on a copy of the finished layer
            group->setColorTransform({ .redOffset = 200 });
    }
    QImage oneByOne(stage->size(), QImage::Format_RGB32);
    oneByOne.fill(Qt::white);
    // This draws the same tree apart from the renderer's own update. The difference must be zero,
    // not merely small, so the order in which layers are finished may not affect a single byte.
    drawInto(oneByOne, *stage, {}, {}, {});
    EXPECT_EQ(pixel(18, 28), 0x204000u);
    EXPECT_EQ(greatestDifference(stage->renderer().picture(), oneByOne), 0);
}

TEST_F(Picture, NestedBlursOfAHugeShapeComeToAnEnd)
{
    Sprite* group = stage.get();
    for (int depth = 0; depth < 12; ++depth) {
        group = group->addChild(make<Sprite>());
        // Twelve levels with eight blurs each make 96 blurs inside one another, each widening the
        // area that the one below has to supply. The square's edges lie about 10,000 pixels away,
        // so the middle should stay plain red; white from the stage would show in the green
        // channel.
        group->setFilters(QList<Filter>(8, BlurFilter { .blurX = 255, .blurY = 255 }));
    }
    group->addChild(square(20'000, 0xff0000, -10'000, -10'000));
    EXPECT_LT(qGreen(pixel(100, 50)), 8); // red, but for the rounding of so many blurs
}

TEST_F(Picture, LeavesOutWhatWouldTakeMinutesAndShowsTheRest)
{
    // Each square covers the whole stage of 200 by 100, which comes to 400 million pixels. The
    // blue square is added last and has to appear on top of them.
    for (int i = 0; i < 20'000; ++i)
        stage->addChild(square(200, 0xff0000));
    stage->addChild(square(10, 0x0000ff));
    EXPECT_EQ(pixel(5, 5), 0x0000ffu);
    EXPECT_EQ(pixel(50, 50), 0xff0000u);

    stage->removeChildren();
    stage->resize({ 1920, 1080 });
    for (int i = 0; i < 100; ++i)
        stage->addChild(square(1920, 0x00ff00))->setFilters({ BlurFilter { 255, 255, 3 } });
    EXPECT_EQ(pixel(960, 540), 0x00ff00u);
    // Asking for the whole limit can succeed only while nothing else is held, so a refusal shows
    // that the kept layers are counted.
    EXPECT_FALSE(Held(Charge::HeldBytes, Budget::most(Charge::HeldBytes))) << "the blurs hold some room";
    stage->removeChildren();
    // No update runs in between: removing the children must by itself give the room back.
    EXPECT_TRUE(Held(Charge::HeldBytes, Budget::most(Charge::HeldBytes)));
}

TEST_F(Picture, IsClippedRightlyByWhatReachesBeyondAllPixels)
{
    auto* shown = stage->addChild(square(200, 0xff0000));
    // The first lies beyond 32-bit integers and the last beyond 64-bit ones, so turning such an
    // edge into pixels without limiting it first would overflow.
    for (const double far : { 3e9, 4.8e11, 1e300 }) {
        shown->setClipRect(QRectF(20, 20, far, far));
        EXPECT_EQ(pixel(10, 10), 0xffffffu) << far;
        EXPECT_EQ(pixel(30, 30), 0xff0000u) << far;
    }
}

TEST_F(Picture, ChangesWhereAClipTakesInAPixelThatItOnlyTouches)
{
    auto* band = stage->addChild(make<Sprite>());
    band->setClipRect(QRectF(0, 20.4, 200, 40));
    auto* line = band->addChild(square(1, 0xff0000, 10, 20));
    // The line now reaches from 20 to 20.3 and the clip begins at 20.4, so they do not meet. Yet
    // both touch pixel row 20, and the line shows there. Hiding it must damage that row, which an
    // exact intersection of the two would leave out as empty.
    line->setScaleY(0.3);
    EXPECT_NE(pixel(10, 20), 0xffffffu);
    line->setVisible(false);
    EXPECT_EQ(pixel(10, 20), 0xffffffu);
}

TEST_F(Picture, ShowsWhatChangedOutOfSightOnceItIsMovedIn)
{
    auto* card = stage->addChild(make<Sprite>());
    card->setFilters({ BlurFilter { 2, 2 } });
    // The first square lies from -100 to -60, out of sight, and the second from 20 to 60. The blur
    // gives the card a layer of its own, which may hold less than the whole card.
    card->move(-100, 20);
    auto* hidden = card->addChild(square(40, 0));
    auto* seen = card->addChild(square(40, 0, 120, 0));
    for (const quint32 color : { 0xff0000u, 0x00ff00u, 0x0000ffu }) {
        for (Shape* shape : { hidden, seen }) {
            shape->graphics().beginFill(color);
            shape->graphics().drawRect(0, 0, 40, 40);
            shape->graphics().endFill();
        }
        EXPECT_EQ(pixel(40, 40), color);
    }
    // Brings the first square to 0 to 40. Its colour changed three times unseen, so a layer reused
    // without filling in that part would show an older colour or none.
    card->move(0, 20);
    EXPECT_EQ(pixel(20, 40), 0x0000ffu);
}

TEST_F(Picture, ShowsOnlyWhatTheMaskLetsThrough)
{
    auto* shown = stage->addChild(square(60, 0xff0000, 20, 20));
    auto mask = make<Shape>();
    mask->graphics().beginFill(0);
    mask->graphics().drawCircle(0, 0, 20);
    mask->graphics().endFill();
    mask->move(50, 50);
    stage->addChild(mask);
    shown->setMask(mask);
    EXPECT_EQ(pixel(50, 50), 0xff0000u);
    EXPECT_EQ(pixel(25, 25), 0xffffffu);
    // Only the mask moves, yet the masked square must be repainted: (25, 25) comes into the circle
    // and (60, 60) drops out of it.
    mask->move(30, 30);
    EXPECT_EQ(pixel(25, 25), 0xff0000u);
    EXPECT_EQ(pixel(60, 60), 0xffffffu);
    mask->graphics().clear(); // for two triangles, tip to tip
    mask->graphics().beginFill(0);
    mask->graphics().moveTo(-20, -20);
    // The path crosses itself at its middle, leaving one triangle to the left and one to the
    // right. (40, 30) lies in the right one; (30, 22) lies above the crossing, where a mask taken
    // from the outline's bounds would wrongly let red through.
    for (const QPointF corner : { QPointF(20, 20), QPointF(20, -20), QPointF(-20, 20), QPointF(-20, -20) })
        mask->graphics().lineTo(corner.x(), corner.y());
    mask->graphics().endFill();
    EXPECT_EQ(pixel(40, 30), 0xff0000u);
    EXPECT_EQ(pixel(30, 22), 0xffffffu);
    mask->removeFromParent(); // still masks
    shown->setMask(nullptr);
    EXPECT_EQ(pixel(60, 60), 0xff0000u);
}

TEST_F(Picture, UprightMasksSideBySideLeaveNoSeam)
{
    for (const double edge : { 10.4, 10.5, 10.6, 10.9 }) {
        stage = make<Stage>(QSize(200, 100));
        // The two masks meet inside pixel 10. If each let through just its share, say 0.4 and 0.6,
        // the pixel would be 1 - 0.6 * 0.4 = 0.76 red with white shining through. Full red
        // requires edges that fall on whole pixels.
        for (const auto& [from, to] : { std::pair(0.4, edge), std::pair(edge, 30.0) }) {
            auto* mask = stage->addChild(square(1, 0, from, 0));
            mask->setScaleX(to - from);
            mask->setScaleY(20);
            stage->addChild(square(40, 0xff0000))->setMask(mask);
        }
        EXPECT_EQ(pixel(9, 5), 0xff0000u) << edge;
        EXPECT_EQ(pixel(10, 5), 0xff0000u) << edge;
        EXPECT_EQ(pixel(11, 5), 0xff0000u) << edge;
    }
}

TEST_F(Picture, MasksCanBeMaskedAndClippedThemselves)
{
    auto* shown = stage->addChild(square(60, 0xff0000));
    auto* mask = stage->addChild(square(40, 0));
    auto* outer = stage->addChild(square(40, 0, 20, 0));
    shown->setMask(mask);
    // Masks chain: the square shows where both overlap, from 20 to 40.
    mask->setMask(outer);
    EXPECT_EQ(pixel(10, 10), 0xffffffu);
    EXPECT_EQ(pixel(30, 10), 0xff0000u);
    EXPECT_EQ(pixel(50, 10), 0xffffffu);
    mask->setClipRect(QRectF(0, 0, 40, 20));
    EXPECT_EQ(pixel(30, 10), 0xff0000u);
    EXPECT_EQ(pixel(30, 30), 0xffffffu);

    // Nothing masks itself by a detour.
    outer->setMask(shown);
    // The chain would run from shown to mask to outer and back, so setMask() leaves outer without
    // a mask and does not throw. Adding a masked object below its own mask does throw, as seen
    // next.
    EXPECT_EQ(outer->mask(), nullptr);
    auto* group = stage->addChild(make<Sprite>());
    group->setMask(stage->addChild(make<Sprite>()));
    EXPECT_THROW(as<Sprite>(group->mask())->addChild(group), Error);

    mask->setMask(nullptr);
    shown->removeFromParent(); // for good: the mask shows again
    EXPECT_EQ(pixel(10, 10), 0x000000u);
}

// Changes a random tree at random, step by step.
class Scene {
public:
    // About half of the objects go straight into the root, the others into an earlier one. An
    // object is listed only after it has its parent, so it cannot draw itself here.
    Scene(Sprite& root, unsigned seed) : _root(root), _random(seed)
    {
        for (int i = 0; i < 10; ++i) {
            const auto object = make<Sprite>();
            draw(*object);
            object->move(upTo(100), upTo(50));
            (_objects.isEmpty() || upTo(2) ? &_root : any())->addChild(object);
            _objects.append(object);
        }
    }

    // Makes one change to one object, which may have been hidden, masked or put inside another
    // before. Some changes alter nothing, such as a clip taken away where there was none.
    void change()
    {
        Sprite& object = *any();
        switch (upTo(9)) {
        case 0:
            // Reaches from -50 to 149 across and -30 to 69 down, so objects also slip over the
            // left and top edges.
            return object.move(upTo(200) - 50, upTo(100) - 30);
        case 1:
            return object.setScale(1 + upTo(3));
        case 2:
            return draw(object);
        case 3:
            return object.setVisible(upTo(3));
        case 4:
            return object.setColorTransform(upTo(2) ? ColorTransform() : ColorTransform::solid(upTo(0xffffff)));
        case 5:
            return object.setClipRect(upTo(3) ? std::optional(QRectF(upTo(30), upTo(30), 10 + upTo(80), 10 + upTo(80))) : std::nullopt);
        case 6:
            // The choice may fall on the object itself or on a relative, so setMask() has to cope
            // with those too.
            return object.setMask(upTo(3) ? any() : nullptr);
        case 7:
            return object.setFilters(someFilters());
        case 8:
            try {
                any()->addChild(&object);
            } catch (const Error&) { // it would hold itself
            }
        }
    }

private:
    // Gives 0 to end - 1, so end must be above zero. As a condition, upTo(2) is a coin toss and
    // upTo(3) fails one time in three.
    int upTo(int end) { return int(_random() % unsigned(end)); }
    Sprite* any() { return _objects.at(upTo(int(_objects.size()))); }

    QList<Filter> someFilters()
    {
        const QList<GradientStop> colors { { 0xff0000, 0.5, 0 }, { 0x00ff00, 0, 0.5 }, { 0x0000ff, 1, 1 } };
        const QList<Filter> all {
            BlurFilter { 5, 5 },
            ShadowFilter { .distance = 6 },
            ShadowFilter { .distance = 3, .blurX = 10, .inner = true },
            BevelFilter { .distance = 7, .angle = 200 },
            GradientBevelFilter { .distance = 5, .stops = colors, .blurX = 9, .side = FilterSide::Full },
            GradientGlowFilter { .distance = 8, .angle = 90, .stops = colors, .blurY = 12 },
            GradientGlowFilter { .stops = colors, .side = FilterSide::Inner },
        };
        // Takes one or two neighbours from the list, just one if the choice falls on the last. One
        // time in four the filters are taken away.
        return upTo(4) ? all.mid(upTo(int(all.size())), 1 + upTo(2)) : QList<Filter>();
    }

    void draw(Sprite& object)
    {
        object.graphics().clear();
        object.graphics().beginFill(upTo(0xffffff), upTo(3) ? 1 : 0.5);
        upTo(2) ? object.graphics().drawRect(upTo(20), upTo(20), 20 + upTo(40), 20 + upTo(40)) : object.graphics().drawCircle(30, 30, 10 + upTo(20));
        object.graphics().endFill();
    }

    Sprite& _root;
    std::mt19937 _random;
    // Holds the objects themselves, so they live on wherever the tree moves them, and any() has at
    // least one to choose from once the constructor is done.
    QList<Ref<Sprite>> _objects;
};

TEST_F(Picture, PaintedInPartsIsAsPaintedAnew)
{
    for (unsigned seed = 0; seed < 60; ++seed) {
        stage = make<Stage>(QSize(200, 100));
        Scene scene(*stage, seed);
        for (int step = 0; step < 20; ++step) {
            // Two changes to one update, so that the damage of both has to be combined.
            scene.change();
            scene.change();
            stage->renderer().update();
            const QImage& inParts = stage->renderer().picture();
            constexpr int margin = 100; // no filter meets an edge
            // The tree is drawn into the middle of a larger image and the stage's part is cut out.
            // Content beyond the stage's edge thus still feeds blurs and shadows that reach in,
            // and the renderer's picture has to match that.
            QImage wide(inParts.size() + QSize(2 * margin, 2 * margin), inParts.format());
            wide.fill(Qt::white);
            drawInto(wide, *stage, QTransform::fromTranslate(margin, margin));
            const QImage anew = wide.copy(QRect(QPoint(margin, margin), inParts.size()));
            ASSERT_LE(greatestDifference(inParts, anew), 3) << "seed " << seed << ", step " << step;
        }
    }
}

// In a small window nearly all edges lie between pixels.
TEST_F(Picture, HasNothingStaleAtAnyScale)
{
    for (unsigned seed = 0; seed < 150; ++seed) {
        stage = make<Stage>(QSize(60, 40));
        auto* window = stage->addChild(make<Sprite>());
        // Scales run from 0.02 to 0.59. The steps repeat after 20, 7 and 11 seeds, which share no
        // factor, so no two of the 150 windows have the same scale and place.
        window->setScale(0.02 + seed % 20 * 0.03);
        window->move(5 + seed % 7 * 0.3, 5 + seed % 11 * 0.2);
        Scene scene(*window, seed);
        for (int step = 0; step < 40; ++step) {
            scene.change();
            stage->renderer().update();
            // Here both pictures come from the same renderer, so the first must be copied before
            // damageAll() has it painted over.
            const QImage inParts = stage->renderer().picture().copy();
            stage->renderer().damageAll();
            stage->renderer().update();
            ASSERT_LE(greatestDifference(inParts, stage->renderer().picture()), 2) << "seed " << seed << ", step " << step;
        }
    }
}

TEST_F(Picture, DrawsASubtreeIntoAnImage)
{
    const auto group = make<Sprite>();
    group->move(500, 500); // its own place does not count
    group->addChild(square(10, 0xff0000));
    QImage image(40, 40, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::green);
    // The square of 10 becomes 20 pixels wide, so 19 is inside and 21 outside. The image is not
    // cleared: its green stays where the tree draws nothing.
    drawInto(image, *group, QTransform::fromScale(2, 2));
    EXPECT_EQ(image.pixelColor(19, 19), QColor(Qt::red));
    EXPECT_EQ(image.pixelColor(21, 21), QColor(Qt::green));
}

} // namespace

#include "runtime/display/renderer.h"

#include "runtime/display/bitmap.h"
#include "runtime/display/shape.h"
#include "runtime/display/stage.h"
#include "runtime/time/clock.h"

#include <gtest/gtest.h>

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

struct Picture : testing::Test {
    Picture() { Clock::stand(QDateTime(QDate(2024, 3, 14), QTime(12, 0))); }
    ~Picture() override { Clock::reset(); }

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
    EXPECT_EQ(pixel(25, 25), 0x7f0080u);
    group->setColorTransform(ColorTransform::solid(0x00ff00));
    EXPECT_EQ(pixel(12, 12), 0x00ff00u);
    group->setClipRect(QRectF(0, 0, 15, 15));
    EXPECT_EQ(pixel(24, 24), 0x00ff00u);
    EXPECT_EQ(pixel(26, 26), 0xffffffu);
    group->setVisible(false);
    EXPECT_EQ(pixel(12, 12), 0xffffffu);
}

TEST_F(Picture, PaintsOnlyWhatChanged)
{
    stage->addChild(square(20, 0xff0000, 10, 10));
    auto* moving = stage->addChild(square(10, 0x0000ff, 100, 50));
    EXPECT_EQ(stage->renderer().update().size(), 1);
    EXPECT_TRUE(stage->renderer().update().isEmpty());

    moving->move(103, 50);
    const QList<QRect> painted = stage->renderer().update();
    ASSERT_EQ(painted.size(), 1);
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
    for (int i = 0; i < 40; ++i)
        squares[i]->move((i * 53) % 190, (i * 31) % 90);
    stage->renderer().update();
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
    card->setFilters({ ShadowFilter { .distance = 0, .alpha = 1, .blurX = 8, .blurY = 8 } });
    EXPECT_LT(pixel(18, 35), 0xf0f0f0u);
    card->move(100, 20);
    EXPECT_EQ(pixel(18, 35), 0xffffffu); // no trace stays behind
    EXPECT_LT(pixel(98, 35), 0xf0f0f0u);
    inside->setWidth(60);
    EXPECT_EQ(pixel(150, 35), 0xffffffu);
    EXPECT_LT(pixel(162, 35), 0xf0f0f0u);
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
    mask->move(30, 30);
    EXPECT_EQ(pixel(25, 25), 0xff0000u);
    EXPECT_EQ(pixel(60, 60), 0xffffffu);
    mask->removeFromParent(); // still masks
    shown->setMask(nullptr);
    EXPECT_EQ(pixel(60, 60), 0xff0000u);
}

TEST_F(Picture, DrawsASubtreeIntoAnImage)
{
    const auto group = make<Sprite>();
    group->move(500, 500); // its own place does not count
    group->addChild(square(10, 0xff0000));
    QImage image(40, 40, QImage::Format_ARGB32_Premultiplied);
    image.fill(Qt::green);
    drawInto(image, *group, QTransform::fromScale(2, 2));
    EXPECT_EQ(image.pixelColor(19, 19), QColor(Qt::red));
    EXPECT_EQ(image.pixelColor(21, 21), QColor(Qt::green));
}

} // namespace

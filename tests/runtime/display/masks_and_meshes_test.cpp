/*
 * Draws small scenes on a headless stage and reads single pixels back, to pin down how erasers,
 * groups and text act as masks and how an image is stretched over triangles. White is the bare
 * stage, so a white pixel means that nothing was drawn or that a mask cut it away. The pixels are
 * picked where overlapping parts, a moved child or a shared edge would give another colour if
 * handled wrongly.
 */
#include "runtime/display/eraser.h"
#include "runtime/display/sprite.h"
#include "runtime/display/text_field.h"
#include "runtime/host/headless_stage.h"

#include <gtest/gtest.h>

namespace rillex {
namespace {

Sprite* addSheet(HeadlessStage& headless, quint32 color)
{
    auto* sheet = headless->addChild(make<Sprite>());
    sheet->graphics().beginFill(color);
    sheet->graphics().drawRect(0, 0, 200, 200);
    sheet->graphics().endFill();
    return sheet;
}

TEST(Masks, AnEraserShowsAndReachesWhatLiesBehind)
{
    HeadlessStage headless;
    Sprite* behind = addSheet(headless, 0xff0000);
    Sprite* front = addSheet(headless, 0x0000ff);
    // The holes share the square from 40 to 60, and (50, 50) lies in it: overlapping holes add up
    // and do not cancel each other out.
    front->setMask(front->addChild(make<Eraser>(QList<QPolygonF> { QRectF(20, 20, 40, 40), QRectF(40, 40, 40, 40) })));
    EXPECT_EQ(headless.pixel(50, 50), 0xff0000u); // where both lie
    EXPECT_EQ(headless.pixel(70, 30), 0x0000ffu);
    EXPECT_EQ(headless->objectAt({ 50, 50 }), behind);
    EXPECT_EQ(headless->objectAt({ 70, 30 }), front);
    EXPECT_EQ(front->bounds(), QRectF(0, 0, 200, 200));
}

TEST(Masks, AGroupFollowsItsChildren)
{
    HeadlessStage headless;
    Sprite* group = headless->addChild(make<Sprite>());
    for (const double x : { 20, 40 }) {
        Graphics& graphics = group->addChild(make<Sprite>())->graphics();
        graphics.beginFill(0);
        graphics.drawCircle(x, 50, 20);
        graphics.endFill();
    }
    addSheet(headless, 0x0000ff)->setMask(group);
    EXPECT_EQ(headless.pixel(30, 50), 0x0000ffu); // where both lie
    // The circle is drawn about x = 40 in its sprite, so it now stands about 140, and (50, 50) is
    // outside the first one, which ends at 40.
    group->childAt(1)->setX(100);
    EXPECT_EQ(headless.pixel(50, 50), 0xffffffu);
    EXPECT_EQ(headless.pixel(140, 50), 0x0000ffu);
}

TEST(Masks, ATextLetsItsLettersThrough)
{
    HeadlessStage headless;
    Sprite* sheet = addSheet(headless, 0x0000ff);
    auto* text = headless->addChild(make<TextField>());
    text->setDefaultFormat({ .size = 160 });
    text->setWidth(200);
    text->setHeight(200);
    text->setText(u"O"_s);
    sheet->setMask(text);
    const QPoint middle = text->characterBox(0).center().toPoint();
    EXPECT_EQ(headless.pixel(middle.x(), middle.y()), 0xffffffu);
    EXPECT_EQ(headless.pixel(19, middle.y()), 0x0000ffu);
    text->setText(u"H"_s);
    EXPECT_EQ(headless.pixel(middle.x(), middle.y()), 0x0000ffu);
}

TEST(Meshes, CarryEachPartOfAnImageAndLeaveNoSeam)
{
    HeadlessStage headless;
    QImage image(100, 100, QImage::Format_ARGB32_Premultiplied);
    image.fill(0x80000080); // seams would show lighter, overlaps darker
    image.setPixel(90, 90, 0xffff0000);
    const auto mesh = std::make_shared<QList<MeshTriangle>>(QList<MeshTriangle> {
        { { QPointF(0, 0), { 100, 0 }, { 0, 100 } }, { QPointF(0, 0), { 300, 0 }, { 0, 300 } } },
        { { QPointF(100, 100), { 100, 0 }, { 0, 100 } }, { QPointF(400, 400), { 300, 0 }, { 0, 300 } } },
    });
    Graphics& graphics = headless->addChild(make<Sprite>())->graphics();
    graphics.beginFill(ImagePaint { .image = image, .repeat = false, .mesh = mesh });
    for (const QPointF corner : { QPointF(300, 0), { 400, 400 }, { 0, 300 } })
        graphics.lineTo(corner.x(), corner.y());
    graphics.endFill();

    const quint32 plain = headless.pixel(10, 10);
    EXPECT_NE(plain, 0xffffffu);
    // The triangles share the edge from (300, 0) to (0, 300), which this row crosses near x = 150.
    for (int x = 1; x < 299; ++x)
        ASSERT_EQ(headless.pixel(x, 150), plain) << x;
    // The red pixel's middle lies 9.5 before the image's corner both ways. The second triangle
    // makes that 9.5 * (4 + 1) = 47.5, and 400 - 47.5 = 352.5.
    EXPECT_EQ(headless.pixel(352, 352), 0xff0000u);
}

} // namespace
} // namespace rillex

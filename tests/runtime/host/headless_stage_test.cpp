/*
 * Checks the stage that runs without a window: its clock stands still until advance() moves it,
 * while settle() waits in real time for open activities and leaves the clock alone. The last test
 * reads back the texts that a viewer could make out on such a stage. The helpers build coloured
 * squares and text fields and join the texts found into one string.
 */
#include "printers.h"
#include "runtime/display/shape.h"
#include "runtime/display/text_field.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/shown_texts.h"
#include "runtime/object/activity.h"
#include "runtime/object/random.h"
#include "runtime/time/clock.h"
#include "runtime/time/tween.h"

#include <QElapsedTimer>
#include <QTimer>

#include <gtest/gtest.h>

using namespace rillex;

namespace {

Ref<Shape> square(double size, quint32 color, double alpha = 1)
{
    const auto shape = make<Shape>();
    shape->graphics().beginFill(color, alpha);
    shape->graphics().drawRect(0, 0, size, size);
    shape->graphics().endFill();
    return shape;
}

// The field comes back with its format and place set, so a caller can hide, fade or clip it in the
// same statement.
TextField* addText(Sprite& parent, const QString& text, double x, double y, quint32 color = 0)
{
    TextField* field = parent.addChild(make<TextField>(text));
    field->setFormat({ .size = 10, .color = color });
    field->move(x, y);
    return field;
}

QString readTexts(const Stage& stage)
{
    QStringList texts;
    for (const ShownText& shown : shownTexts(stage))
        texts += shown.text;
    return texts.join(u", "_s);
}

} // namespace

TEST(HeadlessStage, MovesOnlyWithItsClock)
{
    HeadlessStage headless({ .size = { 100, 50 }, .now = { QDate(2024, 5, 1), QTime(8, 0) }, .seed = 3 });
    // Drawn before anything else can use up a number, so that it is the first of its seed.
    const double first = randomNumber();
    Shape* shape = headless->addChild(square(10, 0xff0000));
    tween(shape, 1, { { u"x"_s, 50 } }, { .ease = ease::linear });
    EXPECT_EQ(headless.pixel(5, 5), 0xff0000u);
    // Half of the one second: a linear way from 0 to 50 has come to 25.
    headless.advance(500);
    EXPECT_NEAR(shape->x(), 25, 1);
    headless.advance(500);
    EXPECT_EQ(headless.pixel(5, 5), 0xffffffu);
    EXPECT_EQ(headless.pixel(55, 5), 0xff0000u);
    EXPECT_EQ(Clock::today(), QDateTime(QDate(2024, 5, 1), QTime(8, 0, 1)));

    // Creating a stage seeds the random numbers of the whole program anew, even while the first
    // stage still exists.
    HeadlessStage again({ .seed = 3 });
    EXPECT_EQ(randomNumber(), first);
}

TEST(HeadlessStage, SettlesInRealTime)
{
    HeadlessStage headless;
    auto load = std::make_unique<Activity>();
    const double now = Clock::now();
    QElapsedTimer time;
    time.start();
    // The activity is open, so the wait runs out and gives false. The next line allows 40 ms
    // instead of 50 for coarse timers.
    EXPECT_FALSE(headless.settle(50));
    EXPECT_GE(time.elapsed(), 40);
    // This timer fires only if settle() runs the event loop while it waits.
    QTimer::singleShot(20, [&load] { load.reset(); });
    EXPECT_TRUE(headless.settle());
    EXPECT_LT(time.elapsed(), 5000);
    EXPECT_EQ(Clock::now(), now);
}

TEST(ShownTexts, AreWhatPeopleSee)
{
    HeadlessStage headless({ .size = { 300, 200 } });
    Sprite* page = headless->addChild(make<Sprite>());
    page->move(10, 20);
    addText(*page, u"Level"_s, 0, 0, 0x336699);
    addText(*page, u"hidden"_s, 0, 20)->setVisible(false);
    addText(*page, u"faded"_s, 0, 20)->setAlpha(0);
    // With the page at y = 20 this text lands at 320, below the stage's 200.
    addText(*page, u"outside"_s, 0, 300);
    addText(*page, u"  "_s, 0, 0);
    addText(*page, u"secret"_s, 0, 40)->setPassword(true);
    addText(*page, {}, 0, 60)->setPrompt(u"Name"_s);
    // The clip begins at y = 50, far below this single line of size 10.
    addText(*page, u"clipped"_s, 100, 0)->setClipRect(QRectF(0, 50, 10, 10));
    EXPECT_EQ(readTexts(headless.stage()), u"Level, ••••••, Name"_s);

    const ShownText level = shownTexts(headless.stage()).first();
    EXPECT_EQ(level.box.topLeft(), QPointF(12, 22)); // behind the field's margin
    EXPECT_NEAR(level.box.width(), 23, 3);
    EXPECT_EQ(level.color, 0x336699u);
    page->setColorTransform(ColorTransform::solid(0xff0000));
    EXPECT_EQ(shownTexts(headless.stage()).first().color, 0xff0000u);

    // A glass pane hides nothing, a solid one does.
    headless->addChild(square(75, 0xffffff, 0.5));
    EXPECT_EQ(readTexts(headless.stage()), u"Level, ••••••, Name"_s);
    // The square reaches to 75. The first text begins at y = 22 and the dots at about 62, so both
    // are covered; the prompt begins at 80 and stays.
    headless->addChild(square(75, 0xffffff));
    EXPECT_EQ(readTexts(headless.stage()), u"Name"_s);
}

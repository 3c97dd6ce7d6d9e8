/*
 * Checks how a stack is played: forward, backward, by jumps, at speed and through highlights, with
 * more items than slots and with parts missing. A test draws the data, starts the playback and
 * then moves the clock by hand, so frames and events come in a fixed order. Results are read in
 * three ways: the frames a step runs through, the items in sight and the events heard since the
 * last reading. Create and draw differ in that a created stack may still wait for its loads, which
 * some tests use to give orders too early.
 */
#include "stacks/stack_fixture.h"

namespace rillex::stacks {

using StackPlayback = StackFixture;

TEST_F(StackPlayback, LoopsOnWithMoreItemsThanSlotsAndComesBackTheSameWay)
{
    // First and last frame of a step. In this design a slot owns 15 frames, so slot 3 runs from 31
    // to 45 and slot 4 from 46 to 60.
    const auto ends = [this] {
        const QList<int> frames = framesOfStep();
        return std::pair(frames.first(), frames.last());
    };
    draw(dataOf(u"ImageStack1"_s, 7));
    stack->playAnimation();
    headless.advance(1000);
    EXPECT_EQ(takeHeard(), u"drawn first step one"_s);
    next(4);
    EXPECT_EQ(inSight(), u"1 2 3 4 5"_s);

    stack->gotoAnimateNext();
    // The five slots are full after item 5, so item 6 goes back to slot 3 and the first two slots
    // are refilled with 4 and 5.
    EXPECT_EQ(ends(), std::pair(31, 45));
    EXPECT_EQ(inSight(), u"4 5 6"_s);
    heard.clear();
    stack->gotoAnimateNext();
    EXPECT_EQ(ends(), std::pair(46, 60));
    EXPECT_EQ(inSight(), u"4 5 6 7"_s);
    EXPECT_EQ(takeHeard(), u"all"_s);

    next(); // there is none, and it must not count
    const struct {
        std::pair<int, int> frames;
        QString shown;
    } backward[] { { { 59, 45 }, u"4 5 6"_s }, { { 44, 31 }, u"4 5"_s }, { { 74, 60 }, u"1 2 3 4"_s } };
    // Going back runs the same frames downwards. The third step undoes the loop: it jumps to frame
    // 74, in slot 5, and brings items 1 to 4 back.
    for (const auto& step : backward) {
        stack->gotoAnimatePrevious();
        EXPECT_EQ(ends(), step.frames);
        EXPECT_EQ(inSight(), step.shown);
    }
    EXPECT_FALSE(stack->isAnimationCompleted);
}

TEST_F(StackPlayback, HoweverAnItemIsReachedTheLastSlotInSightHoldsIt)
{
    constexpr int count = 10;
    for (const QString& name : { u"ImageStack1"_s, u"TextStack1"_s }) {
        // The loop value may be empty or larger than the number of slots, as 9 is for ImageStack1
        // with its five. The item reached must still be the last one in sight.
        for (const QString& loop : { u""_s, u"1"_s, u"2"_s, u"3"_s, u"9"_s }) {
            SCOPED_TRACE(qPrintable(name + u", Loop "_s + loop));
            const auto expectLast = [&](int item) { EXPECT_EQ(inSight().section(u' ', -1), QString::number(item)) << qPrintable(inSight()); };
            const Xml data = dataOf(name, count);
            sequenceTableOf(data).setAttribute(u"Loop"_s, loop);
            draw(data);
            for (int item = 1; item <= count; ++item) {
                stack->goToSequence(item);
                expectLast(item);
            }

            stack->animateFromLast = true;
            play();
            for (int item = count; item > 1; --item) {
                expectLast(item);
                stack->gotoAnimatePrevious();
                headless.advance(1000);
            }
            // One step too many must not be counted, or each item of the way forward would be off
            // by one.
            stack->gotoAnimatePrevious(); // there is none before the first
            for (int item = 1; item <= count; ++item, next())
                expectLast(item);
        }
    }
}

TEST_F(StackPlayback, SkipsFramesAtSpeedAndJumpsWithoutAnimation)
{
    draw(dataOf(u"ImageStack1"_s, 3));
    play();
    stack->setAnimationSpeed(3);
    stack->gotoAnimateNext();
    // Speed 3 moves four frames at a time. From 28 the next would be 32, so the step is cut at 30,
    // where the slot ends.
    EXPECT_EQ(framesOfStep(), (QList { 16, 20, 24, 28, 30 }));

    stack->boolAnimation = false;
    play();
    stack->gotoAnimateNext();
    // Without animation the step lands on its last frame within the call, with no clock needed.
    EXPECT_EQ(frame(), 30);
    EXPECT_EQ(takeHeard(), u"step one"_s);
}

TEST_F(StackPlayback, AStartAtTheEndTellsItsStepOnceMore)
{
    draw(dataOf(u"TextStack1"_s, 3));
    stack->animateFromLast = true;
    stack->playAnimation(true);
    headless.advance(1);
    // The start at the end reports its step twice, and after a single millisecond, so nothing was
    // animated on the way.
    EXPECT_EQ(takeHeard(), u"drawn all step step"_s);
    EXPECT_EQ(inSight(), u"1 2 3"_s);
    EXPECT_TRUE(stack->isBackwardAnimation);
}

TEST_F(StackPlayback, APlaybackThatIsOrderedTooEarlyRunsOnceItCanUnlessItIsStopped)
{
    create(dataOf(u"ImageStack1"_s, 2));
    stack->playAnimation();
    // The order is remembered while the loads are pending and already counts as playing.
    EXPECT_TRUE(stack->isAnimationPlaying());
    awaitLoads();
    headless.advance(1000);
    EXPECT_EQ(inSight(), u"1"_s);

    stack->stopAnimation(); // as a slide does that plays again
    stack->playAnimation();
    headless.advance(1000);
    EXPECT_EQ(inSight(), u"1"_s);
    EXPECT_TRUE(stack->isSequenceAnimationCompleted);

    // An order that is withdrawn before it could run must leave no trace: the stack stays at rest
    // with both items shown, and the playback events are not heard.
    stack->stopAnimation();
    stack->playAnimation();
    stack->stopAnimation();
    heard.clear();
    headless.advance(1000);
    EXPECT_EQ(inSight(), u"1 2"_s);
    EXPECT_EQ(takeHeard(), u"drawn"_s);
}

TEST_F(StackPlayback, AHighlightWaitsForTheRunningStepAndTheLatestCounts)
{
    draw(dataOf(u"TextStack1"_s, 6));
    play();
    next(4);
    // Taken at item 5 and used after the step back has begun. Both highlights arrive while that
    // step runs, so the first is replaced and only the latter is carried out when the step is
    // over.
    const Value fifth = stack->highlightData();
    stack->gotoAnimatePrevious();
    stack->gotoHighlight(record({ { u"sequenceIndex"_s, 0 } }));
    stack->gotoHighlight(fifth);
    headless.advance(2000);
    EXPECT_EQ(inSight(), u"4 5"_s);
}

TEST_F(StackPlayback, ThePrintOfTheCurrentItemLiesOnTopOfThePile)
{
    // The pictures are told apart by their red value, which equals the item number. The clock runs
    // first, so the step is complete before the pixel is read.
    const auto onTop = [this] {
        headless.advance(1000);
        return qRed(headless.pixel(512, 340));
    };
    draw(dataOf(u"ImageStack2"_s, 7));
    play();
    for (int item = 1; item < 7; ++item, stack->gotoAnimateNext())
        EXPECT_EQ(onTop(), item);
    for (int item = 7; item >= 1; --item, stack->gotoAnimatePrevious())
        EXPECT_EQ(onTop(), item);
}

TEST_F(StackPlayback, APictureWithoutACaptionCoversThatOfAnEarlierOne)
{
    // A slash before a number is an item in sight with a blank caption. It appears only where an
    // earlier caption needs covering: in "--3-" items 1 and 2 are not listed, but 4 is, as it
    // follows 3. With no captions at all nothing is listed.
    const std::pair<QString, QString> cases[] {
                                                // dashes for pictures without one
        { u"1-3-"_s, u"1 /2 3 /4"_s },
        { u"--3-"_s, u"3 /4"_s },
        { u"1------"_s, u"/3 /4 /5 /6 /7"_s }, // the last five are in sight
        { u"---"_s, {} },
    };
    for (const auto& [captions, shown] : cases) {
        const Xml data = dataOf(u"ImageStack2"_s, int(captions.size()));
        for (int item = 0; Xml entry : entriesOf(data, textList)) {
            if (captions[item++] == u'-')
                entry.setAttribute(PROP_TEXT, QString());
        }
        draw(data);
        play();
        next(int(captions.size()) - 1);
        EXPECT_EQ(inSight(), shown) << qPrintable(captions);
    }
}

TEST_F(StackPlayback, AStepThatTheNextOneCutsShortLeavesThePileAsAnyOther)
{
    // The order of the children is the order in which they are painted. The way back runs at
    // leisure and only the way forward uses the given pause, so 10 ms cuts those steps short while
    // 1000 lets them end.
    const auto pileAfter = [this](double pause) {
        draw(dataOf(u"ImageStack2"_s, 6));
        stack->animateFromLast = true;
        play();
        for (int step = 0; step < 5; ++step, headless.advance(1000))
            stack->gotoAnimatePrevious();
        for (int step = 0; step < 5; ++step, headless.advance(pause))
            stack->gotoAnimateNext();
        headless.advance(1000);
        QStringList names;
        for (const Ref<DisplayObject>& part : stack->loader()->mcObject()->children())
            names.append(part->name());
        return names.join(u' ');
    };
    EXPECT_EQ(pileAfter(10), pileAfter(1000));
}

TEST_F(StackPlayback, CarouselWordsTurnBeforeTheStepEndsAndKeepTheEndingBehindThem)
{
    const Xml data = dataOf(u"TextStack2"_s, 2);
    entriesOf(data, textList).first().setAttribute(PROP_CAROSEL_TEXT, u"rain,dew,snow,thunderstorms"_s);
    entriesOf(data, textList).first().setAttribute(PROP_ENDING_TEXT, u" for later"_s);
    draw(data);
    stack->playAnimation();
    // Advances before it looks and goes in small steps, so as to stop on frame 18 itself, where
    // the words begin to turn.
    while (headless.advance(5), frame() != 18) {}
    heard.clear();
    headless.advance(4900);
    EXPECT_EQ(field(1, u"caroselTxt"_s)->text(), u"snow"_s);
    // The third of four words is showing and the step is still open. Its events come only once the
    // last word stands, so a listener never moves on in the middle of the words.
    EXPECT_EQ(takeHeard(), QString());
    headless.advance(200);
    EXPECT_EQ(takeHeard(), u"first step one"_s);

    const TextField* word = field(1, u"caroselTxt"_s);
    EXPECT_EQ(word->text(), u"thunderstorms"_s);
    // The ending follows the width of the word now shown, so it must move each time a word of
    // another length comes.
    EXPECT_NEAR(field(1, u"endingTxt"_s)->x(), word->x() + word->textWidth(), 1);
    next();
    EXPECT_EQ(word->alpha(), 1);
}

TEST_F(StackPlayback, EachTextTurnsAndKeepsTheLastOfItsOwnWordsBothWays)
{
    for (const QString& name : { u"TextStack1"_s, u"TextStack2"_s, u"TextStack3"_s }) {
        const Xml data = dataOf(name, 8);
        for (Xml entry : entriesOf(data, textList))
            entry.setAttribute(PROP_CAROSEL_TEXT, entry.attribute(PROP_TEXT) + u"a,"_s + entry.attribute(PROP_TEXT) + u'b');
        draw(data);
        stack->playAnimation();
        // Steps 0 to 6 go forward to item 8, the rest go back to item 1. Four seconds each are
        // enough for both words of a text.
        for (int step = 0; step < 15; ++step) {
            headless.advance(4000);
            for (int slot = 1; const Sprite* text = holder(u"text%1"_s.arg(slot)); ++slot) {
                // A slot in sight must end on its own second word, the item's text with a "b". For
                // a hidden slot the value is compared with itself, which leaves it unchecked.
                const QString wanted = isSeen(text) ? field(slot)->text() + u'b' : field(slot, u"caroselTxt"_s)->text();
                EXPECT_EQ(field(slot, u"caroselTxt"_s)->text(), wanted) << qPrintable(name) << step;
            }
            step < 7 ? stack->gotoAnimateNext() : stack->gotoAnimatePrevious();
        }
    }
}

TEST_F(StackPlayback, GoesOnWithoutAPictureAThemeOrASlot)
{
    const Xml data = dataOf(u"ImageStack1"_s, 3);
    entriesOf(data, pictureList)[1].setAttribute(PROP_IMAGE_PATH, u"missing.png"_s);
    create(data);
    stack->themeName = u"missing"_s;
    awaitLoads();
    awaitLoads();
    EXPECT_EQ(takeHeard(), u"drawn"_s);
    // The item whose picture failed keeps its caption and its place; the missing theme is logged
    // once and does not stop the drawing.
    EXPECT_EQ(inSight(), u"1 2/none 3"_s);
    EXPECT_EQ(logged.filter(u"DiagramTheme loading is failed.."_s).size(), 1);

    play();
    // The slot of item 3 is taken out of the clip. The step to it has nothing to animate, so its
    // end must be reported within the call.
    part(u"imagePlaceholderMC3"_s)->removeFromParent();
    next();
    heard.clear();
    stack->gotoAnimateNext();
    EXPECT_EQ(takeHeard(), u"all"_s);
}

TEST_F(StackPlayback, ADesignWithoutItsLibraryEndsAtOnce)
{
    const Xml data = dataOf(u"TextStack1"_s, 2);
    contentOf(data).setAttribute(u"path"_s, u"Missing.swf"_s);
    create(data);
    stack->playAnimation();
    awaitLoads();
    // The early order to play is answered with the end, not forgotten, so whoever waits for the
    // stack can go on.
    EXPECT_EQ(takeHeard(), u"drawn all"_s);
    EXPECT_EQ(logged.filter(u"Text Stack SWF loading is failed.. Missing.swf"_s).size(), 1);
}

} // namespace rillex::stacks

/*
 * Gives short talks in a viewer without a window and checks what an audience would see. A test
 * opens slides made from text, sends keys, clicks or pointer moves, lets the rehearsal run time on
 * and compares the result with what is expected. Input often only starts a step, so the time run
 * has to suffice for loading and animation. Where the fixture's FakeGraphic takes the steps,
 * place() reads them; tests that lay over resources look at real graphics instead.
 */
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/model/element_engine.h"
#include "presentation/model/jq_model.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"
#include "ui/utils/vx_style_utils.h"
#include "viewer/viewer_fixture.h"

#include <QCoreApplication>

using namespace rillex;
using namespace rillex::presentation;
using namespace rillex::viewer;

namespace {

class Presenting : public ViewerFixture {
protected:
    // The walk through this talk is A, B0, B1, B2, C: the chart in B adds two steps to its start.
    // Because of loads, B isn't ready at once.
    void openTalk() { open(slide(u"A"_s) + slide(u"B"_s, u"<chartData loads='50' steps='2'/>"_s) + slide(u"C"_s)); }

    // The slide, and its graphic's step
    QString place() const
    {
        const Slide& shown = *viewer->show().slide();
        const auto* graphic = shown.steppingElement() ? shown.steppingElement()->elementAs<FakeGraphic>() : nullptr;
        return shown.id() + (graphic ? QString::number(graphic->step) : QString());
    }
};

} // namespace

TEST_F(Presenting, KeysGoStepByStepAndBack)
{
    openTalk();
    // Going back enters a slide at its end, so Left leads from C to B2 and then retraces B1 and
    // B0. Right on the last slide changes nothing, and neither does Left on the first.
    const std::pair<QString, QString> walk[] { { u"Left"_s, u"A"_s }, { u"Right"_s, u"B0"_s }, { u"Space"_s, u"B1"_s }, { u"PageDown"_s, u"B2"_s },
        { u"Right"_s, u"C"_s }, { u"Right"_s, u"C"_s }, { u"Left"_s, u"B2"_s }, { u"PageUp"_s, u"B1"_s }, { u"Left"_s, u"B0"_s },
        { u"Left"_s, u"A"_s }, { u"End"_s, u"C"_s }, { u"Home"_s, u"A"_s } };
    for (const auto& [key, expected] : walk) {
        strike(key, 3000);
        EXPECT_EQ(place(), expected) << qPrintable(key);
        EXPECT_TRUE(placeOf(expected.left(1)));
        EXPECT_EQ(shownTexts(headless.stage()).size(), 1);
    }
    EXPECT_FALSE(Frames::isRequested());
    EXPECT_EQ(logged, QStringList());
}

TEST_F(Presenting, APictureBeforeTheChartTakesNoneOfItsSteps)
{
    open(slide(u"A"_s, u"<background hasImageBg='yes'><image path='lake.png'/></background><chartData steps='2'/>"_s));
    strike(u"Home"_s, 5000);
    // The picture stands before the chart in the slide, yet the first Right must give A1: the step
    // has to go past the picture to the chart.
    for (const auto& [key, expected] : { std::pair(u"Right"_s, u"A1"_s), { u"Right"_s, u"A2"_s }, { u"Left"_s, u"A1"_s } }) {
        strike(key, 3000);
        EXPECT_EQ(place(), expected);
    }
}

TEST_F(Presenting, NoKeyIsLostDuringAStep)
{
    openTalk();
    // Each key waits for the step before it. From A the three lead to B0, B1 and B2; the five
    // after them give B1, B0, B1, B2 and C.
    strike(u"Right Right Right"_s, 6000);
    EXPECT_EQ(place(), u"B2"_s);
    strike(u"Left Left Right Right Right"_s, 6000);
    EXPECT_EQ(place(), u"C"_s);

    strike(u"Home Right Right End"_s, 6000); // a jump does away with those that wait
    EXPECT_EQ(place(), u"C"_s);
    // The jump cut short what B was doing, and its elements may not stay half faded.
    for (const Ref<SlideElement>& host : viewer->show().document().slides()[1]->elements())
        EXPECT_EQ(host->alpha(), 1);
}

TEST_F(Presenting, InAWindowAKeyTakesOneStepAndAHeldOneAFewMore)
{
    layOverResources({});
    const QString rows = u"<chart name='a' value='1' highlight='true' caption='b'/>"_s.repeated(9);
    open(slide(u"A"_s, u"<chartData><charts chartType='normalChart' chartName='barSimpleRectangle'>%1</charts></chartData>"_s.arg(rows))
        + slide(u"B"_s));
    Clock::reset(); // from here on it runs by itself, and the viewer has it jump ahead
    const auto stepAfter = [this](const QString& keys) {
        for (const QString& key : keys.split(u' '))
            headless.key(key);
        // WaitForMoreEvents sleeps until something happens, so the loop doesn't spin while the
        // waiting keys are worked off.
        while (viewer->presenter().isWaiting())
            QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        const SlideElement* graphic = viewer->show().slide()->steppingElement();
        return graphic ? graphic->elementAs<SteppedView>()->highlightData()[u"sequenceIndex"_s].toInteger() : -1;
    };
    EXPECT_EQ(stepAfter(u"Home Right Right"_s), 0); // the second one has just begun
    // 31 presses in a row move the index from 0 only to 5, so a key held down doesn't run through
    // all nine rows.
    EXPECT_EQ(stepAfter(u"Right"_s + u" Right"_s.repeated(30)), 5);
}

TEST_F(Presenting, ClicksAndSwipesAreSteps)
{
    open(slide(u"A"_s) + slide(u"B"_s) + slide(u"C"_s));
    // From A, a press and release in one place goes on to B, a swipe of 200 to the left on to C,
    // and one to the right back to B. The last moves 200 down and only 20 sideways, which is no
    // step.
    const struct {
        QPointF way;
        QString place;
    } gestures[] { { { 0, 0 }, u"B"_s }, { { -200, 30 }, u"C"_s }, { { 200, -30 }, u"B"_s }, { { 20, 200 }, u"B"_s } };
    for (const auto& [way, expected] : gestures) {
        headless.press(500, 300);
        headless.move(500 + way.x(), 300 + way.y());
        headless.release(500 + way.x(), 300 + way.y());
        rehearsal->runFor(100);
        EXPECT_EQ(place(), expected);
    }
}

TEST_F(Presenting, NewsWaitsUntilTheWindowIsClosedAndNeedsNoAnswer)
{
    // Hands out news one at a time, and the word of opening once: exchange leaves own empty, so a
    // viewer reopened on the same store doesn't get it again.
    struct Newsful : PackageStore {
        using PackageStore::PackageStore;
        std::optional<Word> takeWord() override { return news.isEmpty() ? std::nullopt : std::optional(Word { news.takeFirst(), { { u"OK"_s } } }); }
        std::optional<Word> takeWordOfOpening() override { return std::exchange(own, {}); }
        QStringList news { u"one"_s };
        std::optional<Word> own;
    };
    openTalk();
    const auto store = make<Newsful>(disk.pathOf(u"talk"_s));
    // Opens the same store in a new viewer. The rehearsal goes first because it was made for the
    // viewer that leaves the stage.
    const auto reopen = [&] {
        rehearsal = nullptr;
        headless->removeChildren();
        viewer = Viewer::open(headless.stage(), store, {});
        rehearsal = make<Rehearsal>(headless, *viewer);
    };
    for (const bool isAnswered : { false, true }) {
        reopen();
        int closings = 0;
        viewer->addEventListener(Viewer::Close, [&closings](Event&) { ++closings; });
        store->news = { u"one"_s, u"two"_s };
        store->deliveryChanged();
        strike(u"Right"_s, 3000);
        EXPECT_TRUE(placeOf(u"B"_s) && !placeOf(u"one"_s)) << "it would cover the slide, and take the keys";

        // The first attempt to close is refused and shows the news instead. Once both words are
        // answered, the viewer sends Close by itself; if they aren't, closings stays 0 and the
        // second attempt is granted all the same.
        EXPECT_FALSE(viewer->mayClose());
        EXPECT_TRUE(placeOf(u"one"_s));
        if (isAnswered) {
            tap(u"OK"_s);
            EXPECT_TRUE(placeOf(u"two"_s));
            tap(u"OK"_s);
        }
        EXPECT_EQ(closings, isAnswered);
        EXPECT_TRUE(viewer->mayClose());
    }

    store->own = Word { u"about this talk"_s, { { u"OK"_s } } };
    store->news = { u"three"_s };
    reopen();
    EXPECT_TRUE(placeOf(u"about this talk"_s) && !placeOf(u"three"_s));
    EXPECT_FALSE(viewer->mayClose()) << "who closes it before it begins still hears the rest";
    EXPECT_TRUE(placeOf(u"three"_s) && !placeOf(u"about this talk"_s));

    store->own = Word { u"about this talk"_s, { { u"OK"_s } } };
    reopen();
    // Taken now because OK goes away with the first click. That click answers; the second, 200 ms
    // later, leaves A in front; the third, 800 ms after that, steps to B0.
    const QPointF answer = placeOf(u"OK"_s).value_or(QPointF());
    for (const auto& [pause, expected] : { std::pair(200, u"A"_s), { 800, u"A"_s }, { 800, u"B0"_s } }) { // the second click is no step
        headless.click(answer.x(), answer.y());
        rehearsal->runFor(pause);
        EXPECT_EQ(place(), expected);
    }
}

TEST_F(Presenting, AutoPlayRunsToTheEnd)
{
    openTalk();
    // Here A is the key that switches auto play on and off. Pressed twice after Home, it leaves
    // the first slide standing for the whole 9000 ms.
    strike(u"A"_s, 6500);
    EXPECT_TRUE(JQModel::instance().isPreviewPlaying);
    EXPECT_EQ(place().left(1), u"B"_s);
    rehearsal->runFor(9000);
    EXPECT_EQ(place(), u"C"_s);
    EXPECT_FALSE(JQModel::instance().isPreviewPlaying);

    strike(u"Home A A"_s, 9000);
    EXPECT_EQ(place(), u"A"_s);
}

TEST_F(Presenting, DuringAutoPlayAKeyTakesOneStepAndAnotherOneEndsIt)
{
    const QString items = u"<text text='One'/><text text='Two'/><text text='Three'/><text text='Four'/>"_s;
    const std::pair<const char*, QString> graphics[] {
        { "chart",
            uR"(<chartData><charts chartType="normalChart" chartName="barSimpleRectangle"><chart name="a" value="1" highlight="true" caption="One"/>
            <chart name="b" value="2" highlight="true" caption="Two"/><chart name="c" value="3" highlight="true" caption="Three"/></charts></chartData>)"_s },
        { "table", uR"(<grid rows="3" columns="1"><cells/><highlights><highlight range="A1:A1" desc="One"/><highlight range="A2:A2" desc="Two"/>
            <highlight range="A3:A3" desc="Three"/></highlights></grid>)"_s },
        { "diagram", uR"(<diagramData chartType="nonDataChart" diagramName="StackHorizontal1STModel" defaultNode="3 Nodes"><metadata>
            <text type="highlight" animateId="ht1" text="One" highlighted="true"/><text type="highlight" animateId="ht2" text="Two" highlighted="true"/>
            <text type="highlight" animateId="ht3" text="Three" highlighted="true"/></metadata></diagramData>)"_s },
        { "stack",
            u"<textstackData textStackName='TextStack1'><metadata><swf path='TextStack1.swf'><textData>%1</textData></swf></metadata></textstackData>"_s
                .arg(items) },
    };
    layOverResources({});
    for (const auto& [kind, graphic] : graphics) {
        SCOPED_TRACE(kind);
        open(slide(u"A"_s, graphic) + slide(u"B"_s));
        strike(u"A"_s);
        // Right at One brings Two, and the key A at Two ends auto play. If Right counted twice or
        // playing went on, Three would show by the end of the 5000 ms.
        for (const QString& caption : { u"One"_s, u"Two"_s }) {
            rehearsal->runUntil([&] { return placeOf(caption).has_value(); }, caption);
            rehearsal->runFor(caption == u"One" ? 330 : 900); // then a diagram and a stack pause before the next step
            strike(caption == u"One" ? u"Right"_s : u"A"_s);
        }
        rehearsal->runFor(5000);
        EXPECT_TRUE(placeOf(u"Two"_s) && !placeOf(u"Three"_s));
    }
}

TEST_F(Presenting, DuringAutoPlayOneKeyBringsOnlyTheNextSlideAlsoWhereThatBeginsWithATable)
{
    const QString table = uR"(<slide layout="textTop"><grid rows="2" columns="1"><cells/><highlights><highlight range="A1:A1" desc="One"/>
        <highlight range="A2:A2" desc="Two"/></highlights></grid></slide>)"_s;
    layOverResources({});
    open(slide(u"A"_s) + table + slide(u"C"_s));
    strike(u"A"_s, 3000); // then the next slide lies ready
    ASSERT_EQ(viewer->show().position(), 0);
    strike(u"Right"_s);
    // No time has run since the key, so it was carried out at once and nothing waits. A key kept
    // for later would add a step after the change of slide.
    EXPECT_FALSE(viewer->presenter().isWaiting());
    EXPECT_EQ(viewer->show().position(), 1);
    rehearsal->runUntil([this] { return placeOf(u"Two"_s).has_value(); }, u"the last note"_s);
    EXPECT_EQ(viewer->show().position(), 1);
}

TEST_F(Presenting, AutoPlayThatIsSwitchedOffBeforeTheGraphicBeginsShowsNoNoteByItself)
{
    const std::pair<const char*, QString> graphics[] {
        { "table", uR"(<grid rows="2" columns="1"><cells/><highlights><highlight range="A1:A1" desc="One"/></highlights></grid>)"_s },
        { "plan",
            uR"(<gantt><data><item id="a" taskName="Dig" startDate="03/04/2024" duration="2" endDate="03/06/2024" comments="One"/></data></gantt>)"_s },
    };
    layOverResources({});
    for (const auto& [kind, graphic] : graphics) {
        SCOPED_TRACE(kind);
        open(slide(u"A"_s, graphic) + slide(u"B"_s));
        strike(u"A"_s, 300);
        strike(u"A"_s);
        // Looks every 100 ms for 5 seconds, because a note that came and went again would escape a
        // single look at the end.
        for (int moment = 0; moment < 50; ++moment) {
            rehearsal->runFor(100);
            ASSERT_FALSE(placeOf(u"One"_s));
        }
        strike(u"Right"_s, 3000);
        EXPECT_TRUE(placeOf(u"One"_s));
    }
}

TEST_F(Presenting, DuringAutoPlayLeftGoesOneStepBackAndShowsNothingAhead)
{
    QString rows, notes;
    for (int row = 1; row <= 4; ++row) {
        rows += u"<chart name='a' value='%1' highlight='true' caption='Note %1'/>"_s.arg(row);
        notes += u"<highlight range='A%1:A%1' desc='Note %1'/>"_s.arg(row);
    }
    layOverResources({});
    for (const QString& graphic : { u"<chartData><charts chartType='normalChart' chartName='barSimpleRectangle'>%1</charts></chartData>"_s.arg(rows),
             u"<grid rows='4' columns='1'><cells/><highlights>%1</highlights></grid>"_s.arg(notes) }) {
        open(slide(u"A"_s, graphic) + slide(u"B"_s));
        strike(u"A"_s);
        rehearsal->runUntil([this] { return placeOf(u"Note 2"_s).has_value(); }, u"the second note"_s);
        rehearsal->runFor(500);
        // Left at Note 2 has to lead back to Note 1, and auto play may not go on to Note 3
        // afterwards.
        strike(u"Left"_s);
        for (int moment = 0; moment < 50; ++moment) {
            rehearsal->runFor(100);
            ASSERT_FALSE(placeOf(u"Note 3"_s));
        }
        EXPECT_TRUE(placeOf(u"Note 1"_s));
    }
}

TEST_F(Presenting, TheBarShowsWhileThePointerMoves)
{
    openTalk();
    EXPECT_FALSE(placeOf(u"1 / 3"_s));
    headless.move(300, 300);
    rehearsal->runFor(500);
    // The bar's buttons are found by their distance from this number: 98 to the right leads to the
    // last slide, 58 to the left to the slide before. Going back from C arrives at B2, the end of
    // B's steps.
    const auto number = placeOf(u"1 / 3"_s);
    ASSERT_TRUE(number);
    headless.click(number->x() + 98, number->y()); // to the last slide, and no step besides
    rehearsal->runFor(4000);
    EXPECT_TRUE(placeOf(u"3 / 3"_s));
    headless.click(number->x() - 58, number->y());
    rehearsal->runFor(3000);
    EXPECT_EQ(place(), u"B2"_s);

    headless.move(300, 300);
    rehearsal->runFor(3000);
    EXPECT_FALSE(placeOf(u"2 / 3"_s));
}

TEST_F(Presenting, TheSlideFitsTheStage)
{
    disk.write(u"wide.xml"_s, "<slides slidewidth='1600' slideheight='900'><slide><background bgColor='0xff0000'/></slide></slides>");
    openPath(u"wide.xml"_s);
    headless->resize({ 800, 800 });
    // The scale is the smaller of 800 / 1600 and 800 / 900, so 0.5. The slide becomes 800 x 450,
    // and the 350 left over are split into 175 above and 175 below; row 624 is its last.
    EXPECT_EQ(viewer->show().slide()->boundsIn(&headless.stage()), QRectF(0, 175, 800, 450));
    EXPECT_EQ(headless.pixel(799, 624), 0xff0000u);
    EXPECT_NE(headless.pixel(799, 625), 0xff0000u);
}

TEST_F(Presenting, ABorrowedSlideComesBack)
{
    openTalk();
    rehearsal->showSlide(2);
    rehearsal->showSlide(0);
    // A slide can lie inside another one as its child. Shown by itself later, it must lose the
    // scale, place and fading given to it here, which the identity matrix and the visible title
    // confirm.
    Slide* borrowed = viewer->show().slide()->addChild(viewer->show().document().slides()[2]);
    borrowed->setScale(0.2);
    borrowed->move(300, 300);
    borrowed->fadeOutElements();
    rehearsal->showSlide(2);
    EXPECT_EQ(borrowed->worldMatrix(), QTransform());
    EXPECT_TRUE(placeOf(u"C"_s));
    EXPECT_FALSE(placeOf(u"A"_s));
}

TEST_F(Presenting, FarSlidesGiveBackTheirPictures)
{
    QString slides;
    for (int number = 0; number < 8; ++number) {
        // Each slide has a grey of its own, number n giving 0x010101 * n, so a pixel tells whose
        // picture is shown.
        disk.write(u"talk/%1.png"_s.arg(number), png(0x010101 * number));
        slides += slide(QString::number(number), u"<background bgImagePath='%1.png' bgScaleType='2'/>"_s.arg(number));
    }
    open(slides);
    for (int position = 0; position < 8; ++position)
        rehearsal->showSlide(position);
    // At most three of the eight pictures may stay. Slide 1 is far from the last one, so its
    // picture has to come back when the slide is shown again.
    EXPECT_LE(JQModel::instance().arrAllImages.size(), 3);
    rehearsal->showSlide(1);
    EXPECT_EQ(headless.pixel(5, 760), 0x010101u);
}

TEST_F(Presenting, TheEnginesGiveBackThePicturesOfFarSlidesToo)
{
    layOverResources({});
    disk.write(u"talk/own.png"_s, png(0x123456));
    const QString stack = uR"(<imagestackData imageStackName="ImageStack1"><metadata><swf path="ImageStack1.swf">
        <images><image imagePath="own.png"/></images></swf></metadata></imagestackData>)"_s;
    open(slide(u"A"_s, stack) + slide(u"B"_s) + slide(u"C"_s) + slide(u"D"_s));
    for (const int position : { 0, 1, 2, 0 }) {
        rehearsal->showSlide(position);
        // The picture is held while its slide or the one next to it is shown, given back at
        // position 2 and there again at 0.
        EXPECT_EQ(ElementEngine::of(u"imagestackData"_s).picture(u"own.png"_s).has_value(), position < 2) << position;
    }
}

TEST_F(Presenting, ASlideThatNeverComesDoesNotHoldPeople)
{
    open(slide(u"A"_s) + slide(u"B"_s, u"<chartData loads='9999999'/>"_s) + slide(u"C"_s));
    // B doesn't get ready in the time given, so the second Right has to lead past it to C. Asking
    // for B itself ends in an Error.
    strike(u"Right Right"_s, 12000);
    EXPECT_TRUE(placeOf(u"C"_s));
    EXPECT_THROW(rehearsal->showSlide(1), Error);
}

TEST_F(Presenting, ASavedMoodShowsItsBackgroundAndRethemesNothing)
{
    const auto openUnder = [this](const QString& mood) {
        disk.write(u"talk.xml"_s, u"<slides moodsname='%1'>%2</slides>"_s.arg(mood, slide(u"A"_s, u"<background bgColor='0xfefefe'/>"_s)).toUtf8());
        openPath(u"talk.xml"_s);
        rehearsal->runFor(5000);
        return headless.picture().copy();
    };
    // A mood that isn't known costs one line in the log, and its picture serves as the one to
    // compare with.
    const QImage plain = openUnder(u"Unknown"_s);
    EXPECT_EQ(logged.size(), 1);
    EXPECT_NE(openUnder(u"Ripples"_s), plain);
    EXPECT_FALSE(viewer->show().slide()->getInternalBackground()->isVisible());
    // The mood only hides the slide's own background; the colour has to stay in the XML.
    EXPECT_TRUE(rehearsal->xml().contains(u"0xfefefe"));
}

TEST_F(Presenting, ADiagramThatIsTheWholeSlideStaysItUnderAMood)
{
    layOverResources({}); // real designs
    const std::pair<QString, QString> cases[] {
        { u"diagramName='CoverValley1STModel' diagramCategory='Cover Pages'"_s, u"textInSky"_s },
        { u"diagramName='StackHorizontal1STModel' diagramCategory='Diagrams'"_s, u"cttAdaptive"_s },
    };
    // Both talks say textInSky. The cover page keeps it under the mood, while the ordinary diagram
    // gets cttAdaptive.
    for (const auto& [design, layout] : cases) {
        const QString talk = u"<slides moodsname='Tide'><slide layout='textInSky'><diagramData %1 chartType='nonDataChart' defaultNode='1 Node'/>"
                             "<titletext>Our year</titletext></slide></slides>"_s;
        disk.write(u"talk.xml"_s, talk.arg(design).toUtf8());
        openPath(u"talk.xml"_s);
        rehearsal->runFor(5000);
        EXPECT_EQ(viewer->show().slide()->layout()->name(), layout);
    }
}

TEST_F(Presenting, TheFormerSlideGivesNothingAwayWhileTheNextIsDrawn)
{
    layOverResources({}); // real stacks
    const QString stack = u"<textstackData textStackName='TextStack1' width='1024' height='768'><metadata><swf path='TextStack1.swf'><textData>"
                          "<text text='Question'/><text text='Answer'/></textData></swf></metadata></textstackData>"_s;
    open(slide(u"A"_s, stack) + slide(u"B"_s, stack));
    rehearsal->runFor(3000);
    const QImage before = headless.picture();

    strike(u"End"_s, 300);
    // After 300 ms the next slide hasn't arrived, so the whole picture must still be as it was
    // before the key.
    ASSERT_FALSE(viewer->show().hasArrived());
    EXPECT_TRUE(headless.picture() == before);

    rehearsal->runFor(3000);
    const Slide& former = *viewer->show().document().slides().first();
    EXPECT_FALSE(former.graphicsElement()->elementAs<SteppedView>()->isSequenceAnimationCompleted()); // it has been stopped
}

TEST_F(Presenting, ControlsHaveTheStyleSheet)
{
    open(slide(u"A"_s));
    // Without the style sheet both names would be unknown and give the same colour.
    EXPECT_NE(ui::VXStyleUtils::getColor(u"primary"_s), ui::VXStyleUtils::getColor(u"no such colour"_s));
}

TEST_F(Presenting, AFilmThatIsLargerThanTheSlideFitsIntoIt)
{
    disk.write(u"talk/videos/a.mp4"_s, Folder(u":/films"_s).read(u"held_upright.mp4"_s).value()); // 800 x 1600, red above blue
    disk.remove(u"resources/slideElements.xml"_s);
    const QString element = u"<pvideo type='mp4' url='a.mp4'/>"_s;
    open(slide(u"Film"_s, element));
    EXPECT_EQ(viewer->show().slide()->graphicsElement()->element()->height(), 499); // the layout's place, below the title

    open(u"<slide layout='textTop'>%1</slide>"_s.arg(element));
    const Slide& slide = *viewer->show().slide();
    const DisplayObject* film = slide.graphicsElement()->element();
    // 800 x 1600 shrinks by 768 / 1600 = 0.48 to 384 x 768, and (1024 - 384) / 2 puts its left
    // edge at 320. So x = 300 is still white beside it, while 600 and 420 lie inside.
    EXPECT_EQ(slide.fromStage(film->toStage({})), QPointF(320, 0));
    EXPECT_EQ(QSizeF(film->width(), film->height()), QSizeF(384, 768));
    const auto colorAt = [&](QPointF place) {
        const QPoint point = slide.toStage(place).toPoint();
        return QColor(headless.pixel(point.x(), point.y()));
    };
    EXPECT_GT(colorAt({ 600, 300 }).red(), 240);
    EXPECT_GT(colorAt({ 420, 700 }).blue(), 240);
    EXPECT_EQ(colorAt({ 300, 700 }), QColor(Qt::white));
}

TEST_F(Presenting, AFilmGrowsWithALargeSlide)
{
    disk.write(u"talk/videos/a.flv"_s, Folder(u":/films"_s).read(u"red_then_blue.flv"_s).value());
    disk.remove(u"resources/slideElements.xml"_s);
    const auto widthOn = [this](const QString& size) {
        disk.write(
            u"talk/content.xml"_s, u"<slides %1><slide layout='textTop'><pvideo type='flv' url='a.flv'/></slide></slides>"_s.arg(size).toUtf8());
        openPath(u"talk"_s);
        return viewer->show().slide()->graphicsElement()->element()->width();
    };
    const double own = widthOn(u"slidewidth='1024' slideheight='768'"_s);
    // The scale follows the height, 1080 / 768 = 1.40625, which is less than 1920 / 1024 = 1.875.
    EXPECT_NEAR(widthOn(u"slidewidth='1920' slideheight='1080'"_s), own * 1080 / 768, 1);
}

TEST_F(Presenting, ABackgroundThatNamesOnlyItsStyleHasTheThemesGround)
{
    const auto groundOf = [this](const QString& background) {
        open(u"<slide layout='textTop'>%1<titletext>A</titletext></slide>"_s.arg(background));
        const QPoint corner = viewer->show().slide()->toStage({ 10, 760 }).toPoint();
        return QColor(headless.pixel(corner.x(), corner.y())).name();
    };
    // The style alone gives the theme's colour, a bgColor goes before the style, and with neither
    // the ground is white.
    EXPECT_EQ(groundOf(u"<background bgStyleIndex='4'/>"_s), u"#1b222b"_s);
    EXPECT_EQ(groundOf(u"<background bgStyleIndex='4' bgColor='0x336699'/>"_s), u"#336699"_s);
    EXPECT_EQ(groundOf(u"<background/>"_s), u"#ffffff"_s);
}

TEST_F(Presenting, AFilmStartsOverWithItsSlide)
{
    disk.write(u"talk/videos/a.flv"_s, Folder(u":/films"_s).read(u"red_then_blue.flv"_s).value());
    disk.remove(u"resources/slideElements.xml"_s);
    open(slide(u"Film"_s, u"<pvideo type='flv' url='a.flv'/>"_s));
    const auto showsRed = [this] {
        const QPoint middle = viewer->show().slide()->toStage({ 512, 384 }).toPoint();
        return qRed(headless.pixel(middle.x(), middle.y())) > 200 && qBlue(headless.pixel(middle.x(), middle.y())) < 50;
    };
    // Time counts from the film's start and not from opening, or loading would eat into the 1100
    // ms and red might still show.
    rehearsal->runUntil([this] { return viewer->show().slide()->hasGraphicStarted(); }, u"the film"_s);
    rehearsal->runFor(1100);
    EXPECT_FALSE(showsRed());
    // Starts the slide anew. Red has to show again 200 ms after the film begins, so it may not go
    // on from where it was.
    viewer->show().play();
    rehearsal->runUntil([this] { return viewer->show().slide()->hasGraphicStarted(); }, u"the film"_s);
    rehearsal->runFor(200);
    EXPECT_TRUE(showsRed());
}

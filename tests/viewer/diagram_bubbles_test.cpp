// Diagrams in the viewer: its keys and clicks, and the bubbles that show other slides.
#include "presentation/slide/element_view.h"
#include "presentation/slide/slide_element.h"
#include "viewer/viewer_fixture.h"

namespace rillex::viewer {
namespace {

class DiagramSlides : public ViewerFixture {
protected:
    DiagramSlides() { layOverResources({}); }

    // Its nodes are named by the slide and their number. They have the given captions as step highlights.
    static QString diagram(const QString& id, const QStringList& captions)
    {
        QString items;
        for (int node = 1; node <= 3; ++node) {
            // A list shorter than three gives an empty caption here, so that node gets no
            // highlight and takes no step. With { {}, "outer" } node 2 alone has one.
            const QString caption = captions.value(node - 1);
            // All four values go in with one call, which replaces them in a single pass, so a
            // percent sign in a caption isn't filled in again. Node 2 of slide A gets the text A2
            // and the ids tt2 and ht2.
            items += u"<text type='title' animateId='tt%1' text='%2%1'/><text type='highlight' animateId='ht%1' text='%3' highlighted='%4'/>"_s.arg(
                QString::number(node), id, caption, caption.isEmpty() ? u"false"_s : u"true"_s);
        }
        return slide(id,
            u"<background bgColor='0xFFFFFF' bgAlpha='1'/><diagramData chartType='nonDataChart' diagramName='StackHorizontal1STModel' "
            "diagramCategory='Diagrams' defaultNode='3 Nodes' themeName='mltHighlightWhitebgRed'><metadata>%1</metadata></diagramData>"_s.arg(items));
    }

    void present(const QString& slides, QString highlightSlides)
    {
        // The blank in the pattern limits the change to opening slide tags with attributes. The
        // string is taken by value because it is changed in place.
        highlightSlides.replace(u"<slide "_s, u"<slide mode='highlight' "_s);
        open(slides + u"<additionalcontent><highlightslides>%1</highlightslides></additionalcontent>"_s.arg(highlightSlides));
        rehearsal->fitStage(256);
        rehearsal->finishStep();
    }

    // Which of the texts can be read
    QString reading(QStringList texts)
    {
        // The texts keep the order of the given list, wherever they stand on the stage, so an
        // expected "B1 inner" doesn't depend on the layout. With none in sight the result is
        // empty.
        texts.removeIf([this](const QString& text) { return !placeOf(text); });
        return texts.join(u' ');
    }

    // The same after each key
    QStringList walk(const QString& keys, const QStringList& texts)
    {
        QStringList seen;
        for (const QString& key : keys.split(u' ')) {
            // The time lets a step come to rest before the texts are read.
            strike(key, 7000);
            seen.append(reading(texts));
        }
        return seen;
    }
};

TEST_F(DiagramSlides, ABubbleTakesTheStepsOfItsSlideBothWays)
{
    // Node 1 has no caption, so the first Right opens the bubble of node 2. The next two show and
    // hide the caption inside B, and the fourth closes the bubble and goes on to outer.
    present(diagram(u"A"_s, { {}, u"slideid::B"_s, u"outer"_s }) + slide(u"Last"_s), diagram(u"B"_s, { u"inner"_s }));
    const QStringList texts { u"B1"_s, u"inner"_s, u"outer"_s, u"Last"_s };
    EXPECT_EQ(walk(u"Right Right Right Right"_s, texts), QStringList({ u"B1"_s, u"B1 inner"_s, u"B1"_s, u"outer"_s }));
    // Backwards the bubble opens at its end, with inner already hidden, so B1 comes before B1
    // inner. The fourth Left closes it.
    EXPECT_EQ(walk(u"Left Left Left Left"_s, texts), QStringList({ u"B1"_s, u"B1 inner"_s, u"B1"_s, QString() }));

    // The six lead to the bubble, inner, inner hidden, outer, outer hidden and Last.
    strike(u"Right Right Right Right Right Right"_s, 12000); // none of them is lost
    EXPECT_TRUE(placeOf(u"Last"_s));
    EXPECT_EQ(logged, QStringList());
}

TEST_F(DiagramSlides, SoDoesOneThatShowsAChart)
{
    const QString chart = u"<chartData><charts chartType='normalChart' chartName='barSimpleRectangle'><chart name='May' value='3'/>"
                          "<chart name='June' value='5' highlight='true' caption='inner'/></charts></chartData>"_s;
    present(diagram(u"A"_s, { u"slideid::B"_s, u"outer"_s }), slide(u"B"_s, chart));
    const QStringList texts { u"B"_s, u"inner"_s, u"outer"_s };
    EXPECT_EQ(walk(u"Right Right Right Right"_s, texts), QStringList({ u"B"_s, u"B inner"_s, u"B"_s, u"outer"_s }));
    // From behind a chart begins at its last highlight.
    EXPECT_EQ(walk(u"Left Left Left"_s, texts), QStringList({ u"B inner"_s, u"B"_s, QString() }));
}

TEST_F(DiagramSlides, ABubbleGrowsOutOfItsNodeInItsColourAndGoesWithItsSlide)
{
    // The link hangs on the third node of the row, so the bubble should cover the right edge first
    // and the left corner later.
    present(diagram(u"A"_s, { {}, {}, u"slideid::B"_s }) + slide(u"Last"_s), slide(u"B"_s));
    const int corner = 254;
    strike(u"Right"_s, 200);
    EXPECT_NE(headless.pixel(corner, 100), 0xFFFFFFu);
    EXPECT_EQ(headless.pixel(1, 1), 0xFFFFFFu);
    rehearsal->runFor(790);
    // 990 after the key the bubble's colour has come this far. The pixel is white before that and
    // again once B is shown, so this moment proves that the bubble passed over it.
    EXPECT_EQ(headless.pixel(1, 1), 0x24476Bu);
    rehearsal->runFor(2000);
    EXPECT_TRUE(placeOf(u"B"_s));
    EXPECT_EQ(headless.pixel(1, 1), 0xFFFFFFu) << "as on a screen";

    strike(u"End Home"_s, 4000);
    EXPECT_FALSE(placeOf(u"B"_s));
    EXPECT_EQ(headless.pixel(1, 1), 0xFFFFFFu);
}

TEST_F(DiagramSlides, ASlideWithoutAnIdOpensThoseThatItLinks)
{
    const QString chart = u"<chartData><charts chartType='normalChart' chartName='barSimpleRectangle'><chart name='May' value='3'/>"
                          "<chart name='June' value='5' highlight='true' caption='slideid::B'/></charts></chartData>"_s;
    for (const QString& linking : { diagram(u"A"_s, { u"slideid::B"_s }), slide(u"A"_s, chart) }) {
        // B keeps its id, since the link names it. The first Right goes from First to the linking
        // slide and the second opens B.
        present(QString(slide(u"First"_s) + linking).remove(u"id='First' "_s).remove(u"id='A' "_s), slide(u"B"_s));
        EXPECT_EQ(walk(u"Right Right"_s, { u"First"_s, u"A"_s, u"B"_s }).last(), u"B"_s);
    }
}

TEST_F(DiagramSlides, AKeyEndsTheFilmOfALinkedSlideAndAutoPlayShowsItWhole)
{
    disk.write(u"talk/videos/a.flv"_s, Folder(u":/films"_s).read(u"red_then_blue.flv"_s).value());
    for (const bool autoPlays : { false, true }) {
        present(diagram(u"A"_s, { u"slideid::B"_s, u"outer"_s }) + slide(u"Last"_s), slide(u"B"_s, u"<pvideo type='flv' url='a.flv'/>"_s));
        strike(autoPlays ? u"A"_s : u"Right"_s);
        const Ref<presentation::Slide> linked = viewer->show().document().appModel()->highlightSlides().first();
        const auto isPlaying = [&linked] {
            // Until the slide is drawn there may be no element or another kind of view, which
            // counts as not playing.
            const presentation::SlideElement* film = linked->graphicsElement();
            return film && film->elementAs<presentation::AnimatedView>() && film->elementAs<presentation::AnimatedView>()->isAnimationPlaying();
        };
        rehearsal->runUntil(isPlaying, u"the film"_s);
        rehearsal->runFor(500);
        EXPECT_TRUE(isPlaying());
        if (!autoPlays)
            strike(u"Right"_s);
        EXPECT_EQ(isPlaying(), autoPlays);
        // No further key is struck: the one that ended the film also goes on to outer, and
        // auto-play gets there by itself.
        rehearsal->runUntil([this] { return placeOf(u"outer"_s).has_value(); }, u"outer"_s);
    }
}

TEST_F(DiagramSlides, NoBubbleShowsItsOwnSlideOrOneAroundIt)
{
    present(diagram(u"A"_s, { u"slideid::A"_s, u"slideid::B"_s }) + slide(u"Last"_s), diagram(u"B"_s, { u"slideid::A"_s }));
    // Node 1 of A links to A itself, so the first step leaves A in sight. The second opens B, the
    // third and fourth begin and end B's own step, whose link to A opens nothing, the fifth closes
    // the bubble and the sixth turns to Last.
    EXPECT_EQ(walk(u"Right Right Right Right Right Right"_s, { u"A"_s, u"B"_s, u"Last"_s }),
        QStringList({ u"A"_s, u"B"_s, u"B"_s, u"B"_s, u"A"_s, u"Last"_s }));
}

TEST_F(DiagramSlides, AutoPlayGoesThroughABubbleByItself)
{
    present(diagram(u"A"_s, { u"slideid::B"_s, u"outer"_s }), diagram(u"B"_s, { u"inner"_s }));
    strike(u"A"_s);
    for (const QString& text : { u"inner"_s, u"outer"_s })
        rehearsal->runUntil([&] { return placeOf(text).has_value(); }, text);
    EXPECT_FALSE(placeOf(u"B"_s));
    rehearsal->runUntil([this] { return !viewer->show().isAutoPlaying(); }, u"auto-play"_s);
}

TEST_F(DiagramSlides, AutoPlayThatIsSwitchedOffInABubbleEndsThere)
{
    const QString table = uR"(<grid rows='3' columns='2'><highlights><highlight range='A1' desc='one'/><highlight range='A2' desc='two'/>
        <highlight range='A3' desc='three'/></highlights></grid>)"_s;
    const QString steps = diagram(u"B"_s, { u"one"_s, u"two"_s, u"three"_s });
    const QStringList texts { u"one"_s, u"two"_s, u"three"_s, u"outer"_s };
    const std::pair<QString, double> cases[] { { slide(u"B"_s, table), 0 }, { steps, 0 }, { steps, 1000 } }; // which is in the pause between two
    for (const auto& [inner, moment] : cases) {
        present(diagram(u"A"_s, { u"slideid::B"_s, u"outer"_s }), inner);
        strike(u"A"_s);
        rehearsal->runUntil([this] { return placeOf(u"one"_s).has_value(); }, u"one"_s);
        rehearsal->runFor(moment);
        // The entry for A is still one: had auto-play gone on, the time after that key would have
        // brought two. The Rights then take the inner steps by hand, the third of them hides the
        // last caption, and the fourth reaches outer.
        EXPECT_EQ(walk(u"A Right Right Right Right"_s, texts), QStringList({ u"one"_s, u"two"_s, u"three"_s, QString(), u"outer"_s }));
    }
}

TEST_F(DiagramSlides, AutoPlayThatIsSwitchedOffInTheLinkedStacksPauseEndsThere)
{
    const QString stack
        = u"<textstackData textStackName='TextStack1'><metadata><swf path='TextStack1.swf'><textData><text text='one'/><text text='two'/>"
          "</textData></swf></metadata></textstackData>"_s;
    present(diagram(u"A"_s, { u"slideid::B"_s, u"outer"_s }), slide(u"B"_s, stack));
    strike(u"A"_s);
    rehearsal->runUntil([this] { return placeOf(u"one"_s).has_value(); }, u"one"_s);
    rehearsal->runFor(1000);
    // A stack keeps the texts it has shown, so two joins one, and the next Right leaves the bubble
    // without a step that hides them.
    EXPECT_EQ(walk(u"A Right Right"_s, { u"one"_s, u"two"_s, u"outer"_s }), QStringList({ u"one"_s, u"one two"_s, u"outer"_s }));
}

TEST_F(DiagramSlides, AClickOnAClickableNodeShowsItsCaptionAndAnyOtherGoesOn)
{
    present(diagram(u"A"_s, { {}, u"clicked"_s }) + slide(u"Last"_s), {});
    viewer->show().slide()->graphicsElement()->data().descendantWith(u"animateId"_s, u"ht2"_s).setAttribute(u"clickableHighlight"_s, true);
    rehearsal->play();
    rehearsal->runFor(4000);
    QStringList seen;
    for (const QString& node : { u"A2"_s, u"A2"_s, u"A1"_s }) {
        tap(node);
        rehearsal->runFor(3000);
        seen.append(placeOf(u"clicked"_s) ? u"clicked"_s : placeOf(u"Last"_s) ? u"Last"_s : QString());
    }
    // The second click on A2 hides its caption again. A1 isn't clickable, so a click on it turns
    // to Last.
    EXPECT_EQ(seen, QStringList({ u"clicked"_s, QString(), u"Last"_s }));
}

TEST_F(DiagramSlides, AJumpFindsItsPlaceInsideALinkedSlide)
{
    const auto chart = [](const QString& id, const QStringList& captions) {
        QString rows;
        for (const QString& caption : captions)
            rows += u"<chart name='May' value='3' highlight='true' caption='%1'/>"_s.arg(caption);
        return slide(id, u"<chartData><charts chartType='normalChart' chartName='barSimpleRectangle'>%1</charts></chartData>"_s.arg(rows));
    };
    const QStringList outer { u"slideid::B"_s, u"outer"_s };
    const QStringList inner { u"one"_s, u"two"_s, u"three"_s };
    const QStringList texts = QStringList(u"B"_s) + inner + outer;
    // Both look up the slide on every call, so after the second present() they give the elements
    // of the new document.
    const auto element = [this] { return viewer->show().slide()->graphicsElement(); };
    const auto graphic = [&] { return element()->elementAs<presentation::SteppedView>(); };
    for (const auto& [isChart, linksChart] : { std::pair(true, true), { false, true }, { false, false } }) {
        // In a linked diagram step 1 has opened the bubble, step 2 stands on one and step 4 on
        // three, the last caption inside it.
        for (const int steps : { 1, 2, 4 }) {
            SCOPED_TRACE(
                testing::Message() << (isChart ? "a chart, " : "a diagram, ") << (linksChart ? "a chart in it, " : "a diagram in it, ") << steps);
            const QString first = isChart ? chart(u"A"_s, outer) : diagram(u"A"_s, outer);
            const QString linked = linksChart ? chart(u"B"_s, inner) : diagram(u"B"_s, inner);
            present(first, linked);
            QStringList walked = walk(u"Right "_s.repeated(steps).trimmed(), texts);
            // Taken between the two walks, so walked has the texts of this place at index steps -
            // 1 and those one step further at index steps. For 2 steps these are the entries 1 and
            // 2.
            const Value place = graphic()->highlightData();
            walked += walk(u"Right"_s, texts);

            present(first, linked);
            if (!isChart)
                rehearsal->showSlide(0);
            graphic()->gotoHighlight(place);
            // A diagram jumps when it is played, a chart after its next step.
            isChart ? graphic()->gotoAnimateNext() : element()->elementAs<presentation::AnimatedView>()->playAnimation();
            rehearsal->runFor(20000);
            EXPECT_EQ(reading(texts), walked.value(steps - 1));
            // Going on from the jump must give what the walk gave, so the linked slide has to
            // stand at the right step and not just look like it.
            graphic()->gotoAnimateNext();
            rehearsal->runFor(7000);
            EXPECT_EQ(reading(texts), walked.value(steps));
        }
    }
}

} // namespace
} // namespace rillex::viewer

/*
 * Plays small diagrams on a headless stage and compares, as text, what shows and which events came
 * after the entrance and after each step on or back. dataOf() turns a Design into data and draw()
 * draws it; play() does both and starts the playback, step() takes '>' or '<', and rest() lets the
 * motion finish. shown() lists the ids on view, in parentheses those that stand back behind a
 * highlighted node. events() hands out what came since it was last asked, so a bare call clears
 * the slate. Further tests catch the playback midway, with early steps, a delay, a jump or absent
 * motion files.
 */
#include "diagrams/elements/text_holder.h"
#include "diagrams/playback/played_diagram.h"
#include "diagrams/theme/theme_colors.h"
#include "runtime/time/frames.h"

namespace rillex::diagrams {
namespace {

using Steps = PlayedDiagram;

const QString wired = u"animateElement='true' "_s;
// Ends on an open attribute: whoever uses it must add the quoted subtype, as in circular +
// u"'Flow'"_s.
const QString circular = wired + u"diagramType='Circular' diagramAlignment='CircularAlign1' diagramSubType="_s;
// Belongs to node3 although its id ends in 4, so in a row of three it is the edge behind the last
// node and enters after tt3.
const QString trailingEdge = u"<swf type='Swf' name='wire' animateId='swf4' belongTo='node3' nodeItemId='1'/>"_s;
const QString hub = u"<fxg type='Shapes' name='Circle' animateId='sh' belongTo='node1' isCommon='true' color='color1'/>"_s;

// Each case plays twice, with and without animation, and both runs must give the same pictures and
// the same events.
TEST_F(Steps, EachEndsOnItsPictureWithItsEvents)
{
    // A case needs one more entry in ends than it has characters in steps: ends[0] is the entrance
    // and ends[i] follows steps[i - 1], so a shorter steps would be read past its end. In the
    // design, highlights has one character for each node, '-' for none and 's' for a caption that
    // a step leads to. "-s-s" thus makes four nodes, and '>' goes to ht2, to ht4 and then to the
    // end.
    struct Case {
        Design design;
        QString steps;
        QStringList ends; // of the entrance, and of each step
    };
    // One at a time, the nodes all enter before the first caption: "s-" goes from tt1 to tt1 tt2,
    // then to ht1, then to the end. In the 'Flow' circle a connector waits for the node it leads
    // to, so swf1 comes with tt2, while swf2 and the closing swf3 both come with tt3. Under 'Hub'
    // each node brings its own connector, and the highlight of node 2 hides swf1 but keeps swf2.
    // The 'Ring' case writes its connector with '#' already replaced, because .last is taken as it
    // stands, unlike .more.
    const QList<Case> cases {
        { {}, {}, { u"tt1 tt2 tt3: first end"_s } },
        { { .highlights = u"-s-s"_s }, u">>><<<>"_s,
            { u"tt1 tt2 tt3 tt4: first step"_s, u"(tt1) tt2 ht2 (tt3) (tt4): step"_s, u"(tt1) (tt2) (tt3) tt4 ht4: step"_s, u"tt1 tt2 tt3 tt4: end"_s,
                u"(tt1) (tt2) (tt3) tt4 ht4: step"_s, u"(tt1) tt2 ht2 (tt3) (tt4): step"_s, u"tt1 tt2 tt3 tt4: first step"_s,
                u"(tt1) tt2 ht2 (tt3) (tt4): step"_s } },
        { { .last = u"<text type='title' animateId='tt2' belongTo='node2' nodeItemId='2'/>"_s }, {},
            { u"tt1 tt2 tt3 tt2: first end"_s } }, // an id twice
        { { .last = u"<text type='title' text='Odd' animateId='odd1' belongTo='node2' nodeItemId='2'/>"_s }, {},
            { u"tt1 tt2 tt3 odd1: first end"_s } }, // one without a motion
        { { .highlights = u"-"_s, .isOneAtTime = true }, {}, { u"tt1: first end"_s } },
        { { .isOneAtTime = true }, u">><<"_s,
            { u"tt1: first step"_s, u"tt1 tt2: step"_s, u"tt1 tt2 tt3: end"_s, u"tt1 tt2: step"_s, u"tt1: first step"_s } },
        { { .highlights = u"s-"_s, .isOneAtTime = true }, u">>><<<"_s,
            { u"tt1: first step"_s, u"tt1 tt2: step"_s, u"tt1 ht1 (tt2): step"_s, u"tt1 tt2: end"_s, u"tt1 ht1 (tt2): step"_s, u"tt1 tt2: step"_s,
                u"tt1: first step"_s } },
        { { .options = wired, .highlights = u"-s-"_s, .more = connector }, u">>"_s,
            { u"tt1 swf2 tt2 swf3 tt3: first step"_s, u"(tt1) tt2 ht2 (tt3): step"_s, u"tt1 swf2 tt2 swf3 tt3: end"_s } },
        { { .options = wired + u"AnimateElementEdges='true'"_s, .isOneAtTime = true, .more = connector, .last = trailingEdge }, u">><>"_s,
            { u"swf1 tt1: first intro step"_s, u"swf1 tt1 swf2 tt2: intro step"_s, u"swf1 tt1 swf2 tt2 swf3 tt3 swf4: end"_s,
                u"swf1 tt1 swf2 tt2: intro step"_s, u"swf1 tt1 swf2 tt2 swf3 tt3 swf4: end"_s } },
        { { .options = wired + u"AnimateElementEdges='Back'"_s, .more = connector }, {},
            { u"tt1 swf2 tt2 swf3 tt3: first end"_s } }, // its edge clip is missing
        { { .options = circular + u"'Flow'"_s, .isOneAtTime = true, .more = connector }, u">><<"_s,
            { u"tt1: first step"_s, u"swf1 tt1 tt2: step"_s, u"swf1 tt1 swf2 tt2 swf3 tt3: end"_s, u"swf1 tt1 tt2: step"_s, u"tt1: first step"_s } },
        { { .options = circular + u"'Ring'"_s, .isOneAtTime = true, .last = QString(connector).replace(u'#', u'1') }, u">><"_s,
            { u"tt1: first step"_s, u"tt1 tt2: step"_s, u"tt1 tt2 tt3 swf1: end"_s, u"tt1 tt2: step"_s } },
        { { .options = circular + u"'Hub'"_s, .highlights = u"-s"_s, .isOneAtTime = true, .more = connector, .last = hub }, u">>"_s,
            { u"swf1 tt1 sh: first step"_s, u"swf1 tt1 swf2 tt2 sh: step"_s, u"(tt1) swf2 tt2 ht2 (sh): step"_s } },
        { { .options = u"diagramType='Circular' diagramSubType='Hub'"_s, .isOneAtTime = true, .last = hub }, {}, { u"tt1 sh: first step"_s } },
    };
    for (const Case& each : cases) {
        for (const bool isAnimated : { true, false }) {
            SCOPED_TRACE(qPrintable(each.design.options + u' ' + each.design.highlights + (isAnimated ? u""_s : u", without animation"_s)));
            draw(dataOf(each.design));
            diagram->boolAnimation = isAnimated;
            diagram->playAnimation();
            QStringList ends;
            for (qsizetype i = 0; i < each.ends.size(); ++i) {
                if (i > 0)
                    step(each.steps[i - 1]);
                // A step may not report anything before its motion has had time to run, not even
                // with animation switched off.
                EXPECT_EQ(events(), QString());
                rest();
                ends.append(shown() + u": "_s + events());
            }
            // Comparing the whole list at once shows in a failure at which step the playback left
            // its path.
            EXPECT_EQ(ends, each.ends);
            // At rest nothing may ask for another frame, or a diagram that stands still would go
            // on using time.
            EXPECT_FALSE(Frames::isRequested());
        }
    }
    EXPECT_EQ(logged, QStringList());
}

TEST_F(Steps, ANodeWaitsForWhatLeadsToIt)
{
    // Collects the ids in the order in which they first come into view. The condition given to
    // runUntil() does the collecting as a side effect, so it has to look before it reports the
    // end. Parentheses are removed, since a node that stands back is still the same id.
    const auto order = [this](const Design& design) {
        play(design);
        QStringList entered;
        runUntil([&] {
            for (const QString& id : shown().remove(u'(').remove(u')').split(u' ', Qt::SkipEmptyParts)) {
                if (!entered.contains(id))
                    entered.append(id);
            }
            return diagram->isSequenceAnimationCompleted();
        });
        return entered.join(u' ');
    };
    EXPECT_EQ(order({ .options = wired + u"AnimateElementEdges='Back'"_s, .more = connector, .last = trailingEdge }), u"tt1 swf2 tt2 swf3 tt3 swf4");
    EXPECT_EQ(events(), u"first end");
    const Clip* clip = as<SWFLoader>(element(u"swf2"_s))->mcObject();
    // The entrance leaves the connector's clip at frame 10, and the clip plays on from there to 20
    // by itself after the sequence has completed.
    EXPECT_EQ(clip->currentFrame(), 10);
    rest();
    EXPECT_EQ(clip->currentFrame(), 20); // its loop, once
    // At rest shown() lists the same ids as swf1 tt1 sh, so finding sh first here proves that it
    // came into view earlier and not just that it is listed earlier.
    EXPECT_EQ(order({ .options = circular + u"'Hub'"_s, .isOneAtTime = true, .more = connector, .last = hub }), u"sh swf1 tt1");
}

TEST_F(Steps, ARowWithConnectorsIsThereWithinThreeSeconds)
{
    // Six nodes and their connectors have to share the three seconds, so the entrances can't
    // simply run one after the other at an unlimited total length.
    play({ .options = wired, .highlights = u"------"_s, .more = connector });
    headless.advance(3000);
    EXPECT_TRUE(diagram->isAnimationCompleted());
}

// Steps that come while motion still runs must lead to the same pixels as steps taken at leisure.
TEST_F(Steps, FasterThanTheyPlayTheyEndOnTheSamePicture)
{
    const QString number
        = u"<text type='number' text='1,234' prefix='$' animateId='nt#' belongTo='node#' nodeItemId='3' color='color#' fontSize='14'/>"_s;
    const QList<std::pair<Design, QString>> cases {
        { { .options = wired, .highlights = u"ss-"_s, .more = connector + number }, u">>"_s },
        { { .highlights = u"s-s"_s, .more = number }, u">><<"_s },
        { { .options = wired + u"AnimateElementEdges='true'"_s,
              .highlights = u"-s-"_s,
              .isOneAtTime = true,
              .more = connector + number,
              .last = trailingEdge },
            u">>><<>"_s },
    };
    for (const auto& [design, steps] : cases) {
        QList<QImage> pictures;
        // -1 stands for a full rest before each step and gives the reference, pictures[0]. With 0
        // the steps follow without any time between them, and with 250 they come in the middle of
        // a motion.
        for (const double pause : { -1, 0, 250 }) {
            play(design);
            for (const QChar direction : steps) {
                pause < 0 ? rest() : headless.advance(pause);
                step(direction);
            }
            rest();
            // A deep copy, so that drawing the next run can't change a picture that is still to be
            // compared.
            pictures.append(headless.picture().copy());
        }
        EXPECT_TRUE(pictures[1] == pictures[0] && pictures[2] == pictures[0]) << qPrintable(steps);
    }
}

TEST_F(Steps, OneTooManyLeadsNeitherRoundNorOut)
{
    // Two nodes make one step on. The first '>' already leads to the last place, so no further
    // step is taken while it runs; the second '>' only finishes it, which is why everything is
    // checked without a rest(). Back works alike: the second '<' stays at the first node and
    // doesn't wrap round to the end.
    play({ .highlights = u"--"_s, .isOneAtTime = true });
    step(u'>');
    EXPECT_FALSE(diagram->takesStepWhileRunning());
    step(u'>');
    EXPECT_EQ(shown() + u": "_s + events(), u"tt1 tt2: first end");

    step(u'<');
    EXPECT_FALSE(diagram->takesStepWhileRunning());
    step(u'<');
    rest();
    EXPECT_EQ(shown() + u": "_s + events(), u"tt1: first step");
}

TEST_F(Steps, AHighlightTintsItsNodeAndItsHideUndoesAll)
{
    play({ .options = wired, .highlights = u"-s-"_s, .more = connector });
    rest();
    const QImage before = headless.picture().copy();
    const QRectF holder = element(u"icp2"_s)->boundsIn(&headless.stage());
    // Samples the holder of node 2 four pixels below its top, in the middle of its width. The
    // place is fixed before the highlight, so all samples read the same pixel.
    const auto color = [&] { return headless.pixel(int(holder.center().x()), int(holder.top()) + 4); };
    EXPECT_EQ(color(), 0xE9BE7Cu);
    step(u'>');
    rest();
    EXPECT_EQ(color(), 0xF59E0Bu);
    step(u'>');
    rest();
    // The entire picture is compared, so the hide must also bring back the other nodes and the
    // connectors.
    EXPECT_TRUE(headless.picture() == before);
}

// A text on a card needs a colour of its own while the card is tinted. Before the step its
// transform is the identity; afterwards it is the full tint from onHolderHighlights.
TEST_F(Steps, WhatACardHoldsCanBeReadOnItsHighlight)
{
    // The '#' becomes the number of each node, which makes bt# the bt1 looked up below.
    play({ .highlights = u"s"_s,
        .more = u"<fxg type='MultipleHolders' name='IconCard' animateId='mh#' belongTo='node#' nodeItemId='1' color='color#'>"
                "<text type='body' text='Held' animateId='bt#' itemId='3' belongTo='node#' color='color#' onHolder='true'/></fxg>"_s });
    rest();
    const auto* text = as<TextHolder>(element(u"bt1"_s));
    EXPECT_EQ(text->textField()->colorTransform(), ColorTransform());
    step(u'>');
    rest();
    EXPECT_EQ(text->textField()->colorTransform(), ColorTransform::tint(ThemeLists::onHolderHighlights.color(diagram->xmlDiagramTheme, 1), 1));
}

TEST_F(Steps, FromBehindItStandsAtItsEnd)
{
    // Started from its last place, the diagram shows all four nodes and no caption, and reports
    // "end" without "first". The first '<' then leads to the last caption, ht4, with a highlight
    // count of 2 because ht2 comes before it. Showing the nodes one at a time must make no
    // difference.
    for (const bool isOneAtTime : { false, true }) {
        draw(dataOf({ .options = wired, .highlights = u"-s-s"_s, .isOneAtTime = isOneAtTime, .more = connector }));
        diagram->animateFromLast = true;
        diagram->playAnimation();
        rest();
        EXPECT_EQ(shown() + u": "_s + events(), u"tt1 swf2 tt2 swf3 tt3 swf4 tt4: end");
        EXPECT_TRUE(diagram->isBackwardAnimation());
        step(u'<');
        rest();
        EXPECT_EQ(shown(), u"(tt1) (tt2) (tt3) tt4 ht4");
        EXPECT_EQ(diagram->playback()->higlightCount(), 2);
    }
}

TEST_F(Steps, AClickedHighlightStaysUntilTheNextStep)
{
    // 'c' gives a node a caption that opens on a click and takes no part in the steps.
    play({ .highlights = u"c-c"_s });
    rest();
    events();
    const auto click = [this](const QString& id) { return diagram->playHighlightAtPoint(element(id)->boundsIn(diagram).center()); };
    // The click tells whether it opened a highlight; node 2 has none.
    EXPECT_FALSE(click(u"icp2"_s));
    for (const QString& node : { u"1"_s, u"3"_s }) {
        EXPECT_FALSE(diagram->hasSequenceAnimation());
        EXPECT_TRUE(click(u"icp"_s + node));
        rest();
        EXPECT_EQ(shown() + u": "_s + events(), node == u"1" ? u"tt1 ht1 (tt2) (tt3): step"_s : u"(tt1) (tt2) tt3 ht3: step"_s);
        // While one caption is open, a click opens no other, not even on node 1, which has its
        // own.
        EXPECT_FALSE(click(u"icp1"_s));
        EXPECT_TRUE(diagram->hasSequenceAnimation() && !diagram->isAnimationCompleted());
        step(u'>');
        rest();
        EXPECT_EQ(shown(), u"tt1 tt2 tt3");
        EXPECT_TRUE(events().endsWith("end"_L1));
    }
}

TEST_F(Steps, AJumpRestoresTheRecordedPlace)
{
    // The recorded places are the second caption, the third of five nodes, the point where all
    // nodes are in but no caption has opened, and the last caption: with "-ss" two steps bring
    // nodes 2 and 3, and two more lead to ht2 and ht3.
    const QList<std::pair<Design, QString>> cases {
        { { .highlights = u"-s-s"_s }, u">>"_s },
        { { .highlights = u"-----"_s, .isOneAtTime = true }, u">>"_s },
        { { .highlights = u"-ss"_s, .isOneAtTime = true }, u">>"_s },
        { { .highlights = u"-ss"_s, .isOneAtTime = true }, u">>>>"_s },
    };
    for (const auto& [design, steps] : cases) {
        play(design);
        for (const QChar direction : steps)
            step(direction);
        rest();
        const QString left = shown();
        const Value place = diagram->highlightData();

        draw(dataOf(design));
        // The place has to be set between drawing and playing, since playAnimation() starts from
        // it.
        diagram->gotoHighlight(place);
        diagram->playAnimation();
        headless.advance(8000);
        EXPECT_EQ(shown(), left);
    }
}

TEST_F(Steps, AStepForwardWaitsForItsDelayAndEndsWithItsPlayback)
{
    play({ .isOneAtTime = true });
    rest();
    // The delay counts in seconds: 950 ms after the step nodeCount() is still 0, and at 1050 ms
    // the second node has begun and it is 1.
    diagram->numDelayDuration = 1;
    step(u'>');
    headless.advance(950);
    EXPECT_EQ(diagram->playback()->nodeCount(), 0);
    headless.advance(100);
    EXPECT_EQ(diagram->playback()->nodeCount(), 1);

    events();
    step(u'>');
    diagram->stopAnimation();
    settle();
    headless.advance(3000);
    // Stopping during the last step leaves all three nodes on view but sends no event, not even
    // after three more seconds.
    EXPECT_EQ(shown() + u": "_s + events(), u"tt1 tt2 tt3: ");
}

TEST_F(Steps, PlayedDuringADrawItPlaysAfterIt)
{
    draw(dataOf({ .isOneAtTime = true }));
    // Draws once more, so that the play request arrives while the diagram isn't drawn and has to
    // be kept until it is.
    diagram->drawDiagram();
    ASSERT_FALSE(diagram->isDrawn());
    diagram->playAnimation();
    rest();
    EXPECT_EQ(shown() + u": "_s + events(), u"tt1: first step");
}

TEST_F(Steps, WithoutItsMotionFilesItStillShowsAllAndEnds)
{
    // Adds a style to the list for which there are no motion files, so that loading them fails.
    model().xmlLinearAnimationList.standard.child(u"LinearAnimationList"_s).append(xml("<animation name='Lost'/>"));
    play({ .options = u"selectedAnimationStyle='Lost'"_s, .highlights = u"-s"_s });
    QStringList ends;
    for (int i = 0; i < 3; ++i) {
        rest();
        ends.append(shown() + u": "_s + events());
        step(u'>');
    }
    // Without motions nothing stands back, hence tt1 without parentheses beside ht2. The steps and
    // their events stay the same as with motions.
    EXPECT_EQ(ends, QStringList({ u"tt1 tt2: first step"_s, u"tt1 tt2 ht2: step"_s, u"tt1 tt2: end"_s }));
    EXPECT_FALSE(diagram->isAllAnimationXMLLoaded());
    EXPECT_FALSE(logged.filter(u"animations/Lost/entrance.xml"_s).isEmpty());
}

TEST_F(Steps, CountlessNodesHaveAllEnteredWithinHalfAMinute)
{
    play({ .options = wired + u"defaultNode='Infinity'"_s, .highlights = QString(100, u'-'), .more = connector });
    // The limit is 30 seconds for 100 nodes, so the time for each node must shrink as their number
    // grows.
    runUntil([this] { return diagram->isSequenceAnimationCompleted(); }, 30);
    EXPECT_EQ(events(), u"first end"_s);
}

TEST_F(Steps, AHighlightOfAnUnknownSlideIsSwitchedOff)
{
    const Xml data = dataOf({ .highlights = u"ss"_s });
    Xml caption = metadataOf(data).childWith(PROP_ANIMATE_ID, u"ht1"_s);
    caption.setAttribute(PROP_TEXT, u"slideid::gone"_s);
    draw(data);
    // Both attributes are checked in one string: highlighted is "false" and the text is empty. The
    // caption is a handle into the data, so it shows what drawing changed there.
    EXPECT_EQ(caption.attribute(PROP_HIGHLIGHTED) + caption.attribute(PROP_TEXT), u"false");
    EXPECT_TRUE(diagram->isAllAnimationXMLLoaded());
    // Node 2 keeps its caption and so needs its motions; there is no node 3, and its file must not
    // be requested.
    EXPECT_TRUE(model().arrLoadedAnimation.has(u"animations/Rise/highlight2.xml"_s));
    EXPECT_FALSE(model().arrLoadedAnimation.has(u"animations/Rise/highlight3.xml"_s));
}

} // namespace
} // namespace rillex::diagrams

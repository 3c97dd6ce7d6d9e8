/*
 * Applies moods to whole documents, removes them again and checks what slides, theme, document
 * attributes and the painted background look like at each stage. The fixture hands its
 * MoodsController to the engine and counts the MoodsChanged events it sends. Applying and removing
 * may have to load something first, so a test calls settle() before it looks at results; apply()
 * does both. Two tests work on the model alone, without a document: one reads a small mood, the
 * other asks the presentation style for frames.
 */
#include "presentation/hosted_document.h"
#include "presentation/layouts/i_slide_layout.h"
#include "presentation/moods/mood_background.h"
#include "presentation/moods/moods_controller.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/time/frames.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

struct Moods : HostedDocument {
    Moods()
    {
        // The member initialisers have already run, so the controller exists by the time it is
        // shared with the engine and listened to.
        engine.moodsController = moods;
        moods->addEventListener(DocMoods::MoodsChanged, [this](Event&) { ++changes; });
    }

    static Xml mood(const QString& name) { return readResourceXml(u"moods/%1.xml"_s.arg(name)); }
    QString rootSays() const
    {
        // Without a mood the name is empty and the text ends with a space; the expectations below
        // count on that.
        return controller().documentXML().attribute(u"theme"_s) + u' ' + controller().documentXML().attribute(u"moodsname"_s);
    }
    void apply(const Xml& xml)
    {
        // Settling belongs to the call, since slides and counters change after the loading has
        // finished.
        moods->applyMoods(xml);
        settle();
    }

    Ref<MoodsController> moods = make<MoodsController>();
    int changes = 0;
};

} // namespace

TEST_F(Moods, ReadsWhatTheMoodSaysAndBearsWhatItLacks)
{
    const auto read = make<DocMoods>(parseXml(uR"(<m><slides><textborders name="b"/></slides>
        <basicGraphics><chart name="c" layout="ignored" numberName="n"><column/></chart></basicGraphics></m>)"_s));
    const MoodsAssetPropertiesVO& chart = *read->getMoodsAssetProperty(u"chart"_s);
    // The four parts are c, nothing, n and b. The layout part is empty because an attribute called
    // layout is not read; tests elsewhere use layoutName.
    EXPECT_EQ(chart.assetName + chart.layoutName + chart.numberAnimationType + read->textFilterName, u"cnb"_s);
    EXPECT_EQ(chart.xmlAssetList.size(), 1);
    // Properties are found by the tag, not by the name attribute c, and the case of letters
    // matters.
    EXPECT_FALSE(read->getMoodsAssetProperty(u"Chart"_s) || read->getMoodsAssetProperty(u"icon"_s));
    // This mood has no presentation style of its own, and the defaults take its place: two visible
    // slides and -1 for a frame that is not there.
    EXPECT_EQ(read->presentationStyle->visibleSlides, 2);
    EXPECT_EQ(read->presentationStyle->getInterMediateFrame(0), -1);
}

TEST_F(Moods, PositionsBeyondTheBackgroundsLoop)
{
    // Groups are divided by semicolons: the first number starts a stretch, the last ends it, and
    // one in between starts the slide's own animation. So 41,50 has no animation frame and gives
    // -1. Positions 3 and 4 lie past the three groups: a mask stays at the group with loop index
    // 1, starting at 41, while a swap goes to 51 and then back to 41.
    const auto frames = [](const QString& type, auto rule) {
        const auto style = make<MoodsPresentationStyle>(
            parseXml(uR"(<s type="%1"><motion loop="1" start="1,10,40;41,50;51,60,90" intermediate="5,6"/></s>)"_s.arg(type)));
        QList<int> found;
        for (int position = 0; position < 5; ++position)
            found.append((style.get()->*rule)(position));
        return found;
    };
    EXPECT_EQ(frames(u"mask"_s, &MoodsPresentationStyle::getMovieClipStartFrame), QList({ 1, 41, 51, 41, 41 }));
    EXPECT_EQ(frames(u"swap"_s, &MoodsPresentationStyle::getMovieClipStartFrame), QList({ 1, 41, 51, 51, 41 }));
    EXPECT_EQ(frames(u"swap"_s, &MoodsPresentationStyle::getMovieClipEndFrame), QList({ 40, 50, 90, 90, 50 }));
    EXPECT_EQ(frames(u"swap"_s, &MoodsPresentationStyle::getSlideAnimationStartFrame), QList({ 10, -1, 60, -1, -1 }));
    // Two intermediate frames serve three groups, so position 2 gets -1, and later positions fall
    // back to the 6 of the looped group.
    EXPECT_EQ(frames(u"mask"_s, &MoodsPresentationStyle::getInterMediateFrame), QList({ 5, 6, -1, 6, 6 }));
    EXPECT_EQ(frames(u"mask"_s, &MoodsPresentationStyle::getReferenceBGIndex), QList({ 1, 2, 3, 2, 2 }));
    EXPECT_EQ(frames(u"swap"_s, &MoodsPresentationStyle::getReferenceBGIndex), QList({ 1, 2, 2, 2, 2 }));
}

TEST_F(Moods, AMoodReachesAllSlidesAndItsRemovalRestoresThem)
{
    const QString stack = u"<textstackData/>"_s;
    open(slideXml(u"A"_s, stack) + slideXml(u"B"_s, stack)
        + u"<additionalcontent><highlightslides>%1</highlightslides></additionalcontent>"_s.arg(slideXml(u"H"_s, {}, uR"(mode="highlight")"_s)));
    const Slide& slide = draw(0);
    Slide& left = draw(1);
    Xml ripples = mood(u"ripples"_s);
    // Changed in a copy read for this test, so that the expected layout and theme come from here.
    // The id written into the theme has another prefix than the one the document shows in the end.
    ripples.descendant(u"textStack"_s).setAttribute(u"layoutName"_s, u"textBottom"_s);
    ripples.descendant(u"theme"_s).setAttribute(u"id"_s, u"com.serevo.turquoise"_s);
    apply(ripples);
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(slide.layout()->name(), u"textBottom"_s);
    // The highlight slide lies in the additional content, not among the slides, yet it shares the
    // same model object.
    EXPECT_EQ(controller().getHighlightSlideAt(0)->moodsModel(), moods->getDocMoodsModel());
    EXPECT_EQ(controller().getHighlighSlideByOrder(0).child(u"titletext"_s).attribute(u"fontFamily"_s), u"GothamBlack"_s);

    apply(mood(u"tide"_s)); // refused
    // The refused mood is announced like an accepted one, so a count of events does not tell
    // whether a mood took effect; the root still names the first.
    EXPECT_EQ(changes, 2);
    EXPECT_EQ(rootSays(), u"com.orvane.turquoise Ripples"_s);

    EXPECT_EQ(left.layout()->name(), u"textBottom"_s);
    left.forcedClear(); // as slides are that lie far from the shown one
    moods->removeMoods();
    settle();
    EXPECT_EQ(changes, 3);
    EXPECT_EQ(rootSays(), u"com.orvane.red "_s);
    EXPECT_EQ(slide.layout()->name(), u"ctt"_s);
    // The cleared slide has no elements any more, but its layout is restored as well.
    EXPECT_EQ(left.layout()->name(), u"ctt"_s);
    EXPECT_FALSE(slide.moodsModel() || controller().getHighlightSlideAt(0)->moodsModel());
    EXPECT_EQ(slide.data().child(u"titletext"_s).attribute(u"fontFamily"_s), u"Bitter"_s);
    EXPECT_EQ(logged, QStringList());
}

TEST_F(Moods, WithoutAMoodThereIsTheThemeFromBeforeIt)
{
    const Xml document = open(slideXml(u"A"_s));
    Xml ground = document.childAt(0).child(u"background"_s);
    ThemeUtils::applyThemeToAllSlides(u"com.orvane.plum"_s, u"com.orvane.red"_s);
    ground.setAttribute(u"bgColor"_s, u"0x123456"_s); // as somebody chose it
    // A removal without a mood still announces itself, but it must not apply the theme again,
    // which would overwrite the chosen colour.
    moods->removeMoods(); // there is none
    settle();
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(rootSays() + ground.attribute(u"bgColor"_s), u"com.orvane.plum 0x123456"_s);

    apply(mood(u"ripples"_s));
    // The theme changes from plum to blue while the mood is on. The removal goes back to plum, the
    // theme that was there before the mood.
    ThemeUtils::applyThemeToAllSlides(u"com.orvane.blue"_s, document.attribute(u"theme"_s));
    moods->removeMoods();
    settle();
    EXPECT_EQ(rootSays(), u"com.orvane.plum "_s);

    apply(mood(u"ripples"_s));
    // The controller still remembers plum from the first document. The new one has its own theme,
    // and the removal must leave it at red.
    open(slideXml(u"B"_s), uR"(theme="com.orvane.red")"_s); // by a host that keeps its controller
    moods->removeMoods();
    settle();
    EXPECT_EQ(rootSays(), u"com.orvane.red "_s);
}

TEST_F(Moods, AMoodIsAppliedWithoutABackgroundThatCannotBeRead)
{
    open(slideXml(u"A"_s), uR"(theme="12345")"_s);
    Xml lacking = mood(u"tide"_s);
    lacking.child(u"presentationSwf"_s).setAttribute(u"path"_s, u"lost.swf"_s);
    // The failed load costs one entry in the log and the background, while the slide still gets
    // its mood and the change is announced.
    apply(lacking);
    EXPECT_EQ(changes, 1);
    EXPECT_TRUE(controller().getSlideAt(0)->moodsModel());
    EXPECT_EQ(logged.filter(u"lost.swf"_s).size(), 1);

    moods->removeMoods(); // to a user's own theme that is not there
    settle();
    EXPECT_EQ(changes, 2);
    // The document gets its own theme id back, completed by the prefix, while the model falls back
    // to a theme that exists.
    EXPECT_EQ(rootSays(), u"com.orvane.12345 "_s);
    EXPECT_EQ(ids({ ui::VXElementsModel::instance().xmlCurrentTheme() }), u"com.orvane.turquoise"_s);
}

TEST_F(Moods, ARemovalEndsAnApplicationThatStillLoads)
{
    open(slideXml(u"A"_s));
    // No settle() between the calls, so the first mood is still loading when the removal comes.
    // The third call must not be refused on its account, and the three together lead to one
    // announcement.
    moods->applyMoods(mood(u"ripples"_s));
    moods->removeMoods();
    moods->applyMoods(mood(u"tide"_s));
    settle();
    EXPECT_EQ(rootSays(), u"com.orvane.blue Tide"_s);
    EXPECT_EQ(controller().getSlideAt(0)->moodsModel()->presentationStyle->presentationSWFContent->name(), u"tide"_s);
    EXPECT_EQ(changes, 1);
}

TEST_F(Moods, BackgroundsPlayInTheSlidesColoursAndComeToRest)
{
    // Each row names a point the finished motion covers, a point it leaves free, and the ground of
    // the mood's theme. Positions change the side: ripples lies low at 0 and high at 3.
    const struct {
        QString name;
        int position;
        QPoint decorated, plain;
        quint32 ground;
    } cases[] = {
        { u"ripples"_s, 0, { 1000, 630 }, { 1000, 130 }, 0x08747C },
        { u"ripples"_s, 3, { 1000, 130 }, { 1000, 630 }, 0x08747C },
        { u"tide"_s, 0, { 500, 762 }, { 500, 3 }, 0x2263B8 },
        { u"tide"_s, 1, { 500, 3 }, { 500, 762 }, 0x2263B8 },
    };
    const auto background = headless->addChild(make<MoodBackground>());
    for (const auto& [name, position, decorated, plain, ground] : cases) {
        SCOPED_TRACE(name.toStdString() + std::to_string(position));
        open(uR"(<slide><background bgStyleIndex="2"/></slide>)"_s);
        Slide& slide = draw(0);
        apply(mood(name));
        background->show(slide, position);
        // Before time advances the motion has not reached its point, which still shows the plain
        // ground.
        EXPECT_EQ(headless.pixel(decorated.x(), decorated.y()), ground);
        headless.advance(3000);
        EXPECT_NE(headless.pixel(decorated.x(), decorated.y()), ground);
        EXPECT_EQ(headless.pixel(plain.x(), plain.y()), ground);
        // A background that has come to rest must not keep asking for frames.
        EXPECT_FALSE(Frames::isRequested());

        moods->removeMoods();
        settle();
        background->show(slide, position);
        // Without its mood the slide shows the ground of the theme that the document had before.
        EXPECT_EQ(headless.pixel(decorated.x(), decorated.y()), 0xC2332Fu);
        // The next round opens another document, and this slide would stay on the stage.
        slide.removeFromParent();
    }
}

TEST_F(Moods, ASlideKeepsItsOwnPictureAndIsWhiteWhereItNamesNoGround)
{
    const auto background = headless->addChild(make<MoodBackground>());
    // The slide's own picture wins, then the ground of its master. White is left where neither
    // names one, even if the slide has no background node.
    const struct {
        QString own, ofMaster;
        quint32 color;
    } cases[] { { u"<background bgImagePath='behind.png' bgScaleType='2'/>"_s, {}, 0x00FF00 }, { u"<background/>"_s, {}, 0xFFFFFF },
        { {}, {}, 0xFFFFFF }, { u"<background/>"_s, u"<background bgStyleIndex='4'/>"_s, 0x1B222B } };
    for (const auto& [own, ofMaster, color] : cases) {
        QImage picture(8, 8, QImage::Format_RGB32);
        picture.fill(Qt::green);
        engine.storeImage(u"behind.png"_s, picture);
        open(u"<slide masterslideid='m'>%1</slide><masterslides><masterslide id='m'>%2</masterslide></masterslides>"_s.arg(own, ofMaster));
        Slide& slide = draw(0);
        apply(mood(u"ripples"_s));
        background->show(slide, 0);
        EXPECT_EQ(headless.pixel(1000, 130), color) << qPrintable(own);
        moods->removeMoods();
        settle();
        slide.removeFromParent();
    }
}

TEST_F(Moods, AssociatedPartsFollowTheirType)
{
    open({});
    apply(mood(u"tide"_s));
    MoodsPresentationStyle& style = *moods->getDocMoodsModel()->presentationStyle;
    Clip* root = style.presentationSWFContent;
    const auto frames = [&] { return QList({ style.getRootMovieClip(root, 1)->currentFrame(), style.getRootMovieClip(root, 2)->currentFrame() }); };
    // The list names clips to leave out: clip 1 goes to frame 12, clip 2 stays at 1. Stopping and
    // playing again keeps these frames, since no time passes in between.
    style.playAssosciatedMovieClipsFrame(root, 12, { u"referenceBgMC2"_s });
    style.stopAssosciatedMovieClips(root);
    style.playAssosciatedMovieClips(root);
    EXPECT_EQ(frames(), QList({ 12, 1 }));
    EXPECT_TRUE(style.getRootMovieClip(root, 1)->isPlaying());
    EXPECT_TRUE(style.getSlideBaseMovieClip(2, root) && !style.getSlideBaseMovieClip(3, root));

    // A type the style does not know makes the reset do nothing, so clip 1 stays at 12. The type
    // is put back before the frames are read.
    style.type = u"other"_s;
    style.resetAssociatedMovieClipTimeLine(root);
    style.type = MoodsPresentationStyle::Swap;
    EXPECT_EQ(frames(), QList({ 12, 1 }));
}

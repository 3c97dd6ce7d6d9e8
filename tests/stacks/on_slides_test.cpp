/*
 * Checks a stack as part of an opened slide show: its place on the slide, readable colours on
 * different grounds, playback by the show, older nodes, late themes, moods, pasting and editing. A
 * test opens a slide that holds a stack node, shows it and lets the rehearsal run, since designs,
 * themes and moods take effect only after some time. Two sets of data matter throughout: the
 * sprite's, which is the node of the slide, and the inner stack's, which is what is shown. A mood
 * may change the second but must leave the first as it was.
 */
#include "custom/events/editor_event_constants.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "presentation/model/element_engine.h"
#include "presentation/moods/moods_controller.h"
#include "stacks/model/stack_data.h"
#include "stacks/view/stack_selector.h"
#include "stacks/view/stack_sprite.h"
#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

namespace rillex::stacks {

// Opens slides with one stack and reaches into the sprite that shows it. The sprite is looked up
// anew on each call, so a test need not hold on to one across a redraw.
class StackOnSlide : public viewer::ViewerFixture {
protected:
    StackOnSlide()
    {
        layOverResources({});
        // The model is a single instance shared by the tests in a process, while the fixture is
        // built afresh for each, so what earlier tests loaded is dropped here.
        ImageStackModel::instance().forgetLoaded();
    }

    // The attributes name the design and the library names the file in the metadata. They are
    // separate so that a test can let the two disagree. The node carries five pictures and five
    // texts, and the first slide is shown on return.
    void openStack(const QString& attributes, const QString& library = u"ImageStack1"_s, viewer::Viewer::Use use = viewer::Viewer::Use::Present)
    {
        disk.write(u"talk/a.png"_s, png(0x112233));
        const QString node = uR"(<imagestackData aOrder="0" width="1024" height="768" %1><metadata><swf path="%2.swf">
            <images>%3</images><textData>%4</textData></swf></metadata></imagestackData>)"_s;
        open(slide(u"one"_s,
                 u"<background/>"_s + node.arg(attributes, library, u"<i imagePath='a.png'/>"_s.repeated(5), u"<t text='Lake'/>"_s.repeated(5))),
            use);
        rehearsal->showSlide(0);
    }

    StackSprite& sprite() const { return *viewer->show().slide()->graphicsElement()->elementAs<StackSprite>(); }
    // Reads the inner stack, not the sprite, because under a mood the two name different designs.
    QString shownDesign() const { return sprite().stack()->data().attribute(PROP_IMAGESTACK_NAME); }
    const QString cards = u"imageStackName='ImageStack1'"_s;
};

TEST_F(StackOnSlide, FitsIntoTheMiddleOfItsBox)
{
    openStack(cards);
    sprite().setWidth(900);
    sprite().setHeight(400);
    sprite().updateElementDimensions();
    // The height decides: 400 / 768 is 0.5208. The width is then 1024 * 0.5208, or 533.33, and
    // half of the remaining 366.67 gives the 183.33 on the left.
    EXPECT_NEAR(sprite().stack()->scaleX(), 0.5208, 1e-4);
    EXPECT_NEAR(sprite().stack()->x(), 183.33, 0.01);
    EXPECT_NEAR(sprite().stack()->y(), 0, 0.01);
}

TEST_F(StackOnSlide, StandsBelowASubtitleOfSeveralLines)
{
    // One sentence and twelve give subtitles of different height. The lower edge stays near 716 in
    // both, so a taller subtitle has to be paid for by a lower stack.
    for (const int repeats : { 1, 12 }) {
        open(uR"(<slide id="one" layout="stackBelow"><titletext fontSize="42">Our water</titletext><subtitletext fontSize="24">%1</subtitletext>
            <imagestackData aOrder="0" imageStackName="ImageStack1"/></slide>)"_s.arg(u"We have chosen them together. "_s.repeated(repeats)));
        rehearsal->showSlide(0);
        const presentation::Slide& shown = *viewer->show().slide();
        const presentation::SlideElement& subtitle = *shown.getSlideElement(u"subtitletext"_s);
        EXPECT_GE(shown.graphicsElement()->y(), subtitle.y() + subtitle.elementHeight());
        EXPECT_NEAR(shown.graphicsElement()->y() + shown.graphicsElement()->height(), 716, 1); // above a footer
        EXPECT_NEAR(sprite().stack()->scaleY() * sprite().stack()->height(), shown.graphicsElement()->height(), 1)
            << "its own size, as none is written";
    }
}

TEST_F(StackOnSlide, StressedWordsCanBeReadOnTheSlidesGround)
{
    const struct {
        QString ground;
        quint32 stress;
    } cases[] { { u"0xFFFFFF"_s, 0xC2332F }, { u"0x00A0A0"_s, 0x1F2933 } };
    // Without the marks the text is "Clean water", so the stressed word lies at 6 to 11. Its
    // colour depends on the ground: red on white, but a dark tone on the teal.
    for (const auto& each : cases) {
        open(slide(u"one"_s,
            uR"(<background bgColor="%1"/><textstackData aOrder="0" textStackName="TextStack1" width="1024" height="768">
                <metadata><swf path="TextStack1.swf"><textData><text text="Clean !!water!!"/></textData></swf></metadata></textstackData>)"_s.arg(
                each.ground)));
        rehearsal->showSlide(0);
        rehearsal->runFor(100);
        const auto* text = as<TextField>(as<Clip>(sprite().stack()->loader()->mcObject()->childNamed(u"textMC1"_s))->descendantNamed(u"text"_s));
        ASSERT_TRUE(text);
        EXPECT_EQ(text->format(6, 11).color, each.stress) << qPrintable(each.ground);
    }
}

TEST_F(StackOnSlide, OnAPhotoOnlyCaptionsWithoutABarGetASheet)
{
    disk.write(u"talk/lake.png"_s, png(0x112233));
    // The photo is one flat colour, so any other value at this point means that a sheet lies over
    // it.
    const auto hasSheet = [this] { return headless.pixel(60, 600) != 0x112233; };
    const struct {
        QString design;
        bool isBare;
        QString mood; // which shows it in the other design
    } cases[] { { u"TextStack1"_s, true, u"ripples"_s }, { u"TextStack3"_s, false, u"tide"_s } };
    // Each mood swaps the bare design for the one with a bar or the reverse, so the expectation
    // turns round after it. The sheet must therefore come and go with the design shown, not with
    // the one first drawn.
    for (const auto& [design, isBare, mood] : cases) {
        SCOPED_TRACE(qPrintable(design));
        open(slide(u"one"_s,
            uR"(<background bgStyleIndex="0" bgImagePath="lake.png" bgScaleType="2"/><textstackData textStackName="%1" width="1024" height="768">
                <metadata><swf path="%1.swf"><textData><text text="Clean water"/></textData></swf></metadata></textstackData>)"_s.arg(design)));
        rehearsal->showSlide(0);
        EXPECT_EQ(hasSheet(), isBare);
        presentation::MoodsController::current()->applyMoods(readResourceXml(u"moods/%1.xml"_s.arg(mood)));
        rehearsal->runFor(1000);
        EXPECT_EQ(hasSheet(), !isBare);
    }
}

TEST_F(StackOnSlide, ASlideThatBeginsWithItsStackPlaysEachTime)
{
    openStack(cards);
    // Playing shows the first of five items itself, which leaves four steps. The second run must
    // count the same, so it has to start again from the beginning.
    for (int run = 0; run < 2; ++run) {
        rehearsal->play();
        rehearsal->finishStep();
        EXPECT_EQ(rehearsal->takeSteps(), 4);
    }
    EXPECT_EQ(logged, QStringList());
}

TEST_F(StackOnSlide, ADesignThatIsMissingHoldsNothingUp)
{
    // Only the design's name is unknown here; the library in the metadata exists. The show must
    // come to rest all the same and leave a line in the log, or a presenter would be stuck on the
    // slide.
    openStack(u"imageStackName='Missing'"_s);
    rehearsal->play();
    rehearsal->finishStep();
    EXPECT_FALSE(viewer->show().isRunning());
    EXPECT_FALSE(logged.filter(u"ImageStack XML loading is failed.. Missing"_s).isEmpty());
}

TEST_F(StackOnSlide, ALegacyNodeIsShownInItsDesignOfToday)
{
    // The node uses the older attribute names, and they are carried over: stackImage3 becomes
    // ImageStack3 and the type 7 becomes the default node. Pictures and texts survive the change.
    openStack(u"stackImageName='stackImage3' stackImageType='7' themeName='sngHighlightWhitebgRed'"_s, u"old"_s);
    EXPECT_EQ(shownDesign(), u"ImageStack3"_s);
    EXPECT_EQ(sprite().data().attribute(PROP_DEFAULT_NODE), u"7"_s);
    EXPECT_EQ(entriesOf(sprite().data(), pictureList).size(), 5);
    EXPECT_TRUE(placeOf(u"Lake"_s));

    // A theme name of the older kind is translated on this path as well, not just when the node is
    // read: the prefix sng turns into mlt.
    sprite().applyTheme(u"sngHighlightWhitebgRed"_s);
    EXPECT_EQ(sprite().data().attribute(PROP_THEME_NAME), u"mltHighlightWhitebgRed"_s) << "this design needs many colours";
}

TEST_F(StackOnSlide, AThemeThatComesLateKeepsItsNameAndIsNotApplied)
{
    openStack(cards);
    const QString first = sprite().data().attribute(PROP_THEME_NAME);
    const QString late = u"mnoHighlightDarkbgPlum"_s;
    // The second order comes before the first one is answered. The late theme must still be filed
    // under its own name, yet the stack keeps the one ordered last.
    sprite().applyTheme(late);
    sprite().applyTheme(first);
    rehearsal->runFor(100);
    EXPECT_EQ(sprite().stack()->look.theme.attribute(u"name"_s), first);
    EXPECT_EQ(presentation::ElementEngine::of(u"diagramData"_s).theme(late).attribute(u"name"_s), late);
}

TEST_F(StackOnSlide, AMoodShowsItsOwnDesignAndLeavesTheNodeAlone)
{
    openStack(cards + u" numberDataOption='true'"_s);
    // Kept as text, so that the later comparison finds any change the mood makes within the node's
    // content.
    const QString content = contentOf(sprite().data()).toString();
    auto* moods = presentation::MoodsController::current();
    moods->applyMoods(readResourceXml(u"moods/ripples.xml"_s));
    rehearsal->runFor(1000);
    EXPECT_EQ(shownDesign(), u"ImageStack2"_s);
    EXPECT_TRUE(sprite().stack()->data().flag(PROP_NUMBER_DATA_OPTION));
    // The fifth picture is checked to see that the whole list went over to the mood's design,
    // along with the numbering option.
    EXPECT_EQ(entriesOf(sprite().stack()->data(), pictureList).value(4).attribute(PROP_IMAGE_PATH), u"a.png"_s);
    EXPECT_EQ(contentOf(sprite().data()).toString(), content);

    moods->removeMoods();
    rehearsal->runFor(1000);
    EXPECT_EQ(shownDesign(), u"ImageStack1"_s);
    EXPECT_TRUE(placeOf(u"Lake"_s));
}

TEST_F(StackOnSlide, OfTwoMoodsTheLaterWinsAndOneWithoutADesignIsAnsweredAtOnce)
{
    openStack(cards);
    // Counts the answers to moods. A mood that names no design is answered within the call, while
    // the two that follow share one answer, as the later overtakes the earlier: 1 and then 2.
    int answers = 0;
    sprite().addEventListener(presentation::DocMoods::MoodsChanged, [&](Event&) { ++answers; });
    const auto apply = [this](const QString& design) {
        const auto mood
            = make<presentation::DocMoods>(parseXml(u"<mood><specialGraphics><imageStack name='%1'/></specialGraphics></mood>"_s.arg(design)));
        sprite().applyMood(*mood);
    };
    apply({});
    EXPECT_EQ(answers, 1);
    apply(u"ImageStack2"_s);
    apply(u"ImageStack1"_s); // which is there already
    rehearsal->runFor(500);
    EXPECT_EQ(shownDesign(), u"ImageStack1"_s);
    EXPECT_EQ(answers, 2);
}

TEST_F(StackOnSlide, APasteIsAStepToUndo)
{
    openStack(cards, u"ImageStack1"_s, viewer::Viewer::Use::Edit);
    // Waits first, because a paste or an undo redraws the stack later, and then reads the shown
    // data rather than the node's.
    const auto firstPath = [this] {
        rehearsal->runFor(500);
        return entriesOf(sprite().stack()->data(), pictureList).first().attribute(PROP_IMAGE_PATH);
    };
    custom::VOPasteClipboard clipboard;
    clipboard.arrBitmaps.append({ QImage::fromData(png(0x445566)), u"b.png"_s, u"png"_s, u"b.png"_s });
    viewer->show().slide()->graphicsElement()->pasteClipboardData(clipboard);
    EXPECT_EQ(firstPath(), u"b.png"_s);
    strike(u"Ctrl+Z"_s);
    EXPECT_EQ(firstPath(), u"a.png"_s);
}

TEST_F(StackOnSlide, AnEditedNodeIsStoredAndShownAtItsPositionWithTheSelectionKept)
{
    openStack(cards, u"ImageStack1"_s, viewer::Viewer::Use::Edit);
    int floaters = 0;
    sprite().addEventListener(custom::EditorEventConstants::POSITION_FLOATER_PROPERTIES, [&](Event&) { ++floaters; });
    sprite().goToSequence(2);
    const DisplayObject& picture = *sprite().stack()->loader()->mcObject()->descendantNamed(u"imagePlaceholder2"_s);
    // The middle of the picture is converted to stage coordinates, as the stack is scaled on the
    // slide and the mouse works on the stage.
    const QPointF place = picture.toStage(picture.bounds().center());
    headless.move(place.x(), place.y());
    headless.click(place.x(), place.y());
    const StackSelector& frame = sprite().stack()->selector();
    EXPECT_EQ(frame.seletedItem(), &picture);
    EXPECT_EQ(floaters, 1);

    // A copy is edited, so the change can reach the slide only through the call that draws it.
    const Xml edited = sprite().data().copy();
    entriesOf(edited, textList)[1].setAttribute(PROP_TEXT, u"Well"_s);
    sprite().drawStackToSequence(edited, 2);
    rehearsal->runFor(500);
    EXPECT_TRUE(placeOf(u"Well"_s));
    // The edited node must replace the old one in the slide's data: a list of one is expected, so
    // an added second node would fail.
    EXPECT_EQ(viewer->show().slide()->data().elements(u"imagestackData"_s), XmlList { edited });
    ASSERT_TRUE(frame.seletedItem());
    // The redraw builds a new clip, so the earlier picture is no longer the one to compare with.
    // The selection must lie within the present stack and is recognised by its name.
    EXPECT_TRUE(sprite().stack()->contains(frame.seletedItem()));
    EXPECT_EQ(frame.seletedItem()->name(), u"imagePlaceholder2"_s);
}

TEST_F(StackOnSlide, AnOrganisationsMenuIsAskedForFirstAndMayBeMissing)
{
    openStack(cards);
    ImageStackModel& model = ImageStackModel::instance();
    // Emptying the menu makes the stack ask for it again. The model is shared, so the old value is
    // kept for the end of the test.
    const Xml menu = std::exchange(model.corporateMenu, {});
    const Xml node = parseXml(uR"(<imagestackData imageStackName="WaterworksImageStack" hasCorporateAssets="true" width="1024" height="768">
        <metadata><swf path="WaterworksImageStack.swf"><images><i imagePath="a.png"/></images><textData><t text="Own"/></textData></swf></metadata>
        </imagestackData>)"_s);
    sprite().clear();
    sprite().draw(node);
    rehearsal->runFor(500);
    sprite().updateElementDimensions();
    EXPECT_TRUE(placeOf(u"Own"_s));
    // The menu is asked for and missed exactly once, and the design is drawn in spite of that.
    EXPECT_EQ(logged.filter(model.family.menuFile).size(), 1) << qPrintable(logged.join(u'\n'));
    // The checks above are of the kind that goes on after a failure, so this is reached even then
    // and later tests find the menu as it was.
    model.corporateMenu = menu;
}

} // namespace rillex::stacks

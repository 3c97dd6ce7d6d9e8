/*
 * Draws slides from small XML nodes and checks their elements, layers, pixels, texts, masters,
 * thumbnails, moods and controllers. Most tests use drawn(), which gives a finished slide; those
 * that look at the time in between, or need a master, another size or several slides, call open()
 * and beginDrawing() and then advance the clock or let loads finish. Graphics are FakeGraphic
 * objects, so loading times are exact. Later tests repeat one rule over many layouts and slide
 * sizes: texts, graphic and footer must not cover each other.
 */
#include "custom/events/editor_event.h"
#include "custom/model/editor_model.h"
#include "presentation/elements/pictures/slide_image.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/layouts/layout_manager.h"
#include "presentation/model/element_engine.h"
#include "presentation/slide/master_slide_band.h"
#include "presentation/slide/slide_fixture.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/host/shown_texts.h"

#include <QElapsedTimer>

using namespace rillex;
using namespace rillex::presentation;

namespace {

using SlideDrawing = SlideFixture;

// Gives the order in which the slide holds its elements, which is not the order of its layers.
QStringList hostsOf(const Slide& slide)
{
    QStringList names;
    for (const Ref<SlideElement>& host : slide.elements())
        names.append(host->name());
    return names;
}

// Lists the layers from the bottom up. They are children of the slide's first child, and a layer
// without a name is written as a dash.
QString stackingOf(const Slide& slide)
{
    QStringList names;
    for (const Ref<DisplayObject>& layer : as<Sprite>(slide.childAt(0))->children())
        names.append(layer->name().isEmpty() ? u"-"_s : layer->name());
    return names.join(u' ');
}

// Names a file that a test has to supply through putPicture(); without it the drawing goes on and
// leaves a complaint in the log.
const QString picture = u"<background hasImageBg='yes'><image path='a.png' scaleTo='2'/></background>"_s;

} // namespace

TEST_F(SlideDrawing, DrawsOneElementAfterAnotherAndCompletesOnce)
{
    open(u"<slide layout='textTop'><chartData loads='100'/>%1<filters/><textstackData loads='100'/><background/></slide>"_s.arg(texts));
    Slide& slide = beginDrawing();
    const auto completions = count(slide, Event::Complete);
    // The filters node gets no host, and the others keep the order of the XML.
    EXPECT_EQ(hostsOf(slide).join(u' '), u"chartData titletext subtitletext textstackData background"_s);
    // Hosts are made at the start but filled one by one, so the title has no text box while the
    // chart loads.
    EXPECT_EQ(SlideUtils::getTextBox(slide, u"titletext"_s), nullptr);
    EXPECT_NE(slide.childNamed(u"progressBar"_s), nullptr);

    slide.draw(); // builds nothing again
    // At 150 ms the chart has loaded and the stack is halfway, so the texts, drawn or not, still
    // have to be hidden.
    headless.advance(150);
    EXPECT_FALSE(slide.getSlideElement(u"titletext"_s)->isVisible());
    EXPECT_FALSE(slide.isDrawn());

    headless.advance(50);
    // Both loads end at 200 ms, and the slide counts as drawn. Complete comes later, so the two
    // must not be taken for the same moment.
    EXPECT_TRUE(slide.isDrawn());
    EXPECT_EQ(*completions, 0);
    headless.advance(1000);
    EXPECT_EQ(*completions, 1);
    EXPECT_TRUE(slide.getSlideElement(u"titletext"_s)->isVisible());
    EXPECT_EQ(slide.childNamed(u"progressBar"_s), nullptr);
    // Nine tenths of 1024, in whole pixels.
    EXPECT_EQ(graphicOf(slide).sizeWhenDrawn.width(), 921); // its box; the stack's entry asks for none
    EXPECT_EQ(slide.getSlideElement(u"textstackData"_s)->elementAs<FakeGraphic>()->sizeWhenDrawn, QSizeF(1024, 768));
}

TEST_F(SlideDrawing, CompletesWhateverIsMissing)
{
    // Whatever fails, drawn() has to come back with a finished slide. The second text tells what
    // is logged; a row without one must leave the log empty.
    const struct {
        QString elements;
        QString complaint;
    } cases[] {
        { {}, {} },
        { u"<canvasData/><subtitletext>Alone</subtitletext>"_s, {} },
        { u"<gantt/>"_s, u"test.Nobody"_s },
        { u"<chartData throws='true'/>"_s, u"it is broken"_s },
        { picture, u"a.png"_s },
        { u"<background bgImagePath='../secret.png'/>"_s, u"secret.png"_s },
        { u"<background drawPattern='yes' patternPath='none.png'/>"_s, u"none.png"_s },
    };
    for (const auto& [elements, complaint] : cases) {
        SCOPED_TRACE(qPrintable(elements));
        // The log outlives a round, and the count below is meant for one row.
        logged.clear();
        drawn(elements);
        EXPECT_EQ(logged.size(), complaint.isEmpty() ? 0 : 1);
        // For a row without complaint value(0) gives an empty text, which contains the empty
        // complaint, so the check holds there too.
        EXPECT_TRUE(logged.value(0).contains(complaint));
    }
}

TEST_F(SlideDrawing, ClearingEndsTheDrawingThatIsUnderWay)
{
    open(u"<slide><chartData loads='100'/>%1</slide>"_s.arg(texts));
    Slide& slide = beginDrawing();
    const auto completions = count(slide, Event::Complete);
    // The chart would report after 100 ms. That report belongs to the cleared drawing and must
    // neither build elements nor count as completion.
    slide.forcedClear();
    headless.advance(500);
    EXPECT_EQ(slide.childCount(), 0);
    slide.draw();
    // Deleting the element that the drawing waits for has to let it go on to the texts, or
    // Complete would not come.
    slide.deleteSlideElement(u"chartData"_s); // it is being waited for
    headless.advance(500);
    EXPECT_EQ(*completions, 1);
    EXPECT_EQ(hostsOf(slide).join(u' '), u"titletext subtitletext"_s);
}

TEST_F(SlideDrawing, ReadsItsNode)
{
    // Four children go in and two are left in the node; the one host is for the first titletext,
    // as its text shows. The zavadovData here has no control inside and gets no host, unlike in
    // the layer tests.
    open(u"<slide id='s' slidetype='CUSTOM' templateid='t1' isCorporateAsset='x'><tavroMap/><zavadovData/>"
         "<titletext>First</titletext><titletext>Second</titletext></slide>"_s);
    Slide& slide = beginDrawing();
    EXPECT_EQ(hostsOf(slide), QStringList { u"titletext"_s });
    EXPECT_EQ(SlideUtils::getTextBox(slide, u"titletext"_s)->text(), u"First"_s);
    EXPECT_EQ(slide.data().elements().size(), 2);
    // The slide takes these attributes off its node while reading it, so they are not written back
    // with the document.
    EXPECT_FALSE(slide.data().hasAttribute(u"templateid"_s) || slide.data().hasAttribute(u"isCorporateAsset"_s));
    EXPECT_EQ(slide.templateDocID, QString());
}

TEST_F(SlideDrawing, StacksItsLayers)
{
    EXPECT_EQ(stackingOf(drawn(texts + u"<chartData/><background/>"_s)), u"internalBackground background chartData - titletext subtitletext"_s);

    // With this element on the slide the title lies above the subtitle, the other way round than
    // before.
    Slide& slide = drawn(u"<zavadovData><control/></zavadovData>"_s + texts + u"<chartData/><background/>"_s);
    EXPECT_EQ(stackingOf(slide), u"internalBackground background chartData - subtitletext titletext zavadovData"_s);
    // The swap lifts the chart above the element and leaves the other layers in their order.
    slide.swapLayer(u"bringZavadovDown"_s);
    EXPECT_EQ(stackingOf(slide), u"internalBackground background - subtitletext titletext zavadovData chartData"_s);
}

TEST_F(SlideDrawing, PaintsFillBackdropAndPicture)
{
    putPicture(u"a.png"_s, 0x00ff00);
    putPicture(u"behind.png"_s, 0x0000ff);
    drawn(texts + u"<background bgColor='0xff0000'/>"_s);
    // A point near the lower left corner, away from the texts, shows the ground alone.
    EXPECT_EQ(headless.pixel(5, 760), 0xff0000u);

    // A pattern that is missing keeps neither picture away.
    Slide& slide = drawn(texts
        + u"<background bgColor='0xff0000' bgImagePath='behind.png' bgScaleType='2' drawPattern='yes' patternPath='none.png' hasImageBg='yes' "
          "isGif='yes'><image path='a.png' scaleTo='2'/></background>"_s);
    // The backdrop covers the fill at the corner, and the picture lies over both in the middle.
    // Both count as images of the slide.
    EXPECT_EQ(headless.pixel(5, 760), 0x0000ffu);
    EXPECT_EQ(headless.pixel(512, 500), 0x00ff00u);
    EXPECT_EQ(SlideUtils::getSlideImages(slide).size(), 2);

    slide.addSlideElement(u"background"_s); // from the cache, which has to keep the bytes of a GIF
    finishLoads();
    EXPECT_FALSE(slide.getSlideElement(u"background"_s)->elementAs<SlideImage>()->gifByteArray().isEmpty());
    // The order counts from the bottom, so the background has 0 although it is the last child of
    // the node.
    EXPECT_EQ(slide.data().child(u"background"_s).attribute(u"aOrder"_s), u"0"_s);
    EXPECT_EQ(slide.data().child(u"subtitletext"_s).attribute(u"aOrder"_s), u"2"_s);
}

TEST_F(SlideDrawing, PutsASheetBehindWhatHasSmallWordsOnAPhoto)
{
    // Says that a graphic has words without a surface of their own, unless its node has bars.
    struct Wordy : ElementEngine {
        bool hasBareWords(const Xml& node) const override { return !node.hasAttribute(u"bars"_s); }
    };
    ElementEngine::registerFor(u"chartData"_s, make<Wordy>());
    putPicture(u"behind.png"_s, 0x000000);
    // The sheet is white at 85 percent: over the black photo it gives 0.85 * 255, about 217 or d9.
    // In the last row the photo itself is at 20 percent over white, 0.8 * 255 = 204 or cc, and
    // pale enough to need no sheet, so both points agree.
    const struct {
        QString elements;
        QString ofPhoto;
        quint32 underGraphic, besideIt;
    } cases[] {
        { u"<chartData/>"_s, {}, 0xd9d9d9, 0x000000 },
        { u"<chartData bars='yes'/>"_s, {}, 0x000000, 0x000000 },
        { u"<zavadovData><control/></zavadovData>"_s, {}, 0x000000, 0x000000 },
        { u"<chartData/>"_s, u"bgAlpha='0.2'"_s, 0xcccccc, 0xcccccc },
    };
    for (const auto& [elements, ofPhoto, underGraphic, besideIt] : cases) {
        SCOPED_TRACE(qPrintable(elements + ofPhoto));
        drawn(elements + u"<background bgStyleIndex='0' bgImagePath='behind.png' bgScaleType='2' %1/>"_s.arg(ofPhoto));
        EXPECT_EQ(headless.pixel(512, 500), underGraphic);
        // The sheet is limited to the graphic; the corner shows the photo as it is.
        EXPECT_EQ(headless.pixel(5, 760), besideIt);
    }
    // The registration is not tied to the fixture and would stay for the tests that follow.
    ElementEngine::registerFor(u"chartData"_s, nullptr);
}

TEST_F(SlideDrawing, PutsABandBehindItsTexts)
{
    const QString background = u"<background bgColor='0xffffff' textBgColor='0x102030,0xffffff' textBgAlpha='1'/>"_s;
    Slide& together = drawn(texts + background);
    const QList<QRectF> bands = SlideUtils::getTextFieldRects(together);
    const SlideElement& subtitle = *together.getSlideElement(u"subtitletext"_s);
    // Texts that adjoin share one band, from the top of the title to the lower edge of the
    // subtitle.
    ASSERT_EQ(bands.size(), 1);
    EXPECT_EQ(bands[0].top(), together.getSlideElement(u"titletext"_s)->y());
    EXPECT_EQ(bands[0].bottom(), subtitle.y() + subtitle.elementHeight());
    // The x of 900 lies beside the words, so the pixel belongs to the band. The first of the two
    // colours is the one that paints it.
    EXPECT_EQ(headless.pixel(900, int(bands[0].center().y())), 0x102030u);

    // In this layout the texts stand apart and get a band each. With the subtitle hidden there is
    // none at all.
    EXPECT_EQ(SlideUtils::getTextFieldRects(drawn(texts + background, u"textTopBottom"_s)).size(), 2);
    EXPECT_EQ(SlideUtils::getTextFieldRects(drawn(texts + background, u"textTopBottom::"_s)).size(), 0);

    // A title without a subtitle node keeps its band.
    const Slide& alone = drawn(u"<titletext fontSize='44'>Title</titletext>"_s + background);
    EXPECT_EQ(headless.pixel(900, int(alone.getSlideElement(u"titletext"_s)->y()) + 30), 0x102030u);
}

TEST_F(SlideDrawing, ThePlaceholderGoesWithItsLayout)
{
    const QString plain = stackingOf(drawn(texts));
    Slide& slide = drawn(texts, u"textPlaceholder"_s);
    // The layout adds a layer of its own, and the comparison is with the same texts without it.
    EXPECT_NE(stackingOf(slide), plain);
    slide.setLayout(LayoutManager::getLayout(u"textTop"_s));
    // A new layout takes effect on the layers when the display list is validated.
    slide.validateDisplayList();
    EXPECT_EQ(stackingOf(slide), plain);
}

TEST_F(SlideDrawing, AMastersGroundLiesUnderTheSlide)
{
    open(uR"(<slide masterslideid="m">%1<chartData/><background bgStyleIndex="0"/></slide>
        <masterslides><masterslide id="m"><background bgStyleIndex="4"/><footer><text text="Millbrook"/></footer></masterslide></masterslides>)"_s
            .arg(texts));
    const Slide& slide = beginDrawing();
    finishLoads();
    // The grounds of master and slide lie at the bottom together, below the chart.
    EXPECT_EQ(stackingOf(slide), u"internalBackground internalBackground background background chartData - - titletext subtitletext"_s);
    const Xml dark = ThemeUtils::getSlideStyleXML(4);
    EXPECT_EQ(headless.pixel(512, 500), toColor(dark.attribute(u"bgColor"_s)));
    // The slide asks for style 0 and its master for style 4. The text colour follows the ground
    // that is seen, so it comes from style 4.
    EXPECT_EQ(SlideUtils::getTextBox(slide, u"titletext"_s)->defaultTextFormat().color, toColor(dark.attribute(u"fontColor"_s)));
}

TEST_F(SlideDrawing, ItsOwnColourOrPhotoLiesOverTheMastersGround)
{
    putPicture(u"behind.png"_s, 0x00ff00);
    // A colour or photo of the slide hides that of its master. A bare style index does not, and
    // neither does white written next to index 0: there the master's ground shows through. The
    // last column is 1 where a photo is seen, whichever of the two it comes from.
    const struct {
        QString own, ofMaster;
        quint32 shown, color; // the inks are for that colour
        double photo;
    } cases[] {
        { u"bgColor='0xffd54f'"_s, u"bgColor='0x1b222b'"_s, 0xffd54f, 0xffd54f, 0 },
        { u"bgColor='0xffd54f'"_s, u"bgColor='0x1b222b' bgImagePath='behind.png' bgScaleType='2'"_s, 0xffd54f, 0xffd54f, 0 },
        { u"bgImagePath='behind.png' bgScaleType='2' bgStyleIndex='0'"_s, u"bgColor='0x1b222b'"_s, 0x00ff00, 0xffffff, 1 },
        { u"bgImagePath='behind.png' bgScaleType='2'"_s, u"bgColor='0x1b222b'"_s, 0x00ff00, 0x1b222b, 1 },
        { u"bgStyleIndex='0' bgColor='0xFFFFFF'"_s, u"bgColor='0x1b222b'"_s, 0x1b222b, 0x1b222b, 0 }, // as themes write it
        { u"bgStyleIndex='0'"_s, u"bgColor='0x1b222b' bgImagePath='behind.png' bgScaleType='2'"_s, 0x00ff00, 0x1b222b, 1 },
    };
    for (const auto& [own, ofMaster, shown, color, photo] : cases) {
        SCOPED_TRACE(qPrintable(own));
        // Pixels are read from the stage, so the slide of the round before must not stay on it.
        headless->removeChildren();
        open(u"<slide masterslideid='m'>%1<background %2/></slide><masterslides><masterslide id='m'><background %3/></masterslide></masterslides>"_s
                .arg(texts, own, ofMaster));
        const Slide& slide = beginDrawing();
        finishLoads();
        EXPECT_EQ(headless.pixel(512, 500), shown);
        EXPECT_EQ(ThemeUtils::groundColorsOf(slide.data()), QList { color });
        EXPECT_EQ(ThemeUtils::strengthOfPhoto(slide.data()), photo);
    }
}

TEST_F(SlideDrawing, ShowsPromptsUnlessItIsPresented)
{
    drawn(u"<titletext fontSize='44'/><subtitletext fontSize='24'/>"_s);
    // Outside a presentation an empty title shows its prompt.
    EXPECT_EQ(shownTexts(headless.stage()).value(0).text, u"Click to edit title"_s);

    host->activeView = u"presentationView"_s;
    Slide& slide = drawn(u"<titletext fontSize='44'/><subtitletext fontSize='24'/>"_s);
    EXPECT_TRUE(shownTexts(headless.stage()).isEmpty());
    // Showing hidden elements again must not bring the prompts back with them.
    slide.unhideAllElements();
    EXPECT_TRUE(shownTexts(headless.stage()).isEmpty());

    Slide& withIcon = drawn(u"<titletext fontSize='44' gPlacholder='icon' gPath='Shower'/><subtitletext fontSize='24'/>"_s);
    // An icon counts as content: the empty title that carries one keeps its host, while the empty
    // subtitle has none in a presentation.
    EXPECT_EQ(hostsOf(withIcon), QStringList(u"titletext"_s));
    withIcon.unhideAllElements();
    EXPECT_EQ(withIcon.getSlideElement(u"titletext"_s)->element()->alpha(), 1);
    EXPECT_TRUE(shownTexts(headless.stage()).isEmpty());
}

TEST_F(SlideDrawing, LimitsTheHeightOfItsTexts)
{
    // With the subtitle hidden and no graphic, the title may use the whole slide but for 48
    // pixels.
    EXPECT_EQ(drawn(texts, u"textTop::"_s).getMaxHeight(u"titletext"_s, false), 768 - 48);

    const Slide& beside = drawn(texts + u"<chartData/>"_s, u"textTop::"_s);
    // Next to a graphic the limit is a quarter of 768; the flag set to true lifts it to the full
    // height again.
    EXPECT_EQ(beside.getMaxHeight(u"titletext"_s, false), 192);
    EXPECT_EQ(beside.getMaxHeight(u"titletext"_s, true), 768 - 48);

    const Slide& adaptive = drawn(u"<chartData/>"_s + texts, u"textTopAdaptive"_s);
    // In an adaptive layout the quarter is shared, so what the other text takes is subtracted. The
    // flag makes no difference there, as the subtitle is asked with true and still gets the rest
    // of 192.
    EXPECT_EQ(adaptive.getMaxHeight(u"titletext"_s, false), 192 - adaptive.getSlideElement(u"subtitletext"_s)->elementHeight());
    EXPECT_EQ(adaptive.getMaxHeight(u"subtitletext"_s, true), 192 - adaptive.getSlideElement(u"titletext"_s)->elementHeight());
}

TEST_F(SlideDrawing, LaysItsMasterOverIt)
{
    // At 76 pixels the logo is as large as a tenth of the slide's height in whole pixels, so it is
    // shown unscaled.
    putPicture(u"logo.png"_s, 0x00ff00, { 76, 76 });
    putPicture(u"a.png"_s, 0x0000ff);
    open(uR"(<slide id="a" masterslideid="unknown"/><slide id="b"/>
        <slide id="c" masterslideid="m"><background bgStyleIndex="4"/></slide>
        <masterslides><masterslide id="m" masterslideid="m">
            <background bgImagePath="a.png"/>
            <header><logo path="logo.png" position="rt"/><text type="titletext" text="Millbrook" halign="center"/></header>
            <footer><text type="date" halign="left"/><text type="slidenumber" halign="right"/><logo path="logo.png"/></footer>
        </masterslide></masterslides>)"_s);
    // A master that does not exist leaves the slide without one, and nothing is logged for it.
    EXPECT_EQ(beginDrawing(0).getMasterSlide(), nullptr);
    Slide& slide = beginDrawing(2);
    // The theme arrives before the master is ready and still has to reach the colour of the slide
    // number below.
    slide.applyTheme(); // while the master still loads its picture
    finishLoads();
    EXPECT_EQ(logged, QStringList());
    // The master names itself as its master. That reference is not followed, since it would lead
    // to endless nesting.
    EXPECT_EQ(slide.getMasterSlide()->getMasterSlide(), nullptr);
    EXPECT_TRUE(custom::EditorModel::instance().appResourceURL.endsWith(u"nivraTemp/"));

    const auto shown = shownTexts(headless.stage());
    ASSERT_EQ(shown.size(), 3);
    // The header comes first, then the date, then the number, which counts from 1: the slide at
    // index 2 shows 3.
    EXPECT_EQ(shown[0].text + u'|' + shown[1].text + u'|' + shown[2].text, u"Millbrook|Thu Mar 14 2024|3"_s);
    EXPECT_NEAR(shown[0].box.center().x(), 512, 3);
    EXPECT_NEAR(shown[1].box.center().y(), 768 - 38, 3);
    EXPECT_NEAR(shown[2].box.right(), 1024 - 12, 4);
    EXPECT_EQ(shown[2].color, toColor(ThemeUtils::getSlideStyleXML(4).attribute(u"alternateColor"_s)));
    // The logo stands 8 pixels from the top and the right edge, and half its size leads to its
    // middle.
    EXPECT_EQ(headless.pixel(1024 - 8 - 38, 8 + 38), 0x00ff00u);
}

TEST_F(SlideDrawing, PutsTheBandOfItsTextsBehindAFooterOnAPhoto)
{
    putPicture(u"a.png"_s, 0x8fc4e8);
    // With the full band the dark colour lies behind the footer and its ink is light. At alpha 0 a
    // tenth of the photo remains: 0.1 * 143 + 0.9 * 255, about 244 or f4, for the red part, and
    // the ink turns dark. In textTop the photo does not reach the footer.
    const struct {
        QString layout;
        int bandAlpha;
        quint32 behind, ink;
    } cases[] {
        { u"cmfs"_s, 1, 0x1b222b, 0xb4c0cc },
        { u"cmfs"_s, 0, 0xf4f9fd, 0x5b6875 }, // nine tenths of the ground's white
        { u"textTop"_s, 1, 0xfefefe, 0x5b6875 },
    };
    for (const auto& [layout, bandAlpha, behind, ink] : cases) {
        open(uR"(<slide id="a" masterslideid="m" layout="%1">%2<background hasImageBg="yes" textBgColor="0x1B222B" textBgAlpha="%3">
            <image path="a.png" scaleTo="2"/></background></slide><masterslides><masterslide id="m"><footer>
            <text type="general" halign="left" text="Millbrook"/></footer></masterslide></masterslides>)"_s.arg(
            layout, texts, QString::number(bandAlpha)));
        Slide& slide = beginDrawing(0);
        slide.applyTheme();
        finishLoads();
        const auto shown = shownTexts(headless.stage());
        // Looked up by its text, because the slide's own texts are in the list as well.
        const auto footer = std::ranges::find(shown, u"Millbrook"_s, [](const auto& text) { return text.text; });
        ASSERT_NE(footer, shown.cend());
        EXPECT_EQ(footer->color, ink) << qPrintable(layout);
        EXPECT_EQ(headless.pixel(9, int(footer->box.center().y())), behind) << qPrintable(layout);
        // The same slide changes its layout, and what lies behind the footer has to follow without
        // a new drawing.
        slide.setLayout(LayoutManager::getLayout(u"textTop"_s));
        slide.validateDisplayList();
        EXPECT_EQ(headless.pixel(9, int(footer->box.center().y())), 0xfefefe) << "the photo has left it";
        slide.removeFromParent();
    }
}

TEST_F(SlideDrawing, LongTextsOfAFooterLeaveTheOthersTheirPlace)
{
    const QString name = u"The allotment holders' association of Upper Millbrook and the valley"_s;
    // The long text takes each place in turn, with the date next to it.
    for (const auto& [align, others] : { std::pair(u"left"_s, u"center"_s), std::pair(u"center"_s, u"left"_s), std::pair(u"right"_s, u"center"_s) }) {
        for (const int times : { 1, 2 }) {
            headless->removeChildren();
            open(uR"(<slide id="a" masterslideid="m" layout="textTop">%1<background/></slide><masterslides><masterslide id="m"><footer>
                <text type="general" halign="%2" text="%3"/><text type="date" halign="%4"/></footer></masterslide></masterslides>)"_s.arg(
                texts, align, name.repeated(times), others));
            Slide& slide = beginDrawing(0, { 800, 600 });
            slide.applyTheme();
            finishLoads();
            const auto shown = shownTexts(headless.stage());
            // Just the start is compared, since a text that is too long may be cut at its end.
            const auto named = std::ranges::find_if(shown, [&](const ShownText& text) { return text.text.startsWith(name.left(20)); });
            const auto date = std::ranges::find(shown, u"Thu Mar 14 2024"_s, &ShownText::text);
            ASSERT_TRUE(named != shown.cend() && date != shown.cend());
            // The box is widened by 8 pixels on both sides, so a gap is asked for and not mere
            // contact. Below, at least 180 pixels have to remain for the long text.
            EXPECT_FALSE(named->box.adjusted(-8, 0, 8, 0).intersects(date->box)) << qPrintable(align);
            EXPECT_GE(named->box.left(), 0);
            EXPECT_GT(named->box.width(), 180);
        }
    }
}

TEST_F(SlideDrawing, AnEmptyTextOfAFooterTakesNoRoom)
{
    const QString name = u"The allotment holders' association of Upper Millbrook and the valley, founded by the people of the mill in 1911"_s;
    // The middle text is empty. If it still had a share of the width, the long one on the left
    // would be cut and the search for its full wording would fail.
    open(uR"(<slide id="a" masterslideid="m" layout="textTop">%1<background/></slide><masterslides><masterslide id="m"><footer>
        <text type="general" halign="left" text="%2"/><text type="general" halign="center" text=""/></footer></masterslide></masterslides>)"_s.arg(
        texts, name));
    beginDrawing(0, { 800, 600 }).applyTheme();
    finishLoads();
    EXPECT_EQ(std::ranges::count(shownTexts(headless.stage()), name, &ShownText::text), 1);
}

TEST_F(SlideDrawing, TextsOfAFooterShareItsWidthBeforeOneIsCut)
{
    const QString left = u"Anglers and Allotment Holders of Lower Millbrook"_s;
    const QString middle = u"Annual meeting on the 14th of November in the parish hall"_s;
    // The two texts differ in length. A fixed third for each would cut them, while the width
    // shared by need holds both in full.
    open(uR"(<slide id="a" masterslideid="m" layout="textTop">%1<background/></slide><masterslides><masterslide id="m"><footer>
        <text type="general" halign="left" text="%2"/><text type="general" halign="center" text="%3"/></footer></masterslide></masterslides>)"_s.arg(
        texts, left, middle));
    beginDrawing(0).applyTheme();
    finishLoads();
    const auto shown = shownTexts(headless.stage());
    for (const QString& whole : { left, middle })
        EXPECT_NE(std::ranges::find(shown, whole, &ShownText::text), shown.cend()) << qPrintable(whole);
}

TEST_F(SlideDrawing, AFooterOfThousandsOfTextsHoldsNothingUp)
{
    const QString footer = uR"(<text type="general" halign="center" text="Millbrook"/>)"_s.repeated(2000);
    open(
        uR"(<slide id="a" masterslideid="m" layout="textTop">%1<background/></slide><masterslides><masterslide id="m"><footer>%2</footer></masterslide>
        </masterslides>)"_s.arg(texts, footer));
    // Measures real time, which the clock of the headless stage does not show. The limit is wide,
    // so that a slow machine does not fail it.
    QElapsedTimer time;
    time.start();
    beginDrawing(0).applyTheme();
    finishLoads();
    EXPECT_LT(time.elapsed(), 5000); // in place of half a minute
}

TEST_F(SlideDrawing, TheBandOfTextsAtTheBottomEndsAboveTheFooter)
{
    open(uR"(<slide id="a" masterslideid="m" layout="textBottom">%1<background textBgColor="0x1B222B" textBgAlpha="1"/></slide>
        <masterslides><masterslide id="m"><footer><text type="date" halign="center"/></footer></masterslide></masterslides>)"_s.arg(texts));
    Slide& slide = beginDrawing(0);
    finishLoads();
    const auto& footer = *slide.getMasterSlide()->getSlideElement(u"footer"_s)->elementAs<MasterSlideFooter>();
    const QList<QRectF> bands = SlideUtils::getTextFieldRects(slide);
    ASSERT_EQ(bands.size(), 1);
    // Makes sure that there is a real band behind two texts, since one shrunk to nothing would
    // pass the next check as well.
    EXPECT_GT(bands.first().height(), 100);
    // Both sides are in the coordinates of the slide, as boundsIn() converts the footer's box.
    EXPECT_LE(bands.first().bottom(), footer.arrTextPlaceHolders().first()->boundsIn(&slide).top());
}

TEST_F(SlideDrawing, AnElementThatIsBuiltAnewKeepsItsPlaceAmongTheOthers)
{
    Slide& slide = drawn(u"<chartData/>"_s + texts);
    const QStringList hosts = hostsOf(slide);
    const QString stacking = stackingOf(slide);
    // Adding an element that exists builds it again. It has to return to its old index and layer
    // and not go to the end or on top.
    slide.addSlideElement(u"chartData"_s);
    finishLoads();
    EXPECT_EQ(hostsOf(slide), hosts);
    EXPECT_EQ(stackingOf(slide), stacking);
}

TEST_F(SlideDrawing, TellsTheEnginesWherePicturesLie)
{
    // A reference, so that the checks below read the value as it is after each step.
    const QString& base = custom::EditorModel::instance().appResourceURL;
    model.isWebEnabled = true;
    model.strBaseURL = u"https://example.org"_s;
    model.strDocId = u"d&1"_s;
    Slide& slide = drawn(u"<canvasData/>"_s);
    // The ampersand of the document id is escaped; otherwise the address would end the id there
    // and start another parameter.
    EXPECT_EQ(base, u"https://example.org/getDocResource.do?docId=d%261&fileName="_s);

    slide.setIsSaved(false);
    slide.setType(u"BLANK"_s);
    // Building the canvas again sets the address anew. A slide that is not saved has its pictures
    // in the assets folder of its type.
    slide.addSlideElement(u"canvasData"_s);
    EXPECT_EQ(base, u"resources:/projectResources/orvanes/templates/BLANK_assets/"_s);
    // The model is put back as it was, without an address or a document.
    model.isWebEnabled = false;
    model.strBaseURL = model.strDocId = QString();
}

TEST_F(SlideDrawing, MakesOneThumbnailAFrameAndOnlyForAnEditor)
{
    Slide& slide = drawn(texts + u"<chartData/>"_s);
    headless.advance(1000);
    // Up to here the view was another one, and nothing that happened in it may show up in the list
    // below.
    host->activeView = u"editorView"_s;
    // Five requests within one frame lead to a single picture, 300 by 225, which keeps the
    // proportions of 1024 by 768.
    for (int times = 0; times < 5; ++times)
        slide.updateSlideThumbnail();
    headless.advance(100);
    EXPECT_EQ(host->thumbnails, (QList<std::pair<int, QSize>> { { 0, { 300, 225 } } }));

    slide.graphicsElement()->applyTheme(u"any"_s); // a chart needs a while
    // For a graphic the thumbnail waits about half a second: at 490 ms there is none, at 540 ms it
    // has been made.
    headless.advance(490);
    EXPECT_EQ(host->thumbnails.size(), 1);
    headless.advance(50);
    EXPECT_EQ(host->thumbnails.size(), 2);
}

TEST_F(SlideDrawing, PassesAnElementsUpdateOnUnderItsOwnName)
{
    Slide& slide = drawn(u"<chartData/>"_s);
    QStringList heard;
    // Listens on the stage for both names. The slide stops the element's event and sends its own
    // with the same data, so the list must hold one entry.
    for (const QString& type : { SlideElement::SLIDE_ELEMENT_DATA_UPDATE_EVENT, Slide::SLIDE_ELEMENT_PROPERTY_UPDATE })
        headless->addEventListener(type, [&heard](Event& event) { heard.append(event.type() + as<DataEvent>(&event)->data.toText()); });
    graphicOf(slide).dispatch<custom::EditorEvent>(SlideElement::SLIDE_ELEMENT_DATA_UPDATE_EVENT, 7, Bubbles::Yes);
    EXPECT_EQ(heard, QStringList { u"SlideElementPropertyUpdateEvent7"_s });
}

TEST_F(SlideDrawing, TakesAMoodAndGivesItBack)
{
    const auto mood = make<DocMoods>();
    mood->addMoodsAssetProperty(parseXml(u"<chart name='chart' layoutName='textBottom'/>"_s));
    // The chart takes 10 ms, which leaves the drawing unfinished when the mood arrives.
    open(u"<slide layout='textTop::'>%1<chartData loads='10'/></slide>"_s.arg(texts));
    Slide& slide = beginDrawing();
    const auto reports = count(slide, DocMoods::MoodsChanged);
    slide.applyMoods(mood); // it waits for the drawing
    // The report goes out at once, so that whoever counts the slides is not held up, while layout
    // and graphic change after the drawing.
    EXPECT_EQ(*reports, 1);
    headless.advance(100);
    // The mood names textBottom, but the hidden subtitle of the slide is carried over to it.
    EXPECT_EQ(slide.layout()->name(), u"textBottom::"_s);
    EXPECT_TRUE(graphicOf(slide).hasMood);
    EXPECT_EQ(mood->currentSlideIndex, 0);

    slide.removeMoods();
    // The layout from before the mood returns with its suffix, so it has to be remembered in full.
    EXPECT_EQ(slide.layout()->name(), u"textTop::"_s);
    EXPECT_FALSE(graphicOf(slide).hasMood);
    EXPECT_EQ(slide.moodsModel(), nullptr);
}

TEST_F(SlideDrawing, TheThemesTextSizesLeaveThePictureFree)
{
    const QString words
        = u"<titletext %1>Summer takes a third of the year's water, and the tank is empty by noon</titletext><subtitletext>Readings from "
          "forty households between June and August, with and without a garden</subtitletext>"_s;
    const QString fittedPicture = u"<background hasImageBg='yes'><image path='a.png' scaleTo='fitWithAspectRatio'/></background>"_s;
    const QString icon = u"gPlacholder='icon' gPath='Shower' gHalign='center' gValign='top'"_s;
    putPicture(u"a.png"_s, 0);
    for (const QString& layout :
        { u"textTop"_s, u"ctt"_s, u"textBottom"_s, u"textTopBottom"_s, u"IconLayout1"_s, u"ImageLayout11"_s, u"ImageLayout101"_s }) {
        // An icon makes the title's box taller, so the layouts are tried with and without one.
        for (const QString& above : { QString(), icon }) {
            const Slide& slide = drawn(words.arg(above) + fittedPicture, layout);
            const SlideElement& graphic = *slide.getSlideElement(u"background"_s);
            for (const QString& kind : { u"titletext"_s, u"subtitletext"_s }) {
                const SlideElement& box = *slide.getSlideElement(kind);
                const TextField& field = *box.elementAs<SpriteTextField>()->textField();
                // The words are measured, not the box: the field has an offset within its element.
                const double top = box.y() + field.y();
                // The words have to end above the picture or start below it. That also suits
                // layouts in which title and subtitle stand on different sides.
                EXPECT_TRUE(top + field.textHeight() <= graphic.y() || top >= graphic.y() + graphic.elementHeight())
                    << qPrintable(layout + kind + above);
                EXPECT_LE(field.y() + field.textHeight(), box.elementHeight()) << qPrintable(layout + kind + above);
            }
        }
    }
}

TEST_F(SlideDrawing, APictureBesideItsTextsStandsInTheMiddle)
{
    // An upright picture does not fill its box, so the place it gets inside the box matters.
    putPicture(u"a.png"_s, 0x0000ff, { 300, 400 });
    for (const QSize size : { QSize(1024, 768), QSize(1280, 720), QSize(1440, 900) }) {
        headless->removeChildren();
        open(u"<slide id='s' layout='sideBySide'>%1<background hasImageBg='yes'><image path='a.png'/></background></slide>"_s.arg(texts));
        Slide& slide = beginDrawing(0, size);
        finishLoads();
        const SlideElement& host = *slide.getSlideElement(u"background"_s);
        const QRect shown = host.elementAs<SlideImage>()->rectContent();
        // The picture's rectangle counts from the corner of its element, so both offsets are
        // needed to find its middle on the slide.
        EXPECT_NEAR(host.y() + shown.y() + shown.height() / 2.0, size.height() / 2.0, 1) << size.width();
    }
}

TEST_F(SlideDrawing, AGraphicWithoutTextsHasTheWholeSlide)
{
    putPicture(u"a.png"_s, 0x0000ff, { 400, 300 });
    // Added to the document in both cases; the slide refers to it just when a footer is wanted.
    const QString master = u"<masterslides><masterslide id='m'><footer><text type='date'/></footer></masterslide></masterslides>"_s;
    for (const QString& layout : { u"textTop"_s, u"textBottom"_s, u"sideBySide"_s }) {
        for (const auto& [kind, graphic] : { std::pair(u"background"_s, u"<background hasImageBg='yes'><image path='a.png'/></background>"_s),
                 std::pair(u"chartData"_s, u"<chartData/><background/>"_s) }) {
            for (const bool hasFooter : { false, true }) {
                headless->removeChildren();
                open(u"<slide id='s' layout='%1' %2>%3</slide>%4"_s.arg(layout, hasFooter ? u"masterslideid='m'"_s : QString(), graphic, master));
                Slide& slide = beginDrawing(0);
                finishLoads();
                const SlideElement& host = *slide.getSlideElement(kind);
                const double below = slide.height() - host.y() - host.elementHeight();
                EXPECT_GT(host.elementHeight(), 0.85 * slide.height()) << qPrintable(layout + kind);
                // A margin of one twentieth: about 38 pixels on 768. Below, the same is kept
                // without a footer and 62 pixels with one, which still leaves more than 85 percent
                // of the height.
                EXPECT_NEAR(host.y(), 0.05 * slide.height(), 2) << qPrintable(layout + kind);
                EXPECT_NEAR(below, hasFooter ? 62 : host.y(), 2) << qPrintable(layout + kind);
            }
        }
    }
}

// A magnifier would show another spot.
TEST_F(SlideDrawing, AnEmptyTextKeepsItsRoomWhenItIsPresented)
{
    putPicture(u"a.png"_s, 0x0000ff, { 400, 300 });
    for (const QString& layout : { u"textTop"_s, u"sideBySide"_s, u"ImageLayout101"_s, u"textMiddle"_s }) {
        for (const QString& empty : { u"<titletext/>"_s, u"<titletext/><subtitletext/>"_s, u"<titletext/><subtitletext>In May</subtitletext>"_s }) {
            for (const auto& [kind, graphic] : { std::pair(u"background"_s, u"<background hasImageBg='yes'><image path='a.png'/></background>"_s),
                     std::pair(u"chartData"_s, u"<chartData/><background/>"_s) }) {
                // Draws the slide from scratch in the given view, since empty texts are treated
                // differently there from the start. The box is copied out before the next drawing.
                const auto boxIn = [&, this](const QString& view) {
                    host->activeView = view;
                    const SlideElement& shown = *drawn(empty + graphic, layout).getSlideElement(kind);
                    return QRectF(shown.x(), shown.y(), shown.elementWidth(), shown.elementHeight());
                };
                const QRectF edited = boxIn(u"editorView"_s);
                EXPECT_EQ(boxIn(u"presentationView"_s), edited) << qPrintable(layout + empty + kind);
            }
        }
    }
}

TEST_F(SlideDrawing, OnEverySizeGraphicAndFooterLeaveTheTextsAlone)
{
    putPicture(u"a.png"_s, 0x0000ff, { 400, 300 });
    // The sizes follow the height of the slide, 33 and 19 on 540, 67 and 38 on 1080, so that the
    // texts are equally demanding everywhere.
    const QString texts = uR"(<titletext fontSize="%1">A title that is too long for any slide, since nobody has read it again</titletext>
        <subtitletext fontSize="%2">And a subtitle that has the length of two lines or even more, as they sometimes do</subtitletext>)"_s;
    const QString photo = u"<background hasImageBg='yes'><image path='a.png'/></background>"_s;
    const QString master = u"<masterslides><masterslide id='m'><header><logo path='a.png'/></header>"
                           "<footer><text type='date' halign='center'/></footer></masterslide></masterslides>"_s;
    for (const QSize size : { QSize(960, 540), QSize(800, 600), QSize(1024, 768), QSize(1920, 1080) }) {
        for (const QString& layout : { u"textTop"_s, u"textBottom"_s, u"textBottom_flippedVertical"_s, u"textTopBottom"_s, u"sideBySide"_s,
                 u"ImageLayout3"_s, u"ImageLayout11"_s, u"ImageLayout103"_s }) {
            for (const QString& graphic : { photo, u"<chartData/><background/>"_s }) {
                SCOPED_TRACE(u"%1 of %2: %3"_s.arg(layout).arg(size.height()).arg(graphic).toStdString());
                headless->removeChildren();
                open(u"<slide id='s' masterslideid='m' layout='%1'>%2</slide>%3"_s.arg(
                    layout, texts.arg(size.height() / 16).arg(size.height() / 28) + graphic, master));
                Slide& slide = beginDrawing(0, size);
                finishLoads();
                const auto boxOf = [&slide](const QString& kind) {
                    // The sides are drawn in by 20 pixels, so boxes that meet in their side
                    // margins alone do not count as overlapping.
                    const SlideElement& host = *slide.getSlideElement(kind);
                    return QRectF(host.x(), host.y(), host.elementWidth(), host.elementHeight()).adjusted(20, 0, -20, 0);
                };
                const QRectF shown = boxOf(graphic == photo ? u"background"_s : u"chartData"_s);
                const auto& band = *slide.getMasterSlide()->getSlideElement(u"footer"_s)->elementAs<MasterSlideFooter>();
                const QRectF footer = band.arrTextPlaceHolders().first()->boundsIn(&slide);
                EXPECT_GT(shown.height(), size.height() / 4);
                // The header's logo takes a tenth of the height plus its margin of 8 in the upper
                // left corner.
                const QRectF logo(0, 0, size.height() / 10 + 8, size.height() / 10 + 8);
                for (const QRectF& other : { boxOf(u"titletext"_s), boxOf(u"subtitletext"_s), footer, logo })
                    EXPECT_FALSE(shown.intersects(other));
                // The box of the subtitle may reach up to 10 pixels into the footer.
                EXPECT_FALSE(boxOf(u"subtitletext"_s).adjusted(0, 0, 0, -20 + 10).intersects(footer));
                // Rules out that the footer passes the checks by shrinking to nothing.
                EXPECT_GT(footer.height(), size.height() / 60);
            }
        }
    }
}

TEST_F(SlideDrawing, TextsInTheMiddleLeaveAGraphicThatGivesWayNearlyHalfOfTheSlide)
{
    putPicture(u"a.png"_s, 0x0000ff, { 400, 300 });
    // The title is repeated until it needs several lines, so that there is something for the
    // graphic to give way to.
    const QString words = u"<titletext>%1</titletext><subtitletext>From May on</subtitletext>"_s.arg(u"Rain fills the barrel "_s.repeated(7));
    for (const QSize size : { QSize(960, 540), QSize(1024, 768), QSize(1920, 1080) }) {
        for (const QString& layout : { u"textMiddle"_s, u"cmt"_s, u"cmfs"_s }) {
            SCOPED_TRACE(u"%1 of %2"_s.arg(layout).arg(size.height()).toStdString());
            for (const QString& graphic : { u"<chartData/><background/>"_s, u"<background hasImageBg='yes'><image path='a.png'/></background>"_s }) {
                headless->removeChildren();
                open(u"<slide id='s' layout='%1'>%2</slide>"_s.arg(layout, words + graphic));
                Slide& slide = beginDrawing(0, size);
                finishLoads();
                const SlideElement& subtitle = *slide.getSlideElement(u"subtitletext"_s);
                // The pointer is null for a document with a photo, which selects the other branch.
                if (const SlideElement* chart = slide.getSlideElement(u"chartData"_s)) {
                    EXPECT_GT(chart->height(), 0.4 * size.height());
                    EXPECT_GE(chart->y(), subtitle.y() + subtitle.elementHeight());
                } else { // it lies under them
                    // The words stay in the middle of a photo: the space above the title equals
                    // the space below the subtitle.
                    EXPECT_NEAR(slide.getSlideElement(u"titletext"_s)->y(), size.height() - subtitle.y() - subtitle.elementHeight(), 2);
                }
            }
        }
    }

    const Slide& withIcon = drawn(u"<titletext gPlacholder='icon' gPath='Drop'>Rain</titletext><chartData/><background/>"_s, u"textMiddle"_s);
    EXPECT_EQ(withIcon.getSlideElement(u"titletext"_s)->y(), 20) << "an icon reaches to the edge of its box";
}

TEST_F(SlideDrawing, ASmallGraphicStandsOffTheTextsOfALowSlide)
{
    putPicture(u"a.png"_s, 0x0000ff, { 190, 150 });
    const QString photo = u"<background hasImageBg='yes'><image path='a.png'/></background>"_s;
    for (const QSize size : { QSize(640, 480), QSize(800, 600), QSize(960, 540) }) {
        // The second number is the share of the height that the layout is expected to give its
        // graphic.
        for (const auto& [layout, share] : { std::pair(u"ImageLayout101"_s, 0.28), std::pair(u"ImageLayout104"_s, 0.2) }) {
            for (const auto& [flip, graphic] :
                { std::pair(QString(), photo), std::pair(QString(), u"<chartData/><background/>"_s), std::pair(u"_flippedVertical"_s, photo) }) {
                SCOPED_TRACE(u"%1 of %2: %3"_s.arg(layout + flip).arg(size.height()).arg(graphic).toStdString());
                headless->removeChildren();
                const QString words = u"<titletext>What we grew</titletext><subtitletext>Behind the old school</subtitletext>"_s;
                // For the flipped layout the graphic comes first in the node, opposite to the
                // other rows.
                open(u"<slide id='s' layout='%1'>%2</slide>"_s.arg(layout + flip, flip.isEmpty() ? words + graphic : graphic + words));
                Slide& slide = beginDrawing(0, size);
                finishLoads();
                const SlideElement& shown = *slide.getSlideElement(graphic == photo ? u"background"_s : u"chartData"_s);
                const SlideElement& title = *slide.getSlideElement(u"titletext"_s);
                // Seven tenths of the share are enough: at 480 and 0.28 that is 0.7 * 134.4, about
                // 94 pixels.
                EXPECT_GT(shown.height(), 0.7 * share * size.height()); // large texts leave the lowest slide no more
                // The graphic stands above the title, and the vertical flip puts it below.
                EXPECT_EQ(shown.y() < title.y(), flip.isEmpty());
                EXPECT_NEAR(shown.x() + shown.elementWidth() / 2, size.width() / 2, 2);
            }
        }
    }
}

TEST_F(SlideDrawing, ASubtitleStaysInPlaceWhileAnotherSlideHidesItsOwn)
{
    const Slide& slide = drawn(texts);
    const SlideElement& subtitle = *slide.getSlideElement(u"subtitletext"_s);
    const double place = subtitle.y();
    // Asking for the form with :: hides the subtitle in that layout's own structure. If both
    // layouts shared one, this slide would lose its subtitle at the next run.
    const Ref<ISlideLayout> other = LayoutManager::getLayout(u"textTop::"_s);
    // Runs the layout of the drawn slide again, which is when a shared structure would take
    // effect.
    slide.getSlideElement(u"titletext"_s)->elementAs<SpriteTextField>()->resizeTextFieldOnTextEditHandler(); // as each letter does
    EXPECT_EQ(subtitle.y(), place);
    EXPECT_FALSE(other->getTextElementLayoutObjtect(u"subtitletext"_s)->visible);
    EXPECT_TRUE(slide.layout()->getTextElementLayoutObjtect(u"subtitletext"_s)->visible);
}

TEST_F(SlideDrawing, ALargeTitleLeavesTheSubtitleItsSize)
{
    for (const QSize size : { QSize(800, 600), QSize(960, 540) }) {
        headless->removeChildren();
        open(
            u"<slide id='s' layout='textTop'><titletext fontSize='56'>Rain</titletext><subtitletext fontSize='28'>In May</subtitletext><chartData/></slide>"_s);
        const TextField& subtitle = *beginDrawing(0, size).getSlideElement(u"subtitletext"_s)->elementAs<SpriteTextField>()->textField();
        // The subtitle may shrink from 28 to make room beside the large title, but not below 24.
        EXPECT_GE(*subtitle.format().size, 24) << size.height();
    }
}

TEST_F(SlideDrawing, NoMoodShowsATextThatTheSlideHides)
{
    const auto mood = make<DocMoods>();
    for (const QString& asset : { u"<chart name='chart' layoutName='textBottom'/>"_s, u"<image name='image' layoutName='ImageLayout3'/>"_s })
        mood->addMoodsAssetProperty(parseXml(asset));
    // The mood gives its layout without a suffix. A slide that hides its subtitle keeps the :: on
    // the new name, and one at empty, where texts are hidden, keeps that layout altogether.
    const struct {
        QString graphic, layout, moodLayout;
    } cases[] {
        { u"<chartData/>"_s, u"cmfs"_s, u"textBottom"_s },
        { u"<chartData/>"_s, u"cmfs::"_s, u"textBottom::"_s },
        { u"<chartData/>"_s, u"empty"_s, u"empty"_s },
        { u"<background hasImageBg='yes'><image path='a.png'/></background>"_s, u"cmfs::"_s, u"ImageLayout3::"_s },
        { u"<background hasImageBg='yes'><image path='a.png'/></background>"_s, u"empty"_s, u"empty"_s },
    };
    putPicture(u"a.png"_s, 0);
    for (const auto& [graphic, layout, moodLayout] : cases) {
        Slide& slide = drawn(texts + graphic, layout);
        slide.applyMoods(mood);
        EXPECT_EQ(slide.layout()->name(), moodLayout);
    }
}

TEST_F(SlideDrawing, AControllerStartsOnceAndTakesTheCallsOfItsElement)
{
    // Static, because a local class cannot reach ordinary variables of the function around it. It
    // is cleared below since it would outlive a repeated run.
    static QStringList calls;
    struct Controller : SlideElementController, UndoRedoTarget {
        void init() override { calls.append(u"init "_s + owner()->id() + xmlSlide().attribute(u"id"_s)); }
        void applyTheme() override { calls.append(u"theme"_s); }
        void applyMoods(const MoodsAssetPropertiesVO*) override { calls.append(u"mood"_s); }
        void updateUndoRedoTableData(const QString& xml) override { calls.append(xml); }
        void removeAllItems() override { calls.append(u"end"_s); }
    };
    calls.clear();
    registerClass<Controller>(u"test.Controller"_s);
    // Ties the node name grid to a view and a controller; both classes are created by the names
    // given here, so they have to be registered.
    model.xmlSlideElements.append(parseXml(u"<element name='grid' elementClass='test.FakeGraphic' controller='test.Controller'/>"_s));
    Slide& slide = drawn(u"<grid/>"_s);
    SlideElement& table = *slide.graphicsElement();
    const auto moodReports = count(table, DocMoods::MoodsChanged);
    // A second Complete, after that of the drawing, must not start the controller again: init
    // appears once in the list.
    table.dispatch(Event::Complete);
    table.applyTheme({});
    table.applyMood(*make<DocMoods>());
    // With a controller the mood goes to it and passes the view by, but the element still reports
    // the change.
    EXPECT_FALSE(graphicOf(slide).hasMood);
    EXPECT_EQ(*moodReports, 1);

    // Sent before the view is an editor's, so it is not passed on, and the final list lacks it.
    SlideUtils::undoRedoTableData(u"s"_s, u"unheard"_s);
    host->activeView = u"editorView"_s;
    SlideUtils::undoRedoTableData(u"s"_s, u"<grid/>"_s);
    // Meant for another kind of graphic, it does not reach the controller of a grid.
    SlideUtils::undoRedoGanttData(u"s"_s, u"<gantt/>"_s);
    slide.deleteSlideElement(u"grid"_s);
    // The two letters after init are the ids of owner and slide, both s.
    EXPECT_EQ(calls.join(u','), u"init ss,theme,mood,<grid/>,end"_s);
}

/*
 * Checks the helper that builds, places, styles and lists slides, keeps the manifest of pictures,
 * makes thumbnails and filters chat text. The helper is a single shared instance, so tests that
 * need slide views open a document and register them through openWithInstances() first. Several
 * checks join attributes or ids into one string to compare them together, and most of the expected
 * XML is written out in full where order and content both matter.
 */
#include "presentation/document/data_helper.h"

#include "presentation/document/slide_nodes.h"
#include "presentation/hosted_document.h"
#include "runtime/paint/path_data.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

struct DocumentHelper : HostedDocument {
    void openWithInstances(const QString& slides)
    {
        document = open(slides);
        engine.recreateSlide();
        // 99 lies beyond the end, so each view is appended and the instances keep the order of the
        // document.
        for (const Ref<Slide>& view : model().slides())
            helper.addSlideInstance(view, 99);
    }

    DataHelper& helper = DataHelper::instance();
    Xml document;
};

} // namespace

TEST_F(DocumentHelper, ANewSlideTakesTheThemeUnlessItKeepsItsStyle)
{
    openWithInstances(u"<notes/>"_s + slideXml(u"A"_s) + slideXml(u"B"_s) + u"<masterslides/>"_s);
    const Xml themed = helper.getNewSlideXml();
    const Xml kept = helper.getNewSlideXmlWithContent();
    helper.addSlide(themed, 2);
    helper.addSlide(kept, 0, DataHelper::KeepStyle::Yes);
    // Position 2 is past the last slide, but the node still has to go before masterslides, not to
    // the end of the document.
    EXPECT_EQ(themed.nextElement().name(), u"masterslides"_s);
    // The kept slide was put in front afterwards, so the themed one moved from 2 to 3.
    EXPECT_EQ(helper.getSlideNumber(themed), 3);
    EXPECT_EQ(helper.getSlideByOrder(0), kept);
    EXPECT_EQ(themed.child(u"titletext"_s).attribute(u"fontFamily"_s), u"Bitter"_s);
    EXPECT_EQ(kept.child(u"titletext"_s).attribute(u"fontHighlightColor"_s), u"0x1abc9c"_s);
}

TEST_F(DocumentHelper, DeletesAndMovesOnlySlides)
{
    openWithInstances(u"<notes/>"_s + slideXml(u"A"_s) + slideXml(u"B"_s) + slideXml(u"C"_s));
    helper.deleteSlide(0);
    // There is no slide 7, and the call must leave the others as they are.
    helper.deleteSlide(7);
    EXPECT_EQ(helper.getSlideInstance(0)->id(), u"B"_s);
    // B and C are left, and moving 0 after 1 gives CB. Indices count slides only, so the notes
    // node in front is neither deleted nor moved.
    helper.reOrderSlides(0, 1, u"after"_s);
    EXPECT_EQ(ids(SlideNodes::slides(document)), u"CB"_s);
    EXPECT_TRUE(document.child(u"notes"_s));
}

TEST_F(DocumentHelper, TemplatesAreWhole)
{
    // Two calls must give two ids, since slides are looked up by id and both may end up in one
    // document.
    EXPECT_NE(ids({ helper.getNewSlideTitleXml() }), ids({ helper.getNewSlideTitleXml() }));
    EXPECT_EQ(helper.getCreditSlideXml().child(u"subtitletext"_s).integer(u"fontSize"_s), 20);
    EXPECT_TRUE(engine.arrSlideLayouts.contains(helper.getDocContentTemplate().child(u"slide"_s).attribute(u"layout"_s)));
    EXPECT_EQ(helper.getTableXmlList().last().toString(), uR"(<cell c="0" r="0">App</cell>)"_s);
    EXPECT_EQ(helper.getEmptyTableXmlList()[4].toString(), uR"(<cell c="3" r="2"/>)"_s);
    EXPECT_EQ(helper.getTableHeaderXml().attribute(u"chartType"_s), u"table"_s);
    EXPECT_EQ(parseXml(DataHelper::strTemplateMeta).child(u"pathmeta"_s).childCount(), 6);
    EXPECT_EQ(parsePathData(helper.xmlNewAsset().descendant(u"Path"_s).attribute(u"data"_s)).boundingRect(), QRectF(0, 0, 400, 400));
}

TEST_F(DocumentHelper, AStyleBringsItsColoursAndItsPattern)
{
    const Xml slide = helper.getNewSlideXml();
    const Xml background = slide.child(u"background"_s);
    helper.applyStyleToSlide(
        slide, parseXml(uR"(<s bgColor="0x1" fontColor="0x2" drawPattern="yes" patternPath="dots.png"/>)"_s), u"background"_s, u"3"_s);
    // Three attributes in one string: yes, dots.png and 3. Two lines further down 0x1 and 0x2 are
    // joined in the same way.
    EXPECT_EQ(
        background.attribute(u"drawPattern"_s) + background.attribute(u"patternPath"_s) + background.attribute(u"bgStyleIndex"_s), u"yesdots.png3"_s);
    EXPECT_EQ(background.attribute(u"bgColor"_s) + slide.child(u"titletext"_s).attribute(u"fontColor"_s), u"0x10x2"_s);
    helper.applyStyleToSlide(slide, parseXml(uR"(<s drawPattern="yes"/>)"_s), u"background"_s, u"0"_s);
    // A style that asks for a pattern without naming its path turns the pattern off.
    EXPECT_EQ(background.attribute(u"drawPattern"_s), u"no"_s);
}

TEST_F(DocumentHelper, MergesSettingsByTheKindOfElement)
{
    const Xml slide
        = parseXml(uR"(<s><zavadovData a="1"/><titletext a="1" b="1">T</titletext><chartData a="1"><charts a="1"/></chartData><icon a="1"/></s>)"_s);
    // The outcome depends on the element's name. A zavadovData is replaced as a whole and moves to
    // the end; a titletext takes the new attribute but keeps b and its text; a chartData keeps its
    // own and passes the inner attributes to its charts; an icon stays as it was.
    for (const Xml& target : slide.elements())
        helper.mergeSlideStyleToActualSlide(target, parseXml(uR"(<%1 a="2"><inner a="3"/></%1>)"_s.arg(target.name())));
    EXPECT_EQ(slide.toString(),
        uR"(<s><titletext a="2" b="1">T</titletext><chartData a="1"><charts a="3"/></chartData><icon a="1"/>)"
        uR"(<zavadovData a="2"><inner a="3"/></zavadovData></s>)"_s);
}

TEST_F(DocumentHelper, ALayoutGoesToTheSlidesThatItSuits)
{
    openWithInstances(slideXml(u"A"_s) + slideXml(u"B"_s, u"<chartData/>"_s));
    draw(1);
    helper.applyLayoutToAllSlides(u"iconic"_s);
    helper.applyLayoutToAllSlides(u"cmfs"_s);
    // The second layout reaches only the slide without a chart, so the one with chartData keeps
    // iconic from the first call.
    EXPECT_EQ(helper.getSlideByOrder(0).attribute(u"layout"_s) + helper.getSlideByOrder(1).attribute(u"layout"_s), u"cmfsiconic"_s);
}

TEST_F(DocumentHelper, ListsTitlesWithoutTheirMarks)
{
    open(u"<slide><titletext>!!Sales!!  plan</titletext></slide><slide><titletext>TAP TO ADD !!TITLE!!</titletext></slide><slide/>"_s);
    // The marks go but the double space stays. A title that is still the prompt counts as none,
    // like a missing one. Numbers in the text start at 1 and indices at 0, and the credits come
    // one past the last slide.
    const QList<DataHelper::SlideTitle> titles { { u"Slide 1 : Sales  plan"_s, 0 }, { u"Slide 2"_s, 1 }, { u"Slide 3"_s, 2 }, { u"Credits"_s, 3 } };
    EXPECT_TRUE(helper.getSlideTitlesArray() == titles);
    // The title is split at every single space, so the double one leaves an empty tag in between.
    EXPECT_EQ(helper.getSplittedSlideTitle().toString(), u"<tags><tag>Sales</tag><tag/><tag>plan</tag></tags>"_s);
}

TEST_F(DocumentHelper, TheManifestListsEachPathOnceAndKeepsTheMarkOfWhatWasNotCollected)
{
    open({});
    helper.addManifestEntry(u"image/jpeg"_s, u"a.jpg"_s, u"external"_s);
    // The path is listed already, so this adds no entry, and the mark from the first call stays:
    // a.jpg is still collected below.
    helper.addManifestEntry(u"image/png"_s, u"a.jpg"_s, {});
    helper.addManifestEntry(u"image/jpeg"_s, u"late.jpg"_s, u"external"_s);
    helper.addManifestEntry(u"image/png"_s, u"c.png"_s, u"external"_s, u"shared/"_s);
    helper.deleteManifestEntry(u"meta.xml"_s);
    EXPECT_EQ(controller().xmlManiFest.childCount(), 4);

    const auto collected = [this](DataHelper::ClearMarks clear) {
        const auto records = helper.processManifestData(clear);
        // Having nothing to collect is a missing list, told apart here from an empty one.
        QString names = records ? u""_s : u"none"_s;
        for (const ImageRecord& record : records.value_or(QList<ImageRecord>()))
            names += record.fileName;
        return names;
    };
    const QImage picture(2, 2, QImage::Format_RGB32);
    engine.storeImage(u"a.jpg"_s, picture);
    engine.storeImage(u"c.png"_s, picture);
    // ClearMarks::No leaves the mark, so the same picture comes again in the next call. The marked
    // late.jpg has no stored picture yet, and c.png, listed under shared/, is not collected
    // although it has one.
    EXPECT_EQ(collected(DataHelper::ClearMarks::No), u"a.jpg"_s);
    EXPECT_EQ(collected(DataHelper::ClearMarks::Yes), u"a.jpg"_s);
    engine.storeImage(u"late.jpg"_s, picture);
    // Being passed over did not cost late.jpg its mark, so it is collected as soon as its picture
    // is stored.
    EXPECT_EQ(collected(DataHelper::ClearMarks::Yes), u"late.jpg"_s);
    EXPECT_EQ(collected(DataHelper::ClearMarks::Yes), u"none"_s);
}

TEST_F(DocumentHelper, AThumbnailStretchesTheSlideAndLeavesTheRestClear)
{
    open({});
    const auto slide = make<Sprite>();
    slide->graphics().beginFill(0x0000ff);
    // Half as wide as a slide of 1024, so in a thumbnail 300 wide the blue must end at 300 * 512 /
    // 1024 = 150. The pixels checked at 148 and 152 lie on either side of that edge.
    slide->graphics().drawRect(0, 0, 512, 768);
    // A height of 0 gives the standard size, even though a width was passed.
    EXPECT_EQ(helper.getSlideThumbnailBitmapData(slide, 300, 0).size(), QSize(145, 107));
    const QImage thumbnail = helper.getSlideThumbnailBitmapData(slide, 300, 50);
    EXPECT_EQ(thumbnail.pixel(148, 49), 0xff0000ff);
    EXPECT_EQ(thumbnail.pixel(152, 0), 0u);
}

TEST_F(DocumentHelper, PlacesPicturesAndCreditsTheirOwners)
{
    const QString photo = uR"(<slide><background><image flickrOwner="%1" flickrOwnerID="o" flickrUrl="u" flickrID="i" %2/></background></slide>)"_s;
    // The second slide has an empty owner and gets no credit. The second credit therefore belongs
    // to slide 3, counted from 1.
    openWithInstances(photo.arg(u"Ann"_s, uR"(flickrLicense="4")"_s) + photo.arg(u""_s, u""_s) + photo.arg(u"Bo"_s, uR"(hasFlickrImage="no")"_s));
    const auto credits = helper.getPptxFlickrDetails();
    ASSERT_EQ(credits.size(), 2);
    EXPECT_TRUE(credits[0].photoURL.endsWith(u"/o/u"_s) && !credits[0].licenseURL.isEmpty());
    EXPECT_TRUE(credits[1].photoURL.endsWith(u"/o/i"_s) && credits[1].licenseURL.isEmpty());
    EXPECT_EQ(credits[1].slideNo, u"Slide # 3"_s);

    // Read from the document while the updates go through the slide's view, so the view has to
    // write into the document's own node.
    const Xml image = document.descendant(u"image"_s);
    helper.updateImageProportions(helper.getSlideInstance(0), u"none"_s, 1.5, 2);
    EXPECT_EQ(image.attribute(u"x"_s) + u' ' + image.attribute(u"width"_s), u"1.5 1"_s);
    // The same 1.5 is passed again, but this mode sets x to 0.
    helper.updateImageProportions(helper.getSlideInstance(0), u"fitWidthHeight"_s, 1.5, 2);
    EXPECT_EQ(image.attribute(u"x"_s), u"0"_s);
    EXPECT_TRUE(engine.hasChanges());
    engine.setHasChanges(false);
}

TEST_F(DocumentHelper, TheChatFilterTakesShortWordsOnlyWhole)
{
    // The last word is not a valid expression and must not keep the others from working.
    engine.setXmlObWords(parseXml(u"<words><word>abc</word><word>wxyz</word><word>(un)?fit</word><word>broken(</word></words>"_s));
    // Case does not matter. The three letters of abc go only as a whole word, while the longer
    // wxyz also goes at the start of one: wxyz1 leaves 1, but 3wxyz stays. The spaces around a
    // removed word remain, and of two that are one space apart only the first goes.
    const std::pair<QString, QString> cases[] = {
        { u"ABC"_s, u""_s },
        { u"abcx xabc"_s, u"abcx xabc"_s },
        { u"a abc abc b"_s, u"a  abc b"_s },
        { u"abc, no\nno abc"_s, u", no\nno "_s },
        { u"wxyz1 wxyz2 3wxyz"_s, u"1 2 3wxyz"_s },
        { u"so unfit!"_s, u"so !"_s },
    };
    for (const auto& [text, cleansed] : cases)
        EXPECT_EQ(helper.cleanseChatText(text), cleansed);
}

TEST_F(DocumentHelper, TheChartForInsertionIsThatOfTheEditorsSlideUntilAnotherIsChosen)
{
    // One object plays both the host and its editor. The cast is needed because editorInstance()
    // is const but returns a pointer that allows changes.
    struct Editing : Object, EngineHost, HostEditor {
        HostEditor* editorInstance() const override { return const_cast<Editing*>(this); }
        DisplayObject* getCurentSlide() const override { return slide; }
        Slide* slide = nullptr;
    };
    const Xml chart = open(slideXml(u"A"_s, u"<chartData/>"_s)).descendant(u"chartData"_s);
    const auto editor = make<Editing>();
    editor->slide = &draw(0);
    engine.setMain(editor);
    // Nothing has been chosen yet, so the chart comes from the slide that the editor shows.
    EXPECT_EQ(engine.selectedChartsViewData().toXml(), chart);
    engine.setSelectedChartsViewData(u"chosen"_s);
    EXPECT_EQ(engine.selectedChartsViewData().toText(), u"chosen"_s);
    // An empty value takes the choice back, so it does not stay in the engine.
    engine.setSelectedChartsViewData({});
}

/*
 * Checks that the controller keeps three things in step while slides are added, moved, replaced
 * and deleted: the nodes in the document's XML, the slide views in the model, and the current
 * index with its announcements. The fixture opens a document whose slides are named by single
 * letters, so an order can be compared as one string, and it collects the names of changed
 * properties. Further tests cover lookup by id, the document's size, navigation and the slide
 * sorter.
 */
#include "presentation/document/slide_nodes.h"
#include "presentation/hosted_document.h"
#include "presentation/model/constants.h"
#include "runtime/event/data_event.h"
#include "runtime/paint/png.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

struct DocumentController : HostedDocument {
    // A slide for each letter, two highlight slides and two masters
    void openLetters(const QString& letters)
    {
        // The notes node comes before the slides, so a slide's index differs from its place among
        // the child nodes, and code that mixes up the two fails.
        QString slides = u"<notes/>"_s;
        for (const QChar letter : letters)
            slides += slideXml(letter);
        open(slides + uR"(<additionalcontent><highlightslides><slide id="h" mode="highlight"/><slide id="i" mode="highlight"/></highlightslides>
            </additionalcontent><masterslides><masterslide id="m"/><masterslide id="n"/></masterslides>)"_s);
        // Added after opening, so that what the opening itself announces is not recorded.
        model().addEventListener(Event::Change, [this](Event& event) { announced.append(as<DataEvent>(&event)->data[u"property"_s].toText()); });
    }

    static QString shown(const QList<Ref<Slide>>& views)
    {
        QString all;
        for (const Ref<Slide>& view : views)
            all += view->id();
        return all;
    }
    static Xml slide(const QString& id) { return parseXml(slideXml(id)); }
    XmlList nodes() const { return SlideNodes::slides(controller().documentXML()); }

    QStringList announced;
};

} // namespace

TEST_F(DocumentController, EditsKeepNodesViewsAndIndicesInStep)
{
    const struct {
        // The edits start from ABCD with slide 1 current. Adding leaves the current number alone
        // and puts an index beyond the end, such as 9, at the end. Moving makes the moved slide
        // current: A put before D gives BCAD and index 2. Deleting the last slide makes the new
        // last one current, index 2.
        std::function<void(AppController&)> edit;
        QString order;
        QString announcements;
        int current;
    } cases[] = {
        { [](AppController& c) { c.addSlide(slide(u"X"_s), 0); }, u"XABCD"_s, u"slides"_s, 1 },
        { [](AppController& c) { c.addSlide(slide(u"X"_s), 4); }, u"ABCDX"_s, u"slides"_s, 1 },
        { [](AppController& c) { c.addSlide(slide(u"X"_s), 9); }, u"ABCDX"_s, u"slides"_s, 1 },
        { [](AppController& c) { c.reOrderSlides(1, 3, u"after"_s); }, u"ACDB"_s, u"currentSlide"_s, 3 },
        { [](AppController& c) { c.reOrderSlides(3, 0, u"before"_s); }, u"DABC"_s, u"currentSlide"_s, 0 },
        { [](AppController& c) { c.reOrderSlides(0, 3, u"before"_s); }, u"BCAD"_s, u"currentSlide"_s, 2 },
        { [](AppController& c) { c.deleteSlide(1); }, u"ACD"_s, u"slides"_s, 1 },
        { [](AppController& c) { c.deleteSlide(3); }, u"ABC"_s, u"slides currentSlide"_s, 2 },
    };
    for (const auto& [edit, order, announcements, current] : cases) {
        SCOPED_TRACE(order.toStdString());
        openLetters(u"ABCD"_s);
        model().setCurrentSlide(1);
        // Choosing slide 1 may announce something itself, and only the edit's announcements are to
        // count.
        announced.clear();
        edit(controller());
        EXPECT_EQ(ids(nodes()), order);
        EXPECT_EQ(shown(model().slides()), order);
        EXPECT_EQ(announced.join(u' '), announcements);
        EXPECT_EQ(model().currentSlide(), current);
        // The index child in a node holds its position from 0, so an edit in the middle has to
        // renumber the slides after it.
        for (int position = 0; position < order.size(); ++position)
            EXPECT_EQ(nodes()[position].child(u"index"_s).text(), QString::number(position));
    }
}

TEST_F(DocumentController, EditsWhereThereIsNoSlideChangeNothing)
{
    openLetters(u"AB"_s);
    const QString before = controller().documentXML().toString();
    // With two slides, 2 is the first index past the end. The calls below go on through negative
    // indices, empty nodes, a move onto itself and an ordinary slide's id given as a highlight's.
    // Not one may change the XML, the views or the announcements.
    controller().deleteSlide(2);
    controller().updateSlide(slide(u"X"_s), -1);
    controller().updateSlide({}, 0);
    controller().addSlide({});
    controller().duplicateSlide({});
    controller().addHighlighSlide({});
    controller().reOrderSlides(0, -1, u"after"_s);
    controller().reOrderSlides(1, 1, u"after"_s);
    controller().reOrderSlides(5, 0, u"after"_s);
    controller().deleteHighligSlideByID(u"A"_s);
    EXPECT_EQ(controller().documentXML().toString(), before);
    EXPECT_EQ(shown(model().slides()) + shown(model().highlightSlides()), u"ABhi"_s);
    EXPECT_TRUE(announced.isEmpty());
}

TEST_F(DocumentController, ReplacesAndDuplicatesSlides)
{
    openLetters(u"ABC"_s);
    controller().updateSlide(slide(u"X"_s), 1);
    EXPECT_EQ(ids(nodes()) + shown(model().slides()), u"AXCAXC"_s);
    EXPECT_TRUE(controller().getSlideAt(1)->fontLoaded());

    // Without a position the duplicate goes to the end, here 3, gets an id of its own and becomes
    // current.
    controller().duplicateSlide(nodes()[0].copy());
    EXPECT_TRUE(controller().getSlideAt(3)->id().startsWith(u"_QTMR_"_s));
    EXPECT_EQ(model().currentSlide(), 3);
    EXPECT_TRUE(engine.isDuplicateSlide && !engine.isNewSlide);

    // This node already stands in the document, so it has to be copied: inserting it as it is
    // would move it or change its id. Five nodes and an unchanged A at the front show that it was.
    controller().duplicateSlide(nodes()[0], 1); // the slide itself
    EXPECT_EQ(ids(nodes()), shown(model().slides()));
    EXPECT_EQ(nodes().size(), 5);
    EXPECT_EQ(nodes()[0].attribute(u"id"_s), u"A"_s);
    EXPECT_TRUE(nodes()[1].attribute(u"id"_s).startsWith(u"_QTMR_"_s));
    EXPECT_EQ(model().currentSlide(), 1);
}

TEST_F(DocumentController, AddedSlidesHaveTheDocumentsPicturesUnlessTheyComeFromATemplate)
{
    const auto withPicture = [](const QString& name, const QString& attributes = {}) {
        return parseXml(u"<slide id='A' slidetype='BLANK' %1><background bgImagePath='%2' bgScaleType='2'/></slide>"_s.arg(attributes, name));
    };
    QImage picture(40, 30, QImage::Format_RGB32);
    picture.fill(Qt::green);
    // The files go into the document's working folder, where the paths in the nodes below are
    // looked up.
    for (const QString& name : { u"a.png"_s, u"b.png"_s, u"c.png"_s })
        host->appStorageDirectory().write(u"nivraTemp/"_s + name, encodePng(picture));

    openLetters(u"AB"_s);
    controller().duplicateSlide(withPicture(u"a.png"_s), 0);
    controller().updateSlide(withPicture(u"b.png"_s), 1);
    controller().addHighlighSlide(withPicture(u"c.png"_s), 0);
    for (Slide* view : { controller().getSlideAt(0), controller().getSlideAt(1), controller().getHighlightSlideAt(0) }) {
        // One view at a time, so that the green pixel can only come from the slide just drawn.
        headless->removeChildren();
        draw(view);
        EXPECT_EQ(headless.pixel(500, 400), 0x00ff00u);
    }
    // This picture was not written to the working folder; the templateid marks the slide as a
    // template's. An empty log shows that it was found all the same.
    controller().addSlide(withPicture(u"lake.jpg"_s, u"templateid='style3'"_s), 0, AppController::Origin::New);
    draw(0);
    EXPECT_EQ(logged, QStringList());
}

TEST_F(DocumentController, AHighlightSlidesNodeGoesWhereItsViewGoes)
{
    openLetters(u"A"_s);
    controller().addHighlighSlide(slide(u"x"_s), 1);
    // Index -1 appends, so h, i becomes h, x, i, y, and x, i, y once h is deleted. As y is added
    // with Announce::No, both announcements come from the other two edits.
    controller().addHighlighSlide(slide(u"y"_s), -1, AppController::Origin::Stored, AppModel::Announce::No);
    controller().deleteHighligSlideByID(u"h"_s);
    EXPECT_EQ(ids(SlideNodes::highlightSlides(controller().documentXML())) + shown(model().highlightSlides()), u"xiyxiy"_s);
    EXPECT_EQ(announced.join(u' '), u"highlightslides highlightslideslength"_s);

    // Even a document opened without any content takes a highlight slide, which is then found by
    // its id.
    open({});
    controller().addHighlighSlide(slide(u"x"_s));
    EXPECT_EQ(controller().getSlideVOById(u"x"_s)->mode(), u"highlight"_s);
}

TEST_F(DocumentController, FindsSlidesOfAllKindsByTheirWholeIds)
{
    // The longer id comes first, so a search by prefix would find s10 at 0 in place of s1 at 1.
    open(slideXml(u"s10"_s) + slideXml(u"s1"_s));
    EXPECT_EQ(controller().getSlideNumber(slide(u"s1"_s)), 1);
    EXPECT_EQ(controller().getSlideNumber(slide(u"s"_s)), -1);
    EXPECT_EQ(controller().getSlideNumber({}), -1);

    openLetters(u"AB"_s);
    EXPECT_EQ(controller().getSlideVOById(u"i"_s), controller().getHighlightSlideAt(1));
    // getSlideById() reaches master slides too, while getSlideVOById() finds none for n.
    EXPECT_EQ(controller().getSlideById(u"n"_s), controller().getMasterSlideAt(1)->data());
    EXPECT_FALSE(controller().getSlideVOById(u"n"_s) || controller().getMasterSlideData(u"z"_s) || controller().getSlideAt(-1));
    // An empty id gives the first master slide.
    EXPECT_EQ(ids({ controller().getMasterSlideData({}) }), u"m"_s);
    EXPECT_TRUE(controller().isSlideElementPrsent(u"subtitle"_s));
    EXPECT_FALSE(controller().isSlideElementPrsent(u"grid"_s));
}

TEST_F(DocumentController, TakesTheSizeAndTheTemplateMarkOfTheDocument)
{
    // Both measures must be positive numbers, or the document gets 1024 by 768; one good value is
    // not enough. Fractions are cut off, so 800.7 becomes 800. The valid size comes first because
    // the constants are shared between documents: the later cases would still show 800 by 600 if
    // nothing reset them.
    const std::pair<QString, QSize> sizes[] = {
        { uR"(slidewidth="800.7" slideheight="600")"_s, { 800, 600 } },
        { uR"(slidewidth="800")"_s, { 1024, 768 } },
        { uR"(slidewidth="wide" slideheight="600")"_s, { 1024, 768 } },
        { uR"(slidewidth="-800" slideheight="600")"_s, { 1024, 768 } },
    };
    for (const auto& [attributes, size] : sizes) {
        open({}, attributes);
        EXPECT_EQ(QSize(Constants::INT_SLIDE_DEFAULT_WIDTH, Constants::INT_SLIDE_DEFAULT_HEIGHT), size) << attributes.toStdString();
    }
    const QString fromTemplate = slideXml(u"A"_s, {}, uR"(templateid="t")"_s);
    // The mark is taken off the slides unless the document is itself a template.
    EXPECT_FALSE(open(fromTemplate).child(u"slide"_s).hasAttribute(u"templateid"_s));
    EXPECT_TRUE(open(fromTemplate, uR"(template="true")"_s).child(u"slide"_s).hasAttribute(u"templateid"_s));
}

TEST_F(DocumentController, NavigatesAndMakesMissingViewsInBatches)
{
    openLetters(u"ABC"_s);
    for (const QChar letter : u"DEFGHIJ"_s)
        controller().addSlideToDocXML(slide(letter));
    controller().navigate(u"up"_s);
    controller().gotoSlide(2);
    controller().gotoSlide(2);
    // Three calls, but only two announcements.
    EXPECT_EQ(announced.join(u' '), u"currentSlide currentSlide"_s);

    controller().navigate(u"down"_s);
    // The step to index 3 needs a view that is missing, and makes five at once, D to H, rather
    // than one.
    EXPECT_EQ(shown(model().slides()), u"ABCDEFGH"_s);
    EXPECT_EQ(model().currentSlide(), 3);
    controller().gotoSlide(50);
    controller().navigate(u"down"_s);
    // Index 50 leads to the end of the document. Had it been ignored, the step down from 3 would
    // have ended at 4.
    EXPECT_EQ(model().currentSlide(), 9);
}

TEST_F(DocumentController, TheSorterWaitsForEachUndrawnSlideAndNotForItsElements)
{
    openLetters(u"ABC"_s);
    // Slide 1 is drawn beforehand, so the sorter has only 0 and 2 left to wait for.
    draw(1);
    int completions = 0;
    controller().addEventListener(Event::Complete, [&completions](Event&) { ++completions; });
    controller().createSlideSorterSlides();

    Slide* first = headless->addChild(controller().getSlideAt(0));
    first->draw(); // its background's completion bubbles through it
    // Still 0: the completion of an element inside the slide must not pass for that of the slide.
    EXPECT_EQ(model().currentSlide(), 0);
    settle();
    EXPECT_EQ(model().currentSlide(), 2);
    // Slide 2 is current but not drawn yet. The sorter's own completion comes once, after that
    // last slide.
    EXPECT_EQ(completions, 0);
    draw(2);
    EXPECT_EQ(completions, 1);
    EXPECT_EQ(announced.size(), 2);
}

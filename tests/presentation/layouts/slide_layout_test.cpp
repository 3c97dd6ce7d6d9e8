/*
 * Places titles, subtitles and graphics by small layout records and compares the results with
 * numbers worked out for a slide of 1024 by 768. layOut() drives the path: it stores one record in
 * the engine, opens a document with one slide, draws it, gives it the layout by its full name and
 * runs the layout over its elements. placeOf() then reads back whole pixels. A text made by text()
 * has the height it is given, which makes the sums predictable. The last tests look at the band
 * behind the texts and at the report a layout sends to an editor.
 */
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/hosted_document.h"
#include "presentation/layouts/layout_manager.h"
#include "presentation/slide/slide_utils.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

struct Placing : HostedDocument {
    // Too long for any box, so that it is as high as it may be
    static QString text(const QString& kind, int height)
    {
        // The height serves as y too, so a layout that leaves texts where their nodes put them is
        // recognised by the result: a title of 100 then stands at y 100.
        return uR"(<%1 fontSize="36" maxHeight="%2" x="11" y="%2">%3</%1>)"_s.arg(kind, QString::number(height), u"water "_s.repeated(80));
    }

    Slide& layOut(const QString& name, const QString& title, const QString& subtitle, const QString& graphic = {}, const QString& elements = {})
    {
        const QString item = uR"(<i name="%1" visible="true" width="50%" height="auto" maxHeight="-1" %2/>)"_s;
        // The record is stored under the bare name, without the flip or the ::, because the lookup
        // takes those off the full name. It has to be in the engine before getLayout() asks for it
        // below.
        engine.setSlideLayouts(parseXml(uR"(<l><layout name="%1">%2%3<i name="graphic" visible="true" %4/></layout></l>)"_s.arg(
            name.section(u'_', 0, 0).remove(u"::"_s), item.arg(u"titletext"_s, title), item.arg(u"subtitletext"_s, subtitle), graphic)));
        open(u"<slide>%1<background/></slide>"_s.arg(elements.isEmpty() ? text(u"titletext"_s, 100) + text(u"subtitletext"_s, 60) : elements));
        Slide& slide = draw(0);
        slide.setLayout(LayoutManager::getLayout(name));
        slide.layout()->layoutItems(slide.elements());
        return slide;
    }

    static QPoint placeOf(const Slide& slide, const QString& kind)
    {
        return QPointF(slide.getSlideElement(kind)->x(), slide.getSlideElement(kind)->y()).toPoint();
    }

    const QString top = uR"(vAlign="top" hAlign="center")"_s;
    const QString paddedTop = uR"(vAlign="top" paddingTop="30")"_s;
    const QString middle = uR"(vAlign="middle")"_s;
    const QString bottom = uR"(vAlign="bottom" paddingBottom="20")"_s;
};

} // namespace

TEST_F(Placing, StacksATitleOf100AndASubtitleOf60)
{
    // Both heights make 160, but just 100 counts where :: hides the subtitle. Middle: (768 - 160)
    // / 2 = 304, or (768 - 100) / 2 = 334. Bottom: 768 - 20 - 160 = 588. With _flipped the first
    // place keeps its padding, so the subtitle stands at 30 and the title at 30 + 60 = 90. Texts
    // at opposite edges are placed apart: 30 and 768 - 20 - 60 = 688. The freeflow row gives back
    // the texts' own y, 100 and 60.
    const struct {
        QString name, title, subtitle;
        int titleTop, subtitleTop;
    } cases[] = {
        { u"a"_s, paddedTop, top, 30, 130 },
        { u"a::"_s, paddedTop, top, 30, 130 },
        { u"a_flipped"_s, paddedTop, top, 90, 30 },
        { u"a_flippedVertical"_s, paddedTop, top, 60, 0 },
        { u"a"_s, middle, middle, 304, 404 },
        { u"a::"_s, middle, middle, 334, 434 },
        { u"a"_s, bottom, bottom, 588, 688 },
        { u"a_flippedVertical"_s, bottom, bottom, 80, 20 },
        { u"a"_s, paddedTop, bottom, 30, 688 },
        { u"a_flipped"_s, paddedTop, bottom, 648, 30 },
        { u"a"_s, bottom, paddedTop, 648, 30 },
        { u"a"_s, middle, top, 304, 404 },
        { u"freeflow"_s, top, top, 100, 60 },
    };
    for (const auto& [name, title, subtitle, titleTop, subtitleTop] : cases) {
        SCOPED_TRACE((name + u' ' + title + u" / "_s + subtitle).toStdString());
        const Slide& slide = layOut(name, title, subtitle);
        EXPECT_EQ(placeOf(slide, u"titletext"_s).y(), titleTop);
        EXPECT_EQ(placeOf(slide, u"subtitletext"_s).y(), subtitleTop);
        // A hidden subtitle still gets its place below the title, so the positions alone would not
        // tell that it is hidden.
        EXPECT_EQ(slide.getSlideElement(u"subtitletext"_s)->isVisible(), !name.contains(u"::"_s));
    }
}

TEST_F(Placing, TextsWithoutPlacesOfTheirOwnDontLieOnEachOther)
{
    const QString subtitle = u"<subtitletext>Below</subtitletext>"_s;
    const Slide& unplaced = layOut(u"freeflow"_s, top, top, {}, u"<titletext>Above</titletext>"_s + subtitle);
    // Neither text has a y, so the title starts at 0 and the subtitle begins where the title's
    // height ends.
    EXPECT_EQ(placeOf(unplaced, u"subtitletext"_s).y(), unplaced.getSlideElement(u"titletext"_s)->elementHeight());
    // The subtitle follows a title that has a place: it takes over x 11 and starts at 100 + 100 =
    // 200.
    EXPECT_EQ(placeOf(layOut(u"freeflow"_s, top, top, {}, text(u"titletext"_s, 100) + subtitle), u"subtitletext"_s), QPoint(11, 200));
}

TEST_F(Placing, AMissingTextIsHiddenAndHasNoHeight)
{
    // A missing text adds nothing to the sum: (768 - 100) / 2 = 334, 768 - 20 - 100 = 648 and (768
    // - 60) / 2 = 354.
    EXPECT_EQ(placeOf(layOut(u"a"_s, middle, middle, {}, text(u"titletext"_s, 100)), u"titletext"_s).y(), 334);
    EXPECT_EQ(placeOf(layOut(u"a"_s, bottom, bottom, {}, text(u"titletext"_s, 100)), u"titletext"_s).y(), 648);
    EXPECT_EQ(placeOf(layOut(u"a"_s, top, middle, {}, text(u"subtitletext"_s, 60)), u"subtitletext"_s).y(), 354);
    // The padding of 30 is written on the title, yet the subtitle takes it over when it is the
    // first text there is.
    EXPECT_EQ(placeOf(layOut(u"a"_s, paddedTop, top, {}, text(u"subtitletext"_s, 60)), u"subtitletext"_s).y(), 30);
}

TEST_F(Placing, MirrorsTextsAndIgnoresPaddingsThatAreNoNumbers)
{
    // Half of 1024 is 512. Mirrored, the padding of 40 is kept at the right edge: 1024 - 512 - 40
    // = 472. A padding that is no number counts as 0, so the text aligned right starts at 512.
    const QString left = uR"(vAlign="top" hAlign="left" paddingLeft="40")"_s;
    EXPECT_EQ(placeOf(layOut(u"a"_s, left, top), u"titletext"_s).x(), 40);
    EXPECT_EQ(placeOf(layOut(u"a_flippedHorizontal"_s, left, top), u"titletext"_s).x(), 472);
    EXPECT_EQ(placeOf(layOut(u"a"_s, uR"(vAlign="top" hAlign="right" paddingRight="x" paddingTop="y")"_s, top), u"titletext"_s), QPoint(512, 0));
}

TEST_F(Placing, GivesAGraphicItsBox)
{
    const QString wide = uR"(width="80%" height="50%" hAlign="center" vAlign="%1" paddingBottom="20")"_s;
    // For the first row 80% of 1024 is 819 in whole pixels, the left edge is (1024 - 819.2) / 2,
    // about 102, and the top is 768 - 20 - 384 = 364. Adaptive boxes ignore the height of 50% and
    // take what the texts leave: hiding the subtitle of 40 moves the top from 167 to 127 and adds
    // 40 to the height, while the lower edge stays at 690.
    const struct {
        QString name, texts, graphic;
        QRect box;
    } cases[] = {
        { u"a"_s, top, wide.arg(u"bottom"_s), { 102, 364, 819, 384 } },
        { u"a"_s, top, uR"(width="25%" height="100%" hAlign="right" paddingRight="8" vAlign="middle")"_s, { 760, 0, 256, 768 } },
        { u"aAdaptive"_s, top, wide.arg(u"top"_s), { 102, 167, 819, 523 } },
        { u"aAdaptive::"_s, top, wide.arg(u"top"_s), { 102, 127, 819, 563 } },
        { u"aAdaptive_flipped"_s, top, wide.arg(u"top"_s), { 102, 167, 819, 523 } },
        { u"aAdaptive"_s, bottom, wide.arg(u"bottom"_s), { 102, 77, 819, 523 } },
    };
    for (const auto& [name, texts, graphic, box] : cases) {
        SCOPED_TRACE((name + u' ' + graphic).toStdString());
        const Slide& slide = layOut(name, texts, texts, graphic, text(u"titletext"_s, 120) + text(u"subtitletext"_s, 40) + u"<chartData/>"_s);
        const SlideElement& chart = *slide.getSlideElement(u"chartData"_s);
        EXPECT_EQ(placeOf(slide, u"chartData"_s), box.topLeft());
        EXPECT_EQ(QSizeF(chart.width(), chart.height()), QSizeF(box.size()));
    }
}

TEST_F(Placing, TheFirstTextTakesTheLayoutsBand)
{
    // The title is the first text, so its no for the background sets its alpha to 0 and leaves the
    // mark on the background node.
    const Slide& slide = layOut(u"a"_s, top + uR"( textBackground="no")"_s, top);
    Xml background = slide.data().child(u"background"_s);
    background.setAttribute(u"titletext"_s, false);
    slide.layout()->layoutTextFields(slide.elements());
    EXPECT_EQ(slide.data().child(u"titletext"_s).attribute(u"textBgAlpha"_s), u"0"_s);
    EXPECT_TRUE(background.hasAttribute(u"titletext"_s));

    // The same layout object is renamed and run again. Now the subtitle comes first and gets the
    // alpha of 1, and the title's mark is removed from the node that background refers to.
    slide.layout()->setName(u"a_flipped"_s);
    slide.layout()->layoutTextFields(slide.elements());
    EXPECT_EQ(slide.data().child(u"subtitletext"_s).attribute(u"textBgAlpha"_s), u"1"_s);
    EXPECT_FALSE(background.hasAttribute(u"titletext"_s));
}

TEST_F(Placing, ABandOfItsOwnHoldsEveryLineOfATitle)
{
    const Slide& slide = layOut(u"a"_s, top + uR"( textBackgroundWrapsText="true")"_s, bottom, {},
        uR"(<titletext fontSize="36" textAlign="center" maxHeight="200">A&#10;longer line</titletext>)"_s + text(u"subtitletext"_s, 60));
    // The second line is the longer one and is centred, so it reaches further to both sides than
    // the A. Its first letter has index 2, after the A and the line break, and the band has to
    // start 3 pixels before it.
    const TextField& field = *SlideUtils::getTextBox(slide, u"titletext"_s)->textField();
    ASSERT_EQ(field.lineCount(), 2);
    const QRectF band = SlideUtils::getTextFieldRects(slide).value(0);
    const double left = field.boundsIn(&slide).left();
    EXPECT_NEAR(band.left(), left + field.characterBox(2).left() - 3, 1);
    EXPECT_NEAR(band.right(), left + field.characterBox(field.text().size() - 1).right(), 2);
}

TEST_F(Placing, ABurstOfLayoutsIsAnnouncedOnceAndOnlyToAnEditor)
{
    // Serves as host and editor in one. The accessor is const but hands out a pointer that may
    // change the object, hence the cast.
    struct Editing : Object, EngineHost, HostEditor {
        HostEditor* editorInstance() const override { return const_cast<Editing*>(this); }
        DisplayObject* getCurentSlide() const override { return nullptr; }
    };
    const Slide& slide = layOut(u"a"_s, top, top);
    int completions = 0;
    slide.layout()->addEventListener(Event::Complete, [&completions](Event&) { ++completions; });
    // No editor is set yet, so the layout run inside layOut() must not lead to a report however
    // long one waits.
    headless.advance(700);
    EXPECT_EQ(completions, 0);

    const auto editor = make<Editing>();
    engine.setMain(editor);
    // The second run comes 300 ms after the first and starts the wait anew: 599 ms later, 899 ms
    // after the first run, nothing has been reported. One report follows for both.
    for (const int pause : { 300, 599 }) {
        slide.layout()->layoutItems(slide.elements());
        headless.advance(pause);
    }
    EXPECT_EQ(completions, 0);
    headless.advance(1000);
    EXPECT_EQ(completions, 1);
}

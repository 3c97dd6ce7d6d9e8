/*
 * Checks the magnifier annotation from its node to the screen: the glass is laid over a drawn
 * slide, and the results are read from stage pixels, from the nodes handed to the editor host and
 * from counted events. The glass takes its content from a bitmap whose colours encode coordinates,
 * so one pixel tells which spot of the source is seen there. Every test builds a fresh slide and
 * overlay through the fixture, then lets the headless clock run before it looks.
 */
#include "custom/model/editor_style_model.h"
#include "element_scene.h"
#include "presentation/elements/annotations/magnify_notes_callout.h"
#include "presentation/elements/annotations/slide_annotations.h"
#include "presentation/elements/annotations/vx_magnifier.h"
#include "runtime/display/bitmap.h"
#include "runtime/time/frames.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

// Each of its pixels tells where it is, as far as a byte can. It counts how often it is painted.
struct Map : Bitmap {
    Map()
    {
        QImage picture(1024, 768, QImage::Format_RGB32);
        // Red holds x and green holds y, both modulo 256 because qRgb keeps only the low byte: x
        // 984 reads as red 216.
        for (int i = 0; i < 1024 * 768; ++i)
            reinterpret_cast<QRgb*>(picture.bits())[i] = qRgb(i % 1024, i / 1024, 0);
        setImage(picture);
    }
    void paintItself(PaintList& list, const QTransform& toDevice, const ColorTransform& colors, const QRect& clip) const override
    {
        ++paintings;
        Bitmap::paintItself(list, toDevice, colors, clip);
    }
    mutable int paintings = 0;
};

class Magnifier : public ElementScene {
protected:
    VXMagnifier& lay(const QString& attributes, const QString& notes = {})
    {
        return layAll(uR"(<magnifier id="m" %1><notes>%2</notes></magnifier>)"_s.arg(attributes, notes));
    }

    // The slide comes first because show() empties the stage; the overlay is then added above it.
    // The overlay's first child must be a magnifier. Each call replaces the overlay, so take the
    // glass anew afterwards.
    VXMagnifier& layAll(const QString& children)
    {
        show(texts(u"Title"_s));
        overlay = headless->addChild(make<SlideAnnotations>());
        overlay->setSize(1024, 768);
        overlay->setOwner(&slide());
        overlay->setMagnifySource(map);
        overlay->setDataProvider(parseXml(u"<annotations>%1</annotations>"_s.arg(children)));
        headless.advance(20);
        return *as<VXMagnifier>(overlay->childAt(0));
    }

    QPoint seenAt(int x, int y) { return { qRed(headless.pixel(x, y)), qGreen(headless.pixel(x, y)) }; }
    MagnifyNotesCallout& notes() const { return *as<MagnifyNotesCallout>(as<Sprite>(overlay->childAt(0))->childAt(0)); }

    Ref<Map> map = make<Map>(); // on no stage, so only captures paint it
    Ref<SlideAnnotations> overlay;
};

} // namespace

TEST_F(Magnifier, ReadsItsNodeWithinLimits)
{
    const std::tuple<const char16_t*, double, int> cases[] { { u"", 2, 200 }, { uR"(zoom="0.5" size="50")", 1, 100 },
        { uR"(zoom="much" size="150.9")", 2, 150 }, { uR"(zoom="2.5" size="1e12")", 2.5, 4096 } };
    for (const auto& [attributes, zoom, size] : cases) {
        const VOMagnify& read = lay(QString::fromUtf16(attributes)).voMagnify();
        EXPECT_EQ(std::pair(read.zoom, read.size), std::pair(zoom, size));
    }
    // Of five nodes two elements remain, and the size is 120, not 110: the second "b" takes the
    // place of the first.
    layAll(uR"(<magnifier id="b" size="110"/><magnifier/><arrow id="c"/><magnifier id="a"/><magnifier id="b" size="120"/>)"_s);
    EXPECT_EQ(std::pair(overlay->annotationElements().size(), overlay->voMagnify().size), std::pair(qsizetype(2), 120));
}

TEST_F(Magnifier, EnlargesTheSlideAboutItsMiddle)
{
    // Half of the glass may leave the slide, so x stops at 1024 - 240 / 2 = 904.
    EXPECT_EQ(lay(uR"(zoom="3" size="240" positionX="5000" positionY="60" shape="square")"_s).glassPosition(), QPoint(904, 60));
    // At zoom 3 the glass shows 240 / 3 = 80 pixels about its middle (1024, 180), starting at
    // (984, 140). A point 31 and 61 pixels into the glass is therefore about 10 and 20 pixels into
    // that part.
    EXPECT_LE((seenAt(904 + 31, 60 + 61) - QPoint((984 + 10) % 256, 140 + 20)).manhattanLength(), 2);

    lay(uR"(zoom="1" positionX="100" positionY="100")"_s);
    EXPECT_EQ(seenAt(200, 110), QPoint(200, 110));
    EXPECT_EQ(headless.pixel(110, 290), 0xffffffu); // outside the circle
}

TEST_F(Magnifier, CapturesTheSlideOnlyWhenItHasChangedAndTheGlassShows)
{
    host->edits = true;
    lay(uR"(positionX="100" positionY="100")"_s);
    // Captures made while laying out must not count; from here on, moving the glass and a new
    // source for a hidden overlay must cost none.
    map->paintings = 0;
    drag({ 200, 200 }, { 300, 300 });
    overlay->setVisible(false);
    overlay->setMagnifySource(map);
    headless.advance(50);
    EXPECT_EQ(map->paintings, 0);
    overlay->setVisible(true);
    overlay->setMagnifySource(map);
    headless.advance(50);
    EXPECT_EQ(map->paintings, 1);
    EXPECT_FALSE(Frames::isRequested());
}

TEST_F(Magnifier, ShowsAPictureOfItsOwnStretchedOrNothing)
{
    JQModel::instance().storeImage(u"own.png"_s, map->image().copy(0, 0, 100, 50));
    lay(uR"(zoom="4" imagePath="own.png")"_s);
    // The 100 x 50 picture is stretched over the 200 x 200 glass and the zoom is left out: 150 / 2
    // = 75 and 100 / 4 = 25.
    EXPECT_LE((seenAt(150, 100) - QPoint(75, 25)).manhattanLength(), 2);
    EXPECT_EQ(overlay->getImageAssets().value(0).fileName, u"own.png"_s);

    lay(uR"(imagePath="lost.png")"_s);
    headless.settle();
    EXPECT_EQ(logged.filter(u"lost.png"_s).size(), 1);
    EXPECT_TRUE(overlay->getImageAssets().isEmpty());
}

TEST_F(Magnifier, IsMovedAndResizedWithinTheSlideAndTellsTheEditor)
{
    host->edits = true;
    const VXMagnifier& glass = lay(uR"(positionX="100" positionY="100" size="200")"_s);
    // Worked out anew at each call, since the handle moves with the size of the glass.
    const auto handle = [&] { return as<Sprite>(glass.childNamed(VXMagnifier::MAGNIFY_EDITOR))->childAt(0)->toStage({ 12.8, 12.8 }); };
    headless.click(150, 150);
    EXPECT_TRUE(host->nodes.isEmpty());
    // The pull of -1050 would put x at -950, but half of the 200 must stay on the slide, so it
    // ends at -100; y goes from 100 to 200. The click before it moved nothing and so reported
    // nothing.
    drag({ 150, 150 }, { -900, 250 });
    EXPECT_EQ(std::pair(host->nodes.value(0).integer(u"positionX"_s), host->nodes.value(0).integer(u"positionY"_s)), std::pair(-100, 200));

    drag({ 10, 250 }, { 210, 250 });
    const QPointF target = handle() + QPointF(40, 60);
    drag(handle(), target);
    EXPECT_NEAR(handle().x(), target.x(), 2);
    EXPECT_EQ(host->nodes.last().integer(u"size"_s), glass.glassSize());
    drag(handle(), { 0, 0 });
    EXPECT_EQ(glass.glassSize(), 100);
    // The size ends at the height of the slide, 768, as it ended at 100 when pulled inwards.
    drag(handle(), { 5000, 5000 });
    EXPECT_EQ(glass.glassSize(), 768);

    overlay->deactivate();
    overlay->stopAnimations();
    host->nodes.clear();
    drag({ 300, 400 }, { 400, 400 });
    EXPECT_TRUE(host->nodes.isEmpty());
}

TEST_F(Magnifier, GrowsThenBringsItsNotesAndEndsOnce)
{
    const VXMagnifier& glass = lay(uR"(positionX="400" positionY="100")"_s, u"A leak"_s);
    const int& ends = count(*overlay, u"allAnimationComplete"_s);
    overlay->deactivate();
    overlay->playAnimations(true);
    headless.advance(300);
    overlay->setMagnifySource(map);
    // The glass grows about its middle at x 500. Half grown it is 100 wide, so its left edge is at
    // 450; the new source set just before must not disturb this.
    EXPECT_NEAR(glass.glassPosition().x(), 450, 6);
    EXPECT_FALSE(notes().isVisible());
    headless.advance(400);
    EXPECT_TRUE(notes().isVisible() && notes().alpha() < 1 && notes().y() < 301);
    headless.advance(250);
    EXPECT_EQ(ends, 0);
    headless.advance(150);
    // The notes come to rest one pixel below the glass: 100 + 200 + 1 = 301.
    EXPECT_EQ(std::tuple(ends, notes().y(), notes().alpha()), std::tuple(1, 301.0, 1.0));

    // Stopping puts the glass in its final place at once and sends no event, even after the time
    // has run out.
    overlay->playAnimations(true);
    overlay->stopAnimations();
    headless.advance(2000);
    EXPECT_EQ(std::pair(ends, glass.glassPosition()), std::pair(1, QPoint(400, 100)));

    // The two calls to play add one event each: one animation is cut off by the deletion, the
    // other has nothing to animate.
    overlay->playAnimations(true);
    overlay->deleteAllSlideAnnotations(); // nobody is left waiting
    overlay->playAnimations(true);
    EXPECT_EQ(ends, 3);
}

TEST_F(Magnifier, KeepsItsNotesOnTheSlide)
{
    // The glass ends at y 760, so the notes go above it and end at 559, one pixel off. Centred on
    // x 50 they would leave the slide, so they are held at 5.
    lay(uR"(positionX="-50" positionY="560")"_s, u"These notes are much too long for a single line"_s);
    EXPECT_FALSE(notes().boolArrowUP());
    EXPECT_EQ(notes().rectBounds(), QRectF(5, 559 - notes().height(), 307, notes().height()));
    EXPECT_GT(notes().height(), 80);

    // The glass covers y 120 to 720 and x 100 to 700, which leaves the right side, from 701.
    lay(uR"(positionX="100" positionY="120" size="600")"_s, u"Neither below nor above, where the title is"_s);
    EXPECT_EQ(notes().x(), 701);

    lay(uR"(positionX="212" size="600")"_s, u"There is no room above, nor beside: a text is better than no slide"_s);
    // The text now lies in the strip below the glass, yet the notes still go there, at 601, rather
    // than off the slide.
    slide().getSlideElement(u"subtitletext"_s)->setY(640);
    overlay->setMagnifySource(map);
    EXPECT_EQ(notes().y(), 601);

    lay(uR"(positionX="300" positionY="100")"_s, u"Leak"_s);
    const double usual = notes().height();
    slide().setHeight(1536);
    notes().updateLabel();
    EXPECT_NEAR(notes().height(), 2 * usual, 5) << "they grow with a high slide";
}

/*
 * Drives a shown talk from outside, by keys, by taps or by calls on its Slide, and then reads
 * pixels, texts and events from the headless stage. A test puts a talk on the disk or opens one,
 * acts, lets the time of the rehearsal run and only then looks. The slide is fetched through the
 * viewer at each use, so the tests hold no reference to one that may be replaced.
 */
#include "presentation/slide/slide_utils.h"
#include "runtime/storage/zip_archive.h"
#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

#include <QClipboard>
#include <QGuiApplication>

using namespace rillex;
using namespace rillex::presentation;
using namespace rillex::viewer;

namespace {

// What a host may ask of slides that are shown.
struct HostOperations : ViewerFixture {
    Slide& shown() const { return *viewer->show().slide(); }
};

} // namespace

TEST_F(HostOperations, APastedPictureReplacesTheBackgroundsAndIsSaved)
{
    disk.write(u"talk/a.png"_s, png(0xff0000));
    open(slide(u"Lake"_s, u"<background hasImageBg='yes'><image path='a.png'/></background>"_s), Viewer::Use::Edit);
    EXPECT_EQ(headless.pixel(512, 700), 0xff0000u);
    QGuiApplication::clipboard()->setImage(QImage::fromData(png(0x00ff00)));
    strike(u"Ctrl+V"_s, 1000);
    EXPECT_EQ(headless.pixel(512, 700), 0x00ff00u);
    // The save comes before the undo, so the file holds the green picture while the slide goes
    // back to red. Opening the talk again must therefore show green.
    strike(u"Ctrl+S Ctrl+Z"_s, 1000);
    EXPECT_EQ(headless.pixel(512, 700), 0xff0000u);
    openPath(u"talk"_s, Viewer::Use::Edit);
    EXPECT_EQ(headless.pixel(512, 700), 0x00ff00u);
}

TEST_F(HostOperations, MagnifiersTakeAPictureAndGo)
{
    const QString magnifier = u"<annotations><magnifier id='one' positionX='400' positionY='400' size='200'/></annotations>"_s;
    disk.write(u"talk.zip"_s, zipped({ { u"content.xml"_s, content(slide(u"Lake"_s, magnifier)) }, { u"a.png"_s, png(0xff0000) } }));
    openPath(u"talk.zip"_s, Viewer::Use::Edit);
    shown().applyMagnifierImage(u"a.png"_s, QImage::fromData(png(0xff0000)));
    rehearsal->runFor(1000);
    // The magnifier starts at 400 and is 200 wide, so its middle is at 400 + 200 / 2 = 500 both
    // ways.
    EXPECT_EQ(headless.pixel(500, 500), 0xff0000u);
    shown().deleteAllSlideAnnotations();
    EXPECT_FALSE(shown().hasMagnifier());
    EXPECT_NE(headless.pixel(500, 500), 0xff0000u);
}

TEST_F(HostOperations, AForcedRedrawShowsWhatTheNodeSaysNow)
{
    open(slide(u"Lake"_s), Viewer::Use::Edit);
    // Only the node changes here, with no step of the editor, so nothing but the forced redraw
    // brings the new text to the stage.
    shown().data().child(u"titletext"_s).setText(u"Well"_s);
    SlideUtils::forceRedrawSlides();
    rehearsal->runFor(1000);
    EXPECT_TRUE(placeOf(u"Well"_s));
    EXPECT_FALSE(placeOf(u"Lake"_s));
}

TEST_F(HostOperations, APresentationWithoutSlidesSaysSoAndTakesAnyKey)
{
    disk.write(u"empty.xml"_s, content({}));
    for (const Viewer::Use use : { Viewer::Use::Present, Viewer::Use::Edit }) {
        // The stage is cleared for the second round, so that the message found there comes from
        // the new viewer.
        headless->removeChildren();
        viewer = Viewer::open(headless.stage(), make<PackageStore>(disk.pathOf(u"empty.xml"_s)), { use });
        int closings = 0;
        viewer->addEventListener(Viewer::Close, [&closings](Event&) { ++closings; });
        headless.advance(100);
        EXPECT_TRUE(placeOf(u"This presentation has no slides."_s));
        for (const QString& key : u"Right Left End Home A Ctrl+Z Ctrl+C Ctrl+V"_s.split(u' '))
            headless.key(key);
        headless.advance(1000);
        tap(u"Close"_s);
        // One closing in all means that the tap closed the viewer and none of the keys before it
        // did.
        EXPECT_EQ(closings, 1);
    }
}

#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::presentation;
using namespace rillex::viewer;

namespace {

class Editing : public ViewerFixture {
protected:
    Editing() { open(slide(u"Alpha"_s) + slide(u"Beta"_s, u"<chartData loads='10'><charts value='1'/></chartData>"_s), Viewer::Use::Edit); }

    void retype(const QString& text, const QString& typed)
    {
        tap(text);
        strike(u"Ctrl+A"_s);
        headless.type(typed);
    }

    QString savedTitle() const { return parseXml(*disk.read(u"talk/content.xml"_s)).descendant(u"titletext"_s).text(); }
    bool showsChanges() const { return viewer->title().startsWith(u'*'); }
};

} // namespace

TEST_F(Editing, TypingIsUndoneRedoneAndSaved)
{
    EXPECT_TRUE(placeOf(u"Click to edit subtitle"_s));
    strike(u"PageDown PageUp"_s, 1000);
    EXPECT_FALSE(showsChanges()); // though drawing has written into the document

    retype(u"Alpha"_s, u"A tap"_s); // neither A nor the blank are the viewer's now
    strike(u"PageDown"_s);
    EXPECT_TRUE(showsChanges());
    strike(u"Ctrl+Z"_s);
    EXPECT_TRUE(placeOf(u"Alpha"_s));
    EXPECT_FALSE(showsChanges());
    strike(u"Ctrl+Y"_s);
    EXPECT_TRUE(placeOf(u"A tap"_s));
    EXPECT_EQ(savedTitle(), u"Alpha"_s);

    retype(u"A tap"_s, u"Unfinished"_s);
    strike(u"Ctrl+S"_s);
    EXPECT_EQ(savedTitle(), u"Unfinished"_s);
    EXPECT_FALSE(showsChanges());
    strike(u"Ctrl+Z"_s);
    retype(u"A tap"_s, u"Another"_s);
    viewer->editor()->finishTyping();
    EXPECT_TRUE(showsChanges()); // as many steps as were saved, but other ones
}

TEST_F(Editing, AChangedChartIsBuiltAnewAfterThePress)
{
    strike(u"End"_s);
    const Slide& slide = *viewer->show().slide();
    const auto shownValue = [&slide] { return slide.graphicsElement()->data().child(u"charts"_s).integer(u"value"_s); };
    const Weak<DisplayObject> former = slide.graphicsElement()->element();
    const QRectF place = slide.graphicsElement()->rectBounds();
    viewer->editor()->chartInsideUpdateHandler(parseXml(u"<chartData loads='10'><charts value='2'/></chartData>"_s), u"Beta"_s);
    EXPECT_TRUE(former);
    rehearsal->runFor(100);
    EXPECT_FALSE(former);
    EXPECT_EQ(shownValue(), 2);
    EXPECT_EQ(slide.graphicsElement()->rectBounds(), place);

    strike(u"Home Ctrl+Z"_s);
    EXPECT_EQ(viewer->show().position(), 1);
    EXPECT_EQ(shownValue(), 1);
}

TEST_F(Editing, ClosingAsksAboutChanges)
{
    int closings = 0;
    viewer->addEventListener(Viewer::Close, [&closings](Event&) { ++closings; });
    EXPECT_TRUE(viewer->mayClose());
    retype(u"Alpha"_s, u"Changed"_s);
    EXPECT_FALSE(viewer->mayClose());
    strike(u"Escape"_s);
    EXPECT_FALSE(placeOf(u"Save"_s));

    disk.remove(u"talk/content.xml"_s);
    disk.folder(u"talk/content.xml"_s).create(); // nothing can be written there
    viewer->mayClose();
    tap(u"Save"_s);
    tap(u"OK"_s);
    EXPECT_EQ(closings, 0);
    EXPECT_TRUE(showsChanges());

    disk.remove(u"talk/content.xml"_s);
    viewer->mayClose();
    tap(u"Save"_s);
    EXPECT_EQ(closings, 1);
    EXPECT_EQ(savedTitle(), u"Changed"_s);
}

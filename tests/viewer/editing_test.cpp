/*
 * Types into, drags and replaces parts of open presentations, then checks what the stage shows,
 * what an undo takes back and what reaches the saved file. The fixture opens two slides for
 * editing; tests work on them mostly through taps and keys, and read results from the slides, from
 * the disk or from the star in the viewer's title. Typing can stay an open input until something
 * ends it, such as a save or finishInput(), so the order of typing, ending and checking matters.
 * Opening again replaces the document, so slides and elements have to be looked up anew after it.
 */
#include "presentation/elements/annotations/slide_annotations.h"
#include "presentation/elements/pictures/slide_image.h"
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/moods/moods_controller.h"
#include "presentation/slide/slide_utils.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/paint/picture_fit.h"
#include "viewer/controls/control_bar.h"
#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::presentation;
using namespace rillex::viewer;

namespace {

class Editing : public ViewerFixture {
protected:
    Editing() { open(slide(u"Alpha"_s) + slide(u"Beta"_s, u"<chartData loads='10'><charts value='1'/></chartData>"_s), Viewer::Use::Edit); }

    // The text has to be in sight on the current slide. Ctrl+A selects all of it, so what is typed
    // takes its place. The input isn't ended here; that is left to the caller.
    void retype(const QString& text, const QString& typed)
    {
        tap(text);
        strike(u"Ctrl+A"_s);
        headless.type(typed);
    }

    // Looks up the first title in the file, so it means the first slide, whichever is shown. The
    // file has to exist.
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
    // One undo takes back everything that was typed in one go. Neither it nor the redo writes the
    // file, which still says Alpha below.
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
    // Two steps were saved, the undo leaves one, and this makes them two again. A mere count of
    // steps would call the document unchanged.
    retype(u"A tap"_s, u"Another"_s);
    viewer->editor()->finishInput();
    EXPECT_TRUE(showsChanges()); // as many steps as were saved, but other ones
}

TEST_F(Editing, TheBarCoversNoTextAndComesWithATap)
{
    // The viewer from the constructor gives way to one for people, so the rehearsal is let go
    // first and the test moves time with headless.advance().
    rehearsal = nullptr;
    headless->removeChildren();
    viewer = Viewer::open(headless.stage(), make<PackageStore>(disk.pathOf(u"talk"_s)), { Viewer::Use::Edit, Viewer::Audience::People });
    const auto& children = viewer->children();
    const auto found = std::ranges::find_if(children, [](const Ref<DisplayObject>& child) { return as<ControlBar>(child) != nullptr; });
    ASSERT_NE(found, children.end());
    const Ref<DisplayObject> bar = *found;
    headless.advance(5000);
    EXPECT_FALSE(bar->isVisible());
    headless.press(500, 300);
    EXPECT_TRUE(bar->isVisible());
    headless.release(500, 300);
    // A slide is 1024 by 768. On a stage of 480 by 800 its scale is 480 / 1024 = 0.46875 and its
    // height 360, so in the middle it begins at (800 - 360) / 2 = 220. The other two sizes have no
    // such height to spare, and there it begins at the top.
    for (const auto& [size, top] : { std::pair(QSize(1024, 768), 0), { QSize(1280, 800), 0 }, { QSize(480, 800), 220 } }) {
        headless->resize(size);
        EXPECT_EQ(viewer->show().frame()->y(), top); // in the middle, where it leaves the bar its room
        EXPECT_LE(viewer->show().frame()->toStage({ 0, 768 }).y(), bar->y());
    }
}

TEST_F(Editing, WhatNobodyHasChangedIsSavedAsItWasWritten)
{
    layOverResources({}); // real elements, which complete their nodes as they are drawn
    // The formula has no value yet. Drawing works it out as 8, twice the 4 in A1, and that is the
    // text tapped further down.
    const QString table
        = u"<grid rows='2' columns='2'><cells><cell r='0' c='0'><v>4</v></cell><cell r='1' c='1'><v/><f>=A1*2</f></cell></cells></grid>"_s;
    const QString diagram = u"<diagramData chartType='nonDataChart' diagramName='FlowLinear4THModel' defaultNode='3 Nodes'/>"_s;
    open(slide(u"Alpha"_s, {}) + slide(u"Beta"_s, table) + slide(u"Gamma"_s, diagram), Viewer::Use::Edit);
    const auto saved = [this](const QString& element) {
        strike(u"Ctrl+S"_s);
        return parseXml(*disk.read(u"talk/content.xml"_s)).descendant(element).toString();
    };
    strike(u"PageDown PageDown PageUp PageUp"_s, 1000);
    // Makes sure that drawing did add to the diagram, or the comparisons below would prove
    // nothing.
    EXPECT_TRUE(viewer->show().document().xml().descendant(u"diagramData"_s).hasElements());
    retype(u"Alpha"_s, u"Omega"_s);
    EXPECT_EQ(saved(u"grid"_s), parseXml(table).toString());
    EXPECT_EQ(saved(u"diagramData"_s), parseXml(diagram).toString());
    EXPECT_EQ(savedTitle(), u"Omega"_s);

    strike(u"PageDown"_s, 1000);
    tap(u"8"_s);
    headless.type(u"9"_s);
    EXPECT_TRUE(saved(u"grid"_s).contains(u"9"_s));
    // The edit of the table concerns the table alone: the diagram, which was drawn too, still goes
    // out as written.
    EXPECT_EQ(saved(u"diagramData"_s), parseXml(diagram).toString());
}

TEST_F(Editing, ADocumentUnderAMoodIsSavedInItsOwnTheme)
{
    const QByteArray opening = "<slides theme=\"com.orvane.plum\" moodsname=\"Tide\">";
    disk.write(u"talk/content.xml"_s, opening + slide(u"Alpha"_s).toUtf8() + "</slides>");
    // The second round opens what the first one saved, so a theme of the mood that had slipped
    // into the file would show up there. The title goes from Alpha to Beta to Gamma.
    for (const QString& typed : { u"Beta"_s, u"Gamma"_s }) {
        openPath(u"talk"_s, Viewer::Use::Edit);
        rehearsal->runFor(1000);
        retype(savedTitle(), typed);
        strike(u"Ctrl+S"_s);
        EXPECT_EQ(savedTitle(), typed);
        EXPECT_TRUE(disk.read(u"talk/content.xml"_s)->contains(opening));
    }

    MoodsController& moods = *MoodsController::current(); // as a host changes them
    moods.removeMoods();
    // Changed while no mood is applied, then covered by the mood again. The file must name this
    // theme and not the one that the mood shows.
    ThemeUtils::applyThemeToAllSlides(u"com.orvane.red"_s, u"com.orvane.plum"_s);
    moods.applyMoods(readResourceXml(u"moods/tide.xml"_s));
    rehearsal->runFor(1000);
    retype(u"Gamma"_s, u"Delta"_s);
    strike(u"Ctrl+S"_s);
    EXPECT_TRUE(disk.read(u"talk/content.xml"_s)->contains("<slides theme=\"com.orvane.red\" moodsname=\"Tide\">"));
}

TEST_F(Editing, UnderAMoodAnEditedElementIsSavedInItsAuthorsTheme)
{
    layOverResources({});
    const QString chart = u"<chartData><charts %1 chartType='normalChart' chartName='barSimpleRectangle'><chart name='Beans' value='240'/></charts>"
                          "</chartData>"_s;
    const QString table = u"<grid %1 rows='1' columns='2'><cells><cell r='0' c='0'><v>Beans</v></cell></cells></grid>"_s;
    const struct {
        // The theme is written in double quotes because it is looked for letter by letter in the
        // saved file.
        QString element, theme;
    } cases[] { { chart, uR"(theme="sngHighlightWhitebgRed")"_s }, { chart, {} }, { table, uR"(theme="theme13")"_s }, { table, {} } };
    for (const auto& [element, theme] : cases) {
        disk.write(u"talk/content.xml"_s, u"<slides moodsname='Tide'>%1</slides>"_s.arg(slide(u"Alpha"_s, element.arg(theme))).toUtf8());
        openPath(u"talk"_s, Viewer::Use::Edit);
        rehearsal->runFor(1000);
        const auto expectSaved = [&](const QString& name) {
            strike(u"Ctrl+S"_s, 1000);
            const QString saved = QString::fromUtf8(*disk.read(u"talk/content.xml"_s));
            EXPECT_TRUE(saved.contains(name) && saved.contains(theme)) << qPrintable(saved);
            // An empty theme is found in any text, so it takes this count to prove that none was
            // added to the element. The blank leaves out attributes whose names merely end in
            // theme.
            EXPECT_EQ(saved.count(u" theme="), theme.isEmpty() ? 1 : 2) << "the presentation has one too";
        };
        // The second edit starts from the element that the first one changed, and the undo after
        // the loop goes back to Peas. The theme has to survive all three.
        for (const auto& [former, name] : { std::pair(u"Beans"_s, u"Peas"_s), { u"Peas"_s, u"Leeks"_s } }) {
            retype(former, name);
            strike(u"Return"_s, 1000);
            expectSaved(name);
        }
        strike(u"Ctrl+Z"_s, 1000);
        expectSaved(u"Peas"_s);
    }
}

TEST_F(Editing, AChartThatWasEditedComesInWhenItDidBefore)
{
    layOverResources({});
    const QString turn = u"aOrder"_s;
    for (const QString& chosen : { QString(), u"4"_s }) {
        Xml chart = parseXml(
            u"<chartData><charts chartType='normalChart' chartName='barSimpleRectangle'><chart name='Beans' value='240'/></charts></chartData>"_s);
        if (!chosen.isEmpty())
            chart.setAttribute(turn, chosen);
        open(slide(u"Alpha"_s, chart.toString()), Viewer::Use::Edit);
        retype(u"Beans"_s, u"Peas"_s);
        strike(u"Return"_s, 1000);
        // The open document has the attribute in both rounds, whether the author chose it or not.
        // Saving has to tell the two apart and write just the chosen one.
        EXPECT_TRUE(viewer->show().document().xml().descendant(u"chartData"_s).hasAttribute(turn));
        strike(u"Ctrl+S"_s);
        const Xml saved = parseXml(*disk.read(u"talk/content.xml"_s)).descendant(u"chartData"_s);
        EXPECT_EQ(saved.descendant(u"chart"_s).attribute(u"name"_s), u"Peas"_s);
        EXPECT_EQ(saved.hasAttribute(turn), !chosen.isEmpty());
    }
}

TEST_F(Editing, ATitleIsSavedWithoutWhatDrawingMadeOfTheGraphicBesideIt)
{
    layOverResources({});
    const QString graphics[] {
        u"<chartData><charts chartType='normalChart' chartName='barSimpleRectangle'><chart name='Beans' value='240'/></charts></chartData>"_s,
        u"<diagramData diagramName='FlowLinear1STModel' chartType='nonDataChart' defaultNode='3 Nodes'/>"_s,
        u"<grid rows='2' columns='2'><cells><cell r='0' c='0'><v>4</v></cell></cells></grid>"_s,
        u"<gantt><data><item taskName='Dig' startDate='3/1/2027' duration='3'/></data></gantt>"_s,
        u"<icon path='Drop' name='Drop'/>"_s,
        u"<imagestackData imageStackName='ImageStack1'><metadata><swf path='ImageStack1.swf'><images/></swf></metadata></imagestackData>"_s,
        u"<textstackData textStackName='TextStack1'><metadata><swf path='TextStack1.swf'><textData><text text='Question'/></textData></swf>"
        "</metadata></textstackData>"_s,
    };
    // Just the title is edited, so the graphic beside it has to come back from the file as it was
    // written. The name of its root element finds it there.
    for (const QString& graphic : graphics) {
        open(slide(u"Alpha"_s, graphic), Viewer::Use::Edit);
        retype(u"Alpha"_s, u"Omega"_s);
        strike(u"Ctrl+S"_s, 1000);
        EXPECT_EQ(savedTitle(), u"Omega"_s);
        const Xml written = parseXml(graphic);
        EXPECT_EQ(parseXml(*disk.read(u"talk/content.xml"_s)).descendant(written.localName()).toString(), written.toString());
    }
}

TEST_F(Editing, ATextThatHadToShrinkHasItsSizeAgainOnceThereIsRoom)
{
    open(u"<slide id='Alpha' layout='textTop'><titletext fontSize='44'>Alpha</titletext><subtitletext fontSize='40'>Beta</subtitletext>"
         "<chartData loads='10'/></slide>"_s,
        Viewer::Use::Edit);
    const auto sizes = [this] {
        const auto sizeOf = [this](const QString& kind) { return *SlideUtils::getTextBox(*viewer->show().slide(), kind)->defaultTextFormat().size; };
        return std::pair(sizeOf(u"titletext"_s), sizeOf(u"subtitletext"_s));
    };
    const auto own = sizes();
    const QString longTitle = u"Water from the hills "_s.repeated(4).trimmed();
    retype(u"Alpha"_s, longTitle);
    viewer->editor()->finishInput();
    const auto shrunk = sizes();
    EXPECT_LT(shrunk.first, 44);
    // The title alone has grown, yet the subtitle has to make room as well.
    EXPECT_LT(shrunk.second, 40);
    strike(u"Ctrl+Z"_s);
    EXPECT_EQ(sizes(), own);
    strike(u"Ctrl+Y Ctrl+S"_s);
    EXPECT_EQ(sizes(), shrunk);
    // The reopened document has just the file to go by, so the size that each text had before it
    // shrank must be saved in some form too, or the short title couldn't bring it back.
    openPath(u"talk"_s, Viewer::Use::Edit);
    EXPECT_EQ(sizes(), shrunk);
    retype(longTitle, u"Rain"_s);
    viewer->editor()->finishInput();
    EXPECT_EQ(sizes(), own);
}

TEST_F(Editing, WhatIsTypedIntoNothingTurnsNoSlide)
{
    open(slide(u"Alpha"_s) + slide(u"Beta"_s), Viewer::Use::Edit);
    headless.click(1000, 700);
    // The line holds an A and blanks, which are keys of the viewer while no text is being edited.
    headless.type(u"Ann Li, a brake"_s);
    EXPECT_EQ(viewer->show().position(), 0);
    EXPECT_FALSE(viewer->show().isAutoPlaying());
    strike(u"Right"_s);
    EXPECT_EQ(viewer->show().position(), 1);
}

TEST_F(Editing, TypingThatIsTakenBackLeavesTheOtherTextWhereItWas)
{
    open(u"<slide id='Alpha' layout='textTop'><titletext fontSize='44'>Alpha</titletext><subtitletext fontSize='24'>Beta</subtitletext>"
         "<chartData loads='10'/></slide>"_s,
        Viewer::Use::Edit);
    const auto place = placeOf(u"Beta"_s);
    tap(u"Alpha"_s);
    strike(u"End Return"_s);
    // Return must really have moved Beta, or finding it in its old place after Backspace would
    // mean nothing.
    EXPECT_NE(placeOf(u"Beta"_s), place);
    strike(u"Backspace"_s);
    viewer->editor()->finishInput();
    EXPECT_EQ(placeOf(u"Beta"_s), place);
}

TEST_F(Editing, APictureFromATemplateIsSavedWithItsBytes)
{
    const QString asset = u"projectResources/orvanes/templates/BLANK_assets/lake.jpg"_s;
    // The slide names a picture that isn't in its folder but among the resources of the template.
    // After a save it has to lie next to content.xml with the same bytes.
    disk.write(u"template/content.xml"_s, "<slides template='true'><slide slidetype='BLANK'><background bgImagePath='lake.jpg'/></slide></slides>");
    openPath(u"template"_s, Viewer::Use::Edit);
    strike(u"Ctrl+S"_s);
    const auto saved = disk.read(u"template/lake.jpg"_s);
    EXPECT_TRUE(saved && saved == resourceFolderWith(asset).read(asset));
}

TEST_F(Editing, AChangedChartIsBuiltAnewAfterThePress)
{
    strike(u"End"_s);
    const Slide& slide = *viewer->show().slide();
    const auto shownValue = [&slide] { return slide.graphicsElement()->data().child(u"charts"_s).integer(u"value"_s); };
    // A weak reference doesn't keep the element alive, so it tells when the old one is gone.
    const Weak<DisplayObject> former = slide.graphicsElement()->element();
    const QRectF place = slide.graphicsElement()->rectBounds();
    viewer->editor()->chartInsideUpdateHandler(parseXml(u"<chartData loads='10'><charts value='2'/></chartData>"_s), u"Beta"_s);
    // A press inside the chart may be what calls the handler, so the old element has to outlive
    // the call. It is replaced once time goes on.
    EXPECT_TRUE(former);
    rehearsal->runFor(100);
    EXPECT_FALSE(former);
    EXPECT_EQ(shownValue(), 2);
    EXPECT_EQ(slide.graphicsElement()->rectBounds(), place);

    // Home leaves the slide of the chart, and the undo turns back to where the change was made.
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
    // Called to bring up the question. The save fails, OK answers the message about it, and the
    // viewer must stay open with its change.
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

TEST_F(Editing, TheEndOfTheSessionLosesNoChange)
{
    tap(u"Alpha"_s);
    headless.type(u"Begun"_s);
    viewer->saveUnasked();
    EXPECT_TRUE(savedTitle().contains(u"Begun"_s));
    headless.type(u"Asked"_s);
    EXPECT_FALSE(viewer->mayClose());
    // The question from mayClose() is still up and must not keep this save from happening.
    viewer->saveUnasked();
    EXPECT_TRUE(savedTitle().contains(u"Asked"_s));
}

TEST_F(Editing, WhoMayNotSaveIsToldBeforeTheWork)
{
    // A store that reports itself as read-only whatever the disk allows, so the result doesn't
    // depend on who runs the test.
    struct Locked : PackageStore {
        using PackageStore::PackageStore;
        bool isReadOnly() const override { return true; }
    };
    rehearsal = nullptr;
    for (const Viewer::Use use : { Viewer::Use::Present, Viewer::Use::Edit }) {
        headless->removeChildren();
        viewer = Viewer::open(headless.stage(), make<Locked>(disk.pathOf(u"talk"_s)), { use });
        headless.advance(100);
        EXPECT_EQ(placeOf(u"OK"_s).has_value(), use == Viewer::Use::Edit);
    }
}

TEST_F(Editing, ADocumentIsLockedOnlyIfItCantBeSaved) // root may save any
{
    // In UTF-8 an ü takes two bytes: 244 and 4 for the ending make 248, and the name with the x in
    // front has 249.
    const QString longest = QString(122, u'ü') + u".zip"_s; // in bytes, it has room for a save
    for (const QString& name : { u"talk.zip"_s, longest, u'x' + longest })
        disk.write(name, zipped({ { u"content.xml"_s, content(slide(u"Alpha"_s)) } }));
    // The first of each pair is what gets opened, the second what is write-protected: the folder,
    // the file in it or a packed file.
    for (const auto& [path, locked] : { std::pair(u"talk"_s, u"talk"_s), { u"talk"_s, u"talk/content.xml"_s }, { u"talk.zip"_s, u"talk.zip"_s },
             { longest, longest }, { u'x' + longest, u'x' + longest } }) {
        SCOPED_TRACE(qPrintable(locked));
        const QFile::Permissions before = QFile::permissions(disk.pathOf(locked));
        QFile::setPermissions(disk.pathOf(locked), before & ~(QFile::WriteOwner | QFile::WriteUser));
        openPath(path, Viewer::Use::Edit);
        const bool isTold = placeOf(u"OK"_s).has_value();
        // Escape closes a message from the opening, so an OK after Ctrl+S comes from the save. The
        // two are compared with each other, since what can be saved depends on the user and the
        // file system.
        strike(u"Escape Ctrl+S"_s);
        EXPECT_EQ(isTold, placeOf(u"OK"_s).has_value()) << "only one that can't be saved";
        QFile::setPermissions(disk.pathOf(locked), before);
    }
}

TEST_F(Editing, WhatAnotherProgramSavedIsReplacedOnlyOnRequest)
{
    int closings = 0;
    const QByteArray before = content(slide(u"Before"_s));
    const QByteArray others = content(slide(u"By another"_s) + slide(u"Added"_s));
    const std::pair<QString, std::function<QByteArray(const QByteArray&)>> forms[] {
        { u"packed.zip"_s, [](const QByteArray& xml) { return zipped({ { u"content.xml"_s, xml } }); } },
        { u"folder/content.xml"_s, [](const QByteArray& xml) { return xml; } },
        { u"bare.xml"_s, [](const QByteArray& xml) { return xml; } },
    };
    for (const auto& [file, packed] : forms) {
        SCOPED_TRACE(qPrintable(file));
        disk.write(file, packed(before));
        // The part before the first slash is the folder for the second form and the whole name for
        // the others.
        openPath(file.section(u'/', 0, 0), Viewer::Use::Edit);
        viewer->addEventListener(Viewer::Close, [&closings](Event&) { ++closings; });
        // The second save finds the file as the first one left it and must not take that for the
        // work of another program.
        strike(u"Ctrl+S Ctrl+S"_s);
        EXPECT_FALSE(placeOf(u"Replace"_s)) << "nobody else has written";

        disk.write(file, packed(others));
        strike(u"Ctrl+S Return Escape"_s);
        EXPECT_EQ(disk.read(file), packed(others)) << "without an edit";
        retype(u"Before"_s, u"Mine"_s);
        viewer->mayClose();
        tap(u"Save"_s);
        tap(u"Cancel"_s);
        EXPECT_EQ(disk.read(file), packed(others));
        EXPECT_TRUE(showsChanges());
        EXPECT_EQ(std::exchange(closings, 0), 0);

        viewer->mayClose();
        tap(u"Save"_s);
        tap(u"Replace"_s);
        EXPECT_EQ(disk.read(file), packed(others)) << "a double click on Save";
        // The question takes no answer right after it appears, so the tap before this did nothing.
        // After 600 it counts.
        headless.advance(600);
        tap(u"Replace"_s);
        EXPECT_EQ(std::exchange(closings, 0), 1);
        const DocumentParts saved = make<PackageStore>(disk.pathOf(file.section(u'/', 0, 0)))->open(disk.folder(u"working"_s));
        EXPECT_EQ(saved.content.descendant(u"titletext"_s).text(), u"Mine"_s);
        strike(u"Ctrl+S"_s);
        EXPECT_FALSE(placeOf(u"Replace"_s));
    }
}

TEST_F(Editing, DraggingATextsHandleAndAGlassAreStepsOfTheirOwn)
{
    open(slide(u"Water"_s, u"<annotations><magnifier id='glass' positionX='400' positionY='400' size='200'/></annotations>"_s), Viewer::Use::Edit);
    const Slide& shown = *viewer->show().slide();
    const SlideElement& title = *shown.getSlideElement(u"titletext"_s);
    const auto state = [&] {
        const VOMagnify glass = shown.annotationOverlay()->voMagnify();
        return std::tuple(title.data().hasAttribute(u"maxHeight"_s), glass.position.x(), glass.size > 200);
    };
    const auto drag = [&](QPointF from, QPointF by) {
        headless.press(from.x(), from.y());
        headless.move(from.x() + by.x(), from.y() + by.y());
        headless.release(from.x() + by.x(), from.y() + by.y());
    };
    drag(title.toStage({ title.elementWidth() - 8, title.elementHeight() - 8 }), { 0, 90 });
    // The glass spans 400 to 600 both ways, so this is its middle, and it moves from x 400 to 300.
    drag({ 500, 500 }, { -100, 0 });
    // The middle is now at 400, 500. This point is 68 away from it both ways, about 96 in a
    // straight line, which is close to the rim at 100, so the drag changes the size and not the
    // place.
    drag({ 468, 568 }, { 50, 50 });
    // Undo goes backwards: first the size returns, then the place of the glass, then the height of
    // the title.
    for (const auto& expected : { std::tuple(true, 300, true), { true, 300, false }, { true, 400, false }, { false, 400, false } }) {
        EXPECT_EQ(state(), expected);
        strike(u"Ctrl+Z"_s);
    }
}

TEST_F(Editing, APictureThatIsPastedOverACroppedOneFillsItsPlace)
{
    disk.write(u"talk/lake.png"_s, png(0x336699));
    open(slide(u"Water"_s, u"<background hasImageBg='yes'><image path='lake.png' scaleTo='-1' imageClip='-130,-100,1.25,1.25'/></background>"_s),
        Viewer::Use::Edit);
    const auto node = [this] { return viewer->show().slide()->data().child(u"background"_s).child(u"image"_s); };
    const QString before = node().toString();
    // One picture is far too wide for the place and one far too tall, so each has another side
    // that must be enlarged to fill it.
    for (const QSize size : { QSize(2000, 100), QSize(100, 2000) }) {
        QImage picture(size, QImage::Format_RGB32);
        picture.fill(Qt::green);
        SlideUtils::storeImage(u"%1.png"_s.arg(size.width()), picture);
        viewer->editor()->addImage(u"%1.png"_s.arg(size.width()));
        rehearsal->runFor(500);
        const auto* view = viewer->show().slide()->getSlideElement(u"background"_s)->elementAs<SlideImage>();
        ASSERT_TRUE(view);
        // This is where the whole picture lies with its clip applied, or in its own size if there
        // is none. Rounding outwards forgives fractions of a pixel at the edges.
        const QRectF shown = placeOfImageClip(view->imageClip()).value_or(QTransform()).mapRect(QRectF({}, size));
        EXPECT_TRUE(shown.toAlignedRect().contains(view->rectContent())) << size.width();
    }
    strike(u"Ctrl+Z Ctrl+Z"_s);
    EXPECT_EQ(node().toString(), before);
}

TEST_F(Editing, ADragThatIsCutOffIsAStep)
{
    const QString content = slide(u"Water"_s, u"<annotations><magnifier id='glass' positionX='400' positionY='400' size='200'/></annotations>"_s);
    // The ways to end a drag hold this by reference, and each round sets it before it calls one of
    // them.
    QPointF end;
    const std::pair<const char*, std::function<void()>> ends[] {
        { "a release", [&] { headless.release(end.x(), end.y()); } },
        { "another slide", [&] { strike(u"PageDown"_s); } },
        { "a paste", [&] { strike(u"Ctrl+V"_s); } },
        { "a save", [&] { strike(u"Ctrl+S"_s); } },
        { "another size", [&] { headless->resize({ 800, 500 }); } },
        { "another window", [&] { headless->deactivate(), headless->activate(); } },
        { "closing",
            [&] {
                // The drag that was cut off is already a change, so closing asks. Escape takes the
                // question away before the undo.
                EXPECT_FALSE(viewer->mayClose());
                strike(u"Escape"_s);
            } },
    };
    for (const bool dragsGlass : { false, true }) {
        std::optional<QString> released;
        for (const auto& [name, cutOff] : ends) {
            SCOPED_TRACE(name);
            // One of the ways leaves the stage at 800 by 500, where the same points would mean
            // other places.
            headless->resize({ 1024, 768 });
            open(content + slide(u"Next"_s), Viewer::Use::Edit);
            const Slide& shown = *viewer->show().slide();
            const SlideElement& title = *shown.getSlideElement(u"titletext"_s);
            const auto state = [&] { return title.data().attribute(u"maxHeight"_s) + u' ' + shown.data().descendant(u"magnifier"_s).toString(); };
            const QString before = state();
            const QPointF grip = dragsGlass ? QPointF(500, 500) : title.toStage({ title.elementWidth() - 8, title.elementHeight() - 8 });
            end = grip + QPointF(0, 90);
            headless.press(grip.x(), grip.y());
            headless.move(end.x(), end.y());
            cutOff();
            // The drag is over by now, so this release, 60 further down, must not change anything.
            headless.release(end.x(), end.y() + 60);
            EXPECT_NE(state(), before);
            // The first way, a plain release, is compared with itself and sets the measure. The
            // others must leave the same state.
            EXPECT_EQ(state(), released.value_or(state()));
            released = state();
            strike(u"Ctrl+Z"_s);
            EXPECT_EQ(state(), before);
            EXPECT_EQ(viewer->show().position(), 0);
        }
    }
}

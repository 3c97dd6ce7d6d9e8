/*
 * Checks how infographic pages behave inside a slide: fitting its size, following its theme,
 * typing with undo and redo, lifetime, and picture requests to an editor. Most tests write control
 * XML into a small talk on disk, open it for a given use, let 2000 ms pass and then act through
 * taps, keys and clicks. The fitting test instead draws sprites straight onto the headless stage.
 * The editor's tools write into one shared list, so the order of their calls is checked too.
 */
#include "infographics/controls/fxg_text_holder.h"
#include "infographics/page_fixture.h"
#include "infographics/view/zavadov_sprite.h"
#include "presentation/model/jq_model.h"
#include "presentation/slide/slide_element.h"
#include "presentation/themes/theme_utils.h"
#include "runtime/asset/class_registry.h"
#include "viewer/viewer_fixture.h"

namespace rillex::infographics {

namespace {

using Use = viewer::Viewer::Use;
using presentation::JQModel;

struct PagesOnSlides : viewer::ViewerFixture {
    // The pictures are written before the document is opened, because its controls name them by
    // paths relative to the talk folder.
    void show(Use use, const QString& controls)
    {
        layOverResources({});
        disk.write(u"talk/Pictures/a.png"_s, png(0xff0000));
        disk.write(u"talk/Pictures/b.png"_s, png(0x00ff00));
        open(u"<slide id='s' layout='empty'><zavadovData>%1</zavadovData></slide>"_s.arg(controls), use);
        rehearsal->runFor(2000);
    }

    // Looked up afresh on each call, so a call after reopening does not return the former sprite.
    // The slide must hold an element named zavadovData.
    ZavadovSprite& view() { return *viewer->show().slide()->getSlideElement(u"zavadovData"_s)->elementAs<ZavadovSprite>(); }
    FXGTextHolder& holder(int index) { return *as<FXGTextHolder>(view().uiCurrentPage()->childAt(index)); }

    const QString growing = PageFixture::control(STR_TEXTHOLDER, u"hAutoSize='true' x='300' y='300'"_s, PageFixture::text(u"Rain"_s));
    // At a width of 400 the cells cover 0 to 160, 160 to 280 and 280 to 400; the third has no
    // picture.
    const QString twoCells = PageFixture::control(STR_GRID, u"id='g' width='400'"_s, uR"(<columns><item percentWidth="40" imagePath="Pictures/a.png"/>
        <item percentLeft="40" percentWidth="30" imagePath="Pictures/b.png"/><item percentLeft="70" percentWidth="30"/></columns>)"_s);
};

// An editor's tools, which note what they are asked
QStringList calls;

struct Tool : TransformTool {
    QList<DisplayObject*> targets() const override { return {}; }
    void updateBounds() override {}
    void updateImageEditPosition() override { calls += u"position"_s; }
};

struct Operations : TransformOperations {
    void attach(ZavadovSprite&, TransformTool&) override {}
};

// Notes calls as short words in the order they come. showTransformTool() writes hide whatever list
// it gets, and addImageInGrid() joins path and cell index, so new at 2 becomes new2.
struct Manager : ZavadovEditManager, presentation::HostEditorController {
    void attach(ZavadovSprite&) override {}
    void showTransformTool(const QList<DisplayObject*>&) override { calls += u"hide"_s; }
    void addImageInGrid(const QString& path, const QImage&, int index) override { calls += path + QString::number(index); }
    void replaceImage(const QString&, const QImage&, int) override {}
    void removeDragDropEvents() override {}
    void removeMouseMoveEvents() override {}
    void showImageSelectionView(const QString&, const QString&) override { calls += u"choose"_s; }
    void showPopupImageEditor(const Value&, DisplayObject*, const QString& name) override { calls += u"edit "_s + name; }
};

} // namespace

TEST_F(PagesOnSlides, OneThatWasMadeForAnotherSlideFitsIntoThisOne)
{
    // The foot ends at 1024 and 768, so the two together mark a page laid out for 1024 by 768. On
    // 1280 by 720 it is scaled by 720 / 768 = 0.9375 and centred: (1280 - 960) / 2 = 160. The
    // title alone, or a foot that overruns the edges, leaves the page as it is.
    const QString title = u"x='40' y='0' width='300' height='50'"_s, foot = u"x='0' y='568' width='1024' height='200'"_s;
    const struct {
        QSizeF slide;
        QStringList controls;
        QRectF place; // of 100 pixels of the page
    } cases[] {
        { { 1280, 720 }, { title, foot }, { 160, 0, 93.75, 93.75 } },
        { { 1920, 1080 }, { title, foot }, { 240, 0, 140.625, 140.625 } },
        { { 1280, 720 }, { title }, { 0, 0, 100, 100 } },
        { { 1280, 720 }, { title, u"x='-20' y='568' width='1064' height='200'"_s }, { 0, 0, 100, 100 } }, // who knows?
        { { 1024, 768 }, { u"x='0' y='0' width='1024' height='576'"_s }, { 0, 0, 100, 100 } }, // a panel at the top
        { { 1280, 720 }, { u"x='0' y='0' width='960' height='540'"_s }, { 0, 0, 100, 100 } },
        { { 1280, 1024 }, { u"x='0' y='0' width='1280' height='720'"_s }, { 0, 0, 100, 100 } },
    };
    for (const auto& [slide, controls, place] : cases) {
        const Ref<ZavadovSprite> view = headless->addChild(make<ZavadovSprite>());
        view->setWidth(slide.width());
        view->setHeight(slide.height());
        view->draw(parseXml(u"<zavadovData><control %1/></zavadovData>"_s.arg(controls.join(u"/><control "))));
        EXPECT_EQ(view->uiCurrentPage()->matrix().mapRect(QRectF(0, 0, 100, 100)), place);
    }
}

TEST_F(PagesOnSlides, ANewThemeGivesItsFontToTheTitle)
{
    show(Use::Edit, PageFixture::control(STR_TEXT, u"name='title'"_s, PageFixture::text(u"Rain"_s)));
    const auto shownFont = [this] { return holder(0).arrTextField().first()->defaultFormat().family.value_or(QString()); };
    const QString former = shownFont();
    presentation::ThemeUtils::applyThemeToAllSlides(u"com.orvane.blue"_s, u"com.orvane.red"_s);
    rehearsal->runFor(2000);
    // Without this the next check would also pass if the title had been in the new font from the
    // start.
    EXPECT_NE(shownFont(), former);
    EXPECT_EQ(shownFont(), presentation::ThemeUtils::getCurrentDocThemeData().descendant(u"titletext"_s).attribute(u"fontFamily"_s));
}

TEST_F(PagesOnSlides, ARetypedTextIsOneStepWithTheGrowthOfItsBox)
{
    show(Use::Edit, PageFixture::control(STR_TEXTHOLDER, {}, PageFixture::text(u"Sun"_s)) + growing); // neither has an id
    const QString before = rehearsal->xml();
    tap(u"Rain"_s);
    headless.type(u"Rain on every roof"_s);
    headless.click(900, 700);
    EXPECT_EQ(view().data().text(), u"SunRain on every roof"_s);
    EXPECT_EQ(holder(1).intEditText(), -1);
    const double grown = holder(1).width();
    EXPECT_GT(grown, 150);

    // One undo has to restore the text and the width together, down to identical XML.
    strike(u"Ctrl+Z"_s);
    EXPECT_EQ(rehearsal->xml(), before);
    EXPECT_TRUE(placeOf(u"Rain"_s));
    strike(u"Ctrl+Y"_s);
    EXPECT_EQ(holder(1).width(), grown);
    EXPECT_TRUE(placeOf(u"Rain on every roof"_s));
    EXPECT_EQ(logged, QStringList());
}

TEST_F(PagesOnSlides, AnAudienceEditsNothingAndNoPageOutlivesItsSlide)
{
    show(Use::Present, growing);
    tap(u"Rain"_s);
    strike(u"Tab"_s);
    EXPECT_FALSE(as<TextField>(headless->focus()));
    // A weak reference does not keep the page alive, so it turns null once the last owner lets go.
    const Weak<Page> page = view().uiCurrentPage();
    open(slide(u"Another"_s));
    EXPECT_FALSE(page);
}

TEST_F(PagesOnSlides, ThemeTextsTakeTheThemesFontUnlessOneWasChosen)
{
    const auto named = [](const QString& name, const QString& format) {
        return PageFixture::control(STR_TEXT, u"name='%1'"_s.arg(name), PageFixture::text(u"a"_s, {}, u"size='20' font='Alike' "_s + format));
    };
    show(Use::Edit, named(u"title"_s, {}) + named(u"title"_s, u"fontName='Alike'"_s) + named(u"note"_s, {}));
    // Arial set this way does not count as a chosen font: applyDocTheme() still puts Bitter in its
    // place. The second title keeps Alike because its format carries fontName, the note because it
    // is not named title.
    holder(0).setTextProperty(PROP_TEXT_FONT, u"Arial"_s, 0);
    view().applyDocTheme();
    rehearsal->runFor(100);
    QStringList families;
    for (int index = 0; index < 3; ++index)
        families += *holder(index).arrTextField().first()->format().family;
    EXPECT_EQ(families.join(u' '), u"Bitter Alike Alike"_s);
}

TEST_F(PagesOnSlides, PicturesReachTheDocumentAndRequestsAnEditorsTools)
{
    registerClass<Tool>(Tool::registeredName);
    registerClass<SelectorTool>(SelectorTool::registeredName);
    registerClass<Operations>(Operations::registeredName);
    registerClass<Manager>(Manager::registeredName);
    show(Use::Edit, twoCells);
    for (const QString& path : { u"Pictures/a.png"_s, u"Pictures/b.png"_s }) {
        ASSERT_TRUE(JQModel::instance().getSroredImage(path));
        EXPECT_EQ(JQModel::instance().getSroredImage(path)->baImage, disk.read(u"talk/"_s + path));
    }

    JQModel::instance().editorController = make<Manager>();
    // Two clicks at one point make a double click. x = 50 lies on the picture of cell 0 and asks
    // to edit it; 350 lies in the empty cell 2 and asks for a choice of image.
    for (const double x : { 50, 50, 350, 350 }) {
        const QPointF point = view().toStage({ x, 50 });
        headless.click(point.x(), point.y());
    }
    // No index is passed here; the 2 in new2 comes from the cell double-clicked last.
    view().addImageHandler(u"new"_s, {});
    // The model is a singleton and would otherwise carry the manager into later tests.
    JQModel::instance().editorController = nullptr;
    EXPECT_EQ(calls.join(u','), u"position,hide,edit g,position,choose,new2"_s);
}

} // namespace rillex::infographics

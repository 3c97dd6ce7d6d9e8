/*
 * Follows pictures and icons from the scratch folder or the model into image holders, icon holders
 * and grids. The expected numbers follow from the picture's size, its area and the fitting rule,
 * and are checked as clip strings, bounds or pixels of the stage. Double clicks are checked
 * through the events that reach the page, and the last tests look at what the model's image store
 * keeps.
 */
#include "infographics/controls/fxg_multiple_image_placeholder.h"
#include "infographics/controls/grid.h"
#include "infographics/controls/picture_fit.h"
#include "infographics/page_fixture.h"
#include "runtime/object/boxed.h"

#include <QDeadlineTimer>
#include <QThread>

namespace rillex::infographics {

namespace {

struct Pictures : PageFixture {
    Pictures()
    {
        writePicture(u"Pictures/wide.png"_s, { 400, 100 }, 0xff0000);
        writePicture(u"tall.png"_s, { 20, 80 }, 0x00ff00);
    }

    // Call it after build() or show(), since it listens on the current page. trimmed() drops the
    // blanks left when a request carries no bounds, as in replaceImage 2.
    void listen()
    {
        for (const QString& type : { EVENT_EDIT_IMAGE, EVENT_REPLACE_IMAGE, EVENT_ADD_IMAGE_IN_GRID }) {
            page->addEventListener(type, [this](Event& event) {
                const Value data = static_cast<UIEvent&>(event).data;
                asked = u"%1 %2 %3"_s.arg(event.type(), data[u"index"_s].toText(), data[u"bounds"_s].toText()).trimmed();
            });
        }
    }

    const QString holding = u"holdType='Image' holdImage='true' "_s;
    QString asked;
};

} // namespace

TEST(PictureFit, FollowsItsRule)
{
    // With rule 0, 200 by 200 in 100.9 by 50 becomes 50 by 50, centred in whole pixels at (100 -
    // 50) / 2 = 25. Rule 2 covers the area, so 100 by 200 in 400 by 300 grows to 400 by 800 at
    // -250; the 800 by 600 picture comes out at 533 by 300, wider than its own proportions. Rule 1
    // keeps the size but starts at 0 where rule 9 centres at -100.
    const struct {
        int rule;
        QSizeF picture, area;
        QRectF place;
    } cases[] {
        { 0, { 200, 200 }, { 100.9, 50 }, { 25, 0, 50, 50 } },
        { 1, { 300, 50 }, { 100, 100 }, { 0, 25, 300, 50 } },
        { 2, { 800, 600 }, { 400, 300 }, { -66, 0, 533, 300 } },
        { 2, { 200, 100 }, { 400, 300 }, { -100, 0, 600, 300 } },
        { 2, { 100, 200 }, { 400, 300 }, { 0, -250, 400, 800 } },
        { 3, { 50, 100 }, { 100, 100 }, { 0, -50, 100, 200 } },
        { 4, { 50, 200 }, { 100, 100 }, { 37, 0, 25, 100 } },
        { 9, { 300, 50 }, { 100, 100 }, { -100, 25, 300, 50 } },
    };
    for (const auto& each : cases) {
        const PictureFit fit = PictureFit::byRule(each.rule, each.picture, each.area, { 400, 300 });
        EXPECT_EQ(QRectF(fit.offset, fit.size), each.place) << "rule " << each.rule;
    }
}

TEST_F(Pictures, OneSlotNotesItsClipAndIsCutToItsMask)
{
    Control& frame
        = show(control(STR_IMAGEHOLDER, holding + u"height='200' imagecount='1' iconImageName1='Pictures/wide.png' imagebounds1='0,0,100,200'"_s,
            artwork(box({ 0, 0, 100, 200 }, u"id='placeholder1'"_s))));
    // The clip is x, y and the two scales. To cover 100 by 200, the 400 by 100 picture is doubled
    // to 800 by 200, so x is (100 - 800) / 2 = -350. At scale 1 it ends at y = 100, which leaves
    // 150 white.
    EXPECT_EQ(frame.getProperty(PROP_IMAGE_CLIP), u"-350,0,2,2"_s);
    EXPECT_EQ(headless.pixel(50, 150), 0xff0000u);
    EXPECT_EQ(headless.pixel(110, 150), 0xffffffu);
    frame.setNodeProperty(PROP_IMAGE_CLIP, u"0,0,1,1"_s);
    EXPECT_EQ(headless.pixel(50, 150), 0xffffffu);
}

TEST_F(Pictures, SeveralSlotsAreEachCoveredAndAnswerDoubleClicks)
{
    QString areas, masks;
    const QStringList names { u"Pictures/wide.png"_s, u"tall.png"_s, {} };
    for (int i = 0; i < 3; ++i) {
        areas += u" iconImageName%1='%2' imagebounds%1='%3,0,100,100'"_s.arg(i + 1).arg(names[i]).arg(100 * i);
        masks += box({ 100 * i, 0, 100, 100 }, u"id='placeholder%1'"_s.arg(i + 1));
    }
    // build() rather than show(), so the load listener is in place before run() lets the pictures
    // arrive. The width of 600 against 300 doubles the slots to 200 each on stage.
    build(control(STR_IMAGEHOLDER, holding + u"width='600' actualWidth='300' imagecount='3'"_s + areas, artwork(masks)));
    QStringList loaded;
    page->childAt(0)->addEventListener(
        EVENT_IMAGE_LOAD_COMPLETE, [&](Event& event) { loaded += static_cast<UIEvent&>(event).data[u"fileName"_s].toText(); });
    run();
    loaded.sort();
    EXPECT_EQ(loaded, names.first(2));
    EXPECT_EQ(headless.pixel(190, 95), 0xff0000u);
    EXPECT_EQ(headless.pixel(390, 95), 0x00ff00u);
    EXPECT_NE(headless.pixel(500, 50), 0xffffffu) << "the default picture";
    EXPECT_EQ(page->getChildrenByIndex(0)->getProperty(PROP_IMAGE_CLIP), QString());

    listen();
    doubleClick(350, 50);
    // Bounds are reported in the artwork's units, not the doubled ones of the stage.
    EXPECT_EQ(asked, u"editImage 1 100,0,100,100"_s);
    doubleClick(500, 50);
    EXPECT_EQ(asked, u"replaceImage 2"_s);
}

TEST_F(Pictures, IconsAreFittedAndColouredOnACopy)
{
    Xml icon = parseXml(artwork(box({ 0, 0, 50, 50 }, u"name='path1'"_s) + box({ 0, 50, 50, 50 }, u"name='path3'"_s)));
    icon.setAttribute(u"viewWidth"_s, 50);
    icon.setAttribute(u"viewHeight"_s, 100);
    // Stored once for the four cases. The last expects the original blue, so the earlier colours
    // must not have reached the stored icon.
    model.storeIcon(u"Two"_s, icon);
    const struct {
        QString attributes, written;
        quint32 upper, lower;
    } cases[] {
        { u"name='DISC'"_s, u"0x24476B,0x8FC4E8"_s, 0x24476b, 0x8fc4e8 },
        { u"iconColor='0x111111,0x222222'"_s, u"0x111111,0x222222"_s, 0x111111, 0x222222 },
        { u"iconColor='0xFF0000'"_s, u"0xFF0000"_s, 0xff0000, 0xff0000 },
        { u"name='unlisted'"_s, {}, 0x0000ff, 0x0000ff },
    };
    for (const auto& each : cases) {
        const auto& holder = show<FXGMultipleImagePlaceholder>(control(STR_ICONHOLDER,
            u"width='200' actualWidth='100' holdType='icon' holdIcon='true' iconImageName1='Two' iconbounds1='0,0,100,100' "_s + each.attributes));
        // The 50 by 100 icon fits its area at full height, and the doubled width makes it 100
        // wide, at (200 - 100) / 2 = 50.
        EXPECT_EQ(holder.spIcon()->boundsIn(&holder), QRectF(50, 0, 100, 100));
        EXPECT_EQ(holder.getProperty(PROP_ICON_COLOR), each.written);
        EXPECT_EQ(std::pair(headless.pixel(100, 25), headless.pixel(100, 75)), std::pair(each.upper, each.lower));
    }
}

TEST_F(Pictures, GridCellsHaveGuttersAndRulesOfTheirOwn)
{
    Grid& grid = show<Grid>(control(STR_GRID, u"width='300' height='200'"_s, uR"(<columns>
        <item percentWidth="50" imagePath="Pictures/wide.png"/>
        <rows percentLeft="50" percentWidth="50">
            <item percentHeight="50" imagePath="Pictures/wide.png" scaleTypeIndex="0"/><item percentTop="50" percentHeight="50"/>
        </rows></columns>)"_s));
    EXPECT_EQ(drawn, 1);
    // Gutters are 10 at the grid's edge and 5 on either side of an inner border: cell 0 runs from
    // 10 to 145, cell 2 from 155 to 290. At 1.8 the wide picture is 720 by 180, so its x is (135 -
    // 720) / 2 = -292.5.
    EXPECT_EQ(grid.getImageBounds(0), u"10,10,135,180"_s);
    EXPECT_EQ(grid.getImageBounds(2), u"155,105,135,85"_s);
    EXPECT_EQ(grid.getProperty(PROP_IMAGE_CLIP), u"-292.5,0,1.8,1.8"_s);
    // Rule 0 shows the picture whole in cell 1, about 34 high in the middle of 85, so y = 15 is
    // blank there and 50 is red.
    EXPECT_EQ(QList({ headless.pixel(140, 15), headless.pixel(150, 50), headless.pixel(200, 15), headless.pixel(200, 50) }),
        QList<quint32>({ 0xff0000, 0xffffff, 0xffffff, 0xff0000 }));

    listen();
    doubleClick(200, 150);
    EXPECT_EQ(asked, u"addImageInGrid 2"_s);
    doubleClick(200, 15);
    EXPECT_EQ(asked, u"editImage 1 155,10,135,85"_s);
    grid.setNodeProperty(PROP_W, u"200"_s);
    EXPECT_EQ(grid.getImageBounds(1), u"105,10,85,85"_s);
}

TEST_F(Pictures, ThoseThatAnEditorChoosesTakeThePlaceOfTheFormerOnes)
{
    auto& frame = show<FXGMultipleImagePlaceholder>(
        control(STR_IMAGEHOLDER, holding + u"imagecount='1' iconImageName1='Pictures/wide.png' imagebounds1='0,0,100,100'"_s,
            artwork(box({ 0, 0, 100, 100 }, u"id='placeholder1'"_s))));
    // The clip is cleared along with the name, since the old one was worked out for the wide
    // picture.
    frame.setNodeProperties({ { u"iconImageName1"_s, u"tall.png"_s }, { PROP_IMAGE_CLIP, {} } });
    frame.updateImage(0);
    run();
    EXPECT_EQ(frame.arrImages().size(), 1);
    EXPECT_EQ(headless.pixel(95, 95), 0x00ff00u);

    Grid& grid = show<Grid>(control(STR_GRID, {}, u"<rows><item percentHeight='100'/></rows>"_s));
    grid.setImageProperty(0, u"tall.png"_s);
    EXPECT_EQ(headless.pixel(80, 50), 0x00ff00u);
    grid.setImageProperties(PROP_IMAGE_CLIP, u"0,0,1,1"_s);
    // Unscaled, the 20 by 80 picture covers x from 10 to 30, so 80 is blank.
    EXPECT_EQ(std::pair(headless.pixel(20, 50), headless.pixel(80, 50)), std::pair(0x00ff00u, 0xffffffu));
}

TEST_F(Pictures, AreGivenBackOnceNoControlShowsThem)
{
    const QString cell = u"<rows><item percentHeight='100' imagePath='%1'/></rows>"_s;
    show(control(STR_GRID, {}, cell.arg(u"Pictures/wide.png")));
    show(control(STR_GRID, {}, cell.arg(u"tall.png")));
    const QStringList shown { u"tall.png"_s };
    const QDeadlineTimer patience(5000); // the thread that has loaded a picture can hold it a moment longer
    // If the store does not come to match in time, the loop ends and the check after it fails.
    for (model.releaseUnusedImages(); model.arrAllImages.keys() != shown && !patience.hasExpired(); model.releaseUnusedImages())
        QThread::msleep(1);
    EXPECT_EQ(model.arrAllImages.keys(), shown);
}

TEST_F(Pictures, PackagedOnesNeedNoLoad)
{
    model.fnGetExportAssets = [this](const QString&, const QString& kind) { return kind == u"png" ? boxed(model.bmpdDefaultImage) : Value(); };
    build(control(STR_GRID, {}, u"<rows><item percentHeight='100' imagePath='Pictures/packaged.png'/></rows>"_s));
    // No run() comes before this: the page is drawn by the time build() returns.
    EXPECT_EQ(drawn, 1);
    EXPECT_FALSE(model.image(u"Pictures/packaged.png"_s).isNull());
}

} // namespace rillex::infographics

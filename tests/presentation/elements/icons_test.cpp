/*
 * Checks how icons are found, fitted into their box, coloured and reported as complete. One icon
 * is put on the stage for each test, and its completion events are counted at the stage. Loading
 * needs settle() and the delayed report needs the clock to advance, so wait() does both, in that
 * order.
 */
#include "element_scene.h"
#include "presentation/elements/icons/graphic_place_holder.h"
#include "presentation/elements/icons/icon_sprite.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

class Icons : public ElementScene {
protected:
    // The model outlives the fixture, so a hook set by one test would otherwise serve icons to the
    // next.
    ~Icons() override { JQModel::instance().fnGetExportAssets = nullptr; }

    void wait(double milliseconds)
    {
        headless.settle();
        headless.advance(milliseconds);
    }
    static Xml node(const QString& path) { return parseXml(uR"(<icon path="%1"/>)"_s.arg(path)); }

    IconSprite& icon = *headless->addChild(make<IconSprite>());
    const int& completions = count(headless.stage(), Event::Complete);
};

} // namespace

TEST_F(Icons, AreFittedColouredInTheirMainPartAndReportedHalfASecondLater)
{
    icon.setSize(1000, 400);
    icon.draw(node(u"places/City"_s)); // given up for the next one
    icon.draw(node(u"HomeWater"_s));
    wait(480);
    EXPECT_EQ(completions, 0);
    wait(80);
    EXPECT_EQ(completions, 1);
    // The square icon takes the smaller side, 400, and is centred from x (1000 - 400) / 2 = 300,
    // so x 290 still shows the page.
    EXPECT_EQ(std::tuple(icon.numWidth(), headless.pixel(400, 300), headless.pixel(500, 180), headless.pixel(290, 200)),
        std::tuple(400.0, 0x9aa2a6u, 0x8fd3f4u, 0xffffffu));

    icon.setIconColor(0xff0000);
    icon.update();
    wait(50);
    EXPECT_EQ(std::pair(headless.pixel(400, 300), headless.pixel(500, 180)), std::pair(0xff0000u, 0x8fd3f4u));
}

TEST_F(Icons, ThatCannotBeHadStillReport)
{
    for (const QString& path : { u"NoSuchIcon"_s, u"../../../../../resources/ui/vxstyles"_s, u""_s }) {
        // A copy is needed, as completions is a reference that goes on counting.
        const int before = completions;
        icon.draw(node(path));
        wait(1000);
        EXPECT_EQ(completions, before + 1);
        EXPECT_EQ(icon.numWidth(), 0);
    }
    EXPECT_EQ(logged.size(), 2);
}

TEST_F(Icons, OfTheHostComeFirstAndAreMeasuredWhereTheyNameNoSize)
{
    JQModel::instance().fnGetExportAssets = [](const QString& key, const QString&) {
        return key != u"//icons/fxg/Drop.xml" ? Xml() : parseXml(uR"(<Graphic xmlns="urn:rillex/fxg/2008">
            <Path name="path1" data="M10 10H60V60H10Z"><fill><SolidColor/></fill></Path></Graphic>)"_s);
    };
    icon.setSize(100, 40);
    icon.draw(node(u"Drop"_s));
    wait(50);
    // The path measures 50 x 50 and starts at (10, 10). Fitted to the height it is 40 x 40, its
    // own offset is gone, and (100 - 40) / 2 = 30 centres it.
    EXPECT_EQ(icon.childAt(0)->boundsIn(&icon), QRectF(30, 0, 40, 40));
}

TEST_F(Icons, ASlidesOwnPlaceholderShowsItsImagePathInItsColour)
{
    GraphicPlaceHolder& holder = *headless->addChild(make<GraphicPlaceHolder>());
    holder.setSize(100, 100);
    // The last two rows differ only in colour, so an unchanged path must still take the new one.
    for (const auto& [path, color] :
        { std::pair(u"Drop"_s, 0x00ff00u), { u"/icons/fxg/Heart.xml"_s, 0x0000ffu }, { u"/icons/fxg/Heart.xml"_s, 0xff0000u } }) {
        holder.setPlaceholderColor(color);
        holder.setData(parseXml(uR"(<placeholder iconImagePath="%1"/>)"_s.arg(path)));
        wait(50);
        EXPECT_EQ(headless.pixel(50, 55), color);
    }
}

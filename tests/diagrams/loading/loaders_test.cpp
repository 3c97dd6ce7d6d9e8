/*
 * Drives the loaders of diagram assets against files, a local server and a host callback, and
 * checks what listeners and the shared model see afterwards. A test writes its files or sets its
 * answers, starts a load, and calls settle() so that pending work ends before it looks. Results
 * land in the model or arrive as events, and failures in `logged`, whose size is compared so that
 * a silent or doubled report shows. The assets loader and the presentation and chart models are
 * shared instances, not made by the tests.
 */
#include "charts/model/chart_model.h"
#include "diagrams/catalogue/menus.h"
#include "diagrams/diagram_test.h"
#include "diagrams/loading/corporate_asset_loader.h"
#include "diagrams/loading/diagram_assets_loader.h"
#include "diagrams/loading/diagram_loader.h"
#include "diagrams/loading/font_loader.h"
#include "diagrams/model/ui_event.h"
#include "local_server.h"
#include "presentation/model/jq_model.h"
#include "runtime/text/fonts.h"

namespace rillex::diagrams {
namespace {

using Loaders = DiagramTest;

// Two requests made before settling share one load: its failure raises one event but still answers
// both callers, giving (1, 2). The failure is not kept, so the third request reads the file
// written meanwhile, and the fourth finds the shape already held: (3, 4).
TEST_F(Loaders, OneLoadServesAllAndAFailedOneIsTriedAgain)
{
    DiagramAssetsLoader& loader = DiagramAssetsLoader::instance();
    const QString path = u"/disc.xml"_s;
    const auto listener = make<Object>();
    int events = 0;
    int answers = 0;
    loader.addEventListener(path, { listener.get(), [&](Event&) { ++events; } });
    const auto ask = [&] { loader.initLoadShapes(STR_RESOURCES_PATH.get(), path, STR_SHAPE, [&] { ++answers; }); };

    ask();
    ask();
    settle();
    EXPECT_EQ(std::pair(events, answers), std::pair(1, 2));
    ASSERT_EQ(logged.size(), 1);
    EXPECT_TRUE(logged[0].startsWith(u"Shapes FXG Loading failed..."_s) && logged[0].contains(path));

    write(u"disc.xml"_s, "<Graphic/>");
    ask();
    settle();
    EXPECT_TRUE(model().arrLoadedShape.value(path));
    ask();
    EXPECT_EQ(std::pair(events, answers), std::pair(3, 4)); // inside the call
}

TEST_F(Loaders, TheHostIsAskedFirstAndNoPathLeavesItsRoot)
{
    QStringList asked;
    // An empty Value sends the loader on to the files; the held element is taken as the asset
    // itself, so it is in the model without settle().
    model().fnGetExportAssets = [&](const QString& key, const QString& kind) {
        asked.append(key + u' ' + kind);
        return key.contains(u"drop"_s) ? Value(u"<held/>"_s) : Value();
    };
    DiagramAssetsLoader& loader = DiagramAssetsLoader::instance();
    loader.initLoadShapes({}, u"/drop.xml"_s, STR_ICONS);
    EXPECT_EQ(model().arrLoadedShape.value(u"/drop.xml"_s).name(), u"held"_s);

    // This file exists one level above the corporate root `own`, so its absence from the model
    // comes from the refused path and not from a missing file.
    write(u"secret.xml"_s, "<secret/>");
    write(u"own/a.xml"_s, "<a/>");
    STR_CORPORATE_PATH.set(STR_RESOURCES_PATH.get() + u"/own"_s);
    loader.initLoadAnimation(u"a.xml"_s, {}, Assets::Corporate);
    loader.initLoadDiagramData(u"Sly"_s, u"/../secret.xml"_s, Assets::Corporate);
    settle();
    EXPECT_TRUE(model().arrLoadedAnimation.has(u"a.xml"_s));
    EXPECT_FALSE(model().arrLoadedDiagramData.has(u"Sly"_s));
    EXPECT_EQ(asked.mid(0, 2).join(u','), u"/iconResources/drop.xml xml,/diagramResources/a.xml xml"_s);
}

TEST_F(Loaders, ADiagramHearsOfItsThemeOnceWhateverIsMissing)
{
    // An unknown theme name falls back to the Turquoise entry. A listed theme whose file is absent
    // keeps its name and comes with empty data, hence `lost:`.
    model().xmlThemesMenu = xml(R"(<themes><t name="mnoHighlightWhitebgTurquoise" xml="usual.xml"/><t name="lost" xml="lost.xml"/></themes>)");
    write(u"usual.xml"_s, "<usual/>");
    write(u"styles/heroText/Hero.xml"_s, "<styles/>");
    const auto loader = make<DiagramLoader>();
    QStringList themes;
    loader->addEventListener(EVENT_UPDATE_COMPONENT_THEME, [&](Event& event) {
        const Value& data = static_cast<UIEvent&>(event).data;
        themes.append(data[u"themeName"_s].toText() + u':' + data[u"themeData"_s].toXml().name());
    });
    loader->diagramCategory = STR_CATEGORY_HERO_TEXT;
    loader->defaultUniqueStyle = u"Night"_s;

    loader->diagramName = u"Hero"_s;
    loader->themeName = u"unknown"_s;
    loader->initLoad();
    loader->initLoad(); // replaces the first run
    settle();
    EXPECT_TRUE(model().arrDiagramStyle.has(u"Hero"_s));
    EXPECT_TRUE(logged.isEmpty());

    // Neither the style nor the theme file exists here, so two failures are logged, yet the event
    // still comes.
    loader->diagramName = u"Styleless"_s;
    loader->themeName = u"lost"_s;
    loader->initLoad();
    settle();
    EXPECT_EQ(themes.join(u' '), u"mnoHighlightWhitebgTurquoise:usual lost:"_s);
    EXPECT_EQ(logged.size(), 2);
}

TEST_F(Loaders, AnOrganisationsCataloguesComeInOrderAndPastFailures)
{
    // The styles catalogue gets XML that cannot be parsed; other requests get a root with two
    // children, which is the 2 expected of the chart list.
    LocalServer server([](const LocalServer::Request& request) {
        return LocalServer::ok(request.target.endsWith("SupportedShapesStyles.xml") ? "<broken" : "<own><a/><b/></own>");
    });
    presentation::JQModel::instance().strS3BaseUrl = server.address();
    presentation::JQModel::instance().strCorporateId = u"42"_s;
    {
        const auto loader = make<CorporateAssetLoader>(); // nobody needs to hold it
        record(*loader, { Event::Complete });
        loader->initLoading(DiagramUtils::getCorporateAssetsToLoad(STR_NON_LINEAR, STR_CATEGORY_HERO_IMAGES) << u"chartList.xml"_s);
    }
    settle();

    EXPECT_EQ(told(), Event::Complete);
    ASSERT_EQ(server.requests().size(), 4);
    EXPECT_EQ(server.requests().first().target, "/companies/42/flex/orvane/assets/projectResources/initialpresentation/heroimagesmenu.xml");
    // The exchange takes the list out of the shared chart model, so later tests do not find it
    // there.
    EXPECT_EQ(std::exchange(charts::ChartModel::instance().xmlCorporateChartList, {}).size(), 2);
    // Catalogues that have been loaded are no longer listed; the one that failed stays on the
    // list.
    EXPECT_EQ(
        DiagramUtils::getCorporateAssetsToLoad(STR_NON_LINEAR, STR_CATEGORY_HERO_IMAGES), QStringList { u"diagrams_SupportedShapesStyles.xml"_s });
    EXPECT_EQ(logged.size(), 1);
}

TEST_F(Loaders, AListOfFontsEndsWhateverFails)
{
    write(u"OurHand/library.xml"_s, R"(<library><font name="Our Hand" family="Roboto"/></library>)");
    const auto loader = make<FontLoader>();
    record(*loader, { EVENT_FONT_LOAD_COMPLETE });
    loader->loadFonts({ u"No Such"_s, u"Our Hand"_s });
    settle();
    EXPECT_EQ(told(), EVENT_FONT_LOAD_COMPLETE);
    EXPECT_TRUE(fonts::isRegistered(u"Our Hand"_s));
    ASSERT_EQ(logged.size(), 1);
    // Taking the entry empties the log, so the silent run below can expect nothing in it.
    EXPECT_TRUE(logged.takeFirst().startsWith(u"Font loading is failed..@"_s));

    model().boolSilentOnFontFails = true;
    loader->loadFonts({ u"No Such"_s });
    settle();
    EXPECT_EQ(told(), EVENT_FONT_LOAD_COMPLETE);
    EXPECT_TRUE(logged.isEmpty());
}

} // namespace
} // namespace rillex::diagrams

/*
 * Checks the loading side of the chart model (XML files, icons, pictures, asset packages, fonts),
 * then the screen scale and the links between the menus. A test writes files into the folder that
 * ModelFixture lays over the resources and asks a loader or manager for them. It then lets
 * headless.settle() bring the pending answers before it compares what listeners gathered with the
 * log. The model and the managers are shared instances, so model members go through change() where
 * they must be put back afterwards.
 */
#include "charts/model/model_fixture.h"

#include "charts/model/chart_asset_manager.h"
#include "charts/model/chart_event_constants.h"
#include "charts/model/icon_library.h"
#include "charts/model/image_loader.h"
#include "charts/model/xml_loader.h"
#include "runtime/text/fonts.h"

using namespace rillex;
using namespace rillex::charts;

namespace {

struct ChartLoading : ModelFixture {
    EventListener note(const QString& word)
    {
        return { listener.get(), [this, word](Event&) { heard += word; } };
    }
    // Starts a request and returns without waiting; the answer lands in files through the
    // listener. A failed load is meant to add an empty Xml as well, so the size of files counts
    // answers, not successes.
    void loadXml(const QString& path, const QString& identity = u"item_0_0"_s)
    {
        const auto loader = make<XMLLoader>();
        loader->rootPath = folder().pathOf(u"root"_s);
        loader->assetName = path;
        loader->identityName = identity;
        loader->addEventListener(XMLLoader::XML_LOAD_COMPLETE, [this](Event& event) { files += as<DataEvent>(&event)->data.toXml(); });
        // An empty path is passed on bare. With the root in front it would name the folder instead
        // of asking for nothing.
        loader->loadAsset(path.isEmpty() ? path : loader->rootPath + path);
    }

    Ref<Object> listener = make<Object>();
    QStringList heard;
    XmlList files;
};

TEST_F(ChartLoading, EachAskerGetsItsOwnCopyAndTheFileIsListedOnce)
{
    change(model.arrExportPathList, QList<ExportPath>());
    folder().write(u"root/drop.xml"_s, "<Graphic/>");
    loadXml(u"/drop.xml"_s, u"icon_0_0"_s);
    loadXml(u"/drop.xml"_s, u"icon_1_0"_s);
    headless.settle();
    ASSERT_EQ(files.size(), 2);
    EXPECT_EQ(files[1].name(), u"Graphic");
    // Both trees come from the same text, so this comparison has to tell nodes apart, not
    // contents. A shared tree would let one asker's edits reach the other.
    EXPECT_FALSE(files[0] == files[1]);
    ASSERT_EQ(model.arrExportPathList.size(), 1);
    // The list takes the name under iconResources/, not the place on disk, which is root/drop.xml.
    EXPECT_EQ(model.arrExportPathList[0].name, u"iconResources/drop.xml");
}

TEST_F(ChartLoading, AFileThatCannotBeHadIsAnsweredWithNothing)
{
    change(model.arrExportPathList, QList<ExportPath>());
    folder().write(u"root/broken.xml"_s, "<Graphic");
    folder().write(u"outside.xml"_s, "<secret/>");
    // Four ways to fail: no path, text that does not parse, no such file, and a file that exists
    // but lies above the root.
    for (const QString& path : { u""_s, u"/broken.xml"_s, u"/missing.xml"_s, u"/../outside.xml"_s })
        loadXml(path);
    // One request is answered before settle(), while the other three are still pending.
    EXPECT_EQ(files.size(), 1);
    headless.settle();
    EXPECT_EQ(files, XmlList(4));
    // Four failures leave three lines, so one of them is silent.
    EXPECT_EQ(logged.size(), 3);
    EXPECT_TRUE(model.arrExportPathList.isEmpty());
}

// getIcon hands out a copy, so setting color to 2 on it leaves the stored 1. Text that does not
// parse is logged and does not replace what the key already holds.
TEST_F(ChartLoading, AStoredIconOutlivesItsCopiesAndABrokenSuccessor)
{
    IconLibrary& icons = IconLibrary::instance();
    icons.storeIconXML(u"/kept"_s, u"<Graphic color='1'/>"_s);
    icons.getIcon(u"/kept"_s).setAttribute(u"color"_s, 2);
    icons.storeIconXML(u"/kept"_s, u"<Graphic"_s);
    EXPECT_EQ(icons.getIcon(u"/kept"_s).integer(u"color"_s), 1);
    EXPECT_TRUE(logged.value(0).startsWith(u"Xml could not be stored : "));
}

TEST_F(ChartLoading, APictureIsStoredOnceAndAMissingOneReportsToo)
{
    change(model.STR_APP_URL, model.chartResourcePath());
    change(model.arrChartAllImage, QHash<QString, QImage>());
    QList<int> widths;
    for (const QString& path : { u""_s, u"missing.png"_s, u"missing.png"_s, u"pattern/dimond.png"_s }) {
        const auto loader = make<ImageLoader>();
        loader->addEventListener(ImageLoader::LOAD_COMPLETE, [&](Event& event) {
            const auto* image = as<DataEvent>(&event)->data.as<LoadedImage>();
            // A failed picture arrives without a LoadedImage and counts as width 0, so it still
            // shows up in the list.
            widths += image ? image->bitmap.width() : 0;
        });
        loader->loadAsset(path);
    }
    headless.settle();
    // Sorted because the order in which the answers come is not part of what is tested.
    std::ranges::sort(widths);
    EXPECT_EQ(widths, QList<int>({ 0, 0, 0, 16 }));
    // The missing file is asked for twice but logged once.
    EXPECT_EQ(logged, QStringList { u"CHART LOAD ERROR :: MISSING PATH IS missing.png"_s });
    // Storing a null image under a known key must neither add an entry nor wipe the good picture.
    model.storeChartImage(u"pattern/dimond.png"_s, {});
    EXPECT_EQ(model.arrChartAllImage.size(), 1);
    EXPECT_FALSE(model.arrChartAllImage.value(u"pattern/dimond.png"_s).isNull());
}

TEST_F(ChartLoading, AllWhoAskForAPackageHearOfItOnceAlsoWhenItIsMissing)
{
    change(model.arrExportPathList, QList<ExportPath>());
    folder().write(u"chartResources/assets/buckets/library.xml"_s, "<library><clip name='mcTriedBucket'/></library>");
    ChartAssetManager& manager = ChartAssetManager::instance();
    for (const QString& name : { u"buckets"_s, u"absent"_s }) {
        // The second request comes before settle(), while the first may still be under way. Both
        // listeners must be served by it, each once.
        for (int chart = 0; chart < 2; ++chart) {
            manager.addEventListener(name, note(name));
            manager.getAssetFamily(name);
        }
        headless.settle();
    }
    EXPECT_EQ(heard.join(u' '), u"buckets buckets absent absent");
    EXPECT_EQ(model.arrExportPathList.size(), 2);
    EXPECT_EQ(logged.size(), 1);
    EXPECT_TRUE(artwork::has(u"mcTriedBucket"_s));
    // The package is loaded by now, so the event comes at once, without settle(). Both listeners
    // for buckets are still registered, which makes 4 + 2 = 6.
    manager.getAssetFamily(u"buckets"_s);
    EXPECT_EQ(heard.size(), 6);
}

TEST_F(ChartLoading, NoChartGoesOnBeforeItsFontsAreThere)
{
    folder().write(u"fonts/TriedSans/library.xml"_s, "<library><font name='TriedSans' face='_FontRegular' family='Roboto'/></library>");
    model.addEventListener(ChartEventConstants::EVENT_FONT_LOAD_COMPLETE,
        { listener.get(), [this](Event&) { heard += fonts::isRegistered(u"Tried Sans"_s) ? u"with"_s : u"without"_s; } });
    // Neither name has anything to wait for, so the event comes within the call, before Tried Sans
    // is registered.
    model.loadFonts({ { u"RobotoCondensed"_s }, { u"Undescribed"_s } });
    EXPECT_EQ(heard.join(u' '), u"without");

    model.arrAllFonts.insert(u"Absent"_s, { u"Absent"_s, u"Absent"_s });
    model.loadFonts({ { u"Absent"_s } });
    // The second string is the folder under fonts/ that holds the library written above.
    model.arrAllFonts.insert(u"Tried Sans"_s, { u"Tried Sans"_s, u"TriedSans"_s });
    model.loadFonts({ { u"Tried Sans"_s } });
    headless.settle();
    // The request for Absent is made first, yet its answer also says "with": completion is held
    // back until the fonts still loading are there.
    EXPECT_EQ(heard.join(u' '), u"without with with");
    EXPECT_EQ(logged.size(), 1);
}

TEST_F(ChartLoading, TheScreenDecidesTheScale)
{
    using namespace ChartConstants;
    // Changing a size to itself alters nothing but records the value, so that the scaled sizes are
    // put back at the end.
    for (int* size : { &intLineChartThickness, &intMaxLegendItemH, &intDefaultItemValueLabelH, &intDefaultValueLabelTextPad })
        change(*size, *size);
    // System, width, height and density, with the factor expected. The two Android rows share
    // their pixels and differ in density alone: 320 gives 1.75 and 250 gives 1.2.
    const std::pair<ScreenCapabilities, double> screens[] {
        { { u"iPad5"_s, 2048, 1536, 264 }, 2 },
        { { u"iPhone4"_s, 480, 320, 163 }, 0.75 },
        { { u"iPhone5"_s, 960, 640, 326 }, 1.5 },
        { { u"Android"_s, 1280, 720, 320 }, 1.75 },
        { { u"Android"_s, 1280, 720, 250 }, 1.2 },
        { { u"Linux"_s, 1280, 800, 160 }, 1.25 },
        { { u"Windows"_s, 3840, 2160, 96 }, 1 },
    };
    for (const auto& [screen, factor] : screens) {
        model.updateScreenResolution(screen, screen.screenDPI);
        EXPECT_EQ(model.appScaleFactor(), factor) << qPrintable(screen.os);
        // Counted from the base of 3 for each screen, not from the last result, and cut to a whole
        // number: 3 * 1.75 = 5.25 gives 5.
        EXPECT_EQ(intLineChartThickness, int(3 * factor));
    }
    // Read after the loop, so it speaks of the last row, Windows.
    EXPECT_TRUE(model.isDesktop);
}

// Whoever adds a type learns here what its entries still lack.
TEST_F(ChartLoading, EveryNameInTheMenusLeadsSomewhere)
{
    using namespace ChartsUtil;
    const auto exists = [](const QString& file) { return resourceFolderWith(file).read(file).has_value(); };
    const QString name = u"name"_s;
    const QString id = u"id"_s;
    // The checks are EXPECT, not ASSERT, so one run lists all gaps, and the trace names the entry
    // at fault.
    for (const Xml& chart : model.xmlChartList) {
        SCOPED_TRACE(qPrintable(chart.attribute(name)));
        const Xml type = model.chartType(chart.attribute(u"className"_s));
        EXPECT_TRUE(type);
        // An entry among the artwork is required just of types that carry the asset flag.
        EXPECT_TRUE(!type.flag(u"asset"_s) || findEntry(model.xmlMcAssets, id, type.attribute(id)));
        const Xml ownEntry = findDescendant(model.xmlChartDisplayList, name, chart.attribute(name));
        const Xml relative = findEntry(model.xmlChartList, u"className"_s, chart.attribute(u"className"_s));
        // A chart without a display entry of its own borrows that of a chart with the same
        // className.
        const Xml shown = ownEntry ? ownEntry : findDescendant(model.xmlChartDisplayList, name, relative.attribute(name));
        const QStringList maps = listIn(shown, u"layoutList"_s) + listIn(shown, u"additionalLayoutList"_s);
        // Without this a chart with no layouts would pass, as the loop below would have nothing to
        // check.
        EXPECT_FALSE(maps.isEmpty());
        for (const QString& map : maps)
            EXPECT_TRUE(findEntry(model.xmlChartGlusterList, id, map)) << qPrintable(map);
        for (const QString& icon : listIn(chart, u"icons"_s) + VOChartData().defaultIconList)
            EXPECT_TRUE(exists(u"icons/fxg/%1.xml"_s.arg(icon))) << qPrintable(icon);
    }
    // A map must lead to a layout, to an animation in the group "default" and to at least one
    // default style. Its styles in turn need a file and a themes entry, whose themes must exist
    // too.
    for (const Xml& map : model.xmlChartGlusterList) {
        SCOPED_TRACE(qPrintable(map.attribute(id)));
        EXPECT_TRUE(findEntry(model.xmlLayoutList, name, map.attribute(u"layoutName"_s)));
        EXPECT_TRUE(findEntry(model.xmlChartAnimationList, name, u"default"_s).childWith(name, map.attribute(u"animation"_s)));
        EXPECT_FALSE(listIn(map, u"defaultStyle"_s).isEmpty());
        for (const QString& style : listIn(map, u"stylesList"_s)) {
            EXPECT_TRUE(exists(u"chartResources/chartStyles/%1/style.xml"_s.arg(style))) << qPrintable(style);
            const Xml ownThemes = findEntry(model.xmlStyleThemesMenu, id, style);
            EXPECT_TRUE(ownThemes) << qPrintable(style);
            for (const QString& theme : listIn(ownThemes, u"themeList"_s))
                EXPECT_TRUE(findEntry(model.xmlChartThemesMenu, name, theme)) << qPrintable(theme);
        }
    }
}

} // namespace

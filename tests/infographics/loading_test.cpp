/*
 * Checks how fonts, pictures, charts and clips are loaded from resources on disk and from a local
 * server. Each test lays out its files or answers first, then starts a loader with a listener for
 * its completion event and calls run() to let the loading finish before it looks at the result.
 * Failures show up as a status, as a face that isn't registered or as a line in the log. Server
 * addresses are global settings and are set before a loader starts.
 */
#include "infographics/loading/font_loader.h"
#include "infographics/loading/page_assets_loader.h"
#include "infographics/page_fixture.h"
#include "local_server.h"
#include "publisher.h"
#include "runtime/asset/trusted_library.h"
#include "runtime/object/boxed.h"
#include "runtime/storage/zip_archive.h"
#include "runtime/text/fonts.h"

namespace rillex::infographics {

namespace {

// Each face goes by a name of its own, so that it shows which were registered.
QByteArray fontIndex(const QString& font, const QStringList& faces)
{
    QString index;
    // For the font Two and the face Bold this gives the name TwoBold with the face _FontBold.
    for (const QString& face : faces)
        index += u"<font name='%1%2' face='_Font%2' family='Roboto'/>"_s.arg(font, face);
    return u"<library>%1</library>"_s.arg(index).toUtf8();
}

struct Loading : PageFixture {
    // An override of this setting would outlast the test, so it is taken back here for the next
    // one.
    ~Loading() override { overrideSetting(u"publisher-key"_s, {}); }

    void loadFonts(const QStringList& names)
    {
        // Exactly one end is expected, however many fonts there are and even if some fail. The
        // listener refers to this local count, so the loading has to finish in run() before the
        // method returns.
        int ends = 0;
        const auto loader = make<FontLoader>();
        loader->addEventListener(EVENT_FONT_LOAD_COMPLETE, [&](Event&) { ++ends; });
        names.isEmpty() ? loader->loadDefaultFont() : loader->loadFonts(names);
        run();
        EXPECT_EQ(ends, 1);
    }
};

} // namespace

TEST_F(Loading, FontsRegisterTheFacesThatTheirRecordNames)
{
    layOverResources(disk.path());
    disk.write(u"fonts/TwoWords/library.xml"_s, fontIndex(u"Two"_s, { u"Regular"_s, u"Bold"_s, u"Italic"_s }));
    // This library has no bold face at all, though the record below asks for a bold italic one.
    disk.write(u"fonts/Lacking/library.xml"_s, fontIndex(u"Lacking"_s, { u"Regular"_s, u"Italic"_s }));
    loadFonts({});
    EXPECT_TRUE(fonts::isRegistered(u"Alike"_s));

    // TwoWords gets its regular face and the bold one that the record names, but not its italic
    // one. Lacking gets the regular face alone, as BoldItalic isn't in its library. "Two Words"
    // finds the folder without the space.
    model.setXmlFonts(parseXml(u"<all><font name='TwoWords' fontStyle='Bold'/><font name='Lacking' fontStyle='BoldItalic'/></all>"_s));
    loadFonts({ u"Gone"_s, u"Two Words"_s, u"Lacking"_s });
    QStringList faces = u"TwoRegular TwoBold TwoItalic LackingRegular LackingItalic"_s.split(u' ');
    faces.removeIf([](const QString& name) { return !fonts::isRegistered(name); });
    EXPECT_EQ(faces.join(u' '), u"TwoRegular TwoBold LackingRegular"_s);
    // One line is for the font that doesn't exist and one for the face that couldn't be
    // registered.
    ASSERT_EQ(logged.size(), 2);
    EXPECT_TRUE(logged[0].startsWith(u"Font loading is failed..@Gone"));
    EXPECT_EQ(logged[1], u"Exception Registering Font!Lacking"_s);
}

TEST_F(Loading, FontsFromAServerMustBeSigned)
{
    const auto archiveOf = [](const QString& font) { return zipped({ { u"library.xml"_s, fontIndex(font, { u"Regular"_s }) } }); };
    const Publisher publisher;
    // The signature is made over one archive, and the server hands it out for both fonts. For
    // Forged it is thus a real signature that belongs to other bytes.
    const QByteArray ours = archiveOf(u"Ours"_s), forged = archiveOf(u"Forged"_s), signature = publisher.sign(ours);
    LocalServer server([&](const LocalServer::Request& request) {
        if (request.target.contains(".zip.sig?ts=0."))
            return LocalServer::ok(signature);
        return LocalServer::ok(request.target.startsWith("/Ours.zip?ts=0.") ? ours : forged);
    });
    STR_FONT_PATH.set(server.address());
    // Forged comes first, so this also shows that its failure doesn't keep the next font from
    // loading.
    loadFonts({ u"Forged"_s, u"Ours"_s });
    EXPECT_TRUE(fonts::isRegistered(u"OursRegular"_s));
    EXPECT_FALSE(fonts::isRegistered(u"ForgedRegular"_s));
}

TEST_F(Loading, AssetsComeFromTheLibraryOrTheDocumentsServer)
{
    // The picture is 4 wide, and that number appears in the expected text as proof that the image
    // arrived.
    writePicture(u"p.png"_s, { 4, 3 }, 0);
    const QHash<QByteArray, QByteArray> files { { "p.png", *disk.read(u"p.png"_s) }, { "c%2Fcontent.xml", "<chart/>" } };
    LocalServer server([&](const LocalServer::Request& request) {
        // What remains after the fixed part is the name of the file. A request in another form,
        // such as one with the & of the document left as it is, matches no file and gets a 404.
        const QByteArray file = files.value(QByteArray(request.target).replace("/getDocResource.do?docId=a%26b&fileName=", ""));
        return file.isEmpty() ? LocalServer::answer("404 Not Found", {}) : LocalServer::ok(file);
    });
    STR_APP_URL.set(server.address());
    // A file that the server doesn't have ends in a fault. An unknown icon and an unknown kind
    // give neither an event nor a status.
    const std::array<QString, 3> cases[] {
        { u"icon"_s, u"Drop"_s, u"icon Drop Graphic0 success"_s },
        { u"image"_s, u"p.png"_s, u"image p.png 4 success"_s },
        { u"chart"_s, u"c"_s, u"chart  chart0 success"_s },
        { u"image"_s, u"gone.png"_s, u"fault"_s },
        { u"icon"_s, u"Gone"_s, {} },
        { u"film"_s, u"p.png"_s, {} },
    };
    for (const auto& [kind, name, expected] : cases) {
        QString told;
        const auto loader = make<PageAssetsLoader>();
        loader->addEventListener(PageAssetsLoader::EVENT_ASSET_LOAD_COMPLETE, [&](Event& event) {
            const Value asset = static_cast<UIEvent&>(event).data, data = asset[u"data"_s];
            // One pattern serves for all kinds: an icon or a chart has the name of its XML and
            // width 0, as in "chart0", and a picture has no name but a width. The path of a chart
            // is empty, hence the two spaces.
            told
                += u"%1 %2 %3%4 "_s.arg(asset[u"type"_s].toText(), asset[u"path"_s].toText(), data.toXml().name()).arg(unboxed<QImage>(data).width());
        });
        loader->loadAsset(name, u"a&b"_s, kind);
        run();
        EXPECT_EQ(told + loader->assetLoadStatus(), expected);
    }
}

TEST_F(Loading, AClipIsAnnouncedWithTheLibraryThatMakesIt)
{
    layOverResources(disk.path());
    // The clip is called mc_calm, which fits the folder calm. The same library lies in the folder
    // misnamed, where the names don't match.
    const QByteArray library = "<library><symbol name='sky' width='40' height='40' path='M0 0H40V40H0Z' color='#00FF00'/>"
                               "<clip name='mc_calm' frames='2'><layer name='sky' symbol='sky'/></clip></library>";
    for (const QString& name : { u"calm"_s, u"misnamed"_s })
        disk.write(u"infographics/clips/%1/library.xml"_s.arg(name), library);
    const std::pair<QString, QString> cases[] {
        { u"calm"_s, u"swf calm success"_s },
        { u"misnamed"_s, u"fault"_s },
        { u"gone"_s, u"fault"_s },
        { u"../clips/calm"_s, u"fault"_s },
    };
    for (const auto& [name, expected] : cases) {
        QString told;
        const auto loader = make<PageAssetsLoader>();
        loader->addEventListener(PageAssetsLoader::EVENT_ASSET_LOAD_COMPLETE, [&](Event& event) {
            const Value asset = static_cast<UIEvent&>(event).data;
            told += u"%1 %2 "_s.arg(asset[u"type"_s].toText(), asset[u"path"_s].toText());
            // The event brings the library and the name of the clip, and the listener makes the
            // clip from them, as a receiver has to.
            headless->addChild(asset[u"data"_s].as<ArtworkLibrary>()->create(asset[u"name"_s].toText()));
        });
        loader->loadAsset(name, {}, PageAssetsLoader::STR_ASSET_TYPE_SWF);
        run();
        EXPECT_EQ(told + loader->assetLoadStatus(), expected);
    }
    // The symbol fills 40 by 40 with green, so the pixel in its middle shows that the clip was
    // really drawn.
    EXPECT_EQ(headless.pixel(20, 20), 0x00ff00u);
    // The three faults leave one line each, and the success leaves none.
    EXPECT_EQ(logged.size(), 3);
}

} // namespace rillex::infographics

/*
 * Drives a SlideAssetsLoader against a local HTTP server whose answers come from one static
 * function, with its files kept in a temporary folder. A test calls loadAsset, lets the stage
 * settle, and then compares the events gathered in told, the loader's status and the stored files.
 * The model, the current Storage and the log sink are shared by the whole process, so the fixture
 * sets them when it is built and puts them back when it goes.
 */
#include "local_server.h"
#include "printers.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/event/data_event.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"
#include "runtime/paint/png.h"
#include "runtime/storage/storage.h"
#include "suite/model/manage_model.h"
#include "suite/store/air_web_utils.h"
#include "suite/store/slide_assets_loader.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

namespace rillex::suite {

namespace {

struct SlideAssets : testing::Test {
    SlideAssets()
    {
        Storage::setCurrent(Storage::below(Folder(scratch.path())));
        model.appBaseURL = server.address();
        model.appVersionType = u"air"_s;
        model.isNetStatus = true;
        setLogSink([](const QString&) {});
        loader->addEventListener(SlideAssetsLoader::EVENT_ASSET_LOAD_COMPLETE, [this](Event& event) {
            const Value asset = static_cast<DataEvent&>(event).data;
            told += asset[u"type"_s].toText() + u':' + asset[u"path"_s].toText();
            // Answers may arrive in any order; sorting lets the tests compare one fixed text.
            told.sort();
        });
    }

    ~SlideAssets() override
    {
        model.appBaseURL = model.appVersionType = QString();
        model.isNetStatus = false;
        setLogSink({});
        Storage::setCurrent(Storage::ofThisMachine());
    }

    static LocalServer::Answer answer(const LocalServer::Request& request)
    {
        if (!request.target.startsWith("/getDocResource.do?docId=7&fileName="))
            return LocalServer::answer("404 Not Found", {});
        QImage picture(4, 3, QImage::Format_RGB32);
        picture.fill(Qt::red);
        // The test for broken comes first, so the picture and the chart of that name both get a
        // lone angle bracket, which is neither a PNG nor well-formed XML.
        return LocalServer::ok(request.target.contains("broken") ? "<" : request.target.endsWith(".xml") ? "<chart/>" : encodePng(picture));
    }

    QTemporaryDir scratch;
    HeadlessStage headless;
    LocalServer server { answer };
    ManageModel& model = ManageModel::instance();
    const Ref<SlideAssetsLoader> loader = make<SlideAssetsLoader>();
    QStringList told;
};

} // namespace

TEST_F(SlideAssets, ComeFromTheServerOnceAndKeepTheirNames)
{
    for (int round = 0; round < 2; ++round) {
        loader->loadAsset(u"Pictures/a.png"_s, u"7"_s, u"image"_s);
        loader->loadAsset(u"Pictures/b.PNG"_s, u"7"_s, u"image"_s);
        loader->loadAsset(u"use"_s, u"7"_s, u"chart"_s);
        headless.settle();
        EXPECT_EQ(std::exchange(told, {}).join(u' '), u"chart: image:Pictures/a.png image:Pictures/b.PNG"_s);
    }
    // Two rounds of three loads tell the same events but make three requests in all, so the second
    // round does without the server.
    EXPECT_EQ(server.requests().size(), 3);
    EXPECT_EQ(loader->assetLoadStatus(), u"Success"_s);
    EXPECT_TRUE(AIRWebUtils::workingFolder().read(u"Pictures/a.png"_s)->startsWith("\x89PNG"));
    // The server sends PNG bytes for both pictures, yet this one is stored with the JPEG marker FF
    // D8 in front: the content is converted while the name stays.
    EXPECT_TRUE(AIRWebUtils::workingFolder().read(u"Pictures/b.PNG"_s)->startsWith("\xff\xd8"));
}

TEST_F(SlideAssets, AFailureShowsOnlyInTheStatus)
{
    const struct {
        QString name, kind;
        bool isOnline;
    } cases[] {
        { u"a.png"_s, u"image"_s, false },
        { u"broken.png"_s, u"image"_s, true },
        { u"broken"_s, u"chart"_s, true },
        { u"../out.png"_s, u"image"_s, true },
        { u"unknown"_s, u"swf"_s, true },
    };
    for (const auto& each : cases) {
        // This load completes and gives the one event expected below; the failing load after it
        // tells nothing. In the second case it runs with isNetStatus still false from the first.
        loader->loadAsset(u"swell"_s, {}, u"swf"_s);
        headless.settle();
        model.isNetStatus = each.isOnline;
        loader->loadAsset(each.name, u"7"_s, each.kind);
        headless.settle();
        EXPECT_EQ(loader->assetLoadStatus(), u"Fault"_s) << qPrintable(each.name);
        EXPECT_EQ(std::exchange(told, {}), QStringList(u"swf:swell"_s));
    }
    EXPECT_EQ(AIRWebUtils::findFolderEntries(Folder(scratch.path())), QStringList());
    EXPECT_TRUE(artwork::createClip(u"mc_swell"_s));
}

} // namespace rillex::suite

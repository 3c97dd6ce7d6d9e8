/*
 * Checks where the loader finds a picture, on the device or on a server, and that a load ends in
 * exactly one event, result or fault. The fixture runs a local server, points the engine at it and
 * records the events; load() starts one request, waits, and returns the reports as a string. Found
 * pictures are then followed into the document's manifest.
 */
#include "presentation/document/asset_loader.h"

#include "local_server.h"
#include "presentation/document/data_helper.h"
#include "presentation/hosted_document.h"
#include "runtime/event/data_event.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

struct PictureLoader : HostedDocument {
    PictureLoader()
    {
        open({});
        // The loader's request path begins with a slash, so the one at the end of the address is
        // removed.
        engine.strBaseURL = server.address().chopped(1);
        engine.getNetStatus = [this] { return isOnline; };
        for (const QString& type : { u"result"_s, u"fault"_s }) {
            loader->addEventListener(type, [this](Event& event) {
                last = as<DataEvent>(&event)->data.as<AssetLoader::Result>();
                reports.append(event.type() + u' ' + last->path);
            });
        }
    }
    ~PictureLoader() override
    {
        engine.strBaseURL.clear();
        // The function reads a member of this fixture and must not stay in the engine after it.
        engine.getNetStatus = nullptr;
    }

    QString load(const QString& name, const QString& documentId = u"d1"_s, bool isDocumentImage = true, const QString& templateName = u"BLANK"_s)
    {
        reports.clear();
        loader->loadImage(name, documentId, isDocumentImage, templateName);
        // Listeners must not be called from within loadImage(), so nothing may have arrived before
        // settle().
        EXPECT_TRUE(reports.isEmpty());
        settle();
        return reports.join(u',');
    }

    // Declared before the server, whose threads send it. Members go in reverse order, so the
    // server has joined its threads before these bytes are freed.
    const QByteArray png = *resourceFolderWith({}).read(u"projectResources/patterns/dots.png"_s);
    const Folder working = host->appStorageDirectory().folder(u"nivraTemp"_s);
    LocalServer server { [this](const LocalServer::Request& request) {
        return request.target.contains("gone") ? LocalServer::answer("404 Not Found", {}) : LocalServer::ok(png);
    } };
    Ref<AssetLoader> loader = make<AssetLoader>();
    Ref<AssetLoader::Result> last;
    QStringList reports;
    bool isOnline = true;
};

} // namespace

TEST_F(PictureLoader, APictureFromTheServerGoesIntoTheManifestUntilItIsSaved)
{
    EXPECT_EQ(load(u"a.png"_s), u"result a.png"_s);
    ASSERT_EQ(server.requests().size(), 1);
    EXPECT_EQ(server.requests()[0].method + server.requests()[0].target, "GET/getDocResource.do?docId=d1&fileName=a.png");
    EXPECT_EQ(last->baImage, png);
    EXPECT_EQ(controller().xmlManiFest.childCount(), 3);

    engine.storeImage(last->path, last->data);
    EXPECT_EQ(DataHelper::instance().processManifestData()->size(), 1);
    // The first collection takes the mark off the entry, so a second one finds nothing.
    EXPECT_FALSE(DataHelper::instance().processManifestData());

    load(u"b&c.png"_s, u"d 2&x=y"_s);
    // The ampersand, the equals sign and the space are encoded, otherwise the id d 2&x=y would add
    // a parameter to the query.
    EXPECT_EQ(server.requests().last().target, "/getDocResource.do?docId=d%202%26x%3Dy&fileName=b%26c.png");
}

TEST_F(PictureLoader, WhatLiesOnTheDeviceIsNotFetched)
{
    working.write(u"a.png"_s, png);
    working.write(u"broken.png"_s, "no picture");
    EXPECT_EQ(load(u"a.png"_s), u"result a.png"_s);
    // A damaged file on the device is a fault, and the server is not asked instead.
    EXPECT_EQ(load(u"broken.png"_s), u"fault broken.png"_s);
    EXPECT_FALSE(controller().xmlManiFest);

    EXPECT_EQ(load(u"lake.jpg"_s, u"d1"_s, false), u"result lake.jpg"_s);
    model().isTemplate = true;
    // The working folder does hold a.png, yet in a template, and without a document id, the load
    // fails.
    EXPECT_EQ(load(u"a.png"_s, {}), u"fault a.png"_s);
    EXPECT_TRUE(controller().xmlManiFest.childWith(u"path"_s, u"lake.jpg"_s));
    EXPECT_TRUE(server.requests().isEmpty());
}

TEST_F(PictureLoader, EveryFailureIsOneFaultAndOneLine)
{
    // The file exists one folder above the working one, so the fault for ../secret.png is not for
    // want of a file.
    host->appStorageDirectory().write(u"secret.png"_s, png);
    EXPECT_EQ(load(u"gone.png"_s), u"fault gone.png"_s);
    EXPECT_EQ(load(u"a.png"_s, {}), u"fault a.png"_s);
    EXPECT_EQ(load(u"../secret.png"_s), u"fault ../secret.png"_s);
    EXPECT_EQ(load(u"lake.jpg"_s, {}, false, u"../../../templates/BLANK"_s), u"fault lake.jpg"_s);
    isOnline = false;
    EXPECT_EQ(load(u"a.png"_s), u"fault a.png"_s);
    // Only gone.png reached the server. The other four failed before any request, and still wrote
    // a line each.
    EXPECT_EQ(server.requests().size(), 1);
    EXPECT_EQ(logged.size(), 5);
    EXPECT_FALSE(controller().xmlManiFest);
}

/*
 * Loads assets from a temporary folder, a local server and the program's own Qt resources, and
 * checks the text, bytes, picture or fault that comes back. The fixture's load() turns the
 * asynchronous loaders into a plain call: it starts the request, lets the headless stage settle
 * and returns the answer. The fixture's server mostly replies with the request target itself, so
 * comparing texts shows which address was asked for. The test of sessions brings a server of its
 * own, since it needs cookies and a redirect.
 */
#include "local_server.h"
#include "printers.h"
#include "runtime/asset/asset_loader.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/budget.h"
#include "runtime/paint/picture_fit.h"
#include "runtime/storage/folder.h"

#include <gtest/gtest.h>

#include <QBuffer>
#include <QTemporaryDir>
#include <QUrl>

using namespace rillex;

namespace {

QByteArray encoded(const QImage& picture, const char* format)
{
    QBuffer buffer;
    picture.save(&buffer, format);
    return buffer.data();
}

QByteArray encodedPicture(const char* format)
{
    QImage picture(3, 2, QImage::Format_ARGB32);
    picture.fill(QColor(200, 40, 40));
    return encoded(picture, format);
}

struct Assets : testing::Test {
    using Loader = decltype(&loadAsset);

    // The callback writes to locals of this call, so the answer has to arrive before it returns,
    // and settle() is what lets that happen. The counts before and after it prove that the answer
    // came neither early nor twice.
    Asset load(const QString& root, const QString& path, Loader loader = loadAsset)
    {
        Asset result;
        int answers = 0;
        loader(root, path,
            [&](const Asset& asset) {
                result = asset;
                ++answers;
            },
            {});
        EXPECT_EQ(answers, 0) << "it must not answer inside the call";
        EXPECT_TRUE(HeadlessStage::settle());
        EXPECT_EQ(answers, 1) << path.toStdString();
        return result;
    }

    // The folder lies one level below the temporary directory, so that a test can put a file
    // beside it, outside the root. The space in its name has to survive the way through a file
    // URL. The order of the members matters, since the folder takes its path from the directory.
    QTemporaryDir temporary;
    Folder folder { temporary.filePath(u"a folder"_s) };
    LocalServer server { [](const LocalServer::Request& request) {
        if (request.target == "/flex/moods/logo.png")
            return LocalServer::ok(encodedPicture("png"));
        // The 404 comes with a body, so a fault has to follow from the status and not from an
        // empty reply.
        return request.target.contains("missing") ? LocalServer::answer("404 Not Found", "an error page") : LocalServer::ok(request.target);
    } };
};

TEST_F(Assets, ComeFromFoldersAddressesAndTheProgram)
{
    folder.write(u"xml/tips.xml"_s, "<tips/>");
    const QString base = server.address();
    // One slash joins root and path, whether both, one or neither brings it. In a plain path only
    // the space is encoded, but behind a root that ends in a query the path becomes one value:
    // Pictures/a&b.png turns into Pictures%2Fa%26b.png. An empty root means the resources of the
    // program.
    const struct {
        QString root, path, text;
    } found[] = {
        { folder.path(), u"xml/tips.xml"_s, u"<tips/>"_s },
        { folder.path() + u'/', u"/xml/tips.xml"_s, u"<tips/>"_s },
        { QUrl::fromLocalFile(folder.path()).toString(QUrl::FullyEncoded), u"xml/tips.xml"_s, u"<tips/>"_s },
        { base + u"flex"_s, u"/xml/my tips.xml"_s, u"/flex/xml/my%20tips.xml"_s },
        { base, u"getDocResource.do?docId=1&fileName=a.png"_s, u"/getDocResource.do?docId=1&fileName=a.png"_s },
        { base + u"getDocResource.do?docId=1&fileName="_s, u"Pictures/a&b.png"_s, u"/getDocResource.do?docId=1&fileName=Pictures%2Fa%26b.png"_s },
        { u""_s, u"/asset_test/greeting.xml"_s, u"<greeting>été</greeting>\n"_s },
        { u":/asset_test"_s, u"greeting.xml"_s, u"<greeting>été</greeting>\n"_s },
        { u"qrc:/asset_test/"_s, u"greeting.xml"_s, u"<greeting>été</greeting>\n"_s },
    };
    for (const auto& [root, path, text] : found)
        EXPECT_EQ(load(root, path).text(), text) << path.toStdString();
}

TEST_F(Assets, NeverComeFromOutsideTheirRoot)
{
    // The file really exists beside the root, so a path that climbed out would find it and the
    // test would notice.
    Folder(temporary.path()).write(u"secret"_s, "secret");
    folder.create();
    for (const QString& path : { u"../secret"_s, u"xml/../../secret"_s, u"%2e%2e/secret"_s, temporary.path() + u"/secret"_s, u""_s, u"missing"_s }) {
        EXPECT_TRUE(load(folder.path(), path).isFault()) << path.toStdString();
        EXPECT_TRUE(load(u""_s, path).isFault()) << path.toStdString();
    }
    for (const QString& path : { u"../secret"_s, u"%2E%2e/secret"_s, u"xml/..%2Fsecret"_s, u"missing"_s })
        EXPECT_TRUE(load(server.address() + u"flex/"_s, path).isFault()) << path.toStdString();
    // The climbing paths have to be refused before a request goes out, so the server may have seen
    // nothing but the harmless missing file.
    for (const auto& request : server.requests())
        EXPECT_TRUE(request.target.startsWith("/flex/missing")) << request.target.constData();
}

TEST_F(Assets, TakeTheSessionOnlyBelowRootsThatTheProgramBuilt)
{
    const LocalServer service([](const LocalServer::Request& request) {
        if (request.target == "/elsewhere")
            return LocalServer::answer("302 Found", "", "Location: /deleteDocsX.do?docIds=plan\r\n");
        return LocalServer::answer("200 OK", request.headers.contains("session=42") ? "known" : "unknown", "Set-Cookie: session=42\r\n");
    });
    // This answer sets the cookie. It has to be settled before the loads below, whose replies tell
    // whether session=42 came along.
    sendRequest({ .address = service.address(), .cookies = Cookies::Yes }, {});
    EXPECT_TRUE(HeadlessStage::settle());
    const QString files = service.address() + u"getDocResource.do?docId=1&fileName="_s;
    const QString films = service.address() + u"videos/1/"_s;
    carrySessionBelow(files);
    carrySessionBelow(films);
    // The session goes along when the root is one of the two registered texts and the rest comes
    // as the path. The same addresses divided in another way stay unknown: the files root with
    // a.png already in it, or videos/1/ given as part of the path. The last case is redirected,
    // and the request that follows must not carry the cookie either.
    const struct {
        QString root, path, answer;
    } cases[] = {
        { files, u"a.png"_s, u"known"_s },
        { films, u"a.mp4"_s, u"known"_s },
        { files + u"a.png"_s, {}, u"unknown"_s },
        { service.address(), u"videos/1/a.mp4"_s, u"unknown"_s },
        { service.address() + u"elsewhere"_s, {}, u"unknown"_s },
    };
    for (const auto& [root, path, answer] : cases)
        EXPECT_EQ(load(root, path).text(), answer) << qPrintable(root + path);
    // Some servers cut a segment at its semicolon and would read "..;" as a step up. Below this
    // root the semicolon, the question mark and the equals sign are therefore encoded, while the
    // slashes stay.
    load(films, u"..;/..;/deleteDocsX.do?docIds=plan"_s);
    EXPECT_EQ(service.requests().last().target, "/videos/1/..%3B/..%3B/deleteDocsX.do%3FdocIds%3Dplan");
    // The cookies are not held by the fixture, so the test has to drop them itself.
    forgetCookies();
}

TEST_F(Assets, KeepTheBytesOfAPicture)
{
    for (const char* format : { "png", "jpg" }) {
        const QByteArray bytes = encodedPicture(format);
        folder.write(u"picture"_s, bytes);
        const Asset asset = load(folder.path(), u"picture"_s, loadPicture);
        EXPECT_EQ(asset.picture.size(), QSize(3, 2)) << format;
        // JPEG does not keep colours exactly, hence the tolerance of 3. The bytes, however, must
        // be those of the file and not a new encoding.
        EXPECT_NEAR(asset.picture.pixelColor(1, 1).red(), 200, 3) << format;
        EXPECT_EQ(asset.bytes, bytes) << format;
    }
    EXPECT_EQ(load(server.address() + u"flex"_s, u"moods/logo.png"_s, loadPicture).picture.size(), QSize(3, 2));
    // The server answers this with success and a text, so the fault has to come from decoding.
    EXPECT_TRUE(load(server.address(), u"no picture"_s, loadPicture).isFault());

    // A few kilobytes that would keep the program busy for long.
    QImage huge(20000, 20000, QImage::Format_Mono);
    // Pixels that are all alike compress to very little, yet 400 million of them would take 1.6 GB
    // at four bytes each.
    huge.fill(0);
    folder.write(u"huge.png"_s, encoded(huge, "png"));
    EXPECT_TRUE(load(folder.path(), u"huge.png"_s, loadPicture).isFault());
}

TEST_F(Assets, SmallFilesOfLargePicturesShareALimitedRoom)
{
    QImage blank(2000, 2000, QImage::Format_Mono);
    blank.fill(0);
    folder.write(u"blank.png"_s, encoded(blank, "png"));
    const qint64 most = Budget::most(Charge::HeldBytes);
    // Leaves 15 << 20 = 15,728,640 bytes of the budget. The blank picture needs 2000 * 2000 * 4 =
    // 16,000,000 and just fails to fit.
    Held others(Charge::HeldBytes, most - (15 << 20));
    EXPECT_TRUE(load(folder.path(), u"blank.png"_s, loadPicture).fault.contains(u"no room"_s));
    QImage photo(2400, 1799, QImage::Format_RGB32);
    photo.fill(Qt::darkGreen);
    folder.write(u"photo.jpg"_s, encoded(photo, "jpg"));
    // At full size the photo would take 2400 * 1799 * 4 = 17,270,400 bytes, too many as well, but
    // it is held with fewer pixels instead of being refused. ownSize() still tells the size that
    // it had in the file.
    const QImage smaller = load(folder.path(), u"photo.jpg"_s, loadPicture).picture;
    EXPECT_LT(smaller.width(), photo.width()) << "where there is little room";
    EXPECT_EQ(ownSize(smaller), photo.size());
    others = {};
    const Asset first = load(folder.path(), u"blank.png"_s, loadPicture);
    EXPECT_EQ(first.picture.size(), blank.size());
    // The first picture is alive and holds 16,000,000 bytes, more than the 15 MiB that this would
    // leave, so the charge must fail.
    EXPECT_FALSE(Held(Charge::HeldBytes, most - (15 << 20))) << "it takes its room for as long as it lives";
}

TEST_F(Assets, LargePicturesArriveWholeAndReadyForPainting)
{
    QImage drawn(1101, 1003, QImage::Format_ARGB32); // no multiple of anything
    // Rows differ from their neighbours, so a shifted or lost strip would show. From row 500 on
    // the alpha is 128, which makes premultiplied colours differ from plain ones.
    for (int y = 0; y < drawn.height(); ++y)
        std::fill_n(reinterpret_cast<QRgb*>(drawn.scanLine(y)), drawn.width(), qRgba(y % 200, 40, 90, y < 500 ? 255 : 128));
    for (const auto format : { QImage::Format_ARGB32, QImage::Format_RGB32, QImage::Format_Indexed8, QImage::Format_Grayscale8 }) {
        const QImage stored = drawn.convertToFormat(format);
        folder.write(u"large.png"_s, encoded(stored, "png"));
        // The comparison of two QImages includes their format, so the loader has to deliver
        // exactly these two.
        const QImage expected = stored.convertToFormat(stored.hasAlphaChannel() ? QImage::Format_ARGB32_Premultiplied : QImage::Format_RGB32);
        EXPECT_TRUE(load(folder.path(), u"large.png"_s, loadPicture).picture == expected) << format;
    }
}

TEST_F(Assets, AreLoadedOnceForAllWhoWait)
{
    struct Waiting : Object {
        explicit Waiting(int& answers) : answers(answers) {}
        void take(const Asset& asset) { answers += asset.text() == u"/clip.xml"_s; }
        int& answers;
    };
    int answers = 0;
    QList<Ref<Waiting>> all;
    // All five ask before the stage settles, so they share one request.
    for (int index = 0; index < 5; ++index) {
        all.append(make<Waiting>(answers));
        loadAsset(server.address(), u"clip.xml"_s, { all.constLast().get(), &Waiting::take });
    }
    all.removeFirst(); // the first one leaves; the load goes on for the others
    EXPECT_TRUE(HeadlessStage::settle());
    EXPECT_EQ(answers, 4);
    EXPECT_EQ(server.requests().size(), 1);
    // Nothing is kept once the load is over: the same address goes to the server again.
    load(server.address(), u"clip.xml"_s);
    EXPECT_EQ(server.requests().size(), 2);
}

} // namespace

/*
 * Turns a root and a path into a Place, then brings its bytes by an HTTP request or by a read in a
 * worker thread. load() looks the Place up in the table of loads by a key made from it: the first
 * asker starts the work, later ones only join its lists. Each way ends in finish(), which takes
 * the entry out of the table and answers all who wait. The table and the session roots have no
 * lock, so the workers touch neither and hand their result back to the application's thread.
 */
#include "runtime/asset/asset_loader.h"

#include "runtime/asset/picture_decoder.h"
#include "runtime/asset/resource_set.h"
#include "runtime/object/activity.h"
#include "runtime/object/attempt.h"
#include "runtime/storage/folder.h"

#include <QCoreApplication>
#include <QDir>
#include <QPointer>
#include <QThreadPool>
#include <QUrl>

namespace rillex {

namespace {

// 128 MiB. It bounds a file before it is read, and a reply through largestReply.
constexpr qint64 largest = 128 << 20; // bytes of a file

enum class Kind { Bytes, Picture };

// Where an asset lies: at an address, or below a folder.
struct Place {
    // Set for http and https roots only. Empty is what makes load() and locateAsset() treat the
    // place as a file.
    QString address {};
    Cookies cookies = Cookies::No;
    Folder folder {};
    QString path {};

    QString text() const { return address.isEmpty() ? folder.pathOf(path) : address; } // "" when the path leads out
};

bool leadsOut(const QString& path)
{
    // Judged after percent decoding, so that "%2e%2e/x" counts as "../x". An empty path means the
    // root itself and is let through.
    return !path.isEmpty() && nameBelow(QUrl::fromPercentEncoding(path.toUtf8())).isEmpty();
}

QSet<QString>& sessionRoots()
{
    static QSet<QString> roots;
    return roots;
}

// After a root's query, and with the user's session, the path is only a name: a document must not turn it into another request.
// Elsewhere it may bring a query of its own.
QString addressBelow(const QString& root, const QString& path, Cookies cookies)
{
    // Slashes are encoded too: root "r?file=" and path "a/b&c" give "r?file=a%2Fb%26c".
    if (QUrl(root).hasQuery())
        return root + QString::fromLatin1(QUrl::toPercentEncoding(path));
    // With the session, "a/b.png?x=1" becomes "a/b.png%3Fx%3D1": the slashes stay, the query
    // becomes part of the name.
    const QString name = cookies == Cookies::Yes ? QString::fromLatin1(QUrl::toPercentEncoding(path, "/")) : path;
    return root + (root.endsWith(u'/') || path.isEmpty() ? u""_s : u"/"_s) + name;
}

Place placeOf(const QString& root, const QString& path)
{
    // All slashes in front go, so "//a/b" is looked for as "a/b" below the root.
    const qsizetype start = std::distance(path.cbegin(), std::find_if(path.cbegin(), path.cend(), [](QChar c) { return c != u'/'; }));
    const QString relative = path.sliced(start);
    const QUrl url(root);
    if (url.scheme() == u"https"_s || url.scheme() == u"http"_s) {
        if (leadsOut(relative))
            return {};
        // The root must equal the text given to carrySessionBelow(), down to a slash at its end. A
        // request for the bare root goes without cookies.
        const Cookies cookies = !relative.isEmpty() && sessionRoots().contains(root) ? Cookies::Yes : Cookies::No;
        return { .address = addressBelow(root, relative, cookies), .cookies = cookies };
    }
    if (root.startsWith(resourceRoot())) {
        // What the root has beyond resourceRoot() moves into the name, since the folder is chosen
        // by the whole of it: "themes" and "a.xml" become "themes/a.xml".
        const QString name = nameBelow(joinedPath(root.sliced(resourceRoot().size()), relative));
        return { .folder = resourceFolderWith(name), .path = name };
    }
    if (url.isLocalFile())
        return { .folder = Folder(url.toLocalFile()), .path = relative };
    if (url.scheme() == u"qrc"_s)
        return { .folder = Folder(u':' + url.path()), .path = relative };
    // "fonts" becomes ":/fonts", inside the program. A Windows path such as "C:/x" gets here too:
    // its scheme reads as "c", which matches none of the above.
    return { .folder = Folder(QDir::isAbsolutePath(root) ? root : u":/"_s + root), .path = relative };
}

Asset read(const Place& place)
{
    // The size is asked first, so that a file over the limit never gets into memory.
    const auto details = place.folder.details(place.path);
    if (!details)
        return { .fault = u"There is no such file"_s };
    if (details->size > largest)
        return { .fault = u"The file is too large"_s };
    const auto bytes = place.folder.read(place.path);
    return bytes ? Asset { .bytes = *bytes } : Asset { .fault = u"The file cannot be read"_s };
}

void decode(Asset& asset)
{
    // The bytes stay beside the picture: isCutShort() looks at them, and askers get both.
    DecodedPicture decoded = decodePicture(asset.bytes);
    asset.picture = std::move(decoded.picture);
    asset.fault = decoded.fault;
}

// Files are read and pictures decoded beside the painting, not in its threads.
QThreadPool& workers()
{
    // The pool belongs to the application and goes with it. The QPointer then turns null instead
    // of dangling, and a later call makes a new pool.
    static QPointer<QThreadPool> pool;
    if (!pool) {
        pool = new QThreadPool(qApp);
        pool->setMaxThreadCount(2);
    }
    return *pool;
}

// A load under way, and all who wait for it.
struct Load : Object {
    Load(const QString& key, Kind kind) : key(key), kind(kind) {}
    void answered(const HttpReply& reply);
    void report(const HttpProgress& progress);

    const QString key;
    const Kind kind;
    QList<Callback<const Asset&>> loaded;
    QList<Callback<const HttpProgress&>> progressed;
    Activity activity;
};

QHash<QString, Ref<Load>>& loads()
{
    static QHash<QString, Ref<Load>> underWay;
    return underWay;
}

// Such a picture is shown as far as it goes.
bool isCutShort(const Asset& asset)
{
    if (asset.picture.isNull())
        return false;
    // A whole GIF ends with an empty block and ";". Looking through the last 256 bytes allows for
    // a few stray ones behind them. The length is given because the text begins with a zero byte.
    if (asset.bytes.startsWith("GIF"))
        return !asset.bytes.right(256).contains(QByteArrayView("\0;", 2));
    // A missing end gives -1, which is less than the place of any scan. An end before the last
    // scan, as in an embedded preview, doesn't count either.
    return asset.bytes.startsWith("\xff\xd8") && asset.bytes.lastIndexOf("\xff\xd9") < asset.bytes.lastIndexOf("\xff\xda"); // its end, its last scan
}

void finish(const QString& key, const Asset& asset)
{
    // Only the file's name is logged: "picture r/a/b.png?x=1" gives "b.png".
    if (isCutShort(asset))
        log(u"The picture %1 is cut short"_s.arg(key.section(u'?', 0, 0).section(u'/', -1)));
    // Taken out before anyone is answered, so that an answer which asks for the same again starts
    // a new load. The Ref also keeps the Load, and the key that answered() passes from it, alive
    // to the end.
    const Ref<Load> load = loads().take(key);
    for (const auto& loaded : std::as_const(load->loaded))
        attempt(u"the answer to a load"_s, [&] { loaded(asset); });
}

// What makes the asset, and a picture of it, runs in a thread of its own.
void finishBeside(const QString& key, Kind kind, const std::function<Asset()>& work)
{
    workers().start([=] {
        Asset asset = work();
        if (kind == Kind::Picture && !asset.isFault())
            decode(asset);
        // The thread keeps nothing of it, so that it is gone as soon as nobody shows it.
        QMetaObject::invokeMethod(QCoreApplication::instance(), [key, asset = std::move(asset)] { finish(key, asset); }, Qt::QueuedConnection);
    });
}

void Load::answered(const HttpReply& reply)
{
    Asset asset { .bytes = reply.body, .fault = reply.fault };
    // The body of an error page is dropped, or it would pass for the asset.
    if (reply.status >= 400)
        asset = { .fault = u"The server answered with status %1"_s.arg(reply.status) };
    // Bytes and faults need no more work. After finish() this Load may be gone, so nothing may
    // follow that uses it.
    if (kind == Kind::Bytes || asset.isFault())
        finish(key, asset);
    else
        finishBeside(key, kind, [=] { return asset; });
}

void Load::report(const HttpProgress& progress)
{
    // Goes through a copy, since an asker may ask for the same again and so append to the list.
    for (const auto& asker : QList(progressed))
        asker(progress);
}

void load(Kind kind, const Place& place, const Callback<const Asset&>& loaded, const Callback<const HttpProgress&>& progressed)
{
    // Bytes and picture of one file are two loads, and so are requests with and without cookies:
    // an answer fetched with the session never reaches those who asked without.
    const QString key
        = (kind == Kind::Picture ? u"picture "_s : u"bytes "_s) + (place.cookies == Cookies::Yes ? u"with cookies "_s : u""_s) + place.text();
    // A reference into the hash, which another insertion may move: it must not be used once other
    // loads can start.
    Ref<Load>& underWay = loads()[key];
    const bool isNew = !underWay;
    if (isNew)
        underWay = make<Load>(key, kind);
    underWay->loaded.append(loaded);
    underWay->progressed.append(progressed);
    if (!isNew)
        return;
    // Files report no progress; only a request gets report(). The Load stays alive through the
    // table's Ref until finish().
    if (place.address.isEmpty())
        finishBeside(key, kind, [=] { return read(place); });
    else
        sendRequest({ .address = place.address, .effect = Effect::Reads, .cookies = place.cookies, .largestReply = largest },
            { underWay.get(), &Load::answered }, { underWay.get(), &Load::report });
}

} // namespace

void loadAsset(const QString& root, const QString& path, const Callback<const Asset&>& loaded, const Callback<const HttpProgress&>& progressed)
{
    load(Kind::Bytes, placeOf(root, path), loaded, progressed);
}

void loadPicture(const QString& root, const QString& path, const Callback<const Asset&>& loaded, const Callback<const HttpProgress&>& progressed)
{
    load(Kind::Picture, placeOf(root, path), loaded, progressed);
}

void carrySessionBelow(const QString& root)
{
    // Counts for places worked out from now on; loads under way keep what they began with.
    sessionRoots().insert(root);
}

AssetPlace locateAsset(const QString& root, const QString& path)
{
    const Place place = placeOf(root, path);
    return place.address.isEmpty() ? AssetPlace { .file = place.text() } : AssetPlace { .address = place.address, .cookies = place.cookies };
}

AssetSource folderSource(const QString& root, const QString& folder)
{
    return [root, folder](const QString& path) -> std::optional<QByteArray> {
        // Checked against the folder itself: after joining, "../x" would leave the folder and
        // still lie below the root.
        if (nameBelow(path).isEmpty())
            return std::nullopt;
        // Reads in the caller's thread, and never sends a request.
        const Asset file = read(placeOf(root, joinedPath(folder, path)));
        return file.isFault() ? std::nullopt : std::optional(file.bytes);
    };
}

QString joinedPath(const QString& root, const QString& path)
{
    // An empty root leaves the path as it is, with its slash. Otherwise "a/" and "/b" give "a/b".
    if (root.isEmpty())
        return path;
    return (root.endsWith(u'/') ? root : root + u'/') + (path.startsWith(u'/') ? path.sliced(1) : path);
}

} // namespace rillex

#pragma once

#include "runtime/asset/asset_source.h"
#include "runtime/net/http.h"

#include <QImage>

namespace rillex {

// What a load brought, or why it brought nothing.
struct Asset {
    QByteArray bytes {}; // as they came
    QImage picture {};   // only where a picture was asked for
    QString fault {};

    bool isFault() const { return !fault.isEmpty(); }
    QString text() const { return QString::fromUtf8(bytes); }
};

// Loads what lies below a root: an address, a folder (its path or its file: address), the engine's resourceRoot(),
// or the program itself, where every other root is looked for. A path that would leave its root is not loaded, with or without a slash in front.
//
// Each call is answered once, after it has returned. Those who ask for the same at the same time share one load; nothing
// is kept beyond it.
//
//     loadPicture(resourcesPath, u"/preview/linear.png"_s, { this, &DiagramPreview::show });
void loadAsset(const QString& root, const QString& path, const Callback<const Asset&>& loaded, const Callback<const HttpProgress&>& progressed = {});
void loadPicture(
    const QString& root, const QString& path, const Callback<const Asset&>& loaded, const Callback<const HttpProgress&>& progressed = {});

// What lies below such a root is fetched with the cookies of the user's session. Name only roots that the program builds
// itself: no other address gets the session, or a document could act in the user's name.
void carrySessionBelow(const QString& root);

// Where loadAsset() would look: at an address, or in a file. Neither is set for a path that leaves its root.
struct AssetPlace {
    QString address {};
    Cookies cookies = Cookies::No;
    QString file {};
};
AssetPlace locateAsset(const QString& root, const QString& path);

// The files of a folder below a root, to be read at once. Below an address there are none.
AssetSource folderSource(const QString& root, const QString& folder);

// With one slash between them.
QString joinedPath(const QString& root, const QString& path);

} // namespace rillex

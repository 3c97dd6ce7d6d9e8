#pragma once

#include "runtime/asset/artwork_library.h"

namespace rillex {

// Libraries that must be ours. One that was installed with the program is taken as it is. From anywhere else it is an archive
// with the publisher's signature beside it, under its name plus ".sig".

struct LibraryFiles {
    AssetSource source {};
    QString name {};
    QString fault {};
};

// The path has no extension. The query goes only to a server. Both answer once, after they have returned.
void loadTrustedFiles(const QString& root, const QString& path, const Callback<const LibraryFiles&>& loaded, const QString& query = {});
void loadTrustedLibrary(const QString& root, const QString& path, const Callback<const LoadedLibrary&>& loaded);

LoadedLibrary readLibrary(const LibraryFiles& files);

} // namespace rillex

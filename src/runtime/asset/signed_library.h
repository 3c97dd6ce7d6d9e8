#pragma once

#include "runtime/asset/artwork_library.h"

namespace rillex {

// As loadLibrary(), but an archive from an address counts only with the publisher's signature beside it, under its name
// plus ".sig". What lies on this machine needs none.
void loadSignedLibrary(const QString& root, const QString& path, const Callback<const LoadedLibrary&>& loaded);

} // namespace rillex

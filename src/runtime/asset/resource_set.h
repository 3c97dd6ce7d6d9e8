#pragma once

#include "runtime/storage/folder.h"
#include "runtime/xml/xml.h"

namespace rillex {

// The engine's resources: what we author in resources/engine, and the fonts that the build lays beside it. They are read
// from the folder "share" beside the programs' own, so a changed file needs no build.

// A root for loadAsset(), loadPicture() and loadLibrary(): of the whole set, or of a folder in it. It ends with a slash.
QString resourceRoot(const QString& folder = {});

// Lays a folder over the set: its files hide those of the same name. An empty path takes it away again.
void layOverResources(const QString& folder);

// The uppermost layer of the set that has the name; where none has it, one in which it is not found.
Folder resourceFolderWith(const QString& name);

// A catalogue of the set, at once. One that is missing or broken gives an empty Xml and a line in the log.
Xml readResourceXml(const QString& name);

} // namespace rillex

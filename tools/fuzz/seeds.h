#pragma once

#include "runtime/storage/folder.h"
#include "runtime/storage/zip_archive.h"
#include "runtime/xml/xml.h"

namespace rillex::fuzz {

inline constexpr qsizetype longestInput = 8192;

Folder repository();
QStringList seedPaths(const QString& pattern); // in the samples, the resources and tools/fuzz/seeds
QByteArrayList seedFiles(const QString& pattern);

// Several files are one input as <file name="...">its text, or its root</file>: no change would get past an archive's checksums.
void appendFile(Xml parent, const QString& name, const QByteArray& content);
QList<ZipEntry> filesIn(const Xml& parent);
QByteArray contentOf(const Xml& file);

} // namespace rillex::fuzz

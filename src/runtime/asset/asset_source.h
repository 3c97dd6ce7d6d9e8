#pragma once

#include <QByteArray>
#include <QString>

#include <functional>
#include <optional>

namespace rillex {

// Where the files of a library come from: a folder, the program itself or an archive. A path that leaves its root, or a
// file of unreasonable size, reads as nothing.
using AssetSource = std::function<std::optional<QByteArray>(const QString& path)>;

AssetSource folderSource(const QString& folder); // ":/name" is a folder inside the program
AssetSource zipSource(const QByteArray& archive);

} // namespace rillex

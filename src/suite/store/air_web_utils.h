#pragma once

#include "runtime/storage/folder.h"
#include "runtime/xml/xml.h"

namespace rillex::suite {

// The files of a document: on the device they lie in a folder, and they travel as a zip of it. What can't be read or written
// throws an Error, unless it says otherwise here.
class AIRWebUtils {
public:
    inline static const QString workingFolderName = u"nivraTemp"_s;
    static Folder workingFolder(); // of the open document, in the application's storage
    inline static const QString videosFolder = u"videos/"_s; // slides look for films there

    static QByteArray readBytes(const Folder& folder, const QString& name);
    static QStringList findFolderEntries(const Folder& folder); // its files at any depth
    // The pictures and films that a document's text names: those that the folder has, or else all that a server may have.
    static QStringList findNamedFiles(const Xml& content, const std::optional<Folder>& folder = {});
    static std::optional<QString> readFile(const Folder& folder, const QString& name); // nothing when there is no such file
    static Xml readXMLFile(const Folder& folder, const QString& name);

    // A file without content is written as "<EMPTY/>", which it then stays. Empty folders are left out.
    static void doFileZip(const Folder& folder, const Folder& target, const QString& zipFile);
    static void doFileUnzip(const Folder& folder, const QString& zipFile, const Folder& target);
    // In the archive's order, within the limits of ZipReader::forEach().
    static void forEachEntry(const QByteArray& archive, const std::function<void(const QString& name, const QByteArray& content)>& visit);
    static void unpack(const Folder& target, const QString& name, const QByteArray& content); // one entry

    // Returns the file's path. A name with "/" at its end makes a folder, and one that leads out of the folder nothing: both
    // return "".
    static QString writeFileToDisk(const Folder& folder, const QString& name, const QByteArray& content = {});
    static QString writeFileToDisk(const Folder& folder, const QString& name, const Xml& content);
    static bool isFolder(const QString& name) { return name.endsWith(u'/'); }
};

} // namespace rillex::suite

#include "suite/store/air_web_utils.h"

#include "runtime/storage/zip_archive.h"

namespace rillex::suite {

static std::optional<QByteArray> contentOf(const Folder& folder, const QString& name)
{
    const auto content = folder.read(name);
    if (!content && folder.has(name))
        throw Error(u"The file %1 can't be read"_s.arg(name));
    return content;
}

std::optional<QString> AIRWebUtils::readFile(const Folder& folder, const QString& name)
{
    const auto content = contentOf(folder, name);
    return content ? std::optional(QString::fromUtf8(*content)) : std::nullopt;
}

Xml AIRWebUtils::readXMLFile(const Folder& folder, const QString& name)
{
    const auto text = readFile(folder, name);
    return text ? parseXml(*text) : Xml();
}

static void findFolderEntries(const Folder& folder, const QString& path, QList<ZipEntry>& entries)
{
    for (const QString& file : folder.files()) {
        const QByteArray content = contentOf(folder, file).value_or(QByteArray());
        entries.append({ path + file, content.isEmpty() ? QByteArray("<EMPTY/>") : content });
    }
    for (const QString& inner : folder.folders())
        findFolderEntries(folder.folder(inner), path + inner + u'/', entries);
}

QByteArray AIRWebUtils::doFileZip(const Folder& folder)
{
    QList<ZipEntry> entries;
    findFolderEntries(folder, {}, entries);
    const QByteArray archive = zipped(entries);
    if (archive.isEmpty())
        throw Error(u"The folder can't be zipped"_s);
    return archive;
}

void AIRWebUtils::doFileUnzip(const Folder& folder, const QString& zipFile, const Folder& target)
{
    const ZipReader archive(contentOf(folder, zipFile).value_or(QByteArray()));
    if (!archive.isValid())
        throw Error(u"The file %1 is no zip archive"_s.arg(zipFile));
    for (int index = 0; index < archive.count(); ++index) {
        const auto content = archive.read(index);
        if (!content)
            throw Error(u"The file %1 is damaged"_s.arg(zipFile));
        writeFileToDisk(target, archive.name(index), *content);
    }
}

QString AIRWebUtils::writeFileToDisk(const Folder& folder, const QString& name, const QByteArray& content)
{
    const QString path = folder.pathOf(name);
    if (path.isEmpty())
        return {};
    if (!(isFolder(name) ? folder.folder(name).create() : folder.write(name, content)))
        throw Error(u"%1 can't be written"_s.arg(name));
    return isFolder(name) ? QString() : path;
}

QString AIRWebUtils::writeFileToDisk(const Folder& folder, const QString& name, const Xml& content)
{
    return writeFileToDisk(folder, name, content.toString().toUtf8());
}

} // namespace rillex::suite

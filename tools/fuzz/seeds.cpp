/*
 * Gathers starting inputs for fuzzing from the repository and packs several files into one XML
 * tree or takes them out again. The paths it finds are relative to the repository, so they can go
 * straight back into its read().
 */
#include "seeds.h"

#include <QDir>
#include <QDirIterator>

namespace rillex::fuzz {

Folder repository()
{
    return Folder(QStringLiteral(RILLEX_REPOSITORY));
}

QStringList seedPaths(const QString& pattern)
{
    QStringList paths;
    for (const QString& place : { u"samples"_s, u"resources"_s, u"tools/fuzz/seeds"_s }) {
        for (QDirIterator files(repository().pathOf(place), { pattern }, QDir::Files, QDirIterator::Subdirectories); files.hasNext();)
            paths.append(QDir(repository().path()).relativeFilePath(files.next()));
    }
    // Iterating over a folder promises no order; sorting gives the same list on each run over the
    // same files.
    paths.sort();
    return paths;
}

QByteArrayList seedFiles(const QString& pattern)
{
    QByteArrayList files;
    for (const QString& path : seedPaths(pattern))
        files.append(repository().read(path).value_or(QByteArray()));
    return files;
}

void appendFile(Xml parent, const QString& name, const QByteArray& content)
{
    Xml file = parent.append(u"file"_s);
    file.setAttribute(u"name"_s, name);
    const Xml root = tryParseXml(QString::fromUtf8(content));
    // What doesn't parse as XML is kept as the hex of its first 16 bytes, at most 32 characters.
    // contentOf() returns that hex, not the bytes.
    file.append(root ? root : Xml::textNode(QString::fromLatin1(content.left(16).toHex())));
}

QList<ZipEntry> filesIn(const Xml& parent)
{
    QList<ZipEntry> files;
    for (const Xml& file : parent.elements(u"file"_s))
        files.append({ file.attribute(u"name"_s), contentOf(file) });
    return files;
}

QByteArray contentOf(const Xml& file)
{
    return (file.hasElements() ? file.elements().first().toString() : file.text()).toUtf8();
}

} // namespace rillex::fuzz

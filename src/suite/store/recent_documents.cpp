/*
 * Keeps an XML tree of the device's documents in memory and writes the whole tree out after each
 * change. rebuild() makes the tree from the files in the given folders, and add(), rename() and
 * remove() then alter it. An entry is found by its path where the file is at hand, and by its name
 * otherwise. freeName() gives files of one name different entry names, so that a name leads to one
 * document.
 */
#include "suite/store/recent_documents.h"

#include "runtime/object/log.h"
#include "suite/model/manage_model.h"

#include <QLocale>

namespace rillex::suite {

// Only the last extension goes: with "pptl", "Plan.v2.pptl" becomes "Plan.v2". A name without a
// dot counts as its own last section, so "pptl" passes the test too. lastIndexOf() is then -1, and
// the clamp to 0 gives "", where left(-1) would give the whole name.
QString withoutOwnExtension(const QString& name)
{
    const QString extension = ManageModel::instance().appFileExtension();
    return !extension.isEmpty() && name.section(u'.', -1) == extension ? name.left(std::max<qsizetype>(0, name.lastIndexOf(u'.'))) : name;
}

// "Thu Mar 14 12:00:00 GMT+0530 2024"
static QString dateText(const QDateTime& date)
{
    // An offset of 19800 seconds is 330 minutes, which gives 5 * 100 + 30 = 530 and, padded to
    // four digits, "+0530".
    const int minutes = std::abs(date.offsetFromUtc()) / 60;
    const QString offset = (date.offsetFromUtc() < 0 ? u'-' : u'+') + QString::number(minutes / 60 * 100 + minutes % 60).rightJustified(4, u'0');
    // The C locale keeps the names of days and months English on every device. The quotes carry %1
    // through the date format, so that arg() can fill it in afterwards.
    return QLocale::c().toString(date, u"ddd MMM d HH:mm:ss 'GMT%1' yyyy"_s).arg(offset);
}

void RecentDocuments::rebuild(const Folder& home, const QList<Folder>& places)
{
    _home = home;
    _root = Xml::element(u"trellic"_s);
    _root.append(u"documents"_s);
    for (const Folder& place : places) {
        const QStringList names = place.files();
        // The order counts, since the first file of a name keeps it plain, and a later one gets
        // its folder put before it.
        for (auto name = names.crbegin(); name != names.crend(); ++name) {
            if (const LocalFile file(place, *name); file.extension() == ManageModel::instance().appFileExtension())
                note(*name, file);
        }
    }
    write();
}

Xml RecentDocuments::entry(const QString& name) const
{
    // The exact name goes first, because "Plan" and "Plan.pptl" are alike to the loop below.
    if (const Xml exact = _root.child(u"documents"_s).childWith(u"name"_s, name))
        return exact;
    for (const Xml& document : entries()) {
        if (withoutOwnExtension(document.attribute(u"name"_s)) == withoutOwnExtension(name))
            return document;
    }
    return {};
}

LocalFile RecentDocuments::fileOf(const QString& name) const
{
    return LocalFile(entry(name).attribute(u"path"_s));
}

QList<LocalFile> RecentDocuments::files() const
{
    QList<LocalFile> all;
    for (const Xml& document : entries())
        all += LocalFile(document.attribute(u"path"_s));
    return all;
}

// Files of one name in different folders are told apart by these, as in "docs/Minutes.pptl".
QString RecentDocuments::freeName(const QString& name, const LocalFile& file) const
{
    // An entry with the file's own path doesn't count, so a file can keep the name it has.
    const auto isTaken = [&](const QString& each) {
        const Xml taken = _root.child(u"documents"_s).childWith(u"name"_s, each);
        return taken && taken.attribute(u"path"_s) != file.path();
    };
    QString free = name;
    // Each round takes one more part of the path: "/a/docs/Minutes.pptl" gives
    // "docs/Minutes.pptl", then "a/docs/Minutes.pptl".
    for (int level = 2; isTaken(free); ++level)
        free = file.path().section(u'/', -level);
    return free;
}

void RecentDocuments::note(const QString& name, const LocalFile& file)
{
    Xml document = entry(file);
    const bool isNew = !document;
    if (isNew) {
        const QString unique = freeName(name, file);
        document = _root.child(u"documents"_s).append(u"document"_s);
        const XmlAttribute attributes[] { { u"id"_s, {} }, { u"author"_s, ManageModel::instance().strUserName }, { u"type"_s, file.extension() },
            { u"name"_s, unique }, { u"displayname"_s, unique }, { u"path"_s, file.path() } };
        for (const auto& [key, value] : attributes)
            document.setAttribute(key, value);
    }
    // A file whose details can't be read is still listed, with the default ones.
    const FileDetails details = file.details().value_or(FileDetails());
    Xml properties = document.ensureChild(u"properties"_s);
    properties.setAttribute(u"lastmodified"_s, dateText(details.modified));
    properties.setAttribute(u"size"_s, QString::number(details.size));
    if (isNew)
        properties.setAttribute(u"createdate"_s, dateText(details.created));
}

void RecentDocuments::add(const QString& name, const LocalFile& file, const QHash<QString, QString>& properties)
{
    if (!_root)
        return;
    note(name, file);
    // These go on after note(), so a caller's "size" would replace the one read from the file.
    Xml target = entry(file).child(u"properties"_s);
    for (auto property = properties.cbegin(); property != properties.cend(); ++property)
        target.setAttribute(property.key(), property.value());
    write();
}

void RecentDocuments::rename(const LocalFile& file, const QString& newName, const LocalFile& renamed)
{
    Xml document = entry(file);
    // The new path has to be set before freeName() is asked. Otherwise a file moved under its old
    // name would find that name taken by its own entry.
    document.setAttribute(u"path"_s, renamed.path());
    document.setAttribute(u"name"_s, freeName(newName, renamed));
    write();
}

void RecentDocuments::remove(const LocalFile& file)
{
    entry(file).remove();
    write();
}

// Nothing is lost without the file, since no start reads it.
void RecentDocuments::write() const
{
    if (_root && !_home.write(u"userdocs.xml"_s, _root.toString().toUtf8()))
        log(u"The list of recent documents can't be written"_s);
}

} // namespace rillex::suite

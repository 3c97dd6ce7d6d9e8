#pragma once

#include "runtime/xml/xml.h"
#include "suite/store/local_file.h"

namespace rillex::suite {

// The list of the documents on the device, which "userdocs.xml" mirrors. It is made anew at every start; until then
// nothing can be added. A name is found with the application's extension or without it.
class RecentDocuments {
public:
    void rebuild(const Folder& home, const QList<Folder>& places); // the list is written into its home
    const Xml& xml() const { return _root; }

    LocalFile fileOf(const QString& name) const; // none without an entry
    QList<LocalFile> files() const;

    void add(const QString& name, const LocalFile& file, const QHash<QString, QString>& properties = {}); // or brings it up to date
    void rename(const LocalFile& file, const QString& newName, const LocalFile& renamed);
    void remove(const LocalFile& file);

private:
    XmlList entries() const { return _root.child(u"documents"_s).elements(); }
    Xml entry(const QString& name) const;
    Xml entry(const LocalFile& file) const { return _root.child(u"documents"_s).childWith(u"path"_s, file.path()); }
    QString freeName(const QString& name, const LocalFile& file) const;
    void note(const QString& name, const LocalFile& file);
    void write() const;

    Folder _home;
    Xml _root;
};

QString withoutOwnExtension(const QString& name);

} // namespace rillex::suite

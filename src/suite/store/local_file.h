#pragma once

#include "runtime/storage/folder.h"

namespace rillex::suite {

// A file anywhere on the device, by the path that people chose or dropped. It need not exist.
class LocalFile {
public:
    LocalFile() = default;
    explicit LocalFile(const QString& path);
    LocalFile(const Folder& folder, const QString& name)
        : LocalFile(name.contains(u'/') ? QString() : folder.pathOf(name)) {} // none where it leads elsewhere

    explicit operator bool() const { return !_path.isEmpty(); }
    bool operator==(const LocalFile&) const = default;

    const QString& path() const { return _path; }
    Folder folder() const;
    QString name() const { return _path.section(u'/', -1); }
    QString extension() const { return name().contains(u'.') ? name().section(u'.', -1) : QString(); }
    QString pattern() const { return u"*."_s + extension(); }

    bool exists() const { return details().has_value(); }
    std::optional<FileDetails> details() const { return folder().details(name()); }
    std::optional<QByteArray> read() const { return folder().read(name()); }

private:
    QString _path;
};

} // namespace rillex::suite

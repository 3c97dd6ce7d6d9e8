#include "runtime/storage/stored_record.h"

#include "runtime/object/json.h"
#include "runtime/object/log.h"
#include "runtime/storage/storage.h"

#include <QFile>

namespace rillex {

Ref<StoredRecord> StoredRecord::open(const QString& name)
{
    static QHash<QString, Weak<StoredRecord>> opened;
    const Folder folder = Storage::current().application.folder(u"records"_s);
    const QString file = name + u".json"_s;
    Weak<StoredRecord>& known = opened[folder.pathOf(file)];
    if (Ref<StoredRecord> shared = known.lock())
        return shared;
    const auto record = Ref<StoredRecord>::adopt(new StoredRecord(folder, file));
    known = record;
    return record;
}

StoredRecord::StoredRecord(const Folder& folder, const QString& file) : _folder(folder), _file(file)
{
    if (const auto text = folder.read(file)) {
        const auto stored = parseJson(QString::fromUtf8(*text));
        _entries = stored ? stored->as<Record>() : nullptr;
        if (!_entries)
            log(u"The stored record %1 is damaged and counts as empty"_s.arg(file));
    }
    if (!_entries)
        _entries = make<Record>();
}

bool StoredRecord::set(std::initializer_list<Record::Entry> entries)
{
    for (const auto& [key, value] : entries)
        _entries->set(key, value);
    return write();
}

bool StoredRecord::clear()
{
    _entries->clear();
    return write();
}

bool StoredRecord::write() const
{
    const auto onlyTheUser = QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner;
    if (_folder.create() && QFile::setPermissions(_folder.path(), onlyTheUser) && _folder.write(_file, toJson(_entries.get()).toUtf8()))
        return true;
    log(u"The stored record %1 could not be written"_s.arg(_file));
    return false;
}

} // namespace rillex

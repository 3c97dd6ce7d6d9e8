/*
 * Keeps small records as JSON files in the "records" folder, encrypted when they are sealed. An
 * object reads its file once, when it is made; lookups then come from memory, and each set or
 * clear writes the whole file again. Only readText and writeText deal with encryption.
 */
#include "runtime/storage/stored_record.h"

#include "runtime/object/json.h"
#include "runtime/object/log.h"
#include "runtime/storage/seal.h"
#include "runtime/storage/storage.h"

#include <QFile>
#include <QSaveFile>

namespace rillex {

static const QString keyFile = u"key"_s; // of all sealed records

static bool writeKey(const Folder& folder, const QByteArray& key)
{
    // The permissions are set before the key goes in, and the file takes its final name only at
    // commit, so a failure leaves no half-written key.
    QSaveFile file(folder.pathOf(keyFile));
    return file.open(QIODevice::WriteOnly) && file.setPermissions(QFile::ReadOwner | QFile::WriteOwner) && file.write(key) == key.size()
        && file.flush() && file.commit();
}

// Made when the first sealed record is written; empty when that fails.
static QByteArray keyOf(const Folder& folder)
{
    QByteArray key = folder.read(keyFile).value_or(QByteArray());
    if (key.size() == sealKeySize)
        return key;
    // A key of any other length counts as none. What was sealed with an earlier key can't be
    // opened with the new one.
    key = newSealKey();
    return writeKey(folder, key) ? key : QByteArray();
}

Ref<StoredRecord> StoredRecord::open(const QString& name, Secrecy secrecy)
{
    static QHash<QString, Weak<StoredRecord>> opened;
    const Folder folder = Storage::current().application.folder(u"records"_s);
    const QString file = name + (secrecy == Secrecy::Sealed ? u".sealed"_s : u".json"_s);
    // The full path tells records apart, so a plain and a sealed one of the same name are two. The
    // weak reference lets a record go with its last user; the next open reads the file again.
    Weak<StoredRecord>& known = opened[folder.pathOf(file)];
    if (Ref<StoredRecord> shared = known.lock())
        return shared;
    const auto record = Ref<StoredRecord>::adopt(new StoredRecord(folder, file, secrecy));
    known = record;
    return record;
}

StoredRecord::StoredRecord(const Folder& folder, const QString& file, Secrecy secrecy) : _folder(folder), _file(file), _secrecy(secrecy)
{
    if (folder.has(file)) {
        const auto stored = parseJson(QString::fromUtf8(readText().value_or(QByteArray())));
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

std::optional<QByteArray> StoredRecord::readText() const
{
    const auto content = _folder.read(_file);
    if (!content || _secrecy == Secrecy::Plain)
        return content;
    // The file name is the purpose, so a sealed file that is renamed to another record's name
    // doesn't open. Reading makes no key; only writeText does.
    return unseal(*content, _folder.read(keyFile).value_or(QByteArray()), _file.toUtf8());
}

bool StoredRecord::writeText(const QByteArray& text) const
{
    if (_secrecy == Secrecy::Plain)
        return _folder.write(_file, text);
    const QByteArray key = keyOf(_folder);
    return !key.isEmpty() && _folder.write(_file, seal(text, key, _file.toUtf8()));
}

bool StoredRecord::write() const
{
    const auto onlyTheUser = QFile::ReadOwner | QFile::WriteOwner | QFile::ExeOwner;
    // The folder has to exist and be closed to other accounts before the key or the text is
    // written into it.
    if (_folder.create() && QFile::setPermissions(_folder.path(), onlyTheUser) && writeText(toJson(_entries.get()).toUtf8()))
        return true;
    log(u"The stored record %1 could not be written"_s.arg(_file));
    return false;
}

} // namespace rillex

#pragma once

#include "runtime/object/value.h"
#include "runtime/storage/folder.h"

namespace rillex {

// Sealed records are encrypted on the disk, with a key that only the user's own account can read: for passwords.
enum class Secrecy { Plain, Sealed };

// A small record that outlives the application: the signed-in user in "RillexUser", for example. All who open a name
// share one record. What is set is on disk when the call returns, and a crash leaves the record as it was before or after.
//
//     StoredRecord::open(u"RillexUser"_s)->set({ { u"userId"_s, id }, { u"isCommunityApp"_s, false } });
class StoredRecord : public Object {
public:
    static Ref<StoredRecord> open(const QString& name, Secrecy secrecy = Secrecy::Plain);

    Value operator[](const QString& key) const { return _entries->get(key); }
    bool has(const QString& key) const { return _entries->has(key); }
    bool isEmpty() const { return _entries->size() == 0; }

    // Flags, numbers, texts, and lists and records of them. False when they could not be written: they last until the end.
    bool set(const QString& key, const Value& value) { return set({ { key, value } }); }
    bool set(std::initializer_list<Record::Entry> entries);
    bool clear();

private:
    StoredRecord(const Folder& folder, const QString& file, Secrecy secrecy);
    bool write() const;
    std::optional<QByteArray> readText() const;
    bool writeText(const QByteArray& text) const;

    Folder _folder;
    QString _file;
    Secrecy _secrecy;
    Ref<Record> _entries;
};

} // namespace rillex

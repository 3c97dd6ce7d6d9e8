/*
 * Turns a value into the kind that a caller asks for, and keeps the entries of lists and records.
 * A conversion tests one kind after another and leaves the rest to elementText(), which has an
 * answer for XML elements only. Entries are reached through toObject(), so a value of another kind
 * reads as none. A record searches its entries in turn while they are few, and later through a
 * hash, which set() and remove() must keep in step with the entries.
 */
#include "runtime/object/value.h"

#include <cmath>

namespace rillex {

bool Value::toFlag() const
{
    if (isFlag())
        return std::get<bool>(_value);
    if (isNumber()) {
        const double number = std::get<double>(_value);
        return number != 0 && !std::isnan(number);
    }
    if (isText())
        return !std::get<QString>(_value).isEmpty();
    // Only none and objects are left here. An object counts as true, even an empty list.
    return !isNone();
}

double Value::toNumber() const
{
    if (isNumber())
        return std::get<double>(_value);
    if (isFlag())
        return std::get<bool>(_value) ? 1 : 0;
    if (isText())
        return rillex::toNumber(std::get<QString>(_value));
    // A list, a record or none has no element text and so ends as NaN.
    const std::optional<QString> text = elementText();
    return text ? rillex::toNumber(*text) : notANumber;
}

QString Value::toText() const
{
    if (isText())
        return std::get<QString>(_value);
    if (isNumber())
        return rillex::toText(std::get<double>(_value));
    if (isFlag())
        return std::get<bool>(_value) ? u"true"_s : u"false"_s;
    return elementText().value_or(QString());
}

Object* Value::toObject() const
{
    const Ref<Object>* object = std::get_if<Ref<Object>>(&_value);
    return object ? object->get() : nullptr;
}

Value Value::at(qsizetype index) const
{
    const List* list = as<List>();
    return list ? list->at(index) : Value();
}

Value Value::operator[](const QString& key) const
{
    const Object* object = toObject();
    return object ? object->property(key) : Value();
}

qsizetype Value::size() const
{
    if (const List* list = as<List>())
        return list->size();
    const Record* record = as<Record>();
    return record ? record->size() : 0;
}

namespace {

using Copies = QHash<const Object*, Value>;

// Recursive. The map leads from each list or record already met to its copy, so two entries that
// shared one list share one copy afterwards.
Value copy(const Value& value, Copies& copies)
{
    const Object* object = value.toObject();
    if (const auto known = copies.constFind(object); object && known != copies.cend())
        return *known;

    if (const List* list = value.as<List>()) {
        const auto result = make<List>();
        // Noted before the entries are copied: a list that contains itself then finds this copy
        // instead of recursing without end.
        copies.insert(object, Value(result));
        for (const Value& entry : *list)
            result->append(copy(entry, copies));
        return result;
    }
    if (const Record* record = value.as<Record>()) {
        const auto result = make<Record>();
        copies.insert(object, Value(result));
        for (const auto& [key, entry] : *record)
            result->set(key, copy(entry, copies));
        return result;
    }
    return value;
}

} // namespace

Value Value::deepCopy() const
{
    Copies copies;
    return copy(*this, copies);
}

void List::set(qsizetype index, const Value& value)
{
    if (index < 0)
        return;
    // Fills a gap with none: setting index 5 in a list of two makes it six long, with none at 2 to
    // 4.
    if (index >= _values.size())
        _values.resize(index + 1);
    _values[index] = value;
}

void List::removeAt(qsizetype index)
{
    if (index >= 0 && index < _values.size())
        _values.removeAt(index);
}

// The ninth entry makes set() build the index.
static constexpr qsizetype mostWithoutIndex = 8;

Record::Record(std::initializer_list<Entry> entries)
{
    for (const auto& [key, value] : entries)
        set(key, value);
}

qsizetype Record::indexOf(const QString& key) const
{
    // An index that is not empty knows all entries, so a miss here is final. It stays in use when
    // the record shrinks to eight or fewer, until the last entry is gone.
    if (!_index.isEmpty())
        return _index.value(key, -1);
    const auto found = std::find_if(_entries.cbegin(), _entries.cend(), [&key](const Entry& entry) { return entry.first == key; });
    return found == _entries.cend() ? -1 : found - _entries.cbegin();
}

Value Record::get(const QString& key) const
{
    const qsizetype index = indexOf(key);
    return index < 0 ? Value() : _entries.at(index).second;
}

void Record::set(const QString& key, const Value& value)
{
    const qsizetype known = indexOf(key);
    if (known >= 0) {
        // The entry keeps its place in the order; only a key that was removed moves to the end
        // when it is set again.
        _entries[known].second = value;
        return;
    }
    _entries.append({ key, value });
    if (_index.isEmpty() && _entries.size() <= mostWithoutIndex)
        return;
    // Starts behind what is already indexed: at the ninth entry this adds all nine, later just the
    // new one.
    for (qsizetype i = _index.size(); i < _entries.size(); ++i)
        _index.insert(_entries.at(i).first, i);
}

void Record::remove(const QString& key)
{
    const qsizetype removed = indexOf(key);
    if (removed < 0)
        return;
    _entries.removeAt(removed);
    _index.remove(key);
    // The entries behind the removed one have moved up: with 2 removed, 3 becomes 2. Without an
    // index there is nothing to go through.
    for (qsizetype& index : _index) {
        if (index > removed)
            --index;
    }
}

void Record::clear()
{
    _entries.clear();
    _index.clear();
}

QStringList Record::keys() const
{
    QStringList keys;
    for (const Entry& entry : _entries)
        keys.append(entry.first);
    return keys;
}

// Takes any name, a new one too, and so never refuses.
bool Record::setProperty(const QString& name, const Value& value)
{
    set(name, value);
    return true;
}

} // namespace rillex

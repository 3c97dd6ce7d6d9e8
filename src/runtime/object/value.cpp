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

Value copy(const Value& value, Copies& copies)
{
    const Object* object = value.toObject();
    if (const auto known = copies.constFind(object); object && known != copies.cend())
        return *known;

    if (const List* list = value.as<List>()) {
        const auto result = make<List>();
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
    if (index >= _values.size())
        _values.resize(index + 1);
    _values[index] = value;
}

void List::removeAt(qsizetype index)
{
    if (index >= 0 && index < _values.size())
        _values.removeAt(index);
}

Record::Record(std::initializer_list<Entry> entries)
{
    for (const auto& [key, value] : entries)
        set(key, value);
}

Value Record::get(const QString& key) const
{
    const auto found = _index.constFind(key);
    return found == _index.cend() ? Value() : _entries.at(*found).second;
}

void Record::set(const QString& key, const Value& value)
{
    const auto found = _index.constFind(key);
    if (found != _index.cend()) {
        _entries[*found].second = value;
        return;
    }
    _index.insert(key, _entries.size());
    _entries.append({ key, value });
}

void Record::remove(const QString& key)
{
    const qsizetype removed = _index.value(key, -1);
    if (removed < 0)
        return;
    _entries.removeAt(removed);
    _index.remove(key);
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

bool Record::setProperty(const QString& name, const Value& value)
{
    set(name, value);
    return true;
}

} // namespace rillex

#pragma once

#include "runtime/object/numbers.h"
#include "runtime/object/object.h"

#include <QHash>
#include <QList>

#include <optional>
#include <variant>

namespace rillex {

class List;
class Record;
class Xml;

// Any value: none, a flag, a number, a text, or an object by reference (a List, a Record, an XML element, any other).
// Reading never fails: what is missing or of another kind reads as none, NaN, "" or false.
class Value {
public:
    Value() = default;
    Value(std::nullptr_t) {}
    template <std::same_as<bool> Flag> Value(Flag flag) : _value(flag) {}
    template <typename Number>
        requires((std::integral<Number> && !std::same_as<Number, bool>) || std::floating_point<Number>)
    Value(Number number) : _value(static_cast<double>(number))
    {
    }
    Value(const QString& text) : _value(text) {}
    Value(const char16_t* text) : _value(QString::fromUtf16(text)) {}
    template <std::derived_from<Object> T> Value(T* object) { setObject(object); }
    template <std::derived_from<Object> T> Value(const Ref<T>& object) { setObject(object.get()); }
    Value(const Xml& element);

    bool isNone() const { return std::holds_alternative<std::monostate>(_value); }
    bool isFlag() const { return std::holds_alternative<bool>(_value); }
    bool isNumber() const { return std::holds_alternative<double>(_value); }
    bool isText() const { return std::holds_alternative<QString>(_value); }
    bool isObject() const { return std::holds_alternative<Ref<Object>>(_value); }

    // Not none, not false, not 0 or NaN, not "".
    bool toFlag() const;
    // A text is parsed, a flag gives 1 or 0, none gives NaN.
    double toNumber() const;
    int toInteger() const { return rillex::toInteger(toNumber()); }
    // none gives "".
    QString toText() const;
    Object* toObject() const;
    Xml toXml() const;
    template <typename T> T* as() const { return rillex::as<T>(toObject()); }

    template <typename T> T to() const;

    // Entries of a list or a record; none where there is no such entry.
    Value at(qsizetype index) const;
    Value operator[](const QString& key) const;
    qsizetype size() const;

    // Texts, numbers and flags by value, objects by identity.
    bool operator==(const Value& other) const { return _value == other._value; }

    // Lists and records are copied all the way down, everything else is shared; a cycle stays a cycle.
    Value deepCopy() const;

private:
    std::optional<QString> elementText() const; // nothing when this is no XML element
    void setObject(Object* object)
    {
        if (object)
            _value = Ref<Object>(object);
    }
    std::variant<std::monostate, bool, double, QString, Ref<Object>> _value;
};

// A list that its holders share.
class List : public Object {
public:
    List() = default;
    List(std::initializer_list<Value> values) : _values(values) {}

    qsizetype size() const { return _values.size(); }
    bool isEmpty() const { return _values.isEmpty(); }
    Value at(qsizetype index) const { return index >= 0 && index < _values.size() ? _values.at(index) : Value(); }
    void append(const Value& value) { _values.append(value); }
    void insert(qsizetype index, const Value& value) { _values.insert(qBound(qsizetype(0), index, _values.size()), value); }
    void set(qsizetype index, const Value& value);
    void removeAt(qsizetype index);
    void clear() { _values.clear(); }
    qsizetype indexOf(const Value& value) const { return _values.indexOf(value); }

    QList<Value>& values() { return _values; }
    const QList<Value>& values() const { return _values; }
    auto begin() const { return _values.cbegin(); }
    auto end() const { return _values.cend(); }

private:
    QList<Value> _values;
};

// Named values that their holders share, in the order in which they were first set.
// Its entries are its properties too, so a record can be tweened.
class Record : public Object {
public:
    using Entry = std::pair<QString, Value>;

    Record() = default;
    Record(std::initializer_list<Entry> entries);

    Value get(const QString& key) const;
    Value operator[](const QString& key) const { return get(key); }
    bool has(const QString& key) const { return indexOf(key) >= 0; }
    void set(const QString& key, const Value& value);
    void remove(const QString& key);
    void clear();
    qsizetype size() const { return _entries.size(); }
    QStringList keys() const;

    auto begin() const { return _entries.cbegin(); }
    auto end() const { return _entries.cend(); }

    bool hasProperty(const QString& name) const override { return has(name); }
    Value property(const QString& name) const override { return get(name); }
    bool setProperty(const QString& name, const Value& value) override;

private:
    qsizetype indexOf(const QString& key) const; // -1 where there is none

    QList<Entry> _entries;
    QHash<QString, qsizetype> _index; // of a large record; in a small one it would take far more memory than the entries
};

// Both as they are written down: record({ { u"h"_s, 0 }, { u"v"_s, 20 } }).
inline Ref<List> list(std::initializer_list<Value> values)
{
    return make<List>(values);
}
inline Ref<Record> record(std::initializer_list<Record::Entry> entries)
{
    return make<Record>(entries);
}

template <typename T>
T Value::to() const
{
    if constexpr (std::same_as<T, Value>)
        return *this;
    else if constexpr (std::same_as<T, bool>)
        return toFlag();
    else if constexpr (std::floating_point<T>)
        return static_cast<T>(toNumber());
    else if constexpr (std::integral<T>)
        return static_cast<T>(toInteger());
    else if constexpr (std::same_as<T, QString>)
        return toText();
    else if constexpr (std::is_pointer_v<T>)
        return as<std::remove_pointer_t<T>>();
    else
        return [](const auto& value) -> T { return value.toXml(); }(*this); // whoever asks for an Xml knows the class
}

} // namespace rillex

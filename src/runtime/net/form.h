#pragma once

#include "runtime/object/value.h"

namespace rillex {

// Named values as an address or a form carries them, in the order in which they were given.
class Form {
public:
    using Field = std::pair<QString, Value>;

    Form() = default;
    Form(std::initializer_list<Field> fields);

    void set(const QString& name, const Value& value); // in the place of an earlier value of that name
    void add(const QString& name, const Value& value); // beside earlier ones
    QString value(const QString& name) const; // the first of that name; "" where there is none
    bool isEmpty() const { return _fields.isEmpty(); }
    auto begin() const { return _fields.cbegin(); }
    auto end() const { return _fields.cend(); }

    // name=value&name=value, all but letters, digits and "-._~" percent-encoded.
    QByteArray encoded() const;

private:
    QList<std::pair<QString, QString>> _fields;
};

} // namespace rillex

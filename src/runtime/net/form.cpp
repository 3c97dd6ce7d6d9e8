/*
 * Keeps named values as text, in order, and writes them out percent-encoded for an address or a
 * form body.
 */
#include "runtime/net/form.h"

#include <QUrl>

namespace rillex {

Form::Form(std::initializer_list<Field> fields)
{
    for (const auto& [name, value] : fields)
        add(name, value);
}

void Form::set(const QString& name, const Value& value)
{
    // Only the first field of that name is replaced; others that add() put beside it stay.
    const auto earlier = std::find_if(_fields.begin(), _fields.end(), [&](const auto& field) { return field.first == name; });
    if (earlier != _fields.end())
        earlier->second = value.toText();
    else
        add(name, value);
}

void Form::add(const QString& name, const Value& value)
{
    _fields.append({ name, value.toText() });
}

QString Form::value(const QString& name) const
{
    const auto found = std::find_if(_fields.begin(), _fields.end(), [&](const auto& field) { return field.first == name; });
    return found == _fields.end() ? QString() : found->second;
}

QByteArray Form::encoded() const
{
    QByteArray text;
    for (const auto& [name, value] : _fields) {
        if (!text.isEmpty())
            text += '&';
        // A '&' inside a value becomes %26, so it can't end the field, and a space becomes %20,
        // not '+'.
        text += QUrl::toPercentEncoding(name) + '=' + QUrl::toPercentEncoding(value);
    }
    return text;
}

} // namespace rillex

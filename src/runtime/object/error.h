#pragma once

#include <QString>

#include <exception>

namespace rillex {

// What the system throws: a text for people.
class Error : public std::exception {
public:
    explicit Error(const QString& message) : _message(message), _utf8(message.toUtf8()) {}

    const QString& message() const { return _message; }
    const char* what() const noexcept override { return _utf8.constData(); }

private:
    QString _message;
    QByteArray _utf8;
};

} // namespace rillex

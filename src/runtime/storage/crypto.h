#pragma once

#include <QString>

#include <optional>

namespace rillex {

// The digest as 40 lowercase hexadecimal digits. Each character counts as one byte, its low eight bits.
QString sha1(const QString& text);

// Encrypts for the one who holds the private key, by RSA with PKCS #1 v1.5 padding, block after block. Modulus and
// exponent are hexadecimal; nothing comes back when they make no key.
std::optional<QByteArray> encryptRsa(const QByteArray& text, const QString& modulus, const QString& exponent);

} // namespace rillex

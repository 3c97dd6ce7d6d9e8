#pragma once

#include <QByteArray>

#include <optional>

namespace rillex {

inline constexpr int sealKeySize = 32;

QByteArray newSealKey();

// Encrypts (AES-256-GCM) what only the holder of the key may read. Whoever changes a bit of it, or passes it off as
// something with another purpose, gets nothing back.
QByteArray seal(const QByteArray& text, const QByteArray& key, const QByteArray& purpose);
std::optional<QByteArray> unseal(const QByteArray& sealed, const QByteArray& key, const QByteArray& purpose);

} // namespace rillex

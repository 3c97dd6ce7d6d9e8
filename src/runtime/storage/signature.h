#pragma once

#include <QByteArray>

namespace rillex {

inline constexpr int signatureSize = 64;

// Whether the publisher has signed these bytes (Ed25519). The setting "publisher-key" holds the public key as 64
// hexadecimal digits; without it nothing is signed.
bool isSignedByPublisher(const QByteArray& content, const QByteArray& signature);
bool isPublisherKnown();

} // namespace rillex

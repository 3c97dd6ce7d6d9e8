#pragma once

#include <QString>

namespace rillex {

// With a soft hyphen wherever a syllable seems to begin: at the last consonant before a vowel. That is right for most words of most
// languages with Latin letters, and reads better than a break anywhere. Addresses stay as they are.
QString withSoftHyphens(const QString& text);

} // namespace rillex

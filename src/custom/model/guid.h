#pragma once

#include <QString>

namespace rillex::custom {

// Identifiers of elements and documents: "_QTMR_" and 26 hexadecimal digits.
class GUID {
public:
    static QString create();
};

} // namespace rillex::custom

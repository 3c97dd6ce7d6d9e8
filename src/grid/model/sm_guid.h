#pragma once

#include <QString>

namespace rillex::grid {

// Identifiers of rows, columns, cells, conditional formats and highlights: "sguid_" and 26 hexadecimal digits.
class SMGUID {
public:
    static QString create();
};

} // namespace rillex::grid

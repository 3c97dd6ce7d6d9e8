#pragma once

#include <QString>

namespace rillex::grid {

// Shows a number's text by a code of three fields, "decimals,groups,style":
//     "0,0,0" 100000      "0,1,1" 1,00,000      "0,1,2" 100,000
//     "1,0,0" 100000.00   "1,1,1" 1,00,000.00   "1,1,2" 100,000.00
// Digits are cut, never rounded. Any other code counts as "0,0,0".
class NumberFormatHelper {
public:
    static QString format(const QString& value, const QString& code);
};

} // namespace rillex::grid

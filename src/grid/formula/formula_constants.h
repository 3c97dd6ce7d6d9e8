#pragma once

#include <QString>

// What a formula gives when it has no value to give. Cells hold these as texts.
namespace rillex::grid::FormulaConstants {

inline const QString ERR_VALUE = u"#VALUE!"_s; // an argument of the wrong kind
inline const QString ERR_NUMBER = u"#NUM!"_s; // a number that the formula can't take or give
inline const QString ERR_DIV_BY_ZERO = u"#DIV/0!"_s;
inline const QString ERR_NOT_AVAILABLE = u"#N/A"_s; // nothing found

inline constexpr qsizetype longestText = 32767; // that a formula gives

} // namespace rillex::grid::FormulaConstants

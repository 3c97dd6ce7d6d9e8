#pragma once

#include <QStringList>

namespace rillex::grid {

// The words and numbers of a date or of a mask: "Mar 14, 2013" gives Mar, 14 and 2013.
QStringList getDateTokens(const QString& text);

} // namespace rillex::grid

#pragma once

#include <QPainterPath>

namespace rillex {

// The path that a text of drawing commands describes: M, L, H, V, C, S, Q, T, A and Z, absolute in capitals and relative
// in small letters. What follows an unreadable command is left out. Texts that were read before cost a look-up.
QPainterPath parsePathData(const QString& data);

} // namespace rillex

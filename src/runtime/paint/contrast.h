#pragma once

#include <QList>

namespace rillex {

inline constexpr double contrastForTexts = 4.5, contrastForLargeTexts = 3; // that letters need to be read
inline constexpr double contrastForShapes = 1.5; // that bars and the like need to be seen

double contrastOf(quint32 one, quint32 other); // from 1 to 21
double contrastOf(quint32 color, const QList<quint32>& ground); // the least, of one with several colours
quint32 seenThrough(quint32 color, double alpha, quint32 behind);
quint32 shadeThatStandsOut(quint32 color, quint32 behind, double contrast); // the nearest shade of it that does

} // namespace rillex

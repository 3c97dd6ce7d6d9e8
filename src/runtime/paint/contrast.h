#pragma once

#include <QtGlobal>

namespace rillex {

double contrastOf(quint32 one, quint32 other); // from 1 to 21; letters need 4.5, large ones 3
quint32 seenThrough(quint32 color, double alpha, quint32 behind);
quint32 shadeThatStandsOut(quint32 color, quint32 behind, double contrast); // the nearest shade of it that does

} // namespace rillex

#pragma once

#include <QRawFont>

#include <QtEndian>

namespace rillex {

// A 16-bit number in one of a font file's tables; 0 behind the table's end.
template <typename Number>
Number fontNumber(QByteArrayView table, int offset)
{
    return offset + 2 <= table.size() ? qFromBigEndian<Number>(table.data() + offset) : Number(0);
}

} // namespace rillex

#pragma once

#include "runtime/xml/xml.h"

namespace rillex::table {

// The rows or the columns of a table, by their indices.
struct LineSizes {
    QList<double> percent;
    QList<int> size; // pixels
};

namespace TableUtils {

// Those of a "rows" or "columns" element that have a "per" take that share of the length, the others equal parts of the rest.
// Fractions of pixels are cut off.
LineSizes shareLength(int count, const Xml& lines, double available);
LineSizes fixedLength(int count, int size);

// What has room to spare gives it to what needs more. The steps tell what all need for the first purpose, for the next one too, and so
// on; they get as far as the length allows. Where it isn't enough for the first, those that need most keep their size.
void balance(LineSizes& sizes, QList<QList<int>> steps);

// The shares after one of them has grown at the cost of those behind it, or of those before it.
enum class Side { Before, Behind };
QList<double> widened(QList<double> percents, int index, Side side);

} // namespace TableUtils

} // namespace rillex::table

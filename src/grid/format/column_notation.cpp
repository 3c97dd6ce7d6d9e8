/*
 * Collects from the numbers of a column what their marks tell, then decides whether a single mark
 * in another one is meant the other way. All numbers have to be added before one is read, since a
 * later one can change the answer.
 */
#include "grid/format/column_notation.h"

#include "grid/format/formula_util.h"
#include "runtime/object/written_number.h"

namespace rillex::grid {

// A text with a mark but no number in it tells nothing.
static DecimalMark markIn(const QString& text)
{
    const DecimalMark mark = decimalMarkOf(text);
    const bool isNumber = mark != DecimalMark::None && !FormulaUtil::getObjectFromString(text).digits.isEmpty();
    return isNumber ? mark : DecimalMark::None;
}

void ColumnNotation::add(DecimalMark mark)
{
    _hasCommas |= mark == DecimalMark::Comma;
    _hasPoints |= mark == DecimalMark::Point;
}

void ColumnNotation::add(const QString& text)
{
    const DecimalMark mark = markIn(text);
    add(mark);
    _hasSignsBehind |= mark == DecimalMark::Either && tellsOfDecimalCommas(text);
    _hasPercentPoints |= text.endsWith(u'%') && decimalMarkOf(text) == DecimalMark::Point;
}

bool ColumnNotation::isNeededFor(const QString& text) const
{
    // Signs behind numbers are the weaker hint: "2.5%" outweighs them, but not a number with a
    // sure decimal comma. A sure decimal point outweighs all of these.
    const bool hasCommas = _hasCommas || isToldByList(text) || (_hasSignsBehind && !_hasPercentPoints);
    return hasCommas && !_hasPoints && markIn(text) == DecimalMark::Either;
}

bool ColumnNotation::isOpenToOthers(const QString& text)
{
    const DecimalMark mark = markIn(text);
    return mark == DecimalMark::Either || mark == DecimalMark::Comma;
}

} // namespace rillex::grid

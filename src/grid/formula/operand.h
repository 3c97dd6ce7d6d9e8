#pragma once

#include "runtime/object/value.h"
#include "runtime/xml/xml.h"

namespace rillex::grid {

// What a formula gives, and each call inside it: a value with its type and format, like those of a cell.
struct FormulaResult {
    Value value; // a number, a text or a flag
    QString type;
    QString format;
    std::optional<Total> total = {}; // of a sum: another one goes on from it, with the digits that the value lacks
};

using Array = QList<Value>; // {1,2;3,4}, row by row

// What a formula computes with
using Operand = std::variant<Value, // a constant; none for a reference to nothing
    Xml, // a cell
    FormulaResult, // the result of another call
    const XmlList*, // a range, row by row
    const Array*>;

bool isNothing(const Operand& operand); // a reference to nothing

enum class Dates { AsWritten, AsSerials };

// What a cell holds, as formulas read it: a number where it is one, 1 or 0 for true and false, else the text; "" when it is
// empty.
Value valueOf(const Xml& cell, Dates dates);
Value valueOf(const FormulaResult& result, Dates dates);
Value valueOf(const Operand& operand, Dates dates); // none for a list; a constant as it is

// Of a range, the cell that lines up with the formula's own, or none; any other operand as it is.
Operand operandInLine(const Operand& operand, const Xml& formulaCell);

QString textOf(const Value& value); // as people read it: a number without the noise of binary fractions

bool isErrorValue(const Value& value); // also what is not a number, though it should be one

} // namespace rillex::grid

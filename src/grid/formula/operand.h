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

// What an operand says: a number where its text has such a reading, wherever that text stands, else the text; "" for an empty cell, and
// none for a list or a reference to nothing.
struct OperandValue {
    Value value;
    QString type {}; // of a number: number, currency, date, time or boolean
    QString format {}; // of an amount or a moment in a text: how it is written
    bool isVague = false; // a date in a cell that may as well hold a class, a score or a version: "7/8", "3-1", "1.2.10"

    bool isDate() const;
};
OperandValue valueOf(const Value& constant);
OperandValue valueOf(const Xml& cell);
OperandValue valueOf(const FormulaResult& result);
OperandValue valueOf(const Operand& operand);

// The text that stands there. A number in a cell gives no zeros at its end, unless somebody made it a text or would dial it or look it
// up, and true and false give 1 and 0.
enum class Dates { AsShown, AsStored }; // whether the day comes first where the cell shows it first
QString writtenText(const Operand& operand, Dates dates = Dates::AsShown);
QString textOf(const Value& value); // as people read it: a number without the noise of binary fractions

// Of a range, the cell that lines up with the formula's own, or none; any other operand as it is.
Operand operandInLine(const Operand& operand, const Xml& formulaCell);

bool isErrorValue(const Value& value); // also what is not a number, though it should be one

} // namespace rillex::grid

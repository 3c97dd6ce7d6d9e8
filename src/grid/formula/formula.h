#pragma once

#include "grid/format/data_type_constants.h"
#include "grid/formula/formula_constants.h"
#include "runtime/object/value.h"

namespace rillex::grid {

class FormulaCall;

// How a result is shown, and what of that gives way to the format that the cell has already.
struct ResultFormat {
    enum class Code { Given, Decimals }; // Decimals: as many as the number has
    enum class Cell { Overwritten, KeepsCode, KeepsFormat }; // KeepsFormat: also its type, when formulas compute with it

    QString type;
    Code code = Code::Given;
    QString given = {};
    Cell cell = Cell::Overwritten;
    bool followsOperands = false; // a date and a number make a date, an amount and a number an amount
    bool countsDays = false; // two dates make a number
};

// A worksheet function or an operator.
struct Formula {
    QString id; // a function's name in lower case, an operator as it is written
    int expectedArgCount; // the least: with fewer operands the result is ""
    ResultFormat result;
    Value (*exec)(FormulaCall& call); // null for IF, which the parser turns into conditions
};
using FormulaList = QList<Formula>;

namespace ResultFormats {
using namespace DataTypeConstants;
using enum ResultFormat::Code;
using enum ResultFormat::Cell;
inline const ResultFormat text { TYPE_TEXT };
inline const ResultFormat whole { TYPE_NUMBER, Given, DEFAULT_NUMBER_FORMAT };
inline const ResultFormat keptWhole { TYPE_NUMBER, Given, DEFAULT_NUMBER_FORMAT, KeepsFormat };
inline const ResultFormat decimals { TYPE_NUMBER, Decimals };
inline const ResultFormat number { TYPE_NUMBER, Decimals, {}, KeepsCode };
inline const ResultFormat plain { TYPE_NUMBER, Given, {}, KeepsCode };
inline const ResultFormat total { TYPE_NUMBER, Decimals, {}, KeepsFormat, true };
inline const ResultFormat difference { TYPE_NUMBER, Decimals, {}, KeepsFormat, true, true };
} // namespace ResultFormats

} // namespace rillex::grid

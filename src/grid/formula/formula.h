#pragma once

#include "grid/format/data_type_constants.h"
#include "grid/formula/formula_constants.h"
#include "runtime/object/value.h"

namespace rillex::grid {

class FormulaCall;

// How a result is shown in a cell that has no format of its own.
struct ResultFormat {
    enum class Code { Given, Decimals }; // Decimals: as many as the number has

    QString type;
    Code code = Code::Given;
    QString given = {};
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
inline const ResultFormat text { TYPE_TEXT };
inline const ResultFormat whole { TYPE_NUMBER, Given, DEFAULT_NUMBER_FORMAT };
inline const ResultFormat plain { TYPE_NUMBER };
inline const ResultFormat number { TYPE_NUMBER, Decimals };
inline const ResultFormat total { TYPE_NUMBER, Decimals, {}, true };
inline const ResultFormat difference { TYPE_NUMBER, Decimals, {}, true, true };
} // namespace ResultFormats

} // namespace rillex::grid

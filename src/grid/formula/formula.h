#pragma once

#include "grid/format/data_type_constants.h"
#include "grid/formula/formula_constants.h"
#include "runtime/object/value.h"

namespace rillex::grid {

class FormulaCall;

// How a result is shown in a cell that has no format of its own.
struct ResultFormat {
    enum class Code { Given, Decimals }; // Decimals: as many as the number has
    enum class Follows {
        Nothing,
        Operands, // a date and a number make a date, an amount and a number an amount
        Factors, // as Operands, but a time by 24 is a number of hours
        Dividend,
        Moments, // operands that are dates or times
        Times, // and no others
    };

    QString type;
    Code code = Code::Given;
    QString given = {};
    Follows follows = Follows::Nothing;
    QStringList cancelled = {}; // types of which two make a number: dates that are apart, amounts in a division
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
using enum ResultFormat::Follows;
inline const ResultFormat text { TYPE_TEXT };
inline const ResultFormat whole { TYPE_NUMBER, Given, DEFAULT_NUMBER_FORMAT };
inline const ResultFormat plain { TYPE_NUMBER };
inline const ResultFormat number { TYPE_NUMBER, Decimals };
inline const ResultFormat total { TYPE_NUMBER, Decimals, {}, Operands };
inline const ResultFormat difference { TYPE_NUMBER, Decimals, {}, Operands, { TYPE_DATE } };
inline const ResultFormat multiple { TYPE_NUMBER, Decimals, {}, Factors };
inline const ResultFormat ratio { TYPE_NUMBER, Decimals, {}, Dividend, { TYPE_DATE, TYPE_TIME, TYPE_CURRENCY } };
inline const ResultFormat extreme { TYPE_NUMBER, Decimals, {}, Moments };
inline const ResultFormat duration { TYPE_NUMBER, Decimals, {}, Times };
} // namespace ResultFormats

} // namespace rillex::grid

#pragma once

#include <QString>

namespace rillex::grid {

enum class ExpressionTokenType {
    Number,
    Text,
    Boolean,
    Variable, // a cell, a range, the name of a column
    Function, // with its opening bracket
    Plus,
    Minus,
    Multiply,
    Divide,
    Power,
    Percent,
    StringConcat,
    UnaryMinus,
    UnaryPlus,
    LessThan,
    LessThanOrEqualTo,
    GreaterThan,
    GreaterThanOrEqualTo,
    Equal,
    NotEqual,
    OpenBracket,
    CloseBracket,
    OpenBrace,
    CloseBrace,
    Comma,
    SemiColon,
};

struct ExpressionToken {
    ExpressionTokenType type;
    QString value = {}; // a name as it was written, or the content of a quoted text
    double number = 0; // 1 and 0 for true and false
    qsizetype start = 0; // where it stands in the formula
    qsizetype length = 0;
};

} // namespace rillex::grid

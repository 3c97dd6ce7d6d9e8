#pragma once

#include "grid/formula/expression_token.h"

#include <optional>

namespace rillex::grid {

// Cuts a formula, without its leading "=", into tokens:
//     12  .5  1e3  1 1/2    "a ""b"""    true    A1  $A$1:C3  Price  'Unit cost'    SUM(    + - * / ^ % & < <= <> ( ) { , ; }
class Lexer {
public:
    explicit Lexer(const QString& formula) : _text(formula) {}

    std::optional<ExpressionToken> next(); // nothing at the end; throws an Error for a character that begins no token

private:
    QChar at(qsizetype position) const { return position < _text.size() ? _text.at(position) : QChar(); }
    void skipSpaces();

    ExpressionToken read();
    ExpressionToken readNumber();
    ExpressionToken readText();
    ExpressionToken readName();
    ExpressionToken readQuotedName();
    ExpressionToken readOperator();
    bool isFractionBar(qsizetype start) const;
    bool signFollows() const;

    const QString _text;
    qsizetype _position = 0;
    std::optional<ExpressionTokenType> _previous;
};

} // namespace rillex::grid

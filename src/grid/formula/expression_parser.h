#pragma once

#include "grid/formula/expression.h"
#include "grid/formula/lexer.h"

namespace rillex::grid {

// Reads a formula without its leading "=". From the loosest on, operators bind so:
//     = <> < <= > >=        on one level, from the left
//     &                     "Left: "&20-3 is "Left: "&(20-3)
//     + -
//     * /
//     the signs + and -     -2^2 is -(2^2)
//     ^                     from the right: 2^3^2 is 2^(3^2)
//     %                     2^3% is 2^(3%)
// A "^" behind a "%" binds like "*": 2*50%^2 is (2*50%)^2.
class ExpressionParser {
public:
    static Expression parse(const QString& formula); // throws an Error

private:
    enum class Level { Comparison, Text, Sum, Product, Sign, Power };
    struct Operator {
        const Formula* formula;
        Level level;
    };
    struct Group { // a bracket or a call, until it is closed
        const Formula* formula = nullptr; // of a call
        size_t outerOperators = 0; // those that wait outside
        int operandCount = 0;
        QList<qsizetype> branches = {}; // of an IF: the nodes that go on elsewhere

        bool isCall() const { return formula != nullptr; }
        bool isChoice() const { return formula && !formula->exec; }
    };

    explicit ExpressionParser(const QString& formula) : _lexer(formula) {}
    static Operator operatorOf(ExpressionTokenType type);

    void read(const ExpressionToken& token);
    void addOperand(const ExpressionNode& node);
    void addVariable(const ExpressionToken& token);
    void addArray();
    void addPercent();
    void addOperator(Operator next);
    void endOperators(Level level); // those that bind as strongly as this, or more
    bool hasOpenOperator() const { return _operators.size() > (_groups.empty() ? 0 : _groups.back().outerOperators); }
    bool isAtStart() const { return _wantsOperand && !hasOpenOperator(); } // of the formula, a bracket or an argument

    void openGroup(const Formula* formula);
    void openCall(const QString& name);
    void endArgument();
    void closeGroup();

    void beginBranch(Group& choice);
    void endChoice(Group& choice);

    Lexer _lexer;
    Expression _expression;
    std::vector<Operator> _operators; // that wait for the end of their operands
    std::vector<Group> _groups;
    bool _wantsOperand = true;
    bool _isBehindPercent = false;
};

} // namespace rillex::grid

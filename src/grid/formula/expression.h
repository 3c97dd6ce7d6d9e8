#pragma once

#include "grid/formula/formula.h"
#include "grid/formula/operand.h"

namespace rillex::grid {

// A name whose meaning is still to be found. A cell, a range or nothing takes its place then.
struct VariableNode {
    int variable; // its place among the expression's variables
};

struct FunctionNode {
    const Formula* formula;
    int operandCount;
};

// Takes a value and goes on when it is true, else at `otherwise`. One that is neither gives an error and goes on at `end`.
struct ConditionNode {
    qsizetype otherwise;
    qsizetype end;
};

struct JumpNode {
    qsizetype target;
};

using ExpressionNode = std::variant<Value, Array, Xml, XmlList, VariableNode, FunctionNode, ConditionNode, JumpNode>;

// A formula, read. The nodes stand in the order of their evaluation: each operand leaves a value, which the next function takes.
//     1 + 2 * 3    gives    1  2  3  *  +
struct Expression {
    struct Variable {
        QString name;
        qsizetype start; // where it stands in the formula
        qsizetype length;
    };

    QList<ExpressionNode> nodes;
    QList<Variable> variables; // from left to right
};

} // namespace rillex::grid

/*
 * Turns a formula into nodes in the order of their evaluation, in one pass over its tokens.
 * Operands go straight to the nodes, while operators wait on a stack until one that binds no
 * tighter, a comma, a bracket or the end of the formula releases them. _wantsOperand tells at each
 * token whether an operand or an operator may follow, and most errors come from it. Open brackets
 * and calls stand on a second stack, and IF is laid out as conditions and jumps instead of a call.
 */
#include "grid/formula/expression_parser.h"

#include "grid/formula/formula_map.h"
#include "runtime/object/error.h"

namespace rillex::grid {

using enum ExpressionTokenType;

Expression ExpressionParser::parse(const QString& formula)
{
    ExpressionParser parser(formula);
    while (const auto token = parser._lexer.next())
        parser.read(*token);
    // "(1+2" is thus read as "(1+2)".
    while (!parser._groups.empty()) // what is left open ends with the formula
        parser.closeGroup();
    parser.endOperators(Level::Comparison);
    return parser._expression;
}

void ExpressionParser::read(const ExpressionToken& token)
{
    // True only for the token right behind a percent sign, as each further token overwrites it.
    const bool isBehindPercent = std::exchange(_isBehindPercent, token.type == Percent);
    switch (token.type) {
    case Number:
        return addOperand(Value(token.number));
    case Text:
        return addOperand(Value(token.value));
    case Boolean:
        return addOperand(Value(token.number != 0));
    case Variable:
        return addVariable(token);
    case OpenBrace:
        return addArray();
    case OpenBracket:
        return openGroup(nullptr);
    case Function:
        return openCall(token.value);
    case Comma:
        return endArgument();
    case CloseBracket:
        return closeGroup();
    case Percent:
        return addPercent();
    case Power:
        // Behind a percent sign a power binds like a product and so ends one that waits: "2*3%^2"
        // is (2*3%)^2.
        return addOperator({ operatorOf(Power).formula, isBehindPercent ? Level::Product : Level::Power });
    case SemiColon:
    case CloseBrace:
        return; // outside an array they mean nothing
    default:
        return addOperator(operatorOf(token.type));
    }
}

// Operands

void ExpressionParser::addOperand(const ExpressionNode& node)
{
    if (!_wantsOperand)
        throw Error(u"An operator is missing"_s);
    _expression.nodes.append(node);
    _wantsOperand = false;
}

void ExpressionParser::addVariable(const ExpressionToken& token)
{
    // The size before the append is the index that the variable gets on the next line.
    addOperand(VariableNode { int(_expression.variables.size()) });
    _expression.variables.append({ token.value, token.start, token.length });
}

// Rows of another length than the first one are left out, and so is everything that isn't a constant.
void ExpressionParser::addArray()
{
    // All rows go into one flat list: "{1,2;3,4}" becomes 1, 2, 3, 4, and in "{1,2;3;4,5}" the 3
    // is left out.
    Array values;
    Array row;
    qsizetype rowLength = -1;
    bool isNegative = false;
    const auto endRow = [&] {
        rowLength = rowLength < 0 ? row.size() : rowLength;
        if (row.size() == rowLength)
            values += row;
        row.clear();
    };
    // Takes its tokens from the lexer itself up to the closing brace, so read() never sees them.
    // Without that brace the array ends with the formula.
    for (auto token = _lexer.next(); token && token->type != CloseBrace; token = _lexer.next()) {
        if (token->type == SemiColon)
            endRow();
        else if (token->type == UnaryMinus)
            isNegative = true;
        else if (token->type == Text)
            row.append(token->value);
        else if (token->type == Number)
            row.append(std::exchange(isNegative, false) ? -token->number : token->number);
        else if (token->type == Boolean && !isNegative)
            row.append(token->number != 0);
    }
    // No semicolon follows the last row, so it is ended here.
    endRow();
    addOperand(values);
}

// Operators

ExpressionParser::Operator ExpressionParser::operatorOf(ExpressionTokenType type)
{
    const auto known = [](const QString& id, Level level) { return Operator { FormulaMap::getFormula(id), level }; };
    // Built once, at the first call. The signs have ids of their own, apart from the sum and the
    // difference.
    static const QHash<ExpressionTokenType, Operator> operators {
        { StringConcat, known(u"&"_s, Level::Text) },
        { Plus, known(u"+"_s, Level::Sum) },
        { Minus, known(u"-"_s, Level::Sum) },
        { Equal, known(u"="_s, Level::Comparison) },
        { NotEqual, known(u"<>"_s, Level::Comparison) },
        { LessThan, known(u"<"_s, Level::Comparison) },
        { LessThanOrEqualTo, known(u"<="_s, Level::Comparison) },
        { GreaterThan, known(u">"_s, Level::Comparison) },
        { GreaterThanOrEqualTo, known(u">="_s, Level::Comparison) },
        { Multiply, known(u"*"_s, Level::Product) },
        { Divide, known(u"/"_s, Level::Product) },
        { UnaryMinus, known(u"sign -"_s, Level::Sign) },
        { UnaryPlus, known(u"sign +"_s, Level::Sign) },
        { Power, known(u"^"_s, Level::Power) },
        { Percent, known(u"%"_s, Level::Power) },
    };
    return operators.value(type);
}

void ExpressionParser::addPercent()
{
    if (_wantsOperand)
        throw Error(u"An operand is missing"_s);
    // The percent sign stands behind its operand and needs no wait: "2*50%" gives 2 50 % *. An
    // operator is still expected next.
    _expression.nodes.append(FunctionNode { operatorOf(Percent).formula, 1 });
}

void ExpressionParser::addOperator(Operator next)
{
    const auto joins = [](Level level) { return level == Level::Product || level == Level::Text; };
    // A term also begins behind a plus or a comparison: "1+*2" is 1+2, whereas "1**2" is an error.
    const bool beginsTerm = isAtStart() || (_wantsOperand && _operators.back().level <= Level::Sum && !joins(_operators.back().level));
    if (beginsTerm && joins(next.level))
        return; // "*2" is 2
    // A sign may stand only where an operand is due, any other operator only behind one.
    if (_wantsOperand != (next.level == Level::Sign))
        throw Error(u"An operand or an operator is missing"_s);
    // A sign ends nothing, since the operator before it still lacks its right side: "2*-3" gives 2
    // 3, then the sign, then the product.
    if (next.level < Level::Sign)
        endOperators(next.level);
    _operators.push_back(next);
    _wantsOperand = true;
}

void ExpressionParser::endOperators(Level level)
{
    // Operators of the same level end too, which makes them run from left to right: "5-3-1" gives
    // 5 3 - 1 -.
    while (hasOpenOperator() && _operators.back().level >= level) {
        if (_wantsOperand)
            throw Error(u"An operand is missing"_s);
        const Formula* formula = _operators.back().formula;
        _expression.nodes.append(FunctionNode { formula, formula->expectedArgCount });
        _operators.pop_back();
    }
}

// Brackets and calls

void ExpressionParser::openGroup(const Formula* formula)
{
    if (!_wantsOperand)
        throw Error(u"An operator is missing"_s);
    // The height of the operator stack marks where the group begins, so that in "2*(3+4)" the
    // product waits outside while the sum is ended. Without a formula it is a mere pair of
    // brackets.
    _groups.push_back({ formula, _operators.size() });
}

void ExpressionParser::openCall(const QString& name)
{
    const Formula* formula = FormulaMap::getFormula(name);
    if (!formula)
        throw Error(u"There is no such function"_s);
    openGroup(formula);
}

void ExpressionParser::endArgument()
{
    // In "(1,2)" the comma is skipped, and the 2 then fails for want of an operator.
    if (_groups.empty() || !_groups.back().isCall())
        return; // elsewhere a comma means nothing
    Group& call = _groups.back();
    // An argument left out before a comma counts as an empty text, so the first of "(,2)" is "".
    if (isAtStart())
        addOperand(Value(QString()));
    // The argument has to be complete before beginBranch() puts a node behind it.
    endOperators(Level::Comparison);
    ++call.operandCount;
    if (call.isChoice())
        beginBranch(call);
    _wantsOperand = true;
}

void ExpressionParser::closeGroup()
{
    if (_groups.empty())
        return; // there is nothing to close
    // A copy, as the group leaves the stack below but is needed afterwards. Until then it stays
    // there to mark which operators belong to it.
    Group group = _groups.back();
    // Read before the state changes. An empty end adds no operand: a call with "()" has none, and
    // one with "(1,)" has one.
    const bool isEmpty = isAtStart();
    if (isEmpty && !group.isCall())
        throw Error(u"There is nothing in the brackets"_s);
    endOperators(Level::Comparison);
    if (!isEmpty)
        ++group.operandCount;
    _groups.pop_back();
    // The whole group now counts as one operand.
    _wantsOperand = false;
    // IF gets no FunctionNode, since its conditions and jumps already leave one value.
    if (group.isChoice())
        endChoice(group);
    else if (group.isCall())
        _expression.nodes.append(FunctionNode { group.formula, group.operandCount });
}

// IF evaluates its condition, and then one of its branches only.

void ExpressionParser::beginBranch(Group& choice)
{
    QList<ExpressionNode>& nodes = _expression.nodes;
    // IF(a, b, c) becomes a, condition, b, jump, c at places 0 to 4, with branches 1 and 3. The
    // condition goes on at 4 when a is false, and the jump behind b skips c. A further comma adds
    // another jump, so a surplus argument is passed over.
    choice.branches.append(nodes.size());
    if (choice.operandCount == 1)
        nodes.append(ConditionNode {});
    else
        nodes.append(JumpNode {});
    // Set after the jump was appended, so that it points behind it, at the first node of the other
    // branch.
    if (choice.operandCount == 2)
        std::get<ConditionNode>(nodes[choice.branches.constFirst()]).otherwise = nodes.size();
}

void ExpressionParser::endChoice(Group& choice)
{
    QList<ExpressionNode>& nodes = _expression.nodes;
    if (choice.branches.isEmpty())
        throw Error(u"IF has nothing to choose from"_s);
    // closeGroup() didn't count an empty last argument, so the counts are equal only then. The
    // branch still has to leave a value.
    if (choice.operandCount == choice.branches.size()) // its last branch is empty
        nodes.append(Value(QString()));
    // Without an other branch, one is added that gives "FALSE". The count of 2 makes beginBranch()
    // add the jump and fill in where the condition goes on.
    if (choice.branches.size() == 1) {
        choice.operandCount = 2;
        beginBranch(choice);
        nodes.append(Value(u"FALSE"_s));
    }
    // Only now is the end known. Positions stay right, also for an IF within another, because
    // nodes are only ever appended.
    for (const qsizetype branch : choice.branches) {
        if (const auto condition = std::get_if<ConditionNode>(&nodes[branch]))
            condition->end = nodes.size();
        else
            std::get<JumpNode>(nodes[branch]).target = nodes.size();
    }
}

} // namespace rillex::grid

#include "grid/formula/formula_evaluator.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/value_tests.h"
#include "grid/formula/formula_call.h"
#include "grid/formula/formula_util.h"
#include "grid/model/grid_constants.h"
#include "runtime/object/error.h"

#include <QVarLengthArray>

namespace rillex::grid {

using namespace DataTypeConstants;
using namespace GridConstants;

namespace {

// How a cell shows its content
struct CellFormat {
    QString type;
    QString code;

    CellFormat(const QString& type, const QString& code) : type(type), code(code) {}
    explicit CellFormat(const Xml& cell)
    {
        const Xml format = cell.child(NODE_CELL_FORMAT);
        type = format.attribute(ATTRIBUTE_FORMAT_TYPE, TYPE_TEXT);
        code = format.attribute(ATTRIBUTE_FORMAT_VALUE);
    }
};

class Evaluation {
public:
    explicit Evaluation(const Xml& formulaCell) : _formulaCell(formulaCell) {}
    FormulaResult run(const QList<ExpressionNode>& nodes);

private:
    // Each takes one node and gives the place of the next one.
    qsizetype take(const Value& constant, qsizetype next) { return push(constant, next); }
    qsizetype take(const Array& array, qsizetype next) { return push(&array, next); }
    qsizetype take(const Xml& cell, qsizetype next) { return push(cell, next); }
    qsizetype take(const XmlList& range, qsizetype next) { return push(&range, next); }
    qsizetype take(const VariableNode&, qsizetype) { throw Error(u"A name has no meaning yet"_s); }
    qsizetype take(const FunctionNode& function, qsizetype next);
    qsizetype take(const ConditionNode& condition, qsizetype next);
    qsizetype take(const JumpNode& jump, qsizetype) { return jump.target; }
    qsizetype push(const Operand& operand, qsizetype next);

    FormulaResult call(const Formula& formula, std::span<const Operand> operands) const;
    FormulaResult resultOf(const Operand& operand) const;
    FormulaResult resultOf(const Value& constant) const;
    FormulaResult resultOf(const Xml& cell) const;

    const Xml& _formulaCell;
    QVarLengthArray<Operand, 8> _operands;
};

} // namespace

FormulaResult evaluate(const QList<ExpressionNode>& formula, const Xml& formulaCell)
{
    return Evaluation(formulaCell).run(formula);
}

FormulaResult Evaluation::run(const QList<ExpressionNode>& nodes)
{
    for (qsizetype next = 0; next < nodes.size();)
        next = std::visit([&](const auto& node) { return take(node, next + 1); }, nodes.at(next));
    if (_operands.isEmpty())
        throw Error(u"There is nothing to evaluate"_s);

    return resultOf(_operands.last());
}

qsizetype Evaluation::push(const Operand& operand, qsizetype next)
{
    _operands.append(operand);
    return next;
}

qsizetype Evaluation::take(const FunctionNode& function, qsizetype next)
{
    const qsizetype first = _operands.size() - function.operandCount;
    FormulaResult result = call(*function.formula, std::span(_operands).subspan(size_t(first)));
    _operands.resize(first);
    _operands.append(std::move(result));
    return next;
}

qsizetype Evaluation::take(const ConditionNode& condition, qsizetype next)
{
    const Value value = valueOf(resultOf(_operands.last()), Dates::AsSerials);
    _operands.removeLast();
    if (isNumberValue(value.toText()))
        return value.toNumber() != 0 ? next : condition.otherwise;
    _operands.append(FormulaResult { isErrorValue(value) ? value : Value(FormulaConstants::ERR_VALUE), TYPE_TEXT, {} });
    return condition.end;
}

// Calls

static bool hasOperands(const Formula& formula, std::span<const Operand> operands)
{
    if (formula.expectedArgCount == 0)
        return true;
    return int(operands.size()) >= formula.expectedArgCount && !std::all_of(operands.begin(), operands.end(), isNothing);
}

// Dates rank before times, amounts and numbers. Among equals the last operand counts, and of a range its first cell.
static void applyDataTypeRules(std::span<const Operand> operands, CellFormat& format)
{
    static const QStringList ranks { TYPE_DATE, TYPE_TIME, TYPE_CURRENCY, TYPE_NUMBER };
    qsizetype best = ranks.size();
    const auto consider = [&](const CellFormat& candidate) {
        const qsizetype rank = ranks.indexOf(candidate.type);
        if (rank < 0 || rank >= best)
            return;
        best = rank;
        format = candidate;
    };
    for (size_t i = operands.size(); i-- > 0 && best > 0;) {
        if (const auto cell = std::get_if<Xml>(&operands[i]))
            consider(CellFormat(*cell));
        else if (const auto result = std::get_if<FormulaResult>(&operands[i]))
            consider(CellFormat(result->type, result->format));
        else if (const auto range = std::get_if<const XmlList*>(&operands[i]))
            std::for_each((*range)->begin(), (*range)->end(), [&](const Xml& entry) { consider(CellFormat(entry)); });
    }
}

static bool isDate(const Operand& operand)
{
    CellFormat own { {}, {} };
    applyDataTypeRules({ &operand, 1 }, own);
    return own.type == TYPE_DATE;
}

static FormulaResult shown(const Value& value, const ResultFormat& result, const CellFormat& ofOperands)
{
    const auto code = [&] { return result.code == ResultFormat::Code::Decimals ? FormulaUtil::appendZero(value.toText(), {}) : result.given; };
    return { value, ofOperands.type.isEmpty() ? result.type : ofOperands.type, ofOperands.code.isEmpty() ? code() : ofOperands.code };
}

// 1.1 * 3 is 3.3. What has many digits, such as 1 / 3, keeps them all, so that three thirds are 1.
static Value settled(const Value& value)
{
    constexpr int fewDigits = 12;
    const double number = value.isNumber() ? withoutNoise(value.toNumber()) : notANumber;
    return QString::number(number, 'g', fewDigits).toDouble() == number ? Value(number) : value;
}

FormulaResult Evaluation::call(const Formula& formula, std::span<const Operand> operands) const
{
    if (!hasOperands(formula, operands))
        return { QString(), TYPE_TEXT, {} };
    CellFormat format { {}, {} };
    if (formula.result.followsOperands)
        applyDataTypeRules(operands, format);
    if (formula.result.countsDays && std::all_of(operands.begin(), operands.end(), isDate))
        format = { {}, {} };

    FormulaCall call(_formulaCell, operands);
    const Value value = settled(formula.exec(call));
    if (value.isText() && value.toText().size() > FormulaConstants::longestText)
        call.fail(FormulaConstants::ERR_VALUE);
    if (!call.error().isEmpty())
        return { call.error(), TYPE_TEXT, {} };
    FormulaResult result = shown(value, formula.result, format);
    result.total = call.total();
    return result;
}

// What a formula gives that is nothing but an operand, or chooses one

FormulaResult Evaluation::resultOf(const Operand& operand) const
{
    const Operand single = operandInLine(operand, _formulaCell);
    if (const auto cell = std::get_if<Xml>(&single))
        return resultOf(*cell);
    if (const auto result = std::get_if<FormulaResult>(&single))
        return *result;
    const auto constant = std::get_if<Value>(&single);
    if (!constant || constant->isNone())
        throw Error(u"There is no single value"_s);
    return resultOf(*constant);
}

FormulaResult Evaluation::resultOf(const Value& constant) const
{
    const QString text = constant.toText();
    const bool isNumber = constant.isNumber() || (constant.isText() && isNumberValue(text) && !text.trimmed().isEmpty());
    return { text, isNumber ? TYPE_NUMBER : TYPE_TEXT, {} };
}

FormulaResult Evaluation::resultOf(const Xml& cell) const
{
    const Value value = valueOf(cell, Dates::AsSerials);
    if (isErrorValue(value))
        return { value, TYPE_TEXT, {} };
    const CellFormat format(cell);
    const bool showsNumbers = isFormulaSupportedDataType(format.type);
    return { value.toText().isEmpty() ? Value(u"0"_s) : value, showsNumbers ? format.type : TYPE_TEXT, showsNumbers ? format.code : QString() };
}

} // namespace rillex::grid

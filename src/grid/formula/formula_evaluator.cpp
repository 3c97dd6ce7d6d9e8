/*
 * Works out a formula whose names are bound, by walking its nodes with a stack of operands.
 * Values, cells and ranges are pushed, a function replaces its operands by its result, and
 * conditions and jumps choose the nodes to go on with. For each call the value comes first, then
 * errors, and then the format, which is derived from the operands as the implementation read them.
 * What lies on top at the end becomes one value with a type and a format. Errors in the sense of a
 * worksheet are results, while a formula that can't be evaluated throws an Error.
 */
#include "grid/formula/formula_evaluator.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/date_format_helper.h"
#include "grid/format/formula_util.h"
#include "grid/format/value_tests.h"
#include "grid/formula/date_helper.h"
#include "grid/formula/formula_call.h"
#include "grid/model/grid_constants.h"
#include "grid/model/table_cell_model.h"
#include "runtime/object/budget.h"
#include "runtime/object/error.h"

#include <QVarLengthArray>

namespace rillex::grid {

using namespace DataTypeConstants;
using namespace GridConstants;

namespace {

// How a cell shows its content
struct CellFormat {
    // Empty when nothing is known; shown() then takes the type of the formula's own result.
    QString type;
    QString code;

    CellFormat(const QString& type, const QString& code) : type(type), code(code) {}
    explicit CellFormat(const Xml& cell)
    {
        const Xml format = cell.child(NODE_CELL_FORMAT);
        type = format.attribute(ATTRIBUTE_FORMAT_TYPE);
        code = format.attribute(ATTRIBUTE_FORMAT_VALUE);
    }
};

// Good for one run, since neither the stack nor the letters spent are set back. It refers to the
// formula's cell, which must outlive it.
class Evaluation {
public:
    explicit Evaluation(const Xml& formulaCell) : _formulaCell(formulaCell) {}
    FormulaResult run(const QList<ExpressionNode>& nodes);

private:
    // Each takes one node and gives the place of the next one.
    qsizetype take(const Value& constant, qsizetype next) { return push(constant, next); }
    // The stack holds the address of the array, as it does for a range, so the nodes must stay in
    // place until the run is over.
    qsizetype take(const Array& array, qsizetype next) { return push(&array, next); }
    qsizetype take(const Xml& cell, qsizetype next) { return push(cell, next); }
    qsizetype take(const XmlList& range, qsizetype next) { return push(&range, next); }
    // Binding has to replace names by cells before the run.
    qsizetype take(const VariableNode&, qsizetype) { throw Error(u"A name has no meaning yet"_s); }
    qsizetype take(const FunctionNode& function, qsizetype next);
    qsizetype take(const ConditionNode& condition, qsizetype next);
    // Leaves the stack alone, so the result of the branch just finished stays on top.
    qsizetype take(const JumpNode& jump, qsizetype) { return jump.target; }
    qsizetype push(const Operand& operand, qsizetype next);

    FormulaResult call(const Formula& formula, std::span<const Operand> operands) const;
    FormulaResult resultOf(const Operand& operand) const;
    FormulaResult resultOf(const Value& constant) const;
    FormulaResult resultOf(const Xml& cell) const;

    const Xml& _formulaCell;
    QVarLengthArray<Operand, 8> _operands;
    Budget _letters { Charge::FormulaLetters }; // all that functions give waits for the outermost
};

} // namespace

FormulaResult evaluate(const QList<ExpressionNode>& formula, const Xml& formulaCell)
{
    return Evaluation(formulaCell).run(formula);
}

FormulaResult Evaluation::run(const QList<ExpressionNode>& nodes)
{
    // The place after a node is only a proposal, which conditions and jumps may replace. The nodes
    // A1, 2 and + fill the stack with two operands and leave one result. A target behind the last
    // node ends the loop.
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
    // Operands lie in the order in which they were written. With five on the stack and two for
    // this function, it gets those at 3 and 4.
    const qsizetype first = _operands.size() - function.operandCount;
    FormulaResult result = call(*function.formula, std::span(_operands).subspan(size_t(first)));
    // Only now, as the call reads its operands where they lie on the stack.
    _operands.resize(first);
    // Texts of inner calls are charged too, even if an outer one makes them short again. Numbers
    // cost nothing.
    if (!_letters.spend(result.value.isText() ? result.value.toText().size() : 0))
        throw Error(u"Its texts take more than there is room for"_s);
    _operands.append(std::move(result));
    return next;
}

qsizetype Evaluation::take(const ConditionNode& condition, qsizetype next)
{
    // resultOf() makes it a single value first: a range gives its cell in line with the formula, a
    // blank cell gives 0.
    const Value value = valueOf(resultOf(_operands.last())).value;
    _operands.removeLast();
    // 0 leads to the other branch, and other numbers go on with the next node.
    if (value.isNumber() && !isErrorValue(value))
        return value.toNumber() != 0 ? next : condition.otherwise;
    // A condition that is no number skips both branches. Its error, or #VALUE! for a text, takes
    // the place of the result that a branch would have left.
    _operands.append(FormulaResult { isErrorValue(value) ? value : Value(FormulaConstants::ERR_VALUE), TYPE_TEXT, {} });
    return condition.end;
}

// Calls

static bool hasOperands(const Formula& formula, std::span<const Operand> operands)
{
    if (formula.expectedArgCount == 0)
        return true;
    // One operand that is something will do: A1+B1 gives "" if both are nothing, but is worked out
    // if just one is.
    return int(operands.size()) >= formula.expectedArgCount && !std::all_of(operands.begin(), operands.end(), isNothing);
}

// How a value would be shown where it stands. One that isn't what its cell is for has a format of its own.
static CellFormat formatOf(const OperandValue& value, const CellFormat& own)
{
    if (value.type == TYPE_CURRENCY && !value.format.isEmpty())
        return { TYPE_CURRENCY, value.format };
    // A date in a cell that is formatted for something else keeps the way it was written. A date
    // cell with a code falls through to the next test and keeps its own.
    if (value.type == TYPE_DATE && (own.type != TYPE_DATE || own.code.isEmpty()))
        return { TYPE_DATE, value.format.isEmpty() ? DEFAULT_DATE_FORMAT : DateFormatHelper::maskLike(value.format) };
    if (!value.value.isNumber() || value.type == own.type)
        return own;
    // The number 5 in a cell meant for dates is a plain number. The code stays empty, for shown()
    // to fill in.
    return { value.type == TYPE_TIME ? TYPE_TIME : TYPE_NUMBER, {} };
}

static CellFormat formatOf(const OperandValue& value, const Operand& operand)
{
    if (const auto cell = std::get_if<Xml>(&operand))
        return formatOf(value, CellFormat(*cell));
    if (const auto result = std::get_if<FormulaResult>(&operand))
        return formatOf(value, CellFormat(result->type, result->format));
    // A number written in the formula gets no type and so no rank: in A1+5 the format comes from
    // A1 alone.
    return value.type == TYPE_NUMBER ? CellFormat({}, {}) : formatOf(value, CellFormat({}, {})); // a date in quotes is a date
}

// Dates rank first, then amounts, then times (hours times a wage are an amount), then numbers. Among equals the last operand counts, and
// of a range its first cell.
static CellFormat applyDataTypeRules(FormulaCall& call, std::span<const Operand> operands, int first, int end)
{
    static const QStringList ranks { TYPE_DATE, TYPE_CURRENCY, TYPE_TIME, TYPE_NUMBER };
    CellFormat best { {}, {} };
    qsizetype bestRank = ranks.size();
    const auto consider = [&](const CellFormat& candidate) {
        const qsizetype rank = ranks.indexOf(candidate.type);
        // An equal rank doesn't replace the one found before. As the loop starts at the end, A1+B1
        // with two amounts looks like B1.
        if (rank < 0 || rank >= bestRank)
            return;
        bestRank = rank;
        best = candidate;
    };
    // Nothing outranks a date, so the search stops at the first one.
    for (int i = end; i-- > first && bestRank > 0;) {
        if (!std::holds_alternative<const XmlList*>(operands[size_t(i)])) {
            consider(formatOf(call.value(i), operands[size_t(i)]));
            continue;
        }
        // Errors are mere texts here, because the result is decided by now and only the format is
        // wanted.
        for (const ListedValue& entry : call.valuesOf(i, FormulaCall::Errors::AreTexts)) {
            if (entry.value.isNumber())
                consider(formatOf(entry, CellFormat(entry.cell)));
        }
    }
    return best;
}

// "=(B1-A1)*24", or in minutes or seconds
static bool countHours(std::span<const Operand> factors)
{
    return std::ranges::any_of(factors, [](const Operand& factor) {
        // Only a constant counts, not a cell that holds 24 nor an inner result such as (20+4).
        // notANumber equals none of the three.
        const auto constant = std::get_if<Value>(&factor);
        const double number = constant && constant->isNumber() ? constant->toNumber() : notANumber;
        return number == 24 || number == 24 * 60 || number == 24 * 60 * 60;
    });
}

// Two dates that are apart, or two amounts in a division, make a number. Between two dates with a time are hours.
static std::optional<CellFormat> formatOfCancelled(
    const ResultFormat& result, FormulaCall& call, std::span<const Operand> operands, const QString& type)
{
    // Hours are meant for differences alone; a division follows the dividend, and stays a number.
    bool haveTimes = type == TYPE_DATE && result.follows == ResultFormat::Follows::Operands;
    for (int i = 0; i < call.count(); ++i) {
        // Each operand is ranked by itself, and a single one of another type ends it: a date less
        // 5 remains a date.
        const CellFormat format = applyDataTypeRules(call, operands, i, i + 1);
        if (format.type != type)
            return std::nullopt;
        haveTimes &= format.code.contains(u":N"_s);
    }
    return CellFormat(haveTimes ? TYPE_TIME : QString(), {});
}

static CellFormat formatOfOperands(const ResultFormat& result, FormulaCall& call, std::span<const Operand> operands)
{
    using enum ResultFormat::Follows;
    if (result.follows == Nothing)
        return { {}, {} };
    // In a division the first operand decides: an amount by a number is an amount, a number by an
    // amount is none of its own.
    CellFormat format = applyDataTypeRules(call, operands, 0, result.follows == Dividend ? 1 : call.count());
    if (result.cancelled.contains(format.type)) {
        if (const auto cancelled = formatOfCancelled(result, call, operands, format.type))
            return *cancelled;
    }
    const bool isTime = format.type == TYPE_TIME;
    // A time stays a time unless it is multiplied into hours, minutes or seconds. Formulas that
    // follow times alone drop dates and amounts, and those that follow moments drop amounts.
    const bool isNumber = isTime ? result.follows == Factors && countHours(operands)
                                 : result.follows == Times || (result.follows == Moments && format.type != TYPE_DATE);
    if (isNumber)
        return { {}, {} };
    if (isTime && result.follows != Moments) // a duration by now
        format.code.clear();
    if (format.type == TYPE_DATE && result.type == TYPE_DATE) // a later day, without a time
        format.code = DateFormatHelper::withTimeOf(format.code, result.given);
    return format;
}

// 45 days after "Jan 2026" are a day, and not the month alone.
static bool hidesDay(const Value& value, const CellFormat& format)
{
    // "Jan 2026" plus 31 is the first of February and can stay a month; plus 45 it is February 15,
    // which the month alone would hide.
    const bool showsMonth = format.type == TYPE_DATE && format.code.contains(u'M') && !format.code.contains(u'D');
    return showsMonth && DateHelper::dayOf(valueOf(value).value.toNumber()).day() != 1;
}

static FormulaResult shown(const Value& value, const ResultFormat& result, const CellFormat& ofOperands)
{
    if (hidesDay(value, ofOperands))
        return { value, TYPE_DATE, DEFAULT_DATE_FORMAT };
    // Worked out only if the operands leave the code open.
    const auto code = [&] { return result.code == ResultFormat::Code::Decimals ? FormulaUtil::appendZero(value.toText(), {}) : result.given; };
    // A time without a code is complete, as formatOfOperands() clears it on purpose. An amount
    // without one gets the code of the formula.
    const bool isComplete = !ofOperands.code.isEmpty() || ofOperands.type == TYPE_TIME;
    return { value, ofOperands.type.isEmpty() ? result.type : ofOperands.type, isComplete ? ofOperands.code : code() };
}

// 1.1 * 3 is 3.3. What has many digits, such as 1 / 3, keeps them all, so that three thirds are 1.
static Value settled(const Value& value)
{
    constexpr int fewDigits = 12;
    // What is no number becomes notANumber, which doesn't equal itself, and so comes back
    // untouched.
    const double number = value.isNumber() ? withoutNoise(value.toNumber()) : notANumber;
    // 3.3 survives the way through 12 digits and is taken without its noise. 1/3 comes back as
    // 0.333333333333, which differs, so the first value is kept.
    return QString::number(number, 'g', fewDigits).toDouble() == number ? Value(number) : value;
}

// Parts of a day are no exact fractions: 17:00 - 9:00 would be a trifle more than eight hours, and compare so. A shift that ends at
// midnight would end on the day before.
static Value withoutSplitSeconds(const Value& time)
{
    const double seconds = time.toNumber() * 86400;
    const double whole = std::round(seconds);
    // 28800.000001 seconds become 28800, which is eight hours. Half a second is too far from a
    // whole one and stays.
    return std::abs(seconds - whole) < 1e-4 ? Value(whole / 86400) : time;
}

FormulaResult Evaluation::call(const Formula& formula, std::span<const Operand> operands) const
{
    // Comes before exec, which can therefore count on its least number of operands unless it was
    // reached through passOn().
    if (!hasOperands(formula, operands))
        return { QString(), TYPE_TEXT, {} };
    FormulaCall call(_formulaCell, operands);
    const Value value = settled(formula.exec(call));
    // A text that is too long fails only if no error was noticed before.
    if (value.isText() && value.toText().size() > FormulaConstants::longestText)
        call.fail(FormulaConstants::ERR_VALUE);
    if (!call.error().isEmpty())
        return { call.error(), TYPE_TEXT, {} };
    // Must come after exec, which may have turned vague dates into texts; a score among the
    // operands would otherwise make the result a date.
    FormulaResult result = shown(value, formula.result, formatOfOperands(formula.result, call, operands));
    if ((result.type == TYPE_TIME || result.type == TYPE_DATE) && result.value.isNumber())
        result.value = withoutSplitSeconds(result.value);
    // The total is passed on as the call left it, without the rounding above, for an outer sum to
    // go on from.
    result.total = call.total();
    return result;
}

// What a formula gives that is nothing but an operand, or chooses one

FormulaResult Evaluation::resultOf(const Operand& operand) const
{
    // A range comes down to one cell here. An inner result is returned whole, and what yields no
    // single value ends in an Error.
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
    // A number in quotes gets the type of a number; a blank text is ruled out separately.
    const bool isNumber = constant.isNumber() || (constant.isText() && isNumberValue(text) && !text.trimmed().isEmpty());
    return { text, isNumber ? TYPE_NUMBER : TYPE_TEXT, {} };
}

FormulaResult Evaluation::resultOf(const Xml& cell) const
{
    const QString text = TableCellModel::getCellOriginalValue(cell);
    const CellFormat own(cell);
    const bool isForNumbers = isFormulaSupportedDataType(own.type);
    // A formula that only names a blank cell gives 0, in the cell's format if that is one for
    // numbers.
    if (text.trimmed().isEmpty())
        return { u"0"_s, isForNumbers ? own.type : TYPE_TEXT, isForNumbers ? own.code : QString() };

    const OperandValue value = valueOf(cell);
    if (isErrorValue(value.value) || value.type == TYPE_BOOLEAN)
        return { value.value, TYPE_TEXT, {} };
    // A cell formatted as text keeps "123" a text. With another type that isn't for numbers, the
    // look of the text decides.
    const bool isSaidToBeNumber = isForNumbers || (own.type != TYPE_TEXT && FormulaUtil::typeSaidBy(text) != TYPE_TEXT);
    // A vague date such as "3-1" and a percentage are given as they stand in the cell, rather than
    // as the number behind them.
    if (!value.value.isNumber() || !isSaidToBeNumber || value.isVague || value.format.endsWith(u'%'))
        return { text, TYPE_TEXT, {} };
    const CellFormat format = formatOf(value, own);
    return { value.value, format.type, format.code };
}

} // namespace rillex::grid

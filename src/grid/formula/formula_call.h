#pragma once

#include "grid/formula/formula.h"
#include "grid/formula/operand.h"

#include <QVarLengthArray>

#include <span>

namespace rillex::grid {

// One of the values that an operand holds.
struct ListedValue : OperandValue {
    Xml cell = {}; // when it comes from one
    bool isConstant = false; // that stands in the formula by itself, outside an array

    Value valueOrTime() const; // the time also where it became a text beside numbers
};

// What the cells of a range hold. Dates and times beside numbers are texts: they are what the numbers belong to.
QList<ListedValue> valuesIn(const XmlList& range);

// A call of a formula, as its implementation sees it. Once an operand that holds an error value is read, that value is the
// result, whatever the implementation returns.
class FormulaCall {
public:
    enum class Errors { AreResults, AreTexts };
    enum class VagueDates { AreDates, WithDashAreTexts, AreTexts };

    FormulaCall(const Xml& formulaCell, std::span<const Operand> operands) : _formulaCell(formulaCell), _operands(operands) {}

    int count() const { return int(_operands.size()); }
    int last() const { return count() - 1; }
    bool isReference(int index) const; // to one cell
    bool isList(int index) const; // a range or an array

    // An operand by its place. Lists, references to nothing and what lies beyond the last operand give 0 and "".
    const OperandValue& value(int index);
    double number(int index) { return numberOf(operand(index), value(index)); }
    double whole(int index) { return std::trunc(withoutNoise(number(index))); }
    QString text(int index, Errors errors = Errors::AreResults, Dates dates = Dates::AsShown);
    QString storedText(int index) { return text(index, Errors::AreResults, Dates::AsStored); } // which reads as the date that it is
    bool flag(int index);

    // The same, but a range stands for its cell in the row or the column of the formula.
    double numberInLine(int index);
    QString textInLine(int index) { return noticed(writtenText(operandInLine(operand(index), _formulaCell))); }
    OperandValue valueInLine(int index);
    Total totalInLine(int index);
    bool hasOperandInLine(int index) const { return !isNothing(operandInLine(operand(index), _formulaCell)); }

    // All that the operands hold, or one of them. Dates beside numbers are texts, and so are times within a range.
    QList<ListedValue> values(Errors errors = Errors::AreResults);
    QList<ListedValue> valuesOf(int index, Errors errors = Errors::AreResults);
    QList<double> numbers(); // without texts, empty cells, and constants that are true or false
    void takeVagueDatesAsTexts(VagueDates vagueDates = VagueDates::AreTexts);

    Value passOn(const Formula& formula, int first); // lets another formula work on the operands from there on
    Value give(const Total& total); // makes it the result, from which a further sum goes on
    Value fail(const QString& error); // makes it the result
    const QString& error() const { return _error; }
    const std::optional<Total>& total() const { return _total; }

private:
    const Operand& operand(int index) const;
    bool isRemark(const Operand& operand, const OperandValue& read) const; // a vague date that is a text to this formula
    OperandValue read(const Operand& operand) const;
    double numberOf(const Operand& operand, const OperandValue& read);
    const QList<ListedValue>& valuesOfRange(int index);
    void takeRemarksAsTexts(QList<ListedValue>& range) const;
    const Value& noticed(const Value& value); // when it is an error
    QString noticed(const QString& text) { return noticed(Value(text)).toText(); }

    const Xml& _formulaCell;
    std::span<const Operand> _operands;
    // What was read already
    QVarLengthArray<OperandValue, 2> _values;
    std::vector<QList<ListedValue>> _lists; // of the ranges
    VagueDates _vagueDates = VagueDates::AreDates;
    QString _error;
    std::optional<Total> _total;
};

} // namespace rillex::grid

#include "grid/formula/formula_manager.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/data_type_model.h"
#include "grid/formula/dependency_parser.h"
#include "grid/formula/expression_parser.h"
#include "grid/formula/formula_evaluator.h"
#include "grid/model/cell_model.h"
#include "runtime/object/log.h"

namespace rillex::grid {

using namespace GridConstants;

static void report(const Error& error)
{
    log(u"Formula parser failed : "_s + error.message());
}

static Expression parse(const QString& formula)
{
    return ExpressionParser::parse(formula.mid(1)); // without its "="
}

static BoundFormula read(CellModel& table, const Xml& cell)
{
    try {
        return DependencyParser::parseDependencies(table, parse(TableCellModel::getCellFormula(cell)), cell);
    } catch (const Error& error) {
        report(error);
        return {};
    }
}

// Links a formula to the cells that it reads, and keeps it for its evaluations.
static const BoundFormula& remember(CellModel& table, const Xml& cell, const BoundFormula& formula)
{
    for (const ExpressionNode& node : formula.nodes) {
        if (const auto single = std::get_if<Xml>(&node)) {
            table.cells().addDependencyTarget(cell, *single);
        } else if (const auto range = std::get_if<XmlList>(&node)) {
            for (const Xml& read : *range)
                table.cells().addDependencyTarget(cell, read);
        }
    }
    return table.formulaCache().insert(cell, formula);
}

void FormulaManager::bind(CellModel& table, const Xml& cell)
{
    const BoundFormula formula = read(table, cell);
    const BoundFormula* known = table.formulaCache().find(cell);
    if (!known || *known != formula) // the links of a formula that only moved stay as they are
        table.cells().deleteDependencyTargets(cell);
    remember(table, cell, formula);
}

// Evaluation

static std::optional<FormulaResult> resultOf(const BoundFormula& formula, const Xml& cell)
{
    if (!formula.isValid || formula.nodes.isEmpty())
        return std::nullopt;
    try {
        return evaluate(formula.nodes, cell);
    } catch (const Error& error) {
        report(error);
        return std::nullopt;
    }
}

static void writeFormat(const Xml& cell, const FormulaResult& result)
{
    const bool needsCode = result.format.isEmpty() && result.type != DataTypeConstants::TYPE_TEXT;
    const QString code = needsCode ? DataTypeModel::firstFormat(result.type).value_or(QString()) : result.format;
    const Xml format = cell.child(NODE_CELL_FORMAT);
    if (format.attribute(ATTRIBUTE_FORMAT_TYPE) != result.type)
        setFormatValue(cell, ATTRIBUTE_FORMAT_TYPE, result.type);
    if (format.attribute(ATTRIBUTE_FORMAT_VALUE) != code)
        setFormatValue(cell, ATTRIBUTE_FORMAT_VALUE, code);
}

void FormulaManager::evaluate(CellModel& table, const XmlList& cells, ModifiedCells* modified)
{
    for (const Xml& cell : cells) {
        const BoundFormula* known = table.formulaCache().find(cell);
        const auto result = resultOf(known ? *known : remember(table, cell, read(table, cell)), cell);
        if (result)
            writeFormat(cell, *result);
        table.cells().setFormulaResult(cell, result ? result->value.toText() : QString(), modified);
    }
}

// Column formulas

void FormulaManager::bindColumn(CellModel& table, const Xml& column)
{
    const int formulaColumn = column.integer(ATTRIBUTE_INDEX, -1);
    const QString text = TableCellModel::getCellFormula(column);
    table.columns().deleteColumnDependencyTargets(formulaColumn);
    if (!isFormulaText(text))
        return;
    try {
        for (const Expression::Variable& variable : parse(text).variables) {
            const QString letters = table.columns().getColumnLocationFromName(variable.name);
            if (!letters.isEmpty() && isCellPosition(variable.name).isEmpty())
                table.columns().addColumnDependencyTarget(formulaColumn, getColumnIndexFromAlphabet(letters) - 1);
        }
    } catch (const Error& error) {
        report(error);
    }
}

QString FormulaManager::columnFormulaInRow(CellModel& table, const Xml& column, int row)
{
    QString text = TableCellModel::getCellFormula(column);
    const Xml cell = table.cells().resolveCellNode(row, column.integer(ATTRIBUTE_INDEX, -1), Append::No);
    if (!isFormulaText(text) || !cell)
        return {};
    QList<Expression::Variable> variables;
    try {
        const Expression expression = parse(text);
        variables = expression.variables;
        rillex::grid::evaluate(DependencyParser::parseDependencies(table, expression, cell).nodes, cell);
    } catch (const Error& error) {
        report(error);
        return {};
    }
    for (auto variable = variables.crbegin(); variable != variables.crend(); ++variable) {
        const QString name = DependencyParser::nameInRow(table, variable->name, row);
        if (name != variable->name)
            text.replace(variable->start + 1, variable->length, name);
    }
    return text;
}

} // namespace rillex::grid

/*
 * Takes formulas from their text to the results that cells show. Binding parses a cell's formula,
 * links the cells that it reads and puts the bound nodes into the table's formula cache.
 * Evaluating works from that cache and not from the text, so bind has to run first, and again
 * after the text changes. A result is written back together with a type and a format, unless the
 * cell or its column already settles these. Column formulas link columns instead of cells, and are
 * rewritten as a cell formula for one row at a time.
 */
#include "grid/formula/formula_manager.h"

#include "grid/format/data_type_constants.h"
#include "grid/format/data_type_model.h"
#include "grid/formula/dependency_parser.h"
#include "grid/formula/expression_parser.h"
#include "grid/formula/formula_evaluator.h"
#include "grid/model/cell_model.h"
#include "runtime/xml/author_log.h"

namespace rillex::grid {

using namespace GridConstants;

static void report(const Error& error, const Xml& node)
{
    logFault(node, u"Formula parser failed : %1 in %2"_s.arg(error.message(), TableCellModel::getCellFormula(node)));
}

// Positions in the parsed expression count from behind the "=", which is why columnFormulaInRow
// adds 1 to them.
static Expression parse(const QString& formula)
{
    return ExpressionParser::parse(formula.mid(1)); // without its "="
}

// Starts a new budget on every call and lets errors through, so canCompute and columnFormulaInRow
// decide for themselves what a failure means.
static BoundFormula bound(CellModel& table, const Expression& expression, const Xml& cell)
{
    Budget cells(Charge::FormulaCells);
    return DependencyParser::parseDependencies(table, expression, cell, cells);
}

// Charges the caller's budget. A formula that fails is logged and comes back without nodes, which
// resultOf later takes as no result.
static BoundFormula read(CellModel& table, const Xml& cell, Budget& cellsRead)
{
    try {
        return DependencyParser::parseDependencies(table, parse(TableCellModel::getCellFormula(cell)), cell, cellsRead);
    } catch (const Error& error) {
        report(error, cell);
        return {};
    }
}

// What lies outside the table shows nothing, and nothing reads it. It keeps its stored result until the table grows.
static bool hasPlace(const CellModel& table, const Xml& cell)
{
    return cell.integer(ATTRIBUTE_ROW_INDEX) < table.rowCount() && cell.integer(ATTRIBUTE_COLUMN_INDEX) < table.columnCount();
}

static void bindCell(CellModel& table, const Xml& cell, Budget& cellsRead)
{
    const BoundFormula formula = read(table, cell, cellsRead);
    XmlList cells;
    // Single cells and the cells of ranges become links; nodes of other kinds add none.
    for (const ExpressionNode& node : formula.nodes) {
        if (const auto single = std::get_if<Xml>(&node))
            cells.append(*single);
        else if (const auto range = std::get_if<XmlList>(&node))
            cells.append(*range);
    }
    table.cells().addDependencyTargets(cell, cells);
    table.formulaCache().insert(cell, formula);
}

void FormulaManager::bind(CellModel& table, const XmlList& cells)
{
    // One budget serves the whole call, so the reads of all these formulas add up.
    Budget cellsRead(Charge::FormulaCells);
    for (const Xml& cell : cells) {
        if (hasPlace(table, cell))
            bindCell(table, cell, cellsRead);
    }
}

// Evaluation

static std::optional<FormulaResult> resultOf(const BoundFormula& formula, const Xml& cell)
{
    // Ends without a log line: a formula that failed to parse was already reported when it was
    // bound.
    if (!formula.isValid || formula.nodes.isEmpty())
        return std::nullopt;
    try {
        return evaluate(formula.nodes, cell);
    } catch (const Error& error) {
        report(error, cell);
        return std::nullopt;
    }
}

// Tries the formula out against the cell and drops the value. Errors aren't logged, as they are
// the answer itself.
bool FormulaManager::canCompute(CellModel& table, const Xml& cell, const QString& formula)
{
    try {
        const BoundFormula read = bound(table, parse(formula), cell);
        // A valid formula without nodes has nothing to evaluate and is accepted.
        if (!read.isValid || read.nodes.isEmpty())
            return read.isValid;
        // The namespace is spelled out because a plain evaluate would find the member function of
        // this class.
        const Value value = rillex::grid::evaluate(read.nodes, cell).value;
        // Compared as text, since NaN is unequal even to itself.
        return value.toText() != toText(notANumber); // as "=12.5." gives, which can be read, but is no number
    } catch (const Error&) {
        return false;
    }
}

// Such a cell gets its result without takeFormat, so the format chosen for the column stays in
// force.
static bool isShownByItsColumn(CellModel& table, const Xml& cell)
{
    return hasChosenFormat(table.columns().getColumnXML(cell.integer(ATTRIBUTE_COLUMN_INDEX, -1))) && !VOFormatCell(cell).isValidSource;
}

// A cell without a format of its own shows the result as what the formula reads is shown.
static void takeFormat(const Xml& cell, const FormulaResult& result)
{
    const Xml format = cell.child(NODE_CELL_FORMAT);
    const bool isSameType = format.attribute(ATTRIBUTE_FORMAT_TYPE) == result.type;
    if (hasChosenFormat(cell)) {
        if (isSameType && !format.hasAttribute(ATTRIBUTE_FORMAT_VALUE)) // only the type was written
            setFormatValue(cell, ATTRIBUTE_FORMAT_VALUE, result.format);
        return;
    }
    // A result without a format code takes the first one of its type, or "" when the type has
    // none. Text does without a code.
    const bool needsCode = result.format.isEmpty() && result.type != DataTypeConstants::TYPE_TEXT;
    const QString code = needsCode ? DataTypeModel::firstFormat(result.type).value_or(QString()) : result.format;
    if (!isSameType)
        setFormatValue(cell, ATTRIBUTE_FORMAT_TYPE, result.type);
    if (format.attribute(ATTRIBUTE_FORMAT_VALUE) != code)
        setFormatValue(cell, ATTRIBUTE_FORMAT_VALUE, code);
    markFormatAsTaken(cell);
}

// Nothing is sorted here: the caller has to put a cell before those that read it.
void FormulaManager::evaluate(CellModel& table, const XmlList& cells, ModifiedCells* modified)
{
    for (const Xml& cell : cells) {
        if (!hasPlace(table, cell))
            continue;
        const auto result = resultOf(table.formulaCache().formulaOf(cell), cell);
        if (result && !isShownByItsColumn(table, cell))
            takeFormat(cell, *result);
        // Comes after the format. Without a result the cell gets "", so it doesn't go on showing
        // an old value.
        table.cells().setFormulaResult(cell, result ? result->value.toText() : QString(), modified);
    }
}

// Column formulas

void FormulaManager::bindColumn(CellModel& table, const Xml& column)
{
    const int formulaColumn = column.integer(ATTRIBUTE_INDEX, -1);
    const QString text = TableCellModel::getCellFormula(column);
    // Old links go first, also when the text is no formula any more or fails to parse.
    table.columns().deleteColumnDependencyTargets(formulaColumn);
    if (!isFormulaText(text))
        return;
    try {
        for (const Expression::Variable& variable : parse(text).variables) {
            const QString letters = table.columns().getColumnLocationFromName(variable.name);
            // A name that also reads as a cell position, such as "A1", means the cell and links no
            // column.
            if (!letters.isEmpty() && isCellPosition(variable.name).isEmpty())
                table.columns().addColumnDependencyTarget(formulaColumn, getColumnIndexFromAlphabet(letters) - 1);
        }
    } catch (const Error& error) {
        report(error, column);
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
        // The result is dropped; this run is there to throw when the formula can't be evaluated in
        // this row.
        rillex::grid::evaluate(bound(table, expression, cell).nodes, cell);
    } catch (const Error& error) {
        report(error, column);
        return {};
    }
    // Goes from the last name to the first, because a replacement moves the text behind it. In
    // "=Price*Tax" the names start at 1 and 7; if "Price" became "B1" first, "Tax" would start at
    // 4 and its position would be wrong.
    for (auto variable = variables.crbegin(); variable != variables.crend(); ++variable) {
        const QString name = DependencyParser::nameInRow(table, variable->name, row);
        if (name != variable->name)
            text.replace(variable->start + 1, variable->length, name);
    }
    return text;
}

} // namespace rillex::grid

/*
 * Binds a parsed formula to its table by putting cells, ranges or nothing in the place of its
 * variables. Each name is first turned into a position if it names a column, then looked up,
 * checked against the formula's own cell and charged to the budget. An unknown name or a formula
 * that reads itself only makes the result invalid, while an exhausted budget throws.
 */
#include "grid/formula/dependency_parser.h"

#include "grid/model/cell_model.h"
#include "runtime/object/error.h"
#include "runtime/object/log.h"

namespace rillex::grid {

using namespace GridConstants;

QString DependencyParser::nameInRow(CellModel& table, const QString& name, int row)
{
    const QString column = table.columns().getColumnLocationFromName(name);
    // Rows count from 0 and positions from 1: a column at "B" in row 4 gives "B5".
    return column.isEmpty() ? name : column + QString::number(row + 1);
}

namespace {

struct Meaning {
    ExpressionNode node; // a cell, a range or nothing
    bool isKnown = true;
};

} // namespace

static Meaning meaningOf(CellModel& table, const QString& name)
{
    if (name.startsWith(u'[') && name.contains(u']')) {
        log(u"TODO: External Data"_s);
        return { Value(), false };
    }
    const QString range = isCellPosition(name);
    if (range.isEmpty())
        return { Value(), false };
    if (!name.contains(u':')) {
        const CellPosition position = getNumericCellPosition(name);
        const Xml cell = table.cells().resolveCellNode(position.row, position.column);
        // A cell that can't be had stands as an empty value, and its name still counts as known.
        return { cell ? ExpressionNode(cell) : Value() };
    }
    const XmlList cells = table.cellsInRange(range);
    // A range of one cell is passed on as that cell and not as a list.
    return { cells.size() == 1 ? ExpressionNode(cells.constFirst()) : cells };
}

static bool reads(const ExpressionNode& node, const Xml& cell)
{
    if (const auto range = std::get_if<XmlList>(&node))
        return range->contains(cell);
    // Finds only a formula that names its own cell directly, not a circle through other cells.
    const auto single = std::get_if<Xml>(&node);
    return single && *single == cell;
}

static qsizetype cellCount(const ExpressionNode& node)
{
    const auto range = std::get_if<XmlList>(&node);
    return range ? range->size() : 1;
}

BoundFormula DependencyParser::parseDependencies(CellModel& table, const Expression& expression, const Xml& formulaCell, Budget& cells)
{
    BoundFormula formula { expression.nodes, true };
    // Spending goes to this copy, and the caller's budget changes only after the loop. When the
    // error is thrown, it is as it was.
    Budget left = cells; // a formula that reads too much takes nothing
    const int row = formulaCell.integer(ATTRIBUTE_ROW_INDEX);
    // Each variable is replaced in its place and no node is added or removed, because
    // ConditionNode and JumpNode hold positions in this list.
    for (ExpressionNode& node : formula.nodes) {
        const auto variable = std::get_if<VariableNode>(&node);
        if (!variable)
            continue;
        const Meaning meaning = meaningOf(table, nameInRow(table, expression.variables.at(variable->variable).name, row));
        // The loop goes on after an invalid name, so that no variable is left among the nodes.
        formula.isValid &= meaning.isKnown && !reads(meaning.node, formulaCell);
        node = meaning.node;
        if (!left.spend(cellCount(node)))
            throw Error(u"It reads more cells than there is time for"_s);
    }
    cells = left;
    return formula;
}

} // namespace rillex::grid

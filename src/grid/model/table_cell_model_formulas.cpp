/*
 * Stores formulas and their results in the nodes of cells and keeps the links between formulas and
 * what they read in step. Setting a formula notes the cell in _links and has the table bind it
 * again; what it reads is set by addDependencyTargets(). Results arrive through
 * setFormulaResult(), which writes the nodes and asks for no further evaluation.
 */
#include "grid/model/cell_model.h"

namespace rillex::grid {

using namespace GridConstants;

QString TableCellModel::getCellFormula(const Xml& node)
{
    return node.child(NODE_CELL_FORMULA).text();
}

QString TableCellModel::getCellFormulaValue(const Xml& cell)
{
    return cell.child(NODE_CELL_FORMULA_VALUE).text();
}

bool TableCellModel::hasFormulaValueNode(const Xml& cell)
{
    return bool(cell.child(NODE_CELL_FORMULA_VALUE));
}

void TableCellModel::setCellFormula(const Xml& node, const QString& formula, ModifiedCells* modified)
{
    recordIn(modified, node);
    if (isFormulaText(formula)) {
        setNodeText(node, NODE_CELL_FORMULA, formula);
        node.child(NODE_CELL_VALUE).removeAttribute(ATTRIBUTE_VALUE_MARK);
        if (isStored(node)) {
            _links.setHoldsFormula(node, true);
            _table.bindAgain({ node }, modified);
        }
        return;
    }
    if (!node.child(NODE_CELL_FORMULA))
        return;
    // The value node stays, so the last result remains as the cell's plain content.
    node.child(NODE_CELL_FORMULA).remove();
    node.child(NODE_CELL_FORMULA_VALUE).remove();
    if (isStored(node)) {
        _links.setHoldsFormula(node, false);
        _links.setReads(node, {});
    }
}

void TableCellModel::updateFormulaValue(int row, int column, ModifiedCells* modified)
{
    const Xml cell = getCellXML(row, column);
    if (!getCellFormula(cell).isEmpty())
        _table.follow({ cell }, modified);
}

void TableCellModel::followFormat(const Xml& cell, ModifiedCells* modified)
{
    // The readers are evaluated, not the cell itself: its content is the same.
    const XmlList readers = isStored(cell) ? _links.readersOf(cell) : XmlList();
    if (!readers.isEmpty())
        _table.follow(readers, modified);
}

void TableCellModel::setFormulaResult(const Xml& cell, const QString& result, ModifiedCells* modified)
{
    recordIn(modified, cell);
    // The node is asked for as well as its text, as a missing one has no text either: a first
    // result that is empty still gets its node.
    if (hasFormulaValueNode(cell) && getCellFormulaValue(cell) == result && getCellOriginalValue(cell) == result)
        return;
    setNodeText(cell, NODE_CELL_VALUE, result);
    setNodeText(cell, NODE_CELL_FORMULA_VALUE, result);
}

// Links

void TableCellModel::addDependencyTargets(const Xml& formulaCell, XmlList readCells)
{
    // A formula that names its own cell doesn't become its own reader.
    readCells.removeAll(formulaCell);
    _links.setReads(formulaCell, readCells);
}

void TableCellModel::deleteEmptyDependencyNode(int row, int column)
{
    Xml links = getCellXML(row, column).child(NODE_CELL_DEPENDENCIES);
    if (links.childCount() == 0)
        links.remove();
}

bool TableCellModel::hasDependencies(const Xml& cell)
{
    return cell.child(NODE_CELL_DEPENDENCIES).childCount() > 0;
}

} // namespace rillex::grid

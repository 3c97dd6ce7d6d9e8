#pragma once

#include "grid/formula/formula_cache.h"
#include "runtime/object/budget.h"

namespace rillex::grid {

class CellModel;

// Finds out what the names in a formula mean in its table.
class DependencyParser {
public:
    // The cells that an expression reads from its own cell. Those that are missing are made. The formulas of a table share a budget:
    // each range that one names is held and read anew, and a few letters name all cells of the table.
    static BoundFormula parseDependencies(CellModel& table, const Expression& expression, const Xml& formulaCell, Budget& cells);

    // The name of a column as that of its cell in a row; any other name as it is.
    static QString nameInRow(CellModel& table, const QString& name, int row);
};

} // namespace rillex::grid

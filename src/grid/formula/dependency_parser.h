#pragma once

#include "grid/formula/formula_cache.h"

namespace rillex::grid {

class CellModel;

// Finds out what the names in a formula mean in its table.
class DependencyParser {
public:
    // So many cells the formulas of a table may read together. Each range that one names is held and read anew, and a few letters
    // name all cells of the table. People's tables need a tenth at most.
    static constexpr qsizetype mostCellsRead = 1'000'000;

    // The cells that an expression reads from its own cell. Those that are missing are made. What it reads is taken from the room.
    static BoundFormula parseDependencies(CellModel& table, const Expression& expression, const Xml& formulaCell, qsizetype& room);

    // The name of a column as that of its cell in a row; any other name as it is.
    static QString nameInRow(CellModel& table, const QString& name, int row);
};

} // namespace rillex::grid

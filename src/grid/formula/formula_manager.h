#pragma once

#include "grid/model/grid_constants.h"

namespace rillex::grid {

class CellModel;
class ModifiedCells;

enum class Shift { Inserted, Deleted };
struct ShiftedFormula {
    QString text;
    bool readsOthers = false; // a range took in what was inserted, or a name may mean another column
};

// The formula engine, as a table sees it. Nothing here throws: a formula that can't be evaluated gives "" and a log line.
class FormulaManager {
public:
    // Reads the formulas of these cells and links the cells that they read, without evaluating them: their text is new, or
    // their names may mean other cells now.
    static void bind(CellModel& table, const XmlList& cells);
    static bool canCompute(CellModel& table, const Xml& cell, const QString& formula); // that the cell may get
    // Evaluates these cells in this order and writes their results, types and formats.
    static void evaluate(CellModel& table, const XmlList& cells, ModifiedCells* modified);

    // The formula of a column, which is kept in its node: links the columns that it names, and tells how it reads in a
    // row, with cells in the place of column names; "" when it can't be evaluated there. Neither writes into cells.
    static void bindColumn(CellModel& table, const Xml& column);
    static QString columnFormulaInRow(CellModel& table, const Xml& column, int row);

    // A formula after a row or a column was inserted or deleted at an index: it keeps reading the cells that it read
    // before. The same text when none of them moved, or when it can't be read. Columns may have names like "Q1", which are
    // no cells then: `columnNames` has them in lower case.
    static ShiftedFormula shiftReferences(const QString& formula, Line line, int index, Shift shift, const QSet<QString>& columnNames = {});
    // The same for a range by itself; "" when none of its cells is left.
    static QString shiftRange(const QString& range, Line line, int index, Shift shift);
};

} // namespace rillex::grid

#pragma once

#include "grid/model/base_table_model.h"
#include "grid/model/formula_links.h"
#include "grid/model/node_index.h"
#include "runtime/object/value.h"

namespace rillex::grid {

class ColumnNotation;
struct VOFormatCell;

enum class Append { No, Yes };

// The cells of a table: where they are, what they hold, and which formulas read them. A node exists once something was
// stored in a cell. Lookups answer only when exactly one node matches.
//
// What is written here is followed by the formulas that read it and by conditional formats: at once, or, while a
// TableEdit is open, at its end.
class TableCellModel : public BaseTableModel {
public:
    explicit TableCellModel(CellModel& table);
    void setDataProvider(const Xml& cells); // an empty one unbinds

    // Nodes
    bool isStored(const Xml& node) const; // it is one of these cells
    bool hasCellData(int row, int column) const { return bool(getCellXML(row, column)); }
    Xml getCellXML(int row, int column) const;
    Xml getCellXMLByID(const QString& id) const { return _index.withId(id); }
    XmlList getRowBasedCells(int row) const; // in document order
    XmlList getColumnBasedCells(int column) const;
    // Made where it is missing, with the format of its column; nothing outside the table. Without being appended, the new
    // cell stays out of the table.
    Xml resolveCellNode(int row, int column, Append append = Append::Yes);
    void deleteCellNode(const Xml& cell, ModifiedCells* modified = nullptr);
    void deleteExtraCells(); // those outside the table
    void removeEmptyCells(); // those without content that no formula reads
    void shift(Line line, int index, int by, ModifiedCells* modified); // the cells from that row or column on

    // Content
    static QString getCellOriginalValue(const Xml& cell); // as it is stored
    static QString getCellReading(const Xml& cell); // "1,250" for a "1.250" that its column tells to be 1250
    static QString getCellText(const Xml& cell); // what people and texts go on from: a plain number as it is read, and all else as it is stored
    static void readWithCommas(const Xml& cell); // as its column tells, until it holds something else
    VOFormatCell formatOf(const Xml& cell) const; // its own, else its column's
    bool isFormattedNumber(const Xml& cell) const; // shown with decimal points, however it was written
    // How people see the numbers of a column written. Formulas and formatted numbers tell nothing.
    ColumnNotation notationOfColumn(int column, const Xml& except = {}) const;
    static Value getCellValue(const Xml& cell); // to calculate with: a number where it is one, also for dates and true and false
    void setCellValue(const Xml& cell, const QString& value, ModifiedCells* modified = nullptr);
    void deleteCellValue(int row, int column, ModifiedCells* modified = nullptr);
    static void deleteCellValueNode(const Xml& node);
    void deleteCellContent(int row, int column, ModifiedCells* modified = nullptr); // formula, value and picture; settings stay
    void followFormat(const Xml& cell, ModifiedCells* modified = nullptr); // it has changed: the formulas that read the cell see it
    static bool isEnabled(const Xml& cell); // otherwise people leave its content alone
    void enableCell(const Xml& cell, bool enabled, ModifiedCells* modified = nullptr);

    static bool isEmptyCell(const Xml& cell); // a text cell without value and formula
    static bool hasValidCellValue(const Xml& cell); // anything but an empty text cell: also merged, typed or commented ones
    static Xml validateDefaultCellNodes(const Xml& cell); // with a value and a format; a new cell for none

    static QString getCellComments(const Xml& cell);
    static void setCellComments(const Xml& cell, const QString& text); // of a cell that has some
    static void deleteCommentsNode(const Xml& cell);

    // Formulas, with their leading "=". A column holds one too, which is kept without being evaluated.
    XmlList formulaCells() { return _links.formulas(); }
    XmlList formulasInOrder() { return _links.formulasInOrder(); } // each after all that it reads, without circles
    static QString getCellFormula(const Xml& node);
    static QString getCellFormulaValue(const Xml& cell);
    static bool hasFormulaValueNode(const Xml& cell);
    void setCellFormula(const Xml& node, const QString& formula, ModifiedCells* modified = nullptr); // any other text removes it
    void updateFormulaValue(int row, int column, ModifiedCells* modified = nullptr); // evaluates it again
    void setFormulaResult(const Xml& cell, const QString& result, ModifiedCells* modified = nullptr); // for the formula engine

    // Links: a cell knows the formula cells that read it, by their identifiers, so links survive all moves.
    void addDependencyTargets(const Xml& formulaCell, XmlList readCells); // in the place of those before
    void deleteEmptyDependencyNode(int row, int column);
    static bool hasDependencies(const Xml& cell);
    // The formula cells that depend on any of these, directly or through others, each once and after all that it reads. A
    // circle ends where it began. Changed cells that hold a formula themselves take part.
    XmlList formulasDependingOn(const XmlList& changed) { return _links.dependentsOf(changed); }

private:
    void settleNotations();
    XmlList cellsWith(const QString& attribute, int index) const;

    NodeIndex _index;
    FormulaLinks _links { _index };
};

} // namespace rillex::grid

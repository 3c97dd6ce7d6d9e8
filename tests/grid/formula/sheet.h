/*
 * Wraps a table so that tests can put text into cells by name and read back values, types and
 * formulas. Each access turns a name into a zero-based position and resolves the node through the
 * table, which makes the cell if need be. Typing tells formulas from values, and result() builds
 * on it to evaluate a formula in a cell that it prepares first. expectResults() runs a list of
 * formulas that way on one Sheet, so they see the content typed before.
 */
#pragma once

#include "grid/format/data_type_constants.h"
#include "grid/format/formula_util.h"
#include "grid/model/cell_model.h"

#include "printers.h"

#include <gtest/gtest.h>

namespace rillex::grid {

// A small table to try formulas in.
class Sheet {
public:
    explicit Sheet(int rows = 6, int columns = 6)
    {
        Xml grid = Xml::element(u"grid"_s);
        grid.setAttribute(u"rows"_s, QString::number(rows));
        grid.setAttribute(u"columns"_s, QString::number(columns));
        // One more than the longer side leaves room for an insertion: 7 for the default 6 by 6. It
        // is set before the grid is bound, because binding cuts the stored counts to a limit.
        _table->setMaxRowColumnCount(std::max(rows, columns) + 1);
        _table->setGridDataProvider(grid);
    }

    CellModel& table() { return *_table; }
    Xml cell(const QString& name)
    {
        const CellPosition position = getNumericCellPosition(name);
        return _table->cells().resolveCellNode(position.row, position.column);
    }

    // As when somebody types it: a formula, or a value that gets the type of what it looks like.
    void type(const QString& name, const QString& text)
    {
        if (isFormulaText(text)) {
            _table->cells().setCellFormula(cell(name), text);
            return;
        }
        // An old formula goes first, so that the cell doesn't keep it beside the new value.
        _table->cells().setCellFormula(cell(name), {});
        // Plain text leaves the type of the cell alone.
        if (const QString type = FormulaUtil::typeSaidBy(text); type != DataTypeConstants::TYPE_TEXT)
            format(name, type);
        _table->cells().setCellValue(cell(name), text);
    }
    // Without a code, the one stored before is overwritten with an empty one.
    void format(const QString& name, const QString& type, const QString& code = {})
    {
        setFormatValue(cell(name), u"type"_s, type);
        setFormatValue(cell(name), u"value"_s, code);
    }

    QString value(const QString& name) { return TableCellModel::getCellOriginalValue(cell(name)); }
    QString type(const QString& name) { return getFormatValue(cell(name), u"type"_s); }
    QString code(const QString& name) { return getFormatValue(cell(name), u"value"_s); }
    QString formula(const QString& name) { return TableCellModel::getCellFormula(cell(name)); }

    // What a formula gives in a cell of its own, which nothing was in before.
    QString result(const QString& formula, const QString& name = u"F6"_s)
    {
        // The same cell serves many formulas in turn, so the content, type and code of the last
        // one are replaced before the next is typed.
        type(name, u"="_s);
        format(name, DataTypeConstants::TYPE_TEXT);
        type(name, formula);
        return value(name);
    }

private:
    Ref<CellModel> _table = make<CellModel>();
};

struct FormulaCase {
    QString formula;
    QString expected;
};

inline void expectResults(Sheet& sheet, std::initializer_list<FormulaCase> cases)
{
    for (const FormulaCase& example : cases)
        EXPECT_EQ(sheet.result(example.formula), example.expected) << example.formula.toStdString();
}

} // namespace rillex::grid

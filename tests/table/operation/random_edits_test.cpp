/*
 * Runs long series of random edits and compares the table after each with a copy read anew from
 * its XML. Results that an edit failed to recalculate, or links between cells that went stale,
 * show up as a difference. Afterwards each series is undone and redone step by step. The seed
 * decides the edits, so a failing series can be repeated.
 */
#include "editor_fixture.h"
#include "table/operation/conditional_format_operations.h"
#include "table/operation/structure_operations.h"
#include "table/operation/text_operations.h"

#include <random>

using namespace rillex;
using namespace rillex::table;

namespace {

// Whatever people did to a table, it shows what the same table shows when it is read and calculated anew.
struct RandomEdits : Editor {
    std::mt19937 random;

    // Gives 0 to count - 1. The count must be above 0, since it is a divisor.
    int below(int count) { return int(random() % unsigned(count)); }
    // Row counts from 0 but names count from 1, so for row 3 this gives a cell in rows 1 to 3,
    // while the formula itself stands in row 4. With 6 it can name any row of the opened table.
    QString nameAbove(int row) { return getCellLocationID(below(row) + 1, below(5) + 1); }

    // Formulas read what stands above them, so there are no circles.
    QString textFor(int row)
    {
        static const QStringList texts { {}, u"1"_s, u"2"_s, u"7"_s, u"-3.5"_s, u"$4"_s, u"3/14/2013"_s, u"Apple"_s, u"TRUE"_s, u"=1/0"_s };
        static const QStringList formulas { u"=%1+%2"_s, u"=SUM(%1:%2)"_s, u"=MAX(%1:%2)&\"x\""_s, u"=COUNTIF(%1:%2,\">1\")"_s,
            u"=IF(%1>%2,%1,\"no\")"_s, u"=-%1*$%2"_s };
        // The first row has nothing above it, and nameAbove(0) would divide by zero, so it gets
        // plain texts.
        if (row == 0 || below(2) == 0)
            return texts.at(below(int(texts.size())));
        return formulas.at(below(int(formulas.size()))).arg(nameAbove(row), nameAbove(row));
    }
    Ref<BaseOperation> operation()
    {
        // Picked for the opened size of 6 by 5. Rows and columns come and go, so the position may
        // lie outside the table by now.
        const int row = below(6);
        const int column = below(5);
        const bool holdsFormula = bool(table->cells().getCellXML(row, column).child(u"f"_s));
        // Ten of the sixteen numbers have a case of their own or are 0 to 9; the other six fall to
        // typing, which makes it the most frequent edit.
        switch (below(16)) {
        case 0:
            return make<InsertRowColumnOperation>(Line::Row, row);
        case 1:
            return make<InsertRowColumnOperation>(Line::Column, column);
        case 2:
            // Gives 1 to 6, so the first row isn't deleted here, and 6 may be past the end.
            return make<DeleteRowOperation>(row + 1);
        case 3:
            return make<DeleteColumnOperation>(column);
        case 4:
            return make<DeleteRowDataOperation>(row);
        case 5:
            return make<RowColumnCountChangeOperation>(below(2) ? Line::Row : Line::Column, 4 + below(4));
        case 6:
            return make<PasteClipboardTextOperation>(QList<PastedText> { { row, column, textFor(row) }, { row + 1, column, textFor(row + 1) } });
        case 7:
            return make<BatchTextChangeOperation>(QList<CellContent> {
                { .row = row, .column = column, .value = textFor(row) }, { .row = below(6), .column = below(5), .deleteContent = true } });
        case 8:
            return make<ConditionalFormatOperation>(parseXml(u"<cf type='dataBar' range='%1:%2'/>"_s.arg(nameAbove(6), nameAbove(6))));
        case 9:
            return make<DataTypeChangeOperation>(
                row, column, !holdsFormula && below(2) ? u"text"_s : u"currency"_s); // "text" leaves it to the formula
        default:
            return make<TextChangeOperation>(row, column, textFor(row));
        }
    }

    // Lists shown values with their bar percentages. Cells that show nothing are left out, and the
    // list is sorted, because the order of cells in the XML depends on the edits before.
    static QString shownBy(CellModel& table)
    {
        QStringList cells;
        for (const Xml& cell : table.xmlCells().elements()) {
            const VOGridCell shown = CellValidator::getCellVO(&table, cell);
            QString text = getCellLocationID(shown.rowIndex + 1, shown.columnIndex + 1) + u' ' + shown.displayValue;
            for (const CellConditionalFormats::Entry& bar : shown.arrConFormats)
                text += u" %1%"_s.arg(bar.vo.percentageValue);
            if (!shown.displayValue.isEmpty())
                cells += text;
        }
        cells.sort();
        return cells.join(u'\n');
    }
    QString shownAnew() const
    {
        const Xml copy = parseXml(grid.toString());
        // The saved links between cells are dropped, so bindFormulasAgain() must find them from
        // the formulas and can't repeat a stale one.
        for (const Xml& cell : copy.child(u"cells"_s).elements())
            cell.child(u"deps"_s).remove();
        const auto fresh = make<CellModel>();
        fresh->setGridDataProvider(copy);
        fresh->bindFormulasAgain();
        return shownBy(*fresh);
    }
};

TEST_F(RandomEdits, LeaveNothingBehind)
{
    for (unsigned seed = 0; seed < 20; ++seed) {
        random.seed(seed);
        steps.clear();
        open(u"<grid rows='6' columns='5'/>"_s);
        QList<std::pair<QString, QString>> states; // before and after each step
        for (int i = 0; i < 40; ++i) {
            SCOPED_TRACE(u"seed %1, edit %2"_s.arg(seed).arg(i).toStdString());
            const QString before = grid.toString();
            // A state is added just when a step is stored, so both lists keep the same indexes for
            // the loops below.
            if (run(operation()))
                states.append({ before, grid.toString() });
            ASSERT_EQ(shownBy(*table), shownAnew());
        }
        for (qsizetype i = steps.size() - 1; i >= 0; --i) {
            steps.at(i)->undo();
            ASSERT_EQ(grid.toString(), states.at(i).first);
        }
        for (qsizetype i = 0; i < steps.size(); ++i) {
            steps.at(i)->redo();
            ASSERT_EQ(grid.toString(), states.at(i).second);
        }
    }
}

} // namespace

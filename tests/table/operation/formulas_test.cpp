/*
 * Checks formulas from the typed text to the shown result: operators and functions, the type a
 * result takes on, and recalculation after edits of texts, rows, columns, types and formats. Tests
 * fill cells through typeAll(), run an operation, and compare contents() or shown(). Many also
 * undo and redo, since results belong to the state that must come back.
 */
#include "editor_fixture.h"
#include "table/operation/column_operations.h"
#include "table/operation/conditional_format_operations.h"
#include "table/operation/structure_operations.h"
#include "table/operation/text_operations.h"

using namespace rillex;
using namespace rillex::table;

namespace {

struct FormulaEditor : Editor {
    FormulaEditor() { open(u"<grid rows='6' columns='4'/>"_s); }

    void typeAll(const QList<std::pair<QString, QString>>& texts)
    {
        for (const auto& [name, text] : texts)
            type(name, text);
    }
    QString formula(const QString& name) { return TableCellModel::getCellFormula(cell(name)); }
};

TEST_F(FormulaEditor, ShowsWhatFormulasGive)
{
    typeAll({ { u"A1"_s, u"3/14/2013"_s }, { u"A2"_s, u"1"_s }, { u"A3"_s, u"3"_s }, { u"A4"_s, u"5"_s }, { u"A5"_s, u"Apple"_s },
        { u"A6"_s, u"€5"_s } });
    // Powers group from the right, 2^(3^2) = 512, and bind tighter than a minus sign, so -2^2 is
    // -4. Plus goes before &, which joins 3 and 3 to "33". COUNTIF minds case: "<>apple" counts
    // Apple too, which makes 4. STDEV divides by n - 1: for 1, 3 and 5 that is the root of 8 / 2,
    // so 2.
    const struct {
        QString formula;
        QString format;
        QString shown;
    } cases[] = {
        { u"=A1+7"_s, u"date MM/DD/YYYY"_s, u"03/21/2013"_s },
        { u"=TEXT(A1,\"mmmm dd, yyyy\")"_s, u"text"_s, u"March 14, 2013"_s },
        { u"=2^3^2"_s, u"number 0,0,0"_s, u"512"_s },
        { u"=-2^2"_s, u"number 0,0,0"_s, u"-4"_s },
        { u"=2*50%^2"_s, u"number .0"_s, u"1"_s },
        { u"=1+2&3"_s, u"text"_s, u"33"_s },
        { u"=COUNTIF(A2:A5,\">=3\")"_s, u"number 0,0,0"_s, u"2"_s },
        { u"=COUNTIF(A2:A5,\"<>apple\")"_s, u"number 0,0,0"_s, u"4"_s },
        { u"=A6*2"_s, u"currency €"_s, u"€ 10.00"_s },
        { u"=(1/0)+1"_s, u"text"_s, u"#DIV/0!"_s },
        { u"=STDEV(A2:A4)"_s, u"number 0,0,0"_s, u"2"_s },
    };
    for (const auto& [formula, format, shown] : cases) {
        SCOPED_TRACE(formula.toStdString());
        // Emptied and set back to text, so that the format found afterwards comes from this
        // formula and not from the one before.
        type(u"C3"_s, {});
        run<DataTypeChangeOperation>(2, 2, u"text"_s);
        EXPECT_TRUE(type(u"C3"_s, formula));
        // The names bound by the loop hide the fixture's functions, hence this->.
        EXPECT_EQ(this->shown(u"C3"_s), shown);
        EXPECT_EQ(this->format(u"C3"_s), format);
        EXPECT_FALSE(type(u"C3"_s, formula));
    }
}

TEST_F(FormulaEditor, FollowsEveryKindOfEdit)
{
    // A2, A3 and B1 form a chain that starts at A1: 2, 3, and 1 + 3 = 4. C1 and D1 refer to each
    // other, and such a circle gives 0.
    typeAll({ { u"A1"_s, u"1"_s }, { u"A2"_s, u"=A1+1"_s }, { u"A3"_s, u"=A2+1"_s }, { u"B1"_s, u"=A1+A3"_s }, { u"C1"_s, u"=D1"_s },
        { u"D1"_s, u"=C1"_s } });
    const QString before = grid.toString();
    ASSERT_EQ(contents(), u"A1=1 B1=4 C1=0 D1=0 A2=2 A3=3"_s);

    // An emptied cell counts as 0, so without its first row A2 gives 1 and A3 gives 2. An inserted
    // row moves formulas along with the cells they read. When column C goes, the old D1 moves into
    // C1 and shows 4, as B1 does.
    const struct {
        Ref<BaseOperation> operation;
        QString contents;
    } cases[] = {
        { make<TextChangeOperation>(0, 0, u"5"_s), u"A1=5 B1=12 C1=0 D1=0 A2=6 A3=7"_s },
        { make<PasteClipboardTextOperation>(QList<PastedText> { { 0, 0, u"5"_s }, { 1, 0, u"=A1*2"_s } }), u"A1=5 B1=16 C1=0 D1=0 A2=10 A3=11"_s },
        { make<BatchTextChangeOperation>(QList<CellContent> { { .value = u"5"_s } }), u"A1=5 B1=12 C1=0 D1=0 A2=6 A3=7"_s },
        { make<DeleteRowDataOperation>(0), u"A2=1 A3=2"_s },
        { make<TextChangeOperation>(1, 0, u"2"_s), u"A1=1 B1=4 C1=0 D1=0 A2=2 A3=3"_s },
        { make<TextChangeOperation>(1, 0, QString()), u"A1=1 B1=2 C1=0 D1=0 A3=1"_s },
        { make<InsertRowColumnOperation>(Line::Row, 1), u"A1=1 B1=4 C1=0 D1=0 A3=2 A4=3"_s },
        { make<DeleteColumnOperation>(2), u"A1=1 B1=4 C1=4 A2=2 A3=3"_s },
    };
    int number = 0;
    for (const auto& [operation, contents] : cases) {
        SCOPED_TRACE(++number);
        open(before);
        EXPECT_TRUE(run(operation));
        EXPECT_EQ(this->contents(), contents);
        const QString after = grid.toString();
        operation->undo();
        // The whole XML is compared, so results that were recalculated must go back too, not just
        // the edited cell.
        EXPECT_EQ(grid.toString(), before);
        operation->redo();
        EXPECT_EQ(grid.toString(), after);
        EXPECT_EQ(this->contents(), contents);
    }
    open(before);
    type(u"A2"_s, u"2"_s);
    // The typed 2 equals the old result, but it must still replace the formula.
    EXPECT_EQ(formula(u"A2"_s), QString());
}

TEST_F(FormulaEditor, ColoursResults)
{
    typeAll({ { u"A1"_s, u"1"_s }, { u"B1"_s, u"=A1*2"_s }, { u"B2"_s, u"=B1*2"_s }, { u"B3"_s, u"10"_s } });
    run<ConditionalFormatOperation>(parseXml(u"<cf type='dataBar' range='B1:B3'/>"_s));
    type(u"A1"_s, u"3"_s);
    // B1 becomes 6 and B2 becomes 12. B3 doesn't depend on A1, but it is the fourth cell reported:
    // its bar is measured against the largest value, which was its own 10 and is now 12.
    EXPECT_EQ(calls.constLast(), u"done 0 0 4"_s);
    EXPECT_EQ(CellValidator::getCellVO(table, cell(u"B2"_s)).arrConFormats.value(0).vo.percentageValue, 100);
}

TEST_F(FormulaEditor, KnowsColumnsByTheirNames)
{
    typeAll({ { u"A1"_s, u"3"_s }, { u"B1"_s, u"=Price*2"_s } });
    EXPECT_EQ(contents(), u"A1=3"_s);
    // Until a column has that name, the formula shows nothing; giving the name must calculate it
    // again, though no cell was edited.
    run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"number"_s, .columnName = u"Price"_s });
    EXPECT_EQ(contents(), u"A1=3 B1=6"_s);
}

// A column "A2" is not the cell A2, which then goes by "$A$2".
TEST_F(FormulaEditor, TellsColumnsFromCells)
{
    run<ColumnDataTypeChangeOperation>(1, ColumnData { .dataType = u"number"_s, .columnName = u"A2"_s });
    // In C3, A2 means column B in the same row, so 20 + 1 = 21. After the row is inserted, the
    // cell A1 has itself become A2, and the formula must still tell the two apart.
    typeAll({ { u"A1"_s, u"1"_s }, { u"B3"_s, u"20"_s }, { u"C3"_s, u"=A2+A1"_s } });
    EXPECT_EQ(contents(), u"A1=1 B3=20 C3=21"_s);
    run<InsertRowColumnOperation>(Line::Row, 0);
    EXPECT_EQ(contents(), u"A2=1 B4=20 C4=21"_s);
    type(u"A2"_s, u"2"_s);
    EXPECT_EQ(contents(), u"A2=2 B4=20 C4=22"_s);
}

TEST_F(FormulaEditor, FollowsTypesAndFormats)
{
    typeAll({ { u"A1"_s, u"$5"_s }, { u"B1"_s, u"=SUM(A1:A2)"_s }, { u"C1"_s, u"=A1*2"_s } });
    EXPECT_EQ(shown(u"C1"_s), u"$ 10.00"_s);
    // A result takes its currency from the cell it reads, so changing the format of A1 alone
    // changes C1.
    run<DataFormatChangeOperation>(0, 0, u"£"_s);
    EXPECT_EQ(shown(u"C1"_s), u"£ 10.00"_s);
    run<DataTypeChangeOperation>(0, 0, u"text"_s); // which a sum leaves out
    EXPECT_EQ(contents(), u"A1=5 B1=0 C1=10"_s);
    run<BatchTextChangeOperation>(QList<CellContent> { { .value = u"5"_s, .format = parseXml(u"<format type='currency' value='€'/>"_s) } });
    EXPECT_EQ(shown(u"B1"_s), u"€ 5.00"_s) << "the same value, pasted with another type";

    run<DataTypeChangeOperation>(0, 2, u"number"_s); // which was chosen for the sum itself
    run<DataFormatChangeOperation>(0, 2, u"0,1,2"_s);
    type(u"A1"_s, u"2500"_s);
    // A type chosen for the formula's own cell outranks the currency of A1.
    EXPECT_EQ(shown(u"C1"_s), u"5,000"_s);
    for (const QString& before : { u"7"_s, u"$7"_s, u"3/14/2013"_s }) { // how these were typed means nothing to a formula in their place
        run<DataTypeChangeOperation>(0, 1, u"text"_s);
        typeAll({ { u"B1"_s, before }, { u"B1"_s, u"=A1"_s } });
        EXPECT_EQ(shown(u"B1"_s), u"€ 2,500.00"_s) << before.toStdString();
    }
}

} // namespace

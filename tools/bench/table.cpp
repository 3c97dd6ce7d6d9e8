/*
 * Measures the cell model of tables with up to 10,000 rows: reading, writing, recalculating,
 * opening, inserting and pasting. Some benchmarks call the model directly, while those named as
 * steps go through run(), which also has the operation hand over its undoable step. Comparing the
 * two shows what undoing costs.
 */
#include "benchmark.h"
#include "table/operation/cell_operations.h"
#include "table/operation/conditional_format_operations.h"
#include "table/operation/structure_operations.h"
#include "table/operation/text_operations.h"

using namespace rillex;
using namespace rillex::table;

namespace {

constexpr int rowCount = 1000;
constexpr int columnCount = 20;

// A table far larger than those on slides, whose last step can be undone.
class LargeTable {
public:
    LargeTable(int rows, int columns)
    {
        _table->setMaxRowColumnCount(rows + 100); // insertions need room
        _table->setGridDataProvider(parseXml(u"<grid rows='%1' columns='%2'/>"_s.arg(rows).arg(columns)));
    }

    // The model stays changeable through a const table, which is why even the writing benchmarks
    // can declare theirs const.
    CellModel* operator->() const { return _table; }

    template <typename Operation, typename... Arguments>
    void run(const Arguments&... arguments)
    {
        const auto operation = make<Operation>(arguments...);
        operation->setCellModel(_table);
        // This has to be set before doOperation(), which may hand over a step. Only the latest is
        // held: a new one replaces the former.
        operation->setFnStoreOperation([this](UndoableStep& step) { _lastStep = &step; });
        operation->doOperation();
    }

private:
    const Ref<CellModel> _table = make<CellModel>();
    Ref<UndoableStep> _lastStep;
};

QList<PastedText> numbers(int rows, int columns, int first)
{
    QList<PastedText> texts;
    for (int row = 0; row < rows; ++row) {
        // Numbers run on from row to row: with 20 columns and first 2, row 1, column 3 gets 25.
        for (int column = 0; column < columns; ++column)
            texts.append({ row, column, QString::number(first + row * columns + column) });
    }
    return texts;
}

struct FullTable : LargeTable {
    FullTable() : LargeTable(rowCount, columnCount) { run<PasteClipboardTextOperation>(numbers(rowCount, columnCount, 1)); }
};

} // namespace

double tableRead()
{
    const FullTable table;
    return duration([&] { // a thousand of them, so that milliseconds are microseconds
        for (int i = 0; i < 1000; ++i)
            table->cells().getCellValue(table->cells().getCellXML(i, i % columnCount));
    });
}

double tableWrite()
{
    const FullTable table;
    int value = 0;
    return duration([&] {
        // The counter goes on across runs, so a cell gets a new value each time: row 0 gets 1,
        // then 1001.
        for (int i = 0; i < 1000; ++i)
            table->cells().setCellValue(table->cells().getCellXML(i, i % columnCount), QString::number(++value));
    });
}

double tableChain()
{
    constexpr int length = 10'000;
    LargeTable table(length, 1);
    QList<PastedText> texts { { 0, 0, u"1"_s } };
    // The zero-based row is also the one-based number of the row above: row 1 holds =A1+1. A first
    // cell of 2 thus makes the last one 10,001.
    for (int row = 1; row < length; ++row)
        texts.append({ row, 0, u"=A%1+1"_s.arg(row) });
    table.run<PasteClipboardTextOperation>(texts);
    const Xml first = table->cells().getCellXML(0, 0);
    int value = 1;
    return duration([&] { table->cells().setCellValue(first, QString::number(++value)); });
}

double tableOpen()
{
    FullTable table;
    QList<PastedText> formulas;
    for (int row = 0; row < rowCount; ++row) {
        // Asking for row 1 yields a location with a one-digit number, so cutting off one character
        // leaves the column's letters. Half of the 20 columns get formulas, 10,000 in all.
        for (int column = columnCount / 2; column < columnCount; ++column)
            formulas.append({ row, column, u"=A%1*2+%2%1"_s.arg(QString::number(row + 1), getCellLocationID(1, column).chopped(1)) });
    }
    table.run<PasteClipboardTextOperation>(formulas);
    const Xml grid = table->xmlGrid();
    return duration([&] { table->setGridDataProvider(grid); });
}

double tableInsert()
{
    const FullTable table;
    // Rows are added and never removed, so all runs together have to fit into the 100 spare rows.
    return duration([&] { table->insertRowAtIndex(0, make<ModifiedCells>()); });
}

double tableInsertStep()
{
    FullTable table;
    return duration([&] { table.run<InsertRowColumnOperation>(Line::Row, 0); });
}

double tableTypeStep()
{
    FullTable table;
    int value = 0;
    return duration([&] { table.run<TextChangeOperation>(500, 10, QString::number(++value)); });
}

double tablePasteStep()
{
    FullTable table;
    int first = 1;
    // The texts are built inside the timed part and count too. They start one higher each time, so
    // every pasted cell changes.
    return duration([&] { table.run<PasteClipboardTextOperation>(numbers(200, columnCount, ++first)); });
}

double tableScaleStep()
{
    FullTable table;
    table.run<ConditionalFormatOperation>(parseXml(u"<cf type='colorScale' range='A1:T50'/>"_s));
    int first = 1;
    // These 50 rows of 20 columns cover exactly A1:T50, and both ends of the scale move with each
    // paste: from 2 to 1001, then from 3 to 1002.
    return duration([&] { table.run<PasteClipboardTextOperation>(numbers(50, columnCount, ++first)); });
}

/*
 * Reads lines of cell name and text, types each into one in-memory table through the text change
 * operation, and prints the resulting cells. Input is consumed in full before anything is printed,
 * so the output shows the table as the last line left it. Bad lines go to stderr and make the exit
 * status 1, but do not stop the run.
 */
#include "grid/model/cell_validator.h"
#include "table/operation/cell_operations.h"

#include <QCoreApplication>
#include <QFile>

#include <cstdio>

using namespace rillex;
using namespace rillex::table;

static constexpr auto usage = R"(Usage: table [FILE]
Types cells into a new table and shows what becomes of them, to try formulas without a screen.

It reads one cell a line, as "A1<tab>text"; without a file from the standard input.
It prints each cell as "A1<tab>type<tab>displayed<tab>value".
)";

static Ref<CellModel> largestTable()
{
    const Ref<CellModel> table = make<CellModel>();
    const int limit = table->maxRowColumnCount();
    // Both %1 markers take the same limit, so the table is square.
    table->setGridDataProvider(parseXml(u"<grid rows='%1' columns='%1'/>"_s.arg(limit)));
    return table;
}

// The cell, or nothing where the line names none.
static Xml type(CellModel* table, const QString& line)
{
    const QString name = line.section(u'\t', 0, 0);
    // Without a tab, section() returns the whole line, so a bare "A1" would otherwise pass as a
    // name.
    if (!line.contains(u'\t') || !isNumericCellPosition(name))
        return {};
    const CellPosition position = getNumericCellPosition(name);
    // Takes everything after the first tab, so "B2<tab>x<tab>y" types "x<tab>y".
    const auto operation = make<TextChangeOperation>(position.row, position.column, line.section(u'\t', 1));
    operation->setCellModel(table);
    operation->doOperation();
    return table->cells().getCellXML(position.row, position.column);
}

static void print(CellModel* table, const Xml& cell)
{
    const VOGridCell shown = CellValidator::getCellVO(table, cell);
    // The indexes count from 0 and the name from 1: row 0, column 0 gives A1.
    const QString name = getCellLocationID(shown.rowIndex + 1, shown.columnIndex + 1);
    const QStringList fields { name, shown.dataType, shown.displayValue, shown.originalValue };
    std::printf("%s\n", fields.join(u'\t').toUtf8().constData());
}

int main(int argc, char** argv)
{
    const QCoreApplication application(argc, argv);
    // Empty when no argument is given, which selects standard input below.
    const QString path = application.arguments().value(1);
    if (path == u"--help") {
        std::fputs(usage, stdout);
        return 0;
    }
    QFile input(path);
    if (path.isEmpty() ? !input.open(stdin, QFile::ReadOnly) : !input.open(QFile::ReadOnly)) {
        std::fprintf(stderr, "table: %s: %s\n", qPrintable(path), qPrintable(input.errorString()));
        return 1;
    }

    const Ref<CellModel> table = largestTable();
    XmlList cells;
    int result = 0;
    // Blank lines are counted too, so the number in an error matches the input.
    for (int number = 1; !input.atEnd(); ++number) {
        QString line = QString::fromUtf8(input.readLine());
        while (line.endsWith(u'\n') || line.endsWith(u'\r'))
            line.chop(1);
        if (line.isEmpty())
            continue;
        const Xml cell = type(table, line);
        if (!cell) {
            std::fprintf(stderr, "table: line %d names no cell from A1 to %s\n", number,
                qPrintable(getCellLocationID(table->rowCount(), table->columnCount())));
            result = 1;
        } else if (!cells.contains(cell)) {
            cells.append(cell);
        }
    }
    for (const Xml& cell : std::as_const(cells))
        print(table, cell);
    return result;
}

/*
 * Checks operations that change types, formats, fonts and graphics of a cell, a range or a column.
 * Each test opens its own table, runs operations and reads the attributes they leave in the XML.
 * Much of it concerns side effects: what a change of type removes or fills in, which cells a range
 * or column change skips, and when no step is made.
 */
#include "editor_fixture.h"
#include "table/operation/column_operations.h"
#include "table/operation/range_operations.h"

using namespace rillex;
using namespace rillex::table;

namespace {

TEST_F(Editor, ChangesTypesWithAllThatBelongsToThem)
{
    // The cell has a value, a formula, a format and a graphic at once, so each case shows which of
    // them survive the new type.
    const QString cell = u"<cell r='0' c='0'><v>1</v><f>=1</f><format type='number' value='1,1,2' range='A1' halign='left' bgopacity='9'/>"
                         "<graphic path='cat.png' size='7'/></cell>"_s;
    // The same type again changes nothing. Currency gets "$" in place of the number format, and
    // image gets size 100 and the layout "notext". Checkbox drops both content and formula, and
    // hlink ends up as text.
    const struct {
        QString type;
        QString format;
        QString content;
        QString size;
    } cases[] = {
        { u"number"_s, u"number 1,1,2"_s, u"1"_s, u"7"_s },
        { u"currency"_s, u"currency $"_s, u"1"_s, {} },
        { u"image"_s, u"image"_s, u"1"_s, u"100"_s },
        { u"checkbox"_s, u"checkbox"_s, {}, {} },
        { u"hlink"_s, u"text"_s, u"1"_s, {} },
    };
    for (const auto& [type, format, content, size] : cases) {
        SCOPED_TRACE(type.toStdString());
        open(u"<grid rows='2' columns='1'><cells>%1</cells></grid>"_s.arg(cell));
        EXPECT_EQ((run<DataTypeChangeOperation>(0, 0, type)), type != u"number");
        EXPECT_EQ(this->format(u"A1"_s), format);
        EXPECT_EQ(TableCellModel::getCellOriginalValue(this->cell(u"A1"_s)), content);
        EXPECT_EQ(TableCellModel::getCellFormula(this->cell(u"A1"_s)).isEmpty(), type == u"checkbox");
        EXPECT_EQ(setting(u"A1"_s, u"graphic"_s, u"size"_s), size);
        EXPECT_EQ(setting(u"A1"_s, u"graphic"_s, u"layout"_s), type == u"image" ? u"notext"_s : QString());
        EXPECT_EQ(setting(u"A1"_s, u"format"_s, u"halign"_s), u"left"_s);
    }
    // An empty cell already counts as text, so no step is made.
    EXPECT_FALSE((run<DataTypeChangeOperation>(1, 0, u"text"_s)));
}

TEST_F(Editor, ChangesSettingsOfCellsAndRanges)
{
    open(u"<grid rows='2' columns='3'/>"_s);
    EXPECT_TRUE((run<FontPropertyChangeOperation>(0, 0, u"fitText"_s, u"1"_s)));
    EXPECT_FALSE((run<FontPropertyChangeOperation>(0, 0, u"fitText"_s, u"1"_s)));
    EXPECT_FALSE((run<FontPropertyChangeOperation>(0, 0, QString(), u"1"_s)));
    const QString before = grid.toString();

    // The range is turned round and cut to the table: 2 rows by 3 columns make the 6 cells
    // reported. A range has no single position, hence -1 -1.
    EXPECT_TRUE((run<BatchFontPropertyChangeOperation>(u"C9:A1"_s, u"s"_s, u"12"_s)));
    EXPECT_EQ(calls.constLast(), u"done -1 -1 6"_s);
    // Setting a font size switches off the fitText that was set before.
    EXPECT_EQ(setting(u"A1"_s, u"font"_s, u"fitText"_s), u"0"_s);
    EXPECT_EQ(setting(u"C2"_s, u"font"_s, u"s"_s), u"12"_s);
    steps.constLast()->undo();
    EXPECT_EQ(grid.toString(), before);

    run<GraphicPropertyChangeOperation>(0, 0, u"path"_s, u"cat.png"_s, u"image"_s);
    EXPECT_EQ(format(u"A1"_s), u"image"_s);
    run<BatchGraphicPropertyChangeOperation>(u"A1:B1"_s, u"size"_s, u"30"_s);
    run<BatchGraphicPropertyChangeOperation>(u"A1:B1"_s, u"layout"_s, u"left"_s);
    run<GraphicPropertyChangeOperation>(0, 1, u"layout"_s, u"top"_s);
    // A1 has an image and takes the 30. B1 ends up with 100, so the size for the range passed it
    // by while it had no graphic.
    EXPECT_EQ(setting(u"A1"_s, u"graphic"_s, u"size"_s) + setting(u"B1"_s, u"graphic"_s, u"size"_s), u"30100"_s);

    // Values above 100 are cut to 100.
    run<BatchFormatPropertyChangeOperation>(u"A1:A2"_s, u"bgopacity"_s, u"101"_s);
    EXPECT_EQ(setting(u"A2"_s, u"format"_s, u"bgopacity"_s), u"100"_s);
    run<BatchDataFormatChangeOperation>(u"A2:B2"_s, u"1,1,2"_s);
    // A new data format drops the opacity that was just set.
    EXPECT_EQ(setting(u"A2"_s, u"format"_s, u"bgopacity"_s), QString());
    EXPECT_EQ(format(u"B2"_s), u"text 1,1,2"_s);
    run<BatchDataTypeChangeOperation>(u"A1:B2"_s, u"toggle"_s);
    // A type of "toggle" ends as text. A1 was an image and loses its settings for it; B2 was text
    // already and keeps its format.
    EXPECT_EQ(format(u"A1"_s) + u", "_s + format(u"B2"_s), u"text, text 1,1,2"_s);
    EXPECT_FALSE((run<BatchDataTypeChangeOperation>(u"nowhere"_s, u"number"_s)));
}

TEST_F(Editor, GivesColumnsSettingsForTheirCells)
{
    open(u"<grid rows='3' columns='2'/>"_s);
    type(u"A1"_s, u"x"_s);
    EXPECT_TRUE((run<ColumnFontPropertyChangeOperation>(0, u"s"_s, u"30"_s)));
    EXPECT_TRUE((run<ColumnFormatPropertyChangeOperation>(0, u"halign"_s, u"right"_s)));
    // A negative column makes no step, but the callback still runs, with no cells to report.
    EXPECT_FALSE((run<ColumnGraphicPropertyChangeOperation>(-1, u"size"_s, u"30"_s)));
    EXPECT_EQ(calls.constLast(), u"done -1 -1 0"_s);
    EXPECT_EQ(setting(u"A1"_s, u"font"_s, u"s"_s), u"30"_s);

    EXPECT_TRUE((run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"date"_s, .columnName = u"Due"_s })));
    EXPECT_EQ(format(u"A1"_s), u"date MM/DD/YYYY"_s);
    // A2 was never typed into; it gets its type and alignment through the column.
    EXPECT_EQ(format(u"A2"_s), u"date MM/DD/YYYY"_s);
    EXPECT_EQ(setting(u"A2"_s, u"format"_s, u"halign"_s), u"right"_s);
    const Xml column = table->columns().getColumnXML(0);
    EXPECT_EQ(column.attribute(u"name"_s), u"Due"_s);

    // With no name given, the old name stays, while a formula of just "=" removes the formula.
    run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"number"_s, .formula = u"=Column2*2"_s });
    EXPECT_EQ(column.attribute(u"name"_s), u"Due"_s);
    EXPECT_EQ(TableCellModel::getCellFormula(column), u"=Column2*2"_s);
    EXPECT_EQ(format(u"A1"_s), u"number"_s);
    run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"number"_s, .formula = u"="_s });
    EXPECT_FALSE(column.child(u"f"_s));
}

TEST_F(Editor, AColumnsNameOrFormulaSaysNothingAboutItsCells)
{
    open(u"<grid rows='4' columns='3'/>"_s);
    const QStringList typed { u"1,250"_s, u"€7"_s, u"£8"_s, u"9"_s };
    // The texts give the cells different types and currency symbols, so a column change that
    // overwrites them would be noticed.
    for (int row = 0; row < typed.size(); ++row)
        type(u"A%1"_s.arg(row + 1), typed[row]);
    type(u"B1"_s, u"=SUM(A1,A4)"_s);
    const auto formats = [this] { return QStringList({ format(u"A1"_s), format(u"A2"_s), format(u"A3"_s), format(u"A4"_s) }).join(u'|'); };
    const QString before = formats();

    // Editors pass on all that the column has, and change one thing.
    run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"text"_s, .columnName = u"Costs"_s });
    // The second run passes a formula the column already has, which must leave the cells alone as
    // well.
    for (int times = 0; times < 2; ++times)
        run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"text"_s, .columnName = u"Costs"_s, .formula = u"=Column3*2"_s });
    run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"text"_s, .columnName = u"Costs"_s });
    EXPECT_EQ(formats(), before);
    // 1250 + 9 = 1259.
    EXPECT_EQ(TableCellModel::getCellOriginalValue(cell(u"B1"_s)), u"1259"_s);

    run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"currency"_s, .columnName = u"Costs"_s });
    // Cells that are currency already keep their symbols; the others get "$". A format given with
    // the type, as below, replaces the symbol in each cell.
    EXPECT_EQ(formats(), u"currency $|currency €|currency £|currency $"_s);
    run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"currency"_s, .dataFormat = u"¥"_s, .columnName = u"Costs"_s });
    EXPECT_EQ(formats(), u"currency ¥|currency ¥|currency ¥|currency ¥"_s);
    // Unlike the first runs with text, this one changes the column's type, so now the cells do
    // follow.
    run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"text"_s, .columnName = u"Costs"_s });
    EXPECT_EQ(formats(), u"text|text|text|text"_s);

    run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"currency"_s, .formula = u"=Column3*2"_s });
    // With a formula on the column, the cells get the type without a symbol, which leaves the
    // symbol open.
    EXPECT_EQ(formats(), u"currency|currency|currency|currency"_s);
    for (int times = 0; times < 2; ++times) // the formula goes, and the type is chosen once more
        run<ColumnDataTypeChangeOperation>(0, ColumnData { .dataType = u"currency"_s });
    EXPECT_EQ(formats(), u"currency $|currency $|currency $|currency $"_s);
}

} // namespace

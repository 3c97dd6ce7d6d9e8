/*
 * Checks how conditional formats give cells a percentage, a colour and an icon, and how these
 * follow when cells are edited, moved or read again. The fixture adds a format as XML, fills
 * column A from A1 down and then looks from either side: results goes from a format to the cells
 * it covers, shownIn from a cell to the formats over it. Both look things up by id.
 */
#include "grid/features/table_conditional_format_model.h"
#include "grid/model/table_fixture.h"

using namespace rillex;
using namespace rillex::grid;

namespace {

struct ConditionalFormats : Table {
    TableConditionalFormatModel& formats() { return table->conditionalFormats(); }

    Xml add(const QString& attributes) { return formats().resolveConditionalFormatNode(parseXml(u"<cf %1/>"_s.arg(attributes))); }

    void writeColumn(const QStringList& values)
    {
        const TableEdit edit(table, nullptr);
        for (int row = 0; row < values.size(); ++row)
            table->cells().setCellValue(table->cells().resolveCellNode(row, 0), values.at(row));
    }
    CellConditionalFormats shownIn(const QString& name) { return formats().getCellConFormatVO(cell(name).attribute(u"id"_s)); }

    // What a format gives A1 to A4: "percentage colour icon", "-" for a cell without a number.
    QString results(const Xml& format)
    {
        const VOConditionalFormatData* data = formats().getConditionalFormatVO(format.attribute(u"id"_s));
        QStringList results;
        for (const VOBaseCell& covered : data->arrCells()) {
            const VOConditionalFormatCell* result = data->getCellFormatVO(covered.guid);
            const QString percentage = QString::number(result->percentageValue, 'f', 0);
            // The colour is padded to six hex digits, so 255 reads 0000ff. A cell without an icon
            // leaves a blank at the end, which trimmed takes away.
            const QString color = u"%1"_s.arg(result->color, 6, 16, QChar(u'0'));
            const QString icon = result->iconInstanceName.section(u'_', -1);
            results += result->isValidValue ? u"%1 %2 %3"_s.arg(percentage, color, icon).trimmed() : u"-"_s;
        }
        return results.join(u", "_s);
    }
};

TEST_F(ConditionalFormats, ShowWhereValuesLieInTheirRange)
{
    // The percentage is the place between the least and the greatest value: 10, 20 and 30 give 0,
    // 50 and 100, and 14, 15 and 18 March give 0, 25 and 100. Where all are equal, each gets 100.
    // Times go together with a plain 0, so 3:00 lies halfway to 6:00. With three icons, 33 still
    // has the first and 67 the second.
    const struct {
        const char* format;
        QStringList values;
        const char* results;
    } cases[] = {
        { "type='colorScale'", { u"10"_s, u"20"_s, u"30"_s, u"x"_s }, "0 f50057, 50 867fab, 100 18feff, -" },
        { "type='colorScale' csmin='0' csmax='0x0000ff'", { u"4"_s, u"4"_s }, "100 0000fe, 100 0000fe, -, -" },
        { "type='dataBar' colordbar='255'", { u"-1"_s, u"0"_s, u"1"_s }, "0 0000ff, 50 0000ff, 100 0000ff, -" },
        { "type='iconSet' iconsetid='1'", { u"0"_s, u"1"_s, u"2"_s, u"3"_s }, "0 ffffff 1, 33 ffffff 1, 67 ffffff 2, 100 ffffff 3" },
        { "type='iconSet' iconsetid='6'", { u"10"_s, u"20"_s, u"30"_s }, "0 ffffff 1, 50 ffffff 3, 100 ffffff 5, -" },
        { "type='iconSet' iconsetid='8'", { u"10"_s }, "100 ffffff, -, -, -" },
        // A date or a time among numbers is what these belong to.
        { "type='dataBar'", { u"Jan 2026"_s, u"10"_s, u"20"_s }, "-, 0 628fc8, 100 628fc8, -" },
        { "type='colorScale'", { u"10:30"_s, u"5"_s, u"7"_s }, "-, 0 f50057, 100 18feff, -" },
        { "type='dataBar'", { u"3/14/2026"_s, u"3/15/2026"_s, u"3/18/2026"_s }, "0 628fc8, 25 628fc8, 100 628fc8, -" },
        { "type='dataBar'", { u"1.2.10"_s, u"1.3.10"_s }, "-, -, -, -" }, // versions
        { "type='dataBar'", { u"3:00"_s, u"6:00"_s, u"0"_s }, "50 628fc8, 100 628fc8, 0 628fc8, -" },
        { "type='sparkline'", { u"10"_s }, "" },
    };
    for (const auto& [format, values, expected] : cases) {
        // Every case starts from a new grid of four rows; the range runs to A9, but the results
        // end with A4.
        read(u"<grid rows='4' columns='1'/>"_s);
        writeColumn(values);
        EXPECT_EQ(results(add(QString::fromLatin1(format) + u" range='A1:A9'"_s)), QString::fromLatin1(expected)) << format;
    }
}

TEST_F(ConditionalFormats, AreWorkedOutAsFarAsThereIsTimeAndAllKept)
{
    // Each format covers 15 * 15 = 225 cells, so 2000 of them need 450000 results, more than are
    // worked out at once. How many are done isn't fixed, hence the two bounds; the XML has to keep
    // the rest as well.
    const QString formats = u"<cf type='dataBar' range='A1:O15'/>"_s.repeated(2000);
    read(u"<grid rows='15' columns='15'><conditionalFormats>%1</conditionalFormats></grid>"_s.arg(formats));
    EXPECT_GT(table->conditionalFormats().voConditionalFormats().size(), 500);
    EXPECT_LT(table->conditionalFormats().voConditionalFormats().size(), 2000);
    EXPECT_EQ(table->xmlGrid().child(u"conditionalFormats"_s).childCount(), 2000);
}

TEST_F(ConditionalFormats, FollowTheirCells)
{
    writeColumn({ u"1"_s, u"2"_s, u"3"_s });
    const Xml scale = add(u"type='dataBar' range='A1:A3'"_s);
    const auto modified = make<ModifiedCells>();
    // With 5, 2 and 3 the least is 2 and the greatest 5, so A3 lies at a third. One edit reports
    // three cells, since the new greatest value shifts the others too.
    table->cells().setCellValue(cell(u"A1"_s), u"5"_s, modified);
    EXPECT_EQ(results(scale), u"100 628fc8, 0 628fc8, 33 628fc8"_s);
    EXPECT_EQ(modified->list().size(), 3);

    // A table that is read again has them all.
    read(grid.toString());
    EXPECT_DOUBLE_EQ(shownIn(u"A3"_s).colors.value(0).vo.percentageValue, 100.0 / 3);

    // So has one where somebody copied a cell in a text editor, with its identifier.
    Xml copy = cell(u"A3"_s).copy();
    // The copy becomes A4, as r counts from 0, and has the id of A3. Formats are found by that id,
    // and A3 must not get the same one twice.
    copy.setAttribute(u"r"_s, u"3"_s);
    grid.child(u"cells"_s).append(copy);
    read(grid.toString());
    EXPECT_EQ(shownIn(u"A3"_s).colors.size(), 1);
}

TEST_F(ConditionalFormats, MoveWithTheirCells)
{
    // A5 holds 140 under a format of its own: if the scale took it in, 50 would fall from 100 to
    // 25 percent. A row put inside the range widens it, and its empty cell shows 0. One put in
    // directly below A4 stays outside and shows nothing. A format whose last cell is deleted goes
    // with it.
    const struct {
        Line line;
        int index;
        bool isDeleted;
        QString ranges;
        QString percentages; // down the column of the numbers, with "-" where nothing shows
    } cases[] = {
        { Line::Row, 0, false, u"A2:A5 A6"_s, u"- 0 33 67 100 100"_s },
        { Line::Row, 2, false, u"A1:A5 A6"_s, u"0 33 0 67 100 100"_s },
        { Line::Row, 4, false, u"A1:A4 A6"_s, u"0 33 67 100 - 100"_s },
        { Line::Row, 3, true, u"A1:A3 A4"_s, u"0 50 100 100"_s },
        { Line::Row, 0, true, u"A1:A3 A4"_s, u"0 50 100 100"_s },
        { Line::Row, 4, true, u"A1:A4"_s, u"0 33 67 100"_s },
        { Line::Column, 0, false, u"B1:B4 B5"_s, u"0 33 67 100 100"_s },
        { Line::Column, 0, true, {}, {} },
    };
    for (const auto& [line, index, isDeleted, ranges, percentages] : cases) {
        read(u"<grid rows='5' columns='2'/>"_s);
        writeColumn({ u"20"_s, u"30"_s, u"40"_s, u"50"_s, u"140"_s });
        add(u"type='colorScale' range='A1:A4'"_s);
        add(u"type='dataBar' range='A5'"_s);
        if (line == Line::Row)
            isDeleted ? table->deleteRow(index) : table->insertRowAtIndex(index);
        else
            isDeleted ? table->deleteColumn(index) : table->insertColumnAtIndex(index);

        QStringList found, shown;
        for (const Xml& format : formats().getAllConditionalFormats())
            found += format.attribute(u"range"_s);
        EXPECT_EQ(found.join(u' '), ranges);
        // The column letter comes from the expected range, as the numbers move to B when a column
        // is put in before them.
        for (int row = 1; row <= (ranges.isEmpty() ? 0 : table->rowCount()); ++row) {
            const CellConditionalFormats all = shownIn(ranges.left(1) + QString::number(row));
            shown += all.colors.isEmpty() ? u"-"_s : QString::number(all.colors.constFirst().vo.percentageValue, 'f', 0);
        }
        EXPECT_EQ(shown.join(u' '), percentages) << ranges.toStdString();
    }
}

TEST_F(ConditionalFormats, LieOverOneAnotherByTheirOrder)
{
    writeColumn({ u"1"_s, u"2"_s });
    add(u"type='dataBar' range='A1:A2' order='7'"_s);
    add(u"type='colorScale' range='A1:A3' order='3'"_s);
    add(u"type='iconSet' range='A1:A3' order='4' iconsetid='2'"_s);
    add(u"type='iconSet' range='A1:A2' order='2' iconsetid='3'"_s);
    add(u"type='iconSet' range='A1:A4' order='last' iconsetid='4'"_s);

    // Colours pile up by rising order, however they were added, so 3 comes before 7. Of the three
    // icon sets over A2 only one is shown.
    const CellConditionalFormats shown = shownIn(u"A2"_s);
    ASSERT_EQ(shown.colors.size(), 2);
    EXPECT_EQ(shown.colors.at(0).vo.type, u"colorScale"_s);
    EXPECT_EQ(shown.colors.at(1).vo.type, u"dataBar"_s);
    EXPECT_EQ(shown.iconSetVO->iconInstanceName, u"ic_table_cf_iconset_2_3"_s);
    // The last icon set covers A4, but the cell is empty and so gets no icon.
    EXPECT_FALSE(shownIn(u"A4"_s).iconSetVO);
}

TEST_F(ConditionalFormats, ReplaceThoseOfTheirKind)
{
    const auto orders = [this] {
        QStringList texts;
        for (const Xml& format : formats().getAllConditionalFormats())
            texts += format.attribute(u"type"_s) + format.attribute(u"order"_s);
        return texts.join(u' ');
    };
    const QString first = add(u"type='colorScale' range='A1:A3'"_s).attribute(u"id"_s);
    const QString bar = add(u"type='dataBar' range='A1:A3'"_s).attribute(u"id"_s);
    add(u"type='iconSet' range='A1:A3'"_s);
    EXPECT_EQ(orders(), u"colorScale1 dataBar2 iconSet3"_s);

    // The same type on the same range replaces the format but keeps its id and its place in the
    // order.
    EXPECT_EQ(add(u"type='colorScale' range='A1:A3' csmin='5'"_s).attribute(u"id"_s), first);
    EXPECT_EQ(formats().getConditionalFormatVO(first)->colorScaleMin(), 5u);
    EXPECT_EQ(orders(), u"colorScale1 dataBar2 iconSet3"_s);

    EXPECT_TRUE(formats().deleteConditionalFormatNode(bar).contains(u"dataBar"));
    EXPECT_TRUE(formats().deleteConditionalFormatNode(bar).isEmpty());
    EXPECT_EQ(shownIn(u"A1"_s).colors.size(), 1);
    // Another range makes a new format even of the same type. With two left it gets 3, which the
    // icon set has already, so an order can be shared.
    add(u"type='colorScale' range='A1'"_s);
    EXPECT_EQ(orders(), u"colorScale1 iconSet3 colorScale3"_s);
}

TEST_F(ConditionalFormats, LeaveARangeTogether)
{
    writeColumn({ u"1"_s, u"2"_s, u"3"_s, u"4"_s });
    add(u"type='colorScale' range='A1:A3'"_s);
    add(u"type='dataBar' range='A1:A3'"_s);
    const Xml longer = add(u"type='dataBar' range='A1:A4'"_s);
    // Deleting goes by the exact range, so A1:A4 stays. The cells of the deleted range show
    // nothing afterwards, A3 included, while A4 lies outside it and keeps its bar.
    formats().deleteConditionalFormatOfCellRange(u"A1:A3"_s);
    EXPECT_EQ(formats().getAllConditionalFormats().size(), 1);
    EXPECT_EQ(formats().getConditionalFormatVOByCellRange(u"A1:A4"_s)->guid(), longer.attribute(u"id"_s));
    EXPECT_TRUE(shownIn(u"A3"_s).colors.isEmpty());
    EXPECT_EQ(shownIn(u"A4"_s).colors.size(), 1);
}

} // namespace

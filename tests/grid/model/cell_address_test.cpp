/*
 * Checks the conversions between names such as AB3, numbers and ranges, without a table. Column
 * numbers, location names and the ends of a range count from one, while positions read from a name
 * count from zero.
 */
#include "grid/model/cell_address.h"
#include "printers.h"

#include <gtest/gtest.h>

using namespace rillex::grid;

namespace {

TEST(CellAddress, NamesColumns)
{
    const struct {
        int column;
        QString letters;
    } cases[] = {
        { 1, u"A"_s },
        { 26, u"Z"_s },
        { 27, u"AA"_s },
        { 52, u"AZ"_s },
        { 53, u"BA"_s },
        { 702, u"ZZ"_s },
        { 703, u"AAA"_s },
    };
    // 702 is 26 * 26 + 26, the last name of two letters, so 703 starts with AAA. The way back
    // takes small letters too.
    for (const auto& [column, letters] : cases) {
        EXPECT_EQ(getColumnAlphabet(column), letters);
        EXPECT_EQ(getColumnIndexFromAlphabet(letters.toLower()), column);
    }
    EXPECT_EQ(getColumnAlphabet(0), QString());
    EXPECT_EQ(getColumnIndexFromAlphabet({}), -1);
    EXPECT_EQ(getCellLocationID(3, 28), u"AB3"_s);
}

// isCellPosition gives a range as text, or an empty one if the name doesn't fit. Dollar signs go,
// but small letters stay. A lone C has a column and no row, hence { -1, 2 }. Three letters or six
// digits are too many.
TEST(CellAddress, ReadsNames)
{
    const struct {
        QString name;
        QString range;
        CellPosition position;
    } cases[] = {
        { u"B3"_s, u"B3:B3"_s, { 2, 1 } },
        { u"$AB$10"_s, u"AB10:AB10"_s, { 9, 27 } },
        { u"a1"_s, u"a1:a1"_s, { 0, 0 } },
        { u"C"_s, {}, { -1, 2 } },
        { u"ABC1"_s, {}, {} },
        { u"A123456"_s, {}, {} },
        { u"Price"_s, {}, {} },
        { u"a1:$c$3"_s, u"a1:c3"_s, {} },
        { u"A1:B2:C3"_s, {}, {} },
    };
    for (const auto& [name, range, position] : cases) {
        EXPECT_EQ(isCellPosition(name), range) << name.toStdString();
        EXPECT_EQ(getNumericCellPosition(name), position) << name.toStdString();
    }
}

// Rows and columns are sorted separately, so A3:B1 becomes A1:B3 as well. A third part is ignored
// here, though isCellPosition refuses it.
TEST(CellAddress, TurnsRangesTheRightWayRound)
{
    for (const QString& text : { u"A1:B3"_s, u"B3:A1"_s, u"A3:B1"_s, u"$A$1:$B$3"_s, u"A1:B3:C9"_s }) {
        const CellRange range = getCellRangeIndices(text);
        EXPECT_TRUE(range.isValidRange);
        EXPECT_EQ(range.range, u"A1:B3"_s);
        EXPECT_EQ(range.rowCount, 3);
        EXPECT_EQ(range.columnCount, 2);
        EXPECT_EQ(range.endRowIndex, 3);
        EXPECT_EQ(range.endColumnIndex, 2);
    }
    EXPECT_EQ(getCellRangeIndices(u"B3"_s).range, u"B3"_s);
    // The rows of A0:A2147483647 would number 2147483647 - 0 + 1, more than an int holds.
    for (const QString& text : { QString(), u"3"_s, u"B"_s, u"A1:3"_s, u"B1x"_s, u"A0:A2147483647"_s, u":"_s })
        EXPECT_FALSE(getCellRangeIndices(text).isValidRange) << text.toStdString();
}

} // namespace

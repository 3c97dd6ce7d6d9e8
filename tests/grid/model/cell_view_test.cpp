/*
 * Checks how the stored XML of a cell turns into the settings and the text that are shown. The VO
 * classes read fonts, formats, graphics and toggle icons from one node and replace missing or
 * unfit values. CellValidator combines them with the settings of the column into a view of a cell,
 * a column or a selection. Tests on the Table fixture write a value and its format into the grid
 * and then ask for a view, so the XML tree carries the state from step to step.
 */
#include "grid/model/cell_validator.h"
#include "table_fixture.h"

using namespace rillex;
using namespace rillex::grid;

namespace {

TEST(CellSettings, ReadWithDefaultsAndLimits)
{
    // A cell without any parts has graphic size 40, while an empty graphic node, as in the next
    // cell, makes it 100.
    const Xml bare = Xml::element(u"cell"_s);
    EXPECT_EQ(VOFontCell(bare).size, 20);
    EXPECT_EQ(VOGraphicCell(bare).size, 40);
    EXPECT_EQ(VOFormatCell(bare).dataType, u"text"_s);
    const Xml plain
        = parseXml(u"<cell><font s=\"20\" f=\"Arial\" co=\"\" b=\"0\" ul=\"0\" i=\"0\"/><format type=\"text\" value=\"\"/><graphic/></cell>"_s);
    // A font or format that just repeats the defaults doesn't count as a source of its own.
    EXPECT_FALSE(VOFontCell(plain).isValidSource);
    EXPECT_FALSE(VOFormatCell(plain).isValidSource);
    EXPECT_EQ(VOGraphicCell(plain).size, 100);

    EXPECT_EQ(VOFontCell(parseXml(u"<cell><font co=\"0xC0392B\"/></cell>"_s)).size, 20);

    // Numbers beyond a limit are cut to it: size 72 becomes 50, opacity 150 becomes 100, graphic
    // size 5 becomes 10 and scale -1 becomes 0. A padding of -3 becomes 5, however, not 0. Words
    // that don't fit their attribute are replaced, such as "middle" for the horizontal alignment.
    const Xml odd = parseXml(u"<cell><font s=\"72\" co=\"0xFF0000\" fitText=\"1\"/>"
                             "<format halign=\"middle\" padleft=\"-3\" bgopacity=\"150\" bgcol=\"0\"/>"
                             "<graphic size=\"5\" layout=\"center\" scale=\"-1\"/></cell>"_s);
    const VOFontCell font(odd);
    EXPECT_TRUE(font.isValidSource && font.fitText && font.isFontColorSet);
    EXPECT_EQ(font.size, 50);
    EXPECT_EQ(font.color, 0xFF0000u);
    const VOFormatCell format(odd);
    // Color 0 is black and still counts as set, so the flag can't be told from the color.
    EXPECT_TRUE(format.isValidSource && format.isBGColorSet);
    EXPECT_EQ(format.hAlign, u"center"_s);
    EXPECT_EQ(format.vAlign, u"middle"_s);
    EXPECT_EQ(format.paddingLeft, 5);
    EXPECT_EQ(format.opacityBG, 100);
    EXPECT_EQ(format.colorBG, 0u);
    const VOGraphicCell graphic(odd);
    EXPECT_EQ(graphic.size, 10);
    EXPECT_EQ(graphic.layout, u"notext"_s);
    EXPECT_EQ(graphic.scaleGraphic, 0);
    EXPECT_EQ(graphic.filterGraphic, u"none"_s);
}

// A name that isn't known gives way to the check box of its state. A missing name stays empty if
// the other one is there, and both become check boxes if neither is.
TEST(CellSettings, ShowCheckBoxesForUnknownToggleIcons)
{
    const struct {
        QString off;
        QString on;
        QString shownOff;
        QString shownOn;
    } cases[] = {
        { {}, {}, u"ic_table_checkbox_normal"_s, u"ic_table_checkbox_selected"_s },
        { u"ic_float_delete"_s, {}, u"ic_float_delete"_s, {} },
        { u"lost"_s, u"ic_float_delete"_s, u"ic_table_checkbox_normal"_s, u"ic_float_delete"_s },
    };
    for (const auto& [off, on, shownOff, shownOn] : cases) {
        const VOToggleIconCell icons(parseXml(u"<cell><format type=\"vxcharteditor\" togdeselicon=\"%1\" togselicon=\"%2\"/></cell>"_s.arg(off, on)));
        EXPECT_TRUE(icons.isValidSource);
        EXPECT_EQ(icons.iconUnselected, shownOff);
        EXPECT_EQ(icons.iconSelected, shownOn);
    }
    EXPECT_FALSE(VOToggleIconCell(parseXml(u"<cell><format type=\"checkbox\"/></cell>"_s)).isValidSource);
}

// The shown text follows type and format, while the original value stays as written. A currency
// sign in the value isn't doubled: $1234 shows as "$ 1,234.00". Text that doesn't fit its type is
// shown unchanged and has no number, so Q1 isn't taken for 1. Dates have no number here either,
// even when stored as the day count 41347.
TEST_F(Table, ShowsCellsByTypeAndFormat)
{
    const struct {
        QString type;
        QString format;
        QString value;
        QString shown;
        double number;
    } cases[] = {
        { u"text"_s, {}, u"1234.5"_s, u"1234.5"_s, 1234.5 },
        { u"number"_s, u"0,1,2"_s, u"1234.5"_s, u"1,234.5"_s, 1234.5 },
        { u"number"_s, u"0,1,2"_s, u"Apple"_s, u"Apple"_s, notANumber },
        { u"number"_s, u"0,1,2"_s, {}, {}, notANumber },
        { u"currency"_s, u"€"_s, u"1234"_s, u"€ 1,234.00"_s, 1234 },
        { u"currency"_s, u"$"_s, u"$1234"_s, u"$ 1,234.00"_s, 1234 },
        { u"currency"_s, u"$"_s, u"Apple"_s, u"Apple"_s, notANumber },
        { u"currency"_s, u"$"_s, u"Q1"_s, u"Q1"_s, notANumber },
        { u"currency"_s, {}, u"12"_s, u" 12.00"_s, 12 },
        { u"date"_s, u"MMM DD, YYYY"_s, u"41347"_s, u"Mar 14, 2013"_s, notANumber },
        { u"date"_s, u"MM/DD/YYYY"_s, u"3/14/2013"_s, u"03/14/2013"_s, notANumber },
        { u"date"_s, u"MM/DD/YYYY"_s, u"soon"_s, u"soon"_s, notANumber },
    };
    for (const auto& [type, format, value, shown, number] : cases) {
        // A1 serves for each case, so the type and the format are both written every time, even an
        // empty format, or the last one would linger.
        const Xml a1 = cell(u"A1"_s);
        setFormatValue(a1, u"type"_s, type);
        setFormatValue(a1, u"value"_s, format);
        write(u"A1"_s, value);
        const VOGridCell view = CellValidator::getCellVO(table, a1);
        EXPECT_EQ(view.displayValue, shown) << type.toStdString();
        // NaN isn't equal to itself, so two of them need a check of their own.
        EXPECT_TRUE(view.numericValue == number || (std::isnan(view.numericValue) && std::isnan(number))) << shown.toStdString();
        EXPECT_EQ(view.originalValue, value);
    }
}

TEST_F(Table, ShowsCellsLikeTheirColumn)
{
    const Xml column = table->columns().resolveColumnNode(1);
    // The cell is made before its column gets a format. A cell made later would copy that format,
    // and the test wouldn't show that the view looks at the column.
    write(u"B1"_s, u"5"_s);
    setFormatValue(column, u"type"_s, u"currency"_s);
    setFormatValue(column, u"value"_s, u"£"_s);
    setFontValue(column, u"s"_s, u"30"_s);
    const VOGridCell view = CellValidator::getCellVO(table, cell(u"B1"_s));
    EXPECT_EQ(view.displayValue, u"£ 5.00"_s);
    EXPECT_EQ(view.voFont.size, 30);

    const VOGridCell whole = CellValidator::getColumnVO(table, 1);
    EXPECT_EQ(whole.columnIndex, 1);
    EXPECT_EQ(whole.rowIndex, -1);
    EXPECT_EQ(whole.dataType, u"currency"_s);
    // No cell at all gives a view without a row, like that of a whole column.
    EXPECT_EQ(CellValidator::getCellVO(table, {}).rowIndex, -1);
}

TEST_F(Table, DescribesASelection)
{
    write(u"B2"_s, u"5"_s);
    setFontValue(cell(u"B2"_s), u"s"_s, u"12"_s);
    // The two numbers are the column and the row, with -1 for neither. The range B2:C3 has two
    // rows and yet rowCount is 4, so it doesn't tell the height of the selection.
    const auto properties = CellValidator::getCellPropertiesVO(table, -1, -1, u"B2:C3"_s, cell(u"B2"_s));
    EXPECT_TRUE(properties->isValidRange() && properties->isMultipleCellSelection());
    EXPECT_EQ(properties->rowIndex, 1);
    EXPECT_EQ(properties->fontSize, 12);
    EXPECT_EQ(properties->rowCount, 4);

    table->columns().setColumnWidth(2, 50);
    const auto column = CellValidator::getCellPropertiesVO(table, 2, -1, {}, {});
    EXPECT_TRUE(column->isColumnSelected);
    EXPECT_FALSE(column->isValidRange());
}

TEST_F(Table, ChangesPicturesAndTheirFiles)
{
    const Xml picture = CellValidator::doImageChange(table, 0, 0, u"roof.png"_s);
    EXPECT_EQ(VOFormatCell(picture).dataType, u"image"_s);
    const Xml manifest = parseXml(u"<m><e path=\"roof.png\" action=\"add\"/><e path=\"tank.png\"/></m>"_s);
    // The entry with the path of the picture stays in the manifest. Its action changes from "add"
    // to "delete", and the other entry is left alone.
    CellValidator::removeImageManifestEntry(manifest.elements(), picture);
    EXPECT_EQ(manifest.toString(), u"<m><e path=\"roof.png\" action=\"delete\"/><e path=\"tank.png\"/></m>"_s);
}

} // namespace

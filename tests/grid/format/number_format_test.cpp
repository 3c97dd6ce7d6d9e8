/*
 * Checks how a stored number becomes the text a cell shows. The number helper applies a code of
 * three digits, the formatted value also takes currencies and date masks, and the type model
 * supplies the known types, their first formats and the catalogues. Two rules are easy to mix up:
 * number codes cut decimals, while currencies round them.
 */
#include "grid/format/data_type_model.h"
#include "grid/format/formatted_value.h"
#include "grid/format/number_format_helper.h"
#include "printers.h"

#include <gtest/gtest.h>

using namespace rillex;
using namespace rillex::grid;

namespace {

TEST(NumberFormat, ShowsNumbersByTheirCode)
{
    // A leading 1 gives a whole number .00 but leaves 1234.5 with its one decimal. The second
    // digit turns on grouping, and the last picks 1,234,567 or 12,34,567. Decimals past the second
    // are cut, so 0.999 is 0.99, yet binary noise goes first: 9.989999999999998 becomes 9.99 and
    // not 9.98. A code of two digits leaves the number alone.
    const struct {
        QString value;
        QString code;
        QString shown;
    } cases[] = {
        { u"1234567"_s, u"0,1,2"_s, u"1,234,567"_s },
        { u"9.989999999999998"_s, u"1,1,2"_s, u"9.99"_s },
        { u"0.7999999999999999"_s, u"0,0,0"_s, u"0.8"_s },
        { u"1234567"_s, u"0,1,1"_s, u"12,34,567"_s },
        { u"123456"_s, u"0,1,1"_s, u"1,23,456"_s },
        { u"1234567.891"_s, u"1,1,2"_s, u"1,234,567.89"_s },
        { u"1234567"_s, u"1,0,0"_s, u"1234567.00"_s },
        { u"-1234.5"_s, u"1,1,1"_s, u"-1,234.5"_s },
        { u"-123"_s, u"0,1,2"_s, u"-123"_s },
        { u"12"_s, u"1,1,2"_s, u"12.00"_s },
        { u"0.999"_s, u"0,0,0"_s, u"0.99"_s },
        { u"1,23,456"_s, u"0,1,2"_s, u"123,456"_s },
        { u"1.2.3"_s, u"0,0,0"_s, u"1.2"_s },
        { u"12."_s, u"1,0,0"_s, u"12."_s },
        { u"1234567"_s, {}, u"1234567"_s },
        { u"1234"_s, u"1,1"_s, u"1234"_s },
        { u"   "_s, u"1,1,2"_s, {} },
        // Other ways to write a number
        { u"1.5e5"_s, u"0,1,2"_s, u"150,000"_s },
        { u"-2.5e-7"_s, u"0,0,0"_s, u"-0.00"_s },
        { u"0x3E8"_s, u"0,1,2"_s, u"1,000"_s },
        { u"+1234"_s, u"0,1,2"_s, u"1,234"_s },
        { u"1e+21"_s, u"0,1,2"_s, u"1e+21"_s },
        { u"Apple"_s, u"0,1,2"_s, u"Apple"_s },
    };
    for (const auto& [value, code, shown] : cases)
        EXPECT_EQ(NumberFormatHelper::format(value, code), shown) << value.toStdString() << " by " << code.toStdString();
    // 3,000,000 digits make a million groups with 999,999 commas between them. A double cannot
    // hold such a number, so its digits have to be grouped as text.
    EXPECT_EQ(NumberFormatHelper::format(QString(3'000'000, u'7'), u"0,1,2"_s).size(), 3'999'999); // typed, and shown in no time
}

TEST(FormattedValue, FollowsEveryKindOfFormat)
{
    // Money is rounded half away from zero by the decimal as written: -1.005 gives -1.01, though
    // its binary value lies just short of the half. An empty value shows no lone symbol, and a
    // format that is not known, such as abc, leaves the 5 as it is.
    const struct {
        QString value;
        QString format;
        QString shown;
    } cases[] = {
        { {}, u"$"_s, {} },
        { u"1234.5"_s, u"0,1,2"_s, u"1,234.5"_s },
        { u" "_s, u"0,0,0"_s, u"0"_s },
        { u"1234"_s, u"€"_s, u"€ 1,234.00"_s },
        { u"2.5"_s, u"€"_s, u"€ 2.50"_s },
        { u"15.4581"_s, u"€"_s, u"€ 15.46"_s },
        { u"-1.005"_s, u"$"_s, u"$ -1.01"_s },
        { u"1234567.8949"_s, u"€"_s, u"€ 1,234,567.89"_s },
        { u"1e+21"_s, u"€"_s, u"€ 1e+21"_s },
        { u"5"_s, u"Inr"_s, u"Inr 5.00"_s },
        { u"41347"_s, u"MMMM DD, YYYY"_s, u"March 14, 2013"_s },
        { u"0.75"_s, u"L:NN A"_s, u"6:00 PM"_s },
        { u"5"_s, u"abc"_s, u"5"_s },
        { u"5"_s, {}, u"5"_s },
    };
    for (const auto& [value, format, shown] : cases)
        EXPECT_EQ(getFormattedDateValue(value, format), shown) << value.toStdString() << " by " << format.toStdString();
}

TEST(DataTypes, KnowTheirFormats)
{
    EXPECT_EQ(DataTypeModel::firstFormat(u"number"_s), u"0,0,0"_s);
    EXPECT_EQ(DataTypeModel::firstFormat(u"currency"_s), u"$"_s);
    EXPECT_EQ(DataTypeModel::firstFormat(u"date"_s), u"MM/DD/YYYY"_s);
    EXPECT_EQ(DataTypeModel::firstFormat(u"icon"_s), u"notext"_s);
    // A valid type can lack formats, as the check of checkbox below shows, so callers have to
    // expect nullopt.
    EXPECT_EQ(DataTypeModel::firstFormat(u"checkbox"_s), std::nullopt);

    EXPECT_TRUE(DataTypeModel::isValidDataType(u"checkbox"_s));
    for (const QString& type : { u"time"_s, u"TEXT"_s, QString() })
        EXPECT_FALSE(DataTypeModel::isValidDataType(type)) << type.toStdString();
    EXPECT_TRUE(DataTypeModel::isDataTypeNumberFormat(u"Date"_s));
    EXPECT_FALSE(DataTypeModel::isDataTypeTextFormat(u"Text"_s));

    for (const QString& text : { u"$5"_s, u"€12.5"_s, u"£0"_s, u"¥-3"_s, u"5$"_s, u"1.234,50 €"_s, u"INR 5"_s })
        EXPECT_TRUE(DataTypeModel::isCurrencyText(text)) << text.toStdString();
    for (const QString& text : { u"$"_s, u"$five"_s, u"5"_s, u"5%"_s, u"A$5"_s, QString() })
        EXPECT_FALSE(DataTypeModel::isCurrencyText(text)) << text.toStdString();
}

TEST(Catalogues, AreComplete)
{
    EXPECT_EQ(DataTypeModel::xmlFormulae().descendants(u"formula"_s).size(), 61);
    const Xml iconSets = DataTypeModel::xmlConditionalFormat().childWith(u"id"_s, u"iconSet"_s);
    EXPECT_EQ(iconSets.childWith(u"id"_s, u"6"_s).elements().size(), 5);
    EXPECT_EQ(iconSets.childWith(u"id"_s, u"5"_s).childWith(u"order"_s, u"3"_s).attribute(u"icon"_s), u"ic_table_cf_iconset_5_3"_s);
    EXPECT_EQ(DataTypeModel::xmlConFormatDataBarTextAlign().size(), 3);
}

} // namespace

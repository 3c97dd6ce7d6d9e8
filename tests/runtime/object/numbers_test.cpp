/*
 * Checks sums that come out as decimal arithmetic gives them, and the reading of numbers from text
 * with signs, currencies, units and either style of separators. The tests walk tables of inputs
 * and expected results; reading splits a text into prefix, number and suffix, which are compared
 * in one string.
 */
#include "printers.h"
#include "runtime/object/numbers.h"
#include "runtime/object/written_number.h"

#include <gtest/gtest.h>

using namespace rillex;

TEST(Numbers, AddUpAsOnPaper)
{
    const struct {
        QList<double> numbers;
        double total;
    } cases[] = {
        { { 0.1, 0.2 }, 0.3 },
        { { 10.1, -10 }, 0.1 },
        { { 136.76, -133.47 }, 3.29 },
        { { 1234567.89, -1234567.88 }, 0.01 },
        { { 0.3, -0.1, -0.1, -0.1 }, 0 },
        { { 1e15, 0.3 }, 1e15 },
        { { 9007199254740991, 1 }, 9007199254740992 },
        { { 1e-300, 2e-300 }, 3e-300 },
        { { std::numeric_limits<double>::infinity(), 1 }, std::numeric_limits<double>::infinity() },
        { QList<double>(7, 100 / 7.0), 100 },
        { QList<double>(1000, 0.7), 700 },
    };
    // The comparison is exact: plain doubles make 0.1 + 0.2 into 0.30000000000000004 and would
    // fail. Near 1e15 doubles are 0.125 apart, so 1e15 + 0.3 must drop a part that a double could
    // still roughly hold.
    for (const auto& [numbers, expected] : cases) {
        Total total;
        for (const double number : numbers)
            total += number;
        EXPECT_EQ(total.value(), expected);
        EXPECT_EQ((-total).value(), -expected);
    }
    // For cents = 8 this adds 0.08 and -0.07, whose plain difference is not the double nearest to
    // 0.01.
    for (int cents = 1; cents < 100000; cents += 7) // every amount and its neighbours
        ASSERT_EQ((Total { cents / 100.0, -(cents - 1) / 100.0 }.value()), 0.01) << cents;
}

TEST(Numbers, AreReadAsPeopleWriteThem)
{
    // A lone comma before three digits groups, as in "5,600", unless a 0 or more than three digits
    // precede it: "0,125" and "1234,567" are fractions. A lone dot is decimal, as in "1.234".
    const std::pair<QString, QString> cases[] = {
        // The text, and its prefix, number and suffix
        { u"42"_s, u"|42|"_s },
        { u" 42 "_s, u"|42|"_s },
        { u"1.5e3"_s, u"|1.5e3|"_s },
        { u"5,600"_s, u"|5600|"_s },
        { u"3,5"_s, u"|3.5|"_s },
        { u"12,75"_s, u"|12.75|"_s },
        { u"0,125"_s, u"|0.125|"_s },
        { u"1234,567"_s, u"|1234.567|"_s },
        { u"1.234"_s, u"|1.234|"_s },
        { u"1.234.567"_s, u"|1234567|"_s },
        { u"1.234,50"_s, u"|1234.50|"_s },
        { u"1.234.567,8"_s, u"|1234567.8|"_s },
        { u"1,234,567.8"_s, u"|1234567.8|"_s },
        { u"2 500 000"_s, u"|2500000|"_s },
        { u"2\u00a0500,5"_s, u"|2500.5|"_s },
        { u"12\u202f000"_s, u"|12000|"_s },
        { u"1'234'567.89"_s, u"|1234567.89|"_s },
        { u"12,34,567.50"_s, u"|1234567.50|"_s },
        // With something around it
        { u"$1,200.50"_s, u"$|1200.50|"_s },
        { u"1 600,00 €"_s, u"|1600.00| €"_s },
        { u"-$7 net"_s, u"$|-7| net"_s },
        { u"$-7"_s, u"$|-7|"_s },
        { u"\u22125 °C"_s, u"|-5| °C"_s },
        { u"(1,234.50)"_s, u"|-1234.50|"_s },
        { u" $ (1,200.00) "_s, u"$|-1200.00|"_s },
        { u"(1.200,00 €)"_s, u"|-1200.00| €"_s },
        { u"(about 5)"_s, u"(about |5|)"_s },
        { u"$.5"_s, u"$|.5|"_s },
        { u",5"_s, u"|.5|"_s },
        { u"Rs.20"_s, u"Rs.|20|"_s },
        { u"12 m3"_s, u"|12| m3"_s },
        { u"12 34"_s, u"|12| 34"_s },
        { u"020 123 456"_s, u"|020| 123 456"_s },
        // None
        { {}, u"||"_s },
        { u" "_s, u"||"_s },
        { u"none"_s, u"none||"_s },
        { u"1.2.3"_s, u"1.2.3||"_s },
        { u"1,2,3"_s, u"1,2,3||"_s },
        { u"12.05.2024"_s, u"12.05.2024||"_s },
        { u"192.168.178.100"_s, u"192.168.178.100||"_s },
    };
    for (const auto& [text, parts] : cases) {
        const WrittenNumber written = readWrittenNumber(text);
        // Without a number the trimmed text lands in the prefix, so "none" reads as "none||".
        EXPECT_EQ(written.prefix + u'|' + written.number + u'|' + written.suffix, parts) << text.toStdString();
    }
}

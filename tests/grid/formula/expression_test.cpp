/*
 * Checks how the text of a formula or of a typed cell becomes a value, and which texts are
 * refused. Formulas run in a Sheet that is new for each test, and their results are compared as
 * text, so the way a number is written out counts too. The fixture gathers log lines as well,
 * which tells a quietly forgiven formula from a rejected one. Typed texts go straight to
 * FormulaUtil and need no sheet.
 */
#include "grid/formula/expression_parser.h"
#include "runtime/object/error.h"
#include "runtime/object/log.h"
#include "sheet.h"

using namespace rillex;
using namespace rillex::grid;

struct Expressions : testing::Test {
    Sheet sheet;
    QStringList lines;

    Expressions()
    {
        // The sink holds a pointer to this fixture, so it must be taken down before the fixture's
        // members go; the destructor's body does that even after a failed expectation.
        setLogSink([this](const QString& line) { lines.append(line); });
    }
    ~Expressions() override { setLogSink(nullptr); }
};

TEST_F(Expressions, NumbersAndTextsReadAsTheyAreWritten)
{
    // A space can join digits or a fraction: 2 500/4 is 2500/4 = 625, and 1 1/2/3 is 1.5/3 = 0.5.
    // In 1 2 it does neither, and the result is 1.
    expectResults(sheet,
        {
            { u"=.5"_s, u"0.5"_s }, { u"=5."_s, u"5"_s }, { u"=1E+3"_s, u"1000"_s }, { u"=2.5e-1"_s, u"0.25"_s }, { u"=1 1/2"_s, u"1.5"_s },
            { u"=1/2"_s, u"0.5"_s }, { u"=6 / 3"_s, u"2"_s }, { u"=1 1/2/3"_s, u"0.5"_s }, { u"=010"_s, u"10"_s }, { u"=2 500*2"_s, u"5000"_s },
            { u"=1 200 000.5-1 000"_s, u"1199000.5"_s }, { u"=2 500/4"_s, u"625"_s }, { u"=1 2"_s, u"1"_s }, { u"=4294967296*2"_s, u"8589934592"_s },
            { u"=\"a \"\"b\"\" (c)\""_s, u"a \"b\" (c)"_s }, { u"=\"left open"_s, u"left open"_s }, { u"=true"_s, u"true"_s },
            { u"=SUM({1,-2;3,4})"_s, u"6"_s }, { u"=SUM({1,2;3})"_s, u"3"_s }, // a shorter row is left out
        });
}

TEST(TypedTexts, SayWhatTheyMean)
{
    struct Case {
        QString text;
        QString type;
        double number;
        QString format;
    };
    // With both separators present the last one marks the decimals. A lone comma groups when three
    // digits follow, as in +12,400, but is a decimal mark in 1,23. Brackets negate, and 6:00 PM is
    // three quarters of a day, 0.75.
    const std::initializer_list<Case> cases {
        { u"12"_s, u"number"_s, 12, QString() },
        { u"-3.25"_s, u"number"_s, -3.25, u".00"_s },
        { u"1,234.50"_s, u"number"_s, 1234.5, u"0,1,2.00"_s },
        { u"1,23"_s, u"number"_s, 1.23, u".00"_s },
        { u"50%"_s, u"number"_s, 0.5, u"0.00%"_s },
        { u"7,5 %"_s, u"number"_s, 0.075, u"0.00%"_s },
        { u"(300)"_s, u"number"_s, -300, QString() },
        { u"+12,400"_s, u"number"_s, 12400, u"0,1,2"_s },
        { u"+3.100,50"_s, u"number"_s, 3100.5, u"0,1,2.00"_s },
        { u"1 1/2"_s, u"number"_s, 1.5, QString() },
        { u"1.200,50 €"_s, u"currency"_s, 1200.5, u"€"_s },
        { u"(8,066.48€)"_s, u"currency"_s, -8066.48, u"€"_s },
        { u"6:00 PM"_s, u"time"_s, 0.75, u"L:NN A"_s },
        { u"2.0"_s, u"number"_s, 2, QString() },
        { u"TRUE"_s, u"boolean"_s, 1, QString() },
        { u"3/14/2013"_s, u"date"_s, 41347, u"M/DD/YYYY"_s },
    };
    for (const Case& example : cases) {
        const TypedText typed = FormulaUtil::getObjectFromString(example.text);
        EXPECT_EQ(typed.type, example.type) << example.text.toStdString();
        EXPECT_EQ(typed.number, example.number) << example.text.toStdString();
        EXPECT_EQ(typed.format, example.format) << example.text.toStdString();
    }
    // A second sign, a sign combined with brackets, trailing words and phone-like digit groups
    // after a plus all keep a text from being a number.
    for (const QString& text : { u"--1.5"_s, u"-abc"_s, u"abc"_s, u"12 pieces"_s, u"5 € each"_s, QString(), u"(+7)"_s, u"+(7)"_s, u"+-7"_s, u"+7,"_s,
             u"+33 612 345"_s, u"+33\u00a0612\u00a0345"_s, u"+33.612.345.678"_s })
        EXPECT_FALSE(FormulaUtil::getOnlyValueFromObject(text)) << text.toStdString();

    EXPECT_EQ(FormulaUtil::isDateTimeValue(u"3/14/2013"_s), u"date"_s);
    EXPECT_EQ(FormulaUtil::isDateTimeValue(u"10:30 pm"_s), u"time"_s);
    EXPECT_EQ(FormulaUtil::isDateTimeValue(u"abc"_s), QString());
}

TEST_F(Expressions, OperatorsBindByTheirStrength)
{
    // Powers group from the right, so 2^3^2 is 2^9 = 512, and a leading minus applies after the
    // power. A percent sign closes a product before it: 2*50%^2 is (2*50%)^2 = 1, while 1+50%^2
    // leaves the sum waiting and gives 1.25.
    expectResults(sheet,
        {
            { u"=1+2*3"_s, u"7"_s },
            { u"=(1+2)*3"_s, u"9"_s },
            { u"=10-2-3"_s, u"5"_s },
            { u"=2^3^2"_s, u"512"_s },
            { u"=-2^2"_s, u"-4"_s },
            { u"=2^-1"_s, u"0.5"_s },
            { u"=2*-3"_s, u"-6"_s },
            { u"=1--2"_s, u"3"_s },
            { u"=2^200%"_s, u"4"_s },
            { u"=50%^2"_s, u"0.25"_s },
            { u"=2*50%^2"_s, u"1"_s },
            { u"=1+50%^2"_s, u"1.25"_s },
            { u"=\"Left: \"&20-3"_s, u"Left: 17"_s },
            { u"=1+2&\" kg\""_s, u"3 kg"_s },
            { u"=1+2<4"_s, u"TRUE"_s },
            { u"=IF(5>9+1,\"yes\",\"no\")"_s, u"no"_s },
            { u"=SUM(1,2)^2"_s, u"9"_s },
            { u"=sum (1 , 2)"_s, u"3"_s },
        });
}

TEST_F(Expressions, WhatIsLeftOutIsForgivenWhereItMeansOneThing)
{
    expectResults(sheet,
        {
            { u"=*2"_s, u"2"_s },
            { u"=1+*2"_s, u"3"_s },
            { u"=1+2)"_s, u"3"_s },
            { u"=(1+2"_s, u"3"_s },
            { u"=SUM(1,2"_s, u"3"_s },
            { u"=SUM(1,)"_s, u"1"_s },
        });
    // The list has gathered lines from all the formulas above, so a complaint about one of them
    // fails here.
    EXPECT_TRUE(lines.isEmpty());
}

TEST_F(Expressions, UnreadableFormulasGiveNothingAndALineInTheLog)
{
    for (const QString& formula : { u"=A1 B1"_s, u"=2(3)"_s, u"=(1+2) 3"_s, u"=()"_s, u"=^2"_s, u"=2+^3"_s, u"=2&&3"_s, u"=2&*3"_s, u"=1+"_s, u"=%"_s,
             u"=2*/3"_s, u"=Größe"_s, u"=A1\tB1"_s, u"=FOO(1)"_s, u"=1+FOO(2)"_s, u"={1,2}"_s, u"=IF(1)"_s }) {
        // Without this the lines of earlier formulas would be counted again below.
        lines.clear();
        // A null and an empty QString compare equal, so this only asks for no text, in contrast to
        // an error value such as #VALUE!.
        EXPECT_EQ(sheet.result(formula), QString()) << formula.toStdString();
        EXPECT_EQ(lines.filter(u"Formula parser failed : "_s).size(), 1) << formula.toStdString();
    }
}

// Nobody types these, but a clipboard holds anything.
TEST_F(Expressions, LengthAndDepthExhaustNothing)
{
    const qsizetype many = 100'000;
    // Recursing once per bracket, sign or nested IF could use up the call stack at this depth. The
    // brackets stay unclosed, which is forgiven, and the even number of minus signs cancels out to
    // 1.
    EXPECT_EQ(sheet.result(u'=' + QString(many, u'(') + u'1'), u"1"_s);
    EXPECT_EQ(sheet.result(u'=' + QString(many, u'-') + u'1'), u"1"_s);
    EXPECT_EQ(sheet.result(u"=1"_s + u"+1"_s.repeated(many)), QString::number(many + 1));
    EXPECT_EQ(sheet.result(u'=' + u"IF(1,"_s.repeated(many) + u'7'), u"7"_s);
    EXPECT_EQ(sheet.result(u"=\"%1\"&1"_s.arg(QString(many, u'a'))), u"#VALUE!"_s);

    sheet.type(u"A1"_s, u"ab"_s);
    // Each cell repeats the one above 40 times: 2, 80 and 3200 characters, then 128,000 in A4,
    // which is refused. A5 and A6 build on that error, and A6 must still show it.
    for (int row = 2; row <= 6; ++row)
        sheet.type(u"A%1"_s.arg(row), u"=REPT(A%1,40)"_s.arg(row - 1));
    EXPECT_EQ(sheet.value(u"A3"_s).size(), 3200);
    EXPECT_EQ(sheet.value(u"A4"_s), u"#VALUE!"_s);
    EXPECT_EQ(sheet.value(u"A6"_s), u"#VALUE!"_s);
}

/*
 * Checks how values turn into numbers and text and back, how records and lists are copied and
 * ordered, and what the JSON parser accepts. Records keep names in the order they were first set,
 * and the JSON tests rely on that: text parsed and written again must be the same.
 */
#include "printers.h"
#include "runtime/object/json.h"

#include <gtest/gtest.h>

#include <malloc.h>

using namespace rillex;

namespace {

TEST(Numbers, ReadFromText)
{
    const struct {
        const char* text;
        double number;
    } cases[] = {
        { "", 0 },
        { "  12 ", 12 },
        { "-3.5e2", -350 },
        { "0x1F", 31 },
        { "-0x10", -16 },
        { ".5", 0.5 },
        { "1e400", std::numeric_limits<double>::infinity() },
    };
    for (const auto& [text, number] : cases)
        EXPECT_EQ(toNumber(QString::fromLatin1(text)), number) << text;
    // The whole text has to be a number: a unit, a grouping comma, a missing digit or a sign after
    // "0x" makes it NaN, while empty text counts as 0.
    for (const char* text : { "12px", "1,000", "0x", "0x-5", "abc", "1 2", "nan", "--1" })
        EXPECT_TRUE(std::isnan(toNumber(QString::fromLatin1(text)))) << text;
}

TEST(Numbers, WriteAsShortText)
{
    // Plain digits run from 0.000001 up to below 1e21; beyond, an exponent is written. The digits
    // are the fewest that read back as the same double, then zeros: 36028797018963968 becomes
    // 36028797018963970.
    const struct {
        double number;
        const char* text;
    } cases[] = {
        { 0, "0" },
        { -0.0, "0" },
        { 0.1 + 0.2, "0.30000000000000004" },
        { 1e20, "100000000000000000000" },
        { 1e21, "1e+21" },
        { -123456789012345678901.0, "-123456789012345680000" },
        { 9007199254740992, "9007199254740992" },
        { 36028797018963968, "36028797018963970" },
        { 0.000001, "0.000001" },
        { 1.5e-7, "1.5e-7" },
        { -2.5e100, "-2.5e+100" },
        { 100, "100" },
    };
    for (const auto& [number, text] : cases) {
        EXPECT_EQ(toText(number), QString::fromLatin1(text));
        EXPECT_EQ(toNumber(toText(number)), number);
    }
}

TEST(Numbers, CutAndRound)
{
    EXPECT_EQ(toInteger(-3.9), -3);
    EXPECT_EQ(toInteger(notANumber), 0);
    EXPECT_EQ(toInteger(std::numeric_limits<double>::infinity()), 0);
    // Values wrap at 2 to the 32nd: 4294967297 leaves 1, and 2147483648 becomes the smallest int.
    EXPECT_EQ(toInteger(4294967297.0), 1);
    EXPECT_EQ(toInteger(2147483648.0), -2147483647 - 1);
    EXPECT_EQ(roundHalfUp(6.5), 7);
    EXPECT_EQ(roundHalfUp(-2.5), -2);
    // Adding 0.5 to this in doubles already gives 1, so rounding down after the addition would be
    // wrong.
    EXPECT_EQ(roundHalfUp(0.49999999999999994), 0);
    EXPECT_EQ(toColor(u"0xff543e"), 0xff543eu);
    EXPECT_EQ(toColor(u"#00ff00"), 0x00ff00u);
}

TEST(Value, CopiesACycleAsACycle)
{
    const auto source = record({ { u"name"_s, u"Roof"_s }, { u"levels"_s, list({ 1, 2 }) } });
    source->set(u"self"_s, source);
    const Value copy = Value(source).deepCopy();
    EXPECT_NE(copy, Value(source));
    // The copy must point to itself and not back to the source.
    EXPECT_EQ(copy[u"self"_s], copy);
    copy[u"levels"_s].as<List>()->set(0, 9);
    EXPECT_EQ(Value(source)[u"levels"_s].at(0).toNumber(), 1);
    source->clear(); // the cycles would keep both alive
    copy.as<Record>()->clear();
}

TEST(Record, KeepsItsEntriesWhileItGrowsAndShrinks)
{
    const auto expectEntries = [](const Record& record, const QList<int>& names) {
        QStringList expected;
        for (const int name : names) {
            expected += QString::number(name);
            EXPECT_EQ(record.get(expected.last()).toInteger(), name);
        }
        EXPECT_EQ(record.keys(), expected);
    };
    const auto numbers = make<Record>();
    const auto add = [&numbers](int first, int last) {
        for (int number = first; number <= last; ++number)
            numbers->set(QString::number(number), number);
    };
    add(1, 4);
    numbers->remove(u"2"_s);
    EXPECT_FALSE(numbers->has(u"2"_s));
    expectEntries(*numbers, { 1, 3, 4 });
    // 1, 3 and 4 are still there and keep their places; 2 was removed, so it now comes after 4.
    add(1, 12);
    expectEntries(*numbers, { 1, 3, 4, 2, 5, 6, 7, 8, 9, 10, 11, 12 });
    for (int number = 4; number <= 12; ++number)
        numbers->remove(QString::number(number));
    add(3, 5);
    expectEntries(*numbers, { 1, 3, 2, 4, 5 });
    numbers->clear();
    add(2, 2);
    expectEntries(*numbers, { 2 });
}

TEST(Json, KeepsTheOrderOfARecord)
{
    const QString text = uR"({"volume":12,"height":200,"tags":["a\"b",true,null,-1.5],"x":{}})"_s;
    const auto value = parseJson(text);
    ASSERT_TRUE(value);
    EXPECT_EQ((*value)[u"tags"_s].at(0).toText(), u"a\"b"_s);
    EXPECT_EQ(toJson(*value), text);
    EXPECT_EQ(parseJson(u"\"\\u00e9\\n\""_s)->toText(), u"\u00e9\n"_s);
}

TEST(Json, TakesLittleMemoryForManySmallRecords)
{
    const auto used = [] { return qint64(mallinfo2().uordblks); };
    // The {} after the last comma keeps the array valid, which makes 10,001 entries.
    const QString readings = u'[' + uR"({"at":"2024-03-14 09:00","litres":"12"},)"_s.repeated(10'000) + u"{}]"_s;
    const qint64 before = used();
    const auto value = parseJson(readings);
    EXPECT_LT((used() - before) / value->size(), 500) << "bytes for each";
}

TEST(Json, RefusesWhatIsNone)
{
    for (const char* text : { "", "oops", "{", "[1,]", "{\"a\" 1}", "{a:1}", "\"open", "1 2", "01x", "\"\\u12\"", "[1}" })
        EXPECT_FALSE(parseJson(QString::fromLatin1(text))) << text;
    // Arrays nested 100,000 deep must be refused without running out of stack.
    EXPECT_FALSE(parseJson(QString(100000, u'[')));
}

} // namespace

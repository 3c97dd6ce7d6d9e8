/*
 * Checks StringUtils through tables of inputs and expected texts: trimming, replacing, telling
 * times relative to now, and finding a mail address in a text. The time test stops the shared
 * Clock at a fixed moment and resets it at the end; its checks do not break off the test, so the
 * reset is reached even when one of them fails.
 */
#include "printers.h"
#include "runtime/time/clock.h"
#include "suite/model/string_utils.h"

#include <gtest/gtest.h>

#include <QElapsedTimer>

using namespace rillex;
using namespace rillex::suite;

namespace {

TEST(StringUtils, TrimsAndShrinks)
{
    EXPECT_EQ(StringUtils::trim(u"  a b "_s), u"a b"_s);
    EXPECT_EQ(StringUtils::trim(u"   "_s), u""_s);
    // An argument of two characters trims nothing here, neither as a sequence nor as a set;
    // shrinkSequencesOf() below likewise leaves abab as it is.
    EXPECT_EQ(StringUtils::trim(u"abcab"_s, u"ab"_s), u"abcab"_s);
    EXPECT_EQ(StringUtils::ltrim(u"--a-"_s, u"-"_s) + StringUtils::rtrim(u"-a--"_s, u"-"_s), u"a--a"_s);
    EXPECT_EQ(StringUtils::shrinkSequencesOf(u",,a,,,bb,c"_s, u","_s), u",a,bb,c"_s);
    EXPECT_EQ(StringUtils::shrinkSequencesOf(u"abab"_s, u"ab"_s), u"abab"_s);
    EXPECT_EQ(StringUtils::getFileName(u"./docs/Plan.pptl"_s) + u' ' + StringUtils::getFolderName(u"./docs/Plan.pptl"_s), u"Plan.pptl docs"_s);
    // No name follows the slash in the first and no folder precedes it in the second, so both
    // parts of the sum must be empty.
    EXPECT_EQ(StringUtils::getFileName(u"docs/"_s) + StringUtils::getFolderName(u"/docs"_s), u""_s);
}

TEST(StringUtils, ReplacesOnceOrUntilNothingIsLeft)
{
    const struct {
        QString text;
        QString searched;
        QString replacement;
        QString once;
        QString all;
    } cases[] {
        { u"aaa"_s, u"aa"_s, u""_s, u"a"_s, u"a"_s },
        { u"aabb"_s, u"ab"_s, u""_s, u"ab"_s, u""_s },
        { u"aab"_s, u"ab"_s, u"ba"_s, u"aba"_s, u"baa"_s },
        { u"a,b,c"_s, u","_s, u";"_s, u"a;b;c"_s, u"a;b;c"_s },
        { u"abc"_s, u""_s, u"x"_s, u"abc"_s, u"abc"_s },
        // These would go on for ever.
        { u"a.b"_s, u"."_s, u".."_s, u"a..b"_s, u"a..b"_s },
        { u"aabb"_s, u"ab"_s, u"bbaa"_s, u"abbaab"_s, u"abbaab"_s },
    };
    // replace() passes over the text once and does not look at what it put in: aabb without ab
    // becomes ab. replaceAll() repeats until nothing is found, which leaves an empty text. In the
    // last two rows it stops after one pass. There bbaa does not contain ab itself, but between
    // its neighbours it forms two new ones in abbaab.
    for (const auto& each : cases) {
        EXPECT_EQ(StringUtils::replace(each.text, each.searched, each.replacement), each.once);
        EXPECT_EQ(StringUtils::replaceAll(each.text, each.searched, each.replacement), each.all);
    }
}

TEST(StringUtils, TellsServerTimesFromNow)
{
    // The clock shows 12:00 in Kolkata, which is 6:30 in UTC.
    Clock::stand(QDateTime(QDate(2024, 3, 14), QTime(12, 0)));
    // Units are rounded: 04:59 is 91 minutes back and gives 2 hrs, and December 31 is 73.75 days
    // back and gives 74. A time still to come loses the word ago, and a text that is no time gives
    // an empty one.
    const std::pair<QString, QString> cases[] {
        { u"March 14, 2024 06:30 AM"_s, u"Now"_s },
        { u"March 14, 2024 06:29 AM"_s, u"1 min ago"_s },
        { u"March 14, 2024 04:59 AM"_s, u"2 hrs ago"_s },
        { u"Mar-13-2024 6:30:AM"_s, u"1 day ago"_s },
        { u"December 31, 2023 12:30 PM"_s, u"74 days ago"_s },
        { u"March 14, 2024 08:30 AM"_s, u"2 hrs"_s },
        { u"yesterday"_s, u""_s },
        { u""_s, u""_s },
    };
    for (const auto& [time, text] : cases)
        EXPECT_EQ(StringUtils::formatGMTTime(time), text) << time.toStdString();
    EXPECT_EQ(StringUtils::dateOfGMTTime(u"January 5, 2017 12:10 AM"_s), QDateTime(QDate(2017, 1, 5), QTime(0, 10)));
    EXPECT_EQ(StringUtils::dateOfGMTTime(u"January 5, 2017 12:10 PM"_s), QDateTime(QDate(2017, 1, 5), QTime(12, 10)));
    // An unknown month name counts as the month after December, so 2017 runs over into January
    // 2018.
    EXPECT_EQ(StringUtils::dateOfGMTTime(u"Smarch 5, 2017 12:10 PM"_s), QDateTime(QDate(2018, 1, 5), QTime(12, 10)));

    // Rounded to the nearest unit
    const auto ago = [](int milliseconds) {
        // Rebuilding the value from date and time drops its UTC mark, leaving plain UTC digits
        // like those in the server's times.
        const QDateTime moment = Clock::today().addMSecs(-milliseconds).toUTC();
        return StringUtils::formatDate(QDateTime(moment.date(), moment.time()));
    };
    EXPECT_EQ(ago(9900), u"Now"_s);
    // The unit is chosen before rounding: 59.6 seconds are still seconds and become 60, not 1 min,
    // just as 3599 seconds below become 60 mins.
    EXPECT_EQ(ago(59600), u"60 seconds ago"_s);
    EXPECT_EQ(ago(89000), u"1 min ago"_s);
    EXPECT_EQ(ago(90000), u"2 mins ago"_s);
    EXPECT_EQ(ago(3599000), u"60 mins ago"_s);
    Clock::reset();
}

TEST(StringUtils, FindsAnAddressInAnyTextAtOnce)
{
    for (const QString& valid : { u"a@b.co"_s, u"write to a.b-c@house.example now"_s, u"?@*.*"_s, u"a@b.c a@b.info"_s })
        EXPECT_TRUE(StringUtils::validateEmailReg(valid)) << valid.toStdString();
    for (const QString& invalid : { u""_s, u"a@b.c"_s, u"@b.co"_s, u"a@.co"_s, u"a@b"_s, u"a@b.c.org"_s, u"*@*"_s, u"a b.co"_s })
        EXPECT_FALSE(StringUtils::validateEmailReg(invalid)) << invalid.toStdString();

    QElapsedTimer timer;
    timer.start();
    // About two million characters of near misses each. A search that began afresh at every
    // position and ran far ahead would take time growing with the square of the length and overrun
    // the limit.
    for (const QString& part : { u"a"_s, u"a@"_s, u"a@a"_s, u"a@a."_s, u"."_s }) {
        const QString endless = part.repeated(2'000'000 / part.size());
        EXPECT_FALSE(StringUtils::validateEmailReg(endless)) << part.toStdString();
    }
    EXPECT_LT(timer.elapsed(), 5000);
}

} // namespace

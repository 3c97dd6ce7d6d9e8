/*
 * Checks that a Join tells its end once, after close() and after each part handed out since
 * begin() has been called, and that begin() starts a new round which parts of the old one cannot
 * end.
 */
#include "runtime/object/join.h"

#include <gtest/gtest.h>

using namespace rillex;

TEST(Join, TellsOnceWhenEveryPartHasEnded)
{
    int told = 0;
    Join join;
    join.begin([&] { ++told; });
    join.part()(); // ends before the others are handed out
    const auto one = join.part();
    const auto other = join.part<int>();
    join.close();
    one();
    // A repeated call counts once, or it would stand in for the other part.
    one();
    EXPECT_EQ(told, 0);
    other(7);
    other(7);
    join.close();
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(join.isWaiting());

    join.begin([&] { ++told; });
    join.close();
    EXPECT_EQ(told, 2) << "nothing to wait for";
}

TEST(Join, PartsOfAnEarlierRoundDoNothing)
{
    int told = 0;
    Join join;
    join.begin([&] { told += 100; });
    const auto late = join.part();
    join.close();
    join.begin([&] {
        ++told;
        join.begin({}); // from inside its own end
    });
    const auto current = join.part();
    join.close();
    late();
    EXPECT_EQ(told, 0);
    current();
    EXPECT_EQ(told, 1);
}

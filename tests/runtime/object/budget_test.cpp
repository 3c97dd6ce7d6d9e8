#include "runtime/object/budget.h"

#include <gtest/gtest.h>

using namespace rillex;

TEST(Budget, LeavesRoomForOthersWhenSomethingIsTooMuch)
{
    Budget letters(Charge::SlideLetters);
    const qint64 all = letters.left();
    EXPECT_TRUE(letters.spend(all - 5));
    EXPECT_FALSE(letters.spend(6));
    EXPECT_TRUE(letters.isExceeded());
    EXPECT_TRUE(letters.spend(5));
    EXPECT_EQ(Budget(Charge::SlideLetters).left(), all) << "each piece of work has its own";
}

TEST(Budget, IsHeldForAsLongAsSomethingLives)
{
    const qint64 all = Budget::most(Charge::HeldBytes);
    Held most(Charge::HeldBytes, all - 5);
    EXPECT_TRUE(most);
    EXPECT_FALSE(Held(Charge::HeldBytes, 6)) << "what is refused takes nothing";
    Held rest(Charge::HeldBytes, 5);
    EXPECT_TRUE(rest);
    rest = std::move(most);
    EXPECT_TRUE(rest);
    EXPECT_FALSE(most);
    EXPECT_TRUE(Held(Charge::HeldBytes, 5));
    rest = {};
    EXPECT_TRUE(Held(Charge::HeldBytes, all));
}

TEST(Budget, GrowsWithTheFile)
{
    const qint64 usual = Budget::most(Charge::HeldBytes), parts = Budget::most(Charge::DocumentParts);
    Budget::setFileSize(100 << 20);
    EXPECT_GE(Budget::most(Charge::HeldBytes), usual + (100 << 20));
    EXPECT_EQ(Budget::most(Charge::DocumentParts), parts) << "a save may make the file smaller, and it must open again";
    Budget::setFileSize(0);
    EXPECT_EQ(Budget::most(Charge::HeldBytes), usual);
}

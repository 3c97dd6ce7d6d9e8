/*
 * Runs in a child process and checks that logging to a pipe without a reader leaves it alive,
 * where SIGPIPE would normally kill it.
 */
#include "runtime/object/log.h"

#include <gtest/gtest.h>

#include <unistd.h>

using namespace rillex;

// As "viewer 2>&1 | less" does when people leave less
TEST(LogDeathTest, TheProgramOutlivesWhoReadsIt)
{
    const auto logToNobody = [] {
        int ends[2];
        if (::pipe(ends) != 0 || ::dup2(ends[1], STDERR_FILENO) < 0)
            std::_Exit(1);
        ::close(ends[0]);
        log(u"A line"_s);
        std::_Exit(7);
    };
    EXPECT_EXIT(logToNobody(), testing::ExitedWithCode(7), "");
}

/*
 * Checks that one process at a time holds a storage folder, and that later claims pass their
 * invocation to the holder. A claim returns an instance to the first caller and null to one whose
 * invocation was handed over; it throws when the holder does not answer. The holder hears
 * invocations through its event loop, so it must keep running while others claim.
 */
#include "printers.h"
#include "runtime/object/error.h"
#include "runtime/storage/running_instance.h"

#include <gtest/gtest.h>

#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QTemporaryDir>
#include <QThread>

#include <csignal>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

using namespace rillex;

namespace {

TEST(RunningInstances, HandTheirInvocationToTheFirst)
{
    const QTemporaryDir temporary;
    const Folder storage(temporary.filePath(u"storage"_s));
    QStringList heard;
    auto first = RunningInstance::claim(
        storage, {}, [&](const Invocation& invocation) { heard += invocation.arguments + QStringList { invocation.folder }; });
    ASSERT_TRUE(first);

    // The claims run on another thread because each waits for an answer, which this thread gives
    // by processing events below.
    std::atomic<int> handedOver = 0;
    std::thread second([&] {
        for (const QString& argument : { u"Tank plan é.ppt"_s, u""_s })
            handedOver += RunningInstance::claim(storage, { { argument }, u"/home/a"_s }, {}) == nullptr;
    });
    for (const QDeadlineTimer deadline(5000); handedOver < 2 && !deadline.hasExpired();)
        QCoreApplication::processEvents(QEventLoop::AllEvents, 20);
    second.join();
    // Each invocation adds its argument and then its folder, and an empty argument is still passed
    // on.
    EXPECT_EQ(heard, QStringList({ u"Tank plan é.ppt"_s, u"/home/a"_s, u""_s, u"/home/a"_s }));

    EXPECT_TRUE(RunningInstance::claim(Folder(temporary.filePath(u"other"_s)), {}, {})) << "another storage folder has its own";
    EXPECT_THROW(RunningInstance::claim(storage, {}, {}), Error) << "the first one is busy here, and does not answer";
    // Dropping the instance gives up the place, so the next claim succeeds.
    first = nullptr;
    EXPECT_TRUE(RunningInstance::claim(storage, {}, {}));
}

TEST(RunningInstances, LeaveTheirPlaceWhenTheyAreKilled)
{
    const QTemporaryDir temporary;
    const Folder storage(temporary.path());
    const pid_t first = ::fork();
    if (first == 0) {
        const auto instance = RunningInstance::claim(storage, {}, {});
        // Written only after the claim, so the parent cannot kill the child before it holds the
        // place.
        storage.write(u"ready"_s, "");
        for (;;)
            ::pause();
    }
    for (const QDeadlineTimer deadline(5000); !storage.has(u"ready"_s) && !deadline.hasExpired();)
        QThread::msleep(5);
    ::kill(first, SIGKILL);
    ::waitpid(first, nullptr, 0);
    EXPECT_TRUE(RunningInstance::claim(storage, {}, {}));
}

TEST(RunningInstances, AreKeptOutByNothingThatAPowerCutHasLeft)
{
    const QTemporaryDir temporary;
    const Folder storage(temporary.path());
    // A leftover lock file, empty or naming another process and machine, must not count as a
    // running instance.
    for (const char* left : { "", "12\nrillex\nanother-machine\n" }) {
        storage.write(u"running.lock"_s, left);
        EXPECT_TRUE(RunningInstance::claim(storage, {}, {})) << left;
    }
}

} // namespace

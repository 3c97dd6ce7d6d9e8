/*
 * Checks that named records keep their values between holders, that sealed ones hide their
 * contents and reject altered files, and that a killed writer leaves a whole record. The fixture
 * points the process-wide storage at a temporary folder for each test and puts the machine's own
 * back afterwards. Records are found through that current storage, so it has to be set before any
 * is opened.
 */
#include "printers.h"
#include "runtime/object/log.h"
#include "runtime/storage/storage.h"
#include "runtime/storage/stored_record.h"

#include <gtest/gtest.h>

#include <QTemporaryDir>
#include <QThread>

#include <csignal>
#include <sys/wait.h>
#include <unistd.h>

using namespace rillex;

namespace {

struct StoredRecords : testing::Test {
    StoredRecords() { Storage::setCurrent(Storage::below(Folder(temporary.path()))); }
    ~StoredRecords() override { Storage::setCurrent(Storage::ofThisMachine()); }
    QTemporaryDir temporary;
};

TEST_F(StoredRecords, OutliveThoseWhoHoldThem)
{
    auto user = StoredRecord::open(u"RillexUser"_s);
    EXPECT_TRUE(user->isEmpty());
    EXPECT_TRUE(user->set({ { u"userId"_s, u"4\"2é"_s }, { u"isCommunityApp"_s, true }, { u"count"_s, 1.5 } }));
    // While somebody holds a record, opening its name gives the same object, so holders see each
    // other's changes.
    EXPECT_EQ(StoredRecord::open(u"RillexUser"_s).get(), user.get());

    // With the last holder gone, the values have to come back with their types: text with a quote
    // and an accent, a flag and a fraction.
    user = nullptr;
    user = StoredRecord::open(u"RillexUser"_s);
    EXPECT_EQ((*user)[u"userId"_s].toText(), u"4\"2é"_s);
    EXPECT_TRUE((*user)[u"isCommunityApp"_s].isFlag() && (*user)[u"isCommunityApp"_s].toFlag());
    EXPECT_EQ((*user)[u"count"_s].toNumber(), 1.5);
    EXPECT_TRUE(StoredRecord::open(u"JWAppData"_s)->isEmpty());

    EXPECT_TRUE(user->clear());
    user = nullptr;
    EXPECT_TRUE(StoredRecord::open(u"RillexUser"_s)->isEmpty());
    // The name would lead out of the records folder, so nothing is stored.
    EXPECT_FALSE(StoredRecord::open(u"../../outside"_s)->set(u"a"_s, 1));
}

TEST_F(StoredRecords, HidePasswordsWhenTheyAreSealed)
{
    const auto open = [](const QString& name) { return StoredRecord::open(name, Secrecy::Sealed); };
    // The record is released at the end of the statement, so the next open cannot just return this
    // object.
    EXPECT_TRUE(open(u"JWAIRStatus"_s)->set(u"userPass"_s, u"open sesame"_s));
    EXPECT_TRUE(open(u"JWUserData"_s)->set(u"userPass"_s, u"another"_s));
    EXPECT_EQ((*open(u"JWAIRStatus"_s))[u"userPass"_s].toText(), u"open sesame"_s);

    const Folder folder = Storage::current().application.folder(u"records"_s);
    QByteArray sealed = *folder.read(u"JWAIRStatus.sealed"_s);
    EXPECT_FALSE(sealed.contains("sesame") || sealed.contains("userPass"));
    // Qt also reports the rights of the current user, which are masked out here; what remains must
    // be the owner's alone.
    EXPECT_EQ(QFile::permissions(folder.pathOf(u"key"_s)) & ~(QFile::ReadUser | QFile::WriteUser), QFile::ReadOwner | QFile::WriteOwner);

    // What somebody changed, or put in the place of another record, is not believed.
    setLogSink([](const QString&) {});
    folder.write(u"JWUserData.sealed"_s, sealed);
    EXPECT_TRUE(open(u"JWUserData"_s)->isEmpty());
    // A single changed bit is enough for the record to open as empty.
    sealed[20] = char(sealed[20] ^ 1);
    folder.write(u"JWAIRStatus.sealed"_s, sealed);
    EXPECT_TRUE(open(u"JWAIRStatus"_s)->isEmpty());
    setLogSink({});
}

TEST_F(StoredRecords, AreWholeAfterAKillDuringAWrite)
{
    // Each time a process writes as fast as it can, and is killed somewhere in the middle of its second write or a later one.
    int written = 0;
    for (int round = 0; round < 20; ++round) {
        int progress[2];
        // The child sends one byte after each finished write. Waiting for the first byte ensures
        // that every round stores at least one new turn.
        ASSERT_EQ(::pipe(progress), 0);
        const pid_t writer = ::fork();
        if (writer == 0) {
            const auto record = StoredRecord::open(u"RillexUser"_s);
            for (int turn = (*record)[u"turn"_s].toInteger() + 1;; ++turn) {
                // The letter follows from the turn, so 27 gives b, and a mix of two writes would
                // show. The length makes a write take long enough to be hit.
                record->set({ { u"turn"_s, turn }, { u"text"_s, QString(200'000, QChar(u'a' + turn % 26)) } });
                if (::write(progress[1], "", 1) != 1)
                    ::_exit(1);
            }
        }
        char first;
        ASSERT_EQ(::read(progress[0], &first, 1), 1);
        // The delay grows from 0 to 5.7 milliseconds over the rounds, so the kill falls at
        // different points of a write.
        QThread::usleep(300 * round);
        ::kill(writer, SIGKILL);
        ::waitpid(writer, nullptr, 0);
        ::close(progress[0]);
        ::close(progress[1]);

        const auto record = StoredRecord::open(u"RillexUser"_s);
        const int turn = (*record)[u"turn"_s].toInteger();
        // A finished write may not be lost either, so the turn has to be beyond that of the round
        // before.
        ASSERT_GT(turn, written);
        ASSERT_EQ((*record)[u"text"_s].toText(), QString(200'000, QChar(u'a' + turn % 26)));
        written = turn;
    }
}

} // namespace

/*
 * Exercises Folder on a real temporary directory: which names it accepts, and how it copies,
 * moves, rewrites and removes. A fixture lays out a home folder with links that stay inside, lead
 * outside or dangle, next to an outside folder. Tests act through home and then look at outside to
 * see that nothing there has changed.
 */
#include "printers.h"
#include "runtime/storage/folder.h"

#include <gtest/gtest.h>

#include <QDir>
#include <QFile>
#include <QTemporaryDir>

#include <sys/resource.h>
#include <unistd.h>

using namespace rillex;

namespace {

// A folder "home" beside a file that nothing below may reach, and links that lead there.
struct Folders : testing::Test {
    Folders()
    {
        // These writes come before the links, since they also bring the folders into being that
        // the links are put in.
        outside.write(u"secret.txt"_s, "secret");
        home.write(u"docs/a.txt"_s, "a");
        QFile::link(outside.path(), home.path() + u"/out"_s);
        QFile::link(outside.path() + u"/secret.txt"_s, home.path() + u"/docs/out.txt"_s);
        QFile::link(outside.path() + u"/new.txt"_s, home.path() + u"/dangling"_s);
        QFile::link(home.path() + u"/docs"_s, home.path() + u"/in"_s);
    }

    // Must stay the first member: the two folders take their paths from it, and it is destroyed
    // after them, which deletes everything on disk.
    QTemporaryDir temporary;
    Folder outside { temporary.filePath(u"outside"_s) };
    Folder home { temporary.filePath(u"home"_s) };
};

TEST_F(Folders, ReachOnlyWhatLiesBelowThem)
{
    // One of these, docs/../docs/a.txt, would end up inside again and is refused all the same. The
    // last holds a null character, at which a system call would stop and see only docs/a.txt.
    const QString leadingOut[] = { u""_s, u"."_s, u"/"_s, u".."_s, u"../outside/secret.txt"_s, u"docs/../../outside/secret.txt"_s,
        u"docs/../docs/a.txt"_s, outside.path() + u"/secret.txt"_s, u"out/secret.txt"_s, u"docs/out.txt"_s, u"dangling"_s, u"docs/a.txt\0.png"_s };
    for (const QString& name : leadingOut) {
        EXPECT_FALSE(home.read(name)) << name.toStdString();
        EXPECT_FALSE(home.write(name, "x")) << name.toStdString();
        EXPECT_FALSE(home.remove(name)) << name.toStdString();
        EXPECT_FALSE(home.has(name)) << name.toStdString();
        EXPECT_FALSE(home.folder(name).create()) << name.toStdString();
    }
    EXPECT_EQ(outside.files(), QStringList { u"secret.txt"_s });
    EXPECT_EQ(outside.read(u"secret.txt"_s), "secret");

    // Doubled slashes, a leading dot and a link that stays inside are all accepted.
    EXPECT_EQ(home.read(u"./docs//a.txt"_s), "a");
    EXPECT_EQ(home.read(u"in/a.txt"_s), "a");
    EXPECT_EQ(home.folder(u"docs/"_s).files(), QStringList { u"a.txt"_s });
    // A Folder made without a path stands for no place, and must not fall back to the root or the
    // working directory.
    EXPECT_FALSE(Folder().create() || Folder().remove() || Folder().write(u"a"_s, "a") || Folder().folder(u"tmp"_s).exists());
}

TEST_F(Folders, CopyAndMoveWhatTheyHold)
{
    home.write(u"docs/inner/b.txt"_s, "b");
    const Folder copy(temporary.filePath(u"copy"_s));
    // An older file of the same name has to give way to the copied one.
    copy.write(u"resources/a.txt"_s, "old");
    EXPECT_TRUE(home.copy(u"docs"_s, copy, u"resources"_s));
    EXPECT_EQ(copy.read(u"resources/a.txt"_s), "a");
    EXPECT_EQ(copy.read(u"resources/inner/b.txt"_s), "b");
    EXPECT_FALSE(copy.has(u"resources/out.txt"_s));
    // The target lies within the source, so each copied level would add another one to copy.
    EXPECT_FALSE(home.copy(u"docs"_s, home, u"docs/inner/docs"_s)) << "it would never end";

    EXPECT_TRUE(copy.move(u"resources/a.txt"_s, copy, u"renamed.txt"_s));
    EXPECT_EQ(copy.files(), QStringList { u"renamed.txt"_s });
    EXPECT_FALSE(copy.move(u"renamed.txt"_s, copy, u"../renamed.txt"_s));

    // Usually a file system of its own, where a plain rename from the temporary folder fails and
    // the contents have to be carried over.
    const QTemporaryDir otherDisk(u"/dev/shm/folders-XXXXXX"_s);
    if (!otherDisk.isValid())
        return;
    EXPECT_TRUE(home.move(u"docs"_s, Folder(otherDisk.path()), u"docs"_s));
    EXPECT_EQ(Folder(otherDisk.path()).read(u"docs/inner/b.txt"_s), "b");
    EXPECT_FALSE(home.has(u"docs"_s));
}

TEST_F(Folders, WriteAFileAnewForTheGroupThatItHad)
{
    // A first call with size 0 only returns how many groups there are.
    std::vector<gid_t> groups(size_t(getgroups(0, nullptr)));
    getgroups(int(groups.size()), groups.data());
    groups.push_back(4242); // root may give a file to any
    const QByteArray path = QFile::encodeName(home.pathOf(u"docs/a.txt"_s));
    // The test has a side effect: it gives the file to the group. The search stops at the first
    // group for which that works, so the file then belongs to *other.
    const auto isOther = [&path](gid_t group) { return group != getegid() && chown(path.constData(), uid_t(-1), group) == 0; };
    const auto other = std::ranges::find_if(groups, isOther);
    if (other == groups.end())
        GTEST_SKIP() << "there is no other group";
    EXPECT_TRUE(home.write(u"docs/a.txt"_s, "b"));
    EXPECT_EQ(QFileInfo(home.pathOf(u"docs/a.txt"_s)).groupId(), *other);
}

TEST_F(Folders, GoWithAllTheyHoldButNothingElse)
{
    EXPECT_TRUE(home.remove());
    EXPECT_FALSE(home.exists());
    EXPECT_EQ(outside.read(u"secret.txt"_s), "secret");

    // A folder that is a link itself.
    QFile::link(outside.path(), home.path());
    // Only the link may go. Following it would empty the outside folder.
    EXPECT_TRUE(home.remove());
    EXPECT_EQ(outside.read(u"secret.txt"_s), "secret");
}

TEST_F(Folders, GoHoweverDeepTheyAreAndGetNoDeeperByANameFromElsewhere)
{
    // The path has 2400 characters, which the system still takes, so mkpath can build what Folder
    // refuses to.
    const QString deep = u"a/"_s.repeated(1200);
    EXPECT_FALSE(home.write(deep + u"x"_s, "x") || home.folder(deep).create());
    ASSERT_TRUE(QDir(home.path()).mkpath(deep));

    rlimit files {};
    getrlimit(RLIMIT_NOFILE, &files);
    // With 200 descriptors for 1200 levels, removal fails if it keeps one open for each level. The
    // hard limit stays as it was, so that the old soft limit can be set again.
    const rlimit few { 200, files.rlim_max };
    setrlimit(RLIMIT_NOFILE, &few);
    EXPECT_TRUE(home.remove(u"a"_s));
    setrlimit(RLIMIT_NOFILE, &files);
    EXPECT_FALSE(home.has(u"a"_s));
}

} // namespace

/*
 * Requests files and libraries through a ResourceCache while a temporary folder lies over the
 * program's resources, so that a test can write, mend and remove what is behind a name. Answers
 * arrive when the stage settles, or at once if the cache holds a good one.
 */
#include "runtime/asset/resource_cache.h"

#include "printers.h"
#include "runtime/asset/resource_set.h"
#include "runtime/host/headless_stage.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

using namespace rillex;

namespace {

struct Resources : testing::Test {
    Resources()
    {
        layOverResources(disk.path());
        setLogSink([this](const QString& line) { logged += line; });
    }
    // Both settings outlive the fixture, and the sink refers to its members, so they are taken
    // back before those go.
    ~Resources() override
    {
        layOverResources({});
        setLogSink({});
    }

    HeadlessStage headless;
    QTemporaryDir disk;
    Folder folder { disk.path() };
    QStringList logged;
};

TEST_F(Resources, AFailureIsToldOnceToAllAndTriedAgain)
{
    ResourceCache<Xml> cache;
    QStringList answers;
    const auto ask = [&] { cache.request(resourceRoot(u"menus"_s), u"a.xml"_s, [&](const Xml& xml) { answers += xml.name(); }); };
    folder.write(u"menus/a.xml"_s, "<broken");
    ask();
    ask();
    headless.settle();
    EXPECT_EQ(answers, QStringList({ {}, {} }));
    // Two requests waited, but they shared one load and so one message.
    ASSERT_EQ(logged.size(), 1);
    EXPECT_TRUE(logged[0].contains(u"menus/a.xml"_s));

    folder.write(u"menus/a.xml"_s, "<menu/>");
    ask();
    headless.settle();
    // With the file gone and no settling after the last request, the fourth answer can only come
    // from the cache, inside the call.
    folder.remove(u"menus/a.xml"_s);
    ask();
    EXPECT_EQ(answers.mid(2), QStringList({ u"menu"_s, u"menu"_s }));
}

TEST_F(Resources, ALibraryIsTheFolderOfItsNameAndHasARootClip)
{
    folder.write(u"moods/waves/library.xml"_s, R"(<library><clip name="waves" frames="3"/></library>)");
    ResourceCache<Ref<ArtworkLibrary>> cache;
    Ref<Clip> root;
    cache.request(resourceRoot(), u"moods/waves.lib"_s, [&](const Ref<ArtworkLibrary>& library) { root = library->createRoot(); });
    bool isRefused = false;
    // The library does exist there, so the null reference comes from refusing the climb out of the
    // root.
    cache.request(resourceRoot(u"other"_s), u"../moods/waves.lib"_s, [&](const Ref<ArtworkLibrary>& library) { isRefused = !library; });
    headless.settle();
    ASSERT_TRUE(root);
    EXPECT_EQ(root->totalFrames(), 3);
    EXPECT_TRUE(isRefused);
}

} // namespace

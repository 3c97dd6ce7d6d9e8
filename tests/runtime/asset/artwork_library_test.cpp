/*
 * Tests artwork libraries from their XML to the drawn clip, along with the SVG pictures they
 * contain. Most libraries are built in memory: files() stands in for the asset source and
 * libraryOf() wraps the entries. The loading tests fetch a real zip from a local server instead.
 * Time moves only when a test advances the headless stage, at thirty frames a second, so the
 * frames that a clip passes can be listed exactly.
 */
#include "runtime/asset/artwork_library.h"

#include "local_server.h"
#include "printers.h"
#include "runtime/asset/svg.h"
#include "runtime/host/headless_stage.h"
#include "runtime/storage/zip_archive.h"
#include "runtime/text/fonts.h"

#include <QDir>
#include <QTemporaryDir>

#include <gtest/gtest.h>

using namespace rillex;

namespace {

// The hash is captured by value because the source is kept by the library and called after the
// argument is gone. An unknown path gives nullopt, which is not the same as an empty file.
AssetSource files(const QHash<QString, QByteArray>& all)
{
    return [all](const QString& path) { return all.contains(path) ? std::optional(all.value(path)) : std::nullopt; };
}

Ref<ArtworkLibrary> libraryOf(const QByteArray& entries)
{
    return make<ArtworkLibrary>(files({ { u"library.xml"_s, "<library>" + entries + "</library>" } }));
}

TEST(ArtworkLibrary, ClipsPlayToAFrameAndReportOnce)
{
    HeadlessStage headless;
    const auto clip = libraryOf(R"(<clip name="c" frames="6"/>)")->createClip(u"c"_s);
    // The runs share one clip, so each starts where the last one ended. Target 99 is cut to the
    // last frame, 6, and with stride 2 the clip goes from 3 to 5 and then to 6, not past it. The
    // last run goes backwards. Being at the target already still reports the arrival.
    const struct {
        int target;
        int stride;
        QList<int> told; // 0: the arrival
    } runs[] { { 3, 1, { 2, 3, 0 } }, { 3, 1, { 0 } }, { 99, 2, { 5, 6, 0 } }, { 4, 1, { 5, 4, 0 } } };
    for (const auto& run : runs) {
        QList<int> told;
        clip->playTo(run.target, { [&](int frame) { told += frame; }, [&] { told += 0; }, run.stride });
        headless.advance(1000);
        EXPECT_EQ(told, run.told);
    }
    // stop() has to drop the arrival callback as well as the movement, and the clip stays on frame
    // 4, where the last run left it.
    clip->playTo(1, { .onArrival = [] { ADD_FAILURE() << "it was stopped"; } });
    clip->stop();
    headless.advance(1000);
    EXPECT_EQ(clip->currentFrame(), 4);
}

TEST(ArtworkLibrary, ClipsMeasureTheirBoxOrTheFrameShown)
{
    const auto library = libraryOf(R"(<symbol name="dot" path="M0 0H4V4H0Z" width="4"/>
        <clip name="boxed" left="-5" top="-10" width="10" height="10"/>
        <clip name="growing" frames="2">
            <layer symbol="dot"/><layer symbol="dot" y="-4" visible="false"><key frame="2" visible="true"/></layer>
        </clip>)");
    // A clip with a box reports it even though it has no layers. Without a box the visible layers
    // count: one dot is 4 high, and with the second at y -4 the clip reaches from -4 to 4.
    EXPECT_EQ(library->create(u"boxed"_s)->bounds(), QRectF(-5, -10, 10, 10));
    const auto growing = library->createClip(u"growing"_s);
    EXPECT_EQ(growing->height(), 4);
    growing->nextFrame();
    EXPECT_EQ(growing->height(), 8);
}

// Three shapes that grow too large or too deep if followed to the end: a row of 19,000 layers each
// masked by the next, thirty levels that double to about a billion clips, and a chain 10,000 deep.
// Creating them must still return a clip, with no more than 20,000 objects in it.
TEST(ArtworkLibrary, HostileClipsStayBounded)
{
    QByteArray entries = R"(<clip name="masks">)";
    for (int i = 0; i < 19'000; ++i)
        entries += uR"(<layer name="m%1" mask="m%2"/>)"_s.arg(i).arg(i + 1).toUtf8();
    entries += "</clip>";
    for (int i = 0; i < 30; ++i)
        entries += uR"(<clip name="twice%1"><layer clip="twice%2"/><layer clip="twice%2"/></clip>)"_s.arg(i).arg(i + 1).toUtf8();
    for (int i = 0; i < 10'000; ++i)
        entries += uR"(<clip name="chain%1"><layer clip="chain%2"/></clip>)"_s.arg(i).arg(i + 1).toUtf8();
    const auto library = libraryOf(entries);
    for (const QString& name : { u"masks"_s, u"twice0"_s, u"chain0"_s })
        EXPECT_LE(library->createClip(name)->descendantsContaining({}).size(), 20'000);
}

TEST(ArtworkLibrary, PlaysClipsByTheirKeys)
{
    // The layer "itself" puts the outer clip inside itself, so creating it also shows that such a
    // circle comes to an end.
    const auto library = make<ArtworkLibrary>(files({ { u"library.xml"_s, R"(<library>
        <symbol name="dot" path="M0 0H4V4H0Z" width="4"/>
        <clip name="inner" frames="3"><layer name="dot" symbol="dot"><key frame="3" x="20"/></layer></clip>
        <clip name="outer" frames="11">
            <layer name="moving" symbol="dot" y="5"><key frame="11" x="100" alpha="0"/></layer>
            <layer name="late" symbol="dot" visible="false"><key frame="6" visible="true"/></layer>
            <layer name="nested" clip="inner"/>
            <layer name="itself" clip="outer"/>
        </clip>
    </library>)" } }));
    const auto made = library->create(u"outer"_s);
    auto* clip = as<Clip>(made.get());
    ASSERT_TRUE(clip);
    HeadlessStage headless;
    headless->addChild(made);
    DisplayObject* moving = clip->childNamed(u"moving"_s);

    // Frame 6 is halfway between frame 1 and the key at 11, so x is 50 and alpha 0.5. The key
    // names no y, so the layer's 5 stays. Visibility does not blend but switches at its key.
    clip->goToAndStop(6);
    EXPECT_EQ(moving->x(), 50);
    EXPECT_EQ(moving->y(), 5);
    EXPECT_EQ(moving->alpha(), 0.5);
    EXPECT_TRUE(clip->childNamed(u"late"_s)->isVisible());
    clip->goToAndStop(-3);
    EXPECT_EQ(clip->currentFrame(), 1);
    clip->goToAndStop(99);
    EXPECT_EQ(clip->currentFrame(), 11);

    // The nested clip has a playhead of its own; what code hides stays hidden.
    auto* nested = as<Clip>(clip->childNamed(u"nested"_s));
    nested->childAt(0)->setVisible(false);
    clip->goToAndPlay(1);
    const int before = nested->currentFrame();
    // A tenth of a second is three frames: the outer clip goes from 1 to 4, while the inner one,
    // three frames long, comes full circle.
    headless.advance(100);
    EXPECT_EQ(clip->currentFrame(), 4);
    EXPECT_EQ(nested->currentFrame(), before); // three frames on, it is there again
    EXPECT_FALSE(nested->childAt(0)->isVisible());
}

// People draw on the frame event: it comes thirty times a second, after the playheads moved, whatever is hidden or stopped.
TEST(Clip, TellsEveryFrameAndKeepsWhatCodeDidToIt)
{
    const auto library = make<ArtworkLibrary>(files({ { u"library.xml"_s, R"(<library>
        <symbol name="dot" path="M0 0H4V4H0Z" width="4"/>
        <clip name="run" frames="100"><layer name="dot" symbol="dot"><key frame="100" x="99"/></layer><layer name="base" symbol="dot"/></clip>
    </library>)" } }));
    HeadlessStage headless;
    auto* running = as<Clip>(headless->addChild(library->create(u"run"_s)));
    // This clip is never added to the stage, and it is stopped and hidden as well. It must still
    // hear every frame event.
    const auto stopped = library->create(u"run"_s);
    as<Clip>(stopped.get())->stop();
    stopped->setVisible(false);
    QList<int> seen;
    int told = 0;
    running->addEventListener(Event::EnterFrame, { running, [&](Event&) { seen.append(running->currentFrame()); } });
    stopped->addEventListener(Event::EnterFrame, { stopped.get(), [&](Event&) { ++told; } });

    // Code adds a child, reorders and moves things while the clip plays. The base layer has no
    // keys, so its place and order must hold, whereas the dot follows its key: x goes from 0 to 99
    // over 99 steps, which makes 6 at frame 7.
    Sprite* added = running->addChild(make<Sprite>());
    running->setChildIndex(running->childNamed(u"base"_s), 0);
    running->childNamed(u"base"_s)->move(7, 7);
    headless.advance(200); // the screen shows twice as many frames, or fewer
    EXPECT_EQ(seen, (QList<int> { 2, 3, 4, 5, 6, 7 }));
    EXPECT_EQ(told, 6);
    EXPECT_EQ(running->childNamed(u"dot"_s)->x(), 6);
    EXPECT_EQ(running->childNamed(u"base"_s)->x(), 7);
    EXPECT_EQ(running->childIndex(running->childNamed(u"base"_s)), 0);
    EXPECT_EQ(added->parent(), running);
}

struct LibraryFiles : testing::Test {
    // The font is a real one under another name, so that registering can succeed.
    // "./art//wave.svg" has to be tidied to match the entry art/wave.svg. The secret picture
    // really is in the archive, so only a refusal of its path can keep it out.
    LibraryFiles()
    {
        QFile font(u":/fonts/Roboto-Light.ttf"_s);
        EXPECT_TRUE(font.open(QFile::ReadOnly));
        archive = zipped({
            { u"library.xml"_s, R"(<library><font name="Mood Heading" file="fonts/heading.ttf"/>
                <symbol name="wave" file="./art//wave.svg"/><symbol name="stolen" file="../secret.svg"/></library>)" },
            { u"art/wave.svg"_s, "<svg width='30' height='20'><rect width='30' height='20'/></svg>" },
            { u"fonts/heading.ttf"_s, font.readAll() },
            { u"../secret.svg"_s, "<svg width='9' height='9'><rect width='9' height='9'/></svg>" },
        });
    }

    LoadedLibrary load(const QString& root, const QString& path)
    {
        LoadedLibrary result;
        int answers = 0;
        // The callback writes to locals by reference, so settle() must finish before they go out
        // of scope. Exactly one answer is expected, whether loading succeeds or fails.
        loadLibrary(root, path, [&](const LoadedLibrary& loaded) {
            result = loaded;
            ++answers;
        });
        EXPECT_TRUE(HeadlessStage::settle());
        EXPECT_EQ(answers, 1);
        return result;
    }

    QByteArray archive;
};

TEST_F(LibraryFiles, AreLoadedWithTheirPicturesAndFonts)
{
    const LocalServer server([this](const LocalServer::Request& request) {
        // Other paths are also answered with ok, but with a web page. The fault must therefore
        // come from reading the content, not from the status.
        return request.target == "/moods/sea.zip" ? LocalServer::ok(archive) : LocalServer::ok("<html>Not here</html>");
    });
    EXPECT_FALSE(fonts::isRegistered(u"Mood Heading"_s));
    const LoadedLibrary sea = load(server.address(), u"moods/sea.zip"_s);
    ASSERT_TRUE(sea.library) << sea.fault.toStdString();
    EXPECT_TRUE(fonts::isRegistered(u"Mood Heading"_s));
    EXPECT_EQ(sea.library->create(u"wave"_s)->measuredWidth(), 30);
    // A picture that was refused still gives an object, an empty one. Width 9 would mean that the
    // file had been read.
    EXPECT_EQ(sea.library->create(u"stolen"_s)->measuredWidth(), 0);

    const LoadedLibrary page = load(server.address(), u"moods/hills.zip"_s);
    EXPECT_FALSE(page.library);
    EXPECT_FALSE(page.fault.isEmpty());
}

TEST(ArtworkLibrary, ReadsNothingOutsideItsRoot)
{
    QTemporaryDir folder;
    QDir(folder.path()).mkdir(u"inside"_s);
    const auto write = [&](const QString& path, const QByteArray& content) {
        QFile file(folder.filePath(path));
        ASSERT_TRUE(file.open(QFile::WriteOnly));
        file.write(content);
    };
    write(u"x.svg"_s, "<svg width='4' height='4'/>");
    write(u"inside/y.svg"_s, "<svg width='4' height='4'/>");
    QFile::link(folder.filePath(u"x.svg"_s), folder.filePath(u"inside/link.svg"_s));
    const AssetSource source = folderSource(folder.filePath(u"inside"_s));
    EXPECT_TRUE(source(u"y.svg"_s));
    // This path leads back to a file inside the root and is refused all the same. The link below
    // has a harmless path but a target outside, so both the path and the place it leads to have to
    // be checked.
    EXPECT_TRUE(source(u"../inside/y.svg"_s) == std::nullopt);
    EXPECT_FALSE(source(u"../x.svg"_s));
    EXPECT_FALSE(source(u"link.svg"_s));
    EXPECT_FALSE(source(folder.filePath(u"x.svg"_s)));
}

TEST(Svg, KeepsNamedGroupsAsParts)
{
    // The view box is twice the size of the picture, so everything is halved: the lid, moved by
    // 40, starts at 20 and covers the point at 30. Hiding it brings out the red beneath, which
    // shows that it is a part of its own.
    const SvgPicture picture(parseXml(uR"svg(<svg width="40" height="20" viewBox="0 0 80 40">
        <rect x="0" y="0" width="80" height="40" fill="#ff0000"/>
        <g id="lid" transform="translate(40 0)"><rect width="40" height="40" style="fill:#0000ff"/></g></svg>)svg"_s));
    HeadlessStage headless;
    auto* shown = headless->addChild(picture.instance());
    EXPECT_EQ(shown->width(), 40);
    EXPECT_EQ(headless.pixel(10, 10), 0xff0000u);
    EXPECT_EQ(headless.pixel(30, 10), 0x0000ffu);
    as<Sprite>(shown->childAt(0))->childNamed(u"lid"_s)->setVisible(false);
    EXPECT_EQ(headless.pixel(30, 10), 0xff0000u);
}

// As vector editors write them: every group has an id, colours of gradients lie elsewhere, hidden layers stay in the file.
TEST(Svg, ShowsWhatEditorsWrite)
{
    // The blocks are ten wide, and the green one lies over the right half of the red one. Its
    // gradient has no stops and takes them from the one it refers to. Black at half opacity on the
    // white stage gives about 0x80, and the hidden group leaves white.
    const SvgPicture picture(parseXml(uR"svg(<svg xmlns:xlink="http://www.w3.org/1999/xlink" width="40" height="10">
        <defs><linearGradient id="colors"><stop offset="0" stop-color="#00ff00"/><stop offset="1" stop-color="#00ff00"/></linearGradient>
        <linearGradient id="fill" xlink:href="#colors" x1="0" y1="0" x2="1" y2="0"/></defs>
        <g id="back"><rect width="20" height="10" fill="#ff0000"/></g>
        <rect x="10" width="10" height="10" fill="url(#fill)"/>
        <g id="pale" opacity="0.5"><rect x="20" width="10" height="10" fill="#000000"/></g>
        <g id="hidden" style="display:none"><rect x="30" width="10" height="10" fill="#000000"/></g></svg>)svg"_s));
    HeadlessStage headless;
    headless->addChild(picture.instance());
    EXPECT_EQ(headless.pixel(5, 5), 0xff0000u);
    EXPECT_EQ(headless.pixel(15, 5), 0x00ff00u);
    EXPECT_NEAR(headless.pixel(25, 5) & 0xff, 0x80, 1);
    EXPECT_EQ(headless.pixel(35, 5), 0xffffffu);
}

TEST(Artwork, HasAPictureForEveryIcon)
{
    int icons = 0;
    for (const QString& name : artwork::names()) {
        const auto picture = artwork::create(name);
        ASSERT_TRUE(picture) << name.toStdString();
        EXPECT_GT(picture->width(), 0) << name.toStdString();
        icons += name.startsWith(u"ic_"_s);
    }
    // A lower bound, so that an empty or shortened list of names cannot pass the loop above
    // unnoticed.
    EXPECT_GE(icons, 470);
    EXPECT_FALSE(artwork::create(u"ic_nothing"_s));
}

} // namespace

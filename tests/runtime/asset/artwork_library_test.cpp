#include "runtime/asset/artwork_library.h"

#include "printers.h"
#include "runtime/asset/svg.h"
#include "runtime/host/headless_stage.h"

#include <QDir>
#include <QTemporaryDir>

#include <gtest/gtest.h>

using namespace rillex;

namespace {

AssetSource files(const QHash<QString, QByteArray>& all)
{
    return [all](const QString& path) { return all.contains(path) ? std::optional(all.value(path)) : std::nullopt; };
}

TEST(ArtworkLibrary, PlaysClipsByTheirKeys)
{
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
    headless.advance(100);
    EXPECT_EQ(clip->currentFrame(), 4);
    EXPECT_EQ(nested->currentFrame(), before); // three frames on, it is there again
    EXPECT_FALSE(nested->childAt(0)->isVisible());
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
    EXPECT_TRUE(source(u"../inside/y.svg"_s) == std::nullopt);
    EXPECT_FALSE(source(u"../x.svg"_s));
    EXPECT_FALSE(source(u"link.svg"_s));
    EXPECT_FALSE(source(folder.filePath(u"x.svg"_s)));
}

TEST(Svg, KeepsNamedGroupsAsParts)
{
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

TEST(Artwork, HasAPictureForEveryIcon)
{
    int icons = 0;
    for (const QString& name : artwork::names()) {
        const auto picture = artwork::create(name);
        ASSERT_TRUE(picture) << name.toStdString();
        EXPECT_GT(picture->width(), 0) << name.toStdString();
        icons += name.startsWith(u"ic_"_s);
    }
    EXPECT_GE(icons, 470);
    EXPECT_FALSE(artwork::create(u"ic_nothing"_s));
}

} // namespace

/*
 * Writes packages to disk as a zip, a folder or a single content.xml, opens them and checks what
 * comes of it: pixels, files, error texts or the bytes saved. Some tests go through the viewer;
 * others call PackageStore, whose open fills a working folder and returns the DocumentParts that a
 * later save of the same store takes. A package that can't be used is expected to end in an Error.
 */
#include "runtime/storage/zip_archive.h"
#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::viewer;

namespace {

using Packages = ViewerFixture;

} // namespace

TEST_F(Packages, OpenInThreeFormsAndStayAsTheyAre)
{
    const QByteArray xml = content(slide(u"A"_s, u"<background bgImagePath='pictures/a.png' bgScaleType='2'/>"_s));
    // The third name climbs four folders up from where it is unpacked. Further down, storage must
    // hold no file of its own, and the sources must not have changed.
    const QByteArray archive = zipped({ { u"content.xml"_s, xml }, { u"pictures/a.png"_s, png(0x00ff00) }, { u"../../../../out.txt"_s, "x" } });
    disk.write(u"talk.zip"_s, archive);
    disk.write(u"talk/content.xml"_s, xml);
    disk.write(u"talk/pictures/a.png"_s, png(0x00ff00));
    for (const QString& path : { u"talk.zip"_s, u"talk"_s, u"talk/content.xml"_s }) {
        openPath(path);
        rehearsal->runFor(2000);
        EXPECT_EQ(headless.pixel(5, 760), 0x00ff00u) << qPrintable(path);
        EXPECT_TRUE(rehearsal->xml().contains(u"com.orvane.red"));
    }
    EXPECT_EQ(disk.read(u"talk.zip"_s), archive);
    EXPECT_EQ(disk.read(u"talk/content.xml"_s), xml);
    EXPECT_EQ(disk.folder(u"storage"_s).files(), QStringList());

    // The working folder has to go with the viewer, so the viewer leaves the stage before the
    // check; the rehearsal made for it is dropped first.
    rehearsal = nullptr;
    headless->removeChildren();
    EXPECT_EQ(disk.folder(u"storage/application/viewer"_s).folders(), QStringList());
}

TEST_F(Packages, SayWhatIsWrongAndWhere)
{
    disk.write(u"broken/content.xml"_s, "<slides>\n<slide>\n</slides>");
    disk.write(u"other.zip"_s, zipped({ { u"readme.txt"_s, "x" } }));
    // A zip entry begins with 30 fixed bytes and its name, here 11 letters, so 40 bytes break off
    // inside the name, and the directory at the end is missing as well.
    disk.write(u"cut.zip"_s, zipped({ { u"content.xml"_s, "<slides/>" } }).left(40));
    disk.write(u"page.xml"_s, "<html/>");
    disk.write(u"empty.xml"_s, "");
    disk.write(u"closed/content.xml/folder"_s, "it is there, and as unreadable as without a permission");
    disk.write(u"picture.png"_s, QByteArray("\x89PNG") + QByteArray(300, 0));
    const std::pair<QString, QString> cases[] { { u"absent"_s, u"no such file"_s }, { u"resources"_s, u"no content.xml"_s },
        { u"broken"_s, u"Line 3"_s }, { u"closed"_s, u"can't be read"_s }, { u"other.zip"_s, u"no content.xml"_s }, { u"cut.zip"_s, u"damaged"_s },
        { u"page.xml"_s, u"<html>"_s }, { u"picture.png"_s, u"no package"_s }, { u"empty.xml"_s, u"no package"_s } };
    // Each message has to begin with the full path and give the reason. The content of broken, for
    // example, has its wrong end tag in the third line. Reaching ADD_FAILURE means that nothing
    // was thrown.
    for (const auto& [path, reason] : cases) {
        try {
            openPath(path);
            ADD_FAILURE() << qPrintable(path);
        } catch (const Error& error) {
            EXPECT_TRUE(error.message().startsWith(disk.pathOf(path)) && error.message().contains(reason)) << error.what();
        }
    }
}

TEST_F(Packages, BringFilmsOfEveryKindWhereSlidesLookForThem)
{
    const QByteArray xml = content(u"<slide><pvideo type='mp4' url='a.mov'/></slide><slide><pvideo type='mp4' url='b.m4v'/></slide>"_s);
    for (const auto& [name, content] : { std::pair(u"content.xml"_s, xml), { u"videos/a.mov"_s, "A" }, { u"b.m4v"_s, "B" }, { u"raw.mov"_s, "C" } })
        disk.write(u"talk/"_s + name, content);
    disk.write(u"talk.zip"_s, zipped({ { u"content.xml"_s, xml }, { u"videos/a.mov"_s, "A" }, { u"b.m4v"_s, "B" } }));
    for (const QString& path : { u"talk.zip"_s, u"talk"_s, u"talk/content.xml"_s }) {
        const Folder working = disk.folder(u"working "_s + path.section(u'/', -1));
        make<PackageStore>(disk.pathOf(path))->open(working);
        // Both films end up in videos, though b.m4v lay beside content.xml in the package.
        EXPECT_EQ(working.read(u"videos/a.mov"_s), "A") << qPrintable(path);
        EXPECT_EQ(working.read(u"videos/b.m4v"_s), "B") << qPrintable(path);
        EXPECT_FALSE(working.has(u"raw.mov"_s)) << "no slide names it";
    }
}

TEST_F(Packages, FarLargerThanTheyLookAreRefusedInTime)
{
    QList<ZipEntry> many { { u"content.xml"_s, "<slides/>" } };
    // With content.xml these make 10,001 entries, one over the limit.
    for (int i = 0; i < 10'000; ++i)
        many.append({ QString::number(i), {} });
    QList<ZipEntry> deep { { u"content.xml"_s, "<slides/>" } };
    // Each name has 30 folders above its last part, so 40 names make 1200 folders with only 41
    // files.
    for (int i = 0; i < 40; ++i)
        deep.append({ QString::number(i) + u"/a"_s.repeated(30), {} });
    // In the second case each XML file holds 1.1 million small elements, so the limit of 2,000,000
    // is passed only when both are counted together.
    const std::pair<QList<ZipEntry>, QString> cases[] {
        { { { u"content.xml"_s, "<slides>" + QByteArray(64 << 20, ' ') + "</slides>" } }, u"content.xml in the package is too large"_s },
        { { { u"META-INF/manifest.xml"_s, "<manifest>" + QByteArray("<a/>").repeated(1'100'000) + "</manifest>" },
              { u"content.xml"_s, "<slides>" + QByteArray("<a/>").repeated(1'100'000) + "</slides>" } },
            u"more than 2000000 elements"_s },
        { many, u"more than 10000 files"_s },
        { deep, u"more than 1000 folders"_s },
        { { { u"content.xml"_s, "<slides>" + QByteArray("<slide/>").repeated(10'001) + "</slides>" } }, u"more than 10000 slides"_s },
    };
    for (const auto& [files, reason] : cases) {
        disk.write(u"small.zip"_s, zipped(files));
        try {
            openPath(u"small.zip"_s);
            ADD_FAILURE() << qPrintable(reason);
        } catch (const Error& error) {
            EXPECT_TRUE(error.message().contains(reason)) << error.what();
        }
    }

    open(slide(u"A"_s), Viewer::Use::Edit);
    // The slide already there and 10,000 more are 10,001, so saving meets the same limit as
    // opening.
    for (int i = 0; i < 10'000; ++i)
        Xml(viewer->show().document().xml()).append(u"slide"_s);
    EXPECT_THROW(viewer->show().document().save(), Error) << "it could not be opened again";
}

TEST_F(Packages, ASaveOfOneThatIsNearlyTooLargeCanBeOpenedAgain)
{
    const QByteArray xml = content(u"<slide/>"_s.repeated(9'000)); // with each in a line of its own it would be too large
    // Leaves 1000 bytes of the budget. A line break for each of the 9,000 slides would already use
    // up more than that.
    const QByteArray notes(Budget::most(Charge::XmlBytes) - xml.size() - 1000, ' ');
    disk.write(u"full.zip"_s, zipped({ { u"content.xml"_s, xml }, { u"notes.xml"_s, notes } }));
    const auto store = make<PackageStore>(disk.pathOf(u"full.zip"_s));
    const DocumentParts parts = store->open(disk.folder(u"working"_s));
    store->save(parts, {});
    const DocumentParts again = make<PackageStore>(disk.pathOf(u"full.zip"_s))->open(disk.folder(u"again"_s));
    EXPECT_EQ(again.content.childCount(), 9'000);

    const auto saved = disk.read(u"full.zip"_s);
    // Xml is a handle, so this changes the content that parts holds. The 1000 letters and their
    // tags no longer fit, and the refused save must leave the file as it was.
    Xml(parts.content).append(u"note"_s).setText(u"a"_s.repeated(1000));
    EXPECT_THROW(store->save(parts, {}), Error);
    EXPECT_TRUE(disk.read(u"full.zip"_s) == saved);
}

TEST_F(Packages, WhatASlideCantShowInTimeIsLeftOutAndKept)
{
    // Seven characters 1,300,000 times make 9.1 million. They are left out of what is shown, with
    // a line in the log, but have to come back whole from the saved file.
    const QString endless = u"Water, "_s.repeated(1'300'000);
    disk.write(u"talk.zip"_s, zipped({ { u"content.xml"_s, content(u"<slide><titletext>%1</titletext></slide>"_s.arg(endless) + slide(u"B"_s)) } }));
    openPath(u"talk.zip"_s, Viewer::Use::Edit);
    EXPECT_EQ(logged, QStringList { u"slide 1: <titletext> holds more than can be shown in time, and isn't shown"_s });
    rehearsal->showSlide(1);
    EXPECT_TRUE(placeOf(u"B"_s));
    viewer->show().document().save();
    const ZipReader saved(*disk.read(u"talk.zip"_s));
    EXPECT_EQ(parseXml(*saved.read(saved.indexOf(u"content.xml"_s))).descendant(u"titletext"_s).text(), endless);

    logged.clear();
    const QString cell = u"<cell r='1' c='2' loc='C2'><v>1,234</v><format type='number' value='0,0,0' name='a'/></cell>"_s;
    open(slide(u"A"_s, u"<chartData>%1</chartData>"_s.arg(cell.repeated(1400 * 20))));
    EXPECT_EQ(logged, QStringList()) << "a large table is honest";
}

TEST_F(Packages, SavingKeepsAllOtherFilesByteForByte)
{
    QByteArray film(20 << 20, Qt::Uninitialized); // too large to pass through memory whole
    // The bytes follow no short pattern (the first 16 are 0, the one after them is 1), so a piece
    // that is lost or moved shows in the comparison.
    for (qsizetype i = 0; i < film.size(); ++i)
        film[i] = char(i * i >> 8);
    disk.write(u"talk.zip"_s,
        zipped({ { u"content.xml"_s, content({}) }, { u"a.jpg"_s, "as it was" }, { u"meta.xml"_s, "<meta/>" }, { u"videos/a.mp4"_s, film } }));
    const auto store = make<PackageStore>(disk.pathOf(u"talk.zip"_s));
    DocumentParts parts = store->open(disk.folder(u"working"_s));
    parts.content.append(u"slide"_s);
    // a.jpg is in the package already, so its bytes stay and the picture offered isn't written.
    // new.gif is new and comes with bytes instead of a picture.
    store->save(parts, { { u"new.gif"_s, {}, "its own bytes" }, { u"a.jpg"_s, QImage(1, 1, QImage::Format_RGB32) } });
    // This save is given nothing, so new.gif has to survive from the first one. Five files remain:
    // four from the start and this one.
    store->save(parts, {});

    const ZipReader saved(*disk.read(u"talk.zip"_s));
    EXPECT_EQ(saved.count(), 5);
    EXPECT_EQ(saved.read(saved.indexOf(u"a.jpg"_s)), "as it was");
    EXPECT_TRUE(saved.read(saved.indexOf(u"videos/a.mp4"_s)) == film);
    EXPECT_EQ(saved.read(saved.indexOf(u"new.gif"_s)), "its own bytes");
    EXPECT_EQ(parseXml(*saved.read(saved.indexOf(u"content.xml"_s))).childCount(), 1);
}

TEST_F(Packages, AFolderThatWasMovedIsSavedWhole)
{
    const QByteArray xml = content(slide(u"A"_s, u"<background><image path='a.png'/></background><pvideo type='mp4' url='b.mp4'/>"_s));
    for (const auto& [name, bytes] : std::initializer_list<std::pair<QString, QByteArray>> {
             { u"talk/content.xml"_s, xml }, { u"talk/a.png"_s, png(0x00ff00) }, { u"talk/videos/b.mp4"_s, "a film" } })
        disk.write(name, bytes);
    const auto store = make<PackageStore>(disk.pathOf(u"talk"_s));
    const DocumentParts parts = store->open(disk.folder(u"working"_s));
    // The old path is gone now, so save must write the picture and the film there again, and not
    // only content.xml.
    disk.move(u"talk"_s, disk, u"renamed"_s);
    store->save(parts, {});
    EXPECT_TRUE(disk.has(u"talk/content.xml"_s));
    EXPECT_EQ(disk.read(u"talk/a.png"_s), png(0x00ff00));
    EXPECT_EQ(disk.read(u"talk/videos/b.mp4"_s), "a film");
}

// Opens each page of the gallery, and clicks what can be read on it.
#include "gallery/gallery.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/shown_texts.h"
#include "runtime/object/log.h"
#include "runtime/storage/storage.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

#include <random>

using namespace rillex;

namespace {

std::vector<std::string> pageNames()
{
    std::vector<std::string> names;
    for (const gallery::Page& page : gallery::pages())
        names.push_back(page.name.toStdString());
    return names;
}

class GalleryPage : public testing::TestWithParam<std::string> {
protected:
    GalleryPage()
    {
        Storage::setCurrent(Storage::below(Folder(_storage.path())));
        setLogSink([this](const QString& line) {
            if (!line.endsWith(u"Can be on boarding anchor")) // a check box says so, and nothing is wrong
                logged.append(line);
        });
    }
    ~GalleryPage() override { setLogSink({}); }

    void wait()
    {
        for (int i = 0; i < 4; ++i) {
            ASSERT_TRUE(headless.settle());
            headless.advance(50);
        }
    }

private:
    QTemporaryDir _storage;

protected:
    HeadlessStage headless { { .size = { 1100, 800 } } };
    QStringList logged;
};

} // namespace

TEST_P(GalleryPage, ShowsAllItNeedsAndTakesClicks)
{
    gallery::show(headless.stage(), QString::fromStdString(GetParam()));
    wait();
    const QImage& picture = headless.picture();
    const auto* pixels = reinterpret_cast<const QRgb*>(picture.constBits());
    EXPECT_GT(QSet<QRgb>(pixels, pixels + picture.width() * picture.height()).size(), 20) << "colours: it is blank";
    EXPECT_EQ(logged, QStringList());

    std::mt19937 random(1);
    for (int click = 0; click < 12; ++click) {
        const QList<ShownText> texts = shownTexts(headless.stage());
        if (texts.isEmpty())
            break;
        const QPointF middle = texts[random() % texts.size()].shown.center();
        headless.move(middle.x(), middle.y());
        headless.click(middle.x(), middle.y());
        wait();
    }
    headless->resize({ 700, 900 });
    wait();
    EXPECT_EQ(logged, QStringList());
}

INSTANTIATE_TEST_SUITE_P(Pages, GalleryPage, testing::ValuesIn(pageNames()),
    [](const auto& page) { return QString::fromStdString(page.param).replace(u'-', u'_').toStdString(); });

TEST(SuitePage, PeopleTypeOnAfterBackAndCancel)
{
    const QTemporaryDir storage;
    Storage::setCurrent(Storage::below(Folder(storage.path())));
    HeadlessStage headless { { .size = { 1100, 800 } } };
    const auto placeOf = [&headless](const QString& text) {
        for (const ShownText& shown : shownTexts(headless.stage())) {
            if (shown.text == text)
                return shown.shown.center();
        }
        return QPointF();
    };
    const auto tap = [&](const QString& text) {
        headless.click(placeOf(text).x(), placeOf(text).y());
        headless.settle();
        headless.advance(500);
    };
    gallery::show(headless.stage(), u"suite"_s);
    headless.settle();
    tap(u"New"_s);
    tap(u"A new talk"_s);
    headless.key(u"End"_s);
    headless.type(u" on"_s);
    tap(u"Back"_s);
    tap(u"Cancel"_s);
    headless.type(u" bees"_s);
    EXPECT_FALSE(placeOf(u"A new talk on bees"_s).isNull());
}

// Opens each page of the gallery, and clicks what can be read on it.
#include "gallery/gallery.h"
#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/shown_texts.h"
#include "runtime/object/log.h"
#include "runtime/storage/storage.h"
#include "suite/panels/custom_alert.h"
#include "suite_server.h"

#include <QTemporaryDir>

#include <gtest/gtest.h>

#include <random>

using namespace rillex;

namespace {

// Asks the gallery itself, so a new page is tested without a change here.
std::vector<std::string> pageNames()
{
    std::vector<std::string> names;
    for (const gallery::Page& page : gallery::pages())
        names.push_back(page.name.toStdString());
    return names;
}

// Gives every page a temporary storage and gathers what is logged, so a test can demand silence.
// The sink holds this, so the destructor takes it away before the members go; _storage stands
// first among them and so outlives the stage.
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
        // What settles in one round may set off more in the next frame, hence several rounds.
        // ASSERT_TRUE ends only wait(), not the test that called it.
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
    // Rows of 32-bit pixels have no padding in a QImage, so the whole picture can be read as one
    // run.
    const auto* pixels = reinterpret_cast<const QRgb*>(picture.constBits());
    EXPECT_GT(QSet<QRgb>(pixels, pixels + picture.width() * picture.height()).size(), 20) << "colours: it is blank";
    EXPECT_EQ(logged, QStringList());

    // A fixed seed makes the same choices in each run.
    std::mt19937 random(1);
    for (int click = 0; click < 12; ++click) {
        // Read anew each time, as a click may have changed the page; with nothing to read, the
        // modulo below would divide by zero.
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

// Test names allow letters, digits and underscores, but no hyphen.
INSTANTIATE_TEST_SUITE_P(Pages, GalleryPage, testing::ValuesIn(pageNames()),
    [](const auto& page) { return QString::fromStdString(page.param).replace(u'-', u'_').toStdString(); });

// Leaves opening to the test, which may start the server or write documents first.
struct SuitePage : testing::Test {
    void open()
    {
        Storage::setCurrent(Storage::below(Folder(_storage.path())));
        gallery::show(headless.stage(), u"suite"_s);
        headless.settle();
    }
    // The centre of the first text that matches exactly, or a null point, which the tests take as
    // not shown.
    QPointF placeOf(const QString& text)
    {
        for (const ShownText& shown : shownTexts(headless.stage())) {
            if (shown.text == text)
                return shown.shown.center();
        }
        return {};
    }
    // Clicks at the origin if the text isn't shown. The stage goes on by 500 afterwards; a test
    // that needs two clicks at once uses headless.click() instead.
    void tap(const QString& text)
    {
        headless.click(placeOf(text).x(), placeOf(text).y());
        headless.settle();
        headless.advance(500);
    }

    const QTemporaryDir _storage;
    SuiteServer server;
    HeadlessStage headless { { .size = { 1100, 800 } } };
};

TEST_F(SuitePage, PeopleTypeOnAfterBackAndCancel)
{
    open();
    tap(u"New"_s);
    tap(u"A new talk"_s);
    headless.key(u"End"_s);
    headless.type(u" on"_s);
    tap(u"Back"_s);
    tap(u"Cancel"_s);
    // No click comes first, so both the focus and the caret at the end must have survived Back and
    // Cancel.
    headless.type(u" bees"_s);
    EXPECT_FALSE(placeOf(u"A new talk on bees"_s).isNull());
}

TEST_F(SuitePage, WhoSignsOutLeavesNeitherPasswordNorDocumentBehind)
{
    server.start();
    open();
    tap(u"New"_s);
    tap(u"Back"_s);
    tap(u"Password"_s);
    headless.type(u"water"_s);
    tap(u"Sign in"_s);
    tap(u"Upload"_s); // it was open before the first sign-in, and is still there
    EXPECT_FALSE(placeOf(u"\u2022\u2022\u2022\u2022\u2022"_s).isNull());
    tap(u"Sign out"_s);
    EXPECT_FALSE(placeOf(u"Password"_s).isNull());
    tap(u"Upload"_s);
    const QList<ShownText> texts = shownTexts(headless.stage());
    EXPECT_TRUE(std::ranges::any_of(texts, [](const ShownText& shown) { return shown.text.startsWith(u"Open a document first"); }));

    tap(u"Password"_s);
    headless.type(u"water"_s);
    tap(u"Sign out"_s);
    EXPECT_FALSE(placeOf(u"Password"_s).isNull()) << "also before they were signed in";
}

TEST_F(SuitePage, OnlyAClickDeletesTheDocumentThatWasChosen)
{
    // The same folder that open() will set up, filled before the page lists it.
    const Folder documents = Storage::below(Folder(_storage.path())).documents;
    for (const QString& name : { u"Pumps.pptl"_s, u"Wells.pptl"_s })
        documents.write(name, {});
    open();
    tap(u"Wells.pptl"_s);
    for (const QString& key : { u"Return"_s, u"Escape"_s, u"Space"_s }) {
        tap(u"Delete"_s);
        headless.key(key);
    }
    // Noted while the question is open, to be clicked when it is closed.
    const QPointF ok = placeOf(u"Ok"_s);
    tap(u"Cancel"_s);
    for (const QPointF place : { placeOf(u"Delete"_s), ok }) // a double click, in a window where these meet
        headless.click(place.x(), place.y());
    tap(u"Pumps.pptl"_s); // it lies behind the question
    suite::CustomAlert::show(headless.stage(), { .text = u"Another question"_s, .flags = suite::CustomAlert::YES | suite::CustomAlert::NO });
    const QPointF yes = placeOf(u"Yes"_s);
    // No time passes between the clicks, and neither may reach the question beneath, so two files
    // remain.
    for (int click = 0; click < 2; ++click)
        headless.click(yes.x(), yes.y());
    headless.advance(500);
    EXPECT_EQ(documents.files().size(), 2);
    // Confirms the first question, which is still about Wells.pptl despite the click on
    // Pumps.pptl.
    tap(u"Ok"_s);
    EXPECT_EQ(documents.files(), QStringList { u"Pumps.pptl"_s });
}

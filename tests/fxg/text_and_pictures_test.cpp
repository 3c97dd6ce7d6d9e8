/*
 * Lays out text and loads pictures, then measures what came of it: the TextField inside each
 * TextGraphic, and the bounds of each BitmapGraphic. Layout is ready after show(), while later
 * changes wait for the next frame; pictures are looked at only once the stage has settled and
 * drawn another frame. The log is redirected for one test and must be given back there, since its
 * sink writes to a local list.
 */
#include "artwork.h"
#include "fxg/elements/pictures.h"
#include "fxg/elements/text_graphic.h"
#include "runtime/display/bitmap.h"
#include "runtime/display/text_field.h"
#include "runtime/object/log.h"

#include <QTemporaryDir>

namespace rillex::fxg {
namespace {

TEST_F(Artwork, LaysOutText)
{
    show(u"<Group x=\"0\"><TextGraphic fontSize=\"20\"><content>\n    Tank levels of the house\n</content></TextGraphic></Group>"
         "<Group><TextGraphic fontSize=\"20\" width=\"100\"><content><p>Tank <span>levels</span> of the "
         "house</p><p>today</p></content></TextGraphic></Group>"
         "<Group><TextGraphic/></Group>"_s);
    const auto* line = part<TextField>({ 0, 0, 0 });
    ASSERT_TRUE(line);
    EXPECT_EQ(line->lineCount(), 1);
    const LineMetrics metrics = line->lineMetrics(0);
    // The ascent stands on both sides, so the field's y is the descent less its margin.
    EXPECT_NEAR(line->y() + TextField::margin + metrics.ascent, metrics.ascent + metrics.descent, 1e-6); // its baseline
    EXPECT_EQ(part<TextGraphic>({ 0, 0 })->width(), line->textWidth());

    auto* wrapped = part<TextGraphic>({ 1, 0 });
    EXPECT_EQ(part<TextField>({ 1, 0, 0 })->text(), u"Tank levels of the house\ntoday");
    const int lines = part<TextField>({ 1, 0, 0 })->lineCount();
    // Two paragraphs make two lines; a third proves that the width of 100 wraps.
    EXPECT_GT(lines, 2);
    EXPECT_LE(wrapped->width(), 100);
    EXPECT_EQ(part<TextGraphic>({ 2, 0 })->width(), 0);

    int layouts = 0;
    wrapped->addEventListener(Event::Resize, { host, [&](Event&) { ++layouts; } });
    // Two changes within one frame lead to one layout, with the last colour, and the field is not
    // doubled.
    wrapped->setColor(0xff0000);
    wrapped->setColor(0x00ff00);
    frame();
    EXPECT_EQ(layouts, 1);
    EXPECT_EQ(wrapped->childCount(), 1);
    EXPECT_EQ(part<TextField>({ 1, 0, 0 })->lineCount(), lines);
    EXPECT_EQ(part<TextField>({ 1, 0, 0 })->shownColor(), 0x00ff00u);
}

TEST_F(Artwork, WrapsTextAtTheShapesAroundIt)
{
    const QString text = u"<TextGraphic fontSize=\"20\"><content>%1</content></TextGraphic>"_s;
    const QString label = text.arg(u"Hi"_s) + text.arg(u"The level of the tank"_s);
    show(u"<Group>%1</Group><Group><Rect width=\"120\" height=\"50\"><SolidColor/></Rect>%1</Group>"_s.arg(label));
    EXPECT_EQ(part<TextField>({ 0, 1, 0 })->lineCount(), 1);
    // The Rect comes first, so the same text has index 2 here, and it wraps at the Rect's width of
    // 120.
    EXPECT_EQ(part<TextField>({ 1, 2, 0 })->lineCount(), 2);
}

TEST_F(Artwork, LoadsPicturesFromItsRootOnly)
{
    const QTemporaryDir folder;
    QDir(folder.path()).mkpath(u"art/in side"_s);
    QImage picture(200, 100, QImage::Format_RGB32);
    picture.fill(0xff00ff00);
    picture.save(folder.filePath(u"art/in side/a.png"_s));
    picture.save(folder.filePath(u"secret.png"_s));

    // secret.png lies beside this folder, so reaching it means leaving the root.
    renderer->setPictureRoot(folder.filePath(u"art"_s));
    struct Case {
        QString attributes;
        QSizeF size;
    };
    // The picture keeps its 2:1 shape within width and height: 100 by 100 gives 100 by 50. A
    // height alone changes nothing. The last four lead out of the root by dots, encoded dots, a
    // full path and a URL, and stay empty.
    const Case cases[] = {
        { u"source=\"in%20side/a.png\""_s, { 200, 100 } },
        { u"source=\"@Embed('in side/a.png')\" width=\"100\" height=\"100\""_s, { 100, 50 } },
        { u"source=\"in side/a.png\" width=\"400\" height=\"400\""_s, { 400, 200 } },
        { u"source=\"in side/a.png\" height=\"50\""_s, { 200, 100 } },
        { u"source=\"../secret.png\""_s, { 0, 0 } },
        { u"source=\"%2e%2e/secret.png\""_s, { 0, 0 } },
        { u"source=\"%1\""_s.arg(folder.filePath(u"secret.png"_s)), { 0, 0 } },
        { u"source=\"file://%1\""_s.arg(folder.filePath(u"secret.png"_s)), { 0, 0 } },
    };
    QString elements = u"<Rect width=\"300\" height=\"50\"><BitmapFill source=\"in side/a.png\"/></Rect>"_s;
    for (const Case& each : cases)
        elements += u"<BitmapGraphic %1/>"_s.arg(each.attributes);
    QStringList logged;
    setLogSink([&logged](const QString& line) { logged.append(line); });
    show(elements);
    EXPECT_TRUE(HeadlessStage::settle());
    frame();
    setLogSink({});
    EXPECT_EQ(logged.filter(u"secret.png"_s).size(), 4);

    for (int i = 0; i < int(std::size(cases)); ++i) {
        // The Rect with the fill is child 0.
        const auto* graphic = part<BitmapGraphic>({ i + 1 });
        EXPECT_EQ(graphic->bounds().size(), cases[i].size) << qPrintable(cases[i].attributes);
    }
    // The graphics lie over the fill, which is looked at next.
    for (int i = 1; i < renderer->graphic()->childCount(); ++i)
        renderer->graphic()->childAt(i)->setVisible(false);
    EXPECT_EQ(headless.pixel(199, 49), 0x00ff00u); // the fill has come late and keeps its own size
    EXPECT_EQ(headless.pixel(250, 20), 0x00ff00u); // beyond it, its edge goes on
}

} // namespace
} // namespace rillex::fxg

/*
 * These tests open one-slide packages in the viewer and measure the text fields and graphics that
 * come out. A call to show() writes the package, opens it and lets 100 ms pass; after that field()
 * and sizeOf() read the live title or subtitle. What is checked is relative where it can be: a
 * subtitle against its title, a size with a picture behind it against the size without, a
 * graphic's rectangle against the letters of the title.
 */
#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/slide/slide_element.h"
#include "viewer/viewer_fixture.h"

namespace rillex::viewer {

using presentation::SpriteTextField;

// Titles and subtitles in the fonts and layouts that documents have.
class TitlesTest : public ViewerFixture {
protected:
    // Runs after the fixture's constructor, which has laid a resource folder that makes chartData
    // a fake. The empty overlay takes its place, so that the slides here are built from real
    // elements.
    TitlesTest() { layOverResources({}); }

    void show(QSize size, const QString& layout, const QString& title, const QString& subtitle, const QString& background = u"<background/>"_s)
    {
        const QString document = uR"(<slides theme="com.orvane.turquoise" slidewidth="%1" slideheight="%2"><slide id="s" layout="%3">
            <titletext>%4</titletext><subtitletext>%5</subtitletext>%6</slide></slides>)"_s;
        // The two numbers fill %1 and %2 one after the other. The last arg() then fills %3 to %6
        // in a single pass, so a percent sign within a title or a background is not taken for
        // another placeholder.
        disk.write(u"talk/content.xml"_s, document.arg(size.width()).arg(size.height()).arg(layout, title, subtitle, background).toUtf8());
        openPath(u"talk"_s);
        rehearsal->runFor(100);
    }

    // The reference belongs to the slide that is open now. Each show() opens the viewer anew, so
    // take the field again afterwards.
    const TextField& field(const QString& kind) const
    {
        return *viewer->show().slide()->getSlideElement(kind)->elementAs<SpriteTextField>()->textField();
    }
    double sizeOf(const QString& kind) const { return *field(kind).format().size; }

    const QString longText
        = u"Minutes of the meeting of the allotment holders' association on 14 September, with all decisions about the new fence"_s;
};

TEST_F(TitlesTest, ASubtitleLooksNoLargerThanATitleThatHadToShrink)
{
    show({ 960, 540 }, u"sideBySide"_s, longText, u"Taken by Ann"_s);
    // What counts is the measured height of the lines, with a tenth of a unit to spare. The second
    // check keeps a subtitle from passing merely because it has become tiny.
    EXPECT_LE(field(u"subtitletext"_s).lineMetrics(0).height, field(u"titletext"_s).lineMetrics(0).height + 0.1);
    EXPECT_GT(sizeOf(u"subtitletext"_s), 20);
}

TEST_F(TitlesTest, ALongSubtitleCanBeReadOnALowSlide)
{
    show({ 960, 540 }, u"ctt"_s, u"Report"_s, longText + u" and the well"_s);
    EXPECT_EQ(field(u"subtitletext"_s).lineCount(), 2);
    EXPECT_GE(sizeOf(u"subtitletext"_s), 15);
}

TEST_F(TitlesTest, ASubtitleOfManyLinesStaysOnALowSlideAndLeavesAShortTitleItsSize)
{
    const QString chart = u"<background/><chartData><charts chartName='barSimpleRectangle'><chart name='a' value='1'/></charts></chartData>"_s;
    // Nine lines that end in a line feed and a tenth without one.
    const QString lines = u"What we have found&#10;"_s.repeated(9) + u"The end"_s;
    show({ 640, 480 }, u"textMiddle"_s, longText, lines, chart);
    const TextField& subtitle = field(u"subtitletext"_s);
    // The bottom of the text is taken from the field to the stage and back into the slide's
    // coordinates, and has to lie above 360 of the slide's 480.
    EXPECT_LT(viewer->show().slide()->fromStage(subtitle.toStage({ 0, subtitle.textHeight() })).y(), 0.75 * 480);

    show({ 640, 480 }, u"textMiddle"_s, u"Report"_s, lines, chart);
    const double besideLines = sizeOf(u"titletext"_s);
    show({ 640, 480 }, u"textMiddle"_s, u"Report"_s, u"The end"_s, chart);
    EXPECT_EQ(besideLines, sizeOf(u"titletext"_s));
}

TEST_F(TitlesTest, APictureBehindThemLeavesThemTheirSize)
{
    for (const QSize size : { QSize(1280, 720), QSize(960, 540) }) {
        show(size, u"textTop"_s, u"Sky"_s, u"Over the lake"_s);
        // Measured without a picture first, as the yardstick for the three pictures below.
        const std::pair usual { sizeOf(u"titletext"_s), sizeOf(u"subtitletext"_s) };
        for (const int horizon : { 0, 20, 50 }) {
            QImage sky(100, 100, QImage::Format_RGB32);
            sky.fill(Qt::white);
            // Rows from the horizon down become blue and those above stay white: 0 gives a blue
            // picture, 20 leaves a white strip of 20 rows, 50 splits it in half.
            for (int y = horizon; y < sky.height(); ++y)
                std::ranges::fill_n(reinterpret_cast<QRgb*>(sky.scanLine(y)), sky.width(), qRgb(40, 90, 160));
            const QString name = u"%1.png"_s.arg(horizon);
            disk.write(u"talk/"_s + name, encodePng(sky));
            show(size, u"textTop"_s, u"Sky"_s, u"Over the lake"_s, uR"(<background bgImagePath="%1" bgScaleType="0"/>)"_s.arg(name));
            EXPECT_EQ(std::pair(sizeOf(u"titletext"_s), sizeOf(u"subtitletext"_s)), usual) << size.height() << " with a horizon at " << horizon;
        }
    }
}

TEST_F(TitlesTest, LieOverPicturesAndOverNothingThatHasToBeRead)
{
    const auto diagram = [](const QString& attributes) { return u"<diagramData chartType='nonDataChart' %1/>"_s.arg(attributes); };
    const QString edgeToEdge = diagram(u"diagramName='FlowLinear4THModel' diagramCategory='Diagrams' defaultNode='4 Nodes'"_s);
    struct Case {
        QString layout;
        QString graphic;
        bool isUnderTitle;
    };
    const Case cases[] {
        { u"cmfs"_s, u"<grid rows='3' columns='3' theme='theme11'/>"_s, false },
        { u"textTopOver"_s, u"<grid rows='3' columns='3' theme='theme11'/>"_s, false },
        { u"cmfs"_s, u"<gantt><data><task id='1' name='Dig' start='03/04/2024' end='03/08/2024'/></data></gantt>"_s, false },
        { u"cmfs"_s, u"<chartData><charts chartType='normalChart'><chart name='Winter' value='1'/></charts></chartData>"_s, false },
        { u"cmfs"_s, diagram(u"diagramName='StackHorizontal1STModel' diagramCategory='Diagrams' defaultNode='4 Nodes'"_s), false },
        { u"cmfs"_s, edgeToEdge, false },
        { u"textTopOver"_s, edgeToEdge, true }, // the layout is made for it
        { u"cmfs"_s, diagram(u"diagramName='CoverValley1STModel' diagramCategory='Cover Pages' defaultNode='1 Node'"_s), true },
        { u"cmfs"_s, u"<icon path='Drop' name='Drop'/>"_s, true },
    };
    for (const auto& [layout, graphic, isUnderTitle] : cases) {
        show({ 1024, 768 }, layout, u"Our summer"_s, u"What we spent"_s, graphic);
        rehearsal->runFor(1000);
        const presentation::Slide& slide = *viewer->show().slide();
        // Stops the test here, since the lines below dereference the graphic.
        ASSERT_TRUE(slide.graphicsElement()) << qPrintable(graphic);
        const auto place
            = [](const presentation::SlideElement& host) { return QRectF(host.x(), host.y(), host.elementWidth(), host.elementHeight()); };
        // The letters are measured in the slide's coordinates, to be compared with the element's
        // whole rectangle, its empty parts included. Rectangles that only touch at an edge do not
        // intersect.
        const QRectF letters = field(u"titletext"_s).boundsIn(&slide);
        EXPECT_EQ(place(*slide.graphicsElement()).intersects(letters), isUnderTitle) << qPrintable(layout + graphic);
    }
}

} // namespace rillex::viewer

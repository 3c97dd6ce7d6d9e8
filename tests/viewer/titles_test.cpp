#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/slide/slide_element.h"
#include "viewer/viewer_fixture.h"

namespace rillex::viewer {

using presentation::SpriteTextField;

// Titles and subtitles in the fonts and layouts that documents have.
class TitlesTest : public ViewerFixture {
protected:
    TitlesTest() { layOverResources({}); }

    void show(QSize size, const QString& layout, const QString& title, const QString& subtitle, const QString& background = u"<background/>"_s)
    {
        const QString document = uR"(<slides theme="com.orvane.turquoise" slidewidth="%1" slideheight="%2"><slide id="s" layout="%3">
            <titletext>%4</titletext><subtitletext>%5</subtitletext>%6</slide></slides>)"_s;
        disk.write(u"talk/content.xml"_s, document.arg(size.width()).arg(size.height()).arg(layout, title, subtitle, background).toUtf8());
        openPath(u"talk"_s);
        rehearsal->runFor(100);
    }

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
    EXPECT_LE(field(u"subtitletext"_s).lineMetrics(0).height, field(u"titletext"_s).lineMetrics(0).height + 0.1);
    EXPECT_GT(sizeOf(u"subtitletext"_s), 20);
}

TEST_F(TitlesTest, ALongSubtitleCanBeReadOnALowSlide)
{
    show({ 960, 540 }, u"ctt"_s, u"Report"_s, longText + u" and the well"_s);
    EXPECT_EQ(field(u"subtitletext"_s).lineCount(), 2);
    EXPECT_GE(sizeOf(u"subtitletext"_s), 15);
}

TEST_F(TitlesTest, StayAboveADrawingThatLeavesThemRoomOnAnySlide)
{
    const auto writeDrawing = [this](const QString& name, int top) {
        QImage drawing(1024, 768, QImage::Format_RGB32);
        drawing.fill(Qt::white);
        for (int y = top; y < drawing.height(); ++y)
            std::ranges::fill_n(reinterpret_cast<QRgb*>(drawing.scanLine(y)), drawing.width(), y % 64 < 32 ? qRgb(40, 90, 160) : qRgb(255, 255, 255));
        disk.write(u"talk/%1.png"_s.arg(name), encodePng(drawing));
        return uR"(<background bgColor="0xffffff" bgImagePath="%1.png" bgScaleType="0"/>)"_s.arg(name);
    };
    const QString map = writeDrawing(u"map"_s, 210);
    for (const QSize size : { QSize(1024, 768), QSize(960, 540), QSize(800, 600) }) {
        show(size, u"textTop"_s, longText, u"Taken by Ann"_s, map);
        const TextField& subtitle = field(u"subtitletext"_s);
        const double bottom = subtitle.mapTo(viewer->show().slide(), { 0, subtitle.textHeight() }).y();
        EXPECT_LT(bottom, size.height() * 210 / 768) << size.height();
    }

    show({ 800, 600 }, u"textTop"_s, u"Budget"_s, u"What we spent"_s);
    const double usual = sizeOf(u"titletext"_s);
    for (const QString& other : { writeDrawing(u"photo"_s, 0), writeDrawing(u"shore"_s, 400) }) {
        show({ 800, 600 }, u"textTop"_s, u"Budget"_s, u"What we spent"_s, other);
        EXPECT_EQ(sizeOf(u"titletext"_s), usual) << "there is no room above it, or enough";
    }
}

} // namespace rillex::viewer

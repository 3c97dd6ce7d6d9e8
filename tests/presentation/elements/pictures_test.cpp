/*
 * Checks how a slide's pictures are scaled, framed and animated, and how backgrounds are painted.
 * Pictures are single-coloured, so the area where their colour shows on the stage tells both
 * placement and masking. The fixture adds frames of its own to the catalogue in the shared model,
 * and view() builds one image from size, scale type, frame attributes and clip, then waits until
 * it is shown.
 */
#include "element_scene.h"
#include "presentation/elements/pictures/image_frame.h"
#include "presentation/elements/pictures/image_sprite.h"
#include "runtime/asset/resource_set.h"
#include "runtime/storage/folder.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

constexpr quint32 green = 0x00aa00;
constexpr quint32 white = 0xffffff;

QImage plain(QSize size, quint32 color = green)
{
    QImage picture(size, QImage::Format_RGB32);
    picture.fill(QColor(color));
    return picture;
}

class Pictures : public ElementScene {
protected:
    Pictures()
    {
        // The catalogue is read afresh for each test, so the entries appended here do not pile up.
        JQModel::instance().xmlImageFrames = readResourceXml(u"imageFrames.xml"_s);
        for (const char16_t* entry : { uR"(<f id="own" fxg="own"/>)", uR"(<f id="tall" fxg="own" vscale="true"/>)",
                 uR"(<f id="lost" fxg="lost.fxg"/>)", uR"(<f id="sizeless" fxg="sizeless"/>)" })
            JQModel::instance().xmlImageFrames.append(parseXml(QString::fromUtf16(entry)));
        // 200 x 100; its window, the left half, comes after a group that has none.
        const QString artwork
            = uR"(<Graphic xmlns="urn:rillex/fxg/2008" %1><Group><Path data="M190 90H200V100H190Z"><fill><SolidColor/></fill></Path></Group>
            <Path id="my_placeholder1" data="M0 0H100V100H0Z"><fill><SolidColor/></fill></Path></Graphic>)"_s;
        // The same artwork is stored with and without a size. The small square in its far corner
        // ends at (200, 100), so measuring the drawing gives the size that the first one states.
        // No artwork is stored for "lost.fxg".
        JQModel::instance().storeImageFrameFxg(u"own"_s, parseXml(artwork.arg(uR"(viewWidth="200" viewHeight="100")"_s)));
        JQModel::instance().storeImageFrameFxg(u"sizeless"_s, parseXml(artwork.arg(u""_s)));
    }

    // Any earlier image is taken off the stage, so colours found afterwards belong to this one. A
    // reference from an earlier call must not be used again.
    SlideImage& view(QSize size, QSize picture, int scaleType, const QString& attributes = {}, const QString& clip = {})
    {
        headless->removeChildren();
        SlideImage& image = *headless->addChild(make<SlideImage>());
        image.setSize(size.width(), size.height());
        image.redrawChildren();
        image.setScaleTypeIndex(scaleType);
        image.setImageClip(clip);
        image.setDataProvider(parseXml(u"<image %1/>"_s.arg(attributes)));
        image.setBmpdSource(plain(picture));
        headless.settle();
        headless.advance(50);
        return image;
    }

    // Gives the box around all pixels of the colour, null if there are none. Holes and rounded
    // corners do not show in it, so tests of shape also look at single pixels.
    QRect areaOf(quint32 color)
    {
        QRect area;
        const QImage& picture = headless.picture();
        for (int y = 0; y < picture.height(); ++y) {
            const auto* row = reinterpret_cast<const QRgb*>(picture.constScanLine(y));
            for (int x = 0; x < picture.width(); ++x) {
                if ((row[x] & 0xffffff) == color)
                    area |= QRect(x, y, 1, 1);
            }
        }
        return area;
    }
};

} // namespace

TEST_F(Pictures, ArePlacedByTheirScaleType)
{
    // A clip reads x, y, scale across and scale down. In the first row the smaller ratio, 720 /
    // 600 = 1.2, fits the whole picture, 960 wide, and (1280 - 960) / 2 = 160 centres it. The
    // second row takes the larger ratio, 1.6, so the picture is 960 high and loses 120 at the top
    // and at the bottom.
    const struct {
        QSize view, picture;
        int scaleType;
        const char* clip;
    } cases[] {
        { { 1280, 720 }, { 800, 600 }, 0, "160,0,1.2,1.2" },
        { { 1280, 720 }, { 800, 600 }, 3, "0,-120,1.6,1.6" },
        { { 1000, 900 }, { 500, 375 }, 4, "0,0,2,2" }, // the box is 4 to 3
        { { 1000, 750 }, { 2000, 100 }, 1, "0,325,1,1" },
        { { 1000, 750 }, { 600, 600 }, 2, "0,-125,1.6666666666666667,1.6666666666666667" },
        { { 1000, 750 }, { 2000, 1000 }, 2, "-250,0,0.75,0.75" },
        { { 1000, 750 }, { 2000, 1000 }, 6, "-500,-125,1,1" },
        { { 1000, 750 }, { 2000, 1000 }, -1, "-500,-125,1,1" },
        { { 1000, 750 }, { 30, 30 }, 5, "" },
    };
    for (const auto& placed : cases)
        EXPECT_EQ(view(placed.view, placed.picture, placed.scaleType).imageClip(), QString::fromLatin1(placed.clip));

    // Type 5 has no clip: the small picture is to cover the whole view.
    view({ 400, 600 }, { 30, 30 }, 5);
    EXPECT_EQ(areaOf(green), QRect(0, 0, 400, 600));
    view({ 1000, 750 }, { 400, 200 }, -1, {}, u"10,20,0.5,0.5"_s);
    EXPECT_EQ(areaOf(green), QRect(10, 20, 200, 100));
    // A clip with an unreadable number is dropped as a whole, and the picture is centred at its
    // own size: (1000 - 400) / 2 = 300 and (750 - 200) / 2 = 275.
    view({ 1000, 750 }, { 400, 200 }, -1, {}, u"10,20,much"_s);
    EXPECT_EQ(areaOf(green), QRect(300, 275, 400, 200));
}

TEST_F(Pictures, AGifPlaysAtItsOwnSizeAndOtherBytesLeaveTheStillPicture)
{
    SlideImage& image = view({ 400, 300 }, { 40, 30 }, 0);
    image.setGifByteArray("no GIF");
    image.resize();
    EXPECT_EQ(headless.pixel(2, 2), green);
    image.setGifByteArray(Folder(u":/films"_s).read(u"red_then_blue.gif"_s).value());
    image.resize();
    // Far enough into the film for its second, blue frame. The film stays 8 x 6 in the corner, and
    // the still picture must be gone.
    headless.advance(150);
    EXPECT_EQ(areaOf(0x0000ff), QRect(0, 0, 8, 6));
    EXPECT_TRUE(areaOf(green).isNull());
}

TEST_F(Pictures, TheSimpleBorderHasTwoRingsAroundItsWindow)
{
    view({ 640, 480 }, { 64, 48 }, 0,
        uR"(frameID="simpleborderdev" frameCornerRadius="50" frameInnerBorderThickness="100" frameInnerBorderColor="0xff")"_s);
    EXPECT_EQ(areaOf(0x000000), QRect(0, 0, 640, 480));
    EXPECT_EQ(areaOf(0x0000ff), QRect(24, 24, 592, 432));
    EXPECT_EQ(areaOf(green), QRect(72, 72, 496, 336));
    // Four points on the diagonal from the corner show the rounding: (33, 33) lies within the
    // outer ring's box and yet is page, then come the outer ring, the inner ring and the picture.
    EXPECT_EQ(std::tuple(headless.pixel(33, 33), headless.pixel(37, 37), headless.pixel(54, 54), headless.pixel(88, 88)),
        std::tuple(white, 0u, 0xffu, green));
}

TEST_F(Pictures, ShowThroughTheWindowOfTheirArtwork)
{
    // The 200 x 100 artwork doubles to 400 x 200 and is centred from y 50, so its left half is a
    // window of 200 x 200. At scale 25 it is half as large, 200 x 100, and the quarter turn about
    // the middle (200, 150) brings the left half to the top: x 150 to 250, y 50 to 150. Frames
    // that are unknown or cannot be loaded leave the picture whole.
    const std::pair<const char16_t*, QRect> cases[] {
        { uR"(frameID="own")", { 0, 50, 200, 200 } },
        { uR"(frameID="sizeless")", { 0, 50, 200, 200 } },
        { uR"(frameID="tall")", { 0, 0, 200, 300 } },
        { uR"(frameID="own" frameFxgFlipH="true")", { 200, 50, 200, 200 } },
        { uR"(frameID="own" frameFxgScale="25" frameFxgRotate="90")", { 150, 50, 100, 100 } },
        { uR"(frameID="own" frameFxgX="75")", { 200, 50, 200, 200 } },
        { uR"(frameID="unknown")", { 0, 0, 400, 300 } },
        { uR"(frameID="lost")", { 0, 0, 400, 300 } },
    };
    for (const auto& [attributes, window] : cases) {
        view({ 400, 300 }, { 40, 30 }, 0, QString::fromUtf16(attributes));
        EXPECT_EQ(areaOf(green), window) << qPrintable(QString::fromUtf16(attributes));
    }
    EXPECT_EQ(logged.filter(u"lost.fxg"_s).size(), 1);
    // Type 4 would otherwise keep to a box of 4 to 3; with this frame the full height of 400 is
    // used.
    view({ 400, 400 }, { 40, 40 }, 4, uR"(frameID="tall")"_s);
    EXPECT_EQ(areaOf(green), QRect(0, 0, 200, 400)) << "also where the view is square";
}

TEST_F(Pictures, EachFrameOfTheCatalogueMasksItsPicture)
{
    // The middle must show the picture and the corner must not, which holds a new catalogue entry
    // to a window that is open in the middle and closed at the corner.
    for (const Xml& frame : readResourceXml(u"imageFrames.xml"_s).elements()) {
        view({ 400, 300 }, { 40, 30 }, 0, uR"(frameID="%1")"_s.arg(frame.attribute(u"id"_s)));
        EXPECT_EQ(headless.pixel(200, 150), green);
        EXPECT_NE(headless.pixel(1, 1), green) << qPrintable(frame.attribute(u"id"_s));
    }
}

TEST_F(Pictures, AFrameThatIsTakenAwayWhileItLoadsStaysAway)
{
    SlideImage& image = view({ 400, 300 }, { 40, 30 }, 0);
    JQModel::instance().xmlImageFrames.append(parseXml(uR"(<f id="late" fxg="frames/./disc.fxg"/>)"_s));
    // The frame is replaced before settle() lets its artwork arrive, so a late arrival must not
    // take the place of the newer frame.
    image.setDataProvider(parseXml(uR"(<image frameID="late"/>)"_s));
    image.setDataProvider(parseXml(uR"(<image frameID="own"/>)"_s));
    headless.settle();
    headless.advance(50);
    EXPECT_EQ(areaOf(green), QRect(0, 50, 200, 200));
}

TEST_F(Pictures, FrameSettingsGoThroughARecordAndBack)
{
    SlideImage& image = view(
        { 400, 300 }, { 40, 30 }, 0, uR"(frameID="own" frameInnerBorder="no" frameOuterBorderColor="0x10" frameFxgY="7.9" frameFxgScale="")"_s);
    const auto details = make<Record>();
    image.updateFrameProperties(details);
    EXPECT_EQ(details->size(), 14);
    // The frame is removed first, so that what is read below can only have come from the record.
    image.setDataProvider(parseXml(u"<image/>"_s));
    EXPECT_FALSE(image.isValidFrame());
    image.setArrFrameDetails(details);
    const VOVXImageFrame& frame = *image.voFrame();
    // The record carries values as they were parsed: 0x10 is 16, 7.9 is cut to 7, an empty scale
    // gives 50, and the outer border, which was not named, is on.
    EXPECT_EQ(std::tuple(frame.showInnerBorder, frame.showOuterBorder, frame.colorOuterBorder, frame.yPosFxg, frame.scaleFxg),
        std::tuple(false, true, 16u, 7, 50));
}

TEST_F(Pictures, TheBackgroundIsFilledAsItsRecordSays)
{
    const struct {
        const char16_t* attributes;
        std::array<int, 3> reds; // top left, top right, bottom left
    } cases[] {
        { uR"(bgColor="0x400000,0xff0000" bgAlpha="0.1" bgGradientType="nogradient")", { 64, 64, 64 } },
        { uR"(bgColor="")", { 0, 0, 0 } },
        { u"", { 255, 255, 255 } },
        { uR"(bgColor="0,0xc80000" bgAlpha="1,1" bgRatio="0,255" bgGradientType="linear")", { 0, 200, 0 } },
        { uR"(bgColor="0,0xc80000" bgAlpha="1,1" bgRatio="0,255" bgGradientType="linear" bgGradientRotation="90")", { 0, 0, 200 } },
        { uR"(bgColor="0,0xc80000" bgAlpha="1,1" bgRatio="0,255" bgGradientType="radial" bgGradientRotation="-1")", { 0, 200, 150 } },
    };
    ImageSprite& painter = *headless->addChild(make<ImageSprite>());
    painter.setWidth(400);
    painter.setHeight(300);
    for (const auto& [attributes, reds] : cases) {
        painter.drawBackgroundFromData(make<SlideBackground>(XmlList { parseXml(u"<background %1/>"_s.arg(attributes)) }));
        const quint32 seen[] { headless.pixel(0, 0), headless.pixel(399, 0), headless.pixel(0, 299) };
        for (int i = 0; i < 3; ++i)
            EXPECT_NEAR(qRed(seen[i]), reds[i], 3) << qPrintable(QString::fromUtf16(attributes));
    }

    painter.createElements();
    painter.drawPatternBg(plain({ 7, 7 }, 0x0000c8), ImageSprite::opacityOf(u"0.5,1"_s));
    painter.drawImageBg(plain({ 40, 30 }, 0xc80000));
    // The pattern lies over the image although the image is drawn later. At its opacity of 0.5
    // half of each 200 is seen, 100 red and 100 blue. The point is far from the top left, so both
    // small pictures must have filled the whole area.
    EXPECT_NEAR(qRed(headless.pixel(390, 290)), 100, 2);
    EXPECT_NEAR(qBlue(headless.pixel(390, 290)), 100, 2);
}

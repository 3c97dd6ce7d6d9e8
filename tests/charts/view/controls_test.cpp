/*
 * Tests single display nodes by their setters and reads the outcome from their geometry, their
 * texts or the pixels of the headless stage. Nodes that have to be seen go through add(), and
 * placeholders through addSlot(), which gives them one shared data object and counts their UPDATED
 * events in reports. Where a source is given by its path, run() has to come between
 * updateDisplay() and the checks; a picture handed over as an image can be checked at once.
 */
#include "charts/chart_stage.h"
#include "charts/model/chart_asset_manager.h"
#include "charts/view/controls/color_shape.h"
#include "charts/view/editing/dotted_line.h"
#include "charts/view/placeholders/image_place_holder.h"
#include "charts/view/placeholders/text_place_holder.h"

namespace rillex::charts {

class ChartControls : public ChartStage {
protected:
    template <typename T>
    T& add(const Ref<T>& view, QSizeF size)
    {
        // The view goes onto the stage before it gets its size. The callers may pass a temporary
        // reference, so it is the stage that keeps the view alive while they use the returned one.
        headless->addChild(view)->initiator();
        view->setSize(size.width(), size.height());
        return *view;
    }
    PlaceHolder& addSlot(const QString& type, QSizeF size)
    {
        PlaceHolder& slot = add(make<PlaceHolder>(), size);
        slot.setVoData(_data);
        slot.setType(type);
        slot.addEventListener(PlaceHolder::UPDATED, [this](Event&) { ++reports; });
        return slot;
    }
    void run()
    {
        HeadlessStage::settle();
        headless.advance(50);
    }

    // Counts over the whole test. Set it back to 0 before a second phase, or the reports of the
    // first are counted again.
    int reports = 0;

private:
    Ref<VOChartData> _data = make<VOChartData>();
};

TEST_F(ChartControls, ANodeLaysOutWhenItsSizeChanges)
{
    struct Counting : CustomSprite {
        void resize() override { ++layouts; }
        int layouts = 0;
    };
    const auto node = make<Counting>();
    node->setWidth(-5);
    EXPECT_EQ(node->layouts, 0);
    EXPECT_TRUE(node->setSize(30, 20));
    EXPECT_FALSE(node->setSize(30, 20));
    EXPECT_FALSE(node->setSize(30, 20, Force::Yes));
    // The first setSize() and the forced one. Forcing lays out again at the same size, but the
    // return value still says that nothing changed.
    EXPECT_EQ(node->layouts, 2);
    node->setSize(notANumber, 20);
    EXPECT_EQ(node->width(), 0);
}

TEST_F(ChartControls, ATextCountsBetweenItsPrefixAndSuffixes)
{
    struct Case {
        const char16_t *text, *prefix, *letter, *percent;
        double value;
        const char16_t *atStart, *onTheWay, *atEnd;
    };
    // A whole target counts without decimals and rounds up on the way, 1.1 showing as 2M or 2%.
    // 12.5 counts with one decimal, while $1.5K counts with two, as $1.10K. At the target the text
    // is back as it was written, $1.5K and not $1.50K.
    const Case cases[] {
        { u"$1.5K", u"$", u"K", u"", 1.5, u"$0.00K", u"$1.10K", u"$1.5K" },
        { u"2M", u"", u"M", u"", 2, u"0M", u"2M", u"2M" },
        { u"45%", u"", u"", u"%", 45, u"0%", u"2%", u"45%" },
        { u"12.5", u"", u"", u"", 12.5, u"0.0", u"1.1", u"12.5" },
    };
    for (const Case& one : cases) {
        TextFieldSprite& text = add(ChartsUtil::createSpriteTextField(QString::fromUtf16(one.text), 14), { 100, 20 });
        text.prefix = QString::fromUtf16(one.prefix);
        text.valueDenominationSuffix = QString::fromUtf16(one.letter);
        text.percentageSuffix = QString::fromUtf16(one.percent);
        // The letter does not multiply: $1.5K has the value 1.5, not 1500. The parts have to be
        // set before the value is read.
        EXPECT_EQ(text.value(), one.value);
        for (const auto& [value, shown] : { std::pair(0.0, one.atStart), { 1.1, one.onTheWay }, { one.value, one.atEnd } }) {
            text.setProperty(u"value"_s, value);
            EXPECT_EQ(text.textField()->text(), shown);
        }
    }
}

TEST_F(ChartControls, ATextIsAlignedInItsBoxAndShrinksWhileTyped)
{
    TextFieldSprite& text = add(ChartsUtil::createSpriteTextField(u"A rather long name for so small a box"_s, 14), { 40, 60 });
    const TextField& field = *text.textField();
    text.setAlign(u"center"_s);
    // The space left over is split evenly: a field 30 wide in the box of 40 would start at 5.
    EXPECT_NEAR(field.x(), (40 - field.width()) / 2, 0.5);
    text.setAlign(u"auto"_s);
    text.setVAlign(u"bottom"_s);
    EXPECT_EQ(field.x(), 0);
    EXPECT_NEAR(field.y() + field.height(), 60, 0.5);

    // The size in use has shrunk to half of the 14 the text was made with, while the format still
    // gives 14 after updateTextFormat().
    EXPECT_EQ(text.getFontSize(), 7);
    text.updateTextFormat();
    EXPECT_EQ(text.textFormats().size, 14);
}

TEST_F(ChartControls, AnIconIsTintedAndFittedAndReportsAlsoWhenItIsMissing)
{
    folder().write(u"icons/fxg/Halves.a.xml"_s, R"(<Graphic xmlns="fxg/2008" viewWidth="50" viewHeight="50">
        <Path name="path1" data="M0 0H25V50H0Z"><fill><SolidColor color="#000000"/></fill></Path>
        <Path data="M25 0H50V50H25Z"><fill><SolidColor color="#0000ff"/></fill></Path></Graphic>)");
    PlaceHolder& slot = addSlot(u"icon"_s, { 100, 100 });
    slot.setPadPercentage(0.1);
    slot.updateDisplay(0, {}, u"/icons/fxg/Halves.a.xml"_s, 0xff0000);
    run();
    EXPECT_EQ(reports, 1);
    EXPECT_EQ(slot.assetName(), u"Halves");
    // A padding of 0.1 takes 10 from a slot of 100, 5 on each side.
    EXPECT_EQ(onStage(slot.content()), QRectF(5, 5, 90, 90));
    EXPECT_EQ(headless.pixel(20, 50), 0xff0000u);

    slot.setColor(0x00ff00);
    slot.updateDisplay(0, {}, u"/icons/fxg/Halves.a.xml"_s);
    run();
    EXPECT_EQ(headless.pixel(20, 50), 0x00ff00u);
    // The tint reaches the black half that is named path1, and the blue half keeps its own colour.
    EXPECT_EQ(headless.pixel(80, 50), 0x0000ffu);

    reports = 0;
    slot.updateDisplay(0, {}, u"/icons/fxg/Gone.xml"_s);
    run();
    EXPECT_EQ(reports, 1);
    EXPECT_EQ(logged.size(), 1);
    EXPECT_TRUE(onStage(slot.content()).isEmpty());
}

TEST_F(ChartControls, APictureIsScaledByItsType)
{
    struct Case {
        QSizeF slot;
        QSize picture;
        int type;
        const char16_t* clip;
        QRect box;
        QRectF area;
    };
    // Type 0 covers the box: 800 by 400 becomes 600 by 300 and starts at (400 - 600) / 2 = -100,
    // and the clip is ignored. Type -1 follows the clip: offset 10 and 20, and half of 1000 by
    // 800. Type 3 fits the width, 400 by 200 with 50 above, and type 4 the height, 150 by 300 with
    // 125 beside.
    const Case cases[] {
        { { 400, 300 }, { 800, 400 }, 0, u"10,20,0.5,0.5", { 0, 0, 400, 300 }, { -100, 0, 600, 300 } },
        { { 300, 300 }, { 1000, 800 }, -1, u"10,20,0.5,0.5", { -50, 0, 400, 300 }, { 10, 20, 500, 400 } },
        { { 400, 100 }, { 500, 100 }, 1, u"", { 0, 0, 400, 300 }, { 0, 100, 500, 100 } },
        { { 400, 300 }, { 1600, 900 }, 2, u"", { 0, 0, 400, 300 }, { -155, 0, 711, 300 } },
        { { 400, 300 }, { 320, 150 }, 2, u"", { 0, 0, 400, 300 }, { -120, 0, 640, 300 } },
        { { 400, 300 }, { 800, 400 }, 3, u"", { 0, 0, 400, 300 }, { 0, 50, 400, 200 } },
        { { 400, 300 }, { 300, 600 }, 4, u"", { 0, 0, 400, 300 }, { 125, 0, 150, 300 } },
    };
    for (const Case& one : cases) {
        SCOPED_TRACE(one.type);
        PlaceHolder& slot = addSlot(u"image"_s, one.slot);
        slot.setImageScaleType(one.type);
        slot.setImageClip(QString::fromUtf16(one.clip));
        slot.updateDisplay(0, QImage(one.picture, QImage::Format_RGB32), {});
        EXPECT_EQ(as<ImagePlaceHolder>(slot.content())->viewBox(), one.box);
        EXPECT_EQ(as<ImagePlaceHolder>(slot.content())->pictureArea(), one.area);
    }
}

TEST_F(ChartControls, APictureIsCutToADiscAndReportsAlsoWhenItIsMissing)
{
    QImage red(4, 3, QImage::Format_RGB32);
    red.fill(Qt::red);
    PlaceHolder& slot = addSlot(u"image"_s, { 100, 100 });
    slot.updateDisplay(0, red, {});
    EXPECT_EQ(headless.pixel(50, 50), 0xff0000u);
    // The corner point is about 64 from the middle, outside even a disc of radius 50.
    EXPECT_NE(headless.pixel(5, 5), 0xff0000u);

    change(model.bmpdDefaultImage, QImage());
    reports = 0;
    slot.updateDisplay(0, {}, u"gone.png"_s);
    run();
    EXPECT_EQ(reports, 1);
    EXPECT_NE(headless.pixel(50, 50), 0xff0000u);
}

TEST_F(ChartControls, ATextPlaceholderFitsItsSlot)
{
    PlaceHolder& slot = addSlot(u"text"_s, { 200, 100 });
    slot.updateDisplay(PlaceholderIndex::Identity, {}, u"All the water of one year"_s);
    const TextFieldSprite& text = *as<TextPlaceHolder>(slot.content())->text();
    const int large = text.fontSize();
    slot.setSize(70, 40);
    EXPECT_LT(text.fontSize(), large);
    EXPECT_LE(text.textHeight(), 40);
    EXPECT_EQ(text.getMetadata()->chartIndex, PlaceholderIndex::Identity);
}

TEST_F(ChartControls, ASwatchShowsItsColourOrItsRowsArtwork)
{
    const auto library = make<ArtworkLibrary>([](const QString&) {
        return QByteArray(
            "<library><symbol name='blue' path='M0 0H24V24H0Z' color='#0000ff'/><clip name='row'><layer symbol='blue'/></clip></library>");
    });
    change(ChartAssetManager::instance().assetStorage, QHash<QString, Ref<ArtworkLibrary>> { { u"package"_s, library } });
    ColorShape& swatch = add(make<ColorShape>(), { 20, 20 });
    swatch.type = u"square"_s;
    swatch.setColor(0xff0000);
    // A square of 11 in the middle of 20 leaves 4.5 on each side.
    EXPECT_EQ(swatch.bounds(), QRectF(4.5, 4.5, 11, 11));

    swatch.assetSource = u"package"_s;
    swatch.asset = u"row"_s;
    swatch.identityType = u"mc"_s;
    swatch.setColor(0xff0000);
    EXPECT_EQ(headless.pixel(10, 10), 0x0000ffu);
    swatch.identityType = u"both"_s;
    swatch.setColor(0xff0000);
    // Colouring twice must not add a second layer: red at 0.7 over blue gives about 178, and two
    // such layers would give about 232.
    swatch.setColor(0xff0000);
    EXPECT_NEAR(qRed(headless.pixel(10, 10)), 0.7 * 255, 2);
}

TEST_F(ChartControls, AFrameIsDashedOnWhite)
{
    headless->addChild(make<DottedLine>(10, 10, 0xff0000))->drawDottedLine();
    QString top, left;
    for (int i = 0; i < 10; ++i) {
        top += headless.pixel(i, 0) == 0xff0000 ? u'#' : u'.';
        left += headless.pixel(0, i) == 0xff0000 ? u'#' : u'.';
    }
    // Three pixels on and three off; the tenth is the first of the second gap, where the frame
    // ends.
    EXPECT_EQ(top, u"###...###.");
    EXPECT_EQ(left, top);
}

} // namespace rillex::charts

/*
 * Checks how shapes and lines take on new sizes and colours. Nine-part shapes stretch between
 * their corners, plain ones scale as a whole, and lines repeat a segment. For nine-part shapes and
 * lines, setNodeProperty() with a new width stretches or refills, while setNodeProperties()
 * enlarges the corners or segments too and records the factor in PROP_ASPECT_RATIO_X.
 */
#include "infographics/controls/fxg_shape.h"
#include "infographics/page_fixture.h"

namespace rillex::infographics {

namespace {

struct Shapes : PageFixture {
    static QRectF placeOf(const FXGShape& shape, const QString& part) { return shape.part(part)->boundsIn(&shape); }

    const QString inNineParts = u"width='200' actualWidth='100' scale9grid='true' "_s;
};

} // namespace

TEST_F(Shapes, NinePartsKeepTheirCorners)
{
    FXGShape& shape = show<FXGShape>(control(STR_SHAPE, inNineParts + u"hscale='true'"_s, nineParts()));
    // Between two corners of 30, top spans 200 - 60 = 140.
    EXPECT_EQ(placeOf(shape, u"top"_s), QRectF(30, 0, 140, 30));
    EXPECT_EQ(placeOf(shape, u"bottomRight"_s), QRectF(170, 70, 30, 30));
    shape.setNodeProperty(PROP_W, u"300"_s);
    shape.setNodeProperty(PROP_H, u"200"_s); // it may not stretch that way
    EXPECT_EQ(placeOf(shape, u"center"_s), QRectF(30, 30, 240, 40));

    // From 300 to 600 is a factor of 2, so the corners double in width to 60 and the right one
    // starts at 540.
    shape.setNodeProperties({ { PROP_W, u"600"_s } });
    shape.setNodeProperty(PROP_SHAPE_COLOR, u"#00ff00"_s);
    run();
    EXPECT_EQ(placeOf(shape, u"topRight"_s), QRectF(540, 0, 60, 30));
    EXPECT_EQ(shape.getProperty(PROP_ASPECT_RATIO_X), u"2"_s);
    EXPECT_EQ(headless.pixel(590, 190), 0x00ff00u);

    const FXGShape& stored = show<FXGShape>(control(STR_SHAPE, inNineParts + u"aspectRatioX='2' aspectRatioY='2'"_s, nineParts()));
    // The stored ratios enlarge the corners to 60 by 60, leaving 200 - 120 = 80 for top.
    EXPECT_EQ(placeOf(stored, u"top"_s), QRectF(60, 0, 80, 60));
}

TEST_F(Shapes, PlainOnesAreScaledAsAWhole)
{
    model.appScaleFactor = 1.5;
    FXGShape& shape = show<FXGShape>(control(STR_ARROW, u"width='200' actualWidth='100' alpha='0.5'"_s, square));
    EXPECT_EQ(shape.spFXG().boundsIn(&shape), QRectF(0, 0, 300, 150));
    EXPECT_EQ(shape.spFXG().alpha(), 0.5);
    shape.setNodeProperty(PROP_W, u"400"_s);
    EXPECT_EQ(shape.spFXG().scaleX(), 3);
    shape.setNodeProperties({ { PROP_H, u"50"_s } });
    EXPECT_EQ(shape.spFXG().boundsIn(&shape), QRectF(0, 0, 600, 75));
}

TEST_F(Shapes, ColoursGoToThePathsByTheirNumbers)
{
    // Colours count from the lowest path number present, so 7 falls to path2 when there is no
    // path1. The last one repeats if they run out, and outline takes the single 7 too. path4 and
    // an empty name stay at 0, and four colours change nothing here.
    const std::array<QString, 3> cases[] {
        { u"path3,outline,,path1"_s, u"7"_s, u"7,7,0,7"_s },
        { u"path1,path2,path3"_s, u"7,8"_s, u"7,8,8"_s },
        { u"path2,path3"_s, u"7,8"_s, u"7,8"_s },
        { u"path3,path4,path1"_s, u"7,8,9"_s, u"9,0,7"_s },
        { u"path1"_s, u"6,7,8,9"_s, u"0"_s },
    };
    for (const auto& [names, colors, expected] : cases) {
        QString paths;
        for (const QString& name : names.split(u','))
            paths += box({ 0, 0, 9, 9 }, u"name='%1'"_s.arg(name), u"0"_s);
        Control& shape = show(control(STR_SHAPE, {}, artwork(paths)));
        shape.setNodeProperty(PROP_SHAPE_COLOR, colors);
        QStringList found;
        for (const Xml& fill : shape.xmlData().descendants(u"SolidColor"_s))
            found.append(fill.attribute(u"color"_s));
        EXPECT_EQ(found.join(u','), expected);
    }
    // The colours are read back by path number, not in document order.
    const QString thirdAndFirst = artwork(box({}, u"name='path3'"_s, u"3"_s) + box({}, u"name='path1'"_s, u"1"_s));
    EXPECT_EQ(show(control(STR_SHAPE, {}, thirdAndFirst)).getProperty(PROP_SHAPE_COLOR), u"1,3"_s);
}

TEST_F(Shapes, LinesRepeatTheirSegmentToTheirEnd)
{
    const QString segment = artwork(box({ 0, 0, 100, 10 }));
    const auto segmentsOf = [](const Control& line) { return line.xmlData().descendants(u"Path"_s).size(); };
    // 240 / 100 is rounded up to 3 segments; at a ratio of 0.5 a segment is 50 wide and 5 are
    // needed. A width of 0 leaves one segment, and 240 / 0.001 stops at 2000.
    const std::pair<QString, int> cases[] {
        { u"fxgwidth='0'"_s, 1 },
        { u"fxgwidth='0.001'"_s, 2000 },
        { u"fxgwidth='100'"_s, 3 },
        { u"fxgwidth='100' aspectRatioX='0.5' aspectRatioY='1'"_s, 5 },
    };
    for (const auto& [attributes, segments] : cases)
        EXPECT_EQ(segmentsOf(show(control(STR_LINE, u"width='240' fxgrepeat='true' "_s + attributes, segment))), segments) << qPrintable(attributes);
    // The fifth segment would reach 250 and is cut at 240.
    EXPECT_EQ(headless.pixel(238, 5), 0x0000ffu);
    EXPECT_EQ(headless.pixel(242, 5), 0xffffffu);

    Control& line = *page->getChildrenByIndex(0);
    line.setNodeProperties({ { PROP_W, u"960"_s } });
    // The stored 0.5 times 960 / 240 gives 2, so segments become 200 wide and a width of 500 takes
    // 3.
    EXPECT_EQ(line.getProperty(PROP_ASPECT_RATIO_X), u"2"_s);
    line.setNodeProperty(PROP_W, u"500"_s);
    EXPECT_EQ(segmentsOf(line), 3);

    Control& sliced = show(control(STR_LINE, u"fxgwidth='100' scale9grid='true'"_s, segment));
    sliced.setNodeProperty(PROP_SHAPE_COLOR, u"#ff0000"_s);
    sliced.setNodeProperty(PROP_W, u"200"_s);
    run();
    sliced.setNodeProperties({ { PROP_W, u"400"_s } });
    // Measured from the 200 set just before, not from the first width of 100.
    EXPECT_EQ(sliced.getProperty(PROP_ASPECT_RATIO_X), u"2"_s);
}

} // namespace rillex::infographics

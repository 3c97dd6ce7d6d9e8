/*
 * Checks the static helpers of EditorUtil, from searching nodes and reading numbers to mixing
 * colours, fitting pictures and fonts, placing drop-downs and copying lists. Much of it pins down
 * what comes back for awkward input: an empty text, a range without extent, a box without width or
 * a value that is no number. Helpers that only compute run as plain tests; those whose result has
 * to be seen or placed use a stage, and Pictures turns what is drawn there into a short string of
 * letters.
 */
#include "custom/model/editor_xml_constants.h"
#include "custom/toolkit_stage.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/custom_sprite.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

using Util = EditorUtil;

TEST(EditorUtil, SearchesListsOfNodes)
{
    const Xml slide = parseXml(u"<slide><title/><image id='1'/><image id='2'/>text</slide>"_s);
    EXPECT_TRUE(Util::isValidXML(slide));
    EXPECT_FALSE(Util::isValidXML(Xml::textNode({})));
    EXPECT_FALSE(Util::isValidXML(XmlList()));
    // Only the entries of the list itself are searched. The title lies one level down, inside the
    // slide, and is not found.
    EXPECT_FALSE(Util::hasChildNode({ slide }, u"title"_s));
    XmlList children = slide.children();
    EXPECT_EQ(Util::getChildNode(children, u"image"_s).size(), 2);
    // Takes the node out of the list and out of its parent too: four children become three, and
    // the slide has lost its title.
    Util::deleteChildNode(children, u"title"_s);
    EXPECT_EQ(children.size(), 3);
    EXPECT_FALSE(slide.child(u"title"_s));
}

TEST(EditorUtil, ReadsNumbers)
{
    for (const QString& text : { u" 12 "_s, u"0x1F"_s, u"-3.9"_s, u"1e3"_s })
        EXPECT_TRUE(Util::isNumberValue(text)) << text.toStdString();
    for (const Value& value : { Value(), Value(u""_s), Value(u" "_s), Value(u"12px"_s), Value(u"1,000"_s), Value(u"-"_s), Value(notANumber) })
        EXPECT_FALSE(Util::isNumberValue(value)) << value.toText().toStdString();
    EXPECT_EQ(Util::getIntegerValue(u"12.7"_s), 12);
    // Cut towards zero, so not -4.
    EXPECT_EQ(Util::getIntegerValue(u"-3.9"_s), -3);
    EXPECT_EQ(Util::getIntegerValue(u"none"_s, 7), 7);
    // The first decimal point survives and only later ones go, whereas commas are all removed.
    EXPECT_EQ(Util::removeCharacters(u"1.2.3"_s, u"."_s), u"1.2"_s);
    EXPECT_EQ(Util::removeCharacters(u"1,000,000"_s, u","_s), u"1000000"_s);
    // The minus goes as well, so the sign of a negative number is lost.
    EXPECT_EQ(Util::removeNonNumericCharacters(u"-1,234.5 kg"_s), u"1234.5"_s);
}

// Also where the range has no extent or the value is no number.
TEST(EditorUtil, KeepsPartsOfRangesFinite)
{
    // The value comes first here, but last in getSliderValue(). 0 is 10 of the 20 steps from -10
    // to 10, hence 50. The result may pass 100, as the next line shows, while the slider stops
    // there.
    EXPECT_EQ(Util::getPercentageValue(0, -10, 10), 50);
    EXPECT_EQ(Util::getPercentageValue(20, 0, 10), 200);
    EXPECT_EQ(Util::getPercentageValue(5, 5, 5), 100);
    // Without an extent there is nothing to divide by: a value at or above the range counts as
    // 100, one below it as 0.
    EXPECT_EQ(Util::getPercentageValue(3, 0, 0), 100);
    EXPECT_EQ(Util::getPercentageValue(-3, 0, 0), 0);
    EXPECT_EQ(Util::getPercentageValue(notANumber, 0, 10), 0);
    EXPECT_EQ(Util::getSliderValue(-100, 100, 0), 50);
    EXPECT_EQ(Util::getSliderValue(0, 10, 99), 100);
    EXPECT_EQ(Util::getSliderValue(5, 5, 5), 0);
    EXPECT_EQ(Util::getDataValueFromSlider(-100, 100, 50), 0);
    EXPECT_EQ(Util::getDataValueFromSlider(5, 5, 50), 5);
    EXPECT_EQ(Util::getDataValueFromSlider(0, 10, notANumber), 0);
}

TEST(EditorUtil, MixesColors)
{
    const QString black = u"0x000000"_s;
    const QString white = u"0xffffff"_s;
    EXPECT_EQ(Util::getColorScaleValueFromPercentage(0, black, white), 0x000000u);
    // Half of 0xff is 127.5, cut to 0x7f.
    EXPECT_EQ(Util::getColorScaleValueFromPercentage(50, black, u"0x0000ff"_s), 0x00007fu);
    EXPECT_EQ(Util::getColorScaleValueFromPercentage(100, black, white), 0xfefefeu);
    // Each channel is mixed on its own: halfway, red rises from 100 to 150 and blue falls from 200
    // to 150, which is 0x96 for both.
    EXPECT_EQ(Util::getColorScaleValue(5, 0, 10, u"0x6400c8"_s, u"0xc80064"_s), 0x960096u);
    EXPECT_EQ(Util::getColorScaleValue(20, 0, 10, u"0x640064"_s, u"0xff0000"_s), 0xff0000u); // beyond the end it stays a colour
    EXPECT_EQ(Util::getColorScaleValue(5, 5, 5, u"0x123456"_s, white), 0x123456u);
    EXPECT_EQ(Util::getColorScaleValue(notANumber, 0, 10, u"0x123456"_s, white), 0x123456u);
    EXPECT_EQ(Util::getHexColorCode(255), u"0x0000ff"_s);
    // 300 is held at ff, and 5 is filled up to two digits.
    EXPECT_EQ(Util::getHexCode(300) + Util::getHexCode(5), u"ff05"_s);
}

struct Pictures : ToolkitStage {
    // How a picture, half red and half blue, lies in a white box of 100 x 100: the colours on its middle row and column.
    QString shown(QSize size, int scaleType)
    {
        QImage picture(size, QImage::Format_RGB32);
        picture.fill(0xff0000);
        for (int y = 0; y < size.height(); ++y)
            for (int x = size.width() / 2; x < size.width(); ++x)
                picture.setPixel(x, y, 0x0000ff);
        const auto shape = stage().addChild(make<Shape>());
        EditorUtil::drawBitmap(picture, shape->graphics(), 100, 100, {}, scaleType);
        QString colors;
        // Four places along the middle row, then one near the top and one near the bottom, both
        // left of the centre. Whatever is neither white nor pure red reads as "b", so the places
        // keep clear of the line where the halves meet.
        for (const QPoint& place : { QPoint(10, 50), QPoint(40, 50), QPoint(60, 50), QPoint(90, 50), QPoint(40, 10), QPoint(40, 90) })
            colors += pixel(place.x(), place.y()) == 0xffffff ? u' ' : pixel(place.x(), place.y()) == 0xff0000 ? u'r' : u'b';
        // Otherwise the picture would still lie on the stage when the next one is looked at.
        shape->removeFromParent();
        return colors;
    }
};

TEST_F(Pictures, FillTheirBox)
{
    const QSize wide(200, 100);
    // Fitted, 200 x 100 becomes 100 x 50 and lies between 25 and 75 from the top, so the places at
    // 10 and 90 stay white.
    EXPECT_EQ(shown(wide, EditorXMLConstants::valueImageScaleFitToScreen), u"rrbb  "_s);
    EXPECT_EQ(shown(wide, EditorXMLConstants::valueImageScaleFitToWidth), u"rrbb  "_s);
    EXPECT_EQ(shown(wide, EditorXMLConstants::valueImageScaleStretch), u"rrbbrr"_s);
    // These keep the height of 100 and the width of 200. The box shows the left half, which is all
    // red; a centred picture would show both colours.
    for (const int type : { EditorXMLConstants::valueImageScaleActual, EditorXMLConstants::valueImageScaleFitToHeight,
             EditorXMLConstants::valueImageRepeatFill, EditorXMLConstants::valueImageScaleFillScreen })
        EXPECT_EQ(shown(wide, type), u"rrrrrr"_s) << type;
    const QSize small(50, 50);
    // 50 x 50 is centred, from 25 to 75 both ways, so only the two inner places meet it.
    EXPECT_EQ(shown(small, EditorXMLConstants::valueImageScaleActual), u" rb   "_s);
    EXPECT_EQ(shown(small, EditorXMLConstants::valueImageScaleFillScreen), u"rrbbrr"_s);
}

TEST_F(Pictures, ScaleAndEncode)
{
    QImage picture(200, 100, QImage::Format_RGB32);
    picture.fill(0x336699);
    const auto [scaled, scale] = EditorUtil::scaleBitmap(picture, 50, 50);
    // The smaller of 50 / 200 and 50 / 100 counts, so that both sides fit.
    EXPECT_EQ(scale, 0.25);
    EXPECT_EQ(scaled.size(), QSize(50, 25));
    EXPECT_EQ(scaled.pixel(0, 0), 0xff336699);
    EXPECT_EQ(scaled.pixel(49, 24), 0xff336699);
    EXPECT_TRUE(EditorUtil::scaleBitmap(picture, 0, 50).bmpd.isNull());
    EXPECT_EQ(QImage::fromData(EditorUtil::encodePNGBitmap(picture)), picture);
    EXPECT_TRUE(EditorUtil::encodePNGBitmap({}).isEmpty());
}

TEST(EditorUtil, FitsSizesIntoBoxes)
{
    // Sizes shrink to fit but are not enlarged: 40 x 30 stays as it is. A box without width or a
    // width that is no number gives 0 x 0, but a width of 0 still lets the height shrink from 200
    // to 100.
    const struct {
        QSizeF size, box, fitted;
    } cases[] {
        { { 200, 100 }, { 100, 100 }, { 100, 50 } },
        { { 50, 100 }, { 100, 100 }, { 50, 100 } },
        { { 100, 100 }, { 50, 50 }, { 50, 50 } },
        { { 40, 30 }, { 100, 100 }, { 40, 30 } },
        { { 100, 100 }, { 100, 200 }, { 100, 100 } }, // a square stays one
        { { 100, 100 }, { 0, 50 }, { 0, 0 } },
        { { 0, 200 }, { 100, 100 }, { 0, 100 } },
        { { notANumber, 200 }, { 100, 100 }, { 0, 0 } },
    };
    for (const auto& [size, box, fitted] : cases) {
        const VOSize result = Util::calculateAspectRatio(size.width(), size.height(), box.width(), box.height());
        EXPECT_EQ(QSizeF(result.width(), result.height()), fitted) << size.width() << " x " << size.height();
    }
}

TEST(EditorUtil, FindsTheLargestFontThatFits)
{
    const QString text = u"1250 litres"_s;
    // 16 is the answer when there is no box or no text. Otherwise sizes run from 8, even if the
    // text is still too wide, up to 24; a height of 0 sets no limit.
    EXPECT_EQ(Util::adjustFontSizeToFit(text, 0, 0, {}).size, 16);
    EXPECT_EQ(Util::adjustFontSizeToFit({}, 70, -3, {}).size, 16);
    EXPECT_EQ(Util::adjustFontSizeToFit({}, 70, -3, {}).w, 70);
    EXPECT_EQ(Util::adjustFontSizeToFit(text, 5, 100, {}).size, 8);
    EXPECT_EQ(Util::adjustFontSizeToFit(text, 1000, 0, {}).size, 24);
    const Util::FittedFont tight = Util::adjustFontSizeToFit(text, 60, 40, {});
    EXPECT_LT(tight.w, 60);
    EXPECT_GT(Util::adjustFontSizeToFit(text, tight.w + 12, 40, {}).size, tight.size);
}

TEST_F(ToolkitStage, PlacesDropDownsBesideTheirAnchor)
{
    const auto sized = [](double width, double height) {
        auto view = make<CustomSprite>();
        view->setSize(width, height);
        return view;
    };
    const auto list = sized(100, 80);
    // The list opens 1 below the anchor: 100 + 30 + 1 = 131. Centred, it starts at 200 + 20 - 50 =
    // 170; aligned right, at 200 + 40 - 100 = 140. At 550 it would pass the bottom of the 600 high
    // stage and goes above, to 550 - 80 - 1 = 469. At 760 it is pushed back to 800 - 100 = 700.
    const struct {
        QPointF anchor;
        QString alignment;
        QPointF place;
    } cases[] {
        { { 200, 100 }, u"C"_s, { 170, 131 } }, { { 200, 100 }, u"L"_s, { 200, 131 } }, { { 200, 100 }, u"R"_s, { 140, 131 } },
        { { 200, 550 }, u"L"_s, { 200, 469 } }, // above
        { { 760, 100 }, u"L"_s, { 700, 131 } }, // not beyond the edge
    };
    // Names go by position: place is the anchor's point, expected is where the list should land.
    for (const auto& [place, alignment, expected] : cases) {
        const auto anchor = stage().addChild(sized(40, 30));
        anchor->move(place.x(), place.y());
        // True means below the anchor, false above it.
        EXPECT_EQ(EditorUtil::positionDropDown(list, anchor, 40, 30, alignment), place.y() < 500);
        EXPECT_EQ(QPointF(list->x(), list->y()), expected);
    }
    EXPECT_TRUE(EditorUtil::positionDropDown(list, &stage(), 40, 30));
}

TEST(EditorUtil, CopiesListsWithTheirCycles)
{
    // An empty list gives no copy at all, so callers must expect null.
    EXPECT_FALSE(Util::cloneArray(list({})));
    const auto entry = record({ { u"level"_s, 5 } });
    const auto source = list({ entry });
    entry->set(u"all"_s, source);
    const auto copy = Util::cloneArray(source);
    copy->at(0).as<Record>()->set(u"level"_s, 9);
    EXPECT_EQ(entry->get(u"level"_s), Value(5));
    // The cycle is rebuilt within the copy: its entry leads back to the copy, not to the source.
    EXPECT_EQ(copy->at(0)[u"all"_s], Value(copy));
    copy->clear(); // cycles are their maker's to open
    source->clear();
}

} // namespace

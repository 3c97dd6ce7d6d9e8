/*
 * Draws the strokes that can lie along the four sides of a title or subtitle and checks their
 * place, their colour and their entrance. around() builds a slide with one set of strokes and
 * hands back the border of the chosen text, from which a test reads each side's bounds or starts
 * playAnimation(). Time moves only through headless.advance(), so states between the start and the
 * end of an entrance can be measured exactly.
 */
#include "element_scene.h"
#include "presentation/elements/text/text_border.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

class TextBorders : public ElementScene {
protected:
    // Gives null when the text ends up without a border. Each call shows a new slide, so fields
    // and strokes have to be fetched again after it.
    TextBorder* around(const QString& items, const QString& text = u"subtitletext"_s, const QString& shown = u"true"_s)
    {
        show(texts(u"Save !!water!! today"_s) + uR"(<textborders show="%1"><%2><set>%3</set></%2></textborders>)"_s.arg(shown, text, items));
        return (text == u"titletext" ? title() : subtitle()).textBorder();
    }
};

} // namespace

TEST_F(TextBorders, LieOnTheirSidesInTheHighlightColourAndKeepTheTextClear)
{
    const TextBorder* border
        = around(uR"(<a position="top" width="auto" height="4" anchor="center" y="9"/><a position="left" width="30" height="auto" x="7" y="0"/>
        <a position="bottom" width="200" height="6" x="10" y="9"/><a position="right" width="10" height="50" x="7"/>)"_s);
    const double height = subtitle().height();
    // A stroke uses its offset along its side and ignores the one across it: the top stroke stays
    // at 2 despite y="9", and the right one at 819 - 10 = 809 despite x="7". auto means the full
    // length of the side.
    EXPECT_EQ(border->topBorder()->rectBounds(), QRectF(0, 2, 819, 4));
    EXPECT_EQ(border->leftBorder()->rectBounds(), QRectF(0, 0, 30, height));
    EXPECT_EQ(border->bottomBorder()->rectBounds(), QRectF(10, height - 6, 200, 6));
    EXPECT_EQ(border->rightBorder()->rectBounds(), QRectF(809, -1, 10, 50));
    subtitle().resize();
    // The left stroke is 30 wide and pushes the padding out to 30, while 10 on the right fits
    // within the usual 20.
    EXPECT_EQ(std::pair(subtitle().paddingLeft(), subtitle().paddingRight()), std::pair(30, 20));
    EXPECT_EQ(headless.pixel(15, subtitle().parent()->y() + 20), 0x0000ffu);
}

TEST_F(TextBorders, AreLeftOutWhereTheyHaveNoPlace)
{
    const QString bottom = uR"(<a position="bottom" width="auto" height="4"/>)"_s;
    EXPECT_FALSE(around(bottom, u"titletext"_s)); // above a subtitle
    EXPECT_FALSE(around(uR"(<a position="middle"/>)"_s));
    EXPECT_FALSE(around(bottom, u"subtitletext"_s, u"false"_s));
    subtitle().hideText(false);
    EXPECT_FALSE(subtitle().textBorder());
}

TEST_F(TextBorders, FollowTheCharactersOfTheirAnchor)
{
    // Both anchors mean the word "water", characters 5 to 9 of "Save water today": one finds the
    // highlight, the other counts five characters from position 5.
    for (const QString& anchor : { uR"(anchor="highlightX")"_s, uR"(anchor="5" width="5char")"_s }) {
        const QRectF stroke = around(uR"(<a position="top" height="4" %1/>)"_s.arg(anchor), u"titletext"_s)->topBorder()->rectBounds();
        const TextField& field = *title().textField();
        EXPECT_NEAR(stroke.left(), field.x() + field.characterBox(5).left(), 12);
        EXPECT_NEAR(stroke.right(), field.x() + field.characterBox(9).right(), 12);
    }
}

TEST_F(TextBorders, EnterFromWhereTheirAnimationSays)
{
    // The stroke rests at 10, 2 and measures 200 by 6. A move starts transparent, 20 above or
    // below its place or at an edge of the text (0 or 819). A growth starts opaque with one scale
    // at 0; growTop begins at 2 + 6 = 8 and growLeft at 10 + 200 = 210, so that the far edge stays
    // put. An unknown easer must not stop any of them.
    const struct {
        QString name;
        double x, y, alpha, scaleX, scaleY;
    } cases[] { { u"moveBottom"_s, 10, -18, 0, 1, 1 }, { u"moveTop"_s, 10, 22, 0, 1, 1 }, { u"moveRight"_s, 0, 2, 0, 1, 1 },
        { u"moveLeft"_s, 819, 2, 0, 1, 1 }, { u"growBottom"_s, 10, 2, 1, 1, 0 }, { u"growTop"_s, 10, 8, 1, 1, 0 }, { u"growRight"_s, 10, 2, 1, 0, 1 },
        { u"growLeft"_s, 210, 2, 1, 0, 1 } };
    for (const auto& start : cases) {
        TextBorder* border
            = around(uR"(<a position="top" x="10" y="0" width="200" height="6" easer="unheard of" animation="%1"/>)"_s.arg(start.name));
        const auto state
            = [stroke = border->topBorder()] { return std::array { stroke->x(), stroke->y(), stroke->alpha(), stroke->scaleX(), stroke->scaleY() }; };
        border->playAnimation();
        EXPECT_EQ(state(), (std::array { start.x, start.y, start.alpha, start.scaleX, start.scaleY })) << qPrintable(start.name);
        headless.advance(1050);
        EXPECT_EQ(state(), (std::array<double, 5> { 10, 2, 1, 1, 1 }));
    }
}

TEST_F(TextBorders, EnterOneAfterAnotherAndEndOnceWhenRestarted)
{
    TextBorder* border
        = around(uR"(<a position="top" aorder="2" animation="internal" adelay="0.2"/><a position="left" aorder="10" aduration="0.5"/>)"_s);
    const int& ends = count(*border, Event::Complete);
    border->playAnimation();
    headless.advance(400);
    border->playAnimation();
    headless.advance(650);
    // The stroke with aorder 10 enters before the one with 2, so the values are not ranked as
    // rising numbers. The left one takes 500 ms and the top one waits 200 more, so it is still
    // invisible 650 ms after the restart. The interrupted run adds no end.
    EXPECT_EQ(std::tuple(border->leftBorder()->alpha(), border->topBorder()->alpha(), ends), std::tuple(1.0, 0.0, 0));
    headless.advance(2000);
    EXPECT_EQ(std::pair(border->topBorder()->alpha(), ends), std::pair(1.0, 1));
}

TEST_F(TextBorders, EachClipDrawsItselfAndIsWholeBeforeAndAfter)
{
    for (const char* name : { "mcBrushStroke", "mcScribbled", "mcBottomCircleLine", "mcZaggedLine", "mcReducingCircle" }) {
        SCOPED_TRACE(name);
        TextBorder* border
            = around(uR"(<a position="bottom" shape="%1" x="0" y="0" width="600" animation="internal"/>)"_s.arg(QLatin1StringView(name)));
        const TextBorderSprite& stroke = *border->bottomBorder();
        EXPECT_EQ(stroke.y() + stroke.height(), subtitle().height());
        // Counts the pixels in the full highlight colour within the stroke's bounds; blended
        // pixels at soft edges are left out. Comparing with the count at rest shows a partial
        // drawing without knowing the shape.
        const auto ink = [&] {
            const QImage seen = headless.picture().copy(QRectF(stroke.toStage({}), stroke.rectBounds().size()).toRect());
            int pixels = 0;
            for (int i = 0; i < seen.width() * seen.height(); ++i)
                pixels += seen.pixel(i % seen.width(), i / seen.width()) == 0xff0000ff;
            return pixels;
        };
        const int whole = ink();
        border->playAnimation();
        headless.advance(300);
        EXPECT_GT(ink(), 0);
        EXPECT_LT(ink(), whole);
        headless.advance(1000);
        EXPECT_EQ(ink(), whole);
    }
}

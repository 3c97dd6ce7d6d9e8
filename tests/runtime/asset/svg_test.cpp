/*
 * Draws small SVG documents on a headless stage and compares single pixels with colours worked out
 * by hand. pictureOf() wraps the content in an svg element, parses it and returns a sprite ready
 * for the stage. What a document asks for and does not get is read from the log.
 */
#include "runtime/asset/svg.h"

#include "printers.h"
#include "runtime/host/headless_stage.h"
#include "runtime/object/log.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

Ref<Sprite> pictureOf(const QString& content, const QString& attributes = uR"(width="40" height="40")"_s)
{
    return SvgPicture(parseXml(u"<svg %1>%2</svg>"_s.arg(attributes, content)), u"sample"_s).instance();
}

TEST(Svg, DrawsAsItIsMeant)
{
    // Some of the values can be worked out. The half transparent red over white leaves 255 - 128 =
    // 127, 0x7f, of green and blue. A group of opacity .2 is blended as a whole to 255 * .8 = 204,
    // 0xcc; shapes blended one by one would be darker where they overlap. A line .25 wide covers a
    // quarter of its pixel, which leaves 0xbf. The single dash length 18 also serves as the gap,
    // and the middle of the diagonal, some 28 along, falls into that gap.
    const struct {
        const char* content;
        quint32 middle; // the pixel at 20, 20
        quint32 corner; // at 2, 2
    } cases[] {
        { R"x(<rect y="20" width="15" height="10" transform="translate(10-5)"/>)x", 0, 0xffffff },
        { R"x(<polygon points="10,40 30-5 30,40"/>)x", 0, 0xffffff },
        { R"x(<rect width="40" height="40" fill="transparent"/>)x", 0xffffff, 0xffffff },
        { R"x(<rect width="40" height="40" fill="rgb(100%,0%,0%)"/>)x", 0xff0000, 0xff0000 },
        { R"x(<rect width="40" height="40" fill="#ff000080"/>)x", 0xff7f7f, 0xff7f7f },
        { R"x(<g color="rgba(0,0,255,1)"><circle cx="20" cy="20" r="5" fill="currentColor"/></g>)x", 0x0000ff, 0xffffff },
        { R"x(<rect width="9" height="9" fill="url('#g')"/><linearGradient id="g"><stop stop-color="lime"/></linearGradient>)x", 0xffffff, 0x00ff00 },
        { R"x(<g opacity=".2"><rect width="40" height="40"/><circle cx="20" cy="20" r="5"/></g>)x", 0xcccccc, 0xcccccc },
        { R"x(<path d="M20 20h0" stroke="#000" stroke-width="6" stroke-linecap="round"/>)x", 0, 0xffffff },
        { R"x(<path d="M0 20.5h40" stroke="#000" stroke-width=".25"/>)x", 0xbfbfbf, 0xffffff },
        { R"x(<path d="M0 0H40V40H0ZM10 10H30V30H10Z"/>)x", 0, 0 },
        { R"x(<path d="M0 0H40V40H0ZM10 10H30V30H10Z" fill-rule="evenodd"/>)x", 0xffffff, 0 },
        { R"x(<defs><rect id="r" width="9" height="9"/></defs><use href="#r" x="15" y="15" fill="red"/>)x", 0xff0000, 0xffffff },
        { R"x(<clipPath id="c"><circle cx="20" cy="20" r="9"/></clipPath><rect width="40" height="40" clip-path="url(#c)"/>)x", 0, 0xffffff },
        { R"x(<path d="M0 0L40 40" stroke="#000" stroke-width="4" stroke-dasharray="18"/>)x", 0xffffff, 0 },
        { R"x(<style>.a, .b { fill: blue }</style><rect class="b" fill="red" width="9" height="9"/>)x", 0xffffff, 0x0000ff },
    };
    for (const auto& [content, middle, corner] : cases) {
        HeadlessStage headless;
        headless->addChild(pictureOf(QString::fromUtf8(content)));
        EXPECT_EQ(headless.pixel(20, 20), middle) << content;
        EXPECT_EQ(headless.pixel(2, 2), corner) << content;
    }
}

TEST(Svg, CentresAViewBoxOfAnotherShape)
{
    HeadlessStage headless;
    // The scale is the smaller of 40 / 10 and 20 / 10, so the square is 20 wide and has a margin
    // of 10 on either side.
    headless->addChild(pictureOf(uR"(<rect width="10" height="10"/>)"_s, uR"(width="40" height="20" viewBox="0 0 10 10")"_s));
    EXPECT_EQ(headless.pixel(9, 10), 0xffffffu);
    EXPECT_EQ(headless.pixel(10, 10), 0u);
}

TEST(Svg, SaysWhatItLeavesOutAndStaysBounded)
{
    QStringList logged;
    setLogSink([&](const QString& line) { logged += line; });
    // Two texts are named once.
    pictureOf(uR"x(<text>A</text><text>B</text><rect width="1" height="1" filter="url(#f)"/>)x"_s);
    EXPECT_EQ(logged, QStringList { u"The picture sample is drawn without filter, text"_s });
    // The clip refers to itself, which must not lead to an endless descent. The blend mode is the
    // usual one, so nothing is lost and it is not named.
    pictureOf(uR"x(<clipPath id="c"><path clip-path="url(#c)"/></clipPath>
        <g clip-path="url(#c)" style="transform: scale(2); paint-order: stroke; mix-blend-mode: normal"/>)x"_s);
    EXPECT_EQ(logged.takeLast(), u"The picture sample is drawn without clips of clips, paint-order, transforms in styles"_s);

    QString doubling;
    // Every group uses the next one twice, so g0 alone would reach g30 2^30 times, over a billion,
    // if all were followed.
    for (int i = 0; i < 30; ++i)
        doubling += uR"(<g id="g%1"><use href="#g%2"/><use href="#g%2"/></g>)"_s.arg(i).arg(i + 1);
    HeadlessStage headless;
    headless->addChild(pictureOf(doubling, uR"(width="1e99" height="10")"_s));
    EXPECT_EQ(headless.pixel(5, 5), 0xffffffu);
    // takeLast() had left one line, so this picture added exactly one.
    EXPECT_EQ(logged.size(), 2);

    QString dots;
    for (int i = 0; i < 14; ++i)
        dots += uR"(<g id="g%1"><use href="#g%2"/><use href="#g%2"/></g>)"_s.arg(i).arg(i + 1);
    dots += uR"(<path id="g14" d="M0 0H90" stroke="red" stroke-linecap="round" stroke-dasharray=".02"/>)"_s;
    headless->addChild(pictureOf(dots, uR"(width="100" height="100")"_s));
    EXPECT_TRUE(logged.takeLast().contains(u"too much"_s));
    setLogSink({});
}

} // namespace

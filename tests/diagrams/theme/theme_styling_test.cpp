/*
 * Checks which theme colour each part of a shape and each kind of text receives. Every test sets
 * up a DiagramLook, applies it to a small item written as XML, and reads the colours back from the
 * artwork or the text formats. The result depends on the item's own attributes, on the holder
 * around it and on the style and shape selected in the look, so most cases differ from a neighbour
 * in just one of these.
 */
#include "diagrams/theme/theme_styling.h"

#include "diagrams/diagram_test.h"

namespace rillex::diagrams {
namespace {

class ThemeStyling : public DiagramTest {
protected:
    ThemeStyling()
    {
        // Names the style in which a shape's holder gives no ground to what lies on it: Outline in
        // general, but Solid for Ring. The cases with heldIcon rely on both entries.
        model().xmlDiagramSupportedShapeStyle.standard = xml(R"(<shapes onHolderNone="Outline"><Ring onHolderNone="Solid"/></shapes>)");
    }

    // Where there are two elements, the outer one is its holder.
    Xml itemIn(const char* text)
    {
        // Kept in a member so that the holder still exists when the returned child is styled. The
        // next call replaces it, so only one item can be in use at a time.
        _outer = xml(text);
        return _outer.hasElements() ? _outer.elements().first() : _outer;
    }

    // Gives the item the default rich text, without which there would be no text formats to
    // colour.
    static Xml withRichText(Xml item)
    {
        item.append(parseXml(model().strDefaultText));
        return item;
    }

    DiagramLook look { .theme = theme(), .defaultStyle = u"Solid"_s };

private:
    Xml _outer;
};

TEST_F(ThemeStyling, ColoursThePathsOfAShapeByTheirNames)
{
    struct Case {
        const char* item;
        const char* style;
        const char* shape;
        const char* colors; // of path1, path3, bgColor, a path on the holder, and another one
    };
    const char* heldIcon = R"(<fxg onHolder="true"><fxg type="Icons" color="color2"/></fxg>)";
    // color7 gets the colours of color1, while a literal such as 0x123456 is used as it is for
    // path1 and path3. A custom image keeps all its own colours. The held icon shows the three
    // ways to lose the ground: the style Outline, the shape Ring under Solid, and the shape Empty.
    // Each turns 0xeeeeee into 0x00cc00. With acceptedStyles="Solid" the item stays Solid although
    // the look says Outline, so its icon keeps the colours for a holder.
    const Case cases[] = {
        { R"(<fxg color="color1"/>)", "Solid", "", "0xff0000 0x550000 0xfafafa 0xFFFFFF own" },
        { R"(<fxg color="color2"/>)", "Solid", "", "0x00ff00 0x00aa00 0xfafafa 0xeeeeee own" },
        { R"(<fxg color="color7"/>)", "Solid", "", "0xff0000 0x550000 0xfafafa 0xFFFFFF own" },
        { R"(<fxg color="bgColor2"/>)", "Solid", "", "0xfafafa 0xfafafa 0xfafafa 0xFFFFFF own" },
        { R"(<fxg color="0x123456"/>)", "Solid", "", "0x123456 0x123456 0xfafafa 0xFFFFFF own" },
        { R"(<fxg color="color1" name="customImage"/>)", "Solid", "", "own own own own own" },
        { heldIcon, "Solid", "", "0xeeeeee 0xdddddd 0xfafafa 0xeeeeee own" },
        { heldIcon, "Outline", "", "0x00cc00 0x00aa00 0xfafafa 0xeeeeee own" }, // on the ground its green is too pale
        { heldIcon, "Solid", "Ring", "0x00cc00 0x00aa00 0xfafafa 0xeeeeee own" },
        { R"(<fxg acceptedStyles="Solid"><fxg type="Icons" color="color2"/></fxg>)", "Outline", "", "0xeeeeee 0xdddddd 0xfafafa 0xeeeeee own" },
        { R"(<fxg name="Empty" onHolder="true"><fxg type="Icons" color="color2"/></fxg>)", "Solid", "Empty",
            "0x00cc00 0x00aa00 0xfafafa 0xeeeeee own" },
    };
    for (const Case& each : cases) {
        QString paths;
        for (const char* name : { "name='path1'", "name='path3'", "name='bgColor'", "name='path2' onHolder='true'", "name='shine'" })
            paths += u"<Path %1><fill><SolidColor color='own'/></fill></Path>"_s.arg(QLatin1String(name));
        const Xml artwork = parseXml(u"<Graphic><Group>%1</Group></Graphic>"_s.arg(paths));
        // The look is shared by all cases, so both fields are set anew in each round.
        look.defaultStyle = QLatin1String(each.style);
        look.selectedShape = QLatin1String(each.shape);
        applyFXGThemeStyle(nullptr, itemIn(each.item), artwork, look);
        EXPECT_EQ(valuesOf(artwork.descendants(u"SolidColor"_s), PROP_COLOR), QLatin1String(each.colors)) << each.item << each.style;
    }
}

TEST_F(ThemeStyling, ColoursATextByItsTypeAndItsGround)
{
    // A title ignores color="color2" but follows itemColor and bgColor; a number follows its
    // color. For a body the ground counts: on a holder it is 0xeeeeee, off it 0x898989, and
    // onHolder on the text itself doesn't help when its group isn't on one. A holder with alpha
    // 0.2 is too faint to be a ground for white, so 0xFFFFFF becomes 0x101010, while the colour
    // for highlighted runs stays 0x333333.
    const std::array<const char*, 3> cases[] = {
                                                 // the item, its colour, and that of its highlighted runs
        { R"(<text type="title" color="color2"/>)", "0x676767", "0x777777" },
        { R"(<text type="title" itemColor="color3"/>)", "0x0000ff", "0x777777" },
        { R"(<text type="title" color="bgColor"/>)", "0xfafafa", "0x777777" },
        { R"(<text type="number" color="color2"/>)", "0x00ff00", "0xffaa00,0xffbb00" },
        { R"(<text type="highlight" color="color2"/>)", "0x444444", "0x555555" },
        { R"(<fxg type="TextPlaceholders" onHolder="true"><text type="body" color="color2"/></fxg>)", "0xeeeeee", "0x343434" },
        { R"(<fxg type="TextPlaceholders"><text type="body" color="color2" onHolder="true"/></fxg>)", "0x898989", "" },
        { R"(<fxg type="TextPlaceholders" onHolder="true" color="color3"><text type="body" color="color1"/></fxg>)", "0xFFFFFF", "0x333333" },
        { R"(<fxg type="TextPlaceholders" onHolder="true" color="color3" alpha="0.2"><text type="body" color="color1"/></fxg>)", "0x101010",
            "0x333333" },
        { R"(<text type="number" color="color2" numberAnimation="Roll" onHolder="true"/>)", "0x00ff00", "0x343434" },
        { R"(<fxg type="TextPlaceholders"><text type="placeholderText" color="color2"/></fxg>)", "0x898989", "0xffaa00,0xffbb00" }, // else too pale
        { R"(<fxg type="TextPlaceholders"><text type="placeholderText" color="color3"/></fxg>)", "0x0000ff", "0xffaa00,0xffbb00" },
    };
    for (const auto& [text, color, highlight] : cases) {
        const Xml item = withRichText(itemIn(text));
        applyTextThemeStyle(nullptr, item, look);
        EXPECT_EQ(valuesOf(textFormatsOf(item), PROP_TEXT_COLOR), QLatin1String(color)) << text;
        EXPECT_EQ(getFontHighlightColor(item, look), QLatin1String(highlight)) << text;
    }
}

TEST_F(ThemeStyling, ATextOnTheBandTakesInnerColours)
{
    look.fontStyles = xml(R"(<fonts><graphicsBody fontFamily="Bitter" fontStyle="bold"/></fonts>)");
    // The texts alternate between the two sides. With the band at the bottom, node1's text lies on
    // it and turns white while node2's keeps 0x888888; with the band at the top it is the other
    // way round.
    const std::array<QString, 3> cases[] = { { u"node1"_s, STR_BOTTOM, u"0xFFFFFF"_s }, { u"node2"_s, STR_BOTTOM, u"0x888888"_s },
        { u"node1"_s, STR_TOP, u"0x888888"_s }, { u"node2"_s, STR_TOP, u"0xFFFFFF"_s } };
    for (const auto& [node, side, color] : cases) {
        look.band = { side, STR_HORIZONTAL, u"1_alternative_0,2_left_top_1;2_left_top_0"_s };
        const Xml item = withRichText(parseXml(uR"(<text type="body" color="color1" nodeItemId="2" belongTo="%1"/>)"_s.arg(node)));
        applyTextThemeStyle(nullptr, item, look);
        EXPECT_EQ(valuesOf(textFormatsOf(item), PROP_TEXT_COLOR), color);
        EXPECT_EQ(getFontHighlightColor(item, look), color == u"0xFFFFFF" ? u"0x333333"_s : QString()); // the fixture's bodies have none
        // The font family goes into the text formats, whereas the weight becomes an attribute of
        // the item. Both apply on and off the band.
        EXPECT_EQ(valuesOf(textFormatsOf(item), PROP_TEXT_FONT) + item.attribute(u"fontWeight"_s), u"Bitterbold"_s);
    }
}

} // namespace
} // namespace rillex::diagrams

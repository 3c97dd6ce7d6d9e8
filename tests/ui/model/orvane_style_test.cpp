/*
 * Checks how style sheets become colours, text styles, button looks and design views, and then
 * whether the built-in sheet is complete and readable. Small sheets written into the tests replace
 * the built-in one where a single rule is examined. Results are read in two places: button looks
 * from the store in elements, and selector declarations from the shared StyleManager. The last
 * tests go through the real sheet and look for unknown colours, weak contrast and absent names.
 */
#include "ui/model/orvane_style.h"

#include "ui/model/vo/callout_vo.h"
#include "ui/model/vo/grid_vo.h"
#include "ui/model/vx_css.h"
#include "ui/ui_test.h"

namespace rillex::ui {

struct OrvaneStyleTest : UiTest {
    // An empty colour leaves the style its own; a colour name given here replaces it.
    Ref<Record> textStyle(const QString& name, FontForm form = FontForm::CFF, const QString& color = {})
    {
        return elements.styleModel->getTextStyle(name, form, color);
    }

    // What a sheet with these selectors makes of the first of them.
    Ref<Record> looksOf(const QString& name, const QString& selectors)
    {
        elements.init(StyleManager::instance(),
            parseXml(uR"(<vxstyles><uiColors><color name="grey700" value="0x7a7f7f"/><color name="odd" value="a"/></uiColors>
            <uiFontStyles><font name="plain" color="grey700" fontSize="14"/><font name="loud" color="none" fontSize="20"/></uiFontStyles>
            <styleSelectors>%1</styleSelectors>
            <buttonThemes><theme name="soft" color="grey700" defaultColor="grey700" textStyle="loud"/></buttonThemes></vxstyles>)"_s.arg(selectors)));
        return elements.buttonStyles->get(name);
    }
    // Here the selector keeps its dot, unlike a name in the button store.
    Value style(const QString& selector, const QString& key) { return StyleManager::instance().declaration(selector)->get(key); }
};

TEST_F(OrvaneStyleTest, AnswersColoursByTheirExactNames)
{
    EXPECT_EQ(VX::gtClr(u"primary"_s), 0xff543e);
    EXPECT_EQ(VX::gtClr(u"black"_s), 0x000000);
    // Case counts, so "Primary" is as unknown as "ochre". Both get a fixed odd colour instead of
    // an error.
    for (const QString& name : { u"Primary"_s, u"ochre"_s, u""_s })
        EXPECT_EQ(VX::gtClr(name), 0xaa41f7) << name.toStdString();
}

TEST_F(OrvaneStyleTest, AnswersTextStyles)
{
    const auto small = textStyle(u"heading4"_s);
    EXPECT_EQ(small->get(u"fontFamily"_s).toText(), u"Roberto_RegularCFF"_s);
    // The size stays the text from the sheet, while the colour has already been looked up and is a
    // number.
    EXPECT_EQ(small->get(u"fontSize"_s), Value(u"11"_s));
    EXPECT_EQ(small->get(u"color"_s), Value(0x7a7f7f));
    // The form of the font only decides whether the family name ends in CFF.
    EXPECT_EQ(textStyle(u"heading4"_s, FontForm::Plain)->get(u"fontFamily"_s).toText(), u"Roberto_Regular"_s);
    EXPECT_EQ(textStyle(u"lightTooltipText"_s, FontForm::CFF, u"primary"_s)->get(u"color"_s), Value(0xff543e));
    // An unknown name falls back to heading1, and the name in the record gives that away.
    EXPECT_EQ(textStyle(u"nobody's"_s)->get(u"name"_s).toText(), u"heading1"_s);
}

TEST_F(OrvaneStyleTest, ReadsLooksWithTheirNumbersAndStates)
{
    const auto looks = looksOf(u"solid_green_LARGE_rounded"_s,
        uR"(<selector name=".solid_green_LARGE_rounded"><style leftPadding="12" autoSize="true" empty="" code="0xff543e">
        <normalState bgColor="grey700"/><normalState bgAlpha="0.5"/></style></selector>
        <selector name=".small"><style/></selector><selector name=".bare"/>)"_s);
    // Attributes that read as numbers, hexadecimal ones too, become numbers. An empty one becomes
    // 0 and "true" stays text.
    EXPECT_EQ(looks->get(u"leftPadding"_s), Value(12));
    // The sheet gives neither this padding nor a gap, so both come from the defaults.
    EXPECT_EQ(looks->get(u"rightPadding"_s), Value(20));
    EXPECT_EQ(looks->get(u"gap"_s), Value(8));
    EXPECT_EQ(looks->get(u"autoSize"_s), Value(u"true"_s));
    EXPECT_EQ(looks->get(u"empty"_s), Value(0));
    EXPECT_EQ(looks->get(u"code"_s), Value(0xff543e));
    EXPECT_EQ(looks->get(u"textStyle"_s), Value(u"btnLabel"_s));
    // The default text style depends on the name: "small" gets the smaller label.
    EXPECT_EQ(elements.buttonStyles->get(u"small"_s)->get(u"textStyle"_s), Value(u"btnLabelSmall"_s));
    const Record* state = looks->get(u"normalState"_s).as<Record>();
    EXPECT_EQ(state->keys(), QStringList { u"bgAlpha"_s }) << "the later of two records counts";
    // A selector without a style element makes no button look.
    EXPECT_FALSE(elements.buttonStyles->has(u"bare"_s));
}

TEST_F(OrvaneStyleTest, LaterStylesOfASelectorReplaceEarlierOnes)
{
    // The first two selectors differ only in the order of their attributes, which decides which
    // colour is applied last.
    looksOf({}, uR"(<selector name=".a" textStyle="loud" color="grey700"/><selector name=".b" color="grey700" textStyle="loud"/>
        <selector name=".c" theme="soft"/><selector name=".d" defaultColor="grey700" skinClass="some.Skin"/>)"_s);
    EXPECT_EQ(style(u".a"_s, u"color"_s), Value(0x7a7f7f));
    // The colour grey700 is set first and then overwritten by the text style, whose colour "none"
    // is unknown. In the selector before it the order is reversed and grey700 wins.
    EXPECT_EQ(style(u".b"_s, u"color"_s), Value(0xaa41f7));
    EXPECT_EQ(style(u".b"_s, u"fontSize"_s), Value(u"20"_s));
    EXPECT_EQ(style(u".c"_s, u"defaultColor"_s), Value(0x7a7f7f)) << "a theme knows this colour, a selector the other one";
    // On a selector this attribute is not looked up as a colour but stays the plain name.
    EXPECT_EQ(style(u".d"_s, u"defaultColor"_s), Value(u"grey700"_s));
    EXPECT_EQ(style(u".d"_s, u"skinClass"_s), Value(u"some.Skin"_s));
    // This differs from an unknown name: the colour exists, and its unreadable value counts as 0.
    EXPECT_EQ(VX::gtClr(u"odd"_s), 0) << "a value that is no number is black";
}

TEST_F(OrvaneStyleTest, AddsADesignViewWithoutReplacingStyles)
{
    auto* model = as<OrvaneStyle>(elements.styleModel.get());
    model->setXmlDesignView(parseXml(uR"(<view>
        <callout name="tall" backgroundColor="white" backgroundAlpha="1" borderColor="primary" maxHeight="600">
            <header inherit="backgroundColor" backgroundColor="black" backgroundAlpha="0" separatorColor="grey300" height="40"/></callout>
        <grid name="tall"/><grid name="wide" hGap="4.9"/></view>)"_s));
    // The second view names the same callout without any attributes; had it replaced the first,
    // the height of 600 would be lost.
    model->setXmlDesignView(parseXml(uR"(<view><callout name="tall"/></view>)"_s));
    // A grid is called "tall" too, so the type asked for has to tell the two apart.
    const auto callout = elements.styleCache->get<CalloutVO>(u"tall"_s);
    ASSERT_TRUE(callout);
    EXPECT_EQ(callout->maxAllowedHeight, 600);
    // Because of inherit, the callout's white wins over the header's own black, and its alpha of 1
    // over the header's 0.
    EXPECT_EQ(callout->headerColor, u"white"_s);
    EXPECT_EQ(callout->headerAlpha, 1);
    EXPECT_EQ(callout->headerSeparateColor, 0xf0f0f0);
    // There is no footer in the view: its separator still has a colour, but its background name
    // stays empty.
    EXPECT_EQ(callout->footerSeparateColor, 0xf0f0f0);
    EXPECT_EQ(callout->footerColor, QString());
    // Gaps are whole pixels, with the fraction cut off: 4.9 becomes 4.
    EXPECT_EQ(elements.styleCache->get<GridVO>(u"wide"_s)->horizontalGap, 4);
}

// --- The built-in sheet

static double luminance(quint32 color)
{
    // Undoes the sRGB curve for one channel, because brightness adds up only in linear light. The
    // weights below sum to 1, so white gives 1 and black 0.
    const auto channel = [color](int shift) {
        const double value = ((color >> shift) & 0xff) / 255.0;
        return value <= 0.03928 ? value / 12.92 : std::pow((value + 0.055) / 1.055, 2.4);
    };
    return 0.2126 * channel(16) + 0.7152 * channel(8) + 0.0722 * channel(0);
}

TEST_F(OrvaneStyleTest, TheBuiltInSheetKnowsItsColoursAndKeepsTextsReadable)
{
    // Makes sure there is something to go through; an empty store would let the loops below pass
    // without a check.
    ASSERT_GT(elements.buttonStyles->names().size(), 130);
    for (const QString& name : elements.buttonStyles->names()) {
        for (const auto& [stateName, value] : *elements.buttonStyles->get(name)) {
            // States are the records among a look's values; paddings, sizes and the like are
            // passed over.
            const Record* state = value.as<Record>();
            if (!state)
                continue;
            const std::string place = (name + u' ' + stateName).toStdString();
            for (const auto& [key, color] : *state) {
                // Only keys ending in "Color" hold colour names. Such a name is unknown if it
                // yields the fallback colour.
                const bool isKnown = !key.endsWith(u"Color"_s) || VX::gtClr(color.toText()) != StyleModel::unknownColor;
                EXPECT_TRUE(isKnown) << place << ' ' << color.toText().toStdString();
            }
            const Value background = state->get(u"bgColor"_s);
            const Value alpha = state->get(u"bgAlpha"_s);
            // Contrast needs an opaque background. With an alpha below 1 it would depend on what
            // lies beneath; a missing alpha counts as opaque.
            if (background.isNone() || (!alpha.isNone() && alpha.toNumber() < 1))
                continue;
            // Adding 0.05 to both gives the usual contrast ratio: black on white has 1.05 / 0.05 =
            // 21.
            const double one = luminance(VX::gtClr(background.toText())) + 0.05;
            const double other = luminance(VX::gtClr(state->get(u"contentColor"_s).toText())) + 0.05;
            EXPECT_GT(std::max(one, other) / std::min(one, other), 2.8) << place; // white on "primaryHover" has little more
        }
    }
}

TEST_F(OrvaneStyleTest, TheBuiltInSheetHasWhatTheCodeAsksFor)
{
    for (const QString& name : { VXCss::heading1, VXCss::btnLabel, VXCss::popupDescription, VXCss::captionText, VXCss::labelText,
             u"calloutDarkSubHeading"_s, u"LargeSubHeadingDark"_s })
        EXPECT_EQ(textStyle(name)->get(u"name"_s).toText(), name);
    for (const QString& name : { u"darkGreyRoundedBtn"_s, u"propertyCalloutToggleBtn"_s, u"primaryRoundedBtn"_s, u"lightDropDownButton"_s,
             u"checkBox"_s, u"lightTextField"_s, u"searchTextField"_s })
        EXPECT_TRUE(elements.buttonStyles->has(name)) << name.toStdString();
}

} // namespace rillex::ui

/*
 * Drives the one shared model of the interface and reads it back, partly through the VX helpers,
 * which look up fonts, theme texts and anchors in the same state. The fixture prepares that
 * instance for each test, because it outlives them and a second one can't be made. Fonts have to
 * be set before a theme that names them.
 */
#include "ui/model/vx_elements_model.h"

#include "ui/ui_test.h"

namespace rillex::ui {

using VXElementsModelTest = UiTest;

TEST_F(VXElementsModelTest, HasOneInstance)
{
    try {
        // The constructor has to throw; FAIL is reached only when it returns.
        VXElementsModel another(nullptr);
        FAIL();
    } catch (const Error& error) {
        EXPECT_EQ(error.message(), u"Invalid Singleton access.Use VXElementsModel.instance"_s);
    }
}

TEST_F(VXElementsModelTest, KeepsTheWholePartOfTheScaleButNeverLetsIconsVanish)
{
    // The ratio loses its fraction: 2.9 becomes 2 and 0.75 becomes 0. The icon scale stops at 1,
    // since icons drawn at 0 would have no size.
    elements.setApplicationScaleRatio(2.9);
    EXPECT_EQ(elements.applicationScaleRatio(), 2);
    elements.setApplicationScaleRatio(0.75);
    EXPECT_EQ(elements.applicationScaleRatio(), 0);
    EXPECT_EQ(elements.iconScale(), 1);
}

TEST_F(VXElementsModelTest, HandsOutCopiesOfDocuments)
{
    Xml theme = parseXml(u"<theme mood=\"calm\"/>"_s);
    elements.setXmlCurrentTheme(theme);
    // Changing the document that was passed in, or the one handed out, must leave the model's own
    // at "calm".
    theme.setAttribute(u"mood"_s, u"wild"_s);
    Xml mine = elements.xmlCurrentTheme();
    mine.setAttribute(u"mood"_s, u"sad"_s);
    EXPECT_EQ(elements.xmlCurrentTheme().attribute(u"mood"_s), u"calm"_s);
    elements.setXmlCurrentTheme({});
    EXPECT_FALSE(elements.xmlCurrentTheme());
}

TEST_F(VXElementsModelTest, GathersFonts)
{
    elements.setXmlFonts(parseXml(uR"(<fonts><font name="A" fontStyle="BoldItalic"/><font name="B" displayName="old"/></fonts>)"_s));
    // The second list replaces B but leaves A known. The fallback for the unknown C is B, the
    // first font of the latest list, and not the older A.
    elements.setXmlFonts(parseXml(uR"(<fonts><font name="B" displayName="new" fontStyle="Bold"/></fonts>)"_s));
    EXPECT_TRUE(elements.arrFonts().value(u"A"_s).isBoldItalic);
    EXPECT_EQ(elements.arrFonts().value(u"B"_s).displayName, u"new"_s);
    EXPECT_FALSE(elements.arrFonts().value(u"B"_s).isItalic);
    EXPECT_EQ(VX::getFont(u"C"_s).name, u"B"_s) << "the first of the present list";
    EXPECT_EQ(logged, QStringList { u"C is missing in the fontList"_s });
}

TEST_F(VXElementsModelTest, ReadsTheTextsOfATheme)
{
    elements.setXmlFonts(parseXml(uR"(<fonts><font name="A"/><font name="B" fontStyle="bold"/></fonts>)"_s));
    elements.setXmlCurrentTheme(parseXml(uR"(<theme><textProperties><title fontFamily="B" size="24"/></textProperties></theme>)"_s));
    const TextPropertyVO title = VX::getThemeTextProp(u"title"_s);
    EXPECT_EQ(title.name, u"title"_s);
    EXPECT_TRUE(title.fontFamily.isBold);
    EXPECT_EQ(title.attributes.value(u"size"_s), u"24"_s);
    EXPECT_EQ(VX::getThemeTextProp(u"footnote"_s).name, QString());
    elements.setXmlCurrentTheme({});
}

TEST_F(VXElementsModelTest, ForgetsAnchorsThatLeaveTheStage)
{
    Sprite* one = stage->addChild(make<Sprite>());
    one->setName(u"one"_s);
    Sprite* title = stage->addChild(make<Sprite>());
    title->setName(u"titletext"_s);
    VX::addToOBoardingCache(u"one"_s, one);
    VX::addToOBoardingCache(u"titletext"_s, title);
    // These references keep both sprites alive, so "one" is forgotten for leaving the stage and
    // not for being destroyed.
    const Ref<Sprite> held[] { one, title };
    stage->removeChildren();
    EXPECT_FALSE(elements.arrHighlightables().value(u"one"_s));
    EXPECT_TRUE(elements.arrHighlightables().value(u"titletext"_s));
}

} // namespace rillex::ui

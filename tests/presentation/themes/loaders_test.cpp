/*
 * Runs the component theme loader and the font loader, each reached through instance(), inside a
 * hosted document. Completion callbacks append words to one list, ends, so the joined list shows
 * both which requests completed and in what order. Answers from the local server need settle()
 * before the list is read. Themes that are already held, or that the host supplies, are expected
 * within the call itself.
 */
#include "local_server.h"
#include "presentation/hosted_document.h"
#include "presentation/themes/component_theme_loader.h"
#include "presentation/themes/font_loader.h"
#include "runtime/text/fonts.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

struct Loaders : HostedDocument {
    Callback<> noting(const QString& word)
    {
        return [this, word] { ends.append(word); };
    }

    ComponentThemeLoader& themes = ComponentThemeLoader::instance();
    QStringList ends;
};

} // namespace

TEST_F(Loaders, ThemeRequestsQueueAndPassOverWhatFails)
{
    // Each theme carries the path it was requested by as its first colour, so a colour tells which
    // file it came from. The answer for /broken is cut off and cannot be parsed.
    LocalServer server([](const LocalServer::Request& request) {
        return LocalServer::ok(
            request.target == "/broken" ? "<theme" : R"(<theme name="other"><items color=")" + request.target + R"(,0x1|0x2"/></theme>)");
    });
    diagrams->root = server.address();
    diagrams->menu = parseXml(uR"(<m><t name="A" xml="a"/><t name="B" xml="b"/><t name="Broken" xml="broken"/></m>)"_s);

    // This callback writes down the theme names held when it runs. "A" alone shows that themes
    // reach the diagrams before the callback, and that a failure does not hold it back.
    themes.loadThemes({ u"A"_s, u"Broken"_s }, [this] { ends.append(diagrams->themes.keys().join(u' ')); });
    themes.loadThemes({ u"A"_s, u"B"_s }, noting(u"second"_s));
    settle();
    EXPECT_EQ(ends.join(u' '), u"A second"_s);
    // Three and not four: A stands in both requests but is fetched once.
    EXPECT_EQ(server.requests().size(), 3);
    EXPECT_EQ(themes.itemColors().join(u' '), u"/b 0x1|0x2"_s);
    EXPECT_EQ(ComponentThemeLoader::itemColorsOf(diagrams->theme(u"A"_s))[0], u"/a"_s);
    EXPECT_EQ(logged.join(u' '), u"DiagramTheme loading is failed..Broken"_s);

    // B is held by now, so its callback comes without settle(), and an engine registered after
    // that load still has to receive the theme.
    const auto latecomer = make<EngineDouble>();
    ElementEngine::registerFor(u"textstackData"_s, latecomer);
    themes.loadThemes({ u"B"_s }, noting(u"at once"_s));
    ElementEngine::registerFor(u"textstackData"_s, nullptr);
    EXPECT_EQ(ends.last(), u"at once"_s);
    EXPECT_EQ(latecomer->theme(u"B"_s), diagrams->theme(u"B"_s));
}

TEST_F(Loaders, AThemeThatTheHostHoldsIsNotFetched)
{
    engine.fnGetExportAssets = [](const QString& path, const QString&) { return Value(parseXml(uR"(<t><items color="%1"/></t>)"_s.arg(path))); };
    const auto listener = make<Object>();
    themes.addEventListener(u"onComponentThemeLoadComplete"_s, { listener.get(), [this](Event&) { ends.append(themes.itemColors()); } });
    themes.loadThemes({ u"Sandy"_s });
    engine.fnGetExportAssets = nullptr;
    EXPECT_EQ(ends.join(u' '), u"/Sandy.xml"_s);
}

TEST_F(Loaders, EveryListedFontLoadsAndAMissingOneIsTriedAgain)
{
    QStringList names { u"No Such Font"_s };
    for (const Xml& font : readResourceXml(u"fonts/fonts.xml"_s).elements())
        names.append(font.attribute(u"name"_s));
    FontLoader::instance().loadFonts(names, noting(u"all"_s));
    // The first two names are the font that does not exist and the first listed one. Two log lines
    // for two requests show that a failure is not remembered.
    FontLoader::instance().loadFonts(names.first(2), noting(u"again"_s));
    settle();
    EXPECT_EQ(ends.join(u' '), u"all again"_s);
    EXPECT_EQ(logged, QStringList(2, u"No Such Font not loaded!"_s));
    for (const QString& name : names.sliced(1) + FontLoader::fontsNamedIn(engine.xmlThemeContent()))
        EXPECT_TRUE(FontLoader::isLoaded(name) && fonts::isRegistered(name)) << name.toStdString();
    EXPECT_EQ(fonts::find(u"Bitter"_s).family, u"Roboto Slab"_s);
}

TEST_F(Loaders, EveryColourSetNamesAComponentThemeOfItsGroup)
{
    for (const Xml& colors : engine.xmlThemeContent().descendants(u"color"_s)) {
        const QString name = colors.attribute(u"themeName"_s);
        themes.loadThemes({ name });
        settle();
        EXPECT_EQ(diagrams->menu.childWith(u"name"_s, name).attribute(u"group"_s), colors.attribute(u"themeGroup"_s));
        EXPECT_EQ(themes.theme(name).child(u"backGround"_s).attribute(u"solidColor"_s), colors.attribute(u"bgColor"_s));
    }
}

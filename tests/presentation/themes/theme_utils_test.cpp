/*
 * Checks how a theme gets from the list of themes into slides and onto the screen. A document is
 * opened from short XML, ThemeUtils looks up the theme and rewrites the slide nodes, and the tests
 * then read either those nodes or the drawn text fields, graphics and pixels. Where pixels are
 * read after a rewrite, settle() comes first, so that the view has caught up. The walk over all
 * slides is driven by hand instead, by dispatching the event with which a drawn chart reports.
 */
#include "presentation/themes/theme_utils.h"

#include "presentation/elements/text/sprite_text_field.h"
#include "presentation/hosted_document.h"
#include "runtime/display/text_field.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

struct Theming : HostedDocument {
    static QString read(const Xml& slide, const QString& child, const QString& attribute) { return slide.child(child).attribute(attribute); }
    static GraphicDouble& graphicOf(const Slide& slide) { return *slide.graphicsElement()->elementAs<GraphicDouble>(); }

    // Gives one word for each slide in document order, with "-" where the title names no font. A
    // slide that the walk has not reached thus stays visible as a dash, and highlight slides are
    // counted too because descendants() looks below the top level.
    QString titleFonts() const
    {
        QStringList fonts;
        for (const Xml& slide : controller().documentXML().descendants(u"slide"_s))
            fonts.append(slide.child(u"titletext"_s).attribute(u"fontFamily"_s, u"-"_s));
        return fonts.join(u' ');
    }
};

} // namespace

TEST_F(Theming, TheLookupFallsBackAndWritesWhatItFound)
{
    // The rows go down the fallbacks: the document's own theme, then the default, then
    // com.orvane.red. An id with the com.serevo prefix finds its com.orvane namesake, so
    // com.serevo.plum wins over a valid default. The id com.orvane.12 finds nothing until
    // userThemeLoading says "success"; after that an unknown id falls back like the others.
    const struct {
        QString root, defaultTheme, found;
    } cases[] = {
        { uR"(theme="com.serevo.plum")"_s, u"com.orvane.blue"_s, u"com.orvane.plum"_s },
        { uR"(theme="lost")"_s, u"com.serevo.blue"_s, u"com.orvane.blue"_s },
        { uR"(theme="lost")"_s, u"lost too"_s, u"com.orvane.red"_s },
        { {}, {}, u"com.orvane.red"_s },
        { uR"(theme="com.orvane.12")"_s, {}, {} },
        { uR"(theme="com.orvane.12" userThemeLoading="success")"_s, {}, u"com.orvane.red"_s },
    };
    for (const auto& [root, defaultTheme, found] : cases) {
        const Xml document = open({}, root);
        engine.strDefaultTheme = defaultTheme;
        EXPECT_EQ(ids({ ThemeUtils::getCurrentDocThemeData() }), found);
        // A lookup that finds a theme writes its id to the document and the model. One that finds
        // nothing leaves the id as it was, so that it is not lost.
        EXPECT_EQ(document.attribute(u"theme"_s), found.isEmpty() ? u"com.orvane.12"_s : found);
        EXPECT_EQ(model().themeName, document.attribute(u"theme"_s));
    }
}

TEST_F(Theming, ARewriteKeepsWhatPeopleChose)
{
    const Xml document = open(uR"(<slide><titletext fontSize="72" fontColor="0x1"/><subtitletext/><background bgStyleIndex="6" textBgAlpha="0.8"/>
        <filters old="true"/><textborders show="false"/></slide><slide><background/><textborders/></slide>)"_s,
        uR"(theme="com.serevo.red")"_s);
    const Xml chosen = document.childAt(0);
    const Xml bare = document.childAt(1);
    // Plum goes to a detached copy, and the document must still name red below: theming a node
    // outside the document may not reach its root.
    ThemeUtils::applyThemeToSlide(ThemeUtils::getListedTheme(u"com.orvane.plum"_s), chosen.copy()); // not in the document
    ThemeUtils::applyThemeToSlide(ThemeUtils::getCurrentDocThemeData(), bare);
    EXPECT_EQ(document.attribute(u"theme"_s), u"com.orvane.red"_s);
    EXPECT_EQ(read(bare, u"background"_s, u"bgStyleIndex"_s) + read(bare, u"background"_s, u"textBackground"_s), u"0no"_s);
    // The empty textborders node is gone, since the theme has none to put in its place. Only the
    // background is left.
    EXPECT_EQ(bare.childCount(), 1);

    Xml theme = ThemeUtils::getCurrentDocThemeData();
    // With borders in the theme, the slide's node has to stay and take over the theme's children
    // while keeping its own show="false". The expected rows cover both halves of the rule:
    // attributes the slide had, such as size 72, survive, and absent ones, such as the subtitle's
    // size 36, are filled in.
    theme.append(u"textborders"_s).append(u"titletext"_s);
    ThemeUtils::applyThemeToSlide(theme, chosen);
    const std::tuple<QString, QString, QString> expected[] = {
        { u"background"_s, u"bgColor"_s, u"0xFFFFFF"_s },
        { u"background"_s, u"bgStyleIndex"_s, u"6"_s },
        { u"background"_s, u"textBgAlpha"_s, u"0.8"_s },
        { u"titletext"_s, u"fontSize"_s, u"72"_s },
        { u"titletext"_s, u"fontColor"_s, u"0x1"_s },
        { u"titletext"_s, u"fontHighlightColor"_s, theme.attribute(u"themeColor"_s) },
        { u"titletext"_s, u"highLightFontFamily"_s, u"Bitter"_s },
        { u"titletext"_s, u"highLightFontStyle"_s, u"bold"_s },
        { u"subtitletext"_s, u"fontSize"_s, u"36"_s },
        { u"subtitletext"_s, u"highLightFontStyle"_s, u"normal"_s },
        { u"textborders"_s, u"show"_s, u"false"_s },
    };
    for (const auto& [child, attribute, value] : expected)
        EXPECT_EQ(read(chosen, child, attribute), value) << attribute.toStdString();
    EXPECT_TRUE(chosen.child(u"textborders"_s).hasElements() && !chosen.child(u"filters"_s));
}

TEST_F(Theming, ARewriteLeavesTheGroundOfTheMasterInSight)
{
    const Xml slide = open(uR"(<slide masterslideid="m"><background bgStyleIndex="0"/></slide>
        <masterslides><masterslide id="m"><background bgStyleIndex="4"/></masterslide></masterslides>)"_s)
                          .childAt(0);
    // The slide's style index 0 must not count as a ground of its own after the rewrite, or it
    // would cover the master's style 4.
    ThemeUtils::applyThemeToSlide(ThemeUtils::getCurrentDocThemeData(), slide);
    EXPECT_FALSE(ThemeUtils::hasOwnGround(slide));
}

TEST_F(Theming, AfterAChangeOfThemeASubtitleCanBeReadOnTheGroundOfTheMaster)
{
    const Xml slide = open(uR"(<slide masterslideid="m"><background bgStyleIndex="2"/><titletext/><subtitletext/></slide>
        <masterslides><masterslide id="m"><background bgStyleIndex="0"/></masterslide></masterslides>)"_s)
                          .childAt(0);
    // The slide's node holds the colour of style 2, while the master's ground is style 0. The ink
    // expected for both themes is the grey that InksFollowTheGroundThatIsPainted expects on a
    // plain white slide, so the colour left on the slide's node must not decide it.
    for (const auto& [theme, ink] : { std::pair(u"com.orvane.red"_s, u"0x5B6875"_s), std::pair(u"com.orvane.plum"_s, u"0x5B6875"_s) }) {
        slide.child(u"background"_s).setAttribute(u"bgColor"_s, ThemeUtils::getSlideStyleXML(2).attribute(u"bgColor"_s)); // as themes write it
        ThemeUtils::applyThemeToSlide(ThemeUtils::getCurrentDocThemeData(theme), slide);
        EXPECT_EQ(read(slide, u"subtitletext"_s, u"alternateColor"_s), ink) << theme.toStdString();
    }
}

TEST_F(Theming, ADrawnSlideShowsItAndOnlyWhiteTextsGetTheSharedShadow)
{
    const Xml slide = open(slideXml(u"A"_s)).childAt(0);
    const Slide& view = draw(0);
    const auto shadows = [&view] { return view.getSlideElement(u"titletext"_s)->elementAs<SpriteTextField>()->textField()->filters().size(); };
    // The same view goes through both rows, the coloured ground first. The second row therefore
    // also shows that a shadow added for white letters is taken away again once the ground is
    // white.
    for (const auto& [index, ground, shadowCount] : { std::tuple(2, 0xC2332Fu, 1), std::tuple(0, 0xFFFFFFu, 0) }) {
        slide.child(u"background"_s).setAttribute(u"bgStyleIndex"_s, index);
        ThemeUtils::applyThemeToSlide(ThemeUtils::getCurrentDocThemeData(), slide);
        settle();
        EXPECT_EQ(headless.pixel(5, 700), ground);
        EXPECT_EQ(shadows(), shadowCount);
    }
}

TEST_F(Theming, OtherColoursLeaveAPictureInItsPlace)
{
    engine.storeImage(u"a.png"_s, QImage(400, 300, QImage::Format_RGB32));
    open(u"<slide id='A' layout='ImageLayout3'><background hasImageBg='yes'><image path='a.png'/></background><titletext>Rain</titletext></slide>"_s);
    const Slide& view = draw(0);
    const auto box = [&view] {
        const SlideElement& host = *view.getSlideElement(u"background"_s);
        return QRectF(host.x(), host.y(), host.elementWidth(), host.elementHeight());
    };
    const QRectF before = box();
    // Makes sure that the picture takes up only a part of the slide. If it filled the slide, the
    // comparison at the end would hold even after the picture had lost its place.
    EXPECT_LT(before.width(), 1000);
    view.data().child(u"background"_s).setAttribute(u"bgStyleIndex"_s, 4);
    ThemeUtils::applyThemeToSlide(ThemeUtils::getCurrentDocThemeData(), view.data());
    settle();
    EXPECT_EQ(box(), before);
}

TEST_F(Theming, TheGroundOfAMasterFollowsTheTheme)
{
    Xml themes = readResourceXml(u"themes.xml"_s);
    const auto darkOf = [&themes](const QString& id) { return themes.childWith(u"id"_s, id).child(u"colors"_s).childAt(4); };
    // Plum and blue get the same two colours for the style at position 4, but only blue is told to
    // paint them as a linear gradient. Plum is expected to show the first colour plain, 0x204060.
    // The changed list must be handed to the engine before the document is opened and drawn.
    for (const QString& id : { u"com.orvane.plum"_s, u"com.orvane.blue"_s })
        darkOf(id).setAttribute(u"bgColor"_s, u"0x204060,0xFF0000"_s);
    darkOf(u"com.orvane.blue"_s).setAttribute(u"bgGradientType"_s, u"linear"_s);
    darkOf(u"com.orvane.blue"_s).setAttribute(u"bgRatio"_s, u"0,255"_s);
    engine.setXmlThemeContent(themes);
    open(
        u"<slide masterslideid='m'><titletext/></slide><masterslides><masterslide id='m'><background bgStyleIndex='4'/></masterslide></masterslides>"_s);
    draw(0);
    EXPECT_EQ(headless.pixel(1000, 700), toColor(darkOf(u"com.orvane.red"_s).attribute(u"bgColor"_s)));

    ThemeUtils::applyThemeToAllSlides(u"com.orvane.plum"_s, u"com.orvane.red"_s);
    settle();
    EXPECT_EQ(headless.pixel(1000, 700), 0x204060u);
    ThemeUtils::applyThemeToAllSlides(u"com.orvane.blue"_s, u"com.orvane.plum"_s); // the same colours, as a gradient
    settle();
    // A redraw that compared only the colours would see no change between plum and blue and leave
    // the plain ground standing. The pixel has to differ because the kind of ground differs.
    EXPECT_NE(headless.pixel(1000, 700), 0x204060u);
}

TEST_F(Theming, AnOpenedTextShowsTheThemesSizeAndShadowAndKeepsItsNode)
{
    const QString text = uR"(<titletext fontColor="0xFFFFFF">Title</titletext>)"_s;
    const Xml document = open(u"<slide id='A' layout='ctt'>%1<subtitletext alternateColor='0x333333'>Subtitle</subtitletext></slide>"_s.arg(text));
    const Slide& view = draw(0);
    for (const auto& [kind, size, shadows] : { std::tuple(u"titletext"_s, 60.0, 1), std::tuple(u"subtitletext"_s, 36.0, 0) }) {
        const TextField* field = view.getSlideElement(kind)->elementAs<SpriteTextField>()->textField();
        EXPECT_EQ(field->defaultFormat().size, size);
        EXPECT_EQ(field->filters().size(), shadows);
        // Sizes 60 and 36 come from the theme at drawing time and may not be written to the node.
        // A rewrite keeps a fontSize that it finds there, so a stored default would later pass for
        // somebody's choice and outlast a change of theme.
        EXPECT_FALSE(document.childAt(0).child(kind).hasAttribute(u"fontSize"_s));
    }
    EXPECT_FALSE(document.childAt(0).child(u"filters"_s));
}

TEST_F(Theming, ATextThatNamesNoFontOrColourHasThoseOfTheTheme)
{
    // The columns are the expected family, boldness and plain colour. Bold belongs to the theme's
    // font: naming Arial drops it, and so does an explicit "normal". Without a named colour the
    // ink goes by the ground, which is why style 4 turns it white.
    const std::tuple<QString, QString, bool, quint32> cases[] {
        { u"<titletext>We have !!won!!</titletext>"_s, u"Bitter"_s, true, 0x1f2933 },
        { u"<titletext fontFamily='Arial' fontColor='0x00FF00'>We have !!won!!</titletext>"_s, u"Arial"_s, false, 0x00ff00 },
        { u"<titletext fontStyle='normal' highLightFontStyle='normal'>We have !!won!!</titletext>"_s, u"Bitter"_s, false, 0x1f2933 },
        { u"<background bgStyleIndex='4'/><titletext>We have !!won!!</titletext>"_s, u"Bitter"_s, true, 0xffffff },
    };
    for (const auto& [texts, family, isBold, color] : cases) {
        open(u"<slide id='A' layout='ctt'>%1</slide>"_s.arg(texts), u"theme='com.orvane.red'"_s);
        const TextField* field = draw(0).getSlideElement(u"titletext"_s)->elementAs<SpriteTextField>()->textField();
        const TextFormat plain = field->format(0, 2);
        // "We have " takes up positions 0 to 7, so "won" stands at 8 to 10. The range fits only if
        // the !! marks have been taken out of the shown text.
        const TextFormat stressed = field->format(8, 11);
        EXPECT_EQ(std::tuple(plain.family, plain.bold, plain.color), std::tuple(family, isBold, color)) << qPrintable(texts);
        EXPECT_EQ(std::tuple(stressed.family, stressed.bold), std::tuple(family, isBold));
        EXPECT_NE(stressed.color, plain.color);
        EXPECT_NE(stressed.color, 0u);
    }
}

TEST_F(Theming, InksFollowTheGroundThatIsPainted)
{
    // Each row is read in three places: the colour set chosen for graphics, the inks of title and
    // subtitle, and the accent for icons. With both bgColor and style 2, the style decides. In the
    // last row they part: the band changes the inks of the texts to light ones, while graphics and
    // icons still go by the white slide.
    const struct {
        QString background, graphics;
        quint32 title, subtitle, icons;
    } cases[] {
        { {}, u"mltHighlightWhitebgRed"_s, 0x1f2933, 0x5b6875, 0xc2332f },
        { u"bgStyleIndex='1'"_s, u"sngHighlightWhitebgRed"_s, 0xc2332f, 0x1f2933, 0x1f2933 },
        { u"bgColor='0x24476B'"_s, u"mltHighlightDarkbgRed"_s, 0xffffff, 0xb4c0cc, 0xff7a6e },
        { u"bgColor='0x24476B' bgStyleIndex='2'"_s, u"mltHighlightColorbgRed"_s, 0xffffff, 0xfbf1f0, 0xffedb3 }, // the one that is named can be read
        { u"bgColor='0xF4EFE6' bgStyleIndex='5'"_s, u"mltHighlightWhitebgRed"_s, 0x1f2933, 0x5b6875, 0xc2332f },
        { u"bgColor='0x000000,0x24476B' bgGradientType='linear'"_s, u"mltHighlightDarkbgRed"_s, 0xffffff, 0xb4c0cc, 0xff7a6e },
        { u"bgColor='0x8899AA'"_s, u"mltHighlightWhitebgRed"_s, 0x1f2933, 0x1f2933, 0x1f2933 }, // too light for grey letters
        { u"textBgColor='0x1B222B' textBgAlpha='0.86'"_s, u"mltHighlightWhitebgRed"_s, 0xffffff, 0xb4c0cc,
            0xc2332f }, // a band behind the texts alone
    };
    for (const auto& [background, graphics, title, subtitle, icons] : cases) {
        const Xml slide
            = open(u"<slide id='A' layout='ctt'><background %1/><titletext>A</titletext><subtitletext>B</subtitletext></slide>"_s.arg(background),
                u"theme='com.orvane.red'"_s)
                  .childAt(0);
        const Slide& view = draw(0);
        const auto colorOf
            = [&view](const QString& kind) { return view.getSlideElement(kind)->elementAs<SpriteTextField>()->textField()->shownColor(); };
        EXPECT_EQ(ThemeUtils::getColorSet(ThemeUtils::getCurrentDocThemeData(), slide).attribute(u"themeName"_s), graphics) << qPrintable(background);
        EXPECT_EQ(std::pair(colorOf(u"titletext"_s), colorOf(u"subtitletext"_s)), std::pair(title, subtitle)) << qPrintable(background);
        EXPECT_EQ(toColor(ThemeUtils::accentOf(slide)), icons) << qPrintable(background);
    }
}

TEST_F(Theming, LettersOnAPictureHaveSomeOfTheGroundAroundThem)
{
    // A glow is expected where the ground changes beneath the letters: on a picture, or on a
    // gradient from dark to light. Its colour is that of the ground, white if none is named. A
    // band of 0.86 hides the picture and needs no glow, while bands of 0.5 and 0.4 do, and there
    // the lighter of band and slide is used. A title with a colour of its own gets none.
    const struct {
        QString background, title;
        std::optional<quint32> halo;
    } cases[] {
        { u"bgImagePath='lake.png'"_s, {}, 0xffffff },
        { u"bgImagePath='lake.png' bgColor='0x24476B'"_s, {}, 0x24476b },
        { u"bgImagePath='lake.png'"_s, u"fontColor='0x112233'"_s, {} }, // its author has looked at the picture
        { u"bgImagePath='lake.png' textBgColor='0x1B222B' textBgAlpha='0.86'"_s, {}, {} },
        { u"bgImagePath='lake.png' textBgColor='0x1B222B' textBgAlpha='0.5'"_s, {}, 0xffffff }, // the picture shines through the band
        { u"bgImagePath='lake.png' bgColor='0x24476B' textBgColor='0xF4EFE6' textBgAlpha='0.4'"_s, {}, 0xf4efe6 }, // dark letters on a dark slide
        { u"bgColor='0x24476B'"_s, u"fontColor='0x112233'"_s, {} },
        { u"bgColor='0x24476B,0x1B222B' bgGradientType='linear'"_s, {}, {} },
        { u"bgColor='0x24476B,0xFFFFFF' bgGradientType='linear'"_s, {}, 0xffffff }, // as hard to read on as a picture
        { u"bgColor='0x24476B,0xFFFFFF' bgGradientType='linear' bgStyleIndex='4'"_s, {}, 0x24476b },
    };
    for (const auto& [background, title, halo] : cases) {
        open(u"<slide id='A' layout='ctt'><background %1/><titletext %2>A</titletext></slide>"_s.arg(background, title), u"theme='com.orvane.red'"_s);
        const QList<Filter> filters = draw(0).getSlideElement(u"titletext"_s)->elementAs<SpriteTextField>()->textField()->filters();
        // Other kinds of filter can come first, such as the shadow of white texts. get_if gives
        // null for them, so they count as no halo rather than as a wrong one.
        const auto* glow = filters.isEmpty() ? nullptr : std::get_if<GlowFilter>(&filters.first());
        EXPECT_EQ(glow ? std::optional(glow->color) : std::nullopt, halo) << qPrintable(background + title);
    }
}

TEST_F(Theming, WhatADiagramHasOnTheGroundCanBeReadThere)
{
    const Xml slide = open(u"<slide id='A'><background bgColor='0x3A86FF'/></slide>"_s, u"theme='com.orvane.red'"_s).childAt(0);
    const Xml theme = parseXml(u"<theme><items color='0x08747C|0x000000,0xFFFFFF'/><body color='0x1F2933'/></theme>"_s);
    // The given theme has neither a number nor a backGround node, so both must come from the call.
    // The ground's colour is handed over as solidColor, and the numbers get a pair that starts
    // with the same dark ink as the theme's body.
    const Xml adapted = ThemeUtils::componentThemeOn(slide, theme);
    EXPECT_EQ(adapted.child(u"number"_s).attribute(u"color"_s), u"0x1F2933,0xFFFFFF");
    EXPECT_EQ(adapted.child(u"backGround"_s).attribute(u"solidColor"_s), u"0x3A86FF") << "outlines are filled with it";
    EXPECT_EQ(adapted.child(u"items"_s).attribute(u"color"_s), theme.child(u"items"_s).attribute(u"color"_s)) << "shapes keep theirs";
}

TEST_F(Theming, DiagramsAndStacksStayInTheirFamilyOfThemes)
{
    // The first three letters of a name are the family and the rest follows the document's theme,
    // so sngHighlightDarkbgRed becomes sngHighlightWhitebgBlue. A family is kept only by elements
    // that have it: mno holds for a stack, but a chart falls back to mlt. Sandy is replaced when
    // the default style is Plain and stays with Chalk. Only a diagram whose theme changes is given
    // a path.
    const struct {
        QString element, theme, path;
    } cases[] = {
        { uR"(<diagramData themeName="sngHighlightDarkbgRed"/>)"_s, u"sngHighlightWhitebgBlue"_s, u"sngHighlightWhitebgBlue.xml"_s },
        { uR"(<diagramData themeName="Sandy" defaultUniqueStyle="Plain"/>)"_s, u"mltHighlightWhitebgBlue"_s, u"mltHighlightWhitebgBlue.xml"_s },
        { uR"(<diagramData themeName="Sandy" defaultUniqueStyle="Chalk"/>)"_s, u"Sandy"_s, {} },
        { uR"(<textstackData themeName="mnoHighlightDarkbgRed"/>)"_s, u"mnoHighlightWhitebgBlue"_s, {} },
        { uR"(<chartData themeName="mnoHighlightDarkbgRed"/>)"_s, u"mltHighlightWhitebgBlue"_s, {} },
    };
    for (const auto& [element, theme, path] : cases) {
        open(slideXml(u"A"_s, element), uR"(theme="com.orvane.blue")"_s);
        const Slide& slide = draw(0);
        ThemeUtils::applyThemeToSlide(ThemeUtils::getCurrentDocThemeData(), slide.data());
        EXPECT_EQ(graphicOf(slide).theme, theme);
        EXPECT_EQ(graphicOf(slide).path, path);
    }
}

TEST_F(Theming, TheWalkWaitsForEachChartThatItThemedAndReachesAllSlidesByAnOldId)
{
    // Four slides with a chart, and a highlight slide outside the normal order. The first is never
    // drawn, so it has no chart that could report. The last of the four has a diagram before its
    // chart.
    const QString chart = u"<chartData/>"_s;
    open(slideXml(u"undrawn"_s, chart) + slideXml(u"B"_s, chart) + slideXml(u"C"_s, chart) + slideXml(u"D"_s, u"<diagramData/>"_s + chart)
        + u"<additionalcontent><highlightslides>%1</highlightslides></additionalcontent>"_s.arg(slideXml(u"H"_s, {}, uR"(mode="highlight")"_s)));
    for (const int position : { 1, 2, 3 })
        draw(position);

    ThemeUtils::applyThemeToAllSlides(u"com.serevo.plum"_s, u"com.orvane.red"_s);
    // The undrawn slide is themed and passed at once. B is themed too, but its chart has not
    // reported, so the walk stops there and C, D and H keep their dashes.
    EXPECT_EQ(titleFonts(), u"Raleway Raleway - - -"_s);
    graphicOf(*controller().getSlideAt(1)).dispatch(u"chartAddComplete"_s);
    // B reports a second time while the walk already waits for C. It must not count as C's report,
    // or D would be themed too early.
    graphicOf(*controller().getSlideAt(1)).dispatch(u"chartAddComplete"_s);
    EXPECT_EQ(titleFonts(), u"Raleway Raleway Raleway - -"_s);
    EXPECT_EQ(host->progressHidden, 0);

    controller().getSlideAt(2)->deleteSlideElement(u"chartData"_s); // it will never report
    // Deleting the chart has to release the walk just as a report does. It then runs through D
    // without waiting, as the graphic there is a diagram, and ends with the highlight slide.
    EXPECT_EQ(titleFonts(), u"Raleway Raleway Raleway Raleway Raleway"_s);
    // Progress is hidden once, at the very end; the check further up saw 0 while the walk was
    // waiting.
    EXPECT_EQ(host->progressHidden, 1);
    EXPECT_EQ(model().oldThemeName + u' ' + model().themeName, u"com.orvane.red com.orvane.plum"_s);
}

TEST_F(Theming, ASecondWalkTakesThePlaceOfOneThatWaits)
{
    open(slideXml(u"A"_s, u"<chartData/>"_s) + slideXml(u"B"_s).repeated(3000));
    const Slide& first = draw(0);
    int ends = 0;
    // Plum is applied first and waits for the chart of slide A. Blue then starts over from the
    // first slide and waits for the same chart, so a single report below has to move only the
    // second walk.
    for (const QString& id : { u"com.orvane.plum"_s, u"com.orvane.blue"_s })
        ThemeUtils::applyThemeToAllSlides(id, {}, [&ends] { ++ends; });
    graphicOf(first).dispatch(u"chartAddComplete"_s);
    // The first slide and the 3000 after it all have blue's font, without a settle() in between:
    // slides with no chart are done within the report itself.
    EXPECT_EQ(titleFonts().count(u"RobotoLight"_s), 3001);
    // The walk that was replaced still calls its callback, so whoever started it is not left
    // waiting. Progress, however, is hidden only once for the two.
    EXPECT_EQ(ends, 2);
    EXPECT_EQ(host->progressHidden, 1);
}

/*
 * Draws small diagrams on a headless stage and checks the outcome: which elements exist, how they
 * are stacked, where they stand, how large their texts are and which events are told. The usual
 * path is to build XML with dataOf(), change attributes in it, call draw() and read the result
 * through the fixture's helpers. Tests about a drawing under way call setData() and drawDiagram()
 * themselves and finish() later, because draw() would already have waited for the end. Changes are
 * made in the XML that the diagram holds, so drawing the same data again has to pick them up.
 */
#include "diagrams/component/drawn_diagram.h"
#include "diagrams/data/texts.h"
#include "diagrams/elements/draw_shape.h"
#include "runtime/paint/contrast.h"
#include "runtime/xml/author_log.h"

namespace rillex::diagrams {
namespace {

using Drawing = DrawnDiagram;

TEST_F(Drawing, ItemsAreStackedPlacedAndColouredAndTheEndIsToldOnce)
{
    draw(dataOf(2, iconHolder + title + caption));
    EXPECT_EQ(told(), u"complete"_s);
    EXPECT_EQ(stacked(), u"icp1 ic1 tt1 (ht1) icp2 ic2 tt2 (ht2)"_s);
    // The order counts from zero over the whole stack, hidden texts included: icp1 is 0, ic1 1,
    // tt1 2 and ht1 3, which gives icp2 the 4.
    EXPECT_EQ(valuesOf({ item("ic1"), item("icp2") }, PROP_Z_ORDER), u"1 4"_s);
    // The icon takes the range 25 to 75 of a Square that is 100 wide. A tenth of the way across
    // therefore hits the holder's own colour, and the middle hits the icon.
    EXPECT_EQ(pixelIn("icp1", 0.1), 0xff0000u);
    EXPECT_EQ(pixelIn("icp2", 0.1), 0x00ff00u);
    EXPECT_EQ(pixelIn("ic1"), 0xffffffu);
    EXPECT_LT(boxOf("icp1").right(), boxOf("icp2").left());
    EXPECT_EQ(logged, QStringList());
}

TEST_F(Drawing, TheTextAttributeIsTheTruthAndTheGroupHasTheSize)
{
    const Xml data = dataOf(2, iconHolder + title);
    draw(data);
    EXPECT_EQ(textFormatsOf(item("tt1")).value(0).number(PROP_TEXT_SIZE), 30);
    // Only the attribute is changed; the formats that were read from the item above stay as they
    // are. The next drawing shows which of the two counts.
    item("tt1").setAttribute(PROP_TEXT, u"Rain"_s);
    item("tt2").setAttribute(PROP_TEXT, QString());
    // The size is set once on the metadata, for titles as a group, and not on the item, whose own
    // format said 30.
    metadataOf(data).setAttribute(PROP_TITLE_FONT_SIZE, 18);
    draw(data);
    EXPECT_EQ(textOf("tt1"), u"Rain"_s);
    EXPECT_EQ(textOf("tt2"), QString()); // an audience sees no prompt
    EXPECT_EQ(as<TextHolder>(element("tt1"))->textField()->format().size, 18);
}

TEST_F(Drawing, ALongCaptionShrinksToItsRoom)
{
    const Xml data = dataOf(2, iconHolder + title + caption);
    // item() searches the metadata that the diagram has at the moment, so before the first draw()
    // the caption must be looked up in the data itself.
    Xml said = data.descendantWith(PROP_ANIMATE_ID, u"ht1"_s);
    // Sixteen characters taken twelve times make 192, asked for at size 80, so the text has to
    // wrap and still needs a smaller size to stay within the holder's height.
    said.setAttribute(PROP_TEXT, u"Many wide words "_s.repeated(12));
    said.setAttribute(PROP_FONT_SIZE, 80);
    draw(data);
    const auto* text = as<TextHolder>(element("ht1"));
    EXPECT_LT(text->textField()->format().size, 80);
    EXPECT_LE(text->textField()->textHeight(), text->height());
}

TEST_F(Drawing, TextsOfAKindShrinkTogetherUntilAllAreWhole)
{
    const std::pair<const char16_t*, const char16_t*> cases[] {
        { u"title", u"Communication" }, // also where its box is high enough for it in two lines
        { u"body", u"Ask twenty customers what they need before the summer, and choose the best of three offers" },
        { u"number", u"1,234,567" },
    };
    for (const auto& [type, text] : cases) {
        // Six nodes share a stage 800 wide, which leaves about 133 for each, so a long word soon
        // meets the width. The "#" signs remain for dataOf() to fill in; arg() only puts in the
        // type.
        const QString items = iconHolder
            + uR"(<text type="%1" text="7" prefix="$" animateId="tt#" belongTo="node#" nodeItemId="2" color="color1"/>)"_s.arg(
                QString::fromUtf16(type));
        const Xml data = dataOf(6, items);
        draw(data);
        // With the short text the size is still at least 28, so this is the state from which the
        // long text has to bring it down.
        EXPECT_GE(as<TextHolder>(element("tt2"))->textField()->format().size, 28);
        item("tt2").setAttribute(PROP_TEXT, QString::fromUtf16(text));
        draw(data);
        const auto* longest = as<TextHolder>(element("tt2"));
        // Height and width alone would not do: a long word cut in two could meet both limits, so a
        // broken word is ruled out first.
        EXPECT_FALSE(longest->textField()->breaksWord());
        EXPECT_LE(longest->textField()->textWidth(), longest->width());
        EXPECT_LE(longest->textField()->textHeight(), longest->height());
        // tt1 still holds the short "7", which would fit at a larger size; it has to follow tt2
        // because both are of the same type.
        EXPECT_EQ(as<TextHolder>(element("tt1"))->textField()->format().size, longest->textField()->format().size);
    }
}

TEST_F(Drawing, TextsOfAKindStayEquallyLargeAlsoAtTheSmallestSize)
{
    const Xml data = dataOf(4, iconHolder + uR"(<text type="body" text="Short" animateId="bt#" belongTo="node#" nodeItemId="2" color="color1"/>)"_s);
    const Xml longest = metadataOf(data).descendantWith(PROP_ANIMATE_ID, u"bt2"_s);
    // The copy is needed because longest is const. It refers to the same element, so the attribute
    // still lands in data. The text has 55 characters twelve times, 660 in all, which is meant to
    // be too much at any size above the smallest.
    Xml(longest).setAttribute(PROP_TEXT, u"Ask twenty customers what they need before the summer. "_s.repeated(12));
    draw(data);
    // The size is optional and is dereferenced here, so this works only for a text that has been
    // drawn and has its size set.
    const auto sizeOf = [this](const char* id) { return *as<TextHolder>(element(id))->textField()->format().size; };
    EXPECT_EQ(sizeOf("bt2"), DiagramUtils::smallestFontSize);
    EXPECT_EQ(sizeOf("bt1"), DiagramUtils::smallestFontSize);
}

TEST_F(Drawing, ARowHasTheConnectorsThatItAsksFor)
{
    // Three nodes have a connector each, and swf4 is an extra one behind the last node. Without
    // edges only swf2 and swf3 remain, the ones between nodes; "Front" adds swf1, "Back" adds swf4
    // and "true" adds both. Edges alone do nothing while animateElement is false.
    const std::pair<const char16_t*, const char16_t*> cases[] {
        { u"animateElement='false' AnimateElementEdges='true'", u"" },
        { u"animateElement='true'", u"swf2 swf3" },
        { u"animateElement='true' AnimateElementEdges='Front'", u"swf1 swf2 swf3" },
        { u"animateElement='true' AnimateElementEdges='Back'", u"swf2 swf3 swf4" },
        { u"animateElement='true' AnimateElementEdges='true'", u"swf1 swf2 swf3 swf4" },
    };
    for (const auto& [attributes, expected] : cases) {
        // The order of the two replacements matters: "node#" must become node3 first, or the
        // second one would turn it into node4, a node that this row does not have.
        draw(dataOf(3, iconHolder + connector + title, QString::fromUtf16(attributes),
            QString(connector).replace(u"node#"_s, u"node3"_s).replace(u'#', u'4')));
        EXPECT_EQ(stacked().split(u' ').filter(u"swf"_s).join(u' '), QString::fromUtf16(expected));
        // The data is new in each round, so a stored order can only come from this drawing. It
        // must be there exactly when the connector has an element.
        EXPECT_EQ(item("swf4").hasAttribute(PROP_Z_ORDER), element("swf4") != nullptr);
    }
}

TEST_F(Drawing, WhatCannotBeHadIsLeftOutAndNothingElseHoldsItUp)
{
    const Xml data = dataOf(4, iconHolder + title);
    const auto stored = [&](const char16_t* id) { return data.descendantWith(PROP_ANIMATE_ID, QString::fromUtf16(id)); };
    // Each node loses something different. The file of "Lost" is not written by the fixture, so
    // ic1 goes with its holder; "Unlisted" is in no icon menu, so only the icon goes; a holder for
    // an image does not show its icon; and a text that is not primary is dropped.
    stored(u"icp1").setAttribute(PROP_NAME, u"Lost"_s);
    stored(u"ic2").setAttribute(PROP_NAME, u"Unlisted"_s);
    stored(u"icp3").setAttribute(PROP_HOLD_TYPE, STR_IMAGE); // and it still has its child
    stored(u"tt4").setAttribute(PROP_PRIMARY_TYPE, false);
    setAuthorLog([this](const Xml&, const QString& line) { logged.append(line); });
    draw(data);
    // The function captures this test, so it is taken back before the test object is gone.
    setAuthorLog({});
    EXPECT_EQ(told().count(u"complete"_s), 1);
    EXPECT_EQ(stacked(), u"tt1 icp2 tt2 icp3 tt3 icp4 ic4"_s);
    EXPECT_EQ(logged.filter(u"lost.xml"_s).size(), 1);
    EXPECT_EQ(logged.filter(u"Unlisted"_s).size(), 1);
}

TEST_F(Drawing, AnIdThatIsUsedTwiceGetsOneElementAndHoldsNothingUp)
{
    for (int round = 0; round < 2; ++round) { // the second finds all artwork at hand
        // The extra items repeat those of node 2 with the same ids, so each of icp2, ic2 and tt2
        // is asked for twice, yet the end must be told once.
        draw(dataOf(2, iconHolder + title, {}, QString(iconHolder + title).replace(u'#', u'2')));
        EXPECT_EQ(told(), u"complete"_s);
        EXPECT_EQ(stacked(), u"icp1 ic1 tt1 icp2 ic2 tt2"_s);
    }
}

TEST_F(Drawing, ALaterDrawingReplacesOneUnderWayAndClearingEndsIt)
{
    diagram->setData(dataOf(3, iconHolder + title));
    diagram->drawDiagram(); // its shapes are loading
    diagram->setData(dataOf(2, iconHolder));
    diagram->drawDiagram();
    HeadlessStage::settle();
    headless.advance(17); // these are settling
    // Two drawings were cut short by now, one while loading and one while settling. Neither may
    // tell its end or leave elements behind, so one "complete" and one node remain.
    draw(dataOf(1, iconHolder));
    EXPECT_EQ(told(), u"complete"_s);
    EXPECT_EQ(stacked(), u"icp1 ic1"_s);

    // Another shape than before is taken, so that clear() comes while there is still something to
    // load.
    diagram->setData(dataOf(1, QString(iconHolder).replace(u"Square"_s, u"Wide"_s)));
    diagram->drawDiagram();
    diagram->clear();
    finish();
    // The earlier "complete" was read above, so told() has to be empty here: it gives what has
    // come since it was last asked.
    EXPECT_EQ(told(), QString());
    EXPECT_TRUE(diagram->elements().isEmpty());
}

TEST_F(Drawing, ItWaitsForTheModelsClipsAndDigits)
{
    // The fixture has already set the clips, so they are taken away to make the drawing wait.
    model().setAnimateElement(nullptr);
    draw(dataOf(1, title, u"diagramCategory='Numbers'"_s));
    // Asking again while it waits must not lead to a second "complete" in the end.
    diagram->drawDiagram();
    // A diagram of the category Numbers needs the digits as well as the clips, so having one of
    // the two is not enough.
    model().setXmlNumberAnimation(xml("<none/>"));
    EXPECT_EQ(told(), QString());
    model().setAnimateElement(clips());
    EXPECT_EQ(told(), u"complete"_s); // texts alone need no time
}

TEST_F(Drawing, APreviewStandsInUntilTheElementsAreThere)
{
    QImage preview(4, 4, QImage::Format_RGB32);
    preview.fill(0xff0000ff);
    write(u"preview.png"_s, encodePng(preview));
    model().arrLoadedDiagramData.insert(u"Row"_s, xml(R"(<template loadPreviewImage="preview.png"/>)"));
    diagram->setData(dataOf(1, iconHolder));
    diagram->drawDiagram();
    HeadlessStage::settle();
    // The point is 10 from the right and lower edges of the stage, so the picture of 4 by 4 must
    // have been stretched over all of it. After the end the same point is white again, as the
    // preview is gone.
    EXPECT_EQ(headless.pixel(790, 390), 0x0000ffu);
    finish();
    EXPECT_EQ(headless.pixel(790, 390), 0xffffffu);
}

TEST_F(Drawing, OnlyASingleHolderGivesWayToItsMicroChart)
{
    // "%1" leaves room for an itemId, which a chart needs inside a holder with several places.
    // Both charts are made from this, and the second gets the id mc# so that they can be told
    // apart.
    const QString chart = uR"(<fxg type="MicroChart" name="Microchart2" data="35" animateId="ic#" belongTo="node#" %1/>)"_s;
    // The node layout gives places to the items 1 and 2, so the text with the number 9 finds none
    // and stays hidden.
    draw(dataOf(1,
        uR"(<fxg type="IconPlaceholders" name="Square" holdType="MicroChart" animateId="icp#" belongTo="node#" nodeItemId="1">%1</fxg>
        <fxg type="MultipleHolders" name="Pair" animateId="mh#" belongTo="node#" nodeItemId="2">%2</fxg>
        <text type="title" text="No place" animateId="tt#" belongTo="node#" nodeItemId="9"/>)"_s.arg(
            chart.arg(QString()), chart.arg(u"itemId='1'"_s).replace(u"ic#"_s, u"mc#"_s))));
    // Nothing is drawn again in the loop: switching editing on must by itself leave the single
    // holder hidden and the pair shown.
    for (const bool editable : { false, true }) {
        diagram->setEditable(editable);
        EXPECT_EQ(stacked(), u"(icp1) ic1 mh1 mc1 (tt1)"_s);
    }
    EXPECT_TRUE(element("ic1")->hasPlace);
    EXPECT_FALSE(element("tt1")->hasPlace);
}

TEST_F(Drawing, TheNodesStandInTheAreaOfTheTemplateOrOfTheStyle)
{
    model().arrLoadedDiagramData.insert(u"Row"_s, xml(R"(<template graphicArea="true"/>)"));
    model().xmlDiagramLayout.standard
        = xml(R"(<all><a name="LinearGraphicArea"><b name="Row"><c name="Horizontal" area="80,60;70,50"/></b></a></all>)");
    draw(dataOf(2, iconHolder));
    EXPECT_EQ(diagram->layout()->matrix(), QTransform::fromTranslate(120, 100));

    // The clip has the name that the style's path has before its ending, and its ink covers the
    // whole 800 by 400 of the stage.
    write(u"movie/library.xml"_s, R"(<library><symbol name="ink" path="M0 0H800V400H0Z" width="800" height="400"/>
        <clip name="movie" frames="1" width="800" height="400"><layer name="ink" symbol="ink"/></clip></library>)");
    model().arrDiagramStyle.insert(u"Row"_s, xml(R"(<styles><style name="Own" diagramArea="0,0,512,768"><swf path="movie.swf"/></style></styles>)"));
    diagram->setData(dataOf(2, title, u"defaultUniqueStyle='Own'"_s));
    diagram->setWidth(1024); // for which styles are drawn
    diagram->setHeight(768);
    diagram->drawDiagram();
    // Texts alone need no time, as another test shows, so what tt1 waits for here is the movie of
    // the style.
    EXPECT_FALSE(element("tt1")); // before the movie is there
    finish();
    // The area of the style is 512 wide and the diagram 1024, hence the scale of 0.5. The height
    // becomes 384, and half of the remaining 768 - 384 gives the 192 by which it is moved down.
    EXPECT_EQ(diagram->layout()->matrix(), QTransform(0.5, 0, 0, 0.5, 0, 192));
    // One child stands behind the layout, so that the nodes are seen in front of the movie.
    EXPECT_EQ(diagram->childIndex(diagram->layout()), 1);
    EXPECT_NE(headless.pixel(790, 390), 0xffffffu);
    EXPECT_TRUE(element("tt1"));
}

TEST_F(Drawing, AFreeDiagramHasItsOwnSizeAndMayShowAPictureThroughItsLetters)
{
    draw(dataOf(1, uR"(<fxg type="Shapes" name="Wide" animateId="sh1" belongTo="node1" maskId="m" x="0" y="0" width="400" height="200"/>
        <text type="title" text="H" animateId="tt1" belongTo="node1" maskId="m" isMask="true" x="0" y="0" width="400" height="200"/>)"_s,
        u"diagramType='NonLinear' width='640.7' height='360'"_s));
    // The fraction is dropped and not rounded: 640.7 becomes 640.
    EXPECT_EQ(QSizeF(diagram->width(), diagram->height()), QSizeF(640, 360));
    // Both items have the maskId "m"; the one with isMask becomes the mask of the other.
    EXPECT_EQ(element("sh1")->mask(), element("tt1"));
    EXPECT_TRUE(element("sh1")->colorTransform().isIdentity());

    diagram->xmlDiagramTheme = theme();
    diagram->xmlDiagramTheme.child(u"backGround"_s).setAttribute(u"solidColor"_s, u"0x08747c"_s); // such as that of water in a picture
    diagram->applyTheme();
    // The shape is given a colour equal to the background. Its transform must move that colour
    // away from it, or the letters could not be read. The "&" drops the alpha before the contrast
    // is taken.
    EXPECT_GT(contrastOf(element("sh1")->colorTransform().apply(0x08747c, 1).rgb() & 0xffffff, 0x08747c), 2);

    constexpr quint32 mist = 0xF0F2F4;
    QImage photo(40, 40, QImage::Format_RGB32);
    photo.fill(mist);
    diagram->xmlDiagramTheme.child(u"backGround"_s).setAttribute(u"solidColor"_s, u"0xFFFFFF"_s);
    // applyTheme() is not called after the background has changed, so filling in the picture must
    // itself find the new transform. The mist is almost white and would hardly show on white.
    as<DrawShape>(element("sh1"))->imageFill(photo);
    EXPECT_GT(contrastOf(element("sh1")->colorTransform().apply(mist, 1).rgb() & 0xffffff, 0xFFFFFF), 1.8);
}

TEST_F(Drawing, WordsThatAPictureFillsAreLargeAndStayOffTheTextsAroundThem)
{
    for (const QString& words : { u"Our new garden"_s, u"A summer festival for the whole neighbourhood in the old town hall"_s }) {
        const QString item
            = uR"(<text type="title" text="%1" animateId="tt1" belongTo="node1" isMask="true" fontSize="250" x="22" y="204" width="980" height="330"/>)"_s;
        draw(dataOf(1, item.arg(words), u"diagramType='NonLinear' width='1024' height='768'"_s));
        const TextField* letters = as<TextHolder>(element("tt1"))->textField();
        EXPECT_GT(*letters->format().size, 45) << qPrintable(words);
        // The holder is 330 high and y counts from its top, so the letters must keep more than 35
        // free above and more than 30 below, although a size of 250 is asked for.
        EXPECT_GT(letters->y(), 35) << qPrintable(words);
        EXPECT_LT(letters->y() + letters->textHeight(), 300) << qPrintable(words);
    }
}

TEST_F(Drawing, StylesAndThemesAreThoseThatTheDesignAllows)
{
    model().arrLoadedDiagramData.insert(u"Row"_s, xml(R"(<template styleList="Solid,Outline,Glass" singleColorTheme="Disable"/>)"));
    model().xmlDiagramSupportedShapeStyle.standard = xml(R"(<all><Square Styles="Solid,Outline"/></all>)");
    // The template allows Glass but the selected shape does not, so the first style, Solid, is
    // taken. Outline is in both lists and stays.
    for (const auto& [asked, taken] : { std::pair(u"Glass"_s, u"Solid"_s), std::pair(u"Outline"_s, u"Outline"_s) }) {
        const Xml data = dataOf(1, title, u"defaultStyle='%1'"_s.arg(asked));
        metadataOf(data).setAttribute(PROP_SELECTED_SHAPE, u"Square"_s);
        diagram->setData(data);
        EXPECT_EQ(diagram->defaultStyle(), taken);
    }

    model().xmlThemesMenu = xml(R"(<menu><t name="mltA" group="a"/><t name="sngA" group="a"/><t name="mltB" group="b"/></menu>)");
    diagram->themeGroup = u"b,none,a"_s;
    // The order follows themeGroup and not the menu, and the unknown group "none" adds nothing.
    // sngA is missing while the template disables single colour themes.
    EXPECT_EQ(diagram->diagramThemeList(), (QStringList { u"mltB"_s, u"mltA"_s }));
    diagram->setData(dataOf(1, title, u"defaultUniqueStyle='Own'"_s));
    // The data asks for a style that the model does not have yet, which gives an empty list and
    // not the full one.
    EXPECT_EQ(diagram->diagramThemeList(), QStringList());
    model().arrDiagramStyle.insert(u"Row"_s, xml(R"(<styles><style name="Own" themeList="sngA"/></styles>)"));
    // The list is worked out when asked, so the new style counts without another setData(). It
    // names sngA, which gives its counterpart mltA.
    EXPECT_EQ(diagram->diagramThemeList(), QStringList { u"mltA"_s });
}

} // namespace
} // namespace rillex::diagrams

/*
 * Checks the helpers that parse pasted cells, format numbers, step text sizes, fit and frame
 * pictures, and look up themes, names and help. Most are called directly with literal input and
 * compared with exact results. Some work through shared state instead: the engine's main host
 * receives a chart, its image store supplies pictures, and a theme preview replaces the document's
 * style until it is removed. Such tests have to set that state before they call the helper.
 */
#include "presentation/themes/jq_utils.h"

#include "custom/model/vo/vo_paste_clipboard.h"
#include "presentation/document/data_helper.h"
#include "presentation/hosted_document.h"

using namespace rillex;
using namespace rillex::presentation;

using EngineHelpers = HostedDocument;

static QImage filled(int width, int height, QRgb color)
{
    QImage picture(width, height, QImage::Format_ARGB32_Premultiplied);
    picture.fill(color);
    return picture;
}

// Only the first number is taken, so "12 m3" keeps its 3 in the suffix. Commas are dropped, and a
// minus before the currency sign moves to the value: "-$7 net" gives "$", "-7" and " net". A dot
// starts the number in "$.5" but belongs to the prefix in "Rs.20". Without a digit the whole cell
// becomes the prefix and the value is empty.
TEST_F(EngineHelpers, SplitsACellAroundItsNumber)
{
    const std::pair<QString, QString> cases[] = {
        { u"42"_s, u"|42|"_s },
        { u"45%"_s, u"|45|%"_s },
        { u"-5%"_s, u"|-5|%"_s },
        { u"$1,200.50"_s, u"$|1200.50|"_s },
        { u"-$7 net"_s, u"$|-7| net"_s },
        { u"$.5"_s, u"$|.5|"_s },
        { u"Rs.20"_s, u"Rs.|20|"_s },
        { u"12 m3"_s, u"|12| m3"_s },
        { u"none"_s, u"none||"_s },
    };
    for (const auto& [cell, parts] : cases) {
        const auto [value, prefix, suffix] = JQUtils::getValideChartValue(cell);
        EXPECT_EQ(prefix + u'|' + value + u'|' + suffix, parts);
    }
}

TEST_F(EngineHelpers, FormatsNumbers)
{
    QStringList texts;
    // The trim is needed because the result keeps a space on either side even when prefix and
    // suffix are empty.
    for (const QString& format : JQUtils::arrNumberFormat)
        texts.append(JQUtils::createNumberFormat(1234567, {}, {}, format).trimmed());
    EXPECT_EQ(texts.join(u' '), u"1,234,567 1,234,567.00 1,234,567.0 1234567 1.234.567 1.234.567,0 1.234.567,00 12,34,567"_s);
    EXPECT_EQ(JQUtils::createNumberFormat(-100, u"$"_s, u"%"_s, u"1.000,00"_s), u"$ -100,00 %"_s);
    // The minus does not count as a digit in the grouping, so no comma follows it.
    EXPECT_EQ(JQUtils::createNumberFormat(-10000, {}, {}, u"1,00,000"_s), u" -10,000 "_s);
    // An empty format falls back to groups of three, an unknown one to bare digits.
    EXPECT_EQ(JQUtils::createNumberFormat(1234, {}, {}, {}) + JQUtils::createNumberFormat(1234, {}, {}, u"?"_s), u" 1,234  1234 "_s);
    EXPECT_EQ(JQUtils::getWebFormatDate(u"2017-3-5"_s), u"Sun Mar 5 00:00:00 GMT+0530 2017"_s);

    const Xml rows = parseXml(uR"(<r><a value="-3"/><a value="x"/><a value="-1"/></r>)"_s);
    // The highest value comes out as 0 here, not as the -1 in the rows.
    EXPECT_EQ(JQUtils::findTheHighestValue(rows), 0);
    EXPECT_EQ(JQUtils::findTheMinValue(rows, 0), -3);
}

TEST_F(EngineHelpers, PastedCellsBecomeAChartOrAnOutline)
{
    struct StackEditing : Object, EngineHost, HostStackEditor {
        bool isStackEditorView() const override { return true; }
        HostStackEditor* stackEditorInstance() const override { return const_cast<StackEditing*>(this); }
        void insertChart(const Xml& element) override { chart = element; }
        Xml chart;
    };
    const auto editor = make<StackEditing>();
    engine.setMain(editor);
    custom::VOPasteClipboard paste;
    paste.strSubComponentType = u"columnChart"_s;
    paste.arrTableRowData = { { u"Q1"_s, u"$1"_s, u"120 l"_s }, { u"Q2"_s } };
    JQUtils::createDefaulChart(&paste);
    // Rows alone are not enough; a chart is inserted once there is column data, even a single
    // empty column.
    EXPECT_FALSE(editor->chart);
    paste.arrTableColumnData = { {} };
    JQUtils::createDefaulChart(&paste, parseXml(uR"(<h><a/><a highlight="true"/></h>)"_s));
    // The prefix comes from "$1" and the suffix from "120 l", while the value is that of the last
    // cell. Q2 has no cells beyond its name and shows the 120 of Q1. Highlights go by position, so
    // the second entry of the header marks Q2.
    EXPECT_EQ(editor->chart.child(u"charts"_s).toString(),
        uR"(<charts prefix="$" suffix=" l" format="1,000" showAxisTitle="true" xAxis="" yAxis="" chartName="barVerticalChart" chartType="normalChart">)"
        uR"(<chart name="Q1" value="120" highlight=""/><chart name="Q2" value="120" highlight="true"/></charts>)"_s);

    const Xml outline = JQUtils::clipBoardToXml(u"<b>\t1\t2\t3\t4\n"_s);
    // The first cell becomes the title, escaped when written out, and the next three become
    // points; the fourth is dropped.
    EXPECT_EQ(outline.childAt(0).toString(),
        uR"(<slide type="content"><title>&lt;b&gt;</title><points><point>1</point><point>2</point><point>3</point></points></slide>)"_s);
    EXPECT_TRUE(outline.childCount() == 2 && outline.hasAttribute(u"id"_s));
}

TEST_F(EngineHelpers, StepsTextSizesByTenthsOfTheThemes)
{
    engine.setXmlThemeContent({}); // 55 then
    // A step is a tenth of 55, so 60.5 and 49.5 are cut to 60 and 49. From 20 a step would lead to
    // 14.5, but the size stops at 16, and 143 does not grow.
    const std::tuple<int, bool, int> cases[] = { { 55, true, 60 }, { 55, false, 49 }, { 20, false, 16 }, { 143, true, 143 } };
    for (const auto& [size, increase, next] : cases)
        EXPECT_EQ(JQUtils::getUpdatedTextSize(size, u"titletext"_s, increase), next);
}

TEST_F(EngineHelpers, FitsSizes)
{
    EXPECT_EQ(JQUtils::calculateAspectRatio({ 800, 2000 }, { 1000, 1000 }), QSizeF(400, 1000));
    EXPECT_EQ(JQUtils::calculateAspectRatio({ 2000, 1800 }, { 1000, 450 }), QSizeF(500, 450));
    EXPECT_EQ(JQUtils::calculateAspectRatio({ 1200, 1200 }, { 1000, 800 }), QSizeF(1000, 800));
    // The larger of the two ratios wins, 800/300 over 800/400, so the picture covers the area
    // instead of fitting inside it.
    EXPECT_DOUBLE_EQ(JQUtils::fitWithAspectRatio({ 400, 300 }, { 800, 800 }), 800.0 / 300);
    // The result is an index into the list. 2048 by 1536 is preferred to 4096 by 3072, but the
    // latter is taken when the alternative is just 75 by 75.
    EXPECT_EQ(JQUtils::getOptimizedSizedImage({ { 75, 75 }, { 500, 500 }, { 2048, 1536 }, { 4096, 3072 } }), 2);
    EXPECT_EQ(JQUtils::getOptimizedSizedImage({ { 75, 75 }, { 4096, 3072 } }), 1);

    const auto chart = make<Sprite>();
    JQUtils::resizeAssetsToRefrenceBG(chart, { 400, 200 }, { 1000, 400 }, 450, JQUtils::Animate::No, u"nonDataChart"_s);
    // At scale 2 the chart is 800 wide, and half of the remaining 200 gives the offset of 100.
    EXPECT_EQ(chart->matrix(), QTransform(2, 0, 0, 2, 100, 50));
    JQUtils::resizeAssetsToRefrenceBG(chart, { 400, 200 }, { 1000, 400 }, 400, JQUtils::Animate::Yes, u"normalChart"_s);
    // The animated call needs time to reach its place. A normalChart keeps scale 1 here and is
    // centred: (1000 - 400) / 2 is 300 and (400 - 200) / 2 is 100.
    headless.advance(1000);
    EXPECT_EQ(chart->matrix(), QTransform(1, 0, 0, 1, 300, 100));
}

TEST_F(EngineHelpers, ScalesSamplesAndFramesPictures)
{
    const QImage scaled = JQUtils::scaleBitmap(filled(400, 200, 0), { 100, 100 });
    EXPECT_EQ(scaled.size(), QSize(100, 50));
    // The source is fully transparent, so the white must come from the ground that the picture is
    // drawn on.
    EXPECT_EQ(scaled.pixel(50, 25), 0xffffffff);
    // There are 400 samples although the picture has 120 pixels, and their alpha is removed.
    EXPECT_EQ(JQUtils::getColorSample(filled(4, 30, 0xff123456)), QList<quint32>(400, 0x123456));

    const Xml image = parseXml(uR"(<image clip="10,10,50,40"><path>a.png</path></image>)"_s);
    // Until the picture is stored under its path, the result is a null image.
    EXPECT_TRUE(JQUtils::getImageBitMap(image).isNull());
    engine.storeImage(u"a.png"_s, filled(100, 100, 0xff0000ff));
    const QImage framed = JQUtils::getImageBitMap(image, 1, JQUtils::getStyleDefaultXML());
    // The last two numbers of the clip are width and height, not a second corner.
    EXPECT_EQ(framed.size(), QSize(50, 40));
    EXPECT_EQ(framed.pixel(25, 20), 0xff0000ff);
    EXPECT_EQ(framed.pixel(25, 1), 0xffa1a1a1);
    // Without a style the frame differs: close to the right edge it is opaque black.
    EXPECT_EQ(JQUtils::getImageBitMap(image).pixel(48, 20), 0xff000000);
}

TEST_F(EngineHelpers, APreviewStandsInForTheDocumentsTheme)
{
    open({}, uR"(theme="com.orvane.blue")"_s);
    JQUtils::applyThemePreviewToChart(Xml::element(u"theme"_s));
    // The preview was a bare theme element, so the sequences must have been filled in for it.
    EXPECT_TRUE(JQUtils::getStyleXml().child(u"sequences"_s));
    JQUtils::removeThemePreviewToChart({});
    EXPECT_EQ(ids({ JQUtils::getStyleXml() }), u"com.orvane.blue"_s);
}

TEST_F(EngineHelpers, NamesElementsAndFindsHelp)
{
    open(slideXml(u"A"_s, uR"(<diagramData diagramName="Steps"/>)"_s));
    const SlideElement* diagram = draw(0).getSlideElement(u"diagramData"_s);
    // A kind alone gives a general name, a given element its own diagramName, and an unknown kind
    // adds nothing to the joined text.
    EXPECT_EQ(JQUtils::getAssetName(u"diagramData"_s) + JQUtils::getAssetName(u"diagramData"_s, diagram) + JQUtils::getAssetName(u"x"_s),
        u"DIAGRAMSteps"_s);

    DataHelper::xmlHelp = parseXml(uR"(<help><editor><undo title="Undo"><body>Takes it back</body></undo></editor></help>)"_s);
    EXPECT_EQ(JQUtils::getHelp(u"undo"_s, u"editor"_s)->strBody, u"Takes it back"_s);
    EXPECT_FALSE(JQUtils::getHelp(u"redo"_s, u"editor"_s));
    // The help is static and would otherwise be seen by later tests.
    DataHelper::xmlHelp = {};
}

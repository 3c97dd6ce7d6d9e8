/*
 * Checks the data behind the toolkit: sizes that follow the scale factor, colours and text styles
 * asked of the host, pasted text, named styles, ids and clipboard contents. EditorModel and
 * EditorStyleModel are single instances that live on from test to test. Tests that change them
 * therefore run on ToolkitStage, which sets the colour callback and applies the styles at the
 * start and puts the scale back to 1 at the end; whatever else they change they have to undo
 * themselves.
 */
#include "custom/model/editor_constants.h"
#include "custom/model/guid.h"
#include "custom/model/vo/vo_callout_slideshow.h"
#include "custom/model/vo/vo_copy_clipboard.h"
#include "custom/model/vo/vo_paste_clipboard.h"
#include "custom/toolkit_stage.h"
#include "runtime/object/log.h"

#include <QRegularExpression>

using namespace rillex;
using namespace rillex::custom;

namespace {

TEST_F(ToolkitStage, ScalesTheSharedSizes)
{
    const auto sizes = [](double factor) {
        EditorModel::instance().setAppScaleFactor(factor);
        using Sizes = EditorConstants;
        return QList<int> { Sizes::intButtonSize(), Sizes::intScrollBarW(), Sizes::intScrollBarTrackW(), Sizes::intCalloutItemH(),
            Sizes::intDateChooserW(), Sizes::fontSizeDefault() };
    };
    // Scaled sizes are cut, not rounded: the font of 13 gives 19.5 and so 19 here, and 9.75 and so
    // 9 at a factor of 0.75.
    EXPECT_EQ(sizes(1.5), (QList<int> { 36, 27, 9, 60, 330, 19 }));
    EXPECT_EQ(sizes(0.75), (QList<int> { 18, 13, 4, 30, 165, 9 }));
    EXPECT_EQ(sizes(1), (QList<int> { 24, 18, 6, 40, 220, 13 }));
}

TEST_F(ToolkitStage, AsksTheHostForColorsAndTexts)
{
    EditorModel& model = EditorModel::instance();
    EXPECT_EQ(model.getColorValue(u"primary"_s), sheetColor(u"primary"_s));
    EXPECT_EQ(model.getColorValue({}), 0xffffffu);
    EXPECT_EQ(model.getTextStyle(u"title"_s)->get(u"fontSize"_s), Value(13));
    model.fnGetTextStyle = [](const QString& name, bool) { return record({ { u"name"_s, name } }); };
    EXPECT_EQ(model.getTextStyle(u"title"_s)->get(u"name"_s), Value(u"title"_s));
    // An empty name does not reach the host, whose record would hold a name and no fontFamily; the
    // default style answers instead.
    EXPECT_EQ(model.getTextStyle({})->get(u"fontFamily"_s), Value(u"Roberto_Regular"_s));
    // The fixture does not reset this callback, so it would stay in force for later tests.
    model.fnGetTextStyle = nullptr;
    EXPECT_EQ(model.xmlColorPalette().size(), 35);
    EXPECT_THROW(EditorModel(nullptr), Error);
    EXPECT_THROW(EditorStyleModel(nullptr), Error);
}

TEST(PastedTexts, KeepTheCellsOfASpreadsheet)
{
    // Quotes come off only around a cell that holds a line break or doubled quotes; "Hello" has
    // neither and keeps them. An open quote is plain text, so the line break after it starts a new
    // row. Short rows are filled up with empty cells, which turns the lone "a" into "a|", and a
    // line break at the very end adds no row.
    const std::pair<QString, QString> cases[] = {
        // The text; its cells, between bars, and rows, between slashes
        { u"a\tb\r\nc\td\r\n"_s, u"a|b/c|d"_s },
        { u"a\n\nb\tc"_s, u"a|/|/b|c"_s },
        { u"\"two\nlines\"\tb\nc\td"_s, u"two\nlines|b/c|d"_s },
        { u"a\t\"say \"\"hi\"\"\"\nc\td\n"_s, u"a|say \"hi\"/c|d"_s },
        { u"\"\"\"all\"\"\""_s, u"\"all\""_s },
        { u"\"Hello\" she said\tb"_s, u"\"Hello\" she said|b"_s },
        { u"\"Hello\"\t5\""_s, u"\"Hello\"|5\""_s },
        { u"\"open\nb"_s, u"\"open/b"_s },
        { u"Unsere Hecke\vblüht\tb"_s, u"Unsere Hecke\nblüht|b"_s },
    };
    for (const auto& [text, cells] : cases) {
        const VOPasteClipboard pasted = VOPasteClipboard::fromText(text);
        QStringList rows;
        for (const QStringList& row : pasted.arrTableRowData)
            rows += row.join(u'|');
        EXPECT_EQ(rows.join(u'/'), cells);
        EXPECT_EQ(pasted.arrTableColumnData.size(), pasted.arrTableRowData.first().size());
    }
}

TEST(ComponentStyle, SetsColorsOfAllStates)
{
    VOComponentStyle style;
    style.setFontSize(4);
    style.setFontFamily({});
    EXPECT_EQ(style.fontSize(), 4);
    EXPECT_EQ(style.fontFamily(), u"Roberto_Regular"_s);
    style.fontColorDisabled = 0x999999;
    // Sets the normal, mouse-over and mouse-down colours. The selected one keeps its default,
    // while the disabled one takes the normal colour, even though it was set to 0x999999 before.
    style.setFontColors(0x646464, 0x777777, 0x515151);
    const QList<quint32> colors { style.fontColor, style.fontColorMouseOver, style.fontColorMouseDown, style.fontColorSelected,
        style.fontColorDisabled };
    EXPECT_EQ(colors, (QList<quint32> { 0x646464, 0x777777, 0x515151, 0x2fb7f0, 0x646464 }));
    // A size of 0 means no change, so the 4 from above stays.
    style.setFontStyles(u"Roberto_Bold"_s, 0, 0x000001);
    EXPECT_EQ(style.fontSize(), 4);
    EXPECT_EQ(style.fontColorMouseOver, 0x777777u);
}

TEST_F(ToolkitStage, HandsOutCopiesOfTheNamedStyles)
{
    const EditorStyleModel& styles = EditorStyleModel::instance();
    VOComponentStyle style = styles.style(EditorStyle::voCheckBox);
    EXPECT_EQ(style.extraColors, (QList<quint32> { sheetColor(u"primary"_s), sheetColor(u"primaryHover"_s), sheetColor(u"grey500"_s) }));
    EXPECT_EQ(style.borderColorSelected, 0x2fb7f0u);
    style.extraColors[0] = 0; // a control's own affair
    EXPECT_EQ(styles.style(EditorStyle::voCheckBox).extraColors.first(), sheetColor(u"primary"_s));

    EXPECT_EQ(styles.style(EditorStyle::voSlideshowCalloutHeader).fontSize(), 18);
    EditorModel::instance().setAppScaleFactor(2.375); // known only after the styles
    // The size is worked out when asked for, not when the styles are applied: 18 * 2.375 = 42.75,
    // cut to 42.
    EXPECT_EQ(styles.style(EditorStyle::voSlideshowCalloutHeader).fontSize(), 42);
    EXPECT_EQ(styles.style(EditorStyle::voSlideshowCalloutHeader).fontFamily(), u"Roberto_Medium"_s);
    EXPECT_EQ(styles.style(EditorStyle::voTableHeader).fontColorDisabled, sheetColor(u"grey600"_s));
    EXPECT_EQ(styles.style(EditorStyle::voWalkthroughDisable).fontColorMouseOver, sheetColor(u"grey600"_s)); // the last one
    EXPECT_EQ(VOCalloutSlideshow().voFontValues.fontColor, 0xffffffu);

    // Styles must also apply when the host offers no colours. The next ToolkitStage sets the
    // callback again.
    EditorModel::instance().fnGetColor = nullptr;
    EditorStyleModel::instance().applyOrvaneStyles(3);
    EXPECT_EQ(styles.defaultCornerRadius, 2);
}

TEST(GUID, IsNeverTheSame)
{
    static const QRegularExpression form(u"^_QTMR_[0-9a-f]{26}$"_s);
    QSet<QString> made;
    for (int i = 0; i < 1000; ++i) {
        const QString id = GUID::create();
        EXPECT_TRUE(form.match(id).hasMatch()) << id.toStdString();
        made.insert(id);
    }
    // A set drops repeats, so a single id made twice would leave 999.
    EXPECT_EQ(made.size(), 1000);
}

TEST(Clipboard, TakesOnlyWhatIsSound)
{
    setLogSink([](const QString&) {});
    VOCopyClipboard clipboard;
    clipboard.setType(u"slide"_s);
    EXPECT_FALSE(clipboard.isValidType());
    clipboard.setType(VOCopyClipboard::TYPE_SLIDE);
    EXPECT_TRUE(clipboard.isValidType());
    clipboard.setStrSourceXML(u"<cells/>"_s);
    EXPECT_TRUE(clipboard.isValidSourceXML());
    clipboard.setStrSourceXML(u"<cells>"_s);
    // Text that does not parse clears the source; the sound one set before is not kept.
    EXPECT_TRUE(clipboard.strSourceXML().isNull());

    QImage picture(2, 2, QImage::Format_RGB32);
    picture.fill(0);
    // The entry without a picture is dropped, which leaves three. Only the first gets bytes: the
    // second repeats its name, and the third has none.
    clipboard.setArrBitmaps({ { picture, u"a.png"_s }, { picture, u"a.png"_s }, { picture, {} }, { {}, u"b.png"_s } });
    ASSERT_EQ(clipboard.arrBitmaps().size(), 3);
    EXPECT_TRUE(clipboard.hasImageData() && clipboard.hasByteArrayData());
    EXPECT_TRUE(clipboard.arrBitmaps().at(1).byteArray.isEmpty());
    EXPECT_TRUE(clipboard.arrBitmaps().at(2).byteArray.isEmpty());

    VOPasteClipboard pasted;
    pasted.arrTableRowData = { { u"1"_s } };
    // A single cell does not make a table.
    EXPECT_FALSE(pasted.isValidTableData() || pasted.isValidImageData());
    setLogSink({});
}

} // namespace

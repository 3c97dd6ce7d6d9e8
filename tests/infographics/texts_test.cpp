/*
 * Checks how text holders format, fit, resize and edit the texts inside them, by showing controls
 * built from XML strings and reading back the resulting fields. The fixture's holder() shows one
 * control and records its change events. Two sizes have to be told apart: the one in a field's
 * format, which may shrink to fit, and the one in the holder's XML, which shownSize() reads and
 * which outlasts such shrinking.
 */
#include "infographics/controls/fxg_text_holder.h"
#include "infographics/page_fixture.h"
#include "runtime/text/fonts.h"

namespace rillex::infographics {

namespace {

struct Texts : PageFixture {
    FXGTextHolder& holder(const QString& type, const QString& attributes, const QString& content)
    {
        auto& shown = show<FXGTextHolder>(control(type, attributes, content));
        // An event becomes one entry such as 0:Snow, so a single comparison covers the order, the
        // number and the content of the reports.
        shown.addEventListener(EVENT_TEXT_CHANGE, [this](Event& event) {
            const Value data = static_cast<UIEvent&>(event).data;
            changes.append(data[u"index"_s].toText() + u':' + data[u"text"_s].toText());
        });
        return shown;
    }

    static double shownSize(const FXGTextHolder& holder) { return holder.xmlData().descendant(u"textformat"_s).number(PROP_TEXT_SHOWN_SIZE); }

    const QString fits = u" scaleText='true' aspectratio='true' hscale='false' vscale='false'"_s;
    QStringList changes;
};

} // namespace

TEST_F(Texts, TakeTheirFormatAndAKnownFont)
{
    // A width of 200 over an actualWidth of 100 doubles the horizontal measures only: the box
    // 10,20,50,60 comes out as 20,20,100,60 in the bounds below. The text size stays 30.
    const FXGTextHolder& shown = holder(STR_TEXT, u"width='200' actualWidth='100' alpha='0.5'"_s,
        text(u"Rain"_s, u"10,20,50,60"_s, u"font='Unheard' size='30' color='0xff0000' allCaps='true'"_s)
            + u"<filters><dropShadow distance='3'/><glow/><dropShadow inner='true'/></filters>"_s);
    const TextField& field = *shown.arrTextField().first();
    EXPECT_EQ(shown.getTextProperty(PROP_TEXT_FONT, 0), u"ArchivoNarrow"_s);
    EXPECT_TRUE(fonts::isRegistered(u"ArchivoNarrow"_s));
    EXPECT_EQ(field.text(), u"RAIN"_s);
    EXPECT_EQ(field.format().size, 30);
    EXPECT_EQ(field.boundsIn(&shown), QRectF(20, 20, 100, 60));
    // Three filter nodes leave two filters on the field. std::get would throw if the last one were
    // not a shadow, so the line below checks its kind as well as its inner mark.
    ASSERT_EQ(field.filters().size(), 2);
    EXPECT_TRUE(std::get<ShadowFilter>(field.filters().last()).inner);
}

TEST_F(Texts, AThemeStylesThemAndFurtherOnesTakeItsLastColour)
{
    // Three texts meet a theme with two colours, so the third has none of its own and takes the
    // last, 2.
    FXGTextHolder& title = holder(u"title"_s, u"name='title'"_s, text(u"a"_s).repeated(3));
    title.xmlSelectedTheme = parseXml(u"<theme><title fontFamily='Unheard' fontSize='44' color='1,2'/></theme>"_s);
    title.setThemeStyle();
    run();
    const TextFormat last = title.arrTextField().last()->format();
    EXPECT_EQ(std::tuple(*last.family, *last.size, *last.color), std::tuple(u"ArchivoNarrowBold"_s, 44.0, 2u));
}

TEST_F(Texts, FitTheirBoxWithinLimits)
{
    // The starting sizes lie on both sides of the fitting one: 8 has to grow and 90 has to shrink,
    // and both must end with a text 80 to 100 wide in a box of 100.
    for (const QString& size : { u"8"_s, u"90"_s }) {
        const TextField& field
            = *holder(STR_TEXT, fits, text(u"Rainwater"_s, u"0,0,100,100"_s, u"font='Alike' size='%1'"_s.arg(size))).arrTextField()[0];
        EXPECT_GE(field.textWidth(), 80);
        EXPECT_LE(field.textWidth(), 100);
        // The text and 4 more are centred in the box: a text 36 high would begin at (100 - 36 - 4)
        // / 2 = 30.
        EXPECT_DOUBLE_EQ(field.y(), (100 - field.textHeight() - 4) / 2);
    }
    const TextField& sentence = *holder(STR_TEXT, fits, text(u"Turn off the tap while you brush your teeth"_s, u"0,0,100,100"_s)).arrTextField()[0];
    EXPECT_GT(sentence.lineCount(), 1) << "nobody could read one line of it";
    EXPECT_GE(*sentence.format().size, 12);
    EXPECT_LE(sentence.textHeight(), 80);
    // A box of 1 by 1 and one of 9000 by 9000 show the two ends of the range, 4 and 400, where
    // fitting stops whatever the box.
    EXPECT_EQ(shownSize(holder(STR_TEXT, fits, text(u"Rainwater"_s, u"0,0,1,1"_s))), 4);
    EXPECT_EQ(shownSize(holder(STR_TEXT, fits, text(u"i"_s, u"0,0,9000,9000"_s))), 400);
}

TEST_F(Texts, TheirBoxGrowsWithThemAndTheyWithTheirBox)
{
    FXGTextHolder& wide = holder(
        STR_TEXTHOLDER, u"hAutoSize='true' scale9grid='true' hscale='true' vscale='false'"_s, nineParts() + text(u"Rain"_s, u"10,0,60,100"_s));
    // This reference is taken once and read after the updates below, so they must change the same
    // field and not put another in its place.
    const TextField& line = *wide.arrTextField().first();
    wide.updateText(u"i"_s, 0);
    EXPECT_EQ(wide.getProperty(PROP_W), u"180"_s) << "its sides and four corners";
    wide.updateText(u"Rain falls on every roof of the street"_s, 0);
    // The text begins at 10 and 50 more follow it, so a text 400 wide makes a holder 460 wide.
    EXPECT_DOUBLE_EQ(wide.width(), 10 + line.textWidth() + 20 + 30);
    EXPECT_DOUBLE_EQ(wide.part(u"right"_s)->boundsIn(&wide).right(), wide.width());

    const double before = line.textWidth();
    wide.setNodeProperties({ { PROP_W, toText(wide.width() / 2) } });
    // Halving the width halves the text only nearly, so about a twentieth of the old width is
    // allowed here, and about a ninth after the way there and back.
    EXPECT_NEAR(line.textWidth(), before / 2, before / 19);
    EXPECT_EQ(wide.getProperty(PROP_ASPECT_RATIO_X), u"0.5"_s);
    wide.setNodeProperties({ { PROP_W, toText(wide.getProperty(PROP_W).toDouble() * 2) } });
    EXPECT_NEAR(line.textWidth(), before, before / 9);

    FXGTextHolder& framed = holder(
        STR_TEXTHOLDER, u"hAutoSize='true' scale9grid='true' hscale='true' vscale='true'"_s, nineParts() + text(u"Rain"_s, u"0,0,100,100"_s));
    framed.updateText(u"i"_s, 0);
    EXPECT_EQ(framed.getProperty(PROP_W), u"60"_s) << "its sides";

    FXGTextHolder& high = holder(STR_TEXT, u"vAutoSize='true'"_s, text(u"Rain falls on every roof"_s, {}));
    // The larger size makes the text wrap into more lines, and the holder has to follow the height
    // of its field.
    high.setTextProperty(PROP_TEXT_SIZE, u"30"_s, 0);
    EXPECT_GT(high.height(), 120);
    EXPECT_EQ(high.height(), high.arrTextField().first()->height());
}

TEST_F(Texts, GetSmallerWhereTheirBoxWouldCoverItsNeighbours)
{
    const QString below = control(STR_TEXT, u"x='0' y='120'"_s, text(u"Below"_s, {})),
                  beside = control(STR_TEXT, u"x='400' y='0'"_s, text(u"Beside"_s, {}));
    // The neighbours begin at y 120 and at x 400, and the limits 110 and 390 keep 10 clear of
    // them. The other side of the holder must stay at 100. Both limits lie well inside the page of
    // 1024 by 768 set below, so its edge does not decide.
    for (const auto& [growth, limit] : { std::pair(u"vAutoSize='true'"_s, QSizeF(100, 110)), std::pair(u"hAutoSize='true'"_s, QSizeF(390, 100)) }) {
        const QString format = u"font='Alike' size='20'"_s;
        auto& grown = show<FXGTextHolder>(control(STR_TEXT, growth, text(u"Rain"_s, {}, format)) + below + beside);
        page->setWidth(1024);
        page->setHeight(768);
        const TextField& field = *grown.arrTextField().first();
        grown.updateText(u"Rain falls on every roof of the street and house"_s, 0);
        EXPECT_LE(grown.width(), limit.width());
        EXPECT_LE(grown.height(), limit.height());
        EXPECT_LT(*field.format().size, 20);
        EXPECT_GE(*field.format().size, 12);
        EXPECT_EQ(shownSize(grown), 20) << "its own size stays";
        // The size in the XML was never lowered, so a short text finds its way back to 20.
        grown.updateText(u"Rain"_s, 0);
        EXPECT_EQ(field.format().size, 20);
    }
}

TEST_F(Texts, GetSmallerInABoxThatStays)
{
    FXGTextHolder& shown = holder(u"title"_s, {}, text(u"Rain"_s, u"0,0,100,40"_s, u"font='Alike' size='24'"_s).repeated(2));
    const TextField& field = *shown.arrTextField().first();
    shown.updateText(u"Rain on every roof"_s, 0);
    // Changing the second text must not undo the shrinking of the first, which is why the first is
    // measured only after this.
    shown.updateText(u"Pond"_s, 1);
    EXPECT_LE(field.textHeight(), 41);
    EXPECT_EQ(shownSize(shown), 24) << "its own size stays";
    shown.updateText(u"Rain"_s, 0);
    EXPECT_EQ(field.format().size, 24);
}

TEST_F(Texts, ClicksChooseWhichIsEdited)
{
    // The boxes cover y 0 to 60 and y 40 to 80. A click at 20 meets only the first, at 50 both,
    // where the later one wins, and at 90 neither.
    const QString two = text(u"a"_s, u"0,0,100,60"_s) + text(u"b"_s, u"0,40,100,40"_s);
    const struct {
        QString type, texts;
        int y, clicks;
        bool isDouble;
        // Index of the text under edit, or -1 for none. A text control needs a second click or a
        // double click where a text holder needs one click, and a double click opens it only if it
        // has a single text.
        int edited;
    } cases[] {
        { STR_TEXTHOLDER, two, 20, 1, false, 0 },
        { STR_TEXTHOLDER, two, 50, 1, false, 1 },
        { STR_TEXTHOLDER, two, 90, 1, false, -1 },
        { STR_TEXT, two, 20, 1, false, -1 },
        { STR_TEXT, two, 20, 2, false, 0 },
        { STR_TEXT, text(u"a"_s, {}), 20, 0, true, 0 },
        { STR_TEXT, text(u"a"_s, {}).repeated(2), 20, 0, true, -1 },
    };
    for (const auto& each : cases) {
        const FXGTextHolder& shown = holder(each.type, {}, each.texts);
        for (int click = 0; click < each.clicks; ++click) {
            // A second between the clicks keeps the case of two clicks apart from the double
            // clicks below.
            headless.advance(1000);
            headless.click(50, each.y);
        }
        if (each.isDouble)
            doubleClick(50, each.y);
        EXPECT_EQ(shown.intEditText(), each.edited) << "case " << &each - cases;
        // From index 0 on the right side is true, so the field under edit must hold the focus too.
        EXPECT_EQ(headless->focus() == shown.arrTextField().value(each.edited), each.edited >= 0 || !headless->focus());
    }

    const FXGTextHolder& opened = holder(STR_TEXTHOLDER, {}, text(u"Spring rain"_s, u"0,0,200,60"_s));
    doubleClick(20, 15);
    // The double click lands on the first word, and Spring ends at 6.
    EXPECT_EQ(opened.arrTextField().first()->selectionEnd(), 6);
}

TEST_F(Texts, BeginAtTheirBeginningAgainAfterTyping)
{
    // How far a line scrolls during typing depends on its length, so sixteen lengths from 8 to 23
    // are tried. Return must bring the view back to the start after all of them.
    for (int length = 8; length < 24; ++length) {
        FXGTextHolder& shown = holder(STR_TEXTHOLDER, fits, text(u"a"_s, u"0,0,100,100"_s, u"font='Alike' size='20'"_s));
        shown.onTextEditFocus();
        headless.type(u"n"_s.repeated(length));
        headless.key(u"Return"_s);
        EXPECT_EQ(shown.arrTextField().first()->scrollX(), 0) << length;
    }
}

TEST_F(Texts, WhatIsTypedIsReportedOnceAndNeverStored)
{
    FXGTextHolder& shown
        = holder(STR_TEXTHOLDER, u"hAutoSize='true'"_s, text(u"Rain"_s, u"0,0,100,100"_s, u"font='Alike' size='20' allCaps='true'"_s));
    shown.onTextEditFocus();
    // Return without any typing leaves the editing on and reports nothing.
    headless.key(u"Return"_s);
    EXPECT_TRUE(shown.isTextEdit());
    EXPECT_EQ(changes, QStringList());

    shown.onTextEditFocus();
    headless.type(u"Snow"_s);
    EXPECT_EQ(shown.arrTextField().first()->format().size, 20);
    headless.key(u"Return"_s);
    EXPECT_FALSE(shown.isTextEdit());
    // The typed text goes out in the event alone, and the XML keeps Rain. Storing it is up to
    // whoever listens.
    EXPECT_EQ(shown.xmlData().text(), u"Rain"_s);

    shown.updateText(u"Rain"_s, 0);
    shown.setTextProperty(PROP_TEXT_ALL_CAPS, u"false"_s, 0);
    // The reports carry the text as written, not the capitals that allCaps shows. Setting Rain is
    // reported although the XML held that text already, while the change of capitals adds no
    // report.
    EXPECT_EQ(changes, QStringList({ u"0:Snow"_s, u"0:Rain"_s }));
}

} // namespace rillex::infographics

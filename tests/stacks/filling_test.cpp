/*
 * Checks what a stack puts into its slots: pictures scaled into boxes, texts fitted, numbered and
 * coloured, themes, shadow filters, strike-through lines and the selection frame. Most tests build
 * an entry list, change attributes on it, draw it and then read the text fields or the rendered
 * pixels. The entries are handles into the data, so a change made through one reaches the next
 * draw. A few tests call the scaling, filter and line helpers directly, without drawing a stack.
 */
#include "runtime/display/shape.h"
#include "runtime/paint/contrast.h"
#include "stacks/filler/boxed_picture.h"
#include "stacks/filler/caption_text.h"
#include "stacks/stack_fixture.h"
#include "stacks/view/stack_selector.h"

namespace rillex::stacks {

using StackFilling = StackFixture;

TEST_F(StackFilling, PlacesAPictureInItsBox)
{
    // The expected transform lists both scales on its diagonal and the offset last. With no
    // attributes the larger ratio wins: 100/400 against 200/100 gives 2, placed at the corner. A
    // clip gives offset and scales itself, but is dropped when one part is no number, and yields
    // to a scaleTypeIndex of 0 or more. Index 0 takes the smaller ratio 0.25, so the picture is 25
    // high and starts at (200 - 25) / 2, cut to 87.
    const struct {
        QString attributes;
        QSize picture;
        QSize box;
        QTransform place;
    } cases[] {
        { u""_s, { 400, 100 }, { 100, 200 }, { 2, 0, 0, 2, 0, 0 } },
        { u"imageClip='10,20,0.5,0.25'"_s, { 400, 100 }, { 100, 200 }, { 0.5, 0, 0, 0.25, 10, 20 } },
        { u"imageClip='10,20,wide,1' scaleTypeIndex='-1'"_s, { 400, 100 }, { 100, 200 }, { 2, 0, 0, 2, 0, 0 } },
        { u"imageClip='10,20,1,1' scaleTypeIndex='0'"_s, { 400, 100 }, { 100, 200 }, { 0.25, 0, 0, 0.25, 0, 87 } },
        { u"scaleTypeIndex='1'"_s, { 600, 100 }, { 400, 400 }, { 1, 0, 0, 1, 0, 150 } },
        { u"scaleTypeIndex='2'"_s, { 800, 400 }, { 400, 300 }, { 1, 0, 0, 0.75, -200, 0 } },
        { u"scaleTypeIndex='4'"_s, { 400, 100 }, { 100, 200 }, { 2, 0, 0, 2, -350, 0 } },
        { u"scaleTypeIndex='6'"_s, { 800, 600 }, { 400, 300 }, { 1, 0, 0, 1, -200, -150 } },
    };
    for (const auto& each : cases)
        EXPECT_EQ(placeInBox(parseXml(u"<image %1/>"_s.arg(each.attributes)), each.picture, each.box), each.place) << qPrintable(each.attributes);

    // The fitted strip covers rows 87 to about 112 of 200, so row 100 shows the picture and row 20
    // the white that fills the rest.
    const QImage fitted = generateBitmap(grey(9, { 400, 100 }), parseXml(u"<image scaleTypeIndex='0'/>"_s), { 100, 200 });
    EXPECT_EQ(fitted.pixel(50, 100), qRgb(9, 9, 9));
    EXPECT_EQ(fitted.pixel(50, 20), qRgb(255, 255, 255));
}

TEST_F(StackFilling, ThePromptShowsAtRestButNotToAnAudience)
{
    // The stored words "Enter Text" stand for an unwritten caption. At rest a prompt replaces
    // them, but once played, item 1 is missing from what is in sight and only 2 remains.
    const Xml data = dataOf(u"ImageStack1"_s, 2);
    entriesOf(data, textList).first().setAttribute(PROP_TEXT, u"Enter Text"_s);
    draw(data);
    EXPECT_EQ(field(1)->text(), u"Add a caption"_s);
    play();
    next();
    EXPECT_EQ(inSight(), u"2"_s);
}

TEST_F(StackFilling, TextsAreFittedHighlightedAndNumbered)
{
    Xml data = dataOf(u"TextStack1"_s, 10);
    data.setAttribute(PROP_NUMBER_DATA_OPTION, true);
    // Each stored number is "0", so the "09" and "10" expected below can only come from the item's
    // position, padded to two digits.
    for (int i = 0; i < 10; ++i)
        addEntry(data, data, numberList).setAttribute(PROP_TEXT, u"0"_s);
    XmlList entries = entriesOf(data, textList);
    entries[0].setAttribute(PROP_TEXT, u"Hello !!big!! world"_s);
    entries[1].setAttribute(PROP_TEXT, u"Water the garden after sunset. "_s.repeated(8));
    entries[2].setAttribute(u"fontSize"_s, 100000);
    draw(data);

    EXPECT_EQ(field(1)->text(), u"Hello big world"_s);
    // The marks are taken out before positions count: "Hello " is 0 to 6 and the stressed "big" is
    // 6 to 9.
    EXPECT_EQ(field(1)->format(0, 6).color, 0x1F2933u);
    EXPECT_EQ(field(1)->format(6, 9).color, 0x2263B8u);
    // Both a long text and an absurd font size must end at the largest size that fits: the text
    // leaves 10 units free, and one size more no longer does.
    for (TextField* fitted : { field(2), field(3) }) {
        EXPECT_LE(fitted->textHeight(), fitted->height() - 10);
        fitted->setFormat({ .size = *fitted->format().size + 1 });
        EXPECT_GT(fitted->textHeight(), fitted->height() - 10);
    }

    // A jump to item 10 leaves items 9 and 10 in slots 3 and 4, so slot and item numbers differ
    // here.
    stack->goToSequence(10);
    const auto number = [this](int slot) { return as<TextField>(holder(u"numberText%1"_s.arg(slot))->childAt(0))->text(); };
    EXPECT_EQ(number(3), u"09"_s);
    EXPECT_EQ(number(4), u"10"_s);
}

TEST_F(StackFilling, ACaptionHasTheUsualSizeAndShrinksBeforeItBreaksAWord)
{
    const Xml data = dataOf(u"ImageStack1"_s, 2);
    entriesOf(data, textList)[0].setAttribute(PROP_TEXT, u"Rain"_s);
    entriesOf(data, textList)[1].setAttribute(PROP_TEXT, u"Verantwortlichkeiten"_s);
    // Without a written size the caption falls back to 25. The second keeps its size attribute and
    // is one long word, which has to shrink below 32 rather than be split.
    entriesOf(data, textList)[0].removeAttribute(u"fontSize"_s);
    draw(data);
    EXPECT_EQ(*field(1)->format().size, 25);
    EXPECT_LT(*field(2)->format().size, 32);
    EXPECT_FALSE(field(2)->breaksWord());
}

TEST_F(StackFilling, ANewThemeRecoloursWhatIsShownAndLeavesNothingBehind)
{
    draw(dataOf(u"TextStack3"_s, 6));
    EXPECT_EQ(headless.pixel(100, 100), 0x2263B8u);
    EXPECT_EQ(field(1)->shownColor(), 0xffffffu);
    EXPECT_EQ(field(2)->shownColor(), 0x11171Du);
    EXPECT_EQ(field(4)->shownColor(), 0xffffffu) << "the designer's own";

    stack->goToSequence(6);
    // Counted before the theme changes, so that a recolouring which adds children to the holder
    // instead of replacing them shows up.
    const int children = holder(u"text1"_s)->childCount();
    // Two colours serve more than two cards. Slot 2 takes the second, while slot 3 lies past the
    // end of the list and takes the first.
    stack->look.theme = parseXml(u"<theme><items color='0x101010,0x202020'/><onHolderText innerColor='1,2'/></theme>"_s);
    stack->applyTheme();
    EXPECT_EQ(inSight(), u"4 5 6"_s);
    EXPECT_EQ(headless.pixel(600, 100), 0x202020u);
    EXPECT_EQ(headless.pixel(100, 500), 0x101010u) << "beyond the list, the first";
    EXPECT_EQ(field(2)->shownColor(), 2u);
    EXPECT_EQ(holder(u"text1"_s)->childCount(), children);
}

TEST_F(StackFilling, HighlightedAndTurningWordsCanBeReadOnEveryCard)
{
    const Xml data = dataOf(u"TextStack3"_s, 4);
    for (Xml entry : entriesOf(data, textList)) {
        // Without its marks the text reads "Mend it", which puts the stressed word at 5 to 7.
        entry.setAttribute(PROP_TEXT, u"Mend !!it!!"_s);
        entry.setAttribute(PROP_CAROSEL_TEXT, u"now,soon"_s);
    }
    for (const QString& theme : { u"mltHighlightWhitebgBlue"_s, u"mltHighlightDarkbgTurquoise"_s }) {
        draw(data, theme);
        for (int slot = 1; slot <= 4; ++slot) {
            // The cards lie in two columns and two rows: even slots are sampled at x 600, slots 3
            // and 4 at y 500. The colour is read from the rendered card, so the contrast holds for
            // what is really behind the words.
            const quint32 card = headless.pixel(slot % 2 == 0 ? 600 : 100, slot > 2 ? 500 : 100);
            EXPECT_GT(contrastOf(*field(slot)->format(5, 7).color, card), 3) << qPrintable(theme) << slot;
            EXPECT_GT(contrastOf(field(slot, u"caroselTxt"_s)->shownColor(), card), 3) << qPrintable(theme) << slot;
        }
    }
}

TEST_F(StackFilling, ATextStandsInTheMiddleWithTheWordsThatTurnBehindIt)
{
    const Xml data = dataOf(u"TextStack1"_s, 1);
    draw(data);
    // The height of the plain text is the measure. Adding turning words and an ending must not
    // move it, and both must share its line to within one unit.
    const double alone = field(1)->y();
    Xml entry = entriesOf(data, textList).first();
    entry.setAttribute(PROP_CAROSEL_TEXT, u"a,b"_s);
    entry.setAttribute(PROP_ENDING_TEXT, u" c"_s);
    draw(data);
    for (const QString& part : { u"text"_s, u"caroselTxt"_s, u"endingTxt"_s })
        EXPECT_NEAR(field(1, part)->y(), alone, 1) << qPrintable(part);
}

// What a design adds to one text would be wrong for any other.
TEST_F(StackFilling, OnlyAnEntryItselfAddsToItsTextOrStrikesItOut)
{
    // Sums up the first slot in one string. A line through the text is recognised by a Shape among
    // the holder's children, so a design that brought its own Shape there would fail the first
    // check.
    const auto additions = [this] {
        const QList<Ref<DisplayObject>> children = holder(u"text1"_s)->children();
        const bool isStruckOut = std::ranges::any_of(children, [](const auto& child) { return as<Shape>(child.get()) != nullptr; });
        return field(1)->text() + (field(1, u"caroselTxt"_s) ? u" turns"_s : QString()) + (isStruckOut ? u" struck"_s : QString());
    };
    for (const QString& name : { u"TextStack1"_s, u"TextStack2"_s, u"TextStack3"_s }) {
        const Xml data = dataOf(name, 2);
        draw(data);
        EXPECT_EQ(additions(), u"1"_s) << name.toStdString();
        entriesOf(data, textList).first().setAttribute(PROP_CAROSEL_TEXT, u"a,b"_s);
        entriesOf(data, textList).first().setAttribute(PROP_STRIKE_THROUGH, u"0,1"_s);
        draw(data);
        EXPECT_EQ(additions(), u"1 turns struck"_s) << name.toStdString();
    }
}

TEST_F(StackFilling, WhiteAlwaysTakesTheThemesEffects)
{
    // The white part gets its one filter in every row. The grey part gets none with OnlyOnWhite,
    // follows the global flag with AlsoWhereGlobal and goes against it with AlsoWhereOwn.
    const struct {
        Effects effects;
        bool isGlobal;
        bool showsOnGrey;
    } cases[] { { Effects::OnlyOnWhite, true, false }, { Effects::OnlyOnWhite, false, false }, { Effects::AlsoWhereGlobal, true, true },
        { Effects::AlsoWhereGlobal, false, false }, { Effects::AlsoWhereOwn, true, false }, { Effects::AlsoWhereOwn, false, true } };
    for (const auto& each : cases) {
        TextStackModel::instance().fnGetDropShadow = [isGlobal = each.isGlobal](const QString&) {
            return parseXml(u"<shapes isGlobalFilter='%1'><glow/></shapes>"_s.arg(isGlobal ? u"true"_s : u"false"_s));
        };
        const auto clip = make<Sprite>();
        for (const QString& name : { u"color1_grey"_s, u"bgColor"_s })
            clip->addChild(make<Shape>())->setName(name);
        const StackLook look { &TextStackModel::instance(), parseXml(u"<theme><items color='9'/><backGround solidColor='0xffffff'/></theme>"_s) };
        look.applyBGShapeColor(*clip, each.effects);
        EXPECT_EQ(!clip->childAt(0)->filters().isEmpty(), each.showsOnGrey);
        EXPECT_EQ(clip->childAt(1)->filters().size(), 1);
    }
}

TEST_F(StackFilling, AStrikeThroughRunsOverLinesAndEndsBeforeItsLastCharacter)
{
    const auto text = make<TextField>();
    text->setWraps(true);
    text->setDefaultFormat({ .size = 30 });
    text->setText(u"rain snow"_s);
    text->move(10, 20);
    const auto line = make<Shape>();
    drawStrikeThrew(*text, 2, 7, 0, line->graphics());
    // The field stands at 10, so a left edge near 12 belongs to a stroke at the start of the
    // second line; the first stroke begins further right, at character 2. Bounds about one line
    // high mean that both lines were struck.
    EXPECT_NEAR(line->bounds().left(), 12, 1);
    EXPECT_NEAR(line->bounds().height(), text->lineMetrics(0).height + 1, 1);
    drawStrikeThrew(*text, 5, 7, 0, line->graphics());
    EXPECT_NEAR(line->bounds().right(), 10 + text->characterBox(7).left(), 1);
    // An end beyond the nine characters draws nothing, and the strokes of the call before are
    // cleared too.
    drawStrikeThrew(*text, 2, 99, 0, line->graphics());
    EXPECT_TRUE(line->bounds().isEmpty());
}

TEST_F(StackFilling, OnlyTheLastItemOfAJumpCanBeSelected)
{
    draw(dataOf(u"ImageStack1"_s, 7));
    stack->setScale(0.5);
    const StackSelector& frame = stack->selector();
    // The stack is drawn at half size, so this click falls on (500, 300) in its own units. Nothing
    // has been jumped to yet, so nothing is selected.
    headless.click(250, 150);
    EXPECT_FALSE(frame.seletedItem());

    stack->goToSequence(6); // in the third slot
    headless.click(250, 150);
    headless.click(250, 150);
    // Two clicks on the same item are heard as one selection.
    EXPECT_EQ(takeHeard(), u"selector"_s);
    EXPECT_EQ(frame.seletedItem(), holder(u"imagePlaceholder3"_s));
    EXPECT_EQ(QRectF(frame.x(), frame.y(), frame.width(), frame.height()), QRectF(416, 70, 193, 470));
    // The frame is scaled by 2 to cancel the stack's 0.5, which keeps its lines at their usual
    // thickness.
    EXPECT_EQ(frame.scaleX(), 2);

    // In stack units this is (510, 584), below the frame's lower edge at 540 and on the caption.
    headless.click(255, 292);
    EXPECT_EQ(frame.seletedItem(), holder(u"text3"_s));
    stack->drawStackToSequence(6);
    headless.advance(10);
    // The holder is looked up again after the redraw, so the selection must have moved to the
    // rebuilt clip by name.
    EXPECT_EQ(frame.seletedItem(), holder(u"text3"_s)) << "of the new clip";
    headless.click(150, 150);
    EXPECT_FALSE(frame.seletedItem());
}

} // namespace rillex::stacks

/*
 * Puts a title and a subtitle on a headless slide and checks how stored text becomes shown text:
 * markers into highlights, letters into capitals, a fitted size, paddings, and the way back from
 * an edit. show() takes attributes for a text node and for its layout item, after which a test
 * measures the field. edit() also focuses the title, and what is typed then reaches host->texts
 * once the focus goes. While it is edited the text shows its markers and otherwise it hides them,
 * so the same letter has two positions.
 */
#include "element_scene.h"
#include "presentation/elements/icons/graphic_place_holder.h"
#include "runtime/display/text_editor.h"
#include "runtime/event/data_event.h"

using namespace rillex;
using namespace rillex::presentation;

namespace {

const QString longText = u"The valley reads its meters every Sunday. "_s.repeated(3);

class TextBox : public ElementScene {
protected:
    TextField& field() const { return *title().textField(); }

    // A "^" for each highlighted character, a "." for each other
    QString highlights() const
    {
        QString marks;
        // Asks for one character at a time, since a longer range could span plain and highlighted
        // letters. 0xff0000 is the title's highlight colour in this scene.
        for (qsizetype i = 0; i < field().text().size(); ++i)
            marks += field().format(i, i + 1).color == 0xff0000u ? u'^' : u'.';
        return marks;
    }

    // Leaves the title focused with its markers visible, so positions given to select() count them
    // too. The list of committed texts is emptied first and afterwards holds what this edit sends.
    void edit(const QString& text, const QString& attributes = {}, const QString& item = {})
    {
        host->edits = true;
        host->texts.clear();
        show(texts(text, attributes), item);
        title().setFocus();
    }
};

} // namespace

TEST_F(TextBox, HighlightsWhatStandsBetweenMarkers)
{
    // A marker without a partner highlights up to the end. Of three exclamation marks the first
    // two are the marker and the third is text, so a!!!b shows as a!b with its last two characters
    // marked. A highlight may cross a line break, which counts as one character, and an empty
    // title shows a prompt in the plain colour.
    const std::array<QString, 3> cases[] {
        { u"a !!b!! c !!d!!"_s, u"a b c d"_s, u"..^...^"_s },
        { u"x!!y"_s, u"xy"_s, u".^"_s },
        { u"a!!!b"_s, u"a!b"_s, u".^^"_s },
        { u"!!!!"_s, u""_s, u""_s },
        { u"a!!b&#13;c!!d"_s, u"ab\ncd"_s, u".^^^."_s },
        { u""_s, u"Click to edit title"_s, u"..................."_s },
    };
    host->edits = true;
    for (const auto& [stored, shown, marks] : cases) {
        show(texts(stored));
        EXPECT_EQ(field().text(), shown);
        EXPECT_EQ(highlights(), marks);
    }
}

TEST_F(TextBox, TakesItsFormatFromItsNodeAndLeavesItsTextAsItIs)
{
    host->scaleRatio = 2;
    show(texts(u"Sales !!up!!"_s, uR"(case="upper" fontSize="20" fontFamily="Own" fontStyle="BoldItalic" highLightFontStyle="bold")"_s));
    EXPECT_EQ(field().text(), u"SALES UP"_s);
    EXPECT_EQ(title().data().text(), u"Sales !!up!!"_s);
    const TextFormat plain = field().format(0, 6);
    const TextFormat highlight = field().format(6, 8);
    EXPECT_EQ(std::tuple(plain.size, plain.color, plain.italic, plain.align), std::tuple(40.0, 0x112233u, true, TextAlign::Center));
    // The ratio doubles the size from 20 to 40. highLightFontStyle replaces fontStyle instead of
    // adding to it, hence bold without the italic of BoldItalic.
    EXPECT_EQ(std::tuple(highlight.size, highlight.family, highlight.bold, highlight.italic), std::tuple(40.0, u"Own"_s, true, false));
    EXPECT_EQ(title().data().attribute(u"highLightFontSize"_s), u"40"_s);
    EXPECT_EQ(subtitle().textField()->format().color, 0x445566u);
}

TEST_F(TextBox, ShrinksToTheLargestSizeThatFitsItsLimit)
{
    show(texts(longText, uR"(fontSize="80")"_s), uR"(maxHeight="40%")"_s);
    const double size = *field().format().size;
    // 40 % of the slide's 768 is 307.2. The title needs 31 besides its text, which leaves 276.2.
    const double room = 307.2 - 20 - 3 - 8;
    EXPECT_LT(size, 80);
    EXPECT_LE(field().textHeight(), room);
    // One size larger must overflow, or the size found would be small enough but not the largest.
    field().setFormat({ .size = size + 1 });
    EXPECT_GT(field().textHeight(), room);
    EXPECT_EQ(title().data().attribute(u"fontSize"_s), u"80"_s);

    // A limit in the node wins over the one in the layout: 90 leaves 59 for the text, although the
    // layout would allow 400.
    show(texts(longText, uR"(fontSize="80" maxHeight="90")"_s), uR"(maxHeight="400")"_s);
    EXPECT_LE(field().textHeight(), 90 - 20 - 3 - 8);
    EXPECT_LE(title().height(), 90);
}

TEST_F(TextBox, GoesBeyondTheHeightOfItsLayoutBeforeNobodyCanReadIt)
{
    // A limit of 90 leaves 59, less than 20 for each of three lines. A limit from the layout gives
    // way here: the size stops at 23, from 3 % of 768 = 23.04, and the box grows past 90. The same
    // limit in the node, as in the next call, is binding.
    show(texts(u"Village hall&#13;14 September&#13;Ann Lee"_s, uR"(fontSize="44")"_s), uR"(maxHeight="90")"_s);
    EXPECT_EQ(field().format().size, 23) << "3 % of the slide";
    EXPECT_EQ(title().height(), std::trunc(field().textHeight() + 20 + 3 + 8));
    show(texts(u"Village hall&#13;14 September&#13;Ann Lee"_s, uR"(fontSize="44" maxHeight="90")"_s), uR"(maxHeight="90")"_s);
    EXPECT_LT(field().format().size, 20) << "somebody chose this height";
    show(texts(u"Village hall&#13;14 September&#13;Ann Lee"_s, uR"(fontSize="44")"_s), uR"(maxHeight="106")"_s);
    EXPECT_LE(title().height(), 106) << "it can nearly be read so";
}

TEST_F(TextBox, ShrinksBeforeItBreaksAWord)
{
    show(texts(u"Our responsibilities"_s, uR"(fontSize="80")"_s), uR"(width="40%")"_s);
    EXPECT_FALSE(field().breaksWord());
    EXPECT_GT(field().format().size, 40);
    show(texts(u"Our responsibilities"_s, uR"(fontSize="80")"_s), uR"(width="25%" maxHeight="90")"_s);
    EXPECT_FALSE(field().breaksWord()) << "beside a graphic on an upright slide";
    EXPECT_LT(field().format().size, 32);
    EXPECT_EQ(title().height(), std::trunc(field().textHeight() + 20 + 3 + 8)) << "the subtitle follows closely";
    // Forty letters without a space would get about 10 units each in 40 % of 1024. Shrinking
    // cannot help such a word, so the size stays at 80.
    show(texts(u"x"_s.repeated(40), uR"(fontSize="80")"_s), uR"(width="40%")"_s);
    EXPECT_EQ(field().format().size, 80) << "nobody could read it otherwise";
}

TEST_F(TextBox, ASubtitleIsNoLargerThanATitleThatHadToShrink)
{
    show(texts(longText, uR"(fontSize="60")"_s), uR"(maxHeight="70")"_s);
    EXPECT_LT(field().format().size, 30);
    EXPECT_EQ(subtitle().textField()->format().size, field().format().size);
    // The subtitle follows a title that was shrunk to fit, not one whose own fontSize is small, so
    // it keeps its 30 beside a title of 20.
    show(texts(u"Small, as its author wants it"_s, uR"(fontSize="20")"_s));
    EXPECT_EQ(subtitle().textField()->format().size, 30);
}

TEST_F(TextBox, IsAsHighAsItsTextAndItsPaddingsUnlessTheLayoutFixesThat)
{
    show(texts(u"One line"_s));
    EXPECT_EQ(title().height(), std::trunc(field().textHeight() + 20 + 3 + 8));
    EXPECT_EQ(std::tuple(title().paddingLeft(), subtitle().paddingTop(), subtitle().paddingBottom()), std::tuple(20, 3, 20));

    show(texts(u"One line"_s), uR"(width="100%" height="25%" textValign="middle")"_s);
    // 25 % of 768. With this fixed height the text is centred in the whole box, so unequal
    // paddings above and below do not shift it.
    EXPECT_EQ(title().height(), 192);
    EXPECT_EQ(field().x(), 40);
    EXPECT_DOUBLE_EQ(field().y(), (192 - field().textHeight()) / 2);
}

TEST_F(TextBox, MakesRoomForAnIconInItsHighlightColour)
{
    show(texts(u"One line"_s, uR"(gPlacholder="icon" gPath="Drop" gHalign="left" gValign="middle")"_s));
    headless.settle();
    EXPECT_EQ(field().x(), 100);
    EXPECT_LE(field().x() + field().width(), title().width() - 20);
    const QPointF middle = title().graphicPlaceHolder()->toStage({ 50, title().graphicPlaceHolder()->height() / 2 });
    headless.advance(50);
    EXPECT_EQ(headless.pixel(middle.x(), middle.y()), 0xff0000u);

    show(texts(u"One line"_s).replace(u"<subtitletext"_s, uR"(<subtitletext gPlacholder="icon" gPath="Drop" gHalign="left" gValign="middle")"_s));
    headless.settle();
    EXPECT_EQ(subtitle().graphicPlaceHolder()->iconColor(), 0x0000ffu);
}

TEST_F(TextBox, ReadsItsBandFromTheBackground)
{
    const std::pair<QString, QStringList> cases[] { { uR"(textBgAlpha="1,0.2")"_s, { u"1"_s, u"0.2"_s } },
        { uR"(textBgAlpha="1" userTextBgAlpha="0.5")"_s, { u"0.5"_s } }, { uR"(textBgAlpha="1" titletext="false")"_s, { u"0"_s } } };
    show(texts(u"Title"_s));
    for (const auto& [attributes, alphas] : cases) {
        // The node is handed over inside its slide, because the attributes that decide the band
        // stand on its sibling, the background.
        title().setData(parseXml(u"<slide><background %1/><titletext/></slide>"_s.arg(attributes)).child(u"titletext"_s));
        EXPECT_EQ(title().arrTextBgAlpha(), alphas);
    }
}

TEST_F(TextBox, FadesInAfterHalfASecondOrAtOnce)
{
    show(texts(u"Title"_s));
    const int& ends = count(title(), u"textAnimationComplete"_s);
    title().playBorderAnimation();
    // The text is still invisible after 480 ms, and the end is announced between 1060 and 1140 ms.
    // With false the end comes inside the call, before the clock moves.
    headless.advance(480);
    EXPECT_EQ(field().alpha(), 0);
    headless.advance(580);
    EXPECT_EQ(ends, 0);
    headless.advance(80);
    EXPECT_EQ(ends, 1);
    title().playBorderAnimation(false);
    EXPECT_EQ(std::pair(ends, field().alpha()), std::pair(2, 1.0));
}

// --- Editing

TEST_F(TextBox, IsReadOnlyWithoutAnEditor)
{
    show(texts(u"a !!b!!"_s));
    headless.click(400, 50);
    headless.type(u"x"_s);
    EXPECT_EQ(field().text(), u"a b"_s);
}

TEST_F(TextBox, AnEditInCapitalsReplacesExactlyItsRange)
{
    // Positions count the markers. The field shows capitals, but the edit must land in the stored
    // letters: replacing b by B leaves ABC on the screen yet turns abc into aBc, and Backspace at
    // 2 in aAa removes the capital, which looks like its neighbours. The ß keeps a single place,
    // so zwei lies at 7 to 11. Line breaks reach the host as \r.
    const struct {
        QString stored;
        int begin, end;
        QString input; // nothing: Backspace
        QString result;
    } cases[] {
        { u"abc"_s, 1, 2, u"xy"_s, u"axyc"_s },
        { u"abc"_s, 1, 2, u"B"_s, u"aBc"_s },
        { u"aAa"_s, 1, 1, u"a"_s, u"aaAa"_s },
        { u"aAa"_s, 2, 2, {}, u"aa"_s },
        { u"Sales !!up!!"_s, 6, 6, u"x"_s, u"Sales x!!up!!"_s },
        { u""_s, 0, 0, u"Hello"_s, u"Hello"_s },
        { u"straße\nzwei"_s, 7, 11, u"eins\ndrei"_s, u"straße\reins\rdrei"_s },
    };
    for (const auto& edited : cases) {
        edit(edited.stored, uR"(case="upper")"_s);
        field().select(edited.begin, edited.end);
        if (edited.input.isEmpty())
            headless.key(u"Backspace"_s);
        else
            field().editor().insert(edited.input);
        EXPECT_EQ(field().caret(), edited.begin + (edited.input.isEmpty() ? -1 : edited.input.size()));
        EXPECT_FALSE(std::ranges::any_of(field().text(), [](QChar letter) { return letter >= u'a' && letter <= u'z'; }));
        headless->setFocus(nullptr);
        EXPECT_EQ(host->texts, QStringList { edited.result });
    }
}

TEST_F(TextBox, CommitsOnceAndNeverBringsBackAnUndoneText)
{
    edit(u"a !!b!!"_s);
    EXPECT_EQ(field().text(), u"a !!b!!"_s);
    field().select(7, 7);
    headless.type(u" c"_s);
    slide().validateDisplayList(); // draws the box from its node, in the middle of the edit
    headless.type(u"d"_s);
    headless.click(900, 700);
    EXPECT_EQ(field().text(), u"a b cd"_s);

    // Changes the node without going through the field. Entering and leaving the title afterwards
    // without typing must send nothing, or the earlier edit would overwrite this text.
    Xml(title().data()).setText(u"undone"_s);
    slide().getSlideElement(u"titletext"_s)->update();
    title().setFocus();
    headless->setFocus(nullptr);
    EXPECT_EQ(host->texts, QStringList { u"a !!b!! cd"_s });
    EXPECT_EQ(field().text(), u"undone"_s);
}

TEST_F(TextBox, AClickAmongHighlightsPutsTheCaretBeforeItsLetter)
{
    // The letter counts in the text without markers, "a bcd e". Its d is at 4 there but at 6 in
    // the stored text, and its e at 6 but 10, so a click has to be carried past one marker or
    // both.
    for (const auto& [letter, stored] : { std::pair(0, u"xa !!bcd!! e"_s), { 4, u"a !!bcxd!! e"_s }, { 6, u"a !!bcd!! xe"_s } }) {
        edit(u"a !!bcd!! e"_s);
        headless->setFocus(nullptr);
        const QRectF box = field().characterBox(letter);
        // Just inside the left edge, so that the nearest gap is the one before the letter.
        const QPointF place = field().toStage({ box.left() + 1, box.center().y() });
        headless.click(place.x(), place.y());
        headless.type(u"x"_s);
        headless->setFocus(nullptr);
        EXPECT_EQ(host->texts, QStringList { stored });
    }
}

TEST_F(TextBox, PushesTheSubtitleDownWhileItGrows)
{
    edit(u"One"_s);
    const double before = subtitle().parent()->y();
    headless.key(u"Return"_s);
    headless.type(u"Two"_s);
    EXPECT_GT(subtitle().parent()->y(), before + 15);
    EXPECT_GT(title().height(), field().textHeight());
}

TEST_F(TextBox, MarksTheSelectionAsAHighlightInItsStoredCase)
{
    edit(u"!!Sales!! go up"_s, uR"(case="upper")"_s);
    int selected = -1;
    slide().addEventListener(u"showTextHighlight"_s, [&](Event& event) { selected = as<DataEvent>(&event)->data.toInteger(); });
    // Nothing is selected yet, so this call must send nothing: the host gets two texts in all, for
    // the two later calls.
    title().markSelectedTextAsHighlight();
    field().select(15, 15);
    headless.key(u"Shift+Left"_s);
    headless.key(u"Shift+Left"_s);
    EXPECT_EQ(selected, 2);
    title().markSelectedTextAsHighlight();

    headless->setFocus(nullptr);
    field().select(6, 8); // "GO", now that the markers are hidden
    title().markSelectedTextAsHighlight();
    EXPECT_EQ(host->texts, (QStringList { u"!!Sales!! go !!up!!"_s, u"!!Sales!! !!go!! !!up!!"_s }));
}

TEST_F(TextBox, ItsHandleChoosesItsLimitAndTellsTheEditor)
{
    edit(longText, uR"(fontSize="44")"_s, uR"(maxHeight="400")"_s);
    const QPointF handle = title().toStage({ title().width() - 8, title().height() - 8 });
    headless.press(handle.x(), handle.y());
    // Far above the slide, so that the height stops at its own lower bound, which must exceed
    // three lines of 3 % of 768, about 69.
    headless.move(handle.x(), -50);
    const double least = title().height();
    EXPECT_GT(least, 3 * 0.03 * 768) << "no lower than its lines, while they can be read";
    headless.move(handle.x(), 140);
    // The subtitle follows while the button is still down, but the host receives a single node for
    // the whole drag.
    EXPECT_EQ(subtitle().parent()->y(), 120);
    headless.release(handle.x(), 140);
    ASSERT_EQ(host->nodes.size(), 1);
    EXPECT_EQ(host->nodes.first().attribute(u"maxHeight"_s), u"120"_s);
    EXPECT_EQ(title().height(), 120);
    EXPECT_LT(*field().format().size, 44);
}

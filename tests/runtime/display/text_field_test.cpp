/*
 * Drives an editable text field as a user would, through the stage's keys, pointer, clipboard and
 * focus, and reads back its text, caret, scrolling and painting. Input goes to the stage, which
 * passes it to the focused field, so most tests rely on the focus that the fixture sets. Two
 * helpers keep the cases short: press() turns a line of words into key presses, and state() writes
 * text and selection as one string. The clock stands still unless a test advances it, which keeps
 * caret blinking and repeated clicks under control.
 */
#include "printers.h"
#include "runtime/display/renderer.h"
#include "runtime/display/stage.h"
#include "runtime/display/text_editor.h"
#include "runtime/display/text_field.h"
#include "runtime/time/clock.h"
#include "runtime/time/frames.h"

#include <QClipboard>
#include <QGuiApplication>
#include <QKeySequence>

#include <gtest/gtest.h>

using namespace rillex;

namespace {

struct TextFields : testing::Test {
    TextFields()
    {
        Clock::stand(QDateTime(QDate(2024, 3, 14), QTime(12, 0)));
        field->setEditable(true);
        field->setWidth(300);
        stage->addChild(field);
        stage->setFocus(field);
        // A known content, so that a test can tell whether something was copied over it.
        QGuiApplication::clipboard()->setText(u"clip"_s);
    }
    ~TextFields() override { Clock::reset(); }

    // Words are keys, such as "Ctrl+Left"; what is in quotes is typed.
    void press(const QString& keys)
    {
        for (const QString& name : keys.split(u' ', Qt::SkipEmptyParts)) {
            if (name.startsWith(u'\'')) {
                // The quotes are cut off, and an underscore types a space, since spaces already
                // part the words. Characters go out one QChar at a time, so an emoji arrives as
                // two halves in two key presses.
                for (const QChar character : name.sliced(1, name.size() - 2))
                    stage->keyDown(0, character == u'_' ? u" "_s : QString(character));
                continue;
            }
            const QKeyCombination key = QKeySequence(name)[0];
            // Named keys carry no text of their own.
            stage->keyDown(key.key(), {}, key.keyboardModifiers());
        }
    }

    // The text with the caret as | and the selection's other end as ^
    QString state() const
    {
        QString text = field->text();
        const TextEditor& editor = field->editor();
        // The later mark goes in first, because inserting the earlier one would shift its
        // position. With "one two", anchor 7 and caret 5, the ^ goes in at 7 and then the | at 5,
        // giving "one t|wo^". Without a selection only the | is written.
        if (editor.hasSelection())
            text.insert(std::max(editor.anchor(), editor.caret()), editor.anchor() > editor.caret() ? u'^' : u'|');
        return text.insert(editor.selectionBegin(), editor.anchor() < editor.caret() ? u'^' : u'|').replace(u'\n', u'/');
    }

    // In stage coordinates, ready to be used as a pointer position.
    QPointF middleOf(qsizetype character) const { return field->toStage(field->characterBox(character).center()); }

    Ref<Stage> stage = make<Stage>(QSize(400, 300));
    Ref<TextField> field = make<TextField>();
};

TEST_F(TextFields, FollowsKeys)
{
    // Several rows pin down undo. A typed word is one step, and so is a run of Backspace. Of three
    // undos after two words the third finds nothing, so two redos bring both words back. Typing
    // after an undo drops what could have been redone. Return does nothing here, as the field
    // still has a single line.
    const struct {
        const char16_t* keys;
        const char16_t* result;
    } cases[] = {
        { u"'one_two_three'", u"one two three|" },
        { u"'one_two' Left Left 'x'", u"one tx|wo" },
        { u"'one_two' Ctrl+Left Backspace", u"one|two" },
        { u"'one_two' Home Ctrl+Right Delete", u"one |wo" },
        { u"'one_two' Shift+Left Shift+Left", u"one t|wo^" },
        { u"'one_two' Ctrl+Shift+Left Left", u"one |two" },
        { u"'one_two' Shift+Home 'x'", u"x|" },
        { u"'one_two' Home Shift+End Delete", u"|" },
        { u"'one_two' Ctrl+Backspace", u"one |" },
        { u"'one_two' Home Ctrl+Delete", u"|two" },
        { u"'one' Return 'two'", u"onetwo|" },
        { u"'one' Ctrl+A Ctrl+C End Ctrl+V", u"oneone|" },
        { u"'one' Ctrl+A Ctrl+X 'x' Ctrl+V", u"xone|" },
        { u"'one_two' Ctrl+Z", u"one |" },
        { u"'one_two' Ctrl+Z Ctrl+Z Ctrl+Z Ctrl+Y Ctrl+Shift+Z", u"one two|" },
        { u"'one' Backspace Backspace Ctrl+Z", u"one|" },
        { u"'one' Ctrl+A 'x' Ctrl+Z", u"^one|" },
        { u"'one' Backspace 'x' Ctrl+Z 'y' Ctrl+Y", u"ony|" },
        { u"'a\U0001F600b' Left Backspace", u"a|b" },
    };
    for (const auto& test : cases) {
        field->setText({});
        press(QString::fromUtf16(test.keys));
        EXPECT_EQ(state(), QString::fromUtf16(test.result)) << QString::fromUtf16(test.keys).toStdString();
    }
    field->setMultiline(true);
    // These rows go on from one another: the text is emptied once before the loop, and each row
    // starts with the caret and selection that the row before has left. Their order therefore
    // matters.
    const struct {
        const char16_t* keys;
        const char16_t* result;
    } lines[] = {
        { u"'123' Return '456' Return Return '78901' Ctrl+Home", u"|123/456//78901" },
        { u"Down End Up Up", u"123|/456//78901" },
        { u"Down Down Down", u"123/456//789|01" }, // the column outlasts a shorter line
        { u"Home Shift+Up Shift+Up", u"123/|456//^78901" },
        { u"End Down Shift+PgUp", u"123|/456/^/78901" },
    };
    field->setText({});
    for (const auto& test : lines) {
        press(QString::fromUtf16(test.keys));
        EXPECT_EQ(state(), QString::fromUtf16(test.result)) << QString::fromUtf16(test.keys).toStdString();
    }
}

TEST_F(TextFields, ShowAllOfALongTextToWhoEditsIt)
{
    const QString text = u"All of it is kept. "_s.repeated(1500);
    field->setMultiline(true);
    field->setWraps(true);
    field->setText(text);
    // Up and Down must lead back to the very end of 28,500 characters, so that the x lands behind
    // the last one.
    press(u"Ctrl+End Up Down 'x'"_s);
    EXPECT_EQ(state(), text + u"x|"_s);
    // The index is that of the typed x, which must have been scrolled into the box.
    EXPECT_TRUE(QRectF(0, 0, field->width(), field->height()).contains(field->characterBox(text.size()).center()));
}

TEST_F(TextFields, ArrowsPointWhereTheCaretGoesInEveryScript)
{
    for (const QString& text : { u"שלום עולם"_s, u"tank שלום 7"_s, u"שלום tank 7"_s, u"plain"_s }) {
        SCOPED_TRACE(qPrintable(text));
        field->setText(text);
        // Presses the key until the caret no longer moves in the given direction on the screen,
        // and returns how many presses did move it. It measures the caret's place and not its
        // index, because in right-to-left text the index falls as the caret goes right.
        const auto walk = [this](const QString& key, int direction) {
            for (int steps = 0;; ++steps) {
                const double x = field->editor().caretBox().x();
                press(key);
                if ((field->editor().caretBox().x() - x) * direction <= 0)
                    return steps;
            }
        };
        // Only brings the caret to the left end, so that the two counted walks cover the whole
        // line.
        walk(u"Left"_s, -1);
        const int steps = walk(u"Right"_s, 1);
        EXPECT_GE(steps, text.size() - 2); // where directions meet, two places lie together
        EXPECT_EQ(walk(u"Left"_s, -1), steps);
        press(u"Ctrl+A"_s);
        // Selecting everything must cover the full width even where the text runs in both
        // directions.
        EXPECT_NEAR(field->editor().highlight().bounds.width(), field->textWidth(), 0.1);
    }
}

TEST_F(TextFields, LimitsWhatIsTypedAndPasted)
{
    // An empty set allows everything and a length of 0 sets no limit. A ^ turns what follows it
    // into exclusions, also after a range: "a-z^aeiou" keeps "trnk" of "Water Tank", losing the
    // capitals, the space and the vowels. A hyphen stands for itself when escaped or last. Refused
    // characters are dropped before the length counts, so "a1b2c3" gives "12" and not "1". An
    // emoji counts as two and is left out whole if only one place is free.
    const struct {
        const char16_t* allowed;
        int length;
        const char16_t* typed;
        const char16_t* result;
    } cases[] = {
        { u"", 0, u"a\r\nb\tc\n", u"a b\tc" },
        { u"", 0, u"Unsere Hecke\vblüht", u"Unsere Hecke blüht" }, // a soft line break
        { u"0-9.\\-", 0, u"-1x2.5,0", u"-12.50" },
        { u"^<>$&%#", 0, u"a<b>$c", u"abc" },
        { u"a-z^aeiou", 0, u"Water Tank", u"trnk" },
        { u"0-9.-", 0, u"7.5-a", u"7.5-" },
        { u"", 3, u"abcd", u"abc" },
        { u"", 2, u"a\U0001F600", u"a" },
        { u"0-9", 2, u"a1b2c3", u"12" },
    };
    for (const auto& test : cases) {
        field->setAllowedCharacters(QString::fromUtf16(test.allowed));
        field->setMaxLength(test.length);
        field->setText({});
        QGuiApplication::clipboard()->setText(QString::fromUtf16(test.typed));
        press(u"Ctrl+V"_s);
        EXPECT_EQ(field->text(), QString::fromUtf16(test.result)) << QString::fromUtf16(test.typed).toStdString();
    }
    field->setText(u"66.5"_s); // the program may do more
    EXPECT_EQ(field->text(), u"66.5"_s);
    // The limits of the last row still hold: digits only, at most two. The first 1 finds the text
    // too long already, the x is no digit, and of 123 the first two replace the selection.
    press(u"'1' Ctrl+A 'x' '123'"_s); // what is refused leaves the selection
    EXPECT_EQ(field->text(), u"12"_s);
}

TEST_F(TextFields, TellsWhatTheUserChanges)
{
    QStringList heard;
    // It listens on the stage, so the field's events have to travel up to it. Input is told before
    // the text changes and can be prevented; Change comes afterwards.
    const EventListener listener(stage.get(), [&](Event& event) {
        const auto* input = as<TextInputEvent>(&event);
        heard += event.type() + u' ' + (input ? input->text : event.targetAs<TextField>()->text());
        if (input && input->text == u"!"_s)
            event.preventDefault();
    });
    stage->addEventListener(TextInputEvent::Input, listener);
    stage->addEventListener(Event::Change, listener);
    field->setText(u"ab"_s);
    press(u"'c!' Backspace Ctrl+Z Home Backspace Right"_s);
    // Neither setText() nor a Backspace at the very start tells anything, and the prevented ! is
    // followed by no change.
    EXPECT_EQ(heard.join(u", "_s), u"textInput c, change abc, textInput !, change ab, change abc"_s);

    // A listener may rewrite the text, or end the field.
    field->addEventListener(Event::Change, { stage.get(), [&](Event&) { field->setText(field->text().toUpper()); } });
    press(u"End Left 'x'"_s);
    // Rewriting the text from within the change keeps the caret at its place behind the new
    // letter.
    EXPECT_EQ(state(), u"ABX|C"_s);
    // Takes the field off the stage and gives up the fixture's reference while its own change is
    // still being told, so the editor must not rely on the field being there afterwards.
    field->addEventListener(Event::Change, { stage.get(), [&](Event&) {
                                                stage->removeChildren();
                                                field = nullptr;
                                            } });
    press(u"'y'"_s);
    EXPECT_EQ(stage->focus(), nullptr);
}

TEST_F(TextFields, KeepsPasswordsToItself)
{
    field->setPassword(true);
    // The cut must fail as a whole: the clipboard keeps its content and the text stays.
    press(u"'my_secret' Ctrl+A Ctrl+C Ctrl+X"_s);
    EXPECT_EQ(QGuiApplication::clipboard()->text(), u"clip"_s);
    EXPECT_EQ(field->text(), u"my secret"_s);
    EXPECT_EQ(field->shownText(), u"•••••••••"_s);
    // The sum is empty only if both parts are, so an input method learns nothing of the password.
    EXPECT_EQ(field->editor().surroundingText() + field->editor().beforeEdit().text, QString());
    press(u"End Ctrl+Left"_s); // where its words begin shows nothing either
    EXPECT_EQ(field->caret(), 0);
}

TEST_F(TextFields, SelectsByThePointer)
{
    field->setMultiline(true);
    field->setText(u"one two\nthree four"_s);
    // Clicks one pixel left of the character's middle, which puts the caret before it and not
    // behind.
    const auto click = [this](qsizetype character) {
        stage->pointerDown(middleOf(character) - QPointF(1, 0));
        stage->pointerUp(middleOf(character) - QPointF(1, 0));
    };
    click(5);
    EXPECT_EQ(state(), u"one t|wo/three four"_s);
    // The clock has not moved, so this counts as a double click and takes the word; the third
    // click takes the line with its break.
    click(5);
    EXPECT_EQ(state(), u"one ^two|/three four"_s);
    click(5);
    EXPECT_EQ(state(), u"^one two/|three four"_s);
    // Lets enough time pass for the next press to count as a first click again.
    Clock::advance(1000);
    stage->pointerDown(middleOf(1) - QPointF(1, 0));
    stage->pointerMove(middleOf(9) - QPointF(1, 0));
    stage->pointerMove({ 390, 290 }); // beyond the field
    EXPECT_EQ(state(), u"o^ne two/three four|"_s);
    stage->pointerUp({ 390, 290 });
    // With Shift the anchor stays at 1 and only the caret moves.
    stage->pointerDown(middleOf(5) - QPointF(1, 0), Qt::ShiftModifier);
    EXPECT_EQ(state(), u"o^ne t|wo/three four"_s);
}

TEST_F(TextFields, TakesInputMethods)
{
    press(u"'ab' Left"_s);
    field->editor().compose(u"にほ"_s, 2);
    // Text being composed is shown but does not belong to the field's text until it is committed.
    EXPECT_EQ(field->text(), u"ab"_s);
    EXPECT_EQ(field->shownText(), u"aにほb"_s);
    const double caret = field->editor().caretBox().left();
    EXPECT_GT(caret, field->characterBox(0).right());
    field->editor().commit(u"日本"_s);
    EXPECT_EQ(state(), u"a日本|b"_s);
    // Replaces two characters beginning two before the caret, which are the ones just committed.
    field->editor().commit(u"x"_s, -2, 2);
    EXPECT_EQ(state(), u"ax|b"_s);
    field->editor().compose(u"lost?"_s, 5);
    // Losing the focus keeps the unfinished composition as text.
    stage->setFocus(nullptr);
    EXPECT_EQ(field->text(), u"axlost?b"_s);
}

TEST_F(TextFields, KeepsTheCaretInView)
{
    field->setWidth(60);
    press(u"'a_rather_long_text_for_this_field'"_s);
    // The box is 60 wide with a margin of 2 on each side, hence 2 to 58.
    const auto isCaretInside = [this] { return field->editor().caretBox().left() >= 2 && field->editor().caretBox().left() <= 58; };
    EXPECT_GT(field->scrollX(), 0);
    EXPECT_TRUE(isCaretInside());
    press(u"Ctrl+Left"_s);
    EXPECT_TRUE(isCaretInside());
    press(u"Home"_s);
    EXPECT_EQ(field->scrollX(), 0);

    const auto untouched = make<TextField>(u"another long text for a small field"_s);
    untouched->setWidth(60);
    untouched->move(0, 150);
    stage->addChild(untouched);
    // This press also gives the field the focus. Had it scrolled to a caret elsewhere first, the
    // same point would have hit a later character.
    stage->pointerDown({ 3, 160 });
    EXPECT_EQ(untouched->caret(), 0); // nothing has moved under the pointer

    stage->setFocus(field);
    field->setMultiline(true);
    field->setHeight(40);
    field->setText(u"1\n2\n3\n4\n5\n6\n7\n8"_s);
    EXPECT_EQ(field->scrollY(), 0);
    press(u"Ctrl+End"_s);
    EXPECT_EQ(field->scrollY(), field->maxScrollY());
    stage->pointerWheel({ 10, 10 }, 10);
    EXPECT_EQ(field->scrollY(), 0);
}

TEST_F(TextFields, FitsItsBoxToTheText)
{
    const auto label = make<TextField>(u"middle"_s);
    label->setWidth(200);
    label->move(100, 0);
    label->setAutoSize(AutoSize::Center);
    // The 4 are the margins of 2 on both sides.
    EXPECT_EQ(label->width(), label->textWidth() + 4);
    EXPECT_EQ(label->height(), label->textHeight() + 4);
    // The box was from 100 to 300 before it shrank, so its middle stays at 200.
    EXPECT_DOUBLE_EQ(label->x() + label->width() / 2, 200);
    label->setText(u"right"_s);
    label->setAutoSize(AutoSize::Right);
    const double right = label->x() + label->width();
    label->setText(u"a longer text"_s);
    EXPECT_DOUBLE_EQ(label->x() + label->width(), right);
}

TEST_F(TextFields, FormatsRanges)
{
    field->setText(u"red and blue"_s);
    field->setFormat({ .color = 0xff0000 }, 0, 3);
    field->setFormat({ .color = 0x0000ff, .bold = true }, 8);
    EXPECT_EQ(field->format(0, 3).color, 0xff0000u);
    // The range holds several colours, so there is no one answer; the size is the same throughout
    // and is given.
    EXPECT_EQ(field->format().color, std::nullopt);
    EXPECT_EQ(field->format().size, TextFormat::standard().size);
    press(u"Home Right Right Right 'dish'"_s); // typing goes on in the format before it
    // The four typed letters take the red of the character before the caret and move the blue word
    // from 8 to 12.
    EXPECT_EQ(field->format(0, 7).color, 0xff0000u);
    EXPECT_EQ(field->format(12, 16).bold, true);
    // Undoing the deletion has to bring back the formats along with the letters.
    press(u"Ctrl+A Delete Ctrl+Z"_s);
    EXPECT_EQ(field->format(12, 16).color, 0x0000ffu);
}

// Counting what a field costs while nothing about it changes.
TEST_F(TextFields, RestsWhileNothingChanges)
{
    field->setText(u"same"_s);
    stage->setFocus(nullptr);
    // Lets what the changes above have asked for be painted before the count is taken.
    Clock::advance(1000);
    const int paints = stage->renderer().paintCount();
    field->setText(u"same"_s);
    field->setDefaultFormat(field->defaultFormat());
    // Each of these sets what is already there, and the prompt is hidden behind text, so none may
    // ask for a frame.
    field->setFormat({ .size = field->format().size });
    field->setPrompt(u"unseen"_s);
    Clock::advance(5000);
    EXPECT_FALSE(Frames::isRequested());
    EXPECT_EQ(stage->renderer().paintCount(), paints);

    stage->setFocus(field);
    Clock::advance(5000);
    EXPECT_GT(stage->renderer().paintCount(), paints + 5); // the caret blinks
    // The field keeps the focus, but in an inactive stage its caret stops blinking. The second
    // that follows allows for a last repaint.
    stage->deactivate();
    Clock::advance(1000);
    const int blinks = stage->renderer().paintCount();
    Clock::advance(5000);
    EXPECT_EQ(stage->renderer().paintCount(), blinks);
}

TEST_F(TextFields, PaintsAccentsAboveItselfButNoLineThatIsCutOff)
{
    const auto hasInk = [this](int top, int bottom) {
        stage->renderer().update();
        const QImage& picture = stage->renderer().picture();
        // Compares the strip with one of equal height at the top of the picture. That one must be
        // blank, so the field has to stand well below it.
        return picture.copy(0, top, picture.width(), bottom - top) != picture.copy(0, 0, picture.width(), bottom - top);
    };
    stage->setFocus(nullptr);
    field->setDefaultFormat({ .family = u"League Spartan"_s, .size = 60 }); // its accents are higher than its lines
    field->setText(u"Ångström\nÅre"_s);
    field->setHeight(70);
    field->move(20, 100);
    // The field begins at 100, so ink above it can only come from the accents.
    EXPECT_TRUE(hasInk(80, 100));
    // The box ends at 170 and the second line does not fit into it, so nothing of that line may
    // show below.
    EXPECT_FALSE(hasInk(170, 190));
    field->move(20, 180);
    // The move must also wipe the accents that stood above the old place.
    EXPECT_FALSE(hasInk(80, 140));
}

TEST_F(TextFields, TakesTheCharacterWhoseKeyHasBroughtItTheFocus)
{
    stage->setFocus(nullptr);
    // The listener runs before the character is typed, so the first key moves the focus and its
    // own letter must still arrive in the field.
    stage->addEventListener(KeyEvent::Down, [this](Event&) { stage->setFocus(field); });
    press(u"'ab'"_s);
    EXPECT_EQ(field->text(), u"ab"_s);
}

} // namespace

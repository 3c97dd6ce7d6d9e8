/*
 * These tests type into the texts of an open slide as a user would, with clicks, keys, pastes and
 * an input method, and check that saves, undos, questions and rebuilt graphics do not disturb it.
 * Many run over the same four kinds of content, whose texts share their words, so that one
 * sequence of steps fits them all. Results are read in three places: isStored() looks into the
 * document in memory, placeOf() at what the stage shows, and some tests at the saved file. A text
 * has to be on the stage before tap() can hit it.
 */
#include "runtime/display/clipboard.h"
#include "runtime/display/text_editor.h"
#include "runtime/display/text_field.h"
#include "viewer/editing/editor.h"
#include "viewer/viewer_fixture.h"

using namespace rillex;
using namespace rillex::viewer;

namespace {

struct Typing : ViewerFixture {
    Typing() { layOverResources({}); } // real elements, in the place of the fakes

    // Searches the serialised document for a substring, whether or not it has been saved to disk.
    // An empty text is found in any document.
    bool isStored(const QString& text) const { return viewer->show().document().xml().toString().contains(text); }
};

const QString titles = u"<titletext fontSize='44'>Water</titletext><subtitletext fontSize='24'>Rivers</subtitletext>"_s;
// The placeholders are type, x, y, the text and further text elements. The first text takes the
// left half of the 300 units of width, so a second one can be given the bounds from 150 on.
const QString control = uR"(<control type="%1" x="%2" y="%3" width="300" height="60" actualWidth="300" actualHeight="60"><text bounds="0,0,150,60">
    <flashrichtext><textformat size="20">%4</textformat></flashrichtext></text>%5</control>)"_s;
// The first part of a pair only names the case in failures. Tests also pick entries by position (0
// chart, 1 diagram, 2 table, 3 infographic), so keep the order. All four contain Water, Rivers,
// First and Second, which the loops rely on.
const std::pair<const char*, QString> slides[] {
    { "chart", titles + uR"(<chartData><charts chartType="normalChart" chartName="barVerticalChart"><chart name="First" value="10"/>
        <chart name="Second" value="20"/></charts></chartData>)"_s },
    { "diagram", titles + uR"(<diagramData chartType="nonDataChart" diagramName="StackHorizontal1STModel" diagramCategory="Diagrams"
        defaultNode="3 Nodes"><metadata><text type="title" animateId="tt1" text="First"/><text type="title" animateId="tt2" text="Second"/></metadata>
        </diagramData>)"_s },
    { "table", titles + uR"(<grid rows="2" columns="2"><cells><cell id="cellA1" r="0" c="0" loc="A1"><v>First</v></cell>
        <cell id="cellB2" r="1" c="1" loc="B2"><v>Second</v></cell></cells></grid>)"_s },
    { "infographic",
        u"<zavadovData>"_s + control.arg(u"title"_s, u"50"_s, u"50"_s, u"Water"_s, QString())
            + control.arg(u"subTitle"_s, u"50"_s, u"200"_s, u"Rivers"_s, QString())
            + control.arg(u"textholder"_s, u"50"_s, u"400"_s, u"First"_s,
                u"<text bounds='150,0,150,60'><flashrichtext><textformat size='20'>Second</textformat></flashrichtext></text>"_s)
            + u"</zavadovData>"_s },
};

} // namespace

// Each click goes straight from the text that is being typed to the next one.
TEST_F(Typing, AClickOnAnotherTextKeepsTheLastAndTypesOn)
{
    for (const auto& [kind, content] : slides) {
        SCOPED_TRACE(kind);
        open(u"<slide layout='textTop'>%1</slide>"_s.arg(content), Viewer::Use::Edit);
        rehearsal->finishStep();
        rehearsal->runFor(1000);
        QStringList shown { u"Water"_s, u"Rivers"_s, u"First"_s, u"Second"_s };
        QString last;
        int words = 0;
        // The thirteen taps make twelve changes, which are the 4 times 3 ordered pairs of
        // different texts, each once: 0 to 1, 1 to 0, 0 to 2 and so on until 3 to 0.
        for (const int text : { 0, 1, 0, 2, 0, 3, 1, 2, 1, 3, 2, 3, 0 }) { // from each to each
            tap(shown[text]);
            // The click alone must have stored the text that was being typed before it. In the
            // first round there is none, and the empty string is found in any document.
            EXPECT_TRUE(isStored(last)) << qPrintable(last);
            rehearsal->runFor(words % 2 * 1000); // what the click has built anew may still be coming in, or not
            strike(u"Ctrl+A"_s);
            // The new words are remembered because tap() finds a text by what it shows now. The
            // full stop keeps the numbers apart: "Word 1." is not part of "Word 11.", so an older
            // text cannot stand in for a newer one.
            last = shown[text] = u"Word %1."_s.arg(++words);
            headless.type(last);
        }
        rehearsal->runFor(1000);
        for (const QString& text : std::as_const(shown))
            EXPECT_TRUE(placeOf(text)) << qPrintable(text);
    }
}

TEST_F(Typing, GoesOnWhereItWasAfterASaveAndAQuestion)
{
    for (const auto& [kind, content] : slides) {
        open(u"<slide layout='textTop'>%1</slide>"_s.arg(content), Viewer::Use::Edit);
        rehearsal->finishStep();
        rehearsal->runFor(1000);
        for (const QString& text : { u"Water"_s, u"First"_s, u"Second"_s }) {
            SCOPED_TRACE(qPrintable(QString::fromLatin1(kind) + u": "_s + text));
            tap(text);
            if (as<TextField>(headless->focus()) == nullptr)
                tap(text); // the first click has only selected the cell
            // Puts the caret behind the first letter, where the three digits have to end up side
            // by side: Water becomes W123ater.
            strike(u"Home Right"_s);
            as<TextField>(headless->focus())->editor().compose(u"1"_s, 1); // an input method isn't done yet
            // The save comes in the middle of a composition. The 1 must be kept all the same, and
            // the caret must stay behind it for the 2.
            strike(u"Ctrl+S"_s);
            headless.type(u"2"_s);
            // The 2 has not been saved yet, so the viewer asks instead of agreeing. Escape takes
            // the question away, and the 3 has to land in the same text without another click.
            EXPECT_FALSE(viewer->mayClose());
            strike(u"Escape"_s);
            headless.type(u"3"_s);
            strike(u"Ctrl+S"_s);
            // Read from the disk, not from the document in memory, because it is the second save
            // that counts here.
            EXPECT_TRUE(disk.read(u"talk/content.xml"_s)->contains((text.left(1) + u"123"_s + text.mid(1)).toUtf8()));
        }
        // Leaves something unsaved again, so that mayClose() below brings up the question whose
        // button is tapped.
        headless.type(u"4"_s);
        // Empties the stage while the viewer's own Close event is still being handled. No
        // expectation follows the tap; the test passes if the viewer gets through this.
        viewer->addEventListener(Viewer::Close, [this](Event&) { headless->removeChildren(); });
        viewer->mayClose();
        tap(u"Don't save"_s); // and nobody types on
    }
}

// Who has only clicked into a text closes the window, or ends the session, without a question.
TEST_F(Typing, ChangesNothingBeforeItsFirstLetter)
{
    for (const auto& [kind, content] : slides) {
        open(u"<slide layout='textTop'>%1</slide>"_s.arg(content), Viewer::Use::Edit);
        rehearsal->finishStep();
        rehearsal->runFor(1000);
        for (const QString& text : { u"Water"_s, u"First"_s }) {
            SCOPED_TRACE(qPrintable(QString::fromLatin1(kind) + u": "_s + text));
            tap(text);
            if (as<TextField>(headless->focus()) == nullptr)
                tap(text); // the first click has only selected the cell
            ASSERT_NE(as<TextField>(headless->focus()), nullptr);
            EXPECT_FALSE(viewer->isUnfinished());
            EXPECT_TRUE(viewer->mayClose());
            // Takes up typing again after the viewer has been asked whether it may close. The
            // focus is then looked up anew instead of relying on the field from before.
            viewer->editor()->resumeInput();
            TextEditor& editor = as<TextField>(headless->focus())->editor();
            editor.compose(u"1"_s, 1);
            // A composition that is not committed yet already counts as unfinished work, and it
            // still does once it is committed.
            EXPECT_TRUE(viewer->isUnfinished());
            editor.commit(u"1"_s);
            EXPECT_TRUE(viewer->isUnfinished());
            // Saves the letter, so that the next text again starts with nothing unfinished.
            strike(u"Ctrl+S"_s);
        }
    }
}

TEST_F(Typing, GoesOnWhereItWasAfterAnUndo)
{
    for (const auto& [kind, content] : slides) {
        for (const QString& text : { u"Water"_s, u"First"_s }) {
            SCOPED_TRACE(qPrintable(QString::fromLatin1(kind) + u": "_s + text));
            open(u"<slide layout='textTop'>%1</slide>"_s.arg(content), Viewer::Use::Edit);
            rehearsal->finishStep();
            rehearsal->runFor(1000);
            tap(text);
            if (as<TextField>(headless->focus()) == nullptr)
                tap(text);
            // The second row builds on the first. Water becomes Waters, is undone and becomes
            // Water!, then gets and loses "Our " in front and ends as My Water!. The kept letters
            // are typed without moving the caret, so they come out right only if the undo has put
            // it back.
            for (const auto& [place, undone, kept, whole] :
                { std::tuple(u"End"_s, u"s"_s, u"!"_s, text + u'!'), { u"Home"_s, u"Our "_s, u"My "_s, u"My "_s + text + u'!' } }) {
                strike(place);
                headless.type(undone);
                strike(u"Ctrl+Z"_s);
                headless.type(kept);
                strike(u"Ctrl+S"_s);
                EXPECT_TRUE(isStored(whole)) << qPrintable(whole);
            }
        }
    }
}

// Also what was saved or undone on the way.
TEST_F(Typing, ReplacesWhatAnUndoBringsBackAsBefore)
{
    // The number is the position in slides. The first text is typed over several times; the second
    // is changed in between and must have its own words back at the end.
    const std::initializer_list<std::tuple<int, QString, QString>> cases { { 0, u"10"_s, u"Second"_s }, { 0, u"First"_s, u"Second"_s },
        { 0, u"Water"_s, u"Rivers"_s }, { 1, u"First"_s, u"Second"_s }, { 2, u"First"_s, u"Second"_s }, { 3, u"First"_s, u"Second"_s } };
    for (const auto& [slide, text, next] : cases) {
        SCOPED_TRACE(qPrintable(QString::fromLatin1(slides[slide].first) + u": "_s + text));
        open(u"<slide layout='textTop'>%1</slide>"_s.arg(slides[slide].second), Viewer::Use::Edit);
        rehearsal->finishStep();
        rehearsal->runFor(1000);
        const auto retype = [this](const QString& former, const QString& typed) {
            tap(former);
            strike(u"Ctrl+A"_s);
            headless.type(typed);
        };
        retype(text, u"9"_s);
        strike(u"Ctrl+S"_s);
        headless.type(u"99"_s);
        retype(next, u"77"_s);
        strike(u"Ctrl+Z"_s);
        headless.type(u"55"_s);
        // What is left to undo is the 55, the 99 and the 9, as the save has parted the 99 from the
        // 9. The fourth undo finds nothing and must not disturb the selection.
        strike(u"Ctrl+Z Ctrl+Z Ctrl+Z Ctrl+Z"_s); // once more than there is to undo
        // Must replace the whole text that has come back. With only a caret at its end, 10 would
        // become 1044, which placeOf() does not take for 44.
        headless.type(u"44"_s);
        strike(u"Escape"_s, 1000);
        EXPECT_TRUE(placeOf(u"44"_s) && placeOf(next));
    }
}

TEST_F(Typing, GoesOnInTheTextThatARedoChanges)
{
    for (const auto& [kind, content] : slides) {
        SCOPED_TRACE(kind);
        open(u"<slide layout='textTop'>%1</slide>"_s.arg(content), Viewer::Use::Edit);
        rehearsal->finishStep();
        rehearsal->runFor(1000);
        for (const QString& text : { u"Water"_s, u"First"_s }) {
            tap(text);
            if (as<TextField>(headless->focus()) == nullptr)
                tap(text);
            strike(u"End"_s);
            headless.type(u"1"_s);
        }
        // Takes back both digits, the one in First before the one in Water, and brings them again
        // in the order they were typed. The last redo changes First, so that is where the 2
        // belongs: First12, while Water1 stays as it is.
        strike(u"Ctrl+Z Ctrl+Z Ctrl+Y Ctrl+Y"_s);
        headless.type(u"2"_s);
        strike(u"Escape"_s, 1000);
        EXPECT_TRUE(isStored(u"Water1"_s) && isStored(u"First12"_s));
    }
}

TEST_F(Typing, ReplacesAlsoWhatWasDeletedLetterByLetter)
{
    open(u"<slide layout='textTop'>%1</slide>"_s.arg(slides[0].second), Viewer::Use::Edit);
    rehearsal->runFor(1000);
    tap(u"10"_s);
    strike(u"End Backspace Backspace"_s);
    headless.type(u"999"_s);
    // Brings back the 10 that was deleted with two strokes, and has to leave it selected. If the
    // caret merely stood behind it, typing would give 1050 and the check for 50 would fail.
    strike(u"Ctrl+Z"_s);
    headless.type(u"50"_s);
    strike(u"Escape"_s, 1000);
    EXPECT_TRUE(placeOf(u"50"_s));
}

TEST_F(Typing, StaysInItsTextWhenAnUndoTakesBackADrag)
{
    open(u"<slide layout='textTop'>%1<annotations><magnifier id='glass' positionX='400' positionY='400' size='200'/></annotations></slide>"_s.arg(
             titles),
        Viewer::Use::Edit);
    tap(u"Water"_s);
    strike(u"Ctrl+A"_s);
    headless.type(u"Water"_s); // no step
    // Drags 100 units to the left. This is the step that the undo below has to take back, since
    // typing Water over Water has made none.
    headless.press(500, 500);
    headless.move(400, 500);
    headless.release(400, 500);
    tap(u"Rivers"_s);
    // The undo concerns the drag and not the text, so the caret must stay at the end of Rivers,
    // where the exclamation mark is expected.
    strike(u"End Ctrl+Z"_s);
    headless.type(u"!"_s);
    EXPECT_TRUE(placeOf(u"Water"_s) && placeOf(u"Rivers!"_s));
}

TEST_F(Typing, EscapeEndsItAndOnlyTheNextLeavesTheFullScreen)
{
    for (const auto& [kind, content] : slides) {
        SCOPED_TRACE(kind);
        open(u"<slide layout='textTop'>%1</slide>"_s.arg(content), Viewer::Use::Edit);
        rehearsal->finishStep();
        rehearsal->runFor(1000);
        int ends = 0;
        viewer->stage()->addEventListener(Viewer::FullScreenEnd, { viewer, [&ends](Event&) { ++ends; } });
        for (const QString& text : { u"Water"_s, u"First"_s }) {
            tap(text);
            headless.type(u"1"_s);
            strike(u"Escape Escape"_s); // a cell stays selected at first
            // With nothing in focus, the 2 that follows has no text to go into.
            EXPECT_EQ(headless->focus(), nullptr);
            headless.type(u"2"_s);
            EXPECT_TRUE(isStored(u"1"_s));
        }
        // Counted only from here: where no cell stays selected, the second Escape of a pair above
        // may already have left the full screen.
        const int before = ends;
        strike(u"Escape"_s);
        EXPECT_EQ(ends, before + 1);
    }
}

TEST_F(Typing, ALongerNameOfAColumnIsReadWhileItIsTyped)
{
    open(uR"(<slide layout="textTop"><chartData><charts chartType="normalChart" chartName="barSimpleRectangle"><chart name="Beans" value="1"/>
        <chart name="Corn" value="2"/></charts></chartData></slide>)"_s,
        Viewer::Use::Edit);
    rehearsal->finishStep();
    rehearsal->runFor(1000);
    tap(u"Beans"_s);
    const auto* typed = as<TextField>(headless->focus());
    ASSERT_NE(typed, nullptr);
    // Noted before the longer name is typed, and compared with the same field afterwards. The text
    // must not shrink under the typing, however narrow its column is.
    const auto size = typed->format().size;
    headless.type(u" from the south bed"_s);
    EXPECT_EQ(typed->format().size, size);
}

// What half of it was stored as may read otherwise.
TEST_F(Typing, ANumberADateAndAFormulaAreStoredAsIfNothingHadComeInBetween)
{
    // A text is typed in two parts, begin and end, and "stored" is what the file must then
    // contain. The content refers to an entry of slides, which outlives the cases.
    struct Case {
        const QString& content;
        QString text, begin, end, stored;
    };
    // Types the first part, lets a save, a notice or nothing come in between, types the rest
    // without another click and answers the whole saved file.
    const auto storedAfter = [this](const Case& typed, const QString& between) {
        open(u"<slide layout='textTop'>%1</slide>"_s.arg(typed.content), Viewer::Use::Edit);
        rehearsal->finishStep();
        rehearsal->runFor(1000);
        tap(typed.text);
        if (as<TextField>(headless->focus()) == nullptr)
            tap(typed.text);
        strike(u"Ctrl+A"_s);
        headless.type(typed.begin);
        if (between == u"a save") {
            strike(u"Ctrl+S"_s);
        } else if (between == u"a notice") {
            viewer->mayClose();
            strike(u"Escape"_s);
        }
        headless.type(typed.end);
        strike(u"Escape Ctrl+S"_s);
        return QString::fromUtf8(*disk.read(u"talk/content.xml"_s));
    };
    // The first part alone can mean something else. If "1250." were read and shown again as 1250
    // at the interruption, the 5 would make it 12505 and not 1250.5. In the same way 3/1 is only
    // the beginning of 3/14/2026.
    for (const Case& typed : std::initializer_list<Case> {
             { slides[2].second, u"First"_s, u"$1,2"_s, u"00"_s, u"[1200]"_s },
             { slides[2].second, u"First"_s, u"3/1"_s, u"4/2026"_s, u"3/14/2026"_s },
             { slides[2].second, u"First"_s, u"=1+"_s, u"2"_s, u"=1+2"_s },
             { slides[0].second, u"10"_s, u"1250."_s, u"5"_s, u"\"1250.5\""_s },
             { slides[0].second, u"10"_s, u"1,2"_s, u"50"_s, u"\"1250\""_s },
         }) {
        const QString whole = storedAfter(typed, {});
        EXPECT_TRUE(whole.contains(typed.stored)) << qPrintable(whole);
        // The uninterrupted run is the measure, and the whole files are compared, so an
        // interruption may not leave a trace anywhere else in them either.
        for (const QString& between : { u"a save"_s, u"a notice"_s })
            EXPECT_EQ(storedAfter(typed, between), whole) << qPrintable(typed.begin + u" and "_s + between);
    }
}

TEST_F(Typing, AnEmptiedTextAsksForOneAlsoAfterASave)
{
    open(u"<slide layout='textTop'>%1</slide>"_s.arg(slides[1].second), Viewer::Use::Edit);
    rehearsal->finishStep();
    rehearsal->runFor(1000);
    const auto prompts = [this] { return std::ranges::count(shownTexts(headless.stage()), u"[Enter Text]"_s, &ShownText::text); };
    // The diagram may show prompts of its own from the start, so only the increase by one counts.
    const auto before = prompts();
    tap(u"First"_s);
    strike(u"Ctrl+A Delete Ctrl+S"_s);
    // A click in the corner of the stage, away from the texts, ends the typing.
    headless.click(3, 3);
    rehearsal->runFor(1000);
    EXPECT_EQ(prompts(), before + 1);
}

TEST_F(Typing, APasteThatIsTooLongIsToldAndTypingGoesOn)
{
    open(u"<slide layout='textTop'>%1</slide>"_s.arg(slides[0].second), Viewer::Use::Edit);
    rehearsal->runFor(1000);
    // The title has room for 1,000 characters, so 12 of 1,012 are left over. The name in the chart
    // has room for 150, so one of 151 is.
    for (const auto& [text, pasted, surplus] : std::initializer_list<std::tuple<QString, int, QString>> {
             { u"Water"_s, 1012, u"the last 12 characters"_s }, { u"First"_s, 151, u"the last character"_s } }) {
        tap(text);
        setClipboardText(QString(pasted, u'x'));
        strike(u"Ctrl+A Ctrl+V"_s);
        strike(u"Return"_s, 1000); // it was meant for the text
        EXPECT_TRUE(placeOf(u"This text has no room for %1 of what was pasted."_s.arg(surplus)));
        // The message is still there after the first Return. This one closes it, and the keys that
        // follow reach the text again.
        strike(u"Return Ctrl+A"_s);
        headless.type(u"New "_s + text);
        strike(u"Ctrl+S"_s);
        EXPECT_TRUE(isStored(u"New "_s + text));
    }
}

// Each edit has the chart built anew.
TEST_F(Typing, TabGoesRoundInAChartAndReturnEndsItsTyping)
{
    open(u"<slide layout='textTop'>%1</slide>"_s.arg(slides[0].second), Viewer::Use::Edit);
    rehearsal->runFor(1000);
    tap(u"10"_s);
    strike(u"Ctrl+A"_s);
    headless.type(u"3000"_s);
    // The way leads from the first value to the second, then over both names and back to the first
    // value. The 5000 thus replaces the 3000, and Shift+Tab returns to the second name, where Last
    // replaces Fourth.
    for (const auto& [key, text] : std::initializer_list<std::pair<QString, QString>> {
             { u"Tab"_s, u"40"_s }, { u"Tab"_s, u"Third"_s }, { u"Tab"_s, u"Fourth"_s }, { u"Tab"_s, u"5000"_s }, { u"Shift+Tab"_s, u"Last"_s } }) {
        // Gives the stage no time between the key and the typing, so the letters may come before
        // the new chart has settled.
        strike(key, 0);
        headless.type(text);
    }
    strike(u"Return"_s, 0);
    headless.type(u"6"_s); // into nothing

    for (const QString& row : { uR"(name="Third" value="5000")"_s, uR"(name="Last" value="40")"_s })
        EXPECT_TRUE(isStored(row)) << qPrintable(row);
    for (const QString& text : { u"Water"_s, u"Rivers"_s, u"5K"_s, u"40"_s, u"Third"_s, u"Last"_s })
        EXPECT_TRUE(placeOf(text)) << qPrintable(text);
}

// It shows only while it is typed. One that is hidden on purpose never does.
TEST_F(Typing, TabStopsAtTheValueOfA0)
{
    for (const QString& chart : { u"pie"_s, u"doughnut"_s, u"funnel"_s }) {
        SCOPED_TRACE(qPrintable(chart));
        const QString rows = uR"(<chart name="Bath" value="46"/><chart name="Garden" value="0"/><chart name="Kitchen" value="33"/>)"_s;
        const QString content
            = u"<slide layout='textTop'><chartData><charts chartType='normalChart' chartName='%1' %2>%3</charts></chartData></slide>"_s;
        open(content.arg(chart, QString(), rows), Viewer::Use::Edit);
        rehearsal->runFor(1000);
        // The 0 of Garden has no label as long as nobody edits it. Tab from the 46 brings it up,
        // and the next Tab, on to the 33, hides it again.
        EXPECT_FALSE(placeOf(u"0"_s));
        tap(u"46"_s);
        strike(u"Tab"_s);
        EXPECT_TRUE(placeOf(u"0"_s));
        strike(u"Tab"_s);
        EXPECT_FALSE(placeOf(u"0"_s));
        strike(u"Shift+Tab"_s);
        headless.type(u"25"_s);
        strike(u"Tab"_s);
        headless.type(u"30"_s);
        strike(u"Return"_s);
        EXPECT_TRUE(isStored(uR"(name="Garden" value="25")"_s) && isStored(uR"(name="Kitchen" value="30")"_s));

        // With the values hidden on purpose, only the names are stops. Tab goes from Kitchen, the
        // last one, round to Bath, which becomes Shower and keeps its 46.
        open(content.arg(chart, u"valueShowFormat='none'"_s, rows), Viewer::Use::Edit);
        rehearsal->runFor(1000);
        tap(u"Kitchen"_s);
        strike(u"Tab"_s);
        headless.type(u"Shower"_s);
        strike(u"Return"_s);
        EXPECT_TRUE(isStored(uR"(name="Shower" value="46")"_s));
    }
}

TEST_F(Typing, TabGoesFromCellToCellAndFromTheTitleToTheSubtitleAndReplacesNothing)
{
    open(u"<slide layout='textTop'>%1</slide>"_s.arg(slides[2].second), Viewer::Use::Edit);
    rehearsal->runFor(1000);
    // The first entry is tapped, the others are typed with a Tab after each. An empty one types
    // nothing and so must leave its text alone: the title stays Water and Lakes goes into the
    // subtitle. Past the fourth cell or the subtitle there is no further stop, and "lost" must not
    // arrive anywhere.
    for (const QStringList& typed : { QStringList { u"First"_s, u"One"_s, {}, u"Three"_s, u"Four"_s, u"lost"_s, u"lost"_s },
             { u"Water"_s, {}, u"Lakes"_s, u"lost"_s, u"lost"_s } }) {
        tap(typed[0]);
        for (const QString& text : typed.sliced(1)) {
            headless.type(text);
            strike(u"Tab"_s);
        }
    }
    for (const QString& text : { u"Water"_s, u"Lakes"_s, u"One"_s, u"Three"_s, u"Four"_s })
        EXPECT_TRUE(placeOf(text) && isStored(text)) << qPrintable(text);
    EXPECT_FALSE(isStored(u"lost"_s));
}

TEST_F(Typing, WordsInADiagramAreChosenAlsoByDraggingPastTheirEdge)
{
    // The exclamation marks are markup within the stored text. The stage shows plain Second, which
    // is how placeOf() finds it below.
    open(u"<slide layout='textTop'>%1</slide>"_s.arg(slides[1].second).replace(u"Second"_s, u"!!Sec!!ond"_s), Viewer::Use::Edit);
    rehearsal->finishStep();
    rehearsal->runFor(1000);
    tap(u"First"_s);
    const QPointF middle = *placeOf(u"Second"_s);
    // Selects from the middle of the six letters to the end, although the pointer goes far past
    // it. Pasting replaces "ond" by "ret", the s follows, and the markup around "Sec" must
    // survive.
    headless.press(middle.x(), middle.y());
    headless.move(middle.x() + 300, middle.y());
    headless.release(middle.x() + 300, middle.y());
    setClipboardText(u"ret"_s);
    strike(u"Ctrl+V"_s);
    headless.type(u"s"_s);
    strike(u"Escape"_s);
    EXPECT_TRUE(placeOf(u"First"_s) && isStored(u"!!Sec!!rets"_s));
}

TEST_F(Typing, TabGoesRoundInADiagram)
{
    open(u"<slide layout='textTop'>%1</slide>"_s.arg(slides[1].second), Viewer::Use::Edit);
    rehearsal->finishStep();
    rehearsal->runFor(1000);
    tap(u"First"_s);
    // Shift+Tab goes back to the text that has just become Two, and Last replaces it. Water and
    // Rivers are checked as well, because Tab must not carry the typing into the titles.
    for (const auto& [key, text] :
        std::initializer_list<std::pair<QString, QString>> { { u"Tab"_s, u"Two"_s }, { u"Tab"_s, u"One"_s }, { u"Shift+Tab"_s, u"Last"_s } }) {
        strike(key);
        headless.type(text);
    }
    strike(u"Shift+Tab"_s);
    for (const QString& text : { u"Water"_s, u"Rivers"_s, u"One"_s, u"Last"_s })
        EXPECT_TRUE(placeOf(text) && isStored(text)) << qPrintable(text);
}

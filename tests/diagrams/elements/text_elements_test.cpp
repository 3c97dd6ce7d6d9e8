/*
 * Follows texts and numbers from their XML item to what is shown: TextHolder with its markers,
 * alignment, fitting and editing, CountUp with the values it steps through, NumberText with digits
 * made of clips, and PercentageMicroChart. Elements are put on the stage with their properties and
 * listeners set before setData(), which builds the content. Edits are made by clicks and keys sent
 * to the stage, and animations by letting its time pass. The three fixtures share this scheme: one
 * makes text items, one adds a library of digits to it, and one builds charts.
 */
#include "diagrams/diagram_test.h"
#include "diagrams/elements/count_up.h"
#include "diagrams/elements/number_text.h"
#include "diagrams/elements/percentage_micro_chart.h"
#include "diagrams/elements/text_holder.h"
#include "runtime/display/clip.h"
#include "runtime/paint/contrast.h"
#include "runtime/time/frames.h"

namespace rillex::diagrams {
namespace {

class TextElements : public DiagramTest {
protected:
    // The text goes in twice, as the attribute and inside the formatted part. One arg() call fills
    // the three places in a single pass, so a '%' in the attributes, such as a suffix, isn't taken
    // for a place. Nothing is escaped: the text has to be fit for XML.
    static Xml textItem(const QString& attributes, const QString& text, const QString& font = u"Roberto_Regular"_s)
    {
        return parseXml(uR"(<text %1 text="%2"><text><flashrichtext>
            <textformat font="%3" size="20" color="0x0000ff">%2</textformat></flashrichtext></text></text>)"_s.arg(attributes, text, font));
    }

    // Leaves the element without data, so a test can still set what has to be there before
    // setData(). At the usual size a click at (150, 50) hits the middle, and one at (350, 250)
    // falls outside and ends an edit.
    template <typename Kind = TextHolder>
    Kind* box(QSizeF size = { 300, 100 })
    {
        headless->removeChildren();
        auto* element = headless->addChild(make<Kind>());
        element->setWidth(size.width());
        element->setHeight(size.height());
        record(*element, { EVENT_END_TIMER, EVENT_UPDATE_DIAGRAM_TEXT, EVENT_ON_TEXT_EDIT });
        return element;
    }
};

TEST_F(TextElements, ShowMarkedRunsInTheHighlightColour)
{
    TextHolder* holder = box();
    // The first colour of the list is the one used.
    holder->fontHighlightColor = u"0xff0000,0x00ff00"_s;
    holder->setData(textItem(u"type='title' allCaps='true'"_s, u"grow !!fast!! now"_s));
    const TextField& field = *holder->textField();
    EXPECT_EQ(field.text(), u"GROW FAST NOW"_s);
    // Positions count in the shown text: without its markers "FAST" stands at 5 to 9. Its
    // neighbours keep the blue of their format.
    EXPECT_EQ(field.format(5, 9).color, 0xff0000u);
    EXPECT_EQ(field.format(0, 5).color, 0x0000ffu);
    EXPECT_EQ(field.format(9, 13).color, 0x0000ffu);
}

TEST_F(TextElements, AlignmentsTurnWithTheDiagram)
{
    const std::array<QString, 4> cases[] = {
        { u"type='body' nodeItemId='2' belongTo='node1'"_s, STR_HORIZONTAL, {}, u"left bottom"_s },
        { u"type='body' nodeItemId='2' belongTo='node2'"_s, STR_HORIZONTAL, {}, u"right middle"_s },
        { u"type='body' nodeItemId='2' belongTo='node1'"_s, STR_VERTICAL, {}, u"right top"_s },
        { u"type='number' nodeItemId='2' belongTo='node1'"_s, STR_HORIZONTAL, {}, u"left top"_s },
        { u"type='number' nodeItemId='2' belongTo='node2'"_s, STR_VERTICAL, {}, u"left bottom"_s },
        { u"type='highlight' nodeItemId='2'"_s, STR_VERTICAL, {}, u"center middle"_s },
        { u"type='body' nodeItemId='2' textVAlign='bottom'"_s, STR_VERTICAL, u"Matrix"_s, u"center bottom"_s },
    };
    // In the order string a semicolon parts the nodes and a comma the items, each with its number,
    // side and height. For item 2, node1 says "left bottom" and node2 "right middle". A vertical
    // diagram swaps the axes: for a body text, bottom becomes right and left becomes top, so "left
    // bottom" turns into "right top".
    for (const auto& [attributes, subType, layout, expected] : cases) {
        TextHolder* holder = box();
        holder->diagramType = STR_LINEAR;
        holder->diagramSubType = subType;
        holder->diagramLayout = layout;
        holder->diagramNodeOrder = u"2_left_bottom,1_center_top;2_right_middle"_s;
        holder->boolAltrnative = true;
        holder->setData(textItem(attributes, u"7"_s));
        EXPECT_EQ(holder->getTextHAlign() + u' ' + holder->getTextVAlign(), expected) << attributes.toStdString();
        // The share of the free height that lies above the text: none at the top, all at the
        // bottom, half in the middle.
        const double share = expected.endsWith(TOP) ? 0 : expected.endsWith(BOTTOM) ? 1 : 0.5;
        EXPECT_DOUBLE_EQ(holder->textField()->y(), (100 - holder->getTextHeight()) * share);
    }
}

TEST_F(TextElements, ATextShowsAlsoWhenItsFontNeverComes)
{
    TextHolder* holder = box();
    // The item has no text of its own, so the default one is expected. The font can't be found,
    // which must cost a log line and not the text.
    holder->setData(textItem(u"type='body'"_s, {}, u"Lost Font"_s));
    settle();
    EXPECT_EQ(holder->textField()->text(), STR_DEFAULT_TEXT);
    EXPECT_EQ(logged.size(), 1);
}

TEST_F(TextElements, ATextThatHasNoRoomAtItsSmallestSizeEndsInAWholeLine)
{
    TextHolder* holder = box({ 100, 40 });
    holder->editable = true;
    holder->setData(textItem(u"type='body'"_s, u"Train !!everybody!! before the summer begins, and all others in autumn"_s));
    for (int times = 0; times < 2; ++times) { // a diagram fits its texts again and again
        // Fitting has to start from the whole text each time. If it took the shortened one, the
        // second round would measure a text that already ends in dots and might cut it again or
        // let it grow.
        holder->useSize(holder->fittingSize());
        const TextField& field = *holder->textField();
        EXPECT_EQ(field.format().size, 12);
        // The markers are gone and the cut falls at the end of a line that still fits, so no half
        // line shows at the lower edge.
        EXPECT_EQ(field.text(), u"Train everybody before the…"_s);
        EXPECT_LE(field.textHeight(), 40);
    }
    // A point on the letters themselves, turned into stage coordinates for the click. The edit
    // then has to show the whole text, or closing it would store the shortened one.
    const QPointF letters = holder->toStage({ 50, 15 });
    headless.click(letters.x(), letters.y());
    EXPECT_TRUE(holder->textField()->text().endsWith(u"autumn"_s));
    headless.click(350, 250);
    EXPECT_EQ(holder->textField()->text(), u"Train everybody before the…"_s) << "also after an edit that changed nothing";
}

TEST_F(TextElements, ATextWithoutBlanksIsCutBetweenTwoLettersAsPeopleSeeThem)
{
    // One letter for the reader but two UTF-16 units, so a cut by units could part the sign from
    // its letter.
    const QString letter = u"की"_s; // with its vowel sign
    // Several widths, so that the cut falls at different places in the text.
    for (const int width : { 90, 95, 100, 105, 110 }) {
        TextHolder* holder = box({ double(width), 40 });
        holder->setData(textItem(u"type='body'"_s, letter.repeated(100)));
        holder->useSize(holder->fittingSize());
        const QString shown = holder->textField()->text();
        // With whole letters the size is 2n + 1, counting the dots, and the division gives n. A
        // cut inside a letter would make it 2n + 2, and the comparison would fail.
        EXPECT_EQ(shown, letter.repeated(shown.size() / letter.size()) + u'…') << width;
    }
}

TEST_F(TextElements, AnEditShowsTheMarkersAndReportsOnlyAChange)
{
    TextHolder* holder = box();
    holder->editable = true;
    holder->setData(textItem(u"type='title' allCaps='true' maxChars='12'"_s, u"Save !!it!!"_s));
    headless.click(150, 50);
    EXPECT_EQ(holder->textField()->text(), u"SAVE !!IT!!"_s);
    headless.click(350, 250);
    // Closing without a change tells that the edit is over, but not that the text has to be
    // updated.
    EXPECT_EQ(told(), EVENT_ON_TEXT_EDIT);
    EXPECT_EQ(holder->textField()->text(), u"SAVE IT"_s);

    // Time passes so that the next click starts afresh and doesn't join the earlier ones in a
    // double click.
    headless.advance(1000);
    headless.click(150, 50);
    headless.key(u"Home"_s);
    headless.type(u"xy"_s);
    // Shown with its markers the text has 11 characters and maxChars is 12, so "x" still goes in
    // and "y" is refused. The markers count too.
    EXPECT_EQ(holder->textField()->text(), u"XSAVE !!IT!!"_s);
    headless.click(350, 250);
    EXPECT_EQ(told(), u"onTextEdit updateDiagramText"_s);
    // Capitals are for display only: the new text keeps the case of the stored one and the letter
    // as it was typed.
    EXPECT_EQ(holder->strEditText, u"xSave !!it!!"_s);
    // The element leaves its data alone; the new text waits in strEditText for whoever hears the
    // event.
    EXPECT_EQ(holder->data().attribute(PROP_TEXT), u"Save !!it!!"_s);
}

TEST_F(TextElements, TypingReplacesThePromptAndTheFieldGrows)
{
    TextHolder* holder = box({ 120, 200 });
    holder->editable = true;
    holder->setData(textItem(u"type='body'"_s, {}));
    headless.click(60, 100);
    headless.type(u"Rain from every roof"_s);
    // The text is taken over with each key, before the edit is closed, and nothing of the prompt
    // is left in it.
    EXPECT_EQ(holder->strEditText, u"Rain from every roof"_s);
    EXPECT_EQ(holder->textField()->lineCount(), 2);
    // The second line must not push the first out of view, so the field has to grow and not
    // scroll.
    EXPECT_EQ(holder->textField()->scrollY(), 0);
    EXPECT_GT(holder->textField()->height(), holder->textField()->textHeight());
}

TEST_F(TextElements, APromptIsNeverStored)
{
    for (const QString& type : { STR_BODY, STR_HIGHLIGHT }) {
        SCOPED_TRACE(qPrintable(type));
        TextHolder* holder = box();
        holder->editable = true;
        holder->setData(textItem(u"type='%1'"_s.arg(type), {}));
        const QString prompt = holder->textField()->text();
        EXPECT_FALSE(prompt.isEmpty());
        // Two ways to leave the text empty: by changing nothing, and by deleting first. Both must
        // bring the prompt back and report no new text.
        for (const bool isEmptied : { false, true }) {
            headless.click(150, 50);
            if (isEmptied)
                headless.key(u"Delete"_s);
            headless.click(350, 250);
            headless.advance(1000);
            EXPECT_EQ(told(), EVENT_ON_TEXT_EDIT);
            EXPECT_EQ(holder->textField()->text(), prompt);
        }
        // After that, a real text must still get through, and without the prompt.
        headless.click(150, 50);
        headless.type(u"Rain"_s);
        headless.click(350, 250);
        EXPECT_EQ(told(), u"onTextEdit updateDiagramText"_s);
        EXPECT_EQ(holder->strEditText, u"Rain"_s);
    }
}

TEST_F(TextElements, NumbersCountUpWithTheirCommas)
{
    struct Case {
        QString written;
        double speed;
        QString first;
        QString last;
        int ticks;
    };
    // The step follows from the value and the number of ticks: 1,234 in 20 ticks gives 61.7,
    // counted as 62. The 20th value is 19 * 62 = 1,178, as the next would pass the goal. So the
    // last value stays short of what was written, and the element has to show the final text
    // itself. Decimals keep the number of places they were written with. What isn't a number, or
    // is below zero, is shown once as it stands.
    const Case cases[] = {
        { u"1,234"_s, 2, u"0 62 124"_s, u"1,178"_s, 20 },
        { u"12"_s, 1, u"0 2 4"_s, u"10"_s, 6 },
        { u"1,234,567"_s, 1, u"0 17,637 35,274"_s, u"1,216,953"_s, 70 },
        { u"12.5"_s, 1, u"0.0 0.3 0.6"_s, u"12.1"_s, 40 },
        { u"12,000.50"_s, 1, u"0.00 171.44 342.88"_s, u"11,829.36"_s, 70 },
        { u"many"_s, 1, u"many"_s, u"many"_s, 1 },
        { u"-5"_s, 100, u"-5"_s, u"-5"_s, 1 },
    };
    for (const Case& each : cases) {
        CountUp count(each.written, each.speed);
        QStringList shown;
        // The first value is taken before asking for the end, so a text that can't be counted is
        // shown too.
        do
            shown.append(count.next());
        while (!count.isOver());
        // Counts with a single value give just that one here.
        EXPECT_EQ(shown.mid(0, 3).join(u' '), each.first);
        EXPECT_EQ(shown.last(), each.last);
        EXPECT_EQ(shown.size(), each.ticks);
    }

    model().animationSpeed = 2;
    TextHolder* holder = box();
    holder->isAnimationPlaying = true;
    holder->setData(textItem(u"type='number' prefix='$'"_s, u"1,234"_s));
    // While an animation is to play, the number stays unseen until its timer starts.
    EXPECT_EQ(holder->textField()->alpha(), 0);
    holder->startTimer(50);
    // After the delay of 50 ms the count shows 0 and then 62, the second value at speed 2, with
    // the prefix put in front.
    headless.advance(95);
    EXPECT_EQ(holder->textField()->text(), u"$62"_s);
    headless.advance(2000);
    // The text and the events in one string: the full number is shown, and the end is told once.
    EXPECT_EQ(holder->textField()->text() + told(), u"$1,234endTimer"_s);

    holder->startTimer(50);
    headless.advance(200);
    // Breaks the count off: the full number is there, no end is told, and the time that follows
    // must not take the count up again.
    holder->finishTimer();
    headless.advance(2000);
    EXPECT_EQ(holder->textField()->text() + told(), u"$1,234"_s);
}

class Digits : public TextElements {
protected:
    NumberText* number(const QString& type, const QString& attributes, const QString& text, bool isPlaying = false)
    {
        // Two builds of a digit. A "Rolling" one has ten layers in a single clip of 50 frames and
        // stops at the frame of its digit; a "Simple" one has a clip of its own for each of the
        // ten.
        QByteArray strip;
        QByteArray own;
        for (char digit = '0'; digit <= '9'; ++digit) {
            strip += QByteArray("<layer name='Rolling_number#'/>").replace('#', digit);
            own += QByteArray("<layer name='Simple_numberMC#' clip='one'/>").replace('#', digit);
        }
        model().numberAssets = libraryOf(
            "<clip name='Rolling' frames='50'><layer name='Rolling_numberShape'/>" + strip + "</clip><clip name='Simple'>" + own + R"(</clip>
            <clip name="one" frames="50"><layer name="Simple_number2"/></clip><clip name="Sep" frames="3"><layer name="Sep_SpecialCharacter"/></clip>
            <clip name="Sign" frames="3"><layer name="Sign_PrefixSuffix"/></clip>)");
        // An item picks this entry by the name "Ours". NumberStop lists the resting frame for each
        // digit from 0 to 9, so 0 rests at 2, 1 at 6 and 2 at 11. Separators rest at 2, prefix and
        // suffix at 3.
        model().setXmlNumberAnimation(parseXml(uR"(<list><a numberName="Ours" numberType="%1">
            <numberProperties><movieClip name="%1" width="40" height="60" frameCount="50"/><text fontSupport="true" colorSupport="true"/></numberProperties>
            <specialCharProperties><movieClip name="Sep" width="15" height="60"/></specialCharProperties>
            <prefixSuffixProperties><movieClip name="Sign" width="30" height="60"/></prefixSuffixProperties>
            <AnimationMotion><motion NumberStop="2,6,11,16,21,26,31,36,41,46" SpecialCharStop="2" PrefixSuffixStop="3"/></AnimationMotion>
                </a></list>)"_s.arg(type)));
        NumberText* made = box<NumberText>({ 300, 60 });
        // Has to be known before the data arrives, as the characters are built hidden or shown by
        // it.
        made->isAnimationPlaying = isPlaying;
        made->setData(textItem(u"type='number' "_s + attributes, text));
        return made;
    }

    // Of each character; "-" for a hidden one.
    static QString framesOf(const NumberText& number)
    {
        QStringList frames;
        for (const Ref<DisplayObject>& clip : number.children())
            frames.append(clip->isVisible() ? QString::number(as<Clip>(clip.get())->currentFrame()) : u"-"_s);
        return frames.join(u' ');
    }
};

TEST_F(Digits, RollToTheirPlaces)
{
    NumberText* rolling = number(u"Rolling"_s, u"numberAnimation='Ours' prefix='$' suffix='%'"_s, u"1,250"_s);
    // The resting frames of "$", "1", ",", "2", "5", "0" and "%".
    const QString atRest = u"3 6 2 11 26 2 3"_s;
    EXPECT_EQ(framesOf(*rolling), atRest);
    // The text of a character sits in a field that is the first child of the named container in
    // its clip.
    const auto fieldIn = [&](int index, const QString& container) {
        return as<TextField>(as<Sprite>(as<Clip>(rolling->childAt(index))->childNamed(container))->childAt(0));
    };
    const auto* prefix = fieldIn(0, u"Sign_PrefixSuffix"_s);
    const auto* suffix = fieldIn(6, u"Sign_PrefixSuffix"_s);
    // The clip of the "1" has a 7 as well: a rolling digit carries all ten and shows its own by
    // where it stops.
    EXPECT_EQ(prefix->text() + fieldIn(1, u"Rolling_number7"_s)->text() + fieldIn(2, u"Sep_SpecialCharacter"_s)->text(), u"$7,"_s);
    const double prefixWidth = prefix->characterBox(0).width(); // units take their letters' room, all others their clips'
    // Each character is followed by a gap of 2. Four digits take 40 + 2 each and the comma 15 + 2,
    // while "$" and "%" take the width of their letter and not the 30 of their clip.
    EXPECT_DOUBLE_EQ(rolling->getTextWidth(), prefixWidth + 2 + 4 * 42 + 17 + suffix->characterBox(0).width() + 2);
    // The whole row is centred in 300, and the first digit comes after the prefix and its gap.
    EXPECT_DOUBLE_EQ(rolling->childAt(1)->x(), (300 - rolling->getTextWidth()) / 2 + prefixWidth + 2);

    // The same element runs twice, so the second run also shows that the first left it ready to
    // start again.
    for (const double speed : { 1.0, 1.5 }) {
        model().animationSpeed = speed;
        rolling->startTimer(100);
        headless.advance(250);
        // 150 ms after the delay the digits are still on their way.
        EXPECT_NE(framesOf(*rolling), atRest);
        headless.advance(2000);
        EXPECT_EQ(framesOf(*rolling), atRest);
        EXPECT_EQ(told(), EVENT_END_TIMER);
    }
    EXPECT_FALSE(Frames::isRequested());
}

TEST_F(Digits, StandInTheMiddleOfTheirTiles)
{
    NumberText* meter = number(u"Rolling"_s, u"numberAnimation='Ours'"_s, u"8"_s);
    // The entry is part of the model's own tree, so attributes set on it below reach the element
    // when it reads its settings again.
    Xml entry = model().xmlNumberAnimation().elements().first().child(u"numberProperties"_s);
    entry.child(u"movieClip"_s).setAttribute(u"shapeColorSupport"_s, true);
    for (const double size : { 24, 40 }) {
        entry.child(u"text"_s).setAttribute(u"fontSize"_s, size);
        entry.child(u"text"_s).setAttribute(u"width"_s, 40);
        entry.child(u"text"_s).setAttribute(u"height"_s, 80);
        // Giving it a copy of its item makes it build its digit anew with the changed settings.
        meter->setData(meter->data().copy());
        QList<int> inked;
        for (int y = 0; y < 60; ++y) {
            // The one digit is 40 wide and centred in 300, so it lies between 130 and 170. Rows
            // are the outer loop, so the first and last entries are the top and bottom rows with
            // ink.
            for (int x = 130; x < 170; ++x) {
                if (headless.pixel(x, y) != 0xFFFFFF)
                    inked.append(y);
            }
        }
        ASSERT_FALSE(inked.isEmpty());
        // The middle of rows 0 to 59 is 29.5. The field is 80 high in a clip of 60, so the text
        // has to be centred by the clip and not by its field.
        EXPECT_NEAR((inked.first() + inked.last()) / 2.0, 29.5, 2) << size;
    }
}

TEST_F(Digits, AHighlightDoesNotGiveThemTheColourOfTheirGround)
{
    NumberText* rolling = number(u"Rolling"_s, u"numberAnimation='Ours'"_s, u"1,2"_s);
    rolling->applyTint(0xFF8800, 0, Animated::No);
    const ColorTransform tinted = ColorTransform::tint(0xFF8800, 1);
    // A tint on the whole clip would give the digit and its ground the same colour. The digit's
    // tint therefore goes to the shape behind it, while the comma, which has no such shape, is
    // tinted whole.
    const auto* digit = as<Clip>(rolling->childAt(0));
    EXPECT_EQ(digit->colorTransform(), ColorTransform());
    EXPECT_EQ(digit->childNamed(u"Rolling_numberShape"_s)->colorTransform(), tinted);
    EXPECT_EQ(rolling->childAt(1)->colorTransform(), tinted);
}

TEST_F(Digits, SimpleOnesComeOneAfterAnother)
{
    NumberText* simple = number(u"Simple"_s, u"numberAnimation='Ours'"_s, u"212"_s, true);
    EXPECT_EQ(framesOf(*simple), u"- - -"_s);
    simple->startNumberAnimation();
    headless.advance(600);
    // The outer clips have no frames to run and stay at 1, as it is the clips within them that
    // play. Two digits have had their turn, the third is still hidden, and no end is told yet.
    EXPECT_EQ(framesOf(*simple) + told(), u"1 1 -"_s);
    headless.advance(1000);
    EXPECT_EQ(told(), EVENT_END_TIMER);
    const auto* last = as<Clip>(simple->childAt(2));
    // The third digit is a 2 and rests at 11, the third entry of NumberStop. Of its ten inner
    // clips the one for 1 must be hidden, or two digits would lie on each other.
    EXPECT_EQ(as<Clip>(last->childNamed(u"Simple_numberMC2"_s))->currentFrame(), 11);
    EXPECT_FALSE(last->childNamed(u"Simple_numberMC1"_s)->isVisible());
    EXPECT_FALSE(Frames::isRequested());

    simple->startTimer(100); // digits that stand already don't show before their turn
    EXPECT_EQ(framesOf(*simple), u"- - -"_s);
}

TEST_F(Digits, AnUnknownAnimationShowsPlainText)
{
    NumberText* plain = number(u"Simple"_s, u"numberAnimation='Gone'"_s, u"42"_s);
    // A name that isn't in the list leaves no clips to use, so a plain field is the first child.
    // One log line tells of it.
    EXPECT_EQ(as<TextField>(plain->childAt(0))->text(), u"42"_s);
    // The formats belong to the element's own data, so a redraw is enough to take the new colour
    // up.
    textFormatsOf(plain->data()).first().setAttribute(PROP_ON_HOLDER, true);
    textFormatsOf(plain->data()).first().setAttribute(u"onHolderColor"_s, u"0xFFFFFF"_s);
    plain->reDrawText();
    EXPECT_EQ(as<TextField>(plain->childAt(0))->format().color, 0xFFFFFFu);
    plain->startTimer(10);
    settle();
    // Plain text has nothing to roll but must still report its end.
    EXPECT_EQ(told(), EVENT_END_TIMER);
    EXPECT_EQ(logged.size(), 1);
}

class MicroCharts : public DiagramTest {
protected:
    PercentageMicroChart* chart(int form, const QString& value)
    {
        headless->removeChildren();
        auto* made = headless->addChild(make<PercentageMicroChart>());
        made->chartName = u"Microchart%1"_s.arg(form);
        // The style is set before the value. Index 2 picks the third item colour of the theme, the
        // blue that isFull() looks for.
        made->setThemeStyle(theme(), {}, 2, false);
        made->setData(parseXml(uR"(<mircochart data="%1" suffix="%"/>)"_s.arg(value)));
        return made;
    }
    static QString numberOf(const Sprite& chart) { return as<TextField>(chart.childNamed(u"mainText"_s))->text(); }
    bool isFull(QPoint point) { return headless.pixel(point.x(), point.y()) == 0x0000ff; }
};

TEST_F(MicroCharts, ShowTheirShare)
{
    struct Case {
        int form;
        QString value;
        QString number;
        QPoint full;
        QPoint faint;
    };
    // Shares run clockwise from the top around (75, 75). For 70.9 the full point lies at about 67
    // percent of the turn and the faint one at about 73. For 0.7 the points are at 0 and 1.1
    // percent, so it is read as less than one percent and not as a fraction of one. "3:4" and
    // "1,500:2,000" are both 75 percent. In form 1 the level rises from below and shows a little
    // even at 0. More than the whole fills the chart but nothing beside it, and a division by zero
    // fills less than a quarter.
    const Case cases[] = {
        { 3, u"70.9"_s, u"70.9%"_s, { 20, 105 }, { 10, 85 } },
        { 3, u"0.7"_s, u"0.7%"_s, { 75, 2 }, { 80, 2 } },
        { 2, u"3:4"_s, u"3:4"_s, { 3, 85 }, { 3, 60 } },
        { 2, u"1,500:2,000"_s, u"1,500:2,000"_s, { 3, 85 }, { 3, 60 } },
        { 1, u"25"_s, u"25%"_s, { 75, 104 }, { 22, 100 } },
        { 1, u"0"_s, u"0%"_s, { 75, 137 }, { 75, 133 } },
        { 3, u"7000/5"_s, u"7000/5"_s, { 70, 10 }, { 160, 10 } },
        { 2, u"5/0"_s, u"5/0"_s, { 75, 2 }, { 146, 75 } },
    };
    for (const Case& each : cases) {
        EXPECT_EQ(numberOf(*chart(each.form, each.value)), each.number);
        EXPECT_TRUE(isFull(each.full)) << each.value.toStdString();
        EXPECT_FALSE(isFull(each.faint)) << each.value.toStdString();
    }
}

TEST_F(MicroCharts, StandOutFromTheGroundInAnyColor)
{
    constexpr QPoint arc(75, 2);
    constexpr QPoint line(75, 148);
    const std::pair<quint32, QString> cases[] = {
        { 0xFFFFFF, u"0xFFFFFF"_s }, // a colour that can't be seen at all
        { 0xFFFFFF, u"0xE6E9EC"_s },
        { 0x24476B, u"0x1F3350"_s },
        { 0x5B6875, u"0x55626F"_s },
        { 0x2263B8, u"0x5E292D"_s },
    };
    for (const auto& [ground, color] : cases) {
        SCOPED_TRACE(qPrintable(color));
        // The stage itself is painted in the ground colour, so that the pixels are compared with
        // what really lies behind the chart. It covers the ground of the round before.
        headless->graphics().beginFill(ground);
        headless->graphics().drawRect(0, 0, 400, 300);
        const QString hex = QString::number(ground, 16);
        const Xml theme = parseXml(u"<theme><backGround solidColor='0x%1'/><items color='%2'/><onHolderText innerColor='0xFFFFFF'/>"
                                   "<body color='%3'/></theme>"_s.arg(hex, color, ground == 0xFFFFFF ? u"0x1F2933"_s : u"0xFFFFFF"_s));
        // Replaces the style given by chart(), now with index 0, as these themes have one item
        // colour. At 0 the pixel at the bottom belongs to the empty part of the chart.
        chart(3, u"0"_s)->setThemeStyle(theme, {}, 0, false);
        EXPECT_GE(contrastOf(headless.pixel(line.x(), line.y()), ground), 1.45);
        // At 3 percent the arc covers the top but is far from the bottom, so one chart shows both
        // the filled and the empty part.
        PercentageMicroChart* ring = chart(2, u"3"_s);
        ring->setThemeStyle(theme, {}, 0, false);
        EXPECT_GE(contrastOf(headless.pixel(arc.x(), arc.y()), ground), 2);
        EXPECT_GE(contrastOf(headless.pixel(line.x(), line.y()), ground), 1.45);
        EXPECT_GE(contrastOf(as<TextField>(ring->childNamed(u"mainText"_s))->format().color.value(), ground), 4.5);
    }
}

TEST_F(MicroCharts, ALowShareCanBeReadOnADarkGround)
{
    constexpr quint32 white = 0xFFFFFF;
    const Xml theme = xml(
        "<theme><backGround solidColor='0x1B222B'/><items color='0x8296AD'/><onHolderText innerColor='0x14181D'/><body color='0xFFFFFF'/></theme>");
    // The number stands in the middle. At 12 the level is far below it and the dark ground lies
    // behind it, so it has to be white; at 88 the light item colour has risen behind it, and white
    // could not be read.
    for (const auto& [share, isWhite] : { std::pair(u"12"_s, true), { u"88"_s, false } }) {
        PercentageMicroChart* level = chart(1, share);
        level->setThemeStyle(theme, {}, 0, false);
        EXPECT_EQ(as<TextField>(level->childNamed(u"mainText"_s))->format().color == white, isWhite) << qPrintable(share);
    }
}

TEST_F(MicroCharts, RiseToTheirValueAndReportOnce)
{
    PercentageMicroChart* pie = chart(3, u"70"_s);
    record(*pie, { EVENT_END_MOTION_ANIMATION });
    // A deep copy, so that later drawing can't change what the end is compared with.
    const QImage atRest = headless.picture().copy();
    pie->playAnimation();
    // The second call must not start a run of its own, or the end would be told twice.
    pie->playAnimation();
    // The count starts at once, before any time has passed.
    EXPECT_EQ(numberOf(*pie), u"0%"_s);
    headless.advance(2200);
    // Half of 70, once the '%' is cut off for the conversion.
    EXPECT_NEAR(numberOf(*pie).chopped(1).toInt(), 35, 2);
    headless.advance(900);
    EXPECT_EQ(told(), EVENT_END_MOTION_ANIMATION);
    // The run has to end in exactly the picture of a chart that was never animated.
    EXPECT_EQ(headless.picture(), atRest);

    PercentageMicroChart* ratio = chart(2, u"3/4"_s);
    ratio->playAnimation();
    headless.advance(2000);
    // A ratio keeps its written text at a time when the percentage above would still be counting.
    EXPECT_EQ(numberOf(*ratio), u"3/4"_s);
}

} // namespace
} // namespace rillex::diagrams

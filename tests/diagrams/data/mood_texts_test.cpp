/*
 * Shows stored content in a design that has a single body, edits it there and checks that the edit
 * finds its way back to the items it came from. The path is inMood(), a change to the shown text,
 * then storeMoodEdit() with the state before and after. Showing the stored data once more must
 * give exactly what was typed.
 */
#include "diagrams/data/mood_texts.h"
#include "diagrams/data/moved_content.h"
#include "diagrams/data/node_edits.h"
#include "diagrams/diagram_test.h"

namespace rillex::diagrams {
namespace {

using namespace DiagramUtils;

class MoodTexts : public DiagramTest {
protected:
    // A design whose nodes have a body alone.
    static Xml inMood(const Xml& stored)
    {
        const Xml shown = xml(R"(<diagramData diagramName="Other" defaultNode="1 Node"><metadata>
            <text type="body" text="" animateId="bt1" belongTo="node1"/></metadata></diagramData>)");
        // Has to come first: it moves the stored content into the one body and remembers where
        // each piece came from.
        placeRest(stored, shown, SurplusNodes::LeaveOut, Origins::Remember);
        restoreMoodTexts(stored, shown);
        return shown;
    }

    static QString textsOf(const Xml& data)
    {
        // The bar between the texts makes an empty one visible, so "Call|" is a title followed by
        // an empty body.
        QStringList texts;
        for (const Xml& text : metadataOf(data).elements())
            texts.append(text.attribute(PROP_TEXT));
        return texts.join(u'|');
    }
};

TEST_F(MoodTexts, WhatIsTypedIntoAMovedTextGoesBackToWhereItCameFrom)
{
    struct Case {
        QString body;
        QString shown;
        QString typed;
        QString stored;
    };
    // The title and the body share the shown text as its lines. Two typed lines go back to one
    // item each. A single line goes to the title and empties the body, and no text empties both.
    // An empty body adds no line when shown.
    const Case cases[] {
        { u"A meter runs"_s, u"Spot\nA meter runs"_s, u"Call\nThe app tells"_s, u"Call|The app tells"_s },
        { u"A meter runs"_s, u"Spot\nA meter runs"_s, u"Call"_s, u"Call|"_s },
        { u"A meter runs"_s, u"Spot\nA meter runs"_s, {}, u"|"_s },
        { {}, u"Spot"_s, u"Call"_s, u"Call|"_s },
    };
    for (const Case& each : cases) {
        const Xml stored = xml(R"(<diagramData diagramName="Own" defaultNode="1 Node"><metadata>
            <text type="title" text="Spot" animateId="tt1" belongTo="node1"/><text type="body" animateId="bt1" belongTo="node1"/>
            </metadata></diagramData>)");
        metadataOf(stored).elements()[1].setAttribute(PROP_TEXT, each.body);
        const Xml shown = inMood(stored);
        EXPECT_EQ(textsOf(shown), each.shown);

        // A copy, as the edit below changes the shown data itself and storeMoodEdit() needs the
        // state before it.
        const Xml former = metadataOf(shown).copy();
        metadataOf(shown).elements()[0].setAttribute(PROP_TEXT, each.typed);
        storeMoodEdit(former, shown, stored);
        EXPECT_EQ(textsOf(stored), each.stored);
        // Both lines went back to items of their own, so no separate record may be left in the
        // stored data.
        EXPECT_FALSE(stored.child(u"moodTexts"_s));
        updateMoodsData(shown, stored); // as when the diagram is built anew
        // Updating again must change nothing. The joined text must not be written over the title
        // or the body.
        EXPECT_EQ(textsOf(stored), each.stored);
        EXPECT_EQ(textsOf(inMood(stored)), each.typed);
    }
}

TEST_F(MoodTexts, ANumberThatIsShownAsATextGoesBackIntoItsMicroChart)
{
    // "41%" splits into the number and its sign. "3 of 4" does not, so it becomes the data as a
    // whole and the sign is emptied, which leaves the space at the end of the expected string.
    const std::pair<QString, QString> cases[] { { u"41%"_s, u"41 %"_s }, { u"3 of 4"_s, u"3 of 4 "_s }, { {}, u" "_s } };
    for (const auto& [typed, kept] : cases) {
        const Xml stored = xml(R"(<diagramData diagramName="Own" defaultNode="1 Node"><metadata>
            <fxg type="MicroChart" data="94" suffix="%" animateId="ic1" belongTo="node1"/></metadata></diagramData>)");
        const Xml shown = inMood(stored);
        EXPECT_EQ(textsOf(shown), u"94%"_s);
        const Xml former = metadataOf(shown).copy();
        metadataOf(shown).elements()[0].setAttribute(PROP_TEXT, typed);
        storeMoodEdit(former, shown, stored);
        const Xml chart = metadataOf(stored).elements()[0];
        EXPECT_EQ(chart.attribute(u"data"_s) + u' ' + chart.attribute(PROP_SUFFIX), kept);
        EXPECT_EQ(textsOf(inMood(stored)), typed);
    }
}

} // namespace
} // namespace rillex::diagrams

/*
 * Checks the helpers that work on single texts and sizes: putting an edit made over capitals back
 * into the stored case, shrinking a font size to a box, stepping and grouping sizes, and filling
 * number items from pasted values. Small fields and items are built by hand, and where a helper
 * also changes its field, that is compared along with its result. The fixture is the shared one
 * under a second name, which gives the tests their group name.
 */
#include "diagrams/data/texts.h"

#include "diagrams/diagram_test.h"
#include "runtime/display/text_field.h"

namespace rillex::diagrams {
namespace {

using namespace DiagramUtils;
using Texts = DiagramTest;

TEST_F(Texts, AnEditInCapitalsKeepsTheCaseOfAllElse)
{
    struct Case {
        QString stored;
        QString shown;
        int caret;
        QString expected;
    };
    // The caret tells which of two equal letters went: when "aAb" is cut to "AB", caret 0 means
    // the first and leaves "Ab", caret 1 means the second and leaves "ab".
    const Case cases[] = {
        { u"Abc"_s, u"ABxC"_s, 3, u"Abxc"_s },
        { u"Abc"_s, u"AC"_s, 1, u"Ac"_s },
        { u"Save the rain"_s, u"SAVE our own RAIN"_s, 12, u"Save our own rain"_s }, // pasted over a selection
        { u"Save water"_s, u"x"_s, 1, u"x"_s },
        { u"aab"_s, u"AAAB"_s, 2, u"aAab"_s }, // a capital between equal letters
        { u"aAb"_s, u"AB"_s, 0, u"Ab"_s },
        { u"aAb"_s, u"AB"_s, 1, u"ab"_s },
        { u"Straße"_s, u"STRAßEn"_s, 7, u"Straßen"_s },
    };
    for (const Case& each : cases) {
        const auto field = make<TextField>(each.shown);
        field->select(each.caret, each.caret);
        EXPECT_EQ(getUpdatedTextOnCaps(*field, each.stored), each.expected);
        EXPECT_EQ(field->text(), inCapitals(each.expected));
        EXPECT_EQ(field->caret(), each.caret);
    }
}

TEST_F(Texts, ShrinkUntilTheyFitButStayLegible)
{
    // Returns the computed size and the size the field then has, as they may differ: a field of 9
    // in too low a box is answered with 12 but keeps its 9.
    const auto fitted = [](double size, QSizeF box, const QString& type) {
        const auto field = make<TextField>(u"A long line of text"_s);
        field->setFormat({ .size = size });
        const double result = getFontSize(*field, box.width(), box.height(), type);
        return std::pair(result, field->format().size.value());
    };
    EXPECT_EQ(fitted(40, { 200, 100 }, STR_BODY), std::pair(40.0, 40.0));
    const auto [size, applied] = fitted(40, { 200, 100 }, STR_HIGHLIGHT);
    EXPECT_TRUE(size > 12 && size < 30 && applied == size) << size;
    EXPECT_EQ(fitted(40, { 200, 5 }, STR_BODY), std::pair(12.0, 12.0));
    EXPECT_EQ(fitted(9, { 200, 5 }, STR_BODY), std::pair(12.0, 9.0));

    const auto narrow = make<TextField>(u"Our communication"_s);
    narrow->setWraps(true);
    narrow->setFormat({ .size = 40 });
    narrow->setWidth(150);
    EXPECT_TRUE(narrow->breaksWord());
    // Height is ample, so the broken word alone has to bring the size down from 40.
    EXPECT_GT(getFontSize(*narrow, 150, 500), 18);
    EXPECT_FALSE(narrow->breaksWord());
}

TEST_F(Texts, SizesGoByGroupAndByTenths)
{
    EXPECT_EQ(getFontSizeGroupId(xml(R"(<text type="body" fontGroupId="2"/>)")), u"bodyFontSize2"_s);
    EXPECT_EQ(getFontSizeGroupId(xml(R"(<text type="highlight" fontGroupId="2"/>)")), QString());
    // Results here stay between 22 and 78: 78 can't grow, and 12 comes out as 22 even on a step
    // down.
    const std::tuple<double, SizeStep, int> steps[] = { { 30, SizeStep::Larger, 33 }, { 30, SizeStep::Smaller, 27 }, { 75, SizeStep::Larger, 78 },
        { 78, SizeStep::Larger, 78 }, { 12, SizeStep::Smaller, 22 } };
    for (const auto& [size, step, expected] : steps)
        EXPECT_EQ(getUpdatedTextSize(size, 30, step), expected);
}

TEST_F(Texts, PastedNumbersMustBeNumbers)
{
    const Xml data = xml(R"(<d><metadata><text type="number"/><text type="title"/><text type="number"/><text type="number"/></metadata></d>)");
    // Values go to the number items in order and pass over the title; "0" and "x" leave their
    // items empty.
    EXPECT_EQ(valuesOf(getUpdatedMetaData(data, STR_NUMBERS, { u"0"_s, u"$1,200"_s, u"x"_s }).elements(), PROP_TEXT), u"- - 1200 -"_s);
}

} // namespace
} // namespace rillex::diagrams

/*
 * Checks that shortening a text to fit never splits a letter made of several characters.
 */
#include "runtime/display/fitted_text.h"

#include <gtest/gtest.h>

using namespace rillex;

TEST(FittedText, IsCutBetweenTwoLettersAsPeopleSeeThem)
{
    const QString letter = u"की"_s; // with its vowel sign
    const Ref<TextField> field = make<TextField>();
    field->setWraps(true);
    for (const int width : { 60, 65, 70, 75, 80, 85, 90 }) {
        field->setWidth(width);
        EXPECT_FALSE(showFitted(*field, letter.repeated(100), 20, 12));
        // The letter has two units: three letters and the ellipsis are 7, and 7 / 2 gives 3 again.
        // A split letter would break the equality.
        EXPECT_EQ(field->text(), letter.repeated(field->text().size() / letter.size()) + u'…') << width;
    }
}

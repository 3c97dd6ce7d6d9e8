/*
 * Works a numeric stepper with its two buttons and its text field, 96 pixels wide with the field
 * in the middle. Clicks at 90 and 5 step up and down, a click at 48 starts editing, and typed text
 * becomes the value when a key or the loss of focus ends it. Each path clamps to the bounds, and
 * VALUE_CHANGE is sent just when the user's action altered the value. setValue() is silent, so the
 * tests can reset it freely.
 */
#include "custom/toolkit_stage.h"
#include "custom/view/controls/numeric_stepper_h_sprite.h"
#include "runtime/display/text_field.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

struct Stepper : ToolkitStage {
    Stepper()
    {
        stepper->setMaximum(100);
        stepper->setValue(50);
        listen(*stepper, { NumericStepperHSprite::VALUE_CHANGE });
    }

    const TextField& field() const { return *as<TextField>(stepper->childAt(1)); }
    // Leaves the stepper through the given key. The old text is deleted expressly, since an empty
    // entry types nothing that would replace the selection.
    void enter(const QString& text, const QString& end)
    {
        click(48, 16);
        key(u"Ctrl+A"_s);
        key(u"Delete"_s);
        type(text);
        key(end);
    }

    NumericStepperHSprite* stepper = show(make<NumericStepperHSprite>(), 0, 0, 96, 32);
};

TEST_F(Stepper, StepsWithinItsBounds)
{
    click(90, 16);
    click(5, 16);
    click(5, 16);
    // Each line heard is the event's name, a space and the value, so the spaces stay when the
    // names are removed.
    EXPECT_EQ(heard().join(u", "_s).remove(NumericStepperHSprite::VALUE_CHANGE), u" 51,  50,  49"_s);
    stepper->setStepSize(60);
    // 49 + 60 is cut to 100. The second click finds the maximum reached and sends nothing, hence
    // one event for two clicks.
    click(90, 16);
    click(90, 16);
    EXPECT_EQ(stepper->value(), 100);
    EXPECT_EQ(heard().size(), 1);
    EXPECT_EQ(field().text(), u"100"_s);
}

TEST_F(Stepper, AddsTenthsWithoutDrift)
{
    stepper->setStepSize(0.1);
    stepper->setValue(0);
    // In doubles, 0.1 + 0.1 + 0.1 is 0.30000000000000004, which must not show in the field.
    for (const QString& sum : { u"0.1"_s, u"0.2"_s, u"0.3"_s }) {
        click(90, 16);
        EXPECT_EQ(field().text(), sum);
    }
}

TEST_F(Stepper, TakesWhatIsTyped)
{
    // Characters are refused while typing and bounds apply on commit: "12345" stops at 123 and
    // then becomes 100, and "1-2x" leaves 12. Text without a number counts as 0. No case ends at
    // 50, so each has to send exactly one event.
    const struct {
        QString text;
        QString end;
        double value;
    } cases[] {
        { u"7"_s, u"Return"_s, 7 },
        { u"250"_s, u"Escape"_s, 100 }, // leaving commits, too
        { u"12345"_s, u"Enter"_s, 100 }, // three characters at most
        { u"1-2x"_s, u"Return"_s, 12 }, // no letters, no sign where all is positive
        { u""_s, u"Return"_s, 0 },
        { u"."_s, u"Return"_s, 0 },
    };
    for (const auto& [text, end, value] : cases) {
        stepper->setValue(50);
        enter(text, end);
        EXPECT_EQ(stepper->value(), value) << text.toStdString();
        EXPECT_EQ(heard().size(), 1);
        EXPECT_FALSE(stepper->isEditing());
        EXPECT_FALSE(stage().focus());
    }
}

TEST_F(Stepper, CommitsWhenTheFocusGoes)
{
    click(48, 16);
    EXPECT_TRUE(stepper->isEditing());
    EXPECT_EQ(pixel(48, 0), sheetColor(u"primary"_s)); // the ring of a field that is edited
    key(u"Ctrl+A"_s);
    type(u"8"_s);
    click(400, 400);
    EXPECT_EQ(stepper->value(), 8);
    EXPECT_EQ(heard().size(), 1);
    EXPECT_FALSE(stepper->isEditing());
    // Editing that changes no text ends silently.
    click(48, 16);
    click(400, 400);
    EXPECT_EQ(heard().size(), 0);
}

TEST_F(Stepper, ClampsToTheMinimumLast)
{
    stepper->setMinimum(5);
    stepper->setMaximum(3);
    // With the bounds crossed, 4 is first lowered to 3 and then raised to 5, so the minimum wins.
    stepper->setValue(4);
    EXPECT_EQ(stepper->value(), 5);
    stepper->setValue(notANumber);
    // Something that is no number must not reach the field, which still shows the bound.
    EXPECT_EQ(field().text(), u"5"_s);
    stepper->setPaddingSides(10);
    EXPECT_EQ(stepper->width(), 106);
    EXPECT_EQ(stepper->childAt(0)->width(), 34);
}

} // namespace

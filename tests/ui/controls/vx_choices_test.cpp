/*
 * Checks check boxes, radio buttons and a slider mostly by the pixels they put on the screen. Each
 * test shows its control at 40, 40, where its pixels are read, or gives it a name and sees whether
 * it is registered for guided tours. Changes made by the pointer or by code are followed by some
 * passing time where the picture must catch up.
 */
#include "runtime/component/skin.h"
#include "runtime/component/styled_text.h"
#include "ui/controls/vx_check_box.h"
#include "ui/controls/vx_h_slider.h"
#include "ui/controls/vx_radio_button.h"
#include "ui/ui_test.h"

namespace rillex::ui {

using VXChoicesTest = UiTest;

TEST_F(VXChoicesTest, ACheckBoxIsTickedByAClick)
{
    VXCheckBox* box = show(VX::createVXCheckBox(u"Fill by itself"_s), { 40, 40 });
    EXPECT_EQ(box->width(), 150);
    // The height belongs to the look: asking for 30 leaves it at 14.
    box->setHeight(30);
    EXPECT_EQ(box->height(), 14);
    EXPECT_NE(headless.pixel(43, 43), 0xff543e);
    click(box);
    EXPECT_TRUE(box->isSelected());
    // The pointer leaves first, so that the colour read next is not that of a box under the
    // pointer.
    stage->pointerMove({ 500, 500 });
    headless.advance(50);
    EXPECT_EQ(headless.pixel(43, 43), 0xff543e) << "the box";
    int lightest = 0;
    // Looks for the lightest pixel in one row through the box, so the tick need not be at an exact
    // place. The fill 0xff543e has a grey value of 139, well below 220.
    for (int x = 41; x < 53; ++x)
        lightest = std::max(lightest, qGray(headless.pixel(x, 48)));
    EXPECT_GT(lightest, 220) << "the tick";

    box->setEnabled(false);
    headless.advance(50);
    EXPECT_LT(box->skin()->alpha(), 1);
}

TEST_F(VXChoicesTest, UnselectedRadioButtonsCanBeSeen)
{
    VXRadioButton* radio = show(VX::createVXRadioButton(u"Tank"_s), { 40, 40 });
    EXPECT_EQ(radio->skin()->alpha(), 1);
    EXPECT_EQ(headless.pixel(41, 47), 0x7a7f7f) << "the ring";
    // The centre, 7 pixels in, stays white until the button is selected.
    EXPECT_EQ(headless.pixel(47, 47), 0xffffff);
    click(radio);
    EXPECT_NE(headless.pixel(47, 47), 0xffffff);
    EXPECT_TRUE(logged.isEmpty());
}

TEST_F(VXChoicesTest, TellsGuidedToursOfItsCheckBoxes)
{
    const auto box = VX::createVXCheckBox(u"A"_s);
    // The name must be set before the box is shown, because it is registered under that name by
    // then.
    box->setName(u"auto"_s);
    show(box);
    EXPECT_TRUE(elements.arrHighlightables().value(u"auto"_s));
    EXPECT_EQ(logged, QStringList { u"autoCan be on boarding anchor"_s });
    const auto other = VX::createVXCheckBox(u"B"_s);
    other->setName(u"plain"_s);
    other->isHighlightable = false;
    show(other);
    EXPECT_FALSE(elements.arrHighlightables().value(u"plain"_s));
}

TEST_F(VXChoicesTest, ASliderFillsItsTrackUpToTheThumb)
{
    VXHSlider* slider = show(VX::createVXHSlider(214, 20, 0, 10, 5), { 40, 40 });
    EXPECT_EQ(slider->trackHeight, 2);
    const int middle = 40 + 10;
    EXPECT_EQ(headless.pixel(60, middle), 0xc8cccc);
    EXPECT_EQ(headless.pixel(147, middle), 0x7a7f7f) << "the thumb";
    EXPECT_EQ(headless.pixel(230, middle), 0xdfe1e1);

    // The thumb's centre lies at 40 + 7 + 20 for each unit: 147 for 5, and 187 for 7. Dragging it
    // by 40 therefore adds 2.
    headless.press(147, middle);
    headless.move(187, middle);
    headless.advance(50);
    EXPECT_EQ(slider->value(), 7);
    EXPECT_EQ(headless.pixel(187, middle), 0xee4e39);
    EXPECT_EQ(headless.pixel(187 - 16, 40 - 20), 0x4b4c4c) << "the value above the thumb";
    headless.release(187, middle);
    headless.advance(50);
    // The value is shown only during the drag; after the release the page is white there again.
    EXPECT_EQ(headless.pixel(187 - 16, 40 - 20), 0xffffff);
}

} // namespace rillex::ui

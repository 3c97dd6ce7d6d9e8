/*
 * Shows check boxes and radio buttons on a test stage, clicks them and compares state, events and
 * single pixels. A check box flips with each click, whereas a radio button that is on ignores
 * further clicks. The last test reads the children directly, the label first and the mark second,
 * to check how both are laid out when font size or side changes.
 */
#include "custom/events/editor_event_constants.h"
#include "custom/toolkit_stage.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/check_box_sprite.h"
#include "custom/view/controls/radio_button_sprite.h"
#include "runtime/display/text_field.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

using Selection = ToolkitStage;

TEST_F(Selection, CheckBoxesTurnAround)
{
    const quint32 primary = sheetColor(u"primary"_s);
    CheckBoxSprite* box = show(EditorUtil::createSpriteCheckBox(u"Metered"_s), 10, 10, 100, 24);
    listen(*box, { EditorEventConstants::BUTTON_CLICK });
    const int top = 10 + 4; // 16 pixels in the middle of 24
    // Two pixels inside the mark's left edge, clear of its border, so the fill is what gets read.
    EXPECT_EQ(pixel(12, top + 3), 0xffffffu);
    move(18, 22);
    press(18, 22);
    // The fill already changes on the press, before the release makes the box selected.
    EXPECT_EQ(pixel(12, top + 3), primary);
    release(18, 22);
    EXPECT_TRUE(box->isSelected());
    EXPECT_EQ(pixel(12, top + 3), primary);
    click(80, 22); // on the label
    EXPECT_FALSE(box->isSelected());
    EXPECT_EQ(heard().size(), 2);

    // The factor is set before the icon is made, and the icon gets 16 * 0.75 = 12 pixels. The
    // pixel read is on its left edge, halfway down.
    EditorModel::instance().setAppScaleFactor(0.75);
    show(make<CheckBoxSpriteIcon>(), 200, 10, 12, 12);
    EXPECT_EQ(pixel(200, 16), sheetColor(u"grey600"_s)); // an empty box shows on the smallest screens, too
}

TEST_F(Selection, RadioButtonsStayUntilTheirOwnerDecides)
{
    RadioButtonSprite* radio = show(EditorUtil::createSpriteRadioButton(u"Sump"_s), 10, 10, 100, 24);
    listen(*radio, { EditorEventConstants::BUTTON_CLICK });
    click(18, 22);
    click(18, 22);
    EXPECT_TRUE(radio->isSelected());
    // The second click changes nothing and so is not announced either.
    EXPECT_EQ(heard().size(), 1);
    EXPECT_EQ(pixel(18, 22), sheetColor(u"primary"_s));
    radio->setEnabled(false);
    EXPECT_EQ(pixel(18, 22), 0xffffffu); // its dot is gone
}

TEST_F(Selection, MarksGrowWithTheirLabel)
{
    CheckBoxSprite* box = show(EditorUtil::createSpriteCheckBox(u"Large"_s), 10, 10, 200, 5);
    // A height of 5 is raised to the 16 pixels of the mark. The label starts at 26, the mark's 16
    // and a gap of 10.
    EXPECT_EQ(box->height(), 16);
    const auto* label = as<TextField>(box->childAt(0));
    const DisplayObject* mark = box->childAt(1);
    EXPECT_EQ(mark->width(), 16);
    EXPECT_EQ(label->x(), 26);

    VOComponentStyle style = box->voStyle();
    style.setFontSize(30);
    box->setVoStyle(style);
    // Derived from the measured text, as its height depends on the font at hand. With a side of
    // 36, say, the mark would sit at 200 - 36 = 164 on the right and the label would be 200 - 36 -
    // 10 = 154 wide.
    const double side = std::ceil(label->textHeight() + 4) - 4;
    EXPECT_EQ(mark->width(), side);
    box->setHAlignLeft(false);
    EXPECT_EQ(mark->x(), 200 - side);
    EXPECT_EQ(label->width(), 200 - side - 10);
    EXPECT_EQ(label->defaultFormat().align, TextAlign::Right);
}

} // namespace

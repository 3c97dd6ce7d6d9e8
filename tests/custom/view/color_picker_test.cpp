/*
 * Exercises the colour palette by clicking its swatches, steppers and digit field at stage
 * positions. The palette works on the very colour objects handed to setData(), so the tests read
 * results from those objects as well as from the events. Loading colours can change the palette's
 * height and with it the position of the lower rows, which is why edit() lets some time pass
 * before anything is clicked. The last test checks the brightness arithmetic without a palette.
 */
#include "custom/model/vo/vo_custom_color.h"
#include "custom/toolkit_stage.h"
#include "custom/view/controls/colorpicker/custom_color_palette.h"
#include "custom/view/controls/colorpicker/custom_color_palette_item.h"
#include "runtime/host/shown_texts.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

Ref<VOCustomColor> colorOf(quint32 color)
{
    auto made = make<VOCustomColor>();
    made->setColor(color);
    return made;
}

// 260 pixels wide, and higher by 39 with several colours, by 50 with an opacity.
struct ColorPicker : ToolkitStage {
    ColorPicker()
    {
        // The palette is added and given time before the listeners come, so what its opening sets
        // off is not told.
        stage().addChild(picker);
        advance(20);
        picker->addEventListener(CustomColorPalette::HEIGHT_CHANGED, { &stage(), [this](Event&) { told += u"height"_s; } });
        picker->addEventListener(
            CustomColorPalette::COLOR_SELECTED, { &stage(), [this](Event& event) {
                                                     // The event carries the whole list, and the changed
                                                     // colour is known by its non-empty updatedProperty.
                                                     // The number is written in base 16 without leading
                                                     // zeros, so 0x00ff00 is told as "color ff00".
                                                     for (const Value& entry : *static_cast<EditorEvent&>(event).data.as<List>()) {
                                                         const auto* color = entry.as<VOCustomColor>();
                                                         if (!color->updatedProperty.isEmpty())
                                                             told += u"%1 %2"_s.arg(color->updatedProperty, QString::number(color->color(), 16));
                                                     }
                                                 } });
    }

    void edit(const Ref<List>& colors, bool opacity = false)
    {
        picker->setData(colors, opacity);
        advance(20);
        heard();
    }
    // Relies on the digit field being the last text shown. A text added behind it would be read
    // instead.
    QString shownDigits() { return shownTexts(stage()).last().text; }
    void clickSwatch(int index)
    {
        // The middle is taken from the item itself, so the click hits even after other rows have
        // moved the swatches.
        const QPointF middle = picker->getItemAt(index)->toStage({ 12, 12 });
        click(middle.x(), middle.y());
    }
    void type(const QString& text)
    {
        // Measured from the lower edge, because the height varies with the rows. The click gives
        // the field the focus, and selecting all makes the new text replace the old.
        click(150, picker->height() - 25);
        key(u"Ctrl+A"_s);
        ToolkitStage::type(text);
    }

    Ref<CustomColorPalette> picker = make<CustomColorPalette>();
};

TEST_F(ColorPicker, IsAsHighAsItsRows)
{
    // A fresh palette is 301 high plus 50 for the opacity.
    EXPECT_EQ(QSizeF(picker->width(), picker->height()), QSizeF(260, 351));
    EXPECT_EQ(shownDigits(), u"FFFFFF"_s);
    const auto color = colorOf(0x0000ff);
    picker->setData(list({ color }));
    EXPECT_EQ(heard(), QStringList { u"height"_s });
    // The height stays the same, so the event is not sent again.
    picker->setData(list({ color }));
    EXPECT_EQ(heard(), QStringList());
    EXPECT_EQ(picker->height(), 301);
    EXPECT_EQ(shownDigits(), u"FF"_s);
    picker->setData(list({ color, color, color }), true);
    // Both extras together: 301 + 39 + 50 = 390.
    EXPECT_EQ(picker->height(), 390);
    EXPECT_EQ(picker->getItemAt(14)->toStage({}), QPointF(22, 6 + 54 + 78));

    picker->setArrowX(100);
    picker->setProperty(u"boolArrowPointingUp"_s, false);
    advance(20);
    EXPECT_EQ(picker->childAt(0)->y(), 0);
    // The arrow is the last child, and it is its middle that lies at the x given, not its left
    // edge.
    EXPECT_EQ(picker->childAt(picker->childCount() - 1)->boundsIn(&stage()).center().x(), 100);
    // No colours at all count as neither several colours nor an opacity.
    picker->setData({});
    EXPECT_EQ(picker->height(), 301);
}

TEST_F(ColorPicker, ChangesTheSelectedColor)
{
    const auto one = colorOf(0x808080);
    const auto other = colorOf(0x123456);
    edit(list({ one, other }), true);
    click(229, 265); // the brightness up, in steps of two percent
    // Two percent of the way to white: 0x80 is 128, and 128 + 127 * 0.02 = 130.54 rounds to 131,
    // or 0x83.
    EXPECT_EQ(one->brightness, 2);
    EXPECT_EQ(heard(), QStringList { u"brightness 838383"_s });
    // A swatch replaces the colour and takes the brightness back to 0, so the swatch's exact
    // colour is the result.
    clickSwatch(14);
    EXPECT_EQ(heard(), QStringList { u"color ff0000"_s });
    EXPECT_EQ(one->brightness, 0);
    click(98 + 12 + 58, 315);
    EXPECT_EQ(one->opacity, 50);
    // The property names what was changed; the colour told with it is still the one from the
    // swatch.
    EXPECT_EQ(heard(), QStringList { u"opacity ff0000"_s });

    // Choosing which colour to edit changes none, so nothing is told and just the digits follow.
    click(146, 33); // the other one
    EXPECT_EQ(heard(), QStringList());
    EXPECT_EQ(shownDigits(), u"123456"_s);
    clickSwatch(0);
    EXPECT_EQ(one->color(), 0xff0000);
    EXPECT_EQ(other->color(), 0xffffff);
    // The mark holds while the event is sent and is empty again afterwards. Otherwise a later
    // event would report this colour once more.
    EXPECT_TRUE(other->updatedProperty.isEmpty());
}

TEST_F(ColorPicker, ShowsWhiteOnWhiteAtEveryScale)
{
    EditorModel::instance().setAppScaleFactor(0.75);
    show(make<CustomColorPaletteItem>(), 300, 10, 18, 18);
    // Looks at the left edge, where something other than white must remain even when sizes shrink
    // to three quarters.
    EXPECT_NE(pixel(300, 20), 0xffffff);
}

TEST_F(ColorPicker, ReadsHexadecimalDigits)
{
    const auto color = colorOf(0x808080);
    // Digits set the colour as typed and drop this brightness. Were it kept, 00ff00 would come out
    // as 33ff33.
    color->brightness = 20;
    edit(list({ color }));
    // The dash is not taken, which leaves 00ff00, and nothing is told before the entry is
    // finished.
    type(u"00ff-00"_s);
    EXPECT_EQ(heard(), QStringList());
    key(u"Return"_s);
    EXPECT_EQ(heard(), QStringList { u"color ff00"_s });
    EXPECT_EQ(shownDigits(), u"FF00"_s);
    EXPECT_EQ(stage().focus(), nullptr);
    // Neither letter is a hexadecimal digit, so the field is left empty and reads as 0. Clicking
    // elsewhere finishes the entry just as Return does.
    type(u"zz"_s);
    click(600, 500);
    EXPECT_EQ(heard(), QStringList { u"color 0"_s });
    // Seven digits are typed, but the colour stays within six.
    type(u"fffffff"_s);
    key(u"Return"_s);
    EXPECT_EQ(color->color(), 0xffffff);
}

TEST_F(ColorPicker, MayBeClosedByWhoHearsOfAColor)
{
    edit(list({ colorOf(0x808080) }));
    // Runs after the fixture's own listener, so the colour is told first. It then gives up the
    // fixture's reference during the dispatch; the palette must cope with that, also in whatever
    // is still due in the time that follows.
    picker->addEventListener(CustomColorPalette::COLOR_SELECTED, { &stage(), [this](Event&) {
                                                                      picker->closePopup();
                                                                      picker->removeFromParent();
                                                                      picker = nullptr;
                                                                  } });
    type(u"1"_s);
    key(u"Return"_s);
    EXPECT_EQ(heard(), QStringList { u"color 1"_s });
    advance(100);
}

TEST(CustomColor, GrowsLighterAndDarker)
{
    const auto color = colorOf(0x804020);
    // Negative values scale each channel towards 0, positive ones move it towards 255. At 50, 0x40
    // becomes 64 + 191 / 2 = 159.5, rounded to 160, or 0xa0.
    const std::pair<int, quint32> cases[] { { -100, 0x000000 }, { -50, 0x402010 }, { 0, 0x804020 }, { 50, 0xc0a090 }, { 100, 0xffffff } };
    for (const auto& [brightness, expected] : cases) {
        color->brightness = brightness;
        EXPECT_EQ(color->color(), expected) << brightness;
    }
    // The brightness is applied on reading, so the base colour survives every step above.
    EXPECT_EQ(color->baseColor(), 0x804020);
}

} // namespace

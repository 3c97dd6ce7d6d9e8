/*
 * Checks how buttons, toggle buttons and bars of buttons turn a style name, a label and icons into
 * sizes, positions and colours. Tests make a button through the VX helpers, show it on the stage
 * and then search its display tree for the label or icon that was really put there. The bar
 * fixture builds on the button fixture: it sets a bar up completely before showing it, then reads
 * the laid out buttons by index. Styles come from the store in the shared elements object, which
 * some tests change before they make a button.
 */
#include "runtime/component/skin.h"
#include "runtime/component/styled_text.h"
#include "runtime/display/shape.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_tab_bar.h"
#include "ui/ui_test.h"

namespace rillex::ui {

struct VXButtonsTest : UiTest {
    // A filled square, so its measured size is exactly the given one and widths can be added up
    // from it.
    static Ref<Shape> icon(double size)
    {
        auto shape = make<Shape>();
        shape->graphics().beginFill(0);
        shape->graphics().drawRect(0, 0, size, size);
        return shape;
    }
    static StyledText* labelOf(const Component& button) { return find<StyledText>(button); }

    // Searches depth first: a child is tested before its own children, and those before the next
    // sibling. The container itself is not tested, and the result is null if nothing fits. The
    // pointer is borrowed from the tree and holds only as long as the tree keeps the object.
    template <typename T> static T* find(const Sprite& container)
    {
        for (const Ref<DisplayObject>& child : container.children()) {
            if (T* found = as<T>(child.get()))
                return found;
            // Only a Sprite has children to look through; for other objects this is null and the
            // search goes on with the next sibling.
            const auto* inner = as<Sprite>(child.get());
            if (T* found = inner ? find<T>(*inner) : nullptr)
                return found;
        }
        return nullptr;
    }
};

TEST_F(VXButtonsTest, AButtonWithoutAStyleNameIsDarkGrey)
{
    const VXButton* first = show(VX::createVXButton(u"A"_s));
    const VXButton* second = show(VX::createVXButton(u"A"_s));
    // Two buttons lack a style, yet the miss is logged once. Afterwards the missing name leads to
    // the very same object as the dark grey look, not to a copy.
    EXPECT_EQ(logged, QStringList { u"Missing Style::"_s });
    EXPECT_EQ(first->width(), 100);
    EXPECT_EQ(first->height(), 30);
    EXPECT_EQ(second->width(), 100);
    EXPECT_EQ(elements.buttonStyles->get(u""_s).get(), elements.buttonStyles->get(u"darkGreyRoundedBtn"_s).get());
}

TEST_F(VXButtonsTest, StyleNamesGiveSizeAndCorners)
{
    const struct {
        QString style;
        double height;
        // A Value and not a number, so that a look without a radius, as the circle has, differs
        // from a radius of 0.
        Value radius;
        QString skin;
    } cases[] {
        { u"transparent_grey700_extrasmall_rect"_s, 24, 0, u"ui::RectangleButtonSkin"_s },
        { u"solid_red_large_rounded"_s, 40, 4, u"ui::RectangleButtonSkin"_s },
        { u"solid_grey700_default_roundedRect"_s, 30, 3, u"ui::RectangleButtonSkin"_s },
        { u"solid_grey800_extrasmall_circle"_s, 24, {}, u"ui::RoundButtonSkin"_s },
    };
    for (const auto& [style, height, radius, skin] : cases) {
        VXButton* button = show(VX::createVXButton(u"A"_s, {}, style));
        EXPECT_EQ(button->height(), height) << style.toStdString();
        EXPECT_EQ(button->style(u"cornerRadius"_s), radius) << style.toStdString();
        EXPECT_EQ(button->skin()->className(), skin);
    }
    // A toggle button rounds the same style differently: 20, half its height of 40, where the
    // plain button above has 4.
    const auto toggle = VX::createVXToggleButton(u"A"_s, {}, u"solid_red_large_rounded"_s);
    EXPECT_EQ(toggle->style(u"cornerRadius"_s), Value(20));
    // The circle has no room for a label, so the given "A" is dropped.
    EXPECT_EQ(VX::createVXToggleButton(u"A"_s, {}, u"solid_grey800_extrasmall_circle"_s)->label(), QString());
}

TEST_F(VXButtonsTest, ContentGivesAWidth)
{
    // The style has to be changed before the button is made from it. The value is the text "true",
    // as it would come from a sheet.
    elements.buttonStyles->get(u"solid_grey700_default_rect"_s)->set(u"autoSize"_s, u"true"_s);
    const VXButton* button = show(VX::createVXButton(u"Water"_s, {}, u"solid_grey700_default_rect"_s));
    const double text = std::ceil(labelOf(*button)->textWidth());
    // The text is rounded up to whole pixels and gets 20 on either side.
    EXPECT_EQ(button->width(), 20 + text + 20);
    // An icon before the text adds its 24 and a gap of 8.
    EXPECT_EQ(show(VX::createVXButton(u"Water"_s, icon(24), u"solid_grey700_default_rect"_s))->width(), 20 + 24 + 8 + text + 20);
    // An icon alone has a padding of 2 instead of 20, which gives 28.
    EXPECT_EQ(show(VX::createVXButton({}, icon(24), u"solid_grey700_default_rect"_s))->width(), 2 + 24 + 2);

    const auto choice = VX::createVXButton(u"Water"_s, {}, u"solid_grey700_default_rect"_s);
    // The second icon is set before the button is shown, so the first layout already counts it; it
    // stands 10 behind the text.
    choice->secondaryIcon = icon(24);
    EXPECT_EQ(show(choice)->width(), 20 + text + 10 + 24 + 20);

    elements.buttonStyles->get(u"solid_grey800_extrasmall_circle"_s)->set(u"autoSize"_s, u"true"_s);
    // A round button must grow in both directions, or it would no longer be a circle.
    const VXButton* disc = show(VX::createVXButton({}, icon(24), u"solid_grey800_extrasmall_circle"_s));
    EXPECT_EQ(disc->height(), disc->width());
}

TEST_F(VXButtonsTest, ALongLabelEndsBeforeTheArrow)
{
    // The arrow is 24 wide in a button of 100. Without a leading icon 10 pixels stay free at the
    // right, so it stands at 66; with one only 5 do, so it stands at 71.
    for (const auto& [before, arrowX] : { std::pair { Ref<Shape>(), 100 - 24 - 10 }, std::pair { icon(20), 100 - 24 - 5 } }) {
        const auto choice = VX::createVXButton(u"A very long name of a tank"_s, before, u"lightDropDownButton"_s);
        choice->secondaryIcon = icon(24);
        const StyledText* label = labelOf(*show(choice));
        EXPECT_EQ(choice->width(), 100);
        // The width stays at 100, so the label has to give way and end where the arrow begins at
        // the latest.
        EXPECT_LE(label->x() + label->width(), choice->secondaryIcon->x());
        EXPECT_EQ(choice->secondaryIcon->x(), arrowX);
        // A leading icon must not be pushed out over the left edge to make room.
        EXPECT_TRUE(!before || before->x() >= 0);
    }
}

TEST_F(VXButtonsTest, StatesColourTheLabelAndTheIcon)
{
    VXButton* button = show(VX::createVXButton(u"A"_s, icon(10), u"solid_white_large_rect"_s));
    // Both pointers are taken once and read after each change of state, so the button has to
    // recolour its parts and not replace them.
    const StyledText* label = labelOf(*button);
    const DisplayObject* shown = find<Shape>(*button);
    EXPECT_EQ(label->format().color, VX::gtClr(u"grey800"_s));
    // The icon was filled with 0 but is tinted as a whole, so it follows the label's colour
    // whatever it was drawn with.
    EXPECT_EQ(shown->colorTransform(), ColorTransform::solid(VX::gtClr(u"grey800"_s)));
    point(button);
    button->validateNow();
    EXPECT_EQ(label->format().color, VX::gtClr(u"grey900"_s));
    button->setEnabled(false);
    button->validateNow();
    EXPECT_EQ(button->skin()->alpha(), 0.4);

    button->setEnabled(true);
    button->validateNow();
    EXPECT_EQ(label->format().color, VX::gtClr(u"grey800"_s)) << "the pointer's arrival came while it was disabled";
    EXPECT_EQ(shown->colorTransform(), ColorTransform::solid(VX::gtClr(u"grey800"_s)));
}

// --- Bars

struct VXButtonBarTest : VXButtonsTest {
    // Sets all properties before the bar is shown, so the first layout already uses them. The
    // stage keeps the bar, hence the plain pointer.
    template <typename Bar = VXButtonBar> Bar* bar(const Ref<List>& items, bool autoSize = true, int gap = 0)
    {
        auto made = make<Bar>();
        made->setName(u"bar"_s);
        made->setWidth(300);
        made->autoSize = autoSize;
        made->gap = gap;
        made->setDataProvider(items);
        return show(made);
    }
    const Ref<List> three = list({ u"A"_s, u"B"_s, u"C"_s });
};

TEST_F(VXButtonBarTest, LinesUpItsButtons)
{
    // Three buttons share 300, so each is 100 wide, and neighbours overlap by one pixel. The step
    // is 100 + gap - 1: 99 without a gap, 103 with a gap of 4, where the end at 306 goes beyond
    // the bar's own width.
    for (const auto& [gap, second, third, end] : { std::array { 0, 99, 198, 298 }, std::array { 4, 103, 206, 306 } }) {
        // The variable hides the method of the same name even in its own initializer, so this-> is
        // needed.
        const VXButtonBar* bar = this->bar(three, false, gap);
        EXPECT_EQ(bar->getItemAt(0)->x(), 0);
        EXPECT_EQ(bar->getItemAt(1)->x(), second);
        EXPECT_EQ(bar->getItemAt(2)->x(), third);
        EXPECT_EQ(bar->barWidth(), end);
    }
    VXButtonBar* centred = this->bar(three);
    centred->horizontalAlign = u"center"_s;
    // Assigning the alignment does not lay out the bar again, so that has to be asked for.
    centred->invalidateDisplayList();
    headless.advance(50);
    double widths = 0;
    for (int i = 0; i < 3; ++i)
        widths += centred->getItemAt(i)->width();
    // The free space is halved from the plain sum of widths; the pixels by which the buttons
    // overlap are not taken off.
    EXPECT_EQ(centred->getItemAt(0)->x(), (300 - widths) / 2);

    const VXButtonBar* bar = this->bar(three);
    EXPECT_EQ(bar->getItemAt(1)->name(), u"bar_Button_1"_s);
    EXPECT_EQ(bar->getItemAt(0)->positionInButtonBar, u"first"_s);
    EXPECT_EQ(bar->getItemAt(2)->positionInButtonBar, u"last"_s);
    EXPECT_EQ(bar->getItemAt(1)->x(), bar->getItemAt(0)->width() - 1) << "as wide as their labels";
}

TEST_F(VXButtonBarTest, KeepsOneButtonSelected)
{
    VXButtonBar* bar = this->bar(three);
    QList<int> heard;
    // Reads the index inside the listener, which proves that the selection has changed before the
    // click is heard.
    bar->addEventListener(PointerEvent::Click, { bar, [&](Event&) { heard += bar->selectedIndex(); } });
    click(bar->getItemAt(1));
    // A second click on the selected button is heard again but does not unselect it.
    click(bar->getItemAt(1));
    EXPECT_TRUE(bar->getItemAt(1)->isSelected());
    click(bar->getItemAt(2));
    EXPECT_FALSE(bar->getItemAt(1)->isSelected());
    EXPECT_EQ(heard, (QList<int> { 1, 1, 2 }));
    EXPECT_EQ(bar->selectedLabel(), u"C"_s);

    // An index beyond the last button is kept as it is; no button is selected and the label is
    // empty.
    bar->setSelectedIndex(5);
    EXPECT_FALSE(bar->getItemAt(2)->isSelected());
    EXPECT_EQ(bar->selectedIndex(), 5);
    EXPECT_EQ(bar->selectedLabel(), QString());
    bar->setSelectedIndex(0);
    // New items leave the index at 0, so the label now comes from the new first item.
    bar->setDataProvider(list({ u"D"_s }));
    EXPECT_EQ(bar->selectedLabel(), u"D"_s);
}

TEST_F(VXButtonBarTest, TabsShowIconsAndALine)
{
    // An item may be a text, an icon or a record that names both.
    VXTabBar* bar = this->bar<VXTabBar>(list({ u"A"_s, icon(24), record({ { u"label"_s, u"C"_s }, { u"icon"_s, icon(24) } }) }));
    EXPECT_EQ(bar->getItemAt(1)->width(), 10 + 24 + 10);
    EXPECT_EQ(bar->getItemAt(2)->label(), u"C"_s);
    double total = 0;
    for (int i = 0; i < 3; ++i)
        total += bar->getItemAt(i)->width();
    // The line is drawn by the bar itself, one pixel high at 31. It is as long as the tabs
    // together, so these do not overlap.
    EXPECT_EQ(bar->graphics().drawing()->bounds, QRectF(0, 31, total, 1));

    bar->setSelectedIndex(1);
    // Disabling the bar spares the selected tab and disables an unselected one.
    bar->setEnabled(false);
    EXPECT_FALSE(bar->getItemAt(0)->isEnabled());
    EXPECT_TRUE(bar->getItemAt(1)->isEnabled());
    EXPECT_FALSE(bar->isEnabled());
}

} // namespace rillex::ui

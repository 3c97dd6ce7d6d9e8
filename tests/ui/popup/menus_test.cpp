/*
 * Opens menu lists and drop-down lists on a headless stage and works them with clicks at computed
 * places. A menu is filled, shown and given time to fade in, and then a click picks a row and
 * raises Change. A drop-down list puts such a list on the stage's popup layer, takes the choice
 * over into its button and closes. The places depend on rows 30 high, so a change of the row
 * height or the insets moves the clicks too.
 */
#include "runtime/component/item_renderer.h"
#include "runtime/component/layers.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_drop_down_list.h"
#include "ui/controls/vx_icon_item_renderer.h"
#include "ui/popup/vx_menu_list.h"
#include "ui/ui_test.h"

namespace rillex::ui {

static Ref<List> tanks(int count)
{
    const auto items = make<List>();
    for (int i = 0; i < count; ++i)
        items->append(record({ { u"label"_s, u"Tank %1"_s.arg(i) } }));
    return items;
}

struct VXMenuListTest : UiTest {
    VXMenuList* open(const Ref<VXMenuList>& menu)
    {
        menu->setWidth(200);
        return show(menu, { 20, 20 });
    }
};

TEST_F(VXMenuListTest, IsAsHighAsItsRows)
{
    // Without a title the height is 10 for the frame and 30 for a row: five rows give 5 * 30 + 10
    // = 160, and an empty list keeps the 10.
    const struct {
        QString title;
        int items;
        double height;
    } cases[] { { {}, 5, 160 }, { u""_s, 5, 170 }, { {}, 0, 10 } };
    for (const auto& [title, items, height] : cases) {
        const auto menu = make<VXMenuList>();
        menu->setTitle(title);
        menu->dataProvider = tanks(items);
        EXPECT_EQ(open(menu)->height(), height) << items;
    }
    const auto fixed = make<VXMenuList>();
    // With the automatic height off, 50 rows don't stretch the menu. The rows share what the title
    // and twice 20 leave of the 200.
    fixed->dropDownListHeightIsAuto = false;
    fixed->setTitle(u"Tanks"_s);
    fixed->setHeight(200);
    fixed->dataProvider = tanks(50);
    open(fixed);
    EXPECT_EQ(fixed->height(), 200);
    EXPECT_EQ(fixed->getAvailableListHeight(), int(200 - 20 - fixed->titleDisplay()->height() - 20));
}

TEST_F(VXMenuListTest, TellsWhatTheUserChooses)
{
    const auto menu = make<VXMenuList>();
    menu->dataProvider = tanks(3);
    int changes = 0;
    menu->addEventListener(Event::Change, { menu, [&](Event&) { ++changes; } });
    // Selecting by code raises no Change, as the count of 1 after the later click shows.
    menu->setSelectedIndex(2);
    open(menu);
    EXPECT_LT(menu->alpha(), 0.5) << "it fades in";
    headless.advance(500);
    EXPECT_EQ(menu->alpha(), 1);
    // The menu's top is at 20 and its rows begin 10 lower, so 45 more is the middle of the second
    // row, index 1.
    headless.click(60, 20 + 10 + 45);
    EXPECT_EQ(menu->selectedIndex(), 1);
    EXPECT_EQ(changes, 1);
}

TEST_F(VXMenuListTest, SelectedRowsStayReadable)
{
    const auto menu = make<VXMenuList>();
    menu->dataProvider = tanks(2);
    menu->setSelectedIndex(0);
    open(menu);
    headless.advance(500);
    // The first row lies from y 30 to 60. The darkest pixel along its middle stands for the label,
    // which must contrast with the selected background.
    const QRect row(20, 30, 150, 30);
    int darkest = 255;
    for (int x = row.left(); x < row.right(); ++x)
        darkest = std::min(darkest, qGray(headless.pixel(x, row.center().y())));
    EXPECT_LT(darkest, 100);
}

// --- Drop-down lists

struct VXDropDownListTest : UiTest {
    VXDropDownListTest()
    {
        // The list is filled before the listener is added, so the choice of the first item isn't
        // counted in changes.
        list->setDataProvider(tanks(3));
        list->popupDirection = VXDropDownList::POPUP_BOTTOM_RIGHT;
        list->addEventListener(Event::Change, { list, [this](Event&) { ++changes; } });
        show(list, { 100, 100 });
    }
    QString label() const { return as<VXButton>(list->childAt(0))->label(); }
    // The y adds up from the top of the stage to the middle of a row: for row 2 it is 100 + 30 + 2
    // + 5 + 60 + 15 = 212.
    void chooseRow(int row) { headless.click(120, 100 + 30 + 2 + 5 + 30 * row + 15); }

    // Member initialisers run before the constructor's body, so the list exists when the body
    // fills it.
    const Ref<VXDropDownList> list = make<VXDropDownList>();
    int changes = 0;
};

TEST_F(VXDropDownListTest, TakesAChoiceAndCloses)
{
    EXPECT_EQ(label(), u"Tank 0"_s);
    click(list);
    EXPECT_TRUE(list->isPopupOpen());
    headless.advance(500);
    chooseRow(2);
    EXPECT_FALSE(list->isPopupOpen());
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(list->selectedIndex(), 2);
    EXPECT_EQ(list->selectedItem()[u"label"_s].toText(), u"Tank 2"_s);
    EXPECT_EQ(label(), u"Tank 2"_s);

    click(list);
    headless.advance(500);
    chooseRow(2);
    EXPECT_EQ(changes, 2) << "the same choice is one too";
}

TEST_F(VXDropDownListTest, ClosesWithoutAChoice)
{
    click(list);
    // The press on the button must close the list and not open it again at once.
    click(list);
    EXPECT_FALSE(list->isPopupOpen()) << "by its own button";
    click(list);
    headless.click(800, 500);
    EXPECT_FALSE(list->isPopupOpen()) << "by a press elsewhere";
    EXPECT_EQ(changes, 0);
    list->setDataProvider(tanks(1));
    click(list);
    EXPECT_FALSE(list->isPopupOpen()) << "there is nothing to choose";
    list->setDataProvider(tanks(2));
    list->setEnabled(false);
    click(list);
    EXPECT_FALSE(list->isPopupOpen());
}

TEST_F(VXDropDownListTest, OwnsItsList)
{
    click(list);
    // The open list is a child of the popup layer, so walking up its parents never meets the
    // drop-down list. The search by class name finds it all the same, by the short name and by the
    // long one.
    const auto* menu = as<Sprite>(popUpLayer(*stage)->childAt(0));
    EXPECT_TRUE(VX::isBelongsByClassName(menu->childAt(0), u"ui::VXDropDownList"_s));
    EXPECT_TRUE(VX::isBelongsByClassName(menu->childAt(0), u"com.tavro.orvane.view.components.controls::VXDropDownList"_s));
    EXPECT_FALSE(VX::isBelongs(menu->childAt(0), list)) << "on the display it lies elsewhere";
}

TEST_F(VXDropDownListTest, LeavesNoListBehind)
{
    Ref<VXDropDownList> other = make<VXDropDownList>();
    other->setDataProvider(tanks(3));
    click(show(other, { 400, 100 }));
    EXPECT_EQ(popUpLayer(*stage)->childCount(), 1);
    other->removeFromParent();
    // This gives up the test's own reference after the control has left the stage; the popup layer
    // must then be empty though the list was open.
    other = nullptr;
    EXPECT_EQ(popUpLayer(*stage)->childCount(), 0);
}

TEST_F(VXDropDownListTest, CanLeaveItsButtonAlone)
{
    // The button keeps the label that it got with the data, since only later selections are held
    // back.
    list->commitSelectionToOpenButton = false;
    list->setSelectedIndex(1);
    EXPECT_EQ(label(), u"Tank 0"_s);
    const auto second = make<VXDropDownList>();
    second->setDataProvider(tanks(3));
    // A selection made before the control is shown must reach the button too.
    second->setSelectedIndex(1);
    show(second, { 400, 100 });
    EXPECT_EQ(as<VXButton>(second->childAt(0))->label(), u"Tank 1"_s);
}

} // namespace rillex::ui

/*
 * Drives form fields, drop-downs, menus, tiles and spinners on a stage without a window, and
 * checks what a user would see and what listeners are told. Input goes in as clicks, typed text
 * and wheel notches at stage coordinates. Results come back as shown texts, pixels, positions and
 * sizes, and as the events that Ear collects. The ScreenWidgets tests share a fixture with a 400
 * by 300 stage, while the spinner tests build a new stage for each screen density. Spinner styles
 * go into the shared StyleManager, so the test that installs them clears them at its end.
 */
#include "app/screens/common/forms/custom_form_field.h"
#include "app/screens/common/forms/entry_field.h"
#include "app/screens/common/forms/floater_dropdown_button.h"
#include "app/screens/common/forms/floater_dropdown_list.h"
#include "app/screens/common/looks/side_panel_utils.h"
#include "app/screens/common/looks/slide_properties_style_model.h"
#include "app/screens/common/looks/spinner_skins.h"
#include "app/screens/dashboard/more_top_menu_options_list.h"
#include "printers.h"
#include "runtime/component/style_manager.h"
#include "runtime/event/data_event.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/shown_texts.h"
#include "ui/model/vx_elements_model.h"

#include <gtest/gtest.h>

using namespace rillex;
using namespace rillex::app;

namespace {

// Writes down what it hears.
struct Ear : Object {
    // Data is kept in order of arrival, so the size of the list is the number of events heard
    // since the test began.
    void hear(DataEvent& event) { heard += event.data; }
    QList<Value> heard;
};

struct ScreenWidgets : testing::Test {
    // The shared model gets its style manager here, before a test body builds its first widget.
    ScreenWidgets() { ui::VXElementsModel::instance().init(StyleManager::instance()); }

    // Clicks the middle of the first shown text that equals the given one and stops there. Where
    // two places show the same words, only the first is reached, so such a case needs explicit
    // coordinates. A missing text fails the test but doesn't end it.
    void tap(const QString& text)
    {
        for (const ShownText& shown : shownTexts(screen.stage())) {
            if (shown.text == text)
                return screen.click(shown.shown.center().x(), shown.shown.center().y());
        }
        ADD_FAILURE() << text.toStdString() << " is not on the screen";
    }

    HeadlessStage screen { { .size = { 400, 300 } } };
    // Listeners are given the raw pointer, so this reference keeps the object alive for the whole
    // test.
    const Ref<Ear> ear = make<Ear>();
};

// The first entry stands for nothing chosen yet: it has a label but empty data, which a form row
// reports as an empty value.
const FloaterDropdownItems devices { make<VOFloaterDropdownItem>(u"Choose"_s, QString(), QString()),
    make<VOFloaterDropdownItem>(u"Tank"_s, QString(), u"tank"_s), make<VOFloaterDropdownItem>(u"The sump below"_s, u"no such icon"_s, u"sump"_s) };

// Masking covers what is typed and not the prompt: Password stays readable, while abc shows as
// three dots and is still returned by enteredText. Focus alone takes the prompt away, and clearing
// the unfocused field brings it back.
TEST_F(ScreenWidgets, PromptStandsInAnEmptyField)
{
    const auto field = screen->addChild(make<EntryField>(custom::VOComponentStyle(), custom::VOComponentStyle()));
    field->setPromptMail(u"Password"_s);
    field->setMasked(true);
    EXPECT_EQ(field->shownText() + field->enteredText(), u"Password"_s);
    screen->setFocus(field);
    EXPECT_EQ(field->shownText(), u""_s);
    screen.type(u"abc"_s);
    screen->setFocus(nullptr);
    EXPECT_EQ(field->shownText() + field->enteredText(), u"•••abc"_s);
    field->clear();
    EXPECT_EQ(field->shownText(), u"Password"_s);
}

TEST_F(ScreenWidgets, DropDownTellsOfEachNewChoice)
{
    const auto button = screen->addChild(make<FloaterDropdownButton>());
    button->addEventListener(FloaterDropdownButton::VALUE_CHANGE, { ear.get(), &Ear::hear });
    button->setDataProvider(devices);
    const double width = button->width();
    tap(u"Choose"_s);
    screen.click(390, 290); // beside the list
    EXPECT_FALSE(button->openList());
    tap(u"Choose"_s);
    // The first tap picks the row. The second finds the same words on the button, where they are
    // now the caption, and so opens the list again.
    tap(u"The sump below"_s);
    tap(u"The sump below"_s);
    ASSERT_TRUE(button->openList());
    EXPECT_EQ(button->openList()->selectedIndex(), 2);
    // Button and row show the same words now, so the row is hit by its position, 20 below its top.
    // Choosing it again must add no event, which leaves the count at 1.
    screen.click(100, button->openList()->y() + button->openList()->getItemAt(2)->y() + 20); // the same one again
    ASSERT_EQ(ear->heard.size(), 1);
    EXPECT_EQ(ear->heard.first()[u"value"_s].toText() + ear->heard.first()[u"index"_s].toText(), u"sump2"_s);
    EXPECT_NE(button->width(), width);

    // With the check off, choosing the same entry twice is reported twice, so the two rounds below
    // bring the count from 1 to 3.
    button->setBoolCheckSelectedIndex(false); // a menu of actions
    button->setDataProvider(devices);
    // The stage is 300 high. With the button at 260 the list opens upwards and ends at 258, 2
    // above the button.
    button->move(0, 260); // no room below
    for (int i = 0; i < 2; ++i) {
        screen.click(10, 270);
        ASSERT_TRUE(button->openList());
        EXPECT_FALSE(button->openList()->boolArrowPointingUp());
        EXPECT_EQ(button->openList()->y() + button->openList()->height(), 258);
        tap(u"Tank"_s);
    }
    EXPECT_EQ(ear->heard.size(), 3);
}

TEST_F(ScreenWidgets, FormRowHoldsATextOrAChoice)
{
    const auto text = make<CustomFormField>();
    text->label = u"Charges"_s;
    text->prompt = u"Eg:240"_s;
    text->labelWidth = 180;
    text->setSize(300, 50);
    screen->addChild(text);
    const DisplayObject* entry = text->childAt(1);
    // The entry begins 5 after the label's 180 and takes the rest of the row: 300 - 185 = 115.
    EXPECT_EQ(QRectF(entry->x(), entry->y(), entry->width(), entry->height()), QRectF(185, 0, 115, 50));
    EXPECT_EQ(text->selectedValue() + text->enteredText(), u"Eg:240"_s);
    tap(u"Eg:240"_s);
    screen.type(u"12.7"_s);
    // The fraction is cut off, not rounded: 12.7 gives 12, where rounding would give 13.
    EXPECT_EQ(text->dimension(), 12);

    const auto choice = make<CustomFormField>();
    choice->fieldType = CustomFormField::FORM_FIELD_TYPE_DROPDOWN;
    choice->dropdownDataProvider = devices;
    choice->setSize(300, 50);
    screen->addChild(choice)->move(0, 60);
    EXPECT_EQ(choice->selectedValue(), u""_s);
    tap(u"Choose"_s);
    tap(u"Tank"_s);
    EXPECT_EQ(choice->selectedValue(), u"tank"_s);
}

TEST_F(ScreenWidgets, MenuIsAsHighAsItsRows)
{
    const auto entry = [](const QString& label, const QString& data) { return record({ { u"label"_s, label }, { u"data"_s, data } }); };
    const auto menu = make<MoreTopMenuOptionsList>();
    menu->addEventListener(MoreTopMenuOptionsList::VALUE_CHANGE, { ear.get(), &Ear::hear });
    menu->setDataProvider(list({ entry(u"Add device"_s, u"addDevice"_s), entry({}, u"divider"_s), entry(u"View Bill"_s, u"billing"_s),
        entry(u"Contact us"_s, u"contact"_s), entry(u"Logout"_s, u"logout"_s) }));
    menu->setWidth(200);
    screen->addChild(menu);
    // The height asked for has no effect: the menu stays at the 176 that its four entries and the
    // divider need.
    menu->setHeight(200);
    EXPECT_EQ(menu->height(), 176);
    tap(u"Logout"_s);
    // Unlike the drop-down with its check on, the menu reports a repeated choice too, and passes
    // the entry's data on as the type.
    tap(u"Logout"_s);
    ASSERT_EQ(ear->heard.size(), 2);
    EXPECT_EQ(ear->heard.last()[u"type"_s].toText(), u"logout"_s);
}

TEST_F(ScreenWidgets, TilesMakeRoomForThePanelOfTheSelectedOne)
{
    struct Panel : custom::CustomSprite {
        // Stands in for a properties panel and records where its arrow is told to point. Another
        // property name sets -1, so the final check also fails if something else is written last.
        bool setProperty(const QString& name, const Value& value) override
        {
            arrowX = name == u"arrowX" ? value.toInteger() : -1;
            return true;
        }
        int arrowX = 0;
    };
    // Holds the references, while the list of plain pointers is what gets laid out. Taking a tile
    // out of that list therefore doesn't destroy it.
    QList<Ref<custom::ButtonBaseSprite>> owned;
    QList<custom::ButtonBaseSprite*> tiles;
    for (int i = 0; i < 5; ++i)
        tiles += owned.emplaceBack(make<custom::ButtonBaseSprite>());
    const auto places = [&tiles] {
        QStringList texts;
        for (const auto* tile : std::as_const(tiles))
            texts += u"%1 %2 %3"_s.arg(tile->x()).arg(tile->y()).arg(tile->width());
        return texts.join(u", "_s);
    };
    // Margins of 16 and a gap of 8 leave (200 - 32 - 8) / 2 = 80 for each of two columns. Rows are
    // 50 + 8 = 58 apart, so the third starts at 116 and the returned height is 116 + 50 = 166.
    EXPECT_EQ(SidePanelUtils::positionTileItems({ tiles.cbegin(), tiles.cend() }, 2, 50, 200), 166);
    EXPECT_EQ(places(), u"16 0 80, 104 0 80, 16 58 80, 104 58 80, 16 116 80"_s);

    tiles.removeLast();
    tiles[1]->setSelectable(true);
    tiles[1]->setSelected(true);
    const auto panel = make<Panel>();
    panel->setHeight(100);
    // The selected tile is in the first row, so the panel goes below that row at 50 + 5 = 55 and
    // ends at 155. The next row starts 8 further down, at 163, and ends at 213. The arrow points
    // at the tile's middle, measured from the panel's left edge: 104 + 40 - 16 = 128.
    EXPECT_EQ(SidePanelUtils::positionTileItemsWithProperties(panel, tiles, 2, 50, 200), 213);
    EXPECT_EQ(places(), u"16 0 80, 104 0 80, 16 163 80, 104 163 80"_s);
    EXPECT_EQ(QRectF(panel->x(), panel->y(), panel->width(), panel->arrowX), QRectF(16, 55, 168, 128));
}

TEST_F(ScreenWidgets, LinesBetweenTilesCrossWithoutHoles)
{
    Sprite* grid = screen->addChild(make<Sprite>());
    SidePanelUtils::drawTileBorders(grid->graphics(), 0xff0000, { .columns = 2, .rows = 2, .rowStep = 40, .width = 100, .height = 80 });
    // The lines run at x 50 and y 40. Their crossing is checked by itself, because it belongs to
    // both and must still be filled.
    for (const QPoint& point : { QPoint(50, 10), QPoint(10, 40), QPoint(50, 40) })
        EXPECT_EQ(screen.pixel(point.x(), point.y()), 0xff0000u);
    for (const QPoint& point : { QPoint(0, 10), QPoint(10, 0), QPoint(100, 10), QPoint(10, 80) })
        EXPECT_NE(screen.pixel(point.x(), point.y()), 0xff0000u) << "there are none around them";
}

TEST_F(ScreenWidgets, TilesShowWhatThePointerDoes)
{
    Sprite* tile = screen->addChild(make<Sprite>());
    const struct {
        custom::VOButtonState state;
        quint32 border, middle; // of a tile, and of what is laid over a white one
    } cases[] = { { {}, 0xf5f7f8, 0xffffff }, { { .mouseOver = true }, 0xebeef0, 0xf2f2f2 },
        { { .mouseOver = true, .mouseDown = true }, 0xdfe2e6, 0xebebeb } };
    // One graphics object serves all three states, so each border drawing must leave nothing of
    // the overlay before it: the pixel at x 3 has to be white again. The corner pixel (1, 1) lies
    // outside a corner of radius 20.
    for (const auto& [state, border, middle] : cases) {
        SidePanelUtils::drawTileItemBorder(tile->graphics(), 100, 50, state);
        EXPECT_EQ(screen.pixel(1, 25), border);
        EXPECT_EQ(screen.pixel(3, 25), 0xffffffu);
        SidePanelUtils::drawOverlayGraphics(tile->graphics(), 100, 50, CornerRadii::all(20), state);
        EXPECT_EQ(screen.pixel(50, 25), middle);
        EXPECT_EQ(screen.pixel(1, 1), 0xffffffu) << "its corners are round";
    }
}

TEST_F(ScreenWidgets, APanelPointsAtItsTile)
{
    Sprite* page = screen->addChild(make<Sprite>());
    auto* panel = page->addChild(make<custom::CustomSprite>());
    auto* border = page->addChild(make<custom::CustomShape>());
    auto* arrow = page->addChild(make<custom::CustomShape>());
    panel->move(0, 6);
    panel->setHeight(100);
    arrow->setWidth(12);
    // The arrow is 12 wide and stands at x 0, so its middle is at 6, where the panel's top line
    // must be open. The panel covers y 6 to 105, which makes 106 the first row that can show the
    // shadow.
    SidePanelUtils::drawPropertiesBG(panel, border, arrow, 200);
    SidePanelUtils::applyShadow1(panel);
    const quint32 line = 0xdfe2e6;
    for (const QPoint& point : { QPoint(100, 6), QPoint(0, 50), QPoint(199, 50), QPoint(100, 105) })
        EXPECT_EQ(screen.pixel(point.x(), point.y()), line) << point.x() << ' ' << point.y();
    EXPECT_EQ(screen.pixel(6, 6), 0xffffffu) << "the arrow opens into the panel";
    EXPECT_NE(screen.pixel(100, 106), 0xffffffu) << "the shadow";
}

TEST(SpinnerSkins, LeaveRoomForTheBandOnEveryScreen)
{
    // Each height is the band of the next test plus four of its borders: 48 + 4, 72 + 4 and 96 +
    // 8.
    for (const auto& [dpi, height] : { std::pair(160, 52), std::pair(240, 76), std::pair(320, 104) }) {
        HeadlessStage screen({ .device = { .dpi = double(dpi) } });
        const auto skin = screen->addChild(make<CustomSpinnerContainerSkin>());
        skin->validateNow();
        EXPECT_EQ(skin->minHeight(), height);
    }
}

TEST(SpinnerSkins, TurnByAFingerOnTheirBand)
{
    const struct {
        double dpi;
        int border, band;
    } densities[] = { { 160, 1, 48 }, { 240, 1, 72 }, { 320, 2, 96 } };
    for (const auto& [dpi, border, band] : densities) {
        HeadlessStage headless({ .device = { .dpi = dpi } });
        installSpinnerSkins();
        auto* wheels = headless->addChild(make<SpinnerContainer>());
        const auto hours = make<SpinnerList>();
        // Hour 3 can't be chosen, which lets the test see the wheel turn back.
        hours->setItems({ 24, [](int hour) { return record({ { u"label"_s, hour }, { u"enabled"_s, hour != 3 } }); } });
        wheels->addList(hours);
        wheels->setStyle(u"accentColor"_s, 0x76aec7);
        wheels->setWidth(300);
        wheels->setHeight(200);
        headless.advance(20);
        const DisplayObject* group = wheels->skin()->part(u"contentGroup"_s);
        EXPECT_EQ(QRectF(group->x(), group->y(), group->width(), group->height()), QRectF(border, border, 300 - 2 * border, 200 - 2 * border)) << dpi;
        const DisplayObject* marked = wheels->skin()->childAt(1);
        EXPECT_EQ(QRectF(marked->x(), marked->y(), marked->width(), marked->height()), QRectF(0, (200 - band) / 2, 300, band)) << dpi;

        // A finger on the band turns the wheel, which goes back from what can't be chosen.
        const double x = hours->toStage({ hours->width() / 2, 0 }).x();
        // Three slow notches lead from 0 to 3, which is disabled, so the wheel settles on 2. Only
        // that label may have the accent colour.
        for (int turn = 0; turn < 3; ++turn) {
            headless.wheel(x, 100, -1);
            headless.advance(600);
        }
        headless.advance(1000);
        EXPECT_EQ(hours->selectedIndex(), 2) << dpi;
        for (const ShownText& shown : shownTexts(headless.stage()))
            EXPECT_EQ(shown.color == 0x76aec7, shown.text == u"2"_s) << dpi << ' ' << shown.text.toStdString();

        // The notches add up to 4 although they come only 20 ms apart and two of them are halves.
        // The wheel goes from 2 to 6 and passes the disabled 3 on its way.
        for (const double notches : { -1.0, -1.0, -0.5, -0.5, -1.0 }) { // in haste
            headless.wheel(x, 100, notches);
            headless.advance(20);
        }
        headless.advance(1000);
        EXPECT_EQ(hours->selectedIndex(), 6) << dpi;
    }
    // The style manager outlives the test, so styles left here would reach the spinners of later
    // tests.
    StyleManager::instance().clear(u"SpinnerList"_s);
    StyleManager::instance().clear(u"SpinnerContainer"_s);
}

} // namespace

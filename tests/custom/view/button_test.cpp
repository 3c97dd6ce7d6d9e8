/*
 * Drives button controls on a simulated stage and checks what they tell, paint and place. Pointer
 * moves and presses go in at stage coordinates; out come the event names gathered in told, the
 * colours of single pixels, and the positions of display objects. heard() hands over what was told
 * since its last call, so a bare heard() just drops earlier events. Each test builds its own
 * buttons, and the order of its steps matters, because selection, pointer position and the enabled
 * state carry over from one step to the next.
 */
#include "custom/events/editor_event_constants.h"
#include "custom/toolkit_stage.h"
#include "custom/utils/editor_util.h"
#include "custom/view/controls/button_sprite.h"
#include "custom/view/controls/custom_tool_tip.h"
#include "custom/view/controls/grey_buttons.h"
#include "custom/view/controls/text_button_sprite.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/text_field.h"

using namespace rillex;
using namespace rillex::custom;

namespace {

using Events = EditorEventConstants;

// Buttons are shown at known places, so the coordinates in the tests follow from the x, y, width
// and height given to show().
struct Buttons : ToolkitStage {
    IconButtonSprite* showIconButton()
    {
        auto* button = show(EditorUtil::createIconSpriteButton(artwork::create(u"ic_sidepanel_increase"_s), true), 100, 100, 40, 40);
        listen(
            *button, { Events::BUTTON_MOUSE_DOWN, Events::BUTTON_CLICK, Events::BUTTON_MOUSE_UP, Events::BUTTON_ROLL_OVER, Events::BUTTON_ROLL_OUT });
        // The pointer enters the button here, and clearing told drops that roll over. The clicks
        // at 120, 120 that follow then tell just down, click and up.
        move(120, 120);
        told.clear();
        return button;
    }

    CustomToolTip* toolTip() { return findToolTip(stage()); }

private:
    // Searches depth first and returns the first tooltip found, at whatever depth it was added, or
    // null when none is on the stage. Children that are not sprites have nothing to search and are
    // passed over.
    static CustomToolTip* findToolTip(const Sprite& container)
    {
        for (const Ref<DisplayObject>& child : container.children()) {
            if (auto* tip = as<CustomToolTip>(child.get()))
                return tip;
            if (const auto* inner = as<Sprite>(child.get())) {
                if (CustomToolTip* tip = findToolTip(*inner))
                    return tip;
            }
        }
        return nullptr;
    }
};

TEST_F(Buttons, ClickOncePerPressAndRelease)
{
    IconButtonSprite* button = showIconButton();
    click(120, 120);
    // The word after the click alternates: the first click turns the state to true, the second
    // back to false.
    EXPECT_EQ(heard(), (QStringList { Events::BUTTON_MOUSE_DOWN, Events::BUTTON_CLICK + u" true"_s, Events::BUTTON_MOUSE_UP }));
    click(120, 120);
    EXPECT_EQ(heard(), (QStringList { Events::BUTTON_MOUSE_DOWN, Events::BUTTON_CLICK + u" false"_s, Events::BUTTON_MOUSE_UP }));

    // Leaving the button while it is held gives up the click. The pointer comes back before the
    // release, yet neither a click nor a mouse up is told.
    press(120, 120);
    move(300, 300);
    move(120, 120);
    release(120, 120);
    EXPECT_EQ(heard(), (QStringList { Events::BUTTON_MOUSE_DOWN, Events::BUTTON_ROLL_OUT, Events::BUTTON_ROLL_OVER }));

    // A button that is not selectable still tells its click, but the state stays false instead of
    // turning to true. The click made by code comes without a mouse down or mouse up.
    button->setSelectable(false);
    button->clickAutomation();
    EXPECT_EQ(heard(), QStringList { Events::BUTTON_CLICK + u" false"_s });
}

TEST_F(Buttons, MayBeSwitchedOffOrReleasedByTheirListeners)
{
    IconButtonSprite* button = showIconButton();
    // The button is disabled while its own click is still being dispatched. The next click must
    // then tell nothing at all, not even a mouse down.
    button->addEventListener(Events::BUTTON_CLICK, { &stage(), [button](Event&) { button->setEnabled(false); } });
    click(120, 120);
    heard();
    click(120, 120);
    EXPECT_EQ(heard(), QStringList());
    button->setEnabled(true);
    move(0, 0);
    click(120, 120);
    // The first click left the state at true, and disabling did not reset it, so this click tells
    // false. Just the click is counted, since the pointer's way out and back may be told as well.
    EXPECT_EQ(heard().count(Events::BUTTON_CLICK + u" false"_s), 1);

    LabelButtonSprite* leaving = show(EditorUtil::createLabelSpriteButton(u"Go"_s), 200, 100, 60, 30);
    // The listener takes the button apart and off the stage in the middle of its click, so the
    // dispatch must not rely on the button still being shown. Afterwards the point hits the stage
    // itself.
    leaving->addEventListener(Events::BUTTON_CLICK, { &stage(), [leaving](Event&) {
                                                         leaving->removeAllItems();
                                                         leaving->removeFromParent();
                                                     } });
    click(210, 110);
    EXPECT_EQ(stage().objectAt({ 210, 110 }), &stage());
}

// The background, the text and the border choose the state to show in orders of their own.
TEST_F(Buttons, ShowTheirStates)
{
    VOComponentStyle style;
    // Every state has a colour of its own, so one pixel tells which state was chosen. The checks
    // below show the order of the four: normal, rolled over, pressed, selected.
    style.setBGColors(0x000001, 0x000002, 0x000003, 0x000004);
    style.bgColorDisabled = 0x000005;
    style.setBorderColors(0x000011, 0x000012, 0x000013, 0x000014);
    style.borderColorDisabled = 0x000015;
    ButtonSprite* button = show(EditorUtil::createSpriteButton({}, {}, style), 10, 10, 60, 30);
    button->setSelectable(true);
    button->setBoolApplyDisabledContent(false);

    // The first pixel lies inside the background, the second on the left edge at x 10, where the
    // border is.
    const auto look = [&] { return std::pair(pixel(30, 30), pixel(10, 25)); };
    using Look = std::pair<quint32, quint32>;
    EXPECT_EQ(look(), Look(0x000001, 0x000011));
    move(30, 20);
    EXPECT_EQ(look(), Look(0x000002, 0x000012));
    press(30, 20);
    EXPECT_EQ(look(), Look(0x000003, 0x000013));
    release(30, 20);
    // The release completes a click and selects the button. Selected now wins over rolled over,
    // although the pointer is still on it.
    EXPECT_EQ(look(), Look(0x000004, 0x000014));
    button->setRollOver(true);
    EXPECT_EQ(look(), Look(0x000004, 0x000014));
    // With this switch the background prefers the pointer's state to the selection, while the
    // border stays with the selection.
    button->setBoolMouseDownPrecedence(true);
    EXPECT_EQ(look(), Look(0x000002, 0x000014));
    // The border turns to its disabled colour at once. The background keeps its colour until it is
    // told to apply the disabled one as well.
    button->setEnabled(false);
    EXPECT_EQ(look(), Look(0x000002, 0x000015));
    button->setBoolApplyDisabledBG(true);
    EXPECT_EQ(look(), Look(0x000005, 0x000015));
    // The pointer leaves while the button is disabled. If that went unnoticed, the roll over
    // colour 0x000002 would come back on enabling.
    move(0, 0);
    button->setEnabled(true);
    EXPECT_EQ(look(), Look(0x000004, 0x000014)) << "the pointer has left meanwhile";
}

TEST_F(Buttons, PaintOnlyWhatChanged)
{
    ButtonSprite* button = show(EditorUtil::createSpriteButton(artwork::create(u"ic_sidepanel_close"_s), u"Close"_s), 10, 10, 90, 30);
    // Gets the first painting done, so that repaints() answers for the calls below alone.
    stage().renderer().update();
    // Each of these calls sets what already holds, so none may ask for a new painting.
    button->setSelected(false);
    button->setEnabled(true);
    button->setLabel(u"Close"_s);
    button->resize();
    EXPECT_FALSE(repaints());
    // The counterpart: a real change does repaint, so the check above cannot pass merely because
    // nothing is ever painted.
    button->setRollOver(true);
    EXPECT_TRUE(repaints());
}

TEST_F(Buttons, PlaceIconAndText)
{
    const auto icon = make<Shape>();
    icon->graphics().beginFill(0);
    icon->graphics().drawRect(0, 0, 24, 24);
    ButtonSprite* button = show(EditorUtil::createSpriteButton(icon), 0, 0, 200, 40);
    button->setIconPosition(ButtonSprite::ICON_POSITION_TOP);
    // The middle would be (40 - 24) / 2 = 8, and half of the 10 pixel gap is 5, which leaves 3.
    EXPECT_EQ(icon->y(), 3); // half a gap above the middle
    // An unknown position is not kept but replaced by the left one.
    button->setIconPosition(u"nowhere"_s);
    EXPECT_EQ(button->iconPosition(), ButtonSprite::ICON_POSITION_LEFT);

    button->setLabel(u"Water"_s);
    const auto* text = as<TextField>(button->childAt(0));
    const int textWidth = int(std::ceil(text->textWidth()));
    // Icon, gap and text are centred as one block. With a text 40 wide the block is 74 wide and
    // starts at (200 - 74) / 2 = 63, so the text follows at 97.
    const int left = (200 - (24 + 10 + textWidth)) / 2;
    EXPECT_EQ(icon->x(), left);
    EXPECT_EQ(text->x(), left + 24 + 10);
    EXPECT_EQ(text->width(), textWidth + 6);
    button->setIconPosition(ButtonSprite::ICON_POSITION_RIGHT);
    EXPECT_EQ(text->x(), left);
    EXPECT_EQ(icon->x(), left + textWidth + 10);
    // Without centring the icon keeps 15 pixels from the right edge, whatever the width of the
    // text.
    button->setBoolAlignCenter(false);
    EXPECT_EQ(icon->x(), 200 - 15 - 24);
}

TEST_F(Buttons, AreAsWideAsTheirText)
{
    // The width of 1 given to show() gives way to the text's: even without a label there are 5
    // pixels between margins of 10, which makes 25.
    LabelButtonSprite* button = show(EditorUtil::createLabelSpriteButton({}, {}, true), 0, 0, 1, 24);
    EXPECT_EQ(button->width(), 10 + 5 + 10);
    listen(*button, { LabelButtonSprite::SIZE_CHANGED });
    button->setLabel(u"14 March"_s);
    EXPECT_GT(button->width(), 60);
    // The same label again leaves the size alone, so both calls together tell one change.
    button->setLabel(u"14 March"_s);
    EXPECT_EQ(heard(), QStringList { LabelButtonSprite::SIZE_CHANGED });

    TextButtonSprite* plain = show(EditorUtil::createTextSpriteButton({}, {}, true), 0, 50, 1, 24);
    EXPECT_EQ(plain->width(), 8 + 5 + 8);
}

TEST_F(Buttons, GreyOnesHaveTheirBorderInSomeStates)
{
    const quint32 grey500 = sheetColor(u"grey500"_s);
    auto* ghost = show(make<GreyGhostLabelButton>(), 10, 10, 100, 32);
    auto* dark = show(make<DarkGreyLabelButton>(), 10, 60, 100, 32);
    // Samples the ghost button's first and second column and the dark button's second. At rest the
    // ghost's border is one pixel wide; the pointer widens it to the second column and gives the
    // dark button grey there too.
    const auto borders = [&] { return QList<bool> { pixel(10, 26) == grey500, pixel(11, 26) == grey500, pixel(11, 76) == grey500 }; };
    EXPECT_EQ(borders(), (QList<bool> { true, false, false }));
    ghost->setRollOver(true);
    dark->setRollOver(true);
    EXPECT_EQ(borders(), (QList<bool> { true, true, true }));

    EditorModel::instance().setAppScaleFactor(2.375);
    auto* large = show(make<GreyGhostLabelButton>(), 10, 110, 200, 76);
    // Column 13 is the button's fourth. A border of one pixel scales to 2.375 and ends before it,
    // one of two scales to 4.75 and covers it.
    EXPECT_NE(pixel(13, 150), grey500);
    large->setRollOver(true);
    EXPECT_EQ(pixel(13, 150), grey500) << "the pointer shows at every scale";
}

// --- The tooltip

TEST_F(Buttons, ShowTheirTooltipWhereThereIsRoom)
{
    struct Case {
        QPointF place;
        bool below;
        // A factor for the difference in width: 0.5 centres the tooltip on the button, 1 lines up
        // their right edges. For a tooltip 100 wide on the button at 760 that is 760 + (40 - 100)
        // * 1 = 700.
        double x; // of the tooltip, when it is 100 wide
    };
    for (const auto& [place, below, aligned] :
        { Case { { 300, 100 }, true, 0.5 }, Case { { 300, 560 }, false, 0.5 }, Case { { 760, 100 }, true, 1 } }) {
        auto* button = show(EditorUtil::createIconSpriteButton(), place.x(), place.y(), 40, 40);
        button->setToolTip(u"Show all tanks"_s);
        move(place.x() + 20, place.y() + 20);
        CustomToolTip* tip = toolTip();
        ASSERT_TRUE(tip);
        EXPECT_EQ(tip->x(), int(place.x() + (40 - tip->width()) * aligned));
        // One pixel stays free between the button, 40 high, and the tooltip on either side.
        EXPECT_EQ(tip->y(), below ? place.y() + 41 : place.y() - tip->height() - 1);
        // The tooltip is on the stage at once but still transparent, and it is fully visible 900
        // milliseconds later.
        EXPECT_EQ(tip->alpha(), 0);
        advance(900);
        EXPECT_EQ(tip->alpha(), 1);
        // The arrow points at the button's middle.
        EXPECT_EQ(tip->childAt(tip->childCount() - 1)->x() + tip->x(), place.x() + 20 - 4);
        // A button that leaves must take its tooltip along. The next case needs this too, because
        // toolTip() returns the first one it finds.
        button->removeFromParent();
        EXPECT_FALSE(toolTip());
    }
}

TEST_F(Buttons, CloseTheirTooltip)
{
    IconButtonSprite* button = showIconButton();
    button->setToolTip(u"Add"_s);
    // Goes away first, so that the button is entered anew even when the pointer already rests on
    // it.
    const auto hover = [&] {
        move(0, 0);
        move(120, 120);
        return toolTip() != nullptr;
    };
    EXPECT_TRUE(hover());
    press(120, 120);
    EXPECT_FALSE(toolTip());
    release(120, 120);
    EXPECT_TRUE(hover());
    // Disabling closes an open tooltip, and a disabled button does not open another.
    button->setEnabled(false);
    EXPECT_FALSE(toolTip());
    EXPECT_FALSE(hover());
}

} // namespace

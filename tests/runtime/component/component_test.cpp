/*
 * Puts components on a headless stage, sends them pointer and key input, moves the clock and
 * checks sizes, states and events. Much of what a component is told shows only after its passes
 * have run, so a test changes something, calls advance() and then looks. Rows, skins and hits are
 * made by the components themselves, through factories and callbacks that the tests hand over and
 * count with. Style declarations are registered outside the tests' own objects, so the tests that
 * set them clear them at the end.
 */
#include "printers.h"
#include "runtime/component/button.h"
#include "runtime/component/focus_manager.h"
#include "runtime/component/group.h"
#include "runtime/component/layers.h"
#include "runtime/component/line_chart.h"
#include "runtime/component/list_view.h"
#include "runtime/component/pop_up_manager.h"
#include "runtime/component/skin.h"
#include "runtime/component/slider.h"
#include "runtime/component/spinner_list.h"
#include "runtime/component/style_manager.h"
#include "runtime/component/tool_tip_manager.h"
#include "runtime/display/text_field.h"
#include "runtime/host/headless_stage.h"

#include <gtest/gtest.h>

using namespace rillex;

namespace {

// Writes down which passes run, in their order, and with what size the drawing pass is called.
struct Notes : Component {
    QStringList passes;

protected:
    void createChildren() override { passes += u"children"_s; }
    void commitProperties() override { passes += u"properties"_s; }
    void measure() override
    {
        passes += u"measure"_s;
        setMeasuredSize(80, 20);
    }
    void updateDisplayList(double width, double height) override { passes += u"draw %1x%2"_s.arg(width).arg(height); }
};

TEST(Component, ComesUpToDateBeforeAFrame)
{
    HeadlessStage headless;
    const auto notes = make<Notes>();
    int complete = 0;
    notes->addEventListener(Component::CreationComplete, { notes.get(), [&](Event&) { ++complete; } });
    headless->addChild(notes);
    // The children are made as soon as the component is added, while the other passes wait for the
    // frame.
    EXPECT_EQ(notes->passes.join(u' '), u"children"_s);
    headless.advance(20);
    EXPECT_EQ(notes->passes.join(u' '), u"children properties measure draw 80x20"_s);

    notes->passes.clear();
    // Three changes before one frame give one measuring and one drawing, with the last width. The
    // properties pass does not run, since a size is none of its concern.
    notes->setWidth(100);
    notes->setHeight(30);
    notes->setWidth(120);
    headless.advance(20);
    EXPECT_EQ(notes->passes.join(u' '), u"measure draw 120x30"_s);
    notes->removeFromParent();
    headless->addChild(notes); // children are made once
    headless.advance(20);
    EXPECT_FALSE(notes->passes.contains(u"children"_s));
    // Coming back to the stage does not complete the component a second time.
    EXPECT_EQ(complete, 1);
}

// Fits its control to a text that it measures only when it draws.
struct FittingSkin : Skin {
    void updateDisplayList(double width, double height) override
    {
        Skin::updateDisplayList(width, height);
        // The width changes in the middle of drawing, when the sizes for this pass are already
        // given out. Control and skin must still agree on 64 within the same advance.
        host()->setWidth(64);
    }
};

TEST(Component, SettlesWhenASkinResizesItsControl)
{
    HeadlessStage headless;
    const auto button = make<Button>();
    button->setStyle(u"skinClass"_s, make<SkinFactory>([] { return make<FittingSkin>(); }));
    button->setHeight(20);
    headless->addChild(button);
    headless.advance(20);
    EXPECT_EQ(button->width(), 64);
    EXPECT_EQ(button->skin()->width(), 64);
}

TEST(Component, FindsItsStyles)
{
    const auto declaration = make<StyleDeclaration>();
    declaration->set(u"color"_s, 0x112233);
    declaration->set(u"gap"_s, 7);
    StyleManager::instance().setDeclaration(u".card"_s, declaration);
    const auto outer = make<Component>();
    const auto inner = make<Component>();
    outer->addChild(inner);
    outer->setStyleName(u"card"_s);
    // Nothing here is on a stage: styles are looked up at the moment they are asked for.
    EXPECT_EQ(inner->style(u"color"_s).toInteger(), 0x112233); // text styles reach inward
    EXPECT_TRUE(inner->style(u"gap"_s).isNone());
    // A component's own value goes before that of its style name, which shows again once the own
    // value is cleared.
    outer->setStyle(u"gap"_s, 9);
    EXPECT_EQ(outer->style(u"gap"_s).toInteger(), 9);
    outer->clearStyle(u"gap"_s);
    EXPECT_EQ(outer->style(u"gap"_s).toInteger(), 7);
    StyleManager::instance().clear(u".card"_s);
}

TEST(Component, TakesTheSkinOfItsStyleName)
{
    HeadlessStage headless;
    const auto declaration = make<StyleDeclaration>();
    declaration->set(u"skinClass"_s, make<SkinFactory>([] { return make<FittingSkin>(); }));
    StyleManager::instance().setDeclaration(u".fitting"_s, declaration);
    auto* button = headless->addChild(make<Button>());
    headless.advance(20);
    button->setStyleName(u"fitting"_s);
    headless.advance(20);
    EXPECT_TRUE(as<FittingSkin>(button->skin()));
    // The former skin has to be taken out, not just covered by the new one.
    EXPECT_EQ(button->childCount(), 1);
    StyleManager::instance().clear(u".fitting"_s);
}

TEST(Group, ClosesTheGapOfWhatIsHidden)
{
    HeadlessStage headless;
    auto* group = headless->addChild(make<Group>(make<LineLayout>(LineLayout::Direction::Vertical, 0)));
    // Each of these measures itself as 80 by 20. With a gap of 0 the second therefore starts at
    // 20, and at 0 once the first one counts for nothing.
    Notes* rows[] = { group->addElement(make<Notes>()), group->addElement(make<Notes>()) };
    headless.advance(20);
    EXPECT_EQ(rows[1]->y(), 20);
    rows[0]->setVisible(false);
    headless.advance(20);
    EXPECT_EQ(rows[1]->y(), 0);
    EXPECT_EQ(group->height(), 20);
}

TEST(Component, TextStylesReachWhatLiesInPlainContainers)
{
    HeadlessStage headless;
    Group* group = headless->addChild(make<Group>());
    Button* button = group->addElement(make<Button>()); // a group keeps its elements in a sprite
    button->setLabel(u"Tank"_s);
    headless.advance(20);
    const double former = button->preferredWidth();
    // The button has been measured already, so the new font size has to make it measure again.
    group->setStyle(u"fontSize"_s, 40);
    headless.advance(20);
    EXPECT_GT(button->preferredWidth(), former);
}

TEST(Button, ForgetsThePointerWhenItIsDisabled)
{
    HeadlessStage headless;
    Button* button = headless->addChild(make<Button>());
    button->setWidth(100);
    button->setHeight(30);
    headless.move(10, 10);
    headless.advance(20);
    EXPECT_EQ(button->skin()->currentState(), u"over"_s);
    button->setEnabled(false);
    // The pointer leaves while the button is disabled. The state after enabling must follow from
    // where the pointer is now, not from the "over" of before.
    headless.move(200, 200);
    button->setEnabled(true);
    headless.advance(20);
    EXPECT_EQ(button->skin()->currentState(), u"up"_s);
}

TEST(ListView, KeepsOnlyVisibleRowsAlive)
{
    HeadlessStage headless;
    const auto items = make<List>();
    for (int i = 0; i < 10000; ++i)
        items->append(record({ { u"label"_s, QString::number(i) } }));
    int made = 0;
    const auto list = make<ListView>();
    // The comma counts the row and then hands it out.
    list->setRowFactory([&] { return ++made, make<ItemRenderer>(); });
    list->setRowHeight(20);
    list->setDataProvider(items);
    list->setWidth(100);
    list->setHeight(200);
    headless->addChild(list);
    headless.advance(20);
    list->scrollToIndex(5000);
    headless.advance(20);
    // Ten rows of 20 fit into 200. The limit allows 11 at each of the two places that were shown,
    // far from one for every item.
    EXPECT_LE(made, 22);
    ASSERT_TRUE(list->rowAt(5000));
    EXPECT_EQ(list->rowAt(5000)->label(), u"5000"_s);
    EXPECT_FALSE(list->rowAt(0));

    // Scrolling to an item beyond the view brings it to the lower edge, so item 5000 is the tenth
    // row and lies under 190.
    headless.click(10, 190);
    EXPECT_EQ(list->selectedIndex(), 5000);
    headless.press(10, 190); // a drag scrolls and selects nothing
    headless.move(10, 150);
    headless.move(10, 95);
    headless.release(10, 95);
    headless.advance(1000);
    EXPECT_EQ(list->selectedIndex(), 5000);
    EXPECT_GT(list->scroller()->viewport()->scrollPosition().y(), 4990 * 20);

    list->scrollToIndex(0); // at the top one row less is in view
    headless.advance(20);
    items->values().resize(40); // few enough for each to have a row of its own
    made = 0;
    list->setKeepsRows(true);
    list->setDataProvider(items);
    list->scrollToIndex(0);
    headless.advance(20);
    // Rows that are kept are not given to another item: out of view they are hidden, and the same
    // object returns with its item.
    const Ref<ItemRenderer> first = list->rowAt(0);
    list->scrollToIndex(39);
    headless.advance(20);
    EXPECT_FALSE(first->isVisible());
    list->scrollToIndex(0);
    headless.advance(20);
    EXPECT_TRUE(list->rowAt(0) == first && first->isVisible());
    // Only about 20 items came into view at the two places, so each item has its own row whether
    // it was shown or not.
    EXPECT_EQ(made, 40);
    EXPECT_EQ(list->scroller()->viewport()->view().childCount(), 40);
}

TEST(ListView, KnowsATremblingFingerFromADrag)
{
    // The finger moves 20 dots in all. At 160 dots per inch that is an eighth of an inch and a
    // drag, which selects nothing. At 420 it is less than a twentieth and still a click on the
    // first row.
    for (const auto& [dpi, selected] : { std::pair(160.0, -1), std::pair(420.0, 0) }) {
        HeadlessStage headless({ .device = { .dpi = dpi } });
        const auto items = make<List>();
        for (int i = 0; i < 20; ++i)
            items->append(i);
        auto* list = headless->addChild(make<ListView>());
        list->setDataProvider(items);
        list->setRowHeight(100);
        list->setWidth(300);
        list->setHeight(300);
        headless.advance(20);
        headless.press(50, 70);
        headless.move(50, 58);
        headless.move(50, 50);
        headless.release(50, 50);
        EXPECT_EQ(list->selectedIndex(), selected) << dpi << " dots per inch";
        EXPECT_EQ(list->scroller()->viewport()->scrollPosition().y() == 0, selected == 0);
    }
}

TEST(ListView, ATouchOnRollingRowsOnlyHoldsThem)
{
    for (const auto direction : { LineLayout::Direction::Vertical, LineLayout::Direction::Horizontal }) {
        const bool isAcross = direction == LineLayout::Direction::Horizontal;
        HeadlessStage headless;
        const auto items = make<List>();
        for (int i = 0; i < 20; ++i)
            items->append(i);
        auto* list = headless->addChild(make<ListView>());
        list->setLayout(LineLayout(direction));
        list->setDataProvider(items);
        list->setRowHeight(100);
        list->setWidth(300);
        list->setHeight(300);
        headless.advance(20);
        // Puts the pointer down at the first place, goes through them with 20 ms before each move
        // and lets go at the last. No time passes before the release, so the rows keep the speed
        // of the last moves.
        const auto draw = [&](std::initializer_list<double> places) {
            const auto at = [isAcross](double place) { return isAcross ? QPointF(place, 50) : QPointF(50, place); };
            headless.press(at(*places.begin()).x(), at(*places.begin()).y());
            for (const double place : places) {
                headless.advance(20);
                headless.move(at(place).x(), at(place).y());
            }
            headless.release(at(*std::rbegin(places)).x(), at(*std::rbegin(places)).y());
        };
        const auto position = [&] {
            const QPointF scrolled = list->scroller()->viewport()->scrollPosition();
            // The rows move along one axis, so the sum is the position on that axis in either
            // direction.
            return scrolled.x() + scrolled.y();
        };

        draw({ 250, 220, 190, 160 });
        headless.advance(200);
        const double held = position();
        // The finger itself went only 90, so the rest was rolled after the release.
        EXPECT_GT(held, 100);
        // This touch stops the rolling rows. It must neither select one nor scroll by the 9 units
        // of the slip.
        draw({ 150, 145, 141 }); // the finger slips a little
        headless.advance(1000);
        EXPECT_NEAR(position(), held, 1);
        EXPECT_EQ(list->selectedIndex(), -1);
        draw({ 250, 220, 190, 160 });
        headless.advance(100);
        headless.press(50, 50);
        draw({ 150 }); // the mouse, while a finger still holds them
        headless.advance(20);
        draw({ 150 });
        // Rows are 100 long, so the one under the pointer is found from position plus place: at a
        // position of 130 it would be 280 / 100, row 2.
        EXPECT_EQ(list->selectedIndex(), int(position() + 150) / 100) << "it stood still";

        // The farthest position is 20 * 100 - 300 = 1700, and eight throws of 280 go beyond it. At
        // the end the place 250 lies at 1950, in row 19.
        for (int i = 0; i < 8; ++i)
            draw({ 290, 190, 90, 10 });
        headless.advance(100);
        draw({ 250 });
        EXPECT_EQ(list->selectedIndex(), 19) << "it had come to its end";
    }
}

// Rows take their colours from both their item and their selection, in this order.
struct WheelRow : SpinnerItemRenderer {
    void setData(const Value& data) override
    {
        EXPECT_FALSE(isSelected()) << "with what it showed before";
        SpinnerItemRenderer::setData(data);
    }
};

TEST(SpinnerRows, ShowOneSelectedRowWhereverTheyJump)
{
    HeadlessStage headless;
    auto* rows = headless->addChild(make<SpinnerRows>());
    rows->setRowFactory([] { return make<WheelRow>(); });
    rows->setItems({ 1000, [](int index) { return record({ { u"label"_s, index } }); } });
    // One far jump, one short step and one far jump back, so that rows shown before can turn up
    // again with other items.
    for (const double position : { 10.0, 500.0, 503.0, 3.0 }) {
        rows->setPosition(position);
        headless.advance(20);
        QStringList selected;
        for (const Ref<DisplayObject>& child : rows->children()) {
            const auto* row = as<WheelRow>(child.get());
            if (row && row->isVisible() && row->isSelected())
                selected += row->label();
        }
        // Labels equal their index. No selected row, or two of them, would give another text, such
        // as "500 503".
        EXPECT_EQ(selected.join(u' '), QString::number(position));
    }
}

TEST(PopUps, KeepThePointerFromWhatLiesBeneath)
{
    HeadlessStage headless;
    const auto below = make<Button>();
    below->setWidth(100);
    below->setHeight(100);
    headless->addChild(below);
    int clicks = 0;
    int outside = 0;
    below->addEventListener(PointerEvent::Click, { below.get(), [&](Event&) { ++clicks; } });

    const auto popup = make<Button>();
    popup->setWidth(50);
    popup->setHeight(50);
    popup->addEventListener(Component::PressOutside, { popup.get(), [&](Event&) { ++outside; } });
    popups::add(popup, below, Modal::Yes);
    popups::center(popup);
    // The pop-up is centred over the button it was opened for: (100 - 50) / 2 = 25.
    EXPECT_EQ(popup->x(), 25);
    // This place is on the button but outside the pop-up. The press does not reach the button, and
    // the pop-up is told of it instead.
    headless.click(10, 10);
    EXPECT_EQ(clicks, 0);
    EXPECT_EQ(outside, 1);
    // Inside the pop-up, which covers 25 to 75, so it is no press outside.
    headless.click(40, 40);
    EXPECT_EQ(outside, 1);
    popups::remove(popup);
    EXPECT_FALSE(popups::isOpen(popup));
    headless.click(10, 10);
    EXPECT_EQ(clicks, 1);
}

TEST(PopUps, BlurWhatLiesBeneathUntilTheyAreGone)
{
    HeadlessStage headless;
    auto* application = headless->addChild(make<Component>());
    const auto popupWithBlur = [](double blur) {
        const auto popup = make<Button>();
        popup->setStyle(u"modalTransparencyBlur"_s, blur);
        return popup;
    };
    // Only the first asks for a blur, so the one filter is its own and has to go with it while the
    // second stays open.
    const auto first = popupWithBlur(3);
    const auto second = popupWithBlur(0);
    popups::add(first, application, Modal::Yes);
    popups::add(second, application, Modal::Yes);
    EXPECT_EQ(application->filters().size(), 1);
    EXPECT_TRUE(topLayer(headless.stage())->filters().isEmpty()); // toasts can be read
    first->removeFromParent(); // not by the pop-up manager
    EXPECT_TRUE(application->filters().isEmpty());
    EXPECT_FALSE(popups::isOpen(first));
    EXPECT_TRUE(popups::isOpen(second));
    popups::remove(second);
    // Nothing that belonged to either pop-up may stay behind in the layer.
    EXPECT_EQ(popUpLayer(headless.stage())->childCount(), 0);
}

struct Form : Component, FocusContainer {
    // The button already exists here: members are initialised before the body of the constructor
    // runs, even those declared further down.
    Form() { setDefaultButton(send); }
    Button* send = addChild(make<Button>());
};

TEST(FocusManager, PressesTheDefaultButtonByEnter)
{
    HeadlessStage headless;
    pressButtonsByKey(headless.stage());
    auto* form = headless->addChild(make<Form>());
    auto* field = form->addChild(make<TextField>());
    auto* other = form->addChild(make<Button>());
    field->setEditable(true);
    QStringList pressed;
    form->send->addEventListener(PointerEvent::Click, { form, [&](Event&) { pressed += u"send"_s; } });
    other->addEventListener(PointerEvent::Click, { form, [&](Event&) { pressed += u"other"_s; } });
    // Enter in the field presses the default button, while a focused button takes both Enter and
    // Space for itself. A field of several lines needs Enter for its text, and a default button
    // that is disabled is not pressed. That leaves one "send" and two "other".
    headless->setFocus(field);
    headless.key(u"Return"_s);
    headless->setFocus(other);
    headless.key(u"Return"_s);
    headless.key(u"Space"_s);
    headless->setFocus(field);
    field->setMultiline(true);
    headless.key(u"Return"_s);
    form->send->setEnabled(false);
    field->setMultiline(false);
    headless.key(u"Return"_s);
    EXPECT_EQ(pressed.join(u' '), u"send other other"_s);

    // A key that is held presses once. What lies beneath a modal pop-up is not pressed, nor reached by the tab key.
    pressed.clear();
    form->send->setEnabled(true);
    headless->setFocus(field);
    for (int repeat = 0; repeat < 3; ++repeat)
        headless->keyDown(Qt::Key_Return, u"\r"_s);
    headless->keyUp(Qt::Key_Return, u"\r"_s);
    EXPECT_EQ(pressed.join(u' '), u"send"_s);
    // The question has a default button of its own, and nobody listens to it here, so the list
    // must stay as it is.
    const auto question = make<Form>();
    popups::add(question, form, Modal::Yes);
    headless.key(u"Return"_s);
    EXPECT_EQ(pressed.join(u' '), u"send"_s);
    // Its button is the only stop in the question, so four tabs go round more than once and must
    // still not leave it.
    for (int stop = 0; stop < 4; ++stop) {
        headless.key(u"Tab"_s);
        EXPECT_TRUE(headless->focus() && headless->focus()->isWithin(question));
    }
    popups::remove(question);
    // The focus returns to where it was before the pop-up opened.
    EXPECT_EQ(headless->focus(), field);
}

TEST(ToolTips, LeaveWithWhatTheyExplain)
{
    HeadlessStage headless;
    ToolTipManager::instance().watch(headless.stage());
    auto* button = headless->addChild(make<Button>());
    button->setWidth(50);
    button->setHeight(20);
    button->setToolTip(u"Switches the motor"_s);
    const Sprite* tips = topLayer(headless.stage());
    headless.move(10, 10);
    // The tip is looked for 100 ms before its delay is over and again 100 ms after it.
    headless.advance(ToolTipManager::delay - 100);
    EXPECT_EQ(tips->childCount(), 0);
    headless.advance(200);
    ASSERT_EQ(tips->childCount(), 1);
    // The button ends at 20, so the tip does not cover it.
    EXPECT_GE(tips->childAt(0)->y(), 20);
    button->removeFromParent();
    // The tip goes with the button at once, without waiting for a frame.
    EXPECT_EQ(tips->childCount(), 0);
}

TEST(LineChart, PutsEachValueAtItsTime)
{
    HeadlessStage headless;
    QList<Weak<ChartHit>> hits;
    const auto chart = make<LineChart>();
    // The callback is a way to get at the hits: the chart calls it with each of them, and the
    // empty text is of no interest. The references are weak, so the list does not keep the hits
    // alive.
    chart->setTipText([&](const ChartHit& hit) {
        hits.append(const_cast<ChartHit*>(&hit));
        return QString();
    });
    const QDateTime start(QDate(2024, 3, 14), QTime(10, 0));
    chart->setPoints({ { start, 10 }, { start.addSecs(600), notANumber }, { start.addSecs(3600), 0 }, { start.addSecs(4 * 3600), 5 } });
    chart->setWidth(500);
    chart->setHeight(300);
    headless->addChild(chart);
    headless.advance(20);
    // Four points but three hits, since the one that is not a number has no place.
    ASSERT_EQ(hits.size(), 3);
    const QPointF first = hits[0]->position;
    const QPointF second = hits[1]->position;
    const QPointF last = hits[2]->position;
    // The hits lie at 0, 1 and 4 hours, so the last is four times as far along as the second.
    // Their values are 10, 0 and 5, which makes the first drop twice the other. A lower value has
    // the greater y.
    EXPECT_EQ((last.x() - first.x()) / (second.x() - first.x()), 4);
    EXPECT_EQ((second.y() - first.y()) / (last.y() - first.y()), 2);
    EXPECT_GT(second.y(), first.y());
}

TEST(Slider, FollowsItsThumbInSteps)
{
    HeadlessStage headless;
    const auto slider = make<Slider>();
    slider->setMaximum(100);
    slider->setStepSize(10);
    slider->setWidth(116);
    slider->setHeight(16);
    headless->addChild(slider);
    headless.advance(20);
    int changes = 0;
    slider->addEventListener(Event::Change, { slider.get(), [&](Event&) { ++changes; } });
    // With 8 units at either end the width of 116 leaves 100 for the values 0 to 100. Place 11
    // means 3 and is rounded to 0, which is no change; 42 means 34 and becomes 30; 500 is held at
    // 100. That makes two changes.
    headless.press(8, 8);
    headless.move(11, 8); // less than half a step
    headless.move(42, 8);
    headless.move(500, 8);
    headless.release(500, 8);
    EXPECT_EQ(slider->value(), 100);
    EXPECT_EQ(changes, 2);
    headless->setFocus(slider);
    // The key goes one step of 10 down, and the second one is ignored because the slider is
    // disabled.
    headless.key(u"Left"_s);
    slider->setEnabled(false);
    headless.key(u"Left"_s);
    EXPECT_EQ(slider->value(), 90);
    // The range is now empty, so the value falls to 0, and the thumb must be placed without
    // dividing by the span.
    slider->setMaximum(slider->minimum());
    headless.advance(20);
    EXPECT_EQ(slider->value(), 0);
}

TEST(Slider, LetsGoWhenItIsTakenAway)
{
    HeadlessStage headless;
    const auto slider = make<Slider>();
    slider->setMaximum(100);
    slider->setWidth(116);
    headless->addChild(slider);
    headless.advance(20);
    headless.press(8, 8);
    // The thumb is still held here, and the slider is not on the stage when the pointer is
    // released. Had it kept the drag, the move to 58 would set it to 50.
    slider->removeFromParent();
    headless.release(8, 8);
    headless->addChild(slider);
    headless.move(58, 8);
    EXPECT_EQ(slider->value(), 0);
}

} // namespace

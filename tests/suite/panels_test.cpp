/*
 * Runs panels, alerts and controls on a headless stage. A test adds a control, advances the
 * stage's time so that layout and waits can finish, sends input at stage coordinates, and then
 * reads geometry, pixels or the events its handlers appended to a local list. The coordinates of
 * clicks and drags follow from the sizes set in the same test, so the two have to be changed
 * together. The last test calls the display helpers without a stage.
 */
#include "printers.h"
#include "runtime/component/style_manager.h"
#include "runtime/display/text_field.h"
#include "runtime/host/headless_stage.h"
#include "runtime/host/shown_texts.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/panels/combo_box.h"
#include "suite/panels/custom_alert.h"
#include "suite/panels/jw_display_utils.h"
#include "suite/panels/property_icon.h"
#include "ui/model/vx_elements_model.h"

#include <gtest/gtest.h>

namespace rillex::suite {

TEST(CustomAlert, LinesUpItsButtonsAndGrowsWithItsMessage)
{
    HeadlessStage headless;
    const auto alert = CustomAlert::show(headless.stage(), { .text = u"water "_s.repeated(30), .flags = CustomAlert::OK | CustomAlert::CANCEL });
    headless.advance(50);
    const DisplayObject* cancel = alert->childNamed(u"CANCEL"_s);
    EXPECT_EQ(alert->childNamed(u"OK"_s)->x(), 75);
    EXPECT_EQ(cancel->x(), 150);
    EXPECT_GT(alert->height(), 120);
    // The bottom edge stays 34 below the top of the buttons, however far the message pushes them
    // down, and as the middle stays at 384 the alert grows upwards too.
    EXPECT_EQ(alert->height(), cancel->y() + 34);
    EXPECT_NEAR(alert->y() + alert->height() / 2, 384, 1);
}

TEST(CustomAlert, TheOneThatIsAnsweredLeaves)
{
    HeadlessStage headless;
    QList<unsigned> answers;
    // Both alerts share this setup, so their answers land in one list, in the order given. The
    // handler refers to that list, which must still exist whenever an alert is answered.
    const CustomAlert::Setup setup { .flags = CustomAlert::NO | CustomAlert::NONMODAL,
        .closeHandler = [&](Event& event) { answers += static_cast<CloseEvent&>(event).detail; } };
    const auto older = CustomAlert::show(headless.stage(), setup);
    const auto newer = CustomAlert::show(headless.stage(), setup);
    headless.advance(50);
    older->move(0, 0);
    const QPointF button = older->childNamed(u"NO"_s)->toStage({ 5, 5 });
    headless.click(button.x(), button.y());
    EXPECT_FALSE(older->parent());
    EXPECT_TRUE(newer->parent());
    headless->setFocus(newer);
    // Enter reports YES even though the setup asks only for NO, hence the second answer.
    headless.key(u"Enter"_s);
    EXPECT_EQ(answers, QList<unsigned>({ CustomAlert::NO, CustomAlert::YES }));
    EXPECT_FALSE(CustomAlert::isDisplayed());
}

TEST(CustomAlert, IsNotAnsweredByWhatPeopleTypeOn)
{
    HeadlessStage headless;
    TextField* text = headless->addChild(make<TextField>());
    text->setEditable(true);
    headless->setFocus(text);
    headless.type(u"Pump 3"_s);
    QList<unsigned> answers;
    const auto alert
        = CustomAlert::show(headless.stage(), { .closeHandler = [&](Event& event) { answers += static_cast<CloseEvent&>(event).detail; } });
    headless.advance(50);
    headless.key(u"Return"_s); // the end of their line
    headless.advance(600);
    headless.type(u"is dry"_s);
    // What counts is the pause since the last key, not the age of the alert. These Returns come
    // 200 apart, the last one 1250 after the alert was shown, and none answers; the one after a
    // further 300 does.
    for (int i = 0; i < 3; ++i) {
        headless.advance(200);
        headless.key(u"Return"_s);
    }
    EXPECT_TRUE(answers.isEmpty());
    headless.advance(300);
    headless.key(u"Return"_s); // who hits it again means it
    EXPECT_EQ(answers, QList<unsigned>({ CustomAlert::YES }));
}

TEST(CustomPanel, IsDraggedByItsHeaderAndSizedByItsGrip)
{
    HeadlessStage headless;
    CustomPanel* panel = headless->addChild(make<CustomPanel>());
    panel->setIsResizeable(true);
    JWDisplayUtils::setWidthHeight(*panel, 0, 0, 400, 200);
    headless.advance(50);
    const auto drag = [&](QPointF from, QPointF to) {
        headless.press(from.x(), from.y());
        headless.move(to.x(), to.y());
        headless.release(to.x(), to.y());
        headless.move(900, 700);
        headless.advance(50);
    };
    drag({ 100, 20 }, { 150, 40 });
    // The first drag leaves the panel at (50, 20) with its lower right corner at (450, 220), so
    // this press is 15 inside that corner. The move by (-235, 100) asks for 165 by 300: the height
    // is taken, while the width stays 400.
    drag({ 435, 205 }, { 200, 305 });
    EXPECT_EQ(QRectF(panel->x(), panel->y(), panel->width(), panel->height()), QRectF(50, 20, 400, 300)) << "too narrow is not taken";
}

TEST(CustomPanel, TellsOfItsIconsAndOfEscapeOnlyWhileItHasThem)
{
    struct Panel : CustomPanel {
        Panel() { addEvents(); }
    };
    HeadlessStage headless;
    CustomPanel* panel = headless->addChild(make<Panel>());
    panel->setHelp(u"tanks"_s);
    JWDisplayUtils::setWidthHeight(*panel, 0, 0, 400, 200);
    QStringList told;
    for (const QString& type : { JWEventConstants::EVENT_CLOSE, JWEventConstants::EVENT_SHOW_HELP })
        panel->addEventListener(type, [&](Event& event) { told += event.type(); });
    const auto useAll = [&] {
        headless.advance(1000);
        headless.click(350, 20);
        headless.click(375, 20);
        headless->setFocus(panel);
        headless.key(u"Escape"_s);
        // Taking the list empties it, so the second call reports only its own events. Their order
        // is kept: the icon at 350 gives showHelp, the one at 375 close, and Escape close again.
        return std::exchange(told, {}).join(u' ');
    };
    EXPECT_EQ(useAll(), u"showHelp close close"_s);
    panel->setHelp({});
    panel->setIsClose(false);
    EXPECT_EQ(useAll(), QString());
}

TEST(ComboBox, TakesWhatIsTypedOrChosenFromTheListBelowIt)
{
    ui::VXElementsModel::instance().init(StyleManager::instance());
    HeadlessStage headless;
    ComboBox* combo = headless->addChild(JWDisplayUtils::createComboBox(200, 30));
    combo->move(100, 100);
    combo->setDataProvider(list({ record({ { u"label"_s, u"Roof"_s } }), record({ { u"label"_s, u"Sump"_s } }) }));
    QStringList told;
    combo->addEventListener(Event::Change, { combo, [&](Event&) { told += combo->text(); } });
    headless.advance(50);
    headless.click(150, 115);
    headless.type(u"W"_s);

    // The combo box spans 100 to 300 across and 100 to 130 down, so this click is 15 from its
    // right end, and the list is expected from 130 on.
    headless.click(285, 115);
    headless.advance(500);
    const auto texts = shownTexts(headless.stage());
    ASSERT_EQ(texts.last().text, u"Sump"_s);
    const QPointF row = texts.last().shown.topLeft() + QPointF(5, 5);
    EXPECT_TRUE(QRectF(100, 130, 200, 100).contains(row));
    headless.click(row.x(), row.y());
    EXPECT_EQ(told, (QStringList { u"W"_s, u"Sump"_s }));
}

TEST(PropertyIcon, FitsItsPictureAndStaysLightWhileSelected)
{
    HeadlessStage headless;
    QImage picture(100, 50, QImage::Format_RGB32);
    picture.fill(Qt::red);
    PropertyIcon* icon = headless->addChild(JWDisplayUtils::createPropertyIcon(picture, 40, 40));
    icon->addEvents();
    // A picture of 100 by 50 in a space of 40 by 40 is scaled by 0.4 to 40 by 20. Centred, it
    // leaves 10 above and below, so row 9 shows the background and row 11 the picture.
    EXPECT_EQ(headless.pixel(20, 9), 0x333333u);
    EXPECT_EQ(headless.pixel(20, 11), 0xff0000u);
    headless.move(20, 20);
    icon->setSelected(true);
    headless.move(200, 20);
    EXPECT_EQ(headless.pixel(20, 9), 0xccccccu);
}

TEST(JWDisplayUtils, KeepsATooltipOnTheScreenAndWritesJpegUnlessPngIsAskedFor)
{
    const auto anchor = JWDisplayUtils::createPropertyIcon(QImage(), 20, 20);
    anchor->move(380, 280);
    TooltipPlace tooltip { .height = 30, .label = { 100, 20 } };
    JWDisplayUtils::positionCustomTooltip(tooltip, *anchor, 300, 400);
    anchor->move(300, 0);
    JWDisplayUtils::positionCustomTooltip(tooltip, *anchor, 300, 400);
    EXPECT_EQ(tooltip.toolTipStyle, u"bottomLeft"_s);
    EXPECT_EQ(tooltip.position, QPointF(190, 250));

    QImage picture(2, 2, QImage::Format_RGB32);
    picture.fill(Qt::red);
    // Case matters in the name: capital PNG is not recognised and gives JPEG data, which starts
    // with ff d8.
    EXPECT_TRUE(JWDisplayUtils::encodeBitmap(picture, u"PNG"_s).startsWith("\xff\xd8"));
    EXPECT_TRUE(JWDisplayUtils::encodeBitmap(picture, u"png"_s).startsWith("\x89PNG"));
}

} // namespace rillex::suite

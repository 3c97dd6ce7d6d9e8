/*
 * Checks the base component: rounding to whole pixels, its drawn background, its listeners and the
 * setting of properties by name, and also how a label places its text. The fixture puts one
 * component on the stage and validates it at once, so a drawing exists before a test begins.
 * Drawing tests read the recorded figures instead of pixels. Plain fields such as the background
 * colour need a repaint before they show there.
 */
#include "ui/controls/vx_component.h"

#include "ui/controls/p_label.h"
#include "ui/controls/vx_button.h"
#include "ui/ui_test.h"

namespace rillex::ui {

struct VXComponentTest : UiTest {
    VXComponentTest()
    {
        component->setWidth(100);
        // An odd height, so that centring something of even height leaves half a pixel to cut off.
        component->setHeight(41);
        component->validateNow();
    }
    // Reads the current drawing at each call, so ask again after a repaint instead of keeping the
    // reference.
    const QList<Figure>& figures() { return component->graphics().drawing()->figures; }

    VXComponent* component = stage->addChild(make<VXComponent>());
};

TEST_F(VXComponentTest, StandsOnWholePixels)
{
    component->setX(10.7);
    // Fractions are cut off towards zero: -1.5 becomes -1, where rounding down would give -2.
    component->setY(-1.5);
    component->setWidth(99.9);
    EXPECT_EQ(component->x(), 10);
    EXPECT_EQ(component->y(), -1);
    EXPECT_EQ(component->width(), 99);
}

TEST_F(VXComponentTest, DrawsItsBackground)
{
    ASSERT_EQ(figures().size(), 1);
    EXPECT_EQ(figures()[0].bounds, QRectF(0, 0, 100, 41));
    EXPECT_EQ(std::get<SolidPaint>(figures()[0].paint).color, 0xffffff);

    component->setTransparent(true);
    // A transparent component draws no figure at all, not one with an alpha of 0.
    EXPECT_TRUE(figures().isEmpty());
    component->setTransparent(false);
    component->backgroundColor = u"primary"_s;
    component->repaint();
    EXPECT_EQ(std::get<SolidPaint>(figures()[0].paint).color, 0xff543e);

    component->drawDivider(10, 20, u"grey400"_s);
    // A divider of 20 in a height of 41 starts at 10.5, cut to 10. It is added after the
    // background, so it is the last figure.
    EXPECT_EQ(figures().last().path.boundingRect(), QRectF(10, 10, 0, 20));
    component->drawLine({ 1.9, 2.9 }, { 10.2, 2.9 }, u"grey400"_s);
    // Both ends are cut to whole pixels before drawing: 1.9 to 10.2 becomes 1 to 10, a length of
    // 9.
    EXPECT_EQ(figures().last().path.boundingRect(), QRectF(1, 2, 9, 0));
}

TEST_F(VXComponentTest, CoversItselfWithAPicture)
{
    QImage tile(10, 10, QImage::Format_RGB32);
    tile.fill(0xffff0000);
    // With true the picture covers the whole component; without it, as below, it keeps its own 10
    // by 10. It takes the place of the plain background, so there is still one figure.
    component->drawImageBg(tile, true);
    component->repaint();
    ASSERT_EQ(figures().size(), 1);
    EXPECT_EQ(figures()[0].bounds, QRectF(0, 0, 100, 41));
    component->drawImageBg(tile);
    component->repaint();
    EXPECT_EQ(figures()[0].bounds, QRectF(0, 0, 10, 10));
}

TEST_F(VXComponentTest, TakesBackAllItsListeners)
{
    Sprite* one = stage->addChild(make<Sprite>());
    // Since neither sprite has a name, the component must tell its handlers apart by the object;
    // otherwise removing one could hit the other.
    Sprite* other = stage->addChild(make<Sprite>()); // without a name either
    int heard = 0;
    const EventListener first { component, [&](Event&) { ++heard; } };
    const EventListener second { component, [&](Event&) { ++heard; } };
    component->addEventHandler(one, u"click"_s, first);
    component->addEventHandler(other, u"click"_s, second);
    component->removeEventHandler(other, u"click"_s, second);
    other->dispatch(u"click"_s);
    EXPECT_EQ(heard, 0);
    one->dispatch(u"click"_s);
    EXPECT_EQ(heard, 1);
    // Takes off what is left, here the handler on the first sprite, without being told the sprite
    // or the listener.
    component->removeAllEvents();
    one->dispatch(u"click"_s);
    EXPECT_EQ(heard, 1);
}

TEST_F(VXComponentTest, SetsPropertiesByName)
{
    component->setName(u"panel"_s);
    Sprite* target = stage->addChild(make<VXComponent>());
    // The target is known only as a Sprite here, yet its own property backgroundColor is found by
    // name beside the inherited x.
    component->addProperties(target, *record({ { u"x"_s, 12 }, { u"backgroundColor"_s, u"black"_s } }));
    EXPECT_EQ(target->x(), 12);
    EXPECT_EQ(target->property(u"backgroundColor"_s).toText(), u"black"_s);
    const auto button = make<VXButton>();
    component->addProperties(button, *record({ { u"label"_s, u"Save"_s }, { u"iconOpacity"_s, 0.5 }, { u"gap"_s, 9 }, { u"enabled"_s, false } }));
    EXPECT_EQ(button->label(), u"Save"_s);
    EXPECT_EQ(button->iconOpacity, 0.5);
    EXPECT_EQ(button->gap, 9);
    try {
        component->addProperty(target, u"taste"_s, 1);
        FAIL();
    } catch (const Error& error) {
        // The message gives the path of the component that was asked to set the property, not of
        // the target.
        EXPECT_EQ(error.message(), u"taste is not found on Stage.panel"_s);
    }
}

TEST_F(VXComponentTest, LabelsKeepTheirTextInTheMiddle)
{
    const auto label = make<PLabel>();
    // Before the layout is drawn there is no text to measure, and the height is then 1, not 0.
    EXPECT_EQ(label->textHeight(), 1);
    EXPECT_EQ(label->textWidth(), 0);
    label->setWidth(200);
    label->setHeight(30);
    // The label is not on the stage, so its layout has to be drawn by hand.
    label->drawLayout();
    label->setText(u"Sump"_s);
    const TextField* field = label->textField();
    EXPECT_EQ(field->height(), field->textHeight() + 4);
    // The field is 4 higher than its text and is centred in the 30 pixels, with fractions cut off.
    EXPECT_EQ(field->y(), std::trunc((30 - field->height()) / 2));
    label->setText({});
    // An empty text does not reach the field, which keeps showing the previous one.
    EXPECT_EQ(field->text(), u"Sump"_s);
}

} // namespace rillex::ui

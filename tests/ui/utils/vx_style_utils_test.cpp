/*
 * Checks the helpers that turn style names, directions, word keys and colours into looks, places
 * and texts. Most tests pass plain values and compare the result, among them names that don't
 * exist, for which a default or an empty text comes back. Others show a list or empty a container
 * on the stage, since there the effect is seen only in the display. The words come from the shared
 * model's language, which the fixture clears afterwards.
 */
#include "ui/utils/vx_style_utils.h"

#include "runtime/component/component.h"
#include "runtime/component/group.h"
#include "runtime/component/list_view.h"
#include "runtime/component/release.h"
#include "runtime/component/styled_text.h"
#include "ui/controls/p_label.h"
#include "ui/ui_test.h"

namespace rillex::ui {

struct VXStyleUtilsTest : UiTest {
    Ref<Sprite> box(double width, double height)
    {
        auto sprite = make<Component>();
        sprite->setWidth(width);
        sprite->setHeight(height);
        return sprite;
    }
};

TEST_F(VXStyleUtilsTest, DecodesStyleNames)
{
    // The shape is the fourth part between underscores: "roundedLeft_present_LARGE_Rect" gives
    // "Rect" and not its first part, and a name with fewer parts gives none. Sizes are found in
    // any case of letters and also inside a longer part, and a name without a size gets 30.
    const struct {
        QString name;
        QString routine;
        int height;
        QString shape;
    } cases[] {
        { u"solid_present_default_roundedLeft"_s, u"drawNormalBackground"_s, 30, u"roundedLeft"_s },
        { u"roundedLeft_present_LARGE_Rect"_s, u"drawPresentationButtonStyle"_s, 40, u"Rect"_s },
        { u"transform_greygrey_extrasmall_circle_more"_s, u"drawStrokedBackground"_s, 24, u"circle"_s },
        { u"bordergrey400default_rounded"_s, u"drawNormalBackground"_s, 30, {} },
        { u"border"_s, u"drawNormalBackground"_s, 30, {} },
    };
    for (const auto& [name, routine, height, shape] : cases) {
        EXPECT_EQ(VX::getDrawStyleFromStyleName(name), routine) << name.toStdString();
        EXPECT_EQ(VX::getSizeFromStyleName(name), height) << name.toStdString();
        EXPECT_EQ(VX::getShapeFromStyleName(name), shape) << name.toStdString();
    }
}

TEST_F(VXStyleUtilsTest, FindsLooksForMissingNames)
{
    EXPECT_EQ(VX::getButtonStyle(u"nobody's"_s).get(), elements.buttonStyles->get(u"darkGreyRoundedBtn"_s).get());
    // Toggle buttons fall back to a look of their own.
    EXPECT_EQ(VX::getButtonStyle(u"nobody's"_s, ButtonKind::Toggle).get(), elements.buttonStyles->get(u"propertyCalloutToggleBtn"_s).get());
    EXPECT_EQ(logged, QStringList(2, u"Missing Style::nobody's"_s));
    // Looking up a missing name must not create an entry for it, or the next lookup would take it
    // for a known style.
    EXPECT_FALSE(elements.buttonStyles->has(u"nobody's"_s));
}

TEST_F(VXStyleUtilsTest, FindsTheLooksOfRows)
{
    const ListRowStyle hovered = VX::getListStyle(u"transparentLightDropDownList"_s, u"hovered"_s);
    EXPECT_EQ(hovered.color, 0x000000);
    EXPECT_EQ(hovered.alpha, 0.08);
    EXPECT_EQ(hovered.dividerColor, 0);
    EXPECT_EQ(VX::getListStyle(u"fillLightDropDownList"_s, u"selectedHovered"_s).color, 0xffffff);
    EXPECT_EQ(VX::getListStyle(u"assetNavList"_s, u"selectedHovered"_s).color, 0xf0f0f0);
}

TEST_F(VXStyleUtilsTest, PlacesPopupsBesideTheirTargets)
{
    // A popup keeps 2 from its target. To the bottom left the right edges meet: 300 + 80 - 120 =
    // 260, and y is 40 + 24 + 2 = 66. Below the target at 700 the third popup would end at 732 +
    // 150 = 882, beyond the limit of 800, so it goes above: 700 - 150 - 2 = 548. Beside it, the
    // fourth aligns the lower edges instead: 730 - 150 = 580. An unknown direction gives the
    // target's own place.
    const struct {
        QRectF target;
        QSizeF popup;
        QString direction;
        double limit;
        QPointF place;
    } cases[] {
        { { 300, 40, 80, 24 }, { 120, 200 }, VX::POPUP_BOTTOM_LEFT, 600, { 260, 66 } },
        { { 300, 40, 80, 24 }, { 120, 200 }, VX::POPUP_RIGHT_BOTTOM, 600, { 382, 40 } },
        { { 50, 700, 100, 30 }, { 200, 150 }, VX::POPUP_BOTTOM_CENTER, 800, { 0, 548 } },
        { { 50, 700, 100, 30 }, { 200, 150 }, VX::POPUP_LEFT_BOTTOM, 800, { -152, 580 } },
        { { 50, 700, 100, 30 }, { 200, 150 }, VX::POPUP_RIGHT_MIDDLE, 800, { 152, 625 } },
        { { 50, 100, 100, 30 }, { 200, 500 }, VX::POPUP_RIGHT_BOTTOM, 400, { 152, 0 } }, // fits nowhere
        { { 50, 100, 100, 30 }, { 200, 500 }, u"elsewhere"_s, 400, { 50, 100 } },
    };
    for (const auto& [place, size, direction, limit, expected] : cases) {
        // The target has to stand on the stage, while the popup only lends its size.
        const auto target = box(place.width(), place.height());
        target->move(place.x(), place.y());
        stage->addChild(target);
        const QPointF found = VX::positionPopup(target, box(size.width(), size.height()), direction, limit);
        EXPECT_EQ(found, expected) << direction.toStdString() << " at " << found.x() << ", " << found.y();
    }
}

TEST_F(VXStyleUtilsTest, AListFollowsItsLayout)
{
    const LineLayout across(LineLayout::Direction::Horizontal, 10);
    const auto items = make<List>();
    for (int i = 0; i < 5; ++i)
        items->append(i);
    const auto view = VX::list(items, [] { return make<ItemRenderer>(); }, &across);
    view->setRowHeight(50);
    show(view, { 0, 0 });
    // Items 50 wide with gaps of 10 begin every 60, so x 165 lies in the third, from 120 to 170.
    // Without the gaps it would hit the fourth.
    headless.click(2 * 60 + 45, 20);
    EXPECT_EQ(view->selectedIndex(), 2);
}

TEST_F(VXStyleUtilsTest, FindsAnEditorsWords)
{
    // The words are nested by panel and then by control. A label reads "title" unless another key
    // is given, and a tooltip joins "ttitle" and "tbody" by a line break.
    const auto words = record({ { u"panel"_s,
        record({ { u"back"_s, record({ { u"title"_s, u"Back"_s }, { u"ttitle"_s, u"Go back"_s }, { u"tbody"_s, u"To the list"_s } }) },
            { u"more"_s, record({ { u"ttitle"_s, u"More"_s } }) } }) } });
    // Without a language the lookup gives an empty text and doesn't fail.
    EXPECT_EQ(VX::gtLbl(u"back"_s, u"panel"_s), QString());
    elements.language = make<VXLanguage>(words);
    EXPECT_EQ(VX::gtLbl(u"back"_s, u"panel"_s), u"Back"_s);
    EXPECT_EQ(VX::gtLbl(u"back"_s, u"panel"_s, u"tbody"_s), u"To the list"_s);
    EXPECT_EQ(VX::gtTlp(u"back"_s, u"panel"_s), u"Go back\nTo the list"_s);
    // A tooltip without a body has no line break at its end.
    EXPECT_EQ(VX::gtTlp(u"more"_s, u"panel"_s), u"More"_s);
    EXPECT_EQ(VX::gtTlp(u"less"_s, u"panel"_s), QString());
    EXPECT_EQ(VX::getCamelCase(u"hello WORLD"_s), u"Hello World"_s);
}

TEST_F(VXStyleUtilsTest, ChoosesReadableTexts)
{
    EXPECT_EQ(VX::getContrastYIQ(u"FFFFFF"_s), u"dark"_s);
    // Digits that can't be read must not throw. In the other function such a colour counts as
    // dark, so "FFFFzz" gets white text in spite of its bright beginning.
    EXPECT_EQ(VX::getContrastYIQ(u"0000zz"_s), u"light"_s);
    EXPECT_EQ(VX::getContrast50(u"808080"_s), 0x000000);
    EXPECT_EQ(VX::getContrast50(u"FFFFzz"_s), 0xffffff);
}

TEST_F(VXStyleUtilsTest, FormatsTexts)
{
    EXPECT_EQ(VX::getTextStyle(u"paragraph"_s, FontForm::Plain)->get(u"color"_s), Value(0x000000));
    EXPECT_EQ(VX::stylizedTextField(80, 20, u"paragraph"_s)->defaultFormat().color, 0x7a7f7f);
    EXPECT_EQ(VX::createLabel(80, 20, u"paragraph"_s, u"primary"_s)->textField()->defaultFormat().color, 0xff543e);
    const auto text = VX::getStylableTextField(80, 20, u"paragraph"_s);
    text->setText(u"Water"_s);
    // The format is read after the text is set, so it shows what the written text really has.
    EXPECT_EQ(text->format().size, 12);
    EXPECT_EQ(text->format().family, u"Roberto_Medium"_s);
}

TEST_F(VXStyleUtilsTest, CentresObjects)
{
    const auto object = box(15, 15);
    VX::alcv(object, box(20, 20));
    // The middle is kept exactly here, (20 - 15) / 2 = 2.5, whereas the next helper drops the
    // fraction: 10 + 2.5 becomes 12.
    EXPECT_EQ(object->y(), 2.5);
    VX::alah(object, 10, 20);
    EXPECT_EQ(object->x(), 12);
    EXPECT_EQ(VX::cvrtPtV(u"50%"_s), 0.5);
}

TEST_F(VXStyleUtilsTest, EmptiesContainersFromTheInside)
{
    // A child that is Releasable gets the chance to let go of its own contents when its container
    // is emptied; the plain sprite beside it is just removed. The panel holds the log by
    // reference, so the log must outlive it.
    struct Panel : Sprite, Releasable {
        explicit Panel(QStringList& log) : log(log) {}
        void removeAllItems() override { log += u"released"_s; }
        QStringList& log;
    };
    QStringList log;
    stage->addChild(make<Panel>(log));
    stage->addChild(make<Sprite>());
    VX::removeAllItems(stage);
    EXPECT_EQ(stage->childCount(), 0);
    EXPECT_EQ(log, QStringList { u"released"_s });
    // Nothing to empty is allowed.
    VX::removeAllItems(nullptr);
}

} // namespace rillex::ui

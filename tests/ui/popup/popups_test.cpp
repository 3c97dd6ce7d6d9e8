/*
 * Lays out popups and notifications on a stage of 1024 by 600 and compares their places with sums
 * of header, padding, content and footer. Controls are configured first and then shown, and a step
 * of the clock lets changes made after that take effect. The frame is also searched, dragged and
 * closed by way of events, and the notifications are measured against their own text, since its
 * width depends on the font.
 */
#include "custom/model/editor_model.h"
#include "runtime/asset/artwork_library.h"
#include "ui/controls/vx_button.h"
#include "ui/model/orvane_style.h"
#include "ui/popup/empty_list_notification.h"
#include "ui/popup/p_callout.h"
#include "ui/popup/p_pop_up_base.h"
#include "ui/popup/vx_notification.h"
#include "ui/ui_test.h"

namespace rillex::ui {

struct PopupsTest : UiTest {
    static Ref<Component> box(double width, double height)
    {
        auto made = make<Component>();
        made->setWidth(width);
        made->setHeight(height);
        return made;
    }
};

TEST_F(PopupsTest, ACalloutFollowsItsContentUpToALimit)
{
    // With all parts shown, the content begins at 40 + 10 = 50, holds 100 + 50 = 150, and 10 + 30
    // below it make 240. A limit of 500 changes nothing, while one of 200 leaves the content 200 -
    // 50 - 40 = 110. Without the header the content moves up to 10, and without the footer its 30
    // are saved.
    const struct {
        bool header;
        bool footer;
        int limit;
        double height;
        double contentY;
        double contentHeight;
    } cases[] {
        { true, true, 0, 240, 50, 150 },
        { true, true, 500, 240, 50, 150 },
        { true, true, 200, 200, 50, 110 }, // the rest scrolls
        { false, true, 0, 200, 10, 150 },
        { false, false, 0, 170, 10, 150 },
    };
    for (const auto& [header, footer, limit, height, contentY, contentHeight] : cases) {
        const auto callout = make<PCallout>();
        callout->setWidth(260);
        callout->topPadding = callout->bottomPadding = 10;
        callout->maxAllowedHeight = limit;
        callout->setShowHeader(header);
        callout->setShowFooter(footer);
        show(callout);
        callout->addContent(box(50, 100));
        callout->addGap(50);
        headless.advance(50);
        EXPECT_EQ(callout->height(), height);
        EXPECT_EQ(callout->content()->y(), contentY);
        EXPECT_EQ(callout->content()->height(), contentHeight);
        // This holds for a hidden footer as well: it stands at 140 in a callout 170 high.
        EXPECT_EQ(callout->footer()->y(), height - 30);
    }
}

TEST_F(PopupsTest, ABodyStacksWhatItHolds)
{
    const auto body = make<PopupContentBase>();
    body->setWidth(200);
    body->setHeight(300);
    body->paddingLeft = body->paddingRight = 20;
    Component* small = body->addContent(box(50, 30));
    body->addGap(10);
    body->addDivider();
    Component* large = body->addContent(box(400, 500));
    show(body);
    headless.advance(50);
    EXPECT_EQ(QPointF(small->x(), small->y()), QPointF(20, 0));
    // The small box takes 30, the gap 10 and the divider 1, so the next one begins at 41. It is
    // cut to the width between the paddings, 200 - 40 = 160, and to the body's height of 300.
    EXPECT_EQ(large->y(), 41);
    EXPECT_EQ(QSizeF(large->width(), large->height()), QSizeF(160, 300));
    const int children = body->childCount();
    // Another layout must not add a second divider; the number of children would tell.
    body->resize();
    EXPECT_EQ(body->childCount(), children);
    small->removeFromParent();
    body->resize();
    // With the small box gone, only the gap and the divider remain above: 10 + 1.
    EXPECT_EQ(large->y(), 11);
}

TEST_F(PopupsTest, ACalloutTakesItsStyleFromTheDesignView)
{
    // The callout finds its style by name, and the header's titleStyle leads on to the title of
    // that name, from which the left padding of 50 comes.
    as<OrvaneStyle>(elements.styleModel.get())
        ->setXmlDesignView(parseXml(uR"(<view><callout name="wide" width="420" backgroundColor="grey100" backgroundAlpha="1" cornerRadius="6">
        <header height="60" titleStyle="indented"/><body leftPadding="30" rightPadding="30"/></callout><title name="indented" leftPadding="50" rightPadding="10"/></view>)"_s));
    const auto callout = make<PCallout>();
    callout->setCalloutStyleName(u"wide"_s);
    callout->setTitle(u"Tanks"_s);
    show(callout);
    EXPECT_EQ(callout->width(), 420);
    EXPECT_EQ(callout->contentYPosition(), 60);
    EXPECT_EQ(callout->content()->paddingLeft, 30);
    EXPECT_EQ(callout->header()->titleVO()->contentPaddingLeft, 50);
}

TEST_F(PopupsTest, TheFrameDividesItsHeight)
{
    struct Panel : PPopUpBase {
        using PPopUpBase::addEvents;
    };
    const auto panel = make<Panel>();
    panel->setWidth(600);
    show(panel, { 10, 10 });
    // No height was set, so it follows the stage: 0.76 * 600 = 456.
    EXPECT_EQ(panel->height(), 456) << "76 hundredths of the stage";
    panel->setHeight(600);
    headless.advance(50);
    EXPECT_EQ(panel->content()->y(), 40);
    // The header takes 40 and the footer 30 of the 600.
    EXPECT_EQ(panel->content()->height(), 530);
    EXPECT_EQ(panel->footer()->y(), 570);
    EXPECT_EQ(panel->searchField()->x(), 300);

    panel->topPadding = 10;
    panel->bottomPadding = 5;
    panel->setShowSubHeader(true);
    headless.advance(50);
    EXPECT_EQ(panel->content()->y(), 110);
    EXPECT_EQ(panel->content()->height(), 600 - 110 - 5 - 30);
    // The top padding of 10 moves the content and not the sub-header, which stays just under the
    // header.
    EXPECT_EQ(panel->subHeader()->y(), 41);
}

TEST_F(PopupsTest, TheFrameSearchesAndCloses)
{
    // The using-declaration lets the test call addEvents from outside the class.
    struct Panel : PPopUpBase {
        using PPopUpBase::addEvents;
    };
    const auto panel = make<Panel>();
    panel->setWidth(600);
    panel->isDraggable = true;
    QStringList heard;
    panel->addEventListener(VXSearchField::Search, { panel, [&](Event&) { heard += panel->searchString(); } });
    panel->addEventListener(PopupHeader::Close, { panel, [&](Event&) { heard += u"close"_s; } });
    popups::add(panel, stage->addChild(make<Sprite>()), Modal::Yes);
    panel->addEvents();
    headless.advance(50);
    panel->setSearchText(u"Bills"_s);
    // Setting the text and dispatching the event yield a single "Bills" in heard, read from the
    // panel while the event is handled.
    panel->searchField()->dispatch(VXSearchField::Search);
    // The press is at y 10 in the header; moving by 30 and 20 must move the panel by as much.
    headless.press(100, 10); // by the header
    headless.move(130, 30);
    headless.release(130, 30);
    EXPECT_EQ(QPointF(panel->x(), panel->y()), QPointF(30, 20));
    // The close button is looked for in the panel's new place. Its event only tells that closing
    // is wanted; the popup stays open until closePopup, which also empties it.
    headless.click(30 + 600 - 25, 20 + 20);
    EXPECT_EQ(heard, (QStringList { u"Bills"_s, u"close"_s }));
    EXPECT_TRUE(popups::isOpen(panel));

    panel->showProgressBar();
    EXPECT_FALSE(panel->childrenAcceptPointer());
    panel->closePopup();
    EXPECT_FALSE(popups::isOpen(panel));
    EXPECT_EQ(panel->childCount(), 0);
}

TEST_F(PopupsTest, AnEmptyListIsExplainedInTheMiddle)
{
    const auto notice = make<EmptyListNotification>();
    notice->setWidth(350);
    notice->setHeight(300);
    notice->setEmptyMessage(u"No tanks"_s);
    notice->setDescription(u"Add one"_s);
    const auto icon = box(40, 50);
    notice->setIcon(icon);
    show(notice);
    // The icon is centred across: (350 - 40) / 2 = 155. Downwards, icon, texts and 60 of spacing
    // are centred as one block, whose height is cut to a whole number first.
    EXPECT_EQ(icon->x(), 155);
    const double texts = notice->childAt(0)->height() + notice->childAt(1)->height();
    EXPECT_EQ(icon->y(), (300 - std::trunc(50 + texts + 60)) / 2);
    notice->setIcon({});
    EXPECT_FALSE(icon->parent());
}

// --- Notifications

struct VXNotificationTest : PopupsTest {
    // The editor model outlives the test, so the scale is put back for those that follow.
    ~VXNotificationTest() override { custom::EditorModel::instance().setAppScaleFactor(1); }
    VXNotification* notify(const Ref<DisplayObject>& icon, const QString& title, const QString& message = {}, const QString& align = u"BL"_s)
    {
        const auto box = make<VXNotification>();
        box->setStrAlign(align);
        box->setData(stage, icon, title, message);
        // The stage holds the box from here on, so the plain pointer stays valid after the local
        // reference ends.
        return show(box);
    }
};

TEST_F(VXNotificationTest, FitsItsTextsAndStandsInACorner)
{
    const VXNotification* plain = notify({}, u"Bill is updated"_s);
    const auto* title = as<TextField>(plain->childAt(0));
    EXPECT_EQ(title->x(), 20);
    EXPECT_EQ(plain->width(), 20 + std::ceil(title->textWidth() + 6) + 20);
    // In the bottom left corner the box keeps 20 from both edges.
    EXPECT_EQ(QRectF(plain->x(), plain->y(), 0, plain->height()), QRectF(20, 600 - 60 - 20, 0, 60));
    const VXNotification* longer = notify({}, u"Saved"_s, u"The bill of this month has been sent to all"_s, u"C"_s);
    EXPECT_GT(longer->width(), 200);
    EXPECT_EQ(longer->x(), std::trunc((1024 - longer->width()) / 2));
}

TEST_F(VXNotificationTest, WrapsWhatIsWiderThanTheScreen)
{
    headless->resize({ 300, 600 });
    const VXNotification* box = notify({}, u"The service didn't answer. Look whether it was done before you try again."_s);
    EXPECT_GT(box->height(), 60);
    const auto* title = as<TextField>(box->childAt(0));
    // A stage 300 wide with a margin of 20 lets the box reach 280 at most, and the wrapped text
    // must still end inside it.
    EXPECT_TRUE(box->x() + box->width() <= 280 && title->y() + title->textHeight() <= box->height());
}

TEST_F(VXNotificationTest, WarnsInRed)
{
    VXNotification* box = notify(artwork::create(u"ic_toast_warning"_s), u"The sump is dry"_s);
    // The background is taken to be the last figure drawn and of one plain colour; std::get throws
    // for any other paint.
    const auto panel = [&] { return std::get<SolidPaint>(box->graphics().drawing()->figures.last().paint).color; };
    EXPECT_EQ(panel(), 0xff4d4d);
    EXPECT_EQ(box->childCount(), 3);
    // Giving new data to a box already shown must drop the icon and the red together.
    box->setData(stage, {}, u"Filling"_s, {});
    EXPECT_EQ(panel(), 0x4b4c4c);
    EXPECT_EQ(box->childCount(), 2);
}

TEST_F(VXNotificationTest, GrowsWithTheApplication)
{
    custom::EditorModel::instance().setAppScaleFactor(1.5);
    // The plain height of 60 grows to 60 * 1.5 = 90.
    EXPECT_EQ(notify({}, u"Saved"_s)->height(), 90);
}

} // namespace rillex::ui

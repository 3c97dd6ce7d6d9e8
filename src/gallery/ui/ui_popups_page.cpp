/*
 * Shows the lists and popups of the UI, most of them standing open on cards like ordinary
 * controls, so that their looks can be compared without a click. Drop-down lists and menus share
 * one set of sample rows. The larger frames are filled through the methods of the popup base
 * class, either from within, as Reports does, or from outside once they are on a card. One button
 * opens a real modal popup above the page. The styles must be loaded before the first of these
 * controls is made.
 */
#include "gallery/pages.h"
#include "gallery/sheet.h"
#include "gallery/ui/ui_styles.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/display/stage.h"
#include "ui/controls/vx_button.h"
#include "ui/controls/vx_check_box.h"
#include "ui/controls/vx_drop_down_list.h"
#include "ui/popup/p_callout.h"
#include "ui/popup/p_pop_up_base.h"
#include "ui/popup/vx_call_out.h"
#include "ui/popup/vx_menu_list.h"
#include "ui/popup/vx_notification.h"
#include "ui/utils/vx.h"

namespace rillex::gallery {

using namespace ui;

// Makes new records on each call, so no list shares its rows with another. The keys are those the
// lists are meant to read: a label, the name of an icon and a hint.
static Ref<List> tanks()
{
    return list({
        record({ { u"label"_s, u"Overhead tank"_s }, { u"icon"_s, u"ic_sidepanel_chart"_s }, { u"hint"_s, u"Full by six"_s } }),
        record({ { u"label"_s, u"Sump"_s }, { u"icon"_s, u"ic_sidepanel_layout"_s }, { u"hint"_s, u"Half full"_s } }),
        record({ { u"label"_s, u"Borewell"_s }, { u"icon"_s, u"ic_sidepanel_map"_s }, { u"hint"_s, u"Rests until night"_s } }),
    });
}

namespace {

// A panel with something in each of its bands.
class Reports : public PPopUpBase {
public:
    // Only settings are made here; the children follow in createChildren. The paddings rely on
    // content() being there as soon as the base is constructed.
    Reports()
    {
        setWidth(600);
        setHeight(380);
        footerHeight = 44;
        setTitle(u"Reports"_s);
        setSearchPrompt(u"Find a report"_s);
        notification = u"3 new reports"_s;
        setShowSubHeader(true);
        content()->paddingLeft = content()->paddingRight = 20;
        // The popup closes itself when its header asks for it. That holds for the one on the card
        // as well as for the one above the page.
        addEventListener(PopupHeader::Close, { this, &PPopUpBase::closePopup });
    }

protected:
    void createChildren() override
    {
        // Comes first, so that what the base class makes is there before anything is added to the
        // bands.
        PPopUpBase::createChildren();
        const auto order = VX::createVXButton(u"Newest first"_s, {}, u"transparent_grey700_default_rect"_s, 120);
        order->setX(10);
        addToSubHeader(order);
        // The calls from here to the buttons go into the content one after another, so their order
        // is the order seen from top to bottom.
        addSubtitle(u"This month"_s);
        addDivider();
        addGap(10);
        for (const QString& name : { u"Usage by day"_s, u"Bills"_s, u"Motor hours"_s })
            addContent(VX::createVXButton(name, u"ic_sidepanel_chart"_s, u"transparent_grey800_default_rect"_s, 300));
        const auto print = VX::createVXButton(u"Print"_s, {}, u"primaryRoundedBtn"_s);
        // Leaves 120 of the popup's 600 for the button at the right end of the footer.
        print->setX(480);
        addToFooter(print);
        addEvents();
        setDropShadow(true);
    }
};

} // namespace

static void addDropDowns(Sheet& sheet)
{
    Sprite* card = sheet.addCard(u"Drop-down lists open to all sides"_s, 2, 200);
    const QStringList directions { VX::POPUP_BOTTOM_RIGHT, VX::POPUP_RIGHT_BOTTOM, VX::POPUP_TOP_RIGHT, VX::POPUP_LEFT_BOTTOM,
        VX::POPUP_BOTTOM_CENTER, VX::POPUP_RIGHT_MIDDLE };
    // Two lists side by side in three rows, each under the name of the direction it opens to.
    for (int i = 0; i < directions.size(); ++i) {
        const auto dropDown = make<VXDropDownList>();
        dropDown->setDataProvider(tanks());
        dropDown->popupDirection = directions[i];
        dropDown->dropDownListWidth = 200;
        dropDown->rowHeight = 44;
        const double x = i % 2 * 224.0;
        // The division is done in whole numbers before 66.0 turns the result into a double, and so
        // both lists of a row get the same height: for 4 and 5 that is 2 * 66 = 132.
        const double y = i / 2 * 66.0;
        card->addChild(label(directions[i], 11, colors::faint))->move(x - TextField::margin, y);
        dropDown->move(x, y + 18);
        card->addChild(dropDown);
    }
}

static void addMenus(Sheet& sheet)
{
    const QStringList positions { u""_s, VXMenuList::TOP_CENTER, VXMenuList::BOTTOM_CENTER };
    Sprite* card = sheet.addCard(u"Menu lists"_s, 3, 240);
    // The menus have the same rows and selection, and differ in their arrow and in what stands
    // above the rows: a title in the first, a description in the second, neither in the third.
    for (int i = 0; i < positions.size(); ++i) {
        const auto menu = make<VXMenuList>();
        menu->setArrowPosition(positions[i]);
        menu->dataProvider = tanks();
        menu->rowHeight = 50;
        menu->showDivider = true;
        menu->setSelectedIndex(1);
        menu->setWidth(200);
        if (i == 0)
            menu->setTitle(u"Fill next"_s);
        if (i == 1) {
            menu->description = u"The motor starts at once"_s;
            menu->descriptionColor = u"grey700"_s;
        }
        menu->move(i * (Sheet::column + Sheet::gap), 14);
        card->addChild(menu);
    }
}

static void addCallouts(Sheet& sheet)
{
    Sprite* card = sheet.addCard(u"Callouts"_s, 3, 220);
    const auto callout = make<PCallout>();
    callout->setWidth(260);
    // A limit, not a fixed height. The gaps added below make 10 + 4 * 16 = 74 and the footer takes
    // 40, before the title, the subtitle and the four check boxes are counted.
    callout->maxAllowedHeight = 200;
    callout->arrowPosition = PCallout::TOP_LEFT;
    callout->footerHeight = 40;
    callout->setTitle(u"Overhead tank"_s);
    callout->move(0, 14);
    // Size, title and footer height are set before the callout joins the card, its bands are
    // filled afterwards. Reports keeps the same order by filling them in createChildren.
    card->addChild(callout);
    callout->content()->paddingLeft = callout->content()->paddingRight = 20;
    callout->addSubtitle(u"The motor"_s);
    callout->addGap(10);
    for (const QString& name : { u"Fill by itself"_s, u"Stop at the mark"_s, u"Only at night"_s, u"Tell me when it is full"_s }) {
        callout->addContent(VX::createVXCheckBox(name));
        callout->addGap(16);
    }
    const auto done = VX::createVXButton(u"Done"_s, {}, u"primaryRoundedBtn"_s, 70);
    // With a width of 70 the button ends at 244, 16 before the right edge of the callout.
    done->setX(174);
    callout->addToFooter(done);

    const QStringList positions { VXCallOut::TOP_LEFT, VXCallOut::TOP_CENTER, VXCallOut::TOP_RIGHT, VXCallOut::BOTTOM_LEFT, VXCallOut::BOTTOM_CENTER,
        VXCallOut::BOTTOM_RIGHT };
    for (int i = 0; i < positions.size(); ++i) {
        const auto box = make<VXCallOut>();
        box->strokeColor = u"grey600"_s;
        box->setWidth(104);
        box->setHeight(60);
        box->setArrowPosition(positions[i]);
        // Three boxes in a row, beginning at 310 to clear the callout at the left, which is 260
        // wide. The order of the positions puts arrows at the top in the first row and those at
        // the bottom in the second: box 4 stands at 310 + 132 = 442 and 20 + 104 = 124.
        box->move(310 + i % 3 * 132, 20 + i / 3 * 104);
        card->addChild(box);
        card->addChild(label(positions[i], 11, colors::faint))->move(box->x() + 12, box->y() + 22);
    }
}

static void addFrames(Sheet& sheet)
{
    // At 4 from the top, the 380 of the popup leave 16 free at the lower end of the card.
    sheet.addCard(u"A popup with all its bands"_s, 3, 400)->addChild(make<Reports>())->move(20, 4);

    Sprite* card = sheet.addCard(u"A popup above the page"_s, 1, 40);
    const auto open = VX::createVXButton(u"Open"_s, {}, u"primaryRoundedBtn"_s);
    // A new popup is made for each click, so nothing is left over from the one before. The width
    // of the stage is read at that moment too, and not when the page is built: on a stage 1000
    // wide the popup of 600 is moved to 200.
    open->addEventListener(PointerEvent::Click, { open, [card](Event&) {
                                                     const auto popup = make<Reports>();
                                                     popup->isDraggable = true;
                                                     popups::add(popup, card, Modal::Yes);
                                                     popup->move((card->stage()->width() - popup->width()) / 2, 80);
                                                 } });
    card->addChild(open);
}

static void addSmallPopups(Sheet& sheet)
{
    Sprite* card = sheet.addCard(u"Small popups"_s, 1, 240);
    // The first has a drop shadow and the usual style, the second the callout style without a
    // shadow. They take 14 to 94 and 130 to 210, so they do not touch.
    for (const bool isCallout : { false, true }) {
        const auto popup = make<VXPopupBase>();
        popup->setTitle(u"Overhead tank"_s);
        popup->adoptCalloutStyle = isCallout;
        popup->showDropShadow = !isCallout;
        popup->setWidth(180);
        popup->setHeight(80);
        popup->move(10, isCallout ? 130 : 14);
        card->addChild(popup);
    }
}

static void addEmptyPopup(Sheet& sheet)
{
    const auto popup = make<PPopUpBase>();
    popup->setWidth(600);
    popup->setHeight(340);
    popup->setTitle(u"Bills"_s);
    popup->move(20, 4);
    sheet.addCard(u"A popup with nothing to show"_s, 3, 360)->addChild(popup);
    popup->setDropShadow(true);
    // Fills the place of the content with a picture, a headline and a line of text. It is called
    // on the popup after that has been put on its card.
    popup->createEmptyDocNotification(artwork::create(u"ic_sidepanel_chart"_s), u"No bills yet"_s, u"The first comes at the end of the month"_s);
}

static void addNotifications(Sheet& sheet)
{
    // What one notification shows. An empty icon name means that it has none, and an empty message
    // leaves just the title.
    struct Notice {
        QString icon;
        QString title;
        QString message;
    };
    const QList<Notice> notices { { {}, u"Bill is updated"_s, {} }, { u"ic_toast_download"_s, u"Report saved"_s, u"It is in your documents"_s },
        { u"ic_toast_warning"_s, u"The sump is dry"_s, u"The motor has stopped"_s } };
    Sprite* card = sheet.addCard(u"Notifications"_s, 1, 220);
    for (int i = 0; i < notices.size(); ++i) {
        const auto box = make<VXNotification>();
        // Both branches are given the same type, since a null reference stands for a missing icon.
        // The first notice passes that null on to the colouring and to setData.
        const Ref<DisplayObject> icon = notices[i].icon.isEmpty() ? Ref<DisplayObject>() : artwork::create(notices[i].icon);
        VXStyleUtils::getColoredIcon(icon, 0xffffff);
        box->setData(nullptr, icon, notices[i].title, notices[i].message);
        // Steps of 76 put the last one at 152, with 68 of the card left for it.
        box->setY(i * 76);
        card->addChild(box);
    }
}

void fillUiPopupsPage(Stage& stage)
{
    // Must come before the cards, whose lists and popups take their styles from the model that
    // this fills.
    useUiStyles(stage);
    Sheet* sheet = Sheet::open(stage, u"Lists and popups of the UI"_s);
    addDropDowns(*sheet);
    addNotifications(*sheet);
    addMenus(*sheet);
    addFrames(*sheet);
    addCallouts(*sheet);
    addSmallPopups(*sheet);
    addEmptyPopup(*sheet);
}

} // namespace rillex::gallery

/*
 * Moves the application from screen to screen in answer to the events that the screens send. Every
 * change goes through show(), which takes the former screen apart, connects the events of the new
 * one and lays it out; the handlers of those events pick the next screen. Where Back leads depends
 * on the user id in ManageModel, which rememberUser() and forgetUser() change, so these run before
 * the next screen is shown. The progress bar and its cover lie above whatever screen is there and
 * outlast a change of screen. createChildren() has to come first, since show() uses the base
 * screen without a check.
 */
#include "app/top_level_application.h"

#include "app/app_model.h"
#include "app/device_service.h"
#include "app/screens/account/device_registration_screen.h"
#include "app/screens/account/login_screen.h"
#include "app/screens/account/user_registration_screen.h"
#include "app/screens/billing/billing_screen.h"
#include "app/screens/common/progress_bar.h"
#include "app/screens/common/user_alerts_controller.h"
#include "app/screens/dashboard/dash_board_screen.h"
#include "app/screens/dashboard/side_panel.h"
#include "app/screens/motors/motor_gallery.h"
#include "app/screens/tanks/device_gallery.h"
#include "app/screens/usage/usage_screen.h"
#include "app/signed_in_user.h"
#include "presentation/model/jq_model.h"
#include "runtime/asset/artwork_library.h"
#include "runtime/event/data_event.h"
#include "runtime/host/browser.h"
#include "runtime/storage/settings.h"
#include "suite/model/manage_model.h"
#include "suite/store/air_web_controller.h"
#include "ui/popup/vx_notification.h"

#include <QUrl>

namespace rillex::app {

using custom::CustomSprite;

TopLevelApplication::TopLevelApplication() = default;

void TopLevelApplication::createChildren()
{
    Component::createChildren();
    presentation::JQModel::instance().setMain(this);
    _baseScreen = addChild(make<CustomSprite>());
    _baseScreen->addChild(artwork::create(u"mobilePreloaderIcon"_s));
}

void TopLevelApplication::initApplication()
{
    if (_screen)
        return;
    if (restoreUser())
        showDashboard();
    else
        showLogin();
}

// --- Screens

void TopLevelApplication::show(const Ref<CustomSprite>& screen, std::initializer_list<std::pair<QString, EventListener>> events)
{
    // The exchange puts the new screen into _screen before the old one is taken apart, while
    // "former" keeps the old one alive to the end of this block. Its listeners go first, so that
    // nothing it sends while it empties itself can change the screen again.
    if (const auto former = std::exchange(_screen, screen)) {
        former->removeEventListenersOf(this);
        former->removeAllItems();
        former->removeFromParent();
    }
    // A null screen would bring the icon back.
    _baseScreen->setVisible(!screen);
    if (!screen)
        return;
    for (const auto& [type, listener] : events)
        screen->addEventListener(type, listener);
    // Anything added later lies higher. With the base screen at 0 and the cover and bar at 1 and
    // 2, the screen goes in at 1 and pushes those two to 2 and 3.
    addChildAt(screen, childIndex(_baseScreen) + 1); // below the progress bar
    layOut();
}

void TopLevelApplication::showLogin(const QString& message)
{
    const auto login = make<LoginScreen>();
    show(login,
        {
            { LoginScreen::LOGIN_SUCCESS, { this, &TopLevelApplication::loggedIn } },
            { LoginScreen::REGISTER_CLICK, { this, &TopLevelApplication::showUserRegistration } },
        });
    // Comes after show(), so the form is already on display when it gets its message.
    login->showMessage(message);
}

void TopLevelApplication::showUserRegistration()
{
    show(make<UserRegistrationScreen>(),
        {
            { UserRegistrationScreen::REGISTRATION_SUCCESS, { this, &TopLevelApplication::userRegistered } },
            { AccountForm::BACK_CLICK_EVENT, { this, &TopLevelApplication::goBack } },
        });
}

void TopLevelApplication::showDeviceRegistration()
{
    show(make<DeviceRegistrationScreen>(),
        {
            { DeviceRegistrationScreen::REGISTRATION_SUCCESS, { this, &TopLevelApplication::showDashboard } },
            { AccountForm::BACK_CLICK_EVENT, { this, &TopLevelApplication::goBack } },
        });
}

void TopLevelApplication::showDashboard()
{
    show(make<DashBoardScreen>(),
        {
            { DashBoardScreen::SELECT_DEVICE_TEM, { this, &TopLevelApplication::deviceSelected } },
            { SidePanel::VALUE_CHANGE, { this, &TopLevelApplication::sidePanelChosen } },
        });
}

void TopLevelApplication::showDeviceScreen(const Ref<CustomSprite>& screen)
{
    show(screen, { { HeadedScreen::BACK_CLICK_EVENT, { this, &TopLevelApplication::goBack } } });
}

// --- What the screens tell

void TopLevelApplication::goBack()
{
    // The user id decides, not the screen that is left: Back from the user registration finds no
    // id and leads to the login, Back from a list of tanks leads to the dashboard.
    if (suite::ManageModel::instance().strUserId().isEmpty())
        showLogin();
    else
        showDashboard();
}

// Sets the type before show() puts the screen on display, so the screen knows it from the moment
// it is added.
template <typename Screen>
static Ref<Screen> listOf(const QString& deviceType)
{
    const auto screen = make<Screen>();
    screen->setDeviceType(deviceType);
    return screen;
}

void TopLevelApplication::deviceSelected(DataEvent& event)
{
    // The names are compared exactly, capitals included; an unknown one leaves the dashboard as it
    // is.
    const QString device = event.data[u"device"_s].toText();
    if (device == u"TANK")
        showDeviceScreen(listOf<DeviceGallery>(u"tank"_s));
    else if (device == u"MOTOR")
        showDeviceScreen(listOf<MotorGallery>(u"motor"_s));
    else if (device == u"ADD DEVICE")
        showDeviceRegistration();
    else if (device == u"USAGE")
        showDeviceScreen(make<UsageScreen>());
}

static void openContactPage()
{
    const QString page = setting(u"contact-page"_s);
    // The leading slash makes resolved() replace the whole path of the service: from /api/v1/ it
    // leads to /contact/, not to /api/v1/contact/. A page from the settings is used as it stands.
    if (!openInBrowser(page.isEmpty() ? QUrl(deviceServiceAddress()).resolved(u"/contact/"_s).toString() : page))
        UserAlertsController::instance().tell(u"contact"_s, u"The contact page can't be opened"_s);
}

void TopLevelApplication::sidePanelChosen(DataEvent& event)
{
    const QString choice = event.data[u"data"_s].toText();
    if (choice == u"addDevice")
        showDeviceRegistration();
    else if (choice == u"billing")
        showDeviceScreen(make<BillingScreen>());
    else if (choice == u"contact")
        openContactPage();
    else if (choice == u"logout")
        logOut();
}

// --- Coming and going of users

// Signs the new user in. The registration form stays as it is, locked, until the service answers; who leaves it logs in.
void TopLevelApplication::userRegistered(DataEvent& event)
{
    const QString mobile = event.data[u"mobile"_s].toText();
    // An empty message turns into READY_NOTE, so Back, a failed request and a refusal without a
    // text all end in the same way.
    const auto failed = [this](const QString& message) { showLogin(message.isEmpty() ? UserRegistrationScreen::READY_NOTE : message); };
    // goBack would reach the login as well, but without the note. It is removed so that it doesn't
    // answer the same click as the new listener.
    _screen->removeEventListener(AccountForm::BACK_CLICK_EVENT, { this, &TopLevelApplication::goBack });
    _screen->addEventListener(AccountForm::BACK_CLICK_EVENT, { this, [failed](Event&) { failed({}); } });
    const auto answered = [this, mobile, failed](const Value& reply) {
        if (!isLoginAccepted(reply))
            return failed(reply[u"message"_s].toText());
        // The community flag isn't taken from the reply; the present one is stored again and so
        // survives the change of user. This has to precede the device registration, whose Back
        // leads to the dashboard only if the id is set.
        rememberUser(reply[u"userId"_s], mobile, AppModel::instance().isCommunityApp);
        UserAlertsController::instance().forceClose();
        showDeviceRegistration();
    };
    askDeviceService(u"loginUser.php"_s, { { u"phonenumber"_s, mobile }, { u"password"_s, event.data[u"password"_s] } }, { _screen.get(), answered },
        { _screen.get(), [failed] { failed({}); } });
}

void TopLevelApplication::loggedIn()
{
    UserAlertsController::instance().forceClose(); // it may still ask them to, or speak of another household
    showDashboard();
}

void TopLevelApplication::logOut()
{
    // Empties the id that goBack reads, so Back from a registration opened after this leads to the
    // login again.
    forgetUser();
    showLogin();
}

// --- The progress bar

void TopLevelApplication::showProgressBar(const QString& message)
{
    // Cover and bar are made and dropped as a pair, the cover first so that it lies beneath the
    // bar. Calls aren't counted: a second one just changes the message, and a single
    // hideProgressBar() ends them all.
    if (!_progressBar) {
        _cover = addChild(make<Sprite>());
        _progressBar = addChild(make<ProgressBar>());
    }
    _progressBar->setMessage(message);
    layOut();
}

void TopLevelApplication::hideProgressBar()
{
    // The members are null before anything is removed, so a repeated call finds nothing to do.
    if (const auto cover = std::exchange(_cover, {}))
        cover->removeFromParent();
    if (const auto bar = std::exchange(_progressBar, {})) {
        bar->clear();
        bar->removeFromParent();
    }
}

// --- Layout

void TopLevelApplication::updateDisplayList(double width, double height)
{
    Component::updateDisplayList(width, height);
    layOut();
    UserAlertsController::instance().resizePopups();
}

void TopLevelApplication::positionVXPopup(DisplayObject& popup)
{
    // Popups of other types stay where they are.
    if (auto* message = as<ui::VXNotification>(&popup))
        message->resize();
}

static void center(DisplayObject* object, double width, double height)
{
    // An object larger than the area gets a negative offset and hangs over evenly on both sides:
    // 400 in a width of 320 goes to -40.
    object->move(toInteger((width - object->width()) * 0.5), toInteger((height - object->height()) * 0.5));
}

void TopLevelApplication::layOut()
{
    // show() and showProgressBar() call this too, perhaps before there is a size or a base screen.
    // Written this way round, the condition also turns away a size that is not a number.
    if (!(width() > 0 && height() > 0) || !_baseScreen)
        return;
    _baseScreen->setSize(width(), height());
    center(_baseScreen->childAt(0), width(), height());
    if (_screen)
        _screen->setSize(toInteger(width()), toInteger(height()));
    if (_progressBar) {
        const auto* headed = as<HeadedScreen>(_screen.get());
        // Under a header of 48 in a height of 640, the cover starts at 48 and is 592 high, which
        // leaves the header's Back within reach. A screen without a header is covered from the
        // top.
        const double top = headed ? headed->headerHeight() : 0;
        // The fill has an alpha of 0: nobody sees it, yet its area still catches the pointer.
        _cover->graphics().redraw([&](Graphics& g) {
            g.beginFill(0xffffff, 0);
            g.drawRect(0, top, width(), height() - top);
            g.endFill();
        });
        center(_progressBar, width(), height());
    }
    graphics().redraw([this](Graphics& g) {
        g.beginFill(0xfe7f2d);
        g.drawRect(0, 0, width(), height());
        g.endFill();
    });
}

} // namespace rillex::app

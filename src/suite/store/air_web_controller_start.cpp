/*
 * Carries the start from the configuration to the first screen or document. The configuration
 * gives the server's address, and the monitor's first answer leads to copyResources(), directly
 * when offline and by way of the apps info when online; from there on invocations are listened to.
 * An invocation signs in with the stored account, or goes on without one or offline, and these
 * ways lead to loginProceed(). _invokedFile holds the file to open until then. A connection that
 * returns later starts the replay of waiting saves.
 */
#include "runtime/host/invocations.h"
#include "runtime/host/updater.h"
#include "runtime/net/availability_monitor.h"
#include "runtime/object/log.h"
#include "runtime/storage/settings.h"
#include "runtime/storage/signature.h"
#include "runtime/storage/stored_record.h"
#include "suite/constants/jw_event_constants.h"
#include "suite/constants/manage_constants.h"
#include "suite/model/manage_model.h"
#include "suite/requests/apps_info_controller.h"
#include "suite/requests/ui_event.h"
#include "suite/requests/validate_login.h"
#include "suite/requests/xml_loader.h"
#include "suite/store/air_web_controller.h"

#include <QCoreApplication>
#include <QDir>

namespace rillex::suite {

using namespace AIRWebConstants;
using namespace JWEventConstants;

static Ref<StoredRecord> storedAccount()
{
    return StoredRecord::open(ManageConstants::SO_USER_DATA, Secrecy::Sealed);
}

// One from before the site was kept is tried anywhere.
bool AIRWebController::isAccountOfThisServer()
{
    const QString site = (*storedAccount())[u"site"_s].toText();
    return site.isEmpty() || site == siteOf(ManageModel::instance().serviceAddress);
}

// --- Configuration and network

void AIRWebController::initApplication()
{
    ValidateLogin& login = ValidateLogin::instance();
    login.addEventListener(EVENT_LOGIN_SUCCESS, { this, &AIRWebController::loginSuccess });
    login.addEventListener(EVENT_LOGIN_FAILURE, { this, &AIRWebController::loginFailure });

    const auto loader = make<XMLLoader>();
    loader->addEventListener(EVENT_XML_LOAD_COMPLETE, { this, [this](Event& event) { configurationLoaded(dataOf(event)); } });
    loader->loadXML(getRootPath() + u"config/config.xml"_s);
}

// Without a configuration there is no server, and the start goes on offline.
void AIRWebController::configurationLoaded(const Value& loaded)
{
    const Xml configuration = loaded[u"xmlData"_s].toXml();
    QString server = setting(u"suite-service"_s);
    if (server.isEmpty())
        server = configuration.child(u"appurl"_s).text();
    if (!server.isEmpty() && !server.endsWith(u'/'))
        server += u'/';
    ManageModel::instance().serviceAddress = ManageModel::instance().appBaseURL = server;
    _resourceVersion = configuration.child(u"resourceversion"_s).text();
    _recent.rebuild(appStorageDirectory, { Storage::current().documents, documentsDirectory });
    _monitor = make<AvailabilityMonitor>(server, Callback<bool>(this, &AIRWebController::announceStatus));
    checkNetStatus();
}

void AIRWebController::checkNetStatus()
{
    if (const Ref<AvailabilityMonitor> monitor = _monitor)
        monitor->check();
}

void AIRWebController::announceStatus(bool isAvailable)
{
    ManageModel::instance().isNetStatus = isAvailable;
    dispatch<UIEvent>(EVENT_NET_STATUS_CHANGE);
    if (!isAvailable) {
        // A save that was to go at once can't any more, and by the time the connection is back
        // somebody else may have saved, so the server has to be asked.
        _freshSaves.clear();
        return copyResources();
    }
    // Asked once in a run, however often the connection comes back.
    if (!std::exchange(_hasAskedForAppsInfo, true)) {
        AppsInfoController::instance().addEventListener(EVENT_APPS_INFO_COMPLETE, { this, &AIRWebController::checkForUpdate });
        AppsInfoController::instance().init();
    }
    if (!_replay && ValidateLogin::instance().isLoggedIn)
        replayOfflineSaves();
}

// --- Update and resources

// An update comes beside the start, and while people are at work.
void AIRWebController::checkForUpdate()
{
    // Comes before the search for an update, so that the start doesn't wait for the download.
    copyResources();
    const ManageModel& model = ManageModel::instance();
    const bool mayUpdate = !model.boolMacAppStoreVersion && isPublisherKnown();
    for (const QString& package : mayUpdate ? QStringList { appName, appUpdateName } : QStringList()) {
        const QString address = model.appStaticURL + u"flex/orvane/"_s + package;
        const QString offered = AppsInfoController::instance().getVersionNo(address);
        // The first package with a higher number is fetched and ends the loop; if its download
        // fails, the other isn't tried in its place.
        if (!package.isEmpty() && toNumber(QCoreApplication::applicationVersion()) < toNumber(offered)) {
            sendRequest({ .address = address, .variables = { { u"v"_s, offered } }, .effect = Effect::Reads },
                { this, [package](const HttpReply& reply) {
                     if (!reply.isFault() && updater::install(reply.body, package))
                         log(u"A newer version runs from the next start on"_s);
                 } });
            return;
        }
    }
}

void AIRWebController::copyResources()
{
    // The offline and the online start both come here, and a connection that returns may do so
    // again; the exchange lets only the first call through.
    if (!std::exchange(_isFirstRun, false))
        return;
    const auto copied = StoredRecord::open(ManageConstants::SO_APP_DATA);
    // The number is noted only after the copy has worked, so a failed one is tried again at the
    // next start.
    if (copied->isEmpty() || (*copied)[u"resourceVNo"_s].toText() != _resourceVersion) {
        if (Folder(u":/"_s).copy(u"resources"_s, Storage::current().application, u"resources"_s))
            copied->set(u"resourceVNo"_s, _resourceVersion);
        else
            log(u"Copy resource failed : the storage can't be written"_s);
    }
    invocations::setListener({ this, &AIRWebController::initInvokeComplete });
}

// --- Invocations and the sign-in

// A file comes first, or behind "--open".
static LocalFile fileAmong(const Invocation& invocation)
{
    const QStringList& arguments = invocation.arguments;
    // Without the option indexOf() gives -1, and value(0) is the first argument, which is no file
    // if it starts with a dash. With the option at 2 the path is argument 3; with nothing behind
    // it value() is empty, and so is the file.
    const qsizetype option = arguments.indexOf(u"--open"_s);
    const QString path = arguments.value(option + 1);
    return path.isEmpty() || (option < 0 && path.startsWith(u'-')) ? LocalFile() : LocalFile(QDir(invocation.folder).filePath(path));
}

void AIRWebController::initInvokeComplete(const Invocation& invocation)
{
    _invokedFile = fileAmong(invocation);
    const bool isOnline = ManageModel::instance().isNetStatus;
    // Offline the stored account is used without comparing its site, since no sign-in is sent
    // then.
    if (storedAccount()->isEmpty() || (isOnline && !isAccountOfThisServer()))
        proceedWithoutAccount();
    else if (isOnline)
        initLogin();
    else
        proceedOffline();
}

void AIRWebController::initLogin()
{
    if (!_isSigningIn && ValidateLogin::instance().isUnderWay()) // by hand, which goes first
        return ValidateLogin::instance().whenAnswered({ this, &AIRWebController::initLogin });
    // A further invocation during the sign-in has already replaced _invokedFile, so the sign-in
    // under way goes on with the newer one.
    if (std::exchange(_isSigningIn, true))
        return;
    const Ref<StoredRecord> account = storedAccount();
    const QString key = (*account)[u"userKey"_s].toText();
    if (key.isEmpty())
        ValidateLogin::instance().loginUser((*account)[u"userName"_s].toText(), (*account)[u"userPass"_s].toText());
    else if (!handleThirdpartyReloginOutSide)
        ValidateLogin::instance().sendGoogleLoginOAuth(key);
    else
        dispatch(EVENT_HANDLE_THIRDPARTY_LOGIN);
}

void AIRWebController::loginSuccess()
{
    if (const Ref<StoredRecord> account = storedAccount(); !account->isEmpty())
        account->set(u"userId"_s, ManageModel::instance().strUserId()); // whose the saves of an offline start are
    // A sign-in by hand leaves _isSigningIn false; with |= it doesn't take back a start that is
    // still to go on after the replay.
    _proceedsAfterReplay |= std::exchange(_isSigningIn, false);
    replayOfflineSaves();
}

void AIRWebController::loginFailure()
{
    if (!std::exchange(_isSigningIn, false))
        return;
    // Only a refusal clears the stored account. Without one it is kept, and the start goes on
    // offline.
    if (!ValidateLogin::instance().wasRefused())
        return proceedOffline();
    storedAccount()->clear();
    proceedWithoutAccount();
}

void AIRWebController::proceedWithoutAccount()
{
    // The file is kept only where skipLoginCheck allows it, and further invocations are then no
    // longer listened to; otherwise it is forgotten and the splash screen comes.
    if (skipLoginCheck && _invokedFile)
        invocations::setListener({});
    else
        _invokedFile = {};
    loginProceed();
}

void AIRWebController::proceedOffline()
{
    const Ref<StoredRecord> account = storedAccount();
    ManageModel::instance().strUserName = (*account)[u"userName"_s].toText();
    ManageModel::instance().setStrUserId((*account)[u"userId"_s].toText());
    loginProceed();
}

void AIRWebController::loginProceed()
{
    // Emptied by the exchange, so a later loginProceed() doesn't open the same file again. The
    // event below goes out ahead of those of the open.
    const LocalFile file = std::exchange(_invokedFile, {});
    dispatch<UIEvent>(EVENT_APPLICATION_INIT_COMPLETE, record({ { u"type"_s, file ? STR_INIT_FILE_PARAM : STR_SHOW_SPLASH_SCREEN } }));
    if (file)
        openLocalFile(file);
}

} // namespace rillex::suite

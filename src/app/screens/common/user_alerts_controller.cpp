/*
 * Shows one short message over the application and lets it fade away again. The private tell()
 * gathers the news by subject and hands its lines to show(), which closes the old message, fills
 * the popup and starts a chain of tweens: fade in, stay, fade out, with each completion leading to
 * the next step. isShowComplete tells whether a fade-in may start from the beginning. A natural
 * end and forceClose() both finish in hidden(), which also forgets what was told.
 */
#include "app/screens/common/user_alerts_controller.h"

#include "app/device_orders.h"
#include "presentation/model/jq_model.h"
#include "runtime/component/layers.h"
#include "runtime/display/stage.h"
#include "runtime/object/error.h"
#include "runtime/time/tween.h"
#include "ui/popup/vx_notification.h"

namespace rillex::app {

using presentation::JQModel;

class UserAlertsController::SingletonLock {};

UserAlertsController& UserAlertsController::instance()
{
    static const SingletonLock lock;
    static const auto controller = make<UserAlertsController>(&lock);
    return *controller;
}

UserAlertsController::UserAlertsController(const SingletonLock* lock)
{
    if (!lock)
        throw Error(u"Invalid Singleton access.  Use UserAlertsController.instance"_s);
}

UserAlertsController::~UserAlertsController() = default;

QString UserAlertsController::alertText(const QString& key)
{
    const Xml alerts = JQModel::instance().xmlUserAlerts();
    return key.isEmpty() || !alerts ? QString() : alerts.child(key).attribute(u"message"_s);
}

void UserAlertsController::tell(const QString& subject, const QString& text)
{
    tell({ subject, text });
}

void UserAlertsController::tellOutcome(const QString& name, const OrderOutcome& outcome, const QString& success, const QString& subject)
{
    // A success carries no name, and with its default empty text it only takes back the earlier
    // complaint under the same subject.
    tell({ subject.isEmpty() ? name : subject, outcome.isDone() ? success : outcome.complaint(), outcome.isDone() ? QString() : name });
}

void UserAlertsController::tell(const Told& news)
{
    // This is a copy because show() and forceClose() can empty _told through hidden(); the new
    // list is stored after they have run.
    QList<Told> told = _told;
    // removeIf() returns how many it removed, so 0 means a new subject. If its text is empty too,
    // nothing changes and the message on show is left alone.
    const bool isNew = told.removeIf([&news](const Told& each) { return each.subject == news.subject; }) == 0;
    if (!news.text.isEmpty())
        told.append(news);
    else if (isNew)
        return;
    told.isEmpty() ? forceClose() : show({}, {}, linesOf(told).join(u'\n'));
    _told = told;
}

QStringList UserAlertsController::linesOf(const QList<Told>& told)
{
    QStringList lines;
    for (const Told& each : told) {
        QStringList names; // one complaint about several devices takes one line
        // If "Pump" and "Tank" both have the text "No answer", each of them yields "Pump, Tank: No
        // answer", and removeDuplicates() below keeps one of the two. News without a name is never
        // grouped.
        for (const Told& other : told) {
            if (!each.name.isEmpty() && !other.name.isEmpty() && other.text == each.text)
                names.append(other.name);
        }
        lines.append(names.isEmpty() ? each.text : names.join(u", "_s) + u": "_s + each.text);
    }
    lines.removeDuplicates();
    return lines;
}

void UserAlertsController::show(const QString& alertKey, const Ref<DisplayObject>& icon, const QString& text)
{
    // For an existing popup this also sets isShowComplete, so that initShowAlert() below begins a
    // fresh fade instead of skipping to the stay.
    forceClose();
    DisplayObject* application = JQModel::instance().main().appStage();
    if (!application || !application->stage())
        return;
    if (!uiTip) {
        uiTip = make<ui::VXNotification>();
        uiTip->setAcceptsPointer(false); // nor does it keep people from what lies beneath
        uiTip->setChildrenAcceptPointer(false);
    }
    topLayer(*application->stage())->addChild(uiTip); // above what came there in the meantime
    const QString message = text.isEmpty() ? alertText(alertKey) : text;
    const bool isLong = message.contains(u". "_s) || message.contains(u'\n'); // a few words stand in both lines, but nobody reads sentences twice
    _secondsShown = isLong ? numDelayLongTween : numDelayTween;
    uiTip->setData(application, icon, message, isLong ? QString() : message);
    initShowAlert();
}

void UserAlertsController::initShowAlert()
{
    if (!uiTip)
        return;
    // A flag that is already false means that a fade-in began and did not complete, so the message
    // goes straight to full alpha and its stay.
    if (!std::exchange(isShowComplete, false))
        return playHideAnimation();
    uiTip->setAlpha(0);
    uiTip->setVisible(true);
    tween(uiTip, 0.5, { { u"alpha"_s, 1 } }, { .ease = ease::powerOut(4), .onComplete = { this, &UserAlertsController::shown } });
}

void UserAlertsController::shown()
{
    isShowComplete = true;
    playHideAnimation();
}

void UserAlertsController::releaseShow()
{
    // Set first, since initShowAlert() would otherwise skip the fade if one was still running.
    isShowComplete = true;
    initShowAlert();
    if (presentation::HostEditor* editor = JQModel::instance().main().editorInstance())
        editor->setFocus();
}

void UserAlertsController::resizePopups()
{
    if (uiTip)
        JQModel::instance().main().positionVXPopup(*uiTip);
}

void UserAlertsController::playHideAnimation()
{
    if (!uiTip)
        return;
    stopTweens(uiTip);
    uiTip->setAlpha(1);
    // With the fade-in, a short message takes 0.5 + 4 + 0.3 = 4.8 seconds in all and a long one
    // 10.8.
    tween(uiTip, 0.3, { { u"alpha"_s, 0 } },
        { .delay = _secondsShown, .ease = ease::powerOut(4), .onComplete = { this, &UserAlertsController::faded } });
}

// What nobody could see waits for them.
void UserAlertsController::faded()
{
    // Alpha goes back to 1 and the whole delay runs again, until a fade ends while the stage is in
    // view.
    if (uiTip->stage() && uiTip->stage()->isHidden)
        return playHideAnimation();
    hidden();
}

void UserAlertsController::hidden()
{
    isShowComplete = true;
    _told.clear();
    uiTip->setVisible(false);
}

void UserAlertsController::forceClose()
{
    if (!uiTip)
        return;
    stopTweens(uiTip);
    uiTip->setAlpha(0);
    hidden();
}

} // namespace rillex::app

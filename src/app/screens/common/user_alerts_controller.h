#pragma once

#include "runtime/display/display_object.h"

namespace rillex::ui {
class VXNotification;
}

namespace rillex::app {

struct OrderOutcome;

// Tells people something in passing: a short message comes up in the corner of the application, above everything else, and
// leaves by itself.
//
//     UserAlertsController::instance().tellOutcome(u"Billing"_s, outcome, u"Bill is updated"_s);
class UserAlertsController : public Object {
public:
    static UserAlertsController& instance();

    // Takes the place only of what was told about the same subject; what is there about others stays beside it, to be read.
    // "" only takes back.
    void tell(const QString& subject, const QString& text);
    // People may be anywhere by now, so a complaint begins with a name. Where several may have one name, "subject" tells them apart.
    void tellOutcome(const QString& name, const OrderOutcome& outcome, const QString& success = {}, const QString& subject = {});

    // Takes the place of whatever is there. The text, or the one that the host's list of alerts has under the key.
    void show(const QString& alertKey, const Ref<DisplayObject>& icon = {}, const QString& text = {});
    void forceClose(); // at once
    void initShowAlert(); // fades the message in; one that is fading in already goes on to stay and leave
    void playHideAnimation(); // it stays for a while, and leaves
    void resizePopups(); // the host places the message anew
    void releaseShow(); // fades it in, whatever it was doing, and gives the keyboard back to the host's editor

    // Only the controller itself has a lock to construct with; without one an Error is thrown.
    class SingletonLock;
    explicit UserAlertsController(const SingletonLock* lock);
    ~UserAlertsController() override;

private:
    struct Told {
        QString subject;
        QString text;
        QString name {}; // of a complaint
    };
    void tell(const Told& news);
    static QStringList linesOf(const QList<Told>& told);
    static QString alertText(const QString& key);
    void shown();
    void faded();
    void hidden();

    QList<Told> _told; // what can be read now, the latest last
    Ref<ui::VXNotification> uiTip; // from the first message on
    bool isShowComplete = true; // it is not fading in
    static constexpr double numDelayTween = 4; // seconds that a message stays
    static constexpr double numDelayLongTween = 10; // one of several sentences
    double _secondsShown = numDelayTween;
};

} // namespace rillex::app

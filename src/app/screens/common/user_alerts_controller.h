#pragma once

#include "runtime/display/display_object.h"

namespace rillex::ui {
class VXNotification;
}

namespace rillex::app {

// Tells people something in passing: a short message comes up in the corner of the application, above everything else, and
// leaves by itself. A new one takes the place of the one that is there.
//
//     UserAlertsController::instance().show({}, {}, u"Bill is updated"_s);
class UserAlertsController : public Object {
public:
    static UserAlertsController& instance();

    // The text, or the one that the host's list of alerts has under the key.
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
    static QString alertText(const QString& key);
    void shown();
    void faded();
    void hidden();

    Ref<ui::VXNotification> uiTip; // from the first message on
    bool isShowComplete = true; // it is not fading in
    static constexpr double numDelayTween = 4; // seconds that a message stays
    static constexpr double numDelayLongTween = 10; // one of several sentences
    double _secondsShown = numDelayTween;
};

} // namespace rillex::app

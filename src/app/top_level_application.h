#pragma once

#include "presentation/model/engine_host.h"
#include "runtime/component/component.h"

namespace rillex {
class DataEvent;
class Sprite;
} // namespace rillex

namespace rillex::custom {
class CustomSprite;
}

namespace rillex::suite {
class AIRWebController;
}

namespace rillex::app {

class ProgressBar;

// Shows one screen at a time, and knows which one comes next. It is also the host of the presentation engine.
class TopLevelApplication : public Component, public presentation::EngineHost {
public:
    TopLevelApplication();

    // The first screen: the dashboard of whoever is signed in, else the login. Later calls leave the screen that is there.
    void initApplication();

    // Set by the start-up
    DisplayObject* appStage() const override { return _appStage.get(); }
    void setAppStage(DisplayObject* application) { _appStage = application; }
    Folder appStorageDirectory() const override { return _appStorageDirectory; }
    void setAppStorageDirectory(const Folder& folder) { _appStorageDirectory = folder; }
    Folder docsStorageDirectory;
    Ref<suite::AIRWebController> airWebController;

    QString getActiveView() const override { return u"presentationView"_s; }
    void showProgressBar(const QString& message = u"Loading.."_s) override;
    void hideProgressBar() override;
    void positionVXPopup(DisplayObject& popup) override;

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;

private:
    void show(const Ref<custom::CustomSprite>& screen, std::initializer_list<std::pair<QString, EventListener>> events);
    void showLogin(const QString& message = {});
    void showUserRegistration();
    void showDeviceRegistration();
    void showDashboard();
    void showDeviceScreen(const Ref<custom::CustomSprite>& screen);
    void layOut();

    void deviceSelected(DataEvent& event);
    void sidePanelChosen(DataEvent& event);
    void goBack();

    void userRegistered(DataEvent& event);
    void loggedIn();
    void logOut();

    Weak<DisplayObject> _appStage;
    Folder _appStorageDirectory;
    Ref<custom::CustomSprite> _baseScreen; // the icon, while there is no other screen
    Ref<custom::CustomSprite> _screen;
    Ref<Sprite> _cover; // keeps the pointer from the screen, but not from the way back; while the progress bar shows
    Ref<ProgressBar> _progressBar;
};

} // namespace rillex::app

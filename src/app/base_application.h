#pragma once

#include "runtime/host/application_shell.h"

namespace rillex::suite {
class AIRWebController;
}

namespace rillex::app {

class TopLevelApplication;

// The root of the application. Once everything is there it chooses the scale factor and the folders, and sets up the styles
// and the models that the screens read; then the screens begin.
class BaseApplication : public ApplicationShell {
public:
    BaseApplication();
    ~BaseApplication() override;

    TopLevelApplication* main() const { return _main.get(); } // null before the children are there

    double scaleFactor = 1;
    // Chooses the scale factor and the folders anew. Only the start hands the factor on to the styles.
    void updateOS();

protected:
    void createChildren() override;
    void updateDisplayList(double width, double height) override;

private:
    void initApp();
    void applyStyles();
    void chooseFolders();
    void setUpSuite();
    void onInvoke();

    Ref<TopLevelApplication> _main;
    Ref<suite::AIRWebController> _webController;
};

// The application with its splash screen.
class Rillex : public BaseApplication {
public:
    explicit Rillex(QSize screen);
};

} // namespace rillex::app

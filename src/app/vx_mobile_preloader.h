#pragma once

#include "custom/view/controls/custom_shape.h"
#include "runtime/host/application_shell.h"

namespace rillex {
class TextField;
}

namespace rillex::app {

// The application's icon, with a bar and a message that say how far the start has come. It comes before the scale factor, so
// its sizes are plain pixels.
class VXMobilePreloader : public Preloader {
public:
    VXMobilePreloader();

    void setPreloader(EventDispatcher* progress) override;

    static constexpr quint32 backgroundColor = 0xfe7f2d;

private:
    void downloadProgressHandler();
    void initProgressHandler();
    void initCompleteHandler();
    void layOut(double width, double height);
    void drawProgress(int percent);

    Ref<DisplayObject> _icon;
    Ref<TextField> _message;
    Ref<custom::CustomShape> _track;
    int _initSteps = 0;
};

} // namespace rillex::app

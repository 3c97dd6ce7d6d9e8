#pragma once

#include "ui/controls/vx_component.h"

namespace rillex {
class TextField;
}

namespace rillex::app {

// Says that something takes its time: a moving picture, and beside it what is going on. It is as wide as its message.
class ProgressBar : public ui::VXComponent {
public:
    ProgressBar();

    void setMessage(const QString& message);
    void resize() override;
    void clear();

protected:
    void drawBG() override;

private:
    Ref<DisplayObject> tavroProgressBar;
    Ref<TextField> txtFeild;
};

} // namespace rillex::app

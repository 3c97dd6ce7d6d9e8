#pragma once

#include "runtime/component/style_manager.h"
#include "runtime/display/stage.h"
#include "runtime/time/standing_clock.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx.h"

namespace rillex::ui {

// A stage and a clock that stands, with the built-in style sheet read anew.
struct UiTest : StandingClock {
    UiTest()
    {
        elements.init(StyleManager::instance());
    }
    ~UiTest() override
    {
        elements.language = nullptr;
        elements.showGuides = elements.onBoardingIsRunning = false;
        elements.setApplicationScaleRatio(1);
    }

    VXElementsModel& elements = VXElementsModel::instance();
    Ref<Stage> stage = make<Stage>(QSize(1024, 600));
};

} // namespace rillex::ui

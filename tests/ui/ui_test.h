/*
 * Gives interface tests a headless stage, a standing clock and the shared elements model. A test
 * shows a control, which also lays it out, and then points or clicks at places inside it.
 */
#pragma once

#include "runtime/component/style_manager.h"
#include "runtime/host/headless_stage.h"
#include "runtime/time/standing_clock.h"
#include "ui/model/vx_elements_model.h"
#include "ui/utils/vx.h"

namespace rillex::ui {

// A stage and a clock that stands, with the built-in style sheet read anew.
struct UiTest : StandingClock {
    UiTest() { elements.init(StyleManager::instance()); }
    ~UiTest() override
    {
        // The model is a singleton, so whatever a test left here would reach the next one.
        elements.language = nullptr;
        elements.showGuides = elements.onBoardingIsRunning = false;
        elements.setApplicationScaleRatio(1);
    }

    VXElementsModel& elements = VXElementsModel::instance();
    HeadlessStage headless { { .size = { 1024, 600 } } };
    // Declared after headless, whose stage it points to.
    Stage* const stage = &headless.stage();

    // The control on the stage, laid out.
    template <typename T> T* show(const Ref<T>& control, QPointF place = {})
    {
        stage->addChild(control);
        control->move(place.x(), place.y());
        // Layout happens as time passes, so sizes can be read only after this.
        headless.advance(50);
        return control;
    }
    void point(const DisplayObject* object, QPointF place = { 5, 5 }) { stage->pointerMove(object->toStage(place)); }
    void click(const DisplayObject* object, QPointF place = { 5, 5 })
    {
        stage->pointerDown(object->toStage(place));
        stage->pointerUp(object->toStage(place));
        headless.advance(50);
    }
};

} // namespace rillex::ui

#pragma once

#include "gantt/view/gantt_editor.h"
#include "table/playback/step_walk.h"

namespace rillex::gantt {

// Goes from task to task: it scrolls the bar into view, and points at it with a callout.
class GanttWalk : public table::StepWalk {
public:
    GanttWalk(custom::CustomSprite& chart, GanttEditor& barArea) : StepWalk(chart), _chart(&chart), _barArea(&barArea) {}

    void setDataModel(GanttDataModel* model) { _model = model; }

private:
    int prepare() override { return _model ? _model->itemsCount() : 0; }
    Ref<table::CalloutBox> createCallout() override;
    void showStep(int index, const Callback<>& shown) override;
    void placeCallout(int row);
    QRectF groundOfCallout() const;

    Weak<custom::CustomSprite> _chart;
    Weak<GanttEditor> _barArea;
    Weak<GanttDataModel> _model;
};

} // namespace rillex::gantt

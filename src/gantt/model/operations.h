#pragma once

#include "gantt/model/gantt_data_model.h"
#include "table/operation/undoable_step.h"

namespace rillex::gantt {

enum class UpdateSelection { No, Yes }; // whether the end of a run is reported

// An edit of a chart's node, and a step to undo.
class BaseOperation : public table::UndoableStep {
public:
    void setGanttModel(GanttDataModel* model) { _model = model; }
    void setFnCallback(const Completion& done) { UndoableStep::setFnCallback(_updateSelection == UpdateSelection::Yes ? done : Completion()); }

protected:
    explicit BaseOperation(UpdateSelection updateSelection, int row = -1) : UndoableStep(row), _updateSelection(updateSelection) {}
    XmlSnapshot takeSnapshot() override;

    Weak<GanttDataModel> _model;

private:
    const UpdateSelection _updateSelection;
    XmlSnapshot _latest;
};

class GanttPropertyChangeOperation : public BaseOperation {
public:
    GanttPropertyChangeOperation(const QString& name, const QString& value, UpdateSelection updateSelection = UpdateSelection::Yes);

private:
    bool apply(grid::ModifiedCells*) override;

    const QString _name;
    const QString _value;
};

// The new node takes the place of the old one, in the slide too.
class GanttDataChangeOperation : public BaseOperation {
public:
    explicit GanttDataChangeOperation(const Xml& gantt, UpdateSelection updateSelection = UpdateSelection::Yes);

private:
    bool apply(grid::ModifiedCells*) override;

    const Xml _gantt;
};

class GanttDatesChangeOperation : public BaseOperation {
public:
    GanttDatesChangeOperation(
        int row, int duration, const QString& start, const QString& end, UpdateSelection updateSelection = UpdateSelection::Yes);

private:
    bool apply(grid::ModifiedCells* modified) override;

    const int _duration;
    const QString _start;
    const QString _end;
};

} // namespace rillex::gantt

#pragma once

#include "table/element/element_controller.h"

namespace rillex::gantt {

// Joins a VXGanttChart with its slide's theme and with the host's editor.
class VXGanttController : public table::ElementController {
public:
    VXGanttController();

    void updateUndoRedoGanttData(const QString& xml) override { restore(xml); }

private:
    void applyLooks(const table::ElementLooks& looks) override;
};

} // namespace rillex::gantt

/*
 * Recomputes the shared gantt sizes from fixed base values, not from the current ones, so calling
 * it again does not scale them twice.
 */
#include "gantt/model/gantt_constants.h"

#include "custom/model/editor_model.h"

namespace rillex::gantt {

void GanttConstants::resetSizes()
{
    const custom::EditorModel& model = custom::EditorModel::instance();
    intRowH = model.scaled(40);
    intHeaderH = model.scaled(50);
    intTasksListW = model.scaled(112);
    intTaskListPadding = model.scaled(16);
    intRowItemPaddingV = model.scaled(8);
    intPredecessorPadding = model.scaled(8);
}

} // namespace rillex::gantt

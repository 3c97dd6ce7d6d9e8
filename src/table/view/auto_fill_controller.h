#pragma once

#include "grid/model/cell_address.h"
#include "table/operation/text_operations.h"

namespace rillex::table {

// What goes into the cells over which a selection has been dragged. Numbers, amounts, dates and the names of days and months go
// on by their step; everything else is repeated. The cells take over the looks of those that they come from.
class AutoFillController {
public:
    enum class Course { Forward, Backward }; // down or to the right, and the other way

    // The cells of one row or column in their order, before and after the drag. Nothing where the steps are uneven.
    static QList<CellContent> getAutoFillValues(CellModel& table, QList<CellPosition> base, QList<CellPosition> range, Course course);
};

} // namespace rillex::table

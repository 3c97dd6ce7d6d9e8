#pragma once

#include "table/editor/base_grid_table_editor.h"

namespace rillex::table {

// The grid of the editors of a chart's and a gantt's data. Its strips lie inside it and always show; new data select the first
// value. Changes of its structure make no steps.
class DataGrid : public BaseGridTableEditor {
public:
    static constexpr int rowHeight = 40; // design pixels

    explicit DataGrid(CellModel& table);

protected:
    void dataRefreshed() override { setSelectorIndex(0, 1); }
};

} // namespace rillex::table

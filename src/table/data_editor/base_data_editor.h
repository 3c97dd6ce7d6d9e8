#pragma once

#include "table/editor/base_table_view.h"

namespace rillex::table {

// Edits another element's data as a table of its own making, for a panel that embeds it. The commands for its cells bubble up to
// that panel.
class BaseDataEditor : public BaseTableView {
protected:
    BaseDataEditor(const QString& purpose, int maxRows, int maxColumns);

    void beginTable(int rows, int columns); // an empty one, with names at the left of its first column
    void drawBG() override;
};

} // namespace rillex::table

#pragma once

#include "table/data_editor/base_data_editor.h"

namespace rillex::table {

// The tasks of a gantt as a table of a fixed size, which reschedules them as people type.
class GanttBaseTableEditor : public BaseDataEditor {
public:
    GanttBaseTableEditor();

    void setGanttData(const Xml& gantt); // its dates and links show as they are stored
    Xml dataProviderGantt() const; // a copy, with new items up to the last row that holds anything; those beyond the table follow

    int contentW() const; // with the strips, and room for the scroll bars
    int contentH() const;

    void removeAllItems() override;

protected:
    QRectF tableBox() const override { return QRectF(0, 0, contentW(), contentH()); }

private:
    void setUpColumns();
    void loadTask(int row, const Xml& item);

    Xml _source; // a copy
};

} // namespace rillex::table

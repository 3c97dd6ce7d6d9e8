#pragma once

#include "custom/view/scroller/sprite_scroller.h"
#include "table/data_editor/gantt_base_table_editor.h"

namespace rillex::table {

// The editor of a gantt's tasks in a panel that is smaller than their table: bars and the wheel scroll it.
class VXGanttDataEditor : public custom::SpriteScroller {
public:
    VXGanttDataEditor();

    GanttBaseTableEditor& tableEditor() const { return *_tableEditor; }
    void setData(const Xml& gantt) { _tableEditor->setGanttData(gantt); }
    Xml dataProviderGantt() const { return _tableEditor->dataProviderGantt(); }
    void setVoGridStyle(const VOGridStyle& style) { _tableEditor->setVoStyle(style); }

    void resize() override;

protected:
    void createChildren() override;

private:
    const Ref<GanttBaseTableEditor> _tableEditor = make<GanttBaseTableEditor>();
};

} // namespace rillex::table

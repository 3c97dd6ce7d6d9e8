#pragma once

#include "gantt/model/operations.h"
#include "gantt/playback/gantt_walk.h"
#include "gantt/view/gantt_task_list.h"
#include "gantt/view/header_gantt.h"
#include "runtime/event/data_event.h"
#include "table/element/edited_view.h"
#include "table/playback/walked_view.h"

namespace rillex::gantt {

// The element of a slide that shows a "gantt" node: the tasks' names, the timeline above, and the bars, which take the other two along
// as they scroll. Each edit is an operation, which goes up as GanttEventConstants::STORE_OPERATION if it changed the node.
class VXGanttChart : public custom::CustomSprite, public presentation::ElementView, public table::EditedView, public table::WalkedView {
public:
    VXGanttChart();

    void draw(const Xml& node) override;
    const Xml& dataProvider() const { return _model->xmlGantt(); }
    void setDataProvider(const Xml& node) override; // without one, an empty chart
    const GanttDataModel& dataModel() const { return *_model; }

    const VOGanttStyle& voGanttStyle() const { return _style; }
    void setVoGanttStyle(const VOGanttStyle& style);
    void setVoSlideshowCallout(const custom::VOCalloutSlideshow& style) override { _walk->setCalloutStyle(style); }

    int maxRowIndex() const { return _maxRowIndex; } // how many rows there is room for
    void setMaxRowIndex(int rows);
    GanttEditor& barArea() const { return *_barArea; }
    table::StepWalk& walk() const override { return *_walk; }

    // Edits
    bool editInline() const { return _barArea->bars().editInline(); }
    void setEditInline(bool editInline) override { _barArea->bars().setEditInline(editInline); }
    void activate() override;
    void deactivate() override; // scrolling and drags have no consequences then
    void doDataProviderChangeOperation(const Xml& node);
    void doGanttPropertyChangeOperation(const QString& name, const QString& value);
    void doPropertyChangeOperation(const custom::VOFloaterProperty& change) override;
    void setFnChangeSlideView(const table::UndoableStep::SlideHook& show) override { _fnChangeSlideView = show; }
    void setFnUndoRedoDataUpdate(const table::UndoableStep::UndoRedoHook& update) override { _fnUndoRedoDataUpdate = update; }
    void setCommonOpCallBackFunctions(table::UndoableStep& operation);
    void storeOperation(table::UndoableStep& operation);

    // The size of its place on the slide
    void setWidth(double width) override { CustomSprite::setWidth(width / scaleX()); }
    void setHeight(double height) override { CustomSprite::setHeight(height / scaleY()); }
    void resize() override;
    void removeAllItems() override;

private:
    void growWithSlide();
    void measureNames();
    int widthOfNames() const;
    int endOfTasksBeside(int names) const;
    void modelChanged();
    int heightForEach() const; // if all tasks were in sight
    int leastHeightOfRows() const;
    int rowsInSight() const; // before anybody scrolls
    QList<VOGanttItem> tasksInSight() const;
    int heightOfRows() const;
    int heightOfCutRow() const;
    void pushContentSizes();
    void drawFrame();
    void scrolled(Event& event);
    void followBars();
    void barDropped(DataEvent& event);
    void run(const Ref<BaseOperation>& operation);
    void operationEnded();

    Ref<GanttDataModel> _model = make<GanttDataModel>();
    VOGanttStyle _style;
    Ref<custom::CustomSprite> _holder;
    Ref<GanttEditor> _barArea;
    Ref<GanttTaskList> _taskList;
    Ref<GanttRowHeader> _header;
    Ref<TaskHeaderGantt> _title;
    Ref<custom::CustomSprite> _frame;
    Ref<GanttWalk> _walk;
    table::UndoableStep::SlideHook _fnChangeSlideView;
    table::UndoableStep::UndoRedoHook _fnUndoRedoDataUpdate;
    int _maxRowIndex = 0;
    QSize _contentSize;
    int _rowHeight = 0;
    int _measuredRows = 0;
    int _widestName = 0; // of these
    int _widestHalf = 0; // of a name in two lines
};

} // namespace rillex::gantt

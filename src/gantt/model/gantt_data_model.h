#pragma once

#include "gantt/model/timeline.h"
#include "gantt/model/vo_gantt_item.h"
#include "grid/model/modified_cells.h"
#include "runtime/xml/xml.h"

namespace rillex::gantt {

// The tasks of a "gantt" node, which it edits in place, and the timeline that they span. Stored dates are shown as they are: only a
// task that is changed, and those that follow it, are scheduled.
//
//     <gantt shapeType="0" columnSectionType="0" showHGridLines="1" showVGridLines="1">
//         <data>
//             <item taskName="Dig" startDate="03/04/2024" duration="2" completePercentage="50"/>
//             <item taskName="Pour" startDate="03/07/2024" duration="3" predecessor="1" predecessorType="FS" isMileStone="1"/>
//         </data>
//     </gantt>
class GanttDataModel : public Object {
public:
    enum class Reset { No, Yes }; // without it, the range of dates only widens
    void setGanttDataProvider(const Xml& gantt, Reset reset = Reset::Yes); // numbers the tasks, and gives each an id of its own
    void resetData();
    const Xml& xmlGantt() const { return _gantt; }

    const QList<VOGanttItem>& arrDataVO() const { return _tasks; }
    int itemsCount() const { return int(_tasks.size()); }
    VOGanttItem getRowVO(int row) const { return _tasks.value(row); }
    Xml getGanttItemXMLByID(const QString& id) const { return _elementsById.value(id); }

    int ganttItemShapeType() const { return std::max(0, _gantt.integer(u"shapeType"_s)); }
    bool showHorizontalGridLines() const { return !_gantt || _gantt.attribute(u"showHGridLines"_s) == u"1"; }
    bool showVerticalGridLines() const { return !_gantt || _gantt.attribute(u"showVGridLines"_s) == u"1"; }

    const Timeline& timeline() const { return _timeline; }
    int endOfTasks() const { return _latest.isValid() ? _timeline.xOf(_latest.addDays(1)) : 0; } // on the timeline
    int stageWidth() const { return _stageWidth; }
    void setStageWidth(int width); // that the timeline fills at least

    // Edits
    void updateGanttProperty(const QString& name, const QString& value);
    // A task whose start moves is cut from its predecessor. Those that follow it keep their free days, such as a weekend.
    void updateGanttItemData(int row, int duration, const QString& start, const QString& end, grid::ModifiedCells* modified);
    void updateRowDateValues(int row, grid::ModifiedCells* modified, qint64 freeDays = 0); // from its predecessor
    QList<int> getPredecessorDependentRows(int row) const; // the row itself, then each after the one that it follows

    static QString getDateStringCellFormat(QDate date); // "" for none

private:
    Xml elementOf(int row) const { return getGanttItemXMLByID(_tasks.value(row).guid); }
    void readTask(int row);
    QDate startByLink(const VOGanttItem& task) const; // without free days; invalid unless it follows a task with dates
    qint64 freeDaysOf(const VOGanttItem& task) const; // between it and its predecessor; below 0 for "SF", which puts it before that one
    void updateHeaderData();

    Xml _gantt;
    XmlList _elements;
    QHash<QString, Xml> _elementsById;
    QList<VOGanttItem> _tasks;
    QDate _earliest;
    QDate _latest;
    int _stageWidth = 0;
    Timeline _timeline;
};

} // namespace rillex::gantt

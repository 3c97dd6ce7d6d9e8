#pragma once

#include "grid/features/vo_predecessor.h"
#include "grid/model/base_table_model.h"

namespace rillex::grid {

// Keeps the dates, durations and predecessors of gantt data consistent: a row ends its duration after its start, and starts
// as its predecessor tells. It works in the gantt editor's table only.
class TableGanttModel : public BaseTableModel {
public:
    explicit TableGanttModel(CellModel& table) : BaseTableModel(table) {}

    bool isValidGanttSource() const; // there are columns for start and end
    bool hasGanttDependency(int column) const; // it takes part in scheduling
    bool isGanttTypeSet(const QString& ganttType) const; // by any column

    // After a column got another gantt type, and after a cell was edited.
    void applyColumnGanttDependencies(int column, ModifiedCells* modified = nullptr);
    void updateGanttDependendentCells(int row, int column, ModifiedCells* modified = nullptr);

    std::optional<VORowDates> getRowDateValues(int row) const;
    void updateRowDateValues(int row, ModifiedCells* modified);

    VOPredecessor getPredecessorDependentRows(int row);
    void updatePredecessorDependencies(const VOPredecessor& tree, ModifiedCells* modified);
    bool isValidPredecessorValue(int row, int predecessorRow) const; // false also where it would close a circle
    void updatePredecessorRows(int row, int predecessorRow); // a negative one takes the link away
    enum class Cascade { No, Yes }; // also to the rows that follow it
    void deletePredecessorDependencies(int row, Cascade cascade = Cascade::Yes, ModifiedCells* modified = nullptr);
    void movePredecessors(int row, int by, ModifiedCells* modified); // the numbers of those from `row` on, after their rows have moved

private:
    int columnOf(const QString& ganttType) const;
    QString textIn(int row, const QString& ganttType) const;
    QDate dateIn(int row, const QString& ganttType) const;
    int durationOf(int row) const;
    void write(int row, const QString& ganttType, const QString& text, ModifiedCells* modified);
    void writeDates(const VORowDates& dates, ModifiedCells* modified);

    void settleDates(int row, const QString& edited, ModifiedCells* modified);
    void settlePredecessor(int row, ModifiedCells* modified);
    void settlePredecessorType(int row, ModifiedCells* modified);
    void settlePredecessorLag(int row, ModifiedCells* modified);

    XmlList followersOf(int row) const;
    VOPredecessor treeFrom(const Xml& row, QSet<int>& known) const;
};

} // namespace rillex::grid

#pragma once

#include <QDate>

namespace rillex::gantt {

// One task, as it was read.
struct VOGanttItem {
    int rowIndex = -1;
    QString guid;
    QString taskName;
    QString assignedTo;
    QString comments;
    QDate startDate; // both are valid, or neither
    QDate endDate; // its last day: a task takes one day more than its duration
    int duration = 0;
    double percentageComplete = 0;
    int predecessorRowIndex = -1; // as it is stored, from 1
    QString predecessorType;
    double predecessorLag = 0; // in days
    bool isMilestone = false;
};

} // namespace rillex::gantt

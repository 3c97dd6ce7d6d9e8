#pragma once

#include "grid/model/grid_constants.h"

#include <QDate>

namespace rillex::grid {

// A row of gantt data with all the rows that follow it, directly or through others.
struct VOPredecessor {
    int rowIndex = -1;
    QString rowID;
    QString startFinishType; // FS, FF, SS, SF
    QList<VOPredecessor> dependents;
};

struct VORowDates {
    int rowIndex = -1;
    QDate startDate; // invalid without a start, and so is the end then
    QDate endDate;
    int duration = GridConstants::intMinDurationDays; // days
};

} // namespace rillex::grid

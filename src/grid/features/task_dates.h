#pragma once

#include <QDate>
#include <QString>

namespace rillex::grid {

// The dates of tasks, for gantt charts and for the table that edits them. They are stored month first, as they are read again.

QDate taskDateIn(const QString& text); // invalid when it holds none
QString taskDateText(QDate date); // "" for one that could not be read back

struct TaskLink {
    QString kind; // FS, FF, SS or SF; anything else counts as FS
    double lag = 0; // in days; 0 puts an end and a start on neighbouring days, not on the same one
};

// When a task starts that follows another one, which runs from `first` to `last`.
QDate startAfter(QDate first, QDate last, const TaskLink& link, int duration);

} // namespace rillex::grid

#pragma once

#include <QDate>
#include <QList>

namespace rillex::gantt {

// One cell of the header.
struct VOGanttTable {
    int columnX = 0;
    int columnWidth = 0;
    QString displayName;
};

// Days from left to right, in groups of columns. Cells are worked out when they are asked for, so its length costs nothing.
class Timeline {
public:
    Timeline() = default; // without any cell
    // Whole groups from the first day to the last, and further ones up to the least width. Without days it begins today.
    Timeline(int zoomLevel, QDate first, QDate last, int leastWidth);

    QDate start() const { return _start; }
    int perDayWidth() const;
    int subHeaderCount() const; // columns of a group
    int contentWidth() const { return _width; }
    int xOf(QDate day) const { return int(_start.daysTo(day)) * perDayWidth(); }

    // The cells that reach into a stretch of pixels
    QList<VOGanttTable> groups(int left, int right) const;
    QList<VOGanttTable> columns(int left, int right) const;

private:
    QDate groupStart(int group) const;
    int groupAt(QDate day) const;
    QList<int> groupsBetween(int left, int right) const;

    int _zoomLevel = 0;
    QDate _start;
    int _width = 0;
};

} // namespace rillex::gantt

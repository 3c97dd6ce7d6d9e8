#pragma once

#include "table/operation/base_operation.h"

namespace rillex::table {

// The table on its slide, in percent of it. Whatever lies outside the limits is taken to them.

// -1 puts the table into the middle.
class TableDimensionsChangeOperation : public BaseOperation {
public:
    TableDimensionsChangeOperation(int x, int y, int width, int height) : _x(x), _y(y), _width(width), _height(height) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const int _x;
    const int _y;
    const int _width;
    const int _height;
};

// "percentW" or "percentH". The table goes to the middle, along that side.
class TableSizeChangeOperation : public BaseOperation {
public:
    TableSizeChangeOperation(int size, const QString& property) : _size(size), _property(property) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const int _size;
    const QString _property;
};

class LayoutChangeOperation : public BaseOperation {
public:
    explicit LayoutChangeOperation(const QString& theme) : _theme(theme) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const QString _theme;
};

// Rows and columns. Those that are cut off stay stored, and come back with a larger count.
class RowColumnCountChangeOperation : public BaseOperation {
public:
    RowColumnCountChangeOperation(Line line, int count) : _line(line), _count(count) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const Line _line;
    const int _count;
};

// Nothing once the table is full.
class InsertRowColumnOperation : public BaseOperation {
public:
    InsertRowColumnOperation(Line line, int index) : _line(line), _index(index) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const Line _line;
    const int _index;
};

// The last one stays.
class DeleteRowOperation : public BaseOperation {
public:
    explicit DeleteRowOperation(int row) : BaseOperation(row) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;
};

class DeleteColumnOperation : public BaseOperation {
public:
    explicit DeleteColumnOperation(int column) : BaseOperation(-1, column) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;
};

// These empty the cells, which keep their looks.
class DeleteRowDataOperation : public BaseOperation {
public:
    explicit DeleteRowDataOperation(int row) : BaseOperation(row) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;
};

class DeleteColumnDataOperation : public BaseOperation {
public:
    explicit DeleteColumnDataOperation(int column) : BaseOperation(-1, column) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;
};

// The shares of all rows, or of all columns, in percent.
class ResizeRowColumnOperation : public BaseOperation {
public:
    ResizeRowColumnOperation(Line line, const QList<double>& sizes) : _line(line), _sizes(sizes) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const Line _line;
    const QList<double> _sizes;
};

} // namespace rillex::table

#pragma once

#include "table/operation/base_operation.h"
#include "table/operation/cell_changes.h"

namespace rillex::table {

// Changes one cell, which is made where it is missing.
class CellOperation : public BaseOperation {
protected:
    CellOperation(int row, int column, const CellChange& change) : BaseOperation(row, column), _change(change) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const CellChange _change;
};

// What a person typed into a cell; "" empties it.
class TextChangeOperation : public CellOperation {
public:
    TextChangeOperation(int row, int column, const QString& text) : CellOperation(row, column, textChange(text)) {}
};

class DataTypeChangeOperation : public CellOperation {
public:
    DataTypeChangeOperation(int row, int column, const QString& type) : CellOperation(row, column, dataTypeChange(type)) {}
};

// How a cell shows its number, amount or date; "true" ticks a box.
class DataFormatChangeOperation : public CellOperation {
public:
    DataFormatChangeOperation(int row, int column, const QString& format) : CellOperation(row, column, dataFormatChange(format)) {}
};

// The others change one attribute of a cell's "font", "format" or "graphic".

class FontPropertyChangeOperation : public CellOperation {
public:
    FontPropertyChangeOperation(int row, int column, const QString& property, const QString& value)
        : CellOperation(row, column, fontChange(property, value))
    {
    }
};

class FormatPropertyChangeOperation : public CellOperation {
public:
    FormatPropertyChangeOperation(int row, int column, const QString& property, const QString& value)
        : CellOperation(row, column, formatChange(property, value))
    {
    }
};

// A path makes the cell one of the given type, "image" or "icon". A new layout gives the picture its full size again.
class GraphicPropertyChangeOperation : public CellOperation {
public:
    GraphicPropertyChangeOperation(int row, int column, const QString& property, const QString& value, const QString& type = {});
};

} // namespace rillex::table

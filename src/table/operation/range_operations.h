#pragma once

#include "table/operation/base_operation.h"
#include "table/operation/cell_changes.h"

namespace rillex::table {

// Changes all cells of a range as one step, as far as it lies in the table. Missing cells are made.
class RangeOperation : public BaseOperation {
protected:
    RangeOperation(const QString& range, const CellChange& change) : _range(range), _change(change) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const QString _range;
    const CellChange _change;
};

class BatchDataTypeChangeOperation : public RangeOperation {
public:
    BatchDataTypeChangeOperation(const QString& range, const QString& type) : RangeOperation(range, dataTypeChange(validDataType(type))) {}
};

class BatchDataFormatChangeOperation : public RangeOperation {
public:
    BatchDataFormatChangeOperation(const QString& range, const QString& format) : RangeOperation(range, dataFormatChange(format)) {}
};

class BatchFontPropertyChangeOperation : public RangeOperation {
public:
    BatchFontPropertyChangeOperation(const QString& range, const QString& property, const QString& value)
        : RangeOperation(range, fontChange(property, value))
    {
    }
};

class BatchFormatPropertyChangeOperation : public RangeOperation {
public:
    BatchFormatPropertyChangeOperation(const QString& range, const QString& property, const QString& value)
        : RangeOperation(range, formatChange(property, value))
    {
    }
};

// Unlike that of a single cell, a new layout leaves the sizes of the pictures alone.
class BatchGraphicPropertyChangeOperation : public RangeOperation {
public:
    BatchGraphicPropertyChangeOperation(const QString& range, const QString& property, const QString& value, const QString& type = {})
        : RangeOperation(range, graphicChange(property, value, type))
    {
    }
};

} // namespace rillex::table

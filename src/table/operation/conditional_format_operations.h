#pragma once

#include "table/operation/base_operation.h"

namespace rillex::table {

// Adds a "cf" element, or replaces the one with its identifier, else the one of its type over its range.
class ConditionalFormatOperation : public BaseOperation {
public:
    explicit ConditionalFormatOperation(const Xml& format) : _format(format.copy()) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const Xml _format;
};

// Of all types, and whatever others cover these cells no longer shows on them.
class DeleteConditionalFormatOperation : public BaseOperation {
public:
    explicit DeleteConditionalFormatOperation(const QString& range) : _range(range) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const QString _range;
};

} // namespace rillex::table

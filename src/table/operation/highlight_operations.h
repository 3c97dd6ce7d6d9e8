#pragma once

#include "table/operation/base_operation.h"

namespace rillex::table {

// The steps of a table's playback, each known by the text of its range.

class AddHighlightOperation : public BaseOperation {
public:
    explicit AddHighlightOperation(const QString& range) : _range(range) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const QString _range;
};

class DeleteHighlightOperation : public BaseOperation {
public:
    explicit DeleteHighlightOperation(const QString& range) : _range(range) {}

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const QString _range;
};

// "desc" is the text that is shown beside the step.
class HighlightPropertyChangeOperation : public BaseOperation {
public:
    HighlightPropertyChangeOperation(const QString& range, const QString& property, const QString& value)
        : _range(range), _property(property), _value(value)
    {
    }

private:
    bool change(CellModel& table, ModifiedCells* modified) override;

    const QString _range;
    const QString _property;
    const QString _value;
};

} // namespace rillex::table

#pragma once

#include "grid/model/grid_constants.h"

namespace rillex::grid {

class CellModel;
class ModifiedCells;

// A part of a table: what its model keeps in one child of the grid. Without a grid it answers with defaults and changes
// nothing.
class BaseTableModel {
public:
    BaseTableModel(const BaseTableModel&) = delete;
    BaseTableModel& operator=(const BaseTableModel&) = delete;

    const Xml& dataProvider() const { return _dataProvider; }

protected:
    explicit BaseTableModel(CellModel& table) : _table(table) {}
    ~BaseTableModel() = default;

    CellModel& _table;
    Xml _dataProvider;
};

} // namespace rillex::grid

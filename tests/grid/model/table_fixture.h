#pragma once

#include "grid/model/table_edit.h"
#include "printers.h"

#include <gtest/gtest.h>

namespace rillex::grid {

// A table of 4 rows and 4 columns without any content.
struct Table : testing::Test {
    Xml grid = GridConstants::newNode(GridConstants::STR_DEFAULT_GRID_XML);
    Ref<CellModel> table = make<CellModel>();

    Table() { table->setGridDataProvider(grid); }

    // Rebinds it with another text.
    void read(const QString& text)
    {
        grid = parseXml(text);
        table->setGridDataProvider(grid);
    }

    Xml cell(const QString& name)
    {
        const CellPosition position = getNumericCellPosition(name);
        return table->cells().resolveCellNode(position.row, position.column);
    }
    void write(const QString& name, const QString& value) { table->cells().setCellValue(cell(name), value); }

    // "A1=5 B1=text", in the order of their places; cells without a value are left out.
    QString contents()
    {
        QMap<std::pair<int, int>, QString> cells;
        for (const Xml& cell : table->xmlCells().elements()) {
            const QString value = TableCellModel::getCellOriginalValue(cell);
            if (!value.isEmpty())
                cells[{ cell.integer(u"r"_s), cell.integer(u"c"_s) }] = cell.attribute(u"loc"_s) + u'=' + value;
        }
        return cells.values().join(u' ');
    }
};

} // namespace rillex::grid

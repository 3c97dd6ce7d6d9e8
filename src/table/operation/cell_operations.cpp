/*
 * Finds a cell's node by row and column and hands it to the stored change, whose result becomes
 * that of the operation.
 */
#include "table/operation/cell_operations.h"

namespace rillex::table {

using namespace GridConstants;

bool CellOperation::change(CellModel& table, ModifiedCells* modified)
{
    const Xml cell = table.cells().resolveCellNode(_row, _column);
    return cell && _change(table, cell, modified);
}

GraphicPropertyChangeOperation::GraphicPropertyChangeOperation(
    int row, int column, const QString& property, const QString& value, const QString& type)
    : CellOperation(row, column, [=](CellModel& table, const Xml& cell, ModifiedCells* modified) {
          // The size goes into the same record as the layout, so one operation carries both.
          if (property == ATTRIBUTE_GRAPHIC_LAYOUT)
              setGraphicValue(cell, ATTRIBUTE_GRAPHIC_SIZE, u"100"_s, modified);
          return graphicChange(property, value, type)(table, cell, modified);
      })
{
}

} // namespace rillex::table

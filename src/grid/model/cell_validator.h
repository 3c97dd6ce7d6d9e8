#pragma once

#include "grid/model/vo_grid_cell.h"
#include "grid/model/vo_grid_properties.h"

namespace rillex::grid {

class CellModel;

// Turns what a table stores into what its views show. Cells without settings of their own take those of their column.
class CellValidator {
public:
    static VOGridCell getCellVO(CellModel* table, const Xml& cell);
    static VOGridCell getColumnVO(CellModel* table, int column);

    // A column or a row is -1 when none is selected as a whole.
    static Ref<VOGridProperties> getCellPropertiesVO(CellModel* table, int column, int row, const QString& range, const Xml& cell);

    static bool isValidURL(const QString& text);

    // Makes a picture cell; the cell, or nothing outside the table.
    static Xml doImageChange(CellModel* table, int row, int column, const QString& path);
    // Marks the picture of a cell for removal from the document's files.
    static void removeImageManifestEntry(const XmlList& manifest, const Xml& cell);
};

} // namespace rillex::grid

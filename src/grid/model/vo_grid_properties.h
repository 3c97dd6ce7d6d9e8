#pragma once

#include "grid/features/vo_conditional_format_data.h"
#include "grid/features/vo_highlight_cell.h"

namespace rillex::grid {

// The selection of a table editor, for its side panel. Editors send it along with their events.
struct VOGridProperties : Object {
    int rowIndex = -1;
    int columnIndex = -1;
    QString cellRange;
    VORangeDetails voRange;
    bool isRowSelected = false;
    bool isColumnSelected = false;
    Xml dataProvider; // the node that the settings come from

    QString formula;
    QString dataType = u"text"_s;
    QString dataFormat;
    VOGraphicCell voGraphic;
    quint32 bgColor = 0xFFFFFF;
    quint32 fontColor = 0;
    int fontSize = GridConstants::DEFAULT_CELL_FONT_SIZE;
    bool autofitText = false;
    QString hAlign = GridConstants::DEFAULT_CELL_TEXT_HALIGN;
    QString vAlign = GridConstants::DEFAULT_CELL_TEXT_VALIGN;

    QString gridTheme = u"theme1"_s;
    int rowCount = 0;
    int columnCount = 0;
    int gridWidthPercent = 100;
    int gridHeightPercent = 100;
    int maxRowColumnCount = GridConstants::intMaxRowColumnCount;

    XmlList xmlConditionalFormats; // all of the table, as copies
    QList<Ref<VOConditionalFormatData>> arrConditionalFormatsVO;
    Ref<VOConditionalFormatData> voConditionalFormat; // the one of the selected range
    QList<VOHighlightCell> arrHighlightsVO;
    std::optional<VOHighlightCell> voHighlightCell; // the one of the selected range

    bool isValidRange() const { return !cellRange.isEmpty() && !voRange.cells.isEmpty(); }
    bool isMultipleCellSelection() const { return !cellRange.isEmpty() && voRange.cells.size() > 1; }
};

} // namespace rillex::grid
